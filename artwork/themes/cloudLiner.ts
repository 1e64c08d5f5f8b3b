/*
 * Draws an airship voyage as SVG: a felt with a ship over clouds beside the board, a rail of
 * quilted leather, and a promenade deck with the sky behind it. The airship and cloud drawings
 * serve both felt and room, each time with another skin or scale. For the room, drawDeck first
 * takes the whole sky from drawSky and then sets ribs, railing and floor in front of it. The wheel
 * and the chairs are fixed pieces, placed last by their own function.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, relief } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/**
 * Tones shared by the felt, the rail and the room, so a change here shows in several drawings.
 */
const [cream, copper] = ['#e8d9bd', '#b5673a'];

// The felt: an airship over its clouds, appliquéd at each end.

const hull = 'M-260 0Q-200 -92 20 -92Q220 -88 262 0Q220 88 20 92Q-200 92 -260 0Z';

/** Its nose is to the right. */
const airship = (skin: string): string => `
  <path d="M-262 -4L-316 -84L-206 -68ZM-262 4L-316 84L-206 68Z" fill="${copper}"/><path d="${hull}" fill="${skin}"/>
  <path d="M-246 -24Q20 -70 252 -28M-250 24Q20 70 252 28M-256 0H262M-130 -76Q-150 0 -130 76M10 -92Q-6 0 10 92M150 -76
    Q160 0 150 76" fill="none" stroke="#8a9aa8" stroke-width="6"/>
  <path d="M-70 90H110L84 130H-44Z" fill="${copper}"/><path d="M-40 104H88" stroke="${cream}" stroke-width="10"
    stroke-dasharray="15 9"/><path d="M-96 110V150M-110 130H-64" stroke="${copper}" stroke-width="9"/>`;

/**
 * The base is flat at y 0 and the puffs rise above it. It has no fill of its own: the colour comes
 * from the group around it, so a cloud outside such a group would be black.
 */
const cloud = (scale: number): string =>
  `<path d="M-150 0Q-176 -50 -112 -58Q-100 -112 -36 -92Q10 -142 62 -88Q124 -100 122 -50Q170 -44 150 0Z"
    transform="scale(${scale})"/>`;

function drawMotif(view: FeltView): string {
  const isWide = view.name === 'desktop';
  // The clouds belong to the ship's own drawing, so they are mirrored and scaled with it.
  const ships = besideBoard(view).map(([x, y], index) => {
    const ship = `<g fill="#8fa9c2" opacity=".7"><g transform="translate(-150 206)">${cloud(0.9)}</g>
      <g transform="translate(120 230)">${cloud(1.05)}</g><g transform="translate(200 -120)">${cloud(0.5)}</g></g>
      <g transform="rotate(-6)">${airship('#b3a888')}</g>`;
    // The nose points right as drawn. On the desktop the ships after the first are mirrored, so
    // the second flies the other way; in the other layout none is.
    return place(index && isWide ? mirrored(ship) : ship, [x, y - 20], { scale: isWide ? 0.74 : 0.76 });
  });
  return `<g opacity=".46">${ships.join('')}</g>
    ${rimShape(
      view,
      view.rail + 28,
      `fill="none" stroke="${cream}" stroke-opacity=".5" stroke-width="5"
      stroke-dasharray="24 12"`,
    )}`;
}

/** Quilted leather: a button in every fold. */
const quilting = (view: FeltView): string => {
  // One list of places for folds and buttons keeps each button on its fold.
  const places = alongRim(view, view.rail * 0.46, view.name === 'desktop' ? 76 : 62);
  // A fold has a direction and needs the turn to lie across the rail; the round buttons below need
  // only the point.
  const folds = places.map(({ point, turn }) =>
    place(
      `<path d="M0 ${-view.rail * 0.5}Q-9 0 0 ${view.rail * 0.46}" fill="none" stroke="#8a7250" stroke-opacity=".6"
      stroke-width="11"/>`,
      point,
      { turn },
    ),
  );
  const buttons = places.map(({ point }) => `<circle cx="${point[0]}" cy="${point[1]}" r="9" fill="${copper}"/>`);
  // Only the folds are blurred, to look like soft hollows. The buttons come later and stay sharp
  // on top.
  return `${blurred(folds.join(''), 3)}${relief(buttons.join(''), { edge: 3, polish: 0.4 })}`;
};

// The room: the promenade deck, with the morning under it.

const bank = (y: number, size: number, color: string, start: number, width: number): string =>
  `<g fill="${color}">${draw(Math.ceil(width / size) + 2, (index) =>
    place(cloud(1), [index * size * 1.05 + start, y + ((index * 37) % 40)], { scale: size / 190 }),
  )}
      <rect x="-40" y="${y - 6}" width="${width + 80}" height="600"/></g>`;

