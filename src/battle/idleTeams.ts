import { ConfigProxy } from '../config/ConfigProxy.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { Attr } from '../state/attributes.ts';
import { CardService } from '../state/CardService.ts';
import { ARTIFACT } from '../state/lineups.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { getMonsterResName } from './getMonsterResName.ts';

/** Someone in the idle fight: his cell of the grid, and what he can do. */
export interface IdleFighter {
  pos: number;
  attack: number;
  hp: number;
  name: string;
  level: number;
  camp: number;
  star: number;
  /** profession */
  type?: number;
}

/** Those who fight when nobody else can. */
export const STAND_INS: { own: IdleFighter[]; enemy: IdleFighter[] } = {
  own: [
    { pos: 1, attack: 20, hp: 100, name: '玩家1', level: 10, camp: 1, star: 5 },
    { pos: 5, attack: 20, hp: 100, name: '玩家5', level: 8, camp: 2, star: 5 },
  ],
  enemy: [
    { pos: 1, attack: 5, hp: 100, name: '玩家10', level: 4, camp: 1, star: 1 },
    { pos: 2, attack: 5, hp: 100, name: '玩家11', level: 5, camp: 3, star: 2 },
    { pos: 3, attack: 5, hp: 100, name: '玩家12', level: 6, camp: 2, star: 3 },
    { pos: 5, attack: 5, hp: 100, name: '玩家14', level: 5, camp: 4, star: 2 },
  ],
};

/** up to this level the enemies are as weak as the player */
const BEGINNER = 5;

const { getCardDataByID, getFormationInfoById, onGetunitDataByID, getMainFBDataByID } = ConfigProxy.instance;

/** 1 to `most` */
const dice = (most: number) => Math.floor(most * Math.random()) + 1;

/** The main line's line-up, without its artifact. */
export function ownTeam(): (IdleFighter & { id: number })[] {
  const heroes = CardService.instance;
  const roles = MainPlayerData.LineUpInfo[GlobalVas.BattleNewType.MAIN_FB]?.Roles ?? [];
  return roles.flatMap(({ Pos: pos, RoleId }) => {
    const card = heroes.getCardServerDataById(RoleId);
    const hero = card && getCardDataByID(card.DefId);
    if (!hero || pos === ARTIFACT) return [];
    const { name, camp, type } = hero;
    return {
      id: card.DefId,
      pos,
      attack: heroes.getCardDataAttr(RoleId, Attr.attack) ?? 0,
      hp: heroes.getCardDataAttr(RoleId, Attr.life) ?? 0,
      level: card.LvDefId,
      star: heroes.getStarConfigByStarId(card.StarDefId)?.star ?? 1,
      name,
      camp,
      type,
    };
  });
}

/** Half as many heroes at random as the player sends, where the stage's own enemies stand. */
export function enemyTeam(own: IdleFighter[]): (IdleFighter & { id: number })[] {
  const level = Math.floor(own.reduce((sum, fighter) => sum + fighter.level, 0) / (own.length || 1));
  return getRandomXYFrom(Math.ceil(own.length / 2)).flatMap(pos => {
    const hero = randomHero();
    if (!hero) return [];
    const { id, initStar: star, camp, type } = hero;
    const grown = (base: number, growth: number) => {
      const value = Math.round(base + (growth / 1000) * level * (star / 1000));
      return level <= BEGINNER ? Math.floor(value / 3) : value;
    };
    const attack = grown(hero.atk, hero.atkAdd);
    const hp = grown(hero.hp, hero.hpAdd);
    return { id, pos, attack, hp, level, star, name: getMonsterResName(1) ?? hero.name, camp, type };
  });
}

function getRandomXYFrom(count: number): number[] {
  const stage = getMainFBDataByID(MainPlayerData.mainFBInfo?.ingFbId ?? 0);
  const formation = onGetunitDataByID(stage?.unitId ?? 0)?.formation;
  const cells = [...(getFormationInfoById(formation ?? 0)?.posList ?? [])];
  return Array.from(
    { length: Math.min(count, cells.length) },
    () => cells.splice(dice(cells.length) - 1, 1)[0],
  );
}

/** Not every number has its hero: one without is drawn again. */
function randomHero() {
  for (let tries = 0; tries < 50; tries++) {
    const hero = getCardDataByID(randomId());
    if (hero) return hero;
  }
}

/** A hero's id is his camp, his grade and his number in it. */
function randomId(): number {
  const camp = dice(5);
  const isCommon = camp <= 3;
  const grade = isCommon ? dice(5) : dice(2) + 3;
  const count = isCommon ? (grade === 5 ? 12 : grade) : grade === 4 ? 4 : 10;
  return 10000 * camp + 100 * grade + dice(count);
}

const LAST_PLACE = 4;

/** One side of the fight, and whose turn it is there. */
export class Side<F extends { curHP: number }> {
  turn = 0;

  constructor(readonly team: F[]) {}

  get living(): F[] {
    return this.team.filter(({ curHP }) => curHP > 0);
  }

  /** Its next living fighter. After the fifth one's turn the side lets one pass. */
  next(): F | undefined {
    const passes = this.turn > LAST_PLACE;
    if (passes) this.turn = 0;
    if (passes || !this.living.length) return undefined;
    while (!(this.team[this.turn]?.curHP > 0)) this.turn = (this.turn + 1) % (LAST_PLACE + 1);
    return this.team[this.turn++];
  }
}
