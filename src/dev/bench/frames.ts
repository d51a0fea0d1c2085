/** Frames as the server sends them, for `benches.ts`. */
import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { HPCardInfoSyncSchema } from '../../../generated/protocol/Card_pb.ts';
import { HPEquipNewInfoSyncSchema } from '../../../generated/protocol/EquipNew_pb.ts';
import { HPItemInfoSyncSchema } from '../../../generated/protocol/Item_pb.ts';
import { HPMainFbFightRetSchema } from '../../../generated/protocol/MainFbOpr_pb.ts';
import { HPPlayerInfoSyncSchema } from '../../../generated/protocol/Player_pb.ts';
import { HPTaskDataInfoSyncSchema } from '../../../generated/protocol/Task_pb.ts';
import { showcase } from '../../../server/battle/showcase.ts';
import { type RowOf, rowsOf, type TableName } from '../../config/store.ts';
import { code } from '../../net/code.ts';
import { encodeMessage } from '../../protocol/message.ts';

/**
 * The bytes don't carry the type of their message, so `schema` must be the one that `body` was
 * encoded with.
 */
export interface Frame {
  opcode: number;
  schema: DescMessage;
  body: Uint8Array;
}

/**
 * `M` ties `values` to `schema`, so a wrong field fails the type check. The result widens to
 * `Frame`, which lets frames of different messages stand in one array.
 */
const frame = <M extends DescMessage>(opcode: number, schema: M, values: MessageInitShape<M>): Frame => ({
  opcode,
  schema,
  body: encodeMessage(schema, values),
});

const many = <T>(count: number, make: (i: number) => T) => Array.from({ length: count }, (_, i) => make(i));

/** So many records of a table's rows, over and over. */
function manyOf<N extends TableName, T>(table: N, count: number, make: (row: RowOf<N>, i: number) => T): T[] {
  const rows = rowsOf(table);
  // The remainder wraps around: of 3 rows, a count of 5 takes 0, 1, 2, 0, 1. `i` itself runs on,
  // so what is made from it differs even where the row repeats. A table without rows would hand
  // `make` undefined.
  return many(count, i => make(rows[i % rows.length], i));
}

/**
 * `Id` counts from '1' and stays unique though heroes repeat. Parts 1 to 4 wear 40112, 40212,
 * 40312 and 40412.
 */
export const heroes = (count: number) =>
  manyOf('card', count, (hero, i) => ({
    Id: String(i + 1),
    DefId: hero.id,
    LvDefId: hero.lvBaseDefId,
    StarDefId: hero.starBaseDefId,
    StepsDefId: hero.stepsDefId,
    EquipInfo: [1, 2, 3, 4].map(part => ({ part, equipId: 40012 + 100 * part })),
  }));

/**
 * A function, since `rowsOf` needs its tables loaded before anything is built. `i + 1` keeps the
 * counts above zero.
 */
export const login = () => [
  frame(code.PLAYER_INFO_SYNC_S, HPPlayerInfoSyncSchema, {
    PlayerInfos: [{ name: '赵云', level: 60, json: '{}', jsonExt: '{}' }],
  }),
  frame(code.CARD_INFO_SYNC_S, HPCardInfoSyncSchema, {
    CardInfos: heroes(300),
  }),
  frame(code.ITEM_INFO_SYNC_S, HPItemInfoSyncSchema, {
    ItemInfos: manyOf('item', 2000, ({ id }, i) => ({ ItemId: id, Count: i + 1 })),
  }),
  frame(code.EQUIP_NEW_INFO_SYNC_S, HPEquipNewInfoSyncSchema, {
    EquipInfos: manyOf('equipment', 900, ({ id }, i) => ({ defId: id, count: i + 1 })),
  }),
  frame(code.TASK_INFO_SYNC_S, HPTaskDataInfoSyncSchema, {
    TaskData: manyOf('task', 500, ({ id, type }) => ({ taskId: id, taskType: type, oprState: 1 })),
  }),
];

export const battle = () => [frame(code.MAIN_FB_FIGHT_S, HPMainFbFightRetSchema, { battleInfo: showcase() })];
