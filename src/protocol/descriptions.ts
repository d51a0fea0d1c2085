/**
 * What the generated message types call to describe themselves. All sixty files at once hold up a phone's start for
 * a quarter of a second, so each is read when one of its messages is first used.
 */
import * as codegen from '@bufbuild/protobuf/codegenv2';

export type * from '@bufbuild/protobuf/codegenv2';

function later<T extends object>(make: () => T): T {
  let made: T | undefined;
  const get = () => {
    made ??= make();
    return made;
  };
  return new Proxy({} as T, {
    get: (_, key) => Reflect.get(get(), key),
    has: (_, key) => Reflect.has(get(), key),
  });
}

export const fileDesc: typeof codegen.fileDesc = (...file) => later(() => codegen.fileDesc(...file));
export const messageDesc: typeof codegen.messageDesc = (...place) =>
  later(() => codegen.messageDesc(...place));
export const enumDesc: typeof codegen.enumDesc = (...place) => later(() => codegen.enumDesc(...place));