function drawSky(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  // Both the glow and the disc use this point, so they stay centred on each other.
  const sun: Point = [width * (isWide ? 0.5 : 0.56), floor * (isWide ? 0.4 : 0.44)];
  // From far to near: sky, sun, airship, then the two banks. The lower bank has larger clouds and
  // comes last, so it covers the foot of the one behind it.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #2f68ad #6fb0e6@50 #ffdf9e@92"/>
    ${shine(sun, 360, '#ffe6b0', 0.8)}<circle cx="${sun[0]}" cy="${sun[1]}" r="44" fill="#fffbe8"/>
    ${place(airship(cream), [width * (isWide ? 0.66 : 0.3), floor * (isWide ? 0.2 : 0.42)], {
      scale: isWide ? 0.44 : 0.3,
      turn: -4,
    })}
    ${bank(floor * 0.6, 170, '#f0cdbd', -20, width)}${bank(floor * 0.76, 230, '#fffaf0', -90, width)}`;
}

function drawDeck(view: RoomView): string {
  const { width, floor, name } = view;
  const bay = name === 'desktop' ? 320 : 270;
  // The extra bay carries the ribs past both sides of the picture. With a width of 1600 and bays
  // of 320 the count is 6, and the seven ribs stand from -160 to 1760.
  const count = Math.ceil(width / bay) + 1;
  const ribs = draw(count + 1, (index) => {
    // Counted from the middle, so the row is symmetrical at whatever width. An even count puts a
    // rib in the centre, an odd one puts an open bay there.
    const x = width / 2 + (index - count / 2) * bay;
    // A post 20 wide that spreads at the top to half a bay on each side. There it meets its
    // neighbours, and the space between two ribs becomes an arched window.
    return `M${x - 10} ${floor + 10}V${floor * 0.4}Q${x - 10} ${floor * 0.06} ${x - bay / 2} -30H${x + bay / 2}
      Q${x + 10} ${floor * 0.06} ${x + 10} ${floor * 0.4}V${floor + 10}Z`;
  });
  // The sky has to come first because it fills the whole wall; ribs, handrail and bars are laid
  // over it. The posts run 10 past the edge of the floor, and the strip and the floor are drawn
  // later, over their lower ends. The bars start at the height of the handrail, 0.8 of the floor's
  // height, so those two values belong together.
  return `${drawSky(view)}<path d="${ribs}" fill="down #f5e2b8 #c9a06a"/>
    <path d="${ribs}" fill="none" stroke="${copper}" stroke-width="6"/>
    <path d="M-40 ${floor * 0.8}H${width + 40}" stroke="#c97a48" stroke-width="13"/>
    ${draw(
      Math.ceil(width / 40),
      (index) => `<path d="M${index * 40} ${floor * 0.8}V${floor}" stroke="#fff3dc" stroke-width="5"/>`,
    )}
    <rect x="-40" y="${floor - 8}" width="${width + 80}" height="16" fill="#8a5a34"/>
    ${drawFloor(
      view,
      'down #e0a866 #a86c3c@26 #4a3026',
      `<path d="${boardSeams(view, 26)}" stroke="#5a3c28"
      stroke-opacity=".5" stroke-width="5"/>`,
    )}`;
}

/** The wheel, on its pedestal. */
const helm = `
  <path d="M-70 0H70L44 -40H-44Z" fill="#7a4a2a"/>
  <path d="M-26 -36H26L18 -250H-18Z" fill="across #6d3c1e #d98a56@40 #6d3c1e"/>
  <g transform="translate(0 -300)" fill="none"><g stroke="#8a5230" stroke-width="15" stroke-linecap="round">
  ${draw(8, (index) => `<path d="M0 -26V-152" transform="rotate(${index * 45 + 12})"/>`)}</g>
  <circle r="106" stroke="#b5754a" stroke-width="25"/><circle r="106" stroke="#ffd9a0" stroke-width="5"/>
  <circle r="30" fill="round #ffe6b0 ${copper}"/></g>`;

/** A deck chair of cane, with a blanket; it looks to the left. */
const deckChair = `
  <path d="M-180 0L-120 -130M110 0L20 -150M-150 0L130 0" stroke="#8a5a34" stroke-width="13" stroke-linecap="round"/>
  <path d="M-200 -128L30 -150L140 -400" fill="none" stroke="#b5804c" stroke-width="24" stroke-linecap="round"
    stroke-linejoin="round"/>
  <path d="M-196 -142L26 -166L130 -396L152 -386L44 -140L-192 -114Z" fill="slant #fff6e0 #dcc59a"/>
  <path d="M-200 -150L-30 -170L10 -60Q-90 -20 -210 -50Z" fill="slant #6f98c4 #34557d"/>
  <path d="M-196 -120L-10 -140M-200 -86L2 -106" stroke="${cream}" stroke-width="9"/>
  <ellipse cx="122" cy="-360" rx="40" ry="26" fill="${copper}" transform="rotate(-66 122 -360)"/>`;

/**
 * Both pieces stand on y 0 of their own drawings, so each point is a spot on the floor. The chair
 * looks left as drawn, which faces the room from the right side; the one on the left at 170 is
 * mirrored for the same reason.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(helm, [134, 600], { scale: 1, foot: 100 })}
      ${standing(deckChair, [1450, 600], { scale: 0.96, foot: 190 })}`
    : `${standing(helm, [78, 500], { scale: 0.76, foot: 100 })}
      ${standing(deckChair, [726, 490], { scale: 0.66, foot: 190 })}
      ${standing(mirrored(deckChair), [170, 1590], { scale: 0.84, foot: 190 })}`;

/**
 * The motif is drawn on the cloth and the quilting on the rail; both are passed as functions and
 * get the view when they are called.
 */
export const cloudLinerFelt: Felt = {
  name: 'cloud-liner',
  cloth: ['#3c608a', '#2d4c70', '#1a2f48'],
  rail: { tones: ['#f2e4c8', '#cdb68c', '#86704c'], trim: copper, polish: 0.2 },
  motif: drawMotif,
  ornament: quilting,
  quality: 56,
};

export const cloudLinerRoom = furnishedRoom({
  name: 'cloud-liner',
  night: '#2a2026',
  lamp: '#f0b070',
  surroundings: drawDeck,
  things: drawFurniture,
});
