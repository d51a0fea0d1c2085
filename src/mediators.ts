import { DFightMediator } from './screens/battle/DFightMediator.ts';
import { PanelBuffXQMediator } from './screens/battle/PanelBuffXQMediator.ts';
import { PanelFightBuffMediator } from './screens/battle/PanelFightBuffMediator.ts';
import { PanelZhanBaoMediator } from './screens/battle/PanelZhanBaoMediator.ts';
import { resultWindows } from './screens/battle/ResultWindow.ts';
import { DCenterTipMediator } from './screens/dialogs/DCenterTipMediator.ts';
import { DHelpMediator } from './screens/dialogs/DHelpMediator.ts';
import { PanelInfoConfirmMediator } from './screens/dialogs/PanelInfoConfirmMediator.ts';
import { PanelInfoNewConfirmMediator } from './screens/dialogs/PanelInfoNewConfirmMediator.ts';
import { PanelInfoPower } from './screens/dialogs/PanelInfoPowerMediator.ts';
import { PanelEightMediator } from './screens/events/PanelEightMediator.ts';
import { PanelFuLiMediator } from './screens/events/PanelFuLiMediator.ts';
import { PanelFuLiRewardMediator } from './screens/events/PanelFuLiRewardMediator.ts';
import { PanelMyLuckyBagsTicketMediator } from './screens/events/PanelMyLuckyBagsTicketMediator.ts';
import { PanelNewFirstRechargeMediator } from './screens/events/PanelNewFirstRechargeMediator.ts';
import { PanelOnLineTimeMediator } from './screens/events/PanelOnLineTimeMediator.ts';
import { PanelSevenMediator } from './screens/events/PanelSevenMediator.ts';
import { PanelTaskMediator } from './screens/events/PanelTaskMediator.ts';
import { PanelTaskRewardMediator } from './screens/events/PanelTaskRewardMediator.ts';
import { PanelTimeActivityDrawMediator } from './screens/events/PanelTimeActivityDrawMediator.ts';
import { PanelTimeActivityMediator } from './screens/events/PanelTimeActivityMediator.ts';
import { PanelTimeActivityRankMediator } from './screens/events/PanelTimeActivityRankMediator.ts';
import { PanelTimeActivityShopMediator } from './screens/events/PanelTimeActivityShopMediator.ts';
import { PanelGMToolsMediator } from './screens/gm/PanelGMToolsMediator.ts';
import { DGuidLeaderMediator } from './screens/guide/DGuidLeaderMediator.ts';
import { PanelApplyListMediator } from './screens/guild/PanelApplyListMediator.ts';
import { PanelCYOPRMediator } from './screens/guild/PanelCYOPRMediator.ts';
import { PanelGuildBXMediator } from './screens/guild/PanelGuildBXMediator.ts';
import { PanelGuildDWJLMediator } from './screens/guild/PanelGuildDWJLMediator.ts';
import { PanelGuildFBRankMediator } from './screens/guild/PanelGuildFBRankMediator.ts';
import { PanelGuildFightInFoMediator } from './screens/guild/PanelGuildFightInFoMediator.ts';
import { PanelGuildFightMediator } from './screens/guild/PanelGuildFightMediator.ts';
import { PanelGuildGraRiZhiMediator } from './screens/guild/PanelGuildGraRiZhiMediator.ts';
import { PanelGuildMainMediator } from './screens/guild/PanelGuildMainMediator.ts';
import { PanelGuildNewOPRMediator } from './screens/guild/PanelGuildNewOPRMediator.ts';
import { PanelGuildRankMediator } from './screens/guild/PanelGuildRankMediator.ts';
import { PanelGuildRiZhiMediator } from './screens/guild/PanelGuildRiZhiMediator.ts';
import { PanelGuildWFMediator } from './screens/guild/PanelGuildWFMediator.ts';
import { PanelHYRewardMediator } from './screens/guild/PanelHYRewardMediator.ts';
import { PanelDrawCardDetailMediator } from './screens/heroes/PanelDrawCardDetailMediator.ts';
import { PanelGetNewCardMediator } from './screens/heroes/PanelGetNewCardMediator.ts';
import { PanelGetNewCardResultMediaor } from './screens/heroes/PanelGetNewCardResultMediaor.ts';
import { PanelResonanceCellConfirmMediator } from './screens/heroes/PanelResonanceCellConfirmMediator.ts';
import { PanelResonanceCellMainMediator } from './screens/heroes/PanelResonanceCellMainMediator.ts';
import { PanelResonanceCellSelectMediator } from './screens/heroes/PanelResonanceCellSelectMediator.ts';
import { PanelResonanceCellUninstallMediator } from './screens/heroes/PanelResonanceCellUninstallMediator.ts';
import { PanelRoleArtifactMediator } from './screens/heroes/PanelRoleArtifactMediator.ts';
import { PanelRoleChooseRoleMediator } from './screens/heroes/PanelRoleChooseRoleMediator.ts';
import { PanelRoleFormationMediator } from './screens/heroes/PanelRoleFormationMediator.ts';
import { PanelRoleInfoMediator } from './screens/heroes/PanelRoleInfoMediator.ts';
import { PanelRoleMainMediator } from './screens/heroes/PanelRoleMainMediator.ts';
import { PanelRolePropertyMediator } from './screens/heroes/PanelRolePropertyMediator.ts';
import { PanelRoleRebornMediator } from './screens/heroes/PanelRoleRebornMediator.ts';
import { PanelRoleRestrictsMediator } from './screens/heroes/PanelRoleRestrictsMediator.ts';
import { PanelRoleSetFightMediator } from './screens/heroes/PanelRoleSetFightMediator.ts';
import { PanelRoleShrineMediator } from './screens/heroes/PanelRoleShrineMediator.ts';
import { PanelRoleStepUpMediator } from './screens/heroes/PanelRoleStepUpMediator.ts';
import { PanelRoleViewMediator } from './screens/heroes/PanelRoleViewMediator.ts';
import { PanelSpecialGachaMediator } from './screens/heroes/PanelSpecialGachaMediator.ts';
import { PanelGetRewardsMediator } from './screens/info/PanelGetRewardsMediator.ts';
import { PanelInfoArtifactMediator } from './screens/info/PanelInfoArtifactMediator.ts';
import { PanelInfoEquipMediator } from './screens/info/PanelInfoEquipMediator.ts';
import { PanelInfoItemMediator } from './screens/info/PanelInfoItemMediator.ts';
import { PanelInfoLevelUpMediator } from './screens/info/PanelInfoLevelUpMediator.ts';
import { PanelInfoRuneMediator } from './screens/info/PanelInfoRuneMediator.ts';
import { PanelInfoShowPossibility } from './screens/info/PanelInfoShowPossibility.ts';
import { PanelInfoSkillMediator } from './screens/info/PanelInfoSkillMediator.ts';
import { PanelReachedMediator } from './screens/info/PanelReachedMediator.ts';
import { PanelShowRewardsMediator } from './screens/info/PanelShowRewardsMediator.ts';
import { PanelArtifactMainMediator } from './screens/items/PanelArtifactMainMediator.ts';
import { PanelBagEquipComposeMediator } from './screens/items/PanelBagEquipComposeMediator.ts';
import { PanelBagMainMediator } from './screens/items/PanelBagMainMediator.ts';
import { PanelBagSelectItemMediator } from './screens/items/PanelBagSelectItemMediator.ts';
import { PanelBagUseCountMediator } from './screens/items/PanelBagUseCountMediator.ts';
import { PanelBloodEquipInfoMediator } from './screens/items/PanelBloodEquipInfoMediator.ts';
import { PanelBloodEquipRecastMediator } from './screens/items/PanelBloodEquipRecastMediator.ts';
import { PanelEquipChangeMediator } from './screens/items/PanelEquipChangeMediator.ts';
import { PanelEquipInfoMediator } from './screens/items/PanelEquipInfoMediator.ts';
import { PanelRuneInfoMediator } from './screens/items/PanelRuneInfoMediator.ts';
import { PanelRuneRecastMediator } from './screens/items/PanelRuneRecastMediator.ts';
import { PanelRuneViewSkillMediator } from './screens/items/PanelRuneViewSkillMediator.ts';
import { DZhiYeMediator } from './screens/login/DZhiYeMediator.ts';
import { PanelLoadingMediator } from './screens/login/PanelLoadingMediator.ts';
import { PanelLoginAgeMediator } from './screens/login/PanelLoginAgeMediator.ts';
import { PanelLoginAgreeMediator } from './screens/login/PanelLoginAgreeMediator.ts';
import { PanelLoginMainMediator } from './screens/login/PanelLoginMainMediator.ts';
import { PanelLoginNoticeMediator } from './screens/login/PanelLoginNoticeMediator.ts';
import { PanelLoginServerMediator } from './screens/login/PanelLoginServerMediator.ts';
import { PanelLiaoTianMediator } from './screens/main/PanelLiaoTianMediator.ts';
import { PanelMainActivityMediator } from './screens/main/PanelMainActivityMediator.ts';
import { PanelMainCityMediator } from './screens/main/PanelMainCityMediator.ts';
import { PanelMainTogglePageMediator } from './screens/main/PanelMainTogglePageMediator.ts';
import { PanelMainUserInfoMediator } from './screens/main/PanelMainUserInfoMediator.ts';
import { PanelUserInfoMediator } from './screens/main/PanelUserInfoMediator.ts';
import { PanelBattleFieldChoseRemainsMediator } from './screens/pve/PanelBattleFieldChoseRemainsMediator.ts';
import { PanelBattleFieldDefenderMediator } from './screens/pve/PanelBattleFieldDefenderMediator.ts';
import { PanelBattleFieldFinishMediator } from './screens/pve/PanelBattleFieldFinishMediator.ts';
import { PanelBattleFieldInnerBattleMediator } from './screens/pve/PanelBattleFieldInnerBattleMediator.ts';
import { PanelBattleFieldRecoverMediator } from './screens/pve/PanelBattleFieldRecoverMediator.ts';
import { PanelBattleFieldRemainsMediator } from './screens/pve/PanelBattleFieldRemainsMediator.ts';
import { PanelBattleFieldTravelTraderMediator } from './screens/pve/PanelBattleFieldTravelTraderMediator.ts';
import { PanelChapterFindMediator } from './screens/pve/PanelChapterFindMediator.ts';
import { PanelDailyFBMediator } from './screens/pve/PanelDailyFBMediator.ts';
import { PanelEndlessFBMediator } from './screens/pve/PanelEndlessFBMediator.ts';
import { PanelEndlessSkillMediator } from './screens/pve/PanelEndlessSkillMediator.ts';
import { PanelExPeditionMediator } from './screens/pve/PanelExPeditionMediator.ts';
import { PanelExpeditionDetailMeditor } from './screens/pve/PanelExpeditionDetailMeditor.ts';
import { PanelHeveanMediator } from './screens/pve/PanelHeveanMediator.ts';
import { PanelLiLianMediator } from './screens/pve/PanelLiLianMediator.ts';
import { PanelSpaceCopyAnswerMediator } from './screens/pve/PanelSpaceCopyAnswerMediator.ts';
import { PanelSpaceCopyChooseMediator } from './screens/pve/PanelSpaceCopyChooseMediator.ts';
import { PanelSpaceCopyMainMediator } from './screens/pve/PanelSpaceCopyMainMediator.ts';
import { PanelSpaceCopyPassRewardMediator } from './screens/pve/PanelSpaceCopyPassRewardMediator.ts';
import { PanelSpaceCopyShopMediator } from './screens/pve/PanelSpaceCopyShopMediator.ts';
import { PanelSpaceCopyUseItemMediator } from './screens/pve/PanelSpaceCopyUseItemMediator.ts';
import { PanelStarRewordMediator } from './screens/pve/PanelStarRewordMediator.ts';
import { PanelTrailTowerMediator } from './screens/pve/PanelTrailTowerMediator.ts';
import { PanelCaptureCityMediator } from './screens/pvp/PanelCaptureCityMediator.ts';
import { PanelCaptureMainMediator } from './screens/pvp/PanelCaptureMainMediator.ts';
import { PanelCaptureRecordMediator } from './screens/pvp/PanelCaptureRecordMediator.ts';
import { PanelPVPCSFightHeroMediator } from './screens/pvp/PanelPVPCSFightHeroMediator.ts';
import { PanelPVPCSFightPrepareMediator } from './screens/pvp/PanelPVPCSFightPrepareMediator.ts';
import { PanelPVPCSFightRankMediator } from './screens/pvp/PanelPVPCSFightRankMediator.ts';
import { PanelPVPCSFightRankRewardMediator } from './screens/pvp/PanelPVPCSFightRankRewardMediator.ts';
import { PanelPvpFightMediator } from './screens/pvp/PanelPvpFightMediator.ts';
import { PanelPvpMainMediator } from './screens/pvp/PanelPvpMainMediator.ts';
import { PanelPvpRecordMediator } from './screens/pvp/PanelPvpRecordMediator.ts';
import { PanelRankMediator } from './screens/pvp/PanelRankMediator.ts';
import { PanelRankPowerDetailMediator } from './screens/pvp/PanelRankPowerDetailMediator.ts';
import { PanelRankRewardMediator } from './screens/pvp/PanelRankRewardMediator.ts';
import { PanelYanWuMediator } from './screens/pvp/PanelYanWuMediator.ts';
import { PanelItemBuyMediator } from './screens/shop/PanelItemBuyMediator.ts';
import { PanelRechargeMediator } from './screens/shop/PanelRechargeMediator.ts';
import { PanelShopCoinMediator } from './screens/shop/PanelShopCoinMediator.ts';
import { PanelShopMainMediator } from './screens/shop/PanelShopMainMediator.ts';
import { DFightValueChangedMediator, PanelJuQingMediator } from './screens/silent.ts';
import { PanelChatMediator } from './screens/social/PanelChatMediator.ts';
import { PanelFriendAddMediator } from './screens/social/PanelFriendAddMediator.ts';
import { PanelFriendMainMediator } from './screens/social/PanelFriendMainMediator.ts';
import { PanelFriendSelfInfoMediator } from './screens/social/PanelFriendSelfInfoMediator.ts';
import { PanelMailContentMediator } from './screens/social/PanelMailContentMediator.ts';
import { PanelMailMainMediator } from './screens/social/PanelMailMainMediator.ts';
import { updateValue } from './state/updateValue.ts';

