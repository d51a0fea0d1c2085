import { resources } from '../platform/resources.ts';
import { addPackage, hasPackage } from '../platform/ui/component.ts';
import { isOutdated, offerNewVersion } from './newVersion.ts';
import { toast } from './toast.ts';

/**
 * Loads a resource group and adds the layout package of its name. Answers whether the package is there; if
 * not, the player is told and the next call tries again.
 */
export async function loadPackage(group: string): Promise<boolean> {
  if (hasPackage(group)) return true;
  await resources.loadGroup(group);
  if (addLoadedPackage(group)) return true;
  // whoever opens the window has waited long enough
  void explain();
  return false;
}

async function explain(): Promise<void> {
  if (await isOutdated()) offerNewVersion();
  else toast('资源加载失败，请检查网络后重试');
}

/** Adds a package whose group has been loaded; false when it is not there. */
export function addLoadedPackage(name: string): boolean {
  const html = resources.get<string>(name);
  if (html === undefined) return false;
  addPackage(name, html);
  return true;
}
