/*
 * Drives the three windows for resonance cells: the view of all cells, the question of how to pay,
 * and the choice of a hero for a free cell. The setup gives tables, gold and heroes, and returns
 * the array in which everything sent is collected. The tests empty it between steps, so that a
 * check sees only what the clicks after that have caused. The cells are loaded anew before each
 * test, with end times counted from the present moment.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { ResonanceCellInfoSchema } from '../../../generated/protocol/ResonanceCell_pb.ts';
import { clock } from '../../platform/clock.ts';
import { Countdown } from '../../platform/ui/elements.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import {
  type CellQuestion,
  OPEN,
  PanelResonanceCellConfirmMediator,
} from './PanelResonanceCellConfirmMediator.ts';
import { PanelResonanceCellMainMediator } from './PanelResonanceCellMainMediator.ts';
import { PanelResonanceCellSelectMediator } from './PanelResonanceCellSelectMediator.ts';

const hero = (name: string, level: number, type = 2) => ({ name, level, type, star: 5 });
const sent = prepare({
  layouts: ['Panel_ResonanceCell'],
  tables: {
    resonanceCell: [
      { key: 5, consumption: '30000_20008_3', needGold: '10000_1001_300' },
      { key: 6, consumption: '0', needGold: '10000_1001_300' },
      { key: 7, consumption: '30000_20008_3', needGold: '0' },
    ],
    item: [{ id: 20008, name: '共鸣石' }],
    UserProperty: [{ id: 1001, name: '元宝' }],
  },
  player: { Gold: 500n },
  heroes: {
    pillar: hero('吕布', 100),
    guest: hero('廖化', 1),
    wood: hero('木人', 1, 0),
    cao: hero('曹操', 40),
    guan: hero('关羽', 50),
  },
});

/** seconds from now on, as the server tells a cell's end */
const after = (seconds: number) => String((Countdown.now() + seconds) * 1000);
beforeEach(() => {
  ResonanceCellService.instance.getInfo(
    create(ResonanceCellInfoSchema, {
      CellLv: 80,
      cardIds: { cardIds: ['pillar'] },
      notEmptyCell: [{ CellId: 1, cardId: 'guest' }],
      emptyCell: [
        { CellId: 2, state: 1 },
        { CellId: 3, state: 2, time: after(3600) },
        { CellId: 4, state: 2, time: after(-60) },
      ],
    }),
  );
});

test('each cell offers what can be done with it; one whose rest is over is free', async () => {
  const ui = await tell(new PanelResonanceCellMainMediator(), IDs.ID_OpenPanelResonanceCellView);
  const cells = ui.m_list_cell.rows;
  // Cell 1 is occupied (3) and cell 2 is free (2). Cell 3 rests for another hour (4), while the
  // end of cell 4 passed a minute ago, so it shows 2 like a free one. Cell 5 is the next to be
  // opened (1), and cell 6 is still shut (0).
  expect(cells.slice(0, 6).map(({ m_state }) => m_state.selectedIndex)).toEqual([3, 2, 4, 2, 1, 0]);
  // A second or more may pass between the setup and the drawing, so a time just under the hour is
  // accepted too.
  expect(cells[2].m_time.textContent).toMatch(/^(01:00:00|00:59:\d\d)$/);
  expect(sent.at(-1)).toBe('RESONANCE_CELL');
  sent.length = 0;
  cells[0].m_hero.el.click();
  cells[1].btnPush.click();
  cells[2].btnCD.click();
  cells[4].btnOpen.click();
  expect(sent).toEqual([
    ['ID_OpenPanelResonanceCellUninstallView', expect.objectContaining({ id: 1, cardId: 'guest' })],
    ['ID_OpenPanelResonanceCellSelectView', 2],
    ['ID_OpenPanelResonanceCellConfirmView', expect.objectContaining({ id: 3, title: '时间加速' })],
    ['ID_OpenPanelResonanceCellConfirmView', expect.objectContaining({ id: 5, title: '开启空位' })],
  ]);
  // The last click was the one on cell 5, so this is the question about opening it.
  const [, question] = sent.at(-1) as [string, CellQuestion];
  sent.length = 0;
  // Calling the callback directly takes the place of the window that asks. Type 2 means paying
  // with things, so the request carries Prop 1 and Gold 0.
  question.onConfirm({ type: 2 });
  expect(sent).toEqual([['OPEN_RESONANCE_CELL', { CellId: 5, Gold: 0, Prop: 1 }]]);
});

// The count reads needed before owned: 3/2 is a price of three with two at hand, and 300/500 is
// 300 out of 500 gold. Row 5 has both prices, row 6 only the one in gold and row 7 only the one in
// things. Things come first when there are enough, and gold is the way out where it has a price.
test.each([
  ['things, if he has enough', 5, 3, '3/3', 2],
  ['money, if not', 5, 2, '300/500', 1],
  ['money, where nothing else will do', 6, 9, '300/500', 1],
  ['nothing but things, which he lacks', 7, 2, '3/2', undefined],
])('the player pays for a cell with %s', async (_, id, stones, shown, payment) => {
  give({ items: { 20008: stones } });
  const paid: unknown[] = [];
  const onConfirm = ({ type }: { type: number }) => paid.push(type);
  const question = { id, type: OPEN, title: '开启空位', content: '', onConfirm } as const;
  const ui = await tell(
    new PanelResonanceCellConfirmMediator(),
    IDs.ID_OpenPanelResonanceCellConfirmView,
    question,
  );
  expect(ui.m_cost.lab_count.text).toBe(shown);
  // Drops what opening the window has sent, so that only the answer to the button is compared.
  sent.length = 0;
  ui.m_btn_ok.click();
  // When he can pay in neither way, the callback is not called and a notice names the thing that
  // he lacks.
  expect(paid).toEqual(payment ? [payment] : []);
  expect(sent).toEqual(payment ? [] : [['ID_OpenPanelInfoConfirm', [0, '提示', '共鸣石不足']]]);
});

test('a cell takes whoever neither carries the others nor stands in one', async () => {
  const screen = new PanelResonanceCellSelectMediator();
  const { m_list, m_btn_ok } = await tell(screen, IDs.ID_OpenPanelResonanceCellSelectView, 2);
  // The pillar carries the cells and the guest stands in cell 1, so both are missing; so is the
  // one hero of type 0. Of the two left, level 50 comes before level 40.
  expect(m_list.rows.map(({ m_name }) => m_name.text)).toEqual(['关羽', '曹操']);
  sent.length = 0;
  // Pressed before anybody is chosen, the button must send nothing; the single request expected
  // below proves it.
  m_btn_ok.click();
  m_list.row(1)!.el.click();
  m_btn_ok.click();
  clock.step();
  expect([sent, screen.isOpen]).toEqual([[['ADD_HERO_RESONANCE_CELL', { CellId: 2, cardId: 'cao' }]], false]);
});
