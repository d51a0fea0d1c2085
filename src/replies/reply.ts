import type { DescMessage, MessageShape } from '@bufbuild/protobuf';
import type { RewardInfo } from '../../generated/protocol/Reward_pb.ts';
import { itemsOf } from '../config/parse.ts';
import type { Sender } from '../net/sender.ts';
import type { BodyOf } from '../shell/brings.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

/** One thing that a reply does with its message. A text goes into the log, with the message behind it. */
type Step<M> = string | ((message: M) => void);

/** What the client does on a reply or push. */
export interface Reply {
  opcode: number;
  /** none where the body tells nothing and is not read */
  schema?: DescMessage;
  /** done even when the message can't be read */
  anyway?: () => void;
  /** in this order */
  steps: ((message: never) => void)[];
}

function reply<M>(opcode: number, schema: DescMessage | undefined, steps: Step<M>[]): Reply {
  const log =
    (label: string) =>
    (...message: M[]) =>
      console.log(label, ...message);
  return { opcode, schema, steps: steps.map(step => (typeof step === 'string' ? log(step) : step)) };
}

export function on<M extends DescMessage>(opcode: number, schema: M, ...steps: Step<MessageShape<M>>[]): Reply {
  return reply(opcode, schema, steps);
}

/** For a reply that says all by its coming. */
export function onBare(opcode: number, ...steps: Step<undefined>[]): Reply {
  return reply(opcode, undefined, steps);
}

/** What `reply` does, and before that `act`, even when the message can't be read. */
export function anyway(act: () => void, reply: Reply): Reply {
  return { ...reply, anyway: act };
}

type Player = typeof MainPlayerData;
type FieldsLike<M, T> = { [F in keyof M]-?: M[F] extends T ? F : never }[keyof M];

/** Keeps the message, or one of its fields, as the player's `name` in `MainPlayerData`. */
export function store<M, K extends keyof Player>(
  name: K,
  ...[field]: M extends Player[K] ? [] : [field: FieldsLike<M, Player[K]>]
): (message: M) => void {
  return message => {
    MainPlayerData[name] = (field === undefined ? message : message[field]) as Player[K];
  };
}

/** Sends a notification with the message, with one of its fields, or with what `pick` makes of it. */
export function tell<N extends string>(name: N): (message: BodyOf<N>) => void;
export function tell<N extends string, F extends string>(name: N, field: F): (message: { [K in F]?: BodyOf<N> }) => void;
export function tell<N extends string, M>(name: N, pick: (message: M) => BodyOf<N>): (message: M) => void;
export function tell(name: string, pick?: string | ((message: Record<string, unknown>) => unknown)) {
  return (message: Record<string, unknown>) => {
    if (typeof pick === 'function') sendNotification(name, pick(message));
    else sendNotification(name, pick === undefined ? message : message[pick]);
  };
}

/** Tells the message to whom it is meant for, if to anyone. */
export function tellBy<M>(choose: (message: M) => string | undefined): (message: M) => void {
  return message => {
    const name = choose(message);
    if (name) sendNotification(name, message);
  };
}

/** For a notification without a body. */
export const none = () => undefined;

/** Shows what the player has got. */
export const rewards = tell(NotificationIDs.ID_OpenPanelGetRewards, ({ RewardInfo }: { RewardInfo?: Pick<RewardInfo, 'ShowItems'> }) =>
  itemsOf(RewardInfo?.ShowItems),
);

export function request<A extends unknown[]>({ SendInfo }: Sender<A>, ...values: A): () => void {
  return () => SendInfo(...values);
}
