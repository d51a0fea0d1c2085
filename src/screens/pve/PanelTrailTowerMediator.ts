import { resumeOr } from '../../battle/watching.ts';
import { replaceStr } from '../../config/format.ts';
import { type RowOf, rowsOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQTRIAL_TOWER_REACH_AWARD_C } from '../../net/requests/pve.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { fightWith } from '../../parts/lineUps.ts';
import { showReward } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { Battle } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { MILESTONE } from '../../state/milestones.ts';
import { sweep, sweepsOf } from '../../state/trialTower.ts';
import { showBoss } from './boss.ts';
import { Milestones } from './Milestones.ts';

const MILESTONES = 3;
/** States of a floor; its row has a page for each. */
const [CURRENT, CLEARED, LOCKED] = [1, 2, 3];
const REWARDS = 3;
/** rows that the window shows at least */
const IN_VIEW = 3;

interface Floor extends RowOf<'trialTower'> {
  state: number;
}

/** The rebels' camps, one above the other: the next is fought, those below are swept. */
export class PanelTrailTowerMediator extends BaseMediator<'Com_trailtower_win'> {
  static readonly NAME = 'PanelTrailTowerMediator';
  settings = {
    resGroupName: 'Panel_TrailTower',
    window: 'Com_trailtower_win',
    winOpenType: WindowType.ShowWindowType_4,
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = { [IDs.ID_OpenTrailTowerPanel]: () => this.open() };
  drawOn = [IDs.ID_InitTrialTowerData, IDs.ID_UpdateHPPlayerInfoSync, IDs.ID_GetUpdateValue];
  private readonly milestones = new Milestones(
    () => rowsOf('trialTowerReachReward'),
    MILESTONES,
    SQTRIAL_TOWER_REACH_AWARD_C.SendInfo,
  );

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_reward.onclick = () => {
      if (!this.milestones.isDue) return this.milestones.showAhead();
      this.milestones.take();
      this.draw();
    };
  }

  draw(): void {
    const info = MainPlayerData.trailTowerInfo;
    if (!info) return;
    const { m_lab_count, m_list } = this.ui;
    const { free, toBuy } = sweepsOf();
    m_lab_count.text = free
      ? replaceStr(textOf('@trailCount1'), '#000000', free)
      : replaceStr(textOf('@trailCount2'), '#000000', toBuy);
    this.drawMilestones(info.highFbId);

    const stateOf = (id: number) => {
      if (id <= info.highFbId) return CLEARED;
      return id === info.ingId ? CURRENT : LOCKED;
    };
    const floors = rowsOf('trialTower').toReversed();
    m_list.fill(
      floors.map(floor => ({ ...floor, state: stateOf(floor.id) })),
      (row, floor) => this.drawFloor(row, floor),
    );
    m_list.selectedIndex = floors.findIndex(({ id }) => stateOf(id) === CURRENT);
  }

  /** How far it is to the next reward, or that there is one. */
  private drawMilestones(high: number): void {
    const { m_reach, m_next, m_bar, m_btn_reward } = this.ui;
    const next = rowsOf('trialTowerReachReward').find(({ state }) => state !== MILESTONE.CLAIMED);
    m_reach.hidden = !next;
    if (!next) return;
    m_next.textContent = `通关${next.floor}关`;
    Object.assign(m_bar, { max: next.floor, value: Math.min(high, next.floor) });
    showDot(m_btn_reward, this.milestones.isDue);
  }

  private drawFloor(row: Ui<'Com_listitem'>, floor: Floor): void {
    const { free, toBuy, price } = sweepsOf();
    row.m_c1.selectedIndex = floor.state;
    row.m_name.textContent = floor.name;
    row.m_power.textContent = String(floor.power);
    showBoss(row.m_boss, floor.unitId);
    const awards = [...floor.firstAward, ...floor.passAward].slice(0, REWARDS);
    row.m_items.fill(awards, (box, award) => {
      showReward(box, award);
      // a sweep doesn't pay it again
      box.el.classList.toggle('taken', floor.state === CLEARED && floor.firstAward.includes(award));
    });
    row.m_cCost.selectedIndex = free || !toBuy ? 0 : 1;
    if (price) setCostItemInfo(row.m_cost, price);
    row.m_btn_sweep.classList.toggle('grayed', !free && !toBuy);
    showDot(row.m_btn_sweep, free > 0);
    row.m_btn_sweep.onclick = () => sweep(floor.id);
    row.m_btn_fight.onclick = () => this.fight();
  }

  OnEnable(): void {
    const floors = rowsOf('trialTower').length;
    const place = floors - 1 - (MainPlayerData.trailTowerInfo?.ingId ?? 0);
    this.ui.m_list.scrollToRow(Math.max(0, Math.min(place, floors - IN_VIEW)));
  }

  private fight(): void {
    this.Show(false);
    resumeOr(Battle.TRIAL_TOWER, () => {
      playSound('button');
      fightWith(GlobalVas.BattleNewType.TRIAL_TOWER);
    });
  }
}
