import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** The red dots that are lit. Every change is announced; screens then ask again for the kinds they show. */
export class RedPointMgr {
  static readonly instance = new RedPointMgr();
  point = new Set<number>();

  /** The server's full list, added to what the client has lit itself. */
  getRedPoint({ redType }: { redType: number[] }): void {
    for (const kind of redType) this.point.add(kind);
    this.changed();
  }

  getRedPointPushRedInfo({ redType }: { redType: number }): void {
    this.point.add(redType);
    this.changed();
  }

  setRedPoint(kind: number): void {
    if (this.point.has(kind)) return;
    this.point.add(kind);
    this.changed();
  }

  onClearRedPointByRedType(kind: number): void {
    if (!this.point.delete(kind)) return;
    console.log('清除红点消息', kind);
    this.changed();
  }

  isRedPoint(kind: number): boolean {
    return this.point.has(kind);
  }

  isRedPoints(kinds: number[]): boolean {
    return kinds.some(kind => this.point.has(kind));
  }

  /** For a logout: the next player's dots are his own. */
  clear(): void {
    this.point.clear();
  }

  private changed(): void {
    sendNotification(NotificationIDs.ID_UpdateRedPoint);
  }
}
