/**
 * The client's files as a web server sees them. The same list serves the development server and the build:
 * layout packages and data from `resource/`, generated files, and "default.res.json", which names them all.
 */
import { createHash } from 'node:crypto';
import {
  copyFileSync,
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { basename, extname, relative } from 'node:path';
import { globSync } from 'tinyglobby';
import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite';
import { compress } from 'wawoff2';
import { lower, target } from './browsers.ts';
import { generate } from './generate.ts';

const SOURCES = ['resource', 'generated/site/resource'];

/** Loaded at fixed points of the start; every layout package is a group of its own name besides. */
const GROUPS: Record<string, string> = {
  loadPre: 'Panel_Loading data_initialchineseCN loading loadingCircle',
  preload:
    'Info Res_Common Res_Common_Uncompress Comp_Common bangzhu Panel_MainCity Panel_Info Panel_Login ' +
    'data_version data_notice data_serverList data_chineseCN save_json restrict',
  nextPre:
    'GuidLeader Panel_Zhandou Fight_Effects maincityback fightBG fightOverBack sound_7 sound_8 sound_9',
};

const TYPES: Record<string, string> = {
  '.json': 'json',
  '.html': 'text',
  '.txt': 'text',
  '.svg': 'image',
  '.png': 'image',
  '.jpg': 'image',
  '.mp3': 'sound',
};

/** "data/version.json" is data_version, "xml/save.json" save_json, "config/privacy.json" too; any other its bare name. */
function keyOf(file: string): string {
  const name = basename(file, extname(file));
  if (/(\/xml|^config)\//.test(file) && name !== 'restrict') return `${name}_json`;
  return file.includes('/data/') && name !== 'restrict' ? `data_${name}` : name;
}

function resourceConfig() {
  const files = SOURCES.flatMap(source => globSync('**/*.{json,html,txt,svg,png,jpg,mp3}', { cwd: source }));
  const resources = files.sort().map(url => ({ name: keyOf(url), type: TYPES[extname(url)], url }));
  const known = new Set(resources.map(resource => resource.name));
  const packages = resources.filter(r => r.url.startsWith('ui/')).map(r => [r.name, r.name]);
  const groups = [...Object.entries(GROUPS), ...packages].map(([name, keys]) => ({
    name,
    keys: keys
      .split(' ')
      .filter(key => known.has(key))
      .join(','),
  }));
  return { groups, resources };
}

/** The built client's scripts, each after those it needs. */
function scriptsOf(bundle: Rolldown.OutputBundle): string[] {
  const order: string[] = [];
  const visit = (file: string) => {
    const chunk = bundle[file];
    if (order.includes(file) || chunk?.type !== 'chunk') return;
    for (const needed of chunk.imports) visit(needed);
    order.push(file);
  };
  for (const file in bundle) if (bundle[file].type === 'chunk' && bundle[file].name === 'main') visit(file);
  return order;
}

/** What the start asks for step by step up to the login comes together with the page. */
function early(bundle: Rolldown.OutputBundle): HtmlTagDescriptor[] {
  const { groups, resources } = resourceConfig();
  const keys = ['loadPre', 'preload'].flatMap(name =>
    groups.find(group => group.name === name)!.keys.split(','),
  );
  const files = keys.map(key => `./resource/${resources.find(({ name }) => name === key)!.url}`);
  const link = (href: string, attrs: HtmlTagDescriptor['attrs']): HtmlTagDescriptor => ({
    tag: 'link',
    attrs: { ...attrs, href },
    injectTo: 'head',
  });
  return [
    ...scriptsOf(bundle).map(file => link(`./${file}`, { rel: 'modulepreload' })),
    ...files.map(file =>
      link(file, { rel: 'preload', as: 'fetch', crossorigin: true, fetchpriority: 'low' }),
    ),
  ];
}

/** A layout package as browsers get it. */
const layout = (file: string) =>
  readFileSync(file, 'utf8').replace(/(?<=<style>)[\s\S]*?(?=<\/style>)/g, css => lower(css, file));

/** Packs fonts, which halves them. It takes seconds, so what is packed is kept until the font changes. */
async function packFonts(folder: string): Promise<void> {
  const kept = 'generated/woff2';
  mkdirSync(kept, { recursive: true });
  const files = globSync(`${folder}/*`).map(file => {
    const font = readFileSync(file);
    return { file, font, packed: createHash('sha1').update(font).digest('hex') };
  });
  for (const old of readdirSync(kept))
    if (!files.some(({ packed }) => packed === old)) rmSync(`${kept}/${old}`);
  for (const { file, font, packed } of files) {
    if (!existsSync(`${kept}/${packed}`)) writeFileSync(`${kept}/${packed}`, await compress(font));
    // browsers go by a font's content, not by its name
    copyFileSync(`${kept}/${packed}`, file);
  }
}

export function site(): Plugin {
  return {
    name: 'site',
    config: () => ({ build: { target }, oxc: { target } }),
    transform: {
      order: 'pre',
      filter: { id: /\.css$/ },
      handler: (css, file) => ({ code: lower(css, file), map: null }),
    },
    configureServer(server) {
      server.watcher.add(['resource', 'data']);
      server.watcher.on('all', async (_, file) => {
        if (['resource', 'data'].every(folder => relative(folder, file).startsWith('..'))) return;
        // a layout's types and the fonts' characters follow from it; a mistake in it must not end the server
        await generate().catch(error => console.error(error.message));
        server.ws.send({ type: 'full-reload' });
      });
      server.middlewares.use((request, response, next) => {
        const url = decodeURI(request.url!.split('?')[0]).slice(1);
        if (url === 'manifest.json')
          return response.end(JSON.stringify({ initial: ['/server/app.ts'], game: ['/src/main.ts'] }));
        if (url === 'resource/default.res.json') return response.end(JSON.stringify(resourceConfig()));
        // the server would take layouts for pages
        if (!/^resource\/ui\/[\w-]+\.html$/.test(url)) return next();
        try {
          response.end(layout(url));
        } catch {
          next();
        }
      });
    },
    transformIndexHtml: (_, { bundle }) => bundle && early(bundle),
    generateBundle(_, bundle) {
      for (const [file, chunk] of Object.entries(bundle))
        if (chunk.type === 'chunk' && /\(\?<[=!]/.test(chunk.code))
          this.error(
            `${file} has a regular expression that looks back: Safari reads such scripts since 16.4`,
          );
      // the start page loads the scripts in this order, so that each finds the ones it needs
      const order = scriptsOf(bundle);
      const game = order.filter(file => /(protocol|main)-/.test(file));
      const manifest = { initial: order.filter(file => !game.includes(file)), game };
      this.emitFile({ type: 'asset', fileName: 'manifest.json', source: JSON.stringify(manifest, null, 2) });
    },
    async writeBundle({ dir }) {
      cpSync('resource', `${dir}/resource`, { recursive: true });
      for (const file of globSync('resource/ui/*.html')) writeFileSync(`${dir}/${file}`, layout(file));
      writeFileSync(`${dir}/resource/default.res.json`, JSON.stringify(resourceConfig()));
      await packFonts(`${dir}/font`);
    },
  };
}
