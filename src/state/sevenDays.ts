/** Two events of seven days: on each day more goals and packs come in reach. */
import { ActivityService } from './ActivityService.ts';
import { asc } from './order.ts';
import {
  awardBoxes,
  CLAIMABLE,
  CLAIMED,
  getTaskBaseInfoByType,
  getTaskDataInfoByTypeAndId,
  OPEN,
  ORDER,
  type State,
} from './tasks.ts';

/** The target of a new player, and the journey of one who has come further. */
export const TARGET = 1;
export const JOURNEY = 2;

/** The type of the tasks, whose points both events count. */
export const SEVEN_DAY = 5;
/** the type of the boxes in the table `awardBase` */
const BOXES = 3;

const told = (event: number) => ActivityService.instance.dataSeven[event];
const taskOf = (event: number, id: number) =>
  event === TARGET ? getTaskDataInfoByTypeAndId(SEVEN_DAY, id) : ActivityService.instance.GetTaskData210(id);

export const openDays = (event: number): number => told(event)?.days ?? 0;

/** The days by their numbers, each with its name and its pages. */
export const daysOf = (event: number) => ActivityService.instance.GetConfig102_210(event);

/** The goals or packs on a page of a day; a pack that is free can be taken. */
export function entriesOf(event: number, day: number, page: number) {
  const bought = told(event)?.gotAwards ?? [];
  const rows = daysOf(event)[day]?.page[page]?.configs ?? [];
  return rows
    .map(row => {
      const isPack = !row.type;
      const task = isPack ? undefined : taskOf(event, row.id);
      const packState = bought.includes(row.id) ? CLAIMED : row.cost[0]?.itemCount ? OPEN : CLAIMABLE;
      return { row, isPack, task, state: (isPack ? packState : (task?.state ?? OPEN)) as State };
    })
    .sort(asc(({ state }) => ORDER.indexOf(state)));
}

export const canTakeOnPage = (event: number, day: number, page: number): boolean =>
  entriesOf(event, day, page).some(({ state }) => state === CLAIMABLE);

/** Whether something waits on a day that has come. */
export const canTakeOnDay = (event: number, day: number): boolean =>
  day <= openDays(event) &&
  Object.keys(daysOf(event)[day]?.page ?? {}).some(page => canTakeOnPage(event, day, Number(page)));

export const canTakeInEvent = (event: number): boolean =>
  Object.keys(daysOf(event)).some(day => canTakeOnDay(event, Number(day)));

/** The points that tasks have brought, and the boxes that they open. */
export function sevenDayBoxes() {
  const { activeValue = 0, awardIds = [] } = getTaskBaseInfoByType(SEVEN_DAY) ?? {};
  return { points: activeValue, boxes: awardBoxes(BOXES, activeValue, awardIds) };
}
