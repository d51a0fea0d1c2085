import opcodes from '../../generated/opcodes.json';

/** Opcodes by name. The ending does not tell the direction: some replies come under the request's own code. */
export const code = opcodes;
