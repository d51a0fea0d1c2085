/**
 * Notifications: anything may send one by name with any body; mediators name the ones they want and
 * commands run on theirs. Delivery is immediate, in the order of registration.
 */
export interface Notification {
  name: string;
  body: unknown;
}

export interface Command {
  execute(notification: Notification): void;
}

export abstract class Mediator {
  readonly mediatorName: string;

  constructor(name: string) {
    this.mediatorName = name;
  }

  abstract listNotificationInterests(): string[];
  abstract handleNotification(notification: Notification): void;
  onRegister(): void {}
}

export class Facade {
  private mediators = new Map<string, Mediator>();
  private commands = new Map<string, new () => Command>();
  private observers = new Map<string, Mediator[]>();

  sendNotification(name: string, body?: unknown): void {
    const notification = { name, body };
    const command = this.commands.get(name);
    if (command) new command().execute(notification);
    // the list is replaced, never changed, so a handler that registers another mediator disturbs nothing
    for (const mediator of this.observers.get(name) ?? []) {
      try {
        mediator.handleNotification(notification);
      } catch (error) {
        console.error(`${mediator.mediatorName} failed on ${name}`, error);
      }
    }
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
