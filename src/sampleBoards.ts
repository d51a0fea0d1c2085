/** The shared components with something in them, side by side, for `looks.ts`. Not part of the client. */

import { resources } from './platform/resources.ts';
import { stage } from './platform/stage.ts';
import { addPackage, type Component, create, type LayoutName, type Ui } from './platform/ui/component.ts';
import type { List } from './platform/ui/list.ts';
import { loadPackage } from './shell/loadPackage.ts';

const RES = 'ui://Res_Common/';

type Hero = [name: string, camp: number, profession: number, weapon: string, star: number, level: number];
const HEROES: Hero[] = [
  ['关羽', 2, 2, 'glaive', 6, 100],
  ['张飞', 2, 3, 'hook', 5, 92],
  ['诸葛亮', 2, 4, 'feather', 9, 90],
  ['曹操', 1, 4, 'sword', 5, 88],
  ['夏侯惇', 1, 3, 'eye', 4, 86],
  ['司马懿', 1, 4, 'scroll', 5, 85],
  ['孙权', 3, 4, 'tiger', 4, 80],
  ['周瑜', 3, 4, 'fire', 5, 78],
  ['吕布', 4, 2, 'halberd', 6, 75],
  ['貂蝉', 4, 5, 'flower', 4, 72],
  ['华佗', 4, 5, 'medicine', 3, 66],
  ['左慈', 5, 4, 'magic', 2, 60],
  ['荀彧', 1, 5, 'book', 3, 54],
  ['黄忠', 2, 2, 'bow', 4, 52],
  ['廖化', 2, 3, 'shield', 1, 8],
];

type Item = [id: number, name: string, quality: number, count: string, camp?: number, star?: number];
const ITEMS: Item[] = [
  [1001, '元宝', 4, '12880'],
  [1002, '银两', 1, '356.25万'],
  [1014, '武将\n经验', 2, '1.2亿'],
  [20004, '招募令', 2, '52'],
  [20005, '高级招募令', 3, '12'],
  [20031, '橙色神兵图纸', 4, '7'],
  [1043, '战鼓', 3, ''],
  [101, '金疮药', 0, '208', 0, 0],
  [1020, '关羽信物', 5, '30/50', 2],
  [1018, '曹操信物', 4, '8/50', 1],
  [1015, '赤兔马', 5, '', 0, 5],
  [1036, '鹤羽扇', 3, '', 0, 3],
];

/** A row of the colours in which heroes' names are written, by grade: fill and edge. */
const NAMES = [
  ['#FFFFFF', '#000000'],
  ['#C8FBBB', '#234402'],
  ['#ABFCEC', '#074283'],
  ['#FFCAF8', '#4B0163'],
  ['#FDE2BB', '#584404'],
  ['#FED6D6', '#743104'],
];

function item(box: Ui<'Comp_Frame_Item_Box'>, [id, name, quality, count, camp = 0, star = 0]: Item): void {
  box.loader_type.url = `${RES}item${id}`;
  box.lab_name.textContent = name;
  box.lab_count.textContent = count;
  box.cQuality.selectedIndex = quality;
  box.cIsStar.selectedIndex = star ? 2 : camp ? 1 : 0;
  box.cCamp.selectedIndex = camp;
  box.comp_star.lab_star.textContent = String(star);
}

function head(card: Ui<'Comp_Hero_Head'>, [name, camp, profession, weapon, star, level]: Hero, i = 0): void {
  const grade = Math.min(5, star - 1);
  card.m_zhongzu_2.url = `${RES}roleCamp_single_deep_${camp}`;
  card.m_BG.url = `${RES}Hero_BG_${grade}`;
  card.m_zhiye_2.url = `${RES}zhiye_${profession}`;
  card.weapon.url = `${RES}weapon_${weapon}`;
  card.face.textContent = name.at(-1)!;
  card.m_name.text = `[color=${NAMES[grade][0]}]${name}[/color]`;
  card.m_name.style.webkitTextStrokeColor = NAMES[grade][1];
  card.m_lv.textContent = `Lv.${level}`;
  card.m_lv.style.color = i % 5 === 3 ? '#0099FF' : '#000000';
  card.m_star.m_c1.selectedIndex = grade;
  card.m_star.m_lab_star.textContent = String(star);
  card.m_c1.selectedIndex = i < 2 ? 1 : 0;
}

