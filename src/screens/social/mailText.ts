import type { MailInfo } from '../../../generated/protocol/Mail_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { plain, replaceStr } from '../../config/format.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** What fills the places of a mail's text: the player's name and the parameters that came with it. */
type Fill = (name: string, parameters: string[]) => string[];

const all: Fill = (_, parameters) => parameters;
const first: Fill = (_, [one]) => [one];
const nameAndFirst: Fill = (name, [one]) => [name, one];

/** The guild's tier in the league, by its number or by its name. */
const nameAndTier: Fill = (name, [tier]) => [
  name,
  ConfigProxy.instance.getGuildIntergralData(tier)?.name ?? tier,
];

/** By the mail's template; all others name only the player. */
const FILLS: [templates: number[], fill: Fill][] = [
  [[0], () => []],
  [[1, 2], first],
  [[10, 11, 12, 35, 36, 37], all],
  [[38, 40, 42, 43, 46, 50, 53, 54, 55, 56, 57, 58, 59, 60, 61, 62, 100, 101], nameAndFirst],
  [[39], nameAndTier],
  [[110], (name, parameters) => [name, parameters.join('')]],
  [[111], (name, parameters) => [name, parameters.slice(0, 3).join()]],
];
const fills = new Map(FILLS.flatMap(([templates, fill]) => templates.map(id => [id, fill] as const)));

/** Its text is its own, not the template's. */
const WRITTEN = 37;
/** These say nothing beyond their title. */
const isBare = (id: number) => (id >= 3 && id <= 9) || (id >= 13 && id <= 34) || id === 41;

/** A letter of a kind that the client doesn't know brings its own. */
export const mailTitle = ({ MailId, Title }: MailInfo) =>
  ConfigProxy.instance.getMailContent(MailId)?.name ?? Title;

/** What a mail says. A place for which nothing came stays empty. */
export function mailText({ MailId, Params, text }: MailInfo): string {
  if (isBare(MailId)) return '';
  const template = MailId === WRITTEN ? text : ConfigProxy.instance.getMailContent(MailId)?.content;
  const name = MainPlayerData.PlayerInfo?.name ?? '';
  const values = (fills.get(MailId) ?? (() => [name]))(name, Params);
  return replaceStr(template ?? '', ...values.map(value => plain(value ?? ''))).replace(/\{\d+\}/g, '');
}
