/*
 * Draws one moment of the room behind the login form as a single SVG. Two lists say which cards
 * and chips float where, one for a wide picture and one for a tall one; each thing is then
 * projected from its turn in space onto the flat picture. All movement is made of sines and
 * cosines of `way` that complete whole rounds, so the end of the loop meets its start. Nothing is
 * remembered between two moments.
 */
import { emblem } from '../lib/emblem';
import { suitOutlines } from '../lib/suits';
import type { Suit } from '../lib/suits';
import { short } from '../lib/svg';
import { textOutline } from '../lib/text';

interface Floating {
  kind: 'card' | 'chip';
  /** Place as shares of the picture's width and height. */
  x: number;
  y: number;
  /**
   * A factor on the drawn size: cards are 100 by 140 and chips have a radius of about 50, so a
   * card of 1.2 is 120 wide when it faces us.
   */
  size: number;
  /** How far out of focus: 0 is sharp. */
  blur: 0 | 1 | 2;
  /**
   * For cards; one without a face is drawn as the ace of spades.
   */
  face?: readonly [rank: string, suit: Suit];
  /**
   * For chips; one without a color is red.
   */
  color?: string;
  /** Where in its own turn it starts, and how many turns it makes in a loop. */
  start: number;
  /**
   * Has to be a whole number, or the thing would end the loop at another angle than it began.
   * Below 0 it turns the other way.
   */
  turns: number;
}

const red = '#ef1552';
const navy = '#2a2d44';
const gold = '#d9992e';

const wide: readonly Floating[] = [
  { kind: 'card', x: 0.1, y: 0.2, size: 1.05, blur: 0, face: ['A', 'S'], start: 0.05, turns: 1 },
  { kind: 'card', x: 0.905, y: 0.66, size: 1.2, blur: 0, face: ['K', 'H'], start: 0.56, turns: -1 },
  { kind: 'chip', x: 0.905, y: 0.2, size: 1.25, blur: 0, color: red, start: 0.1, turns: 1 },
  { kind: 'chip', x: 0.035, y: 0.45, size: 0.75, blur: 1, color: gold, start: 0.4, turns: 1 },
  { kind: 'chip', x: 0.19, y: 0.97, size: 1.2, blur: 1, color: navy, start: 0.75, turns: -1 },
  { kind: 'card', x: 0.3, y: 0.06, size: 0.55, blur: 2, face: ['Q', 'D'], start: 0.3, turns: -1 },
  { kind: 'chip', x: 0.7, y: 0.07, size: 0.55, blur: 2, color: gold, start: 0.6, turns: 1 },
  { kind: 'card', x: 0.76, y: 0.95, size: 0.8, blur: 2, face: ['J', 'C'], start: 0.66, turns: 1 },
  { kind: 'chip', x: 0.42, y: 0.95, size: 0.6, blur: 2, color: red, start: 0.2, turns: 1 },
  { kind: 'chip', x: 0.985, y: 0.42, size: 0.6, blur: 2, color: red, start: 0.5, turns: -1 },
];

/**
 * The same kinds of things for a picture of 540 by 960, fewer and mostly near the top and bottom.
 * Their order here counts only among things of equal blur.
 */
const tall: readonly Floating[] = [
  { kind: 'card', x: 0.17, y: 0.12, size: 1, blur: 0, face: ['A', 'S'], start: 0.05, turns: 1 },
  { kind: 'chip', x: 0.84, y: 0.1, size: 1, blur: 0, color: red, start: 0.1, turns: 1 },
  { kind: 'card', x: 0.82, y: 0.9, size: 1.1, blur: 0, face: ['K', 'H'], start: 0.56, turns: -1 },
  { kind: 'chip', x: 0.16, y: 0.88, size: 1.1, blur: 1, color: navy, start: 0.75, turns: -1 },
  { kind: 'chip', x: 0.5, y: 0.04, size: 0.5, blur: 2, color: gold, start: 0.6, turns: 1 },
  { kind: 'chip', x: 0.48, y: 0.96, size: 0.6, blur: 2, color: red, start: 0.2, turns: 1 },
  { kind: 'card', x: 0.02, y: 0.5, size: 0.8, blur: 2, face: ['Q', 'D'], start: 0.3, turns: 1 },
  { kind: 'chip', x: 0.99, y: 0.52, size: 0.8, blur: 2, color: gold, start: 0.4, turns: -1 },
];