function lineUp(card: Ui<'Comp_Hero_Line_Up'>, [name, camp, profession, weapon, star, level]: Hero): void {
  card.m_zhongzu_2.url = `${RES}roleCamp_single_deep_${camp}`;
  card.m_zhiye_2.url = `${RES}zhiye_${profession}`;
  card.weapon.url = `${RES}weapon_${weapon}`;
  card.face.textContent = name.at(-1)!;
  card.m_name.textContent = name;
  card.m_lv.textContent = `${level}级`;
  card.m_Pinzhi.selectedIndex = card.m_star.m_c1.selectedIndex = Math.min(5, star - 1);
  card.m_star.m_lab_star.textContent = String(star);
}

function wide(
  card: Ui<'Comp_Hero_Rect'>,
  [name, camp, profession, weapon, star, level]: Hero,
  i: number,
): void {
  card.m_loader_camp.url = `${RES}roleCamp_rect_${camp}`;
  card.weapon.url = `${RES}weapon_${weapon}`;
  card.face.textContent = name.at(-1)!;
  card.m_lab_name.textContent = name;
  card.m_lab_level.textContent = `Lv.${level}`;
  card.m_lab_level.style.color = i === 1 ? '#01811A' : '#FFFFFF';
  card.m_lab_profession.textContent = ['战士', '护卫', '谋士', '医师'][profession - 2];
  card.m_comp_star.m_c1.selectedIndex = Math.min(5, star - 1);
  card.m_comp_star.m_lab_star.textContent = String(star);
  card.m_c1.selectedIndex = i === 5 ? 1 : 0;
}

type User = [name: string, level: number, vip: number, power: string];
const USERS: User[] = [
  ['云长再世', 88, 12, '1286000'],
  ['江东小霸王孙策', 120, 3, '986513'],
  ['曹孟德', 7, 0, '8650'],
];

function user(strip: Ui<'Comp_User'>, [name, level, vip, power]: User): void {
  strip.face.textContent = name[0];
  strip.m_lab_level.textContent = `Lv.${level}`;
  strip.m_lab_name.textContent = name;
  strip.m_lab_vip.textContent = String(vip);
  strip.m_lab_fight_value.textContent = power;
}

function bars(top: Ui<'Com_Comp_User_Info_Bar'>, nav: Ui<'Com_Comp_Toggle_Main_Page'>, page: number): void {
  user(top.m_comp_user_data, USERS[0]);
  top.m_comp_user_data.m_c2.selectedIndex = 1;
  top.m_lab_power.textContent = '128.60万';
  top.m_comp_exp_progress.value = 63;
  const money = [top.m_comp_currency_1, top.m_comp_currency_2, top.m_comp_currency_3];
  for (const [i, [id, count]] of [
    [1001, '1.28万'],
    [1002, '356.25万'],
    [1014, '2.35亿'],
  ].entries()) {
    money[i].m_loader_icon.url = `${RES}item${id}`;
    money[i].m_lab_count.textContent = String(count);
  }
  top.m_comp_currency_2.m_red.hidden = false;
  nav.m_comp_exp_progress.value = 63;
  const pages = [
    'city 主城',
    'hero 武将',
    'bag 背包',
    'march 出征',
    'battle 战役',
    'arena 演武',
    'guild 军团',
  ];
  nav.m_listBtns.fill(pages, (tab, page, i) => {
    const [icon, title] = page.split(' ');
    tab.icon.url = `${RES}nav_${icon}`;
    tab.title.textContent = title;
    tab.m_c1.selectedIndex = i > 5 ? 1 : 0;
    tab.m_lab_unlock.textContent = '18级解锁';
    tab.m_red.hidden = i !== 3 && i !== 2;
  });
  nav.m_listBtns.selectedIndex = page;
}

