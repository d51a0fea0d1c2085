import { create } from '@bufbuild/protobuf';
import { named } from '../data/named.ts';
import { OpenActivitySchema } from '../generated/protocol/Activity_pb.ts';
import { DailyFbInfoSchema } from '../generated/protocol/DailyFb_pb.ts';
import { DrawInfoSchema } from '../generated/protocol/Draw_pb.ts';
import { MailInfoSchema } from '../generated/protocol/Mail_pb.ts';
import { LineUpInfoSchema } from '../generated/protocol/Player_pb.ts';
import { getItemArrFromCostOrDrop } from '../src/config/parse.ts';
import { find, rowsOf } from '../src/config/store.ts';
import { GlobalVas } from '../src/shell/GlobalVas.ts';
import { setLineUp } from './lineups.ts';
import { now } from './now.ts';
import type { Player } from './player.ts';
import { asShown, give } from './purse.ts';

/**
 * A shield, a blade, a healer and an adviser of one camp, who are stronger together, and a place left for the
 * first who is recruited. There is enough for ten recruitments, a first step and the first levels; three pieces
 * make a better one, and 赵云 is within reach.
 */
const GIFTS =
  '严颜1 魏延1 费祎1 法正1 元宝600 铜钱5万 武将经验3万 进阶丹20 招募令10 友情点100 赵云碎片30 铜钱袋2';
const PLACES = [2, 4, 7, 9];
const GEAR = { grade: 1, count: 6 };

const DAY = 86_400;
/** in seconds: the guide shows the chest of the idle fight, so it is not empty */
const IN_CHEST = 1800;

const WELCOME = { MailId: 52, gifts: '元宝200 铜钱2万 招募令3' };
/** Leads into the first battle. 500 begins with a recruitment, for which the client has no screen yet. */
const FIRST_STEP = 108;

/** Sets a new player on his way, once he has a role and a name. */
export function beginning(player: Player, role: number, name: string): void {
  player.role = role;
  player.info.name = name;
  give(player, getItemArrFromCostOrDrop(named()(GIFTS)));
  for (const { id } of rowsOf('equipment')) if (id % 100 === GEAR.grade) player.bag[id] = GEAR.count;

  player.mainFb.onHookAwardTime = IN_CHEST;

  const Roles = Object.keys(player.heroes).map((RoleId, i) => ({ RoleId, Pos: PLACES[i] }));
  setLineUp(player, create(LineUpInfoSchema, { Index: 1, Type: 1, Roles }));

  player.draws = create(DrawInfoSchema, {
    ordinaryFree: 1,
    advancedFree: 1,
    dailyDrawNum: [1, 2, 3, 4, 5, 6].map(drawType => ({ drawType, num: 0 })),
  });
  // the guide begins with an advanced recruitment: it brings one of the best, as every thirtieth does
  player.drawn = { 2: 29 };

  for (const cell of [1, 2]) player.cells[cell] = { cardId: '', until: 0 };
  for (const { id, type } of rowsOf('dailyFb').filter(({ id }) => id % 100 === 1)) {
    player.dailyFb[type] = create(DailyFbInfoSchema, { dailyFbType: type, dailyFbId: id });
  }
  player.activities = rowsOf('activity')
    .filter(({ activityId }) => activityId)
    .map(({ activityId: ActivityId }) =>
      create(OpenActivitySchema, { ActivityId, StageId: 1, LeftTime: now() + 14 * DAY }),
    );

  const { MailId, gifts } = WELCOME;
  player.mails = [
    create(MailInfoSchema, {
      Id: 1,
      Type: GlobalVas.MailType.Reward,
      Title: find('MailIdConfig', MailId)!.name,
      MailId,
      Item: asShown(getItemArrFromCostOrDrop(named()(gifts))),
      Params: [name],
      CreateTime: now(),
      MailClassify: 2,
    }),
  ];
  player.guide = FIRST_STEP;
}
