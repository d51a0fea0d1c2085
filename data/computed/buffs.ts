import { range, readPlain, rows } from '../rows.ts';

/** The kinds of buffs. Those with a value have five grades, which rise by `more`. */
const kinds = readPlain('data/computed/buffs.tsv');

function graded(kind: Record<string, string>, grade: number) {
  const value = Number(kind.first) + Number(kind.more) * (grade - 1);
  const bad = Number(kind.id) <= 30;
  return { id: Number(kind.id) * 10 + grade, value, bad, tells: kind.text.replace('{0}', `${value}`) };
}
const grades = (kind: Record<string, string>) => range(1, kind.first ? 5 : 1);

/** A buff by its name, as strong as the kind allows; `tells` says what it does, {1} for how many rounds. */
export function buff(name: string, grade: number) {
  const kind = kinds.find(row => row.name === name);
  if (!kind) throw new Error(`no buff is called ${name}`);
  return { base: kind.id, ...graded(kind, Math.min(grade, grades(kind).length)) };
}

export const buffBase = rows(
  'buffBase',
  kinds.map(({ id, name, desc }) => ({ id, name, desc })),
);

export const buffs = rows(
  'buffs',
  kinds.flatMap(kind =>
    grades(kind).map(grade => {
      const { id, value, bad, tells } = graded(kind, grade);
      return {
        id,
        showId: kind.id,
        icon: kind.icon,
        isShow: 1,
        parentId: kind.id,
        // floats over the fighter, so as short as can be
        desc: kind.attr ? tells.replace('提升', '+').replace('降低', '-') : kind.name,
        effect: kind.effect,
        value,
        attrAdd: kind.attr ? `${kind.attr}_2_${bad ? -10 * value : 10 * value}` : 0,
        bad: Number(bad),
      };
    }),
  ),
);
