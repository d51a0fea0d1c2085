import type { FetchCSPlayerInfoRet, SkyLadderItemInfo } from '../../../generated/protocol/CsBattle_pb.ts';
import type { HPSeeOtherPlayerInfoRet } from '../../../generated/protocol/Snapshot_pb.ts';
import { textOf } from '../../config/texts.ts';
import { code } from '../../net/code.ts';
import { SQFRIEND_APPLY_C } from '../../net/requests/social.ts';
import { type HeroRef, setFrameHero } from '../../parts/heroCards.ts';
import {
  faceOfRival,
  knownUser,
  listedUser,
  openPrivateChat,
  SetUserInfoData,
  type UserEntry,
} from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { hasFailed, type Outcome } from '../../shell/underWay.ts';
import { CardService } from '../../state/CardService.ts';
import { isBlacklisted } from '../../state/friends.ts';
import { ownGuildName } from '../../state/guild.ts';
import { ARTIFACT } from '../../state/lineups.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { blacklist, forgive, part } from './relations.ts';

const notes = screenNotes.PanelFriendSelfInfoMediator;
const SHOWN_HEROES = 5;

/** What can be done with him: the pages of `m_c1`. */
const STRANGER = 0;
const FRIEND = 1;
const BLACKLISTED = 2;
const NOTHING = 3;

interface View {
  page: number;
  user?: UserEntry;
  guild?: string;
  heroes: HeroRef[];
}

function ownView(): View {
  const { PlayerInfo, LineUpInfo } = MainPlayerData;
  if (!PlayerInfo) return { page: NOTHING, heroes: [] };
  const [lineUp] = Object.values(LineUpInfo);
  const places = lineUp?.Roles.filter(({ Pos }) => Pos !== ARTIFACT) ?? [];
  const heroes = places.flatMap(({ RoleId }) => CardService.instance.getCardServerDataById(RoleId) ?? []);
  return { page: NOTHING, user: knownUser(PlayerInfo), guild: ownGuildName(), heroes };
}

function viewOf({ PlayerInfo: found, IsFriend }: HPSeeOtherPlayerInfoRet): View {
  if (!found?.PlayerInfo) return { page: NOTHING, heroes: [] };
  const others = isBlacklisted(found.PlayerId) ? BLACKLISTED : STRANGER;
  return {
    page: IsFriend ? FRIEND : others,
    user: knownUser(found.PlayerInfo),
    guild: found.PlayerInfo.guildName,
    heroes: found.CardInfo,
  };
}

declare module '../../shell/brings.ts' {
  interface Brings {
    /** what the list that he stands in tells of him, for the time until the server does */
    [notes.ID_OpenPanelFriendSelfInfo]: UserEntry | undefined;
    /** from the ladder of all servers; his heroes come by SHOWPLAYERINFOINKUAFU, which opens the card */
    [notes.KUAFUPLAYERDATA]: SkyLadderItemInfo;
    [notes.SHOWPLAYERINFOINKUAFU]: FetchCSPlayerInfoRet;
    /** false for the player himself */
    [notes.SHOWPLAYERINFO]: HPSeeOtherPlayerInfoRet | false;
  }
}

/** Who another player is, and what can be done with him. */
export class PanelFriendSelfInfoMediator extends BaseMediator<
  'Com_Friend_Win_SelfInfo',
  UserEntry | undefined
> {
  static readonly NAME = 'PanelFriendSelfInfoMediator';
  settings = { resGroupName: 'Panel_Friend', window: 'Com_Friend_Win_SelfInfo' } as const;
  on = {
    [notes.ID_OpenPanelFriendSelfInfo]: (entry?: UserEntry) => {
      // the server may have refused to tell of one of the ladder's leaders
      this.rival = undefined;
      this.open(entry);
    },
    [notes.SHOWPLAYERINFO]: (found: HPSeeOtherPlayerInfoRet | false) => {
      // who has closed the card meanwhile must not find him on the next
      if (this.isOpen) this.found = found;
    },
    [notes.KUAFUPLAYERDATA]: (rival: SkyLadderItemInfo) => {
      this.rival = rival;
    },
    [notes.SHOWPLAYERINFOINKUAFU]: ({ cardInfo }: FetchCSPlayerInfoRet) => {
      this.rivalHeroes = cardInfo;
      this.open(undefined);
    },
    [NotificationIDs.ID_Refused]: (request: number) => {
      // there is nobody to show
      if (request === code.SEARCH_PLAYER_INFO_C && this.found === undefined) this.Show(false);
    },
  };
  drawOn = [notes.SHOWPLAYERINFO, screenNotes.PanelFriendMainMediator.BLACKLIST];

  /** the server's answer: false for the player himself */
  private found?: HPSeeOtherPlayerInfoRet | false;
  /** somebody of another server */
  private rival?: SkyLadderItemInfo;
  private rivalHeroes: HeroRef[] = [];
  /** what the player has just done with him */
  private done = '';

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_addfriend.onclick = () => {
      this.finish(SQFRIEND_APPLY_C.SendInfo(this.playerId), textOf('@WaitForAgree'));
    };
    ui.m_btn_chat.onclick = () => {
      const { name, level } = this.view.user!;
      openPrivateChat(this.playerId, name, level);
    };
    const close = () => this.Show(false);
    ui.m_btn_addblack.onclick = () => blacklist(this.playerId, this.view.user!.name, close);
    ui.m_btn_removeblack.onclick = () => {
      this.finish(forgive(this.playerId), '已移出黑名单');
    };
    ui.m_btn_delete.onclick = () => part(this.playerId, this.view.user!.name, close);
  }

  draw(): void {
    const { ui } = this;
    const { page, user, guild, heroes } = this.view;
    ui.m_user.visible = Boolean(user);
    if (user) SetUserInfoData(ui.m_user, user);
    if (this.rival) ui.m_user.face.url = faceOfRival(this.rival);
    ui.m_lab_guild.textContent = `${textOf('@Guild')}：${guild || '无'}`;
    ui.m_lab_guild.hidden = guild === undefined;
    ui.m_list.fill(heroes.slice(0, SHOWN_HEROES), (frame, hero) => setFrameHero(frame, hero));
    ui.m_btn_chat.classList.toggle('primary', page === FRIEND);
    ui.m_lab_done.textContent = this.done;
    ui.m_c1.selectedIndex = this.done ? NOTHING : page;
  }

  OnDisable(): void {
    this.found = undefined;
    this.rival = undefined;
    this.rivalHeroes = [];
    this.done = '';
  }

  private get playerId(): number {
    return this.found ? (this.found.PlayerInfo?.PlayerId ?? 0) : 0;
  }

  private get view(): View {
    const { rival, found, body } = this;
    if (rival) return { page: NOTHING, user: listedUser(rival), heroes: this.rivalHeroes };
    if (found) return viewOf(found);
    return found === false ? ownView() : { page: NOTHING, user: body, heroes: [] };
  }

  private async finish(over: Promise<Outcome>, done: string): Promise<void> {
    const { found } = this;
    this.done = done;
    this.draw();
    // another card may be open by then
    if (hasFailed(await over) && this.found === found) this.done = '';
  }
}
