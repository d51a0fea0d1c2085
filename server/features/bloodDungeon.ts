import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  BloodDungeonDataSchema,
  BloodDungeonDupGroupItemSchema,
  BloodDungeonDupNodeItemSchema,
  BloodDungeonPlayerInfoSchema,
  HPBloodDungeonDrawGroupBoxReqSchema,
  HPBloodDungeonDrawGroupBoxResSchema,
  HPBloodDungeonFightReqSchema,
  HPBloodDungeonFightResSchema,
} from '../../generated/protocol/BloodDungeon_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';

class State {
  bloodDungeon = create(BloodDungeonPlayerInfoSchema, { remainTimes: 10, maxTimes: 10 });
}
declare module '../player.ts' {
  interface Player extends State {}
}

const FIRST_STAGE = 10_001;

/** The stars by the type of their condition; its number is the limit. */
const STARS: Record<number, (limit: number, fallen: number, rounds: number) => boolean> = {
  1: () => true,
  2: (limit, fallen) => fallen <= limit,
  3: (limit, _, rounds) => rounds <= limit,
};

/** A chapter's boxes that the player has earned and not opened, by the stars that they take. */
function dueBoxes({ bloodDungeon: { nodes, groups } }: Player, chapter: number): number[] {
  const stars = nodes
    .filter(({ dupCid }) => find('bloodDungeon', dupCid)!.group === chapter)
    .reduce((sum, node) => sum + node.stars.length, 0);
  const taken = groups.find(({ dupGroupCid }) => dupGroupCid === chapter)?.boxes ?? [];
  const boxes = find('bloodDungeonGroup', chapter)!.star.split(',').map(Number);
  return boxes.filter(needed => needed <= stars && !taken.includes(needed));
}

export default {
  lock: 'bloodline',
  state: State,

  demo({ bloodDungeon }) {
    const ways = [[1, 2, 3], [1, 3], [1, 2, 3], [1]];
    for (let i = 0; i < 36; i++)
      bloodDungeon.nodes.push(
        create(BloodDungeonDupNodeItemSchema, { dupCid: FIRST_STAGE + i, stars: ways[i % ways.length] }),
      );
    for (const dupGroupCid of [1, 2])
      bloodDungeon.groups.push(create(BloodDungeonDupGroupItemSchema, { dupGroupCid, boxes: [10, 20] }));
  },

  newDay({ bloodDungeon }) {
    bloodDungeon.remainTimes = bloodDungeon.maxTimes;
  },

  dots: {
    [RedType.RED_BLOODFB]: player =>
      player.bloodDungeon.remainTimes > 0 ||
      rowsOf('bloodDungeonGroup').some(({ id }) => dueBoxes(player, id).length > 0),
  },

  requests: [
    rule(code.BLOOD_DUNGEON_DATA_C, EmptySchema, ({ bloodDungeon }) =>
      frame(code.BLOOD_DUNGEON_DATA_C, BloodDungeonDataSchema, { status: 1, playerInfo: bloodDungeon }),
    ),

    // whoever has won a stage may fight there as often as he likes, for the stars that he lacks
    rule(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightReqSchema, (player, { dupCid }) => {
      const { nodes, remainTimes, maxTimes } = player.bloodDungeon;
      const stage = find('bloodDungeon', dupCid);
      const former = nodes.find(node => node.dupCid === dupCid);
      if (!stage) throw new Refusal('notFound');
      if (dupCid > FIRST_STAGE + nodes.length) throw new Refusal('stageLocked');
      if (!former && !remainTimes) throw new Refusal('noTimesLeft');
      const award = former ? [] : stage.passAward;
      const { isWon, battleInfo, fighters } = challenge(player, 'bloodDungeon', enemies(stage.unitId), {
        award,
      });
      const fallen = fighters.filter(({ side, isAlive }) => side === 1 && !isAlive).length;
      const stars = stage.condition.split(',').flatMap(condition => {
        const [star, id] = condition.split('_').map(Number);
        return STARS[find('bloodContidtion', id)!.type](id % 100, fallen, battleInfo.battleRound)
          ? [star]
          : [];
      });
      if (!former) player.bloodDungeon.remainTimes--;
      if (former && isWon) former.stars = [...new Set([...former.stars, ...stars])];
      else if (isWon) nodes.push(create(BloodDungeonDupNodeItemSchema, { dupCid, stars }));
      const nodeItem = isWon ? { dupCid, stars } : undefined;
      const { RewardInfo: rewardInfo } = battleInfo;
      return frame(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightResSchema, {
        ...{ battleInfo, rewardInfo, nodeItem, maxTimes },
        remainTimes: player.bloodDungeon.remainTimes,
      });
    }),

    rule(
      code.BLOOD_DUNGEON_DRAW_GROUP_C,
      HPBloodDungeonDrawGroupBoxReqSchema,
      (player, { dupGroupCid, star }) => {
        const chapter = find('bloodDungeonGroup', dupGroupCid);
        const place = chapter?.star.split(',').indexOf(String(star)) ?? -1;
        if (!chapter || place < 0) throw new Refusal('notFound');
        const { groups } = player.bloodDungeon;
        let dupGroupItem = groups.find(group => group.dupGroupCid === dupGroupCid);
        if (dupGroupItem?.boxes.includes(star)) throw new Refusal('alreadyTaken');
        if (!dueBoxes(player, dupGroupCid).includes(star)) throw new Refusal('notReached');
        if (!dupGroupItem) {
          dupGroupItem = create(BloodDungeonDupGroupItemSchema, { dupGroupCid });
          groups.push(dupGroupItem);
        }
        dupGroupItem.boxes.push(star);
        const rewardInfo = give(player, getItemArrFromCostOrDrop(chapter.drop.split(';')[place]));
        return frame(code.BLOOD_DUNGEON_DRAW_GROUP_C, HPBloodDungeonDrawGroupBoxResSchema, {
          dupGroupItem,
          rewardInfo,
        });
      },
    ),
  ],
} satisfies Feature;
