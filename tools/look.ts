/**
 * `npm run look [name…]`: a picture of every screen, or of those named, in `look/`, at phone size, and all of
 * them on one sheet. `--tall` takes them on a long phone.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { chromium, type Page } from 'playwright';
import { startServer } from '../server/server.ts';
import { findChromium } from './chromium.mjs';

/**
 * Only the type is taken: the module itself runs in the page, never in Node.
 */
type Looks = typeof import('../src/looks.ts');

const names = process.argv.slice(2).filter(argument => !argument.startsWith('--'));
const height = process.argv.includes('--tall') ? 812 : 667;

/**
 * Port 0 lets the system pick a free one, which `server.port` then tells.
 */
const server = await startServer({ port: 0, client: 'source' });
const browser = await chromium.launch({ executablePath: findChromium() });

async function open(): Promise<Page> {
  // At two pixels to the unit, a picture is 750 × 1334, or 750 × 1624 when tall.
  const page = await browser.newPage({ viewport: { width: 375, height }, deviceScaleFactor: 2 });
  page.on('pageerror', error => console.error(error));
  page.on(
    'console',
    message => ['error', 'warning'].includes(message.type()) && console.error(message.text()),
  );
  await page.goto(`http://localhost:${server.port}/`);
  await page.waitForSelector('#stage .Loading_Win_Main');
  return page;
}

mkdirSync('look', { recursive: true });
const page = await open();
/**
 * The module is loaded inside the page and held by a handle, since its functions can't be carried
 * over to Node. The cast to `string` keeps the compiler from resolving the path.
 */
const client = await page.evaluateHandle(() => import('/src/looks.ts' as string) as Promise<Looks>);
await client.evaluate(({ ready }) => ready());
const all = await client.evaluate(({ looks }) => looks.map(({ name, early }) => ({ name, early })));
/**
 * Pictures follow the order of `looks`, not that of the arguments. An unknown name is reported,
 * and the others are still taken.
 */
const wanted = all.filter(({ name }) => !names.length || names.includes(name));
for (const name of names)
  if (!all.some(look => look.name === name)) console.error(`no look is called ${name}: see src/looks.ts`);
let signedIn = false;
for (const { name, early } of wanted) {
  // Signing in happens once, before the first look that isn't early, and is not undone. An early
  // look listed after that one would be taken signed in.
  if (!early && !signedIn) {
    await client.evaluate(({ signIn }) => signIn('demo'));
    signedIn = true;
  }
  await client.evaluate(({ take }, look) => take(look), name);
  await page.screenshot({ path: `look/${name}.png` });
  console.log(`look/${name}.png`);
  // A `use` with `href="#a"` needs an element with the id `a` in the document; those without one
  // are listed, each once.
  const missing = await page.evaluate(() =>
    [...document.querySelectorAll('#stage ui-pic use')]
      .map(use => use.getAttribute('href')!.slice(1))
      .filter(picture => !document.getElementById(picture)),
  );
  if (missing.length) console.error(`  lacks ui://${[...new Set(missing)].join(', ui://')}`);
}

const pictures = wanted.map(({ name }) => {
  const data = readFileSync(`look/${name}.png`).toString('base64');
  return `<figure><img src="data:image/png;base64,${data}"><figcaption>${name}</figcaption></figure>`;
});
const sheet = `<style>body{margin:0;padding:20px;display:flex;flex-wrap:wrap;gap:20px;background:#222;color:#ddd;font:16px sans-serif}
figure{margin:0}img{width:300px;display:block}</style>${pictures.join('')}`;
writeFileSync('look/sheet.html', sheet);
/**
 * Within the padding 1580 are left, which is just five pictures of 300 and four gaps of 20.
 */
const paper = await browser.newPage({ viewport: { width: 1620, height: 900 } });
await paper.setContent(sheet);
await paper.screenshot({ path: 'look/sheet.png', fullPage: true });
console.log('look/sheet.png');
// An open browser or server would keep the process from ending.
await browser.close();
await server.close();
