import { named } from './named.ts';
import { plain, readPlain } from './rows.ts';

const short = (part: string) => (Number(part) < 10000 ? part : `${Number(part) / 10000}万`);

/**
 * Goals of the player: tasks, events and achievements word them alike and open them with the function they need.
 * `param` is how much must be done, and after "_" of what: "2_5" two heroes of five stars.
 */
export function goals() {
  const reward = named();
  const kinds = new Map(readPlain('data/goals.tsv').map(kind => [Number(kind.condition), kind]));
  const locks = new Map(plain('FunctionLock').map(({ id, unlockLv }) => [id, Number(unlockLv)]));
  return (condition: number, param: string | number, prize: string) => {
    const kind = kinds.get(condition);
    if (!kind) throw new Error(`data/goals.tsv has no condition ${condition}`);
    const { lock, name, desc } = kind;
    const parts = `${param}`.split('_');
    return {
      condition,
      param,
      reward: reward(prize),
      limitLv: locks.get(lock) ?? 1,
      name,
      desc: desc.replace(/\{(\d)\}/g, (_, i) => short(parts[i])),
    };
  };
}
