/** What Enter does in an input. One that only confirms a word of pinyin doesn't count: Safari tells it by its key code alone. */
export function onEnter(input: HTMLInputElement, act: () => void): void {
  input.onkeydown = ({ key, isComposing, keyCode }) => {
    if (key === 'Enter' && !isComposing && keyCode !== 229) act();
  };
}
