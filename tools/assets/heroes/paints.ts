/**
 * Painted faces, patterns of the opera. The colour tells the man: red loyal, black upright and rough, white treacherous,
 * blue wild and stubborn, yellow fierce, purple grave, green headstrong, gold and many colours spirits and tribes.
 */
import { eyes, lips, MOUTHS, NOSE } from './faces.ts';
import type { Face } from './figure.ts';
import { both, type Drawing, dot, fill, INK, line, RED, solid, TRIM, whole } from './strokes.ts';

/**
 * Closed outline of one eye hollow, from x 7 to x 72 on the positive side; the masks pass it
 * through both to get the pair. Keep it a complete path, from M to Z, because stripes appends
 * further shapes directly to this string.
 */
const SOCKET = 'M7 216C14 194 40 192 70 174C72 200 56 226 32 226C20 226 12 223 7 216Z';
/** what a mask leaves open */
type Mask = Pick<Face, 'skin' | 'ink' | 'browPaint' | 'eyes' | 'look' | 'iris' | 'mouth'>;
/**
 * The iris colour of the face wins over the mask's own colour, which in turn replaces INK. In
 * wolf, a face with iris '#fff' gets '#fff', and one without gets '#7a4a10'. Masks with dark
 * sockets call this after the socket fill, so that the black doesn't cover the eyes.
 */
const slits = ({ eyes: kinds = 'slit', look, iris }: Mask, colour = INK) => eyes(kinds, look, iris ?? colour);
/** Wings of the nose and folds of the cheek. */
const wings = (c: string) =>
  line(both('M5 212C8 226 12 234 20 240C16 249 6 249 0 247M28 240C42 240 56 234 66 216'), c, 2.8);
/**
 * Takes the outline for one side only. It doesn't look at browPaint: cross and tiger pass that in
 * themselves, and in the other masks setting it changes nothing.
 */
const brow = (d: string, c = INK) => fill(both(d), c);
/**
 * The outline starts and ends at x 0, so the two halves meet on the middle line without a gap.
 * Where a mask has both jaw and lips, the lips come later in the list, or the jaw would hide them.
 */
const jaw = (
  c: string,
  d = 'M0 232C10 232 16 240 26 243C38 246 48 242 56 234C54 254 32 262 18 254C12 250 6 251 0 251Z',
) => fill(both(d), c);
/**
 * The mask's accent colour, not its line colour: black strokes use INK whatever the face says. A
 * face without ink gets RED. Masks that never call this, such as loyal, sixth and sorcerer, ignore
 * face.ink.
 */
const second = (face: Mask) => face.ink ?? RED;
/**
 * Each entry turns a face into a list of strokes in painting order, ground first and details on
 * top. Paths inside both or whole give one half, with x from 0 upwards; crooked writes out both
 * sides by hand because they differ. The satisfies clause checks every entry yet keeps the exact
 * keys, so a misspelt mask name can still be caught by the compiler.
 */
