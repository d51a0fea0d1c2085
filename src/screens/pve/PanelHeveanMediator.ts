import { resumeOr, showWay } from '../../battle/watching.ts';
import { find } from '../../config/store.ts';
import { SQBLOOD_DUNGEON_CHALLENGE_C, SQBLOOD_DUNGEON_DATA_C } from '../../net/requests/pve.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { Battle } from '../../state/battleModes.ts';
import {
  boxesOf,
  type Chapter,
  chaptersWithBoxes,
  frontier,
  goalsOf,
  numberOf,
  type Stage,
  stagesOf,
  starsByChapter,
  starsOf,
  whileOpen,
} from '../../state/bloodDungeon.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { showBoss } from './boss.ts';

/** Pages of a stage. */
const [WON, LOCKED, CHOSEN] = [0, 1, 2];
const LIGHTS = 5;
/** What the player's latest fight was, in `fightClipType`. */
const [AGAIN, NEXT] = [1, 2];

const tip = (text: string) => TipManager.Instance.ShowFixTip(text);

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a stage */
    [IDs.ID_OpenHeveanPanelByID]: number;
    /** a chapter */
    [IDs.ID_OpenHeveanPanelByFind]: number;
  }
}

/** The road of the bloodline dungeon: a chapter of ten stages, with the stars and boxes that they bring. */
export class PanelHeveanMediator extends BaseMediator<'Com_Heavenstage'> {
  static readonly NAME = 'PanelHeveanMediator';
  settings = {
    resGroupName: 'HeavenZone',
    window: 'Com_Heavenstage',
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = {
    [IDs.ID_OpenHeveanPanel]: () => {
      this.stage = undefined;
      this.open();
    },
    [IDs.ID_OpenHeveanPanelByID]: (id: number) => {
      const stage = find('bloodDungeon', id);
      // in the chapter that he has reached, whoever has won goes on to the next one
      const goesOn = MainPlayerData.fightClipType === NEXT && stage?.group === frontier().group;
      this.stage = goesOn ? undefined : stage;
      this.open();
    },
  };
  whileShown = {
    [IDs.ID_BloodDungeonDATA]: () => {
      if (whileOpen()) return;
      tip('血脉副本还未开启!');
      this.Show(false);
    },
    [IDs.ID_OpenHeveanPanelByFind]: (chapter: number) => {
      if (chapter === this.shown.group) return tip('您已经在此章节了');
      this.choose(chapter === frontier().group ? undefined : stagesOf(chapter)[0]);
    },
  };
  drawOn = [IDs.ID_BloodDungeonDATA, IDs.ID_BloodDungeoBOXUpdate];
  /** the stage that the player has chosen, and with it the chapter; otherwise the one that comes next */
  private stage?: Stage;

  private get shown(): Stage {
    return this.stage ?? frontier();
  }

  private choose(stage?: Stage): void {
    this.stage = stage;
    this.draw();
  }

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_find.onclick = () => sendNotification(IDs.ID_OpenHeveanFindCPanel, frontier().group);
    ui.m_btn_latest.onclick = () => this.choose(undefined);
    ui.m_btn_fight.onclick = () => resumeOr(Battle.BLOODLINE, () => this.fight());
  }

  askServer(): void {
    SQBLOOD_DUNGEON_DATA_C.SendInfo();
  }

  draw(): void {
    const run = whileOpen();
    if (!run) return;
    const { ui, shown } = this;
    const next = frontier();
    const chapter = find('bloodDungeonGroup', shown.group)!;
    ui.m_c1.selectedIndex = shown.group === next.group ? 0 : 1;
    ui.m_lab_times.textContent =
      shown === next ? `今日剩余挑战次数:${run.remainTimes}` : '已通关卡可无限挑战';
    // what has been won before costs no run
    showWay(ui.m_btn_fight, Battle.BLOODLINE, run.remainTimes > 0 || starsOf(shown.id).length > 0);
    this.drawRoad(chapter, next);
    this.drawBoxes(chapter);
    this.drawStage(shown);
  }

  private drawRoad({ id, name }: Chapter, next: Stage): void {
    const { ui, shown } = this;
    const stages = stagesOf(id);
    ui.el.dataset.light = String(id % LIGHTS);
    ui.m_beast.url = `beast${id}`;
    ui.m_lab_chapter.textContent = `血脉副本 第${id}章`;
    ui.m_lab_title.textContent = name;
    const walked = stages.filter(stage => stage.id <= next.id).length - 1;
    ui.el.style.setProperty('--walked', String(walked));
    ui.m_stages.fill(stages, (row, stage, place) => {
      const stars = starsOf(stage.id).length;
      row.el.style.setProperty('--place', String(place));
      row.el.toggleAttribute('data-keeper', place === stages.length - 1);
      row.el.toggleAttribute('data-next', stage === next);
      row.m_btn.textContent = `${id}-${numberOf(stage.id)}`;
      row.m_c1.selectedIndex = stage === shown ? CHOSEN : stars || stage === next ? WON : LOCKED;
      row.m_c2.selectedIndex = stars;
      row.m_btn.onclick = () => {
        if (row.m_c1.selectedIndex === LOCKED) tip('上一个关卡还未通关！');
        else this.choose(stage);
      };
    });
  }

  private drawBoxes(chapter: Chapter): void {
    const { bar, list } = this.ui.m_boxes;
    const stars = starsByChapter()[chapter.id] ?? 0;
    const boxes = boxesOf(chapter, stars);
    Object.assign(bar, { max: boxes.at(-1)!.needStar, value: stars });
    list.fill(boxes, (row, { needStar, state }) => {
      row.title.textContent = `${stars}/${needStar}`;
      row.state.selectedIndex = state;
      row.btn.onclick = () => sendNotification(IDs.ID_OpenHeveanStarPanel, [chapter.id, stars]);
    });
    const waits = chaptersWithBoxes().some(({ id }) => id !== chapter.id);
    showDot(this.ui.m_btn_find, waits);
  }

  private drawStage(stage: Stage): void {
    const { ui } = this;
    showBoss(ui.m_boss, stage.unitId);
    ui.m_lab_stage.textContent = `第${numberOf(stage.id)}关`;
    ui.m_lab_power.textContent = String(stage.power);
    ui.m_lab_power.classList.toggle('above', stage.power > Number(MainPlayerData.PlayerInfo?.combat ?? 0));
    const stars = starsOf(stage.id);
    fillRewards(ui.m_items, stage.passAward);
    // they are paid once
    ui.m_items.el.classList.toggle('taken', stars.length > 0);
    ui.m_goals.fill(goalsOf(stage), (row: Ui<'Com_Heavenstage_Goal'>, text, i) => {
      row.m_text.textContent = text;
      row.m_c1.selectedIndex = stars.includes(i + 1) ? 1 : 0;
    });
  }

  private fight(): void {
    const { id } = this.shown;
    MainPlayerData.fightClipID = id;
    MainPlayerData.fightClipType = id === frontier().id ? NEXT : AGAIN;
    SQBLOOD_DUNGEON_CHALLENGE_C.SendInfo(id);
  }
}
