/** Client events that pass between services and screens outside the notifications. */
export const EventType = {
  ResonanceCellChanged: 'ResonanceCellChanged',
  SelectRuneComplete: 'SelectRuneComplete',
  CardLevelUp: 'CardLevelUp',
  BattleResultClosed: 'BattleResultClosed',
  /** the player has closed what he received */
  RewardsClosed: 'RewardsClosed',
  /** no step of the guide follows, for now */
  GuideEnded: 'GuideEnded',
  /** another fight or screen takes the place of the one that shows */
  BattlefieldLeft: 'BattlefieldLeft',
} as const;

type EventName = keyof typeof EventType;
type Listener = { name: EventName; handler: () => void; owner: unknown };

export class EventMgr {
  static readonly instance = new EventMgr();
  private listeners: Listener[] = [];

  addEventListener(name: EventName, handler: () => void, owner?: unknown): void {
    this.removeEventListener(name, handler, owner);
    this.listeners = [...this.listeners, { name, handler, owner }];
  }

  removeEventListener(name: EventName, handler: () => void, owner?: unknown): void {
    this.listeners = this.listeners.filter(
      l => l.name !== name || l.handler !== handler || l.owner !== owner,
    );
  }

  dispatchEventWith(name: EventName): void {
    for (const { handler, owner } of this.listeners.filter(l => l.name === name)) handler.call(owner);
  }
}
