import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright';

/** The browser for tests and pictures: the one named in CHROMIUM, one on the PATH, or playwright's own. */
export function findChromium() {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'chrome'];
  const onPath = process.env.PATH.split(delimiter).flatMap(folder => names.map(name => join(folder, name)));
  return [process.env.CHROMIUM, ...onPath, chromium.executablePath()].find(file => file && existsSync(file));
}
