import { rowsOf } from '../src/config/store.ts';

/** A handler throws it before it changes anything. `name` is that of a row of the table `ErrorCode`. */
export class Refusal extends Error {
  readonly number: number;

  constructor(name: string) {
    super(name);
    this.number = errorNumber(name);
  }
}

export function errorNumber(name: string): number {
  const error = rowsOf('ErrorCode').find(row => row.name === name);
  if (!error) throw new Error(`no error is called "${name}"`);
  return error.id;
}
