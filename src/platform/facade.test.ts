/*
 * Sends one notification through a facade whose command and one of whose mediators throw; a shared
 * log shows who heard it, and in which order.
 */
import { expect, test, vi } from 'vitest';
import { type Command, Facade, Mediator, type Notification } from './facade.ts';

test('a notification reaches its command and then its mediators, in their order, whatever one of them does', () => {
  const facade = new Facade();
  const log: unknown[] = [];
  const hears = (name: string, act = (_: unknown) => {}) =>
    new (class extends Mediator {
      /**
       * Named twice, heard once: registration puts the interests through a set, otherwise each
       * name would be logged twice.
       */
      listNotificationInterests = () => ['news', 'news'];
      handleNotification({ body }: Notification): void {
        log.push(name, body);
        act(body);
      }
    })(name);
  facade.registerCommand(
    'news',
    class implements Command {
      execute({ body }: Notification): void {
        log.push('command', body);
        throw new Error('a command that fails');
      }
    },
  );
  // 'late' joins a new list while the loop still walks the old one, so it first hears the second
  // sending. Registering it again then does nothing, as its name is taken.
  facade.registerMediator(hears('a', () => facade.registerMediator(hears('late'))));
  facade.registerMediator(
    hears('b', () => {
      throw new Error('a mediator that fails');
    }),
  );
  facade.registerMediator(hears('c'));
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  facade.sendNotification('news', 0);
  expect(log).toEqual(['command', 0, 'a', 0, 'b', 0, 'c', 0]);
  expect(error).toHaveBeenCalledTimes(2);
  facade.sendNotification('news');
  expect(log.slice(-2)).toEqual(['late', undefined]);
});
