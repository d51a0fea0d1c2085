import type { GetAllRewardRet, GetRewardByID, VoyageItem } from '../../../generated/protocol/Voyage_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import {
  SQTASK_VOYAGE_GET_REWARD_ALL_C,
  SQTASK_VOYAGE_GET_REWARD_C,
  SQTASK_VOYAGE_LIST_FINISH_C,
  SQTASK_VOYAGE_LIST_READY_C,
  SQTASK_VOYAGE_LIST_START_C,
  SQTASK_VOYAGE_REFRESH_DIAMONDS_C,
  SQTASK_VOYAGE_REFRESH_FREE_C,
  SQTASK_VOYAGE_REFRESH_PROP_C,
  SQTASK_VOYAGE_SPEED_C,
} from '../../net/requests/pve.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { oneAtATime } from '../../shell/underWay.ts';
import { GOLD } from '../../state/amounts.ts';
import { type Bounty, bountyOf, sortBounties, speedUpPrice } from '../../state/bounties.ts';
import { checkEnough } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { getRechargeRight } from '../../state/recharge.ts';
import { ConvertSeconds } from '../../state/time.ts';

const notes = screenNotes.PanelExPeditionMediator;
const { ID_OPENPANELEXPEDITIONDETAILMEDIATOR } = screenNotes.PanelExpeditionDetailMeditor;

/** States of an errand; its row has a page for each. */
const [READY, RUNNING, FINISHED] = [0, 1, 2];

const ENERGY = { itemType: GlobalVas.ItemType_1, itemId: 1015 };
const TOKEN = { itemType: GlobalVas.ItemType_2, itemId: 20003, itemCount: 1 };
const DIAMONDS = { itemType: GlobalVas.ItemType_1, itemId: GOLD, itemCount: 30 };
/** month cards, which make errands pay more */
const CARDS = { m_card1: 3, m_card2: 4 } as const;

function askForLists(): void {
  SQTASK_VOYAGE_LIST_READY_C.SendInfo();
  SQTASK_VOYAGE_LIST_START_C.SendInfo();
  SQTASK_VOYAGE_LIST_FINISH_C.SendInfo();
}

const shortOfMeans = () => showSingleInfoConfirm('资源不足');

declare module '../../shell/brings.ts' {
  interface Brings {
    [notes.DESPATCHCOMPLETE]: GetRewardByID;
    [notes.GETREWARD]: GetRewardByID;
    [notes.GETREWARDALL]: GetAllRewardRet;
    [notes.VOYAGELISTFINISH]: VoyageItem[];
    [notes.VOYAGELISTREADY]: VoyageItem[];
    [notes.VOYAGELISTSTART]: VoyageItem[];
  }
}

/** Errands that heroes do by themselves, for hours. */
export class PanelExPeditionMediator extends BaseMediator<'Com_Expediton_Win_Main'> {
  static readonly NAME = 'PanelExPeditionMediator';
  settings = { resGroupName: 'Panel_Expedition', window: 'Com_Expediton_Win_Main' } as const;
  on = {
    [notes.ID_OPENPANELEXPEDITIONMEDIATOR]: () => this.open(),
    [notes.VOYAGELISTREADY]: (tasks: VoyageItem[]) => this.keep('ready', tasks),
    [notes.VOYAGELISTSTART]: (tasks: VoyageItem[]) => this.keep('running', tasks),
    [notes.VOYAGELISTFINISH]: (tasks: VoyageItem[]) => this.keep('finished', tasks),
    [notes.GETREWARD]: ({ TaskId }: { TaskId: number }) => this.takeRewards([TaskId]),
    [notes.GETREWARDALL]: ({ TaskId }: { TaskId: number[] }) => this.takeRewards(TaskId),
    [notes.DESPATCHCOMPLETE]: ({ TaskId }: { TaskId: number }) => {
      const { Bounties } = MainPlayerData;
      Bounties.ready = Bounties.ready.filter(task => task.TaskId !== TaskId);
      askForLists();
    },
    [notes.VOYAGEFINISHNOTICE]: askForLists,
  };
  whileShown = {
    [NotificationIDs.ID_OnLeaderToGetExptionTask]: () => {
      const [first] = MainPlayerData.Bounties.ready.flatMap(task => bountyOf(task) ?? []);
      if (first) sendNotification(ID_OPENPANELEXPEDITIONDETAILMEDIATOR, first);
    },
  };
  drawOn = [
    notes.VOYAGELISTREADY,
    notes.VOYAGELISTSTART,
    notes.VOYAGELISTFINISH,
    notes.GETREWARD,
    notes.GETREWARDALL,
    notes.DESPATCHCOMPLETE,
    NotificationIDs.ID_UpdateHPPlayerInfoSync,
    NotificationIDs.ID_UpdateHPPlayerStateSync,
    // the tokens that bring new ones
    NotificationIDs.ID_UpdateItemInfo,
  ];

