/** What each kind of gear gives, in one form. */
import type { RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import type { AttrKindEntry } from '../config/parse.ts';
import { PLAIN } from './attributes.ts';
import type { BloodEquip } from './BloodEquipService.ts';

export const runeAttributes = (attributes: RuneInfo['AttributeData']): AttrKindEntry[] =>
  attributes.map(({ id, type, value }) => ({ attrType: id, attrAbs: type, attrValue: value }));

type Piece = Pick<BloodEquip, 'attrType' | 'attrValue' | 'refineData'>;

export const mainAttribute = ({ attrType, attrValue }: Piece): AttrKindEntry => ({
  attrType,
  attrAbs: PLAIN,
  attrValue,
});

/** Those that refining brings. */
export const refined = (
  attributes: readonly { attrId: number; valueType: number; val: number }[] = [],
): AttrKindEntry[] =>
  attributes.map(({ attrId, valueType, val }) => ({ attrType: attrId, attrAbs: valueType, attrValue: val }));

export const bloodAttributes = (piece: Piece): AttrKindEntry[] => [
  mainAttribute(piece),
  ...refined(piece.refineData?.attrs),
];
