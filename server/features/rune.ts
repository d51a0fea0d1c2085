/*
 * Handles what a player does with runes: wearing, recasting, composing, breaking them up and
 * trading in what failures have left. A rune lives in player.runes, and the same object goes into
 * the hero's RuneInfo when worn, with part telling its place and 0 meaning that nobody wears it.
 * freeRune guards the steps that use a rune up, so a worn one cannot vanish from under its hero. A
 * recast takes two requests: the first stores a proposal on the rune, the second accepts it.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { HPRuneInfoSyncSchema, type RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import {
  HPRuneCompoundRetSchema,
  HPRuneCompoundSchema,
  HPRuneEquipSchema,
  HPRuneRecastReplaceSchema,
  HPRuneRecastSchema,
  HPRuneResolveSchema,
} from '../../generated/protocol/RuneOpr_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { byId } from '../../src/state/byId.ts';
import { contentsOf } from '../contents.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { give, pay, reward, SMELTING } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { cast, heroOf } from '../things.ts';
import { each } from '../told.ts';
import { did } from './task.ts';

class State {
  runes = byId<RuneInfo>();
}
declare module '../player.ts' {
  interface Player extends State {}
}

/**
 * The opType that puts a rune on; with another one the place is just cleared.
 */
const ON = 1;
/** of what failed compositions have taught */
const FULL = 1000;
/** A hero has his first place for runes from this level on, the second from this star on. */
const FIRST_PLACE = 100;
/**
 * Compared with the last two digits of StarDefId: 107 gives 7 and opens the place, 106 gives 6 and
 * does not.
 */
const SECOND_PLACE = 7;

/**
 * Puts a rune into a place, or only empties the place if none is given. The former rune is freed
 * first and the new one marked after it, so even putting the same rune on again leaves it worn and
 * listed once.
 */
export function wearRune(hero: CardInfo, part: number, rune?: RuneInfo): void {
  const former = hero.RuneInfo.find(worn => worn.part === part);
  if (former) former.part = 0;
  if (rune) rune.part = part;
  hero.RuneInfo = [...hero.RuneInfo.filter(worn => worn !== former), ...(rune ? [rune] : [])];
}

function runeOf({ runes }: Player, id: string): RuneInfo {
  if (!runes[id]) throw new Refusal('gearNotFound');
  return runes[id];
}

/** One that nobody wears. */
function freeRune(player: Player, id: string): RuneInfo {
  const rune = runeOf(player, id);
  if (rune.part) throw new Refusal('failed');
  return rune;
}

export default {
  state: State,

  news: [
    each(code.RUNE_SYNC_S, HPRuneInfoSyncSchema, 'RuneInfo', ({ runes }) => runes, { gone: { isDel: 1 } }),
  ],

  requests: [
    rule(code.RUNE_EQUIP_C, HPRuneEquipSchema, (player, { cardId, runeId, part, opType }) => {
      const hero = heroOf(player, cardId);
      const isOpen = part === 1 ? hero.LvDefId >= FIRST_PLACE : hero.StarDefId % 100 >= SECOND_PLACE;
      if (!isOpen) throw new Refusal('notReached');
      // freeRune runs before wearRune is entered, so a refused rune leaves the former one in its
      // place.
      wearRune(hero, part, opType === ON ? freeRune(player, runeId) : undefined);
    }),

    rule(code.RUNE_RECAST_C, HPRuneRecastSchema, (player, { runeId, isLuck }) => {
      const rune = runeOf(player, runeId);
      const { recastCost, luckRecastCost } = find('rune', rune.defId)!;
      // An empty list means that this rune has no lucky recast; without the check it would be had
      // for an empty price.
      if (isLuck && !luckRecastCost.length) throw new Refusal('failed');
      pay(player, isLuck ? luckRecastCost : recastCost);
      const { attributes, skills } = cast(rune.defId, isLuck > 0);
      rune.recastNum++;
      // The outcome waits beside the present attributes until he accepts it, and another recast
      // overwrites it.
      rune.TempAttributeData = attributes;
      rune.tempSkillIds = skills;
    }),

    rule(code.RUNE_RECAST_REPLACE_C, HPRuneRecastReplaceSchema, (player, { runeId }) => {
      const rune = runeOf(player, runeId);
      if (!rune.TempAttributeData.length) throw new Refusal('notFound');
      rune.AttributeData = rune.TempAttributeData;
      rune.skillIds = rune.tempSkillIds;
      // New arrays are assigned here instead of emptying the old ones, which by now are the rune's
      // real attributes and skills.
      rune.TempAttributeData = [];
      rune.tempSkillIds = [];
    }),

    rule(code.RUNE_COMPOUND_C, HPRuneCompoundSchema, (player, { runeIds }) => {
      // Repeated ids are dropped, or one rune sent three times would pass for three. An empty
      // request leaves kind undefined and ends as 'wrongMaterial'.
      const material = [...new Set(runeIds)].map(id => freeRune(player, id));
      const kind = material[0]?.defId;
      const way = rowsOf('runeCompound').find(
        ({ runeId, num }) => runeId === kind && num === material.length,
      );
      if (!way || material.some(({ defId }) => defId !== kind)) throw new Refusal('wrongMaterial');
      // Paid before the runes are deleted, so that a payment which fails does not cost him the
      // material.
      pay(player, way.cost);
      for (const { id } of material) delete player.runes[id];
      did(player, Goal.COMPOUND_RUNE);
      // The draw lies from 0 up to but not including 100: a pro of 100 always succeeds, 0 never
      // does, and 30 does so in about 30 of 100 cases. The material is gone either way.
      const isLucky = Math.random() * 100 < way.pro;
      const made = { itemType: GlobalVas.ItemType_5, itemId: way.compoundId, itemCount: 1 };
      if (isLucky) reward(player, [made]);
      else give(player, way.failAward);
      return frame(code.RUNE_COMPOUND_S, HPRuneCompoundRetSchema, { runeId: isLucky ? way.compoundId : 0 });
    }),

    rule(code.RUNE_RESOLVE_C, HPRuneResolveSchema, (player, { runeId }) => {
      const { id, defId } = freeRune(player, runeId);
      delete player.runes[id];
      give(player, find('rune', defId)!.decompose);
    }),

    rule(code.RUNE_EXCHANGE_C, EmptySchema, player => {
      // A full measure of 1000 is taken for each exchange, and what is above it stays with him.
      pay(player, [{ itemType: GlobalVas.ItemType_1, itemId: SMELTING, itemCount: FULL }]);
      reward(player, contentsOf(SMELTING));
    }),
  ],
} satisfies Feature;
