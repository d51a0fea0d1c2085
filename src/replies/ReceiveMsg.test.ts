import { create, type DescField, type DescMessage, ScalarType } from '@bufbuild/protobuf';
import { beforeAll, expect, test, vi } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { SocketManager } from '../net/SocketManager.ts';
import { decodeMessage, encodeMessage } from '../protocol/message.ts';
import { TipManager } from '../shell/TipManager.ts';
import { setup, setupWhenGameOpen } from '../state/services.ts';
import { ReceiveMsg, replies } from './ReceiveMsg.ts';

/** The same numbers on every run, so that a failure comes back. */
let seed = 1;
const random = (below: number) => {
  seed = (seed * 48271) % 0x7fffffff;
  return seed % below;
};

function value(field: DescField): unknown {
  if (field.message) return sample(field.message);
  if (field.scalar === ScalarType.STRING) return ['', '0', '{}', '关羽'][random(4)];
  if (field.scalar === ScalarType.BYTES) return noise(random(4));
  if (field.scalar === ScalarType.BOOL) return random(2) === 1;
  const number = random(4) ? random(5) : random(0x7fffffff) - 0x3fffffff;
  return field.scalar === ScalarType.INT64 ? BigInt(number) : number;
}

/** A message with all its fields, as the server might send it. */
function sample(schema: DescMessage) {
  const fields = schema.fields.map(field => [
    field.localName,
    field.fieldKind === 'list' ? Array.from({ length: random(3) }, () => value(field)) : value(field),
  ]);
  return create(schema, Object.fromEntries(fields));
}

const noise = (length: number) => Uint8Array.from({ length }, () => random(256));

const isReadable = (body: Uint8Array, schema?: DescMessage) => {
  if (!body.length) return false;
  try {
    if (schema) decodeMessage(schema, body);
    return true;
  } catch {
    return false;
  }
};

beforeAll(() => {
  giveTables({});
  setupWhenGameOpen();
  setup();
  vi.spyOn(SocketManager, 'sendMessage').mockResolvedValue('answered');
  // they need a page
  Object.assign(TipManager.Instance, { ShowFixTip() {}, ShowViewTip() {} });
});

test('whatever the server sends, it is done as a whole or, if unreadable, not at all', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  let unreadable = 0;
  const wrong: string[] = [];
  for (const { opcode, schema, steps } of replies.values()) {
    let [begun, ended] = [0, 0];
    steps.unshift(() => begun++);
    steps.push(() => ended++);
    for (let i = 0; i < 50; i++) {
      const whole = schema ? encodeMessage(schema, sample(schema)) : noise(1);
      const cut = whole.subarray(0, random(whole.length + 1));
      for (const body of [whole, cut, noise(1 + random(40))]) {
        ReceiveMsg.receive(opcode, body);
        const times = isReadable(body, schema) ? 1 : 0;
        if (begun !== times || ended !== times) wrong.push(`${opcode}: ${body}`);
        [begun, ended] = [0, 0];
        if (!times) unreadable++;
      }
    }
    steps.shift();
    steps.pop();
  }
  expect(wrong).toEqual([]);
  expect(unreadable).toBeGreaterThan(0);
  ReceiveMsg.receive(0x7fffffff, noise(9));
});
