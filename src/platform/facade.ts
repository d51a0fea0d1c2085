/**
 * Notifications: anything may send one by name with any body; commands run on theirs, then mediators hear the
 * ones they have named. Delivery is immediate, in the order of registration, and one that fails does not keep
 * it from the others.
 */
export interface Notification {
  name: string;
  body: unknown;
}

export interface Command {
  execute(notification: Notification): void;
}

export class Mediator {
  readonly mediatorName: string;

  constructor(name: string) {
    this.mediatorName = name;
  }

  listNotificationInterests(): string[] {
    return [];
  }

  handleNotification(_notification: Notification): void {}

  onRegister(): void {}
}

export class Facade {
  private mediators = new Map<string, Mediator>();
  private commands = new Map<string, new () => Command>();
  private observers = new Map<string, Mediator[]>();

  sendNotification(name: string, body?: unknown): void {
    const notification = { name, body };
    const Runs = this.commands.get(name);
    // this list is replaced, never changed, so a handler that registers another mediator disturbs nothing
    const mediators = this.observers.get(name) ?? [];
    if (Runs) attempt(name, () => new Runs().execute(notification));
    for (const mediator of mediators) attempt(name, () => mediator.handleNotification(notification));
  }

  /** whether anyone would act on it */
  hears(name: string): boolean {
    return this.observers.has(name) || this.commands.has(name);
  }

  registerMediator(mediator: Mediator): void {
    if (this.mediators.has(mediator.mediatorName)) return;
    this.mediators.set(mediator.mediatorName, mediator);
    for (const name of new Set(mediator.listNotificationInterests())) {
      this.observers.set(name, [...(this.observers.get(name) ?? []), mediator]);
    }
    mediator.onRegister();
  }

  retrieveMediator<T extends Mediator = Mediator>(name: string): T | undefined {
    return this.mediators.get(name) as T | undefined;
  }

  registerCommand(name: string, command: new () => Command): void {
    this.commands.set(name, command);
  }

  removeCommand(name: string): void {
    this.commands.delete(name);
  }
}

function attempt(notification: string, handle: () => void): void {
  try {
    handle();
  } catch (error) {
    console.error(`a handler of ${notification} failed`, error);
  }
}
