import type { BraidSoldier } from '../../../generated/protocol/Braid_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';

/** Pages of what waits where a guard fell. */
const [NOTHING, TREASURE, QUESTION] = [0, 2, 3];
/** States of a guard. */
export const [BEATEN, CURRENT] = [0, 1];

function showLife(bar: Ui<'Com_SpaceCopy_Soldier'>['m_hp'], { hp, maxHp }: BraidSoldier): void {
  const percent = Math.ceil((100 * hp) / maxHp);
  Object.assign(bar, { max: 100, value: percent, titleText: `${percent}%` });
}

/** The player's squad. Who fights next, or is to be given something, is chosen. */
export function showSquad(list: List<Ui<'Com_SpaceCopy_Soldier'>>, chosen?: BraidSoldier): void {
  const { soldiers } = SpaceCopyService.instance;
  list.fill(
    soldiers,
    (row, soldier) => {
      const { defId, lv: level, star, hp } = soldier;
      const { name = '', camp = 0, type = 0 } = ConfigProxy.instance.getCardDataByID(defId) ?? {};
      SetHeroFrameComponentStyle(row.m_hero, { defId, name, camp, type, star, level });
      row.m_cDeath.selectedIndex = hp > 0 ? 0 : 1;
      showLife(row.m_hp, soldier);
    },
    ({ seqId }) => seqId,
  );
  list.selectedIndex = soldiers.findIndex(({ seqId }) => seqId === chosen?.seqId);
}

/** A guard of the floor, by his unit. */
export function showGuard(card: Ui<'Com_SpaceCopy_Guard'>, id: number, state: number): void {
  const service = SpaceCopyService.instance;
  const {
    name = '',
    level = 1,
    camp = 0,
    type = 0,
    star = 1,
    cardId,
  } = service.getMonsterCfgByGroupId(id) ?? {};
  const { answer, treasure } = service.eventMap[id] ?? {};
  card.m_state.selectedIndex = state;
  card.m_cEvent.selectedIndex = answer ? QUESTION : treasure ? TREASURE : NOTHING;
  SetHeroFrameComponentStyle(card.m_hero, { defId: cardId, name, level, camp, type, star });
  const [guard] = service.monsters;
  if (state === CURRENT && guard) showLife(card.m_hp, guard);
}
