import * as Consume from '../../generated/protocol/Consume_pb.ts';
import * as Notice from '../../generated/protocol/Notice_pb.ts';
import * as Player from '../../generated/protocol/Player_pb.ts';
import * as PlayerGuide from '../../generated/protocol/PlayerGuide_pb.ts';
import * as RedTag from '../../generated/protocol/RedTag_pb.ts';
import * as Reward from '../../generated/protocol/Reward_pb.ts';
import { itemsOf } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import { code } from '../net/code.ts';
import { SQFRIEND_APPLY_LIST_C_VALUE } from '../net/requests/social.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../shell/GuidLeaderManager.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { toast } from '../shell/toast.ts';
import { updateConsumInfo, updateplayerShuXing } from '../state/consume.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { getUTCTime } from '../state/time.ts';
import { watchLevel } from '../state/updateValue.ts';
import { none, on, type Reply, tell } from './reply.ts';

const { PanelBattleFieldDefenderMediator, PanelGetNewCardMediator, PanelPVPCSFightRankMediator } = screenNotes;

/** a reward that the screens show on their own */
const SILENT = 1;

function doRewardInfo({ showType, Items }: Reward.ShowItems): void {
  if (showType === SILENT || !Items?.ShowItems.length) return;
  sendNotification(NotificationIDs.ID_OpenPanelGetRewards, itemsOf(Items.ShowItems));
}

function doConSumeInfo(message: Consume.HPConsumeInfo): void {
  const { AttrInfo } = message;
  if (AttrInfo) watchLevel(() => updateplayerShuXing(AttrInfo));
  updateConsumInfo(message.ConsumeItem);
  sendNotification(NotificationIDs.ID_UpdateHPConsumeInfo, message);
}

/** Only those that have changed may be listed, or none: the others stay. */
function storeLineUps(lineUps: Player.LineUpInfo[]): void {
  const { LineUpInfo, StateInfo } = MainPlayerData;
  for (const lineUp of lineUps) LineUpInfo[lineUp.Index] = lineUp;
  if (StateInfo) StateInfo.lineUpInfo = Object.values(LineUpInfo);
}

export const player: Reply[] = [
  on(
    code.PLAYER_INFO_SYNC_S,
    Player.HPPlayerInfoSyncSchema,
    '玩家信息同步',
    ({ PlayerInfos: [info] }) => info && watchLevel(() => MainPlayerData.setPlayerInfo(info)),
    tell(NotificationIDs.ID_UpdateHPPlayerInfoSync),
    tell(PanelGetNewCardMediator.REFRESHSTATE, none),
  ),
  on(
    code.STATE_INFO_SYNC_S,
    Player.HPPlayerStateSyncSchema,
    state => {
      MainPlayerData.StateInfo = state;
      storeLineUps(state.lineUpInfo);
    },
    tell(NotificationIDs.ID_UpdateHPPlayerStateSync),
  ),
  on(
    code.SET_LINE_UP_S,
    Player.PlayerLineUpListSchema,
    ({ LineUp }) => storeLineUps(LineUp),
    '阵容保存返回',
    tell(NotificationIDs.ID_UpdatePlayerLineUpList, none),
    tell(PanelBattleFieldDefenderMediator.CLEARLINEUP, none),
    tell(PanelPVPCSFightRankMediator.REFRESHLINEUP, none),
  ),
  on(code.PUSH_PLAYER_ATTR_CHANGE, Player.PushPlayerAttrUpdateSchema, '更新数据返回', tell(NotificationIDs.ID_GetUpdateValue)),
  on(
    code.PLAYER_CONSUME_S,
    Consume.HPConsumeInfoSchema,
    '玩家消耗',
    doConSumeInfo,
    tell(PanelGetNewCardMediator.REFRESHSTATE, none),
    // nothing else may tell of the payment
    tell(NotificationIDs.ID_UpdateHPPlayerInfoSync, none),
    tell(NotificationIDs.ID_UpdateItemInfo, none),
  ),
  on(code.SHOW_ITEM_S, Reward.ShowItemsSchema, '玩家发奖', doRewardInfo),
  on(code.PLAYER_AWARD_S, Reward.HPPlayerRewardSchema, '发奖废弃协议，若出现告诉后端'),
  on(code.CREATETIME_S, Player.HPCreateTimeSchema, '角色创建时间返回', ({ CreateTime }) => {
    MainPlayerData.CreateTime = CreateTime;
    MainPlayerData.CreateTimeStr = getUTCTime(CreateTime * 1000, 2);
  }),
  on(code.NOTICE_PUSH, Notice.HPNoticeSchema, tell(NotificationIDs.ID_UpdateNotice, none)),
  on(code.ROLE_AUTHORIZATION_S, Player.HPPlayerAuthorizationRetSchema, ({ authorization }) => {
    GlobalVas.authorization = authorization;
    if (authorization) sendNotification(NotificationIDs.ID_OpenCenterTip, textOf('@successShiMing'));
    else toast(textOf('@failShiMing'));
  }),

  // Red dots and tags, the guide
  on(code.ALL_RED_INFO_S, Player.AllRedInfoSchema, '红点消息返回', m => RedPointMgr.instance.getRedPoint(m)),
  on(code.PUSH_RED_INFO_S, Player.PushRedInfoSchema, '红点推送消息返回', message => {
    RedPointMgr.instance.getRedPointPushRedInfo(message);
    if (message.redType === RedType.RED_FRIEND_APPLY) SQFRIEND_APPLY_LIST_C_VALUE.SendInfo();
  }),
  on(
    code.RED_TAG_STATUS_S,
    RedTag.HPShowTagRetSchema,
    ({ redTagInfos }) => {
      for (const { codeId, isShow, childList } of redTagInfos) {
        GlobalVas.redTagArr[codeId] = isShow;
        GlobalVas.redTagChildList[codeId] = childList;
      }
    },
    tell(NotificationIDs.ID_UpdateRedTag, none),
  ),
  on(code.GUIDE_S, PlayerGuide.HPGuideRetSchema, ({ guideIds }) => {
    if (!GuidLeaderManager.isTest) sendNotification(NotificationIDs.ID_OpenGuidLeaderPanel, guideIds[0]);
  }),
  on(code.ENHANCE_GUIDE_RESPONSE_S, PlayerGuide.EnhanceGuideResponseSchema, tell(NotificationIDs.ID_UpdateChengZhangLu)),
];
