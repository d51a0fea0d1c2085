/** Pictures of the activities: entry on the activity bar, tab and title banner of their pages. */
import { type Ink, lettering, painted, symbol } from '../draw.ts';
import { rays } from './common.ts';

/**
 * The id becomes part of the symbols' names, so within one table it must not occur twice, not even
 * once as a number and once as text. Rows of the bar put their `sort` in its place. The name is
 * drawn on banners only: up to five characters keep size 76, six get 380 / 6, about 63, so that a
 * long title stays left of the picture.
 */
type Activity = [id: string | number, name: string, icon: string, ink: Ink];

/** The activity bar, in the order of `sort`. */
const BAR: Activity[] = [
  [1, '充值', 'ingot', 'gold'],
  [2, '福利', 'present', 'cream'],
  [3, '限时活动', 'hourglass', 'cream'],
  [4, '首充礼包', 'fire-gem', 'gold'],
  [5, '七日目标', 'bullseye', 'cream'],
  [6, '八日登陆', 'calendar', 'cream'],
  [7, '在线奖励', 'asian-lantern', 'gold'],
  [8, '七日仙旅', 'mountain-road', 'jade'],
];

/** By the server's activity id; the recharge window names its tabs itself. */
const PAGES: Activity[] = [
  ['chongzhi', '充值', 'ingot', 'gold'],
  ['tequan', 'vip特权', 'queen-crown', 'gold'],
  ['yueka', '月卡', 'moon', 'silver'],
  ['jijin', '成长基金', 'bonsai-tree', 'jade'],
  [101, '八日登陆', 'calendar', 'cream'],
  [102, '七日目标', 'bullseye', 'ruby'],
  [103, '在线奖励', 'asian-lantern', 'ruby'],
  [104, '升级奖励', 'upgrade', 'gold'],
  [105, '武将召集', 'rally-the-troops', 'ruby'],
  [106, '限时礼包', 'present', 'ruby'],
  [109, '开服冲榜', 'laurels-trophy', 'gold'],
  [111, '新服专享礼包', 'present', 'gold'],
  [112, '合服冲榜', 'laurels-trophy', 'silver'],
  [201, '秘宝', 'open-treasure-chest', 'gold'],
  [202, '签到', 'quill-ink', 'cream'],
  [203, '限时兑换', 'trade', 'bronze'],
  [204, '荡寇历战', 'crossed-swords', 'silver'],
  [205, '聚宝盆', 'cornucopia', 'gold'],
  [206, '内镜历战', 'shinto-shrine-mirror', 'sapphire'],
  [207, '每日历战', 'sun', 'gold'],
  [208, '急速历战', 'sprint', 'jade'],
  [209, '升星豪礼', 'star-formation', 'gold'],
  [210, '七日仙旅', 'mountain-road', 'jade'],
  [212, '全民福利', 'three-friends', 'cream'],
  [301, '充值', 'ingot', 'gold'],
  [302, '成长基金', 'bonsai-tree', 'jade'],
  [303, '每日礼包', 'present', 'jade'],
  [304, '每周礼包', 'present', 'sapphire'],
  [305, '每月礼包', 'present', 'violet'],
  [306, '周卡', 'sunrise', 'gold'],
  [307, '月卡', 'moon', 'silver'],
  [309, '每日充值', 'ingot', 'silver'],
  [310, '特权礼包', 'queen-crown', 'gold'],
  [311, '积天豪礼', 'calendar', 'ruby'],
  [312, '累充豪礼', 'coins-pile', 'gold'],
  [314, '首充礼包', 'fire-gem', 'ruby'],
  [316, '天降福袋', 'swap-bag', 'ruby'],
  [403, '仙人指路', 'compass', 'gold'],
  [404, '心愿招募', 'lotus', 'ruby'],
];

/** Its name stands below, as text. */
const tab = ([id, , icon, ink]: Activity, open: boolean) =>
  symbol(
    `ACTitle_${id}_${open ? 1 : 0}`,
    (open ? '<circle cx="50" cy="50" r="50" fill="url(#tab-light)"/>' : '') +
      `<g transform="translate(${open ? '10 10) scale(.156' : '15 15) scale(.137'})" opacity="${open ? 1 : 0.7}">${painted(icon, ink)}</g>`,
    '0 0 100 100',
  );

/** Light falls from the right, where the thing itself stands; the left is the title's. */
const banner = ([id, name, icon, ink]: Activity) =>
  symbol(
    `banner_${id}`,
    `<use href="#banner-ground"/><g transform="translate(520 8) scale(.34)">${painted(icon, ink)}</g>` +
      lettering(
        name,
        250,
        88,
        Math.min(76, 380 / name.length),
        'fill="#ffe9b0" stroke="#3a0f08" stroke-width="9" paint-order="stroke" letter-spacing="6"',
      ),
    '0 0 720 190',
  );

/**
 * Paints and ground that the pictures below use by id, written once for all of them. `tab-light`
 * serves the open tabs and the halo of the banner alike. Halo and rays stand at 607 95 because the
 * banner's picture does: for one 512 wide, 520 + 0.34 * 256 is 607 and 8 + 0.34 * 256 is 95, so
 * they have to move together. The rays are 620 long to reach past the left corners, which are
 * about 614 away.
 */
const ground = `<radialGradient id="tab-light"><stop stop-color="#ffc45a" stop-opacity=".55"/><stop offset="1" stop-color="#ffc45a" stop-opacity="0"/></radialGradient>
<linearGradient id="banner-cloth"><stop stop-color="#3b0f0c"/><stop offset=".45" stop-color="#8d2517"/><stop offset="1" stop-color="#4a150e"/></linearGradient>
<g id="banner-ground"><path d="M0 0h720v190H0z" fill="url(#banner-cloth)"/><path d="${rays(607, 95, 620, 40)}" fill="#ffd27a" opacity=".13"/><circle cx="607" cy="95" r="170" fill="url(#tab-light)"/>
<path d="M0 190V150q60-50 120-14q40-34 90-4q70-46 130 4q60-30 100 6q70-36 130 0q60-26 150 10v38z" fill="#1c0806" opacity=".45"/>
<path d="M96 146h308" stroke="#f0c470" stroke-width="2" opacity=".7"/></g>`;

/**
 * Each page gives three symbols: page 101 has `ACTitle_101_0` for the closed tab, `ACTitle_101_1`
 * for the open one and `banner_101`. On the bar, scale 0.64 and shift 92 belong together: 92 +
 * 0.64 * 256 is about 256, the middle of the circle, so a new scale needs a new shift. The
 * `ink-ruby` paint has to be in the same document.
 */
export const activities = (): string[] => [
  ground,
  ...BAR.map(([sort, , icon, ink]) =>
    symbol(
      `activity_sort_${sort}`,
      `<circle cx="256" cy="256" r="236" fill="url(#ink-ruby)" stroke="#f0c470" stroke-width="22"/>
      <circle cx="256" cy="256" r="214" fill="#3a0c08" opacity=".5"/>
      <g transform="translate(92 92) scale(.64)">${painted(icon, ink)}</g>`,
    ),
  ),
  ...PAGES.flatMap(page => [tab(page, false), tab(page, true), banner(page)]),
];
