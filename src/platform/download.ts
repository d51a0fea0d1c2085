import { clock } from './clock.ts';

/** In frames, nine seconds: the wait panel, which gives up after ten, must not say the same once more. */
const PATIENCE = 540;

/** Files on their way. Those that nothing comes of may only wait for their turn, so the silence of all counts. */
const awaited = new Set<AbortController>();
let silence = 0;

clock.onFrame(() => {
  silence = awaited.size ? silence + 1 : 0;
  if (silence > PATIENCE) for (const file of awaited) file.abort(new Error('nothing comes any more'));
});

/** What hosts answer for a file that they lack, and public networks for one that they don't let through. */
const isWebPage = async (file: Blob) => /^\s*<(!doctype html|html)\b/i.test(await file.slice(0, 100).text());

/** Fetches a file. Throws when it doesn't come, also when the line is dead without saying so. */
export async function download(url: string | URL): Promise<Blob> {
  const call = new AbortController();
  awaited.add(call);
  try {
    const response = await fetch(url, { signal: call.signal });
    if (!response.ok) throw new Error(String(response.status));
    const reader = response.body?.getReader();
    const parts: BlobPart[] = [];
    for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
      silence = 0;
      parts.push(part.value);
    }
    const file = new Blob(parts, { type: response.headers.get('Content-Type') ?? '' });
    if (await isWebPage(file)) throw new Error('a web page in its place');
    return file;
  } finally {
    awaited.delete(call);
  }
}
