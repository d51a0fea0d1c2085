import type { BaseMediator } from '../../shell/BaseMediator.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { PanelApplyListMediator } from './PanelApplyListMediator.ts';
import { PanelCYOPRMediator } from './PanelCYOPRMediator.ts';
import { PanelGuildBXMediator } from './PanelGuildBXMediator.ts';
import { PanelGuildDWJLMediator } from './PanelGuildDWJLMediator.ts';
import { PanelGuildFBRankMediator } from './PanelGuildFBRankMediator.ts';
import { PanelGuildFightInFoMediator } from './PanelGuildFightInFoMediator.ts';
import { PanelGuildFightMediator } from './PanelGuildFightMediator.ts';
import { PanelGuildGraRiZhiMediator } from './PanelGuildGraRiZhiMediator.ts';
import { PanelGuildNewOPRMediator } from './PanelGuildNewOPRMediator.ts';
import { PanelGuildRiZhiMediator } from './PanelGuildRiZhiMediator.ts';
import { PanelGuildWFMediator } from './PanelGuildWFMediator.ts';
import { PanelHYRewardMediator } from './PanelHYRewardMediator.ts';

const WINDOWS = [
  PanelApplyListMediator,
  PanelCYOPRMediator,
  PanelGuildBXMediator,
  PanelGuildDWJLMediator,
  PanelGuildFBRankMediator,
  PanelGuildFightInFoMediator,
  PanelGuildFightMediator,
  PanelGuildGraRiZhiMediator,
  PanelGuildNewOPRMediator,
  PanelGuildRiZhiMediator,
  PanelGuildWFMediator,
  PanelHYRewardMediator,
];

/** Closes what stands over the guild's pages: none of it is for somebody who has lost his guild. */
export function closeMembersWindows(): void {
  for (const { NAME } of WINDOWS) myFacade.instance.retrieveMediator<BaseMediator>(NAME)?.Show(false);
}
