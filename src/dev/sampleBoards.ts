/** The shared components with something in them, side by side, for `looks.ts`. Not part of the client. */
import { create as message } from '@bufbuild/protobuf';
import { HPPlayerMineDataSchema, MineFightInfoSchema } from '../../generated/protocol/MineFight_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { rowsOf } from '../config/store.ts';
import { showPrice } from '../parts/costs.ts';
import { GlobalUtils } from '../parts/GlobalUtils.ts';
import { type Goal, showChests, showGoal } from '../parts/goals.ts';
import { lookOf, RES } from '../parts/itemBox.ts';
import { leftText, type Pack, showPack } from '../parts/packs.ts';
import { portraitOf } from '../parts/portrait.ts';
import { resources } from '../platform/resources.ts';
import { stage } from '../platform/stage.ts';
import { addPackage, type Component, create, type LayoutName, type Ui } from '../platform/ui/component.ts';
import { Countdown, type Pic } from '../platform/ui/elements.ts';
import type { List } from '../platform/ui/list.ts';
import type { Transition } from '../platform/ui/transition.ts';
import { pages } from '../screens/main/pages.ts';
import { loadPackage } from '../shell/loadPackage.ts';
import { activityTabsOf, WELFARE } from '../state/activities.ts';
import { CaptureService } from '../state/CaptureService.ts';
import { CardData } from '../state/CardData.ts';
import { EquipService } from '../state/EquipService.ts';
import { held } from '../state/held.ts';
import { CLAIMABLE, CLAIMED, OPEN } from '../state/tasks.ts';
import { ConvertSecondsCN } from '../state/time.ts';

/**
 * The lent level ends up in resonancelevel on the card that withHeroes makes. heroRef does not
 * pass it on, so a component can learn of it only through that card.
 */
type Hero = [defId: number, star: number, level: number, lentLevel?: number];
/**
 * The boards cut this list by position: the first ten, the first six, and all from index 9 on. The
 * ids must differ, since each is also a key in held.cards.
 */
const HEROES: Hero[] = [
  [20503, 6, 100],
  [20504, 5, 92],
  [20502, 9, 90],
  [10501, 5, 60, 88],
  [10401, 4, 86],
  [10502, 7, 85],
  [30501, 13, 80],
  [30502, 5, 78],
  [40501, 6, 40, 75],
  [40502, 5, 72],
  [10503, 5, 66],
  [50501, 5, 60],
  [10302, 3, 54],
  [20401, 4, 52],
  [10101, 1, 8],
];
/**
 * The star id is the hero's id with two digits for the star behind it: 20503 with star 6 gives
 * 2050306, and 30501 with star 13 gives 3050113. A star of 100 or more would run into the hero's
 * part.
 */
const heroRef = ([DefId, star, LvDefId]: Hero) => ({
  Id: String(DefId),
  DefId,
  StarDefId: DefId * 100 + star,
  LvDefId,
});

/** The heroes above as the player's own, while a board is filled. */
function withHeroes(fill: () => void): void {
  // Heroes without a lent level get 0.
  for (const [defId, star, level, resonancelevel = 0] of HEROES) {
    // Name, camp and type come from the config, so each id in HEROES must exist there.
    const { name, camp, type } = ConfigProxy.instance.getCardDataByID(defId)!;
    // Filed under the hero's defId, the same number that heroRef gives as Id. Fields not named
    // here keep what a new CardData has.
    held.cards[defId] = Object.assign(new CardData(), { name, camp, type, star, level, resonancelevel });
  }
  // Not awaited: the sample cards are there only while fill runs without a pause. An asynchronous
  // fill loses them at its first await, so it must not count on them later.
  fill();
  // The keys are deleted, not set back to what was there before.
  for (const [defId] of HEROES) delete held.cards[defId];
}

/**
 * The order is that of the arguments setFrameItemBoxData takes after the box, so a row can be
 * spread into the call.
 */
type Item = [type: number, id: number, count: number, countText?: string];
/**
 * Used by several boards, so order and length matter: common_pop takes index 4, whose count of 12
 * matches the number in its input, common_goals cuts runs of three, and common_shop makes one card
 * of each. The two rows with a count of 0 carry a text of their own.
 */
const ITEMS: Item[] = [
  [10000, 1001, 12880],
  [10000, 1002, 3562500],
  [10000, 1014, 120000000],
  [30000, 20004, 52],
  [30000, 20005, 12],
  [30000, 20031, 7],
  [30000, 20022, 1],
  [30000, 101, 208],
  [30000, 120503, 0, '30/50'],
  [30000, 110501, 0, '8/50'],
  [60000, 20502, 1],
  [70000, 1, 1],
];

const item = (box: Ui<'Comp_Frame_Item_Box'>, data: Item) => GlobalUtils.setFrameItemBoxData(box, ...data);

