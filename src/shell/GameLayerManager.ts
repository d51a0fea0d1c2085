const LAYERS = [
  'sceneLayer',
  'playerLayer',
  'mainLayer',
  'panelLayer',
  'effectLayer',
  'maskLayer',
  'loadLayer',
] as const;

type Layers = Record<(typeof LAYERS)[number], HTMLElement>;

/** The seven layers that everything visible stands on, the first at the bottom. */
export class GameLayerManager {
  private static manager?: GameLayerManager & Layers;
  readonly el = document.createElement('div');

  private constructor() {
    this.el.className = 'layers';
    for (const name of LAYERS) {
      const layer = document.createElement('div');
      layer.className = `layer ${name}`;
      this.el.append(layer);
      Object.assign(this, { [name]: layer });
    }
  }

  static gameLayer(): GameLayerManager & Layers {
    GameLayerManager.manager ??= new GameLayerManager() as GameLayerManager & Layers;
    return GameLayerManager.manager;
  }
}
