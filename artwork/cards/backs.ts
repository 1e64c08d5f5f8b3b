/*
 * Draws the backs of the playing cards, each exported function returning one SVG as text.
 * Definitions such as gradients, patterns and clip paths stand before the shapes, and those are
 * painted in the order in which they are written, from the paper up to the emblem. Shapes refer to
 * the definitions by one-letter ids, which must be unique within a picture. The helpers on top
 * share the card's centre and place drawings made in a box of 100 by 100.
 */
import { emblem } from '../lib/emblem';
import { suitOutlines } from '../lib/suits';
import { cardHeight, cardPicture, cardWidth, panel, shade } from './card';

/**
 * Half of 123 by 174 gives the centre (61.5, 87). Many outlines below have these numbers written
 * into them and would not follow a new card size.
 */
const centerX = cardWidth / 2;
const centerY = cardHeight / 2;

/**
 * SVG applies this list from the right: the middle of a 100 by 100 drawing is moved to the origin,
 * scaled, turned there, and then carried to (x, y). With `at(61.5, 87, 34)` the point (50, 50)
 * lands on (61.5, 87) and (100, 50) on (78.5, 87). A turn of 0 leaves out `rotate`.
 */
const at = (x: number, y: number, size: number, turn = 0) =>
  `transform="translate(${x} ${y})${turn ? `rotate(${turn})` : ''}scale(${size / 100})translate(-50-50)"`;

const emblemAt = (y: number, size: number, letter: string, gem: string) => `
  <g ${at(centerX, y, size)}><path fill="${letter}" d="${emblem.letter}"/><path fill="${gem}" d="${emblem.gem}"/></g>`;

/**
 * Brings its own `fill`, so the element that uses it must not set one as well: a repeated
 * attribute makes the SVG malformed. Full opacity is the default and is not written.
 */
const line = (color: string, width: number, opacity = 1) =>
  `fill="none" stroke="${color}" stroke-width="${width}"${opacity < 1 ? ` stroke-opacity="${opacity}"` : ''}`;

/**
 * The id is fixed, so a picture can hold one pattern, used as `url(#t)`. Because of
 * `userSpaceOnUse`, tiles are counted from the card's corner, not from the shape they fill.
 */
const pattern = (width: number, height: number, content: string) =>
  `<pattern id="t" width="${width}" height="${height}" patternUnits="userSpaceOnUse">${content}</pattern>`;

/**
 * The tile is a tenth of the panel at inset 6, which is 123 - 12 = 111 wide and 174 - 12 = 162
 * high. That panel is drawn twice since a shape takes one fill: first the gradient, then the
 * see-through threads. The disc covers the lattice behind the emblem.
 */
function latticeBack(paper: string, panelColors: [string, string], thread: string, gem: string): string {
  return cardPicture(`
    ${shade('p', ...panelColors)}
    ${pattern(11.1, 16.2, `<path ${line(thread, 0.9, 0.3)} d="M0 0L11.1 16.2M11.1 0L0 16.2"/>`)}
    ${panel(0.5, `fill="${paper}" stroke="#0003"`)}
    ${panel(6, 'fill="url(#p)"')}
    ${panel(6, 'fill="url(#t)"')}
    ${panel(9.5, line(thread, 1, 0.75))}
    <circle cx="${centerX}" cy="${centerY}" r="29" fill="url(#p)" stroke="${thread}" stroke-width="1.5"/>
    ${emblemAt(centerY, 33, thread, gem)}`);
}

export const primaryClassicBack = () => latticeBack('#fff', ['#f0204a', '#a00a30'], '#fff', '#ffd27a');

export const secondaryClassicBack = () => latticeBack('#fff', ['#4b3239', '#1e1216'], '#f1dcc0', '#ef153d');

/**
 * The hat comes first, then the bells on its three tips, then the face over the hat's lower edge.
 * The hat mirrors about x = 61.5, so a point at x has its partner at 123 - x, as the tips at 12
 * and 111 do.
 */
