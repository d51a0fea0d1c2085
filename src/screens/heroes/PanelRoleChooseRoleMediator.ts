import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { TipManager } from '../../shell/TipManager.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getStarConfigByStarId } from '../../state/heroRows.ts';
import { exchangeable, fitting } from './candidates.ts';
import { isHeldByLineUp, type PlanSlot, wantedFor } from './compose.ts';
import { fillHeroes } from './heroList.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** who is given for a hero: for a place of his star-up, or for his change into another */
    [IDs.ID_OpenPanelRoleChoose]:
      | { type: 0; cardId: string; compose: PlanSlot }
      | { type: 1; cardId: string };
  }
}

/** Lets the player choose who is given: for a hero's next star, or for his change into another. */
export class PanelRoleChooseRoleMediator extends BaseMediator<
  'Com_Role_Win_Choose_Role',
  BodyOf<typeof IDs.ID_OpenPanelRoleChoose>
> {
  static readonly NAME = 'PanelRoleChooseRoleMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Choose_Role' } as const;
  on = { [IDs.ID_OpenPanelRoleChoose]: (body: typeof this.body) => this.choose(body) };
  whileShown = {
    [IDs.ID_UpdatePlayerLineUpList]: () => {
      if (this.body.type === 1) this.picks = [];
    },
  };
  drawOn = [IDs.ID_UpdatePlayerLineUpList];
  /** whom he has chosen so far */
  private picks: string[] = [];
  private cards: CardData[] = [];
  private most = 0;

  private choose(body: typeof this.body): void {
    this.picks = body.type === 0 ? [...body.compose.data.ids] : [];
    void this.open(body);
  }

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_list_role.onTap = (_, index) => this.tap(this.cards[index]);
    ui.m_btn_ok.onclick = () => this.confirm();
  }

  draw(): void {
    const { ui, body } = this;
    const service = CardService.instance;
    const self = service.getCardDataById(body.cardId);
    this.title = `选择${textOf('@Hero')}`;
    if (body.type === 0) {
      this.title = `选择${wantedFor(body.compose).name}`;
      this.most = body.compose.data.count;
      this.cards = fitting(body.compose, self?.id);
    } else {
      this.most = (self && getStarConfigByStarId(self.starId)?.exchangenNum) ?? 0;
      this.cards = self ? exchangeable(self) : [];
    }
    this.cards.sort(service.cardSort);
    this.picks = this.picks.filter(id => this.cards.some(card => card.id === id));
    ui.m_lab_count.textContent = replaceStr(textOf('@HasChooseNum'), this.picks.length, this.most);
    fillHeroes(ui.m_list_role, this.cards, this.picks);
  }

  private tap(card: CardData): void {
    if (this.picks.includes(card.id)) this.picks = this.picks.filter(id => id !== card.id);
    else if (!isHeldByLineUp(card) && this.picks.length < this.most) this.picks.push(card.id);
    this.draw();
  }

  private confirm(): void {
    const { picks, body } = this;
    if (body.type === 0) body.compose.data.ids = picks;
    else {
      const kinds = new Set(picks.map(id => CardService.instance.getCardDataById(id)?.defId));
      if (kinds.size > 1) return TipManager.Instance.ShowFixTip(`必须使用相同${textOf('@Hero')}才可以转换`);
      sendNotification(IDs.ID_UpdateCardExchangeInfo, picks);
    }
    playSound('back');
    this.Show(false);
  }

  /** The cross leaves the place empty; a tap beside the window leaves it as it was. */
  UIBtnClose(): void {
    if (this.body.type === 0) this.body.compose.data.ids = [];
    super.UIBtnClose();
  }

  OnDisable(): void {
    if (this.body.type === 0) sendNotification(IDs.ID_UpdateStarCardCostData);
  }
}
