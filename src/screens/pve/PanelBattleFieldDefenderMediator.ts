import type { PlanesEventInfo, PlanesInfo } from '../../../generated/protocol/Planes_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { find } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQSET_LINE_UP_C } from '../../net/requests/login.ts';
import { SQPLANES_GET_EVENT_C } from '../../net/requests/pve.ts';
import { setFrameSetFightNew } from '../../parts/heroCards.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { CardService } from '../../state/CardService.ts';
import { getLineUpInfoByIndex } from '../../state/lineups.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { levelOf, powerBonus, scaled } from '../../state/planes.ts';
import { CellPopUp } from './CellPopUp.ts';
import type { CellRecord } from './planesBoard.ts';
import {
  FIGHTER,
  FREE,
  fallenHeroes,
  fighters,
  LINE_UP,
  NONE,
  showLife,
  showOwnFighter,
} from './planesHeroes.ts';

const { ID_OPENPANELBATTLEFIELDDEFENDER, CLEARLINEUP } = screenNotes.PanelBattleFieldDefenderMediator;
const { CLOSEPANEL } = screenNotes.PanelBattleFieldInnerBattleMediator;

const CELLS = Array.from({ length: 9 }, (_, i) => i + 1);
const percent = (thousandths: number) => `+${thousandths / 10}%`;

declare module '../../shell/brings.ts' {
  interface Brings {
    [ID_OPENPANELBATTLEFIELDDEFENDER]: CellRecord;
  }
}

/** Before a battle on the river: both sides as they will meet, with the wounds of the run. */
export class PanelBattleFieldDefenderMediator extends CellPopUp<'Com_BattleField_Win_Defender', CellRecord> {
  static readonly NAME = 'PanelBattleFieldDefenderMediator';
  settings = { resGroupName: 'Panel_BattleField', window: 'Com_BattleField_Win_Defender' } as const;
  on = {
    [ID_OPENPANELBATTLEFIELDDEFENDER]: (record: CellRecord) => this.open(record),
    [CLEARLINEUP]: () => this.ui && this.takeOffFallen(),
  };
  drawOn = [CLEARLINEUP];
  /** the state of the run in which the fallen were last taken off */
  private cleared?: PlanesInfo;

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_setGroup.onclick = () => editLineUp(LINE_UP, fallenHeroes());
    this.ui.m_btn_start.onclick = () => this.start();
  }

  OnEnable(): void {
    this.takeOffFallen();
  }

  /** Asks once for each state of the run: a server that keeps them would otherwise be asked for ever. */
  private takeOffFallen(): void {
    const lineUp = getLineUpInfoByIndex(LINE_UP);
    const run = MainPlayerData.planesInfo;
    if (!lineUp || !run || this.cleared === run) return;
    const fallen = fallenHeroes();
    const others = lineUp.Roles.filter(({ RoleId }) => !fallen.includes(RoleId));
    if (others.length === lineUp.Roles.length) return;
    this.cleared = run;
    SQSET_LINE_UP_C.SendInfo(LINE_UP, lineUp.Type, '', others);
  }

  draw(): void {
    const { ui } = this;
    const [, , event, step] = this.body;
    const { ingPlanesId = 0, rate = 0 } = MainPlayerData.planesInfo ?? {};
    const isNext = step - ingPlanesId === 1;
    ui.m_btn_setGroup.hidden = !isNext;
    ui.m_btn_start.hidden = !isNext;
    showDot(ui.m_btn_setGroup, !fighters().length);
    ui.m_btn_start.classList.toggle('grayed', !fighters().length);
    this.drawOwn();
    this.drawEnemies(event);
    const { awards1 = [], awards2 = [] } = find('planesBase', step) ?? {};
    fillRewards(ui.m_list_reward, scaled(awards1, awards2, rate));
  }

  private drawOwn(): void {
    const { ui } = this;
    const chosen = MainPlayerData.planesInfo?.chooseSkillIds ?? [];
    const heroes = new Map(
      fighters().map(({ RoleId, Pos }) => [Pos, CardService.instance.getCardDataById(RoleId)]),
    );
    const power = [...heroes.values()].reduce((sum, hero) => sum + (hero?.power ?? 0), 0);
    const bonus = powerBonus(chosen);
    ui.m_lab_AttName.textContent = MainPlayerData.PlayerInfo?.name ?? '';
    ui.m_lab_AttFV.textContent = String(Math.floor((power * (1000 + bonus)) / 1000));
    ui.m_lab_AttAddFV.textContent = percent(bonus);
    for (const [i, label] of [ui.m_lab_buffnum1, ui.m_lab_buffnum2, ui.m_lab_buffnum3].entries())
      label.textContent = String(chosen.filter(id => levelOf(id) === i + 1).length);

    const places = this.placesOf(getLineUpInfoByIndex(LINE_UP)?.Type ?? 1);
    ui.m_list_Att.fill(CELLS, (place, pos) => {
      const hero = heroes.get(pos);
      if (hero && places.includes(pos)) showOwnFighter(place, hero);
      else place.m_c3.selectedIndex = places.includes(pos) ? FREE : NONE;
    });
  }

  private drawEnemies(event?: PlanesEventInfo): void {
    const { ui } = this;
    const unit = find('unit', event?.unitId ?? 0);
    ui.m_lab_defName.textContent = unit?.name ?? '';
    ui.m_lab_DefFv.textContent = String(event?.combat ?? 0);
    ui.m_lab_DefAddFV.textContent = percent(0);
    const places = this.placesOf(unit?.formation ?? 0);
    // they face the player
    ui.m_list_Def.fill(CELLS.toReversed(), (place, pos) =>
      this.drawEnemy(place, places.includes(pos), pos, event),
    );
  }

  private drawEnemy(
    place: Ui<'BattleField_Comp_Fighter'>,
    isPlace: boolean,
    pos: number,
    event?: PlanesEventInfo,
  ) {
    const enemy = isPlace ? event?.PlanesMonsterInfo.find(one => one.pos === pos) : undefined;
    const monster = enemy && ConfigProxy.instance.getmonsterNewData(enemy.DefId);
    place.m_c3.selectedIndex = monster ? FIGHTER : isPlace ? FREE : NONE;
    if (!monster) return;
    const { DefId, star, lv, hp, hpMax } = enemy;
    setFrameSetFightNew(place.m_n7, { DefId, StarDefId: 100 * monster.cardId + star, LvDefId: lv });
    showLife(place, Number(hp), hpMax);
  }

  private placesOf(formation: number): number[] {
    return ConfigProxy.instance.getFormationInfoById(formation)?.posList ?? [];
  }

  private start(): void {
    if (!getLineUpInfoByIndex(LINE_UP)) return showSingleInfoConfirm('请先进行布阵');
    if (!fighters().length) return showSingleInfoConfirm(`请上阵一个${textOf('@Hero')}`);
    const [, column] = this.body;
    SQPLANES_GET_EVENT_C.SendInfo(column);
    sendNotification(CLOSEPANEL);
    this.Show(false);
  }
}
