import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { ItemEntry } from '../../config/parse.ts';
import { SQGUILD_DONATE_C, SQGUILD_GET_AWARD, SQGUILD_GET_INFO_C } from '../../net/requests/guild.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { thenAsk } from '../../shell/underWay.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { baseItems, canDonate, donationBoxes, guildText } from '../../state/guild.ts';
import { ItemService } from '../../state/ItemService.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { CLAIMABLE } from '../../state/tasks.ts';
import { showGuildExp } from './GuildPeople.ts';
import { showFlag } from './guildRow.ts';

const TIERS = [
  { tier: 1, title: '初级捐献' },
  { tier: 2, title: '中级捐献' },
  { tier: 3, title: '高级捐献' },
];
/** Where the boxes' bar begins in the page, and how long it is. */
const BAR = { from: 138, length: 490 };

const { instance: config } = ConfigProxy;

export function lacks({ itemId }: ItemEntry): void {
  toast(`您的${ItemService.instance.GetItemIDName(itemId)}不足！`);
}

/** Once a day a member gives something, by which the guild grows. */
export class GuildDonation extends WindowComponent<'Com_guildjuanxian'> {
  askServer(): void {
    SQGUILD_GET_INFO_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const guild = MainPlayerData.NewGuildInfo;
    ui.el.toggleAttribute('data-untold', !guild);
    if (!guild) return;
    const { name, level, exp, dayExp } = guild;
    const next = config.getGuildLvDataByLv(config.getGuildLvDataByLv(level)?.nextId ?? 0);
    showFlag(ui.m_flag, name);
    ui.m_name.textContent = `${guildText()} ${level}级`;
    ui.m_next.textContent = next ? `人数上限提升至${next.memberMax}人` : '';
    showGuildExp(ui.m_exp, level, exp);
    this.drawBoxes(dayExp);
    this.drawTiers();
  }

  private drawBoxes(dayExp: number): void {
    const { ui } = this;
    const boxes = donationBoxes();
    const most = boxes.at(-1)?.points ?? 1;
    ui.m_today.textContent = String(dayExp);
    Object.assign(ui.m_bar, { max: most, value: dayExp, titleText: '' });
    ui.m_boxes.fill(boxes, (box, { id, points, awards, state }) => {
      box.el.style.left = `${Math.floor(BAR.from + (points / most) * BAR.length)}px`;
      box.title.textContent = String(points);
      box.state.selectedIndex = state;
      if (state === CLAIMABLE) box.btn.onclick = () => SQGUILD_GET_AWARD.SendInfo(id);
      else box.btn.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelShowRewards, awards);
    });
  }

  private drawTiers(): void {
    const isFree = canDonate();
    const donated = MainPlayerData.NewGuildPlayerInfo?.donateState;
    this.ui.m_tiers.fill(TIERS, (row, { tier, title }) => {
      const [cost] = baseItems(tier);
      row.m_title.textContent = title;
      row.m_picture.url = `ui://Panel_Guild/gift_${tier}`;
      fillRewards(row.m_gains, baseItems(tier + TIERS.length));
      setCostItemInfo(row.m_cost, cost);
      const { m_btn_donate: button } = row;
      button.textContent = donated === tier ? '已捐献' : '捐 献';
      button.disabled = !isFree;
      showDot(button, isFree);
      button.onclick = () => {
        if (checkEnough(cost)) thenAsk(SQGUILD_DONATE_C.SendInfo(tier), SQGUILD_GET_INFO_C.SendInfo);
        else lacks(cost);
      };
    });
  }
}
