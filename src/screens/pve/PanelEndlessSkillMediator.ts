import type { HPEndlessTowerSkillPush } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import { shownBattle } from '../../battle/modes.ts';
import { battleOf } from '../../battle/replay/FightDataManager.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { code } from '../../net/code.ts';
import { SQENDLESS_TOWER_CHOOSE_SKILL_C, SQENDLESS_TOWER_GET_RAND_SKILL_C } from '../../net/requests/pve.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { Battle, IDLE } from '../../state/battleModes.ts';
import { getLineUpInfoByIndex } from '../../state/lineups.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const TEAM = 5;
/** Pages of a hero's place. */
const [HERO, EMPTY] = [0, 1];

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenEndlessSkillPanel]: HPEndlessTowerSkillPush;
  }
}

/** Between the legs of a run: one of three buffs, or its end. */
export class PanelEndlessSkillMediator extends BaseMediator<'Com_chooseSkill_win', HPEndlessTowerSkillPush> {
  static readonly NAME = 'PanelEndlessSkillMediator';
  settings = { resGroupName: 'Panel_Endless', window: 'Com_chooseSkill_win' } as const;
  on = {
    [IDs.ID_OpenEndlessSkillPanel]: (offer: HPEndlessTowerSkillPush) => {
      // unasked, it would tell how a battle ends that the player has yet to see: the client asks for it then
      if (battleOf(Battle.ENDLESS_TOWER)) return;
      // until he decides, wherever he is: the run waits, and goes on from the campaigns' page
      MainPlayerData.EndlessNeedSkill = true;
      this.open(offer);
    },
    [IDs.ID_Refused]: (request: number) => {
      const isChoice = request === code.ENDLESS_TOWER_CHOOSE_SKILL_C;
      if (!isChoice && request !== code.ENDLESS_TOWER_GET_RAND_SKILL_C) return;
      // the run still waits for a choice; while the line is down, so does he
      MainPlayerData.EndlessNeedSkill = true;
      if (!SocketManager.connected) return;
      if (isChoice) SQENDLESS_TOWER_GET_RAND_SKILL_C.SendInfo();
      else this.leave();
    },
    [IDs.ID_UpdateHPAssembleFinish]: () => {
      const isWatched = shownBattle() === Battle.ENDLESS_TOWER && !battleOf(Battle.ENDLESS_TOWER);
      if (MainPlayerData.EndlessNeedSkill && isWatched) SQENDLESS_TOWER_GET_RAND_SKILL_C.SendInfo();
    },
  };
  whileShown = { [IDs.ID_CloseEndlessSkillPanel]: () => this.giveUp() };

  draw(): void {
    const { ui, body: offer } = this;
    const buffs = offer.skillIds.flatMap(id => ConfigProxy.instance.getEndlessBuffDataByID(id) ?? []);
    ui.m_list.fill(buffs, (card, { id, name, desc }) => {
      card.m_grade.selectedIndex = id % 10;
      card.m_name.textContent = name;
      card.m_desc.textContent = desc;
      card.m_btn_choose.onclick = () => this.choose(id);
    });

    const heroes = offer.CardStateData;
    const places = Array.from({ length: TEAM }, (_, place) => heroes[place]);
    ui.m_team.fill(places, (slot, state) => {
      const hero = state && ConfigProxy.instance.getCardDataByID(state.cardId);
      slot.m_c1.selectedIndex = hero ? HERO : EMPTY;
      if (!hero) return;
      const { id, name, camp, type } = hero;
      SetHeroFrameComponentStyle(slot.m_hero, {
        defId: id,
        name,
        camp,
        type,
        star: state.star,
        level: state.lv,
      });
      const percent = Math.ceil((100 * state.hp) / state.hpMax);
      slot.m_hp.value = percent;
      slot.m_hp.titleText = `${percent}%`;
      slot.m_hero.grayed = !percent;
    });
    const { Type = 0 } = getLineUpInfoByIndex(GlobalVas.BattleNewType.ENDLESS_TOWER) ?? {};
    ui.m_lab_formation.textContent = ConfigProxy.instance.getFormationInfoById(Type)?.name ?? '';
  }

  /** Nothing is on offer, as when the run has ended with its day: on its battlefield nothing more would happen. */
  private leave(): void {
    MainPlayerData.EndlessNeedSkill = shownBattle() === Battle.ENDLESS_TOWER;
    if (MainPlayerData.EndlessNeedSkill) sendNotification(IDs.ID_OpenFight, IDLE);
    else sendNotification(IDs.ID_OpenEndlessFBPanel);
  }

  private decide(): void {
    MainPlayerData.EndlessNeedSkill = false;
    this.Show(false);
  }

  private choose(buff: number): void {
    this.decide();
    SQENDLESS_TOWER_CHOOSE_SKILL_C.SendInfo(buff);
  }

  /** The player has confirmed it, and the server is told. Where his run has ended, the idle fight goes on. */
  private giveUp(): void {
    this.decide();
    if (shownBattle()) sendNotification(IDs.ID_OpenFight, IDLE);
  }

  UIBtnClose(): void {
    playSound('back');
    sendNotification(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type208);
  }
}
