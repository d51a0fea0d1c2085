import type { Ui } from '../platform/ui/component.ts';

/** Shows a player. `c2On` is about his power, `c1On` about his VIP level, which not every list tells. */
export function SetUserInfoData(
  strip: Ui<'Comp_User'>,
  player: { level: number; name: string; vip?: number; power: number | bigint },
  c2On = true,
  c1On = true,
): void {
  strip.face.textContent = [...player.name][0] ?? '';
  strip.m_lab_level.textContent = `Lv.${player.level}`;
  strip.m_lab_name.textContent = player.name;
  strip.m_lab_vip.textContent = String(player.vip ?? '');
  strip.m_lab_fight_value.textContent = String(player.power);
  strip.m_c1.selectedIndex = c1On ? 0 : 1;
  strip.m_c2.selectedIndex = c2On ? 0 : 1;
}
