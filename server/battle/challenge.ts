import { battleType as Type } from '../../generated/protocol/Battle_pb.ts';
import { LineUpType as LineUp } from '../../generated/protocol/Const_pb.ts';
import type { ItemEntry } from '../../src/config/parse.ts';
import type { Gift } from '../../src/config/tables/heroes.ts';
import type { Player } from '../player.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import type { Team } from './Battle.ts';
import { fight } from './fight.ts';
import type { Entrant } from './fighter.ts';
import { ownTeam } from './ownTeam.ts';

/** With which line-up each mode is fought. Those without one of their own take that of the main line. */
const MODES = {
  mainFb: [Type.MAIN_FB, LineUp.LINE_UP_MAIN_FB],
  dailyFb: [Type.DAILY_FB, LineUp.LINE_UP_MAIN_FB],
  trialTower: [Type.TRIAL_TOWER, LineUp.LINE_UP_TRIAL_TOWER],
  endlessTower: [Type.ENDLESS_TOWER, LineUp.LINE_UP_ENDLESS_TOWER],
  arena: [Type.PVP, LineUp.LINE_UP_PVP_ATTACK],
  guildFb: [Type.GUILD_FB, LineUp.LINE_UP_GUILD_FB],
  planes: [Type.PLANES, LineUp.LINE_UP_PLANES],
  guildFight: [Type.GUILD_FIGHT, LineUp.LINE_UP_GUILD_FIGHT],
  mineFight: [Type.MINE_FIGHT, LineUp.LINE_UP_MINE_FIGHT],
  csBattle: [Type.CS_BATTLE, LineUp.LINE_UP_CS_BATTLE],
  bloodDungeon: [Type.BATTLE_PVE_BOSS, LineUp.LINE_UP_MAIN_FB],
  braid: [Type.BATTLE_PVE_ELITE_BOSS, LineUp.LINE_UP_MAIN_FB],
} as const;
export type Mode = keyof typeof MODES;

export const teamFor = (player: Player, mode: Mode): Team => ownTeam(player, MODES[mode][1]);

interface Terms {
  /** of the stage, by which the client names it */
  id?: number;
  /** what a victory brings; the client finds it in the record */
  award?: ItemEntry[];
  /** what earlier battles have left of each hero's life, by his id; this one writes down what it leaves */
  lives?: Record<string, number>;
  boons?: Gift[];
  /** what the mode makes of each who fights for the player, artifacts too */
  strengthen?(entrant: Entrant): Entrant;
  /** who fights in place of the mode's line-up */
  team?: Team;
}

/** Lets a player's team fight. */
export function challenge(
  player: Player,
  mode: Mode,
  foes: Team,
  { id: mapId, award, lives, boons, strengthen = one => one, team = teamFor(player, mode) }: Terms = {},
) {
  const entrants = team.entrants
    .map(strengthen)
    .map(entrant => ({ ...entrant, life: lives?.[entrant.heroId!] ?? entrant.life }));
  if (!entrants.some(({ heroId, life }) => heroId && life !== 0)) throw new Refusal('lineUpEmpty');

  const end = fight({ ...team, boons, entrants }, foes, MODES[mode][0]);
  for (const { entrant, life } of end.fighters) if (lives && entrant.heroId) lives[entrant.heroId] = life;
  const RewardInfo = end.isWon && award?.length ? give(player, award) : undefined;
  return { ...end, battleInfo: { ...end.record, mapId, RewardInfo } };
}
