import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import type { CardAwardInfo } from '../../generated/protocol/Player_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { ItemEntry } from '../config/parse.ts';
import { type RowOf, rowsOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { EventMgr, EventType } from '../shell/EventMgr.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedType } from '../shell/RedType.ts';
import { checkEnough } from '../shell/utils/items.ts';
import { type Attributes, attributesOf, PLAIN, powerOf, RATE, type Sums } from './attributes.ts';
import {
  GetAttrAddRate,
  GetAttrAddValue,
  GetGuildAddRate,
  GetGuildAddValue,
  GetSkillAttr,
  getCardEquipSuitPart,
} from './bonuses.ts';
import { CardData, EQUIP_SLOTS } from './CardData.ts';
import { chain } from './chain.ts';
import { EquipService } from './EquipService.ts';
import { drop, held } from './held.ts';
import { SetHeroFrameComponentStyle, SetHeroNameColor } from './heroFrame.ts';
import { known } from './known.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { mergeItems } from './mergeItems.ts';
import { asc, by, desc } from './order.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import { RuneService } from './RuneService.ts';
import { ServiceManager } from './ServiceManager.ts';
import { setRed } from './setRed.ts';
import { type ComposePlan, choose, planStarUp } from './starUp.ts';

/** levels that one tap buys at most */
const LEVELS_AT_ONCE = 5;
/** what opens the two places for treasures */
const RUNE1_LEVEL = 100;
const RUNE2_STAR = 7;

const config = ConfigProxy.instance;
const inCamp = (cards: CardData[], camp: number) => cards.filter(card => !camp || card.camp === camp);

/** What belongs to the signed-in player. */
class Heroes extends BaseService {
  /** the server's records, by hero */
  cardServers: Record<string, CardInfo> = {};
  /** the heroes who had the level of a cell when they were last updated */
  cardInResonanceCell: string[] = [];

  /** the collection book, by its own ids; made when first asked for */
  cardBooks: Record<number, CardData> = {};
  isUpdateBook = false;
  /** the book's entries whose hero the player has had, and those whose reward he took */
  cardAwardIds: number[] = [];
  cardAwardGets: number[] = [];
  /** true: the reward waits; false: taken */
  cardAwardData: Record<number, boolean> = {};

  /** what a hero screen lists; the windows of one hero step through it */
  cardList: CardData[] = [];
  /** the last star-up that was planned */
  cardComposeData: Partial<ComposePlan> = {};
  /** the one for which the player chooses material */
  cardComposeTempData?: ComposePlan;
}

/** The player's heroes and the collection book: who they are, how strong, and what they could become. */
export class CardService extends Heroes {
  /** what a point of each attribute adds to the power, in thousandths */
  powerCountData: Sums = {};

  static get instance(): CardService {
    return ServiceManager.get(CardService)!;
  }

  /** by their id on the server */
  get cards(): Record<string, CardData> {
    return held.cards;
  }

  onInit(): void {
    EventMgr.instance.addEventListener(EventType.ResonanceCellChanged, this.updateCells, this);
    this.powerCountData = Object.fromEntries(rowsOf('powerCount').map(({ id, rate }) => [id, rate]));
  }

  onClearData(): void {
    drop('cards');
    Object.assign(this, new Heroes());
  }

  // Rows of the tables

  getConfigByDefId = (id: number) => known(config.getCardDataByID(id), 'defId错误', id);
  getLevelConfigByLvId = (id: number) => known(config.getCardLvDataByLvId(id), 'lvId错误', id);
  getStarConfigByStarId = (id: number) => known(config.getCardStarDataByStarId(id), 'starId错误', id);
  getStepsConfigByStepId = (id: number) => known(config.getCardStepDataBystepId(id), 'stepId错误', id);
  getCardBookConfigByColId = (id: number) => known(config.getCardBookById(id), 'colId错误', id);

  getCardMaxLevel(defId: number): number {
    return chain('cardStar', this.getConfigByDefId(defId)?.starBaseDefId ?? 0).at(-1)?.maxLv ?? 0;
  }

  getCardMaxStepByDefId(defId: number): number {
    return this.stepsOf(defId).at(-1)?.steps ?? 0;
  }

  /** The step that a hero of this level has. */
  getCardStepIdByLevel(defId: number, level: number): RowOf<'cardSteps'> | undefined {
    const steps = this.stepsOf(defId);
    return steps.find(({ maxLv }) => maxLv > level) ?? steps.at(-1);
  }

  private stepsOf(defId: number): RowOf<'cardSteps'>[] {
    return chain('cardSteps', this.getConfigByDefId(defId)?.stepsDefId ?? 0);
  }

  // The player's heroes

  updateCardServer(record: CardInfo): void {
    this.cardServers[record.Id] = record;
    this.updateCard(record.Id);
  }

  /** Works everything out anew. The record of a hero stays the same object. */
  updateCard(id: string): void {
    const server = this.cardServers[id];
    if (!server) return;
    this.cards[id] ??= new CardData();
    const card = this.cards[id];
    const hero = this.getConfigByDefId(server.DefId);
    Object.assign<CardData, Partial<CardData>>(card, {
      serverData: server,
      id,
      name: hero?.name ?? '',
      defId: server.DefId,
      level: this.getLevelConfigByLvId(server.LvDefId)?.lv ?? 0,
      starId: server.StarDefId,
      stepId: server.StepsDefId,
      camp: hero?.camp ?? 0,
      type: hero?.type ?? 0,
      star: this.getStarConfigByStarId(server.StarDefId)?.star ?? 0,
      starMax: hero?.maxStar ?? 0,
      isFight: this.checkCardHasSetFightByServerId(id).length > 0,
    });
    if (card.type !== 0) this.updateFighter(card, server);
    sendNotification(NotificationIDs.ID_HPCardInfoSync, id);
  }

  /** The server has taken a hero away. */
  removeCard(id: string): void {
    delete this.cards[id];
    delete this.cardServers[id];
    sendNotification(NotificationIDs.ID_HPCardInfoSync);
  }

  private updateFighter(card: CardData, server: CardInfo): void {
    const cells = ResonanceCellService.instance;
    card.levelMax = this.getCardMaxLevel(card.defId);
    card.stepMax = this.getCardMaxStepByDefId(card.defId);
    card.resonancelevel = 0;
    if (cells.checkCardHasInCells(card.id)) {
      if (!this.cardInResonanceCell.includes(card.id)) this.cardInResonanceCell.push(card.id);
      card.resonancelevel = Math.min(cells.cellLevel, card.levelMax);
      card.stepId = this.getCardStepIdByLevel(card.defId, card.resonancelevel)?.id ?? card.stepId;
    }
    card.step = this.getStepsConfigByStepId(card.stepId)?.steps ?? 0;
    this.UpdateCardEquip(server, card);
    this.updatePower(card);
  }

  private updatePower(card: CardData): void {
    card.attrs = this.GetCardAttr(card);
    card.power = this.getPowerCount(card);
  }

  UpdateCardEquip({ EquipInfo, RuneInfo, bloodEquipInfos }: CardInfo, card: CardData): void {
    for (const [i, slot] of EQUIP_SLOTS.entries())
      card[slot] = EquipInfo.findLast(({ part }) => part === i + 1)?.equipId ?? 0;
    card.rune1 = RuneInfo.findLast(({ part }) => part === 1);
    card.rune2 = RuneInfo.findLast(({ part }) => part === 2);
    card.bloodEquips = [];
    for (const worn of bloodEquipInfos) card.bloodEquips[worn.part] = worn;
  }

  /** Heroes who come into a cell take its level, those who leave get their own back. */
  private updateCells(): void {
    const ids = new Set([...this.cardInResonanceCell, ...ResonanceCellService.instance.cardsInCell]);
    this.cardInResonanceCell = [];
    for (const id of ids) this.updateCard(id);
  }

  getAllCards(): CardData[] {
    return Object.values(this.cards);
  }

  getNormalCards(): CardData[] {
    return this.getAllCards().filter(card => card.type !== 0);
  }

  /** Those who are only material. */
  getSpecialCards(): CardData[] {
    return this.getAllCards().filter(card => card.type === 0);
  }

  getCardDataByCamp(camp: number): CardData[] {
    return inCamp(this.getAllCards(), camp);
  }

  getCardDataById(id: string): CardData | undefined {
    return this.cards[id];
  }

  getAllCardServerData(): CardInfo[] {
    return Object.values(this.cardServers);
  }

  getCardServerDataById(id: string): CardInfo | undefined {
    return this.cardServers[id];
  }

  getAllCardsCount(): number {
    return this.getAllCardServerData().length;
  }

  getCardDataAttr(id: string, attribute: number): number | undefined {
    return this.getCardDataById(id)?.attrs?.[attribute]?.attrValue;
  }

  /** The numbers of the line-ups in which a hero stands now. */
  checkCardHasSetFightByServerId(id: string): number[] {
    return Object.entries(MainPlayerData.LineUpInfo)
      .filter(([, { Roles }]) => Roles.some(({ RoleId }) => RoleId === id))
      .map(([index]) => Number(index));
  }

  checkCardHasEquip(id: string): boolean {
    return EQUIP_SLOTS.some(slot => this.cards[id]?.[slot]);
  }

  getCardEquipByPart(id: string, part: number): number {
    return this.cards[id]?.[EQUIP_SLOTS[part - 1]] ?? 0;
  }

  /** The kind of treasure that he wears in the first or second place. */
  getCardRuneByPart(id: string, part: number): number {
    const card = this.cards[id];
    return (part === 1 ? card?.rune1 : card?.rune2)?.defId ?? 0;
  }

  // How strong they are

  /** Also for a copy with another level or step, to show what he would become. */
  GetCardAttr(card: CardData): Attributes | undefined {
    const hero = known(config.getCardDataByID(card.defId), '卡牌defId错误', card.defId);
    let step = known(config.getCardStepDataBystepId(card.stepId), '卡牌stepId错误', card.stepId);
    const star = known(config.getCardStarDataByStarId(card.starId), '卡牌starId错误', card.starId);
    if (!hero || !step || !star) return undefined;
    let { level } = card;
    const cells = ResonanceCellService.instance;
    if (card.id && cells.checkCardHasInCells(card.id)) {
      level = Math.min(this.getCardMaxLevel(card.defId), cells.cellLevel);
      step = this.getCardStepIdByLevel(card.defId, level) ?? step;
    }
    return attributesOf({
      hero,
      step,
      star,
      level,
      skills: [GetSkillAttr(step, star, PLAIN), GetSkillAttr(step, star, RATE)],
      bonuses: [
        [GetAttrAddValue(card), GetAttrAddRate(card)],
        [GetGuildAddValue(hero.type), GetGuildAddRate(hero.type)],
      ],
    });
  }

  getPowerCount({ attrs }: CardData): number {
    return attrs ? powerOf(attrs, this.powerCountData) : 0;
  }

  getCardEquipSuitPart = getCardEquipSuitPart;

  // The collection book

  updateCardBook(): void {
    this.isUpdateBook = true;
    for (const row of config.getCardBookData()) {
      const hero = this.getConfigByDefId(row.cardId);
      const star = this.getStarConfigByStarId(row.starId);
      const step = this.getStepsConfigByStepId(row.stepId);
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
        stepMax: this.getCardMaxStepByDefId(row.cardId),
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

  /** Puts the red dot out once all rewards are taken; only the server lights it. */
  CheckHasBookItemRedPoint(): void {
    const sorted = (ids: number[]) => ids.toSorted((a, b) => a - b).join();
    if (sorted(this.cardAwardIds) === sorted(this.cardAwardGets)) setRed(RedType.RED_CARD_FIRST_AWARD, false);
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

  // What they could become

  initComposeData(): void {
    this.cardComposeData = {};
  }

  /** Plans a star-up for one hero or, if none is named, for the best of his kind; none at the top star. */
  getComposeData(defId: number, starId: number, id?: string, starLimit?: number): ComposePlan | undefined {
    const plan = this.plan(this.getMaterial(), defId, starId, id, starLimit);
    if (plan) this.cardComposeData = plan;
    return plan;
  }

  private plan(material: CardData[], defId: number, starId: number, id?: string, starLimit?: number) {
    const row = this.getStarConfigByStarId(starId);
    const next = row?.nextId ? this.getStarConfigByStarId(row.nextId) : undefined;
    if (!row || !next) return undefined;
    const riser = id ?? this.getComposeBestCard(defId, starId)?.id ?? '';
    return planStarUp(material, { id: riser, defId, star: row.star }, next, starLimit);
  }

  /** The heroes who may be given for others: whoever stands in a line-up or a cell now may not. */
  private getMaterial(): CardData[] {
    const { cardsInCell } = ResonanceCellService.instance;
    return this.getAllCards().filter(
      ({ id }) => !cardsInCell.includes(id) && !this.checkCardHasSetFightByServerId(id).length,
    );
  }

  getComposeBestCard(defId: number, starId: number): CardData | undefined {
    return this.getAllCards()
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

  /** As many levels as one tap buys if the player can pay them all, else one; none at the cap. */
  getCardLevelUpCosts(row: RowOf<'cardLv'>, cap: number): { times: number; costs: ItemEntry[] } | undefined {
    const times = Math.min(cap - row.lv, LEVELS_AT_ONCE);
    if (times <= 0) return undefined;
    const levels = Array.from({ length: times }, (_, i) => this.getLevelConfigByLvId(row.id + i)?.cost ?? []);
    const costs = mergeItems(levels.flat());
    return costs.every(cost => checkEnough(cost))
      ? { times, costs }
      : { times: 1, costs: mergeItems(row.cost) };
  }

  /** What the player gets for heroes whom he gives up. */
  GetCardDecomposeRewards(ids: string[]): ItemEntry[] {
    const rewards = ids.flatMap(id => {
      const card = this.getCardDataById(id);
      if (!card) return [];
      return [
        ...(config.getCardStarDataByStarId(card.starId)?.resolveAward ?? []),
        ...(config.getCardStepDataBystepId(card.stepId)?.rebirthItem ?? []),
        ...(config.getCardLvDataByLvId(card.level)?.rebirthItem ?? []),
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

  redPointCardEquip(card: CardData): boolean {
    return EQUIP_SLOTS.some((slot, i) => this.checkHasBetterEquipByPart(i + 1, card[slot]));
  }

  checkHasBetterEquipByPart(part: number, worn: number): boolean {
    return EquipService.instance.getEquipIdByType(part).some(id => id > worn);
  }

  redPointCardRune({ level, rune1, star, rune2 }: CardData): boolean {
    return (
      (level >= RUNE1_LEVEL && this.checkHasBetterRuneByPart(1, rune1)) ||
      (star >= RUNE2_STAR && this.checkHasBetterRuneByPart(2, rune2))
    );
  }

  checkHasBetterRuneByPart(_part: number, worn?: object): boolean {
    return !worn && RuneService.instance.getAllUndressRune().length > 0;
  }

  redPointCardLevelUp(card: CardData): boolean {
    const row = this.getLevelConfigByLvId(card.level);
    const next = row?.nextId ? this.getLevelConfigByLvId(row.nextId) : undefined;
    if (!row || !next || next.needStepsNum > card.step || next.needStarNum > card.star) return false;
    const plan = this.getCardLevelUpCosts(row, this.getStarConfigByStarId(card.starId)?.maxLv ?? 0);
    return plan?.costs.every(cost => checkEnough(cost)) ?? false;
  }

  redPointCardStepUp(card: CardData): boolean {
    const row = this.getStepsConfigByStepId(card.stepId);
    const next = row?.nextId ? this.getStepsConfigByStepId(row.nextId) : undefined;
    if (!row || !next || card.level < row.maxLv || card.star < next.needStarNum) return false;
    return row.cost.every(cost => checkEnough(cost));
  }

  redPointCardStarUp({ id, defId, starId }: CardData): boolean {
    const row = this.getStarConfigByStarId(starId);
    const next = row?.nextId ? this.getStarConfigByStarId(row.nextId) : undefined;
    if (!next?.itemCost.every(cost => checkEnough(cost))) return false;
    const plan = this.plan(this.getMaterial(), defId, starId, id);
    return plan !== undefined && plan.nowCount + 1 === plan.needCount;
  }

  /** Whether the hero hall can raise someone from his first star. */
  CheckShrineComposeRedPoint(): void {
    const material = this.getMaterial();
    const ready = config.getAllCardData().some(hero => {
      if (hero.initStar < 4 || hero.type === 0) return false;
      const plan = this.plan(material, hero.id, hero.starBaseDefId);
      if (!plan) return false;
      // the one who rises counts among the material of his own kind
      const own = plan.fixed.filter(slot => slot.defId === hero.id).length;
      return plan.id ? plan.nowCount + own >= plan.needCount : plan.nowCount >= plan.needCount + own;
    });
    setRed(RedType.Red_Shrine_Compose, ready);
  }

  // How they look

  SetHeroFrameComponentStyle = SetHeroFrameComponentStyle;
  SetHeroNameColor = SetHeroNameColor;
}
