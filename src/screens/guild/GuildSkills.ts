import { textOf } from '../../config/texts.ts';
import { SQGUILD_SKILL_UP } from '../../net/requests/guild.ts';
import { attributeValue } from '../../parts/attributes.ts';
import { fillCosts, showOwned } from '../../parts/costs.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { COINS } from '../../state/amounts.ts';
import { BRANCHES, canLearn, guildText } from '../../state/guild.ts';
import { checkEnough } from '../../state/items.ts';
import { LEVELS, nodesOf } from './skillNodes.ts';

const CONTRIBUTION = 1042;
/** In the order in which the player hears of them. */
const LACKS: Record<number, () => string> = {
  [CONTRIBUTION]: () => `您的${guildText()}贡献不足！`,
  [COINS]: () => '您的铜钱不足！',
};

/** What members learn from each other: a branch for each profession. */
export class GuildSkills extends WindowComponent<'Com_guildskill'> {
  private branch = 0;

  constructor(ui: Ui<'Com_guildskill'>) {
    super(ui);
    ui.m_branches.onChoose = (_, index) => {
      this.branch = index;
      this.draw();
    };
  }

  onShow(): void {
    this.branch = 0;
    super.onShow();
  }

  draw(): void {
    const { ui, branch } = this;
    const type = BRANCHES[branch];
    ui.m_branches.fill(BRANCHES, (button, type) => {
      button.icon.url = `${RES}zhiye_${type}`;
      button.title.textContent = textOf(`@profession_${type}`);
      showDot(button, canLearn(type));
    });
    ui.m_branches.selectedIndex = branch;
    showOwned(ui.m_owned, GlobalVas.ItemType_1, CONTRIBUTION);

    const { level, next, nodes, totals } = nodesOf(type);
    ui.m_title.textContent = textOf(`@profession_${type}`);
    ui.m_level.textContent = `${level}重天`;
    ui.m_levels.textContent = `（${level}/${LEVELS}）`;
    ui.m_icon.url = `${RES}zhiye_${type}`;
    ui.m_nodes.fill(nodes, (node, { row, state }) => {
      node.m_state.selectedIndex = state;
      node.m_icon.url = `${RES}Attr${row?.attr[0]?.attrType ?? 0}`;
      node.m_name.textContent = row?.desc2 ?? '';
      node.m_level.textContent = `Lv.${level}`;
    });
    ui.m_totals.fill(totals, (line, { attrType, attrAbs, attrValue, name }) => {
      line.m_icon.url = `${RES}Attr${attrType}`;
      line.m_text.textContent = `${name}  +${attributeValue(attrType, attrValue, attrAbs)}`;
    });

    ui.m_up.hidden = !next;
    ui.m_max.hidden = !!next;
    if (!next) return;
    const [{ attrType, attrAbs, attrValue }] = next.attr;
    ui.m_next.textContent = `${next.desc2}   ${attributeValue(attrType, attrValue, attrAbs)}`;
    fillCosts(ui.m_costs, next.cost);
    showDot(ui.m_btn_up, canLearn(type));
    ui.m_btn_up.onclick = () => {
      const missing = next.cost.find(cost => !checkEnough(cost));
      if (missing) toast(LACKS[missing.itemId]?.() ?? '');
      else SQGUILD_SKILL_UP.SendInfo(type);
    };
  }
}
