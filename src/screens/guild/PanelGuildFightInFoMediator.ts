import type {
  GuildFightPlayerInfo,
  HPGetGuildFightFightDataRet,
} from '../../../generated/protocol/Guild_pb.ts';
import { getNumberStr2 } from '../../config/format.ts';
import { find } from '../../config/store.ts';
import { SQGUILD_FIGHT_FIGHT_C } from '../../net/requests/guild.ts';
import { setFrameHero } from '../../parts/heroCards.ts';
import { editLineUp } from '../../parts/lineUps.ts';
import { showReward } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { toast } from '../../shell/toast.ts';
import { leaguePoints, leaguePrizes } from '../../state/league.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { attemptsText, showStars } from './PanelGuildFightMediator.ts';

type Cell = Ui<'Com_guild_cell'>;
/** pages of a cell */
const SHUT = 0;
const FREE = 1;
const TAKEN = 2;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenGuildFightInfoPanel]: [target: GuildFightPlayerInfo, war: HPGetGuildFightFightDataRet];
  }
}

/** A stronghold of the enemy, against the line-up that the player would storm it with. */
export class PanelGuildFightInFoMediator extends BaseMediator<
  'Com_guilddz_win',
  [target: GuildFightPlayerInfo, war: HPGetGuildFightFightDataRet]
> {
  static readonly NAME = 'PanelGuildFightInFoMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guilddz_win', forMembers: true } as const;
  on = {
    [IDs.ID_OpenGuildFightInfoPanel]: (body: [GuildFightPlayerInfo, HPGetGuildFightFightDataRet]) =>
      this.open(body),
  };
  drawOn = [IDs.ID_UpdateGuildFightPlayerInfoRet];

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_n71.m_n69.onclick = () => editLineUp(GlobalVas.BattleNewType.Guild_fight);
    for (const [i, button] of [ui.m_n61, ui.m_n62, ui.m_n63].entries())
      button.onclick = () => this.storm(i + 1);
  }

  draw(): void {
    const { ui } = this;
    const [target, { fightNum }] = this.body;
    const me = MainPlayerData.NewGuildGraPlayerInfo.find(
      ({ playerId }) => playerId === MainPlayerData.PlayerId,
    );
    const { m_n70: theirs, m_n71: own } = ui;
    this.drawTeam(theirs, target, theirCells(theirs), false);
    this.drawTeam(own, me, ownCells(own), true);
    showStars(theirs.m_n65, target.star);
    ui.m_n68.textContent = attemptsText(fightNum);
    for (const button of [ui.m_n61, ui.m_n62, ui.m_n63]) button.classList.toggle('grayed', fightNum <= 0);

    const points = leaguePoints(target);
    for (const [i, label] of [ui.m_n64, ui.m_n65, ui.m_n66].entries())
      label.textContent = `+${points[i]}积分`;
    const [[first, second]] = leaguePrizes();
    for (const box of [ui.m_n50, ui.m_n77, ui.m_n81]) showReward(box, first);
    for (const box of [ui.m_n51, ui.m_n78, ui.m_n82]) showReward(box, second);
  }

  /** Nobody knows which places the enemy leaves free. */
  private drawTeam(
    part: Ui<'Com_guild_foe'> | Ui<'Com_guild_own'>,
    holder: GuildFightPlayerInfo | undefined,
    cells: Cell[],
    showsFree: boolean,
  ): void {
    const {
      name = MainPlayerData.PlayerInfo?.name ?? '',
      combat = 0,
      lineUpType = 0,
      cardInfo = [],
    } = holder ?? {};
    const formation = find('formationData', lineUpType);
    part.m_n64.textContent = name;
    part.m_lab_fight_value.textContent = getNumberStr2(combat);
    part.m_formation.textContent = formation?.name ?? '';
    for (const [i, cell] of cells.entries()) {
      const hero = cardInfo.find(({ pos }) => pos === i + 1);
      const isFree = showsFree && formation?.posList.includes(i + 1);
      cell.m_c1.selectedIndex = hero ? TAKEN : isFree ? FREE : SHUT;
      if (hero) setFrameHero(cell.m_n4, hero);
    }
  }

  private storm(difficulty: number): void {
    const [{ playerId }, { fightNum }] = this.body;
    if (fightNum <= 0) return toast('挑战次数不够');
    SQGUILD_FIGHT_FIGHT_C.SendInfo(playerId, difficulty);
  }
}

const theirCells = (part: Ui<'Com_guild_foe'>): Cell[] => [
  part.m_pos11,
  part.m_pos12,
  part.m_pos13,
  part.m_pos14,
  part.m_pos15,
  part.m_pos16,
  part.m_pos17,
  part.m_pos18,
  part.m_pos19,
];
const ownCells = (part: Ui<'Com_guild_own'>): Cell[] => [
  part.m_pos1,
  part.m_pos2,
  part.m_pos3,
  part.m_pos4,
  part.m_pos5,
  part.m_pos6,
  part.m_pos7,
  part.m_pos8,
  part.m_pos9,
];
