import { resources } from '../platform/resources.ts';
import { askWhether } from './confirms.ts';

/** milliseconds; a player who waits wants to hear something */
const PATIENCE = 2000;

/** A page can stand open over an update. It goes on with its own version, but files that it still lacks may be gone. */
export async function isOutdated(): Promise<boolean> {
  if (!resources.config) return false;
  try {
    const signal = AbortSignal.timeout(PATIENCE);
    const manifest = await (await fetch(`./manifest.json?v=${Math.random()}`, { signal })).json();
    return manifest.resources !== resources.config;
  } catch {
    return false;
  }
}

export function offerNewVersion(): void {
  const words = '游戏已更新，重新载入后才能打开。现在重新载入吗？';
  askWhether(words, () => location.reload());
}
