import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './tools/chromium.mjs';
import { BOOT, site } from './tools/site.ts';

/** Scripts of the built client, so that the start page can load them in steps and keep what did not change. */
const chunks = [
  { name: 'codec', test: /node_modules[\\/]@bufbuild/ },
  { name: 'sound', test: /node_modules[\\/]howler/ },
  { name: 'platform', test: /src[\\/]platform/ },
];

export default defineConfig({
  base: './',
  publicDir: 'generated/site',
  plugins: [site()],
  // the page alone doesn't tell what its scripts need; found while they run, it makes them all load anew
  optimizeDeps: { entries: ['src/main.ts'] },
  build: {
    // one sheet that the page itself links: the scripts are loaded by hand and bring none
    cssCodeSplit: false,
    // beside those of static/licenses
    license: { fileName: 'licenses/scripts.txt' },
    rolldownOptions: {
      input: { index: 'index.html', main: 'src/main.ts' },
      preserveEntrySignatures: 'allow-extension',
      checks: { pluginTimings: false },
      output: {
        codeSplitting: { groups: chunks },
        // a page from a browser's memory must still find its own script
        entryFileNames: ({ name }) => (name === 'index' ? BOOT : 'assets/[name]-[hash].js'),
      },
    },
  },
  test: {
    // what a passing test writes to the console would hide what a failing one does
    silent: 'passed-only',
    // a busy machine is no fault
    testTimeout: 60_000,
    hookTimeout: 180_000,
    expect: { poll: { timeout: 20_000 } },
    setupFiles: 'test/eachFile.ts',
    pool: 'threads',
    projects: [
      {
        extends: true,
        // a thread goes on with the next file, which finds all modules new: see eachFile.ts
        test: { name: 'rules', include: ['{src,server,tools,data}/**/*.test.ts'], isolate: false },
      },
      {
        extends: true,
        test: {
          name: 'screens',
          include: ['src/**/*.screen.ts'],
          browser: {
            enabled: true,
            // one file after the other keeps what the page has fetched: a third less time than eight side by side
            fileParallelism: false,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: findChromium() } }),
            instances: [{ browser: 'chromium', viewport: { width: 375, height: 667 } }],
          },
        },
      },
      {
        extends: true,
        test: {
          name: 'roads',
          include: ['test/**/*.test.ts'],
          globalSetup: 'test/build.ts',
          testTimeout: 240_000,
        },
      },
    ],
  },
});
