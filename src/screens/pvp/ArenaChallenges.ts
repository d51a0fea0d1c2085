import type { ArenaItemInfo } from '../../../generated/protocol/Arena_pb.ts';
import { SQGET_ARENA_NUM_AWARD_C, SQREPLACE_DEFENDER_LIST_C } from '../../net/requests/pvp.ts';
import { claim } from '../../parts/claim.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { showChests } from '../../parts/goals.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import { listedUser, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { freeChallenges } from '../../state/arena.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { Shops } from '../../state/shops.ts';
import { awardBoxes, CLAIMABLE } from '../../state/tasks.ts';
import { boxProgress, feeOf, tokens } from './arena.ts';

const { Arena_Def } = GlobalVas.BattleNewType;
/** the type of the awards for a week's challenges */
const BOXES = 4;
/** seconds until the player can ask for other opponents again */
const COOLDOWN = 3;

/** Whom the player can challenge, and what a week of challenges brings. */
export class ArenaChallenges extends WindowComponent<'Com_pvpfight_challenge'> {
  private left = 0;

  constructor(
    ui: Ui<'Com_pvpfight_challenge'>,
    private readonly choose: (defender: ArenaItemInfo) => void,
  ) {
    super(ui);
    ui.m_btn_defence.onclick = () => editLineUp(Arena_Def);
    ui.m_btn_record.onclick = () => sendNotification(IDs.ID_OpenPvpRecordPanel);
    ui.m_btn_shop.onclick = () =>
      sendNotification(screenNotes.PanelShopMainMediator.GOTOCOMPITITIONSHOP, Shops.ARENA);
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
    const rows = awardBoxes(BOXES, times, opened);
    showChests(boxes, times, rows, ({ id, state, awards }) => {
      if (state !== CLAIMABLE) return sendNotification(IDs.ID_OpenPanelShowRewards, awards);
      claim(SQGET_ARENA_NUM_AWARD_C.SendInfo(id));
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
