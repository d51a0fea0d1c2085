import type { RichText } from '../platform/ui/elements.ts';
import { BaseService } from '../shell/BaseService.ts';
import type { CardData } from './CardData.ts';
import { drop, held } from './held.ts';
import { ServiceManager } from './ServiceManager.ts';

/** How a hero's name is written, by his grade from 0 to 5. */
const NAMES = [
  { fill: 'FFFFFF', edge: '#000000' },
  { fill: 'C8FBBB', edge: '#234402' },
  { fill: 'ABFCEC', edge: '#074283' },
  { fill: 'FFCAF8', edge: '#4B0163' },
  { fill: 'FDE2BB', edge: '#584404' },
  { fill: 'FED6D6', edge: '#743104' },
];

/** The player's heroes. */
export class CardService extends BaseService {
  static get instance(): CardService {
    return ServiceManager.get(CardService)!;
  }

  /** by their id on the server */
  get cards(): Record<string, CardData> {
    return held.cards;
  }

  onClearData(): void {
    drop('cards');
  }

  getCardDataById(id: string): CardData | undefined {
    return this.cards[id];
  }

  SetHeroNameColor(field: RichText, name: string, grade: number): void {
    const { fill, edge } = NAMES[Math.max(0, Math.min(grade, 5))];
    field.text = `[color=#${fill}]${name}[/color]`;
    field.style.webkitTextStrokeColor = edge;
  }
}
