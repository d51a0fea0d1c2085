import { GlobalVas } from '../shell/GlobalVas.ts';

/**
 * A frame is one binary message: opcode, body length, sequence and a constant as big-endian 32-bit integers,
 * then the body. Client and practice server share this file.
 */
const { codeNum1: CONSTANT, codeNum2: HEADER } = GlobalVas;

export function encode(opcode: number, body: Uint8Array | null, sequence = 0): Uint8Array<ArrayBuffer> {
  const frame = new Uint8Array(HEADER + (body?.length ?? 0));
  const words = new DataView(frame.buffer);
  for (const [i, word] of [opcode, body?.length ?? 0, sequence, CONSTANT].entries())
    words.setInt32(i * 4, word);
  if (body) frame.set(body, HEADER);
  return frame;
}

/** None for a message too short to name an opcode. The length word is not trusted: the body is what is there. */
export function decode(frame: Uint8Array): { opcode: number; body: Uint8Array } | undefined {
  if (frame.length < HEADER) return undefined;
  const opcode = new DataView(frame.buffer, frame.byteOffset).getInt32(0);
  return { opcode, body: frame.subarray(HEADER) };
}
