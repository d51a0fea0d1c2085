import { download } from './download.ts';

/**
 * Files by key, loaded in named groups. "resource/default.res.json" says which file a key means and which
 * keys a group holds.
 */
type Kind = 'json' | 'text' | 'layout' | 'image' | 'sound';

interface Entry {
  name: string;
  type: Kind;
  url: string;
  /** it may change and keep its address, so it is always asked for anew */
  edited?: boolean;
}

interface ResourceConfig {
  groups: { name: string; keys: string }[];
  resources: Entry[];
}

interface LoadOptions {
  /** groups with a higher number go first */
  priority?: number;
  onProgress?: (loaded: number, total: number) => void;
}

/** A layout package, or the sheet of pictures that belongs to some. Public networks put pages of their own in its place. */
async function readLayout(file: Response): Promise<string> {
  const html = await file.text();
  if (!html.includes('<template') && !html.startsWith('<svg')) throw new Error('no layout');
  return html;
}

/** An image or sound stays a file address: the browser decodes it where it is used. */
const read: Record<Kind, (file: Response) => Promise<unknown>> = {
  json: file => file.json(),
  text: file => file.text(),
  layout: readLayout,
  image: async file => URL.createObjectURL(await file.blob()),
  sound: async file => URL.createObjectURL(await file.blob()),
};

const PARALLEL = 8;

class Resources {
  /** the address of "default.res.json", which changes with every file */
  config = '';
  private root = '';
  private entries = new Map<string, Entry>();
  private groups = new Map<string, string[]>();
  private loaded = new Map<string, unknown>();
  private loading = new Map<string, Promise<boolean>>();
  private queue: { priority: number; run: () => Promise<void> }[] = [];
  private running = 0;

  async loadConfig(url: string, root: string): Promise<void> {
    this.config = url;
    this.addConfig(await (await download(url)).json(), root);
  }

  addConfig(config: ResourceConfig, root: string): void {
    this.root = root;
    for (const entry of config.resources) this.entries.set(entry.name, entry);
    for (const group of config.groups) this.groups.set(group.name, group.keys.split(',').filter(Boolean));
  }

  /**
   * Loads what the group still lacks. Answers whether everything is there; what failed is logged and is
   * tried again by the next call.
   */
  async loadGroup(name: string, { priority = 0, onProgress }: LoadOptions = {}): Promise<boolean> {
    const keys = this.groups.get(name);
    let done = 0;
    const results = await Promise.all(
      (keys ?? []).map(async key => {
        const ok = await this.load(key, priority);
        onProgress?.(++done, keys!.length);
        return ok;
      }),
    );
    const complete = keys !== undefined && results.every(Boolean);
    if (!complete) console.warn(`Group:${name} has failed to load`);
    return complete;
  }

  /** Loads one resource; answers whether it is there. */
  load(key: string, priority = 0): Promise<boolean> {
    if (this.loaded.has(key)) return Promise.resolve(true);
    let promise = this.loading.get(key);
    if (!promise) {
      promise = new Promise(resolve => {
        this.queue.push({ priority, run: async () => resolve(await this.fetch(key)) });
        this.next();
      });
      this.loading.set(key, promise);
    }
    return promise;
  }

  get<T>(key: string): T | undefined {
    return this.loaded.get(key) as T | undefined;
  }

  has(key: string): boolean {
    return this.loaded.has(key);
  }

  /** Forgets a resource; the next load fetches it anew. */
  release(key: string): void {
    const value = this.loaded.get(key);
    if (typeof value === 'string' && value.startsWith('blob:')) URL.revokeObjectURL(value);
    this.loaded.delete(key);
  }

  private next(): void {
    while (this.running < PARALLEL && this.queue.length) {
      const first = this.queue.reduce((a, b) => (b.priority > a.priority ? b : a));
      this.queue.splice(this.queue.indexOf(first), 1);
      this.running++;
      void first.run().finally(() => {
        this.running--;
        this.next();
      });
    }
  }

  private async fetch(key: string): Promise<boolean> {
    const entry = this.entries.get(key);
    const url = entry ? this.root + entry.url : key;
    try {
      if (!entry) throw new Error('unknown resource');
      this.loaded.set(key, await read[entry.type](await download(url, entry.edited)));
      return true;
    } catch (error) {
      console.warn(`Url:${url} has failed to load`, error);
      return false;
    } finally {
      this.loading.delete(key);
    }
  }
}

export const resources = new Resources();
