/** All that a client must know of its player. */
import { HPConsumeInfoSchema } from '../generated/protocol/Consume_pb.ts';
import { AllRedInfoSchema, PushRedInfoSchema } from '../generated/protocol/Player_pb.ts';
import { code } from '../src/net/code.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';
import { features } from './features.ts';
import { frame } from './frame.ts';
import { today, weekOf } from './now.ts';
import type { Player } from './player.ts';
import { later, type Sync, type Told } from './told.ts';

/** What was paid, for the screens that wait for that. The amounts come with the other news, too. */
const spending = later(player => {
  const { paid, info, bag } = player;
  player.paid = [];
  if (!paid.length) return [];
  const ConsumeItem = paid
    .filter(({ itemType }) => itemType === GlobalVas.ItemType_2)
    .map(({ itemId }) => ({ Type: GlobalVas.CHANGE_TOOLS_VALUE, ItemId: itemId, Count: bag[itemId] }));
  const AttrInfo = { Gold: Number(info.Gold), Coin: info.Coin };
  return [frame(code.PLAYER_CONSUME_S, HPConsumeInfoSchema, { AttrInfo, ConsumeItem })];
});

/** The red dots that are lit; later those that were not lit before. */
const dots: Sync = (player, told, isLogin) => {
  const lit = features
    .flatMap(({ dots = {} }) => Object.entries(dots))
    .filter(([, isLit]) => isLit(player))
    .map(([kind]) => kind);
  const news = lit.filter(kind => !told.has(kind)).map(Number);
  told.clear();
  for (const kind of lit) told.set(kind, new Uint8Array());
  if (isLogin) return [frame(code.ALL_RED_INFO_S, AllRedInfoSchema, { redType: news })];
  return news.map(redType => frame(code.PUSH_RED_INFO_S, PushRedInfoSchema, { redType }));
};

const events = later(player => {
  const { events } = player;
  player.events = [];
  return events;
});

/** What a client knows of its player; nothing before the login. */
export type Known = Map<Sync, Told>;

/** Begins the day for a player, once: before anything that he does in it. */
export function greetDay(player: Player): void {
  const last = player.day;
  if (last === today()) return;
  player.day = today();
  for (const feature of features) feature.newDay?.(player, weekOf(last) !== weekOf(player.day));
}

/** All records once more, as a login tells them. What else is due stays due. */
export const records = (player: Player): Uint8Array[] =>
  features.flatMap(({ news = [] }) => news).flatMap(sync => sync(player, new Map(), true));

/** The frames that a client must have: everything if it knows nothing yet, otherwise what has changed. */
export function news(player: Player, known: Known): Uint8Array[] {
  greetDay(player);
  for (const feature of features) feature.settle?.(player);
  const isLogin = !known.size;
  return [spending, ...features.flatMap(({ news = [] }) => news), dots, events].flatMap(sync => {
    const told = known.get(sync) ?? new Map();
    known.set(sync, told);
    return sync(player, told, isLogin);
  });
}
