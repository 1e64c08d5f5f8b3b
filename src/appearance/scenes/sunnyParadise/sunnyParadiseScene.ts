/*
 * Builds an animated seaside town and returns the function that draws its frames. Everything
 * random is settled once from the seed of the viewport, and whatever stands still is painted once
 * into a backdrop. Each frame copies that backdrop and paints clouds, glints, taxi, palms and foam
 * over it. Clouds and taxi keep their positions between frames and advance by the delta, while
 * glints, palms and foam follow from the time alone.
 */
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { drawSprite } from '../pixelSprite';
import { renderSceneLayer } from '../renderSceneLayer';
import {
  fillRowGradient,
  fillSceneRect,
  isInDisc,
  plotScenePixel,
  wrapPositive,
  type Rgb,
  type SceneContext,
} from '../sceneDrawing';
import { sceneClearance, type Clearance } from '../sceneGeometry';
import { randomBetween, randomIntInclusive, seededSceneRandom, type SceneRandom } from '../sceneRandom';
import { drawPalm, plantPalms } from './palms';
import { parasolSprite } from './parasolSprite';
import { seasides, type Seaside } from './seaside';
import { taxiSprite } from './taxiSprite';
import { catchSun, drawBuilding, raiseTown, type Building } from './town';

/**
 * Five stops make four equal spans from the top row down to the street.
 */
const skyStops: readonly Rgb[] = [
  [86, 166, 214],
  [128, 194, 226],
  [174, 213, 226],
  [220, 214, 194],
  [242, 198, 150],
];
const SUN = '#ffd98a';

/** A seaside town in the sun: a taxi on the promenade, palms on the beach, foam at the water's edge. */
export const pixelParadiseScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'pixel-paradise',
  displayName: 'Sunny Paradise',
  create: (setup) => {
    const seaside = seasides[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    // One generator feeds all the makers below, so their order is part of the look: an extra or
    // moved draw changes everything made after it.
    const random = seededSceneRandom(seaside.seed);
    const buildings = raiseTown(setup.width, seaside, random);
    const glints = catchSun(buildings, seaside.street, clearance, random);
    const palms = plantPalms(setup.width, seaside, clearance, random);
    const clouds = makeClouds(setup, seaside, random);
    const foam = makeFoam(seaside, random);
    let taxiX = randomBetween(random, 0, setup.width);
    const backdrop = renderSceneLayer(setup, (context) => drawTown(context, setup, seaside, buildings, clearance));
    return {
      draw: ({ context, width, time, delta }) => {
        context.drawImage(backdrop, 0, 0);
        for (const cloud of clouds) {
          // The modulus leaves room for the cloud to pass out of sight before it returns. With a
          // width of 240 and a length of 10 it is 266; the cloud is past the right edge from 253
          // on and starts again just outside the left edge.
          cloud.x = wrapPositive(cloud.x + cloud.speed * delta, width + 2 * cloud.length + 6);
          drawCloud(context, cloud);
        }
        for (const { x, y, phase, rate } of glints) {
          if (Math.sin(time * rate + phase) >= 0.1) plotScenePixel(context, x, y, SUN);
        }
        // The sprite is 22 pixels wide and drawn 24 to the left of this position, so it is out of
        // sight both at 0 and just before the wrap at the width plus 26.
        taxiX = wrapPositive(taxiX + seaside.taxiSpeed * delta, width + 26);
        drawSprite(context, taxiSprite, Math.floor(taxiX) - 24, seaside.taxiRow);
        // Palms come after the taxi because they stand nearer, on the beach, and must cover it as
        // it passes.
        for (const palm of palms) drawPalm(context, palm, seaside.palmBase, time);
        foam.forEach((wave, row) => drawFoam(context, wave, row, seaside.water, width, time, clearance));
      },
    };
  },
};

/**
 * The position x marks the end just right of the cloud, not its left edge, and changes with each
 * frame.
 */
type Cloud = { x: number; row: number; length: number; speed: number };

function makeClouds({ width }: GameRoomBackgroundSceneSetup, seaside: Seaside, random: SceneRandom): Cloud[] {
  return Array.from({ length: seaside.clouds }, () => ({
    x: randomBetween(random, 0, width),
    row: randomIntInclusive(random, 4, Math.max(6, seaside.skyline - 4)),
    length: randomIntInclusive(random, ...seaside.cloudLength),
    speed: randomBetween(random, 1.4, 3.6),
  }));
}

