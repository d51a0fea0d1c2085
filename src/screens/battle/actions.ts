/**
 * What a battle record tells, made visible. `showActionEffect` brings the mode's fighters up to date, and if the mode
 * shows, plays the action: here is how skills move, in `wounds.ts` what they do to each.
 */
import type { BattleInfo_Action, BattleInfo_Person } from '../../../generated/protocol/Battle_pb.ts';
import { fightersOf } from '../../battle/modes.ts';
import { roundText } from '../../battle/modeTexts.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { RowOf } from '../../config/store.ts';
import { ease } from '../../platform/tween.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { blow, run } from './blow.ts';
import { type Battlefield, isArtifact, isEnemy, PlayerPos, placeOf } from './field.ts';
import { move, play, type Scene, wait } from './scenes.ts';
import { giveBack, showPicture, showShot, take } from './views.ts';
import { doPersonWound, goHome, isBlow, loseTurn, recoil } from './wounds.ts';

const { actionType: Kind, ActioneffectType: Effect } = GlobalVas;

/** in place of a picture's name */
const NONE = '0';

export function showActionEffect(screen: Battlefield, action: BattleInfo_Action, mode: BattleMode): void {
  const isShown = screen.panelType === mode;
  if (isShown) screen.ui.m_round.textContent = roundText(mode, action.round || 1);
  updateFighters(action, mode);
  sendNotification(NotificationIDs.ID_UpdateFightBuff, mode);
  if (!isShown || !screen.isOnShow) return;
  const { active, passive } = action;
  resetAllPosition(screen);
  if (active) doAction(screen, action, active, mode);
  else for (const person of passive) doPersonWound(screen, action, person, mode);
}

function updateFighters({ type, active, passive }: BattleInfo_Action, mode: BattleMode): void {
  const fighters = fightersOf(mode);
  for (const person of active ? [active, ...passive] : passive) {
    const fighter = fighters[placeOf(person)];
    if (fighter) Object.assign(fighter, { curHP: Number(person.hp), buffArr: [...person.buffInfo] });
  }
  const actor = active && fighters[placeOf(active)];
  if (!actor) return;
  const isCharge = type === Kind.ACTION_ARTIFACT_UPDATE && isArtifact(actor.fightIndex);
  actor.shenqiCount = isCharge ? (active.effect?.effectValue ?? 0) : 0;
}

/** Who stands lower on the screen stands in front. */
function resetAllPosition(screen: Battlefield): void {
  screen.fightItemArr.forEach(({ el }, place) => {
    el.style.zIndex = String(PlayerPos[place].y);
    el.removeAttribute('data-acting');
  });
}

function doAction(
  screen: Battlefield,
  action: BattleInfo_Action,
  active: BattleInfo_Person,
  mode: BattleMode,
): void {
  const { type, passive } = action;
  const actor = fightersOf(mode)[placeOf(active)];
  if (type === Kind.ACTION_BUFF_SKIP)
    return actor && loseTurn(screen.fightItemArr[actor.fightIndex], actor, action.buffId);
  if (type === Kind.ACTION_TRIGGER_SKILL || type === Kind.ACTION_ARTIFACT_UPDATE)
    return doPersonWound(screen, action, active, mode);
  if (type !== Kind.ACTION_USE_SKILL) {
    for (const person of passive) doPersonWound(screen, action, person, mode);
    return;
  }
  const skill = ConfigProxy.instance.getNewSkillsDataById(action.skillId ?? 0);
  if (!skill) return console.log('技能使用报错', action);
  const place = placeOf(active);
  const card = screen.fightItemArr[place];
  if (!skill.isNomalSkill && skill.skillType) announce(screen, skill.name, place);
  goHome(card, place);
  card.el.setAttribute('data-acting', '');
  const deed: Deed = { screen, action, mode, skill, place, speed: MainPlayerData.fightSpeed };
  const way = WAYS[skill.actionType];
  if (way) play(way(deed));
}

/** A skill in use. */
interface Deed {
  screen: Battlefield;
  action: BattleInfo_Action;
  mode: BattleMode;
  skill: RowOf<'skills'>;
  /** where its user stands */
  place: number;
  speed: number;
}
type People = BattleInfo_Person[];

