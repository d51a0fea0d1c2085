import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import type { RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import { rowsOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { EventMgr, EventType } from '../shell/EventMgr.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { type Attributes, powerOf, type Sums } from './attributes.ts';
import { bloodlineOf, heroAttributes } from './bonuses.ts';
import { byId } from './byId.ts';
import { CardData, EQUIP_SLOTS, UpdateCardEquip } from './CardData.ts';
import { held, seenHeroes, whenLookedAt } from './held.ts';
import {
  getCardMaxLevel,
  getCardMaxStepByDefId,
  getConfigByDefId,
  getLevelConfigByLvId,
  getStarConfigByStarId,
  getStepsConfigByStepId,
} from './heroRows.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ResonanceCellService } from './ResonanceCellService.ts';
import type { ComposePlan } from './starUp.ts';

export const inCamp = (cards: CardData[], camp: number) => cards.filter(card => !camp || card.camp === camp);

declare module '../shell/brings.ts' {
  interface Brings {
    /** one hero by his id; none when one has gone */
    [NotificationIDs.ID_HPCardInfoSync]: string | undefined;
  }
}

/** The player's heroes: the server's records, with what follows from the tables. */
export class Heroes extends BaseService {
  /** the server's records, by hero */
  cardServers = byId<CardInfo>();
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

  /** the camp whose heroes the player looks at; 0: all */
  listedCamp = 0;
  /** the same in the line-up editor */
  lineUpCamp = 0;
  /** what `listCards` answered last; the windows of one hero step through it */
  cardList: CardData[] = [];
  /** the last star-up that was planned */
  cardComposeData: Partial<ComposePlan> = {};
  /** the one for which the player chooses material */
  cardComposeTempData?: ComposePlan;

  /** what a point of each attribute adds to the power, in thousandths */
  powerCountData: Sums = Object.fromEntries(rowsOf('powerCount').map(({ id, rate }) => [id, rate]));

  /** by their id on the server */
  get cards(): Record<string, CardData> {
    return held.cards;
  }

  onInit(): void {
    EventMgr.instance.addEventListener(EventType.ResonanceCellChanged, this.updateCells, this);
  }

  updateCardServer(record: CardInfo): void {
    this.cardServers[record.Id] = record;
    this.updateCard(record.Id);
  }

  /** Works everything out anew. The record of a hero stays the same object. */
  updateCard(id: string): void {
    if (!this.cardServers[id]) return;
    if (seenHeroes()[id]) this.workOut(id);
    else whenLookedAt(id, () => this.workOut(id));
    sendNotification(NotificationIDs.ID_HPCardInfoSync, id);
  }

  private workOut(id: string): void {
    const server = this.cardServers[id];
    if (!server) return;
    this.cards[id] ??= new CardData();
    const card = this.cards[id];
    const hero = getConfigByDefId(server.DefId);
    Object.assign<CardData, Partial<CardData>>(card, {
      serverData: server,
      id,
      name: hero?.name ?? '',
      defId: server.DefId,
      level: getLevelConfigByLvId(server.LvDefId)?.lv ?? 0,
      starId: server.StarDefId,
      stepId: server.StepsDefId,
      camp: hero?.camp ?? 0,
      type: hero?.type ?? 0,
      star: getStarConfigByStarId(server.StarDefId)?.star ?? 0,
      starMax: hero?.maxStar ?? 0,
    });
    if (card.type !== 0) this.updateFighter(card, server);
  }

  /**
   * For what adds to a hero's strength but does not stand in his record: what he wears, and his lord's guild.
   * Screens hear only of those whom it has changed: most news of a guild is of other things.
   */
  updateCards(ids = Object.keys(seenHeroes())): void {
    for (const id of new Set(ids)) {
      const card = seenHeroes()[id];
      if (!card?.type) continue;
      const former = JSON.stringify(card.attrs);
      this.updatePower(card);
      if (JSON.stringify(card.attrs) !== former) sendNotification(NotificationIDs.ID_HPCardInfoSync, id);
    }
  }

  /** A treasure has changed. Whoever wears it carries a copy of it in his record. */
  updateWornRune(rune: RuneInfo): void {
    const wearer = this.getAllCards().find(card => card.rune1?.id === rune.id || card.rune2?.id === rune.id);
    if (!wearer) return;
    const server = this.cardServers[wearer.id];
    server.RuneInfo = server.RuneInfo.map(worn => (worn.id === rune.id ? rune : worn));
    this.UpdateCardEquip(server, wearer);
    this.updateCards([wearer.id]);
  }

  /** The server has taken a hero away. */
  removeCard(id: string): void {
    delete this.cards[id];
    delete this.cardServers[id];
    sendNotification(NotificationIDs.ID_HPCardInfoSync);
  }

  private updateFighter(card: CardData, server: CardInfo): void {
    card.levelMax = getCardMaxLevel(card.defId);
    card.stepMax = getCardMaxStepByDefId(card.defId);
    const lent = ResonanceCellService.instance.lendTo(card);
    card.resonancelevel = lent?.level ?? 0;
    if (lent) {
      if (!this.cardInResonanceCell.includes(card.id)) this.cardInResonanceCell.push(card.id);
      card.stepId = lent.step?.id ?? card.stepId;
    }
    card.step = getStepsConfigByStepId(card.stepId)?.steps ?? 0;
    this.UpdateCardEquip(server, card);
    this.updatePower(card);
  }

  protected updatePower(card: CardData): void {
    card.attrs = this.GetCardAttr(card);
    card.power = this.getPowerCount(card);
  }

  UpdateCardEquip = UpdateCardEquip;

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

  /** Also for a copy with another level or step, to show what he would become. */
  GetCardAttr(card: CardData): Attributes | undefined {
    return heroAttributes(card, {
      lent: ResonanceCellService.instance.lendTo(card),
      bloodline: bloodlineOf(card),
      member: MainPlayerData.NewGuildPlayerInfo,
    });
  }

  getPowerCount({ attrs }: Pick<CardData, 'attrs'>): number {
    return attrs ? powerOf(attrs, this.powerCountData) : 0;
  }
}
