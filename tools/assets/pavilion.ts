/** A building of the city, from the ground up: a stone base, then lit storeys under upturned roofs. */
export interface Pavilion {
  /** of the ground floor's roof, without its upturned corners */
  width: number;
  storeys: number;
  roof: string;
  wall?: string;
  /** the light in the windows */
  glow?: string;
}

const GOLD = '#e9bf6c';
const STOREY = 48;

/** Markup with its numbers rounded. */
const draw = (text: TemplateStringsArray, ...values: (string | number)[]) =>
  text.reduce((all, part, i) => {
    const value = values[i - 1];
    return all + (typeof value === 'number' ? Math.round(value * 10) / 10 : value) + part;
  });

const base = (w: number) =>
  draw`<path d="M${-w * 0.62} 8v-17h${w * 1.24}v17z" fill="#67574b"/><path d="M${-w * 0.55} -9v-13h${w * 1.1}v13z" fill="#8b7766"/>
  <path d="M${-w * 0.62} -9h${w * 1.24}M${-w * 0.55} -22h${w * 1.1}" stroke="#b9a48c" stroke-width="2"/>
  <path d="M${-w * 0.12} -22h${w * 0.24}l${w * 0.05} 31h${-w * 0.34}z" fill="#a8947f"/>
  <path d="M${-w * 0.13} -15h${w * 0.26}M${-w * 0.14} -8h${w * 0.28}M${-w * 0.15} -1h${w * 0.3}" stroke="#5d4c40" stroke-width="2"/>`;

/** The bays between the columns: lattice windows, and a door in the middle of the ground floor. */
function storey(w: number, y: number, ground: boolean, wall: string, light: string) {
  const bays = 2 * Math.max(1, Math.round(w / 52)) + 1;
  const bay = w / bays;
  let out = draw`<path d="M${-w / 2} ${y}v${-STOREY}h${w}v${STOREY}z" fill="${wall}"/>`;
  for (let i = 0; i < bays; i++) {
    const x = -w / 2 + bay * i + 4.5;
    const door = ground && i === (bays - 1) / 2;
    const foot = door ? y : y - 7;
    const [width, top] = [bay - 9, y - STOREY + 17];
    out += draw`<path d="M${x} ${foot}V${top}h${width}V${foot}z" fill="url(#${light})"/>
    <path d="M${x + width / 2} ${top}V${foot}${door ? '' : `M${Math.round(x)} ${top + 9}h${Math.round(width)}m0 8h${-Math.round(width)}`}" stroke="#4a1f12" stroke-width="1.6"/>`;
  }
  for (let i = 0; i <= bays; i++)
    out += draw`<path d="M${-w / 2 + bay * i} ${y}v${-STOREY}" stroke="#531a11" stroke-width="5"/>`;
  // the painted beam and the brackets that carry the eaves
  return `${out}${draw`<path d="M${-w / 2 - 3} ${y - STOREY + 12}h${w + 6}" stroke="#21564f" stroke-width="6"/>
  <path d="M${-w / 2} ${y - STOREY + 12}h${w}" stroke="${GOLD}" stroke-width="2.4" stroke-dasharray="7 6"/>
  <path d="M${-w / 2 - 6} ${y - STOREY + 5}h${w + 12}" stroke="#a3552c" stroke-width="8" stroke-dasharray="6 4"/>`}`;
}

