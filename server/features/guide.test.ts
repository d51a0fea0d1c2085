/*
 * Walks one new player through the guide and checks after each act which step the server sends, if
 * any. The acts alternate between raising his level on the server and sending the client's
 * requests.
 */
import { expect, test } from 'vitest';
import { HPGuideRetSchema } from '../../generated/protocol/PlayerGuide_pb.ts';
import { code } from '../../src/net/code.ts';
import { SQFINISH_GUIDE_ID_C, SQGUIDE_INFO_C } from '../../src/net/requests/login.ts';
import { decodeMessage } from '../../src/protocol/message.ts';
import { heard, login, settled, useClient } from '../testing.ts';

useClient();

test('the later parts of the guide begin at their levels, one after the other, once the opening is over', async () => {
  const player = await login('1_lvmeng');
  const { info } = player;
  // his client has asked where he stands
  await settled();
  // The rows build on each other. At level 8 two parts are open: 201 comes first, again when asked
  // for, and 221 only once 201 is seen.
  for (const [what, act, step] of [
    ['too early', () => Object.assign(info, { level: 6 })],
    ['he skips the opening', () => SQFINISH_GUIDE_ID_C.SendInfo(110)],
    ['two levels at once', () => Object.assign(info, { level: 8 }), 201],
    ['an hour later', () => SQGUIDE_INFO_C.SendInfo(), 201],
    ['seen', () => SQFINISH_GUIDE_ID_C.SendInfo(201), 221],
    ['seen too', () => SQFINISH_GUIDE_ID_C.SendInfo(221)],
    ['a level without', () => Object.assign(info, { level: 9 })],
  ] as [string, () => void, number?][]) {
    act();
    await settled();
    const steps = heard.get(code.GUIDE_S)?.map(body => decodeMessage(HPGuideRetSchema, body).guideIds[0]);
    // A row without a step expects undefined, which means that no guide message was heard at all.
    expect([what, steps]).toEqual([what, step && [step]]);
  }
});
