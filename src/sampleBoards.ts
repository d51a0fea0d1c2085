/** The shared components with something in them, side by side, for `looks.ts`. Not part of the client. */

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
  [1014, '武将经验', 2, '1.2亿'],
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

/** Shows a layout on top of everything; the next board replaces it. */
function board(
  html: string,
  fill: (child: <T>(name: string) => T, ui: Component) => void,
): () => Promise<void> {
  return async () => {
    await loadPackage('Res_Common');
    await loadPackage('Comp_Common');
    const id = `Board_${html.length}`;
    addPackage(id, `<template id="${id}">${html}</template>`);
    const ui = create(id as LayoutName) as Component;
    document.getElementById('board')?.remove();
    ui.el.id = 'board';
    ui.el.style.cssText = 'z-index: 9';
    fill(name => ui.child(name)!, ui);
    stage.el.append(ui.el);
  };
}

export const boards: Record<string, () => Promise<void>> = {
  common_items: board(
    `<section class="full page" style="padding-block: 20px">
      <div style="position: relative; padding: 100px 30px 30px; isolation: isolate">
        <div data-com="Comp_Frame" data-title="背包"></div>
        <ul name="list" class="grid" style="--columns: 6" data-row="Comp_Frame_Item_Box"></ul>
      </div>
    </section>`,
    child => {
      child<List<Ui<'Comp_Frame_Item_Box'>>>('list').fill(ITEMS, item);
    },
  ),
  common_heroes: board(
    `<section class="full page" style="padding-block: 20px">
      <ul name="list" class="grid" data-row="Comp_Hero_Head"></ul>
    </section>`,
    child => {
      child<List<Ui<'Comp_Hero_Head'>>>('list').fill(HEROES, head);
    },
  ),
};
