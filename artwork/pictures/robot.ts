/*
 * Builds the SVG text of a robot behind a card table, tossing a chip with one hand and holding two
 * cards in the other, frozen at one moment of a loop. The exported function turns the moment into
 * a few offsets and angles, then passes these or the moment itself to small builders that each
 * return a piece of markup. Pieces are joined back to front, since in SVG later shapes cover
 * earlier ones. The gradients and the blur are defined once at the top of the picture, and the
 * pieces refer to them by id. Nothing is kept between calls.
 */
import { emblem } from '../lib/emblem';
import { short } from '../lib/svg';
import { suitOutlines } from '../lib/suits';
import type { Suit } from '../lib/suits';
import { textOutline } from '../lib/text';

/** How the robot is painted, and the light behind it. */
export interface Finish {
  /**
   * Also the first stop of the body gradient, at the upper left, so it should be the brightest of
   * the three body tones.
   */
  light: string;
  body: string;
  shade: string;
  joint: string;
  glow: string;
  tie: string;
  /**
   * The first colour sits at the centre of the round gradient, the second at its rim.
   */
  room: readonly [near: string, far: string];
}

/**
 * Swings between -1 and 1. `turns` is the number of swings per loop and has to be whole, or the
 * last frame would not meet the first. `start` shifts the swing by a fraction of a cycle: with
 * 0.15 the peak comes at `way` 0.1, because 0.1 + 0.15 is a quarter turn.
 */
const wave = (way: number, turns = 1, start = 0) => Math.sin((way * turns + start) * 2 * Math.PI);

/**
 * The turn is in degrees and pivots on the point moved to. Follow it with the opposite translate,
 * as the head and the card arm do, to rotate artwork drawn in picture coordinates about that
 * point.
 */
const move = (x: number, y: number, turn = 0) =>
  `translate(${short(x)} ${short(y)})${turn ? ` rotate(${short(turn, 2)})` : ''}`;

/**
 * Everything is drawn around 0 0, the middle of the 66 by 92 card, so a rotation in `place` tilts
 * the card about its own centre.
 */
function card(rank: string, suit: Suit, place: string): string {
  const color = suit === 'H' || suit === 'D' ? '#e5134d' : '#20232e';
  const letter = textOutline(rank, -26, -38, { typeface: 'sans', height: 17 });
  return `<g transform="${place}"><rect x="-33" y="-46" width="66" height="92" rx="8" fill="#07080c"
    fill-opacity=".3" transform="translate(2 4)"/>
    <rect x="-33" y="-46" width="66" height="92" rx="8" fill="#fffdfb"/><path fill="${color}" d="${letter}"/>
    <path fill="${color}" transform="translate(-17 -14) scale(.42)" d="${suitOutlines[suit]}"/></g>`;
}

/** A chip in the air: `turn` is the cosine of its tilt. */
function flyingChip(x: number, y: number, turn: number): string {
  // The sign is dropped because both faces look alike. The floor of 0.12 keeps an edge-on chip
  // visible: a cosine of 0 still gives a radius of 23 * 0.12 = 2.76 instead of a vanished ellipse.
  const height = Math.max(0.12, Math.abs(turn));
  // The dark ellipse, 4 units lower, is the chip's thickness and stays outside the squashed group
  // so that its offset does not shrink. The dashes fit the ring: 2π * 19 is about 119.4, which
  // holds six pairs of 9.95 + 9.95.
  return `<g transform="translate(${x} ${short(y)})"><ellipse cy="4" rx="23" ry="${short(23 * height)}"
    fill="#7d0a2c"/>
    <g transform="scale(1 ${short(height, 3)})"><circle r="23" fill="#f52750"/>
    <circle r="19" fill="none" stroke="#fff" stroke-width="8" stroke-dasharray="9.95 9.95"/>
    <circle r="14" fill="#b50b3c"/>
    <g fill="#fff" transform="translate(-8.5 -9) scale(.17)"><path d="${emblem.letter}"/>
    <path d="${emblem.gem}"/></g></g></g>`;
}

