/*
 * Runs the start script in a real page against scripts and styles given as data addresses, and
 * checks the words it shows on the way. A stubbed fetch hands out the manifest, and `window.ended`
 * brings the outcome back, either from the client's `start` or from the error that the script
 * logs. Each test imports the script itself, because importing it is what starts the loading.
 */
import { beforeEach, expect, test, vi } from 'vitest';

/**
 * Goes into the address of each import: a module runs once per address, so a repeated one would
 * load nothing.
 */
let runs = 0;

const answer = vi.fn<() => Promise<Response>>();
/**
 * Holds one rule, because a sheet without rules counts as failed.
 */
const STYLE = `data:text/css,${encodeURIComponent('#boot { width: 7px }')}`;
const width = () => getComputedStyle(document.getElementById('boot')!).width;

/** Boots a client of that many scripts and answers every text that the page showed. */
async function boot(count: number, broken = -1, style = STYLE): Promise<string[]> {
  // Held from the beginning, since a successful start takes the element out of the page.
  const text = document.getElementById('boot-text')!;
  const texts: string[] = [];
  new MutationObserver(() => texts.push(text.textContent)).observe(text, { childList: true });
  const scripts = Array.from({ length: count }, (_, i) => {
    // Each script has a `start` that adds its own number, so "files3" proves that the third one
    // was called and got the manifest's `resources`.
    const body =
      i === broken ? 'throw "broken"' : `export const start = config => window.ended(config + ${i + 1})`;
    return `data:text/javascript,${encodeURIComponent(body)}`;
  });
  const manifest = { initial: scripts.slice(0, 1), game: scripts.slice(1), styles: [style] };
  answer.mockResolvedValue(Response.json({ ...manifest, resources: 'files' }));
  vi.spyOn(console, 'error').mockImplementation(error => window.ended(error));
  const end = new Promise(resolve => {
    window.ended = resolve;
  });
  await import(/* @vite-ignore */ `/src/boot.ts?run=${++runs}`);
  // On a failure the error is logged before the retry words are set, so it lands here first; the
  // observer still adds those words before the caller reads the list.
  texts.push(`${await end}`);
  return texts;
}

const percent = (...numbers: number[]) => numbers.map(n => `游戏载入中,请稍后(${n}%)`);

declare global {
  interface Window {
    ended: (how: unknown) => void;
  }
}

beforeEach(() => {
  vi.stubGlobal('fetch', answer);
  document.body.innerHTML = '<div id="boot"></div><div id="boot-text"></div>';
});

test.each([
  [3, [0, 33, 66, 100]],
  [13, [0, 7, 15, 23, 30, 38, 46, 53, 61, 69, 76, 84, 92, 100]],
])(
  'of %i scripts the text tells the whole percents; the last one starts the client',
  async (count, steps) => {
    // Percents are rounded down: after 2 of 13 scripts 200 / 13 gives 15.
    expect(await boot(count)).toEqual([...percent(...steps), `files${count}`]);
    expect(width()).toBe('7px');
    await vi.waitFor(() => expect(document.getElementById('boot-text')).toBeNull());
  },
);

test('a script that fails stops the start, and the player can try again', async () => {
  expect(await boot(3, 1)).toEqual([...percent(0, 33), 'broken', '加载失败，点击重试']);
});

test('without its styles no client starts', async () => {
  const page = 'data:text/html,';
  expect(await boot(3, -1, page)).toEqual([
    ...percent(0),
    `Error: ${page} has failed to load`,
    '加载失败，点击重试',
  ]);
});

test('a start that stands still offers another try', async () => {
  // The clock must be replaced before the import, which sets the 10 second timer at once, ahead of
  // the fetch that never answers.
  vi.useFakeTimers();
  answer.mockReturnValue(new Promise(() => {}));
  await import(/* @vite-ignore */ `/src/boot.ts?run=${++runs}`);
  vi.advanceTimersByTime(10_000);
  vi.useRealTimers();
  expect(document.getElementById('boot-text')!.textContent).toBe('网络不稳定，点击重试');
});
