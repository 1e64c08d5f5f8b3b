/*
 * Draws a film stage as SVG markup: a felt with a stencilled number under spotlights and a striped
 * rail, and a studio room with a painted set. The props are constant strings drawn around their
 * own origin, and each layout gives them a place and a scale. In the room, drawStage stacks wall,
 * panels, set, scaffolding and floor from back to front. The lamp in drawFurniture is made of
 * separate parts, its body, its cone of light and its glow, whose positions must agree.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, drawWall, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';
import { textOutline } from '../lib/text';

const amber = '#e6a23c';

/**
 * The digit is turned into path data once, so no font is needed to show it. The stencil enlarges
 * it 4.6 times.
 */
const four = textOutline('4', -45, -50, { typeface: 'sans', height: 100 });

// The felt: two spotlights on a stage's number, and a rail striped like a clapperboard.

/** The number as a stencil leaves it: with two bridges. */
const stencil = `<path d="${four}" transform="scale(4.6)" fill="${amber}"/>
  <path d="M-250 -26H250M40 -260V260" stroke="#1d1d1f" stroke-width="15"/>`;

/**
 * The light leaves the origin 52 wide and is 380 wide after 900 units. It points down before
 * turning; a positive turn swings it to the left, a negative one to the right.
 */
const beam = (turn: number): string =>
  `<path d="M-26 0L-190 900H190L26 0Z" fill="down #ffd58a/.5 #ffd58a/0" transform="rotate(${turn})"/>`;

function drawMotif(view: FeltView): string {
  const isWide = view.name === 'desktop';
  const { width, height } = view;
  // Lamps come in mirrored pairs, with x counted from the opposite edge and the turn reversed. In
  // the narrow layout the lower two shine upwards: 202 is 180 + 22 and leans right, 158 is 180 -
  // 22 and leans left.
  const lamps: readonly (readonly [Point, number])[] = isWide
    ? [
        [[300, 60], -14],
        [[760, 60], 30],
        [[width - 300, 60], 14],
        [[width - 760, 60], -30],
      ]
    : [
        [[250, 120], -22],
        [[width - 250, 120], 22],
        [[250, height - 120], 202],
        [[width - 250, height - 120], 158],
      ];
  const numbers = besideBoard(view).map((point) => place(stencil, point, { scale: isWide ? 0.86 : 0.72 }));
  // The beams come after the numbers so that the light falls over them. Each group is faded as a
  // whole.
  return `<g opacity=".44">${numbers.join('')}</g>
    <g opacity=".42">${lamps.map(([point, turn]) => place(beam(turn), point)).join('')}</g>`;
}

const clapperStripes = (view: FeltView): string => {
  // Half the height of a stripe. On a rail 100 wide the stripes run from 14 to 86, which leaves
  // room for the amber line at 90.
  const half = view.rail * 0.36;
  // Both ends of a stripe are 1.2 times half wide, and the upper one is shifted by the same
  // amount, so it leans evenly. The origin lies at mid-height, where place turns it along the rim.
  const stripes = alongRim(view, view.rail * 0.5, view.name === 'desktop' ? 78 : 66).map(({ point, turn }) =>
    place(
      `<path d="M${-half * 1.3} ${half}L${-half * 0.1} ${-half}H${half * 1.1}L${-half * 0.1} ${half}Z"
      fill="#f5f1e6"/>`,
      point,
      { turn },
    ),
  );
  return `${stripes.join('')}${rimShape(view, view.rail * 0.9, `fill="none" stroke="${amber}" stroke-width="5"`)}`;
};

// The room: a dark stage between two takes.

/** Scaffolding under the roof, hung with lamps. */
function drawGrid({ width, floor, name }: RoomView): string {
  // The heights of the two tubes. The struts zigzag between exactly these, so a change here moves
  // both.
  const heights = name === 'desktop' ? [22, 78] : [60, 150];
  const tubes = heights.map((y) => `M-40 ${y}H${width + 40}`).join('');
  // A bay is 70 wide, down and up again. Rounding up covers the right edge: a width of 1000 gets
  // 15 bays, which reach 1050.
  const struts = draw(
    Math.ceil(width / 70),
    (index) => `M${index * 70} ${heights[0]}L${index * 70 + 35}
    ${heights[1]}L${index * 70 + 70} ${heights[0]}`,
  );
  return `<path d="${struts}" stroke="#2b2a2c" stroke-width="7" fill="none"/>
    <path d="${tubes}" stroke="#565254" stroke-width="13"/>
    <path d="M${width * 0.5 - 230} ${floor}V${floor * 0.3}H${width * 0.5 + 230}V${floor}" fill="none" stroke="#4d4742"
    stroke-width="12"/>`;
}

