import { plain, range, readPlain, rows } from '../rows.ts';
import { buff } from './buffs.ts';

/**
 * The heroes' skills. `skills.tsv` says what each does at level 1; the higher levels and every text follow
 * from that, so a text can't promise what the numbers don't keep.
 */
type Skill = Record<string, string>;
const skillList = readPlain('data/computed/skills.tsv');
const heroes = new Map(plain('card').map(hero => [hero.id, hero]));

export const skillsOf = (hero: string | number): Skill[] =>
  skillList.filter(skill => skill.hero === String(hero));

/** Each star above the first raises one skill, in turn; the normal attack stays. */
export function skillLevel(skill: Skill, starsGained: number): number {
  const skilled = skillsOf(skill.hero).length - 1;
  const place = Number(skill.place);
  return place ? 1 + Math.floor((starsGained + skilled - place) / skilled) : 1;
}
export const skillId = (skill: Skill, level: number): number =>
  1000 * Number(skill.hero) + 100 * Number(skill.place) + level;

const WHEN: Record<string, string> = {
  start: '战斗开始时，',
  round: '每回合开始时，',
  hurt: '受到攻击时，',
  low: '生命首次低于一半时，',
  kill: '击杀敌人时，',
  death: '阵亡时，',
  loss: '有友军阵亡时，',
};
const ENEMIES: Record<string, string> = {
  one: '前方一名敌人',
  column: '前方一列敌人',
  front: '敌方前排',
  back: '敌方后排',
  all: '敌方全体',
  weak: '生命最少的敌人',
  strong: '攻击最高的敌人',
  any2: '随机两名敌人',
  any3: '随机三名敌人',
  striker: '攻击者',
};
const FRIENDS: Record<string, string> = {
  self: '自身',
  friend: '我方生命比例最低的武将',
  friends: '我方全体',
  guards: '我方前排',
  fallen: '一名阵亡的友军',
};

/** How a blow looks decides how it travels (by hand, as a shot, or out of the air) and what guards from it. */
const BY_HAND = ['slash', 'pierce', 'smash'];
const AS_SHOT = ['arrow', 'fire', 'ice', 'wind', 'poison'];
const isMagic = ({ look }: Skill) => ![...BY_HAND, 'arrow', 'roar'].includes(look);

/** The battle screen's way of showing it, and the animations that this way needs. */
function shown({ look, target, power }: Skill) {
  const inTurn = target.startsWith('any');
  const strikes = power && target in ENEMIES;
  const [way, attackEffect] =
    strikes && BY_HAND.includes(look)
      ? [inTurn ? 3 : 1, '0']
      : strikes && AS_SHOT.includes(look)
        ? [inTurn ? 4 : 2, `${look}_shot`]
        : [inTurn ? 6 : 5, `${look}_cast`];
  return { actionType: way, attackEffect, hurtEffect: `${look}_hit` };
}

export const attributes = new Map(
  readPlain('data/texts.tsv')
    .filter(({ key }) => key.startsWith('@Attr_'))
    .map(({ key, value }) => [value, key.slice('@Attr_'.length)]),
);
const split = (list: string) => (list ? list.split(',').map(piece => piece.split('_')) : []);
const WHOLE_BATTLE = 20;
const likely = (chance: string | number) => (Number(chance) < 100 ? `有${chance}%概率` : '');

/** A skill's own numbers at a level; what is certain stays so. */
function grown(skill: Skill, level: number) {
  const more = level - 1;
  const chance = (percent: string) => (Number(percent) < 100 ? Number(percent) + 5 * more : 100);
  return {
    power: Math.round((Number(skill.power) * (1 + 0.15 * more)) / 5) * 5,
    chance: chance(skill.chance || '100'),
    gifts: split(skill.gives).map(([whom, name, rounds, percent]) => ({
      whom,
      rounds,
      chance: chance(percent),
      ...buff(name.replace(/\d/, ''), Number(name.at(-1)) + more),
    })),
    attrs: split(skill.attrs).map(([name, value]) => ({
      name,
      id: attributes.get(name),
      value: Math.round(Number(value) * (1 + 0.3 * more)),
    })),
  };
}

