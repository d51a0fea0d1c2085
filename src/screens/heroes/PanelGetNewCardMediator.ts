import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQDRAW_C } from '../../net/requests/heroes.ts';
import { showOwned, showPrice } from '../../parts/costs.ts';
import { gotoCampRecruits } from '../../parts/jumps.ts';
import { portraitOf } from '../../parts/portrait.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import {
  canDraw,
  DRAW,
  drawPrice,
  drawPrices,
  drawRest,
  drawsLeftText,
  hasDrawsLeft,
  hasHeroRoom,
  isFreeDraw,
  TEN,
} from '../../state/draws.ts';
import { ItemService } from '../../state/ItemService.ts';
import { checkEnough, getOwnedCount } from '../../state/items.ts';
import { isLocked, isVipBelow, levelOf } from '../../state/locks.ts';
import { desc } from '../../state/order.ts';

const { ID_OPENPANELGETNEWCARDMEDIATOR, REFRESHSTATE } = screenNotes.PanelGetNewCardMediator;
const { ORDINARY, ADVANCED, FRIENDSHIP, POINTS } = DRAW;
const { ItemType_1, ItemType_2 } = GlobalVas;

/** The halls in which heroes wait, what lets the player in, and three whom he may meet there. */
const POOLS = [
  {
    type: ORDINARY,
    name: '普通招募',
    stars: '1-5星',
    pays: [ItemType_2, 20004],
    guests: [30301, 10504, 20401],
  },
  {
    type: ADVANCED,
    name: '高级招募',
    stars: '3-5星',
    pays: [ItemType_2, 20005],
    guests: [40502, 10501, 20503],
  },
  {
    type: FRIENDSHIP,
    name: '友情招募',
    stars: '2-5星',
    pays: [ItemType_1, 1019],
    guests: [20404, 20505, 40501],
  },
];
type Pool = (typeof POOLS)[number];

const POINTS_VIP = 3;

const lacksResources = () => showSingleInfoConfirm('资源不足');

function draw(type: number): void {
  if (canDraw(type)) SQDRAW_C.SendInfo(type, Number(isFreeDraw(type)), 0);
  else lacksResources();
}

function drawOnce(type: number): void {
  if (hasHeroRoom() && hasDrawsLeft(type)) draw(type);
}

function drawTen(type: number): void {
  if (!hasHeroRoom(TEN) || !hasDrawsLeft(type, TEN)) return;
  if (!canDraw(type, TEN)) return lacksResources();
  const rest = drawRest(type);
  if (!rest) {
    SQDRAW_C.SendInfo(type, 0, 1);
    return;
  }
  const [token, money] = [rest.token, rest.money].map(({ itemId }) =>
    ItemService.instance.GetItemIDName(itemId),
  );
  const question = `${token}数量不足，需要额外消耗${money}${rest.money.itemCount}`;
  showDoubleInfoConfirm(question, GlobalVas.Confirm_New_Type10, type);
}

function drawForPoints(): void {
  const [price] = drawPrices(POINTS);
  if (isVipBelow(POINTS_VIP)) showSingleInfoConfirm('Vip3开启积分召唤');
  else if (!price || !checkEnough(price)) showSingleInfoConfirm('积分不足');
  else SQDRAW_C.SendInfo(POINTS, 0, 0);
}

function showOdds(type: number): void {
  const pool = ConfigProxy.instance.getDrawDataArrByType(type);
  const whole = pool.reduce((sum, { rate }) => sum + Number(rate), 0);
  const chances = pool
    .map(({ awards: [item], rate }) => ({ item, possibility: Number(rate) / whole }))
    .sort(desc(({ item }) => item.itemId % 10_000));
  sendNotification(IDs.ID_OpenPanelInfoPossibility, chances);
}

function drawButton(button: Ui<'Com_Get_New_Card_Draw'>, type: number, count: number): void {
  const parts = count === TEN ? drawRest(type) : undefined;
  const price = parts?.token ?? drawPrice(type, count);
  button.m_free.selectedIndex = price ? 0 : 1;
  if (price) showPrice(button.m_price, price);
  button.m_more.el.hidden = !parts;
  if (parts) showPrice(button.m_more, parts.money);
  button.el.toggleAttribute('data-lacks', !canDraw(type, count));
  showDot(button, !price);
}

function drawPool(
  hall: Ui<'Com_Get_New_Card_Pool'>,
  { type, name, stars, pays, guests }: Pool,
  i: number,
): void {
  hall.m_hall.selectedIndex = i;
  for (const [place, guest] of guests.entries())
    [hall.m_guest_1, hall.m_guest_2, hall.m_guest_3][place].url = portraitOf(guest, 'large');
  hall.m_lab_name.textContent = name;
  hall.m_lab_stars.textContent = `可获得${stars}${textOf('@Hero')}`;
  hall.m_lab_left.textContent = drawsLeftText(type);
  showOwned(hall.m_token, pays[0], pays[1]);
  hall.m_btn_one.m_lab_count.textContent = '招募一次';
  hall.m_btn_ten.m_lab_count.textContent = '招募十次';
  drawButton(hall.m_btn_one, type, 1);
  drawButton(hall.m_btn_ten, type, TEN);
  hall.m_btn_one.onclick = () => drawOnce(type);
  hall.m_btn_ten.onclick = () => drawTen(type);
  hall.m_btn_odds.onclick = () => showOdds(type);
  hall.m_btn_camps.onclick = () =>
    sendNotification(screenNotes.PanelDrawCardDetailMediator.ID_OPENPANELDRAWCARDDETAILMEDIATOR, [type, 0]);
}

/** The hall where heroes are recruited: by tokens, by friendship, and for the points that each draw leaves. */
export class PanelGetNewCardMediator extends BaseMediator<'Com_Get_New_Card_Win_Main'> {
  static readonly NAME = 'PanelGetNewCardMediator';
  settings = { resGroupName: 'Panel_Get_New_Card', window: 'Com_Get_New_Card_Win_Main' } as const;
  on = {
    [ID_OPENPANELGETNEWCARDMEDIATOR]: () => this.open(),
    [IDs.ID_ClosePanelNewCardPanel]: () => this.Show(false),
  };
  whileShown = { [IDs.ID_OnLeaderToGaoJiChouKa]: () => draw(ADVANCED) };
  drawOn = [REFRESHSTATE, IDs.ID_UpdateItemInfo, IDs.ID_UpdateHPPlayerInfoSync];

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_points.onclick = drawForPoints;
    this.ui.m_btn_special.onclick = gotoCampRecruits;
  }

  draw(): void {
    const { ui } = this;
    ui.m_list_pool.fill(POOLS, drawPool);
    const [points] = drawPrices(POINTS);
    if (points) {
      const [value, max] = [getOwnedCount(points) ?? 0, points.itemCount];
      const titleText = isVipBelow(POINTS_VIP) ? `VIP${POINTS_VIP}开启` : `${value}/${max}`;
      Object.assign(ui.m_bar_points, { max, value, titleText });
    }
    ui.m_lab_special.textContent = isLocked('campRecruits')
      ? `${levelOf('campRecruits')}级开启`
      : '阵营招募 · 移魂';
  }
}
