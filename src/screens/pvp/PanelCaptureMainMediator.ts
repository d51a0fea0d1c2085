import type { HPPlayerMineData } from '../../../generated/protocol/MineFight_pb.ts';
import type { RowOf } from '../../config/store.ts';
import { SQMINE_FIGHT_DATA_C, SQMINE_FIGHT_GET_AWARD_C } from '../../net/requests/pvp.ts';
import { SetCityInfoComponentStyle } from '../../parts/city.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { isLit, showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { CaptureService, MORALE, TROOPS } from '../../state/CaptureService.ts';
import { ConvertSeconds, DAY } from '../../state/time.ts';
import { cityToEnter, offerMorale, offerTroops } from './cityWar.ts';

const { BattleNewType, Confirm_New_Type6, Confirm_New_Type7 } = GlobalVas;

type City = RowOf<'minefight'>;
type Force = typeof TROOPS | typeof MORALE;

/** The war for the cities of Jingzhou: the player's forces, what they earn, and where they can stand. */
export class PanelCaptureMainMediator extends BaseMediator<'Com_Capture_Win_Main'> {
  static readonly NAME = 'PanelCaptureMainMediator';
  settings = { resGroupName: 'Panel_Capture', window: 'Com_Capture_Win_Main' } as const;
  on = { [IDs.ID_OpenCaptureMainPanel]: () => this.open() };
  drawOn = [IDs.ID_UpdateMineFightData, IDs.ID_UpdateMineFightUserData];
  dots = { m_btn_get: [RedType.Red_Capture_Rewards] };

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    const buy = (offer: typeof offerTroops, kind: number) => () => {
      const { text, price } = offer();
      if (price) showDoubleInfoConfirm(text, kind, price);
      else showSingleInfoConfirm(text);
    };
    ui.m_troops.m_btn_add.onclick = buy(offerTroops, Confirm_New_Type6);
    ui.m_morale.m_btn_add.onclick = buy(offerMorale, Confirm_New_Type7);
    ui.m_btn_preview.onclick = () =>
      this.withIncome(items => sendNotification(IDs.ID_OpenPanelShowRewards, items));
    ui.m_btn_city.onclick = () => {
      const { userData, GetCityConfig } = CaptureService.instance;
      const city = GetCityConfig(userData?.ingMineId ?? 0);
      if (city) sendNotification(IDs.ID_OpenCaptureCityPanel, city);
      else TipManager.Instance.ShowFixTip('当前没有领地');
    };
    ui.m_btn_defence.onclick = () => editLineUp(BattleNewType.MINE_FIGHT);
    ui.m_btn_record.onclick = () => sendNotification(IDs.ID_OpenCaptureRecordPanel);
    ui.m_list.onTap = ({ data }) => sendNotification(IDs.ID_OpenCaptureCityPanel, data as City);
  }

  askServer(): void {
    SQMINE_FIGHT_DATA_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const { userData, citysData, GetAllCityConfig, GetCityConfig } = CaptureService.instance;
    this.drawForce(ui.m_troops, TROOPS, '兵力', userData?.troops);
    this.drawForce(ui.m_morale, MORALE, '士气', userData?.energy);
    const { awardNum = 0, awardInfo = [] } = userData ?? {};
    ui.m_btn_get.classList.toggle('grayed', !awardInfo.length);
    ui.m_btn_get.onclick = () => this.withIncome(() => SQMINE_FIGHT_GET_AWARD_C.SendInfo());
    const unit = GetCityConfig(1)?.time ?? DAY;
    ui.m_lab_income.textContent = awardNum > 0 ? `已挂机收益：${ConvertSeconds(awardNum * unit)}` : '';
    Object.assign(ui.m_bar_income, { max: DAY / unit, value: awardNum, titleText: '' });
    ui.m_list.fill(
      GetAllCityConfig().filter(({ id }) => citysData[id]),
      SetCityInfoComponentStyle,
    );
  }

  /** Who stands nowhere is shown where he could go. */
  AddRed(): void {
    super.AddRed();
    const goal = isLit([RedType.Red_Capture_City]) ? cityToEnter() : undefined;
    for (const row of this.ui.m_list.rows) showDot(row, row.data === goal && Boolean(goal));
  }

  private drawForce(part: Ui<'Com_Capture_Force'>, kind: Force, name: string, value?: number): void {
    const { nextPoint } = CaptureService.instance;
    const max = CaptureService.instance.GetMaxValue(kind);
    part.m_lab_count.textContent = `${name}：${value ?? '—'}/${max}`;
    Object.assign(part.m_bar, { max, value: value ?? 0 });
    part.m_lab_next.show = seconds => `${ConvertSeconds(seconds)}恢复1${name}`;
    part.m_lab_next.hidden = !nextPoint[kind];
    part.m_lab_next.until = nextPoint[kind] ?? 0;
  }

  /** What waits for the player, if anything does. */
  private withIncome(act: (income: HPPlayerMineData['awardInfo']) => void): void {
    const { awardInfo = [] } = CaptureService.instance.userData ?? {};
    if (awardInfo.length) act(awardInfo);
    else showSingleInfoConfirm('目前还没有获得奖励');
  }
}
