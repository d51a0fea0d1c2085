/*
 * Draws the window of one race: who leads it, where the player stands, and what its places pay.
 * The opening notification brings the type of the ranking and the type of its awards, and the
 * request and the drawing both read them from the body. The rows come from
 * MainPlayerData.RankLists by way of the ranking state, so the window draws with whatever is there
 * and again when a list arrives. Two tabs switch between the ranking and the rewards.
 */
import type { RankItemInfo } from '../../../generated/protocol/ProfRank_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQPROF_RANK_LIST_C } from '../../net/requests/pvp.ts';
import { RES } from '../../parts/itemBox.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { rankedUser, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { GUILD_POWER, ownRow, POWER, rankedRows } from '../../state/rankings.ts';
import { rankName, valueText } from '../pvp/rankTexts.ts';

const { ReciveData, REFRESHBYQIEHUAN } = screenNotes.PanelRankPowerDetailMediator;
const TAGS = ['排名', '奖励'];
/** places with a laurel of their own */
const LAURELS = 3;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a ranking, and the type of its awards */
    [NotificationIDs.ID_OpenPanelTimeActivityRank]: { type: number; awardBaseType: number };
  }
}

/** Who leads a race, and what its places pay. */
export class PanelTimeActivityRankMediator extends BaseMediator<
  'Com_TimeAct_Win_Rank',
  { type: number; awardBaseType: number }
> {
  static readonly NAME = 'PanelTimeActivityRankMediator';
  settings = { resGroupName: 'Panel_TimeActivity', window: 'Com_TimeAct_Win_Rank' } as const;
  on = {
    [NotificationIDs.ID_OpenPanelTimeActivityRank]: (race: { type: number; awardBaseType: number }) => {
      // lists that come are kept as those of this ranking
      sendNotification(REFRESHBYQIEHUAN, { rankstate: 0, ranktype: race.type });
      this.open(race);
    },
  };
  drawOn = [ReciveData];

  InitUI(): void {
    super.InitUI();
    const { m_list_tag, m_type } = this.ui;
    m_list_tag.fill(TAGS, (tab, title) => {
      tab.title.textContent = title;
    });
    m_list_tag.onChoose = (_, place) => {
      m_type.selectedIndex = place;
    };
  }

  /**
   * Tab and page are set back together, so that the window starts at the ranking with the two in
   * step.
   */
  OnEnable(): void {
    const { m_list_tag, m_type } = this.ui;
    m_list_tag.selectedIndex = 0;
    m_type.selectedIndex = 0;
  }

  askServer(): void {
    SQPROF_RANK_LIST_C.SendInfo(this.body.type);
  }

  draw(): void {
    const { ui } = this;
    const { type, awardBaseType } = this.body;
    const rows = rankedRows(type);
    this.title = rankName(type);
    // Marks a list that has not come yet, which is not the same as one that came and is empty.
    ui.m_list_rank.el.toggleAttribute('data-untold', !MainPlayerData.RankLists[type]);
    ui.m_list_rank.fill(rows, (row, one) => this.drawRow(row, one));
    this.drawRow(ui.m_comp_my_rank, ownRow(type, rows) ?? this.self());
    ui.m_list_rewards.fill(
      ConfigProxy.instance.getAwardBaseDataByType(awardBaseType),
      (row, { params: place, awards }) => {
        // Place 2 gets page 0 and the picture rank_2; place 10 gets page 1 and no picture, for
        // only the first three have one.
        row.m_type.selectedIndex = place > LAURELS ? 1 : 0;
        row.m_icon_rank.url = place > LAURELS ? '' : `${RES}rank_${place}`;
        row.m_lab_rank.textContent = `前${place}`;
        fillRewards(row.m_list_reward, awards);
      },
    );
  }

  private drawRow(row: Ui<'Com_TimeAct_Rank'>, one: ReturnType<typeof this.self> | RankItemInfo): void {
    const { Rank } = one;
    row.m_icon_rank.dataset.rank = Rank > 0 ? String(Rank) : '';
    const { type } = this.body;
    const ofGuilds = type === GUILD_POWER;
    SetUserInfoData(row.m_lab_name, rankedUser(one), !ofGuilds, !ofGuilds);
    // his power stands beside his name
    const value = type === POWER ? '' : valueText(type, one.FightValue);
    // Rank 0 means no place. It reads 未上榜 only once the list has come; before that the field stays
    // empty, since nothing is known yet.
    const isTold = !!MainPlayerData.RankLists[type];
    row.m_lab_value.textContent = Rank > 0 ? value : isTold ? '未上榜' : '';
  }

  /** Who is not in the list may have a place all the same. */
  private self() {
    // Each field falls back to a default, so the row can be drawn before the list or the player's
    // data is there. Power and score are bigint, hence 0n.
    const { PlayerInfo: me, RankLists } = MainPlayerData;
    const { SelfRank: Rank = 0, selfScore: FightValue = 0n } = RankLists[this.body.type] ?? {};
    const { name: Name = '', level: Level = 1, VipLevel: vipLevel = 0, combat: playerCombat = 0n } = me ?? {};
    return { Rank, Name, Level, vipLevel, playerCombat, FightValue };
  }
}
