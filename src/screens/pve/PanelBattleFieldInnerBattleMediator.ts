import type { PlanesEventInfo } from '../../../generated/protocol/Planes_pb.ts';
import { replaceStr } from '../../config/format.ts';
import { find } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQPLANES_GET_END_BOX_AWARD, SQPLANES_GET_INFO_C, SQPLANES_PASS } from '../../net/requests/pve.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { RES } from '../../parts/itemBox.ts';
import { ease, stopTweens, tween } from '../../platform/tween.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { showHelp } from '../../shell/help.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { COINS } from '../../state/amounts.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { isComplete, isLastOfLayer, layerOf, resetText, rowOf } from '../../state/planes.ts';
import { Shops } from '../../state/shops.ts';
import { boardOf, type Cell, type CellRecord, Look, Recovery, type Row } from './planesBoard.ts';

const notes = screenNotes.PanelBattleFieldInnerBattleMediator;
const { ID_OPENPANELBATTLEFIELDDEFENDER } = screenNotes.PanelBattleFieldDefenderMediator;
const { ID_OEPNPANELBATTLEFIELDRECOVER, SETTYPE } = screenNotes.PanelBattleFieldRecoverMediator;
const { ID_OPENPANELBATTLEFIELDTRAVELTRADER } = screenNotes.PanelBattleFieldTravelTraderMediator;
const { ID_OPENPANELBATTLEFIELDREMAINS } = screenNotes.PanelBattleFieldRemainsMediator;
const { ID_OPENPANELBATTLEFIELDFINISH } = screenNotes.PanelBattleFieldFinishMediator;
const { ID_OPENPANELBATTLEFIELDCHOSEREMAINS, REFRESHDATA } = screenNotes.PanelBattleFieldChoseRemainsMediator;
const { GOTOINNERBATTLESHOP } = screenNotes.PanelShopMainMediator;

/** The measures of the board, as the layout has them. */
const [ROW, CELL] = [235, 214];
/** from a ship's top to the middle of its deck, where the chains begin */
const DECK = 172;
/** rows above the player's own */
const AHEAD = 2;
const GLIDE = 500;

/** All but enemies: what stands on the deck, and what it is called. */
const THINGS: Record<number, [picture: string, name: string]> = {
  [Look.SPRING]: ['chibi_1', '治疗泉'],
  [Look.TRADER]: ['chibi_2', '行商'],
  [Look.REVIVAL]: ['chibi_3', '复活泉'],
  [Look.PLAIN]: ['chibi_5', ''],
  [Look.GATE]: ['build_3', '进入下一层'],
  [Look.CHEST]: ['chibi_8', '终点宝箱'],
  [Look.PLAYER]: ['chibi_9', '我军'],
  [Look.OPEN_CHEST]: ['chibi_10', '宝箱已开'],
};

/** A chain from a deck in the row below to one in this row. */
const chain = ([from, to]: [number, number]) => `M${from * CELL} ${ROW + DECK}L${to * CELL} ${DECK}`;

