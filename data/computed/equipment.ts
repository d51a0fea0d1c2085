import { range, readPlain, rows } from '../rows.ts';
import { rounded } from '../worth.ts';

/** By grade: the suit, its pieces and what is told of them. */
const GRADES = readPlain('data/computed/equipment.tsv');

/** What each part gives: its main attribute by grades passed, and a rate that joins it with the suits. */
const PARTS = [
  { name: 'weapon', main: 201, value: (i: number) => 18 * 1.32 ** i, rate: 213 },
  { name: 'shoes', main: 204, value: (i: number) => 3 + 2 * i, rate: 212 },
  { name: 'armour', main: 203, value: (i: number) => 6 * 1.32 ** i, rate: 218 },
  { name: 'helmet', main: 202, value: (i: number) => 100 * 1.32 ** i, rate: 225 },
];

const FIRST_SUIT = 7;
/** The grades on which each quality begins. */
const QUALITIES = [1, 3, 5, 7, 10, 14];

const pieces = GRADES.flatMap((names, i) =>
  PARTS.map(({ name, main, value, rate }, part) => {
    const grade = i + 1;
    const quality = QUALITIES.filter(begin => begin <= grade).length;
    const id = 40000 + 100 * (part + 1) + grade;
    return {
      id,
      quality,
      name: names[name],
      type: part + 1,
      coinValue: `10000_1002_${rounded(50 * 1.6 ** i)}`,
      set: grade < FIRST_SUIT ? 0 : 4000 + grade,
      star: grade - QUALITIES[quality - 1] + 1,
      attr: `${main}_1_${Math.round(value(i))}${grade < FIRST_SUIT ? '' : `,${rate}_2_${5 * (grade - 5)}`}`,
      expend: grade > 1 ? `${id - 1}_3,10000_1002_${rounded(200 * 1.7 ** i)}` : 0,
      nextId: grade < GRADES.length ? id + 1 : 0,
      desc: names.desc,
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
    const { suit } = GRADES[grade - 1];
    return {
      id: 4000 + grade,
      name: `${suit}套装`,
      attr: `202_${rate},203_${rate},201_${rate}`,
      desc: suit,
      num: '2,3,4',
    };
  }),
);
