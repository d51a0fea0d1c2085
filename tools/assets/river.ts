/** The river below the red cliffs: what lies under the board of 火烧赤壁. */
import { clouds, glow, mountains, places, random, WIDTH, wash } from './landscape.ts';
import { building, embers, junk, lantern, picture, spears, wall } from './sights.ts';

/** Nine steps of the board, and the two empty rows above them. */
const REACH = 9 * 235;
const END = 2 * 235;

const fill = (top: number, bottom: number, ...colors: string[]) =>
  wash(`M0 ${top}h${WIDTH}V${bottom}H0z`, ...colors);

/** Short strokes of light, longer towards the viewer's eye nowhere: the water is seen from above. */
function ripples(count: number, height: number, color: string, seed: number): string {
  const next = random(seed);
  const d = Array.from({ length: count }, () => {
    // whole ones: the next layer, or the bank, begins where this water ends
    const [x, y, wide] = [next() * WIDTH, 4 + next() * (height - 8), 14 + next() * 60];
    return `M${Math.round(x)} ${Math.round(y)}q${Math.round(wide / 2)} ${next() < 0.5 ? -5 : 5} ${Math.round(wide)} 0`;
  });
  return `<path d="${d.join('')}" fill="none" stroke="${color}" stroke-width="2.5" stroke-linecap="round"/>`;
}

/** A ship that burns, and its light on the water. */
const burning = (x: number, y: number, size: number) =>
  `${glow(x, y + 10, 130 * size, 70 * size, '#ff6a1e', '#ffb04a99')}${junk(x, y, size, '#1c0a0a')}` +
  `<path transform="translate(${x} ${y}) scale(${size})" d="M-34 -20q-14-34 8-58q0 18 10 22q-4-40 22-62q-4 30 12 42q6-12 4-26q24 30 12 82z" fill="#ff8a2a" opacity=".85"/>` +
  `<path transform="translate(${x} ${y}) scale(${size})" d="M-16 -20q-8-20 6-36q2 12 8 14q0-18 12-30q0 18 8 26q10 10 2 26z" fill="#ffe08a"/>`;

/** One layer: its water from the far end to the near one, and the ships on it, those that burn first. */
function reach(seed: number, water: string[], light: string, fires: string, ships: string): string {
  return picture(
    [
      fill(0, REACH, ...water),
      ripples(420, REACH, light, seed),
      clouds(26, 40, REACH - 40, `${light.slice(0, 7)}22`, seed + 1),
      ...places(ships).map(([x, y, size]) => junk(x, y, size, '#0d1018')),
      ...places(fires).map(([x, y, size]) => burning(x, y, size)),
      embers(90, 0, REACH, seed + 2),
    ],
    WIDTH,
    REACH,
  );
}

/** The enemy's camp on the far bank, under the cliffs. */
const farBank = () =>
  picture(
    [
      fill(0, END, '#2a0d12', '#8a2a18 40%', '#e0682a 74%', '#7a2a1a'),
      glow(375, 250, 420, 190, '#ff8a3a', '#ffc86a99'),
      mountains({
        peaks: '40 60 120, 190 130 60, 560 140 60, 710 50 120',
        foot: 400,
        colors: ['#4a1814', '#8a3420'],
        seed: 91,
        curve: 2.4,
        rough: 0.6,
        rim: '#ffb06a88',
      }),
      building(375, 300, 190, { width: 190, storeys: 2, roof: '#5b2230', wall: '#5d2a26' }),
      wall(120, 630, 300, 400, '#5a2a22', '#2a100e'),
      '<path d="M330 400v-58q45-44 90 0v58z" fill="#160808"/><path d="M346 400v-50q29-28 58 0v50z" fill="#ffa84a" opacity=".8"/>',
      spears(0, 330, 404, 66, '#1c0a0a', 92),
      spears(430, 750, 404, 66, '#1c0a0a', 93),
      ...places('300 404 7, 450 404 7').map(([x, y, size]) => lantern(x, y, size)),
      fill(398, END, '#1c0a0a', '#5a2016'),
      embers(50, 0, END, 94),
    ],
    WIDTH,
    END,
  );

/** By resource key. The further the player comes, the more of the fleet burns. */
export const river: Record<string, () => string> = {
  chibi1: () =>
    reach(
      101,
      ['#2b3a4e', '#1c3346 40%', '#10243a'],
      '#9cc4d844',
      '680 420 .5',
      '70 250 .6, 690 760 .55, 60 1120 .6, 684 1500 .6, 66 1890 .5',
    ),
  chibi2: () =>
    reach(
      111,
      ['#6a2a22', '#38283c 34%', '#16283c 75%', '#2b3a4e'],
      '#f0b08a44',
      '70 300 .6, 690 700 .55, 64 1330 .5',
      '680 160 .5, 60 900 .6, 690 1240 .6, 684 1720 .55',
    ),
  chibi3: () =>
    reach(
      121,
      ['#7a2a16', '#4a1c24 40%', '#2a1a2c 75%', '#6a2a22'],
      '#ffb06a55',
      '70 210 .6, 690 420 .6, 60 800 .55, 686 1080 .6, 66 1460 .55, 690 1790 .5',
      '690 40 .5, 64 1120 .5',
    ),
  chibiEnd: farBank,
};
