/** Two screens that have a name and a place in the order, and nothing to show. */
import { Mediator } from '../platform/facade.ts';

export class DFightValueChangedMediator extends Mediator {
  constructor() {
    super('DFightValueChangedMediator');
  }
}

export class PanelJuQingMediator extends Mediator {
  constructor() {
    super('PanelJuQingMediator');
  }
}
