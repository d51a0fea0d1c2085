type Pooled = object & { PlayerPoolKey?: string };

/** Idle objects by key, so that what comes and goes often is not made anew. They come back as they were left. */
export const PlayerPool = {
  _content: new Map<string, Pooled[]>(),

  /** The object given back last under `key`, or a new one. */
  pop<T extends object>(key: string, make: () => T): T {
    const stack = this._content.get(key) ?? [];
    this._content.set(key, stack);
    return (stack.pop() as T | undefined) ?? Object.assign(make(), { PlayerPoolKey: key });
  },

  /** False for what did not come from the pool. */
  push(object: Pooled | undefined): boolean {
    const stack = this._content.get(object?.PlayerPoolKey ?? '');
    if (!object || !stack) return false;
    stack.push(object);
    return true;
  },
};
