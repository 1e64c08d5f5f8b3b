// Draws the prizes of a tournament: node scripts/run.mjs artwork/trophies.ts
import { toPng } from './lib/raster';
import { drawing, reportPictures, short, writePicture } from './lib/svg';
import { darkFoot, goldGradient, laurelWreath, trophyCup } from './lib/trophy';

/**
 * Fades to the same colour at no opacity, so that no other tint shows on the way out. What is
 * given as place goes into the tag as it is; without it the gradient keeps its default centre and
 * radius.
 */
const glow = (id: string, color: string, strength: number, place = '') =>
  `<radialGradient id="${id}" ${place}><stop stop-color="${color}" stop-opacity="${strength}"/>
    <stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;

const winnerGraphic = drawing(
  200,
  110,
  laurelWreath({ centerX: 100, centerY: 22, radius: 74, leaves: 9, leafSize: 0.72, sweep: 80 }),
);

const prizeGraphic = drawing(200, 220, `${goldGradient('g')}${darkFoot}${trophyCup}`);

/**
 * The glow lies lowest, then the wreath, then the cup. Scaled by 1.65, a box of 200 by 220 becomes
 * 330 by 363: from 285 on, its middle is at 450 like that of the wreath, and it ends at 375 of
 * 390.
 */
const finalTableTrophy = drawing(
  900,
  390,
  `${goldGradient('g')}${darkFoot}
  ${glow('h', '#ffd98a', 0.55)}
  <ellipse cx="450" cy="190" rx="430" ry="185" fill="url(#h)"/>
  ${laurelWreath({ centerX: 450, centerY: 130, radius: 208, leaves: 10, leafSize: 1.75, sweep: 92 })}
  <g transform="translate(285 12)scale(1.65)">${trophyCup}</g>`,
);

type Scrap = { x: number; y: number; turn: number; color: string };

/** Golden and red paper that falls over the band, denser towards its ends than behind the names. */
function confetti(count: number, width: number, height: number): string {
  const colors = ['#e9bd62', '#ef1552', '#fff0c4', '#b97f2b'];
  // Multiples of these fractions, wrapped at the edges, spread the scraps evenly without chance,
  // so each run draws the same picture. In a band of 1200 by 280, index 1 lies at 741.6 and 211.4,
  // index 2 at 283.3 and 142.7.
  const scraps: Scrap[] = Array.from({ length: count }, (_, index) => ({
    x: (index * 0.618034 * width) % width,
    y: (index * 0.754878 * height) % height,
    turn: (index * 47) % 180,
    color: colors[index % colors.length] ?? '#e9bd62',
  }));
  return scraps
    .map(({ x, y, turn, color }) => {
      // From 0.15 in the middle to 0.6 at either end. At x 741.6 of 1200 it is about 0.26.
      const strength = 0.15 + 0.45 * Math.abs(x / width - 0.5) * 2;
      // Moved first and turned second, a scrap turns about its own corner. The other way round it
      // would swing about the corner of the picture.
      return `<rect width="13" height="6" rx="1" fill="${color}" opacity="${short(strength, 2)}"
        transform="translate(${short(x)} ${short(y)})rotate(${turn})"/>`;
    })
    .join('');
}

/**
 * Gives path data for one single path, so rays don't add up their opacity where they meet.
 */
const lightRays = (centerX: number, reach: number) =>
  Array.from({ length: 11 }, (_, index) => {
    const from = -75 + index * 15;
    // Degrees count from straight down, hence the sine for x and the cosine for y. With a centre
    // of 600 and a reach of 900, 0 degrees leads to 600 and 840.
    const pointAt = (degrees: number) => {
      const radians = (degrees * Math.PI) / 180;
      return `${short(centerX + Math.sin(radians) * reach)} ${short(Math.cos(radians) * reach - 60)}`;
    };
    // A ray is 6.4 degrees wide, which leaves 8.6 dark ones before the next.
    return `M${centerX} -60L${pointAt(from - 3.2)}L${pointAt(from + 3.2)}Z`;
  }).join('');

/**
 * The glow is painted over the rays and under the confetti. Its centre is on the upper edge, and
 * its radius of .42 counts in parts of the band: 504 to the sides, but only 118 down.
 */
const winnerBackground = drawing(
  1200,
  280,
  `<linearGradient id="n" x2="0" y2="1">
    <stop stop-color="#4a1024"/><stop offset="1" stop-color="#16131a"/></linearGradient>
  ${glow('h', '#ffcf7d', 0.5, 'cy="0" r=".42"')}
  <rect width="1200" height="280" fill="url(#n)"/>
  <path fill="#ffd98a" fill-opacity=".06" d="${lightRays(600, 900)}"/>
  <rect width="1200" height="280" fill="url(#h)"/>
  ${confetti(64, 1200, 280)}`,
);

reportPictures([
  writePicture('table/winner-graphic.svg', winnerGraphic),
  writePicture('table/winner-graphic-alt.svg', prizeGraphic),
  writePicture('table/winner-background.png', toPng(winnerBackground, 1200)),
  writePicture('table/table-trophy.png', toPng(finalTableTrophy, 760)),
]);
