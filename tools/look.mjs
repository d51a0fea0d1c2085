/**
 * `npm run look [name…]`: a picture of every screen, or of those named, in `look/`, at phone size. The word `tall` takes
 * them on a long phone, `end` those with a long list, at its end, a number ten of each from its opening on, so many
 * milliseconds apart.
 *
 * The first call leaves `looker.ts` running, so that the next ones take a few seconds.
 */
import { execFileSync, spawn } from 'node:child_process';
import { mkdirSync, openSync, readFileSync } from 'node:fs';
import { request } from 'node:http';
import { join } from 'node:path';

const LOG = 'look/looker.log';
/** a file, not a port: each checkout has its own */
const SOCKET = process.platform === 'win32' ? join('\\\\.\\pipe', process.cwd(), 'look') : 'look/looker';

/** Whether all went well; nothing if there is nobody to ask. */
function ask() {
  return new Promise(resolve => {
    const call = request({ socketPath: SOCKET, method: 'POST' }, answer => {
      if (answer.statusCode !== 200) return resolve(undefined);
      answer.pipe(process.stdout);
      answer.on('end', () => resolve(answer.trailers.result === 'ok'));
      answer.on('error', () => resolve(false));
    });
    call.on('error', () => resolve(undefined));
    call.end(JSON.stringify(process.argv.slice(2)));
  });
}

function start() {
  execFileSync('node', ['tools/setup.mjs', '--browser'], { stdio: 'inherit' });
  mkdirSync('look', { recursive: true });
  const log = openSync(LOG, 'w');
  const looker = spawn('node', ['--import', 'tsx', 'tools/looker.ts', SOCKET], {
    detached: true,
    stdio: ['ignore', log, log, 'ipc'],
  });
  return new Promise(resolve => {
    looker.on('message', () => {
      looker.disconnect();
      looker.unref();
      resolve();
    });
    looker.on('exit', () => {
      console.error(readFileSync(LOG, 'utf8'));
      process.exit(1);
    });
  });
}

let result = await ask();
if (result === undefined) {
  await start();
  result = await ask();
}
process.exitCode = result ? 0 : 1;
