import type { CardAwardInfo } from '../../generated/protocol/Player_pb.ts';
import type { ItemEntry } from '../config/parse.ts';
import { find, rowsOf } from '../config/store.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { getCardEquipSuitPart } from './bonuses.ts';
import { CardData, EQUIP_SLOTS, RUNE_SLOTS } from './CardData.ts';
import { chain } from './chain.ts';
import { EquipService } from './EquipService.ts';
import { Heroes, inCamp } from './Heroes.ts';
import { held } from './held.ts';
import {
  getCardBookConfigByColId,
  getCardMaxLevel,
  getCardMaxStepByDefId,
  getCardStepIdByLevel,
  getConfigByDefId,
  getLevelConfigByLvId,
  getStarConfigByStarId,
  getStepsConfigByStepId,
} from './heroRows.ts';
import { canPay } from './items.ts';
import { getCardLevelUpCosts, redPointCardLevelUp, redPointCardStepUp } from './levels.ts';
import { isBelow } from './locks.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { mergeItems } from './mergeItems.ts';
import { asc, by, desc } from './order.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import { ServiceManager } from './ServiceManager.ts';
import { type ComposePlan, choose, planStarUp, STAR_LIMIT } from './starUp.ts';

/** Who stands in a line-up now. */
const fighters = () =>
  new Set(Object.values(MainPlayerData.LineUpInfo).flatMap(({ Roles }) => Roles.map(({ RoleId }) => RoleId)));

/** Pure material first, then who has cost the player least, then who can rise least. */
const leastMissed = by<CardData>(
  asc(({ type }) => Number(type !== 0)),
  asc(({ level }) => level),
  asc(({ star }) => star),
  asc(({ starMax }) => starMax),
);

/** Whether the player's level and purse allow the next star. */
export function canAffordStar(starId: number): boolean {
  const [, next] = chain('cardStar', starId);
  return !!next && !isBelow(next.needPlayerLv) && canPay(next.itemCost);
}

/** The player's heroes and the collection book: what screens ask of them, and what they could become. */
export class CardService extends Heroes {
  static get instance(): CardService {
    return ServiceManager.get(CardService)!;
  }

  getConfigByDefId = getConfigByDefId;
  getLevelConfigByLvId = getLevelConfigByLvId;
  getStarConfigByStarId = getStarConfigByStarId;
  getStepsConfigByStepId = getStepsConfigByStepId;
  getCardBookConfigByColId = getCardBookConfigByColId;
  getCardMaxLevel = getCardMaxLevel;
  getCardMaxStepByDefId = getCardMaxStepByDefId;
  getCardStepIdByLevel = getCardStepIdByLevel;

  getCardEquipSuitPart = getCardEquipSuitPart;

  // The collection book

  updateCardBook(): void {
    this.isUpdateBook = true;
    for (const row of rowsOf('cardCollection')) {
      if (this.cardBooks[row.id]) continue;
      const hero = getConfigByDefId(row.cardId);
      const star = getStarConfigByStarId(row.starId);
      const step = getStepsConfigByStepId(row.stepId);
      if (!hero || !star || !step) continue;
      this.cardBooks[row.id] = Object.assign<CardData, Partial<CardData>>(new CardData(), {
        colId: row.id,
        defId: row.cardId,
        name: row.name,
        level: Math.max(star.maxLv, step.maxLv),
        camp: row.race,
        type: hero.type,
        star: row.star,
        starId: row.starId,
        starMax: hero.maxStar,
        stepId: row.stepId,
        step: step.steps,
        stepMax: getCardMaxStepByDefId(row.cardId),
      });
      this.updatePower(this.cardBooks[row.id]);
    }
  }

  getAllCardBook(): CardData[] {
    if (!this.isUpdateBook) this.updateCardBook();
    return Object.values(this.cardBooks);
  }

  getCardBookById(defId: number): CardData | undefined {
    return this.getAllCardBook().find(entry => entry.defId === defId);
  }

  getCardBookByCamp(camp: number): CardData[] {
    return inCamp(this.getAllCardBook(), camp);
  }

  UpdateBookAward({ cardIds, getAwardIds }: CardAwardInfo): void {
    this.cardAwardIds = cardIds;
    this.cardAwardGets = getAwardIds;
    this.cardAwardData = Object.fromEntries(cardIds.map(id => [id, !getAwardIds.includes(id)]));
    sendNotification(NotificationIDs.ID_CardAwardInfo);
  }

  /** A reward waits to be taken. */
  CheckHasBookItemRedPoint(): boolean {
    return Object.values(this.cardAwardData).includes(true);
  }

  // Orders for lists

  cardPowerSort = desc<CardData>(card => card.power);
  cardStrongSort = by<CardData>(
    desc(card => card.level),
    desc(card => card.star),
    this.cardPowerSort,
  );
  cardSort = by<CardData>(
    desc(card => Number(card.isFight)),
    this.cardStrongSort,
  );
  cardBookSort = by<CardData>(
    desc(({ colId }) => Number(this.cardAwardData[colId] ?? false)),
    this.cardSort,
  );
  cardLineUpSort = asc<{ Pos: number }>(role => role.Pos);

  /** The heroes whom the player looks at, as their page lists them now. */
  listCards(): CardData[] {
    // to ask each hero for it at every comparison would take as long as drawing them
    const fighting = fighters();
    const order = by<CardData>(
      desc(({ id }) => Number(fighting.has(id))),
      this.cardStrongSort,
    );
    this.cardList = this.getCardDataByCamp(this.listedCamp).sort(order);
    return this.cardList;
  }

