import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { Bar } from '../../platform/ui/elements.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** How far the player is on his way to the next level. */
export function showExperience(bar: Bar): void {
  const { level = 1, exp = 0 } = MainPlayerData.PlayerInfo ?? {};
  const isTop = level >= MainPlayerData.maxPlayerLv;
  const needed = ConfigProxy.instance.getPlayerLvDataByLv(level)?.exp ?? 100;
  bar.max = isTop ? 100 : needed;
  bar.value = isTop ? 100 : exp;
  bar.titleText = isTop ? '已满级' : '';
}
