import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { PlayerInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { TaskBaseInfoSchema, TaskDataSchema } from '../../generated/protocol/Task_pb.ts';
import { forgetPlayer } from '../shell/ofPlayer.ts';
import { CardData } from './CardData.ts';
import { held, hold } from './held.ts';
import { ItemService } from './ItemService.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ServiceManager } from './ServiceManager.ts';
import { setup, setupWhenGameOpen } from './services.ts';

export interface Belongings {
  /** items and equipment: how many of each id */
  items?: Record<number, number>;
  /** by their ids on the server */
  heroes?: Record<string, Partial<CardData>>;
}

/** Signs a new player in: what the server tells of him, and what he has. Nothing stays of the former one. */
export function newPlayer(info: MessageInitShape<typeof PlayerInfoSchema> = {}, has: Belongings = {}): void {
  if (!ServiceManager.get(ItemService)) {
    setupWhenGameOpen();
    setup();
  }
  forgetPlayer();
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, info);
  give(has);
}

/** Gives the player of a test more things and heroes. */
export function give({ items = {}, heroes = {} }: Belongings): void {
  for (const [id, Count] of Object.entries(items)) {
    const ItemId = Number(id);
    hold(ItemService.instance.CheckItemIsEquip(ItemId) ? 'equips' : 'items', { ItemId, Count });
  }
  for (const [id, hero] of Object.entries(heroes))
    held.cards[id] = Object.assign(new CardData(), { id }, hero);
}

/** What the server tells of a task. */
export function task(taskId: number, taskType: number, state = 0, schedule = 0): void {
  MainPlayerData.TaskDataInfo[taskId] = create(TaskDataSchema, { taskId, taskType, state, schedule });
}

/** What the server tells of a type of tasks: its points of activity, and the boxes that were opened. */
export function points(taskType: number, activeValue: number, awardIds: number[] = []): void {
  MainPlayerData.TaskBaseInfo[taskType] = create(TaskBaseInfoSchema, { taskType, activeValue, awardIds });
}
