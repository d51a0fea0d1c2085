/** Two screens that have a name and a place in the order, and nothing to show. */
import { Mediator } from '../platform/facade.ts';

export class DFightValueChangedMediator extends Mediator {
  static readonly NAME = 'DFightValueChangedMediator';
  constructor() {
    super(DFightValueChangedMediator.NAME);
  }
}

export class PanelJuQingMediator extends Mediator {
  static readonly NAME = 'PanelJuQingMediator';
  constructor() {
    super(PanelJuQingMediator.NAME);
  }
}
