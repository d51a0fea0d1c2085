/** What to do when the player signs out. */
const endings: (() => void)[] = [];

/** For what can't simply begin anew. */
export function atLogout(end: () => void): void {
  endings.push(end);
}

/**
 * Something that belongs to the signed-in player: at his logout it begins anew, so that nothing of him is left for the
 * next one.
 *
 *     export const mails = ofPlayer(() => ({ MailList: [] as MailInfo[] }));
 *
 * What `lasting` holds, fields or functions, stays.
 */
export function ofPlayer<T extends object, L extends object>(
  fresh: () => T,
  lasting = {} as L & ThisType<T & L>,
): T & L {
  const state = Object.assign(lasting, fresh());
  const names = new Set(Object.keys(state));
  atLogout(() => {
    for (const name of Object.keys(state))
      if (!names.has(name)) delete (state as Record<string, unknown>)[name];
    Object.assign(state, fresh());
  });
  return state;
}

/** Nothing of the player is left. */
export function forgetPlayer(): void {
  for (const end of endings) end();
}