/** How skills move: what is done, and whether to all at once or to one after the other. */
const way = (deal: (deed: Deed, people: People) => Scene, turns: (people: People) => People[]) =>
  function* (deed: Deed): Scene {
    for (const people of turns(deed.action.passive)) yield* deal(deed, people);
    yield run(cardOf(deed), PlayerPos[deed.place], pace(deed.speed), ease.backInOut);
  };
const together = (people: People) => [people];
/** Each blow with what follows from it. */
function inTurn(people: People): People[] {
  const turns: People[] = [];
  for (const person of people) {
    if (isBlow(person) || !turns.length) turns.push([]);
    turns.at(-1)!.push(person);
  }
  return turns;
}

const doJCSkill = way(strike, together);
const doJCSkill_Many = way(strike, inTurn);
const doYCSkill = way(shoot, together);
const doYCSkill_Many = way(shoot, inTurn);
const doYCSkill2 = way(cast, together);
const doYCSkill_Many2 = way(cast, inTurn);

/** By a skill's `actionType`. */
const WAYS: Record<number, ReturnType<typeof way> | undefined> = {
  1: doJCSkill,
  2: doYCSkill,
  3: doJCSkill_Many,
  4: doYCSkill_Many,
  5: doYCSkill2,
  6: doYCSkill_Many2,
};

const cardOf = ({ screen, place }: Deed) => screen.fightItemArr[place];

const pace = (speed: number) => (ms: number) => Math.min(200, ms / speed);

function* strike(deed: Deed, people: People): Scene {
  const { screen, action, place, speed } = deed;
  const target = people.find(isBlow) ?? people.find(({ type }) => type !== action.active!.type);
  if (!target) return land(deed, people);
  yield* blow(screen, place, placeOf(target), {
    speed,
    pace: pace(speed),
    swing() {
      playSound('blade');
      showHits(deed, people);
    },
    land() {
      land(deed, people);
      return target.effect?.effectType !== Effect.EFFECT_MISS;
    },
  });
}

function* shoot(deed: Deed, people: People): Scene {
  const { screen, place, skill, speed } = deed;
  const struck = people.filter(isBlow);
  playSound('arrow');
  if (struck.length) recoil(cardOf(deed), isEnemy(place) ? -14 : 14);
  if (struck.length && skill.attackEffect !== NONE) {
    const ms = 200 / speed;
    for (const target of struck) showShot(screen, skill.attackEffect, place, placeOf(target), ms);
    yield wait(ms);
  }
  showHits(deed, people);
  land(deed, people);
}

function* cast(deed: Deed, people: People): Scene {
  const { screen, place, skill, speed } = deed;
  playSound('spell');
  if (skill.attackEffect !== NONE) showPicture(screen, skill.attackEffect, place);
  yield move(cardOf(deed), { scale: 1.2 }, 100 / speed, ease.quadOut);
  yield move(cardOf(deed), { scale: 1 }, 50 / speed);
  showHits(deed, people);
  land(deed, people);
}

function land({ screen, action, mode }: Deed, people: People): void {
  for (const person of people) doPersonWound(screen, action, person, mode);
}

/** On those who are struck at, or if it is no attack, on all whom it reaches. */
function showHits({ screen, skill }: Deed, people: People): void {
  if (skill.hurtEffect === NONE) return;
  const struck = people.filter(isBlow);
  const places = new Set((struck.length ? struck : people).map(placeOf));
  for (const place of places) showPicture(screen, skill.hurtEffect, place);
}

/** The skill's name crosses the field where nobody stands. */
function announce(screen: Battlefield, name: string, place: number): void {
  const banner = take('skillitem');
  banner.c1.selectedIndex = isEnemy(place) ? 1 : 0;
  banner.m_name.textContent = name;
  banner.el.style.setProperty('--length', String(name.length));
  screen.ui.m_field.append(banner.el);
  banner.t0.timeScale = MainPlayerData.fightSpeed;
  banner.t0.play({ done: () => giveBack(banner) });
}
