import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { code } from '../src/net/code.ts';
import { type Feature, type Handler, needUnlocked } from './feature.ts';

export const features: Feature[] = [];
/** Every request that the server answers, by opcode. */
export const handlers = new Map<number, Handler>();
/** The requests' names, for whoever reads the console. */
export const names = Object.fromEntries(Object.entries(code).map(([name, value]) => [value, name]));

const FOLDER = join(import.meta.dirname, 'features');

async function load(): Promise<void> {
  const files = readdirSync(FOLDER, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort();
  const modules = await Promise.all(files.map(file => import(pathToFileURL(join(FOLDER, file)).href)));
  features.push(...modules.flatMap((module): Feature[] => module.default ?? []));
  features.sort(({ order: a = 0 }, { order: b = 0 }) => a - b);
  for (const { requests = [], lock } of features) {
    for (const [opcode, handler] of requests) {
      if (handlers.has(opcode)) throw new Error(`two features answer ${names[opcode]}`);
      handlers.set(opcode, (session, body) => {
        if (lock && session.player?.role) needUnlocked(session.player, lock);
        return handler(session, body);
      });
    }
  }
}
let loaded: Promise<void> | undefined;

/** Finds the files in `features/` that export a feature; when the server starts, so that they may use all of it. */
export function loadFeatures(): Promise<void> {
  loaded ??= load();
  return loaded;
}
