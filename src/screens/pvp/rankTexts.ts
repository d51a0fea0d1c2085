import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf, withTexts } from '../../config/texts.ts';
import {
  ENDLESS_TOWER,
  GUILD_POWER,
  GUILDS,
  HEROES,
  MAIN_LINE,
  POWER,
  TRIAL_TOWER,
} from '../../state/rankings.ts';

interface Texts {
  /** what a ranking compares, as its rows write it */
  value: string;
  /** what the first on the server has reached */
  first: string;
  icon: string;
}

const hero = (camp: string, place: number): Texts => ({
  value: '战力 {0}',
  first: `本服首位单个${camp}@Hero战力达到{0}的玩家`,
  icon: `roleCamp_single_deep_${place}`,
});

/** How each ranking speaks; `{0}` is the number. */
const TEXTS: Record<number, Texts> = {
  [POWER]: { value: '战力 {0}', first: '本服首位总战力达到{0}的玩家', icon: 'nav_battle' },
  [MAIN_LINE]: { value: '第{0}关', first: '本服首位征战通关第{0}关的玩家', icon: 'nav_march' },
  [TRIAL_TOWER]: { value: '第{0}关', first: '本服首位@LineUpIndex_2通关第{0}关的玩家', icon: 'nav_trial' },
  [ENDLESS_TOWER]: { value: '第{0}层', first: '本服首位@LineUpIndex_3通关第{0}层的玩家', icon: 'btn_camp' },
  ...Object.fromEntries(
    ['魏国', '蜀国', '吴国', '群雄', '魔道'].map((camp, i) => [HEROES + i, hero(camp, i + 1)]),
  ),
  // those of the races, which have no firsts
  [GUILD_POWER]: { value: '战力 {0}', first: '', icon: 'nav_guild' },
  53: { value: '招募{0}次', first: '', icon: 'nav_heroes' },
  54: { value: '战斗{0}次', first: '', icon: 'nav_battle' },
  55: { value: '悬赏{0}次', first: '', icon: 'nav_march' },
  [GUILDS]: { value: '积分 {0}', first: '', icon: 'nav_guild' },
};

export const rankName = (type: number) => ConfigProxy.instance.getRankListDataByType(type)?.name ?? '';
export const rankIcon = (type: number) => `ui://Res_Common/${TEXTS[type]?.icon}`;

export const valueText = (type: number, value: number | bigint) =>
  replaceStr(TEXTS[type]?.value ?? '{0}', value);

const WAN = 10_000;

export function firstText(type: number, goal: number): string {
  const number = goal > WAN ? goal / WAN + textOf('@wan') : goal;
  return replaceStr(withTexts(TEXTS[type]?.first ?? ''), number);
}