export function drawJoker(color: string, dark: string): string {
  const bell = (x: number, y: number) => `<circle cx="${x}" cy="${y}" r="5" fill="#e0a945"/>`;
  return cardPicture(`
    ${shade('p', '#ffffff', '#f4f1f2')}
    ${panel(0.5, 'fill="url(#p)" stroke="#c9c1c4"')}
    <path fill="${color}" d="M61 92C52 62 34 44 12 52C28 58 26 80 30 98Z"/>
    <path fill="${dark}" d="M62 92C71 62 89 44 111 52C95 58 97 80 93 98Z"/>
    <path fill="${color}" d="M61.5 30C48 50 44 74 46 96H77C79 74 75 50 61.5 30Z"/>
    ${bell(12, 54)}${bell(111, 54)}${bell(61.5, 28)}
    <path fill="#fff" stroke="${dark}" stroke-width="2" d="M36 96H87V112C87 132 74 144 61.5 144C49 144 36 132 36 112Z"/>
    <path fill="#e0a945" d="M30 92Q61.5 102 93 92V101Q61.5 111 30 101Z"/>
    <path ${line(dark, 2.4)} stroke-linecap="round" d="M45 117Q50 112 55 117M68 117Q73 112 78 117M48 127Q61.5 140 75 127"/>
    <path fill="${color}" d="M61.5 171L42 152L22 160L34 142H89L101 160L81 152Z"/>`);
}

const crown = 'M12 84L4 30L30 52L50 14L70 52L96 30L88 84ZM14 90H86V98H14Z';

export function obsidianBack(): string {
  // 36 rays, one every 10 degrees. A length of 130 is more than the 106.5 from the centre to a
  // corner, so each ray leaves the card and the clip path trims it at the panel. The first one
  // ends at x = 61.5 + 130 = 191.5, written as 192.
  const rays = Array.from({ length: 36 }, (_, index) => {
    const angle = (index * Math.PI) / 18;
    const x = centerX + Math.cos(angle) * 130;
    const y = centerY + Math.sin(angle) * 130;
    return `M${centerX} ${centerY}L${x.toFixed(0)} ${y.toFixed(0)}`;
  }).join('');
  return cardPicture(`
    ${shade('p', '#2a2c33', '#0a0b0d')}${shade('g', '#f6dc9c', '#b07c2c')}
    <clipPath id="c">${panel(6, '')}</clipPath>
    ${panel(0.5, 'fill="url(#p)" stroke="#d9a84e"')}
    <path clip-path="url(#c)" ${line('#d9a84e', 0.8, 0.38)} d="${rays}"/>
    ${panel(6, line('#d9a84e', 1.2))}
    <circle cx="${centerX}" cy="${centerY}" r="33" fill="#101115" stroke="#d9a84e" stroke-width="1.2"/>
    <path fill="url(#g)" d="${crown}" ${at(centerX, centerY - 3, 40)}/>`);
}

export function shorelineBack(): string {
  // Largest circle first: they are filled, and a larger one painted later would hide the smaller.
  const wave = [13, 9, 5].map((radius) => `<circle cx="14" cy="14" r="${radius}"/>`).join('');
  // The circles are centred on (14, 14), hence the shift. Those on the tile's sides stand at both
  // x = 0 and x = 28, so that their halves meet where tiles touch. The ones at y = 21 repeat those
  // at y = 7 one tile lower and supply the tops that reach over the edge.
  const scale = (x: number, y: number) => `<g transform="translate(${x - 14} ${y - 14})">${wave}</g>`;
  return cardPicture(`
    ${shade('p', '#1b8c9b', '#0b4d5c')}
    ${pattern(
      28,
      14,
      `<g fill="#10697a" stroke="#e8c37a" stroke-width="1.1">
      ${scale(0, 7)}${scale(28, 7)}${scale(14, 14)}${scale(0, 21)}${scale(28, 21)}</g>`,
    )}
    ${panel(0.5, 'fill="#fbf3e0" stroke="#0003"')}
    ${panel(6, 'fill="url(#p)"')}
    <circle cx="${centerX}" cy="62" r="30" fill="#e0334d"/><circle cx="${centerX}" cy="62" r="36" ${line('#e8c37a', 1.4)}/>
    <path fill="url(#t)" d="M6 74Q34 62 61.5 74T117 74V163Q117 168 112 168H11Q6 168 6 163Z"/>
    <path ${line('#fbf3e0', 2.5)} d="M6 74Q34 62 61.5 74T117 74"/>`);
}

