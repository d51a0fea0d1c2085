/** For tests of screens: what stands before each, and how a screen is told something. */

import { beforeEach, vi } from 'vitest';
import { giveTables, giveTexts } from '../config/testing.ts';
import { watch } from '../net/testing.ts';
import { clock } from '../platform/clock.ts';
import type { Mediator } from '../platform/facade.ts';
import { stage } from '../platform/stage.ts';
import { drawn, openStage } from '../platform/testing.ts';
import { uiRoot } from '../platform/ui/root.ts';
import type { Arguments } from '../shell/brings.ts';
import { GameLayerManager } from '../shell/GameLayerManager.ts';
import { underWay } from '../shell/underWay.ts';
import { hideWaitPanel } from '../shell/WaitPanel.ts';
import '../state/outcomes.ts';
import { type Belongings, newPlayer } from '../state/testing.ts';

interface Scene extends Belongings {
  /** layout packages besides the common one */
  layouts?: string[];
  tables?: Parameters<typeof giveTables>[0];
  player?: Parameters<typeof newPlayer>[0];
}

/**
 * For the head of a test file. Each test begins with an empty stage, the game's texts, these tables and a new player.
 * Answers what the client sends in it, as `watch` does.
 */
export function prepare({ layouts = [], tables = {}, player, ...has }: Scene): unknown[] {
  const sent: unknown[] = [];
  beforeEach(async () => {
    // who has waited in another test hears it before this one
    underWay.forget();
    await new Promise(resolve => setTimeout(resolve));
    await openStage('Comp_Common', ...layouts);
    const layers = GameLayerManager.gameLayer();
    stage.el.append(layers.el);
    layers.panelLayer.append(uiRoot.el);
    giveTexts();
    giveTables(tables);
    newPlayer(player, has);
    // the answer that it waited for belonged to another test
    hideWaitPanel();
    sent.length = 0;
    vi.restoreAllMocks();
    watch(sent);
  });
  return sent;
}

/** Tells a screen something, as if it were the server's answer, and lets it come to rest. Answers its window. */
export async function tell<S extends Mediator & { ui: unknown }, N extends string>(
  screen: S,
  name: N,
  ...[body]: Arguments<N>
): Promise<S['ui']> {
  underWay.forget();
  screen.handleNotification({ name, body });
  clock.step(1000);
  await drawn();
  return screen.ui;
}
