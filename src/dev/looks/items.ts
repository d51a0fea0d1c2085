/*
 * Opens the bag, the artifact window and the windows of worn gear, and taps further into some of
 * them. Steps are joined with inTurn, which takes two, so a third step means nesting one call in
 * another. Looks of worn gear need a hero, whom ofHero picks from the player's cards when the look
 * is called. The armoury looks replace the shared artifact data for a while and put it back at the
 * end.
 */
import { stage } from '../../platform/stage.ts';
import { celebrateArtifact } from '../../screens/items/PanelArtifactMainMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { ArtifactService } from '../../state/ArtifactService.ts';
import { artifactOf } from '../../state/artifacts.ts';
import type { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';
import { inTurn, type Looks, open, seen, send, tap, tapTab, until } from './how.ts';

/** Taps a thing in the bag's list. */
const tapThing = (name: string) => async () => {
  // Spaces and digits are cut from the box's text before comparing, so a count printed beside the
  // name does not spoil the match. The name passed in must therefore hold neither.
  const there = () =>
    [...stage.el.querySelectorAll<HTMLElement>('.page .Comp_Frame_Item_Box')].find(
      el => el.textContent!.replace(/\s|\d/g, '') === name,
    );
  await until(there);
  // Searched for again rather than kept from the wait, so the tap lands on the box that is in the
  // list now.
  there()!.click();
};
const bag = (tab: number) => open(IDs.ID_OpenPanelBagFast, tab);
/**
 * The position in this list is the tab's number, so the order must stay as it is.
 */
const [ITEMS, EQUIPMENT, FRAGMENTS, TREASURES, BLOODLINE] = [0, 1, 2, 3, 4].map(bag);
const FIRE = inTurn(TREASURES, tap('m_btn_compose'));

/** With the strongest hero who wears something in all places. */
const ofHero = (show: (hero: CardData) => void) => () => {
  const heroes = CardService.instance.getNormalCards().sort(CardService.instance.cardPowerSort);
  // The first match in sorted order wins. The player must own such a hero, since the callbacks
  // read rune1 and bloodEquips[1] without a check.
  show(heroes.find(({ rune1, rune2, bloodEquips }) => rune1 && rune2 && bloodEquips[1])!);
};
/**
 * The gear worn now goes under a key that depends on typeC2: equipId for 0, runeId for 1, bloodId
 * for 2.
 */
const change = (typeC2: number, part: number, worn: (hero: CardData) => object) =>
  ofHero(hero =>
    send(IDs.ID_OpenPanelEquipChange, { typeC1: 0, typeC2, part, cardId: hero.id, ...worn(hero) }),
  );

const RECAST = ofHero(({ rune1 }) => send(IDs.ID_OpenPanelRuneRecast, { itemId: rune1!.id }));
const REFINE = ofHero(({ bloodEquips }) => send(IDs.ID_OpenPanelBloodEquipRecastInfo, bloodEquips[1]!.id));

const ARTIFACT = open(IDs.ID_OpenPanelArtifact);
/** As a player sees it who has won only so many. */
const armoury = (won: number, id: number) => async () => {
  const { instance: service } = ArtifactService;
  const { artifact } = service;
  // The inner id is the entry's key and hides the parameter of the same name. With won = 1,
  // artifact 1 keeps its info while 2 and above get an empty object.
  const mine = Object.entries(artifact).map(([id, info]) => [id, Number(id) > won ? {} : info]);
  // Must come before the window opens, so that it is opened on the reduced data.
  service.artifact = Object.fromEntries(mine);
  await ARTIFACT();
  const shown = () => Number(stage.el.querySelector('.Com_Artifact_Arm')?.getAttribute('m_arm'));
  // Without the element the number is NaN, without the attribute it is 0; both keep the wait going
  // until a real number is there.
  await until(shown);
  // The direction is chosen afresh after each tap, and only equality ends the loop, so id must be
  // one that the two buttons can reach.
  while (shown() !== id) await tap(shown() < id ? 'm_btn_next' : 'm_btn_prev')();
  service.artifact = artifact;
};

export default {
  artifact: ARTIFACT,
  artifact_skill: inTurn(ARTIFACT, tapTab(1, '.Com_Artifact_Win_Main')),
  artifact_refine: inTurn(ARTIFACT, tapTab(2, '.Com_Artifact_Win_Main')),
  artifact_locked: armoury(1, 2),
  artifact_first: armoury(2, 1),
  artifact_won: inTurn(ARTIFACT, () => celebrateArtifact(artifactOf(3)!)),

  bag: ITEMS,
  bag_choice: inTurn(inTurn(ITEMS, tapThing('蜀国名将礼盒')), tap('m_btn_use')),
  bag_equipment: EQUIPMENT,
  bag_equipment_compose: inTurn(EQUIPMENT, tap('m_btn_compose')),
  bag_equipment_quick: inTurn(EQUIPMENT, tap('m_btn_quick_compose')),
  bag_equipment_preview: open(IDs.ID_OpenPanelBagEquipCompose, 1),
  bag_equipment_sell: inTurn(EQUIPMENT, tap('m_btn_sell')),
  bag_fragments: FRAGMENTS,
  bag_treasures: TREASURES,
  bag_treasures_fire: FIRE,
  bag_treasures_filled: inTurn(FIRE, tap('m_btn_auto_add')),
  bag_treasures_pick: open(IDs.ID_OpenPanelBagSelectItem),
  bag_bloodline: BLOODLINE,

  worn_equipment: ofHero(hero =>
    send(IDs.ID_OpenPanelRoleEquipInfo, { defId: hero.weapons, cardId: hero.id }),
  ),
  worn_equipment_change: change(0, 1, hero => ({ equipId: hero.weapons })),
  worn_treasure: ofHero(({ rune1, serverData }) =>
    send(IDs.ID_OpenPanelRuneInfo, [0, 5, rune1!.id, serverData]),
  ),
  worn_treasure_change: change(1, 5, hero => ({ runeId: hero.rune1!.id })),
  worn_treasure_recast: RECAST,
  worn_treasure_result: inTurn(inTurn(RECAST, tap('m_btn_recast')), () => until(() => seen('m_btn_save'))),
  worn_treasure_skills: open(IDs.ID_OpenPanelRuneViewSkill),
  worn_bloodline: ofHero(({ id, bloodEquips }) =>
    send(IDs.ID_OpenPanelBloodEquipInfo, { id: bloodEquips[1]!.id, cardId: id }),
  ),
  worn_bloodline_change: change(2, 1, hero => ({ bloodId: hero.bloodEquips[1]!.id })),
  worn_bloodline_refine: REFINE,
  worn_bloodline_result: inTurn(inTurn(REFINE, tap('m_btn_recast')), () => until(() => seen('m_btn_save'))),
} satisfies Looks;
