/**
 * Makes everything that is made from something else, into `generated/`: message code, layout types,
 * pictures, fonts, sounds. A step runs only when one of its inputs has changed.
 */
import { execSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { cpSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { globSync } from 'tinyglobby';
import { fonts } from './assets/fonts.ts';
import { pictures } from './assets/pictures.ts';
import { portraits } from './assets/portraits.ts';
import { sounds } from './assets/sounds.ts';
import { data } from './data.ts';
import { layouts } from './layouts.ts';

export interface Step {
  name: string;
  /** glob patterns of the files it reads */
  inputs: string[];
  run(): void | Promise<void>;
}

const protocol: Step = {
  name: 'protocol',
  inputs: ['src/protocol/*.proto', 'buf.gen.yaml', 'tools/generate.ts'],
  run() {
    execSync('npx buf generate', { stdio: 'inherit' });
    // as the code of an enumeration they would be twice as long
    const opcodes = readFileSync('src/protocol/HP.proto', 'utf8').matchAll(/(\w+) = (\d+);/g);
    const named = Object.fromEntries([...opcodes].map(([, name, value]) => [name, Number(value)]));
    writeFileSync('generated/opcodes.json', JSON.stringify(named, null, 2));
  },
};

/** What is kept ready joins the rest, so that one folder is the site. */
const kept: Step = {
  name: 'kept',
  inputs: ['static/**'],
  run: () => cpSync('static', 'generated/site', { recursive: true }),
};

/** Steps of one line run side by side, those of the next read what they have made. */
const lines: Step[][] = [
  [protocol, data, layouts],
  [portraits, pictures, sounds, fonts, kept],
];

const STAMPS = 'generated/stamps.json';

export async function generate(): Promise<void> {
  mkdirSync('generated/site', { recursive: true });
  const stamps: Record<string, string> = existsSync(STAMPS) ? JSON.parse(readFileSync(STAMPS, 'utf8')) : {};
  const update = async (step: Step) => {
    const hash = createHash('sha1');
    for (const file of step.inputs.flatMap(pattern => globSync(pattern)).sort()) {
      hash.update(file).update(readFileSync(file));
    }
    const stamp = hash.digest('hex');
    if (stamps[step.name] === stamp) return;
    const start = Date.now();
    await step.run();
    stamps[step.name] = stamp;
    writeFileSync(STAMPS, JSON.stringify(stamps, null, 2));
    console.log(`generated ${step.name} in ${Date.now() - start} ms`);
  };
  for (const steps of lines) await Promise.all(steps.map(update));
}

if (import.meta.filename === process.argv[1]) {
  await generate().catch(error => {
    // what the steps refuse is told in words, and a stack would bury them
    console.error(error.constructor === Error ? error.message : error);
    process.exit(1);
  });
}
