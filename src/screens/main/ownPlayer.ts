import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { knownUser, SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { Bar } from '../../platform/ui/elements.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/**
 * The bars show what the player has at all times. A battle's gains come before its first blow and would tell how it
 * ends: while it `isUndecided`, a bar stays as it is, and here it draws them afterwards.
 */
export function drawAfterBattles(bar: { isOpen: boolean; draw(): void; AddRed(): void }): void {
  for (const end of [EventType.BattleResultClosed, EventType.BattlefieldLeft])
    EventMgr.instance.addEventListener(end, () => {
      if (!bar.isOpen) return;
      bar.draw();
      bar.AddRed();
    });
}

/** Shows the player himself, as others are shown in lists. */
export function showOwnPlayer(strip: Ui<'Comp_User'>, withPower = true): void {
  const player = MainPlayerData.PlayerInfo;
  if (player) SetUserInfoData(strip, knownUser(player), withPower);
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