function roof(w: number, y: number, h: number, tiles: string, ground: boolean, top: boolean) {
  const eave = w * 0.66;
  const ridge = w * 0.34;
  const tip = eave + 15;
  const edge = draw`M${-tip} ${y - 15}Q${-eave * 0.74} ${y + 6} ${-eave * 0.48} ${y + 3}H${eave * 0.48}Q${eave * 0.74} ${y + 6} ${tip} ${y - 15}`;
  const slope = draw`Q${ridge * 1.2} ${y - h * 0.5} ${ridge} ${y - h}H${-ridge}Q${-ridge * 1.2} ${y - h * 0.5} ${-tip} ${y - 15}z`;
  const rows = Math.round(w / 13);
  let grooves = '';
  for (let i = -rows; i <= rows; i++) {
    const part = i / (rows + 0.5);
    grooves += draw`M${ridge * part} ${y - h}Q${ridge * part * 1.3} ${y - h * 0.45} ${eave * part} ${y + 2 - 9 * part ** 4}`;
  }
  let out = draw`<path d="${edge}${slope}" fill="${tiles}"/><path d="${grooves}" fill="none" stroke="#0004" stroke-width="2"/>
  <path d="${edge}${slope}" fill="url(#pavilion-shade)"/>
  <path d="${edge}" fill="none" stroke="#3a1a10" stroke-width="7" transform="translate(0 2)"/>
  <path d="${edge}" fill="none" stroke="${GOLD}" stroke-width="3.6" stroke-linecap="round"/>
  <path d="M${-ridge} ${y - h}Q${-ridge * 1.2} ${y - h * 0.5} ${-tip} ${y - 15}M${ridge} ${y - h}Q${ridge * 1.2} ${y - h * 0.5} ${tip} ${y - 15}" fill="none" stroke="${GOLD}" stroke-width="2.4"/>`;
  // the uppermost ridge ends in fish tails that guard against fire, a lower one carries a balcony
  const tail = (side: number) =>
    draw`<path d="M${side * (ridge - 6)} ${y - h - 2}q${side * 10} -1 ${side * 12} -15q${side * 9} 9 ${side * 3} 19z" fill="${GOLD}"/>`;
  out += top
    ? draw`<path d="M${-ridge - 4} ${y - h - 3}Q0 ${y - h + 2} ${ridge + 4} ${y - h - 3}" fill="none" stroke="${GOLD}" stroke-width="6.5"/>${tail(-1)}${tail(1)}`
    : draw`<path d="M${-ridge - 2} ${y - h}h${2 * ridge + 4}" stroke="${GOLD}" stroke-width="4"/>`;
  if (ground) {
    for (const x of [-eave * 0.8, eave * 0.8]) {
      out += draw`<circle cx="${x}" cy="${y + 17}" r="17" fill="url(#pavilion-lantern)"/><path d="M${x} ${y - 1}v10" stroke="#2a130a" stroke-width="1.5"/>
      <ellipse cx="${x}" cy="${y + 17}" rx="7" ry="8" fill="#d8391f"/><path d="M${x - 4} ${y + 9}h8m0 16h-8M${x} ${y + 25}v7" stroke="${GOLD}" stroke-width="2"/>`;
    }
  }
  return out;
}

export function pavilion({
  width,
  storeys,
  roof: tiles,
  wall = '#84392a',
  glow = '#ffcf73',
}: Pavilion): string {
  const light = `pavilion-${glow.slice(1)}`;
  const defs = `<linearGradient id="${light}" x2="0" y2="1"><stop stop-color="${glow}" stop-opacity=".7"/><stop offset=".6" stop-color="${glow}"/><stop offset="1" stop-color="#fff6d8"/></linearGradient>
  <linearGradient id="pavilion-shade" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".2"/><stop offset=".45" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#1a0505" stop-opacity=".4"/></linearGradient>
  <radialGradient id="pavilion-lantern"><stop stop-color="#ff9a3d" stop-opacity=".8"/><stop offset="1" stop-color="#ff9a3d" stop-opacity="0"/></radialGradient>`;
  let out = base(width);
  let y = -22;
  let w = width;
  for (let floor = 1; floor <= storeys; floor++) {
    const top = floor === storeys;
    const height = w * (top ? 0.38 : 0.22);
    const ground = floor === 1;
    out += storey(w * 0.78, y, ground, wall, light);
    if (!ground)
      out += draw`<path d="M${-w * 0.45} ${y - 8}h${w * 0.9}M${-w * 0.45} ${y - 3}h${w * 0.9}" stroke="#b5532f" stroke-width="2.5"/>`;
    out += roof(w, y - STOREY, height, tiles, ground, top);
    y -= STOREY + height;
    w *= 0.74;
  }
  if (storeys > 2) out += draw`<path d="M0 ${y - 24}l5 12q6 8 0 14h-10q-6 -6 0 -14z" fill="${GOLD}"/>`;
  const side = width * 0.66 + 20;
  return draw`<svg viewBox="${-side} ${y - 26} ${2 * side} ${36 - y}">${defs}${out}</svg>`;
}
