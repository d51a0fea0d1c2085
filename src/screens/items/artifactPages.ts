import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { SQARTIFACT_REFINE_UP_C, SQARTIFACT_SKILL_UP_C, SQARTIFACT_UP_C } from '../../net/requests/items.ts';
import { artifactSkill, skillTitle } from '../../parts/artifacts.ts';
import { attributeValue, setAttrItem } from '../../parts/attributes.ts';
import { fillCosts } from '../../parts/costs.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { oneAtATime } from '../../shell/underWay.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { type Artifact, levelIn, nextLocked } from '../../state/artifacts.ts';
import { canPay } from '../../state/items.ts';

const ONCE = 0;
const AUTOMATIC = 1;

/** An artifact's level, and what it gives the whole line-up. It rises as soon as all artifacts are there. */
export class ArtifactLevel extends WindowComponent<'Com_Artifact_Level', Artifact> {
  private readonly forge = oneAtATime();

  onShow(): void {
    this.ui.m_btn_line_up.onclick = () => editLineUp(GlobalVas.BattleNewType.MAIN_FB);
    this.ui.m_btn_up.onclick = () => this.rise(ONCE);
    this.ui.m_btn_auto.onclick = () => this.rise(AUTOMATIC);
    super.onShow();
  }

  draw(): void {
    const { ui } = this;
    const { id, level } = this.data;
    const { instance: service } = ArtifactService;
    const canRise = !nextLocked();
    const isHighest = !level.exp;
    const next = canRise && !isHighest ? service.GetLevelConfig(level.nextId) : undefined;
    ui.c1.selectedIndex = Number(canRise);
    ui.m_list_attr.fill(level.extraAttrAdd, (row, { attrType, attrValue, attrAbs }, i) => {
      setAttrItem(row.now, attrType, attrValue, 0, attrAbs);
      const after = next?.extraAttrAdd[i];
      row.next.textContent = after ? attributeValue(after.attrType, after.attrValue, after.attrAbs) : '';
    });
    ui.m_bar_exp.max = level.exp || 1;
    ui.m_bar_exp.value = isHighest ? 1 : (service.artifact[id].levelExp ?? 0);
    ui.m_bar_exp.dataset.title = isHighest ? textOf('@IsMaxLevel') : `${ui.m_bar_exp.value}/${level.exp}`;
    ui.m_btn_up.hidden = ui.m_btn_auto.hidden = isHighest;
    fillCosts(ui.m_list_cost, level.cost);
  }

  /** one stroke, or as many as it takes */
  private rise(manner: number): void {
    const { id, level } = this.data;
    if (!level.exp) return showSingleInfoConfirm(textOf('@IsMaxLevel'));
    if (!canPay(level.cost, true)) return;
    playSound('success');
    this.forge(() => SQARTIFACT_UP_C.SendInfo(id, manner), id);
  }
}

const LOW = 0;
const READY = 1;
const HIGHEST = 2;

/** What an artifact's skill does, and what it would do on its next level. */
export class ArtifactSkillUp extends WindowComponent<'Com_Artifact_Skill_Up', Artifact> {
  draw(): void {
    const { ui, data: artifact } = this;
    const { level, skill } = artifact;
    const next = ArtifactService.instance.GetSkillConfig(skill.nextId);
    ui.m_lab_title.textContent = skillTitle(artifact);
    ui.m_lab_desc.textContent = artifactSkill(artifact);
    if (next) {
      ui.m_lab_next.textContent = skillTitle({ ...artifact, skill: next });
      ui.m_lab_next_desc.textContent = artifactSkill({ ...artifact, skill: next });
    }
    if (!next) ui.m_page.selectedIndex = HIGHEST;
    else ui.m_page.selectedIndex = level.lv < skill.limitLv ? LOW : READY;
    ui.m_lab_limit.textContent = replaceStr(textOf('@ArtifactSkillLevelLimit'), skill.limitLv);
    fillCosts(ui.m_list_cost, skill.cost);
    ui.m_btn_up.onclick = () => this.rise();
  }

  private rise(): void {
    const { id, level, skill } = this.data;
    if (level.lv < skill.limitLv) showSingleInfoConfirm('兵装等级不足');
    if (level.lv < skill.limitLv || !skill.cost.length || !canPay(skill.cost, true)) return;
    playSound('success');
    SQARTIFACT_SKILL_UP_C.SendInfo(id);
  }
}

/** How much harder an artifact's skill strikes. */
export class ArtifactRefine extends WindowComponent<'Com_Artifact_Refine', Artifact> {
  draw(): void {
    const { ui } = this;
    const { refine } = this.data;
    const next = ArtifactService.instance.GetRefineConfig(refine.nextId);
    const tell = (row: typeof refine, level: HTMLElement, add: HTMLElement) => {
      level.textContent = replaceStr(textOf('@ArtifactRefineLevel'), levelIn(row.id));
      add.textContent = replaceStr(textOf('@ArtifactRefineSkillAdd'), row.addValue);
    };
    tell(refine, ui.m_lab_level, ui.m_lab_add);
    if (next) tell(next, ui.m_lab_next, ui.m_lab_next_add);
    ui.m_page.selectedIndex = next ? 0 : 1;
    fillCosts(ui.m_list_cost, refine.cost);
    ui.m_btn_up.onclick = () => this.rise();
  }

  private rise(): void {
    const { id, refine } = this.data;
    if (!refine.cost.length || !canPay(refine.cost, true)) return;
    playSound('success');
    SQARTIFACT_REFINE_UP_C.SendInfo(id);
  }
}
