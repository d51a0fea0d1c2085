/*
 * Holds what the client knows of several events: goals from two config tables, grouped by day and
 * page, and the server's replies, kept by kind, type or task id. Each update stores its data
 * before it sends a notification, so a listener that reads the service then finds the new state.
 */
import type { HPGetActivity201InfoRet, HPSevenDayInfo } from '../../generated/protocol/Activity_pb.ts';
import type { TaskData } from '../../generated/protocol/Task_pb.ts';
import { type RowOf, rowsOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { ServiceManager } from './ServiceManager.ts';

type ActivitySevenTaskCfg = RowOf<'activity102' | 'activity210'>;

interface Page {
  name: string;
  configs: ActivitySevenTaskCfg[];
}
type Days = Record<number, { name: string; page: Record<number, Page> }>;

/** A goal's id begins with a digit for its day and two for its page. */
function byDay(rows: ActivitySevenTaskCfg[]): Days {
  const days: Days = {};
  for (const row of rows) {
    const id = String(row.id);
    // An id that starts with 102, for example, gives day 1 and page 2, as `Number` drops the zero
    // of "02". The digits after these three aren't read.
    const [day, page] = [Number(id[0]), Number(id.slice(1, 3))];
    // The first row of a day or page gives it its name; later rows are only added to `configs`, in
    // table order.
    days[day] ??= { name: row.dayName, page: {} };
    days[day].page[page] ??= { name: row.name, configs: [] };
    days[day].page[page].configs.push(row);
  }
  return days;
}

export class ActivityService extends BaseService {
  config102 = byDay(rowsOf('activity102'));
  config210 = byDay(rowsOf('activity210'));
  /** of the two events of seven days, 1 and 2 */
  dataSeven: Record<number, HPSevenDayInfo> = {};
  /** turntables by their type */
  data201: Record<number, HPGetActivity201InfoRet> = {};
  taskData210: Record<number, TaskData> = {};

  static get instance(): ActivityService {
    return ServiceManager.get(ActivityService)!;
  }

  GetConfig102_210(kind: number): Days {
    // Any kind but 1 gets the second table.
    return kind === 1 ? this.config102 : this.config210;
  }

  UpdateData102_210(info: HPSevenDayInfo, kind: number): void {
    this.dataSeven[kind] = info;
    sendNotification(NotificationIDs.ID_HPSevenDayInfo);
  }

  GetActivity201Data(reply: HPGetActivity201InfoRet): void {
    this.data201[reply.type] = reply;
    sendNotification(NotificationIDs.ID_HPGetActivity201InfoRet);
  }

  UpdateTaskData210(tasks: TaskData[]): void {
    // Merges by id: a task that isn't in this list keeps its last state. The notification is the
    // same one that `UpdateData102_210` sends, so listeners can't tell the two updates apart.
    for (const task of tasks) this.taskData210[task.taskId] = task;
    sendNotification(NotificationIDs.ID_HPSevenDayInfo);
  }

  GetTaskData210(id: number): TaskData | undefined {
    return this.taskData210[id];
  }
}
