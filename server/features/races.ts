/** The races: rankings of an activity that pay their best players by letter when it ends. */
import { rowsOf } from '../../src/config/store.ts';
import type { Feature } from '../feature.ts';
import type { Player } from '../player.ts';
import { isRunning } from './activity.ts';
import { sendMail } from './mail.ts';
import { placeIn, ranked } from './profRank.ts';

const RACES = [109, 112] as const;

class State {
  /** those that he has seen running, and whose prizes are still to come */
  racing: number[] = [];
}
declare module '../player.ts' {
  interface Player extends State {}
}

function pay(player: Player, activity: (typeof RACES)[number]): void {
  for (const { type, name, awardBaseType } of rowsOf(`activity${activity}`)) {
    const place = placeIn(player, ranked(type));
    const tier = rowsOf('awardBase').find(({ type, params }) => type === awardBaseType && params >= place);
    const letter = rowsOf('MailIdConfig').find(mail => mail.name === `${name}奖励`);
    if (place && tier && letter) sendMail(player, letter.id, { params: [place], gifts: tier.awards });
  }
}

export default {
  state: State,

  settle(player) {
    const running = RACES.filter(activity => isRunning(player, activity));
    for (const activity of RACES)
      if (player.racing.includes(activity) && !running.includes(activity)) pay(player, activity);
    player.racing = running;
  },
} satisfies Feature;
