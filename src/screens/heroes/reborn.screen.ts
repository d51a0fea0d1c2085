import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { NumDataSchema } from '../../../generated/protocol/Player_pb.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { held } from '../../state/held.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelRoleRebornMediator } from './PanelRoleRebornMediator.ts';

const sent = prepare({
  layouts: ['Panel_Role'],
  tables: {
    GameConfig: [{ name: 'CardRebornCost', value: '10000_1001_50' }],
    UserProperty: [1001, 1002, 1003].map(id => ({ id, name: '元宝' })),
    cardSteps: [{ id: 102, rebirthItem: '10000_1002_30,30000_20003_0' }],
    cardLv: [{ id: 57, rebirthItem: '10000_1002_70,10000_1003_9' }],
  },
  heroes: { guan: { name: '关羽', level: 57, stepId: 102, star: 5 } },
});

test.each([
  ['the last free time', 2, 0, '今日剩余免费次数：1次', true],
  ['for a price', 3, 50, '', true],
  ['for a price that he lacks', 4, 49, '', false],
])('a hero begins anew: %s', async (_, num, Gold, times, goes) => {
  const NumData = [create(NumDataSchema, { type: 15, num })];
  Object.assign(MainPlayerData.PlayerInfo!, { NumData, Gold: BigInt(Gold) });
  const screen = new PanelRoleRebornMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelRoleReborn, held.cards.guan);
  expect([ui.m_hero.m_lv.textContent, ui.m_lab_times.text, ui.m_cost.visible]).toEqual([
    '1级',
    times,
    num > 2,
  ]);
  expect(ui.m_list.rows.map(({ lab_count }) => lab_count.textContent)).toEqual(['100', '9']);
  sent.length = 0;
  ui.m_btn_reborn.click();
  expect([sent, screen.isOpen]).toEqual(
    goes
      ? [[['CARD_REBIRTH_C', { OprCardId: 'guan' }]], false]
      : [[['ID_OpenPanelInfoConfirm', [0, '提示', '元宝不足']]], true],
  );
});
