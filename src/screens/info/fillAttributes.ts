import type { AttrKindEntry } from '../../config/parse.ts';
import { attrText } from '../../parts/attributes.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';

/** Lists what a thing gives, a line for each attribute. */
export function fillAttributes(
  list: List<Ui<'Com_Info_Attr'>>,
  attributes: AttrKindEntry[],
  between?: string,
): void {
  list.fill(attributes, (line, attribute) => {
    line.icon.url = `${RES}Attr${attribute.attrType}`;
    line.lab_attr.textContent = attrText(attribute, between);
  });
}
