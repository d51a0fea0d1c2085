import { textOf } from '../../config/texts.ts';
import { code } from '../../net/code.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQBRAID_USE_SUPPLY_C } from '../../net/requests/pve.ts';
import { waiting } from '../../net/sender.ts';
import { setFrameItemBoxData } from '../../parts/itemBox.ts';
import { tween } from '../../platform/tween.ts';
import type { Component, Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { MERCHANT, SpaceCopyService } from '../../state/SpaceCopyService.ts';
import { BEATEN, CURRENT, showGuard, showSquad } from './climbers.ts';

const GUARDS = 4;
const DEATH = 3;
/** The supplies that are to be had here, by their numbers; each is an item, too. */
const SUPPLIES = { 1: '生命药剂', [DEATH]: '致命药剂', [MERCHANT]: '幻境商人' };
export const itemOf = (supply: number): number => 100 + supply;

const service = () => SpaceCopyService.instance;
const tip = (text: string) => TipManager.Instance.ShowFixTip(text);

/** From camp to camp: one hero of the squad against one guard at a time, and what each has lost stays lost. */
export class PanelSpaceCopyMainMediator extends BaseMediator<'Com_SpaceCopy_Win_Main'> {
  static readonly NAME = 'PanelSpaceCopyMainMediator';
  settings = {
    resGroupName: 'Panel_SpaceCopy',
    window: 'Com_SpaceCopy_Win_Main',
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = {
    [IDs.ID_OpenPanelSpaceCopyView]: () => {
      if (!this.isOpen) this.open();
    },
  };
  whileShown = {
    [IDs.ID_SpaceCopyDataSupplyUpdate]: () => this.pulse(),
  };
  drawOn = [IDs.ID_SpaceCopyDataUpdate, IDs.ID_SpaceCopyDataEventUpdate, IDs.ID_SpaceCopyDataSupplyUpdate];
  // what a fallen guard has left is still there
  askIfRefused = [code.BRAID_ANSWER_C, code.BRAID_DRAW_TREASURE_BOX_C];
  opensWithAnswer = true;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_guards.onTap = (_, place) => this.tapGuard(place);
    ui.m_boss.onclick = () => this.tapGuard(GUARDS);
    ui.m_soldiers.onTap = (_, place) => {
      const { seqId, hp } = service().soldiers[place];
      if (hp <= 0) return;
      service().chosen = seqId;
      this.draw();
    };
    ui.m_supplies.onTap = ({ data }) => this.tapSupply(data as number);
    ui.m_btn_reward.onclick = () => sendNotification(IDs.ID_OpenPanelSpaceCopyRewardView);
    ui.m_btn_next.onclick = () => service().onSendNextData();
  }

  OnEnable(): void {
    this.pulse();
  }

  askServer(): void {
    service().net_info();
  }

  draw(): void {
    const { ui } = this;
    const { copyId, timeStamp, killMonsterAmount, currentCard, supplyStoreData } = service();
    ui.m_floor.textContent = `第${copyId}层`;
    // where the server tells no time, there is no end to wait for
    ui.m_time.onend = timeStamp > GamePrecedure.Instance.GetServerTime() ? () => this.beginAnew() : undefined;
    ui.m_time.until = timeStamp;

    const guards = service().getMonsterData(copyId);
    const fallen = guards.filter(({ state }) => state === BEATEN).length;
    ui.m_guards.fill(guards.slice(0, GUARDS), (card, { id, state }) => showGuard(card, id, state));
    const boss = guards[GUARDS];
    if (boss) showGuard(ui.m_boss, boss.id, boss.state);
    ui.m_btn_next.hidden = !guards.length || fallen < guards.length;

    showSquad(ui.m_soldiers, currentCard);
    ui.m_supplies.fill(Object.entries(SUPPLIES), (row, [supply, name]) => {
      row.data = Number(supply);
      setFrameItemBoxData(row.m_item, GlobalVas.ItemType_2, itemOf(Number(supply)), 0);
      row.m_name.textContent = name;
      row.m_count.textContent = `x${supplyStoreData[Number(supply)] ?? 0}`;
    });

    const target = service().getNextTarget();
    ui.m_btn_reward.hidden = target === undefined;
    ui.m_kills.textContent = `${killMonsterAmount}/${target}`;
  }

  AddRed(): void {
    showDot(this.ui.m_btn_reward, service().CheckRewardsRed());
  }

  /** The round has ended under his eyes: the reply opens the choice of the next squad. */
  private beginAnew(): void {
    this.Show(false);
    service().onSendData();
  }

  private tapGuard(place: number): void {
    const guard = service().getMonsterData(service().copyId)[place];
    if (!guard) return;
    const { id, state } = guard;
    if (state === CURRENT) {
      const soldier = service().currentCard;
      if (soldier) service().net_challenge(soldier.seqId);
      else tip(`所有${textOf('@Hero')}已死亡`);
      return;
    }
    const { answer, treasure } = service().eventMap[id] ?? {};
    if (state !== BEATEN) return;
    if (answer) sendNotification(IDs.ID_OpenPanelSpaceCopyAnswerView, { questionId: answer, monsterId: id });
    else if (treasure) service().net_getBox(id);
  }

  private tapSupply(supply: number): void {
    const { supplyStoreData, monsters } = service();
    const isHeld = supplyStoreData[supply] > 0;
    if (supply === MERCHANT) {
      // his window opens once he is there
      if (isHeld) waiting(SQBRAID_USE_SUPPLY_C).SendInfo(MERCHANT);
      else tip('次数不足');
      return;
    }
    if (!isHeld) return tip('药剂不足');
    if (supply === DEATH && !monsters[0]?.hp) return tip('当前所有目标均已阵亡');
    sendNotification(IDs.ID_OpenPanelSpaceCopyUseView, supply);
  }

  /** Points at the supply that was found last. */
  private pulse(): void {
    const { itemEvent } = service();
    service().itemEvent = undefined;
    const place = Object.keys(SUPPLIES).indexOf(String(itemEvent?.supplyId));
    const row: Ui<'Com_SpaceCopy_Supply'> | undefined = this.ui.m_supplies.row(place);
    if (!row) return;
    const back = () => tween<Component>(row, { scale: 1 }, { ms: 300 });
    tween<Component>(row, { scale: 1.2 }, { ms: 300, done: back });
  }
}
