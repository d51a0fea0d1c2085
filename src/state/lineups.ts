import type { LineUpInfo, LineUpInfo_LineUpRole } from '../../generated/protocol/Player_pb.ts';
import { replaceStr, sameId } from '../config/format.ts';
import { textOf } from '../config/texts.ts';
import { SQSET_LINE_UP_C } from '../net/requests/login.ts';
import { showSingleInfoConfirm } from '../shell/confirms.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** the place of a line-up that holds its artifact */
export const ARTIFACT = 10;

export function getLineUpInfoByIndex(index: number): LineUpInfo | undefined {
  return MainPlayerData.StateInfo?.lineUpInfo.find(({ Index }) => Index === index);
}

export function checkLineUpHasArtifact(index: number): boolean {
  return getLineUpInfoByIndex(index)?.Roles.some(({ Pos }) => Pos === ARTIFACT) ?? false;
}

export function removeLineUpByServerId(
  id: string | number,
  roles: LineUpInfo_LineUpRole[],
): LineUpInfo_LineUpRole[] {
  return roles.filter(({ RoleId }) => !sameId(RoleId, id));
}

/** Takes a hero out of every line-up that does not need him as its last one, and tells the player. */
export function removeAllLineUpByServerId(id: string): void {
  const left: number[] = [];
  const needed: number[] = [];
  for (const { Index, Type, Roles } of Object.values(MainPlayerData.LineUpInfo)) {
    const others = removeLineUpByServerId(id, Roles);
    if (others.length === Roles.length) continue;
    if (others.some(({ Pos }) => Pos !== ARTIFACT)) {
      // without a name the server keeps the one it has
      SQSET_LINE_UP_C.SendInfo(Index, Type, '', others);
      left.push(Index);
    } else needed.push(Index);
  }
  if (!left.length && !needed.length) return;
  const names = (indexes: number[]) =>
    `【${indexes.map(index => textOf(`@LineUpIndex_${index}`)).join('、')}】`;
  showSingleInfoConfirm(
    (left.length ? `已在${names(left)}阵容中下阵。\n` : '') +
      (needed.length ? replaceStr(textOf('@RemoveLineUpError'), names(needed)) : ''),
  );
}
