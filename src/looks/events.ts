import { ConfigProxy } from '../config/ConfigProxy.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { inTurn, type Looks, open, openCity, tapTab } from './how.ts';

const openTasks = open(screenNotes.PanelTaskMediator.ID_OPENPANELTASKMEDIATOR);
export default {
  tasks: inTurn(openCity, openTasks),
  tasks_week: inTurn(openTasks, tapTab(1)),
  tasks_achievements: inTurn(openTasks, tapTab(2)),
  task_box: open(
    screenNotes.PanelTaskRewardMediator.ID_OpenPanelTaskReward,
    ConfigProxy.instance.getAwardBaseDataById(10_004)?.awards,
  ),
} satisfies Looks;
