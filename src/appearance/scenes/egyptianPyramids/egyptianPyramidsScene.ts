/*
 * Builds the scene for one viewport and returns the function that draws its frames. Setup scatters
 * stars and grains from one seeded generator and renders the still desert into a layer. A frame
 * copies that layer, then adds stars, flames and grains on top. Stars and flames follow from the
 * time alone, while grains are moved in place by delta and so carry state from frame to frame.
 */
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { renderSceneLayer } from '../renderSceneLayer';
import { plotScenePixel, wrapPositive, type SceneContext } from '../sceneDrawing';
import { sceneClearance } from '../sceneGeometry';
import { randomBetween, seededSceneRandom, type SceneRandom } from '../sceneRandom';
import { drawDesert } from './drawDesert';
import { extentOf, landscapes, type Landscape, type Torch } from './landscapes';

type Star = { x: number; y: number; phase: number; speed: number };
type SandGrain = { x: number; y: number; speed: number; drift: number; shade: string };

/** Sand flies this high over the horizon, and never into the sky. */
const FLYING_HEIGHT = 6;

/** A desert at dusk, lit from the left, with wind in the sand. */
export const egyptianPyramidsScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'egyptian-pyramids',
  displayName: 'Egyptian Pyramids',
  create: (setup) => {
    const landscape = landscapes[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    const sandTop = landscape.horizon - FLYING_HEIGHT;
    const random = seededSceneRandom(landscape.seed);
    // Stars are painted over the backdrop, so one in front of a pyramid has to go. Filtering after
    // the scatter takes no random numbers, so a change to the pyramids leaves the grains where
    // they were.
    const stars = scatterStars(setup, landscape, random).filter((star) => !isBehindPyramid(star, landscape));
    // Shares the generator with the stars, so swapping the two calls or changing how many numbers
    // the stars take would move the grains.
    const grains = scatterGrains(setup, landscape, random);
    const backdrop = renderSceneLayer(setup, (context) => drawDesert(context, setup, landscape));
    return {
      draw: ({ context, width, height, time, delta }) => {
        // Has to come first, as it covers the stars, flames and grains of the last frame.
        context.drawImage(backdrop, 0, 0);
        for (const star of stars) drawStar(context, star, time);
        for (const torch of landscape.torches) drawFlame(context, torch, time);
        for (const grain of grains) {
          // The 4 extra columns let a grain leave the right edge before it comes back on the left.
          grain.x = wrapPositive(grain.x + grain.speed * delta, width + 4);
          // Wraps within the band from sandTop to the bottom. On desktop sandTop is 71, so a grain
          // rising to 70.9 comes back near the bottom edge.
          grain.y = sandTop + wrapPositive(grain.y + grain.drift * delta - sandTop, height - sandTop);
          // A hidden grain keeps moving and shows again once it is clear.
          if (clearance(grain.x, grain.y) >= 0.5) plotScenePixel(context, grain.x, grain.y, grain.shade);
        }
      },
    };
  },
};

const MIN_STAR_CLEARANCE = 0.6;

/** A star that falls behind the table gets two more tries. */
function scatterStars(
  { viewport, width }: GameRoomBackgroundSceneSetup,
  { horizon, starCandidates }: Landscape,
  random: SceneRandom,
): Star[] {
  const clearance = sceneClearance(viewport);
  const stars: Star[] = [];
  for (let candidate = 0; candidate < starCandidates; candidate++) {
    for (let attempt = 0; attempt < 3; attempt++) {
      const x = randomBetween(random, 1, width - 2);
      const y = randomBetween(random, 1, horizon - 12);
      // A rejected try uses two random numbers, an accepted one four. After three rejections the
      // candidate is dropped, so starCandidates is an upper limit.
      if (clearance(x, y) <= MIN_STAR_CLEARANCE) continue;
      const phase = randomBetween(random, 0, 2 * Math.PI);
      stars.push({ x, y, phase, speed: randomBetween(random, 0.35, 1.1) });
      break;
    }
  }
  return stars;
}

function isBehindPyramid({ x, y }: Star, { pyramids }: Landscape): boolean {
  // For the pyramid with baseX 22 and baseY 80, a star at y 60.5 falls in row 19, where the extent
  // is 15, so x from 7 to 37 is hidden.
  return pyramids.some((pyramid) => Math.abs(x - pyramid.baseX) <= extentOf(pyramid, Math.floor(pyramid.baseY - y)));
}

function scatterGrains(
  { width, height }: GameRoomBackgroundSceneSetup,
  { horizon, grains }: Landscape,
  random: SceneRandom,
): SandGrain[] {
  return Array.from({ length: grains }, () => ({
    x: randomBetween(random, 0, width),
    y: randomBetween(random, horizon - FLYING_HEIGHT, height),
    speed: randomBetween(random, 2.5, 8),
    drift: randomBetween(random, -0.5, 0.5),
    shade: random() > 0.55 ? '#e2b578' : '#c08a53',
  }));
}

function drawStar(context: SceneContext, { x, y, phase, speed }: Star, time: number): void {
  // The sine reaches 0.55 for a little under a third of its cycle; the rest of the time the star
  // is dark.
  const light = Math.sin(time * speed + phase);
  if (light >= 0.55) plotScenePixel(context, x, y, light > 0.9 ? '#fff6dc' : '#cfc0a4');
}

function drawFlame(context: SceneContext, { x, y, phase }: Torch, time: number): void {
  // Two sines of different pace keep the flicker from looking regular. At time 0, phase 0.4 gives
  // about 1.02, so the middle pixel shows but the tip does not.
  const flicker = Math.sin(6.5 * time + phase) + Math.sin(2.7 * time + 1.7 * phase);
  plotScenePixel(context, x, y, '#f08840');
  if (flicker > -0.2) plotScenePixel(context, x, y - 1, '#ffdd93');
  if (flicker > 1.1) plotScenePixel(context, x, y - 2, '#f08840');
}
