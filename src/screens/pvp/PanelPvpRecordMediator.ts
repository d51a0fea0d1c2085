import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQMAIL_INFO_C } from '../../net/requests/social.ts';
import { faceOf } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { mails } from '../../state/mails.ts';
import { desc } from '../../state/order.ts';
import { ageText } from '../../state/time.ts';

/** How a battle of the arena ended, by the letter that tells of it; `sign` is what happened to the points. */
const ENDS: Record<number, { outcome: string; isOwn: boolean; sign?: '+' | '-' }> = {
  10: { outcome: '防守成功', isOwn: false },
  11: { outcome: '挑战失败', isOwn: true },
  12: { outcome: '防守失败', isOwn: false, sign: '-' },
  35: { outcome: '挑战成功', isOwn: true, sign: '+' },
};

/** The player's battles in the arena, and those of others against him. */
export class PanelPvpRecordMediator extends BaseMediator<'Com_fightrecord_win'> {
  static readonly NAME = 'PanelPvpRecordMediator';
  settings = { resGroupName: 'Panel_PVPFight', window: 'Com_fightrecord_win' } as const;
  on = { [NotificationIDs.ID_OpenPvpRecordPanel]: () => this.open() };
  drawOn = [screenNotes.PanelMailMainMediator.NEWS];

  askServer(): void {
    SQMAIL_INFO_C.SendInfo(1);
  }

  draw(): void {
    const now = GamePrecedure.Instance.GetServerTime();
    const records = [...mails.PvpFightEmailList].sort(desc(({ CreateTime }) => CreateTime));
    this.ui.m_list.fill(records, (row, { MailId, Params: [place, rival = '', points], CreateTime }) => {
      const end = ENDS[MailId];
      const me = MainPlayerData.PlayerInfo?.name ?? '';
      const [attacker, defender] = end?.isOwn ? [me, rival] : [rival, me];
      row.m_lab_first.textContent = place;
      row.m_lab_time.textContent = ageText(now - CreateTime);
      row.m_c1.selectedIndex = !end ? 0 : end.sign ? (end.sign === '+' ? 1 : 2) : 3;
      if (!end) return;
      row.m_face1.url = faceOf(attacker);
      row.m_face2.url = faceOf(defender);
      row.m_lab_attacker.textContent = attacker;
      row.m_lab_defender.textContent = defender;
      row.m_lab_outcome.textContent = end.outcome;
      row.m_lab_points.textContent = end.sign ? `积分${end.sign}${points}` : '积分不变';
    });
  }
}
