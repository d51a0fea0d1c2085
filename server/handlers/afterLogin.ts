/*
 * Serves the mail list and the guide's position straight from the player's state. Finishing a
 * guide step moves `guide` along the rows of `GuidLeader`, where the info request finds it again.
 */
import { OPMailInfoRetSchema, OPMailInfoSchema } from '../../generated/protocol/Mail_pb.ts';
import {
  HPFinishGuideIdSchema,
  HPGuideInfoSchema,
  HPGuideRetSchema,
} from '../../generated/protocol/PlayerGuide_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { frame } from '../frame.ts';
import { type Row, rule } from '../handler.ts';

const VERSION = 1;

/** What the client asks for once the login has ended: letters, and where the guide goes on. */
export const afterLogin: Row[] = [
  rule(code.MAIL_INFO_C, OPMailInfoSchema, ({ mails: Mails }) =>
    frame(code.MAIL_INFO_S, OPMailInfoRetSchema, { Mails, Version: VERSION }),
  ),
  rule(code.GuideInfo_C, HPGuideInfoSchema, ({ guide }) =>
    guide ? frame(code.GUIDE_S, HPGuideRetSchema, { guideIds: [guide] }) : undefined,
  ),
  rule(code.FINISH_GUIDE_ID_C, HPFinishGuideIdSchema, (player, { guideId }) => {
    // An id without a row leaves the guide as it was. A `nextId` of 0 is stored, and from then on
    // the info request gets no reply.
    player.guide = find('GuidLeader', guideId)?.nextId ?? player.guide;
    return undefined;
  }),
];
