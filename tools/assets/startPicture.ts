/**
 * The start page shows this picture before any script has run, so it is kept as a photograph of "loading". It is
 * as high as to stand, at the size that the page gives it, exactly where the client then draws its own.
 * Run it by hand when that background changes: npx tsx tools/assets/startPicture.ts
 */
import { mkdirSync } from 'node:fs';
import { chromium } from 'playwright';
import sharp from 'sharp';
import { findChromium } from '../chromium.mjs';
import { HEIGHT, WIDTH } from './landscape.ts';
import { scenes } from './scenes.ts';

const SHOWN = 1570;

mkdirSync('static/imgs', { recursive: true });
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage({ viewport: { width: WIDTH, height: HEIGHT } });
await page.setContent(`<body style="margin:0">${scenes.loading()}`);
const clip = { x: 0, y: (HEIGHT - SHOWN) / 2, width: WIDTH, height: SHOWN };
const photograph = await page.screenshot({ clip });
// a slow line shows it blurred at first, not its sky alone
await sharp(photograph).jpeg({ quality: 86, mozjpeg: true }).toFile('static/imgs/loading.jpg');
await browser.close();
