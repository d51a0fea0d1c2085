import { create } from '@bufbuild/protobuf';
import {
  HPOpenActivitySyncSSchema,
  type OpenActivity,
  OpenActivitySchema,
} from '../../generated/protocol/Activity_pb.ts';
import { rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import type { Feature } from '../feature.ts';
import { DAY, now } from '../now.ts';
import { whole } from '../told.ts';

class State {
  activities: OpenActivity[] = [];
}
declare module '../player.ts' {
  interface Player extends State {}
}

export default {
  state: State,

  begin(player) {
    player.activities = rowsOf('activity')
      .filter(({ activityId }) => activityId)
      .map(({ activityId: ActivityId }) =>
        create(OpenActivitySchema, { ActivityId, StageId: 1, LeftTime: now() + 14 * DAY }),
      );
  },

  news: [
    whole(code.OPEN_ACTIVITY_SYNC_S, HPOpenActivitySyncSSchema, ({ activities }) => ({
      Activity: activities,
    })),
  ],
} satisfies Feature;
