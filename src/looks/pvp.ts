import { stage } from '../platform/stage.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { inTurn, type Looks, open, until } from './how.ts';

const { ID_OPENPANELRANKPOWERDETAILMEDIATOR } = screenNotes.PanelRankPowerDetailMediator;

/** Until something stands in the list. */
const filled = (row: string) => () => until(() => stage.el.querySelector(`.list > .${row}`));
const ranking = (ranktype: number) =>
  inTurn(open(ID_OPENPANELRANKPOWERDETAILMEDIATOR, { rankstate: 0, ranktype }), filled('Com_Rank_Row'));

export default {
  ranking: ranking(8),
  ranking_stages: ranking(9),
  ranking_heroes: ranking(12),
} satisfies Looks;
