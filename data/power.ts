/*
 * Builds a function that adds up a hero's power from the computed star, step and skill rows and
 * the weights in `powerCount`. The tables are read once, when `power()` is called; the function it
 * returns works out the weighted attributes from the hero's base, his growth and his passives, and
 * rounds down at each weight.
 */
import { getAttrArr2 } from '../src/config/parse.ts';
import { starRows, steps } from './computed/heroes.ts';
import { skills } from './computed/skills.ts';
import { type Computed, plain } from './rows.ts';

type Row = Computed['rows'][number];

const MAIN: Record<string, string> = { 201: 'atk', 202: 'hp', 203: 'def', 204: 'speed' };
/** From 211 on. */
const OTHERS =
  'hit dodge crit critDam ctrlHit ctrlDodge dam res cure cured damP damM resP resM critRes'.split(' ');
const NORMAL_CRITICAL = 150;

const byId = ({ rows }: Computed) => new Map(rows.map(row => [Number(row.id), row]));

/** The power of a hero without any gear, counted as the client does; `more` raises his main attributes. */
export function power() {
  const [stepOf, starOf, skillOf] = [steps, starRows, skills].map(byId);
  const weights = plain('powerCount').map(({ id, rate }) => [id, Number(rate) / 1000] as const);

  return (hero: Row, { level, step, star }: Record<string, number>, more = 0) => {
    const now = starOf.get(100 * Number(hero.id) + star)!;
    const taken = stepOf.get(Number(hero.stepsDefId) + step)!;
    const passives = `${now.skills}`
      .split(',')
      .slice(0, Number(taken.skillNum))
      .flatMap(id => getAttrArr2(`${skillOf.get(Number(id))!.attrAdd}`));
    const learnt = (id: string) =>
      passives.reduce((sum, add) => sum + (`${add.attrType}` === id ? add.attrValue : 0), 0);
    // The cell holds life before attack, unlike `MAIN`, so this order matters.
    const [hp, atk, def, speed] = `${taken.attrAdd}`.split(',').map(Number);
    const flat: Record<string, number> = { hp, atk, def, speed };

    const attribute = (id: string) => {
      const main = MAIN[id];
      if (!main) return 0.1 * (Number(hero[OTHERS[Number(id) - 211]]) + learnt(id));
      // The factors are thousandths: level 10 with 2000, 1000 and 1500 gives 20, 20 and at last
      // 30.
      const growth = [hero, taken, now].reduce((all, row) => (all * Number(row[`${main}Add`])) / 1000, level);
      // `more` is a fraction, 0.1 for a tenth, and raises the flat part and speed, too.
      return ((Number(hero[main]) + growth) * (1 + learnt(id) / 1000) + (flat[main] || 0)) * (1 + more);
    };
    return weights.reduce((sum, [id, weight]) => {
      const value = Math.floor(attribute(id)) - (id === '214' ? NORMAL_CRITICAL : 0);
      return sum + Math.floor(value * weight * (MAIN[id] ? 1 : 10));
    }, 0);
  };
}
