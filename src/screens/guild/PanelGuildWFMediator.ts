import type { HPGetGuildFightFightDataRet } from '../../../generated/protocol/Guild_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showHelp } from '../../shell/help.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { desc } from '../../state/order.ts';

const BY_PLACE = 2;

const { instance: config } = ConfigProxy;

/** The rewards for places, by grade, the highest first. */
function placeRewards() {
  const rows = config.getGuildGraRewardDataByType(BY_PLACE);
  const grades = [...new Set(rows.map(({ grading }) => grading))].sort(desc(grading => grading));
  return grades.map(grade => rows.filter(({ grading }) => grading === grade));
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenGuildWanFaPanel]: HPGetGuildFightFightDataRet;
  }
}

/** How the league is played, and what its places bring. */
export class PanelGuildWFMediator extends BaseMediator<'Com_guildwf_win', HPGetGuildFightFightDataRet> {
  static readonly NAME = 'PanelGuildWFMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildwf_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildWanFaPanel]: (war: HPGetGuildFightFightDataRet) => this.open(war) };
  private grades: ReturnType<typeof placeRewards> = [];

  InitUI(): void {
    super.InitUI();
    const { m_n13, m_n29 } = this.ui;
    this.grades = placeRewards();
    m_n13.fill(this.grades, (tab, [{ name }]) => {
      tab.title.textContent = name;
    });
    m_n13.onChoose = () => this.drawPlaces();
    m_n29.onclick = () => showHelp('HelpGuildWar');
  }

  draw(): void {
    const grade = config.getGuildIntergralDataByJiFen(this.body.oneselfInfo?.integral ?? -1);
    this.ui.m_n30.textContent = `当前段位:${grade?.name ?? '无'}`;
    this.drawPlaces();
  }

  OnEnable(): void {
    this.ui.m_n13.selectedIndex = 0;
    this.drawPlaces();
  }

  private drawPlaces(): void {
    this.ui.m_n28.fill(this.grades[this.ui.m_n13.selectedIndex] ?? [], (row, { params, award }) => {
      row.m_n12.dataset.rank = params.replace('_', '-');
      fillRewards(row.m_n16, award);
    });
  }
}