function drawCloud(context: SceneContext, { x, row, length }: Cloud): void {
  // At x = 0 the whole cloud lies left of the canvas, which is what lets the wrap in the draw
  // function go unseen.
  const left = Math.floor(x) - length - 3;
  fillSceneRect(context, left + 1, row, length, 2, '#fbfdff');
  fillSceneRect(context, left, row + 2, length + 3, 2, '#fbfdff');
  fillSceneRect(context, left + 2, row - 1, Math.max(2, length - 3), 1, '#fbfdff');
  fillSceneRect(context, left, row + 4, length + 3, 1, '#d5e7f2');
}

type Wave = { phase: number; rate: number };

function makeFoam({ foamRows }: Seaside, random: SceneRandom): Wave[] {
  return Array.from({ length: foamRows }, () => ({
    phase: randomBetween(random, 0, 2 * Math.PI),
    rate: randomBetween(random, 0.5, 1.1),
  }));
}

/** Dashes that run along the water line, and thinner ones on the sand above it. */
function drawFoam(
  context: SceneContext,
  { phase, rate }: Wave,
  row: number,
  water: number,
  canvasWidth: number,
  time: number,
  clearance: Clearance,
): void {
  // Rows further up the sand have longer periods, 9, 12, 15 and so on for half of one, so their
  // dashes do not line up.
  const halfPeriod = 9 + 3 * row;
  const length = Math.round(halfPeriod * (0.45 + 0.4 * Math.sin(time * rate + phase)));
  // In row 0 the length can round to 0, as 9 * 0.05 does. The rectangle helper would still paint
  // one pixel, so the row is left out here.
  if (length === 0) return;
  const start = Math.floor(time * (5 + row)) % (2 * halfPeriod);
  // Starting a whole period to the left keeps the left edge filled while the dashes move right.
  for (let x = start - 2 * halfPeriod; x < canvasWidth; x += 2 * halfPeriod) {
    if (clearance(x + length / 2, water - row) < 0.4) continue;
    fillSceneRect(context, x, water - row, length, 1, row === 0 ? '#f4feff' : '#a9e6ec');
  }
}

function drawTown(
  context: SceneContext,
  setup: GameRoomBackgroundSceneSetup,
  seaside: Seaside,
  buildings: readonly Building[],
  clearance: Clearance,
): void {
  // The layers go from back to front: the sky ends at the street row, the houses stand on it, and
  // the promenade paints its posts over their lowest row.
  fillRowGradient(context, setup.width, 0, seaside.street, skyStops);
  drawSun(context, seaside);
  for (const building of buildings) drawBuilding(context, building, seaside.street, clearance);
  drawPromenade(context, setup.width, seaside);
  drawBeach(context, setup, seaside, clearance);
}

function drawSun(context: SceneContext, { sun: { x, y, radius } }: Seaside): void {
  for (let dy = -radius; dy <= radius; dy++) {
    for (let dx = -radius; dx <= radius; dx++) {
      if (!isInDisc(dx, dy, radius)) continue;
      // Pixels toward the upper left get the lighter colour, so that the disc looks lit from
      // there.
      plotScenePixel(context, x + dx, y + dy, dx + dy < -2 ? '#fff4d0' : SUN);
    }
  }
}

function drawPromenade(context: SceneContext, width: number, { street, sand }: Seaside): void {
  fillSceneRect(context, 0, street, width, sand - street, '#cdb99d');
  for (let x = 4; x < width; x += 12) fillSceneRect(context, x, (street + sand) / 2, 6, 1, '#ddcbb0');
  fillSceneRect(context, 0, street, width, 1, '#efe4cf');
  fillSceneRect(context, 0, sand - 1, width, 1, '#a8927a');
  for (let x = 2; x < width; x += 6) plotScenePixel(context, x, street - 1, '#efe4cf');
}

function drawBeach(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  { sand, water, parasols }: Seaside,
  clearance: Clearance,
): void {
  fillSceneRect(context, 0, sand, width, water - sand, '#ddc394');
  fillSceneRect(context, 0, sand, width, 2, '#efdcb0');
  // A step of 3 flips between odd and even rows, which shifts every second row of dots by half
  // their spacing.
  for (let row = sand + 3; row < water; row += 3) {
    for (let x = row % 2 === 0 ? 0 : 3; x < width; x += 6) {
      if (clearance(x, row) >= 0.6) plotScenePixel(context, x, row, '#c4a878');
    }
  }
  for (const x of parasols) drawSprite(context, parasolSprite, x, sand + 1);
  // The darker strip takes about 45% of the water but at least 2 rows: 5 rows of water give 2, and
  // 10 give 5.
  const deepRows = Math.max(2, Math.round(0.45 * (height - water)));
  fillSceneRect(context, 0, water, width, height - water, '#2fb6c4');
  fillSceneRect(context, 0, height - deepRows, width, deepRows, '#1b93a6');
}
