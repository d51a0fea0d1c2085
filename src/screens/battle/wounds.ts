/** What an action does to one fighter: the number that flies up, his life, his death, the buffs that come and go. */
import type { BattleInfo_Action, BattleInfo_Person } from '../../../generated/protocol/Battle_pb.ts';
import { isbuffRemove } from '../../battle/buffs.ts';
import { fightersOf } from '../../battle/modes.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { withTexts } from '../../config/texts.ts';
import { ease, stopTweens, tween } from '../../platform/tween.ts';
import { pose } from '../../platform/ui/pose.ts';
import type { Transition } from '../../platform/ui/transition.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import type { PlayerInfo } from '../../state/PlayerInfo.ts';
import { lightBuff, ShowFloatTip, showBuffs } from './buffs.ts';
import { healthOf } from './cards.ts';
import { type Battlefield, type FightCard, isArtifact, PlayerPos, placeOf } from './field.ts';
import { giveBack, showPicture, take } from './views.ts';

const { actionType: Kind, ActioneffectType: Effect } = GlobalVas;

/** How a number looks and flies: pages of `DmgNum`. */
const DAMAGE = 0;
const CRITICAL = 1;
const RELIEF = 2;
const BUFF_DAMAGE = 4;

interface Outcome {
  text: string;
  /** none: it is told like a buff */
  style?: number;
  /** what his card does; that nothing happens to him is told also with a value of 0 */
  feels?: 'harm' | 'relief' | 'revival' | 'nothing';
}

/** {0} is the value; what begins with @ is a text's key. */
const OUTCOMES: { [effect: number]: Outcome | undefined } = {
  [Effect.EFFECT_SKILL_DAMAGE]: { style: DAMAGE, text: '-{0}', feels: 'harm' },
  [Effect.EFFECT_CRITS]: { style: CRITICAL, text: '@CritRating\n{0}', feels: 'harm' },
  [Effect.EFFECT_MISS]: { style: RELIEF, text: '@AttrName_110', feels: 'nothing' },
  [Effect.EFFECT_BUFF_DAMAGE]: { style: BUFF_DAMAGE, text: '-{0}', feels: 'harm' },
  [Effect.EFFECT_SKILL_RECOVERHP]: { style: RELIEF, text: '+{0}', feels: 'relief' },
  [Effect.EFFECT_BUFF_RECOVERHP]: { style: RELIEF, text: '+{0}', feels: 'relief' },
  [Effect.EFFECT_SKILL_RESURGENCE]: { style: RELIEF, text: '复活\n+{0}', feels: 'revival' },
  [Effect.EFFECT_BUFF_RESURGENCE]: { style: RELIEF, text: '复活\n+{0}', feels: 'revival' },
  [Effect.EFFECT_STRIKERS]: { text: '援护-{0}', feels: 'harm' },
  [Effect.EFFECT_LINGHUN]: { text: '灵魂连接-{0}', feels: 'harm' },
  [Effect.EFFECT_MINGHUN]: { text: '命魂连接-{0}', feels: 'harm' },
  [Effect.EFFECT_BUFF_REBOUND]: { text: '反伤-{0}', feels: 'harm' },
  [Effect.EFFECT_FANSHANG]: { text: '反伤-{0}', feels: 'harm' },
  [Effect.EFFECT_SUCK_HP]: { text: '吸血+{0}', feels: 'relief' },
  [Effect.EFFECT_HURT_RESIST]: { text: '抵抗 {0}' },
};

const BUFF_CHANGES: number[] = [
  Effect.EFFECT_ADD_BUFF,
  Effect.EFFECT_REMOVE_BUFF,
  Effect.EFFECT_NATURALLY_REMOVE,
];
const BLOWS: unknown[] = [Effect.EFFECT_SKILL_DAMAGE, Effect.EFFECT_CRITS, Effect.EFFECT_MISS];
/** Whether someone strikes at him, and he may dodge. */
export const isBlow = ({ effect }: BattleInfo_Person) => BLOWS.includes(effect?.effectType);

/** The card at rest in its place, whatever moved it; its fading goes on. */
export function goHome(card: FightCard, place: number): void {
  stopTweens(card);
  Object.assign(card, PlayerPos[place], { scale: 1 });
}

export function doPersonWound(
  screen: Battlefield,
  action: BattleInfo_Action,
  person: BattleInfo_Person,
  mode: BattleMode,
): void {
  const place = placeOf(person);
  const fighter = fightersOf(mode)[place];
  if (!fighter) return;
  const card = screen.fightItemArr[place];
  const { effectType = -1, effectValue = 0 } = person.effect ?? {};
  // who strikes stands before his enemy, also when his own blow hurts or heals him
  const strikes = action.type === Kind.ACTION_USE_SKILL && action.active && placeOf(action.active) === place;
  if (!strikes) goHome(card, place);
  if (action.type === Kind.ACTION_TRIGGER_SKILL) {
    const skill = ConfigProxy.instance.getNewSkillsDataById(action.skillId ?? 0);
    if (skill?.skillType) {
      showLife(screen, fighter, Number(person.hp));
      ShowFloatTip(card, `触发 [${skill.name}]`, false);
    }
  } else if (action.type === Kind.ACTION_ARTIFACT_UPDATE) {
    if (effectType === Effect.EFFECT_ARTIFACT_ROUND) card.m_charge.value = (effectValue / 3) * 100;
  } else if (BUFF_CHANGES.includes(effectType)) {
    showLife(screen, fighter, Number(person.hp));
    tellBuffs(card, person);
  } else {
    const outcome = OUTCOMES[effectType];
    if (outcome && (outcome.feels === 'nothing' || effectValue > 0)) suffer(screen, fighter, person, outcome);
  }
  showBuffs(card, fighter.buffArr);
}

