// Draws the commentator of the hand replay: node scripts/run.mjs artwork/parrot.ts
import { toPng } from './lib/raster';
import { drawing, reportPictures, writePicture } from './lib/svg';
import { ink, shape } from './portraits/parts';

/** How many dots the picture of one beak measures. The client shows each as four pixels. */
const WIDTH = 38;
const HEIGHT = 39;

const red = '#e5134d';
const lightRed = '#ff4d77';
const darkRed = '#a90c3a';
const horn = '#ffd35c';
const lightHorn = '#fff0b0';

/** Everything that a dark outline runs around. Drawn on a grid of dots, and each shape falls on whole ones. */
const body = 'M14 39V33Q12 28 13 24L31 22Q36 29 36 39Z';
const head = 'M11 17Q10 5 21 4Q33 4 34 17Q34 26 25 28Q13 29 11 17Z';
const crest = 'M18 6Q19 1 27 1L25 4Q31 2 35 5L31 7Q35 9 36 14L30 13Z';
const upperBeak = 'M14 11Q5 10 3 17Q2 21 4 24Q6 20 14 20Z';
const lowerBeak = { closed: 'M14 19H7Q7 24 13 24Z', open: 'M15 22L7 27Q9 32 16 29Z' };
const mouth = 'M14 18L6 20L8 28L15 26Z';
const tongue = 'M9 23H14V25H9Z';

const outlined = (paths: readonly string[]): string =>
  `<path fill="${ink}" stroke="${ink}" stroke-width="2" stroke-linejoin="round" d="${paths.join('')}"/>`;

const plumage = `${shape(darkRed, crest)}${shape(red, body)}
  ${shape('#1d9bd8', 'M25 28Q33 25 35 39H25Q22 33 25 28Z')}${shape('#ffc93a', 'M26 28Q32 26 33 32H25Q24 30 26 28Z')}
  ${shape('#0f6fae', 'M27 39V36H36V39Z')}
  ${shape(red, head)}${shape(lightRed, 'M16 7Q20 4 26 6V8Q20 7 15 11Z')}${shape(darkRed, 'M33 15Q34 25 25 28H20Q30 25 31 14Z')}`;

const face = `${shape('#fff6ee', 'M13 12Q15 9 20 9Q25 11 24 17Q22 22 15 21Q12 18 13 12Z')}
  ${shape(ink, 'M17 12H21V17H17Z')}${shape('#fff', 'M17 12H19V14H17Z')}`;

const tie = `${shape('#20242f', 'M12 29L18 31.5L24 29V36L18 33.5L12 36Z')}${shape('#4b5268', 'M17 31H20V34H17Z')}`;

function drawParrot(beak: 'closed' | 'open'): string {
  const openMouth = beak === 'open' ? shape('#7d0a2c', mouth) + shape('#ff7f9c', tongue) : '';
  return `${outlined([crest, body, head, upperBeak, lowerBeak[beak]])}${plumage}${tie}${face}${openMouth}
    ${shape('#d99a1e', lowerBeak[beak])}${shape(horn, upperBeak)}${shape(lightHorn, 'M13 12Q7 12 5 16H8Q9 14 13 14Z')}`;
}

const sheet = drawing(
  2 * WIDTH,
  HEIGHT,
  `<g shape-rendering="crispEdges">${drawParrot('closed')}<g transform="translate(${WIDTH} 0)">${drawParrot('open')}</g></g>`,
);

reportPictures([writePicture('hand-replay/parrot-commentator.png', toPng(sheet, 2 * WIDTH))]);