const blossom = (x: number, y: number, size: number, turn: number) =>
  `<use href="#b" transform="translate(${x} ${y})rotate(${turn})scale(${size})"/>`;

/**
 * Branch and blossoms run past the panel, the branch from x = -2. The clip path cuts them at inset
 * 5, where the frame, painted last, covers the cut.
 */
export function sakuraBack(): string {
  const petals = [0, 72, 144, 216, 288].map((turn) => `<use href="#l" transform="rotate(${turn})"/>`).join('');
  return cardPicture(`
    ${shade('p', '#5f1b3d', '#2a0918')}
    <defs><path id="l" d="M0 0C-10-5-11-14-4-19L0-16L4-19C11-14 10-5 0 0Z"/>
      <g id="b"><g fill="#f2a9bb">${petals}</g><circle r="5" fill="#d9738f"/><circle r="2" fill="#ffe2a8"/></g></defs>
    <clipPath id="c">${panel(5, '')}</clipPath>
    ${panel(0.5, 'fill="url(#p)" stroke="#e893a9"')}
    <g clip-path="url(#c)"><path ${line('#b98a4e', 2)} stroke-linecap="round" d="M-2 126C30 122 40 92 66 84C86 78 98 60 104 34M46 100C44 80 34 66 22 58M78 78C92 86 100 100 102 116"/>
    ${blossom(66, 84, 1.25, 10)}${blossom(102, 34, 1, 40)}${blossom(23, 56, 0.95, -20)}
    ${blossom(102, 118, 0.85, 25)}${blossom(30, 122, 0.7, 60)}${blossom(60, 26, 0.5, 12)}${blossom(68, 150, 0.55, 33)}</g>
    ${panel(5, line('#e6bb72', 1.2))}`);
}

export function neonBack(): string {
  const rings = [14, 22, 30, 38]
    .map((inset, index) => panel(inset, line(index % 2 ? '#fa279c' : '#10c9ff', 1.4, 0.75 - index * 0.15)))
    .join('');
  // Painted three times: a dark stroke 20 wide clears a lane through the rings, a faint one 9 wide
  // makes the glow, and 3.2 is the line itself.
  const pulse = 'M8 87H38L46 70L57 112L68 54L77 98L82 87H115';
  return cardPicture(`
    ${shade('p', '#12235a', '#050c20')}
    <linearGradient id="g"><stop stop-color="#10c9ff"/><stop offset="1" stop-color="#fa279c"/></linearGradient>
    ${panel(0.5, 'fill="url(#p)" stroke="#10c9ff"')}
    ${panel(6, `${line('#10c9ff', 5, 0.22)}`)}${panel(6, line('#7fe4ff', 1.5))}
    ${rings}
    <path fill="none" stroke="#091434" stroke-width="20" stroke-linejoin="round" d="${pulse}"/>
    <path fill="none" stroke="url(#g)" stroke-width="9" stroke-opacity=".25" stroke-linejoin="round" d="${pulse}"/>
    <path fill="none" stroke="url(#g)" stroke-width="3.2" stroke-linejoin="round" d="${pulse}"/>`);
}

