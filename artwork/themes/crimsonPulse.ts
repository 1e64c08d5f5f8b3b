/*
 * Draws a dark felt with a woven sheen, a glowing heartbeat line around the table and a light tube
 * in the rail, all as SVG. The line follows points along the rim and is pushed off its course by a
 * short table of leaps. Both glows are made alike: a wide blurred stroke with narrower, brighter
 * ones over it.
 */
import { alongRim, rimShape, type Felt, type FeltView } from '../lib/felt';
import { blurred, gradient } from '../lib/light';
import { at, type Point } from '../lib/shapes';

const red = '#e82432';

/** One heartbeat: how far the line leaves its course at each of its steps. */
const beat = [4, 9, 5, 0, 0, -10, 48, 84, 26, -40, -18, 0, 0, 6, 14, 17, 10, 3];
/**
 * 15 flat steps, the 18 leaps of the beat, then 11 flat steps.
 */
const STEPS_PER_BEAT = 44;

/** A heartbeat that runs around the whole table, beside the rail. */
function pulse(view: FeltView, beats: number): string {
  // A whole number of beats makes the line end on a flat stretch and close on another one: 8 beats
  // are 352 steps.
  const steps = beats * STEPS_PER_BEAT;
  const line = alongRim(view, view.rail + 52, steps).map(({ point: [x, y], turn }, step): Point => {
    // Outside the table the lookup gives undefined, also for negative indexes, and counts as 0.
    // Step 22 reads entry 7, the peak of 84; step 10 would read entry -5 and stays flat.
    const leap = beat[(step % STEPS_PER_BEAT) - 15] ?? 0;
    // A quarter turn from the direction of the rim, in radians, so the leap goes straight across
    // the line.
    const inwards = ((turn + 90) * Math.PI) / 180;
    return [x + Math.cos(inwards) * leap, y + Math.sin(inwards) * leap];
  });
  return `M${line.map(at).join('L')}Z`;
}

/** The fibre shows as bands that lie across each other. */
function carbon({ width, height }: FeltView): string {
  const step = 72;
  const sheen = gradient(
    [0, 0],
    [step / 2, step / 2],
    [
      [0, '#ffffff', 0.05],
      [1, '#ffffff', 0.005],
    ],
  );
  // Two opposite quarters of each 72 square are tinted, one by the gradient and one evenly, which
  // gives the checked weave.
  return `${sheen.definition}<pattern id="carbon" width="${step}" height="${step}" patternUnits="userSpaceOnUse">
      <rect width="${step / 2}" height="${step / 2}" fill="${sheen.fill}"/>
      <rect x="${step / 2}" y="${step / 2}" width="${step / 2}" height="${step / 2}" fill="#fff" fill-opacity=".028"/>
    </pattern><rect width="${width}" height="${height}" fill="url(#carbon)"/>`;
}

export const crimsonPulseFelt: Felt = {
  name: 'crimson-pulse',
  cloth: ['#2a2226', '#17141a', '#0b090c'],
  rail: { tones: ['#2e2a2e', '#19171a', '#0f0d10'], trim: red, trimWidth: 7, polish: 0.5 },
  calm: 0.3,
  quality: 54,
  motif: (view) => {
    // The tag is left open on purpose: each use adds its own stroke and closes it.
    const line = `<path d="${pulse(view, 8)}" fill="none" stroke-linejoin="round"`;
    return `${carbon(view)}<g opacity=".85">${blurred(`${line} stroke="${red}" stroke-width="20"/>`, 16)}</g>
      ${line} stroke="${red}" stroke-width="8"/>${line} stroke="#ff9a94" stroke-width="2.5"/>`;
  },
  ornament: (view) => {
    const tube = (inset: number, color: string, width: number): string =>
      rimShape(view, inset, `fill="none" stroke="${color}" stroke-width="${width}"`);
    const lamp = view.rail * 0.52;
    // A dark groove of 18 lies under the bright core of 7, so 5.5 of it remains on each side
    // beneath the glow.
    return `${tube(lamp, '#070608', 18)}<g opacity=".9">${blurred(tube(lamp, red, 14), 12)}</g>
      ${tube(lamp, '#ff4a4f', 7)}`;
  },
};
