import type { ArenaItemInfo } from '../../../generated/protocol/Arena_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import {
  SQARENA_RANKING_LIST_C,
  SQCHALLENGE_DEFENDER_C,
  SQGET_ARENA_NUM_AWARD_C,
  SQPUSH_WORSHIP,
  SQREPLACE_DEFENDER_LIST_C,
  SQSEE_ARENA_INFO_C,
} from '../../net/requests/pvp.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { showChests } from '../../parts/goals.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { listedUser, openPlayerCard, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { toast } from '../../shell/toast.ts';
import { showWaitPanel } from '../../shell/WaitPanel.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ARENA_LIKES, liked, likesLeft } from '../../state/rankings.ts';
import { setRed } from '../../state/setRed.ts';
import { CLAIMABLE, CLAIMED, OPEN } from '../../state/tasks.ts';
import { askForArena, boxProgress, feeOf, freeChallenges, seasonEnd, seasonText, tokens } from './arena.ts';
import { drawLikes } from './likes.ts';

const { CHALLENGEDEFENDERRESULT, REFRESH, StartChanllenge } = screenNotes.PanelPvpFightMediator;
const { Arena_Attack, Arena_Def } = GlobalVas.BattleNewType;
/** how the line-up editor opens */
const TO_FIGHT = 1;
const TO_SAVE = 2;

/** the type of the awards for a week's challenges */
const BOXES = 4;
const HONOR_SHOP = 6;
const DAILY = 1;
const SEASON = 2;

/** the tab of the ranking */
const RANKING = 1;
/** an opponent who is no player, but a line-up of the tables */
const FROM_TABLE = 1;

/** seconds until the player can ask for other opponents again */
const COOLDOWN = 3;

/** Whom the player can challenge, and what a week of challenges brings. */
class Challenges extends WindowComponent<'Com_pvpfight_challenge'> {
  private left = 0;

  constructor(
    ui: Ui<'Com_pvpfight_challenge'>,
    private readonly choose: (defender: ArenaItemInfo) => void,
  ) {
    super(ui);
    ui.m_btn_defence.onclick = () =>
      sendNotification(IDs.ID_OpenPanelRoleSetFight, { type: TO_SAVE, lineUp: Arena_Def });
    ui.m_btn_record.onclick = () => sendNotification(IDs.ID_OpenPvpRecordPanel);
    ui.m_btn_shop.onclick = () =>
      sendNotification(screenNotes.PanelShopMainMediator.GOTOCOMPITITIONSHOP, HONOR_SHOP);
    ui.m_btn_refresh.onclick = () => this.askForOthers();
    ui.m_btn_quick.onchange = () => {
      MainPlayerData.ArenaQuickBattle = ui.m_btn_quick.checked;
    };
  }

  draw(): void {
    const { ui } = this;
    const { ArenaInfo, ArenaRankInfo, ArenaDefender, ArenaQuickBattle } = MainPlayerData;
    ui.m_btn_quick.checked = ArenaQuickBattle;
    if (!ArenaInfo || !ArenaRankInfo) return;
    ui.m_lab_rank.textContent = `排名：${ArenaInfo.Self!.Rank}`;
    ui.m_lab_score.textContent = `积分：${ArenaRankInfo.Self!.score}`;
    setCostItemInfo(ui.m_cost, tokens());
    this.drawBoxes(ArenaRankInfo.times, ArenaRankInfo.numAwardIds);

    const free = freeChallenges();
    const fee = feeOf(free);
    ui.m_list_defender.fill(ArenaDefender, (row, defender) => {
      row.m_c1.selectedIndex = fee ? 1 : 0;
      row.m_lab_rank.dataset.rank = String(defender.Rank);
      row.m_lab_score.textContent = `积分 ${defender.score}`;
      row.m_lab_free.textContent = `免费${free}次`;
      SetUserInfoData(row.m_user, listedUser(defender));
      if (fee) setCostItemInfo(row.m_cost, fee);
      for (const button of [row.m_btn_free, row.m_btn_pay]) button.onclick = () => this.choose(defender);
    });
  }

  private drawBoxes(times: number, opened: number[]): void {
    const { m_boxes: boxes, m_lab_week: label } = this.ui;
    label.textContent = `每周宝箱（已挑战${times}次）`;
    const rows = ConfigProxy.instance.getAwardBaseDataByType(BOXES).map(({ id, params: points, awards }) => {
      const state = opened.includes(id) ? CLAIMED : points > times ? OPEN : CLAIMABLE;
      return { id, points, awards, state } as const;
    });
    showChests(boxes, times, rows, ({ id, state, awards }) => {
      if (state !== CLAIMABLE) return sendNotification(IDs.ID_OpenPanelShowRewards, awards);
      SQGET_ARENA_NUM_AWARD_C.SendInfo(id);
      // it answers nothing that says which are open now
      SQSEE_ARENA_INFO_C.SendInfo();
    });
    const value = boxProgress(
      times,
      [1, 3, 5].map(i => rows[i]?.points ?? 0),
    );
    Object.assign(boxes.bar, { max: 120, value, titleText: '' });
  }

  private askForOthers(): void {
    SQREPLACE_DEFENDER_LIST_C.SendInfo(MainPlayerData.PlayerId);
    this.left = COOLDOWN;
    this.drawCooldown();
    TimerManager.getInstance().doTimer(1000, COOLDOWN, this.tick, this);
  }

  private tick(): void {
    this.left--;
    this.drawCooldown();
  }

  private drawCooldown(): void {
    this.ui.m_btn_refresh.disabled = this.left > 0;
    this.ui.m_btn_refresh.textContent = this.left ? `0:0${this.left}` : '刷 新';
  }

  /** The arena is told anew: there may be others already. */
  endCooldown(): void {
    TimerManager.getInstance().remove(this.tick, this);
    this.left = 0;
    this.drawCooldown();
  }
}

/** Who stands where. */
class Ranking extends WindowComponent<'Com_pvpfight_rank'> {
  onShow(): void {
    super.onShow();
    this.ui.m_list.scrollTo(0);
    SQPUSH_WORSHIP.SendInfo(ARENA_LIKES);
  }

  draw(): void {
    const { ui } = this;
    const { ArenaRank } = MainPlayerData;
    ui.m_lab_likes.textContent = liked(ARENA_LIKES) ? `今日可点赞${likesLeft(ARENA_LIKES)}次` : '';
    if (!ArenaRank) return;
    ui.m_list.fill(ArenaRank.RankInfo, (row, one, i) => this.drawRow(row, one, i + 1));
    ui.m_list.onTap = ({ data }) => openPlayerCard((data as ArenaItemInfo).Name);
    this.drawRow(ui.m_own, ArenaRank.Self!, ArenaRank.Self!.Rank);
    ui.m_own.like.hidden = true;
  }

  private drawRow(row: Ui<'Com_PVP_Comp_RankListinst'>, one: ArenaItemInfo, place: number): void {
    row.m_rankTxt.dataset.rank = String(place);
    row.m_lab_score.textContent = `积分 ${one.score}`;
    SetUserInfoData(row.m_user, listedUser(one));
    drawLikes(row, ARENA_LIKES, one.PlayerId, one.beWorship);
  }
}

/** What the places pay, every day or at the season's end. Both share their part of the window. */
class Prizes extends WindowComponent<'Com_pvpfight_prizes'> {
  constructor(
    ui: Ui<'Com_pvpfight_prizes'>,
    private readonly type: number,
  ) {
    super(ui);
  }

  onShow(): void {
    super.onShow();
    this.ui.m_list.scrollTo(0);
  }

  draw(): void {
    const tiers = ConfigProxy.instance.getAllRankAwardData().filter(({ type }) => type === this.type);
    this.ui.m_list.fill(tiers, (row, { minRank, awardStr }, i) => {
      const first = (tiers[i - 1]?.minRank ?? 0) + 1;
      row.m_lab_rank.dataset.rank = first === minRank ? String(minRank) : `${first}-${minRank}`;
      fillRewards(row.m_list_items, awardStr);
    });
    const place = MainPlayerData.ArenaRank?.Self?.Rank;
    const { m_own: own } = this.ui;
    own.m_lab_own.textContent = `我的排名：${place ?? ''}`;
    fillRewards(own.m_list_items, tiers.find(({ minRank }) => place && minRank >= place)?.awardStr ?? []);
  }
}

/** The arena: one against another, for points and places. */
export class PanelPvpFightMediator extends TabbedMediator<'Com_pvpfight_win'> {
  static readonly NAME = 'PanelPvpFightMediator';
  settings = { resGroupName: 'Panel_PVPFight', window: 'Com_pvpfight_win' } as const;
  on = {
    [IDs.ID_OpenPvpFightPanel]: () => this.open(),
    [StartChanllenge]: () => this.challenge(),
  };
  whileShown = {
    [IDs.ID_OnLeaderToPvpFight]: () => {
      this.chosen = MainPlayerData.ArenaDefender[2];
      this.challenge();
    },
    // how many likes everyone has now
    [IDs.ID_GetWorShipRewardRet]: () => this.tabs.index === RANKING && SQARENA_RANKING_LIST_C.SendInfo(),
    [IDs.ID_UpdateYanWuChangArena]: () => this.challenges.endCooldown(),
    [screenNotes.PanelPvpMainMediator.YANWUJIFEN]: () => this.challenges.endCooldown(),
  };
  drawOn = [
    IDs.ID_UpdateYanWuChangArena,
    IDs.ID_UpdateYanWuChangRank,
    IDs.ID_YanWuChangReplaceDefender,
    IDs.ID_GetWorShipInfoRet,
    IDs.ID_GetWorShipRewardRet,
    IDs.ID_UpdateItemInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
    CHALLENGEDEFENDERRESULT,
    REFRESH,
  ];
  private challenges!: Challenges;
  /** the opponent for whom the player sets his line-up */
  private chosen?: ArenaItemInfo;

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_challenge, m_rank, m_prizes, m_season } = this.ui;
    this.challenges = new Challenges(m_challenge, defender => this.choose(defender));
    this.tabs = new Tabs(m_tabs, [
      { title: '挑战', dots: [[() => freeChallenges() < 1, RedType.RED_RED_PVP]], page: this.challenges },
      { title: '排名', page: new Ranking(m_rank) },
      { title: '每日奖励', page: new Prizes(m_prizes, DAILY) },
      { title: '赛季奖励', page: new Prizes(m_prizes, SEASON) },
    ]);
    m_season.show = seconds => `赛季剩余时间: ${seasonText(seconds)}`;
  }

  OnEnable(): void {
    super.OnEnable();
    this.challenges.endCooldown();
    this.ui.m_season.until = seasonEnd(GamePrecedure.Instance.GetServerTime());
    // he may come from a battle that waited through a logout
    if (!MainPlayerData.ArenaInfo) askForArena();
  }

  private choose(defender: ArenaItemInfo): void {
    const fee = feeOf(freeChallenges());
    if (fee && !checkEnough(fee)) return toast(textOf('@GoldNotEnough'));
    this.chosen = defender;
    sendNotification(IDs.ID_OpenPanelRoleSetFight, { type: TO_FIGHT, lineUp: Arena_Attack });
  }

  /** The line-up stands. It may have taken the player so long that he can no longer pay. */
  private challenge(): void {
    const { chosen } = this;
    if (!chosen) return;
    const free = freeChallenges();
    const fee = feeOf(free);
    if (fee && !checkEnough(fee)) return showSingleInfoConfirm('资源不足');
    if (free === 1) setRed(RedType.RED_RED_PVP, false);
    const { IdentityType, Rank, CfgItemId, PlayerId } = chosen;
    if (IdentityType === FROM_TABLE) SQCHALLENGE_DEFENDER_C.SendInfo(Rank, CfgItemId);
    else SQCHALLENGE_DEFENDER_C.SendInfo(Rank, 0, PlayerId);
    showWaitPanel();
  }
}