export function emeraldBack(): string {
  return cardPicture(`
    ${shade('p', '#0f5c43', '#042a1e')}
    ${pattern(
      18.5,
      27,
      `<path ${line('#e3c87a', 0.8, 0.45)} d="M0 0L18.5 27M18.5 0L0 27"/>
      <path fill="#35bf85" fill-opacity=".55" d="M9.25 10L12 13.5L9.25 17L6.5 13.5Z"/>`,
    )}
    ${panel(0.5, 'fill="#fffdf3" stroke="#b99a48"')}
    ${panel(5, 'fill="url(#p)"')}${panel(5, 'fill="url(#t)"')}
    ${panel(8.5, line('#e3c87a', 1.4))}
    <path fill="#07402d" stroke="#e3c87a" stroke-width="1.6" d="M61.5 38L96 87L61.5 136L27 87Z"/>
    <path ${line('#e3c87a', 0.8, 0.7)} d="M61.5 45L91 87L61.5 129L32 87Z"/>
    <path fill="#e3c87a" d="${suitOutlines.S}" ${at(centerX, centerY, 34)}/>`);
}

export function signatureBack(): string {
  return cardPicture(`
    ${shade('p', '#212228', '#08090b')}${shade('g', '#f3d9a2', '#a87c36')}
    ${pattern(12, 12, `<path ${line('#d3aa62', 1, 0.26)} d="M0 2L6 9L12 2"/>`)}
    ${panel(0.5, 'fill="url(#p)" stroke="#d3aa62"')}
    ${panel(6, 'fill="url(#t)"')}
    ${panel(6, line('#d3aa62', 1.2))}
    <path fill="#0c0d10" stroke="#d3aa62" stroke-width="1.2" d="M61.5 28L106 87L61.5 146L17 87Z"/>
    ${emblemAt(centerY + 1, 46, 'url(#g)', '#ef1552')}`);
}

export function infernoBack(): string {
  // Each ember is a stroke 0.1 long; with round caps 2.4 wide it shows as a dot.
  const embers = [
    [24, 40],
    [98, 30],
    [18, 96],
    [104, 88],
    [34, 152],
    [92, 150],
    [62, 22],
    [106, 132],
    [20, 128],
  ]
    .map(([x, y]) => `M${x} ${y}v.1`)
    .join('');
  // One outline in three sizes, the largest first. The centres move down as the flame shrinks,
  // which keeps the feet close together: 84 + 42 = 126, 98 + 27 = 125 and 110 + 13.5 = 123.5.
  const flame =
    'M50 0C58 22 88 38 88 68C88 88 72 100 50 100C28 100 12 88 12 68C12 52 22 44 26 30C34 36 36 42 37 48C46 36 52 20 50 0Z';
  return cardPicture(`
    ${shade('p', '#121014', '#4a100c')}${shade('g', '#ef1552', '#ff6a18')}${shade('h', '#ff6a18', '#ffc04a')}
    ${panel(0.5, 'fill="url(#p)" stroke="#ff6a18"')}
    <path stroke="#ffb545" stroke-width="2.4" stroke-linecap="round" d="${embers}"/>
    ${panel(6, line('#ff6a18', 1.2, 0.8))}
    <path fill="url(#g)" d="${flame}" ${at(centerX, 84, 84)}/>
    <path fill="url(#h)" d="${flame}" ${at(centerX + 1, 98, 54)}/>
    <path fill="#fff1c9" d="${flame}" ${at(centerX, 110, 27)}/>`);
}

/**
 * The gradient `g` is laid over the card's own coordinates, not over each shape's box, so
 * chevrons, frame and disc take their colours from one sweep across the card.
 */
