import { expect, test, vi } from 'vitest';
import { HPGetActivity404DrawRetSchema } from '../../generated/protocol/Activity_pb.ts';
import { rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import * as ask from '../../src/net/requests/events.ts';
import { decodeMessage } from '../../src/protocol/message.ts';
import { lightOdds, wishOdds } from '../../src/state/limited.ts';
import { contentsOf } from '../contents.ts';
import { heard, login, settled, useClient } from '../testing.ts';
import { roundOf } from './activity.ts';

useClient();

const DRAWS = 100;
/** How many of a hundred draws bring each place, if luck takes all its values in turn. */
async function shares(places: number, draw: () => number | Promise<number>): Promise<number[]> {
  const shares = Array<number>(places).fill(0);
  const luck = vi.spyOn(Math, 'random');
  for (let i = 0; i < DRAWS; i++) {
    luck.mockReturnValue((i + 0.5) / DRAWS);
    shares[await draw()] += 100 / DRAWS;
  }
  luck.mockRestore();
  return shares;
}
/** Odds as a text or a window tells them, as near as so many draws can prove. */
const told = (odds: string | number[]) =>
  (typeof odds === 'string'
    ? [...odds.matchAll(/([\d.]+)%/g)].map(([, percent]) => Number(percent))
    : odds
  ).map(percent =>
    expect.toSatisfy((share: number) => Math.abs(share - percent) <= 100 / DRAWS, `${percent}%`),
  );

test('a box brings what its text promises', async () => {
  const promising = rowsOf('item').filter(({ desc }) => /\d%、/.test(desc));
  expect(promising.map(({ id }) => id)).toEqual([1006, 21011, 21012, 21013, 21014, 21015, 21016]);
  for (const { id, desc } of promising) {
    // the last digits tell the grade, which rises from one promise to the next
    const gradeOf = (thing: number) => thing % (id === 21016 ? 10 : 100);
    const grades = [
      ...new Set(
        rowsOf('drop')
          .find(drop => drop.id === id)!
          .dropAward.map(({ itemId }) => gradeOf(itemId)),
      ),
    ];
    const used = await shares(grades.length, () => grades.indexOf(gradeOf(contentsOf(id)[0].itemId)));
    expect(used, desc).toEqual(told(desc));
  }
});

test('the turntables turn as their help says', async () => {
  const player = await login('1_demo');
  Object.assign(player.bag, { 20012: DRAWS, 20013: DRAWS });
  const [, normal, advanced] = rowsOf('HelpActivity201').at(-1)!.text.split('转盘：');
  for (const [type, odds] of [
    [1, normal],
    [2, advanced],
  ] as const) {
    const turntable = player.turntables[type];
    const used = await shares(8, async () => {
      turntable.drawn = {};
      ask.SQACTIVITY_201_DRAW_C.SendInfo(type, 1);
      await settled();
      return turntable.places.indexOf(Number(Object.keys(turntable.drawn)[0]));
    });
    expect(used).toEqual(told(odds));
  }
});

test('the light stops on each cell, and a wish comes true, as often as their windows say', async () => {
  const player = await login('2_demo');
  player.info.cardMaxCount = 999;
  Object.assign(player.bag, { 20005: DRAWS, 20013: DRAWS });

  const cells = rowsOf('activity403');
  const round = roundOf(player, 403);
  const won = [cells[0].id];
  const light = async () => {
    round.taken = [...won];
    player.lightDraws = { paid: 0, free: 1 };
    ask.SQACTIVITY_403_DRAW.SendInfo(1);
    await settled();
    return cells.findIndex(({ id }) => id === round.taken.at(-1));
  };
  const stops = await shares(cells.length, light);
  // the window knows by itself what is gone
  round.taken = won;
  ask.SQACTIVITY_403_DRAW_INFO.SendInfo();
  await settled();
  expect(stops).toEqual(told(lightOdds().map(({ possibility }) => 100 * possibility)));

  ask.SQACTIVITY_404_CHOOSE.SendInfo(3);
  ask.SQACTIVITY_404_INFO.SendInfo();
  await settled();
  const prizes = rowsOf('activity404Draw');
  const wish = async () => {
    player.wish.draws = 0;
    ask.SQACTIVITY_404_DRAW.SendInfo(3, 0);
    await settled();
    const { inDrawIds } = decodeMessage(HPGetActivity404DrawRetSchema, heard.get(code.ACTIVITY_404_DRAW)![0]);
    return prizes.findIndex(({ id }) => id === inDrawIds[0]);
  };
  expect(await shares(prizes.length, wish)).toEqual(told(wishOdds().map(({ rate }) => Number(rate))));
});
