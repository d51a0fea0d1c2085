import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { range, readPlain, rows } from '../rows.ts';
import { attributes } from './skills.ts';

/**
 * 火烧赤壁: three layers of nine steps. Only with these numbers of cells, one step after the other, does the
 * player never stand where no cell is next to him.
 */
const CELLS = [1, 2, 3, 2, 3, 2, 3, 2, 1];
const LAYERS = 3;

const SPRING = 1;
const TRADER = 3;
const REVIVAL = 4;
const FIGHTS = [2, 5, 6]; // soldiers, captains, the layer's commander

/** Who holds each layer: soldiers, captains, and the commander with his staff. */
const CAMPS = [
  [
    '蔡瑁=徐晃 张允=李典 水军弓手=蔡瑁 水军都尉=曹仁 水军医官=辛宪英',
    '文聘=曹仁 于禁=徐晃 毛玠=程昱 荆州水军=李典 水军医官=辛宪英',
    '夏侯渊 曹仁 程昱 李典 辛宪英',
  ],
  [
    '徐晃 虎豹骑兵=夏侯渊 霹雳车兵=程昱 青州兵=李典 随军医官=辛宪英',
    '夏侯惇 许褚 荀攸=郭嘉 李典 辛宪英',
    '张辽 曹纯=典韦 荀彧 荀攸=郭嘉 甄姬',
  ],
  ['许褚 夏侯惇 荀攸=郭嘉 甄姬 曹仁', '张辽 曹纯=典韦 司马懿 荀彧 夏侯惇', '曹操 司马懿 曹纯=典韦 张辽 荀彧'],
];

/** What victories on the board offer: for all, for a camp or for a class; each in three levels. */
const LEVELS = 3;
const families = readPlain('data/computed/boons.tsv');
const boonId = (family: number, level: number) => 10 * (family + 1) + level;

export const boons = rows(
  'planesSkill',
  families.flatMap(({ name, camp, profession, attrs }, family) =>
    range(1, LEVELS).map(level => {
      const gains = attrs
        .split(',')
        .map(gain => gain.split('_'))
        .map(([attribute, percent]) => ({ attribute, percent: Number(percent) * level }));
      return {
        id: boonId(family, level),
        name,
        type: camp !== '0' ? 2 : profession !== '0' ? 3 : 1,
        camp,
        profession,
        Attr: gains.map(({ attribute, percent }) => `${attributes.get(attribute)}_2_${10 * percent}`).join(),
        powAdd: 20 * level * gains.length,
        desc: gains.map(({ attribute, percent }) => `${attribute}+${percent}%`).join('，'),
      };
    }),
  ),
);

const list = named();
const field = enemies(6);
export const { units, monsters } = field;

const steps = range(1, LAYERS).flatMap(layer =>
  CELLS.map((cells, i) => {
    const id = 1000 * layer + i + 1;
    const nth = CELLS.length * (layer - 1) + i;
    // the player lands on each layer's first step; soldiers and captains hold the way, the commander its end
    const foes = i === 0 ? [] : i === CELLS.length - 1 ? [2] : [0, 1];
    const fights = foes.map(rank => ({
      id: 10 * id + FIGHTS[rank],
      type: FIGHTS[rank],
      randSkillNum: 3,
      // the stronger they are, the more it pays to beat them
      randSkills: families
        .map((_, family) => boonId(family, Math.min(LEVELS, layer + (rank ? 1 : 0))))
        .join(),
      unitId: field.lineUp(10 * nth + rank, 30 + 2.5 * nth + 2 * rank, CAMPS[layer - 1][rank].split(' ')),
    }));
    return { id, nth, cells, fights };
  }),
);

export const events = rows('planesEvent', [
  { id: SPRING, type: SPRING, value: 30, desc: '治疗泉：存活的武将恢复30%的生命' },
  { id: TRADER, type: TRADER, desc: '行商：不战而过' },
  { id: REVIVAL, type: REVIVAL, value: 70, desc: '复活泉：复活一名武将并恢复70%的生命' },
  ...steps.flatMap(({ fights }) => fights),
]);

export const board = rows(
  'planesBase',
  steps.map(({ id, nth, cells, fights }, i) => ({
    id,
    nextId: steps[i + 1]?.id ?? 0,
    randEventNum: fights.length ? cells : 0,
    randEvents: [...fights.map(fight => fight.id), ...(cells > 2 ? [SPRING, TRADER, REVIVAL] : [])].join(),
    awards1: fights.length ? list(`赤壁战功${10 + 2 * nth}`) : 0,
    awards2: fights.length ? list(`铜钱${2000 + 500 * nth} 武将经验${2000 + 500 * nth}`) : 0,
    passAward1: i === steps.length - 1 ? list('五星武将碎片10 四星武将碎片10') : 0,
    passAward2: i === steps.length - 1 ? list('赤壁战功300 铜钱10万') : 0,
  })),
);