export const PAINTS = {
  // the whole face in one colour, a few lines
  loyal: face => [
    line(both('M5 144C9 158 8 172 4 184M15 146C17 158 13 168 9 177'), INK, 3),
    brow('M9 194C14 176 34 176 50 166C58 162 64 156 70 146C74 168 60 184 38 186C26 187 16 190 11 199Z'),
    fill(both('M8 215C20 200 40 204 74 178C70 204 54 220 32 222C20 222 12 220 8 215Z'), INK),
    slits(face),
    wings(INK),
    line(both('M70 214C62 222 56 228 46 232'), INK, 2.2),
  ],
  // The long path already holds the nose wings and cheek folds beside the forehead wrinkles, so
  // wings isn't called as well. The dot stands outside both on purpose: it sits at x -36 only, a
  // mole on one cheek.
  cunning: face => [
    brow('M8 202C12 186 32 176 62 172C42 182 24 190 13 206Z'),
    fill(both('M9 215C20 202 42 198 64 194C54 208 42 219 28 220C20 220 14 218 9 215Z'), INK),
    slits(face),
    line(
      both(
        'M5 200C3 188 6 176 2 164M14 170C26 160 40 158 52 162M12 156C24 149 36 149 46 152M62 202L71 200M58 210L70 213M54 217L66 225M6 210C9 226 14 234 20 240C16 248 6 248 0 246M26 240C38 244 50 254 54 266',
      ),
      INK,
      2,
    ),
    dot(-36, 163, 3.5, INK),
  ],
  // The forehead mark follows face.ink, while brows, eye patches and folds stay black. This is the
  // only mask to give lips a third argument, so its mouth keeps that value whatever the others
  // use.
  tyrant: face => [
    brow('M6 204C10 176 30 164 60 160C70 166 60 182 40 184C26 186 16 194 10 210Z'),
    fill(both('M9 216C20 204 42 202 62 200C56 214 42 222 28 222C20 222 14 220 9 216Z'), INK),
    slits(face),
    line(
      both(
        'M14 158C28 150 42 150 54 156M6 210C10 228 16 234 24 240C18 250 6 250 0 247M30 238C46 236 58 226 68 216M34 250C50 250 60 242 68 232',
      ),
      INK,
      2.6,
    ),
    fill(whole('M0 142C8 150 7 166 0 176'), second(face)),
    lips(22, '#b8202c', 256),
  ],
  // three tiles: forehead and both cheeks in the colour of the heart
  tiles: face => [
    brow('M5 200C8 174 30 166 62 140C78 160 66 186 38 191C24 193 14 198 9 206Z'),
    line(both('M15 186C26 176 44 172 62 154'), second(face), 4),
    fill(both(SOCKET), INK),
    slits(face),
    jaw(INK),
    fill(whole('M0 146C5 156 5 172 0 186'), second(face)),
    lips(17, '#a81f1f'),
  ],
  // cross: a stripe from the forehead to the nose
  cross: face => [
    fill(whole('M0 132C16 134 12 170 9 196C10 220 18 232 22 240C16 252 4 252 0 252'), INK),
    fill(both('M8 214C14 190 44 196 72 176C74 206 56 230 32 229C18 228 10 222 8 214Z'), INK),
    slits(face),
    brow('M14 190C26 174 46 168 66 150C66 172 40 182 18 198Z', face.browPaint ?? INK),
    fill(whole('M0 142C6 152 6 170 0 182'), second(face)),
    line(both('M26 246C42 246 58 238 68 222'), INK, 3),
    lips(18, '#a81f1f'),
  ],
  // six tenths: white brow, coloured below; old men of merit
  sixth: face => [
    fill(whole('M0 132C46 132 73 160 73 196C50 180 18 190 0 208'), '#f7f1e8'),
    fill(whole('M0 140C8 150 8 190 0 208'), face.skin),
    brow('M8 200C18 172 44 160 72 158C80 176 50 178 34 186C22 190 14 198 10 208Z'),
    fill(both('M9 216C20 204 44 202 64 198C56 216 42 224 28 224C20 224 14 220 9 216Z'), INK),
    slits(face),
    wings(INK),
  ],
  // ingot: the forehead stays bare, painted below; lesser men
  ingot: face => [
    fill(whole('M0 132C46 132 73 160 73 196C54 178 20 182 0 196'), '#eebf98'),
    brow('M8 198C22 178 46 176 70 166C62 186 36 190 13 207Z'),
    fill(both(SOCKET), INK),
    slits(face),
    jaw('#f7f1e8'),
    line(both('M5 212C8 226 12 234 20 240'), INK, 2.6),
    lips(16, '#a81f1f'),
  ],
  // The light area over the eye isn't a hole but a second shape in face.skin laid on the black
  // wing, so it must come after the wing and before the eyes.
  butterfly: face => [
    fill(
      both(
        'M6 196C6 174 14 150 34 136C60 140 76 170 74 204C72 232 58 244 46 236C42 232 40 228 40 224C26 232 10 222 6 196Z',
      ),
      INK,
    ),
    fill(both('M14 186C20 166 38 154 58 160C44 166 30 176 20 194Z'), face.skin),
    slits(face),
    fill(whole('M0 150C5 158 7 166 0 182'), second(face)),
    jaw(INK),
    lips(20, '#c8322c'),
  ],
  // The coloured patch goes down first and reaches higher than SOCKET, from about y 152 against y
  // 174, so a band of it stays visible above the black. Without face.ink, patch and forehead mark
  // are both RED.
  wolf: face => [
    fill(both('M5 210C6 178 36 152 72 152C76 180 74 214 50 226C30 232 12 226 5 210Z'), second(face)),
    brow('M6 200C16 178 40 168 74 140C74 170 46 184 16 208Z', '#f4f3f8'),
    fill(both(SOCKET), INK),
    slits(face, '#7a4a10'),
    wings(INK),
    fill(whole('M0 146C5 156 5 168 0 182'), second(face)),
  ],
  // The brow is in the accent colour and lies largely on the black eye shape, so it has to follow
  // it; an ink equal to INK would make it disappear there. The jaw gets its own outline, reaching
  // x 64 instead of 56.
  fierce: face => [
    fill(
      both('M5 208C10 188 30 184 44 160C60 166 73 186 73 208C66 230 40 236 18 228C10 224 6 216 5 208Z'),
      INK,
    ),
    brow('M12 192C22 172 44 168 62 150C66 172 44 184 20 202Z', second(face)),
    slits(face),
    fill(whole('M0 140C12 146 14 160 4 170C8 176 8 184 0 192'), second(face)),
    jaw(INK, 'M0 230C10 230 18 238 30 242C44 244 56 240 64 230C62 254 36 262 18 254C12 250 6 251 0 251Z'),
    lips(20, '#a81f1f'),
  ],
  // Brow and eye patch can be coloured separately, through browPaint and ink. The forehead mark is
  // fixed, so changing ink leaves it red.
  tiger: face => [
    fill(both('M6 206C10 180 36 170 72 160C74 190 68 222 44 228C26 230 10 222 6 206Z'), second(face)),
    brow('M8 194C18 174 44 172 70 144C72 166 50 184 14 202Z', face.browPaint ?? INK),
    fill(both(SOCKET), INK),
    slits(face, '#12a07c'),
    fill(whole('M0 142C8 152 8 168 0 184'), '#c4261c'),
    wings(INK),
  ],
  // SOCKET ends in Z and the added text begins with M, so the joined string is one valid path of
  // three closed shapes: the hollow and two cheek stripes. Mirrored, that makes six. Colours are
  // fixed here, apart from the iris.
  stripes: face => [
    fill(whole('M0 140C20 142 18 150 8 152C16 160 14 166 6 168C10 176 6 184 0 190'), INK),
    brow('M10 196C22 176 46 172 70 154C68 178 40 186 16 206Z', '#fff'),
    fill(
      both(
        `${SOCKET}M73 208C60 212 50 226 48 238C58 232 68 228 72 222ZM66 240C54 244 46 254 44 266C54 260 60 254 64 246Z`,
      ),
      INK,
    ),
    slits(face),
    wings(INK),
    lips(18, '#a81f1f'),
  ],
  // broken flower: bandits, tribes, demons
  flowery: face => [
    fill(
      both(
        'M4 206C6 180 24 172 26 152C36 160 44 150 50 142C60 152 74 172 73 206C68 234 40 240 20 230C10 224 5 214 4 206Z',
      ),
      second(face),
    ),
    brow('M8 198C20 182 40 180 72 152C70 180 44 190 14 206Z'),
    fill(both(SOCKET), INK),
    slits(face),
    line(both('M36 236C52 238 62 248 54 256C46 260 40 252 46 248M12 146C18 150 18 160 10 164'), INK, 3),
    fill(whole('M0 142C10 152 10 174 0 190'), TRIM),
    line(both('M5 212C8 226 12 234 20 240C16 249 6 249 0 247'), INK, 2.8),
    lips(19, '#a81f1f'),
  ],
  // Unlike wolf and tiger, the brow is drawn after the eyes, so it lies on top wherever they meet.
  // Only the eye settings of the face have an effect; the gold, red and black are fixed.
  sorcerer: face => [
    fill(
      both('M6 208C8 184 30 176 40 156C48 166 60 160 70 164C76 196 66 226 44 232C24 234 8 226 6 208Z'),
      '#e6c23a',
    ),
    fill(both(SOCKET), INK),
    slits(face, '#c8321c'),
    brow('M8 200C20 184 40 180 74 146C70 174 44 190 14 206Z'),
    fill(whole('M0 146C9 158 9 176 0 190'), '#c8321c'),
    jaw(INK),
    lips(18, '#7c1f1f'),
  ],
  // crooked: two halves that don't agree
  crooked: face => [
    fill(
      'M4 134C46 132 73 160 73 206C73 252 46 300 0 302C-14 280 12 262 0 246C14 220 -10 190 4 134Z',
      second(face),
    ),
    fill(
      'M8 214C16 190 46 190 72 170C74 206 56 228 32 228C18 227 10 222 8 214ZM-8 222C-16 204 -40 196 -70 196C-66 222 -50 236 -30 234C-18 232 -10 228 -8 222Z',
      INK,
    ),
    slits(face),
    fill(
      'M10 190C24 170 48 166 68 148C66 172 40 180 16 198ZM-10 200C-24 182 -50 178 -70 186C-50 188 -30 196 -14 208Z',
      INK,
    ),
    line('M5 212C8 226 12 234 20 240C14 250 -10 250 -16 244', INK, 3),
    line('M-24 266C-6 258 12 268 28 254', '#7c1f1f', 5),
  ],
  // clowns: a white patch around the nose
  clown: face => [
    fill(whole('M0 188C22 184 46 192 46 212C46 234 22 246 0 248'), '#fbf8f2'),
    eyes(face.eyes ?? 'dots', face.look, INK),
    fill(both('M12 190C22 180 36 180 46 188C34 186 24 188 14 195Z'), INK),
    NOSE,
    MOUTHS[face.mouth ?? 'grin'],
  ],
  // Calls eyes directly with 'glow', so the face's eyes, look and iris are ignored, and ink is the
  // only setting read. The dark mouth must precede the teeth; the three triangles become six once
  // mirrored.
  beast: face => [
    fill(
      both(
        'M4 210C4 184 20 178 18 152C30 162 40 154 44 138C62 144 75 172 73 208C62 238 30 238 14 228C8 222 4 216 4 210Z',
      ),
      INK,
    ),
    eyes('glow'),
    brow('M8 196C24 184 40 178 52 156C56 166 64 158 74 146C76 182 44 188 14 206Z', second(face)),
    fill(whole('M0 134C14 150 10 172 0 194'), second(face)),
    line(both('M4 214C8 228 14 232 24 238C18 250 6 250 0 247'), INK, 3.4),
    fill(whole('M0 256C14 254 30 254 40 244C40 272 20 284 0 284'), '#5c0f18'),
    fill(both('M4 257L12 257L8 266ZM14 256L24 254L21 276ZM27 253L36 248L32 260Z'), '#fff8e0'),
  ],
  // Drawn on a larger scale than the other masks, with lines out to x 126 where they stay within
  // about 76. The eyes are built by hand: a black shape, a yellow one inset from x 20 to 82 so
  // that a rim remains, then a pupil. The pupils are separate dots at 50 and -50, so move them
  // together. Of the four teeth on each side, the last points up.
  chest: face => [
    line(both('M10 168C40 158 70 160 96 172M126 232C128 214 126 200 120 190'), '#2c3a2a', 3.4),
    fill(both('M12 214C22 186 76 184 92 208C76 232 30 236 12 214Z'), INK),
    fill(both('M20 213C32 194 68 194 82 208C68 224 36 226 20 213Z'), '#ffe46a'),
    dot(50, 209, 9, '#c4261c'),
    dot(-50, 209, 9, '#c4261c'),
    brow('M6 200C26 176 70 168 104 178C78 184 40 190 12 212Z', second(face)),
    solid(whole('M0 262C30 262 56 258 72 246C70 292 34 312 0 312'), '#5c0f18'),
    fill(
      both('M4 263L20 262L12 278ZM26 261L42 258L36 276ZM46 256L60 251L54 268ZM8 311L22 309L15 294Z'),
      '#fff8e0',
    ),
    line(both('M0 236C6 236 10 240 10 246'), INK, 3),
  ],
  // Takes no face, which the type allows, so it looks the same whatever the settings. The nose is
  // a plain line without both, since its path already runs from x -5 to x 5.
  paper: () => [
    line(both('M8 196C22 188 44 188 60 196'), INK, 3.4),
    line(both('M16 212L50 208'), INK, 4.6),
    dot(42, 240, 15, '#e8404a'),
    dot(-42, 240, 15, '#e8404a'),
    line('M0 206L-5 240L5 240', INK, 2.2),
    lips(9, '#d8202c'),
    line(both('M0 150L22 158L58 150'), '#c9bfa8', 1.6),
  ],
} satisfies Record<string, (face: Mask) => Drawing>;
