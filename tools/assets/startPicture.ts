/**
 * The start page shows this picture before any script has run, so it is kept as a photograph of "loading".
 * Run it by hand when that background changes: npx tsx tools/assets/startPicture.ts
 */
import { mkdirSync } from 'node:fs';
import { chromium } from 'playwright';
import { findChromium } from '../chromium.mjs';
import { HEIGHT, WIDTH } from './landscape.ts';
import { scenes } from './scenes.ts';

mkdirSync('static/imgs', { recursive: true });
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: WIDTH, height: HEIGHT } });
await page.setContent(`<body style="margin:0">${scenes.loading()}`);
await page.screenshot({ path: 'static/imgs/loading.jpg', type: 'jpeg', quality: 82 });
await browser.close();
