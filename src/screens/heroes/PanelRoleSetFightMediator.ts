import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQSET_LINE_UP_C } from '../../net/requests/login.ts';
import { waiting } from '../../net/sender.ts';
import { fillCamps } from '../../parts/camps.ts';
import { RES } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { cheer } from '../../shell/toast.ts';
import type { Outcome } from '../../shell/underWay.ts';
import { page } from '../../shell/windows.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { inCamp } from '../../state/Heroes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { Field } from './Field.ts';
import { fillHeroes } from './heroList.ts';
import { fightOf, type LineUpRequest } from './lineUpFights.ts';
import { WorkingLineUp } from './WorkingLineUp.ts';

const { MAIN_FB } = GlobalVas.BattleNewType;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelRoleSetFight]: LineUpRequest;
    [IDs.ID_UpdateFormationData]: number;
    [IDs.ID_SetArtifactUp]: number;
  }
}

/** Here the player says who fights, and where. */
export class PanelRoleSetFightMediator extends BaseMediator<'Com_Role_Win_Set_Fight', LineUpRequest> {
  static readonly NAME = 'PanelRoleSetFightMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Set_Fight' } as const;
  on = {
    [IDs.ID_OpenPanelRoleSetFight]: (request: LineUpRequest) => {
      this.load(request.lineUp);
      this.open(request);
    },
  };
  whileShown = {
    [IDs.ID_UpdateFormationData]: (formation: number) => {
      if (formation !== this.lineUp.formation) this.change(() => this.lineUp.setFormation(formation));
    },
    [IDs.ID_SetArtifactUp]: (artifact: number) =>
      this.change(() => {
        this.lineUp.artifact = artifact;
      }),
    // the answer to a save
    [IDs.ID_UpdatePlayerLineUpList]: () => {
      if (!this.isEdited) this.load(this.index);
      cheer('阵容已保存');
    },
    [IDs.ID_OnLeaderToShangZhen]: () => this.autoFill(),
    [IDs.ID_OnLeaderToRoleFight]: () => this.start(),
  };
  drawOn = [IDs.ID_HPCardInfoSync, IDs.ID_UpdatePlayerLineUpList];
  dots = { m_btn_artifact: [RedType.RED_UNLOCK_ARTIFACT] };

  private field!: Field;
  /** the number of the line-up that is shown: the player may turn to another */
  private index = 0;
  private lineUp!: WorkingLineUp;
  /** The player has changed it since it was taken up or saved: what the server tells of it is older. */
  private isEdited = false;
  /** how often the player has saved without an answer yet */
  private saving = 0;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.field = new Field(
      ui.m_field,
      (from, to) => this.change(() => this.lineUp.swap(from, to)),
      cell => this.change(() => delete this.lineUp.places[cell]),
    );
    fillCamps(ui.m_list_camp, camp => {
      CardService.instance.lineUpCamp = camp;
      this.drawHeroes();
      ui.m_list_role.scrollTo(0);
    });
    ui.m_list_role.onTap = ({ data }) => this.toggle((data as CardData).id);
    ui.m_select_lineUp.onchange = () => this.change(() => this.load(Number(ui.m_select_lineUp.value)));
    ui.m_btn_formation.onclick = () => sendNotification(IDs.ID_OpenPanelRoleFormation, this.lineUp.formation);
    ui.m_btn_artifact.onclick = () => sendNotification(IDs.ID_OpenPanelRoleArtifact, this.lineUp.artifact);
    ui.m_btn_restricts.onclick = () => {
      sendNotification(
        IDs.ID_OpenPanelRoleRestricts,
        this.lineUp.heroes.map(({ defId }) => defId),
      );
    };
    ui.m_btn_auto.onclick = () => this.autoFill();
    ui.m_btn_save.onclick = () => this.isReady() && this.save();
    ui.m_btn_start.onclick = () => this.start();
  }

  draw(): void {
    const { ui, lineUp } = this;
    const { getFormationInfoById, getArtifactUpDataById } = ConfigProxy.instance;
    const indexes = new Set([...Object.keys(MainPlayerData.LineUpInfo).map(Number), this.index]);
    const options = [...indexes]
      .sort((a, b) => a - b)
      .map(n => new Option(textOf(`@Line_Up_${n}`), String(n)));
    ui.m_select_lineUp.replaceChildren(...options);
    ui.m_select_lineUp.value = String(this.index);
    ui.m_lab_power.textContent = String(lineUp.power);
    ui.m_btn_formation.icon.url = `ui://Res_Common_Uncompress/formation_${lineUp.formation}`;
    ui.m_btn_formation.title.textContent = getFormationInfoById(lineUp.formation)?.name ?? '';
    ui.m_btn_artifact.icon.url = `${RES}artifact_${lineUp.artifact || 1}`;
    ui.m_btn_artifact.icon.grayed = !lineUp.artifact;
    ui.m_btn_artifact.title.textContent = lineUp.artifact
      ? (getArtifactUpDataById(10000 * lineUp.artifact + 1)?.name ?? '')
      : textOf('@SetArtifactFight');
    ui.m_btn_start.textContent = fightOf(this.body, this.index) ? '出战' : textOf('@Button_Title_OK');
    this.field.draw(lineUp);
    this.drawHeroes();
  }

  /** Those who may be chosen, the strongest first. */
  private get heroes(): CardData[] {
    const { excludesId = [] } = this.body;
    const service = CardService.instance;
    return service
      .getNormalCards()
      .filter(({ id }) => !excludesId.includes(id))
      .sort(service.cardPowerSort);
  }

  private drawHeroes(): void {
    const { m_list_camp, m_list_role: list } = this.ui;
    const { lineUpCamp } = CardService.instance;
    m_list_camp.selectedIndex = lineUpCamp;
    const chosen = this.lineUp.heroes.map(({ id }) => id);
    const saved = MainPlayerData.LineUpInfo[this.index]?.Roles.map(({ RoleId }) => RoleId) ?? [];
    fillHeroes(list, inCamp(this.heroes, lineUpCamp), chosen, saved);
  }

  /** Takes up a line-up as it was saved. One that never was begins as that of the main line. */
  private load(index: number): void {
    this.index = index;
    this.isEdited = false;
    const { [index]: saved, [MAIN_FB]: mainLine } = MainPlayerData.LineUpInfo;
    const service = CardService.instance;
    this.lineUp = new WorkingLineUp(saved ?? mainLine ?? { Type: 1, Roles: [] }, id =>
      service.getCardDataById(id),
    );
  }

  private change(act: () => void): void {
    this.isEdited = true;
    act();
    this.draw();
  }

  private toggle(id: string): void {
    const hero = CardService.instance.getCardDataById(id);
    if (!hero) return;
    const { lineUp } = this;
    if (lineUp.has(id)) return this.change(() => lineUp.remove(id));
    this.change(() => {
      const hindrance = lineUp.add(hero);
      if (hindrance) showSingleInfoConfirm(textOf(hindrance));
    });
  }

  private autoFill(): void {
    this.change(() => this.lineUp.autoFill(this.heroes));
  }

  /** Nothing is sent without a hero, and the player is told. */
  private isReady(): boolean {
    const isReady = this.lineUp.heroes.length > 0;
    if (!isReady) showSingleInfoConfirm(textOf('@MustSetOneCardToFight'));
    return isReady;
  }

  private async save(request: Pick<typeof SQSET_LINE_UP_C, 'SendInfo'> = SQSET_LINE_UP_C): Promise<Outcome> {
    this.isEdited = false;
    this.saving++;
    const outcome = await request.SendInfo(this.index, this.lineUp.formation, '', this.lineUp.toRoles());
    this.saving--;
    if (outcome !== 'answered') this.isEdited = true;
    return outcome;
  }

  /** Saves, closes, and begins the battle if there is one to begin and the player still waits for it. */
  private async start(): Promise<void> {
    if (!this.isReady()) return;
    this.Show(false);
    playSound('back');
    const fight = fightOf(this.body, this.index);
    const isNew = this.isEdited || this.saving > 0 || !MainPlayerData.LineUpInfo[this.index];
    const begun = page.now;
    if (!fight || !isNew) this.save();
    // a server that works on both at once would send the former line-up into the battle
    else if ((await this.save(waiting(SQSET_LINE_UP_C))) !== 'answered' || page.now !== begun) return;
    fight?.();
  }
}