/** Shows a layout on top of everything; the next board replaces it. */
function board(templates: string, fill: (child: <T>(name: string) => T) => void): () => Promise<void> {
  return async () => {
    await loadPackage('Res_Common');
    await loadPackage('Comp_Common');
    await resources.load('maincityback');
    addPackage(templates, templates);
    const id = templates.match(/id="(Board_\w+)"/)![1];
    const ui = create(id as LayoutName) as Component;
    ui.el.id = 'board';
    ui.el.style.zIndex = '9';
    stage.el.append(ui.el);
    fill(name => ui.child(name)!);
  };
}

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
        tab.m_cRed.selectedIndex = i % 3 === 1 ? 1 : 0;
      });
      child<List<Ui<'Comp_Tab'>>>('tabs').selectedIndex = 0;
      child<List<Ui<'Comp_Frame_Item_Box'>>>('list').fill(ITEMS, (box, data, i) => {
        item(box, data);
        box.el.toggleAttribute('data-red', i === 5);
      });
      child<List>('list').selectedIndex = 0;
      child<List<Ui<'Comp_Frame_Item_Box'>>>('worn').fill([1, 2, 3, 4, 5, 5], (box, type, i) => {
        box.cType.selectedIndex = type;
        box.cIsStar.selectedIndex = 2;
        box.comp_star.lab_star.textContent = '4';
        box.cQuality.selectedIndex = i;
        box.lab_name.textContent = ['青龙刀', '战靴', '护心镜', '紫金冠', '玉佩', '血脉'][i];
        if (i === 4) box.loader_item.url = `${RES}Icon_daoju_4`;
      });
      const [cost1, cost2, cost3] = ['cost1', 'cost2', 'cost3'].map(name =>
        child<Ui<'Comp_Cost_Name'>>(name),
      );
      cost1.loader_icon.url = `${RES}item1002`;
      cost1.lab_count.text = '[color=#66FF66]200万[/color]';
      cost2.loader_icon.url = `${RES}item20004`;
      cost2.lab_count.text = '10';
      cost2.lab_name.textContent = '招募令';
      cost3.loader_icon.url = `${RES}item1001`;
      cost3.lab_count.text = '[color=#FF6600]500[/color]/356';
      const attr = (row: Ui<'Comp_Attr'>, [id, name, value]: [number, string, string]) => {
        row.m_loader_icon.url = `${RES}Attr${id}`;
        row.m_lab_name.textContent = name;
        row.m_lab_value.textContent = value;
      };
      child<List<Ui<'Comp_Attr'>>>('attrs').fill(
        [
          [201, '攻击', '12860'],
          [202, '生命', '98.6万'],
          [203, '防御', '8640'],
          [217, '伤害加成', '12.5%'],
        ],
        attr,
      );
      child<List<Ui<'Comp_Attr'>>>('attrs2').fill(
        [
          [213, '暴击率', '15%'],
          [219, '治疗', '8%'],
        ],
        (row, data) => {
          attr(row, data as [number, string, string]);
          row.m_c1.selectedIndex = 2;
        },
      );
      child<List<Ui<'Comp_Attr_Suit'>>>('suits').fill([1, 0], (row, on) => {
        row.m_c1.selectedIndex = on;
        row.m_icon.url = `${RES}Attr202`;
        row.m_lab_property.textContent = '生命：10%';
        row.m_lab.textContent = `(${on ? 2 : 4}件激活)`;
      });
      child<List<Ui<'Comp_Skill'>>>('skills').fill(
        ['青龙\n偃月', '武圣', '单刀赴', '水淹七军', '过五关\n斩六将'],
        (skill, name, i) => {
          skill.m_lab_name.textContent = name;
          skill.m_lab_level.textContent = `${12 - i}级`;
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
      camps.fill([0, 1, 2, 3, 4, 5], (tab, camp) => {
        tab.icon.url = `${RES}roleCamp_single_deep_${camp}`;
      });
      camps.selectedIndex = 2;
      child<List<Ui<'Comp_Hero_Head'>>>('list').fill(HEROES.slice(0, 10), head);
      child<List<Ui<'Comp_Hero_Line_Up'>>>('lineUp').fill(HEROES.slice(9), lineUp);
      child<List<Ui<'Comp_Hero_Line_Up'>>>('lineUp').selectedIndex = 1;
      child<List<Ui<'Comp_Hero_Rect'>>>('wide').fill(HEROES.slice(0, 6), wide);
      child<List<Component & { user: Ui<'Comp_User'> }>>('users').fill(USERS.slice(1), (row, data) =>
        user(row.user, data),
      );
    },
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
        <div class="panel" style="flex: 1; display: flex; flex-direction: column"><span class="sign" style="padding: 6px 40px; font: 32px var(--brush); text-align: center">将星殿</span><ul name="rows" class="list scroll" data-row="Board_Row"></ul></div>
        <div class="well empty"><ui-pic src="ui://Res_Common/btn_mail"></ui-pic>还没有邮件</div>
      </div>
    </section></template>
    <template id="Board_Row"><li class="row"><div style="flex: 1"><b name="title"></b><br /><small name="text"></small></div></li></template>`,
    child => {
      child<List<Component & Record<'title' | 'text', HTMLElement>>>('rows').fill(
        USERS.concat(USERS),
        (row, [name]) => {
          row.title.textContent = name;
          row.text.textContent = '3分钟前 挑战了你';
        },
      );
      child<List>('rows').selectedIndex = 1;
      child<List>('rows').el.scrollTop = 60;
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
      child<List<Ui<'Comp_Hero_Head'>>>('list').fill([...HEROES, ...HEROES, ...HEROES], (card, hero, i) => {
        head(card, hero, i);
        card.el.toggleAttribute('data-red', i === 2);
      });
      child<List>('list').selectedIndex = 5;
      bars(child('top'), child('nav'), 1);
    },
  ),
  common_pop: board(
    `<template id="Board_Pop"><div class="full"><div class="full mask" style="background: #0009"></div>
      <section class="pop">
        <div name="frame" data-com="Comp_Frame" data-title="使用"></div>
        <div name="item" data-com="Comp_Frame_Item_Box" style="align-self: center; width: 140px"></div>
        <p style="text-align: center">点击数字框可输入文字</p>
        <div class="count"><button class="btn">−</button><input value="12" inputmode="numeric" /><button class="btn">+</button></div>
        <footer class="actions"><button class="btn">取消</button><button class="btn primary">使 用</button></footer>
      </section>
    </div></template>`,
    child => item(child('item'), ITEMS[4]),
  ),
  common_bars: board(
    `<template id="Board_Bars"><section class="full">
      <ui-pic name="city" style="position: absolute; inset: 0; width: auto; height: auto"></ui-pic>
      <div name="top" data-com="Com_Comp_User_Info_Bar"></div>
      <div name="activities" data-com="Com_Comp_User_Activity_Bar"></div>
      <div name="chat" data-com="Com_Com_btn_LiaoTian" style="top: 900px"></div>
      <div name="nav" data-com="Com_Comp_Toggle_Main_Page"></div>
    </section></template>`,
    child => {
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
        row.icon.url = `${RES}activity_sort_${i + 1}`;
        row.title.textContent = title;
        row.m_red.hidden = i % 3 > 0;
      });
      child<Ui<'Com_Com_btn_LiaoTian'>>('chat').m_red.hidden = false;
    },
  ),
};
