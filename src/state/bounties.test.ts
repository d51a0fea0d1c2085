import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { VoyageItemSchema } from '../../generated/protocol/Voyage_pb.ts';
import { giveTables } from '../config/testing.ts';
import { type Bounty, candidates, conditionsMet, pickParty, sortBounties, speedUpPrice } from './bounties.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { newPlayer } from './testing.ts';

const task = (TaskId: number, VoyageId: number, CardId: string[] = []) =>
  create(VoyageItemSchema, { TaskId, VoyageId, CardId });

test('the highest errands come first, equal ones in the order of the exchange', () => {
  const sorted = sortBounties([task(1, 5), task(2, 5), task(3, 7)]);
  expect(sorted.map(({ TaskId }) => TaskId)).toEqual([3, 2, 1]);
});

test.for([
  [3601, 20],
  [3600, 10],
  [0, 0],
  [-5, 0],
])('with %i seconds left it costs %i to have an errand done at once', ([left, price]) => {
  expect(speedUpPrice([{ itemType: 10000, itemId: 1001, itemCount: 10 }], left).itemCount).toBe(price);
});

const errand = (star: number, CampId: number[], cardNum = 2) => ({ star, CampId, cardNum }) as Bounty;

/** Heroes as "camp.star", each with its own text as his id; one who is away is marked by "!". */
function give(heroes: string): void {
  const list = heroes.split(' ').map(text => text.replace('!', ''));
  giveTables({});
  newPlayer(
    {},
    {
      heroes: Object.fromEntries(
        list.map(id => [id, { camp: Math.floor(Number(id)), star: Number(id.split('.')[1]), type: 2 }]),
      ),
    },
  );
  MainPlayerData.Bounties.finished = [
    task(
      1,
      1,
      heroes.split(' ').flatMap(text => (text.endsWith('!') ? text.slice(0, -1) : [])),
    ),
  ];
}

test.for<[what: string, heroes: string, bounty: Bounty, party: string, met: boolean]>([
  ['the weakest who has enough stars leads', '1.5 1.3 1.4 2.1 2.2', errand(3, [1, 2]), '1.3 2.1', true],
  ['one hero meets two conditions', '4.6 1.2 1.3', errand(3, [1]), '1.3', true],
  ['one of another camp brings the stars', '4.5 1.2 1.1', errand(5, [1]), '4.5 1.1', true],
  ['whoever is away stays there', '2.3! 2.4 3.1!', errand(3, [2, 3]), '2.4', false],
  ['it never takes more than there are places', '3.5 1.1 2.1', errand(5, [1, 2]), '3.5 1.1', false],
  ['a camp that is asked for twice sends nobody twice', '1.3', errand(3, [1, 1]), '1.3', true],
  ['nobody will do', '1.2!', errand(3, [1]), '', false],
])('%s', ([, heroes, bounty, expected, isMet]) => {
  give(heroes);
  const party = pickParty(bounty, candidates());
  expect(party.map(({ id }) => id).join(' ')).toBe(expected);
  expect(conditionsMet(bounty, party).every(Boolean)).toBe(isMet);
});