type Gift = ReturnType<typeof grown>['gifts'][number];
const alike = (a: Gift, b?: Gift) => a.whom === b?.whom && a.rounds === b.rounds && a.chance === b.chance;

function text(skill: Skill, level: number): string {
  const { when, target, drain, clears } = skill;
  const { power, chance, gifts, attrs } = grown(skill, level);
  if (when === 'always') return `${attrs.map(({ name, value }) => `${name}提升${value}%`).join('，')}。`;
  const told: string[] = [];
  if (power && target in ENEMIES)
    told.push(`对${ENEMIES[target]}造成${power}%攻击力的${isMagic(skill) ? '法术' : '物理'}伤害`);
  else if (power) {
    const whom = { self: '', fallen: `复活${FRIENDS.fallen}，使其` }[target] ?? `为${FRIENDS[target]}`;
    told.push(`${whom}恢复${power}%攻击力的生命`);
  }
  if (drain) told.push(`将伤害的${drain}%化为生命`);
  if (clears) told.push(`${told.length ? '并' : ''}清除${clears}个${target in ENEMIES ? '增益' : '减益'}`);
  gifts.forEach((gift, i) => {
    const words = gift.tells.replace('{1}', gift.rounds);
    // what the same fighters get at once is told at once
    if (alike(gift, gifts[i - 1])) told.push(`${told.pop()}、${words}`);
    else {
      const whom = gift.whom === 'hit' ? target : gift.whom;
      const named = whom === target && told.length ? '其' : (ENEMIES[whom] ?? FRIENDS[whom]);
      const self = target in ENEMIES ? '自身' : '';
      told.push(`${likely(gift.chance)}${whom === 'self' ? self : `使${named}`}${words}`);
    }
    const forRounds = words === gift.tells && Number(gift.rounds) < WHOLE_BATTLE;
    if (forRounds && !(gifts[i + 1] && alike(gift, gifts[i + 1]))) told.push(`持续${gift.rounds}回合`);
  });
  return `${WHEN[when] ?? ''}${likely(chance)}${told.join('，')}。`;
}

const top = (skill: Skill) => {
  const hero = heroes.get(skill.hero);
  return skillLevel(skill, Number(hero?.maxStar) - Number(hero?.initStar));
};

/** What a skill is and does at a level, with the text of the level that comes next. Gear that fights follows it too. */
export function skillAt(skill: Skill, level: number, next: number) {
  const { power, chance, gifts, attrs } = grown(skill, level);
  const { name, castRound, cd, when, target, drain, clears } = skill;
  return {
    name,
    level,
    desc: text(skill, level),
    skillDesc: next ? text(skill, next) : 0,
    cd: cd || 0,
    castRound: castRound || 0,
    isNomalSkill: Number(skill.place === '0'),
    skillType: when === 'always' || skill.place === '0' ? 0 : when ? 2 : 1,
    ...(when !== 'always' && shown(skill)),
    attrAdd: attrs.map(({ id, value }) => `${id}_2_${value * 10}`).join() || 0,
    extraBuff: [...new Set(gifts.map(({ base, chance }) => `${base}_${chance}`))].join() || 0,
    when,
    chance,
    target,
    power,
    attackType: isMagic(skill) ? 2 : 1,
    drain: drain || 0,
    clears: clears || 0,
    gives: gifts.map(({ whom, id, rounds, chance }) => `${whom}_${id}_${rounds}_${chance}`).join() || 0,
  };
}

export const skills = rows(
  'skills',
  skillList.flatMap(skill =>
    range(1, top(skill)).map(level => ({
      id: skillId(skill, level),
      ...skillAt(skill, level, level < top(skill) ? level + 1 : 0),
    })),
  ),
);
