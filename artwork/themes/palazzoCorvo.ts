/*
 * Draws a felt with two ravens in gothic frames, and a salon with arched windows, a tiled floor
 * and a chandelier, all as SVG strings. Small path builders feed larger constants, which are put
 * together while the module loads, so a helper must stand above the constant that calls it.
 * Functions that take a view then place these constants for the desktop layout or the other one.
 * The salon's floor is the one part with real perspective, worked out from the room's vanishing
 * point.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * Links the raven's outline, the tracery, the arches, the cords of the drapes and the trim of the
 * rail. The floor tiles write the same value out, so they don't follow a change made here.
 */
const ivory = '#d8c3a2';

// The felt: a raven with spread wings in a frame of gothic tracery.

/** A rounded feather that grows upwards. */
const feather = (length: number, half: number): string =>
  `M${-half * 0.5} 0L${-half} ${-length * 0.8}Q${-half * 0.6} ${-length} 0 ${-length}Q${half * 0.6} ${-length} ${half}
    ${-length * 0.8}L${half * 0.5} 0Z`;

/**
 * Seven feathers fan out from the tip of the wing towards the body: each is 13 shorter than the
 * last, from 206 down to 128, and turned 21 degrees further, from 26 to 152. The shoulder comes
 * last and hides their quills. No fill is set, so that the wing takes the colours of the raven's
 * group.
 */
const wing = `
  ${draw(
    7,
    (index) => `<path d="${feather(206 - index * 13, 23)}" transform="translate(${132 - index * 15}
  ${-112 + index * 14}) rotate(${26 + index * 21})"/>`,
  )}
  <path d="M14 -62Q60 -96 92 -158Q136 -190 158 -150Q170 -104 120 -64Q80 -20 30 16Z"/>`;

/** Its head is turned to the left. */
const raven = `<g fill="#170b1d" stroke="${ivory}" stroke-width="4" stroke-linejoin="round">
  ${[-34, 34, -17, 17, 0]
    .map(
      (turn) => `<path d="${feather(150, 21)}" transform="translate(0 62)
  rotate(${180 + turn})"/>`,
    )
    .join('')}
  ${wing}${mirrored(wing)}
  <path d="M-30 -84Q-54 -20 -34 44Q-18 92 0 100Q18 92 34 44Q54 -20 30 -84Q36 -150 2 -164Q-26 -172 -46 -152L-112
  -132Q-72 -122 -44 -126Q-30 -112 -30 -84Z"/></g>
  <circle cx="-24" cy="-146" r="6" fill="#e9a36b"/>`;

/** Four lobes between four points, as in the windows of a palace. */
const quatrefoil = (size: number): string =>
  draw(
    4,
    (index) => `<path d="M${-size * 0.62} ${-size * 0.62}A${size * 0.66} ${size * 0.66} 0 0 1 ${size * 0.62}
    ${-size * 0.62}" transform="rotate(${index * 90})"/>`,
  );

/**
 * Two frames of one shape, a bold one at 300 and a fine one at 272 inside it. The raven is last,
 * so its wing tips pass in front of the tracery.
 */
const crest = `<g fill="none" stroke="${ivory}" stroke-linejoin="round"><g stroke-width="10">${quatrefoil(300)}</g>
  <g stroke-width="4">${quatrefoil(272)}</g></g>${raven}`;

function drawMotif(view: FeltView): string {
  // Takes two places from besideBoard. The second crest is mirrored, so the birds look in opposite
  // directions.
  const [first, second] = besideBoard(view);
  const scale = view.name === 'desktop' ? 0.98 : 0.82;
  return `<g opacity=".62">${place(crest, first, { scale })}${place(mirrored(crest), second, { scale })}</g>`;
}

/** Small pointed arches, side by side along the rim. */
function arcade(view: FeltView): string {
  // The arches begin 14 beyond the inner side of the rail. Each path hangs from its point and is
  // turned with the rim there.
  const arches = alongRim(view, view.rail + 14, view.name === 'desktop' ? 84 : 66).map(({ point, turn }) =>
    place('<path d="M-30 0V14Q-27 34 0 50Q27 34 30 14V0"/>', point, { turn }),
  );
  return `<g fill="none" stroke="${ivory}" stroke-opacity=".45" stroke-width="4">${arches.join('')}</g>`;
}

// The room: above a canal, by moonlight and glass candles.

/** A gothic window: `half` its width, arched above `height`. */
const ogee = (half: number, height: number): string =>
  `M${-half} 0V${-height}C${-half} ${-height - half * 0.9} ${-half * 0.22} ${-height - half * 0.8} 0
    ${-height - half * 1.75}C${half * 0.22} ${-height - half * 0.8} ${half} ${-height - half * 0.9} ${half}
    ${-height}V0Z`;