/**
 * Both sides are drawn around 0 0, the point that the card turns about, and share one sheet, so
 * that front and back have the same outline.
 */
function cardSide(face: readonly [string, Suit], isFront: boolean): string {
  const sheet = '<rect x="-50" y="-70" width="100" height="140" rx="11" fill="#fdfbfa"/>';
  if (!isFront) {
    return `${sheet}<rect x="-44" y="-64" width="88" height="128" rx="7" fill="#b30d3c"/>
      <rect x="-38" y="-58" width="76" height="116" rx="4" fill="none" stroke="#fff" stroke-opacity=".4"
      stroke-width="2"/>
      <g fill="#fff" fill-opacity=".92" transform="translate(-24 -25) scale(.48)"><path d="${emblem.letter}"/>
      <path d="${emblem.gem}"/></g>`;
  }
  const [rank, suit] = face;
  const color = suit === 'H' || suit === 'D' ? '#e5134d' : '#20232e';
  return `${sheet}<g fill="${color}"><path d="${textOutline(rank, -40, -60, { typeface: 'sans', height: 27 })}"/>
    <path transform="translate(-28 -24) scale(.66)" d="${suitOutlines[suit]}"/></g>`;
}

/**
 * A dash of 22.148 is a twelfth of the circumference at radius 42.3, so six white marks and six
 * gaps close the circle without a seam.
 */
const chipSide = (color: string) =>
  `<circle r="50" fill="${color}"/>
    <circle r="42.3" fill="none" stroke="#fff" stroke-width="16.6" stroke-dasharray="22.148 22.148"/>`;

/**
 * The dark cover has a radius of 50.7 because the white marks reach 50.6, half their stroke beyond
 * 42.3.
 */
const chipEdge = (color: string) => `${chipSide(color)}<circle r="50.7" fill="#1a0510" fill-opacity=".3"/>`;

/**
 * The inner circles end at 33 and the white marks begin at 34, which leaves a thin ring of the
 * chip's color between them.
 */
const chipFace = (color: string) =>
  `${chipSide(color)}<circle r="33" fill="${color}"/><circle r="33" fill="#000" fill-opacity=".25"/>
  <g fill="#fff" transform="translate(-20 -21) scale(.4)"><path d="${emblem.letter}"/>
  <path d="${emblem.gem}"/></g>`;

/** A chip's edge is drawn as slices behind its face, close enough to melt into one. */
const edgeSlices = Array.from({ length: 15 }, (_, index) => 15 - index);

