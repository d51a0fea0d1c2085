import { ignoreDoubleTap } from '../shell/haste.ts';

/**
 * For a button whose second tap, made in haste, would pay or ask twice. Set it where the button is drawn: drawn anew, as
 * after the answer or a refusal, it works again. `act` answers false if it has asked for nothing.
 */
export function askOnce(button: HTMLElement, act: () => unknown): void {
  button.onclick = () => {
    button.onclick = null;
    if (act() === false) askOnce(button, act);
    else ignoreDoubleTap();
  };
}
