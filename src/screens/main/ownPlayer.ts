import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { Bar } from '../../platform/ui/elements.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** Shows the player himself, as others are shown in lists. */
export function showOwnPlayer(strip: Ui<'Comp_User'>, withPower = true): void {
  const player = MainPlayerData.PlayerInfo;
  if (!player) return;
  const { name, level, VipLevel: vip, combat: power } = player;
  SetUserInfoData(strip, { name, level, vip, power }, withPower);
}

/** How far he is on his way to the next level. Answers whether there is none. */
export function showExperience(bar: Bar): boolean {
  const { level = 1, exp = 0 } = MainPlayerData.PlayerInfo ?? {};
  const isTop = level >= MainPlayerData.maxPlayerLv;
  const needed = ConfigProxy.instance.getPlayerLvDataByLv(level)?.exp ?? 100;
  bar.max = isTop ? 100 : needed;
  bar.value = isTop ? 100 : exp;
  bar.titleText = isTop ? '已满级' : '';
  return isTop;
}
