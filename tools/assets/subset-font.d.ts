/**
 * Gives the type checker the signature of subset-font's default function.
 */
declare module 'subset-font' {
  export default function subsetFont(
    font: Buffer,
    characters: string,
    options?: { keepFeatures: string[]; preserveNameIds: number[] },
  ): Promise<Buffer>;
}
