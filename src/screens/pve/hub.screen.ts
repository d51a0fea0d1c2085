import { expect, test } from 'vitest';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { follow, parseControl } from '../guide/control.ts';
import { prepare, tell } from '../testing.ts';
import { PanelLiLianMediator } from './PanelLiLianMediator.ts';

const mode = (id: number, type = 1) => ({ id, type, timeDesc: '全天开放' });
const sent = prepare({
  layouts: ['Panel_LiLian'],
  tables: {
    PvpConfig: [mode(3), mode(99), mode(1), mode(5, 2), mode(2)],
    FunctionLock: [
      { id: 10, unlockLv: 14 },
      { id: 11, unlockLv: 16 },
      { id: 14, unlockLv: 15 },
    ],
  },
  player: { level: 15 },
});

async function open(hub = new PanelLiLianMediator()) {
  const ui = await tell(hub, NotificationIDs.ID_OpenLiLianPanel);
  sent.length = 0;
  return ui.m_list;
}

test('modes of this hub stand in their order; one that is locked is grey, shows no dot and says when it opens', async () => {
  RedPointMgr.instance.point = new Set([RedType.RED_TRIAL_TOWER_MOP, RedType.RED_DAILY_FB]);
  const list = await open();
  const shown = list.rows.map(row => [
    row.m_picture.url,
    row.grayed,
    row.m_red.hidden,
    row.m_time.textContent,
  ]);
  expect(shown).toEqual([
    ['lilian1', false, false, '全天开放'],
    ['lilian2', true, true, '16级解锁'],
    ['lilian3', false, true, '全天开放'],
    // known to a later client only
    ['lilian99', false, true, '全天开放'],
  ]);
  list.row(3)!.el.click();
  expect(sent).toEqual([]);
  list.row(1)!.el.click();
  expect(sent).toEqual([['ID_ErrorCode', '玩家等级达到16级开启平定黄巾']]);
});

test('the guide finds a mode by its id', async () => {
  const hub = new PanelLiLianMediator();
  const list = await open(hub);
  expect(follow(hub.ui, parseControl('PanelLiLianMediator.m_list[id=2]').path)).toBe(list.row(1)!.el);
});

test('a mode opens under the eyes of the player who reaches its level', async () => {
  const hub = new PanelLiLianMediator();
  const list = await open(hub);
  MainPlayerData.PlayerInfo!.level = 16;
  await tell(hub, NotificationIDs.ID_UpdatePlayerLevel);
  expect([list.row(1)!.grayed, list.row(1)!.m_time.textContent]).toEqual([false, '全天开放']);
});

test('a battle that waits is taken up again; a run that waits for a buff goes on with the choice, once', async () => {
  FightDataManager.Instance.Daily_BattleData = {} as never;
  FightDataManager.Instance.Endless_BattleData = {} as never;
  MainPlayerData.EndlessNeedSkill = true;
  const list = await open();
  for (const place of [0, 2, 2]) list.row(place)!.el.click();
  FightDataManager.Instance.clear();
  expect(sent).toEqual([
    ['ID_OpenFightPanelByFast', 3],
    'ENDLESS_TOWER_GET_RAND_SKILL_C',
    ['ID_OpenFightPanelByFast', 5],
  ]);
});
