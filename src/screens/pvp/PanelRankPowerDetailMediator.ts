import type { HPProfRankingListRet, RankItemInfo } from '../../../generated/protocol/ProfRank_pb.ts';
import { textOf } from '../../config/texts.ts';
import { SQGET_FIRST_RANK_FIRST_DATA_C, SQPROF_RANK_LIST_C, SQPUSH_WORSHIP } from '../../net/requests/pvp.ts';
import { setFrameHero } from '../../parts/heroCards.ts';
import { knownUser, openPlayerCard, rankedUser, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { isLit, showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { ownGuildName } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import {
  firstsRed,
  GUILDS,
  HEROES,
  keepRanking,
  liked,
  likesLeft,
  ownRow,
  POWER,
  POWER_LIKES,
  rankedRows,
} from '../../state/rankings.ts';
import { drawChampion, heroOf } from './champion.ts';
import { drawLikes } from './likes.ts';
import { rankName, valueText } from './rankTexts.ts';

const { ID_OPENPANELRANKPOWERDETAILMEDIATOR, ReciveData, REFRESHBYQIEHUAN } =
  screenNotes.PanelRankPowerDetailMediator;
const { ID_GetWorShipInfoRet, ID_GetWorShipRewardRet } = NotificationIDs;

/** What a row shows. */
const PLAYER = 0;
const HERO = 1;
const GUILD = 2;
const kindOf = (type: number) => (type === GUILDS ? GUILD : type >= HEROES ? HERO : PLAYER);

interface Ranking {
  rankstate: number;
  ranktype: number;
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [ID_OPENPANELRANKPOWERDETAILMEDIATOR]: Ranking;
    [REFRESHBYQIEHUAN]: Ranking;
    [ReciveData]: HPProfRankingListRet;
  }
}

/** One ranking in full. Lists that other screens ask for are kept here, too. */
export class PanelRankPowerDetailMediator extends BaseMediator<'Com_Rank_Win_RankPowerDetail', Ranking> {
  static readonly NAME = 'PANELRANKPOWERDETAILMEDIATOR_NAME';
  settings = { resGroupName: 'Panel_Rank', window: 'Com_Rank_Win_RankPowerDetail' } as const;
  on = {
    [ID_OPENPANELRANKPOWERDETAILMEDIATOR]: (ranking: Ranking) => {
      MainPlayerData.rankType = ranking.ranktype;
      this.open(ranking);
    },
    [REFRESHBYQIEHUAN]: ({ ranktype }: Ranking) => {
      MainPlayerData.rankType = ranktype;
    },
    [ReciveData]: keepRanking,
  };
  whileShown = {
    // it tells how many likes everyone has now
    [ID_GetWorShipRewardRet]: () => this.type === POWER && SQPROF_RANK_LIST_C.SendInfo(POWER),
  };
  drawOn = [ReciveData, ID_GetWorShipInfoRet, ID_GetWorShipRewardRet];

  private get type(): number {
    return this.body.ranktype;
  }

  InitUI(): void {
    super.InitUI();
    this.ui.list.onTap = ({ data }) => this.type !== GUILDS && openPlayerCard((data as RankItemInfo).Name);
    this.ui.myRank.user.onclick = () => openPlayerCard(MainPlayerData.PlayerInfo!.name);
    this.ui.award.onclick = () =>
      sendNotification(screenNotes.PanelRankRewardMediator.ID_OPENPANELRANKREWARDMEDIATOR, {
        ranktype: this.type,
      });
  }

  askServer(): void {
    const { type } = this;
    // whoever shows that one has asked for it
    if (type === GUILDS) return;
    SQGET_FIRST_RANK_FIRST_DATA_C.SendInfo(type);
    SQPROF_RANK_LIST_C.SendInfo(type);
    if (type === POWER) SQPUSH_WORSHIP.SendInfo(POWER_LIKES);
  }

  /** The next look at it is a new one. */
  OnDisable(): void {
    delete MainPlayerData.RankLists[this.type];
  }

  draw(): void {
    const { ui, type } = this;
    const rows = rankedRows(type);
    const isTold = type in MainPlayerData.RankLists;
    this.title = rankName(type);
    ui.award.hidden = !firstsRed(type);
    ui.likes.hidden = type !== POWER || !liked(POWER_LIKES);
    ui.likes.textContent = `今日可点赞${likesLeft(POWER_LIKES)}次`;
    drawChampion(ui.lab_title, type, isTold, rows[0]);
    ui.list.fill(rows, (row, one) => this.drawRow(row, one));
    this.drawOwn(ownRow(type, rows));
    ui.myRank.value.toggleAttribute('data-untold', !isTold);
  }

  AddRed(): void {
    super.AddRed();
    const red = firstsRed(this.type);
    showDot(this.ui.award, !!red && isLit([red]));
  }

  private drawRow(row: Ui<'Com_Rank_Row'>, one: RankItemInfo): void {
    const { type } = this;
    row.m_c2.selectedIndex = kindOf(type);
    row.place.dataset.rank = String(one.Rank);
    row.value.textContent = valueText(type, one.FightValue);
    if (type === GUILDS) {
      row.guild.textContent = one.Name;
      row.guildLevel.textContent = `Lv.${one.Level}`;
      return;
    }
    SetUserInfoData(row.user, rankedUser(one));
    if (kindOf(type) === HERO) {
      setFrameHero(row.hero, heroOf(one));
      // the card is too small for words
      const { m_name: name, m_lv: level } = row.hero;
      row.value.textContent = `${name.textContent}\n${level.textContent}\n${one.FightValue}`;
    }
    row.m_c3.selectedIndex = type === POWER ? 1 : 0;
    drawLikes(row, POWER_LIKES, one.PlayerId, one.beWorshipNum);
  }

  /** Who is not in the list sees what he has all the same. */
  private drawOwn(own?: RankItemInfo): void {
    const { myRank } = this.ui;
    if (own) return this.drawRow(myRank, own);
    const { PlayerInfo: me, NewGuildInfo: guild } = MainPlayerData;
    const isGuild = this.type === GUILDS;
    myRank.m_c2.selectedIndex = isGuild ? GUILD : PLAYER;
    myRank.m_c3.selectedIndex = 0;
    myRank.place.dataset.rank = '';
    myRank.value.textContent = '未上榜';
    myRank.guild.textContent = ownGuildName() || `未加入${textOf('@Guild')}`;
    myRank.guildLevel.textContent = guild ? `Lv.${guild.level}` : '';
    if (me && !isGuild) SetUserInfoData(myRank.user, knownUser(me));
  }
}
