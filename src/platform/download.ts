import { clock } from './clock.ts';

/** In frames, nine seconds: the wait panel, which gives up after ten, must not say the same once more. */
const PATIENCE = 540;

/** Files on their way. Those that nothing comes of may only wait for their turn, so the silence of all counts. */
const awaited = new Set<AbortController>();
let silence = 0;

clock.onStep(() => {
  silence = awaited.size ? silence + 1 : 0;
  if (silence > PATIENCE) for (const file of awaited) file.abort(new Error('nothing comes any more'));
});

/** What hosts answer for a file that they lack, and public networks for one that they don't let through. */
const isWebPage = (file: Uint8Array) =>
  /^\s*<(!doctype html|html)\b/i.test(new TextDecoder().decode(file.slice(0, 100)));

/** Part by part, to hear that something comes. Piped through a stream of our own, a start's files cost a phone 50 ms. */
async function contentOf({ body }: Response): Promise<Uint8Array<ArrayBuffer>> {
  const parts: Uint8Array[] = [];
  const reader = body?.getReader();
  for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
    silence = 0;
    parts.push(part.value);
  }
  const file = new Uint8Array(parts.reduce((size, part) => size + part.length, 0));
  let end = 0;
  for (const part of parts) {
    file.set(part, end);
    end += part.length;
  }
  return file;
}

/**
 * Fetches a whole file, `anew` if the browser may not take what it remembers of it. Throws when it doesn't come, also
 * when the line is dead without saying so.
 */
export async function download(url: string | URL, anew = false): Promise<Response> {
  const call = new AbortController();
  awaited.add(call);
  try {
    const response = await fetch(url, { signal: call.signal, cache: anew ? 'no-cache' : 'default' });
    if (!response.ok) throw new Error(String(response.status));
    const file = await contentOf(response);
    if (isWebPage(file)) throw new Error('a web page in its place');
    return new Response(file, { headers: { 'Content-Type': response.headers.get('Content-Type') ?? '' } });
  } finally {
    awaited.delete(call);
  }
}