declare module './shell/screens.ts' {
  interface Screens {
    all: (typeof mediators)[number];
  }
}

/** Every screen, in the order in which they hear a shared notification. Those of `firstMediators` hear it before. */
export const mediators = [
  DFightMediator,
  DZhiYeMediator,
  DCenterTipMediator,
  DHelpMediator,
  DGuidLeaderMediator,
  DFightValueChangedMediator,
  PanelLoadingMediator,
  PanelLoginMainMediator,
  PanelLoginServerMediator,
  PanelMailMainMediator,
  PanelMailContentMediator,
  resultWindows.PanelFightOverMediator,
  PanelRoleMainMediator,
  PanelRoleInfoMediator,
  PanelRolePropertyMediator,
  PanelRoleSetFightMediator,
  PanelRoleViewMediator,
  PanelBagMainMediator,
  PanelBagSelectItemMediator,
  PanelBagUseCountMediator,
  PanelBagEquipComposeMediator,
  PanelShopMainMediator,
  PanelFriendMainMediator,
  PanelFriendSelfInfoMediator,
  PanelFriendAddMediator,
  PanelUserInfoMediator,
  PanelGuildMainMediator,
  PanelMainTogglePageMediator,
  PanelMainUserInfoMediator,
  PanelEquipInfoMediator,
  PanelRuneInfoMediator,
  PanelRuneRecastMediator,
  PanelRuneViewSkillMediator,
  PanelEquipChangeMediator,
  PanelRoleShrineMediator,
  PanelRoleStepUpMediator,
  PanelRoleChooseRoleMediator,
  PanelRoleFormationMediator,
  PanelRoleRestrictsMediator,
  PanelRoleArtifactMediator,
  PanelRoleRebornMediator,
  PanelGetNewCardMediator,
  PanelGetNewCardResultMediaor,
  PanelRankMediator,
  PanelRankPowerDetailMediator,
  PanelRankRewardMediator,
  PanelEndlessFBMediator,
  resultWindows.PanelDailyFightOverMediator,
  resultWindows.PanelTrailFightOverMediator,
  PanelLiLianMediator,
  PanelDailyFBMediator,
  PanelTrailTowerMediator,
  PanelMainActivityMediator,
  PanelGetRewardsMediator,
  PanelShowRewardsMediator,
  PanelInfoEquipMediator,
  PanelInfoItemMediator,
  PanelInfoRuneMediator,
  PanelInfoSkillMediator,
  PanelInfoArtifactMediator,
  PanelInfoLevelUpMediator,
  PanelInfoPower,
  PanelInfoShowPossibility,
  PanelSpecialGachaMediator,
  PanelTaskMediator,
  PanelChatMediator,
  resultWindows.PanelEndlessFightOverMediator,
  PanelEndlessSkillMediator,
  PanelReachedMediator,
  PanelSevenMediator,
  PanelEightMediator,
  PanelOnLineTimeMediator,
  PanelRechargeMediator,
  PanelFuLiMediator,
  PanelTimeActivityMediator,
  PanelInfoConfirmMediator,
  PanelInfoNewConfirmMediator,
  PanelExPeditionMediator,
  PanelExpeditionDetailMeditor,
  PanelYanWuMediator,
  PanelPvpMainMediator,
  PanelPvpFightMediator,
  PanelPvpRecordMediator,
  PanelItemBuyMediator,
  PanelTaskRewardMediator,
  resultWindows.PanelPvpFightOverMediator,
  PanelJuQingMediator,
  PanelShopCoinMediator,
  PanelBattleFieldChoseRemainsMediator,
  PanelBattleFieldDefenderMediator,
  PanelBattleFieldFinishMediator,
  PanelBattleFieldRecoverMediator,
  PanelBattleFieldRemainsMediator,
  PanelBattleFieldTravelTraderMediator,
  PanelBattleFieldInnerBattleMediator,
  PanelArtifactMainMediator,
  PanelFightBuffMediator,
  PanelBuffXQMediator,
  PanelApplyListMediator,
  resultWindows.PanelGuildFBFightOverMediator,
  PanelCYOPRMediator,
  PanelGuildNewOPRMediator,
  PanelGuildRankMediator,
  PanelGuildRiZhiMediator,
  PanelGuildFBRankMediator,
  resultWindows.PanelArenaFightOverMediator,
  PanelHYRewardMediator,
  PanelZhanBaoMediator,
  PanelMainCityMediator,
  PanelLiaoTianMediator,
  PanelDrawCardDetailMediator,
  PanelCaptureMainMediator,
  PanelCaptureCityMediator,
  PanelCaptureRecordMediator,
  resultWindows.PanelGuildGraFightOverMediator,
  PanelGuildBXMediator,
  PanelGuildFightMediator,
  PanelGuildFightInFoMediator,
  PanelGuildDWJLMediator,
  PanelGuildGraRiZhiMediator,
  PanelGuildWFMediator,
  resultWindows.PanelZhanKengFightOverMediator,
  resultWindows.PanelPVPCSFightOverMediator,
  PanelPVPCSFightHeroMediator,
  PanelPVPCSFightPrepareMediator,
  PanelPVPCSFightRankMediator,
  PanelPVPCSFightRankRewardMediator,
  PanelFuLiRewardMediator,
  PanelGMToolsMediator,
  PanelResonanceCellMainMediator,
  PanelResonanceCellSelectMediator,
  PanelResonanceCellConfirmMediator,
  PanelResonanceCellUninstallMediator,
  PanelBloodEquipInfoMediator,
  PanelBloodEquipRecastMediator,
  PanelSpaceCopyMainMediator,
  PanelSpaceCopyAnswerMediator,
  PanelSpaceCopyPassRewardMediator,
  PanelSpaceCopyUseItemMediator,
  PanelSpaceCopyChooseMediator,
  PanelSpaceCopyShopMediator,
  updateValue,
  resultWindows.PanelHeveanFightOverMediator,
  PanelHeveanMediator,
  PanelChapterFindMediator,
  PanelStarRewordMediator,
  resultWindows.PanelBraidFightOverMediator,
  PanelTimeActivityRankMediator,
  PanelNewFirstRechargeMediator,
  PanelTimeActivityShopMediator,
  PanelMyLuckyBagsTicketMediator,
  PanelTimeActivityDrawMediator,
  PanelLoginAgeMediator,
  PanelLoginNoticeMediator,
  PanelLoginAgreeMediator,
] as const;