/**
 * The first stands for the player in the top bar; the list of users on the heroes board leaves him
 * out for that reason.
 */
const USERS = [
  { name: '云长再世', level: 88, vip: 12, power: 1286000 },
  { name: '江东小霸王孙策', level: 120, vip: 3, power: 986513 },
  { name: '曹孟德', level: 7, vip: 0, power: 8650 },
];

function head(card: Ui<'Comp_Hero_Head'>, hero: Hero, i: number): void {
  GlobalUtils.setFrameHero(card, heroRef(hero));
  // Goes by the place in the list, not by the hero: where the heroes are repeated, only the first
  // two cards get page 1.
  card.m_c1.selectedIndex = i < 2 ? 1 : 0;
}

/**
 * Twelve names fill four rows of the three-column board below.
 */
const PORTRAITS = [
  '关羽',
  '貂蝉',
  '蚩尤',
  '凌统',
  '孙尚香',
  '贾诩',
  '君',
  '姬',
  '谋',
  '刑天',
  '黄月英',
  '张角',
];

/**
 * Fills the bars at the top and bottom of a page, for the two boards that show them. The page
 * given is the tab chosen in the lower bar.
 */
function bars(top: Ui<'Com_Comp_User_Info_Bar'>, nav: Ui<'Com_Comp_Toggle_Main_Page'>, page: number): void {
  GlobalUtils.SetUserInfoData(top.m_comp_user_data, USERS[0], false);
  // Written by hand to agree with the first user: 1286000 divided by 10000 is 128.60, and 万 means
  // ten thousand.
  top.m_lab_power.textContent = '128.60万';
  top.m_comp_exp_progress.value = 63;
  const money = [top.m_comp_currency_1, top.m_comp_currency_2, top.m_comp_currency_3];
  // Each row goes to the currency slot at the same position, so there may be no more rows than
  // slots.
  for (const [i, [id, count]] of [
    [1001, '1.28万'],
    [1002, '356.25万'],
    [1014, '2.35亿'],
  ].entries()) {
    money[i].m_loader_icon.url = `${RES}item${id}`;
    // The mixed tuples make count a string or a number for TypeScript, hence the String call; at
    // run time it is a string already.
    money[i].m_lab_count.textContent = String(count);
  }
  top.m_comp_currency_2.m_red.hidden = false;
  nav.m_comp_exp_progress.value = 63;
  nav.m_listBtns.fill(pages, (tab, { icon, title }, i) => {
    tab.icon.url = `${RES}${icon}`;
    tab.title.textContent = title;
    // Pages from the seventh on are switched to page 1. The unlock text below is written on all
    // tabs, whichever page they show.
    tab.m_c1.selectedIndex = i > 5 ? 1 : 0;
    tab.m_lab_unlock.textContent = '18级解锁';
    // Red marks stay on the third and fourth tabs only.
    tab.m_red.hidden = i !== 3 && i !== 2;
  });
  nav.m_listBtns.selectedIndex = page;
}

/** Shows a layout on top of everything; the next board replaces it. */
function board(templates: string, fill: (child: <T>(name: string) => T) => void): () => Promise<void> {
  // Only a function is made here; loading, registering and drawing wait until the look is called,
  // so listing many boards costs next to nothing.
  return async () => {
    // The shared packages must be in before create runs, as the boards' markup refers to their
    // components. The picture is fetched here for all boards, though only common_bars shows it.
    await loadPackage('Res_Common');
    await loadPackage('Comp_Common');
    await resources.load('maincityback');
    addPackage(templates, templates);
    // The first id that starts with Board_ is the one created. A board's own template must
    // therefore stand before the templates of its rows, as Board_Heroes does before
    // Board_User_Row.
    const id = templates.match(/id="(Board_\w+)"/)![1];
    const ui = create(id as LayoutName) as Component;
    ui.el.id = 'board';
    ui.el.style.zIndex = '9';
    // Attached before it is filled, since some fills need laid-out elements: setting scrollTop, as
    // common_controls does, has no effect on an element outside the page.
    stage.el.append(ui.el);
    // The names asked for in a fill must match the name attributes in that board's markup; the
    // exclamation mark only quiets the type checker.
    withHeroes(() => fill(name => ui.child(name)!));
  };
}

/**
 * Each key becomes the name of a look when login.ts spreads this record. In the markup data-com
 * puts a component in place and data-row names the layout for a list's rows. The type arguments
 * given to child repeat those names but are not checked against them, so change both together.
 */
