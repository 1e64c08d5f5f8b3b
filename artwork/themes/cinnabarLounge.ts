/*
 * Draws a red velvet lounge as SVG: a felt with a quilted fan at each end, a buttoned rail, and a
 * room with drapes, a screen, booths and lamps. The felt computes its fans for the view, while the
 * booth, lamp and lantern are fixed pieces that drawBooths only places and scales. Within each
 * drawing later pieces cover earlier ones, so the order of the strings is the order of depth. The
 * brass tone is shared by felt and room.
 */
import { alongRim, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { furnishedRoom, mirrored, shine, standing } from '../lib/scenery';
import { at, draw, place, type Point } from '../lib/shapes';

const brass = '#e9a36b';

// The felt: a fan of quilted velvet at each end, like the back of a booth, and a buttoned rail.

/** One flute of the quilting: a long petal, lit on its upper side. */
const flute = (length: number, width: number): string =>
  `<path d="M40 0L${length} ${-width}Q${length + width * 0.9} 0 ${length} ${width}Z" fill="down #d1483c #96261f@45
    #5c1213"/>`;

const velvetFan = (length: number): string => {
  const count = 11;
  const step = 180 / count;
  // Half the angle of a flute, in radians, gives the half width at which the outer corners of
  // neighbours meet: 180 / 11 is 16.4 degrees, so a length of 360 needs about 52 to each side. A
  // fixed width would leave gaps or overlaps when the count or the length changes.
  const width = Math.tan((step * Math.PI) / 360) * length;
  // The added half step centres the flutes in the half circle, from about -82 to 82 degrees, so an
  // unturned fan opens to the right. The disc of 74 comes afterwards, to hide the points where the
  // flutes begin at 40.
  return `${draw(count, (index) => place(flute(length, width), [0, 0], { turn: -90 + step * (index + 0.5) }))}
    <circle r="74" fill="round #e9a36b #b5372c@60 #6d1817"/>
    <circle r="40" fill="none" stroke="${brass}" stroke-width="6"/>`;
};

function drawMotif({ name, width, height }: FeltView): string {
  const isWide = name === 'desktop';
  // The hearts of the two fans: left and right on the desktop, top and bottom otherwise.
  const [start, end]: [Point, Point] = isWide
    ? [
        [136, 485],
        [width - 136, 485],
      ]
    : [
        [562, 92],
        [562, height - 124],
      ];
  // The first fan faces right or down, and the second gets another 180 degrees, so both open
  // towards the middle of the table.
  const turn = isWide ? 0 : 90;
  const fan = velvetFan(isWide ? 360 : 300);
  return `<g opacity=".85">${place(fan, start, { turn })}${place(fan, end, { turn: turn + 180 })}</g>`;
}

/**
 * Each seam spans the full depth of the rail, from half a rail on one side of its middle line to
 * half on the other, and the turn keeps it across the rail. The button lies on top of the seam.
 */
const buttons = (view: FeltView): string =>
  alongRim(view, view.rail * 0.5, 40)
    .map(({ point: [x, y], turn }) =>
      place(
        `<path d="M0 ${-view.rail * 0.5}V${view.rail * 0.5}" stroke="#1d0508" stroke-opacity=".5" stroke-width="5"/>
        <circle r="12" fill="round #ffd2a6 #b5653a #4b1016"/>`,
        [x, y],
        { turn },
      ),
    )
    .join('');

// The room: low lamps, velvet booths, and a lacquered screen with a round opening.

const SCREEN_STEP = 46;

/** Lattice of lacquered wood. */
function lattice(width: number, height: number): string {
  // Counts are rounded up, so the last column and row may run past the given size by less than one
  // step: a width of 957 takes 21 columns, which end at 966.
  const cells = draw(Math.ceil(width / SCREEN_STEP) * Math.ceil(height / SCREEN_STEP), (index) => {
    const columns = Math.ceil(width / SCREEN_STEP);
    // One index runs through the grid row by row: with 21 columns, index 22 is column 1 of row 1,
    // at 46, 46.
    const [x, y] = [(index % columns) * SCREEN_STEP, Math.floor(index / columns) * SCREEN_STEP];
    // The square of 24 has a margin of 11 on each side, which fills the step of 46. Change them
    // together, or it leaves the middle of its cell.
    return `M${x + 11} ${y + 11}h24v24h-24Z`;
  });
  const bars = draw(Math.ceil(width / SCREEN_STEP), (index) => `M${index * SCREEN_STEP} 0V${height}`);
  const rows = draw(Math.ceil(height / SCREEN_STEP), (index) => `M0 ${index * SCREEN_STEP}H${width}`);
  return `<path d="${cells}${bars}${rows}" stroke="#c23f2c" stroke-width="6" fill="none"/>`;
}

function drawWall({ width, height, floor, name }: RoomView): string {
  const [middle, radius] = [width / 2, name === 'desktop' ? 330 : 235];
  const opening: Point = [middle, floor * (name === 'desktop' ? 0.95 : 0.72)];
  // Drapes are 60 wide at steps of 58, so each overlaps the last by 2 and no background shows
  // between them.
  const drapes = draw(
    Math.ceil(width / 58),
    (index) => `<rect x="${index * 58}" y="-40" width="60"
    height="${floor + 44}" fill="across #3b0a0e #a52a24@38 #5c1213@70 #2a0609"/>`,
  );
  // The dark panel and the lattice share one width, 2.9 times the radius. The round opening is
  // painted over the lattice instead of cut out of it, so it must come later. The floor follows
  // after that and covers whatever part of the circle hangs below its edge.
  return `${drapes}
    <rect x="${middle - radius * 1.45}" y="-40" width="${radius * 2.9}" height="${floor + 44}" fill="#33090c"/>
    ${place(lattice(radius * 2.9, floor + 44), [middle - radius * 1.45, -40])}
    <circle cx="${opening[0]}" cy="${opening[1]}" r="${radius}" fill="round #ffcf8a #f08a3e@40 #a93622@85 #7a2320"/>
    <circle cx="${opening[0]}" cy="${opening[1]}" r="${radius}" fill="none" stroke="#7d1a16" stroke-width="26"/>
    <circle cx="${opening[0]}" cy="${opening[1]}" r="${radius - 16}" fill="none" stroke="${brass}" stroke-width="5"/>
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #5c1c18 #351013@35 #1a080a"/>
    ${draw(
      7,
      (index) => `<ellipse cx="${middle}" cy="${height * 0.56}" rx="${width * (0.42 + index * 0.07)}"
    ry="${height * (0.3 + index * 0.055)}" fill="none" stroke="#b5372c" stroke-opacity=".22" stroke-width="14"/>`,
    )}`;
}

/** The rounded end of a booth, quilted in flutes; it grows to the right. */
const booth = `
  <path d="M-230 0V-250Q-230 -330 -140 -330H30Q190 -330 210 -150V0Z" fill="down #7a1a18 #3b0a0e"/>
  ${draw(9, (index) => {
    const [foot, top] = [-222 + index * 48, -212 + index * 42];
    return `<path d="M${foot} -96L${top} ${index > 6 ? -250 + (index - 6) * 32 : -300}Q${top + 21}
      ${index > 6 ? -290 + (index - 6) * 40 : -338} ${top + 42}
      ${index > 6 ? -236 + (index - 6) * 40 : -300}L${foot + 48} -96Z" fill="across #4f1013 #d1483c@40 #8f2420@70
      #3b0a0e"/>`;
  })}
  <path d="M-240 -110H214Q240 -100 232 -52H-240Z" fill="down #e0604d #962a22@40 #5c1213"/>
  <path d="M-240 -52H228V0H-240Z" fill="down #3b0a0e #1d0508"/>
  <path d="M-240 -8H228" stroke="${brass}" stroke-width="7"/>`;

/**
 * The origin is the middle of the foot, and the shade lies between 104 and 196 above it.
 */
const lowLamp = `
  <path d="M-46 0Q0 -22 46 0Z" fill="${brass}"/><path d="M-5 -8V-120H5V-8Z" fill="#b5733f"/>
  <path d="M-84 -104Q-76 -190 0 -196Q76 -190 84 -104Z" fill="down #ffb65e #ffe9b8@65 #fff6df"/>
  <path d="M-84 -104H84" stroke="#c4703a" stroke-width="6"/>`;

/**
 * The origin is the centre of the paper globe. The ribs share its height and differ only in width,
 * which makes it look round; the last rib, at 62, lies on the outline. The list of widths needs
 * one entry for each rib drawn.
 */
const lantern = `<path d="M0 -220V-66" stroke="#1d0508" stroke-width="5"/>
  <ellipse rx="62" ry="66" fill="round #fff0c2 #ffab4f@45 #d4442c"/>
  ${draw(
    5,
    (index) => `<ellipse rx="${[4, 24, 42, 55, 62][index]}" ry="66" fill="none" stroke="#9b2419"
  stroke-opacity=".55" stroke-width="3"/>`,
  )}
  <rect x="-26" y="-74" width="52" height="14" rx="4" fill="${brass}"/>
  <rect x="-26" y="60" width="52" height="12" rx="4" fill="${brass}"/>
  <path d="M0 72V128" stroke="#e2503a" stroke-width="9"/>`;

const litLantern = (point: Point, scale: number): string =>
  `${place(lantern, point, { scale })}${shine(point, 230 * scale, '#ff9a4d', 0.55)}`;

function drawBooths({ name }: RoomView): string {
  // The light belongs in the shade, not at the foot, so it is raised by 130 times the scale: a
  // lamp at y 400 with a scale of 0.95 shines from 276.5.
  const lamp = (point: Point, scale: number): string =>
    `${place(lowLamp, point, { scale })}${shine([point[0], point[1] - 130 * scale], 300 * scale, '#ffb060', 0.6)}`;
  // Pairs are placed by hand as mirror images: their x values add up to 1600 on the desktop and to
  // 810 otherwise. Move both partners together. The lamps come after the booths and so stand in
  // front of them.
  return name === 'desktop'
    ? `${standing(booth, [190, 500], { scale: 0.95, foot: 260 })}
      ${standing(mirrored(booth), [1410, 500], { scale: 0.95, foot: 260 })}
      ${lamp([128, 400], 0.95)}${lamp([1472, 400], 0.95)}${litLantern([560, 48], 0.62)}${litLantern([1040, 48], 0.62)}`
    : `${standing(booth, [100, 560], { scale: 0.86, foot: 260 })}
      ${standing(mirrored(booth), [710, 560], { scale: 0.86, foot: 260 })}
      ${lamp([84, 470], 0.9)}${lamp([726, 470], 0.9)}${litLantern([180, 170], 0.7)}${litLantern([630, 170], 0.7)}`;
}

/**
 * 120 points joined by straight pieces; the Z draws the last piece back to the first point.
 */
const rimLine = (view: FeltView): string =>
  `<path d="M${alongRim(view, view.rail + 36, 120)
    .map(({ point }) => at(point))
    .join('L')}Z" fill="none"
    stroke="${brass}" stroke-opacity=".5" stroke-width="5"/>`;

export const cinnabarLoungeFelt: Felt = {
  name: 'cinnabar-lounge',
  cloth: ['#7d1f22', '#5a1418', '#340a0e'],
  rail: { tones: ['#8f2a26', '#5c1517', '#2a0709'], trim: brass, polish: 0.35 },
  // The line is drawn after the fans, so it runs over them where they touch.
  motif: (view) => `${drawMotif(view)}${rimLine(view)}`,
  ornament: buttons,
};

export const cinnabarLoungeRoom = furnishedRoom({
  name: 'cinnabar-lounge',
  night: '#1a0709',
  lamp: '#ff9a5a',
  surroundings: drawWall,
  things: drawBooths,
});
