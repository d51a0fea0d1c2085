/**
 * The client's files as a web server sees them. The same list serves the development server and the build:
 * layout packages and data from `resource/`, generated files, and "default.res.json", which names them all.
 *
 * Browsers keep a file for days without asking for it again. So what the build writes has an address that changes with
 * its content: an update never meets a file of the former build, and whatever is left of that build stays whole. Only
 * the page, "manifest.json" and what an operator edits keep their addresses, and the client asks for them anew.
 */
import { createHash } from 'node:crypto';
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { basename, dirname, extname, relative } from 'node:path';
import { globSync } from 'tinyglobby';
import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite';
import { compress } from 'wawoff2';
import { lower, target } from './browsers.ts';
import { generate } from './generate.ts';

const SOURCES = ['resource', 'generated/site/resource'];
const PUBLIC = 'generated/site';

/** The start page's own script, as the build names it. */
export const BOOT = 'boot.js';
const CONFIG = 'resource/default.res.json';

/** What the start page loads from the development server, whose scripts bring their styles. */
const SOURCE_MANIFEST = {
  initial: ['/server/app.ts'],
  game: ['/src/main.ts'],
  styles: [],
  resources: CONFIG,
};

/** What an operator may edit in the built client. */
const EDITED = ['assets/data/serverList.json', 'assets/data/notice.json'];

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
  '.html': 'layout',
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

const resourceFiles = () =>
  SOURCES.flatMap(source => globSync('**/*.{json,html,txt,svg,png,jpg,mp3}', { cwd: source })).sort();

function resourceConfig(addressOf = (file: string) => file) {
  const resources = resourceFiles().map(file => ({
    name: keyOf(file),
    type: TYPES[extname(file)],
    url: addressOf(file),
    ...(EDITED.includes(file) && { edited: true }),
  }));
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

const stampOf = (content: string | Buffer) => createHash('sha1').update(content).digest('hex').slice(0, 8);

const withStamp = (file: string, content: string | Buffer) =>
  file.replace(/\.\w+$/, ending => `-${stampOf(content)}${ending}`);

/** A layout package as browsers get it. */
const layout = (file: string) =>
  readFileSync(file, 'utf8').replace(/(?<=<style>)[\s\S]*?(?=<\/style>)/g, css => lower(css, file));

/** A resource as browsers get it. */
function contentOf(file: string): string | Buffer {
  const source = SOURCES.map(folder => `${folder}/${file}`).find(existsSync)!;
  return file.startsWith('ui/') ? layout(source) : readFileSync(source);
}

/** The resources of the built client by their addresses, and the "default.res.json" that names them. */
function delivery() {
  const files = resourceFiles().map(file => {
    const content = contentOf(file);
    return { file, content, address: EDITED.includes(file) ? file : withStamp(file, content) };
  });
  const addresses = new Map(files.map(({ file, address }) => [file, address]));
  const config = resourceConfig(file => addresses.get(file)!);
  const text = JSON.stringify(config);
  return { ...config, files, text, address: withStamp(CONFIG, text) };
}
type Delivery = ReturnType<typeof delivery>;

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
function early(bundle: Rolldown.OutputBundle, { groups, resources, address }: Delivery): HtmlTagDescriptor[] {
  const keys = ['loadPre', 'preload'].flatMap(name =>
    groups.find(group => group.name === name)!.keys.split(','),
  );
  const files = keys
    .map(key => resources.find(({ name }) => name === key)!)
    .filter(({ edited }) => !edited)
    .map(({ url }) => `./resource/${url}`);
  const link = (href: string, attrs: HtmlTagDescriptor['attrs']): HtmlTagDescriptor => ({
    tag: 'link',
    attrs: { ...attrs, href },
    injectTo: 'head',
  });
  return [
    ...scriptsOf(bundle).map(file => link(`./${file}`, { rel: 'modulepreload' })),
    link(`./${address}`, { rel: 'preload', as: 'fetch', crossorigin: true }),
    ...files.map(file =>
      link(file, { rel: 'preload', as: 'fetch', crossorigin: true, fetchpriority: 'low' }),
    ),
  ];
}

function write(file: string, content: string | Buffer): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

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
  /** of a build */
  let delivered: Delivery;
  return {
    name: 'site',
    config: () => ({
      build: { target },
      oxc: { target },
      // pictures and fonts that page, styles and scripts name
      experimental: {
        renderBuiltUrl(file, { type, hostType }) {
          if (type !== 'public') return;
          const address = `${file}?v=${stampOf(readFileSync(`${PUBLIC}/${file}`))}`;
          return hostType === 'css' ? `../${address}` : `./${address}`;
        },
      },
    }),
    transform: {
      order: 'pre',
      filter: { id: /\.css$/ },
      handler: (css, file) => ({ code: lower(css, file), map: null }),
    },
    configureServer(server) {
      const sources = ['resource', 'data', 'src/protocol'];
      // a mistake in one of them must not end the server
      const renew = () => generate().catch(error => console.error(error.message));
      // a change may have ended the server before it had made all that follows from it
      if (server.config.server.watch !== null) renew();
      server.watcher.add(sources);
      server.watcher.on('all', async (_, file) => {
        if (sources.every(folder => relative(folder, file).startsWith('..'))) return;
        await renew();
        server.ws.send({ type: 'full-reload' });
      });
      server.middlewares.use((request, response, next) => {
        const url = decodeURI(request.url!.split('?')[0]).slice(1);
        if (url === 'manifest.json') return response.end(JSON.stringify(SOURCE_MANIFEST));
        if (url === CONFIG) return response.end(JSON.stringify(resourceConfig()));
        // the server would take layouts for pages
        if (!/^resource\/ui\/[\w-]+\.html$/.test(url)) return next();
        try {
          response.end(layout(url));
        } catch {
          next();
        }
      });
    },
    renderStart() {
      delivered = delivery();
    },
    transformIndexHtml(html, { bundle }) {
      if (!bundle) return;
      const boot = bundle[BOOT] as Rolldown.OutputChunk;
      return {
        html: html
          .replace(BOOT, `${BOOT}?v=${stampOf(boot.code)}`)
          // loaded with the scripts, by the manifest
          .replace('rel="stylesheet" crossorigin', 'rel="preload" as="style"'),
        tags: early(bundle, delivered),
      };
    },
    generateBundle: {
      // the styles are the last to be written
      order: 'post',
      handler(_, bundle) {
        for (const [file, chunk] of Object.entries(bundle))
          if (chunk.type === 'chunk' && /\(\?<[=!]/.test(chunk.code))
            this.error(
              `${file} has a regular expression that looks back: Safari reads such scripts since 16.4`,
            );
        // the start page loads the scripts in this order, so that each finds the ones it needs
        const order = scriptsOf(bundle);
        const game = order.filter(file => /(protocol|main)-/.test(file));
        const manifest = {
          initial: order.filter(file => !game.includes(file)),
          game,
          styles: Object.keys(bundle).filter(file => file.endsWith('.css')),
          resources: delivered.address,
        };
        this.emitFile({
          type: 'asset',
          fileName: 'manifest.json',
          source: JSON.stringify(manifest, null, 2),
        });
      },
    },
    async writeBundle({ dir }) {
      const { files, text, address } = delivered;
      // the second is where a host with a start page of its own looks for it
      for (const config of [address, CONFIG]) write(`${dir}/${config}`, text);
      for (const { file, address, content } of files) {
        // the public folder has brought some by the names that they have there
        rmSync(`${dir}/resource/${file}`, { force: true });
        write(`${dir}/resource/${address}`, content);
      }
      await packFonts(`${dir}/font`);
    },
  };
}
