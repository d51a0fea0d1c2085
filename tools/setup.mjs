// Installs and generates what is missing, so that `npm start` and `npm test` are all that a fresh machine needs.
import { execSync } from 'node:child_process';
import { copyFileSync, existsSync, readFileSync } from 'node:fs';

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || major === 21 || (major === 20 && minor < 19) || (major === 22 && minor < 12)) {
  console.error(`This is Node ${process.versions.node}; 20.19, 22.12 or a later one is needed.`);
  process.exit(1);
}

function run(command) {
  try {
    execSync(command, { stdio: 'inherit' });
  } catch {
    // it has said why, and that should stay the last thing to read
    process.exit(1);
  }
}

// the list itself, as a copied folder's times say nothing
const WANTED = 'package-lock.json';
const INSTALLED = 'node_modules/installed.json';
if (!existsSync(INSTALLED) || readFileSync(INSTALLED, 'utf8') !== readFileSync(WANTED, 'utf8')) {
  run('npm install --no-audit --no-fund');
  copyFileSync(WANTED, INSTALLED);
}

if (process.argv.includes('--browser')) {
  const { findChromium } = await import('./chromium.mjs');
  if (!findChromium()) {
    const apt = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
    run(
      apt
        ? 'apt-get update && apt-get install -y --no-install-recommends chromium'
        : 'npx playwright install chromium',
    );
  }
  if (!findChromium())
    throw new Error('no Chromium: install one and put it on the PATH, or name it in CHROMIUM');
}

run('node --import tsx tools/generate.ts');
