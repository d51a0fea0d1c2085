import type { LayoutName } from '../platform/ui/component.ts';
import { BaseMediator } from '../shell/BaseMediator.ts';
import type { Tabs } from './Tabs.ts';

/** A window with tabs, which its `InitUI` makes. It opens on the first. */
export abstract class TabbedMediator<N extends LayoutName, Body = void> extends BaseMediator<N, Body> {
  protected tabs!: Tabs;

  draw(): void {
    this.tabs.draw();
  }

  askServer(): void {
    this.tabs.askServer();
  }

  AddRed(): void {
    super.AddRed();
    this.tabs.drawDots();
  }

  OnEnable(): void {
    this.tabs.open();
  }

  OnDisable(): void {
    this.tabs.close();
  }
}
