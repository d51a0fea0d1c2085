/**
 * The start page's own script: loads the client's scripts one after the other and then starts it. The page's
 * picture stays behind the client: it shows wherever no screen stands, and until the first has drawn its own.
 */
interface Manifest {
  initial: string[];
  game: string[];
}

/** The page asks for it first of all. */
declare const manifest: Promise<Response>;

type Client = { start(): Promise<void> };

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

async function boot(): Promise<void> {
  wait();
  const { initial, game }: Manifest = await (await manifest).json();
  const scripts = [...initial, ...game];
  let client: Client | undefined;
  tell(0);
  for (const [index, script] of scripts.entries()) {
    client = await import(/* @vite-ignore */ new URL(script, document.baseURI).href);
    tell(Math.floor(((index + 1) * 100) / scripts.length));
  }
  await client!.start();
  text.remove();
}

boot()
  .catch(error => {
    console.error(error);
    offerRetry('加载失败，点击重试');
  })
  .finally(() => clearTimeout(patience));
