import type { RewardItem } from '../../../generated/protocol/Reward_pb.ts';
import type { RuneInfo } from '../../../generated/protocol/Rune_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/common.ts';
import type { ItemEntry } from '../../config/parse.ts';
import type { Component, Ui } from '../../platform/ui/component.ts';
import type { Pic, RichText } from '../../platform/ui/elements.ts';
import { CardService } from '../../state/CardService.ts';
import { type BagEntry, ItemService } from '../../state/ItemService.ts';
import { grade, RES } from '../../state/itemBox.ts';
import { GlobalVas } from '../GlobalVas.ts';
import { sendNotification } from '../myFacade.ts';
import { NotificationIDs } from '../NotificationIDs.ts';
import { playSound } from '../SoundManager.ts';
import { showSingleInfoConfirm } from './confirms.ts';
import { getOwnedCount } from './items.ts';
import { setPortrait } from './portrait.ts';
import { getNumberStr, replaceStr, setTextLineStyle } from './text.ts';

type ItemBox = Ui<'Comp_Frame_Item_Box'>;

/** Shows an item as the tables write it or as the server sends it. */
export function setItemIconUrl(box: ItemBox, item: Partial<BagEntry & RewardItem>): void {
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
  itemId: number | string,
  itemCount: number,
  countText?: string,
): void {
  ItemService.instance.SetItemBoxComponent(box, { itemType, itemId, itemCount }, countText);
}

/** Shows what something costs on a `Comp_Cost` or its kin, in green when the player has it. A tap says what it is. */
export function setCostItemInfo(widget: Component, cost: ItemEntry): void {
  const owned = getOwnedCount(cost);
  if (owned === undefined) return console.error('该消耗类型没有逻辑', cost);
  const price = getNumberStr(cost.itemCount, 2);
  const colored = `[color=#${owned >= cost.itemCount ? '66FF66' : 'FF6600'}]${price}[/color]`;
  const counts: Record<string, string> = {
    name1: colored,
    name2: price,
    name3: `${colored}/${getNumberStr(owned, 2)}`,
  };
  const kind = widget.el.firstElementChild?.getAttribute('name') ?? '';
  if (!counts[kind]) return console.error('没有改组件逻辑', kind);

  const count = widget.child<RichText>('lab_count');
  const icon = widget.child<Pic>('loader_icon');
  const name = widget.child('lab_name');
  if (count) count.text = counts[kind];
  if (icon) icon.url = `${RES}item${cost.itemId}`;
  if (name && kind === 'name2') name.textContent = ItemService.instance.GetItemIDName(cost.itemId) ?? '';
  widget.data = cost;
  widget.onclick = () => ShowCostTips(widget);
}

/** Says what the item is that a component has as its data. */
export function ShowCostTips({ data }: Component): void {
  const cost = data as ItemEntry | undefined;
  if (cost) showItemTips(cost.itemType, cost.itemId);
}

/** Opens the window that explains an item; bloodline equipment has none. */
export function showItemTips(type: number, id: number): void {
  const { ID_OpenPanelInfoItem, ID_OpenPanelInfoEquip, ID_OpenPanelInfoRune } = NotificationIDs;
  const windows: Record<number, [string, unknown]> = {
    [GlobalVas.ItemType_1]: [ID_OpenPanelInfoItem, [type, id]],
    [GlobalVas.ItemType_2]: [ID_OpenPanelInfoItem, [type, id]],
    [GlobalVas.ItemType_3]: [ID_OpenPanelInfoEquip, id],
    [GlobalVas.ItemType_4]: [ID_OpenPanelInfoItem, [type, id]],
    // 0: by its row, not by the id of one that the player holds
    [GlobalVas.ItemType_5]: [ID_OpenPanelInfoRune, [0, id]],
    [GlobalVas.ItemType_6]: [ID_OpenPanelInfoItem, [type, id]],
  };
  if (!windows[type]) return;
  playSound('button');
  sendNotification(...windows[type]);
}

/** the attributes from here on are rates */
const LAST_PLAIN_ATTRIBUTE = 210;

/** Shows an attribute; a kind other than 1 gives its value in tenths of a percent. */
export function setAttrItem(row: Ui<'Comp_Attr'>, id: number, value: number, page = 0, kind = 1): void {
  const plain = kind === 1 && id <= LAST_PLAIN_ATTRIBUTE;
  row.m_c1.selectedIndex = page;
  row.m_loader_icon.url = `${RES}Attr${id}`;
  row.m_lab_name.textContent = textOf(`@Attr_${id}`);
  row.m_lab_value.textContent = plain ? String(value) : `${kind === 1 ? value : value / 10}%`;
}

/** Shows an attribute that a set gives, and on which condition. */
export function setAttrSuitItem(
  row: Ui<'Comp_Attr_Suit'>,
  id: number,
  value: number,
  condition: string,
  page = 0,
): void {
  row.m_c1.selectedIndex = page;
  row.m_type.selectedIndex = 0;
  row.m_icon.url = `${RES}Attr${id}`;
  row.m_lab_property.textContent = `${textOf(`@Attr_${id}`)}：${value}%`;
  row.m_lab.textContent = condition;
}

export function setAttrSuitItemWithSkill(row: Ui<'Comp_Attr_Suit'>, skill: string, page = 0): void {
  row.m_c1.selectedIndex = page;
  row.m_type.selectedIndex = 1;
  row.m_labSkill.textContent = skill;
}