/** A painted sunset on canvas: the set. */
const backdrop = ({ width, floor, name }: RoomView): string => {
  // Half the width of the canvas and its upper edge. On the desktop it hangs from the very top and
  // takes 0.44 of the width; otherwise it takes 0.72 and starts lower.
  const [half, top] = name === 'desktop' ? [width * 0.22, 0] : [width * 0.36, floor * 0.2];
  const middle = width / 2;
  // Sky and hills are painted down to the floor line, and the clip cuts them at 0.94 of it, where
  // the wooden bar then covers the cut. The id "set" must be unique in the finished document.
  return `<clipPath id="set"><rect x="${middle - half}" y="${top}" width="${half * 2}"
    height="${floor * 0.94 - top}"/></clipPath><g clip-path="url(#set)">
    <rect x="${middle - half}" y="${top}" width="${half * 2}" height="${floor - top}" fill="down #35577a #c98a72@50
    #ffd08a@75"/>
    <circle cx="${middle + 60}" cy="${floor * 0.5}" r="56" fill="#fff0c0"/>
    <path d="M${middle - half} ${floor * 0.66}Q${middle - half * 0.4} ${floor * 0.34} ${middle}
    ${floor * 0.6}T${middle + half} ${floor * 0.5}V${floor}H${middle - half}Z" fill="#7a5666"/>
    <path d="M${middle - half} ${floor * 0.8}Q${middle} ${floor * 0.6} ${middle + half}
    ${floor * 0.78}V${floor}H${middle - half}Z" fill="#4a3a4c"/></g>
    <path d="M${middle - half} ${top - 30}V${floor}M${middle + half} ${top - 30}V${floor}M${middle - half}
    ${floor * 0.94}H${middle + half}" stroke="#9a7a52" stroke-width="12"/>`;
};

