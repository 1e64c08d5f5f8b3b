/*
 * Draws a stone calendar theme twice over: as a felt with carved rail, and as a room with a
 * stepped pyramid, forest and fire bowls. Small helpers return path data or SVG text around a
 * local origin, and the drawing functions place, turn and scale the results. Nothing here is
 * random; the irregular look comes from remainders of the index, so the same view gives the same
 * picture. Since later SVG covers earlier SVG, the order inside the strings is the order of depth.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { around, draw, place, polygon, type Point } from '../lib/shapes';

const jade = '#35a08a';
/**
 * Shapes of the calendar are built around this point, so that place can move and scale them as a
 * whole.
 */
const origin: Point = [0, 0];

// The felt: a calendar of stone with a sun in its middle, let into both ends.

const wedge = (index: number, count: number, inner: number, outer: number, gap = 0.1): string =>
  polygon([
    around(origin, (index + gap) / count, inner),
    around(origin, (index + gap) / count, outer),
    around(origin, (index + 0.5) / count, outer + 4),
    around(origin, (index + 1 - gap) / count, outer),
    around(origin, (index + 1 - gap) / count, inner),
  ]);

/**
 * The base takes 0.34 of a slot to each side of the tip. For index 1 of 8 the tip points at 0.125
 * of the turn and the base runs from 0.0825 to 0.1675, which leaves room between neighbours.
 */
const ray = (index: number, count: number, inner: number, outer: number): string =>
  polygon([
    around(origin, (index - 0.34) / count, inner),
    around(origin, index / count, outer),
    around(origin, (index + 0.34) / count, inner),
  ]);

const sunFace = `
  <circle r="62" fill="#b98a30"/><path d="M-40 -18H-12V-4H-40ZM12 -18H40V-4H12ZM-6 -22H6V14H16V24H-16V14H-6ZM-30 34H30
    V46H14V56H-14V46H-30Z" fill="#4a3a20"/>`;

/**
 * Discs and rings are stacked from the outside in. Stones 0, 5, 10 and 15 are painted a second
 * time in jade over the plain ones. The half step in the second set of rays puts them between the
 * golden ones, and since both sets start at 88, the disc of 90 hides their bases.
 */
const calendar = `
  <circle r="262" fill="#6d6448"/><path d="${draw(20, (index) => wedge(index, 20, 214, 246))}" fill="#8c8260"/>
  <path d="${draw(20, (index) => (index % 5 ? '' : wedge(index, 20, 214, 246)))}" fill="${jade}"/>
  <circle r="202" fill="#4b4532"/><path d="${draw(8, (index) => ray(index, 8, 88, 198))}" fill="#b98a30"/>
  <path d="${draw(8, (index) => ray(index + 0.5, 8, 88, 166))}" fill="${jade}"/>
  <circle r="90" fill="#6d6448"/>${sunFace}`;

const drawMotif = (view: FeltView): string => {
  const scale = view.name === 'desktop' ? 0.92 : 0.84;
  const stones = besideBoard(view)
    .map((point) => place(calendar, point, { scale }))
    .join('');
  // Both stones go through relief in one call, and the fading is applied around the result, so
  // edges and surfaces fade together.
  return `<g opacity=".54">${relief(stones, { edge: 4, height: 0.9 })}</g>
    ${rimShape(
      view,
      view.rail + 34,
      `fill="none" stroke="${jade}" stroke-opacity=".55" stroke-width="26"
      stroke-dasharray="34 6"`,
    )}`;
};

/** A flight of steps and a hook, as masons cut it again and again. */
const stepFret = `<path d="M-46 22V8H-32V-6H-18V-20H24V14H0V0H10V-8H-6V22Z"/>`;

const carving = (view: FeltView): string => {
  const places = alongRim(view, view.rail * 0.48, view.name === 'desktop' ? 66 : 54);
  // Frets 0, 6, 12 and so on are green. The scale ties the pattern to the rail: at a rail of 76 it
  // is drawn in its own size, at 38 in half of it.
  const frets = places.map(({ point, turn }, index) =>
    place(`<g fill="${index % 6 ? '#d8c894' : '#3fb39b'}">${stepFret}</g>`, point, { turn, scale: view.rail / 76 }),
  );
  return relief(frets.join(''), { edge: 3, height: 0.9 });
};

