import { ConfigProxy } from '../../../config/ConfigProxy.ts';
import { replaceStr } from '../../../config/format.ts';
import { getItemArrFromCostOrDrop } from '../../../config/parse.ts';
import { textOf } from '../../../config/texts.ts';
import { SQACTIVITY_316_GET_AWARD, SQACTIVITY_316_INFO } from '../../../net/requests/events.ts';
import { buyForMoney } from '../../../parts/buyForMoney.ts';
import { claim } from '../../../parts/claim.ts';
import { type Pack, showPack } from '../../../parts/packs.ts';
import { fillRewards } from '../../../parts/rewards.ts';
import { showDot } from '../../../shell/dots.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { NotificationIDs } from '../../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../../state/MainPlayerData.ts';
import { CLAIMED, OPEN } from '../../../state/tasks.ts';
import { ConvertSecondsCN, getActivityTimeStampById } from '../../../state/time.ts';

const LUCKY_BAGS = 316;
/** states of the draw */
const DRAWN = 2;
/** rows of its settings */
const TICKETS = 1;
const WINNERS = 2;
const PRIZE = 5;

const setting = (id: number) => ConfigProxy.instance.getActivity316BaseById(id)?.value ?? '';

/** Bags that bring tickets, a few of which win in the end. */
export class LuckyBags extends WindowComponent<'Com_FuLi_Bags'> {
  fromTop = this.ui.m_list_goods;

  askServer(): void {
    SQACTIVITY_316_INFO.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const { luckyBags } = MainPlayerData;
    const winners = setting(WINNERS);
    ui.m_lab_prize.textContent = `中奖好礼${winners && `（共${winners}份）`}`;
    fillRewards(ui.m_list_prize, getItemArrFromCostOrDrop(setting(PRIZE)));
    ui.m_btn_get.disabled = true;
    ui.m_btn_get.textContent = textOf('@Button_Title_Get');
    ui.m_btn_my.disabled = !luckyBags;
    if (!luckyBags) return;
    const { state, totalLottery, playerLottery, inAwardData, isGetAward } = luckyBags;
    const isDrawn = state === DRAWN;
    ui.m_type.selectedIndex = Number(isDrawn);
    ui.m_lab_time.show = ConvertSecondsCN;
    ui.m_lab_time.until = getActivityTimeStampById(LUCKY_BAGS) ?? 0;
    ui.m_lab_ticket.textContent = `全服剩余奖券：${Number(setting(TICKETS)) - totalLottery}`;
    ui.m_btn_my.onclick = () =>
      sendNotification(NotificationIDs.ID_OpenPanelMyLuckyBagsTicket, playerLottery);

    const hasWon = isDrawn && inAwardData.some(({ lotteryId }) => playerLottery.includes(lotteryId));
    ui.m_btn_get.disabled = !hasWon;
    // not every server means by it that he has taken the prize, so it forbids nothing
    showDot(ui.m_btn_get, hasWon && !isGetAward);
    ui.m_btn_get.onclick = () => claim(SQACTIVITY_316_GET_AWARD.SendInfo());

    if (isDrawn) this.drawWinners();
    else this.drawGoods();
  }

  private drawGoods(): void {
    const bought = new Set(
      MainPlayerData.luckyBags!.activity316Gift.filter(({ num }) => num > 0).map(({ giftId }) => giftId),
    );
    this.ui.m_list_goods.fill(
      ConfigProxy.instance.getActivity316Gift(),
      (row, { name, award, price, goodsId, ticket, limit }) => {
        const pack: Pack = {
          title: name,
          rewards: award,
          price: replaceStr(textOf('@BuyForMoney'), price),
          note: `购买后可获得奖券x${ticket}${limit > 0 ? ' · 限购1次' : ''}`,
          state: limit > 0 && bought.has(goodsId) ? CLAIMED : OPEN,
          gone: textOf('@Button_Title_Has_Buy'),
        };
        showPack(row, pack, () => buyForMoney({ goodsId, price }));
      },
    );
  }

  private drawWinners(): void {
    const { inAwardData, playerLottery } = MainPlayerData.luckyBags!;
    this.ui.m_list_winners.fill(inAwardData, (row, { lotteryId, playerName }) => {
      row.m_lab_id.textContent = String(lotteryId);
      row.m_lab_name.textContent = playerName;
      row.el.toggleAttribute('data-own', playerLottery.includes(lotteryId));
    });
  }
}
