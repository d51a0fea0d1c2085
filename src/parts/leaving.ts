/** players, by their ids */
const leaving = new Set<number>();

/** Whether the player has just taken somebody off a list. */
export const isLeaving = (id: number): boolean => leaving.has(id);

/**
 * For a request that takes somebody off a list: he leaves with the tap and not with its answer, or another would come to
 * lie under an impatient finger at any moment. Until that is over, no older list brings him back.
 */
export async function takeOff(id: number, over: Promise<unknown>, redraw: () => void): Promise<void> {
  leaving.add(id);
  redraw();
  await over;
  leaving.delete(id);
  redraw();
}
