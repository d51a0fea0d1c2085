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
const isWebPage = (file: ArrayBuffer) =>
  /^\s*<(!doctype html|html)\b/i.test(new TextDecoder().decode(file.slice(0, 100)));

const listener = () =>
  new TransformStream<Uint8Array, Uint8Array>({
    transform(part, file) {
      silence = 0;
      file.enqueue(part);
    },
  });

/** Fetches a whole file. Throws when it doesn't come, also when the line is dead without saying so. */
export async function download(url: string | URL): Promise<Response> {
  const call = new AbortController();
  awaited.add(call);
  try {
    const response = await fetch(url, { signal: call.signal });
    if (!response.ok) throw new Error(String(response.status));
    const file = await new Response(response.body?.pipeThrough(listener())).arrayBuffer();
    if (isWebPage(file)) throw new Error('a web page in its place');
    return new Response(file, { headers: { 'Content-Type': response.headers.get('Content-Type') ?? '' } });
  } finally {
    awaited.delete(call);
  }
}
