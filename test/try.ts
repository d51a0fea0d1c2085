import { chromium } from 'playwright';
import { playerOf } from '../server/accounts.ts';
import { quick, slow } from '../server/line.ts';
import { startServer } from '../server/server.ts';
import { decode } from '../src/net/frame.ts';
import codes from '../src/protocol/opcodes.json';
import { findChromium } from '../tools/chromium.mjs';

const names = Object.fromEntries(Object.entries(codes).map(([n, c]) => [c, n]));
const server = await startServer({ port: 0, client: 'source' });
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: 375, height: 667 }, deviceScaleFactor: 2 });
page.on('console', m => {
  if (m.text().includes('TIMEOUT')) console.log(m.text());
});
page.on('pageerror', e => console.log('ERR', e.message));
const out: string[] = [];
page.on('websocket', ws =>
  ws.on('framesent', f => {
    const d = decode(new Uint8Array(f.payload as Buffer));
    if (d) out.push(names[d.opcode]);
  }),
);
await page.goto(`http://localhost:${server.port}/`);
await page.click('button:text-is("知道了")');
await page.fill('[name="input_box"]', 'a_demo');
await page.check('input[name="btn_agree"]');
await page.click('button:text-is("进入游戏")');
await page.locator('.Com_main_win').waitFor();
await page.waitForTimeout(2500);
const said = () => out.splice(0).join(' ');
const shot = (n: string) => page.screenshot({ path: `/tmp/play/${n}.png` });
console.log('login:', said());
await page.waitForTimeout(500);
slow(1500);
// market
const player = Object.values(await import('../server/accounts.ts').then(m => m.everybody())).find(p =>
  p.account?.includes('a_demo'),
)!;
console.log(player.account, player.info.Gold);
await page.locator('[name="m_btn_friend"]').click();
await page.waitForTimeout(900);
await shot('friends_wait');
console.log('friends', said());
await page.waitForTimeout(3000);
await shot('friends');
const b = page.locator('text=一键赠送').first();
await b.click();
await page.waitForTimeout(500);
await b.click({ force: true });
await page.waitForTimeout(300);
await shot('gift_wait');
console.log('gift', said());
await page.waitForTimeout(4000);
await shot('gift_done');
quick();
await browser.close();
await server.close();
process.exit();
