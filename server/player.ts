import { create } from '@bufbuild/protobuf';
import type { OpenActivity } from '../generated/protocol/Activity_pb.ts';
import type { ArtifactInfo } from '../generated/protocol/Artifact_pb.ts';
import {
  type BloodDungeonPlayerInfo,
  BloodDungeonPlayerInfoSchema,
} from '../generated/protocol/BloodDungeon_pb.ts';
import type { BloodEquipData } from '../generated/protocol/BloodEquip_pb.ts';
import { type BraidData, BraidDataSchema } from '../generated/protocol/Braid_pb.ts';
import type { CardInfo } from '../generated/protocol/Card_pb.ts';
import type { DailyFbInfo } from '../generated/protocol/DailyFb_pb.ts';
import { type DrawInfo, DrawInfoSchema } from '../generated/protocol/Draw_pb.ts';
import { type EndlessTowerInfo, EndlessTowerInfoSchema } from '../generated/protocol/EndlessTower_pb.ts';
import { type GuildMemberInfo, GuildMemberInfoSchema } from '../generated/protocol/Guild_pb.ts';
import type { MailInfo } from '../generated/protocol/Mail_pb.ts';
import { type MainFbInfo, MainFbInfoSchema } from '../generated/protocol/MainFb_pb.ts';
import { type PlanesInfo, PlanesInfoSchema } from '../generated/protocol/Planes_pb.ts';
import {
  type CardAwardInfo,
  CardAwardInfoSchema,
  type LineUpInfo,
  type PlayerInfo,
  PlayerInfoSchema,
} from '../generated/protocol/Player_pb.ts';
import type { RewardItem } from '../generated/protocol/Reward_pb.ts';
import type { RuneInfo } from '../generated/protocol/Rune_pb.ts';
import { type TrialTowerInfo, TrialTowerInfoSchema } from '../generated/protocol/TrialTower_pb.ts';
import type { ItemEntry } from '../src/config/parse.ts';
import type { Gift } from '../src/config/tables/heroes.ts';
import { now } from './now.ts';

/** A place where a hero takes the level of others. */
export interface Cell {
  /** '' for nobody */
  cardId: string;
  /** closed until then, in seconds, as somebody has left it */
  until: number;
}

/** Floors of the endless tower that are fought without a rest. */
export interface Run {
  /** what each hero has left of his life */
  lives: Record<string, number>;
  /** the buffs that were chosen on the way */
  boons: Gift[];
  /** … and those on offer */
  offered: number[];
}

/**
 * A player as this server keeps him, mostly in the records that the client is told. Whoever changes him need
 * not care about the client: `syncs.ts` finds out what it must hear.
 */
export interface Player {
  account: string;
  /** 0 until he has chosen one, and a name */
  role: number;
  /** his name, level, currencies and daily counts */
  info: PlayerInfo;
  /** when he came, in seconds */
  since: number;
  lineUps: Record<number, LineUpInfo>;
  heroes: Record<string, CardInfo>;
  /** whom he has ever had, and for whom he took the reward */
  book: CardAwardInfo;
  /** how many he has of each item, fragment and equipment that nobody wears; 0 of what has run out */
  bag: Record<number, number>;
  treasures: Record<string, RuneInfo>;
  bloodEquips: Record<string, BloodEquipData>;
  artifacts: Record<number, ArtifactInfo>;
  cells: Record<number, Cell>;
  draws: DrawInfo;
  /** how often he drew in all, by kind of draw */
  drawn: Record<number, number>;
  mainFb: MainFbInfo;
  dailyFb: Record<number, DailyFbInfo>;
  trialTower: TrialTowerInfo;
  endlessTower: EndlessTowerInfo;
  /** his run there, while it goes on */
  run?: Run;
  bloodDungeon: BloodDungeonPlayerInfo;
  planes: PlanesInfo;
  climb: BraidData;
  arenaScore: number;
  activities: OpenActivity[];
  guild: GuildMemberInfo;
  mails: MailInfo[];
  /** the next step of the guide; 0: he needs none */
  guide: number;
  /** how often he has done what tasks ask for, by `TaskConditionType` */
  done: Record<number, number>;
  /** the tasks and the boxes for active players whose reward he took */
  claimed: { tasks: Set<number>; boxes: number[] };
  /** what he has spent and won since his client heard of it last */
  paid: ItemEntry[];
  won: RewardItem[];
}

const DAY = 86_400;
let latest = 10_000;

/** A player who has nothing yet. */
export function blankPlayer(account: string): Player {
  const PlayerId = ++latest;
  return {
    account,
    role: 0,
    info: create(PlayerInfoSchema, { PlayerId, level: 1, cardMaxCount: 60, jsonExt: '{}' }),
    since: now(),
    lineUps: {},
    heroes: {},
    book: create(CardAwardInfoSchema),
    bag: {},
    treasures: {},
    bloodEquips: {},
    artifacts: {},
    cells: {},
    draws: create(DrawInfoSchema),
    drawn: {},
    mainFb: create(MainFbInfoSchema, { ingFbId: 1, lastOnHookTime: BigInt(now()) }),
    dailyFb: {},
    trialTower: create(TrialTowerInfoSchema, { ingId: 1 }),
    endlessTower: create(EndlessTowerInfoSchema, { ingTowerId: 1 }),
    bloodDungeon: create(BloodDungeonPlayerInfoSchema, { remainTimes: 10, maxTimes: 10 }),
    planes: create(PlanesInfoSchema, { ingPlanesId: 1001, rate: 1000, endTime: 7 * DAY }),
    climb: create(BraidDataSchema, { copyId: 1, remainResetTime: DAY, fetchType: 2 }),
    arenaScore: 1000,
    activities: [],
    guild: create(GuildMemberInfoSchema, { id: PlayerId }),
    mails: [],
    guide: 0,
    done: {},
    claimed: { tasks: new Set(), boxes: [] },
    paid: [],
    won: [],
  };
}
