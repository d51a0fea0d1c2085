import { create } from '@bufbuild/protobuf';
import { GuildMemberInfoSchema } from '../../generated/protocol/Guild_pb.ts';
import { stage } from '../platform/stage.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { inTurn, type Looks, open, type Show, tapTab, until } from './how.ts';

const { OPENGUILDPAGE } = screenNotes.PanelMainTogglePageMediator;

/** Until something stands in the list. */
const filled = (row: string) => () => until(() => stage.el.querySelector(`.${row}`));

const guild = (tab: number, row: string) => inTurn(open(OPENGUILDPAGE, tab), filled(row));

/** As somebody without a guild sees it, which he then stays: these come last. */
const apart =
  (tab: number): Show =>
  async () => {
    MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema);
    await guild(0, 'Com_guild_item')();
    await tapTab(tab, '.Com_noguild')();
  };

export default {
  guild: guild(1, 'Com_guild_member'),
  guild_none: apart(0),
  guild_none_search: apart(1),
  guild_none_create: apart(2),
} satisfies Looks;
