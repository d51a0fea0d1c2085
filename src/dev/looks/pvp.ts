/*
 * Opens the arena, the cities, the ladder and the rankings, and holds each look back until its
 * content has come. A window often opens before its rows arrive, so filled waits for a row of a
 * given class and the next step can tap or switch tabs on a complete page. Longer paths are built
 * from shorter ones, as openFights is from openArena.
 */
import {
  SQGET_FIRST_RANK_FIRST_DATA_C,
  SQGET_RANK_FIRST_DATA_C,
  SQZELQA_CS_SKYLADDER_RANKING_LIST_C,
} from '../../net/requests/pvp.ts';
import { stage } from '../../platform/stage.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import type { ScreenName } from '../../shell/screens.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { inTurn, type Looks, open, send, tap, tapTab, until } from './how.ts';

const { ID_OPENPANELRANKPOWERDETAILMEDIATOR } = screenNotes.PanelRankPowerDetailMediator;

/** Until something stands in the list. */
const filled = (row: string) => () => until(() => stage.el.querySelector(`li.${row}`));
/**
 * The wait takes any row of this class, so a ranking with nobody in it would never count as shown.
 */
const ranking = (ranktype: number) =>
  inTurn(open(ID_OPENPANELRANKPOWERDETAILMEDIATOR, { rankstate: 0, ranktype }), filled('Com_Rank_Row'));

const openRankings = inTurn(() => {
  // The data is asked for before the window is opened, and the wait then covers both.
  SQGET_RANK_FIRST_DATA_C.SendInfo();
  send(screenNotes.PanelRankMediator.ID_OPENPANELRANKMEDIATOR);
}, filled('Com_Rank_Card'));
/**
 * The text handed to filled may go on past the class name: here it asks for a take button without
 * data-off inside a row, so at least one prize must be ready to take.
 */
const openFirsts = (ranktype: number) =>
  inTurn(() => {
    SQGET_FIRST_RANK_FIRST_DATA_C.SendInfo(ranktype);
    send(screenNotes.PanelRankRewardMediator.ID_OPENPANELRANKREWARDMEDIATOR, { ranktype });
  }, filled('Com_Rank_First [name="take"]:not([data-off])'));

const openArena = inTurn(open(NotificationIDs.ID_OpenPvpMainPanel), filled('Com_Pvp_Place'));
const openFights = inTurn(
  openArena,
  inTurn(open(NotificationIDs.ID_OpenPvpFightPanel), filled('Com_fightitem')),
);

/**
 * A function, not a stored list, so that each use sees the cities now on the page.
 */
const cities = () => stage.el.querySelectorAll<HTMLElement>('.Com_Capture_Win_Main .Comp_City');
const openCities = inTurn(open(NotificationIDs.ID_OpenCaptureMainPanel), () => until(() => cities().length));
/**
 * The place is a position in page order counted from zero. The looks below go up to 15, so at
 * least sixteen cities must be listed.
 */
const openCity = (place: number) =>
  inTurn(
    inTurn(openCities, () => cities()[place].click()),
    filled('Com_Capture_Member'),
  );

/**
 * No note opens the window here: the request alone is sent, and the look waits for the window to
 * exist.
 */
const openLadder = inTurn(
  () => SQZELQA_CS_SKYLADDER_RANKING_LIST_C.SendInfo(),
  () => until(() => getWindowEx('PanelPVPCSFightRankMediator')),
);
/**
 * Taps the element of that name in the ladder, then waits for the window that the tap leads to.
 */
const openedFromLadder = (name: string, window: ScreenName) =>
  inTurn(inTurn(openLadder, tap(name)), () => until(() => getWindowEx(window)));

export default {
  arena: openArena,
  arena_fights: openFights,
  arena_ranking: inTurn(openFights, tapTab(1)),
  arena_prizes: inTurn(openFights, tapTab(2)),
  arena_records: open(NotificationIDs.ID_OpenPvpRecordPanel),
  cities: openCities,
  cities_own: openCity(5),
  cities_camp: openCity(0),
  cities_great: openCity(15),
  cities_records: inTurn(open(NotificationIDs.ID_OpenCaptureRecordPanel), filled('Com_Capture_Record')),
  ladder: openLadder,
  ladder_challenge: openedFromLadder('defender1', 'PanelPVPCSFightPrepareMediator'),
  ladder_leaders: openedFromLadder('btn_hero', 'PanelPVPCSFightHeroMediator'),
  ladder_prizes: openedFromLadder('btn_award', 'PanelPVPCSFightRankRewardMediator'),
  pvp: open(NotificationIDs.ID_OpenPvpPanelByFast2),
  rankings: openRankings,
  rankings_heroes: inTurn(openRankings, tapTab(1)),
  rankings_firsts: openFirsts(8),
  ranking: ranking(8),
  ranking_stages: ranking(9),
  ranking_heroes: ranking(12),
} satisfies Looks;
