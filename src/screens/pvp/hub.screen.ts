import { expect, test, vi } from 'vitest';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { prepare, tell } from '../testing.ts';
import { PanelYanWuMediator } from './PanelYanWuMediator.ts';

const sent = prepare({
  layouts: ['Panel_YanWu'],
  tables: {
    PvpConfig: [
      { id: 5, type: 2, isOpen: 1, timeDesc: '每周' },
      { id: 6, type: 2, isOpen: 0, timeDesc: '周六' },
      { id: 7, type: 2, isOpen: 1, timeDesc: '全天' },
    ],
    FunctionLock: [
      { id: 6, unlockLv: 9 },
      { id: 18, unlockLv: 30 },
    ],
  },
  player: { level: 9 },
});

test('the arena opens or leads back to its battle; a mode that is closed says so before its level', async () => {
  RedPointMgr.instance.point = new Set([RedType.RED_RED_PVP, RedType.Red_Capture_City]);
  vi.spyOn(myFacade.instance, 'hears').mockReturnValue(true);
  const { m_list } = await tell(new PanelYanWuMediator(), NotificationIDs.ID_OpenYanWuPanel);
  expect(m_list.rows.map(row => [row.m_time.textContent, row.m_red.hidden])).toEqual([
    ['参与可获得大量奖励', false],
    ['30级解锁', true],
    ['20级解锁', true],
  ]);
  sent.length = 0;
  for (const row of m_list.rows) row.el.click();
  FightDataManager.Instance.Pvp_BattleData = {} as never;
  m_list.row(0)!.el.click();
  FightDataManager.Instance.clear();
  expect(sent).toEqual([
    'ID_OpenPvpMainPanel',
    ['ID_ErrorCode', '功能暂未开放！'],
    ['ID_ErrorCode', '玩家等级达到20级开启荆州争夺'],
    ['ID_OpenFightPanelByFast', 20],
  ]);
});