const chipEdge = (color: string) =>
  `<path fill="${color}" d="M-26 0V9A26 9 0 0 0 26 9V0Z"/>
    <path fill="#fff" fill-opacity=".9"
    d="M-7 8.7V17.7H7V8.7ZM-24 3V12L-17 15.5V6.5ZM24 3V12L17 15.5V6.5Z"/>
  <ellipse rx="26" ry="9" fill="${color}"/><ellipse rx="26" ry="9" fill="#fff" fill-opacity=".14"/>
  <ellipse rx="17" ry="5.5" fill="#fff" fill-opacity=".85"/>
  <ellipse rx="15" ry="4.6" fill="${color}"/>`;

/**
 * The first colour lies at the bottom, and later chips paint over it. Each step of 10 is one more
 * than the 9-unit side of a chip, so a sliver of the face below still shows. The remainder shifts
 * chips by -1, 0, 1 and repeats, which keeps the pile from looking ruled.
 */
const chipStack = (x: number, y: number, colors: readonly string[]) =>
  `<ellipse cx="${x + 5}" cy="${y + 12}" rx="33" ry="10" fill="#14030a" fill-opacity=".45"/>${colors
    .map((color, index) => `<g transform="translate(${x + (index % 3) - 1} ${y - index * 10})">${chipEdge(color)}</g>`)
    .join('')}`;

/**
 * One path stroked three times, each narrower and further up and left, reads as a lit tube. A
 * width of 36 gives strokes of 36, 29 and 5.76. The width must stay above 7, or the middle stroke
 * disappears.
 */
const limb = (path: string, finish: Finish, width: number) =>
  `<g fill="none" stroke-linecap="round" stroke-linejoin="round"><path stroke="${finish.shade}"
    stroke-width="${width}" d="${path}"/>
  <path stroke="${finish.body}" stroke-width="${width - 7}" d="${path}" transform="translate(-1.5 -2)"/>
  <path stroke="${finish.light}" stroke-opacity=".75" stroke-width="${width * 0.16}" d="${path}"
  transform="translate(${-width * 0.2} ${-width * 0.16})"/></g>`;

const hand = (x: number, y: number, finish: Finish) =>
  `<circle cx="${x}" cy="${y}" r="19" fill="${finish.joint}"/>
    <circle cx="${x - 2}" cy="${y - 2}" r="15" fill="${finish.body}"/>
  <circle cx="${x - 6}" cy="${y - 7}" r="4.5" fill="${finish.light}" fill-opacity=".8"/>`;

