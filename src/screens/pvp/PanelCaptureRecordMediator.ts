import { FillZero } from '../../config/format.ts';
import { SQMINE_FIGHT_RECORD_C } from '../../net/requests/pvp.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { CaptureService, TROOPS } from '../../state/CaptureService.ts';
import { lookOf, recordText } from './cityWar.ts';

/** What the player has done in the war for the cities, and what others have done to him. */
export class PanelCaptureRecordMediator extends BaseMediator<'Com_Capture_Win_Record'> {
  static readonly NAME = 'PanelCaptureRecordMediator';
  settings = { resGroupName: 'Panel_Capture', window: 'Com_Capture_Win_Record' } as const;
  on = { [IDs.ID_OpenCaptureRecordPanel]: () => this.open() };
  drawOn = [IDs.ID_HPGetMineFightRecordRet];

  askServer(): void {
    SQMINE_FIGHT_RECORD_C.SendInfo();
  }

  draw(): void {
    const { records } = CaptureService.instance;
    const max = CaptureService.instance.GetMaxValue(TROOPS);
    this.ui.m_list.fill([...(records?.records ?? [])].reverse(), (row, record) => {
      const date = new Date(Number(record.time));
      const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
      const time = [date.getHours(), date.getMinutes(), date.getSeconds()];
      row.m_lab_date.textContent = day.map(FillZero).join('.');
      row.m_lab_time.textContent = time.map(FillZero).join(':');
      row.m_lab_text.text = recordText(record);
      row.m_c1.selectedIndex = lookOf(record);
      Object.assign(row.m_bar, { max, value: record.troops });
    });
  }
}
