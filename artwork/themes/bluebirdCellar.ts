/*
 * Sets a bird on a staff of music on the felt, turns the rail into a piano keyboard and furnishes
 * a cellar with a stage. Fixed pictures are strings made once when the module loads; what depends
 * on the size of the view is computed in `drawMotif`, `keys` and `drawCellar`. The `octave`
 * pattern is shared by the rail and the upright piano, so a change to it shows in both. The two
 * exported objects at the end hand these functions to the felt and to the room.
 */
import { alongRim, besideBoard, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred } from '../lib/light';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

const [brass, blue] = ['#e0a94a', '#2f5fc4'];

// The felt: a bluebird that sits on its own tune, inside a rail of keys.

const staff = draw(
  5,
  (line) =>
    `<path d="M-330 ${-24 + line * 27}C-200 ${-100 + line * 27} -110 ${-70 + line * 27} 0 ${-10 + line * 27}
    S210 ${70 + line * 27} 330 ${-10 + line * 27}" fill="none" stroke="${brass}" stroke-width="5"/>`,
);

/**
 * The point is the centre of the head. The flag's curve has no move of its own: it continues from
 * the top of the stem, so it has to follow `V-88` directly.
 */
const note = ([x, y]: Point, flagged: boolean): string =>
  `<g transform="translate(${x} ${y})"><ellipse rx="19" ry="14" fill="${brass}" transform="rotate(-22)"/>
    <path d="M17 -5V-88${flagged ? 'Q22 -60 46 -52' : ''}" fill="none" stroke="${brass}" stroke-width="7"/></g>`;

/** It looks to the right and has just begun to sing. */
const bird = `
  <path d="M-58 22L-176 96L-146 108L-28 58Z" fill="#24479a"/>
  <path d="M-76 36Q-70 -58 18 -74Q42 -116 84 -110Q116 -102 118 -70L158 -78L122 -56L150 -40L114 -44Q108 34 32 62
    Q-30 78 -76 36Z" fill="#5f9af5"/>
  <path d="M112 -44Q104 30 34 60Q10 66 -10 66Q50 20 54 -40Q84 -24 112 -44Z" fill="#e08a4a"/>
  <path d="M-64 6Q-20 -56 44 -36Q34 36 -52 56Q-110 74 -150 64Q-92 48 -64 6Z" fill="${blue}"/>
  <path d="M-40 14Q-6 -18 30 -20M-60 36Q-20 14 20 6" stroke="#8fb4ff" stroke-width="6" fill="none"/>
  <circle cx="84" cy="-76" r="9" fill="#0b1430"/><path d="M4 66V104M30 62V100" stroke="#c98a3a" stroke-width="6"/>`;

/**
 * The bird comes last so that it covers the staff. Its feet end at y 104 and 100, which the scale
 * and the shift by -94 bring to about 8 and 4, close to the top line of the staff.
 */
const song = `${staff}${note([-236, -10], false)}${note([-166, -34], true)}${note([196, 76], false)}
  ${note([262, 26], true)}<g transform="translate(6 -94) scale(.98)">${bird}</g>`;

const drawMotif = (view: FeltView): string => {
  const isWide = view.name === 'desktop';
  // Only the desktop layout mirrors the second song, so its two birds look in opposite directions;
  // in the other layout both look to the right.
  const songs = besideBoard(view).map(([x, y], index) =>
    place(index && isWide ? mirrored(song) : song, [x, y + 20], { scale: isWide ? 0.86 : 0.96 }),
  );
  return `<g opacity=".6">${songs.join('')}</g>
    ${rimShape(view, view.rail + 30, `fill="none" stroke="${brass}" stroke-opacity=".4" stroke-width="5"`)}`;
};

/** Which white keys have a black one to their right. */
const octave = [true, true, false, true, true, true, false];

/**
 * The white keys are not drawn here: the pale tones of the rail serve as their surface, and this
 * adds just the seams and the black keys.
 */
const keys = (view: FeltView): string => {
  const octaves = view.name === 'desktop' ? 17 : 13;
  const [half, top] = [view.rail * 0.5, -view.rail * 0.42];
  // Asking for whole octaves, 17 * 7 = 119 keys or 13 * 7 = 91, lets the pattern close where the
  // rim meets its own start. Any count that is not a multiple of 7 would break the order of black
  // keys there.
  const places = alongRim(view, view.rail * 0.46, octaves * 7);
  const seams = places.map(({ point, turn }) => place(`<path d="M0 ${-half * 1.2}V${half}"/>`, point, { turn }));
  // A black key sits on the seam to the right of its white key, so both use the same places. It
  // covers the rail from -0.42 to 0.1 of its width, while the seams run on beyond it.
  const sharps = places.map(({ point, turn }, index) =>
    octave[index % 7]
      ? place(`<rect x="-11" y="${top}" width="22" height="${view.rail * 0.52}" rx="4"/>`, point, { turn })
      : '',
  );
  return `<g stroke="#6d6a66" stroke-width="4">${seams.join('')}</g><g fill="#14151c">${sharps.join('')}</g>`;
};