  // What they could become

  initComposeData(): void {
    this.cardComposeData = {};
  }

  /** Plans a star-up for one hero or, if none is named, for the best of his kind; none at the top star. */
  getComposeData(
    defId: number,
    starId: number,
    id = this.getComposeBestCard(defId, starId)?.id ?? '',
    starLimit?: number,
  ): ComposePlan | undefined {
    const plan = planStarUp(this.getMaterial(), { id, defId, starId }, starLimit);
    if (plan) this.cardComposeData = plan;
    return plan;
  }

  /** The heroes who may be given for others, those first whom the player misses least. */
  private getMaterial(): CardData[] {
    const busy = fighters();
    for (const id of ResonanceCellService.instance.cardsInCell) busy.add(id);
    return this.getAllCards()
      .filter(({ id }) => !busy.has(id))
      .sort(leastMissed);
  }

  /** Whether a hero may be given for others: whoever stands in a line-up or a cell now may not. */
  isIdle(id: string): boolean {
    const hero = this.cards[id];
    return !!hero && !hero.isFight && !ResonanceCellService.instance.checkCardHasInCells(id);
  }

  getComposeBestCard(defId: number, starId: number, among = this.getAllCards()): CardData | undefined {
    return among
      .filter(card => card.defId === defId && card.starId === starId)
      .filter(card => !this.checkCardHasSetFightByServerId(card.id).length)
      .sort(this.cardSort)[0];
  }

  getCardComposeFixedIds(defId: number, star: number, count: number, excluded: string[], starLimit?: number) {
    return choose(this.getMaterial(), { defId, star, count }, excluded, starLimit);
  }

  getCardCompseCampIds(camp: number, star: number, count: number, excluded: string[], starLimit?: number) {
    return choose(this.getMaterial(), { camp, star, count }, excluded, starLimit);
  }

  getCardLevelUpCosts = getCardLevelUpCosts;

  /** What the player gets for heroes whom he gives up. */
  GetCardDecomposeRewards(ids: string[]): ItemEntry[] {
    const rewards = ids.flatMap(id => {
      const card = this.getCardDataById(id);
      if (!card) return [];
      return [
        ...(find('cardStar', card.starId)?.resolveAward ?? []),
        ...(find('cardSteps', card.stepId)?.rebirthItem ?? []),
        ...(find('cardLv', card.level)?.rebirthItem ?? []),
      ];
    });
    return mergeItems(rewards).filter(({ itemCount }) => itemCount > 0);
  }

  // Red dots

  /** Only heroes of the main line's line-up have one. */
  checkRoleRedPointShow(card: CardData): boolean {
    return (
      this.checkCardHasSetFightByServerId(card.id).includes(GlobalVas.BattleNewType.MAIN_FB) &&
      (this.redPointCardEquip(card) ||
        this.redPointCardRune(card) ||
        this.redPointCardLevelUp(card) ||
        this.redPointCardStepUp(card) ||
        this.redPointCardStarUp(card))
    );
  }

  /** The ids of all who have one. */
  whoCanRise(): string[] {
    const { Roles = [] } = MainPlayerData.LineUpInfo[GlobalVas.BattleNewType.MAIN_FB] ?? {};
    return Roles.map(({ RoleId }) => RoleId).filter(id => {
      const card = this.getCardDataById(id);
      return card && this.checkRoleRedPointShow(card);
    });
  }

  redPointCardEquip(card: CardData): boolean {
    return EQUIP_SLOTS.some((slot, i) => this.checkHasBetterEquipByPart(i + 1, card[slot]));
  }

  checkHasBetterEquipByPart(part: number, worn: number): boolean {
    return EquipService.instance.getEquipIdByType(part).some(id => id > worn);
  }

  redPointCardRune(card: CardData): boolean {
    return RUNE_SLOTS.some(
      ({ slot, needs, least }, i) => card[needs] >= least && this.checkHasBetterRuneByPart(i + 1, card[slot]),
    );
  }

  checkHasBetterRuneByPart(_part: number, worn?: object): boolean {
    return !worn && Object.values(held.runes).some(rune => !rune.part);
  }

  redPointCardLevelUp = redPointCardLevelUp;
  redPointCardStepUp = redPointCardStepUp;

  redPointCardStarUp(hero: CardData): boolean {
    if (!canAffordStar(hero.starId)) return false;
    const plan = planStarUp(this.getMaterial(), hero);
    return plan !== undefined && plan.nowCount + 1 === plan.needCount;
  }

  /** The first star-ups that the hero hall offers, each for the best of his kind. */
  *planFirstStars(): Generator<ComposePlan> {
    const material = this.getMaterial();
    const all = this.getAllCards();
    for (const { id: defId, starBaseDefId: starId, initStar, type } of rowsOf('card')) {
      if (initStar < 4 || type === 0) continue;
      const id = this.getComposeBestCard(defId, starId, all)?.id ?? '';
      const plan = planStarUp(material, { id, defId, starId }, STAR_LIMIT);
      if (plan) yield plan;
    }
  }

  /** Whether the hero hall can raise someone from his first star, with nobody whom the player must choose himself. */
  CheckShrineComposeRedPoint(): boolean {
    for (const { id, nowCount, needCount } of this.planFirstStars())
      if (id && nowCount + 1 === needCount && canAffordStar(this.cards[id].starId)) return true;
    return false;
  }
}
