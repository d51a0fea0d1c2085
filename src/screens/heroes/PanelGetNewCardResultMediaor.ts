import { create } from '@bufbuild/protobuf';
import { type CardInfo, CardInfoSchema } from '../../../generated/protocol/Card_pb.ts';
import type { HPDrawRet } from '../../../generated/protocol/DrawOpr_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { type ItemEntry, itemsOf } from '../../config/parse.ts';
import { SetHeroNameColor, setFrameHero } from '../../parts/heroCards.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TimerManager } from '../../shell/TimerManager.ts';

const { DRAWED, ID_OPENPANELGETNEWCARDRESULTMEDIATOR } = screenNotes.PanelGetNewCardResultMediaor;

const RARE = 4;
const SECONDS = 5;
/** from one hero to the next */
const GAP_MS = 110;
/** so few are shown large */
const FEW = 6;

/** The best heroes among what a draw has brought, as they come: at their first level and star. */
function rareHeroes(items: ItemEntry[]): CardInfo[] {
  return items
    .filter(({ itemType }) => itemType === GlobalVas.ItemType_4)
    .map(({ itemId }) => ConfigProxy.instance.getCardDataByID(itemId))
    .filter(hero => hero && hero.initStar >= RARE)
    .map(hero =>
      create(CardInfoSchema, {
        Id: '-1',
        DefId: hero!.id,
        LvDefId: hero!.lvBaseDefId,
        StarDefId: hero!.starBaseDefId,
        StepsDefId: hero!.stepsDefId,
      }),
    );
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [ID_OPENPANELGETNEWCARDRESULTMEDIATOR]: CardInfo[] | undefined;
    [DRAWED]: HPDrawRet;
  }
}

/** What a recruitment has brought. Rare heroes step forward over it, until a tap or for some seconds. */
export class PanelGetNewCardResultMediaor extends BaseMediator<
  'Com_Get_New_Card_Result_Win_Main',
  CardInfo[]
> {
  static readonly NAME = 'PanelGetNewCardResultMediaor';
  settings = {
    resGroupName: 'Panel_Get_New_Card_Result',
    window: 'Com_Get_New_Card_Result_Win_Main',
  } as const;
  on = {
    [DRAWED]: (reply: HPDrawRet) => this.tell(itemsOf(reply.RewardInfo?.ShowItems)),
    [ID_OPENPANELGETNEWCARDRESULTMEDIATOR]: (heroes = this.body) => this.open(heroes),
  };
  private secondsLeft = 0;

  private tell(items: ItemEntry[]): void {
    sendNotification(NotificationIDs.ID_OpenPanelGetRewards, items);
    const heroes = rareHeroes(items);
    if (heroes.length && !GuidLeaderManager.leading && !GuidLeaderManager.isLeader)
      sendNotification(ID_OPENPANELGETNEWCARDRESULTMEDIATOR, heroes);
  }

  InitUI(): void {
    super.InitUI();
    this.ui.onclick = () => this.Show(false);
  }

  OnEnable(): void {
    sendNotification(screenNotes.PanelGetNewCardMediator.HASDRAW);
    playSound('success');
    // for the styles: where they counted the heroes themselves, WebKit missed changes
    this.ui.m_list.el.dataset.count = String(this.body.length);
    this.ui.m_list.fill(this.body, ({ m_hero: frame, m_comes: comes }, hero, i) => {
      setFrameHero(frame, hero);
      SetHeroNameColor(frame.m_name, frame.m_name.text, frame.m_star.m_c1.selectedIndex);
      if (this.body.length <= FEW) frame.face.url = portraitOf(hero.DefId, 'large');
      comes.play({ delay: GAP_MS * i });
    });
    this.secondsLeft = SECONDS + 1;
    this.tick();
    TimerManager.getInstance().doTimer(1000, SECONDS, this.tick, this);
  }

  private tick(): void {
    this.secondsLeft--;
    this.ui.m_lab_time.textContent = this.secondsLeft ? `${this.secondsLeft}秒后关闭` : '';
    if (!this.secondsLeft) this.Show(false);
  }

  OnDisable(): void {
    TimerManager.getInstance().remove(this.tick, this);
    this.body = [];
  }
}
