import { expect, test } from 'vitest';
import { parseMarkup, plain } from './markup.ts';

test.each([
  ['', []],
  ['plain [text] {0}\n<b>', [{ text: 'plain [text] {0}\n<b>' }]],
  [
    '[color=#FF0000]红[color=#00ff00]绿[/color]红[/color]无',
    [
      { text: '红', color: '#FF0000' },
      { text: '绿', color: '#00ff00' },
      { text: '红', color: '#FF0000' },
      { text: '无' },
    ],
  ],
  ["a<font size='22'>  </font>b", [{ text: 'a' }, { text: '  ', size: 22 }, { text: 'b' }]],
  ['[color=red]x[/color][/color]', [{ text: '[color=red]x' }]],
])('%j', (text, spans) => {
  expect(parseMarkup(text)).toEqual(spans);
});

test("a player's name stays a text within the game's own", () => {
  const name = "[color=#ff0000]{1}<font size='99'>";
  const [first, second, ...rest] = parseMarkup(`[color=#00ff00]${plain(name)}[/color] wins`);
  expect(first.color).toBe('#00ff00');
  expect(first.text.replaceAll('\u2060', '')).toBe(name);
  expect(first.text).not.toContain('{1}');
  expect(second).toEqual({ text: ' wins' });
  expect(rest).toEqual([]);
  // nor does it turn what follows back to front
  expect(plain('\u202e刘\u2067备\u2069')).toBe('刘备');
});