/** Up the river, from ship to ship, to the camp below the red cliffs. */
export class PanelBattleFieldInnerBattleMediator extends BaseMediator<'Com_BattleField2_Win_innerBattle'> {
  static readonly NAME = 'PanelBattleFieldIneerBattleMediator';
  settings = { resGroupName: 'Panel_BattleField_2', window: 'Com_BattleField2_Win_innerBattle' } as const;
  on = {
    [notes.ID_OPENPANELBATTLEFIELDINNERBATTLER]: () => this.open(),
    [notes.CLOSEPANEL]: () => this.Show(false),
    [notes.SHOWENDPRICE]: () => this.celebrate(),
  };
  whileShown = { [notes.REFERSHDATA]: () => this.celebrate() };
  drawOn = [notes.REFERSHDATA];
  /** the step on which the player was last seen */
  private seen = 0;
  /** the board that was last drawn */
  private told = '';

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_powerup.onclick = () => this.showBoons();
    ui.m_btn_enternalstone.onclick = () => this.recover(Recovery.STONE);
    ui.m_btn_shop.onclick = () => sendNotification(GOTOINNERBATTLESHOP, Shops.PLANES);
    ui.m_btn_help.onclick = () => showHelp('HelpPlanes');
    ui.m_n27.onclick = () => SQPLANES_GET_END_BOX_AWARD.SendInfo();
  }

  askServer(): void {
    SQPLANES_GET_INFO_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const info = MainPlayerData.planesInfo;
    ui.m_n27.hidden = !info || !isComplete(info.ingPlanesId) || !!info.endBoxState;
    if (!info) return;
    ui.m_lab_level.textContent = `火烧赤壁第${layerOf(info.ingPlanesId)}层`;
    ui.m_lab_resttime.textContent = resetText(info.endTime);
    const gained = (id: number) =>
      String(info.Items?.ShowItems.find(({ ItemId }) => ItemId === id)?.ItemCount ?? 0);
    ui.m_lab_getcoin.textContent = gained(COINS);
    ui.m_lab_exp.textContent = gained(1014);
    ui.m_lab_jifen.textContent = gained(1026);
    showDot(ui.m_btn_powerup, info.randSkillIds.length > 0);
    this.drawBoard(boardOf(info));
    this.follow(info.ingPlanesId);
  }

  /** More ships than any window has rows: as long as nothing happens on them, they stay as they are. */
  private drawBoard(board: Row[]): void {
    const told = JSON.stringify(board, (_, value) => (typeof value === 'bigint' ? String(value) : value));
    if (told !== this.told)
      this.ui.m_list_chese.fill(board, (row, line, index) => this.drawRow(row, line, index));
    this.told = told;
  }

  /** Lets the board glide to where the player has come; where he is anyway, it stays as he has scrolled it. */
  private follow(step: number): void {
    const { m_list_chese: list } = this.ui;
    const former = this.seen;
    this.seen = step;
    if (former === step) return;
    const topOf = (of: number) => ROW * (rowOf(of, layerOf(step)) - AHEAD);
    if (!former || former > step) return list.scrollTo(topOf(step));
    list.scrollTo(topOf(former));
    list.el.inert = true;
    const done = () => {
      list.el.inert = false;
    };
    tween<{ scrollTop: number }>(list, { scrollTop: topOf(step) }, { ms: GLIDE, ease: ease.quadOut, done });
  }

  OnDisable(): void {
    stopTweens(this.ui.m_list_chese);
    this.ui.m_list_chese.el.inert = false;
    // it opens where he stands
    this.seen = 0;
  }

  private drawRow(
    row: Ui<'BattleFiled_Comp_SingleLine'>,
    { step = 0, cells, ways, isNext }: Row,
    index: number,
  ) {
    if (isLastOfLayer(step)) row.m_river.url = `chibi${layerOf(step)}`;
    else if (!index) row.m_river.url = 'chibiEnd';
    row.el.toggleAttribute('data-next', isNext);
    row.el.querySelector('path')!.setAttribute('d', ways.map(chain).join(''));
    row.m_list.fill(cells, (cell, shown) => this.drawCell(cell, shown));
  }

  private drawCell(cell: Ui<'BattleField2_Comp_SingleGrid'>, shown: Cell): void {
    const { look, event, isNear, isFar, isHidden } = shown;
    cell.el.toggleAttribute('data-gone', isHidden);
    cell.m_c1.selectedIndex = look;
    cell.m_c2.selectedIndex = isFar ? 1 : 0;
    cell.el.toggleAttribute('data-near', isNear);
    cell.onclick = () => this.tap(shown);
    if (look !== Look.ENEMY) {
      const [picture, name] = THINGS[look];
      cell.m_thing.url = RES + picture;
      cell.m_name.textContent = name;
    } else if (event) this.drawEnemy(cell, event);
  }

  private drawEnemy(cell: Ui<'BattleField2_Comp_SingleGrid'>, event: PlanesEventInfo): void {
    cell.el.dataset.rank = String(event.eventId);
    cell.m_lab_power.textContent = ` ${event.combat ?? 0}`;
    const { cardId = 0 } = find('unit', event.unitId ?? 0) ?? {};
    const hero = find('card', cardId);
    if (!hero) return;
    // some leaders are men of their own name who fight like a hero
    const leader = event.PlanesMonsterInfo.map(({ DefId }) => find('monsters', DefId)).find(
      man => man?.cardId === cardId,
    );
    const [{ lv: level = 1, star = 1 } = {}] = event.PlanesMonsterInfo;
    const { name, camp, type } = leader ?? hero;
    SetHeroFrameComponentStyle(cell.m_hero, { name, camp, type, star, level });
    cell.m_hero.m_lv.textContent = replaceStr(textOf('@LevelInfo'), level);
  }

  private tap({ look, isNear, record }: Cell): void {
    // what is out of reach can only be looked at
    const body = isNear ? record : undefined;
    if (look === Look.SPRING) this.recover(Recovery.SPRING, body);
    else if (look === Look.REVIVAL) this.recover(Recovery.REVIVAL, body);
    else if (look === Look.TRADER) sendNotification(ID_OPENPANELBATTLEFIELDTRAVELTRADER, body);
    else if (look === Look.GATE) SQPLANES_PASS.SendInfo(0, '0');
    // whether it still holds something only the server knows
    else if (look === Look.CHEST || look === Look.OPEN_CHEST) SQPLANES_GET_END_BOX_AWARD.SendInfo();
    else if (look === Look.ENEMY && body) sendNotification(ID_OPENPANELBATTLEFIELDDEFENDER, body);
    else if (look === Look.ENEMY) showSingleInfoConfirm('请选择相邻的敌人进行战斗');
  }

  private recover(kind: number, record?: CellRecord): void {
    sendNotification(ID_OEPNPANELBATTLEFIELDRECOVER, record);
    sendNotification(SETTYPE, kind);
  }

  /** The buffs that he has; but those on offer first, if he has closed their window. */
  private showBoons(): void {
    const offered = MainPlayerData.planesInfo?.randSkillIds ?? [];
    if (!offered.length) return sendNotification(ID_OPENPANELBATTLEFIELDREMAINS);
    sendNotification(REFRESHDATA, offered);
    sendNotification(ID_OPENPANELBATTLEFIELDCHOSEREMAINS);
  }

  /** After the battle that ends the run. */
  private celebrate(): void {
    const step = MainPlayerData.planesInfo?.ingPlanesId ?? 0;
    if (!GlobalVas.hasfinished || !isComplete(step)) return;
    GlobalVas.hasfinished = false;
    sendNotification(ID_OPENPANELBATTLEFIELDFINISH);
  }
}
