const ATTEMPTS = 5;
/** The same for all parts of a family, or each would be a cut of its own. */
const WEIGHT = { weight: '600' };

/** The game's own font files. */
export const Fonts = {
  /** families that are ready */
  fontArray: [] as string[],

  /** Answers the family once it can be used; rejects with it after five failed attempts. */
  async loadFontAsync(family: string, path: string): Promise<string> {
    if (this.fontArray.includes(family)) return family;
    for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
      try {
        await this.loadttf(family, path);
        this.fontArray.push(family);
        return family;
      } catch (error) {
        console.warn(`font ${path}`, error);
      }
    }
    throw family;
  },

  /** The page's way to load a font. A host with one of its own puts that in its place. */
  async loadttf(family: string, path: string): Promise<void> {
    document.fonts.add(await new FontFace(family, `url(${path})`, WEIGHT).load());
  },

  /** A small part of the family, until the whole one is there. The page keeps its words back for the moment it takes. */
  begin(family: string, path: string): void {
    const face = new FontFace(family, `url(${path})`, WEIGHT);
    document.fonts.add(face);
    face.load().catch(error => console.warn(`font ${path}`, error));
  },
};
