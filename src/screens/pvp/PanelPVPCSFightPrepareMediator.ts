import type { FetchCSPlayerInfoRet, SkyLadderItemInfo } from '../../../generated/protocol/CsBattle_pb.ts';
import { resumeOr } from '../../battle/watching.ts';
import { getItemArrFromCostOrDrop } from '../../config/parse.ts';
import {
  SQOPCODE_CS_BATTLEARRAY_INFO_C,
  SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
} from '../../net/requests/pvp.ts';
import { waiting } from '../../net/sender.ts';
import { setFrameRoleRect } from '../../parts/heroCards.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import { showReward } from '../../parts/rewards.ts';
import { faceOfRival, listedUser, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas, NumDataType } from '../../shell/GlobalVas.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { Battle } from '../../state/battleModes.ts';
import { challengePrice, challengesLeft, ifCanCsBattle, ladderPrize } from '../../state/ladder.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { goldName } from '../../state/recharge.ts';
import { useToday } from '../../state/today.ts';
import {
  CLOSED,
  isFromTable,
  NOTHING_LEFT,
  OWN_PLACES,
  ownTeam,
  type Team,
  THEIR_PLACES,
  teamFromTable,
  teamOfPlayer,
} from './ladder.ts';

const notes = screenNotes.PanelPVPCSFightPrepareMediator;
const { ID_OPENPANELPVPCSFIGHTNRANKMEDIATOR, REFRESHLINEUP } = screenNotes.PanelPVPCSFightRankMediator;
/** whose line-up is asked for: that of an opponent, not of somebody to look at */
const OPPONENT = 1;

/** pages of a cell */
const [TAKEN, SHUT, FREE] = [0, 1, 2];

function drawGrid(
  grid: List<Ui<'Com_PVPCSFight_Cell'>>,
  places: number[],
  { formation, heroes }: Team,
): void {
  grid.fill(places, (cell, place) => {
    const isOpen = formation?.posList.includes(place);
    cell.m_c1.selectedIndex = !isOpen ? SHUT : heroes[place] ? TAKEN : FREE;
    if (isOpen && heroes[place]) setFrameRoleRect(cell.hero, heroes[place]);
  });
}

const pictureOf = ({ formation }: Team) =>
  formation ? `ui://Res_Common_Uncompress/formation_${formation.id}` : '';

declare module '../../shell/brings.ts' {
  interface Brings {
    [notes.GETPLAYERDATA]: SkyLadderItemInfo;
    [notes.INITWITHPLAYER]: FetchCSPlayerInfoRet;
  }
}

/** Both teams face to face, before the player challenges somebody on the ladder. */
export class PanelPVPCSFightPrepareMediator extends BaseMediator<'Com_PVPCSFight_Win_Prepare'> {
  static readonly NAME = 'PanelPVPCSFightPrepareMediator';
  settings = { resGroupName: 'Panel_PVPCSFight', window: 'Com_PVPCSFight_Win_Prepare' } as const;
  on = {
    [notes.GETPLAYERDATA]: (defender: SkyLadderItemInfo) => this.prepare(defender),
    [notes.INITWITHPLAYER]: (lineUp: FetchCSPlayerInfoRet) => {
      // the player may have turned to another since
      if (lineUp.PlayerIdentify === this.defender?.PlayerIdentify) this.face(teamOfPlayer(lineUp));
    },
  };
  drawOn = [REFRESHLINEUP, ID_OPENPANELPVPCSFIGHTNRANKMEDIATOR];

  private defender?: SkyLadderItemInfo;
  private theirs: Team = { heroes: {} };

  InitUI(): void {
    super.InitUI();
    this.ui.btn_start.onclick = () => resumeOr(Battle.LADDER, () => this.start());
    this.ui.btn_setlineup.onclick = () => editLineUp(GlobalVas.BattleNewType.CSFIGHT);
  }

  draw(): void {
    const { ui, defender, theirs } = this;
    const own = ownTeam();
    const self = MainPlayerData.Ladder?.Self;
    for (const [strip, one] of [
      [ui.their_user, defender],
      // the ladder has told his power before he has changed his line-up
      [ui.own_user, self && { ...self, FightValue: own.power }],
    ] as const) {
      if (!one) continue;
      SetUserInfoData(strip, listedUser(one), true, Boolean(one.VipLevel));
      strip.face.url = faceOfRival(one);
    }
    ui.their_formation.textContent = theirs.formation?.name ?? '';
    ui.own_formation.textContent = own.formation?.name ?? '';
    ui.their_picture.url = pictureOf(theirs);
    ui.own_picture.url = pictureOf(own);
    drawGrid(ui.their_grid, THEIR_PLACES, theirs);
    drawGrid(ui.own_grid, OWN_PLACES, own);
    const { free, buyable } = challengesLeft();
    ui.btn_start.classList.toggle('grayed', !ifCanCsBattle() || free + buyable <= 0);
    const [prize] = getItemArrFromCostOrDrop(ladderPrize());
    if (prize) showReward(ui.prize, prize);
  }

  private prepare(defender: SkyLadderItemInfo): void {
    this.defender = defender;
    if (isFromTable(defender)) return this.face(teamFromTable(defender));
    waiting(SQOPCODE_CS_BATTLEARRAY_INFO_C).SendInfo(OPPONENT, defender.PlayerIdentify ?? '');
  }

  private face(theirs: Team): void {
    this.theirs = theirs;
    this.open();
  }

  private start(): void {
    const { defender } = this;
    if (!defender) return;
    if (!ifCanCsBattle()) return showSingleInfoConfirm(CLOSED);
    const { free, buyable } = challengesLeft();
    if (free) {
      const robot = isFromTable(defender) ? defender.CfgItemId : 0;
      useToday(NumDataType.CS_FIGHT, defender.Rank, () =>
        SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C.SendInfo(defender.Rank, robot),
      );
    } else if (buyable > 0) {
      const question = `要花费${challengePrice()}${goldName()}购买一次挑战机会`;
      showDoubleInfoConfirm(question, GlobalVas.Confirm_New_Type9, defender);
    } else showSingleInfoConfirm(NOTHING_LEFT);
  }
}
