/** Headdresses. Their band ends at y 150 in the middle and y 200 at the temples. */
import type { Part } from './figure.ts';
import {
  BRONZE,
  balls,
  both,
  CLOTH,
  fill,
  flower,
  GOLD,
  gear,
  HAIR,
  INK,
  line,
  METAL,
  oval,
  PEARL,
  pearls,
  place,
  RED,
  STRAND,
  solid,
  TRIM,
  tone,
  whole,
} from './strokes.ts';

/**
 * Three strings a side, wound from both so that left and right match, with beads of GOLD at their
 * lower ends. In `turned` their outward places decide how far the wind takes them: with `wind` 1
 * the string ending at 95 290 goes about 19 to the side, that at 86 300 about 14, that at 77 280
 * only 0.2, and their upper ends stay put. Where a hat lists them early, its later parts hide
 * those upper ends; where it lists them last, they hang over the band.
 */
const tassels = (c: string) => [
  line(both('M84 150L86 300M76 156L77 280M92 148L95 290'), c, 3, { dash: '2 6' }),
  pearls('86 306 77 286 95 296', 4, GOLD),
];
/**
 * Drawn about the origin, so it has to go through `place` before it lies on a hat. The dark path
 * runs down the right side, then back up with a bulge to the left below the centre and one to the
 * right above it. Its outer control points are at 17 because such a curve reaches three quarters
 * of that, 12.75, just within the pale disc of radius 13.
 */
const TAIJI = [
  solid(oval(0, 0, 13), '#f6f2e6'),
  fill('M0 -13C17 -13 17 13 0 13C-8 13 -8 0 0 0C8 0 8 -13 0 -13Z', INK),
];
/**
 * The usual band in one colour. It covers y 121 to 150 in the middle and comes down to y 202 at
 * the temples. `SHADOW_OF_HAT` starts at y 140 there, under the band, and ends at 160, so ten
 * units of shade are seen below it. On a painted face the hat is raised by 7, to 143, and still
 * leaves no gap above the shade.
 */
const band = (c: string) =>
  solid(whole('M0 121C40 121 72 136 84 170C86 184 82 196 76 202C70 172 40 150 0 150'), c);

// Women's hair around the face
const curls = [
  line(both('M10 100C46 102 72 128 80 166'), STRAND, 2.2),
  fill(
    both('M58 150C46 176 46 208 50 236C52 258 46 276 34 292C62 282 80 246 78 200C78 176 72 158 58 150Z'),
    HAIR,
  ),
  line(both('M64 164C56 190 58 216 60 240C60 256 56 268 50 278'), STRAND, 2),
  fill(
    whole(
      'M0 100C44 100 70 130 74 170C68 180 58 178 56 168C48 172 42 166 42 158C34 162 28 158 27 152C20 156 14 154 12 149C8 154 4 154 0 153',
    ),
    HAIR,
  ),
];
/**
 * Two closed halves which meet on the middle line from y 100 to 138, where the hair parts, and
 * leave the brow free below that. These sets of hair are built once and shared by each portrait
 * that uses them, so nothing may change them in place.
 */
const parted = [
  solid(
    both('M0 100C52 98 84 134 82 204C81 240 76 262 62 282C64 250 64 208 50 184C36 164 12 156 0 138Z'),
    HAIR,
  ),
  line(both('M4 116C40 118 66 150 70 200M2 128C30 140 58 160 64 196'), STRAND, 2),
];
/**
 * Written out for both sides, as the halves differ: the parting lies left of the middle, near x
 * -30, and from there the hair crosses the forehead to x 48 at y 184.
 */
const swept = [
  solid(
    'M-34 104C20 88 84 120 82 206C80 240 74 262 62 280C66 244 64 208 48 184C20 180 -16 166 -30 138C-36 164 -56 180 -58 206C-56 236 -58 262 -62 276C-78 250 -84 212 -80 180C-74 136 -56 110 -34 104Z',
    HAIR,
  ),
  line(
    'M-22 116C30 110 66 148 70 196M-24 128C10 150 40 160 58 184M-40 118C-60 136 -70 164 -70 200',
    STRAND,
    2,
  ),
];
/**
 * The lower edge goes up and down between y 167 and 180 to make separate locks. It ends well below
 * the usual y 150, so that it still shows under a hat's edge.
 */
const fringe = [
  solid(
    whole(
      'M0 100C52 100 82 134 80 200C80 236 74 262 62 280C62 246 64 214 54 184L48 172L42 180L34 168L26 178L17 167L9 177L0 167',
    ),
    HAIR,
  ),
  line(both('M8 112L9 160M26 114C32 130 34 146 34 160M44 122C56 140 62 160 64 190'), STRAND, 2),
];

/**
 * It stands outside `HATS` because `sage` calls it too and adds a sign to it. The flaps come
 * first, so that the cap and then the band cover their upper ends; the ball at y 141 sits halfway
 * down the band, which goes from 129 to 152.
 */
const scholar: Part = ({ trim, accent }) => [
  solid(both('M70 124C92 150 98 220 92 300C80 300 74 290 70 280Z'), CLOTH),
  solid(whole('M0 55C30 50 56 57 66 71C78 98 84 133 80 176C56 154 30 148 0 148'), CLOTH),
  line(both('M0 74C24 71 46 74 60 85M66 73C52 93 46 116 46 147'), trim, 3),
  solid(whole('M0 129C34 129 62 138 80 162L78 186C60 160 32 152 0 152'), TRIM),
  balls('0 141', 7, accent),
];

/**
 * In each row later parts cover earlier ones, so what sticks out from under a cap comes before it
 * and jewels come after what they sit on. `headOf` puts the whole hat over face, ears and beard,
 * and bends it with the head. It passes a palette without stars, so `stars` is 0 here and a hat
 * can't depend on rank through it. `satisfies` checks the rows but keeps their keys, from which
 * `Figure` takes the names allowed for `hat`; a renamed key must be renamed in the records too.
 */