function head(finish: Finish, way: number): string {
  // Distance to the nearest of three blinks. It does not wrap round the loop, which is harmless to
  // the join because no blink lies near 0 or 1.
  const sinceBlink = Math.min(...[0.22, 0.3, 0.74].map((blink) => Math.abs(way - blink)));
  // A blink takes 0.018 of the loop to close and as long to open. At `way` 0.229 the distance is
  // 0.009, so the eye is half open and 19 units high; the floor of 0.1 leaves a slit of 3.8.
  const open = Math.min(1, Math.max(0.1, sinceBlink / 0.018));
  const light = 0.6 + 0.4 * wave(way, 3);
  // Top and height change together, so the lids close towards y 192. The corner radius shrinks
  // with the height to keep the ends round.
  const eye = (x: number) =>
    `<rect x="${x - 11}" y="${short(192 - 19 * open)}" width="22" height="${short(38 * open)}"
      rx="${short(Math.min(11, 19 * open))}" fill="${finish.glow}"/>`;
  return `<path stroke="${finish.joint}" stroke-width="7" d="M200 122V84"/>
    <circle cx="200" cy="76" r="26" fill="url(#glow)" opacity="${short(light, 2)}"/>
    <circle cx="200" cy="76" r="11" fill="${finish.glow}"/>
    <circle cx="197" cy="72" r="3.5" fill="#fff"/>
    <g fill="${finish.joint}"><rect x="86" y="166" width="30" height="56" rx="13"/>
    <rect x="284" y="166" width="30" height="56" rx="13"/></g>
    <g fill="${finish.glow}" fill-opacity=".9"><rect x="92" y="178" width="6" height="32" rx="3"/>
    <rect x="302" y="178" width="6" height="32" rx="3"/></g>
    <rect x="102" y="112" width="196" height="158" rx="66" fill="url(#shell)"/>
    <path fill="${finish.light}" fill-opacity=".7"
    d="M128 150C136 128 158 121 188 121C160 128 142 138 134 158Q126 162 128 150Z"/>
    <rect x="121" y="143" width="158" height="102" rx="46" fill="#0d0e14"/>
    <rect x="124" y="146" width="152" height="96" rx="43" fill="url(#glass)"/>
    <g filter="url(#soft)" opacity=".75">${eye(168)}${eye(232)}</g>${eye(168)}${eye(232)}
    <path fill="none" stroke="${finish.glow}" stroke-width="5" stroke-linecap="round"
    d="M187 219Q200 229 213 219"/>
    <path fill="#fff" fill-opacity=".09" d="M140 160Q160 148 214 148L176 240Q130 238 126 196Q126 170 140 160Z"/>`;
}

function torso(finish: Finish, way: number): string {
  // Beats twice per loop between 0.4 and 1.
  const core = 0.7 + 0.3 * wave(way, 2, 0.2);
  return `<rect x="172" y="258" width="56" height="36" rx="10" fill="${finish.joint}"/>
    <path stroke="#fff" stroke-opacity=".12" stroke-width="3" d="M174 270H226M174 279H226"/>
    <path fill="url(#shell)" d="M108 352C106 300 140 284 200 284S294 300 292 352L276 520H124Z"/>
    <path fill="${finish.light}" fill-opacity=".5"
    d="M124 346C124 314 144 300 170 296C146 310 138 326 138 356L144 470H136Z"/>
    <path fill="${finish.tie}" d="M200 298L168 283Q163 298 168 315ZM200 298L232 283Q237 298 232 315Z"/>
    <rect x="191" y="289" width="18" height="19" rx="6" fill="${finish.tie}"/>
    <rect x="191" y="289" width="18" height="19" rx="6" fill="#000" fill-opacity=".22"/>
    <circle cx="200" cy="386" r="45" fill="${finish.joint}"/><circle cx="200" cy="386" r="37" fill="#0d0e14"/>
    <circle cx="200" cy="386" r="58" fill="url(#glow)" opacity="${short(core * 0.75, 2)}"/>
    <circle cx="200" cy="386" r="34" fill="none" stroke="${finish.glow}" stroke-width="3.5"
    stroke-opacity="${short(core, 2)}"/>
    <g fill="${finish.glow}" transform="translate(180 365) scale(.4)"><path d="${emblem.letter}"/>
    <path fill="#fff" d="${emblem.gem}"/></g>`;
}

/**
 * Painted after the robot and outside its bobbing group, so the table stays still and hides the
 * lower end of the torso.
 */
const cloth = `<path fill="#14060c" d="M-20 524Q200 462 420 524V620H-20Z"/>
  <path fill="url(#rail)" d="M-20 520Q200 458 420 520V540Q200 478-20 540Z"/>
  <path fill="url(#felt)" d="M-20 541Q200 479 420 541V620H-20Z"/>
  <path fill="none" stroke="#ffcf7a" stroke-opacity=".55" stroke-width="2" d="M-20 552Q200 490 420 552"/>`;

