import type { NotificationName } from './NotificationIDs.ts';
import type { screenNotes } from './screenNotes.ts';

/**
 * What notifications bring. The screen that takes something from one says so beside itself; where several do, whoever
 * sends it says it. From then on another body does not compile.
 *
 *     declare module '../../shell/brings.ts' {
 *       interface Brings {
 *         [NotificationIDs.ID_OpenPanelMailContent]: MailInfo;
 *       }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: every screen adds what it takes
export interface Brings {}

type Notes = typeof screenNotes;
type ScreenNote = { [S in keyof Notes]: Notes[S][keyof Notes[S]] }[keyof Notes];

/** What a notification brings; from one that isn't declared nobody takes anything. */
export type BodyOf<N extends string> = N extends keyof Brings ? Brings[N] : unknown;

/** What `sendNotification` takes after a name. */
export type Arguments<N extends string> =
  undefined extends BodyOf<N> ? [body?: BodyOf<N>] : [body: BodyOf<N>];

/** What someone does on notifications, by their id. */
export type Handlers = { [N in NotificationName | ScreenNote]?: (body: BodyOf<N>) => void };