export function setFrameSkillData(
  frame: Ui<'Comp_Skill'>,
  skill: { name: string; level: number },
  showLevel = true,
): void {
  frame.m_icon.grayed = false;
  frame.m_lab_name.textContent = setTextLineStyle(skill.name) ?? '';
  frame.m_lab_level.textContent = replaceStr(textOf('@LevelInfo'), skill.level);
  frame.m_lab_level.hidden = !showLevel;
}

/** A hero by the rows that describe him, and by his id on the server, which tells more when the player owns him. */
export interface HeroRef {
  Id?: string;
  DefId: number;
  StarDefId: number;
  LvDefId: number;
}

/** How a kind of hero frame differs from the others in what they all show. */
interface HeroFrame {
  camp: string;
  level(level: number): string;
  /** the row of one who is not the player's */
  row(id: number): { name: string; type: number; camp: number } | undefined;
  /** the colour of a level: his own, or one lent by a resonance cell */
  colors?: [own: string, lent: string];
}
const { getCardDataByID, getmonsterNewData } = ConfigProxy.instance;
const HEAD: HeroFrame = {
  camp: 'roleCamp_single_deep_',
  level: level => `Lv.${level}`,
  row: getCardDataByID,
};
const RECT: HeroFrame = { ...HEAD, camp: 'roleCamp_rect_', colors: ['#FFFFFF', '#01811A'] };
const LINE_UP: HeroFrame = {
  ...HEAD,
  level: level => replaceStr(textOf('@LevelInfo'), level),
  row: getmonsterNewData,
  colors: ['#000000', '#0099FF'],
};

interface HeroParts {
  face: HTMLElement;
  weapon: Pic;
  camp: Pic;
  level: HTMLElement;
  stars: Ui<'Comp_Hero_Star'>;
}

/** Shows what all hero frames have in common; answers what they show each in their way. */
function setHero(kind: HeroFrame, parts: HeroParts, { Id, DefId, StarDefId, LvDefId }: HeroRef) {
  const config = ConfigProxy.instance;
  const owned = Id ? CardService.instance.getCardDataById(Id) : undefined;
  const { name = '', type = 0, camp = 0 } = owned ?? kind.row(DefId) ?? {};
  const star = owned?.star ?? config.getCardStarDataByStarId(StarDefId)?.star ?? 1;
  const lent = owned?.resonancelevel ?? 0;
  const level = lent || (owned?.level ?? config.getCardLvDataByLvId(LvDefId)?.lv ?? 1);

  parts.camp.url = `${RES}${kind.camp}${camp}`;
  parts.level.textContent = kind.level(level);
  if (owned && kind.colors) parts.level.style.color = kind.colors[lent ? 1 : 0];
  parts.stars.m_c1.selectedIndex = grade(star - 1);
  parts.stars.m_lab_star.textContent = String(star);
  setPortrait(parts, name, type);
  return { name, type, star };
}

export function setFrameRoleRect(frame: Ui<'Comp_Hero_Rect'>, hero: HeroRef): void {
  const { face, weapon, m_loader_camp: camp, m_lab_level: level, m_comp_star: stars } = frame;
  const { name, type } = setHero(RECT, { face, weapon, camp, level, stars }, hero);
  frame.m_lab_name.textContent = name;
  frame.m_lab_profession.textContent = textOf(`@profession_${type}`);
}

/** Shows an own hero or a monster. */
export function setFrameSetFightNew(frame: Ui<'Comp_Hero_Line_Up'>, hero: HeroRef): void {
  const { face, weapon, m_zhongzu_2: camp, m_lv: level, m_star: stars } = frame;
  const { name, type, star } = setHero(LINE_UP, { face, weapon, camp, level, stars }, hero);
  frame.m_name.textContent = name;
  frame.m_zhiye_2.url = `${RES}zhiye_${type}`;
  frame.m_Pinzhi.selectedIndex = grade(star - 1);
}

export function setFrameHero(frame: Ui<'Comp_Hero_Head'>, hero: HeroRef): void {
  const { face, weapon, m_zhongzu_2: camp, m_lv: level, m_star: stars } = frame;
  const { name, type, star } = setHero(HEAD, { face, weapon, camp, level, stars }, hero);
  CardService.instance.SetHeroNameColor(frame.m_name, name, 1);
  frame.m_zhiye_2.url = `${RES}zhiye_${type}`;
  frame.m_BG.url = `${RES}Hero_BG_${grade(star - 1)}`;
}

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

/** Marks the tab of the camp that is still to come, which can't be chosen. */
export function setCampTagStyle({ m_n6: tab }: { m_n6: Ui<'Comp_Camp_Tab'> }): void {
  tab.m_button.selectedIndex = 2;
  tab.onclick = tap => {
    tap.stopPropagation();
    showSingleInfoConfirm(textOf('@InMakingPlzWait'));
  };
}

/** Runes of the highest grade first. */
export function runeSort(a: Pick<RuneInfo, 'defId'>, b: Pick<RuneInfo, 'defId'>): number {
  const grade = ({ defId }: typeof a) => ConfigProxy.instance.getRuneDataById(defId)?.type ?? 0;
  return grade(b) - grade(a);
}
