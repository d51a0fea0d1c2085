import { expect, test, vi } from 'vitest';
import { show } from '../platform/testing.ts';
import { playSound, SoundManager } from './SoundManager.ts';
import { SOUNDS, type Sound } from './sounds.ts';

test.each<[name: string, ...sounds: Sound[]]>([
  ['plain', 'button'],
  ['tab', 'tick'],
  ['open'],
  ['silent'],
  ['loud', 'success'],
  ['closing', 'back'],
  ['gone'],
  ['row', 'spell'],
  ['chosen'],
  ['text'],
])('a tap on "%s" sounds %s', (name, ...sounds) => {
  const ui = show(`
    <template id="Sounds"><section>
      <button name="plain"><b>text</b></button>
      <nav class="tabs"><button name="tab"></button><button name="open" data-selected></button></nav>
      <nav data-sound="none"><button name="silent"></button><button name="loud" data-sound="success"></button><button name="gone"></button></nav>
      <button name="closing"></button>
      <ul data-sound="spell"><li name="row"></li></ul>
      <ul data-sound="tick"><li name="chosen" data-selected></li></ul>
      <p name="text"></p>
    </section></template>`);
  const play = vi.spyOn(SoundManager.Instance, 'playEffectByID');
  play.mockClear();
  ui.closing.onclick = () => playSound('back');
  ui.gone.onclick = () => ui.gone.remove();
  (ui[name].firstElementChild ?? ui[name]).click();
  expect(play.mock.calls).toEqual(sounds.map(sound => [SOUNDS[sound]]));
});
