import { named } from '../named.ts';
import { plain, range, readPlain, rows } from '../rows.ts';
import { skillId, skillLevel, skillsOf } from './skills.ts';

const list = named();
const sum = (numbers: number[]) => numbers.reduce((a, b) => a + b, 0);

/** The highest level by star; on the steps below the last also by step. The client knows these numbers. */
const CAPS = [30, 40, 50, 60, 80, 100, 145, 165, 185, 205, 255, 280, 310, 340];
const TOP_LEVEL = CAPS[13];

// Level by level a hero grows by the product of his own growth, his step's and his star's. Of life and attack his own
// holds 250 times as much, and theirs as much less: enemies in the idle fight have nothing else, and would all fall at
// the first blow.

const STEP_SHARE = 50;
const STAR_SHARE = 5;

// Steps: what the next one takes, and the skills that are open (the normal attack is one of them).

const STEPS: [coins: number, pills: number, skills: number][] = [
  [5000, 10, 2],
  [20000, 40, 3],
  [100000, 150, 3],
  [400000, 500, 4],
  [1500000, 1500, 4],
  [0, 0, 5],
];

export const steps = rows(
  'cardSteps',
  STEPS.map(([coins, pills, skillNum], step) => {
    const taken = STEPS.slice(0, step);
    const growth = 1000 + 100 * step;
    return {
      id: 100 + step,
      nextId: coins ? 101 + step : 0,
      steps: step,
      needStarNum: step,
      cost: coins ? list(`铜钱${coins} 进阶丹${pills}`) : 0,
      rebirthItem: step ? list(`铜钱${sum(taken.map(at => at[0]))} 进阶丹${sum(taken.map(at => at[1]))}`) : 0,
      hpAdd: growth / STEP_SHARE,
      atkAdd: growth / STEP_SHARE,
      defAdd: growth,
      speedAdd: 1000 + 20 * step,
      attrAdd: step ? [150, 20, 10, 2].map(value => value * step).join() : 0,
      maxLv: CAPS[step],
      skillNum,
    };
  }),
);

// Levels: the next one takes so much experience, and as many coins. The first come by the minute; from the hundredth
// on each takes its day.

const experience = (level: number) => 10 * Math.round(2 * level ** 1.5 + 7000 * (level / 100) ** 4);

export const levels = rows(
  'cardLv',
  range(1, TOP_LEVEL).map(level => {
    const star = CAPS.findIndex(cap => level <= cap);
    const spent = sum(range(1, level - 1).map(experience));
    return {
      id: level,
      lv: level,
      nextId: level < TOP_LEVEL ? level + 1 : 0,
      cost: level < TOP_LEVEL ? list(`铜钱${experience(level)} 武将经验${experience(level)}`) : 0,
      rebirthItem: spent ? list(`铜钱${spent} 武将经验${spent}`) : 0,
      needStepsNum: Math.min(star, STEPS.length - 1),
      needStarNum: star,
    };
  }),
);

// Stars: `stars.tsv` says what each takes besides the hero itself. "own" material is of the same kind, "camp" of
// the same camp, "any" of whatever camp, each written star_count.

const stars = readPlain('data/computed/stars.tsv');
const heroes = plain('card').map(hero => ({
  ...hero,
  first: Number(hero.initStar),
  last: Number(hero.maxStar),
  fights: hero.type !== '0',
}));
type Hero = (typeof heroes)[number];

/** What the window shows before a hero rises: now and then, and the skill that grows. */
function rise({ id, first }: Hero, star: number): string {
  const [before, now] = stars.slice(star - 2, star);
  const [, ...learnt] = skillsOf(id);
  const skill = learnt[(star - first - 1) % learnt.length];
  return [
    `等级上限,${CAPS[star - 1]},${CAPS[star]}`,
    `属性成长,${Number(before.growth) / 10}%,${Number(now.growth) / 10}%`,
    `技能【${skill.name}】升至${skillLevel(skill, star - first)}级`,
  ].join('|');
}

export const starRows = rows(
  'cardStar',
  heroes.flatMap(hero =>
    range(hero.first, hero.last).map(star => {
      const { growth, souls, exchange, exchangePrice } = stars[star - 1];
      // nobody rises to the star he comes with
      const { cost, playerLv, own, camp, any } = stars[star > hero.first ? star - 1 : 0];
      return {
        id: 100 * Number(hero.id) + star,
        nextId: star < hero.last ? 100 * Number(hero.id) + star + 1 : 0,
        cardId: hero.id,
        star,
        cardCost: own ? `${hero.id}_${own}` : 0,
        otherCostSame: camp ? `${hero.camp}_${camp}` : 0,
        otherCostUnSame: any ? `0_${any}` : 0,
        itemCost: cost ? list(cost) : 0,
        needPlayerLv: playerLv || 1,
        hpAdd: Number(growth) / STAR_SHARE,
        atkAdd: Number(growth) / STAR_SHARE,
        defAdd: growth,
        speedAdd: 1000 + 20 * star,
        skills: skillsOf(hero.id)
          .map(skill => skillId(skill, skillLevel(skill, star - hero.first)))
          .join(),
        resolveAward: list(`将魂${souls}`),
        maxLv: CAPS[star],
        desc: hero.fights && star > hero.first ? rise(hero, star) : '',
        exchangenNum: exchange || 0,
        exchangeCost: exchangePrice ? list(exchangePrice) : 0,
      };
    }),
  ),
);

/** The book shows every hero at his best, and rewards the first meeting. */
export const book = rows(
  'cardCollection',
  heroes
    .filter(hero => hero.fights)
    .map(({ id, name, camp, first, last }) => ({
      id,
      cardId: id,
      name,
      star: last,
      race: camp,
      award: list(`元宝${[5, 10, 20, 50, 100][first - 1]}`),
      stepId: 100 + Math.min(last, STEPS.length - 1),
      starId: 100 * Number(id) + last,
    })),
);

// Fragments: by the hero's first star, how many make one, and the souls that one is worth.

const PIECES: [num: number, souls: number][] = [
  [10, 1],
  [10, 1],
  [20, 1],
  [30, 3],
  [50, 8],
];
const fragment = (id: number, name: string, star: number, camp: string | number) => {
  const [num, souls] = PIECES[star - 1];
  return {
    id,
    name: `${name}碎片`,
    type: 1,
    icon: id,
    quality: star,
    num,
    race: camp,
    sellItem: list(`将魂${souls}`),
    shortDesc: `集齐${num}个可合成${name}`,
  };
};

export const fragments = rows('item', [
  ...heroes
    .filter(hero => hero.fights)
    .map(({ id, name, first, camp }) => ({
      ...fragment(100000 + Number(id), name, first, camp),
      desc: `半片虎符，刻着${name}的名字。凑齐了，人便会来。`,
    })),
  ...['四星武将', '五星武将'].map((name, i) => ({
    ...fragment(190400 + 100 * i, name, 4 + i, 0),
    containItem: 21021 + i, // the box with one of them
    desc: '半片虎符，名字已磨得看不清。凑齐了，来的会是谁？',
  })),
]);