export const boards: Record<string, () => Promise<void>> = {
  common_items: board(
    `<template id="Board_Items"><section class="full page" style="padding-block: 30px">
      <div class="pop" style="position: relative; width: auto; max-height: none; flex: 1">
        <div data-com="Comp_Frame" data-title="背包"></div>
        <ul name="tabs" class="tabs" data-row="Comp_Tab"></ul>
        <ul name="list" class="grid" style="--columns: 6" data-row="Comp_Frame_Item_Box"></ul>
        <ul name="worn" class="grid" style="--columns: 6" data-row="Comp_Frame_Item_Box"></ul>
        <div style="display: flex; gap: 20px">
          <div name="cost1" data-com="Comp_Cost"></div>
          <div name="cost2" data-com="Comp_Cost_Name"></div>
          <div name="cost3" data-com="Comp_Cost_Owned"></div>
        </div>
        <h2>基础属性</h2>
        <div class="well" style="display: grid; grid-template-columns: 1fr 1fr; gap: 0 40px">
          <ul name="attrs" data-row="Comp_Attr"></ul>
          <div><ul name="attrs2" data-row="Comp_Attr"></ul><ul name="suits" data-row="Comp_Attr_Suit"></ul></div>
        </div>
                <ul name="skills" data-row="Comp_Skill" style="display: flex; justify-content: space-between"></ul>
        <footer class="actions"><button class="btn">一键合成</button><button class="btn primary" data-red>使 用</button></footer>
      </div>
    </section></template>`,
    child => {
      child<List<Ui<'Comp_Tab'>>>('tabs').fill(['道具', '装备', '碎片', '珍宝', '血脉'], (tab, title, i) => {
        tab.title.textContent = title;
        // A remainder of 1 marks the second and fifth tabs.
        tab.m_cRed.selectedIndex = i % 3 === 1 ? 1 : 0;
      });
      child<List<Ui<'Comp_Tab'>>>('tabs').selectedIndex = 0;
      child<List<Ui<'Comp_Frame_Item_Box'>>>('list').fill(ITEMS, (box, data, i) => {
        item(box, data);
        // Only the sixth box gets the mark, and the boolean argument removes it from all others.
        box.el.toggleAttribute('data-red', i === 5);
      });
      child<List>('list').selectedIndex = 0;
      // These go through the equipment config rather than the item path, so each id must be one
      // that GetConfig knows.
      child<List<Ui<'Comp_Frame_Item_Box'>>>('worn').fill([40101, 40204, 40307, 40412, 40117], (box, id) =>
        GlobalUtils.setEquipFrame(box, EquipService.instance.GetConfig(id)!),
      );
      // Three layouts for a cost, with an amount of nothing, a small one and a large one. The
      // const assertion keeps the amounts typed as numbers; without it they would mix with the
      // names.
      for (const [name, itemType, itemId, itemCount] of [
        ['cost1', 10000, 1002, 0],
        ['cost2', 30000, 20004, 10],
        ['cost3', 10000, 1001, 2000000],
      ] as const)
        GlobalUtils.setCostItemInfo(child(name), { itemType, itemId, itemCount });
      // Rows may leave out page and kind: spreading a shorter row passes fewer arguments, so
      // setAttrItem falls back on its own defaults. Only the last row gives both.
      const attrs: [id: number, value: number, page?: number, kind?: number][] = [
        [201, 12860],
        [202, 986000],
        [203, 8640],
        [217, 125, 0, 2],
      ];
      child<List<Ui<'Comp_Attr'>>>('attrs').fill(attrs, (row, attr) => GlobalUtils.setAttrItem(row, ...attr));
      child<List<Ui<'Comp_Attr'>>>('attrs2').fill([213, 219], (row, id) =>
        GlobalUtils.setAttrItem(row, id, 15, 2),
      );
      // One row that is on, with 2 in its text, and one that is off, with 4, so both states of a
      // set bonus stand side by side.
      child<List<Ui<'Comp_Attr_Suit'>>>('suits').fill([1, 0], (row, on) =>
        GlobalUtils.setAttrSuitItem(row, 202, 10, `(${on ? 2 : 4}件激活)`, on),
      );
      child<List<Ui<'Comp_Skill'>>>('skills').fill(
        ['青龙偃月', '武圣', '单刀赴', '水淹七军', '过五关斩六将'],
        (skill, name, i) => {
          // Levels fall from 12 to 8 across the five skills.
          GlobalUtils.setFrameSkillData(skill, { name, level: 12 - i });
          // The last skill is greyed, to be seen beside coloured ones.
          skill.m_icon.grayed = i === 4;
        },
      );
    },
  ),
  common_heroes: board(
    `<template id="Board_Heroes"><section class="full page" style="padding-block: 24px">
      <ul name="camps" class="actions" data-row="Comp_Camp_Tab"></ul>
      <ul name="list" class="grid" data-row="Comp_Hero_Head"></ul>
      <ul name="lineUp" class="grid" style="--columns: 6" data-row="Comp_Hero_Line_Up"></ul>
      <ul name="wide" class="grid" style="--columns: 3" data-row="Comp_Hero_Rect"></ul>
      <div class="grid" style="--columns: 6; grid-auto-rows: 90px"><i class="slot"></i><i class="slot"></i><i class="slot shut"></i></div>
      <ul name="users" class="list" data-row="Board_User_Row"></ul>
    </section></template>
    <template id="Board_User_Row"><li class="row"><div name="user" data-com="Comp_User" style="flex: 1"></div><button class="btn small">详情</button><button class="btn small primary">挑战</button></li></template>`,
    child => {
      const camps = child<List<Ui<'Comp_Camp_Tab'>>>('camps');
      // The tabs need a handler, but nothing on the board depends on the camp, so it does nothing.
      GlobalUtils.fillCamps(camps, () => {});
      camps.selectedIndex = 2;
      child<List<Ui<'Comp_Hero_Head'>>>('list').fill(HEROES.slice(0, 10), head);
      // Index 9 to the end leaves six heroes, one full row of the six columns. The tenth hero is
      // also the last in the list above.
      child<List<Ui<'Comp_Hero_Line_Up'>>>('lineUp').fill(HEROES.slice(9), (card, hero) =>
        GlobalUtils.setFrameSetFightNew(card, heroRef(hero)),
      );
      child<List<Ui<'Comp_Hero_Line_Up'>>>('lineUp').selectedIndex = 1;
      // Six heroes make two rows of three, and the last of them shows the other page of m_c1.
      child<List<Ui<'Comp_Hero_Rect'>>>('wide').fill(HEROES.slice(0, 6), (card, hero, i) => {
        GlobalUtils.setFrameRoleRect(card, heroRef(hero));
        card.m_c1.selectedIndex = i === 5 ? 1 : 0;
      });
      // The row's layout is defined by this board, so its type is written out here: a component
      // with a named child, user.
      child<List<Component & { user: Ui<'Comp_User'> }>>('users').fill(USERS.slice(1), (row, user) =>
        GlobalUtils.SetUserInfoData(row.user, user),
      );
    },
  ),
  /** The whole cast, as small as it ever shows. */
  common_cast: board(
    `<template id="Board_Cast"><section class="full page" style="padding: 12px 10px">
      <ul name="list" class="grid" style="--columns: 9; gap: 8px 6px" data-row="Comp_Frame_Item_Box"></ul>
    </section></template>`,
    child =>
      child<List<Ui<'Comp_Frame_Item_Box'>>>('list').fill(rowsOf('card'), (box, { id }) =>
        GlobalUtils.setFrameItemBoxData(box, 60000, id, 1),
      ),
  ),
  /** … and as large as in a window of one hero. */
  common_portraits: board(
    `<template id="Board_Portraits"><section class="full page" style="padding: 12px 10px">
      <ul name="list" class="grid" style="--columns: 3; gap: 10px" data-row="Board_Portrait"></ul>
    </section></template>
    <template id="Board_Portrait"><li style="height: 318px; background: #6d5540"><ui-pic name="face" style="width: 100%; height: 100%"></ui-pic></li></template>`,
    child =>
      child<List<Component & { face: Pic }>>('list').fill(PORTRAITS, ({ face }, name) => {
        // The face is a bare picture in this board's own row, so it takes the url directly, with
        // no setter in between.
        face.url = portraitOf(name, 'large');
      }),
  ),
  common_controls: board(
    `<template id="Board_Controls"><section class="full page" style="padding: 30px 30px; gap: 18px">
      <nav class="tabs"><button data-selected>世界</button><button data-red>军团</button><button>私聊</button><button>系统</button></nav>
      <div style="display: flex; gap: 18px; align-items: center">
        <button class="btn">取消</button><button class="btn primary">确定</button><button class="btn small" disabled>已领</button><button class="btn small">领取</button>
      </div>
      <div style="display: flex; gap: 30px">
        <label><input type="checkbox" checked />幸运重铸</label><label><input type="checkbox" />只看未满</label>
        <label><input type="radio" name="r" checked />单个</label><label><input type="radio" name="r" />万个</label>
      </div>
      <div class="count"><button class="btn less">−</button><input value="128" inputmode="numeric" /><button class="btn more">+</button></div>
      <input type="range" value="40" />
      <div style="display: flex; gap: 16px"><input placeholder="请输入玩家名称" style="flex: 1; min-width: 0" /><select><option>万</option></select></div>
      <ui-bar value="63"></ui-bar><ui-bar class="hp" value="72600" max="98000"></ui-bar><ui-bar class="blue" value="100" title-text="已满级"></ui-bar>
      <nav class="actions">
        <button class="icon" data-red><ui-pic src="ui://Res_Common/btn_task"></ui-pic>任务</button><button class="icon"><ui-pic src="ui://Res_Common/btn_rank"></ui-pic>排行</button>
        <button class="icon"><ui-pic src="ui://Res_Common/btn_friend"></ui-pic>好友</button><button class="icon"><ui-pic src="ui://Res_Common/btn_mail"></ui-pic>邮件</button>
        <button class="icon"><ui-pic src="ui://Res_Common/btn_help"></ui-pic>帮助</button><button class="close" aria-label="关闭"></button>
      </nav>
      <div style="display: flex; gap: 20px; flex: 1; min-height: 0">
        <div class="panel" style="flex: 1; display: flex; flex-direction: column"><span class="sign" style="padding: 6px 40px; font: 32px var(--brush); text-align: center">武将殿</span><ul name="rows" class="list scroll" data-row="Board_Row"></ul></div>
        <div class="well empty"><ui-pic src="ui://Res_Common/btn_mail"></ui-pic>驿马未至，暂无来信</div>
      </div>
    </section></template>
    <template id="Board_Row"><li class="row"><div style="flex: 1"><b name="title"></b><br /><small name="text"></small></div></li></template>`,
    child => {
      child<List<Component & Record<'title' | 'text', HTMLElement>>>('rows').fill(
        USERS.concat(USERS),
        (row, { name }) => {
          row.title.textContent = name;
          row.text.textContent = '3分钟前 挑战了你';
        },
      );
      child<List>('rows').selectedIndex = 1;
      // Six rows have to be taller than the box for this to show: a browser cuts scrollTop down to
      // what can be scrolled. It keeps the list partly scrolled, with a row cut off at the top.
      child<List>('rows').el.scrollTop = 60;
    },
  ),
  common_cities: board(
    `<template id="Board_Cities"><section class="full page" style="padding-block: 30px">
      <ul name="list" class="list" data-row="Comp_City"></ul>
    </section></template>`,
    child => {
      // The rows take their numbers from this shared service, so the sample data is written into
      // it and cleared again at the end.
      const war = CaptureService.instance;
      // One size for each city shown, by position. Every second city is shown, so eight sizes
      // cover sixteen configured cities.
      const crowds = [46, 12, 18, 21, 16, 9, 15, 7];
      const guilds = ['', '蜀汉义军', '江东子弟', ''];
      const cities = war.GetAllCityConfig().filter((_, i) => i % 2 === 0);
      for (const [i, { id }] of cities.entries()) {
        // The four entries repeat, so the sixth city shown gets the same guild as the second. A
        // city without a guild name gets guild id 0.
        const belongGuildName = guilds[i % guilds.length];
        const guild = { belongGuildId: belongGuildName ? 1 : 0, belongGuildName };
        war.citysData[id] = message(MineFightInfoSchema, { id, playerSize: crowds[i], ...guild });
      }
      // Makes the third city shown the player's own; the question mark covers a config with fewer.
      war.userData = message(HPPlayerMineDataSchema, { ingMineId: cities[2]?.id });
      child<List<Ui<'Comp_City'>>>('list').fill(cities, (row, city) =>
        GlobalUtils.SetCityInfoComponentStyle(row, city),
      );
      // Has to stay after the fill, which needs the data above. It also keeps the sample from
      // lingering in a service that the real screens use.
      war.onClearData();
    },
  ),
  common_page: board(
    `<template id="Board_Page"><div class="full">
      <section class="full page">
        <div name="frame" data-com="Comp_Frame" data-title="武将"></div>
        <ul name="camps" class="tabs" data-row="Comp_Tab"></ul>
        <ul name="list" class="grid scroll" data-row="Comp_Hero_Head" data-virtual></ul>
        <footer class="actions"><button class="btn">图鉴</button><button class="btn primary" data-red>布阵</button></footer>
      </section>
      <div name="top" data-com="Com_Comp_User_Info_Bar"></div>
      <div name="nav" data-com="Com_Comp_Toggle_Main_Page"></div>
    </div></template>`,
    child => {
      child<List<Ui<'Comp_Tab'>>>('camps').fill(['全部', '魏', '蜀', '吴', '群', '魔'], (tab, title) => {
        tab.title.textContent = title;
      });
      child<List>('camps').selectedIndex = 0;
      // Three times the fifteen heroes makes 45 cards, enough to give the virtual list something
      // to scroll.
      child<List<Ui<'Comp_Hero_Head'>>>('list').fill([...HEROES, ...HEROES, ...HEROES], (card, hero, i) => {
        head(card, hero, i);
        // Set or removed on each call, so an element that the list uses again for another card
        // does not keep the mark.
        card.el.toggleAttribute('data-red', i === 2);
      });
      child<List>('list').selectedIndex = 5;
      // Page 1 is the second tab below, while common_bars uses the first.
      bars(child('top'), child('nav'), 1);
    },
  ),
  common_pop: board(
    `<template id="Board_Pop"><div class="full"><div class="full mask" style="background: #0009"></div>
      <section class="pop">
        <div name="frame" data-com="Comp_Frame" data-title="使用"></div>
        <div name="item" data-com="Comp_Frame_Item_Box" style="align-self: center; --width: 140px"></div>
        <p style="text-align: center">点击数字框可输入文字</p>
        <div class="count"><button class="btn">−</button><input value="12" inputmode="numeric" /><button class="btn">+</button></div>
        <footer class="actions"><button class="btn">取消</button><button class="btn primary">使 用</button></footer>
      </section>
    </div></template>`,
    child => item(child('item'), ITEMS[4]),
  ),
  /** Goals and what they pay: tasks, milestones, activity points. */
  common_goals: board(
    `<template id="Board_Goals"><div class="full"><div class="full mask" style="background: #0009"></div>
      <section class="pop">
        <div data-com="Comp_Frame" data-title="任务"></div>
        <ul name="tabs" class="tabs" data-row="Comp_Tab"></ul>
        <div class="sheet">
          <div name="chests" data-com="Comp_Chests"></div>
          <p style="color: var(--faint)">刷新倒计时：<ui-time name="time"></ui-time></p>
          <ul name="goals" class="list scroll" data-row="Comp_Goal"></ul>
        </div>
      </section>
    </div></template>`,
    child => {
      child<List<Ui<'Comp_Tab'>>>('tabs').fill(['每日', '每周', '成就'], (tab, title) => {
        tab.title.textContent = title;
      });
      child<List>('tabs').selectedIndex = 0;
      // The states fit the score of 65 passed below: the chests stand at 20, 40, 60, 80 and 100
      // points, so the first three are reached, two of them already emptied, and the last two are
      // still open.
      const chests = [CLAIMED, CLAIMED, CLAIMABLE, OPEN, OPEN] as const;
      showChests(
        child('chests'),
        65,
        chests.map((state, i) => ({ points: 20 * (i + 1), state })),
        () => {},
      );
      // Counted from now, so the clock starts at the same time whenever the board opens: 45296
      // seconds are 12 hours, 34 minutes and 56 seconds.
      child<Countdown>('time').until = Countdown.now() + 45_296;
      // The state is given, not worked out from the numbers, so keep them in step: the claimable
      // and claimed goals have value equal to max, the open ones fall short.
      const goals: [title: string, value: number, max: number, Goal['state']][] = [
        ['通关主线副本3次', 3, 3, CLAIMABLE],
        ['在竞技场挑战其他玩家5次', 2, 5, OPEN],
        ['升级任意武将10次', 4, 10, OPEN],
        ['领取挂机奖励', 1, 1, CLAIMED],
      ];
      child<List<Ui<'Comp_Goal'>>>('goals').fill(goals, (row, [title, value, max, state], i) => {
        // A sliding run of three items: goal 0 gets items 0 to 2, goal 3 gets 3 to 5. Type and id
        // are kept, and the count is set to 20 for all.
        const rewards = ITEMS.slice(i, i + 3).map(([itemType, itemId]) => ({
          itemType,
          itemId,
          itemCount: 20,
        }));
        // The progress is written into the title as well as passed in numbers, as in
        // 通关主线副本3次(3/3).
        showGoal(row, { title: `${title}(${value}/${max})`, value, max, rewards, state }, () => {});
      });
    },
  ),
  common_shop: board(
    `<template id="Board_Shop"><div class="full ui-root"><section class="full page">
      <div data-com="Comp_Frame" data-title="集市" data-help="HelpRune"></div>
      <ul name="tabs" class="tabs many" data-row="Comp_Tab"></ul>
      <ul name="goods" class="grid scroll" style="--columns: 3" data-row="Comp_Goods"></ul>
    </section><div data-com="Com_Com_btn_LiaoTian"></div></div></template>`,
    child => {
      const shops = ['杂货', '军团', '竞技', '珍宝', '斗魂', '荣誉', '兑换'];
      child<List<Ui<'Comp_Tab'>>>('tabs').fill(shops, (tab, title, i) => {
        tab.title.textContent = title;
        tab.m_cRed.selectedIndex = i === 2 ? 1 : 0;
      });
      child<List>('tabs').selectedIndex = 0;
      child<List<Ui<'Comp_Goods'>>>('goods').fill(ITEMS, (card, data, i) => {
        item(card.item, data);
        // An item without a look leaves the title empty instead of stopping the board.
        card.title.textContent = lookOf({ itemType: data[0], itemId: data[1] })?.name ?? '';
        // Shown on cards 0, 3, 6 and 9 only, where the number before the slash goes 0, 1, 0, 1.
        card.limit.textContent = i % 3 ? '' : `每日限购${i % 2}/5`;
        // The currency alternates between 1001 and 1002. The power is taken before the product, so
        // prices run 80, 640, 2160 and so on up to 138240 on the twelfth card, which tries short
        // and long numbers.
        showPrice(card.price, { itemType: 10000, itemId: 1001 + (i % 2), itemCount: 80 * (i + 1) ** 3 });
        // Comes after showPrice so that the sixth card looks too dear, and no other does, whatever
        // the player really owns.
        card.price.el.toggleAttribute('data-lacks', i === 5);
        // The discount label shows on cards 1, 5 and 9; its text is set on all.
        card.off.hidden = i % 4 !== 1;
        card.off.textContent = '8折';
        card.state.selectedIndex = i === 3 ? 1 : 0;
      });
    },
  ),
  /** A window of activities: the tabs of those that run, and the banner of the one that is open. */
  common_activity: board(
    `<template id="Board_Activity"><div class="full ui-root"><section class="full page">
      <div data-com="Comp_Frame" data-title="福利"></div>
      <ul name="tabs" class="tabs many" data-row="Comp_Activity_Tab"></ul>
      <div name="banner" data-com="Comp_Activity_Banner"></div>
      <div name="page" data-com="Comp_Goal" style="flex: none"></div>
      <ul name="packs" class="list scroll" data-row="Comp_Pack"></ul>
    </section></div></template>`,
    child => {
      const goal = child<Ui<'Comp_Goal'>>('page');
      // One array shared by the goal and all three packs. The second pack spreads the first entry
      // into a new object before changing the count, so the shared one stays at 60.
      const rewards = [{ itemType: 10000, itemId: 1001, itemCount: 60 }];
      // Three cases: a free pack with one left, one with a former price and no note, and one that
      // is used up and claimed.
      const packs: Pack[] = [
        { title: '每日免费礼包', price: '0元', isFree: true, note: leftText(1, 1), rewards, state: OPEN },
        {
          title: '每日行囊',
          price: '300元宝',
          before: { ...rewards[0], itemCount: 900 },
          rewards,
          state: OPEN,
        },
        { title: '每日军需', price: '12元', note: leftText(0, 2), rewards, state: CLAIMED },
      ];
      // Buying does nothing here, so the handler is empty; the same goes for the goal below.
      child<List<Ui<'Comp_Pack'>>>('packs').fill(packs, (row, pack) => showPack(row, pack, () => {}));
      showGoal(goal, { title: '累计充值6元', value: 6, max: 6, rewards, state: CLAIMABLE }, () => {});
      // Unlike the rest of the board, the tabs come from the client's own activity state, so their
      // number depends on what is running.
      child<List<Ui<'Comp_Activity_Tab'>>>('tabs').fill(activityTabsOf(WELFARE), (tab, activity, i) => {
        tab.title.textContent = activity.name;
        // Two pictures belong to each activity: the name ending in 0 goes to the closed icon, the
        // one ending in 1 to the open icon.
        tab.m_icon_close.url = `${RES}ACTitle_${activity.activityId}_0`;
        tab.m_icon_open.url = `${RES}ACTitle_${activity.activityId}_1`;
        // Here a remainder of 0 gives the mark, so it falls on the first, fourth and seventh tabs.
        tab.m_cRed.selectedIndex = i % 3 ? 0 : 1;
      });
      child<List>('tabs').selectedIndex = 2;
      const { m_loader_title, m_lab_time } = child<Ui<'Comp_Activity_Banner'>>('banner');
      m_loader_title.url = `${RES}banner_303`;
      // The wording is set before the end time, so it is in place when the countdown gets
      // something to show.
      m_lab_time.show = seconds => `剩余时间：${ConvertSecondsCN(seconds)}`;
      m_lab_time.until = Countdown.now() + 45_296;
    },
  ),
  /** What is beside what would be; places in a ranking. */
  common_compare: board(
    `<template id="Board_Compare"><div class="full"><div class="full mask" style="background: #0009"></div>
      <section class="pop">
        <div data-com="Comp_Frame" data-title="更换装备" data-help="HelpRune"></div>
        <div class="versus"><div name="now" data-com="Comp_Frame_Item_Box"></div><div name="next" data-com="Comp_Frame_Item_Box"></div></div>
        <ul name="changes" class="well" data-row="Comp_Change"></ul>
        <ul name="ranks" class="list" data-row="Board_Rank"></ul>
        <footer class="actions"><button class="btn">取消</button><button class="btn primary">更换</button></footer>
      </section>
    </div></template>
    <template id="Board_Rank"><li class="row"><b name="rank" class="rank"></b><div name="user" data-com="Comp_User" style="flex: 1"></div></li></template>`,
    child => {
      for (const [name, id] of [
        ['now', 40106],
        ['next', 40117],
      ] as const)
        GlobalUtils.setEquipFrame(child(name), EquipService.instance.GetConfig(id)!);
      // Two values that rise and one that falls. They are ready-made strings, so nothing compares
      // them.
      const changes: [id: number, before: string, after: string][] = [
        [201, '12860', '14920'],
        [202, '98.6万', '112.3万'],
        [204, '8640', '8580'],
      ];
      child<List<Ui<'Comp_Change'>>>('changes').fill(changes, (row, [id, before, after], i) => {
        row.icon.url = `${RES}Attr${id}`;
        // Titles go by position, not by attribute id, so a new row in changes needs a title at the
        // same place.
        row.title.textContent = ['攻击', '生命', '速度'][i];
        row.before.textContent = before;
        row.after.textContent = after;
        // The mark is tied to the third row, the one that falls from 8640 to 8580; reordering the
        // rows means moving it too.
        row.el.toggleAttribute('data-worse', i === 2);
      });
      // The second user comes again at the end, so the list reaches a fourth place beyond the
      // first three.
      child<List<Component & { rank: HTMLElement; user: Ui<'Comp_User'> }>>('ranks').fill(
        [...USERS, USERS[1]],
        (row, user, i) => {
          // Places count from one. The number goes into a data attribute and the element's text
          // stays empty, so what is seen is left to the styles.
          row.rank.dataset.rank = String(i + 1);
          GlobalUtils.SetUserInfoData(row.user, user);
        },
      );
    },
  ),
  common_bars: board(
    `<template id="Board_Bars"><section class="full">
      <ui-pic name="city" class="scene"></ui-pic>
      <div name="top" data-com="Com_Comp_User_Info_Bar"></div>
      <div name="activities" data-com="Com_Comp_User_Activity_Bar"></div>
      <div name="chat" data-com="Com_Com_btn_LiaoTian" style="top: 900px"></div>
      <div name="nav" data-com="Com_Comp_Toggle_Main_Page"></div>
    </section></template>`,
    child => {
      // Already loaded by board before the fill begins, so the name alone is enough.
      child<HTMLElementTagNameMap['ui-pic']>('city').url = 'maincityback';
      bars(child('top'), child('nav'), 0);
      const activities = [
        '充值',
        '福利',
        '限时活动',
        '首充礼包',
        '七日目标',
        '八日登陆',
        '在线奖励',
        '七日仙旅',
      ];
      child<Ui<'Com_Comp_User_Activity_Bar'>>('activities').m_list_nav.fill(activities, (row, title, i) => {
        // Pictures are numbered from 1 in the order of the titles above, so moving a title gives
        // it another picture.
        row.icon.url = `${RES}activity_sort_${i + 1}`;
        row.title.textContent = title;
        // Red marks remain on the first, fourth and seventh entries.
        row.m_red.hidden = i % 3 > 0;
      });
      child<Ui<'Com_Com_btn_LiaoTian'>>('chat').m_red.hidden = false;
    },
  ),
  /** All that skills can look like, in the midst of their movement. */
  battle_effects: board(
    `<template id="Board_Effects"><section class="full page" style="padding: 30px 14px">
      <ul name="list" class="grid" style="--columns: 5; gap: 0" data-row="Board_Effect"></ul>
    </section></template>
    <template id="Board_Effect">
      <li style="height: 166px; text-align: center; align-content: end"><div name="place" style="position: absolute; translate: 72px 74px; scale: .55"></div><span name="title"></span></li>
    </template>`,
    async child => {
      // Only this board needs the two packages, so they are loaded here rather than in board. The
      // look itself does not wait for them: board does not await the fill, so the effects appear
      // some time after its promise is done.
      await loadPackage('Panel_Zhandou');
      await loadPackage('Fight_Effects');
      const names = rowsOf('skills').flatMap(({ attackEffect, hurtEffect }) => [attackEffect, hurtEffect]);
      // Skills share effects, so the set leaves one of each. Names without an underscore are
      // dropped, and sorting keeps each effect in a steady place whatever the order of the skills.
      const shown = [...new Set(names)].filter(name => name.includes('_')).sort();
      child<List<Component>>('list').fill(shown, (row, name) => {
        // Each name left must be a layout in a loaded package, as it is created by that name.
        const effect = create(name as LayoutName);
        // Replaces what the place held, so a row that is filled again does not pile up effects.
        row.child('place')!.replaceChildren(effect.el);
        row.child('title')!.textContent = name;
        // Each effect's layout must have a transition named t0. All are started with the same
        // delay.
        effect.child<Transition>('t0')!.play({ delay: 870 });
      });
    },
  ),
};
