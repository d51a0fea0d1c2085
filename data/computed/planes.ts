import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

/**
 * 火烧赤壁: three layers of nine steps. Only with these numbers of cells, one step after the other, does the
 * player never stand where no cell is next to him.
 */
const CELLS = [1, 2, 3, 2, 3, 2, 3, 2, 1];
const LAYERS = 3;

const SPRING = 1;
const REVIVAL = 4;
const FIGHTS = [2, 5, 6]; // soldiers, captains, the layer's commander

/** Who holds each layer: soldiers, captains, and the commander with his staff. */
const CAMPS = [
  [
    '蔡瑁 张允=李典 水军弓手=蔡瑁 水军都尉=徐晃',
    '文聘=李典 于禁=徐晃 毛玠=程昱 荆州水军=蔡瑁',
    '夏侯渊 曹仁 程昱 李典 辛宪英',
  ],
  [
    '徐晃 虎豹骑兵=夏侯渊 霹雳车兵=程昱 青州兵=李典',
    '夏侯惇 许褚 郭嘉 李典 辛宪英',
    '张辽 典韦 荀彧 郭嘉 甄姬',
  ],
  ['许褚 夏侯惇 郭嘉 甄姬', '张辽 典韦 司马懿 荀彧 夏侯惇', '曹操 司马懿 典韦 张辽 荀彧'],
];

/** What victories on the board offer: for all, for a camp or for a class; each in three levels. */
const BOONS: [
  name: string,
  whom: [camp: number, profession: number],
  attrs: [id: number, tenths: number][],
][] = [
  ['火攻', [0, 0], [[201, 80]]],
  ['苦肉计', [0, 0], [[202, 100]]],
  ['铁索连环', [0, 0], [[203, 120]]],
  ['借东风', [0, 0], [[204, 60]]],
  ['草船借箭', [0, 0], [[213, 60]]],
  ['反间计', [0, 0], [[217, 50]]],
  [
    '虎豹之威',
    [1, 0],
    [
      [201, 120],
      [202, 100],
    ],
  ],
  [
    '桃园之义',
    [2, 0],
    [
      [201, 120],
      [202, 100],
    ],
  ],
  [
    '江东之魂',
    [3, 0],
    [
      [201, 120],
      [202, 100],
    ],
  ],
  [
    '群雄之志',
    [4, 0],
    [
      [201, 120],
      [202, 100],
    ],
  ],
  [
    '鬼神之力',
    [5, 0],
    [
      [201, 120],
      [202, 100],
    ],
  ],
  ['一马当先', [0, 2], [[201, 150]]],
  ['固若金汤', [0, 3], [[202, 180]]],
  ['神机妙算', [0, 4], [[222, 100]]],
  ['妙手回春', [0, 5], [[219, 150]]],
];
const NAMES: Record<number, string> = {
  ...{ 201: '攻击', 202: '生命', 203: '防御', 204: '速度' },
  ...{ 213: '暴击率', 217: '伤害加成', 219: '治疗', 222: '法伤' },
};
const LEVELS = 3;
const boonId = (family: number, level: number) => 10 * (family + 1) + level;

export const boons = rows(
  'planesSkill',
  BOONS.flatMap(([name, [camp, profession], attrs], family) =>
    range(1, LEVELS).map(level => ({
      id: boonId(family, level),
      name,
      type: camp ? 2 : profession ? 3 : 1,
      camp,
      profession,
      Attr: attrs.map(([id, value]) => `${id}_2_${value * level}`).join(),
      powAdd: 20 * level * attrs.length,
      desc: attrs.map(([id, value]) => `${NAMES[id]}+${(value * level) / 10}%`).join('，'),
    })),
  ),
);

const list = named();
const field = enemies(6);
export const { units, monsters } = field;

const steps = range(1, LAYERS).flatMap(layer =>
  CELLS.map((cells, i) => {
    const id = 1000 * layer + i + 1;
    const nth = CELLS.length * (layer - 1) + i; // steps behind it
    const first = nth === 0;
    const kinds = first ? [] : i === CELLS.length - 1 ? [2] : i < 4 ? [0] : [0, 1];
    const fights = kinds.map(kind => ({
      id: 10 * id + FIGHTS[kind],
      type: FIGHTS[kind],
      randSkillNum: 3,
      // the further, the better what is offered
      randSkills: BOONS.map((_, family) => boonId(family, layer)).join(),
      unitId: field.lineUp(10 * nth + kind, 30 + 3 * nth + 2 * kind, CAMPS[layer - 1][kind].split(' ')),
    }));
    return { id, nth, cells, fights };
  }),
);

export const events = rows('planesEvent', [
  { id: SPRING, type: SPRING, value: 30, desc: '治疗泉：存活的武将恢复30%的生命' },
  { id: REVIVAL, type: REVIVAL, value: 70, desc: '复活泉：复活一名武将并恢复70%的生命' },
  ...steps.flatMap(({ fights }) => fights),
]);

export const board = rows(
  'planesBase',
  steps.map(({ id, nth, cells, fights }, i) => ({
    id,
    nextId: steps[i + 1]?.id ?? 0,
    randEventNum: fights.length ? cells : 0,
    randEvents: [...fights.map(fight => fight.id), ...(cells > 2 ? [SPRING, REVIVAL] : [])].join(),
    awards1: fights.length ? list(`赤壁战功${10 + 2 * nth}`) : 0,
    awards2: fights.length ? list(`铜钱${2000 + 500 * nth} 武将经验${2000 + 500 * nth}`) : 0,
    passAward1: i === steps.length - 1 ? list('五星武将碎片10 四星武将碎片10') : 0,
    passAward2: i === steps.length - 1 ? list('赤壁战功300 铜钱10万') : 0,
  })),
);
