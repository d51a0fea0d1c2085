import type { GuildFbInfo } from '../../../generated/protocol/Guild_pb.ts';
import { resumeOr, showWay } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr, toFixedStr } from '../../config/format.ts';
import { find, type RowOf } from '../../config/store.ts';
import { SQGUILD_FB_BUY_BUFF, SQGUILD_FB_MOP, SQGUILD_GET_FB_INFO_C } from '../../net/requests/guild.ts';
import { setCostItemInfo, showPrice } from '../../parts/costs.ts';
import { fightWith } from '../../parts/lineUps.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas, NumDataType } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { Battle } from '../../state/battleModes.ts';
import { attempts, BASE, baseItems, guildText, ZEAL } from '../../state/guild.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ConvertSeconds, getActivityLeftTimeByTimeStamp } from '../../state/time.ts';
import { useToday } from '../../state/today.ts';
import { lacks } from './GuildDonation.ts';

const PLACES = [0, 1, 2];
const AWARDS = 2;

const { instance: config } = ConfigProxy;
const percent = (tenths: number) => toFixedStr((tenths / 10).toFixed(1), 1);

/** One great enemy after the other, whom all members wear down together. */
export class GuildDungeon extends WindowComponent<'Com_guildfuben'> {
  /** to which the list of chapters has been scrolled */
  private chapter = 0;

  constructor(ui: Ui<'Com_guildfuben'>) {
    super(ui);
    ui.m_btn_rank.onclick = () => {
      const info = MainPlayerData.GuildFbInfo;
      if (info?.rankData.length) sendNotification(IDs.ID_OpenGuildFBRankPanel, info);
      else toast('还未有人上榜！');
    };
    ui.m_btn_fight.onclick = () =>
      resumeOr(Battle.GUILD_DUNGEON, () =>
        this.begin(() => fightWith(GlobalVas.BattleNewType.GuildFb_Attack)),
      );
    ui.m_btn_mop.onclick = () => this.begin(() => useToday(NumDataType.GUILD_FB, 1, SQGUILD_FB_MOP.SendInfo));
  }

  onShow(): void {
    this.chapter = 0;
    super.onShow();
  }

  askServer(): void {
    SQGUILD_GET_FB_INFO_C.SendInfo();
  }

  draw(): void {
    const info = MainPlayerData.GuildFbInfo;
    const chapter = info && config.getGuildFbInfoByID(info.fbId);
    this.ui.m_whole.hidden = !chapter;
    if (!chapter) return;
    this.drawLord(info, chapter);
    this.drawZeal(info);
    this.drawPlaces(info);
    this.drawAttempts();
  }

  private drawLord(
    { fbId, hp }: GuildFbInfo,
    { name, hp: full, unitId, hurtAward, killAward }: RowOf<'guildFb'>,
  ): void {
    const { ui } = this;
    ui.m_chapters.fill(config.getGuildFbAllInfo(), (row, { id }) => {
      row.m_title.textContent = `第${id}章`;
      row.m_state.selectedIndex = Math.sign(id - fbId) + 1;
    });
    // once, or it would take it from under the player's finger
    if (fbId !== this.chapter) ui.m_chapters.scrollToMiddle(fbId - 1);
    this.chapter = fbId;
    const unit = find('unit', unitId);
    const lord = unit?.monster.map(id => find('monsters', id)).find(man => man?.cardId === unit.cardId);
    ui.m_title.textContent = `第${fbId}章 ${name}`;
    ui.m_face.url = portraitOf(lord?.cardId ?? name, 'large');
    ui.m_lord_level.textContent = `Lv.${lord?.level ?? 1}`;
    const left = (Number(hp) / full) * 100;
    Object.assign(ui.m_life, { max: full, value: Number(hp) });
    ui.m_life.titleText = `${percent(Math.floor(left * 10))}%`;
    fillRewards(ui.m_hurt_awards, hurtAward.slice(0, AWARDS));
    fillRewards(ui.m_kill_awards, killAward.slice(0, AWARDS));
  }

  private drawZeal({ addBuffValue, addbuffTime }: GuildFbInfo): void {
    const { m_zeal, m_zeal_time, m_zeal_next, m_btn_zeal } = this.ui;
    const end = Number(addbuffTime) / 1000;
    const isOver = getActivityLeftTimeByTimeStamp(end) <= 0;
    const value = isOver ? 0 : addBuffValue;
    const all = `全${guildText()}成员攻击力+`;
    m_zeal.textContent = `${all}${percent(value)}%`;
    m_zeal_time.hidden = isOver;
    m_zeal_time.show = seconds => `(${ConvertSeconds(seconds)}后失效)`;
    m_zeal_time.onend = () => this.draw();
    if (!isOver) m_zeal_time.until = end;
    m_zeal_next.textContent =
      value >= ZEAL.most ? '副本Buff已达最大' : `下一级${all}${percent(value + ZEAL.step)}%`;
    const [price] = baseItems(BASE.ZEAL);
    showPrice(m_btn_zeal, price);
    m_btn_zeal.onclick = () => {
      if (checkEnough(price)) SQGUILD_FB_BUY_BUFF.SendInfo();
      else lacks(price);
    };
  }

  private drawPlaces({ rankData }: GuildFbInfo): void {
    this.ui.m_places.fill(PLACES, (row, place) => {
      const { guildMemberInfo, hurt = 0 } = rankData[place] ?? {};
      row.m_rank.dataset.rank = String(place + 1);
      row.m_name.textContent = guildMemberInfo?.name ?? '虚位以待';
      row.m_harm.textContent = guildMemberInfo ? `[${getNumberStr(hurt)}伤害]` : '';
    });
    this.ui.m_btn_mop.disabled = !rankData.some(
      ({ guildMemberInfo }) => guildMemberInfo?.id === MainPlayerData.PlayerId,
    );
  }

  private drawAttempts(): void {
    const { ui } = this;
    const { free, toBuy, price } = attempts();
    ui.m_free.textContent = `免费次数:${free}`;
    ui.m_buyable.textContent = `可购买次数:${toBuy}`;
    ui.m_price.selectedIndex = price && toBuy ? 1 : 0;
    for (const cost of [ui.m_cost_fight, ui.m_cost_mop]) if (price) setCostItemInfo(cost, price);
    showWay(ui.m_btn_fight, Battle.GUILD_DUNGEON, free + toBuy > 0);
    ui.m_btn_mop.classList.toggle('grayed', free + toBuy <= 0);
    showDot(ui.m_btn_fight, !price);
    showDot(ui.m_btn_mop, !price && !ui.m_btn_mop.disabled);
  }

  private begin(act: () => void): void {
    const { free, toBuy, price } = attempts();
    if (!free && !toBuy) toast(`今日${guildText()}副本次数已用完！`);
    else if (price && !checkEnough(price)) lacks(price);
    else act();
  }
}
