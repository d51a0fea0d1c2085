declare module 'subset-font' {
  export default function subsetFont(
    font: Buffer,
    characters: string,
    options?: { keepFeatures: string[] },
  ): Promise<Buffer>;
}
