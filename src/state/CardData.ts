/** A hero as screens show him. */
export class CardData {
  /** on the server */
  id?: string;
  name = '';
  camp = 0;
  /** profession 2 to 5; 0: only material */
  type = 0;
  level = 0;
  /** the level that a resonance cell lends him; 0 outside */
  resonancelevel = 0;
  star = 0;
  /** bloodline pieces by part; the id is "0" for none */
  bloodEquips: { id: string }[] = [];
}
