import type { FetchCSPlayerInfoRet, SkyLadderItemInfo } from '../../../generated/protocol/CsBattle_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { RowOf } from '../../config/store.ts';
import type { HeroRef } from '../../parts/heroCards.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { CardService } from '../../state/CardService.ts';
import { ARTIFACT, getLineUpInfoByIndex } from '../../state/lineups.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

export const CLOSED = '跨服·斗魂竞技周六00：00开启';
export const NOTHING_LEFT = '没有免费次数可用';

/** an opponent who is no player, but a line-up of the tables */
export const isFromTable = ({ IdentityType }: SkyLadderItemInfo) => IdentityType !== 2;

/** Who fights, by his place on the grid, and how they stand. */
export interface Team {
  formation?: RowOf<'formationData'>;
  heroes: Record<number, HeroRef>;
}

const config = ConfigProxy.instance;

export function ownTeam(): Team & { power: number } {
  const lineUp =
    getLineUpInfoByIndex(GlobalVas.BattleNewType.CSFIGHT) ?? Object.values(MainPlayerData.LineUpInfo)[0];
  const roles = (lineUp?.Roles ?? []).filter(({ Pos }) => Pos !== ARTIFACT);
  const heroes = roles.flatMap(({ RoleId, Pos }) => {
    const hero = CardService.instance.getCardServerDataById(RoleId);
    return hero ? [[Pos, hero] as const] : [];
  });
  const powers = roles.map(({ RoleId }) => CardService.instance.getCardDataById(RoleId)?.power ?? 0);
  return {
    formation: config.getFormationInfoById(lineUp?.Type ?? 0),
    heroes: Object.fromEntries(heroes),
    power: Math.floor(powers.reduce((sum, power) => sum + power, 0)),
  };
}

export function teamOfPlayer({ lineUpType, cardInfo }: FetchCSPlayerInfoRet): Team {
  const heroes = Object.fromEntries(cardInfo.map(hero => [hero.pos, hero]));
  return { formation: config.getFormationInfoById(lineUpType), heroes };
}

/** Its men stand on the open places of their formation, in order. */
export function teamFromTable({ CfgItemId }: SkyLadderItemInfo): Team {
  const unit = config.onGetunitDataByID(CfgItemId);
  const formation = config.getFormationInfoById(unit?.formation ?? 0);
  const heroes = (formation?.posList ?? []).flatMap((place, i) => {
    const man = config.getmonsterNewData(unit?.monster[i] ?? 0);
    const hero = man && config.getCardDataByID(man.cardId);
    return hero
      ? [[place, { DefId: hero.id, LvDefId: man.level, StarDefId: 100 * hero.id + man.star }] as const]
      : [];
  });
  return { formation, heroes: Object.fromEntries(heroes) };
}

/** The places of a grid as they are drawn: the opponent faces the player, so his last row is the uppermost. */
export const OWN_PLACES = [1, 2, 3, 4, 5, 6, 7, 8, 9];
export const THEIR_PLACES = [7, 8, 9, 4, 5, 6, 1, 2, 3];
