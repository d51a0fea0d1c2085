import { resumeOr, showWay } from '../../battle/watching.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { slideIn } from '../../parts/slideIn.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { Battle } from '../../state/battleModes.ts';
import { enterStage, entriesOf, suggested } from '../../state/dailyFb.ts';
import { isBelow } from '../../state/locks.ts';
import { CLEARED, MainPlayerData, TO_FIGHT } from '../../state/MainPlayerData.ts';

type Stage = RowOf<'dailyFb'>;

const NO_TIMES_LEFT = 24;
/** Pages of a stage's row; each of the first two has one with a price. */
const [FIGHT, SWEEP, PRICED, SHUT] = [0, 1, 2, 4];

const power = () => Number(MainPlayerData.PlayerInfo?.combat ?? 0);

/** Why the player can't enter a stage now. */
function hindrance({ type, name, state, limitLv, power: needed }: Stage): string | undefined {
  const { free, toBuy } = entriesOf(type);
  if (state !== CLEARED) {
    if (state !== TO_FIGHT) return textOf('@dailyisclose');
    if (isBelow(limitLv)) return replaceStr(textOf('@dailyneedlv'), name, limitLv);
    if (power() < needed) return replaceStr(textOf('@dailyneedpower'), needed);
  }
  return free || toBuy ? undefined : ConfigProxy.instance.getErrorStr(NO_TIMES_LEFT);
}

/** One dungeon's stages. All dungeons share their part of the window. */
class Stages extends WindowComponent<'Com_DailyFB_Stages'> {
  constructor(
    ui: Ui<'Com_DailyFB_Stages'>,
    private readonly stages: Stage[],
    private readonly screen: PanelDailyFBMediator,
  ) {
    super(ui);
  }

  onShow(): void {
    super.onShow();
    const { m_list } = this.ui;
    const best = suggested(this.stages, power());
    // the row before it shows that there is something above
    m_list.scrollToRow(Math.max(0, (best ? this.stages.indexOf(best) : 0) - 1));
    slideIn(m_list, -546);
  }

  draw(): void {
    const { m_picture, m_lab_count, m_list } = this.ui;
    const { type } = this.stages[0];
    const { free, toBuy, price } = entriesOf(type);
    const best = suggested(this.stages, power());
    m_picture.url = `dailyBack${type}`;
    m_lab_count.textContent = free
      ? `${textOf('@dailyFreeCount')}${free}`
      : `${textOf('@dailyBuyCount')}${toBuy}`;
    m_list.fill(this.stages, (row, stage) => {
      const isOpen = stage.state === TO_FIGHT || stage.state === CLEARED;
      const act = stage.state === CLEARED ? SWEEP : FIGHT;
      row.m_c1.selectedIndex = isOpen ? act + (free || !toBuy ? 0 : PRICED) : SHUT;
      row.m_c2.selectedIndex = stage.state === CLEARED || stage.power <= power() ? 0 : 1;
      row.m_grade.selectedIndex = stage.difficulty;
      row.m_nandu.textContent = stage.titleNmae;
      row.m_best.hidden = stage !== best;
      row.m_power.textContent = String(stage.power);
      fillRewards(row.m_items, stage.award);
      if (price) setCostItemInfo(row.m_cost, price);
      showDot(row.m_btn_sweep, free > 0);
      row.m_btn_fight.textContent = isBelow(stage.limitLv) ? `需${stage.limitLv}级` : '挑战';
      showWay(row.m_btn_fight, Battle.DAILY, !hindrance(stage));
      row.m_btn_sweep.classList.toggle('grayed', !!hindrance(stage));
      for (const button of [row.m_btn_fight, row.m_btn_sweep, row.m_btn_shut])
        button.onclick = () => this.screen.enter(stage);
    });
  }
}

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the dungeon whose tab shows */
    [IDs.ID_OpenDailyFBPanel]: number;
  }
}

/** Five dungeons, of which each can be entered a few times a day. */
export class PanelDailyFBMediator extends TabbedMediator<'Com_DailyFB_win', number> {
  static readonly NAME = 'PanelDailyFBMediator';
  settings = {
    resGroupName: 'Panel_DailyFB',
    window: 'Com_DailyFB_win',
    winOpenType: WindowType.ShowWindowType_4,
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = { [IDs.ID_OpenDailyFBPanel]: (type: number) => this.open(type) };
  drawOn = [
    IDs.ID_InitDailyFBData,
    IDs.ID_UpdateDailyFightCount,
    IDs.ID_UpdateDailyFightCount2,
    // the counts come with one of them, or the player's power
    IDs.ID_GetUpdateValue,
    IDs.ID_UpdateHPPlayerInfoSync,
  ];

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_stages } = this.ui;
    const dungeons = ConfigProxy.instance.getDailyFbDataArr();
    this.tabs = new Tabs(
      m_tabs,
      dungeons.map(stages => ({
        title: stages[0].name,
        dots: [[() => !entriesOf(stages[0].type).free, RedType.RED_DAILY_FB]],
        page: new Stages(m_stages, stages, this),
      })),
    );
  }

  OnEnable(): void {
    this.tabs.open(this.body - 1);
  }

  /** The player fights or sweeps a stage. */
  enter(stage: Stage): void {
    if (stage.state !== TO_FIGHT) return this.begin(stage);
    MainPlayerData.DailyFbType = stage.type;
    resumeOr(Battle.DAILY, () => this.begin(stage));
  }

  private begin(stage: Stage): void {
    const why = hindrance(stage);
    if (why) toast(why);
    // a battle closes the window; a refusal leaves the player where he is
    else enterStage(stage);
  }
}