export function velocityBack(): string {
  const chevrons = [-18, 8, 34, 60, 86, 112, 138, 164].map((y) => `M-4 ${y + 34}L61.5 ${y}L127 ${y + 34}`).join('');
  return cardPicture(`
    ${shade('p', '#0f1d45', '#040814')}
    <linearGradient id="g" x1="0" y1="0" x2="123" y2="174" gradientUnits="userSpaceOnUse">
      <stop stop-color="#20d6ff"/><stop offset="1" stop-color="#f2258c"/></linearGradient>
    <clipPath id="c">${panel(6, '')}</clipPath>
    ${panel(0.5, 'fill="url(#p)" stroke="#20d6ff"')}
    <g clip-path="url(#c)" fill="none" stroke="url(#g)">
      <path stroke-width="9" stroke-opacity=".3" d="${chevrons}"/>
      <path stroke-width="2" d="${chevrons}"/></g>
    ${panel(6, 'fill="none" stroke="url(#g)" stroke-width="1.5"')}
    <circle cx="${centerX}" cy="${centerY}" r="27" fill="#071029" stroke="url(#g)" stroke-width="2"/>
    ${emblemAt(centerY, 30, '#e9f6ff', '#f2258c')}`);
}

export function diamondBack(): string {
  // The facets share their corners: the point (47, 70), for one, belongs to four of them. A corner
  // has to be moved in each facet that uses it, or a gap opens.
  const facets: [string, string][] = [
    ['#fffefb', 'M36 50H87L76 70H47Z'],
    ['#ecdfc2', 'M36 50L47 70L18 74Z'],
    ['#d9c394', 'M87 50L105 74L76 70Z'],
    ['#e4d2a8', 'M18 74L47 70L61.5 134Z'],
    ['#f7efdd', 'M47 70H76L61.5 134Z'],
    ['#c1a467', 'M76 70L105 74L61.5 134Z'],
  ];
  return cardPicture(`
    ${shade('p', '#a5303c', '#5e111c')}
    ${pattern(14, 20, `<path ${line('#e6cf9a', 0.9, 0.5)} d="M0 0L14 20M14 0L0 20"/>`)}
    ${panel(0.5, 'fill="#fffdf7" stroke="#c1a467"')}
    ${panel(5, 'fill="url(#p)"')}${panel(5, 'fill="url(#t)"')}
    ${panel(8.5, line('#e6cf9a', 1.4))}
    <path fill="#6d1622" stroke="#e6cf9a" stroke-width="1.4" d="M31 40H92L114 75L61.5 146L9 75Z"/>
    <g stroke="#a98a4b" stroke-width=".8" stroke-linejoin="round">
      ${facets.map(([color, outline]) => `<path fill="${color}" d="${outline}"/>`).join('')}</g>`);
}

/** Loops and crosses as somebody draws them who waits for his cards. */
export function doodleBack(): string {
  const paper = '#fffaf2';
  // Runs from x = -3 to 27 in a tile 24 wide, so the tile's edges cut the stroke and its round
  // ends stay out of sight.
  const loops = 'M-3 9C4-2 13 0 11 8C9 15 1 12 5 5C9-1 18 1 27 9';
  return cardPicture(`
    ${pattern(24, 29, `<path ${line(paper, 2)} stroke-linecap="round" d="${loops}M5 20L11 26M11 19L5 26M18 22Q21 18 23 22T18 22"/>`)}
    ${panel(0.5, `fill="${paper}" stroke="#151515"`)}
    <path fill="#df423c" d="M7 8C40 5 84 7 116 7C118 50 115 110 117 166C80 168 40 165 6 167C8 120 4 60 7 8Z"/>
    <path fill="url(#t)" stroke="#151515" stroke-width="2.2" stroke-linejoin="round"
      d="M7 8C40 5 84 7 116 7C118 50 115 110 117 166C80 168 40 165 6 167C8 120 4 60 7 8Z"/>
    <path fill="#151515" stroke="${paper}" stroke-width="2.4" d="M62 56C82 54 94 70 93 88C92 108 78 119 60 118C41 117 30 104 31 86C32 68 44 57 62 56Z"/>
    <path fill="${paper}" d="${suitOutlines.S}" ${at(centerX, centerY, 38, -7)}/>`);
}
