import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { ItemEntry } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { COINS } from './amounts.ts';
import { type Holding, held, hold } from './held.ts';
import { checkEnough } from './items.ts';
import { known } from './known.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ServiceManager } from './ServiceManager.ts';

type EquipCfg = RowOf<'equipment'>;

const PARTS = [1, 2, 3, 4];
/** pieces that make one of the next grade */
export const PIECES = 3;
const TOP_GRADE = 17;

/** the last two of an id's five digits */
export const gradeOf = (id: number) => Number(String(id).slice(3, 5));
/** Whether a better piece can be made of such. */
export const canRise = ({ id, nextId }: EquipCfg) => gradeOf(id) < TOP_GRADE && nextId > 0;

/** The equipment in the bag, and what can be made of it. */
export class EquipService extends BaseService {
  static get instance(): EquipService {
    return ServiceManager.get(EquipService)!;
  }

  get equips(): Record<number, Holding> {
    return held.equips;
  }

  GetConfig(id: number): EquipCfg | undefined {
    return known(ConfigProxy.instance.getEquNewDataByID(id), 'Id错误', id);
  }

  UpdateEquipData(info: Holding): void {
    hold('equips', info);
  }

  /** The held pieces for a part of the body, by rising id. */
  getEquipIdByType(part: number, without: number[] = []): number[] {
    return Object.keys(this.equips)
      .map(Number)
      .filter(id => !without.includes(id) && this.GetConfig(id)?.type === part);
  }

  getEquipCountById(id: number): number {
    return this.equips[id]?.Count ?? 0;
  }

  getEquipComposeCostCoin(id: number): number | undefined {
    return this.GetConfig(id)?.expend.find(cost => cost.itemId === COINS)?.itemCount;
  }

  CheckHasCompose(id: number): boolean {
    const row = this.hasPieces(id) ? this.GetConfig(id) : undefined;
    const price = row && canRise(row) ? this.price(row.nextId) : undefined;
    return price !== undefined && checkEnough(price);
  }

  checkHasQuickComposeByPart(part: number): boolean {
    return this.composable(part).some(({ price }) => checkEnough(price));
  }

  checkHasQuickCompose(): boolean {
    return PARTS.some(part => this.checkHasQuickComposeByPart(part));
  }

  /** What one tap composes for a part, and its coins. What comes out is not composed further. */
  GetCanQuickComposeByPart(part: number): { equips: ItemEntry[]; cost: number } {
    const plan = { equips: [] as ItemEntry[], cost: 0 };
    const coins = Number(MainPlayerData.PlayerInfo?.Coin ?? 0);
    for (const { id, price } of this.composable(part)) {
      const wanted = Math.floor(this.getEquipCountById(id) / PIECES);
      const affordable = Math.floor((coins - plan.cost) / price.itemCount);
      const times = price.itemCount ? Math.min(wanted, affordable) : wanted;
      if (times <= 0) break;
      plan.equips.push({ itemType: GlobalVas.ItemType_3, itemId: id, itemCount: PIECES * times });
      plan.cost += price.itemCount * times;
    }
    return plan;
  }

  /** The held pieces that can make a better one, and the coins that it takes. */
  private composable(part: number): { id: number; price: ItemEntry }[] {
    if (!PARTS.includes(part)) return [];
    return this.getEquipIdByType(part)
      .filter(id => this.hasPieces(id))
      .flatMap(id => {
        const row = this.GetConfig(id)!;
        const price = canRise(row) ? this.price(row.nextId) : undefined;
        return price ? [{ id, price }] : [];
      });
  }

  private hasPieces(id: number): boolean {
    return this.getEquipCountById(id) >= PIECES;
  }

  /** What making an equipment costs beside the pieces. */
  private price(id: number): ItemEntry | undefined {
    return this.GetConfig(id)?.expend[1];
  }
}
