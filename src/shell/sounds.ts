/** The effects, as the table of sounds numbers them. */
export const SOUNDS = {
  tick: 1,
  button: 2,
  success: 3,
  back: 4,
  victory: 5,
  defeat: 6,
  blade: 7,
  arrow: 8,
  spell: 9,
};
export type Sound = keyof typeof SOUNDS;
