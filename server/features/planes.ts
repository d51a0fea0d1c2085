import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import * as Planes from '../../generated/protocol/Planes_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { DAY } from '../now.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';

class State {
  /** heroes carry their wounds from battle to battle; what else waits on the way comes with the screens */
  planes = create(Planes.PlanesInfoSchema, { ingPlanesId: 1001, rate: 1000, endTime: 7 * DAY });
}
declare module '../player.ts' {
  interface Player extends State {}
}

const layerOf = (step: number) => Math.floor(step / 1000);

/** A layer of the board is laid out when the player comes there. */
function board({ planes }: Player): Planes.PlanesInfo {
  const layer = layerOf(planes.ingPlanesId);
  if (planes.PlanesEvent.some(({ planesId }) => layerOf(planesId) === layer)) return planes;
  for (const { id, randEventNum, randEvents } of rowsOf('planesBase')) {
    if (layerOf(id) !== layer) continue;
    const events = randEvents.split(',').map(event => find('planesEvent', Number(event))!);
    const cells = Array.from({ length: randEventNum }, (_, cell) => events[cell % events.length]);
    const PlanesEventInfo = cells.map(({ type, unitId }) => ({ eventId: type, unitId }));
    planes.PlanesEvent.push(create(Planes.PlanesEventSchema, { planesId: id, PlanesEventInfo }));
  }
  return planes;
}

export default {
  state: State,

  requests: [
    rule(code.PLANES_GET_INFO_C, EmptySchema, player =>
      frame(code.PLANES_GET_INFO_S, Planes.HPGetPlanesInfoRetSchema, { planesInfo: board(player) }),
    ),

    rule(code.PLANES_GET_EVENT_C, Planes.HPPlanesChooseEventSchema, (player, { index }) => {
      const planes = board(player);
      const { nextId } = find('planesBase', planes.ingPlanesId)!;
      const cell = planes.PlanesEvent.find(({ planesId }) => planesId === nextId)?.PlanesEventInfo[index];
      if (!cell?.unitId) throw new Refusal('closed');
      const { awards1, awards2 } = find('planesBase', nextId)!;
      const lives = Object.fromEntries(planes.planesCardInfo.map(({ id, hp }) => [id, Number(hp)]));
      const terms = { award: [...awards1, ...awards2], lives };
      const { isWon, battleInfo } = challenge(player, 'planes', enemies(cell.unitId), terms);
      planes.planesCardInfo = Object.entries(lives).map(([id, hp]) =>
        create(Planes.PlanesCardInfoSchema, { id, hp: BigInt(hp) }),
      );
      if (isWon) {
        cell.isChoose = 1;
        Object.assign(planes, { ingPlanesId: nextId, index });
      }
      return frame(code.PLANES_GET_EVENT_S, Planes.HPPlanesChooseEventRetSchema, { battleInfo });
    }),
  ],
} satisfies Feature;
