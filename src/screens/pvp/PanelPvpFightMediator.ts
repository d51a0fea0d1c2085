import type { ArenaItemInfo } from '../../../generated/protocol/Arena_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQARENA_RANKING_LIST_C, SQCHALLENGE_DEFENDER_C, SQPUSH_WORSHIP } from '../../net/requests/pvp.ts';
import { fightWith } from '../../parts/lineUps.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { listedUser, openPlayerCard, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { freeChallenges } from '../../state/arena.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ARENA_LIKES, liked, likesLeft } from '../../state/rankings.ts';
import { ArenaChallenges } from './ArenaChallenges.ts';
import { askForArena, feeOf, seasonEnd, seasonText } from './arena.ts';
import { drawLikes } from './likes.ts';

const { CHALLENGEDEFENDERRESULT, REFRESH, StartChanllenge } = screenNotes.PanelPvpFightMediator;
const { Arena_Attack } = GlobalVas.BattleNewType;

const DAILY = 1;
const SEASON = 2;

/** the tab of the ranking */
const RANKING = 1;
/** an opponent who is no player, but a line-up of the tables */
const FROM_TABLE = 1;

/** Who stands where. */
class Ranking extends WindowComponent<'Com_pvpfight_rank'> {
  fromTop = this.ui.m_list;

  askServer(): void {
    SQARENA_RANKING_LIST_C.SendInfo();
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
  fromTop = this.ui.m_list;

  constructor(
    ui: Ui<'Com_pvpfight_prizes'>,
    private readonly type: number,
  ) {
    super(ui);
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
    // only a quick battle leaves the window open
    [CHALLENGEDEFENDERRESULT]: askForArena,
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
  private challenges!: ArenaChallenges;
  /** the opponent for whom the player sets his line-up */
  private chosen?: ArenaItemInfo;

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_challenge, m_rank, m_prizes, m_season } = this.ui;
    this.challenges = new ArenaChallenges(m_challenge, defender => this.choose(defender));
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
  }

  draw(): void {
    super.draw();
    this.ui.m_season.until = seasonEnd(GamePrecedure.Instance.GetServerTime());
  }

  askServer(): void {
    askForArena();
    super.askServer();
  }

  private choose(defender: ArenaItemInfo): void {
    const fee = feeOf(freeChallenges());
    if (fee && !checkEnough(fee)) return toast(textOf('@GoldNotEnough'));
    this.chosen = defender;
    fightWith(Arena_Attack);
  }

  /** The line-up stands. It may have taken the player so long that he can no longer pay. */
  private async challenge(): Promise<void> {
    const { chosen } = this;
    if (!chosen) return;
    const free = freeChallenges();
    const fee = feeOf(free);
    if (fee && !checkEnough(fee)) return showSingleInfoConfirm('资源不足');
    const { IdentityType, Rank, CfgItemId, PlayerId } = chosen;
    const whom: [number, number?] = IdentityType === FROM_TABLE ? [CfgItemId] : [0, PlayerId];
    const outcome = await SQCHALLENGE_DEFENDER_C.SendInfo(Rank, ...whom);
    // not every server puts it out
    if (free === 1 && outcome === 'answered')
      RedPointMgr.instance.onClearRedPointByRedType(RedType.RED_RED_PVP);
  }
}