/**
 * Draws one window around the middle of its sill, with heights counted upwards as negative
 * numbers. The clip path's id contains `half` but not `height`, so windows with the same `half` in
 * one picture must share their height as well, as the three in the salon do.
 */
function drawWindow(half: number, height: number): string {
  // The stops at 78 and 79 lie side by side, so the sky ends in a sharp line and not in a blend.
  // Of the five houses in front of it, each is 0.4 of `half` wide at steps of 0.42, which leaves
  // narrow gaps; (index * 37) % 50 lifts their roofs by 0, 37, 24, 11 and 48.
  const view = `<clipPath id="arch${half}"><path d="${ogee(half, height)}"/></clipPath><g clip-path="url(#arch${half})">
    <rect x="${-half}" y="${-height * 2}" width="${half * 2}" height="${height * 2}" fill="down #16204a #3a4f8f@60
    #8d9fd0@78 #2b3a6a@79 #141c3c"/>
    ${draw(
      5,
      (index) => `<rect x="${-half + index * half * 0.42}" y="${-height * 0.42 - ((index * 37) % 50)}"
    width="${half * 0.4}" height="${height}" fill="#141a38"/>
      <rect x="${-half + index * half * 0.42 + 14}" y="${-height * 0.42 - ((index * 37) % 50) + 22}" width="9"
      height="16" fill="#ffcf7a"/>`,
    )}</g>`;
  // A stone arch 22 wider on each side goes down first; the view covers its middle and leaves the
  // frame. Bars and ring follow, as they must cross the view.
  return `<path d="${ogee(half + 22, height)}" fill="#bda98c"/>${view}
    <path d="${ogee(half, height)}M0 0V${-height - half * 0.3}M${-half} ${-height}H${half}" fill="none"
    stroke="#8a765d" stroke-width="10"/>
    <circle cy="${-height - half * 0.52}" r="${half * 0.3}" fill="none" stroke="#8a765d" stroke-width="9"/>`;
}

/**
 * Hangs with its top at -500 and gathers towards one side. It is drawn for the left; the right one
 * is its mirror image.
 */
const drape = `<path d="M-110 -500H110Q96 -300 20 -190Q-20 -130 -40 0H-110Z" fill="across #2a0d20 #a23c74@26
  #5a1c40@48 #b0447f@66 #3a122a"/>
  <path d="M-112 -178Q-40 -150 26 -196" stroke="${ivory}" stroke-width="13" fill="none"/>
  <path d="M22 -196L34 -130" stroke="${ivory}" stroke-width="17"/>`;