function suffer(
  screen: Battlefield,
  fighter: PlayerInfo,
  { effect, hp }: BattleInfo_Person,
  { text, style, feels }: Outcome,
): void {
  const card = screen.fightItemArr[fighter.fightIndex];
  const told = withTexts(text).replace('{0}', String(effect?.effectValue));
  if (style === undefined) ShowFloatTip(card, told, feels === 'harm');
  else doDmgEffect(screen, fighter, style, told);
  if (feels === 'nothing') return sidestep(card);
  if (feels === 'harm') flinch(screen, fighter, style === CRITICAL);
  if (feels === 'relief' || feels === 'revival') card.m_heal.play();
  if (feels === 'revival') fade(card, 1, 400);
  showLife(screen, fighter, Number(hp));
}

/** His bar, and his end when nothing is left. */
export function showLife(screen: Battlefield, { fightIndex, maxHP }: PlayerInfo, curHP: number): void {
  const card = screen.fightItemArr[fightIndex];
  tween(card.m_hp, { value: healthOf({ curHP, maxHP }) }, { ms: 50 });
  if (curHP > 0 || isArtifact(fightIndex) || card.el.hasAttribute('data-fallen')) return;
  showPicture(screen, 'fallen', fightIndex);
  fade(card, 0, 500);
}

function fade(card: FightCard, alpha: number, ms: number): void {
  // not the card itself, whose movements stop when he is struck again
  const look = pose(card.el);
  stopTweens(look);
  tween(look, { alpha }, { ms, ease: alpha ? ease.linear : ease.circIn });
  card.el.toggleAttribute('data-fallen', !alpha);
}

/** A blow is felt; a critical one shakes the whole field. */
export function flinch(screen: Battlefield, { fightIndex }: PlayerInfo, isCritical = false): void {
  const card = screen.fightItemArr[fightIndex];
  card.m_hurt.play();
  shake(card.m_body, isCritical ? 16 : 8);
  if (isCritical) shake(screen.ui.m_field, 7);
}

/** Swings out and comes to rest. */
function shake(el: HTMLElement, x: number): void {
  pose(el).x = x;
  tween(pose(el), { x: 0 }, { ms: 220, ease: k => 1 - Math.cos(5 * Math.PI * k) * (1 - k) ** 2 });
}

export function recoil(card: FightCard, y: number): void {
  const body = pose(card.m_body);
  body.y = y;
  tween(body, { y: 0 }, { ms: 200, ease: ease.backOut });
}

function sidestep(card: FightCard): void {
  const body = pose(card.m_body);
  const done = () => tween(body, { x: 0 }, { ms: 160 });
  tween(body, { x: 50 }, { ms: 70, ease: ease.circOut, done });
}

/** What he has gained, and what he has no longer. */
function tellBuffs(card: FightCard, { effect, buffInfo, changeBuffIds }: BattleInfo_Person): void {
  for (const id of changeBuffIds) {
    const buff = ConfigProxy.instance.getBuffData(id);
    if (!buff) continue;
    if (effect?.effectType === Effect.EFFECT_ADD_BUFF) ShowFloatTip(card, buff.desc, !!buff.bad, buff);
    else if (isbuffRemove({ buffInfo }, id)) ShowFloatTip(card, `${buff.desc} 消失`, !buff.bad);
  }
}

/** It is his turn, but a buff keeps him from it. */
export function loseTurn(card: FightCard, { buffArr }: PlayerInfo, buffId: number): void {
  shake(card.m_body, 12);
  showBuffs(card, buffArr);
  const buff = ConfigProxy.instance.getBuffData(buffId);
  if (buff && !lightBuff(card, buff)) ShowFloatTip(card, buff.desc);
}

/** A number or a word flies up from a fighter's place: to the middle from the sides, to either side from the middle. */
export function doDmgEffect(
  screen: Battlefield,
  { startX, startY, fightPos }: PlayerInfo,
  style: number,
  text: string,
  speed = MainPlayerData.fightSpeed,
): void {
  const number = take('DmgNum');
  const column = fightPos % 3;
  const toRight = column === 1 || (column === 2 && Math.random() < 0.5);
  const flight = number.child<Transition>(`t${style + (toRight ? 0 : 5)}`)!;
  Object.assign(number, { x: startX, y: startY, scale: 0.6 });
  // those of the first row would cover who fights whom
  number.el.style.setProperty('--lift', String(Math.min(1, startY / 200)));
  number.c1.selectedIndex = style;
  number.child(`m_text${style}`)!.textContent = text;
  screen.ui.m_field.append(number.el);
  flight.timeScale = speed;
  flight.play({ done: () => giveBack(number) });
}