const lights = (way: number) =>
  [
    [52, 96, 26, 0],
    [352, 60, 34, 0.3],
    [372, 300, 20, 0.6],
    [30, 260, 16, 0.8],
    [300, 28, 14, 0.5],
  ]
    .map(([x, y, size, start]) => {
      // Each light sways on its own offset; as it rises it also moves right and brightens, from
      // 0.02 up to 0.08.
      const drift = wave(way, 1, start);
      return `<circle cx="${short(x! + drift * 5)}" cy="${short(y! - drift * 9)}" r="${size}" fill="#fff"
        fill-opacity="${short(0.05 + 0.03 * drift, 3)}"/>`;
    })
    .join('');

/** The robot that deals at the login table, at one moment of its loop: `way` runs from 0 to 1. */
export function drawRobot(finish: Finish, way: number): string {
  const bob = wave(way) * 4;
  // Three throws per loop; `way` 1 gives 0 again, just as `way` 0 does.
  const toss = (way * 3) % 1;
  // A parabola: 0 when the chip leaves or lands, 1 halfway.
  const air = 4 * toss * (1 - toss);
  // The hand is lowest, at 379, when the chip touches it and highest, at 365, in mid-throw. The
  // chip therefore goes from 354 up to 365 - 25 - 128 = 212 and back, and its two full turns per
  // throw bring it down flat.
  const palm = 372 + 7 * Math.cos(toss * 2 * Math.PI);
  // Degrees by which forearm, cards and hand swing together about 338 406, where the upper arm
  // ends, so the elbow stays joined.
  const fan = wave(way, 1, 0.15) * 4;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 600">
    <defs>
      <radialGradient id="room" cy=".38" r=".75"><stop stop-color="${finish.room[0]}"/>
      <stop offset="1" stop-color="${finish.room[1]}"/></radialGradient>
      <linearGradient id="shell" x1=".1" x2=".8" y2="1"><stop stop-color="${finish.light}"/>
      <stop offset=".35" stop-color="${finish.body}"/><stop offset="1" stop-color="${finish.shade}"/>
      </linearGradient>
      <linearGradient id="glass" x2=".3" y2="1"><stop stop-color="#2a2c3a"/>
      <stop offset="1" stop-color="#0c0d13"/></linearGradient>
      <radialGradient id="glow"><stop stop-color="${finish.glow}" stop-opacity=".85"/>
      <stop offset="1" stop-color="${finish.glow}" stop-opacity="0"/></radialGradient>
      <linearGradient id="rail" x2="0" y2="1"><stop stop-color="#6b3328"/>
      <stop offset="1" stop-color="#2b110f"/></linearGradient>
      <radialGradient id="felt" cy="0" r="1"><stop stop-color="#c31745"/>
      <stop offset="1" stop-color="#5c0a23"/></radialGradient>
      <filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="9"/></filter>
    </defs>
    <path fill="url(#room)" d="M0 0H400V600H0Z"/>${lights(way)}
    <g transform="${move(0, bob)}">
      ${torso(finish, way)}
      <g transform="${move(200, 268, wave(way, 1, 0.1) * 2.4)} translate(-200 -268)">${head(finish, way)}</g>
      ${limb('M288 336Q342 362 338 406', finish, 36)}
      <g transform="${move(338, 406, fan)} translate(-338 -406)">${limb('M338 406L324 332', finish, 32)}
        ${card('K', 'S', move(312, 262, -16))}${card('A', 'H', move(340, 266, 9))}${hand(324, 318, finish)}</g>
      ${limb('M112 336Q58 372 50 446', finish, 36)}${limb(`M50 446L66 ${short(palm)}`, finish, 32)}
      ${flyingChip(64, palm - 25 - air * 128, Math.cos(toss * 4 * Math.PI))}${hand(66, palm, finish)}
    </g>
    ${cloth}${chipStack(64, 566, ['#ef1552', '#ef1552', '#23263a', '#23263a', '#ef1552'])}${chipStack(118, 578, ['#d9992e', '#d9992e', '#d9992e'])}
    ${chipStack(338, 570, ['#23263a', '#23263a', '#ef1552', '#ef1552', '#d9992e', '#d9992e'])}
    </svg>`;
}
