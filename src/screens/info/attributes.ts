import { textOf } from '../../config/common.ts';
import type { AttrKindEntry } from '../../config/parse.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { RATE } from '../../state/attributes.ts';
import { RES } from '../../state/itemBox.ts';

/** "攻击：120"; a rate is written in tenths of a percent. */
export function attrText({ attrType, attrAbs, attrValue }: AttrKindEntry, between = '：'): string {
  const value = attrAbs === RATE ? `${attrValue / 10}%` : attrValue;
  return textOf(`@Attr_${attrType}`) + between + value;
}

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
