import type { RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { CardService } from './CardService.ts';
import { held } from './held.ts';
import { canPay } from './items.ts';
import { known } from './known.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { by, desc } from './order.ts';
import { ServiceManager } from './ServiceManager.ts';

type RuneCfg = RowOf<'rune'>;
type BagRune = { itemId: string | number };

/** runes that one compose takes */
export const LEAST = 2;
export const MOST = 5;
/** the kinds from here on are too good for the automatic compose */
export const PRECIOUS = 6;
/** with so many smelt points a rune can be made without others */
export const SMELT_PRICE = 1000;

/** The runes, which players know as treasures (珍宝). */
export class RuneService extends BaseService {
  /** chosen for the next compose, at most five */
  runeComposeIds: string[] = [];

  static get instance(): RuneService {
    return ServiceManager.get(RuneService)!;
  }

  get runes(): Record<string, RuneInfo> {
    return held.runes;
  }

  GetConfig(defId: number): RuneCfg | undefined {
    return known(ConfigProxy.instance.getRuneDataById(defId), 'Id错误', defId);
  }

  getComposeCost(defId: number, count: number): RowOf<'runeCompound'> | undefined {
    const row = ConfigProxy.instance.getRuneCompundDataByLevelAndCount(defId, count);
    return known(row, '错误', `defId=${defId}`, `count=${count}`);
  }

  updateRuneData(rune: RuneInfo): void {
    this.runes[rune.id] = rune;
    if (rune.part) CardService.instance.updateWornRune(rune);
  }

  deleteRuneData(id: string): void {
    delete this.runes[id];
  }

  getRuneById(id: string): RuneInfo | undefined {
    return this.runes[id];
  }

  getAllUndressRune(): RuneInfo[] {
    return Object.values(this.runes).filter(rune => rune.part === 0);
  }

  getRuneByDefId(defId: number): RuneInfo[] {
    return this.getAllUndressRune().filter(rune => rune.defId === defId);
  }

  /** The kind to compose without being asked: the lowest that fills a compose, else the most frequent. */
  getAutoComposeData(): { defId: number; count: number } {
    const counts: Record<number, number> = {};
    for (const { defId } of this.getAllUndressRune()) {
      if (defId < PRECIOUS) counts[defId] = (counts[defId] ?? 0) + 1;
    }
    const kinds = Object.entries(counts).map(([defId, count]) => ({ defId: Number(defId), count }));
    return (
      kinds.find(({ count }) => count >= MOST) ??
      kinds.sort(desc(kind => kind.count))[0] ?? { defId: 0, count: 0 }
    );
  }

  /** Of bag entries: the higher grade first. */
  RuneBagSort = by<BagRune>(desc(({ itemId }) => this.typeOf(itemId)));

  /** Of runes: the higher kind first. */
  RuneChooseSort = by<RuneInfo>(desc(rune => rune.defId));

  checkRed(): boolean {
    return (MainPlayerData.PlayerInfo?.SmeltValue ?? 0) >= SMELT_PRICE || this.canAutoCompose();
  }

  private canAutoCompose(): boolean {
    const { defId, count } = this.getAutoComposeData();
    const way = count >= MOST ? this.getComposeCost(defId, MOST) : undefined;
    return !!way && canPay(way.cost);
  }

  private typeOf(id: string | number): number {
    const rune = this.getRuneById(String(id));
    return (rune && this.GetConfig(rune.defId)?.type) ?? 0;
  }
}

/** Runes of the highest grade first. */
export const runeSort = desc<Pick<RuneInfo, 'defId'>>(
  ({ defId }) => ConfigProxy.instance.getRuneDataById(defId)?.type ?? 0,
);
