import { create, type DescField, type DescMessage, ScalarType } from '@bufbuild/protobuf';
import { afterEach, expect, test, vi } from 'vitest';
import { decodeMessage, encodeMessage } from '../protocol/message.ts';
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

const isReadable = (schema: DescMessage, body: Uint8Array) => {
  try {
    decodeMessage(schema, body);
    return true;
  } catch {
    return false;
  }
};

afterEach(() => vi.restoreAllMocks());

test('whatever the server sends, no exception leaves, and what cannot be read has no effect', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  let unreadable = 0;
  for (const { opcode, schema, steps } of replies.values()) {
    const ran = vi.fn();
    steps.unshift(ran);
    for (let i = 0; i < 50; i++) {
      const whole = encodeMessage(schema, sample(schema));
      const cut = whole.subarray(0, random(whole.length + 1));
      for (const body of [whole, cut, noise(1 + random(40))]) {
        ran.mockClear();
        ReceiveMsg.receive(opcode, body);
        const readable = body.length > 0 && isReadable(schema, body);
        expect(ran, `${opcode}: ${body}`).toHaveBeenCalledTimes(readable ? 1 : 0);
        if (!readable) unreadable++;
      }
    }
    steps.shift();
  }
  expect(unreadable).toBeGreaterThan(0);
  ReceiveMsg.receive(0x7fffffff, noise(9));
});
