import type { AttrKindEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { attributeValue } from '../../parts/attributes.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { CardData } from '../../state/CardData.ts';
import { CardService } from '../../state/CardService.ts';

export interface Change {
  attrType: number;
  attrAbs: number;
  before: number;
  after: number;
}

/** Each attribute that one of two things has, with what both give of it. The new one's come first. */
export function changesOf(before: readonly AttrKindEntry[], after: readonly AttrKindEntry[]): Change[] {
  const changes = new Map<string, Change>();
  const add = (entries: readonly AttrKindEntry[], side: 'before' | 'after') => {
    for (const { attrType, attrAbs, attrValue } of entries) {
      const key = `${attrType}_${attrAbs}`;
      const change = changes.get(key) ?? { attrType, attrAbs, before: 0, after: 0 };
      change[side] += attrValue;
      changes.set(key, change);
    }
  };
  add(after, 'after');
  add(before, 'before');
  return [...changes.values()];
}

/** Shows what a thing gives beside what another would; better is green, worse is red. */
export function fillChanges(
  list: List<Ui<'Comp_Change'>>,
  before: readonly AttrKindEntry[],
  after: readonly AttrKindEntry[],
): void {
  list.fill(changesOf(before, after), (row, { attrType, attrAbs, before, after }) => {
    row.icon.url = `${RES}Attr${attrType}`;
    row.title.textContent = textOf(`@Attr_${attrType}`);
    row.before.textContent = attributeValue(attrType, before, attrAbs);
    row.after.textContent = attributeValue(attrType, after, attrAbs);
    row.el.toggleAttribute('data-worse', after < before);
  });
}

/** How much stronger a hero would be with other gear. */
export function gainOf(hero: CardData, gear: Partial<CardData>): number {
  const service = CardService.instance;
  const wearer = Object.assign(new CardData(), hero, gear);
  return service.getPowerCount({ attrs: service.GetCardAttr(wearer) }) - hero.power;
}

/** "战力 +120", in green or red. */
export function showGain(label: HTMLElement, gain: number): void {
  label.textContent = `战力 ${gain < 0 ? '' : '+'}${gain}`;
  label.toggleAttribute('data-worse', gain < 0);
}
