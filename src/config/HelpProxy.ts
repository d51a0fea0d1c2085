import { rowsOf } from './store.ts';
import { helps } from './tables/helps.ts';

const topics = Object.keys(helps) as (keyof typeof helps)[];
type Topic = (typeof topics)[number] | 'HelpLogin1' | 'HelpLogin2';

/** What the help windows say, a list of lines for each: `HelpProxy.instance.HelpRune`. */
export const HelpProxy = {
  instance: {
    ...(Object.fromEntries(topics.map(topic => [topic, []])) as unknown as Record<Topic, string[]>),
    // no table brings these two
    HelpLogin1: [],
    HelpLogin2: [],

    initHelpJson(): void {
      for (const topic of topics) this[topic] = rowsOf(topic).map(row => row.text);
    },
  },
};
