import type { Command, Mediator } from '../platform/facade.ts';
import { myFacade } from './myFacade.ts';
import { TestSimpleCommand } from './TestSimpleCommand.ts';

/** The command that registers the screens of the start; `src/game.ts` brings the others. */
export function startupWith(mediators: (new () => Mediator)[]): new () => Command {
  return class StartupCommand implements Command {
    execute(): void {
      const facade = myFacade.getInstance();
      facade.registerCommand(TestSimpleCommand.test, TestSimpleCommand);
      for (const Screen of mediators) facade.registerMediator(new Screen());
    }
  };
}

/** The scripts of the game behind the login, which `main.ts` loads while the loading screen pauses. */
export const startup: { game?: Promise<void> } = {};
