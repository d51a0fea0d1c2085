import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { SQEQUIP_NEW_ONE_KEY_C } from '../../net/requests/items.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getStarConfigByStarId } from '../../state/heroRows.ts';
import { redPointCardLevelUp, redPointCardStepUp } from '../../state/levels.ts';
import { isLocked } from '../../state/locks.ts';
import { CompRoleBlood } from './CompRoleBlood.ts';
import { CompRoleStarUp } from './CompRoleStarUp.ts';
import { CompRoleTraining } from './CompRoleTraining.ts';
import { celebrateStar } from './celebrate.ts';
import { drawPortrait, fillSkills, type Place, storyOf } from './gear.ts';

/** What the one-key request does with a hero's equipment. */
const WEAR = 1;
const TAKE_OFF = 2;

/** pages of the top bar */
const PLAYER = 0;
const MONEY = 1;

const { equipType, equipChangeType, viewType } = GlobalVas;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** with a place in the list of heroes, there are ways to his neighbours */
    [IDs.ID_OpenPanelRoleInfo]: { type: number; card: CardData; index?: number };
  }
}

/** One of the player's heroes: who he is, what he can and wears, and how he grows. */
export class PanelRoleInfoMediator extends TabbedMediator<
  'Com_Role_Win_Role',
  BodyOf<typeof IDs.ID_OpenPanelRoleInfo>
> {
  static readonly NAME = 'PanelRoleInfoMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Role' } as const;
  on = { [IDs.ID_OpenPanelRoleInfo]: (body: typeof this.body) => this.open(body) };
  whileShown = {
    [IDs.ID_HPCardInfoSync]: (id?: string) => {
      if (id === this.body.card.id) this.tellGrowth();
    },
    [IDs.ID_OnLeaderToThirdCardEquAuto]: () => this.dress(WEAR),
    [IDs.ID_ClosePanelRoleInfo]: () => this.Show(false),
  };
  drawOn = [
    IDs.ID_HPCardInfoSync,
    IDs.ID_HPEquipNewInfoSync,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_UpdateItemInfo,
    IDs.ID_UpdateStarCardCostData,
    IDs.ID_UpdatePlayerLineUpList,
    IDs.ID_CardAwardInfo,
  ];
  /** the last that the player knows of */
  private power = 0;
  private star = 0;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    // each page stands in the layout's `pages`, and is a component of its own
    this.tabs = new Tabs(ui.m_tabs, [
      {
        title: '@LevelUp',
        dots: [() => redPointCardLevelUp(this.body.card) || redPointCardStepUp(this.body.card)],
        page: new CompRoleTraining(ui.m_comp_level),
      },
      {
        title: '升星',
        when: () => !!getStarConfigByStarId(this.body.card.starId)?.nextId,
        dots: [() => CardService.instance.redPointCardStarUp(this.body.card)],
        page: new CompRoleStarUp(ui.m_comp_star),
      },
      { title: '血脉', when: () => !isLocked('bloodline'), page: new CompRoleBlood(ui.m_comp_blood) },
    ]);
    ui.m_hero.m_btn_prev.onclick = () => this.turn(-1);
    ui.m_hero.m_btn_next.onclick = () => this.turn(1);
    ui.m_btn_wear.onclick = () => this.dress(WEAR);
    ui.m_btn_take_off.onclick = () => this.dress(TAKE_OFF);
    ui.m_hero.m_list_equip.onTap = ({ data }) => this.openPlace(data as Place);
    ui.m_list_skill.onTap = ({ data }) => sendNotification(IDs.ID_OpenPanelInfoSkill, data as number);
  }

  draw(): void {
    this.drawHero();
    super.draw();
  }

  private drawHero(): void {
    const { ui } = this;
    const { card } = this.body;
    const service = CardService.instance;
    drawPortrait(ui.m_hero, this.frame.lab_title, card);
    ui.m_hero.m_btn_prev.hidden = !this.neighbour(-1);
    ui.m_hero.m_btn_next.hidden = !this.neighbour(1);
    ui.m_lab_story.textContent = storyOf(card);
    fillSkills(ui.m_list_skill, card);
    const canDress = service.redPointCardEquip(card);
    ui.m_btn_wear.hidden = !canDress;
    ui.m_btn_take_off.hidden = canDress || !service.checkCardHasEquip(card.id);
  }

  OnEnable(): void {
    sendNotification(IDs.ID_ChangeUserInfoIndex, MONEY);
    this.meet(this.body.card);
  }

  OnDisable(): void {
    super.OnDisable();
    sendNotification(IDs.ID_ChangeUserInfoIndex, PLAYER);
    CardService.instance.initComposeData();
  }

  private meet(hero: CardData): void {
    this.power = hero.power;
    this.star = hero.star;
    this.tabs.data = hero;
    this.tabs.open();
  }

  private tellGrowth(): void {
    const { power, star } = this.body.card;
    if (star > this.star) celebrateStar(this.body.card, '升星成功');
    this.star = star;
    const former = this.power;
    this.power = power;
    if (!former || power === former) return;
    if (power > former) this.ui.m_hero.t_grow.play();
    sendNotification(IDs.ID_OpenPanelInfoPower, [
      power > former ? 1 : 0,
      Math.abs(power - former),
      former,
      power,
    ]);
  }

  /** The next hero who fights, in the list behind the window. It is sorted anew as heroes grow and go. */
  private neighbour(step: 1 | -1): CardData | undefined {
    const { card, index } = this.body;
    if (index === undefined) return undefined;
    const { cardList } = CardService.instance;
    const place = cardList.includes(card) ? cardList.indexOf(card) : index;
    const way = step > 0 ? cardList.slice(place + 1) : cardList.slice(0, place).reverse();
    return way.find(({ type }) => type !== 0);
  }

  private turn(step: 1 | -1): void {
    const card = this.neighbour(step);
    if (!card) return;
    // before anything changes, or the browser lays the window out once more
    this.ui.m_lab_story.scrollTop = 0;
    this.body = { ...this.body, card, index: CardService.instance.cardList.indexOf(card) };
    CardService.instance.initComposeData();
    this.drawHero();
    this.meet(card);
  }

  private dress(type: typeof WEAR | typeof TAKE_OFF): void {
    SQEQUIP_NEW_ONE_KEY_C.SendInfo(this.body.card.id, type);
  }

  private openPlace({ part, equip, rune, lock }: Place): void {
    const { id: cardId, serverData } = this.body.card;
    const typeC1 = equipChangeType.EMPTY_EQUIP;
    const typeC2 = part < equipType.RUNS1 ? 0 : 1;
    playSound('button');
    if (equip) sendNotification(IDs.ID_OpenPanelRoleEquipInfo, { defId: equip, cardId });
    else if (rune) sendNotification(IDs.ID_OpenPanelRuneInfo, [viewType.EDIT, part, rune.id, serverData]);
    else if (lock) showSingleInfoConfirm(replaceStr(textOf('@UnlockConditions'), lock));
    else sendNotification(IDs.ID_OpenPanelEquipChange, { typeC1, typeC2, part, cardId });
  }
}
