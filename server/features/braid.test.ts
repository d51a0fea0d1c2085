/*
 * Plays the climb through the client's service in one long test, where each step starts from what
 * the one before left behind. It sets up a squad, fells a guard with potions and the rest of the
 * floor by fighting, collects what was found, then heals, calls the merchant and lets the day
 * pass. Chance decides what a fallen guard leaves, so some checks run only when their case has
 * come up.
 */
import { expect, test, vi } from 'vitest';
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import { find } from '../../src/config/store.ts';
import { SQBRAID_FORMATION_C } from '../../src/net/requests/pve.ts';
import { SQSHOP_INFO_C } from '../../src/net/requests/shop.ts';
import { ShopManager } from '../../src/state/ShopManager.ts';
import { MERCHANT, SpaceCopyService } from '../../src/state/SpaceCopyService.ts';
import { Shops } from '../../src/state/shops.ts';
import { skip, untilTomorrow } from '../now.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

vi.mock('../../src/shell/TipManager.ts', () => ({ TipManager: { Instance: { ShowFixTip() {} } } }));
useClient();

const LIFE = 1;
const DEATH = 3;

test('a squad climbs from guard to guard, finds things, keeps its wounds, and begins anew the next day', async () => {
  const player = await login('8_climber_demo');
  const service = SpaceCopyService.instance;
  // Waits until the reply has been worked in, and gives the reason if the server refused;
  // undefined means that it went through.
  const after = async (act: () => unknown) => {
    act();
    await settled();
    return refusal();
  };
  await after(() => service.onSendData());
  expect(service.soldiers).toEqual([]);
  const floor = service.copyId;

  // two of one kind don't go together
  const heroes = Object.values(player.heroes).sort((a, b) => b.LvDefId - a.LvDefId);
  const isFirst = ({ DefId }: CardInfo, i: number) => heroes.findIndex(one => one.DefId === DefId) === i;
  // The first hero whose DefId already occurred earlier: for the kinds 7, 9, 7 it is the third.
  const twin = heroes.find((hero, i) => !isFirst(hero, i))!;
  const twins = heroes.filter(({ DefId }) => DefId === twin.DefId).slice(0, 2);
  expect(await after(() => SQBRAID_FORMATION_C.SendInfo(twins.map(({ Id }) => Id)))).toBe('failed');
  // The list is sorted by LvDefId from the top, so each kind is represented by its highest hero.
  const squad = heroes.filter(isFirst).slice(0, 5);
  await after(() => SQBRAID_FORMATION_C.SendInfo(squad.map(({ Id }) => Id)));
  expect(service.soldiers).toHaveLength(5);

  // a potion hurts the guard by half, twice; then the next one stands there by himself
  const first = service.monsterId;
  const [{ seqId }] = service.monsters;
  const kills = service.killMonsterAmount;
  await after(() => service.net_useItem(DEATH, 2, seqId));
  // A precision of -1 allows a difference of just under 5, as the server rounds the damage up.
  expect(service.monsters[0].hp).toBeCloseTo(service.monsters[0].maxHp / 2, -1);
  await after(() => service.net_useItem(DEATH, 2, seqId));
  await settled();
  expect([service.killMonsterAmount - kills, service.monsterId > first]).toEqual([1, true]);
  const left = service.supplyStoreData[DEATH];
  // The fallen guard may have left another potion, so a refusal is due only when none is left.
  if (!left) expect(await after(() => service.net_useItem(DEATH, 2, seqId))).toBe('itemNotEnough');

  // the rest by the sword: whoever is chosen first fights first, and who falls stays down
  while (service.copyId === floor && service.currentCard) {
    // Both are read before the fight, since the service may have moved on to another guard or hero
    // afterwards.
    const { monsterId, currentCard } = service;
    await after(() => service.net_challenge(currentCard.seqId));
    await settled();
    const now = service.soldiers.find(one => one.seqId === currentCard.seqId)!;
    expect(now.hp).toBeLessThanOrEqual(currentCard.hp);
    // The guard has fallen but the service still shows him, so the next one is asked for here.
    if (service.monsterId === monsterId && !service.monsters[0].hp)
      await after(() => service.onSendNextData());
  }
  // The loop also ends when nobody is left to fight, and then this fails.
  expect(service.copyId).toBe(floor + 1);

  // what waits where guards fell can be taken once
  player.braid.questionItems = [{ monsterId: 7, questionId: 5 }] as never;
  const { collection } = find('braidAnswer', 5)!;
  const { Gold } = player.info;
  await after(() => service.net_answer(7, collection));
  expect(player.info.Gold).toBeGreaterThan(Gold);
  // The first answer took the question off the list, so there is nothing left to find.
  expect(await after(() => service.net_answer(7, collection))).toBe('notFound');

  const [{ config }] = service.getRewardList();
  expect(await after(() => service.net_getReward(config.id))).toBeUndefined();
  expect(service.checekRewardsState(config.id)).toBe(1);
  expect(await after(() => service.net_getReward(config.id))).toBe('notFound');

  // Only somebody hurt but still standing will do, as the server refuses to heal the fallen.
  const wounded = service.soldiers.find(({ hp, maxHp }) => hp && hp < maxHp);
  if (wounded) {
    await after(() => service.net_useItem(LIFE, 1, wounded.seqId));
    expect(service.soldiers.find(one => one.seqId === wounded.seqId)!.hp).toBeGreaterThan(wounded.hp);
  }

  // the merchant sells to who has called him
  const goods = () => ShopManager.Instance.shops[Shops.WANDERER].ShopItems.length;
  await after(() => SQSHOP_INFO_C.SendInfo(Shops.WANDERER));
  expect(goods()).toBe(0);
  await after(() => service.net_useItem(MERCHANT));
  await after(() => SQSHOP_INFO_C.SendInfo(Shops.WANDERER));
  expect(goods()).toBe(1);

  skip(untilTomorrow() + 1);
  await settled();
  await after(() => service.onSendData());
  // These are the values of a fresh round, in place of the higher floor and count reached before.
  expect([service.copyId, service.soldiers, service.killMonsterAmount]).toEqual([1, [], 0]);
});
