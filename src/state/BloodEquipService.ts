/*
 * Keeps the player's bloodline pieces, each joined from a server record and the table row of its
 * kind. updateBloodEquips writes them into held.bloodEquips, from which the lookups, the filter by
 * part and the bag order read; a refine answer changes one piece in place and then notifies
 * listeners. The suit count starts from held.cards instead and finds each worn piece by its id, so
 * a piece must have been told before it can count.
 */
import type {
  BloodEquipData,
  BloodEquipRefineData,
  HPBloodEquipRefineRet,
} from '../../generated/protocol/BloodEquip_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { held } from './held.ts';
import { known } from './known.ts';
import { asc, by, desc } from './order.ts';
import { ServiceManager } from './ServiceManager.ts';

type BloodBaseEquipCfg = RowOf<'bloodBaseEquip'>;

/** A piece of bloodline equipment: what the server tells of it, with what the table says of its kind. */
export interface BloodEquip
  extends Pick<BloodBaseEquipCfg, 'score' | 'part' | 'star' | 'name' | 'attrType' | 'suitId' | 'icon'> {
  id: string;
  /** its row in the table */
  equipmentId: number;
  /** who wears it; '' for nobody */
  cardId: string;
  /** 1 up */
  quality: number;
  refineData?: BloodEquipRefineData;
  /** of the main attribute, at this quality */
  attrValue: number;
  /** 1: just won */
  isNew: number;
}

type BagEquip = { itemId: string | number };

export class BloodEquipService extends BaseService {
  static get instance(): BloodEquipService {
    return ServiceManager.get(BloodEquipService)!;
  }

  get equips(): Record<string, BloodEquip> {
    return held.bloodEquips;
  }

  GetConfig(id: number): BloodBaseEquipCfg | undefined {
    return known(ConfigProxy.instance.getBloodBaseEquipById(id), 'Id错误', id);
  }

  getSuitConfigById(id: number): RowOf<'bloodSuit'> | undefined {
    return known(ConfigProxy.instance.getBloodSuitById(id), 'Id错误', id);
  }

  /**
   * Adds or replaces the listed pieces and leaves the others as they are. A piece whose itemId has
   * no row is skipped, and the rest of the list still goes in.
   */
  updateBloodEquips(list: BloodEquipData[], isNew: number): void {
    for (const { bloodEquipId: id, itemId, quality, refineData, cardId } of list) {
      const row = this.GetConfig(itemId);
      if (!row) continue;
      const { score, part, star, name, attrType, suitId, icon } = row;
      // Quality counts from 1 but the list of values from 0: of 12, 22, 32 quality 3 takes 32. A
      // quality outside the list gives 0.
      const kind = {
        score,
        part,
        star,
        name,
        attrType,
        suitId,
        icon,
        attrValue: row.attrValue[quality - 1] ?? 0,
      };
      // A new object takes the old one's place, so a reference kept from before still shows the
      // old values.
      this.equips[id] = { id, equipmentId: itemId, cardId, quality, refineData, isNew, ...kind };
    }
  }

  onBloodEquipRefineRet({ bloodEquipId, refineData }: HPBloodEquipRefineRet): void {
    const equip = this.getEquipById(bloodEquipId);
    if (!equip) return;
    equip.refineData = refineData;
    sendNotification(NotificationIDs.ID_HPBloodEquipRefineRet, equip);
  }

  getEquipById(id: string): BloodEquip | undefined {
    return this.equips[id];
  }

  getEquipUndressByPart(part: number): BloodEquip[] {
    return Object.values(this.equips).filter(equip => equip.part === part && !equip.cardId);
  }

  /** How many pieces of each suit a hero wears, by suit; none for a hero whom the player has not. */
  GetCardSuitData(heroId: string): Record<number, number> | undefined {
    const hero = held.cards[heroId];
    if (!hero) return undefined;
    const counts: Record<number, number> = {};
    // Worn pieces stand at their part, from 1 on, so index 0 is a hole, which the loop hands over
    // as undefined.
    for (const worn of hero.bloodEquips) {
      const suitId = worn && this.getEquipById(worn.id)?.suitId;
      if (suitId) counts[suitId] = (counts[suitId] ?? 0) + 1;
    }
    return counts;
  }

  /**
   * A later key decides only between pieces that tie on those before it: a new piece of quality 1
   * stands before an old one of quality 3.
   */
  bloodSort = by<BloodEquip>(
    desc(equip => equip.isNew),
    desc(equip => equip.quality),
    asc(equip => equip.part),
    asc(equip => equip.suitId),
    desc(equip => equip.star),
  );

  /**
   * The itemId of a bag item is here the piece's own id, not its table row. If either piece is
   * unknown, the two count as equal. The arrow keeps this bound when the function is handed to a
   * sort.
   */
  ItemBagSort = (a: BagEquip, b: BagEquip): number => {
    const [first, second] = [a, b].map(({ itemId }) => this.getEquipById(String(itemId)));
    return first && second ? this.bloodSort(first, second) : 0;
  };
}
