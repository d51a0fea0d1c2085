/** The start page's own script: loads the client's scripts one after the other and then starts it. */
interface Manifest {
  initial: string[];
  game: string[];
}

type Client = { start(): void };

const text = document.getElementById('boot-text')!;

async function boot(): Promise<void> {
  const response = await fetch(`./manifest.json?v=${Math.random()}`);
  const { initial, game }: Manifest = await response.json();
  const scripts = [...initial, ...game];
  // they run one after the other, but come together
  for (const script of scripts) {
    const link = Object.assign(document.createElement('link'), { rel: 'modulepreload', href: script });
    document.head.append(link);
  }
  let client: Client | undefined;
  text.textContent = '游戏载入中,请稍后(0%)';
  for (const [index, script] of scripts.entries()) {
    client = await import(/* @vite-ignore */ new URL(script, document.baseURI).href);
    text.textContent = `游戏载入中,请稍后(${Math.floor(((index + 1) * 100) / scripts.length)}%)`;
  }
  client!.start();
  text.remove();
  document.getElementById('boot')!.remove();
}

boot().catch(console.error);