// The room: a terrace high in the forest, before a temple with the sun behind it.

const terrace = (half: number, y: number, height: number): string =>
  `<path d="M${-half} ${y}L${-half + height * 0.5} ${y - height}H${half - height * 0.5}L${half} ${y}Z"
    fill="across #6d5530 #e0bf80@40 #b08c52@60 #5a4426"/>
  <path d="M${-half + height * 0.5 - 6} ${y - height}H${half - height * 0.5 + 6}" stroke="#d9c98c" stroke-width="7"/>`;

/**
 * Each row holds half the width at the foot, the y of the foot and the height. A foot must stand
 * on the top of the row before: 62, then 62 + 58 = 120, then 174, and finally 222, where the
 * temple begins. The sides lean in by half the height, so the first terrace is 299 to each side at
 * its top and leaves a ledge of 29 around the next one.
 */
const pyramid = `
  ${[
    [330, 0, 62],
    [270, -62, 58],
    [214, -120, 54],
    [162, -174, 48],
  ]
    .map(([half, y, height]) => terrace(half!, y!, height!))
    .join('')}
  <path d="M-86 -222H86V-282H-86Z" fill="#a3946a"/><path d="M-22 -222V-266H22V-222Z" fill="#ffd97a"/>
  <path d="M-104 -282H104L86 -312H-86Z" fill="#c9b87e"/>
  <path d="M-46 0L-32 -222H32L46 0Z" fill="#c9b87e"/>
  ${draw(13, (index) => `<path d="M${-46 + index} ${-index * 17}H${46 - index}" stroke="#5f5638" stroke-width="6"/>`)}`;

const frond = (turn: number, size: number, tone: string): string => {
  const leaflets = draw(11, (index) => {
    const way = 0.16 + index * 0.076;
    // The sine swells the leaflets in the middle and shortens them at both ends. For a size of 300
    // the lowest is about 94 long, the fourth and fifth about 119 and the last about 39.
    const length = size * 0.4 * Math.sin(Math.PI * (0.16 + way * 0.8));
    // One closed outline makes a pair: out to the right tip, back to the stem, out to the left tip
    // and home again. The tips hang lower than their roots by 0.34 of the length, since y grows
    // downwards.
    return `M0 ${-size * way}Q${length * 0.6} ${-size * way - 14} ${length} ${-size * way + length * 0.34}
      Q${length * 0.5} ${-size * way + 12} 0 ${-size * way + 17}
      Q${-length * 0.5} ${-size * way + 12} ${-length} ${-size * way + length * 0.34}
      Q${-length * 0.6} ${-size * way - 14} 0 ${-size * way}Z`;
  });
  return `<path d="${leaflets}M-4 0L0 ${-size}L4 0Z" fill="${tone}" transform="rotate(${turn})"/>`;
};

/**
 * The outermost fronds come first, so the steeper ones cover their roots. There must be as many
 * tones as rows, because the tone is looked up by the index of the row.
 */
const fern = [
  [-76, 250],
  [70, 270],
  [-48, 300],
  [44, 310],
  [-16, 330],
  [14, 300],
]
  .map(([turn, size], index) =>
    frond(turn!, size!, ['#1c4a30', '#235c3a', '#2f7a48', '#28693f', '#3f9458', '#358550'][index]!),
  )
  .join('');