export const HATS = {
  // The tassels come before the side pieces and the band, which hide where the strings begin. The
  // METAL band has the same outline as `band(METAL)` but is written out here, so a change to
  // `band` doesn't reach it.
  general: ({ accent }) => [
    solid('M-7 70L0 20L7 70Z', METAL),
    balls('0 60', 9, accent),
    solid(whole('M0 66C46 67 78 100 82 168C58 148 30 143 0 143'), CLOTH),
    tassels(accent),
    solid(
      both(
        'M74 160C86 142 92 126 90 104C102 114 106 124 104 134C112 126 116 118 116 106C128 122 128 138 120 150C127 148 131 145 135 139C136 166 112 190 80 192Z',
      ),
      METAL,
    ),
    line(both('M84 172C96 160 102 148 104 134M92 180C108 172 116 162 120 150'), INK, 1.8),
    pearls('22 85 46 97 64 116 0 79', 10, accent),
    solid(whole('M0 121C40 121 72 136 84 170C86 184 82 196 76 202C70 172 40 150 0 150'), METAL),
    solid(whole('M0 93C10 102 26 105 24 121C22 135 10 138 0 150'), TRIM),
    balls('0 121', 8, RED),
    pearls('30 133 50 141 66 156', 6, accent),
  ],
  // with flaps that hang over the shoulders
  marquis: ({ trim, accent }) => [
    solid(both('M66 140C104 164 116 250 104 344L70 336C78 270 74 214 56 186Z'), CLOTH),
    line(both('M82 170C100 210 102 270 94 332'), trim, 4),
    solid(whole('M0 44C30 38 56 52 64 78C80 98 86 134 84 174C58 150 30 144 0 144'), CLOTH),
    line(both('M12 50C20 74 22 92 20 108M40 60C50 80 54 98 54 116'), trim, 3),
    solid(
      whole('M0 82C10 98 24 88 34 96C42 84 58 92 60 108C74 108 82 124 84 140L80 176C62 152 34 146 0 146'),
      METAL,
    ),
    line(both('M8 108C20 104 30 112 28 122M44 112C54 110 60 120 56 130M68 128C76 130 78 140 74 148'), INK, 2),
    balls('0 44', 15, accent),
    pearls('24 52 46 66', 8, accent),
    pearls('92 146', 15, accent),
    balls('0 122', 9, RED),
    pearls('18 132 38 138 56 150', 5, PEARL),
  ],
  // a lion's mane of gold: an old man who won't rest
  mane: ({ accent }) => [
    solid(
      both(
        'M56 96C70 60 96 44 116 52C108 66 112 74 128 78C116 90 118 102 130 112C114 118 112 134 120 150C104 152 92 166 86 184L70 160Z',
      ),
      METAL,
    ),
    line(
      both('M74 104C84 82 96 70 108 62M82 126C94 108 108 98 118 92M86 150C96 136 106 128 116 122'),
      INK,
      2,
    ),
    solid(whole('M0 60C44 60 78 96 84 174C56 150 30 144 0 144'), CLOTH),
    solid(whole('M0 36C12 44 20 62 18 84C14 96 6 100 0 100'), TRIM),
    balls('0 70', 9, accent),
    pearls('30 76 52 92 68 114', 7, accent),
    band(METAL),
    pearls('0 134 20 136 40 143 58 155 71 170', 5.5, accent),
  ],
  // white cloth around the forehead: he mourns
  mourner: ({ cloth }) => [
    solid('M10 66C34 30 84 34 96 84C104 120 118 140 136 150C104 158 82 136 76 104C70 84 40 76 22 92Z', HAIR),
    line('M26 62C56 46 80 62 84 96C88 118 98 134 112 144', STRAND, 2.4),
    solid(whole('M0 88C48 88 80 120 80 196C68 166 42 146 0 150'), HAIR),
    line(both('M6 98C34 104 58 128 70 162M3 108C24 114 44 128 54 148'), STRAND, 2),
    solid('M-20 60C-8 50 16 50 24 62L20 92C8 98 -8 98 -18 90Z', '#f4f1ea'),
    solid(
      'M74 168C100 172 108 204 100 240C112 250 110 276 120 292C96 292 88 268 90 244C94 216 86 196 70 190Z',
      '#f4f1ea',
    ),
    solid(whole('M0 126C42 126 72 142 85 172L80 196C62 162 40 150 0 150'), '#f4f1ea'),
    line(both('M0 134C38 134 64 146 80 178'), tone(cloth, 0.2), 2),
  ],
  // The top is wider than the head, 112 against 84 at the band. When the head turns, the middle of
  // the band moves the full 17 units for `turn` 1, but the top at y 50 only a third of that, about
  // 5.7, so the hat seems to tip with the head. The outer corners, beyond x 90, get none of this
  // shift.
  fan: ({ accent }) => [
    solid(whole('M0 50C40 46 82 56 112 84C94 92 82 112 82 150C60 130 30 126 0 126'), CLOTH),
    line(both('M20 56L14 122M46 60L34 124M72 68L54 130M94 78L70 138'), TRIM, 3),
    pearls('0 50 26 51 52 56 78 66 102 80', 9, accent),
    solid(whole('M0 76C10 84 24 88 22 104C20 118 8 122 0 132'), TRIM),
    balls('0 102', 8, RED),
    solid(whole('M0 118C40 118 72 134 84 170C86 184 82 196 76 202C70 172 40 150 0 150'), TRIM),
    pearls('0 134 20 136 40 142 58 154 71 170', 6, accent),
    tassels(accent),
  ],
  // The hair comes first because the openwork above it leaves gaps through which it has to be
  // seen. The band follows the ornaments to cover their lower ends.
  crown: ({ accent }) => [
    solid(whole('M0 100C40 100 70 124 76 176C56 150 30 142 0 142'), HAIR),
    solid(
      whole(
        'M0 34C6 54 24 62 22 82C24 90 29 90 31 84C38 66 62 58 84 74C68 74 60 84 62 96C64 108 68 116 72 126C46 116 22 114 0 114',
      ),
      TRIM,
    ),
    solid(whole('M0 58C8 70 14 78 12 92C10 102 5 106 0 108'), accent),
    line(both('M40 98C40 84 52 74 66 74M50 108C48 98 50 90 54 84'), INK, 1.8),
    balls('0 36', 8, accent),
    solid(whole('M0 114C38 114 70 132 80 170C82 182 79 190 74 196C66 168 38 148 0 148'), TRIM),
    pearls('0 130 18 132 36 138 53 150 67 166', 6.5, accent),
    tassels(accent),
  ],
  // The scrolls at the sides are drawn first and end at x 84, under the edge of cap and band, so
  // that they seem to grow out from behind.
  ruyi: ({ trim, accent }) => [
    solid(
      both(
        'M58 112C58 62 112 44 124 80C130 108 100 120 92 100C88 88 100 82 106 92C98 72 78 88 82 112C86 126 86 140 84 156Z',
      ),
      TRIM,
    ),
    solid(whole('M0 52C36 48 62 66 70 98C80 118 84 142 82 174C56 150 30 144 0 144'), CLOTH),
    line(
      both(
        'M4 112C24 120 34 100 22 90C12 84 6 96 14 100M30 72C46 74 54 92 46 104M34 120C48 112 62 120 66 134',
      ),
      trim,
      3.5,
    ),
    solid(whole('M0 120C38 120 70 136 83 170C84 184 80 192 75 198C68 170 38 150 0 150'), METAL),
    balls('0 68', 10, accent),
    pearls('0 135 19 137 38 143 55 155 69 171', 5.5, PEARL),
    pearls('90 166', 9, accent),
    tassels(accent),
  ],
  // The strings of pearls are lines with dashes of length 0. The round caps that `portrait` sets
  // turn each dash into a dot as wide as the line, 5, and one comes every 8 units, which leaves
  // gaps of 3. With other caps they would vanish. They grow longer outwards, from y 126 at x 10 to
  // y 180 at x 106, and keep the middle of the face free. Cap and board have a fixed dark colour,
  // whatever he wears.
  emperor: ({ accent }) => [
    solid(whole('M0 70C40 70 70 100 80 172C56 150 30 144 0 144'), '#2a2028'),
    balls('0 96', 9, accent),
    solid(both('M70 128L104 118L104 126L74 138Z'), METAL),
    solid(whole('M0 118C40 118 70 134 82 170C84 184 80 196 75 202C68 172 40 150 0 150'), METAL),
    pearls('0 134 22 136 44 145 62 160', 5, accent),
    solid(whole('M0 46C44 46 84 50 104 58L112 76C70 68 34 66 0 66'), '#2a2028'),
    line(whole('M0 66C34 66 70 68 112 76L110 82C70 74 34 72 0 72'), GOLD, 2.5),
    line(both('M10 74L10 126M30 75L30 132M50 76L50 140M70 78L70 152M90 80L90 168M106 82L106 180'), PEARL, 5, {
      dash: '0 8',
    }),
    line(both('M82 186C92 230 70 280 40 306'), accent, 4),
  ],
  // The side pieces start at x 70, under the cap that is drawn next. The cap's outline has a step
  // at 60 93, and the pale line across at that height makes it look like a low front before a
  // higher back.
  king: ({ accent }) => [
    solid(both('M70 107C96 92 112 95 116 110C118 126 96 131 76 126Z'), METAL),
    solid(whole('M0 52C38 52 58 66 60 93C76 98 84 124 84 170C56 150 30 145 0 145'), CLOTH),
    line(both('M0 93C24 92 44 93 60 98M14 59C16 69 16 78 14 88M36 64C40 73 40 81 38 90'), '#ffe6ae', 2),
    pearls('0 59 24 64 44 76', 8, accent),
    solid(whole('M0 122C40 122 72 138 84 172C86 186 82 198 76 204C70 172 40 152 0 152'), METAL),
    pearls('0 110 22 114 44 121 64 133', 8, accent),
    pearls('0 136 20 138 40 144 58 156', 4, PEARL),
  ],
  // It takes nothing from the palette: dark cloth and red stone are the same for whoever wears it.
  // Only GOLD changes, since `portrait` replaces that colour in the finished picture, by a silver
  // one at three stars, for example. The wings reach x 184, past the edge of the small view at
  // 152, so there their ends are cut off.
  minister: () => [
    solid(both('M70 107C110 93 150 95 184 104C188 110 186 117 182 121C148 114 110 116 74 126Z'), '#2a2028'),
    line(both('M78 116C110 105 150 104 180 112'), GOLD, 2.5),
    solid(
      whole('M0 50C30 47 54 52 58 61C58 76 60 90 64 97C80 102 84 128 82 176C56 152 30 147 0 147'),
      '#2a2028',
    ),
    line(both('M0 95C24 92 46 93 64 98'), GOLD, 3),
    solid(whole('M0 107C12 110 20 117 18 126C14 135 6 136 0 138'), METAL),
    balls('0 122', 7, '#c4261c'),
    line(both('M0 147C32 147 58 154 81 174'), GOLD, 4),
  ],
  // The grey is written out and not GOLD, so it stays the same at any number of stars. The CLOTH
  // band comes after the front plate and covers its lower end, from y 131 on.
  marshal: ({ accent }) => [
    balls('0 42', 8, accent),
    solid(whole('M0 47C10 55 14 69 34 78C66 90 84 128 84 176C56 152 30 147 0 147'), '#b9bccb'),
    line(both('M16 71C28 93 30 116 28 141M34 79C54 100 60 124 60 148'), '#5a5470', 3),
    solid(whole('M0 74C12 86 22 100 18 114C12 126 6 129 0 136'), CLOTH),
    balls('0 105', 8, accent),
    solid(whole('M0 131C40 131 72 143 84 176C86 190 82 200 76 206C70 176 40 156 0 156'), CLOTH),
    pearls('0 143 20 145 40 151 58 163 71 180', 4.5, '#f4f0ff'),
  ],
  scholar,
  // No palette is needed although the wrap has the colour of the clothes: CLOTH stands for a
  // shaded fill, and `paints` defines that for each picture from `wears.colours`. The pin lies
  // over the knot but under the hair of the head.
  topknot: () => [
    solid(whole('M0 59C20 59 28 73 22 88C18 97 8 98 0 98'), HAIR),
    solid('M-42 85L44 73L46 78L-40 90Z', BRONZE),
    solid(whole('M0 93C44 93 76 121 76 190C62 160 40 143 0 143'), HAIR),
    line(both('M6 98C30 104 54 124 66 158M2 105C20 110 40 124 52 145'), STRAND, 2),
    solid(whole('M0 85C14 85 22 90 24 100C14 105 6 105 0 105'), CLOTH),
  ],
  // The hair is drawn after the band and covers its upper part: of y 124 to 147 in the middle,
  // what lies below 135 is seen. The pearls come later, as they sit on that edge.
  bald: ({ accent }) => [
    solid(whole('M0 124C40 124 70 140 78 172C80 180 78 190 74 196C66 166 38 147 0 147'), TRIM),
    solid(whole('M0 100C44 100 74 121 78 168C58 143 32 135 0 135'), HAIR),
    pearls('0 129 24 133 48 143 66 160', 8, accent),
    solid(whole('M0 64C14 71 20 85 12 102C8 107 4 107 0 107'), RED),
  ],
  // The plate comes after the folds because it covers the middle, where those of both sides meet;
  // the red strokes go on top of it. The yellow is fixed, so the clothes don't change it. The hair
  // at the sides lies partly beyond x 90 and so moves in the wind.
  turban: () => [
    solid(both('M60 133C92 160 104 240 92 320C80 324 66 300 60 280Z'), HAIR),
    solid(whole('M0 67C46 64 84 93 86 166C58 147 30 141 0 145'), '#e8b82a'),
    line(
      both('M0 86C34 85 64 104 80 138M0 105C30 104 58 117 80 148M0 124C30 122 58 133 82 160'),
      '#9c6a12',
      3,
    ),
    solid(
      'M-18 73C-34 47 -60 43 -66 55C-60 69 -40 78 -14 81ZM12 74C30 50 50 52 54 61C50 73 36 78 16 83Z',
      '#e8b82a',
    ),
    fill('M-13 93L13 93L13 135L-13 135Z', '#fff0c0'),
    line('M-7 100L7 100M0 98L0 129M-8 110L8 110M-7 119C0 116 4 122 8 126', '#c4261c', 2.6),
  ],
  // The brim goes out to x 108 and down to y 160 in the middle, as low as `SHADOW_OF_HAT` does
  // there. On an unpainted face the shade is therefore seen only towards the temples.
  cap: ({ accent }) => [
    solid(whole('M0 74C40 74 70 100 74 158C50 147 30 143 0 143'), CLOTH),
    solid(whole('M0 135C50 133 84 145 108 168C80 170 40 160 0 160'), TRIM),
    solid(whole('M0 62C16 66 30 84 34 112L24 104L18 116L9 106L0 118'), accent),
    balls('0 66', 7, accent),
  ],
  // The crown ends at y 124 in the middle and the curls under it at 153, so hair shows between,
  // and the lowest pearls lie on it. The blue field is the crown's shape drawn 8 units smaller at
  // top and bottom, which leaves a rim of metal.
  phoenix: ({ accent }) => [
    curls,
    line(both('M30 70L36 44M56 82L68 58M78 100L94 80M92 124L110 110'), GOLD, 2.5),
    solid(whole('M0 56C56 56 100 92 100 146C76 130 36 124 0 124'), METAL),
    fill(whole('M0 64C50 64 88 94 92 132C70 122 36 116 0 116'), '#1f7fb0'),
    pearls('0 46 36 42 68 56 94 78 111 108', 9, RED),
    pearls('26 72 50 82 70 98 84 118', 4.5, PEARL),
    solid(
      both('M3 98C14 82 34 78 56 92C47 94 45 99 48 106C36 102 31 107 32 114C22 110 12 112 4 118Z'),
      METAL,
    ),
    solid(whole('M0 62C10 74 9 104 0 122'), METAL),
    balls('0 92', 5, RED),
    pearls('14 129 28 133 41 140 53 151 62 165', 5, accent),
    balls('0 126 0 136 0 145 0 153', 3.6, PEARL),
    tassels(accent),
  ],
  // Ribbons and loops come before the curls, which cover their roots. The flowers have places of
  // their own, two at the left and one at the right, so that the head doesn't look like a pattern;
  // the cloth's colour is only in the ball.
  flowers: ({ cloth, trim, accent }) => [
    solid(both('M80 128C108 150 98 196 112 236L92 246C86 206 92 170 70 142Z'), TRIM),
    solid(both('M10 104C6 64 36 43 58 59C74 73 60 98 30 110Z'), HAIR),
    line(both('M20 97C20 73 38 61 52 67'), STRAND, 2),
    curls,
    flower(-64, 117, 20, accent),
    flower(-42, 97, 13, trim),
    flower(66, 114, 14, trim),
    pearls('0 131 14 132 28 135 41 141 53 151', 4.5, '#dff4ff'),
    balls('0 114', 9, cloth),
  ],
  // The pins go first, so that the knot of hair hides their inner ends. Each string of dots begins
  // 7 units below the centre of the pearl at its pin, at the pearl's edge: 50 and 58, 83 and 90 in
  // the lists, so pearls and strings must be moved together.
  moon: ({ cloth, accent }) => [
    line(both('M30 96L96 52M40 106L114 84'), GOLD, 4),
    solid(whole('M0 38C44 32 56 66 34 86C22 100 10 102 0 102'), HAIR),
    line(both('M8 46C30 46 38 62 28 80M4 56C18 58 24 68 18 82'), STRAND, 2.2),
    curls,
    solid(whole('M0 84C16 96 44 88 56 66C58 100 32 118 0 118'), METAL),
    pearls('0 126 14 128 28 133 41 140 53 151 62 165', 5, '#f6ecff'),
    flower(-74, 118, 14, '#f0a8d0'),
    flower(72, 122, 19, '#f0a8d0'),
    balls('0 102', 8, cloth),
    pearls('98 50 116 83', 7, accent),
    line(both('M98 58L98 90M116 90L116 124'), accent, 3, { dash: '1 5' }),
    tassels(accent),
  ],
  // more for men
  guan: ({ accent }) => [
    solid(
      'M16 76C60 64 80 100 118 92C136 88 146 96 152 106C130 112 116 124 92 118C66 112 50 92 16 94ZM14 84C46 92 66 130 96 136C112 140 120 152 120 166C100 160 84 162 70 148C52 132 44 106 12 100Z',
      TRIM,
    ),
    solid(whole('M0 92C48 92 80 124 80 196C68 164 42 145 0 149'), HAIR),
    line(both('M6 100C34 106 58 130 70 164M3 108C24 114 44 128 54 150'), STRAND, 2),
    solid(whole('M0 42C18 42 26 56 22 74C20 88 10 94 0 94'), HAIR),
    solid(whole('M0 58C8 68 18 66 27 56C31 74 26 92 18 100C10 103 0 103 0 103'), METAL),
    line('M-50 78L52 86', GOLD, 5),
    balls('0 84', 6.5, accent),
    balls('-52 78', 5, accent),
  ],
  // The middle line is put before what `both` gives, in the same path: it lies on x 0, and
  // mirrored it would be drawn twice. Ball and ribbons hang at the right only.
  luo: ({ trim, accent }) => [
    solid(whole('M0 46C44 44 90 56 112 86C98 106 88 134 84 172C56 150 30 144 0 144'), CLOTH),
    line(`M0 50L0 122${both('M36 50L26 126M76 62L56 138')}`, trim, 3.4),
    pearls('0 46 38 49 76 60 110 86', 7, accent),
    band(TRIM),
    pearls('0 135 20 137 40 144 57 156 71 172', 5, accent),
    balls('88 158', 14, accent),
    line('M84 172L82 214M92 172L94 222M100 168L106 212', accent, 4),
  ],
  // The plume leans to the right. Its foot at y 76 is hidden by the cap, which starts at 70, and
  // the small spike comes last to cover the joint. The cheek pieces start at y 160, under the
  // band, so they have to stay before it.
  helm: ({ accent }) => [
    solid('M-5 72C-14 34 20 4 84 22C62 30 62 42 78 54C50 48 24 56 7 76Z', accent),
    line('M4 64C14 40 36 28 62 28M8 68C22 52 40 46 58 46', tone(accent, -0.4), 2),
    solid(whole('M0 70C48 70 80 106 83 174C56 150 30 144 0 144'), CLOTH),
    line(both('M18 74C30 94 34 118 34 144M44 84C58 104 64 128 64 152'), TRIM, 3),
    solid(both('M68 160C88 176 92 214 84 256C74 252 64 236 62 214C68 196 68 176 68 160Z'), CLOTH),
    line(both('M78 186C82 206 80 226 76 240'), TRIM, 3),
    band(METAL),
    solid(whole('M0 112C10 120 18 130 14 142C10 150 4 152 0 156'), TRIM),
    solid('M-9 72L0 52L9 72Z', METAL),
  ],
  // The ears come before the cap, so that they stand behind it. The teeth are one jagged strip
  // along the lower edge, with long points at x 42 and 78 that reach y 186 and 194; it is nearly
  // the last part because it hangs over the brow.
  beasthelm: ({ trim, accent }) => [
    solid(both('M30 92C34 66 52 48 78 42C86 66 82 96 62 112Z'), CLOTH),
    fill(both('M44 86C46 72 58 62 70 58C74 74 70 88 58 98Z'), '#c8604a'),
    solid(whole('M0 66C48 66 82 104 84 178C56 152 30 146 0 146'), CLOTH),
    line(both('M0 72L14 76M0 82L18 86M60 100L46 112M72 120L56 126M78 140L64 142'), trim, 5),
    fill(both('M10 114C22 104 40 98 58 98C54 114 30 124 10 114Z'), '#ffd94a'),
    pearls('34 109', 3.4, INK),
    line(both('M6 112C20 100 38 90 62 90'), trim, 7),
    line('M-10 78L10 78M0 78L0 94M-8 86L8 86M-11 94L11 94', trim, 4),
    solid(whole('M0 112C8 112 14 116 12 122C8 128 2 130 0 130'), trim),
    fill(
      whole(
        'M0 134C30 134 60 142 80 166L78 194L66 168L58 174L49 160L42 186L30 152L22 160L12 149L4 156L0 149',
      ),
      '#fffbe8',
    ),
    balls('0 64', 8, accent),
  ],
  // This key is a hat of its own. It doesn't hide the function `band`, which other rows go on
  // calling. The ends of the knot are only at the right, and come before the cloth so that it
  // covers where they start.
  band: ({ accent }) => [
    solid(
      whole(
        'M0 80L14 64L20 80L42 66L44 86L70 78L66 100L92 104L80 122L98 138L84 152L88 206C74 160 40 146 0 150',
      ),
      HAIR,
    ),
    line(both('M8 90L10 120M28 92L34 124M50 102L58 132'), STRAND, 2.4),
    solid(
      'M78 170C104 158 124 176 148 156C142 182 120 192 98 188C116 200 130 216 154 212C130 232 98 214 78 192Z',
      TRIM,
    ),
    solid(whole('M0 130C42 130 72 146 85 174L80 196C62 164 40 153 0 153'), TRIM),
    balls('0 141', 8, accent),
  ],
  // The horns grow from under the hair, so they are first. Their tips are at y 14, and the views
  // start at y 20 and 38: on an upright head the tips are cut off, most in the small one.
  horns: ({ accent }) => [
    solid(both('M44 116C82 112 104 76 86 14C126 44 136 118 72 150Z'), '#ead9b4'),
    line(both('M102 40L112 46M106 60L120 66M102 82L118 92M90 100L106 112M74 112L90 128'), BRONZE, 4),
    solid(whole('M0 84L16 70L22 90C52 92 82 122 84 178C56 152 30 146 0 150'), HAIR),
    band(METAL),
    balls('0 136', 9, accent),
    pearls('28 140 52 152 70 170', 5, accent),
  ],
  // The ribs and the rings are two path texts joined by a plus, so that a single line draws them
  // in one colour and width. The brim reaches x 156, a little more than half the width of the
  // small view.
  straw: () => [
    solid(whole('M0 40C16 52 110 118 156 150C110 172 40 160 0 160'), '#d9b25e'),
    line(
      both('M6 52L20 158M10 56L58 162M16 60L100 162') +
        both('M0 84C30 84 50 90 60 98M0 116C50 116 80 122 104 132'),
      '#8e6a28',
      2,
    ),
    solid('M-12 50L0 30L12 50Z', RED),
  ],
  // Each number is both the angle of a feather and, times 1.25, its place. One at 52 stands at x
  // 65, y 125.2, the middle one at x 0, y 107, so the feet form an arch, and the CLOTH band drawn
  // next covers them. Colours go round by threes: accent, white, trim, and accent again in the
  // middle and at the right end. So the outer two match, but the second from the left is white and
  // the second from the right has the trim.
  tribe: ({ trim, accent }) => [
    [-52, -34, -17, 0, 17, 34, 52].map((r, i) =>
      place(r * 1.25, 128 - (60 - Math.abs(r)) * 0.35, r, 1, [
        solid('M0 6C-16 -20 -16 -66 0 -92C16 -66 16 -20 0 6Z', [accent, '#f4efe0', trim][i % 3]),
        line('M0 0L0 -80', INK, 1.6),
      ]),
    ),
    solid(whole('M0 112C46 112 78 136 84 176C86 188 82 198 76 204C70 174 40 152 0 152'), CLOTH),
    fill(both('M10 118L20 148L28 121ZM38 126L44 156L54 134ZM62 140L64 170L76 156Z'), PEARL),
    balls('0 134', 9, RED),
  ],
  // The CLOTH bud comes after the petals, as it stands before them, and the pin is last because it
  // goes across them all.
  lotus: ({ accent }) => [
    solid(whole('M0 92C48 92 78 122 80 196C66 164 42 145 0 149'), HAIR),
    line(both('M6 100C34 106 58 130 70 164'), STRAND, 2),
    solid(both('M4 100C10 74 30 62 48 62C50 84 40 102 20 106Z'), TRIM),
    solid(whole('M0 46C16 62 20 86 12 106C8 108 0 108 0 108'), CLOTH),
    balls('0 88', 6, accent),
    line('M-54 92L54 92', BRONZE, 4),
  ],
  // One piece with an opening for the face: the inner edge runs down at about x 66 to 76. The head
  // is drawn after the dress, so the hood lies on the shoulders. Its outer corner at 112 340
  // swings about 33 units with `wind` 1, the inner one at 66 346 only 5, which makes the cloth
  // flare.
  hood: () => [
    solid(
      whole(
        'M0 54C62 54 104 104 102 190C100 240 96 290 112 340L66 346C72 300 80 240 76 200C72 164 40 144 0 146',
      ),
      CLOTH,
    ),
    line(both('M14 66C56 74 88 116 88 186C88 240 86 280 94 330M4 80C40 84 70 110 80 160'), TRIM, 2.4),
  ],
  // Its edges are straight, which gives the look of folds. The yellow label has a fixed colour and
  // comes after the creases, since they would otherwise run over it.
  paper: ({ trim }) => [
    solid(both('M58 108L112 60L126 96L84 150Z'), TRIM),
    solid(whole('M0 46L40 74L78 92L84 176C56 152 30 146 0 146'), CLOTH),
    line(both('M0 54L40 146M40 76L64 156M4 96L76 104'), trim, 2.4),
    solid(whole('M0 118L24 122L20 146L0 152'), '#f2c94c'),
    fill(whole('M0 126L10 130L0 144'), RED),
  ],
  // The tongues aren't mirrored, and the yellow ones lie inside the orange. Both end at y 140,
  // behind the ring from 126 to 150 that is drawn last. That ring is narrow, 46 against the 84 of
  // `band`, so the temples stay free.
  stump: ({ accent }) => [
    solid(
      'M-40 140C-60 100 -30 84 -34 44C-10 62 -8 78 -10 92C2 70 0 40 14 20C20 54 44 62 38 96C46 92 48 82 50 74C64 104 56 124 42 140Z',
      '#f0762a',
    ),
    fill(
      'M-26 140C-36 116 -18 104 -20 84C-6 96 -2 108 0 116C8 100 8 80 14 66C18 90 32 100 28 122L30 140Z',
      '#ffd45a',
    ),
    solid(whole('M0 126C24 126 44 130 46 138C46 148 24 150 0 150'), accent),
  ],
  // The paler shape follows the outer one a little further in, so that an edge of CLOTH remains
  // around it. It is made from the cloth's colour and changes with the clothes.
  smoke: ({ cloth }) => [
    solid(
      'M-78 186C-96 150 -84 120 -92 96C-76 100 -70 108 -68 116C-72 80 -50 66 -54 34C-30 52 -24 70 -22 84C-16 56 4 46 4 14C28 38 32 62 32 80C42 72 46 60 46 48C68 76 66 100 68 116C78 108 82 100 82 92C98 124 92 156 78 186C60 160 40 148 0 150C-40 148 -60 160 -78 186Z',
      CLOTH,
    ),
    fill(
      'M-60 158C-70 130 -56 116 -56 96C-44 108 -40 118 -36 128C-34 100 -14 92 -14 66C2 84 6 104 8 118C18 106 24 96 24 88C40 110 40 124 44 132C52 126 54 120 56 116C66 134 62 148 58 160C40 146 20 144 0 144C-20 144 -40 148 -60 158Z',
      tone(cloth, 0.5),
    ),
  ],
  // The knot sits at the right only. For the creases `tone` gets the plain colour from the
  // palette, as it reckons from a colour and CLOTH stands for a shaded fill.
  servant: ({ cloth }) => [
    solid(whole('M0 74C44 74 74 100 80 170C56 150 30 145 0 145'), CLOTH),
    solid('M34 84C46 50 92 52 96 80C94 98 74 104 54 98Z', CLOTH),
    solid(whole('M0 130C42 130 72 144 84 172L79 194C62 164 40 152 0 152'), TRIM),
    line(both('M20 78C34 92 40 110 40 132'), tone(cloth, -0.4), 2.4),
  ],
  // The loops come first, so the cap covers their inner ends at x 74. The GOLD line ends at 64 99,
  // where the cap's outline widens, and marks the step between its upper and lower part.
  officer: ({ trim, accent }) => [
    solid(both('M74 108C96 78 128 82 134 106C132 130 100 134 76 124Z'), CLOTH),
    line(both('M88 110C100 94 116 96 122 108'), trim, 3),
    solid(whole('M0 52C30 50 50 56 56 66C58 84 60 92 64 98C80 104 84 130 83 176C56 152 30 147 0 147'), CLOTH),
    line(both('M0 96C24 93 46 94 64 99'), GOLD, 3),
    solid(whole('M0 128C38 128 68 140 84 170L80 190C62 164 40 153 0 153'), TRIM),
    balls('0 118', 8, accent),
  ],
  // The palette is handed on whole, since `scholar` takes out what it needs. The sign is enlarged
  // from radius 13 to about 17 and put at y 100, so it ends near 117, above the band that starts
  // at 129.
  sage: palette => [scholar(palette), place(0, 100, 0, 1.3, TAIJI)],
  // The flaps and the spike come before the cap, which hides their ends. The jagged front piece is
  // drawn after it and stops at y 118 at the lowest, so that the band below stays whole.
  peaked: ({ accent }) => [
    solid(both('M66 156C100 186 108 236 104 288L74 276C76 236 66 206 60 190Z'), CLOTH),
    line(both('M76 196L98 206M78 220L104 230M78 246L105 256'), TRIM, 3),
    solid('M-6 80L0 18L6 80Z', METAL),
    solid(whole('M0 58C28 76 76 104 84 174C56 150 30 144 0 144'), CLOTH),
    line(both('M8 72C30 96 42 118 44 148'), TRIM, 3),
    solid(whole('M0 44C10 46 30 66 42 104L32 98L28 112L18 100L12 116L4 102L0 110'), accent),
    line(both('M4 56L8 96M10 60L24 94'), tone(accent, -0.4), 2),
    band(METAL),
    balls('0 136', 8, RED),
    pearls('26 139 48 149 66 163', 4.5, PEARL),
  ],
  // The tassels are first here: wings, cap and band all come over their upper ends, and the
  // strings seem to hang from behind. The inner edges of the wings are hidden by the cap in the
  // same way.
  winged: ({ accent }) => [
    tassels(accent),
    solid(
      both(
        'M66 152C86 124 98 88 90 30C108 46 116 62 117 76C128 62 132 48 130 32C150 66 146 100 130 120C140 116 146 110 150 102C150 146 122 180 82 188Z',
      ),
      METAL,
    ),
    line(both('M84 164C104 140 114 110 117 78M94 172C114 156 124 140 130 122'), INK, 2),
    solid(whole('M0 62C46 64 80 98 83 172C56 150 30 144 0 144'), CLOTH),
    solid(whole('M0 40C8 56 26 60 26 82C26 100 10 104 0 118'), TRIM),
    balls('0 82', 10, accent),
    pearls('40 88 62 108', 7, accent),
    band(METAL),
    pearls('0 135 20 137 40 144 57 156 71 172', 5.5, accent),
  ],
  // The folds are a darker shade of the trim, because the whole kerchief is of TRIM and none of
  // CLOTH. The long end hangs at the right beyond x 90, where the wind takes hold from y 173 on:
  // its tip at 150 262 moves about 13 units with `wind` 1.
  kerchief: ({ trim, accent }) => [
    solid(
      'M60 148C96 146 130 168 128 212C126 244 140 256 150 262C120 272 102 250 103 222C104 196 86 180 66 184Z',
      TRIM,
    ),
    solid('M-6 82C-22 58 -50 56 -56 70C-50 82 -30 90 -8 92ZM8 80C24 54 52 52 60 66C52 80 32 90 10 92Z', TRIM),
    solid(whole('M0 72C46 70 82 98 85 176C60 152 30 146 0 150'), TRIM),
    line(
      both('M2 92C34 90 64 108 82 144M2 112C30 110 58 122 82 156M2 132C30 130 58 138 84 168'),
      tone(trim, -0.45),
      3,
    ),
    balls('0 124', 9, accent),
  ],
  // The tail comes before the hair of the head, which covers its root, and the clasp goes over
  // both. The lock at the left is last because it falls across the brow, down to y 204.
  ponytail: ({ accent }) => [
    solid(
      'M-6 92C-22 56 14 36 46 44C96 56 122 98 124 150C126 190 146 214 162 224C130 232 102 206 99 172C96 130 74 104 26 98Z',
      HAIR,
    ),
    line('M20 60C70 62 106 106 110 160C112 188 126 206 138 214M26 78C66 82 94 110 104 150', STRAND, 2.4),
    solid(whole('M0 90C48 90 80 122 80 198C70 166 42 148 0 150'), HAIR),
    line(both('M6 100C34 106 58 130 70 164M3 110C24 116 44 130 54 150'), STRAND, 2),
    solid('M-24 62C-10 50 16 50 26 64L22 94C8 100 -10 100 -22 92Z', METAL),
    balls('0 77', 7, accent),
    solid('M-4 141C-34 146 -52 170 -44 204C-36 186 -28 168 6 152Z', HAIR),
  ],
  // This is only the hair that falls in front, over dress and shoulders down to about y 340. What
  // hangs behind him is `BEHIND`, and a man gets that only if his record sets `looseHair`.
  loose: ({ accent }) => [
    solid(
      both(
        'M0 88C62 86 100 130 100 200C100 250 112 300 130 336C98 342 74 322 68 296C78 250 78 204 62 180C46 160 24 152 0 150',
      ),
      HAIR,
    ),
    line(both('M6 100C56 104 84 140 86 200C86 250 94 290 104 320M4 116C44 122 70 150 76 190'), STRAND, 2.4),
    solid(whole('M0 132C42 132 74 150 92 182L88 200C66 164 42 152 0 152'), TRIM),
    balls('0 142', 9, accent),
  ],
  // Two layers: a plain block behind, and before it an outer wall whose upper edge dips from y 66
  // at x 34 to y 88 in the middle. Through that notch the block is seen, so it has to come first.
  dongpo: ({ trim, accent }) => [
    solid(whole('M0 46L54 52L62 110L0 110'), CLOTH),
    solid(whole('M0 88L34 66L70 74C80 100 86 130 84 176C56 152 30 147 0 149'), CLOTH),
    line(both('M0 92L34 72L66 80M54 54L56 72'), trim, 3.4),
    solid(whole('M0 132C40 132 68 146 84 174L80 192C62 164 40 152 0 152'), TRIM),
    balls('0 112', 7, accent),
  ],
  // The tower isn't symmetrical: its top runs from x -32 to 64. The pin crosses in front of cap
  // and tower but under the band, and the cords come last, as they go over the band and down
  // towards the chin.
  ridged: ({ trim, accent }) => [
    solid('M-38 90L-32 46L64 38L56 90Z', CLOTH),
    line('M-14 48L-16 84M8 46L8 84M32 44L30 84', trim, 3.4),
    solid(whole('M0 78C34 78 58 84 66 96C80 110 85 140 83 176C56 152 30 147 0 147'), CLOTH),
    line('M-92 98L96 94', '#8fd8b4', 6),
    solid(whole('M0 130C40 130 70 144 84 172L80 192C62 164 40 152 0 152'), TRIM),
    balls('0 112', 8, accent),
    line(both('M80 186C90 230 70 280 40 306'), accent, 3.5),
  ],
  // The gauze is let through by its opacity of 0.62, so hair, knot and pin are drawn before it and
  // show dimly. After it they would lie on top. Its sides go down to y 214, lower than a usual
  // band.
  gauze: ({ trim, accent }) => [
    solid(whole('M0 92C48 92 80 122 80 196C68 164 42 145 0 149'), HAIR),
    solid(whole('M0 58C18 58 26 70 24 84C20 96 10 100 0 100'), HAIR),
    line('M-44 76L46 82', GOLD, 4),
    fill(
      whole('M0 38C40 38 62 46 70 66C82 96 96 150 92 214C82 220 74 212 70 200C66 168 40 146 0 146'),
      '#2a2230',
      { opacity: 0.62 },
    ),
    line(both('M16 42L20 142M40 46L52 154M60 56L78 190'), trim, 1.4, { opacity: 0.6 }),
    line(both('M0 146C40 146 66 168 70 200'), trim, 4),
    balls('0 128', 8, accent),
  ],
  // more for women
  snake: ({ accent }) => [
    solid('M-26 112C-74 78 -44 6 22 12C70 18 72 66 36 70C10 72 2 52 18 42C-6 40 -14 76 18 108Z', HAIR),
    line('M-22 98C-50 66 -24 20 20 22C52 26 54 54 34 58', STRAND, 2.6),
    line('M-58 34L-20 66M-74 62L-24 82', GOLD, 4),
    balls('-60 32 -76 61', 7, accent),
    parted,
    solid('M-30 104C-10 92 14 92 32 102C20 112 -16 114 -30 104Z', METAL),
    balls('0 146', 5, accent),
    line(both('M0 140C30 128 56 134 70 158'), GOLD, 2.5),
    flower(66, 128, 13, accent),
  ],
  // The pearls serve as a fur edge: with a radius of 15 and about 24 between the first two centres
  // they overlap and leave no gaps. In the middle they reach y 147, and the fringe goes on to 167,
  // so a strip of hair is seen beneath.
  fur: ({ trim, accent }) => [
    solid(both('M72 170C112 180 120 244 100 318C84 306 68 246 66 206Z'), '#f4ece0'),
    line(both('M84 196C98 220 98 260 94 292'), '#c8b8a0', 2.4),
    fringe,
    solid(whole('M0 56C44 56 76 90 82 150C50 132 30 128 0 128'), CLOTH),
    line(both('M0 64C10 80 12 100 12 126M34 70C50 86 56 106 58 130'), trim, 3),
    pearls('0 132 24 134 47 142 66 155 80 173', 15, '#f6efe4'),
    balls('0 54', 10, accent),
  ],
  // The two rows of large pearls form the wreath, and the METAL band comes after them. The pointed
  // plate follows the band because it crosses it, from y 92 to 150.
  amazon: ({ trim, accent }) => [
    curls,
    pearls('0 66 30 70 58 84 80 106', 14, accent),
    pearls('0 96 26 99 49 109 68 126', 9, trim),
    solid(whole('M0 112C40 112 72 134 82 172C70 156 40 142 0 142'), METAL),
    pearls('0 127 20 130 40 137 58 150', 5, PEARL),
    solid(whole('M0 92C10 102 22 108 20 122C16 136 6 140 0 150'), METAL),
    balls('0 122', 7, RED),
    tassels(accent),
  ],
  // The wheel is made about its own centre and then put at 62 104, so its hub stays in the middle
  // wherever it is moved. The long end at the left comes last and hides the corner of the scarf.
  weaver: ({ trim, accent }) => [
    swept,
    solid('M-72 128C-60 76 -6 60 40 80C70 92 84 120 84 150C50 116 -20 108 -72 128Z', CLOTH),
    line('M-58 116C-30 84 20 76 64 106M-40 92C-10 80 20 82 40 90', trim, 3),
    place(62, 104, 0, 1, [gear(23), solid(oval(0, 0, 6), accent)]),
    solid('M-70 130C-100 150 -92 190 -112 216L-92 222C-76 190 -80 160 -62 142Z', CLOTH),
  ],
  // The knot precedes the swept hair, which covers its inner side. The pin follows both, for it is
  // seen from its ball at 32 73 right across the knot to x 118.
  modest: ({ accent }) => [
    solid('M40 96C54 58 104 66 106 104C104 134 66 140 50 124Z', HAIR),
    line('M58 108C62 82 92 82 94 104C90 118 74 120 66 112', STRAND, 2.4),
    swept,
    line('M34 74L118 118', '#8fd8b4', 6),
    balls('32 73', 7, accent),
    solid('M-60 118C-50 106 -36 104 -26 110C-36 118 -48 126 -60 118Z', TRIM),
  ],
  // The pin goes through the knot and is drawn before the hair of the head, so the hair covers
  // what lies below its edge at y 90. The cloth ends at y 160 in the middle, ten lower than a
  // usual band.
  granny: ({ trim, accent }) => [
    solid(whole('M0 52C26 52 34 70 26 90C16 100 0 100 0 100'), HAIR),
    line('M-44 64L46 84', '#8fd8b4', 5),
    solid(whole('M0 90C46 90 80 122 78 200C68 170 44 146 0 146'), HAIR),
    line(both('M6 98C34 104 60 130 70 168M3 108C24 112 44 128 54 148'), STRAND, 2),
    solid(whole('M0 126C40 126 70 144 82 176L78 196C62 168 40 156 0 160'), CLOTH),
    line(both('M0 133C36 133 62 148 78 176'), trim, 2.5),
    balls('0 143', 7, accent),
  ],
  // The wild tongues of hair differ from side to side, and the even halves of `parted` come over
  // them to frame the face. The two pieces of metal meet in the middle between y 150 and 160, and
  // the ball covers the joint.
  drought: ({ accent }) => [
    solid(
      'M-80 200C-120 160 -84 130 -112 92C-84 100 -76 112 -72 122C-84 78 -50 60 -60 22C-30 42 -22 66 -18 80C-16 46 10 36 6 4C36 30 38 60 40 78C52 66 56 52 54 38C84 70 76 100 78 118C90 108 94 96 92 86C118 124 104 166 82 204Z',
      HAIR,
    ),
    line(
      'M-60 160C-74 130 -50 110 -50 76M-20 120C-20 90 2 70 10 44M30 120C44 100 56 90 60 70M60 160C76 140 84 128 88 112',
      STRAND,
      3,
    ),
    parted,
    solid(both('M0 150C20 134 44 134 64 150C44 146 20 150 0 160Z'), METAL),
    balls('0 152', 6, accent),
  ],
} satisfies Record<string, Part>;

/** A woman's long hair, behind her shoulders. */
export const BEHIND = solid(
  whole('M0 86C60 86 94 122 92 186C92 232 78 262 70 292C60 330 30 332 0 332'),
  HAIR,
);