// The room: a cellar with room for a trio and forty friends.

const vault = (half: number, height: number): string =>
  `M${-half} 0V${-height}A${half} ${half * 0.8} 0 0 1 ${half} ${-height}V0Z`;

function drawCellar(view: RoomView): string {
  const { width, floor, name } = view;
  const isWide = name === 'desktop';
  const [across, down] = [66, 27];
  // The two extra columns make up for the start at -30, or at -63 in the shifted rows, so that the
  // right edge stays covered.
  const columns = Math.ceil(width / across) + 2;
  const bricks = draw(columns * Math.ceil(floor / down), (index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // Odd rows move left by 33, half of a brick's 66, so the joints do not line up. The colour
    // also follows from column and row: column 1 in row 2 gives 13 % 4 = 1.
    return `<rect x="${column * across - (row % 2 ? 33 : 0) - 30}" y="${row * down}" width="${across - 5}"
      height="${down - 5}" rx="3" fill="${['#2c3f74', '#253666', '#344a84', '#1f2d57'][(column * 3 + row * 5) % 4]}"/>`;
  });
  const [half, height] = isWide ? [330, 96] : [250, 170];
  // The folds share out the full width of the curtain. With a `half` of 330 they stand 44 apart
  // and are 22 wide, and 15 * 44 = 660 reaches from edge to edge.
  const folds = draw(
    15,
    (index) => `<path d="M${-half + index * (half / 7.5)} 0V${-height - half}h${half / 15}V0Z"
    fill="#0d1636" opacity=".45"/>`,
  );
  // The larger vault shows as a frame 24 wide around the curtain. Curtain and folds are drawn as
  // high as `height + half`, but the arch rises just 0.8 of `half` above its sides, so the clip
  // path has to trim the corners. Its id must stay unique in the document that holds the room.
  const stage = `<path d="${vault(half + 24, height)}" fill="#5a4a52"/><clipPath id="stage">
    <path d="${vault(half, height)}"/></clipPath><g clip-path="url(#stage)">
    <rect x="${-half}" y="${-height - half}" width="${half * 2}" height="${height + half}"
      fill="down #16307a #2f5fc4@60 #1a3a8a"/>${folds}</g>`;
  // The order is wall, stage, beam of light, front edge of the stage, floor. The last two hide the
  // lower ends of the bricks and of the beam, which widens from 60 at the top to 460 at the floor.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="#172144"/>${bricks}
    ${place(stage, [width / 2, floor - 10])}
    ${blurred(
      `<path d="M${width / 2 - 30} -60L${width / 2 - 230} ${floor}H${width / 2 + 230}L${width / 2 + 30} -60Z"
      fill="down #fff0c8/.6 #ffdf9a/.16"/>`,
      14,
    )}
    <rect x="-40" y="${floor - 16}" width="${width + 80}" height="20" fill="down #b5803c #4a2e14"/>
    ${drawFloor(
      view,
      'down #5a4238 #332830@28 #0e1226',
      `<path d="${boardSeams(view, 20)}" stroke="#0c0f20"
      stroke-opacity=".55" stroke-width="5"/>`,
    )}`;
}

/**
 * Like the other furniture here, it stands with its foot at y 0 and grows into negative y, so the
 * point passed to `standing` is a spot on the floor.
 */
const microphone = `<path d="M-50 0H50L10 -16H-10Z" fill="#8d949c"/>
  <path d="M0 -10V-250" stroke="#b9c1c8" stroke-width="8"/>
  <rect x="-30" y="-336" width="60" height="92" rx="26" fill="across #7a828a #ffffff@40 #6d757d"/>
  <path d="M-30 -306H30M-30 -288H30M-30 -270H30M0 -336V-246" stroke="#4a5158" stroke-width="6"/>`;

/** A double bass, left where the set ended. */
const doubleBass = `<g transform="rotate(6)">
  <path d="M0 0V-26" stroke="#b9c1c8" stroke-width="8"/>
  <path d="M-104 -100Q-116 -190 -66 -218Q-46 -240 -70 -266Q-96 -340 -24 -364H24Q96 -340 70 -266Q46 -240 66 -218
    Q116 -190 104 -100Q90 -20 0 -20Q-90 -20 -104 -100Z" fill="across #5a2410 #d9803c@38 #a3521f@65 #4a1c0c"/>
  <path d="M-46 -240Q-66 -190 -40 -150M46 -240Q66 -190 40 -150" fill="none" stroke="#2a0f06" stroke-width="8"
    stroke-linecap="round"/><path d="M-13 -190L-9 -600H9L13 -190Z" fill="#1f1210"/>
    <path d="M-9 -600Q-30 -640 0 -652Q26 -640 9 -600Z" fill="#7a3c18"/>
  <path d="M-40 -176H40V-166H-40Z" fill="#f0d9a8"/><path d="M-9 -100V-596M-3 -100V-596M3 -100V-596M9 -100V-596"
    stroke="#e6d9c0" stroke-width="2.5"/><path d="M-26 -610H26M-26 -628H26" stroke="${brass}" stroke-width="8"/></g>`;

/** An upright piano with a trumpet on its lid. */
const piano = `
  <path d="M-200 0V-330H200V0Z" fill="across #14151f #3a3f5c@40 #12131c"/>
  <path d="M-214 -344H214V-322H-214Z" fill="down #5a6080 #1c1e2c"/>
  <path d="M-150 -300H150V-200H-150Z" fill="none" stroke="${brass}" stroke-width="5"/>
  <path d="M-220 -170H220V-132H-220Z" fill="#f3ecdc"/>
  ${draw(24, (index) =>
    octave[index % 7]
      ? `<rect x="${-206 + index * 18}" y="-170" width="10" height="22"
    fill="#14151f"/>`
      : '',
  )}<path d="M-226 -132H226V-112H-226Z" fill="#2b2f48"/>
  <path d="M-90 -372H70Q100 -372 130 -402V-330Q100 -356 70 -358H-90Z" fill="down #fff0b0 ${brass} #9a6a20"/>
  <path d="M-50 -366Q-60 -390 -30 -392H20Q46 -390 40 -366M-16 -392V-408M0 -392V-408M16 -392V-408" fill="none"
    stroke="${brass}" stroke-width="8"/>`;

/** A small round table with a candle lamp. */
const table = `<path d="M-46 0H46L10 -18H-10Z" fill="#1c1e2c"/>
  <path d="M0 -10V-170" stroke="#1c1e2c" stroke-width="15"/>
  <path d="M-130 -176Q0 -210 130 -176L118 -120Q0 -84 -118 -120Z" fill="down #f3ecdc #b5a78c"/>
  <ellipse cy="-178" rx="130" ry="26" fill="#fffaf0"/><path d="M-24 -184H24L18 -200H-18Z" fill="${brass}"/>
  <path d="M-34 -200H34L20 -256H-20Z" fill="down #ffb05a #fff0c0"/>
  <path d="M60 -226H92Q92 -200 76 -196V-176M62 -174H90" fill="none" stroke="#dfe7ee" stroke-width="5"/>`;

/**
 * The glow belongs to the lampshade, about 224 above the foot, so that offset has to shrink with
 * the table. At [1420, 790] and scale 0.9 the light is centred at 790 - 201.6 = 588.4 with a
 * radius of 207.
 */
const litTable = (point: Point, scale: number): string => `${standing(table, point, { scale, foot: 130 })}
  ${shine([point[0], point[1] - 224 * scale], 230 * scale, '#ffb85a', 0.6)}`;

/**
 * The tables come last because they stand nearest to the viewer and may cover what is behind them.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(microphone, [800, 292], { scale: 0.78, foot: 60 })}
      ${standing(doubleBass, [122, 600], { scale: 0.88, foot: 110 })}
      ${standing(piano, [1480, 470], { scale: 0.94, foot: 220 })}${litTable([1420, 790], 0.9)}
      ${litTable([190, 820], 0.74)}`
    : `${standing(microphone, [540, 310], { scale: 0.7, foot: 60 })}
      ${standing(doubleBass, [76, 520], { scale: 0.66, foot: 110 })}
      ${standing(piano, [730, 430], { scale: 0.66, foot: 220 })}${litTable([140, 1580], 0.9)}`;

/**
 * The tones of the rail double as the white keys under `keys`, so darkening them changes the
 * keyboard too.
 */
export const bluebirdCellarFelt: Felt = {
  name: 'bluebird-cellar',
  cloth: ['#1f3a7c', '#13265a', '#0a1432'],
  rail: { tones: ['#fffdf6', '#e3dccc', '#a39c8d'], trim: brass, polish: 0.2 },
  motif: drawMotif,
  ornament: keys,
  quality: 45,
};

export const bluebirdCellarRoom = furnishedRoom({
  name: 'bluebird-cellar',
  night: '#080c1c',
  lamp: '#f0b870',
  surroundings: drawCellar,
  things: drawFurniture,
});
