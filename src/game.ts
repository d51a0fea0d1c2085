import './battle/replay/drivers.ts';
import { mediators } from './mediators.ts';
import { SocketManager } from './net/SocketManager.ts';
import { ReceiveMsg } from './replies/ReceiveMsg.ts';
import { RedDots } from './replies/RedDots.ts';
import { myFacade } from './shell/myFacade.ts';
import { RedPointMgr } from './shell/RedPointMgr.ts';
import './state/outcomes.ts';

/** What only a signed-in player needs: it loads while the loading screen pauses, and joins the rest here. */
export function joinGame(): void {
  for (const Screen of mediators) myFacade.instance.registerMediator(new Screen());
  RedPointMgr.instance.rules = RedDots;
  SocketManager.onFrame = (opcode, body) => ReceiveMsg.receive(opcode, body);
  void ReceiveMsg.prepare();
}
