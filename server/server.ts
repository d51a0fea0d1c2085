import { createReadStream, existsSync, readFileSync, statSync } from 'node:fs';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, sep } from 'node:path';
import { constants, createBrotliCompress, createGzip } from 'node:zlib';
import { WebSocketServer } from 'ws';
import { loadTables } from '../src/config/store.ts';
import { answer } from './answer.ts';
import { foundGuilds } from './features/guild/residentGuilds.ts';
import { loadFeatures } from './features.ts';
import { orders } from './orders.ts';
import { platform } from './platform.ts';
import { inhabit } from './residents.ts';
import { serverList } from './servers.ts';
import { Session, sessions } from './session.ts';

interface Options {
  /** 0 takes any free one */
  port: number;
  /** from its sources, as `npm run build` wrote it, not at all, or by a development server that runs already */
  client: 'source' | 'built' | 'none' | Serve;
  /** reloads the page when a source changes */
  watch?: boolean;
}

type Serve = (request: IncomingMessage, response: ServerResponse, next: () => void) => void;

const TABLES = 'generated/site/resource/assets/data/xml/save.json';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.mp3': 'audio/mpeg',
  '.ttf': 'font/ttf',
};

/** Sent compressed, as any web server does; the others are compressed in themselves. */
const TEXTS = /\.(html|js|css|json|svg)$/;

/** Browsers take the first only from this machine or over https. */
const PACKERS = [
  { encoding: 'br', pack: () => createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }) },
  { encoding: 'gzip', pack: () => createGzip() },
];

const serveBuilt: Serve = (request, response, next) => {
  // from the root, so that no ".." leads out of the folder
  const path = join('/', decodeURI(request.url!.split('?')[0]));
  const file = join('dist', path.endsWith(sep) ? `${path}index.html` : path);
  if (!existsSync(file) || !statSync(file).isFile()) return next();
  response.setHeader('Content-Type', TYPES[extname(file)] ?? 'application/octet-stream');
  const content = createReadStream(file);
  const accepted = TEXTS.test(file) ? String(request.headers['accept-encoding']) : '';
  const packer = PACKERS.find(({ encoding }) => accepted.includes(encoding));
  if (!packer) return void content.pipe(response);
  response.setHeader('Content-Encoding', packer.encoding);
  content.pipe(packer.pack()).pipe(response);
};

async function serveSource(
  server: Server,
  watch: boolean,
): Promise<{ serve: Serve; close(): Promise<void> }> {
  const { createServer: createVite } = await import('vite');
  // read by vite itself it would leave a file for a moment, which restarts the server in a folder with parentheses
  const { default: config } = await import('../vite.config.ts');
  const vite = await createVite({
    ...config,
    configFile: false,
    server: { middlewareMode: true, hmr: { server }, ...(!watch && { watch: null }) },
    appType: 'mpa',
    logLevel: 'warn',
  });
  return { serve: vite.middlewares, close: () => vite.close() };
}

export async function startServer({ port, client, watch = false }: Options) {
  await loadFeatures();
  const server = createServer();
  const vite = client === 'source' ? await serveSource(server, watch) : undefined;
  const serve = typeof client === 'function' ? client : client === 'built' ? serveBuilt : vite?.serve;
  server.on('request', (request, response) => {
    // browsers measure time finely, for `npm run bench`, only on a page that is shut off from others
    response.setHeader('Cross-Origin-Opener-Policy', 'same-origin');
    response.setHeader('Cross-Origin-Embedder-Policy', 'require-corp');
    const missing = () => {
      response.statusCode = 404;
      response.end();
    };
    try {
      const path = request.url!.split('?')[0];
      if (path.endsWith('/data/serverList.json')) return response.end(serverList(request));
      if (path === '/platform') return platform(request, response).catch(missing);
      const [, order, number] = path.match(/^\/practice\/(\w+)(?:\/(\d+))?$/) ?? [];
      if (Object.hasOwn(orders, order)) {
        orders[order](number === undefined ? undefined : Number(number));
        return response.end(`${order}\n`);
      }
      if (serve) serve(request, response, missing);
      else missing();
    } catch {
      // an address with a broken escape, or a broken host name
      missing();
    }
  });

  const frames = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, socket, head) => {
    // the development server's own reload channel shares the port
    if (request.headers['sec-websocket-protocol']?.startsWith('vite')) return;
    frames.handleUpgrade(request, socket, head, connection => {
      // as new as those that the client has just loaded
      loadTables(JSON.parse(readFileSync(TABLES, 'utf8')));
      inhabit();
      foundGuilds();
      const session = new Session(connection);
      connection.on('message', data =>
        session.up.send(() => answer(session, new Uint8Array(data as Buffer))),
      );
    });
  });

  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, resolve));
  return {
    port: (server.address() as AddressInfo).port,
    sessions,
    async close(): Promise<void> {
      for (const session of sessions) session.cut();
      await vite?.close();
      await new Promise(resolve => {
        server.close(resolve);
        // a browser opens some in advance: those that it never uses would keep the server waiting
        server.closeAllConnections();
      });
    },
  };
}
