import { rowsOf } from './store.ts';
import { helps } from './tables/helps.ts';

const topics = Object.keys(helps) as (keyof typeof helps)[];
/** no table brings the last two */
export type HelpTopic = keyof typeof helps | 'HelpLogin1' | 'HelpLogin2';
const all: HelpTopic[] = [...topics, 'HelpLogin1', 'HelpLogin2'];

/** What the help windows say, a list of lines for each: `HelpProxy.instance.HelpRune`. */
export const HelpProxy = {
  instance: {
    ...(Object.fromEntries(all.map(topic => [topic, []])) as unknown as Record<HelpTopic, string[]>),

    initHelpJson(): void {
      for (const topic of topics) this[topic] = rowsOf(topic).map(row => row.text);
    },
  },
};
