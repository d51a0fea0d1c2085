import { showSingleInfoConfirm } from '../shell/confirms.ts';

/** What is sold for money. */
interface ForMoney {
  /** by which the platform knows it */
  goodsId: number | string;
  /** in yuan */
  price: number;
}

/** Every button with a price in yuan leads here. There is no way to pay yet. */
export function buyForMoney(goods: ForMoney): void {
  console.log('not for sale yet', goods);
  showSingleInfoConfirm('功能尚未开放');
}
