/**
 * The start page's own script: loads the client's scripts one after the other and then starts it. The page's
 * picture stays behind the client: it shows wherever no screen stands, and until the first has drawn its own.
 */
interface Manifest {
  initial: string[];
  game: string[];
}

type Client = { start(): Promise<void> };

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
  await client!.start();
  text.remove();
}

boot().catch(error => {
  console.error(error);
  text.textContent = '加载失败,点击重试';
  // not by another import: a page keeps a script that has failed as a failure
  text.onclick = () => location.reload();
});
