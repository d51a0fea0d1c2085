/** The page around the stage: its address, its storage and its life cycle. */

/**
 * A parameter of the page's address, its name in any letter case; none when it is absent or its percent
 * escapes are broken. Links come through several hands that each escape them again, hence three rounds.
 */
export function getUrlData(name: string, query = location.search): string | undefined {
  const pair = query
    .replace(/^\?/, '')
    .split('&')
    .find(p => p.toLowerCase().startsWith(`${name.toLowerCase()}=`));
  if (pair === undefined) return undefined;
  try {
    return decodeURI(decodeURIComponent(decodeURI(pair.slice(name.length + 1))));
  } catch {
    return undefined;
  }
}

/** Names of this machine: what is sent there never leaves it. */
const isLocal = (hostname: string) => ['localhost', '127.0.0.1', '[::1]'].includes(hostname);

/** Whether nobody can read on its way what is sent to this address. */
export function isSafeAddress(address: string): boolean {
  if (!/^https?:/.test(address)) return false;
  const { protocol, hostname } = new URL(address);
  return protocol === 'https:' || isLocal(hostname);
}

/**
 * A parameter that steers the page ("local", "gm"). A link must not be able to send a player's login to another
 * host, so it counts only where the page is served from this machine or built for it.
 */
export function getDeveloperData(name: string): string | undefined {
  const value = getUrlData(name);
  const isDeveloperPage = isLocal(location.hostname) || import.meta.env.VITE_DEVELOPER_PAGE === '1';
  if (value === undefined || isDeveloperPage) return value;
  console.warn(`"${name}" is for developers: ignored`);
  return undefined;
}

/** Local storage that bears a browser that refuses it: then nothing outlives the page. */
export const storage = {
  get(key: string): string | null {
    try {
      return localStorage.getItem(key);
    } catch {
      return null;
    }
  },
  set(key: string, value: string): void {
    try {
      localStorage.setItem(key, value);
    } catch {
      console.warn(`cannot store ${key}`);
    }
  },
};

/** The app goes to the background and comes back. */
export function onLifecycle(handlers: { pause(): void; resume(): void }): void {
  document.addEventListener('visibilitychange', () =>
    document.hidden ? handlers.pause() : handlers.resume(),
  );
}

const INSIDE = 'inside';

/**
 * A phone's back key closes what `back` finds to close. If that answers that there is nothing, the next press leaves
 * the page.
 */
export function onBack(back: () => boolean): void {
  const stay = () => {
    if (history.state !== INSIDE) history.pushState(INSIDE, '');
  };
  // browsers skip what a page adds to its history without a tap
  document.addEventListener('click', stay, true);
  addEventListener('popstate', () => {
    if (history.state !== INSIDE && back()) stay();
  });
}
