import type { RewardItem } from '../../../generated/protocol/Reward_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { common } from '../../config/common.ts';
import type { ItemEntry } from '../../config/parse.ts';
import type { Component, Ui } from '../../platform/ui/component.ts';
import type { Pic, RichText } from '../../platform/ui/elements.ts';
import { CardService } from '../../state/CardService.ts';
import { ItemService } from '../../state/ItemService.ts';
import { GlobalVas } from '../GlobalVas.ts';
import { sendNotification } from '../myFacade.ts';
import { NotificationIDs } from '../NotificationIDs.ts';
import { SoundManager } from '../SoundManager.ts';
import { showSingleInfoConfirm } from './confirms.ts';
import { getOwnedCount } from './items.ts';
import { setPortrait } from './portrait.ts';
import { getNumberStr, replaceStr, setTextLineStyle } from './text.ts';

const RES = 'ui://Res_Common/';
const text = (key: string) => common.getChineseCNByKey(key);

type ItemBox = Ui<'Comp_Frame_Item_Box'>;

/** Shows an item of the configuration or of the server. */
export function setItemIconUrl(box: ItemBox, item: Partial<ItemEntry & RewardItem>): void {
  setFrameItemBoxData(
    box,
    item.itemType || item.ItemType || 0,
    item.itemId || item.ItemId || 0,
    item.itemCount || item.ItemCount || 0,
  );
}

export function setFrameItemBoxData(
  box: ItemBox,
  itemType: number,
  itemId: number,
  itemCount: number,
  countText?: string,
): void {
  ItemService.instance.SetItemBoxComponent(box, { itemType, itemId, itemCount }, countText);
}

/** What a cost's widget shows, by the name of its first child. */
const COSTS: Record<string, { count(needed: string, owned: string): string; named?: true }> = {
  name1: { count: needed => needed },
  name2: { count: needed => needed, named: true },
  name3: { count: (needed, owned) => `${needed}/${owned}` },
};

/** Shows what something costs; a tap tells what that is. */
export function setCostItemInfo(widget: Component, cost: ItemEntry): void {}

/** What a tap on a cost's widget does. */
export function ShowCostTips(widget: Component): void {
  const cost = widget.data as ItemEntry | undefined;
  if (cost) showItemTips(cost.itemType, cost.itemId);
}

export function showItemTips(itemType: number, itemId: number): void {}

export function setAttrItem(row: Ui<'Comp_Attr'>, id: number, value: number, page = 0, kind = 1): void {}

export function setAttrSuitItem(
  row: Ui<'Comp_Attr_Suit'>,
  id: number,
  value: number,
  condition: string,
  page = 0,
): void {}

export function setAttrSuitItemWithSkill(row: Ui<'Comp_Attr_Suit'>, skill: string, page = 0): void {}

export function setFrameSkillData(
  frame: Ui<'Comp_Skill'>,
  skill: { name: string; level: number },
  showLevel = true,
): void {}

/** A hero by the rows that describe him, and by his id on the server when the player may own him. */
export interface HeroRef {
  Id?: string;
  DefId: number;
  StarDefId: number;
  LvDefId: number;
}

export function setFrameRoleRect(frame: Ui<'Comp_Hero_Rect'>, hero: HeroRef): void {}
/** Shows a hero or a monster. */
export function setFrameSetFightNew(frame: Ui<'Comp_Hero_Line_Up'>, hero: HeroRef): void {}
export function setFrameHero(frame: Ui<'Comp_Hero_Head'>, hero: HeroRef): void {}

export function SetUserInfoData(
  strip: Ui<'Comp_User'>,
  player: { level: number; name: string; vip: number; power: number | bigint },
  c2On = true,
  c1On = true,
): void {}

/** Marks the tab of the camp that is still to come. */
export function setCampTagStyle(item: { m_n6: Ui<'Comp_Camp_Tab'> }): void {}

/** Orders runes by their grade, the highest first. */
export function runeSort(a: { defId: number }, b: { defId: number }): number {
  const type = (rune: { defId: number }) => ConfigProxy.instance.getRuneDataById(rune.defId)?.type ?? 0;
  return type(b) - type(a);
}
