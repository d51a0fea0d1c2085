import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { code } from '../src/net/code.ts';
import type { Feature, Handler } from './feature.ts';

export const features: Feature[] = [];
/** Every request that the server answers, by opcode. */
export const handlers = new Map<number, Handler>();
/** The requests' names, for whoever reads the console. */
export const names = Object.fromEntries(Object.entries(code).map(([name, value]) => [value, name]));

const FOLDER = join(import.meta.dirname, 'features');

/** Finds the files in `features/` that export a feature. Only then, so that these may use whatever uses them. */
export async function loadFeatures(): Promise<void> {
  if (features.length) return;
  const files = readdirSync(FOLDER, { recursive: true, encoding: 'utf8' });
  for (const file of files.sort()) {
    if (!file.endsWith('.ts') || file.endsWith('.test.ts')) continue;
    const { default: feature } = await import(pathToFileURL(join(FOLDER, file)).href);
    if (!feature) continue;
    features.push(feature);
    for (const [opcode, handler] of (feature as Feature).requests ?? []) {
      if (handlers.has(opcode))
        throw new Error(`${file} answers ${names[opcode]}, which another feature does`);
      handlers.set(opcode, handler);
    }
  }
  features.sort(({ order: a = 0 }, { order: b = 0 }) => a - b);
}