function drawForest(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const sun: Point = [width / 2, floor * (isWide ? 0.2 : 0.26)];
  const beams = draw(18, (index) =>
    polygon([sun, around(sun, (index - 0.18) / 18, width), around(sun, (index + 0.18) / 18, width)]),
  );
  const trees = draw(26, (index) => {
    const x = (index / 25) * width;
    // This is 1 at both sides and 0.04 next to the middle, so the trees form a valley around the
    // pyramid. With a floor of 500, tree 0 is centred at 280 and tree 12 at 468.
    const away = Math.abs(index - 12.5) / 12.5;
    return `<ellipse cx="${x}" cy="${floor - 20 - away * floor * 0.4 - ((index * 37) % 40)}" rx="${width * 0.045}"
      ry="${50 + away * 60}" fill="${['#1f5a3c', '#164a34', '#2a6e46'][index % 3]}"/>`;
  });
  // The sky and the green strip reach a little below the floor line, and the floor is painted last
  // over their ends, so no gap shows at the seam. The joints in the floor widen towards the
  // viewer: rows 0, 1 and 2 lie 10, 37 and 90 below the line.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #b5502c #e8913a@45 #ffd98a"/>
    <path d="${beams}" fill="#fff0b0" opacity=".26"/><circle cx="${sun[0]}" cy="${sun[1]}" r="${isWide ? 116 : 140}"
      fill="#fff6d2"/>
    ${trees}<rect x="-40" y="${floor - 40}" width="${width + 80}" height="44" fill="#1f5a3c"/>
    ${place(pyramid, [width / 2, floor], { scale: isWide ? 0.8 : 0.96 })}
    ${drawFloor(
      view,
      'down #d9b878 #8a6f42@24 #33281a',
      draw(
        8,
        (row) =>
          `<path d="M-40 ${floor + 10 + row * row * 13 + row * 14}H${width + 40}" stroke="#3a3622" stroke-opacity=".5"
        stroke-width="6"/>`,
      ),
    )}`;
}

/** A bowl of fire on a carved head. */
const guardian = `
  <path d="M-112 0H112V-44H96V-250H112V-290H-112V-250H-96V-44H-112Z" fill="across #5a4a2c #d9bd84@38 #5a4828"/>
  <path d="M-70 -216H-18V-176H-70ZM18 -216H70V-176H18ZM-16 -176H16V-116H34V-98H-34V-116H-16ZM-66 -78H66V-34H-66Z"
    fill="#2b2a1c"/>
  <path d="M-56 -204H-32V-188H-56ZM32 -204H56V-188H32ZM-54 -78H-30V-58H-54ZM-12 -78H12V-58H-12ZM30 -78H54V-58H30Z"
    fill="#3fb39b"/>
  <path d="M-122 -290H122L84 -334H-84Z" fill="across #6d6448 #d9c98c@38 #5a5338"/>
  <path d="M-66 -334Q-92 -390 -46 -436Q-44 -396 -22 -390Q-34 -452 12 -500Q12 -440 40 -416Q54 -432 50 -452
    Q92 -392 66 -334Z" fill="down #ff7a1c #ffc03c@60 #fff3b0"/>`;

/**
 * The light is centred in the flame, 390 above the foot before scaling. At a scale of 0.74 that is
 * about 289 up, so a guardian at y 500 glows around y 211.
 */
const litGuardian = (point: Point, scale: number): string =>
  `${standing(guardian, point, { scale, foot: 130 })}
    ${shine([point[0], point[1] - 390 * scale], 300 * scale, '#ff9a3c', 0.6)}`;

/**
 * These positions are fixed numbers chosen per layout and do not follow the width or floor of the
 * view. The upper ferns come before the guardians and so stand behind them; the lower pair comes
 * after.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${place(fern, [30, 330], { scale: 1.1 })}${place(mirrored(fern), [1580, 330], { scale: 1.1 })}
      ${litGuardian([136, 500], 0.74)}${litGuardian([1464, 500], 0.74)}
      ${place(fern, [30, 740], { scale: 0.8 })}${place(mirrored(fern), [1580, 740], { scale: 0.8 })}`
    : `${place(fern, [20, 420], { scale: 0.9 })}${place(mirrored(fern), [790, 420], { scale: 0.9 })}
      ${litGuardian([76, 410], 0.56)}${litGuardian([734, 410], 0.56)}
      ${place(fern, [60, 1590], { scale: 0.9 })}${place(mirrored(fern), [770, 1590], { scale: 0.9 })}`;

export const templeOfTheSunFelt: Felt = {
  name: 'temple-of-the-sun',
  cloth: ['#625c42', '#4a4531', '#2c2a1c'],
  rail: { tones: ['#a89a6c', '#7a7050', '#454029'], trim: '#d9a83c' },
  motif: drawMotif,
  ornament: carving,
  quality: 48,
};

export const templeOfTheSunRoom = furnishedRoom({
  name: 'temple-of-the-sun',
  night: '#12170d',
  lamp: '#e0a050',
  surroundings: drawForest,
  things: drawFurniture,
});
