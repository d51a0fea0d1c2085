import * as Card from '../../generated/protocol/Card_pb.ts';
import * as CardOpr from '../../generated/protocol/CardOpr_pb.ts';
import * as Draw from '../../generated/protocol/Draw_pb.ts';
import * as DrawOpr from '../../generated/protocol/DrawOpr_pb.ts';
import * as Player from '../../generated/protocol/Player_pb.ts';
import * as ResonanceCell from '../../generated/protocol/ResonanceCell_pb.ts';
import { code } from '../net/code.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { CardService } from '../state/CardService.ts';
import { ResonanceCellService } from '../state/ResonanceCellService.ts';
import { anyway, none, on, onBare, type Reply, tell } from './reply.ts';

const { PanelExpeditionDetailMeditor, PanelGetNewCardMediator, PanelGetNewCardResultMediaor, PanelSpecialGachaMediator } = screenNotes;

export const heroes: Reply[] = [
  on(
    code.CARD_INFO_SYNC_S,
    Card.HPCardInfoSyncSchema,
    '卡牌数据更新',
    ({ CardInfos, isDel }) => {
      const service = CardService.instance;
      for (const record of CardInfos) {
        if (isDel) service.removeCard(record.Id);
        else service.updateCardServer(record);
      }
    },
    tell(PanelExpeditionDetailMeditor.REFRESHCARDINFO, none),
    tell(PanelSpecialGachaMediator.REFRESHCARDINFO, none),
  ),
  on(code.CARD_LV_UP_S, CardOpr.HPCardLvUpRetSchema, tell(NotificationIDs.ID_HPCardLvUpRet)),
  anyway(
    () => {
      CardService.instance.cardComposeTempData = undefined;
    },
    on(code.CARD_STAR_UP_S, CardOpr.HPCardStarUpRetSchema, tell(NotificationIDs.ID_HPCardStarUpRet)),
  ),
  on(code.CARD_STEPS_UP_S, CardOpr.HPCardStepsUpRetSchema, tell(NotificationIDs.ID_HPCardStepsUpRet)),
  onBare(code.CARD_EXCHANGE_S, '卡牌置换的返回---------废弃---'),
  on(code.CARD_AWARAD_S, Player.CardAwardInfoSchema, '卡片首次获得奖励返回', m => CardService.instance.UpdateBookAward(m)),
  on(
    code.DRAW_INFO_SYNC_S,
    Draw.HPDrawInfoSyncSchema,
    '抽卡数据',
    ({ DrawInfo }) => {
      GameConfig.DrawCardFreeArr = DrawInfo;
    },
    tell(PanelGetNewCardMediator.REFRESHSTATE, none),
    tell(PanelSpecialGachaMediator.TRANSCARD),
  ),
  on(code.DRAW_S, DrawOpr.HPDrawRetSchema, '抽奖返回数据', tell(PanelGetNewCardMediator.HASDRAW, none), tell(PanelGetNewCardResultMediaor.DRAWED)),
  on(code.RESONANCE_CELL, ResonanceCell.ResonanceCellInfoSchema, '原力水晶数据返回', m => ResonanceCellService.instance.getInfo(m)),
];
