import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { plain, range, readPlain, rows } from '../rows.ts';

/** The story: where each battle is fought and against whom. Soldiers of the chapter fill the ranks. */
const story = readPlain('data/computed/campaign.tsv');
const STAGES = 10; // of a chapter

const list = named();
const heroes = plain('card');
const soldiers = plain('MonsterRes');
const field = enemies(1);
export const { units, monsters } = field;

/** Names of soldiers, who fight like the humblest heroes of their leader's camp. */
function ranks(chapter: number, leader: string, stage: number, count: number): string[] {
  const { camp } = heroes.find(({ name }) => name === leader.split('=').at(-1))!;
  const humble = heroes.filter(hero => hero.camp === camp && hero.type !== '0' && Number(hero.initStar) < 3);
  const names = soldiers.filter(({ id }) => Math.floor(Number(id) / 100) === chapter);
  return range(stage, stage + count - 1).map(
    i => `${names[i % names.length].name}=${humble[i % humble.length].name}`,
  );
}

export const stages = rows(
  'mainFb',
  story.map(({ chapter, place, foes }, i) => {
    const id = i + 1;
    const chapterId = Math.ceil(id / STAGES);
    const persons = foes.split(',');
    const size = Math.max(persons.length, Math.min(5, 2 + Math.floor(id / 3)));
    return {
      id,
      name: `${chapter}·${place}`,
      unitId: field.lineUp(id, id, [...persons, ...ranks(chapterId, persons[0], id, size - persons.length)]),
      chapterId,
      lvLimit: Math.ceil(id / 2),
      onHookBaseAwards: [
        list(`铜钱${60 + 4 * id} 武将经验${50 + 3 * id} 主公经验${5 + id} 进阶丹0.1`),
        // now and then a piece of equipment, of the chapter's grade
        ...range(1, 4).map(part => `40000_${40000 + 100 * part + chapterId}_0.01`),
      ].join(),
      award: list(`主公经验${60 + 130 * id} 铜钱${500 * id} ${id % STAGES ? '元宝5' : '高级招募令1'}`),
      maxEnergy: 100 + id,
    };
  }),
);

/** Prizes for the way already gone: every other stage at first, then every fifth. */
export const milestones = rows(
  'mainFbReachReward',
  [2, 4, 6, 8, ...range(2, 20).map(n => 5 * n)].map((reached, i) => ({
    id: i + 1,
    reached,
    award: list(
      reached % STAGES
        ? `元宝${50 + 5 * i} 招募令${2 + Math.floor(reached / 10)}`
        : `元宝${100 + 10 * i} 高级招募令${1 + Math.floor(reached / 30)}`,
    ),
  })),
);
