import type { HPProfRankingListRet } from '../../../generated/protocol/ProfRank_pb.ts';
import { resumeOr } from '../../battle/watching.ts';
import { replaceStr } from '../../config/format.ts';
import { find, rowsOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQENDLESS_TOWER_REACH_AWARD_C } from '../../net/requests/pve.ts';
import { SQPROF_RANK_LIST_C } from '../../net/requests/pvp.ts';
import { fightWith } from '../../parts/lineUps.ts';
import { showReward } from '../../parts/rewards.ts';
import { rankedUser, SetUserInfoData } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { Battle } from '../../state/battleModes.ts';
import { isEndlessRewardDue, nextEndlessReward } from '../../state/endlessTower.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ENDLESS_TOWER, rankedRows } from '../../state/rankings.ts';
import { showBoss } from './boss.ts';
import { Milestones } from './Milestones.ts';

const { ID_OPENPANELRANKPOWERDETAILMEDIATOR, ReciveData, REFRESHBYQIEHUAN } =
  screenNotes.PanelRankPowerDetailMediator;
const ranking = { rankstate: 0, ranktype: ENDLESS_TOWER };

const MILESTONES = 4;
/** Pages of the next reward. */
const [AHEAD, DUE, ALL_TAKEN] = [0, 1, 2];
const FIRST_PLACES = 3;

/** Floors that are fought without a rest, for as long as the heroes last. */
export class PanelEndlessFBMediator extends BaseMediator<'Com_EndlessFB_win'> {
  static readonly NAME = 'PanelEndlessFBMediator';
  settings = {
    resGroupName: 'Panel_Endless',
    window: 'Com_EndlessFB_win',
    winOpenType: WindowType.ShowWindowType_4,
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = { [IDs.ID_OpenEndlessFBPanel]: () => this.open() };
  // not a part of `draw`: who looks at the whole ranking meanwhile takes it with him
  whileShown = { [ReciveData]: (_: HPProfRankingListRet) => this.drawRanking() };
  drawOn = [IDs.ID_InitEndlessTowerData];
  dots = { m_btn_get: [RedType.RED_ENDLESS_TOWER_FIGHT] };
  private readonly milestones = new Milestones(
    () => rowsOf('endlessTowerReachReward'),
    MILESTONES,
    SQENDLESS_TOWER_REACH_AWARD_C.SendInfo,
  );

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_fight.onclick = () => this.fight();
    ui.m_btn_get.onclick = () => {
      this.milestones.take();
      this.draw();
    };
    ui.m_btn_ahead.onclick = () => this.milestones.showAhead();
    ui.m_btn_rank.onclick = () => sendNotification(ID_OPENPANELRANKPOWERDETAILMEDIATOR, ranking);
  }

  OnEnable(): void {
    this.ui.m_list.clear();
    this.ui.m_btn_rank.hidden = true;
    sendNotification(REFRESHBYQIEHUAN, ranking);
  }

  askServer(): void {
    SQPROF_RANK_LIST_C.SendInfo(ENDLESS_TOWER);
  }

  draw(): void {
    const { ui } = this;
    const info = MainPlayerData.endLessTowerInfo;
    if (!info) return;
    const { highTowerId: best, dayHighTowerId: today, ingTowerId: floor } = info;
    ui.m_lab_record.textContent = best > 0 ? `个人记录 ${best}关` : '当前没有通关记录';
    ui.m_lab_floor.textContent = `第${floor}关`;
    showBoss(ui.m_boss, find('endlessTower', floor)?.unit ?? 0);

    const next = nextEndlessReward();
    ui.m_lab_next.textContent = next
      ? replaceStr(textOf('@EndlessFirstComPlete'), next.floor)
      : textOf('@AllEndlessComPlete');
    ui.m_c1.selectedIndex = !next ? ALL_TAKEN : isEndlessRewardDue() ? DUE : AHEAD;
    if (!next) return;
    if (next.items.length) showReward(ui.m_item, next.items[0]);
    // what he reached on another day he must reach again
    const reached = next.floor > best ? best : today;
    ui.m_lab_distance.textContent = `${next.floor - reached}关后可领`;
  }

  private drawRanking(): void {
    const { ui } = this;
    const list = MainPlayerData.RankLists[ENDLESS_TOWER];
    if (!list) return;
    ui.m_lab_rank.textContent = `我的排名：${list.SelfRank > 0 ? list.SelfRank : '暂未上榜'}`;
    ui.m_btn_rank.hidden = !list.RankInfo.length;
    ui.m_list.fill(rankedRows(ENDLESS_TOWER).slice(0, FIRST_PLACES), (row, one, place) => {
      SetUserInfoData(row.m_user, rankedUser(one));
      row.m_place.dataset.rank = String(place + 1);
      row.m_value.textContent = `${one.FightValue}关`;
    });
  }

  private fight(): void {
    this.Show(false);
    MainPlayerData.EndlessNeedSkill = false;
    resumeOr(Battle.ENDLESS_TOWER, () => {
      playSound('button');
      fightWith(GlobalVas.BattleNewType.ENDLESS_TOWER);
    });
  }
}
