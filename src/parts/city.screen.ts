import { create as message } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { HPMineFightDataRetSchema, HPPlayerMineDataSchema } from '../../generated/protocol/MineFight_pb.ts';
import { create, type Ui } from '../platform/ui/component.ts';
import { prepare } from '../screens/testing.ts';
import { CaptureService } from '../state/CaptureService.ts';
import { SetCityInfoComponentStyle } from './city.ts';

let frame: Ui<'Comp_City'>;
let war: CaptureService;

prepare({
  tables: {
    minefight: [
      { id: 1, type: 2, time: 600, name: '营地', lv: 1, award: '10000_1002_5' },
      { id: 2, type: 1, time: 600, name: '襄阳', lv: 4, award: '10000_1002_9', debuffsNum: 5 },
    ],
    mineFightBase: [
      { id: 5, value: '300,1,120' },
      { id: 7, value: '20,10' },
    ],
  },
});

beforeEach(() => {
  war = CaptureService.instance;
  frame = create('Comp_City');
  document.body.append(frame.el);
});

const GREEN = 'rgb(0, 102, 0)';
const AMBER = 'rgb(153, 102, 0)';
const DARK_RED = 'rgb(153, 0, 0)';

test.each([
  [1, 46, {}, '营地 · 初级 无归属 46', GREEN],
  [2, 4, { belongGuildId: 1 }, '襄阳 · 特级 蜀汉 4/5', GREEN],
  [2, 5, { belongGuildId: 1, monopolizeGuildId: 2 }, '驻守 襄阳 · 特级 江东 5/5', AMBER],
  [2, 6, {}, '襄阳 · 特级 无归属 爆满 6/5', DARK_RED],
])('city %i with %i players', (id, playerSize, guilds, text, color) => {
  const names = { belongGuildName: '蜀汉', monopolizeGuildName: '江东' };
  const ingMineId = playerSize === 5 ? id : 0;
  war.GetCitysData(
    message(HPMineFightDataRetSchema, { mineFightInfos: [{ id, playerSize, ...names, ...guilds }] }),
  );
  war.GetUserData(message(HPPlayerMineDataSchema, { ingMineId }));
  SetCityInfoComponentStyle(frame, war.GetCityConfig(id)!);
  // biome-ignore lint/performance/useDomNodeTextContent: marks that are hidden don't count
  expect(frame.el.innerText.split(/\s*\n\s*/).join(' ')).toBe(text);
  expect(getComputedStyle(frame.m_lab_count.querySelector('span')!).color).toBe(color);
});

test.each([
  // a day has 144 units of income
  [143, 0, 20, false, true],
  [144, 0, 19, true, false],
  [144, 2, 50, true, false],
])('with %i units of income, in city %i, morale %i', (awardNum, ingMineId, energy, rewards, city) => {
  war.GetUserData(message(HPPlayerMineDataSchema, { awardNum, ingMineId, energy }));
  expect([war.isFullReward, war.canMoveIn()]).toEqual([rewards, city]);
  expect(war.GetMaxValue(1)).toBe(120);
});