  /** Until he sees the new errands, he can't want others. */
  private readonly putUp = oneAtATime();

  private keep(list: keyof typeof MainPlayerData.Bounties, tasks: VoyageItem[]): void {
    MainPlayerData.Bounties[list] = sortBounties(tasks);
  }

  /** The server tells only which errands it has paid. */
  private takeRewards(ids: number[]): void {
    const { Bounties } = MainPlayerData;
    const paid = ids.flatMap(
      id => [...Bounties.running, ...Bounties.finished].find(({ TaskId }) => TaskId === id) ?? [],
    );
    Bounties.finished = Bounties.finished.filter(({ TaskId }) => !ids.includes(TaskId));
    const rewards = paid.flatMap(task => bountyOf(task)?.reward ?? []);
    if (rewards.length) sendNotification(NotificationIDs.ID_OpenPanelGetRewards, rewards);
  }

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_energy.icon.url = `ui://Res_Common/item${ENERGY.itemId}`;
    ui.m_btn_refresh.onclick = () => this.refresh();
    ui.m_btn_get_all.onclick = () => {
      if (MainPlayerData.Bounties.finished.length) SQTASK_VOYAGE_GET_REWARD_ALL_C.SendInfo();
      else showSingleInfoConfirm('没有已完成的悬赏任务可以领取');
    };
  }

  askServer(): void {
    askForLists();
  }

  draw(): void {
    const { ui } = this;
    const { ready, running, finished } = MainPlayerData.Bounties;
    const { PlayerInfo, StateInfo, mainFBInfo } = MainPlayerData;
    const stage = ConfigProxy.instance.getMainFBDataByID(mainFBInfo?.ingFbId ?? 0);
    Object.assign(ui.m_energy.bar, { max: stage?.maxEnergy ?? 0, value: Number(PlayerInfo?.voyage ?? 0) });

    const free = StateInfo?.voyageTimes ?? 0;
    ui.m_c1.selectedIndex = free ? 0 : 1;
    ui.m_free.textContent = `今日免费${free}次`;
    showDot(ui.m_btn_refresh, free > 0);
    if (!free) setCostItemInfo(ui.m_price, checkEnough(TOKEN) ? TOKEN : DIAMONDS);
    showDot(ui.m_btn_get_all, finished.length > 0);
    ui.m_btn_get_all.classList.toggle('grayed', !finished.length);
    for (const [card, right] of Object.entries(CARDS)) {
      ui[card as keyof typeof CARDS].toggleAttribute('data-held', !!getRechargeRight(right));
    }

    const rows = [
      ...finished.map(task => ({ task, state: FINISHED })),
      ...ready.map(task => ({ task, state: READY })),
      ...running.map(task => ({ task, state: RUNNING })),
    ].flatMap(({ task, state }) => {
      const bounty = bountyOf(task);
      return bounty ? [{ bounty, state }] : [];
    });
    ui.list_expediton.fill(
      rows,
      (row, { bounty, state }) => this.drawRow(row, bounty, state),
      ({ bounty }) => bounty.TaskId,
    );
  }

  private drawRow(row: Ui<'Com_Expedition_Row'>, bounty: Bounty, state: number): void {
    const { TaskId, name, quality, reward, cost, time, Endtime, speedUpCost } = bounty;
    row.m_c1.selectedIndex = quality - 1;
    row.m_c2.selectedIndex = state;
    row.m_name.textContent = name;
    fillRewards(row.m_items, reward);
    if (state === READY) {
      row.m_hours.textContent = ConvertSeconds(time);
      setCostItemInfo(row.m_cost, { ...ENERGY, itemCount: cost[0].itemCount });
      row.m_btn_start.onclick = () => sendNotification(ID_OPENPANELEXPEDITIONDETAILMEDIATOR, bounty);
    } else if (state === RUNNING) {
      row.m_time.show = left => {
        setCostItemInfo(row.m_cost, speedUpPrice(speedUpCost, left));
        return ConvertSeconds(left);
      };
      row.m_time.until = Endtime;
      row.m_btn_speed.onclick = () => {
        const left = Endtime - GamePrecedure.Instance.GetServerTime();
        if (checkEnough(speedUpPrice(speedUpCost, left))) return SQTASK_VOYAGE_SPEED_C.SendInfo(TaskId);
        shortOfMeans();
      };
    } else row.m_btn_get.onclick = () => SQTASK_VOYAGE_GET_REWARD_C.SendInfo(TaskId);
  }

  /** Has other errands put up: for nothing, for a token or for gold. */
  private refresh(): void {
    const request = MainPlayerData.StateInfo?.voyageTimes
      ? SQTASK_VOYAGE_REFRESH_FREE_C
      : checkEnough(TOKEN)
        ? SQTASK_VOYAGE_REFRESH_PROP_C
        : checkEnough(DIAMONDS) && SQTASK_VOYAGE_REFRESH_DIAMONDS_C;
    if (request) this.putUp(request.SendInfo);
    else shortOfMeans();
  }
}