const drawStage = (view: RoomView): string => {
  const { width, floor } = view;
  // Panels are 90 wide in steps of 100, so a strip of the dark wall, 10 wide, stays visible
  // between neighbours.
  const panels = draw(
    Math.ceil(width / 100),
    (index) => `<rect x="${index * 100 + 5}" y="-40" width="90"
    height="${floor + 40}" fill="across #1d1c1e #312f31 #1a191b"/>`,
  );
  // The scaffolding comes after the backdrop and so stands in front of it. The two amber crosses
  // come last, on the floor at 0.07 and 0.93 of the width; their arms meet 46 below the floor
  // line.
  return `${drawWall(view, '#131214')}${panels}${backdrop(view)}${drawGrid(view)}
    ${drawFloor(
      view,
      'down #4d4843 #2b2927@28 #111012',
      `<path d="${boardSeams(view, 10)}" stroke="#0b0a0c"
    stroke-opacity=".6" stroke-width="6"/>`,
    )}
    ${[-0.5, 0.5]
      .map(
        (side) => `<path d="M${width * (0.5 + side * 0.86) - 26}
    ${floor + 46}h52M${width * (0.5 + side * 0.86)} ${floor + 30}v32" stroke="${amber}" stroke-width="9"/>`,
      )
      .join('')}`;
};

/** A studio lamp with barn doors on a stand; it shines to the right. */
const spotlight = `
  <path d="M0 -120L-90 0M0 -120L90 0M0 -120V-4M0 -100V-400" stroke="#77716c" stroke-width="11" stroke-linecap="round"/>
  <g transform="translate(0 -430) rotate(14)"><path d="M-30 -10V50H30V-10" fill="none" stroke="#77716c"
  stroke-width="10"/>
  <path d="M-96 -62Q-110 0 -96 62L60 76V-76Z" fill="down #7d7771 #3a3735@50 #1a191b"/>
  <path d="M-70 -56V56M-44 -60V60M-18 -64V64" stroke="#111012" stroke-width="6"/>
  <path d="M60 -76L128 -128V-96L74 -54ZM60 76L128 128V96L74 54Z" fill="#2b2927"/>
  <ellipse cx="62" rx="17" ry="72" fill="#fff8de"/></g>`;

/** The director's folding chair. */
const foldingChair = `
  <path d="M-90 0L84 -150M90 0L-84 -150" stroke="#c9995c" stroke-width="16" stroke-linecap="round"/>
  <path d="M-96 -158H96V-140H-96Z" fill="#e6c08a"/>
  <path d="M-92 -150V-340M92 -150V-340M-108 -222H-60M108 -222H60" stroke="#c9995c" stroke-width="15"/>
  <path d="M-96 -336H96V-266H-96Z" fill="down #3a3735 #1a191b"/>
  <path d="M-84 -170Q0 -146 84 -170V-146H-84Z" fill="#2b2927"/>
  <path d="M-10 -322L2 -298L28 -296L8 -280L14 -256L-10 -270L-34 -256L-28 -280L-48 -296L-22 -298Z"
  transform="translate(10 -12) scale(.9)" fill="${amber}"/>`;

/** A film camera on its tripod; it looks to the left. */
const camera = `
  <path d="M0 -250L-120 0M0 -250L120 0M0 -250V-10" stroke="#a88a5c" stroke-width="15" stroke-linecap="round"/>
  <path d="M-50 -272H50V-244H-50Z" fill="#3a3735"/>
  <path d="M-100 -400H90V-272H-100Z" fill="slant #77716c #3a3735@45 #1a191b"/>
  <path d="M-100 -374H-170L-196 -394V-278L-170 -298H-100Z" fill="slant #565254 #1a191b"/>
  <ellipse cx="-196" cy="-336" rx="12" ry="54" fill="#8fb3c9"/>
  <circle cx="-46" cy="-452" r="66" fill="slant #8d8680 #2b2927"/><circle cx="76" cy="-452" r="66" fill="slant #8d8680
  #2b2927"/>
  ${[-46, 76]
    .map((x) =>
      draw(
        5,
        (index) => `<circle cx="${x + Math.cos(index * 1.257) * 38}"
  cy="${-452 + Math.sin(index * 1.257) * 38}" r="13" fill="#111012"/>`,
      ),
    )
    .join('')}
  <circle cx="62" cy="-336" r="9" fill="#ff5a3c"/>`;

/**
 * The cone starts 80 wide and opens to 0.72 of its length, so 760 gives about 547. It is blurred
 * before it is placed, which lets the soft edge turn with it.
 */
const lightCone = (point: Point, turn: number, length: number): string =>
  place(
    blurred(
      `<path d="M0 -40L${length} ${-length * 0.36}V${length * 0.36}L0 40Z" fill="across #ffd58a/.42
    #ffd58a/.1@60 #ffd58a/0"/>`,
      14,
    ),
    point,
    { turn },
  );

/**
 * The cone and the glow start at the lamp's glass. On the desktop that glass, lifted 430 and
 * tilted 14 degrees in the drawing and scaled by 0.98, comes to about [209, 193], close to the
 * cone's [214, 195]. Moving or scaling the spotlight means working out both points again. The
 * cone's own turn of 14 repeats the tilt of the lamp head.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(spotlight, [150, 600], { scale: 0.98, foot: 100 })}${lightCone([214, 195], 14, 760)}
      ${shine([214, 190], 240, '#ffe0a0', 0.6)}
      ${standing(camera, [1440, 560], { scale: 0.88, foot: 130 })}
      ${standing(foldingChair, [1390, 830], { scale: 0.62, foot: 100 })}`
    : `${standing(spotlight, [90, 560], { scale: 0.8, foot: 100 })}${lightCone([142, 230], 14, 640)}
      ${shine([142, 226], 200, '#ffe0a0', 0.6)}
      ${standing(camera, [690, 540], { scale: 0.64, foot: 130 })}
      ${standing(mirrored(foldingChair), [660, 1590], { scale: 0.82, foot: 100 })}`;

export const soundstageFourFelt: Felt = {
  name: 'soundstage-four',
  cloth: ['#3a383a', '#262527', '#151416'],
  rail: { tones: ['#3a3839', '#1d1c1e', '#0d0c0e'], trim: amber, polish: 0.3 },
  motif: drawMotif,
  ornament: clapperStripes,
  quality: 58,
};

/**
 * Takes drawStage and drawFurniture as functions, so the room is drawn for whichever view they are
 * called with.
 */
export const soundstageFourRoom = furnishedRoom({
  name: 'soundstage-four',
  night: '#0b0a0c',
  lamp: '#ffdca0',
  surroundings: drawStage,
  things: drawFurniture,
});
