/*
 * Shows the reward, level-up and info windows, with data put together for the occasion. Where the
 * arguments are fixed, open binds them to a notification; where they have to be worked out, the
 * function reads the config when it is called and then sends one notification with the result.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MILESTONE } from '../../state/milestones.ts';
import { type Looks, open, prizes, send } from './how.ts';

export default {
  rewards: () => send(IDs.ID_OpenPanelGetRewards, prizes(0, 3)),
  rewards_hero: () => send(IDs.ID_OpenPanelGetRewards, [{ itemType: 60000, itemId: 30504, itemCount: 1 }]),
  // The same prizes three times over, so the list is long and holds duplicates.
  rewards_many() {
    const all = prizes(0, 14);
    send(IDs.ID_OpenPanelGetRewards, [...all, ...all, ...all]);
  },
  rewards_preview: () => send(IDs.ID_OpenPanelShowRewards, prizes(2, 11)),
  levelUp: open(IDs.ID_OpenPanelLevelUp, 10),
  milestones() {
    // Rewards in another state than AHEAD are left out, so the list sent may be empty.
    const ahead = ConfigProxy.instance.getMainFBAllReward().filter(({ state }) => state === MILESTONE.AHEAD);
    send(IDs.ID_OpenPanelReachedReward, [1, ahead]);
  },
  odds() {
    const pool = ConfigProxy.instance.getDrawDataArrByType(1);
    const whole = pool.reduce((sum, { pro }) => sum + pro, 0);
    // Each weight is divided by the sum of the pool, so weights of 1 and 3 become 0.25 and 0.75.
    // Only the first award of an entry is named.
    const chances = pool.map(({ awards: [item], pro }) => ({ item, possibility: pro / whole }));
    send(IDs.ID_OpenPanelInfoPossibility, chances);
  },
  info_item: open(IDs.ID_OpenPanelInfoItem, [30000, 20005]),
  info_equip: open(IDs.ID_OpenPanelInfoEquip, 40117),
  info_rune: open(IDs.ID_OpenPanelInfoRune, [0, 5]),
  info_skill: open(IDs.ID_OpenPanelInfoSkill, 30503301),
  info_artifact: open(IDs.ID_OpenPanelInfoArtifact, 1),
} satisfies Looks;
