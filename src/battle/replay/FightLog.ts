/*
 * Turns the actions of a battle into text and sends each entry to the log of its mode.
 * AddActionIntoBattleLog has entryOf choose a builder by the action's type; the builder collects
 * lines for the fighters concerned, and `line` fills their templates with the values that
 * getFightStr finds. Builders put the round's header in front through addAciotnRound, which also
 * moves the mode's counter in MainPlayerData, so actions must come in order and each be told once.
 * FightChar has to be filled before the first action, since names and full hp come from it.
 */
import type {
  BattleInfo_Action,
  BattleInfo_Character,
  BattleInfo_Person,
} from '../../../generated/protocol/Battle_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { plain } from '../../config/format.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { Battle, type BattleMode, endingOf } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { isbuffRemove } from '../buffs.ts';
import { noteOf } from '../modes.ts';

const { actionType, ActioneffectType } = GlobalVas;
/**
 * Taken off the instance and called on their own, so these methods must work without `this`.
 */
const { getBuffData, getNewSkillsDataById, getFightLog, getFightLogByArray, getFightValues } =
  ConfigProxy.instance;

export const RULE = '-'.repeat(41);
const OWN = '#2a8506';
const ENEMY = '#a21212';

/** The line for what befalls a fighter: through a skill, and through his buffs. */
const EFFECT_LINES: Record<number, { skill?: string; buff?: string }> = {
  [ActioneffectType.EFFECT_SKILL_DAMAGE]: { skill: '501' },
  [ActioneffectType.EFFECT_CRITS]: { skill: '502' },
  [ActioneffectType.EFFECT_MISS]: { skill: '503' },
  [ActioneffectType.EFFECT_BUFF_DAMAGE]: { buff: '301' },
  [ActioneffectType.EFFECT_SKILL_RECOVERHP]: { skill: '504' },
  [ActioneffectType.EFFECT_BUFF_RECOVERHP]: { buff: '302' },
  [ActioneffectType.EFFECT_SKILL_RESURGENCE]: { skill: '505' },
  [ActioneffectType.EFFECT_BUFF_RESURGENCE]: { buff: '303' },
  [ActioneffectType.EFFECT_STRIKERS]: { skill: '304', buff: '304' },
  [ActioneffectType.EFFECT_LINGHUN]: { skill: '306', buff: '306' },
  [ActioneffectType.EFFECT_BUFF_REBOUND]: { skill: '308', buff: '308' },
  [ActioneffectType.EFFECT_FANSHANG]: { skill: '309', buff: '309' },
  [ActioneffectType.EFFECT_MINGHUN]: { skill: '307', buff: '307' },
  [ActioneffectType.EFFECT_SUCK_HP]: { skill: '310', buff: '310' },
  [ActioneffectType.EFFECT_ADD_BUFF]: { skill: '311', buff: '311' },
  [ActioneffectType.EFFECT_REMOVE_BUFF]: { skill: '312', buff: '312' },
  [ActioneffectType.EFFECT_HURT_RESIST]: { skill: '313', buff: '313' },
};
/**
 * These two lines name a buff, so effectLines hands them to buffLines, which writes one line for
 * each buff instead of one for the fighter.
 */
const GAINS = '311';
const LOSES = '312';

/** A fighter's name as the log writes it. */
export const inColor = (name: string, isOwn: boolean) =>
  `[color=${isOwn ? OWN : ENEMY}]${plain(name)}[/color]`;

type Action = BattleInfo_Action;
type Person = BattleInfo_Person;

/** Puts a battle into words: an opening, a header for each round, an entry for each action. */
export class FightLog {
  /** the battle's characters: own ones at their position, the enemy's ten further */
  FightChar: BattleInfo_Character[] = [];

  constructor(readonly mode: BattleMode) {}

  /**
   * The mode decides the notification: ID_AddBattleLog for the main line, ID_AddBattleLogDaily for
   * mode 3.
   */
  protected write(text: string): void {
    sendNotification(noteOf('ID_AddBattleLog', this.mode), text);
  }

  initFightLog(characters: BattleInfo_Character[]): void {
    const side = (label: string, own: boolean) => {
      // Type 1 is the own side; whatever has another type is listed with the enemy.
      const names = characters.filter(({ type }) => (type === 1) === own).map(({ name }) => plain(name));
      // The array of names turns into text here, joined by commas without spaces; an empty side
      // gives an empty text.
      return `${this.mode === Battle.MAIN_LINE ? '' : ' '}${getFightLog(label)}${names}`;
    };
    const lines = [getFightLog('FightStart'), side('FightAttack', true), side('FightDefence', false), RULE];
    this.write(lines.join('\n'));
  }

  AddActionIntoBattleLog(action: Action): void {
    const entry = this.entryOf(action);
    // Compared with undefined because an empty text must be sent too, such as that of a buff
    // action without lines in a round already begun.
    if (entry !== undefined) this.write(entry);
  }

  /** none for an action that the log passes over; an empty one is an entry too */
  private entryOf(action: Action): string | undefined {
    // A type without a case ends in undefined before addAciotnRound is called, so the round's
    // header waits for the next action that is told.
    switch (action.type) {
      case actionType.ACTION_USE_SKILL:
        return this.AddUseSkillLog(action);
      case actionType.ACTION_TRIGGER_BUFF:
        return this.AddGetBuffLog(action);
      case actionType.ACTION_BUFF_SKIP:
        // Without a buff the skip is a mere pause and has nothing to tell.
        return action.buffId > 0 ? this.AddSkipBattleLog(action) : undefined;
      case actionType.ACTION_ROUND_START:
        return this.StartBuffLog(action);
      case actionType.ACTION_UPDATE_BUFF:
        return this.UpdateBuffLog(action);
      case actionType.ACTION_TRIGGER_SKILL:
        return this.AddGetSkillLog(action);
    }
  }

