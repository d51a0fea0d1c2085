/** A star-up, as the star page and the hero hall show it, let the player change it and send it. */

import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQCARD_STAR_UP_C } from '../../net/requests/heroes.ts';
import { campSeal } from '../../parts/camps.ts';
import { drawHero, SetHeroNameColor, upright } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { chain } from '../../state/chain.ts';
import { canPay } from '../../state/items.ts';
import { isBelow } from '../../state/locks.ts';
import type { CampSlot, ComposePlan, FixedSlot } from '../../state/starUp.ts';

/** A place for material, by its kind and its number among those. */
export type PlanSlot = { index: number } & (
  | { type: 'fixed'; data: FixedSlot }
  | { type: 'same' | 'unsame'; data: CampSlot }
);

export const slotsOf = (plan: ComposePlan): PlanSlot[] => [
  ...plan.fixed.map((data, index) => ({ type: 'fixed' as const, data, index })),
  ...plan.same.map((data, index) => ({ type: 'same' as const, data, index })),
  ...plan.unsame.map((data, index) => ({ type: 'unsame' as const, data, index })),
];

export const givenFor = (plan: ComposePlan): string[] => slotsOf(plan).flatMap(({ data }) => data.ids);

/** The plan that the player has changed, as long as it is for this one and all whom it gives may still be given. */
export function keptPlan(wanted?: Pick<ComposePlan, 'id' | 'defId' | 'star'>): ComposePlan | undefined {
  const service = CardService.instance;
  const { cardComposeTempData: kept } = service;
  if (!kept || !wanted || kept.id !== wanted.id || kept.defId !== wanted.defId || kept.star !== wanted.star)
    return undefined;
  return givenFor(kept).every(id => service.isIdle(id)) ? kept : undefined;
}

/** Lets the player choose who is given. */
export function openSlot(plan: ComposePlan, slot: PlanSlot): void {
  CardService.instance.cardComposeTempData = plan;
  sendNotification(NotificationIDs.ID_OpenPanelRoleChoose, { type: 0, cardId: plan.id, compose: slot });
}

/** Someone who is wanted, and who need not exist. */
interface Wanted {
  name: string;
  camp: number;
  star: number;
  /** profession; none for anyone */
  type?: number;
  defId?: number;
}

/** Shows who is wanted in the common frame, without a level. */
export function drawWanted(frame: Ui<'Comp_Hero_Head'>, wanted: Wanted, level = ''): void {
  drawHero(upright(frame), wanted, level, 'single_deep');
  if (!wanted.defId) frame.face.url = '';
  SetHeroNameColor(frame.m_name, wanted.name, wanted.star - 1);
}

/** A hero of the table, with the stars that he is to have. */
export function heroWanted(defId: number, star: number): Wanted {
  const { name = '', camp = 0, type = 0 } = ConfigProxy.instance.getCardDataByID(defId) ?? {};
  return { name, camp, type, star, defId };
}

/** Whom a place takes. */
export function wantedFor({ type, data }: PlanSlot): Wanted {
  const { star } = data;
  if (type === 'fixed') return heroWanted(data.defId, star);
  const { camp } = data;
  return { name: `${star}星${textOf(`@camp_${camp}`)}${textOf('@Hero')}`, camp, star };
}

/** Shows a place for material: whom it takes, who is chosen, and how many of them. */
export function drawSlot(row: Ui<'Com_Role_Slot'>, slot: PlanSlot): void {
  const { ids, count } = slot.data;
  const wanted = wantedFor(slot);
  const defId = CardService.instance.cards[ids[0]]?.defId ?? wanted.defId;
  drawWanted(row.frame, { ...wanted, defId });
  row.seal.url = defId ? '' : campSeal(wanted.camp);
  drawCount(row, ids.length, count);
}

/** How many there are of how many; a place that lacks someone is pale. */
export function drawCount(row: Ui<'Com_Role_Slot'>, there: number, count: number): void {
  row.bar.max = count;
  row.bar.value = there;
  row.bar.dataset.title = `${there}/${count}`;
  row.el.toggleAttribute('data-lacks', there < count);
}

export const levelNeeded = (level: number) => `需要玩家等级达到${level}才能升星`;

/** Raises a hero to his next star, or says what is missing. */
export function sendStarUp(plan: ComposePlan): void {
  const hero = CardService.instance.getCardDataById(plan.id);
  const [, next] = chain('cardStar', hero?.starId ?? 0);
  if (next && isBelow(next.needPlayerLv))
    return TipManager.Instance.ShowFixTip(levelNeeded(next.needPlayerLv));
  if (!next || givenFor(plan).length < plan.needCount - 1)
    return showSingleInfoConfirm(textOf('@PlzSelectMaterialCard'));
  if (!canPay(next.itemCost, true)) return;
  const [own, camp, any] = [plan.fixed, plan.same, plan.unsame].map(slots => slots.flatMap(({ ids }) => ids));
  SQCARD_STAR_UP_C.SendInfo(plan.id, own, camp, any);
}

/** Who stands in a line-up can't be given away. The player is asked whether he shall leave it. */
export function isHeldByLineUp({ id, isFight }: CardData): boolean {
  if (isFight) showDoubleInfoConfirm(textOf('@RemoveLineUpNotice'), GlobalVas.Confirm_New_Type3, id);
  return isFight;
}
