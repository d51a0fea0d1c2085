/*
 * Lets the player pick a hero, pay to have him turned into another, and then keep or drop the
 * result. Which of the two stages is shown depends on the pending transfer, read anew from
 * GameConfig at each use; the page itself remembers just the camp filter and the tapped hero.
 * While a transfer waits, its hero is drawn in place of the tapped one, and a tap leads to a
 * question first. Paying, keeping and dropping share one request, told apart by the kind of draw
 * and the last argument.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQDRAW_TRANSFER } from '../../net/requests/heroes.ts';
import { fillCamps } from '../../parts/camps.ts';
import { type HeroRef, setFrameHero, setFrameSetFightNew } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { ShowComfirm, showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GameConfig } from '../../shell/GameConfig.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { canDraw, DRAW, drawPrices } from '../../state/draws.ts';
import { getOwnedCount } from '../../state/items.ts';
import { desc } from '../../state/order.ts';

/**
 * The highest camp listed while no camp is chosen, and also the number given to fillCamps. With
 * camp 0, a hero of camp 4 is left out.
 */
const CAMPS = 3;
const STARS = [4, 5];
const OK_AND_CANCEL = 2;

/**
 * A hero without a config row counts as 0 stars, which transferable rules out, since his stars
 * would have to be 4 or 5 and equal to this.
 */
const initStar = ({ defId }: CardData) => ConfigProxy.instance.getCardDataByID(defId)?.initStar ?? 0;

/** Whoever was never given a star and stands in no line-up; those of five stars first. */
export function transferable(camp = 0): CardData[] {
  // A hero who began with 4 stars and still has 4 passes; raised to 5 he drops out, because 5 is
  // not his first count. The filters make a new array, so sorting leaves the service's own list in
  // its order.
  return CardService.instance
    .getNormalCards()
    .filter(card => (camp ? card.camp === camp : card.camp <= CAMPS))
    .filter(card => STARS.includes(card.star) && card.star === initStar(card) && !card.isFight)
    .sort(desc(initStar));
}

const refOf = ({ id, defId, starId, serverData }: CardData): HeroRef => ({
  Id: id,
  DefId: defId,
  StarDefId: starId,
  LvDefId: serverData?.LvDefId ?? 0,
});

function drawSoul(soul: Ui<'Com_Gacha_Soul'>, hero?: HeroRef): void {
  soul.m_c1.selectedIndex = hero ? 1 : 0;
  if (hero) setFrameHero(soul.m_hero, hero);
}

/** Turns a hero into another one of his level and stars, whom the player may take or leave. */
export class SoulTransfer extends WindowComponent<'Com_Gacha_Transfer'> {
  private camp = 0;
  /** The hero whom the player has tapped, by his id on the server. He is the next while another's transfer waits. */
  private chosen = '';

  constructor(ui: Ui<'Com_Gacha_Transfer'>) {
    super(ui);
    ui.m_btn_save.onclick = () => this.keep();
    ui.m_btn_cancel.onclick = () => this.discard();
    ui.m_list.onTap = ({ data }) => this.choose((data as { id: string }).id);
  }

  /** For every opening of the window. */
  begin(): void {
    this.camp = 0;
    this.chosen = '';
    fillCamps(
      this.ui.m_list_camp,
      camp => {
        this.camp = camp;
        this.draw();
        this.ui.m_list.scrollTo(0);
      },
      CAMPS,
    );
  }

  /** The transfer that waits for the player's word, if any: who, and what he would become. */
  private get pending() {
    // Either a convertId of 0 or a hero who can't be found means that nothing waits.
    const { convertId = 0, convertBaseId = '' } = GameConfig.DrawCardFreeArr ?? {};
    const hero = CardService.instance.getCardDataById(convertBaseId);
    return convertId && hero ? { hero, becomes: convertId } : undefined;
  }

  draw(): void {
    const { ui, pending } = this;
    const heroes = transferable(this.camp);
    const chosen = pending?.hero ?? CardService.instance.getCardDataById(this.chosen);
    const price = this.price;
    ui.m_c1.selectedIndex = pending ? 1 : 0;
    ui.m_btn_trans.onclick = () => this.transfer();
    drawSoul(ui.m_chosen, chosen && refOf(chosen));
    // The result keeps the star and level rows of the waiting hero and changes only his DefId. The
    // Id is removed, so the picture does not refer to a hero whom the player owns.
    drawSoul(ui.m_result, pending && { ...refOf(pending.hero), Id: undefined, DefId: pending.becomes });
    // Without a price both numbers read 0.
    ui.m_lab_cost.textContent = `魂界残念 ${price?.itemCount ?? 0}/${(price && getOwnedCount(price)) ?? 0}`;
    // The plain fields are copied now, so if the same card object changes later, the next list
    // holds different values. The card itself goes along as ref for drawing the frame.
    const looks = heroes.map(card => {
      const { id, defId, level, star, resonancelevel } = card;
      return { id, defId, level, star, resonancelevel, ref: card };
    });
    ui.m_list.fillChanged(looks, (frame, { ref }) => setFrameSetFightNew(frame, refOf(ref)));
    // The match is by object, not by id. It gives -1 when nobody is chosen or when the chosen hero
    // is outside the listed camp.
    ui.m_list.selectedIndex = heroes.indexOf(chosen!);
  }

  private get price() {
    return drawPrices(DRAW.TRANSFER)[0];
  }

  private choose(id: string): void {
    this.chosen = id;
    // With nothing waiting a redraw is enough. Otherwise the page stays as it is and the player is
    // asked, with the tapped hero's defId passed along.
    if (!this.pending) return this.draw();
    const hero = textOf('@Hero');
    showDoubleInfoConfirm(
      `已有${hero}在进行移魂了，是否放弃本次移魂结果，选择新${hero}进行移魂`,
      GlobalVas.Confirm_New_Type11,
      CardService.instance.getCardDataById(id)?.defId,
    );
  }

  private transfer(): void {
    const { chosen } = this;
    if (chosen && canDraw(DRAW.TRANSFER)) SQDRAW_TRANSFER.SendInfo(DRAW.TRANSFER, 0, 0, 1, chosen);
    else showSingleInfoConfirm(chosen ? textOf('@ResourceNotEnough') : `请选择要移魂的${textOf('@Hero')}`);
  }

  private keep(): void {
    // Forgets whoever was tapped, also during the wait, so that the place of the chosen hero is
    // empty once no transfer is pending. The '1' accepts the result, where discard sends '0'.
    this.chosen = '';
    sayDone('移魂成功', SQDRAW_TRANSFER.SendInfo(DRAW.VERDICT, 0, 0, 0, '1'));
  }

  private discard(): void {
    const question = `已有${textOf('@Hero')}在进行移魂了，是否放弃本次移魂结果?`;
    // Clearing and sending both wait inside the callback, so merely asking the question changes
    // nothing.
    const drop = () => {
      this.chosen = '';
      SQDRAW_TRANSFER.SendInfo(DRAW.VERDICT, 0, 0, 0, '0');
    };
    ShowComfirm(this, question, undefined, OK_AND_CANCEL, drop);
  }
}
