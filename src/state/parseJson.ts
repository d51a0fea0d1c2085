/** What a JSON text of the server holds; none for a broken one, which must not cost what came with it. */
export function parseJson<T>(text: string): T | undefined {
  try {
    return JSON.parse(text) ?? undefined;
  } catch {
    console.error('broken JSON', text);
    return undefined;
  }
}
