import type { Command, Notification } from '../platform/facade.ts';
import { loadPackage } from './loadPackage.ts';
import { sendNotification } from './myFacade.ts';
import { hideWaitPanel, showWaitPanel } from './WaitPanel.ts';

interface LoadRequest {
  resGroupName: string;
  /** sent once the package is ready, or has failed */
  callbackStr: string;
}

/** Loads a screen's package behind the wait panel, then tells the screen to open. */
export class TestSimpleCommand implements Command {
  static readonly test = 'TESTSIMPLECOMMAND_TEST';

  async execute({ body }: Notification): Promise<void> {
    if (!body) return console.log('页面加载数据缺失');
    const { resGroupName, callbackStr } = body as LoadRequest;
    showWaitPanel();
    if (await loadPackage(resGroupName)) console.log('资源组加载完成');
    hideWaitPanel();
    sendNotification(callbackStr);
  }
}