function drawSalon({ width, height, floor, name, vanishing: [x, y] }: RoomView): string {
  const isWide = name === 'desktop';
  // The height at which the windows stand. The strip painted last in the salon begins here too, so
  // windows and ledge move together.
  const sill = floor * (isWide ? 0.9 : 0.94);
  const places = isWide ? [0.5, 0.345, 0.655] : [0.5, 0.2, 0.8];
  const [half, tall] = isWide ? [96, 150] : [96, 190];
  // Turns a running index into one tile of a chequered floor: 24 columns, numbered -12 to 11
  // around the vanishing point, in 8 rows counted from the front.
  const tile = (index: number): string => {
    const [column, row] = [(index % 24) - 12, Math.floor(index / 24)];
    // The level of a row's edge. Step 0 is the bottom of the picture, and higher steps close in on
    // the vanishing point without reaching it. With y = 300 and height = 1000, steps 0, 1 and 2
    // give 1000, about 822 and about 717, so rows shrink with distance.
    const line = (step: number): number => y + (height - y) / (1 + step * 0.34);
    // Leaves out every other tile. A negative odd sum gives -1, which counts as true as well, so
    // the pattern holds left of the middle. Rows whose far edge is more than 60 above the floor
    // line are dropped too; the ledge, painted later, covers the strip just above that line.
    if ((column + row) % 2 || line(row + 1) < floor - 60) return '';
    // Column edges are 0.13 of the width apart at the bottom of the picture and meet at x when the
    // level reaches y, so all of them run to the same point.
    const across = (step: number, edge: number): number => x + (step * width * 0.13 * (edge - y)) / (height - y);
    const [low, high] = [line(row), line(row + 1)];
    return `M${across(column, low)} ${low}L${across(column + 1, low)} ${low}L${across(column + 1, high)}
      ${high}L${across(column, high)} ${high}Z`;
  };
  // Wall, windows, floor, tiles, ledge: the ledge has to be last, as it hides the feet of the
  // windows and the seam between wall and floor, 6 below the line included.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 60}" fill="across #2a1226 #5c2848@35
    #5c2848@65 #2a1226"/>
    ${places.map((share) => place(drawWindow(half, tall), [width * share, sill])).join('')}
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #6a5364 #372638@30 #1b1220"/>
    <path d="${draw(24 * 8, tile)}" fill="#d8c3a2" opacity=".2"/>
    <rect x="-40" y="${sill}" width="${width + 80}" height="${floor - sill + 6}" fill="down #8d7a66 #40303a"/>`;
}

/**
 * Here y is the foot of the candle; the wax is 40 high and the flame ends 78 above the foot. The
 * chandelier calls this while the module loads.
 */
const candle = (x: number, y: number): string =>
  `<rect x="${x - 7}" y="${y - 40}" width="14" height="40" fill="#f3ead8"/>
    <path d="M${x} ${y - 78}Q${x + 13} ${y - 52} ${x} ${y - 44}Q${x - 13} ${y - 52} ${x} ${y - 78}Z" fill="#fff0b0"/>`;

/** A chandelier of blown glass. */
const chandelier = `<path d="M0 -300V-40" stroke="#cdb0c4" stroke-width="5"/>
  <g fill="none" stroke="#e3c6dc" stroke-width="8">${[-190, -112, 112, 190]
    .map(
      (x) => `<path d="M0 0C${x * 0.3} 76
  ${x} 70 ${x} -8"/>`,
    )
    .join('')}</g>
  <path d="M0 -90Q34 -30 20 6Q44 40 0 76Q-44 40 -20 6Q-34 -30 0 -90Z" fill="across #9b5a86 #ffe6f6@40 #7b2b58"/>
  ${[-190, -112, 0, 112, 190].map((x) => candle(x, x ? -8 : -84)).join('')}
  ${[-190, -112, 112, 190]
    .map(
      (x) => `<ellipse cx="${x}" cy="-6" rx="20" ry="7" fill="#f3d9ea"/>
  <path d="M${x} 6l9 22l-9 12l-9 -12Z" fill="#f3d9ea"/>`,
    )
    .join('')}`;

/** A raven on its perch; it looks to the left. */
const perchedRaven = `
  <path d="M-60 0Q0 -30 60 0Z" fill="#b08d57"/><path d="M0 -12V-300M-74 -300H74" stroke="#b08d57" stroke-width="12"
  stroke-linecap="round"/>
  <path d="M20 -306Q-56 -330 -50 -410Q-46 -452 -92 -470Q-96 -512 -54 -520Q-16 -522 -4 -484Q60 -440 76 -350L128 -214L66
  -268Q50 -300 20 -306Z" fill="slant #59567c #201c30@45 #0c0a14"/>
  <path d="M-88 -494L-146 -478L-92 -466Z" fill="#3a3650"/><circle cx="-62" cy="-494" r="6" fill="#ffd27a"/>
  <path d="M-6 -430Q50 -390 62 -320L110 -236" stroke="#7d7aa6" stroke-width="5" fill="none"/>
  <path d="M-22 -410Q18 -372 26 -322" stroke="#59567c" stroke-width="5" fill="none"/>
  <path d="M-6 -318V-292M20 -316V-292" stroke="#b08d57" stroke-width="8"/>`;

/**
 * It hangs, so it is placed without the foot that standing things get. The glow follows it and
 * washes over the glass.
 */
const litChandelier = (point: Point, scale: number): string =>
  `${place(chandelier, point, { scale })}${shine(point, 360 * scale, '#ffc98a', 0.5, 0.7)}`;

/**
 * Fixed coordinates for each layout. Drapes and chandelier share one axis: 176 and 1424 lie evenly
 * around 800, and 50 and 760 around 405.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(drape, [176, 420], { scale: 1.1 })}${place(mirrored(drape), [1424, 420], { scale: 1.1 })}
      ${litChandelier([800, 74], 0.62)}${standing(perchedRaven, [1478, 640], { scale: 1.02, foot: 70 })}`
    : `${place(drape, [50, 540], { scale: 1.15 })}${place(mirrored(drape), [760, 540], { scale: 1.15 })}
      ${litChandelier([405, 160], 0.8)}${standing(perchedRaven, [735, 520], { scale: 0.72, foot: 70 })}`;

export const palazzoCorvoFelt: Felt = {
  name: 'palazzo-corvo',
  cloth: ['#512a58', '#39193f', '#200d25'],
  rail: { tones: ['#8a3a66', '#4f1c3c', '#220c1b'], trim: ivory, polish: 0.4 },
  quality: 52,
  // The arches belong to the motif and not to an ornament of the rail, as they lie on the cloth.
  // They come first, so a crest would cover them where both meet.
  motif: (view) => arcade(view) + drawMotif(view),
};

/**
 * Shares its name with the felt; the drawing functions are handed over uncalled, because they need
 * the room's view.
 */
export const palazzoCorvoRoom = furnishedRoom({
  name: 'palazzo-corvo',
  night: '#120b18',
  lamp: '#e0a0c9',
  surroundings: drawSalon,
  things: drawFurniture,
});
