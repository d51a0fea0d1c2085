import { textOf } from '../config/texts.ts';
import { GlobalVas } from './GlobalVas.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** A text with one button or two, and what OK does. */
export type ConfirmRequest = [
  style: number,
  title: string,
  text: string,
  /** a `Confirm_New_Type`, and what it takes */
  action?: number,
  parameter?: unknown,
  ok?: () => void,
  cancel?: () => void,
];

export interface NewConfirmRequest {
  /** 1: OK only, 2: OK and cancel */
  type: number;
  title: string;
  content: string;
  onConfirm?: () => void;
  onCancel?: () => void;
  thisObj?: unknown;
}

const { Single, Double } = GlobalVas.ConfirmStyleType;
const titled = (title?: string) => title || textOf('@HintTitle');

/** A notice with one button. */
export function showSingleInfoConfirm(text: string, title?: string): void {
  sendNotification(NotificationIDs.ID_OpenPanelInfoConfirm, [Single, titled(title), text]);
}

/** A question. OK runs the action of its kind (a `Confirm_New_Type` of `GlobalVas`) with the parameter. */
export function showDoubleInfoConfirm(
  text: string,
  kind?: number,
  parameter?: unknown,
  title?: string,
  onOk?: () => void,
  onCancel?: () => void,
): void {
  const body: ConfirmRequest = [Double, titled(title), text, kind, parameter || undefined, onOk, onCancel];
  sendNotification(NotificationIDs.ID_OpenPanelInfoConfirm, body);
}

/** A question. OK does `act`. */
export function askWhether(question: string, act: () => void): void {
  showDoubleInfoConfirm(question, undefined, undefined, undefined, act);
}

/** A question whose buttons call `owner`'s functions. */
export function ShowComfirm(
  owner: unknown,
  content: string,
  title?: string,
  type?: number,
  onConfirm?: () => void,
  onCancel?: () => void,
): void {
  const body = { title: titled(title), content, type: type || 1, onConfirm, onCancel, thisObj: owner };
  sendNotification(NotificationIDs.ID_OpenPanelInfoNewConfirm, body);
}
