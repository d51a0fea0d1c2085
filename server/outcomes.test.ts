import { expect, test } from 'vitest';
import type { TaskData } from '../generated/protocol/Task_pb.ts';
import * as events from '../src/net/requests/events.ts';
import * as guild from '../src/net/requests/guild.ts';
import * as heroes from '../src/net/requests/heroes.ts';
import * as items from '../src/net/requests/items.ts';
import * as pvp from '../src/net/requests/pvp.ts';
import * as shop from '../src/net/requests/shop.ts';
import type { Outcome } from '../src/shell/underWay.ts';
import { ActivityService } from '../src/state/ActivityService.ts';
import { ZEAL } from '../src/state/guild.ts';
import { held } from '../src/state/held.ts';
import { MainPlayerData } from '../src/state/MainPlayerData.ts';
import '../src/state/outcomes.ts';
import { CLAIMABLE } from '../src/state/tasks.ts';
import { guildOf } from './features/guild/guilds.ts';
import { HOUR, now } from './now.ts';
import type { Player } from './player.ts';
import { login, settled, useClient } from './testing.ts';

useClient();

/** A hero whom nobody would miss, and a treasure. */
const idler = ({ heroes, lineUps }: Player) => {
  const fighters = Object.values(lineUps).flatMap(lineUp => lineUp?.Roles.map(({ RoleId }) => RoleId) ?? []);
  return Object.values(heroes).find(({ Id, LvDefId }) => LvDefId > 1 && !fighters.includes(Id))!.Id;
};
const treasure = ({ runes }: Player) => Object.values(runes).find(({ part }) => !part)!.id;
const done = (tasks: Record<number, TaskData>) =>
  Object.values(tasks).find(({ state }) => state === CLAIMABLE)!;

/** What somebody does who has all that it takes. */
const DEEDS: Record<string, (player: Player) => Promise<Outcome>> = {
  'more room for heroes': heroes.SQCARD_GRID_BUY_C.SendInfo,
  'a rebirth': player => heroes.SQCARD_REBIRTH_C.SendInfo(idler(player)),
  'a sacrifice': player => heroes.SQCARD_RESOLVE_C.SendInfo([idler(player)]),
  'a cell opened': () => heroes.SQOPEN_RESONANCE_CELL.SendInfo(6, 1),
  'a cell that need not rest': () => heroes.SQREFRESH_RESONANCE_CELL.SendInfo(4),
  'a piece sold': () => items.SQEQUIP_NEW_SELL_C.SendInfo(Object.values(held.equips)[0].ItemId, 1),
  'a treasure cast anew': player => items.SQRUNE_RECAST_C.SendInfo(treasure(player), 0, 0),
  'what has come of it': player => items.SQRUNE_RECAST_REPLACE_C.SendInfo(treasure(player), 1),
  'a treasure melted down': player => items.SQRUNE_RESOLVE_C.SendInfo(treasure(player)),
  'a stroke at an artifact': () => items.SQARTIFACT_UP_C.SendInfo(1, 0),
  'a finer artifact': () => items.SQARTIFACT_REFINE_UP_C.SendInfo(1),
  'a donation': () => guild.SQGUILD_DONATE_C.SendInfo(1),
  "a guild's skill": () => guild.SQGUILD_SKILL_UP.SendInfo(3),
  "a guild's zeal": guild.SQGUILD_FB_BUY_BUFF.SendInfo,
  async 'the highest zeal, which only lasts longer, if at all'(player) {
    const { dungeon } = guildOf(player)!;
    Object.assign(dungeon, { zeal: ZEAL.most, zealEnd: now() + HOUR });
    guild.SQGUILD_GET_FB_INFO_C.SendInfo();
    await settled();
    return guild.SQGUILD_FB_BUY_BUFF.SendInfo();
  },
  morale(player) {
    player.war.energy = 1;
    return pvp.SQMINE_FIGHT_BUY_ENERGY_C.SendInfo();
  },
  'a city left': pvp.SQMINE_FIGHT_EXIT_C.SendInfo,
  'a gift for a VIP': () => shop.SQBUY_VIP_AWARD_C.SendInfo(9),
  'other pieces on a turntable': () => events.SQACTIVITY_201_REFRESH_C.SendInfo(1),
  'a task'() {
    const { taskType, taskId } = done(MainPlayerData.TaskDataInfo);
    return events.SQTASK_GET_AWARD_C.SendInfo(taskType, taskId);
  },
  'a goal of the journey'() {
    const { taskType, taskId } = done(ActivityService.instance.taskData210);
    return events.SQTASK_GET_AWARD_C.SendInfo(taskType, taskId, 2);
  },
};

test.each(Object.entries(DEEDS))(
  'what it changes tells that it is done: %s',
  async (_, act) => {
    const player = await login('1_deeddemo');
    guild.SQGUILD_GET_FB_INFO_C.SendInfo();
    events.SQACTIVITY_201_INFO_C.SendInfo(1);
    await settled();
    expect(await act(player)).toBe('answered');
  },
  5000,
);
