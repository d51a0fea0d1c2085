import { idleTime } from '../../battle/idleTime.ts';
import { quickFight, quickFightPrice } from '../../battle/quickFight.ts';
import { battleOf } from '../../battle/replay/FightDataManager.ts';
import { showWay } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { RowOf } from '../../config/store.ts';
import { SQMAIN_FB_FIGHT_C, SQMAIN_FB_ON_HOOK_C, SQMAIN_FB_REACH_AWARD_C } from '../../net/requests/pve.ts';
import { RES } from '../../parts/itemBox.ts';
import { showItemTips } from '../../parts/itemTips.ts';
import { gotoBounties } from '../../parts/jumps.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { Battle } from '../../state/battleModes.ts';
import { idleYield } from '../../state/idleYield.ts';
import { isBelow, isLocked, levelOf } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { MILESTONE } from '../../state/milestones.ts';
import { takeReward } from '../../state/takeReward.ts';
import { ConvertSeconds } from '../../state/time.ts';

const MINUTE = 60;

/** The stage on which the player stands. He stands on the next one only when he has seen how he won this one. */
export const idleStage = () =>
  ConfigProxy.instance.getMainFBDataByID(
    battleOf(Battle.MAIN_LINE)?.mapId || MainPlayerData.mainFBInfo?.ingFbId || 0,
  );

/** The main line's controls: its fights and what it yields. */
export class MainLine {
  canGetRewardArr: RowOf<'mainFbReachReward'>[] = [];

  constructor(private readonly ui: Ui<'zhandou_win'>) {
    ui.m_btn_hook.onclick = ui.m_chest.onclick = () => {
      if (idleTime().seconds < MINUTE) toast('满一分钟才能领奖哦！');
      else this.GuideFightBaoXiang();
    };
    ui.m_btn_quick.onclick = () => {
      const price = quickFightPrice();
      if (price === undefined) toast('今日快速战斗次数已用完!');
      else if (price === 0) this.GuideFastFight();
      else sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, [GlobalVas.Confirm_Type205, price]);
    };
    ui.m_btn_boss.onclick = () => this.GuideFightBoss();
    ui.m_btn_reach.onclick = () => this.GuideGetReachReward();
    ui.m_btn_lineUp.onclick = () => {
      const lineUp = GlobalVas.BattleNewType.MAIN_FB;
      editLineUp(lineUp);
    };
    ui.m_btn_bounty.onclick = gotoBounties;
  }

  draw(isOtherMode: boolean): void {
    showDot(this.ui.m_btn_quick, quickFightPrice() === 0);
    this.ui.m_btn_quick.classList.toggle('grayed', quickFightPrice() === undefined);
    this.ui.m_btn_reach.hidden = isOtherMode;
    this.ui.m_btn_bounty.classList.toggle('grayed', isLocked('bounties'));
    this.ui.m_bounty.textContent = isLocked('bounties') ? `${levelOf('bounties')}级解锁` : '悬赏';
    this.updateHookReward();
    this.drawBoss();
    if (!isOtherMode) this.updateInfo();
  }

  /** He waits for the player's level. The last one, once beaten, has nobody after him. */
  private drawBoss(): void {
    const { m_btn_boss } = this.ui;
    const { id = 0, lvLimit = 0 } = idleStage() ?? {};
    const isBeaten = (MainPlayerData.mainFBInfo?.highFbId ?? 0) >= id;
    const canStart = !isBeaten && !isBelow(lvLimit);
    showWay(m_btn_boss, Battle.MAIN_LINE, canStart);
    m_btn_boss.textContent = isBelow(lvLimit) ? `${lvLimit}级可挑战` : '挑战首领';
  }

  /** What has gathered while the player was away, and goes on gathering. */
  updateHookReward(): void {
    const { m_hookTime, m_hookBar, m_chest, m_btn_hook, m_full } = this.ui;
    if (!MainPlayerData.mainFBInfo) return;
    const { seconds, most, isFull } = idleTime();
    m_hookTime.textContent = ConvertSeconds(seconds, 2);
    m_hookBar.value = (100 * seconds) / most;
    m_full.hidden = !isFull;
    m_btn_hook.classList.toggle('grayed', seconds < MINUTE);
    m_chest.toggleAttribute('data-beckons', isFull);
  }

  /** What a minute on this stage yields. */
  setMainFBHookBaseReward(): void {
    const stage = idleStage();
    const items = stage ? idleYield(stage, MainPlayerData.PlayerInfo?.VipLevel ?? 0) : [];
    this.ui.m_hookItems.fill(items.slice(0, 4), ({ m_item, ...row }, { itemType, itemId, itemCount }) => {
      row.m_icon.url = `${RES}item${itemId}`;
      row.m_count.textContent = `${itemCount < 1 ? itemCount : Math.round(itemCount)}/分`;
      m_item.onclick = () => showItemTips(itemType, itemId);
    });
  }

  private getMainFBReachReward(state: number = MILESTONE.CLAIMABLE): RowOf<'mainFbReachReward'>[] {
    return ConfigProxy.instance.getMainFBAllReward().filter(row => row.state === state);
  }

  /** The rewards for stages passed. Their button goes once all have been claimed. */
  private updateInfo(): void {
    const { m_btn_reach } = this.ui;
    const info = MainPlayerData.mainFBInfo;
    if (!info) return;
    this.canGetRewardArr = this.getMainFBReachReward();
    // reached by a battle that still plays, they would tell how it ends
    const waits = this.canGetRewardArr.length > 0 && !battleOf(Battle.MAIN_LINE);
    m_btn_reach.hidden = !this.canGetRewardArr.length && info.ingAwardId >= MainPlayerData.maxMainFbLength;
    showDot(m_btn_reach, waits);
    m_btn_reach.toggleAttribute('data-beckons', waits);
    m_btn_reach.dataset.sound = waits ? 'none' : 'button';
  }

  // The guide does these too

  GuideFightBoss(): void {
    if (battleOf(Battle.MAIN_LINE))
      return sendNotification(NotificationIDs.ID_OpenFightPanelByFast, Battle.MAIN_LINE);
    const stage = idleStage();
    if (!stage) return;
    if (isBelow(stage.lvLimit)) return toast(`当前挑战BOSS需要玩家达到${stage.lvLimit}级`);
    SQMAIN_FB_FIGHT_C.SendInfo();
  }

  GuideGetReachReward(): void {
    const next = this.canGetRewardArr.shift();
    const ahead = this.getMainFBReachReward(MILESTONE.AHEAD);
    if (next) {
      takeReward(next, () => SQMAIN_FB_REACH_AWARD_C.SendInfo(next.reached));
      this.updateInfo();
    } else if (ahead.length) sendNotification(NotificationIDs.ID_OpenPanelReachedReward, [1, ahead]);
  }

  GuideFastFight(): void {
    quickFight();
  }

  GuideFightBaoXiang(): void {
    SQMAIN_FB_ON_HOOK_C.SendInfo();
  }
}
