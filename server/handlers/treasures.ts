import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import type { RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import {
  HPRuneCompoundRetSchema,
  HPRuneCompoundSchema,
  HPRuneRecastReplaceSchema,
  HPRuneRecastSchema,
  HPRuneResolveSchema,
} from '../../generated/protocol/RuneOpr_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { contentsOf } from '../contents.ts';
import { frame } from '../frame.ts';
import { did } from '../goals.ts';
import { type Row, rule } from '../handler.ts';
import type { Player } from '../player.ts';
import { give, pay, reward, SMELTING } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { cast } from '../things.ts';

const FULL = 1000;

function treasureOf({ treasures }: Player, id: string): RuneInfo {
  if (!treasures[id]) throw new Refusal('gearNotFound');
  return treasures[id];
}

/** One that nobody wears. */
export function freeTreasure(player: Player, id: string): RuneInfo {
  const treasure = treasureOf(player, id);
  if (treasure.part) throw new Refusal('failed');
  return treasure;
}

export const treasures: Row[] = [
  rule(code.RUNE_RECAST_C, HPRuneRecastSchema, (player, { runeId, isLuck }) => {
    const treasure = treasureOf(player, runeId);
    const { recastCost, luckRecastCost } = find('rune', treasure.defId)!;
    if (isLuck && !luckRecastCost.length) throw new Refusal('failed');
    pay(player, isLuck ? luckRecastCost : recastCost);
    const { attributes, skills } = cast(treasure.defId, isLuck > 0);
    treasure.recastNum++;
    treasure.TempAttributeData = attributes;
    treasure.tempSkillIds = skills;
  }),

  rule(code.RUNE_RECAST_REPLACE_C, HPRuneRecastReplaceSchema, (player, { runeId }) => {
    const treasure = treasureOf(player, runeId);
    if (!treasure.TempAttributeData.length) throw new Refusal('notFound');
    treasure.AttributeData = treasure.TempAttributeData;
    treasure.skillIds = treasure.tempSkillIds;
    treasure.TempAttributeData = [];
    treasure.tempSkillIds = [];
  }),

  rule(code.RUNE_COMPOUND_C, HPRuneCompoundSchema, (player, { runeIds }) => {
    const material = [...new Set(runeIds)].map(id => freeTreasure(player, id));
    const kind = material[0]?.defId;
    const way = rowsOf('runeCompound').find(({ runeId, num }) => runeId === kind && num === material.length);
    if (!way || material.some(({ defId }) => defId !== kind)) throw new Refusal('wrongMaterial');
    pay(player, way.cost);
    for (const { id } of material) delete player.treasures[id];
    did(player, Goal.COMPOUND_RUNE);
    const isLucky = Math.random() * 100 < way.pro;
    const made = { itemType: GlobalVas.ItemType_5, itemId: way.compoundId, itemCount: 1 };
    reward(player, isLucky ? [made] : way.failAward);
    return frame(code.RUNE_COMPOUND_S, HPRuneCompoundRetSchema, { runeId: isLucky ? way.compoundId : 0 });
  }),

  rule(code.RUNE_RESOLVE_C, HPRuneResolveSchema, (player, { runeId }) => {
    const { id, defId } = freeTreasure(player, runeId);
    delete player.treasures[id];
    give(player, find('rune', defId)!.decompose);
  }),

  // a full bar of what failed compositions have taught
  rule(code.RUNE_EXCHANGE_C, EmptySchema, player => {
    pay(player, [{ itemType: GlobalVas.ItemType_1, itemId: SMELTING, itemCount: FULL }]);
    reward(player, contentsOf(SMELTING));
  }),
];
