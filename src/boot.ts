/**
 * The start page's own script: loads the client's scripts one after the other and then starts it. The page's
 * picture stays behind the client: it shows wherever no screen stands, and until the first has drawn its own.
 *
 * Browsers may keep the page, and with it this script, over an update. So all that the start needs is named by the
 * manifest, which is always asked for anew.
 */
interface Manifest {
  initial: string[];
  game: string[];
  styles: string[];
  /** where "default.res.json" is */
  resources: string;
}

type Client = { start(resources: string): Promise<void> };

const text = document.getElementById('boot-text')!;

/** How long the words may stand still before the player is offered another try. What loads goes on meanwhile. */
const PATIENCE = 10_000;
let patience = 0;

function offerRetry(words: string): void {
  text.textContent = words;
  // not by another import: a page keeps a script that has failed as a failure
  text.onclick = () => location.reload();
}

function wait(): void {
  clearTimeout(patience);
  patience = window.setTimeout(() => offerRetry('网络不稳定，点击重试'), PATIENCE);
}

function tell(percent: number): void {
  text.textContent = `游戏载入中,请稍后(${percent}%)`;
  text.onclick = null;
  wait();
}

function loadStyle(address: string): Promise<unknown> {
  const sheet = document.createElement('link');
  sheet.rel = 'stylesheet';
  sheet.href = address;
  document.head.append(sheet);
  return new Promise((resolve, reject) => {
    const fail = () => reject(new Error(`${address} has failed to load`));
    // a web page in its place is a sheet without rules
    sheet.onload = () => (sheet.sheet?.cssRules.length ? resolve(undefined) : fail());
    sheet.onerror = fail;
  });
}

async function boot(): Promise<void> {
  wait();
  const manifest = await fetch(`./manifest.json?v=${Math.random()}`);
  const { initial, game, styles, resources }: Manifest = await manifest.json();
  const scripts = [...initial, ...game];
  let client: Client | undefined;
  tell(0);
  // the page asks for all of these files in advance: one after the other costs no time
  await Promise.all(styles.map(loadStyle));
  for (const [index, script] of scripts.entries()) {
    client = await import(/* @vite-ignore */ new URL(script, document.baseURI).href);
    tell(Math.floor(((index + 1) * 100) / scripts.length));
  }
  await client!.start(resources);
  text.remove();
  // for the next visit: a browser may otherwise show the page for days as it is now
  void fetch(location.href, { cache: 'no-cache' }).catch(() => {});
}

boot()
  .catch(error => {
    console.error(error);
    offerRetry('加载失败，点击重试');
  })
  .finally(() => clearTimeout(patience));
