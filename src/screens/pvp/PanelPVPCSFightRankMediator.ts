import type { SkyLadderItemInfo } from '../../../generated/protocol/CsBattle_pb.ts';
import {
  SQZELQA_CS_DEFENT_DATA_C,
  SQZELQA_CS_ONE_KEY_FIGHT_C,
  SQZELQA_CS_SKYLADDER_RANKING_LIST_C,
} from '../../net/requests/pvp.ts';
import { waiting } from '../../net/sender.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import { faceOfRival } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { thenAsk } from '../../shell/underWay.ts';
import { challengesLeft, ifCanCsBattle, seasonDays, seasonEndHour } from '../../state/ladder.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { asc } from '../../state/order.ts';
import { Shops } from '../../state/shops.ts';
import { CLOSED, NOTHING_LEFT } from './ladder.ts';

const { GETRANKLISTDATA, ID_OPENPANELPVPCSFIGHTNRANKMEDIATOR: DEFENDERS } =
  screenNotes.PanelPVPCSFightRankMediator;
const { ID_OPENPANELPVPCSFIGHTNHEROMEDIATOR } = screenNotes.PanelPVPCSFightHeroMediator;
const { ID_OPENPANELPVPCSFIGHTNREWARDMEDIATOR } = screenNotes.PanelPVPCSFightRankRewardMediator;
const { GETPLAYERDATA } = screenNotes.PanelPVPCSFightPrepareMediator;

const count = (caption: string, number: number) => `${caption}: [color=#398c20]${number}[/color]`;

/** The ladder on which the players of all servers meet, and whom of them the player can challenge. */
export class PanelPVPCSFightRankMediator extends BaseMediator<'Com_PVPVSFight_Win_Rank'> {
  static readonly NAME = 'PanelPVPCSFightRankMediator';
  settings = { resGroupName: 'Panel_PVPCSFight', window: 'Com_PVPVSFight_Win_Rank' } as const;
  on = {
    [GETRANKLISTDATA]: () => {
      this.isExpected = true;
    },
    [DEFENDERS]: () => {
      // others that were asked for before the player has closed the window must not bring it back
      if (this.isExpected && !this.isOpen) this.open();
      this.isExpected = false;
    },
  };
  drawOn = [DEFENDERS, IDs.ID_UpdateHPPlayerInfoSync, IDs.ID_GetUpdateValue];
  opensWithAnswer = true;
  /** a ranking has come, which is asked for on the way here; the defenders follow it */
  private isExpected = false;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.btn_hero.onclick = () => sendNotification(ID_OPENPANELPVPCSFIGHTNHEROMEDIATOR);
    ui.btn_award.onclick = () => sendNotification(ID_OPENPANELPVPCSFIGHTNREWARDMEDIATOR);
    ui.btn_shop.onclick = () =>
      sendNotification(screenNotes.PanelShopMainMediator.GOTOINNERBATTLESHOP, Shops.LADDER);
    ui.btn_setlineup.onclick = () => editLineUp(GlobalVas.BattleNewType.CSFIGHT);
    ui.btn_refresh.onclick = () => SQZELQA_CS_DEFENT_DATA_C.SendInfo();
    ui.btn_quick.onclick = () => this.fightAll();
  }

  askServer(): void {
    SQZELQA_CS_SKYLADDER_RANKING_LIST_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const { Ladder, LadderDefenders } = MainPlayerData;
    const defenders = [...LadderDefenders].sort(asc(({ Rank }) => Rank));
    const slots = [ui.defender1, ui.defender2, ui.defender3, ui.defender4, ui.defender5];
    for (const [i, slot] of slots.entries()) this.drawDefender(slot, defenders[i]);
    const { free, buyable } = challengesLeft();
    ui.season.textContent = `${seasonDays()}\n每日${seasonEndHour()}:00止`;
    ui.own.textContent = `我的排名：${Ladder?.Self?.Rank ?? ''}`;
    ui.challenges.text = count('挑战次数', free);
    ui.purchases.text = count('剩余购买次数', buyable);
    ui.btn_quick.classList.toggle('grayed', !free || !ifCanCsBattle());
  }

  private drawDefender(slot: typeof this.ui.defender1, defender?: SkyLadderItemInfo): void {
    slot.visible = Boolean(defender);
    if (!defender) return;
    const { Name, Rank, FightValue } = defender;
    slot.face.url = faceOfRival(defender);
    slot.name.textContent = Name;
    slot.rank.textContent = `第${Rank}位`;
    slot.desc.textContent = ifCanCsBattle() ? `战力 ${FightValue}` : '周六00:00开启';
    slot.onclick = () => sendNotification(GETPLAYERDATA, defender);
  }

  /** All free challenges at once. The server shows what they bring; this asks for where they have led. */
  private fightAll(): void {
    if (!ifCanCsBattle()) return showSingleInfoConfirm(CLOSED);
    if (!challengesLeft().free) return showSingleInfoConfirm(NOTHING_LEFT);
    thenAsk(
      waiting(SQZELQA_CS_ONE_KEY_FIGHT_C).SendInfo(),
      waiting(SQZELQA_CS_SKYLADDER_RANKING_LIST_C).SendInfo,
    );
  }
}