  private AddSkipBattleLog(action: Action): string {
    if (!getFightValues('101').length) console.log('配置错误', '101');
    return this.addAciotnRound(action) + this.line('101', action, action.active);
  }

  private AddGetSkillLog(action: Action): string | undefined {
    // This has to come before addAciotnRound: that call marks the round as begun, and its header
    // would be lost with the dropped entry.
    if (!getNewSkillsDataById(action.skillId)?.skillType) return undefined;
    return this.addAciotnRound(action) + this.line('203', action, action.active);
  }

  private AddUseSkillLog(action: Action): string {
    const skill = getNewSkillsDataById(action.skillId);
    const use = this.line(skill && skill.isNomalSkill !== 1 ? '202' : '201', action, action.active);
    // A target without words becomes an empty text rather than nothing, so it still counts when
    // the last line is found.
    const effects = action.passive.flatMap(person => this.effectLines(action, person, 'skill') ?? ['']);
    const last = effects.length - 1;
    // The last line has no line break. With two told targets and an empty third, `last` is 2, so
    // both told lines end in a break and the third adds neither indent nor break.
    const told = effects.map((line, i) => line && `    ${line}${i < last ? '\n' : ''}`);
    return `${this.addAciotnRound(action)}${use}${effects.length ? '\n' : ''}${told.join('')}`;
  }

  private AddGetBuffLog(action: Action): string {
    const lines = action.passive.flatMap(person => this.effectLines(action, person, 'buff') ?? []);
    return this.addAciotnRound(action) + lines.join('\n');
  }

  private StartBuffLog(action: Action): string {
    // The effect's type isn't looked at here: whatever buffs change at the start of a round count
    // as gained.
    const lines = action.passive.flatMap(person => this.buffLines(GAINS, action, person));
    return this.addAciotnRound(action) + lines.join('\n');
  }

  private UpdateBuffLog(action: Action): string {
    const lines = action.passive
      .filter(({ effect }) => effect?.effectType === ActioneffectType.EFFECT_NATURALLY_REMOVE)
      .flatMap(person => this.buffLines(LOSES, action, person));
    const header = this.addAciotnRound(action);
    // A header alone loses its line break, so that no blank line follows it in the log; in a round
    // already begun the header is empty and stays so.
    return lines.length ? header + lines.join('\n') : header.replace('\n', '');
  }

  /** The header of a round, before its first entry. */
  private addAciotnRound({ round }: Action): string {
    const counter = `fightRound${endingOf(this.mode)}` as const;
    // The driver sets the counter to 0 before a battle, so an action of round 1 differs from it
    // and brings the first header.
    if (MainPlayerData[counter] === round) return '';
    MainPlayerData[counter] = round;
    return `${getFightLog('RoundConfig', round)}\n`;
  }

  /** What an action did to a fighter; none if there are no words for it. */
  private effectLines(action: Action, person: Person, by: 'skill' | 'buff'): string[] | undefined {
    // A fighter without an effect is looked up under -1, which the table doesn't have.
    const key = EFFECT_LINES[person.effect?.effectType ?? -1]?.[by];
    if (!key) {
      console.log('配置错误', '');
      return undefined;
    }
    return key === GAINS || key === LOSES
      ? this.buffLines(key, action, person)
      : [this.line(key, action, person)];
  }

  /** A line for each buff that a fighter has gained, or for each that has left him. */
  private buffLines(key: typeof GAINS | typeof LOSES, action: Action, person: Person): string[] {
    return person.changeBuffIds
      .filter(id => getBuffData(id) && (key === GAINS || isbuffRemove(person, id)))
      .map(id => this.line(key, action, person, id));
  }

  private line(key: string, action: Action, person?: Person, buffId = 0): string {
    return getFightLogByArray(key, this.getFightStr(action, person, getFightValues(key), buffId));
  }

  /** What the places of a line stand for. */
  private getFightStr(action: Action, person: Person | undefined, codes: string[], buffId: number): string[] {
    // Positions repeat on both sides: an enemy at position 2 is found at index 12, the own fighter
    // there at index 2.
    const own = person?.type === 1;
    const fighter = person && this.FightChar[own ? person.pos : person.pos + 10];
    const name = () => inColor(fighter?.name ?? '', person?.type !== 2);
    // Functions, so that just the values a template asks for are looked up.
    const values: Record<string, () => string | undefined> = {
      10001: name,
      10002: name,
      10003: () => getNewSkillsDataById(action.skillId)?.name,
      10004: () => getBuffData(action.buffId)?.desc,
      10005: () => String(person?.effect?.effectValue ?? 0),
      // 100 of 300 hp gives 33.3 and 300 of 300 gives 100, without a decimal. An unknown full hp
      // counts as 0 and gives 0 instead of a division by zero.
      10006: () => `血量${percent(person?.hp, fighter?.hp)}%`,
      10007: () => getBuffData(buffId)?.desc,
    };
    // Unknown codes go before the values are read, so the later ones move up a place; a known code
    // without a value keeps its place as an empty text.
    return codes.filter(code => values[code]).map(code => values[code]() ?? '');
  }
}

/** With one decimal, if it isn't 0. */
const percent = (hp = 0n, full = 0n) =>
  full > 0 ? Number(((100 * Number(hp)) / Number(full)).toFixed(1)) : 0;
