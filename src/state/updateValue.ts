import type { PlayerInfo, PushPlayerAttrUpdate } from '../../generated/protocol/Player_pb.ts';
import { Mediator, type Notification } from '../platform/facade.ts';
import { GuidLeaderManager } from '../shell/GuidLeaderManager.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { playSound } from '../shell/SoundManager.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { submitOVData } from './app/submitOVData.ts';
import { MainPlayerData, type PlayerJson } from './MainPlayerData.ts';
import { parseJson } from './parseJson.ts';
import { UPDATETYPE } from './UPDATETYPE.ts';

const { ID_UpdateHPPlayerInfoSync, ID_UpdatePlayer, ID_VIPGiftBuySuccess } = NotificationIDs;

/** Changes the player by the text of an update. Answers false for one that says nothing usable. */
type Change = (player: PlayerInfo, text: string) => boolean;

/** Stores a value in the form that the field has; one that has no such form changes nothing. */
function store(player: PlayerInfo, name: keyof PlayerInfo, value: unknown): boolean {
  const former = player[name];
  if (value === undefined || value === null) return false;
  let next = value;
  if (typeof former === 'number' || typeof former === 'bigint') {
    const number = Number(value);
    if (!Number.isFinite(number)) return false;
    next = typeof former === 'bigint' ? BigInt(Math.trunc(number)) : number;
  }
  if (Array.isArray(former) && !Array.isArray(next)) return false;
  Object.assign(player, { [name]: next });
  return true;
}

const field =
  (name: keyof PlayerInfo): Change =>
  (player, text) =>
    store(player, name, Array.isArray(player[name]) ? parseJson(text) : text);

/** What the places of the list mean that tells several fields at once. */
const SEVERAL: Record<number, keyof PlayerInfo> = {
  0: 'name',
  2: 'cardMaxCount',
  3: 'buyCardGridNum',
  4: 'guildName',
  5: 'combat',
  8: 'guildID',
};

function setSeveral(player: PlayerInfo, text: string): boolean {
  const values = parseJson<unknown[]>(text);
  if (!Array.isArray(values)) return false;
  for (const [place, name] of Object.entries(SEVERAL)) store(player, name, values[Number(place)]);
  return true;
}

function setPrivileges(_: PlayerInfo, text: string): boolean {
  const privilegeData = parseJson<PlayerJson['privilegeData']>(text);
  if (privilegeData) MainPlayerData.json = { ...MainPlayerData.json, privilegeData };
  return privilegeData !== undefined;
}

/** From this level on the guide no longer keeps the celebration back. */
const GUIDED = 6;

/** Celebrates the player's level if it is higher than it was before `change`. Any news of him may bring it. */
export function watchLevel<T>(change: () => T): T {
  const former = MainPlayerData.PlayerInfo?.level;
  const result = change();
  const { level = 0 } = MainPlayerData.PlayerInfo ?? {};
  // the first that is told of him
  if (former === undefined) return result;
  MainPlayerData.oldLv = former;
  if (level <= former) return result;
  if (level >= GUIDED || !(GuidLeaderManager.leading || GuidLeaderManager.isLeader)) {
    playSound('button');
    if (level < MainPlayerData.maxPlayerLv) sendNotification(NotificationIDs.ID_OpenPanelLevelUp, level);
  }
  sendNotification(NotificationIDs.ID_UpdatePlayerLevel);
  submitOVData('levelUp');
  return result;
}

const setLevel: Change = (player, text) => watchLevel(() => store(player, 'level', text));

/** What each kind of update changes, and who hears of it. */
const UPDATES: Record<number, [change: Change, note?: string]> = {
  [UPDATETYPE.COIN_UPDATE]: [field('Coin'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.DIAMOND_UPDATE]: [field('Gold'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.CARD_EXP_UPDATE]: [field('cardExp'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.OFFER_SCORE_UPDATE]: [field('voyage'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.PALYER_LEVEL_UPDATE]: [setLevel, ID_UpdatePlayer],
  [UPDATETYPE.PLAYER_EXP_IPDATE]: [field('exp'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.VIP_LEVEL_UPDATE]: [field('VipLevel'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.VIP_EXP_UPDATE]: [field('vipExp'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.PLAYER_DATA]: [setSeveral, ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATENUMDATA]: [field('NumData')],
  [UPDATETYPE.FRIENDVALUE]: [field('friendValue'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATEMEDAL]: [field('SmeltValue')],
  [UPDATETYPE.UPDATERIGHT]: [setPrivileges],
  [UPDATETYPE.VIPGIFTARR]: [field('getVipAwardIds'), ID_VIPGiftBuySuccess],
  [UPDATETYPE.BLACKMARKET]: [field('treasureIntegral'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.STARCOIN]: [field('expeditionBadge'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATE_XIANZHI]: [field('prophetCrystal'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATE_TIANTI]: [field('ladderIntegral'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATE_ZHAOHUAN]: [field('drawIntegral'), screenNotes.PanelGetNewCardMediator.REFRESHSTATE],
  [UPDATETYPE.UPDATE_HORNR]: [field('HonorValue'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATE_SPIRIT]: [field('spirit'), ID_UpdateHPPlayerInfoSync],
  [UPDATETYPE.UPDATE_SHENGWEN]: [field('xmValue'), screenNotes.PanelSpecialGachaMediator.UPDATESHENGWEN],
};

/** Applies the server's changes of single fields of the player's record. */
export class updateValue extends Mediator {
  static readonly NAME = 'updateValue';

  constructor() {
    super(updateValue.NAME);
  }

  listNotificationInterests(): string[] {
    return [NotificationIDs.ID_GetUpdateValue];
  }

  handleNotification({ body }: Notification): void {
    this.doUpdate(body as PushPlayerAttrUpdate);
  }

  doUpdate({ attrUpdateInfo }: Pick<PushPlayerAttrUpdate, 'attrUpdateInfo'>): void {
    for (const { attrType, value } of attrUpdateInfo) {
      const [change, note] = UPDATES[attrType] ?? [];
      // the record that is still to come holds the change already
      if (!change || !MainPlayerData.PlayerInfo) continue;
      if (!change(MainPlayerData.PlayerInfo, value)) console.error('not updated', attrType, value);
      else if (note) sendNotification(note);
    }
  }
}
