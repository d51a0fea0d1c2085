const ATTEMPTS = 5;

/** The game's own font files. */
export const Fonts = {
  /** families that are ready */
  fontArray: [] as string[],

  /** Answers the family once it can be used; rejects with it after five failed attempts. */
  async loadFontAsync(family: string, path: string): Promise<string> {
    if (this.fontArray.includes(family)) return family;
    for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
      try {
        const face = await new FontFace(family, `url(${path})`).load();
        face.weight = '600';
        document.fonts.add(face);
        this.fontArray.push(family);
        return family;
      } catch (error) {
        console.warn(`font ${path}`, error);
      }
    }
    throw family;
  },
};
