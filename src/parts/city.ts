import type { RowOf } from '../config/store.ts';
import { textOf } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import { CaptureService } from '../state/CaptureService.ts';
import { known } from '../state/known.ts';
import { RES } from './itemBox.ts';

/** colours of the number of players in a city: below its limit, at it, above it */
const CROWD = ['006600', '996600', '990000'];

/** Shows a place of the city war as the server told of it last. */
export function SetCityInfoComponentStyle(frame: Ui<'Comp_City'>, city: RowOf<'minefight'>): void {
  const { citysData, userData } = CaptureService.instance;
  const state = known(citysData[city.id], '没有获取到该城市数据', city.id);
  if (!state) return;
  const { playerSize: players, belongGuildId, monopolizeGuildId } = state;
  const limit = city.debuffsNum;
  const [income] = city.award;
  const crowd = limit ? Math.sign(players - limit) : -1;
  const count = limit ? `${players}/${limit}` : players;
  const owner = belongGuildId ? state.belongGuildName : '无归属';
  frame.m_lab_name.textContent = `${city.name} · ${textOf(`@MineFightLevel${city.lv}`)}`;
  frame.m_c1.selectedIndex = userData?.ingMineId === city.id ? 1 : 0;
  frame.m_c2.selectedIndex = city.type === 1 ? 1 : 0;
  frame.m_c3.selectedIndex = city.type === 1 && crowd > 0 ? 1 : 0;
  frame.m_lab_guild.textContent = monopolizeGuildId ? state.monopolizeGuildName : owner;
  frame.m_lab_count.text = `[color=#${CROWD[crowd + 1]}]${count}[/color]`;
  frame.m_reward.textContent = city.desc;
  frame.m_reward_type.url = income ? `${RES}item${income.itemId}` : '';
}
