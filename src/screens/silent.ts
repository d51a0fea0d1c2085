import { Mediator } from '../platform/facade.ts';

/** Two screens that have a name and a place in the order, and nothing to show. */
abstract class SilentMediator extends Mediator {
  static readonly NAME: string;

  constructor() {
    super(new.target.NAME);
  }

  listNotificationInterests(): string[] {
    return [];
  }

  handleNotification(): void {}
}

export class DFightValueChangedMediator extends SilentMediator {
  static readonly NAME = 'DFightValueChangedMediator';
}

export class PanelJuQingMediator extends SilentMediator {
  static readonly NAME = 'PanelJuQingMediator';
}
