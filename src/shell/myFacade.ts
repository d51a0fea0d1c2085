import { type Command, Facade } from '../platform/facade.ts';
import type { Arguments } from './brings.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** The one facade of the client. */
export class myFacade extends Facade {
  static readonly instance = new myFacade();

  static getInstance(): myFacade {
    return myFacade.instance;
  }

  /** Runs the start-up command, once. */
  startUp(StartupCommand: new () => Command): void {
    this.registerCommand(NotificationIDs.ID_Startup, StartupCommand);
    this.sendNotification(NotificationIDs.ID_Startup);
    this.removeCommand(NotificationIDs.ID_Startup);
  }
}

/** A body of another type than whoever takes it expects does not compile. */
export function sendNotification<N extends string>(name: N, ...[body]: Arguments<N>): void {
  myFacade.instance.sendNotification(name, body);
}
