import { range, rows } from '../rows.ts';
import { rounded } from '../worth.ts';

/** The equipment of one grade: weapon, shoes, armour, helmet, and what is told of them. */
const GRADES: [suit: string, weapon: string, shoes: string, armour: string, helmet: string, desc: string][] =
  [
    ['布衣', '柴刀', '草鞋', '粗布短褐', '布头巾', '乡里少年投军时的全部行头。'],
    ['乡勇', '朴刀', '麻履', '皮坎肩', '竹斗笠', '乡勇保境安民，家伙什儿都是自己凑的。'],
    ['郡兵', '环首刀', '皮靴', '牛皮甲', '皮弁', '郡县武库中的制式军械，朴实耐用。'],
    ['锐士', '百炼刀', '快靴', '札甲', '铁胄', '先登者先得，多半要从城头上领。'],
    ['骁骑', '铁脊长矛', '马靴', '鱼鳞甲', '红缨盔', '骁骑冲阵时的装束，远望如一道赤线。'],
    ['校尉', '断马刀', '虎头靴', '筒袖铠', '校尉兜鍪', '阵前立功、升任校尉者的赏赐。'],
    ['白马', '白马银枪', '追风靴', '白马轻铠', '白羽盔', '左右两翼专挑善射之士，衣甲轻便，好在马上开弓。'],
    ['乌戈', '蛮王钢叉', '象皮靴', '乌戈藤甲', '兽牙冠', '藤条浸油半载方成，入水不沉，刀箭难入，唯独怕火。'],
    ['陷阵', '陷阵长戟', '铁叶靴', '陷阵重铠', '陷阵铁胄', '甲叶以铁线穿缀，重六十斤。披上它，便只许向前。'],
    ['虎豹', '虎豹斩马刀', '踏雪靴', '虎豹玄甲', '虎头盔', '曹军精骑的装束，一日一夜能追出三百里。'],
    ['飞将', '飞将画戟', '逐日靴', '兽面连环铠', '束发紫金冠', '虎牢关前，紫金冠上雉尾一晃，十八路诸侯先退了半步。'],
    ['霸王', '霸王枪', '破阵靴', '霸王金铠', '霸王盔', '小霸王横扫江东时的披挂，敌将闻其名而胆寒。'],
    ['龙胆', '龙胆亮银枪', '踏云靴', '照夜银铠', '龙胆银盔', '汉水边偃旗息鼓，一人一枪立在营外，曹军竟不敢近前。'],
    ['武圣', '斩将刀', '千里靴', '鹦鹉绿战袍', '武圣青巾', '过五关斩六将，千里单骑，只为一个“义”字。'],
    ['七星', '七星宝刀', '步斗履', '七星鹤氅', '七星冠', '七星坛上借东风，一夜烧尽北军船。'],
    ['应龙', '应龙逆鳞刃', '应龙云靴', '应龙鳞铠', '应龙角冠', '应龙蛰于深渊，一朝得云雨，直上九重天。'],
    ['轩辕', '轩辕剑', '轩辕战靴', '轩辕神铠', '轩辕帝冠', '采首山之铜铸成。得此剑者，可定天下。'],
  ];

/** What each part gives: its main attribute by grades passed, and a rate that joins it with the suits. */
const PARTS = [
  { main: 201, value: (i: number) => 18 * 1.32 ** i, rate: 213 },
  { main: 204, value: (i: number) => 3 + 2 * i, rate: 212 },
  { main: 203, value: (i: number) => 6 * 1.32 ** i, rate: 218 },
  { main: 202, value: (i: number) => 100 * 1.32 ** i, rate: 225 },
];

const FIRST_SUIT = 7;
/** The grades on which each quality begins. */
const QUALITIES = [1, 3, 5, 7, 10, 14];

const pieces = GRADES.flatMap(([, ...names], i) =>
  PARTS.map(({ main, value, rate }, part) => {
    const grade = i + 1;
    const quality = QUALITIES.filter(begin => begin <= grade).length;
    const id = 40000 + 100 * (part + 1) + grade;
    return {
      id,
      quality,
      name: names[part],
      type: part + 1,
      coinValue: `10000_1002_${rounded(50 * 1.6 ** i)}`,
      set: grade < FIRST_SUIT ? 0 : 4000 + grade,
      star: grade - QUALITIES[quality - 1] + 1,
      attr: `${main}_1_${Math.round(value(i))}${grade < FIRST_SUIT ? '' : `,${rate}_2_${5 * (grade - 5)}`}`,
      expend: grade > 1 ? `${id - 1}_3,10000_1002_${rounded(200 * 1.7 ** i)}` : 0,
      nextId: grade < GRADES.length ? id + 1 : 0,
      desc: names[4],
    };
  }),
);

export const equipment = rows('equipment', pieces);

/** The bag sorts its equipment by these, and shows their pictures. */
export const inTheBag = rows(
  'item',
  pieces.map(({ id, name, quality, desc }) => ({ id, name, quality, desc, type: 0, icon: id, shortDesc: 0 })),
);

export const suits = rows(
  'equipSuit',
  range(FIRST_SUIT, GRADES.length).map(grade => {
    const rate = 50 + 15 * (grade - FIRST_SUIT); // tenths of a percent
    const [suit] = GRADES[grade - 1];
    return {
      id: 4000 + grade,
      name: `${suit}套装`,
      attr: `202_${rate},203_${rate},201_${rate}`,
      desc: suit,
      num: '2,3,4',
    };
  }),
);
