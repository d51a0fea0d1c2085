/** The bounties: errands for which the player sends heroes away, and whom he had better send. */
import type { VoyageItem } from '../../generated/protocol/Voyage_pb.ts';
import type { ItemEntry } from '../config/parse.ts';
import { find, type RowOf } from '../config/store.ts';
import type { CardData } from './CardData.ts';
import { CardService } from './CardService.ts';
import { getConfigByDefId } from './heroRows.ts';
import { checkEnough } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { asc, by, desc } from './order.ts';
import { HOUR } from './time.ts';

/** An errand as the tables have it, with what the server has drawn for it. */
export type Bounty = RowOf<'expedition'> & Pick<VoyageItem, 'TaskId' | 'CampId' | 'Endtime'>;

export function bountyOf({ VoyageId, TaskId, CampId, Endtime }: VoyageItem): Bounty | undefined {
  const row = find('expedition', VoyageId);
  return row && { ...row, TaskId, CampId, Endtime };
}

/** Whether the player has the energy for an errand, and heroes at home who will do. */
export const canSend = (): boolean =>
  MainPlayerData.Bounties.ready.some(task => {
    const bounty = bountyOf(task);
    if (!bounty?.cost.every(price => checkEnough(price))) return false;
    return conditionsMet(bounty, pickParty(bounty, candidates())).every(Boolean);
  });

/** When the first party is back whose reward can be taken then. */
export const nextReturn = (): number =>
  Math.min(...MainPlayerData.Bounties.running.map(({ Endtime }) => Endtime));

/** The highest errands first. Of equal ones each exchange brings the later ones forward. */
export function sortBounties(tasks: readonly VoyageItem[]): VoyageItem[] {
  const sorted = [...tasks];
  for (let p = 0; p < sorted.length; p++) {
    for (let q = p; q < sorted.length; q++) {
      if (sorted[p].VoyageId < sorted[q].VoyageId) [sorted[p], sorted[q]] = [sorted[q], sorted[p]];
    }
  }
  return sorted;
}

/** What it costs to have an errand done at once: so much for each hour that has begun. */
export function speedUpPrice([price]: ItemEntry[], secondsLeft: number): ItemEntry {
  return { ...price, itemCount: Math.ceil(Math.max(0, secondsLeft) / HOUR) * price.itemCount };
}

/** Who is away. Also who is back already, until his reward is taken. */
export function busyHeroes(): Set<string> {
  const { finished, running, ready } = MainPlayerData.Bounties;
  return new Set([...finished, ...running, ...ready].flatMap(({ CardId }) => CardId));
}

/** Everyone who could be sent: first who is here, the rarest first. */
export function candidates(): CardData[] {
  const busy = busyHeroes();
  return CardService.instance
    .getAllCards()
    .filter(({ type }) => type !== 0)
    .sort(
      by(
        asc(({ id }) => Number(busy.has(id))),
        desc(({ defId }) => getConfigByDefId(defId)?.initStar ?? 0),
      ),
    );
}

/** Those of a camp, the weakest first: they do for most errands. */
export const ofCamp = (heroes: CardData[], camp: number): CardData[] =>
  heroes.filter(hero => hero.camp === camp).sort(asc(({ star }) => star));

/** Whether a party has somebody with enough stars, and then somebody of each camp that is asked for. */
export const conditionsMet = ({ star, CampId }: Bounty, party: CardData[]): boolean[] => [
  party.some(hero => hero.star >= star),
  ...CampId.map(camp => party.some(hero => hero.camp === camp)),
];

const CAMPS = [1, 2, 3, 4, 5, 6];

/** The weakest party that will do, as far as there is one. */
export function pickParty(bounty: Bounty, heroes: CardData[]): CardData[] {
  const { star, CampId, cardNum } = bounty;
  const busy = busyHeroes();
  const here = (camp: number) => ofCamp(heroes, camp).filter(({ id }) => !busy.has(id));
  // best of all somebody who meets two conditions at once
  const camps = [...CampId, ...CAMPS.filter(camp => !CampId.includes(camp))];
  const leader = camps.flatMap(here).find(hero => hero.star >= star);
  const party = leader ? [leader] : [];
  for (const camp of CampId) {
    const [next] = here(camp);
    if (next && party.length < cardNum && !party.some(hero => hero.camp === camp)) party.push(next);
  }
  return party;
}
