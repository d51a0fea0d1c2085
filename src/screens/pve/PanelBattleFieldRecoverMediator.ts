import { textOf } from '../../config/texts.ts';
import { SQPLANES_GET_INFO_C, SQPLANES_PASS, SQPLANES_RECOVER_C } from '../../net/requests/pve.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { RES } from '../../parts/itemBox.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { cheer } from '../../shell/toast.ts';
import { thenAsk } from '../../shell/underWay.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { getOwnedCount } from '../../state/items.ts';
import { asc, by, desc } from '../../state/order.ts';
import { STONE } from '../../state/planes.ts';
import { CellPopUp } from './CellPopUp.ts';
import { type CellRecord, Recovery } from './planesBoard.ts';
import { fighters, lifeOf, livesLeft, showOwnFighter } from './planesHeroes.ts';

const { ID_OEPNPANELBATTLEFIELDRECOVER, SETTYPE } = screenNotes.PanelBattleFieldRecoverMediator;

const KINDS: Record<number, { title: string; button: string; text: string; picture: string }> = {
  [Recovery.SPRING]: { title: '治疗泉', button: '浸泡', text: '@InnerBattleRecoverDesc', picture: 'chibi_1' },
  [Recovery.REVIVAL]: { title: '复活', button: '浸泡', text: '@InnerBattleRevive', picture: 'chibi_3' },
  [Recovery.STONE]: { title: '无限战意', button: '使用', text: '@InnerBattleStone', picture: 'item20014' },
};

function isHurt(hero: CardData): boolean {
  const { left, full } = lifeOf(hero);
  return left < full;
}

declare module '../../shell/brings.ts' {
  interface Brings {
    /** none: from where the player can't go */
    [ID_OEPNPANELBATTLEFIELDRECOVER]: CellRecord | undefined;
    [SETTYPE]: number;
  }
}

/** Heals the heroes of the run: in one of the two springs, or with an eternal stone. */
export class PanelBattleFieldRecoverMediator extends CellPopUp<
  'Com_BattleField_Win_Recover',
  CellRecord | undefined
> {
  static readonly NAME = 'PanelBattleFieldRecoverMediator';
  settings = { resGroupName: 'Panel_BattleField', window: 'Com_BattleField_Win_Recover' } as const;
  on = {
    [ID_OEPNPANELBATTLEFIELDRECOVER]: (record?: CellRecord) => this.open(record),
    // follows each opening
    [SETTYPE]: (kind: number) => {
      this.kind = kind || this.kind;
      if (this.ui && this.isOpen) this.draw();
    },
  };
  drawOn = [NotificationIDs.ID_UpdateItemInfo, NotificationIDs.ID_updateItemConsumeInfo];
  private kind = 0;
  /** who is to be revived */
  private chosen?: string;

  InitUI(): void {
    super.InitUI();
    this.ui.m_list_card.onTap = ({ data }) => this.choose(data as CardData);
    this.ui.m_btn_ensure.onclick = () => this.confirm();
  }

  /** Everybody who has fought or is about to. */
  private get heroes(): CardData[] {
    const lives = livesLeft();
    const standing = new Set(fighters().map(({ RoleId }) => RoleId));
    return CardService.instance
      .getAllCards()
      .filter(({ id }) => lives.has(id) || standing.has(id))
      .toReversed()
      .sort(
        by(
          desc(({ star }) => star),
          asc(({ camp }) => camp),
        ),
      );
  }

  draw(): void {
    const { ui } = this;
    const kind = KINDS[this.kind];
    if (!kind) return;
    const isStone = this.kind === Recovery.STONE;
    this.title = kind.title;
    ui.m_picture.url = RES + kind.picture;
    ui.m_lab_desc.textContent = textOf(kind.text);
    ui.m_btn_ensure.textContent = kind.button;
    ui.m_btn_ensure.hidden = !this.body && !isStone;
    ui.m_n7.visible = isStone;
    if (isStone) setCostItemInfo(ui.m_n7, STONE);
    ui.m_list_card.fill(this.heroes, (place, hero) => {
      showOwnFighter(place, hero);
      place.m_c1.selectedIndex = hero.id === this.chosen ? 1 : 0;
    });
  }

  OnDisable(): void {
    Object.assign(this, { kind: 0, chosen: undefined, body: undefined });
  }

  private choose(hero: CardData): void {
    if (this.kind !== Recovery.REVIVAL || !this.body) return;
    if (!isHurt(hero)) {
      cheer(`请选择已阵亡或血量不满的${textOf('@Hero')}`);
      return;
    }
    this.chosen = this.chosen === hero.id ? undefined : hero.id;
    this.draw();
  }

  private confirm(): void {
    const { body, chosen } = this;
    if (this.kind === Recovery.STONE) {
      if (!getOwnedCount(STONE)) return cheer('无限战意不足');
      thenAsk(SQPLANES_RECOVER_C.SendInfo(), SQPLANES_GET_INFO_C.SendInfo);
    } else if (body) {
      // where nobody is hurt, nobody could be chosen
      const isAsked = this.kind === Recovery.REVIVAL && this.heroes.some(isHurt);
      if (isAsked && !chosen) return showSingleInfoConfirm(`请选择一个${textOf('@Hero')}浸泡泉水`);
      SQPLANES_PASS.SendInfo(body[1], chosen);
    }
    this.Show(false);
  }
}
