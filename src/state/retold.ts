/**
 * With a lost connection goes the answer that something is gone: a hero sacrificed, a treasure melted down, a task done.
 * The login after it tells anew all that the player has, so what it leaves out is dropped at its end.
 */
import { create } from '@bufbuild/protobuf';
import { HPTaskDataInfoSyncSchema } from '../../generated/protocol/Task_pb.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { CardService } from './CardService.ts';
import { held } from './held.ts';
import { MainPlayerData } from './MainPlayerData.ts';

const belongings = (): Record<string, object>[] => [
  CardService.instance.cardServers,
  held.items,
  held.itemRoles,
  held.equips,
  held.runes,
  held.bloodEquips,
  MainPlayerData.TaskDataInfo,
];

let former: Map<string, object>[] = [];

export function beginLogin(): void {
  former = belongings().map(things => new Map(Object.entries(things)));
}

export function endLogin(): void {
  let isAnyGone = false;
  belongings().forEach((things, kind) => {
    const known = former[kind] ?? new Map();
    // what was told anew is another record; a kind of which nothing was told is no proof that all of it has gone
    const isTold = Object.entries(things).some(([id, thing]) => known.get(id) !== thing);
    for (const [id, thing] of isTold ? known : []) {
      if (things[id] !== thing) continue;
      delete things[id];
      isAnyGone = true;
    }
  });
  former = [];
  if (!isAnyGone) return;
  const { cards, cardServers } = CardService.instance;
  for (const id of Object.keys(cards)) if (!cardServers[id]) CardService.instance.removeCard(id);
  // for the windows that are still open
  sendNotification(IDs.ID_UpdateItemInfo);
  sendNotification(IDs.ID_HPEquipNewInfoSync);
  sendNotification(IDs.ID_UpdateRunesData);
  sendNotification(screenNotes.PanelBagMainMediator.BLOODLINE);
  sendNotification(screenNotes.PanelTaskMediator.TASKINFO, create(HPTaskDataInfoSyncSchema));
}
