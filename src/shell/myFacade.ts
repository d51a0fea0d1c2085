import { type Command, Facade } from '../platform/facade.ts';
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

export function sendNotification(name: string, body?: unknown): void {
  myFacade.instance.sendNotification(name, body);
}
