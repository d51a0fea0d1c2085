import { expect, test } from 'vitest';
import { plain } from '../data/rows.ts';
import { mediators } from './mediators.ts';
import { parseControl } from './screens/guide/control.ts';

/** The order of all screens: they hear a shared notification in it. */
const PLAN = `
  DFightMediator DZhiYeMediator DCenterTipMediator DHelpMediator DGuidLeaderMediator
  DFightValueChangedMediator PanelLoadingMediator PanelLoginMainMediator PanelLoginServerMediator
  PanelMailMainMediator PanelMailContentMediator PanelFightOverMediator PanelRoleMainMediator
  PanelRoleInfoMediator PanelRolePropertyMediator PanelRoleSetFightMediator PanelRoleViewMediator
  PanelBagMainMediator PanelBagSelectItemMediator PanelBagUseCountMediator PanelBagEquipComposeMediator
  PanelShopMainMediator PanelFriendMainMediator PanelFriendSelfInfoMediator PanelFriendAddMediator
  PanelUserInfoMediator PanelGuildMainMediator PanelMainTogglePageMediator PanelMainUserInfoMediator
  PanelEquipInfoMediator PanelRuneInfoMediator PanelRuneRecastMediator PanelRuneViewSkillMediator
  PanelEquipChangeMediator PanelRoleShrineMediator PanelRoleStepUpMediator PanelRoleChooseRoleMediator
  PanelRoleFormationMediator PanelRoleRestrictsMediator PanelRoleArtifactMediator PanelRoleRebornMediator
  PanelGetNewCardMediator PanelGetNewCardResultMediaor PanelRankMediator PanelRankPowerDetailMediator
  PanelRankRewardMediator PanelEndlessFBMediator PanelDailyFightOverMediator PanelTrailFightOverMediator
  PanelLiLianMediator PanelDailyFBMediator PanelTrailTowerMediator PanelMainActivityMediator
  PanelGetRewardsMediator PanelShowRewardsMediator PanelInfoEquipMediator PanelInfoItemMediator
  PanelInfoRuneMediator PanelInfoSkillMediator PanelInfoArtifactMediator PanelInfoLevelUpMediator
  PanelInfoPower PanelInfoShowPossibility PanelSpecialGachaMediator PanelTaskMediator PanelChatMediator
  PanelEndlessFightOverMediator PanelEndlessSkillMediator PanelReachedMediator PanelSevenMediator
  PanelEightMediator PanelOnLineTimeMediator PanelRechargeMediator PanelFuLiMediator
  PanelTimeActivityMediator PanelInfoConfirmMediator PanelInfoNewConfirmMediator PanelExPeditionMediator
  PanelExpeditionDetailMeditor PanelYanWuMediator PanelPvpMainMediator PanelPvpFightMediator
  PanelPvpRecordMediator PanelItemBuyMediator PanelTaskRewardMediator PanelPvpFightOverMediator
  PanelJuQingMediator PanelShopCoinMediator PanelBattleFieldChoseRemainsMediator
  PanelBattleFieldDefenderMediator PanelBattleFieldFinishMediator PanelBattleFieldRecoverMediator
  PanelBattleFieldRemainsMediator PanelBattleFieldTravelTraderMediator PanelBattleFieldInnerBattleMediator
  PanelArtifactMainMediator PanelFightBuffMediator PanelBuffXQMediator PanelApplyListMediator
  PanelGuildFBFightOverMediator PanelCYOPRMediator PanelGuildNewOPRMediator PanelGuildRankMediator
  PanelGuildRiZhiMediator PanelGuildFBRankMediator PanelArenaFightOverMediator PanelHYRewardMediator
  PanelZhanBaoMediator PanelMainCityMediator PanelLiaoTianMediator PanelDrawCardDetailMediator
  PanelCaptureMainMediator PanelCaptureCityMediator PanelCaptureRecordMediator
  PanelGuildGraFightOverMediator PanelGuildBXMediator PanelGuildFightMediator PanelGuildFightInFoMediator
  PanelGuildDWJLMediator PanelGuildGraRiZhiMediator PanelGuildWFMediator PanelZhanKengFightOverMediator
  PanelPVPCSFightOverMediator PanelPVPCSFightHeroMediator PanelPVPCSFightPrepareMediator
  PanelPVPCSFightRankMediator PanelPVPCSFightRankRewardMediator PanelFuLiRewardMediator
  PanelGMToolsMediator PanelResonanceCellMainMediator PanelResonanceCellSelectMediator
  PanelResonanceCellConfirmMediator PanelResonanceCellUninstallMediator PanelBloodEquipInfoMediator
  PanelBloodEquipRecastMediator PanelSpaceCopyMainMediator PanelSpaceCopyAnswerMediator
  PanelSpaceCopyPassRewardMediator PanelSpaceCopyUseItemMediator PanelSpaceCopyChooseMediator
  PanelSpaceCopyShopMediator updateValue PanelHeveanFightOverMediator PanelHeveanMediator
  PanelChapterFindMediator PanelStarRewordMediator PanelBraidFightOverMediator
  PanelTimeActivityRankMediator PanelNewFirstRechargeMediator PanelTimeActivityShopMediator
  PanelMyLuckyBagsTicketMediator PanelTimeActivityDrawMediator PanelLoginAgeMediator
  PanelLoginNoticeMediator PanelLoginAgreeMediator
`;

/** Registered under another name than their class's. */
const NAMES: Record<string, string> = {
  PanelRankMediator: 'PANELRANMEDIATOR_NAME',
  PanelRankPowerDetailMediator: 'PANELRANKPOWERDETAILMEDIATOR_NAME',
  PanelRankRewardMediator: 'PANELRANKREWARDMEDIATOR_NAME',
  PanelBattleFieldInnerBattleMediator: 'PanelBattleFieldIneerBattleMediator',
};

const planned = PLAN.trim().split(/\s+/);

test('the screens stand in their order, each under its own name', () => {
  const made = mediators.map(Screen => Screen.name);
  expect(made).toEqual(planned.filter(name => made.includes(name)));
  expect(mediators.map(Screen => new Screen().mediatorName)).toEqual(made.map(name => NAMES[name] ?? name));
});

test('the guide knows the screens by their names, also those to come', () => {
  const named = plain('GuidLeader').flatMap(({ panel, control }) => [panel, parseControl(control).screen]);
  expect(named.filter(name => name && !planned.includes(name))).toEqual([]);
});
