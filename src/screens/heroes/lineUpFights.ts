import { resumeOr } from '../../battle/watching.ts';
import { SQGUILD_FB_FIGHT_C } from '../../net/requests/guild.ts';
import { SQENDLESS_TOWER_FIGHT_C, SQMAIN_FB_FIGHT_C, SQTRIAL_TOWER_FIGHT_C } from '../../net/requests/pve.ts';
import { SQMINE_FIGHT_FIGHT_C } from '../../net/requests/pvp.ts';
import { TO_FIGHT } from '../../parts/lineUps.ts';
import { GlobalVas, NumDataType } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { Battle, type BattleMode } from '../../state/battleModes.ts';
import { CaptureService } from '../../state/CaptureService.ts';
import { useToday } from '../../state/today.ts';

/** as the line-up editor is asked to open */
export interface LineUpRequest {
  /** 0 edits it, 1 also begins its battle */
  type: number;
  lineUp: number;
  /** heroes who are left out */
  excludesId?: readonly string[];
}

interface Fight {
  /** on the battle screen, where one may still wait to be seen */
  mode: BattleMode;
  start(): void;
  /** against somebody whom the screen that asked for the editor has chosen */
  isAimed?: boolean;
}

const { BattleNewType } = GlobalVas;

/** Begins the battle of a line-up that has just been saved. Other line-ups wait, or their own screens begin. */
const FIGHTS: Record<number, Fight> = {
  [BattleNewType.MAIN_FB]: { mode: Battle.MAIN_LINE, start: () => SQMAIN_FB_FIGHT_C.SendInfo() },
  [BattleNewType.TRIAL_TOWER]: { mode: Battle.TRIAL_TOWER, start: () => SQTRIAL_TOWER_FIGHT_C.SendInfo() },
  [BattleNewType.ENDLESS_TOWER]: {
    mode: Battle.ENDLESS_TOWER,
    start: () => SQENDLESS_TOWER_FIGHT_C.SendInfo(),
  },
  [BattleNewType.Arena_Attack]: {
    mode: Battle.ARENA,
    start: () => sendNotification(screenNotes.PanelPvpFightMediator.StartChanllenge),
    isAimed: true,
  },
  [BattleNewType.GuildFb_Attack]: {
    mode: Battle.GUILD_DUNGEON,
    start: () => useToday(NumDataType.GUILD_FB, 0, SQGUILD_FB_FIGHT_C.SendInfo),
  },
  [BattleNewType.MINE_FIGHT]: {
    mode: Battle.CITY_WAR,
    start: () => {
      const { currentID, targetPlayerID } = CaptureService.instance;
      SQMINE_FIGHT_FIGHT_C.SendInfo(currentID, targetPlayerID);
    },
    isAimed: true,
  },
};

/** What the start button of the editor begins, when the player has turned to this line-up. */
export function fightOf({ type, lineUp }: LineUpRequest, chosen: number): (() => void) | undefined {
  const fight = FIGHTS[chosen];
  if (type !== TO_FIGHT || !fight || (fight.isAimed && chosen !== lineUp)) return undefined;
  return () => resumeOr(fight.mode, fight.start);
}