/** Draws a thing that turns in space, seen from far away: its plane becomes a sheared and squeezed one. */
function drawFloating(thing: Floating, way: number, width: number, height: number): string {
  const phase = 2 * Math.PI * (way * thing.turns + thing.start);
  // Nods by up to half a radian, about 29 degrees, to either side, once per loop.
  const tilt = 0.5 * Math.sin(2 * Math.PI * (way + thing.start * 2));
  // The turn within the picture: a sway of 0.35 around a resting angle that `start` spreads
  // between -1 and 1. A start of 0.05 rests at -0.9 radians.
  const lean = 0.35 * Math.cos(2 * Math.PI * (way + thing.start)) + thing.start * 2 - 1;
  const [across, up] = [Math.cos(phase), Math.cos(tilt)];
  // These two give the direction in which a chip's thickness shows. Facing us without tilt they
  // are 0 and the edge hides behind the face; on edge they are at full length and the slices
  // spread out.
  const normalX = Math.sin(phase) * Math.cos(lean) - Math.sin(tilt) * across * Math.sin(lean);
  const normalY = Math.sin(phase) * Math.sin(lean) + Math.sin(tilt) * across * Math.cos(lean);
  const isFront = across > 0;
  const shear = Math.sin(phase) * Math.sin(tilt);
  // Seen from behind, the plane would come out as a mirror image. Flipping its x axis keeps the
  // emblem on the back readable.
  const mirror = isFront ? 1 : -1;
  const plane = [
    mirror * across * Math.cos(lean),
    mirror * across * Math.sin(lean),
    shear * Math.cos(lean) - up * Math.sin(lean),
    shear * Math.sin(lean) + up * Math.cos(lean),
  ].map((value) => short(value, 4));
  // A slow drift of 9 to either side and 16 up and down. The first wide card rests at 128 and 144
  // and so stays between 119 and 137, 128 and 160.
  const x = thing.x * width + 9 * Math.sin(2 * Math.PI * (way + thing.start * 3));
  const y = thing.y * height + 16 * Math.sin(2 * Math.PI * (way + thing.start));
  const side = (content: string, depth: number) => {
    // Depth moves a slice away from the side that faces us, whichever that is; a depth of 0 leaves
    // it in place.
    const shift = `${short(-normalX * depth * mirror, 2)} ${short(-normalY * depth * mirror, 2)}`;
    return `<g transform="translate(${shift}) matrix(${plane.join(' ')} 0 0)">${content}</g>`;
  };
  // Nothing when a sharp thing faces us squarely, 0.5 when it stands on edge, and 0.09 more for
  // each step of blur, so 0.68 at the most.
  const shade = 0.5 * (1 - Math.abs(across) * up) + thing.blur * 0.09;
  const color = thing.color ?? red;
  // Left open on purpose: the fill and the end of the tag are added where the shade is drawn.
  const outline = thing.kind === 'card' ? '<rect x="-50" y="-70" width="100" height="140" rx="11"' : '<circle r="50.7"';
  // A card has no thickness and needs one side. A chip gets its slices from the deepest to the
  // nearest, and its face last, over them.
  const sides =
    thing.kind === 'card'
      ? side(cardSide(thing.face ?? ['A', 'S'], isFront), 0)
      : edgeSlices.map((depth) => side(chipEdge(color), depth)).join('') + side(chipFace(color), 0);
  const focus = thing.blur ? ` filter="url(#blur${thing.blur})"` : '';
  return `<g transform="translate(${short(x, 2)} ${short(y, 2)}) scale(${thing.size})"${focus}>${sides}
    ${side(`${outline} fill="#16040c" fill-opacity="${short(shade, 3)}"/>`, 0)}</g>`;
}

/** What lies behind the login form: cards and chips adrift in a dark room. `way` runs from 0 to 1. */
export function drawLoginRoom(isWide: boolean, way: number): string {
  const [width, height] = isWide ? [1280, 720] : [540, 960];
  // The most blurred things come first and so lie behind the sharp ones. `toSorted` returns a new
  // array, which leaves the shared lists as they are.
  const things = (isWide ? wide : tall).toSorted((a, b) => b.blur - a.blur);
  // Moves the two lights against each other by 3 percent of the height: while the red one sinks,
  // the warm one rises.
  const breath = Math.sin(2 * Math.PI * way);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><defs>
    <radialGradient id="room" cy=".42" r=".8"><stop stop-color="#4a1328"/>
    <stop offset=".55" stop-color="#260c18"/><stop offset="1" stop-color="#0f080d"/></radialGradient>
    <radialGradient id="light"><stop stop-color="#ef1552" stop-opacity=".34"/>
    <stop offset="1" stop-color="#ef1552" stop-opacity="0"/></radialGradient>
    <radialGradient id="warm"><stop stop-color="#ff9a4d" stop-opacity=".2"/>
    <stop offset="1" stop-color="#ff9a4d" stop-opacity="0"/></radialGradient>
    ${[2.5, 6]
      .map(
        (size, index) => `<filter id="blur${index + 1}" x="-.5" y="-.5" width="2"
      height="2"><feGaussianBlur stdDeviation="${size}"/></filter>`,
      )
      .join('')}
    </defs><path fill="url(#room)" d="M0 0H${width}V${height}H0Z"/>
    <ellipse cx="${width * 0.14}" cy="${short(height * (0.24 + breath * 0.03))}" rx="${width * 0.42}"
    ry="${height * 0.5}" fill="url(#light)"/>
    <ellipse cx="${width * 0.88}" cy="${short(height * (0.74 - breath * 0.03))}" rx="${width * 0.4}"
    ry="${height * 0.5}" fill="url(#warm)"/>
    ${things.map((thing) => drawFloating(thing, way, width, height)).join('')}</svg>`;
}
