import type { SkyLadderItemInfo } from '../../../generated/protocol/CsBattle_pb.ts';
import { SQOPCODE_CS_BATTLEARRAY_INFO_C } from '../../net/requests/pvp.ts';
import { waiting } from '../../net/sender.ts';
import { faceOfRival } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const { ID_OPENPANELPVPCSFIGHTNHEROMEDIATOR } = screenNotes.PanelPVPCSFightHeroMediator;
const TO_LOOK_AT = 2;

/** The three who stand highest on the ladder. */
export class PanelPVPCSFightHeroMediator extends BaseMediator<'Com_PVPCSFight_Win_Hero'> {
  static readonly NAME = 'PanelPVPCSFightHeroMediator';
  settings = { resGroupName: 'Panel_PVPCSFight', window: 'Com_PVPCSFight_Win_Hero' } as const;
  on = { [ID_OPENPANELPVPCSFIGHTNHEROMEDIATOR]: () => this.open() };
  drawOn = [screenNotes.PanelPVPCSFightRankMediator.GETRANKLISTDATA];

  draw(): void {
    const { leader1, leader2, leader3 } = this.ui;
    const leaders = MainPlayerData.Ladder?.RankInfo ?? [];
    for (const [i, scroll] of [leader1, leader2, leader3].entries()) {
      const leader = leaders.find(({ Rank }) => Rank === i + 1);
      scroll.medal.url = `ui://Res_Common/rank_${i + 1}`;
      scroll.m_c2.selectedIndex = leader ? 0 : 1;
      scroll.face.url = leader ? faceOfRival(leader) : '';
      scroll.playername.textContent = leader?.Name ?? '';
      scroll.power.textContent = leader ? `战力 ${leader.FightValue}` : '';
      scroll.btn_detail.onclick = () => leader && this.lookAt(leader);
    }
  }

  /** His card opens with the answer. */
  private lookAt(leader: SkyLadderItemInfo): void {
    sendNotification(screenNotes.PanelFriendSelfInfoMediator.KUAFUPLAYERDATA, leader);
    waiting(SQOPCODE_CS_BATTLEARRAY_INFO_C).SendInfo(TO_LOOK_AT, leader.PlayerIdentify ?? '');
  }
}
