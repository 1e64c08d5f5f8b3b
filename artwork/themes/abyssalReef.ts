/*
 * Draws an undersea table felt as SVG text: coral and weeds at the ends, a net of light, passing
 * fish, and pearls on the rail. The felt object at the bottom supplies colors plus two callbacks,
 * and these receive the view and choose sizes from it. Lengths in the reef follow a single reach,
 * while its roots keep fixed heights. Each random drawing starts its own generator from a fixed
 * seed, so adding a random call to one drawing leaves the others alone but reshuffles what follows
 * within it.
 */
import { alongRim, atEnds, type Felt, type FeltView } from '../lib/felt';
import { grow } from '../lib/growth';
import { blurred, glow, gradient, relief } from '../lib/light';
import { around, draw, place, softShape, tapered, type Point } from '../lib/shapes';
import { short } from '../lib/svg';
import { seededRandom } from '../sounds/signal';

const coral = '#ef715f';

/** A coral with round arms, and light in the tips. */
function coralTree(
  seed: string,
  from: Point,
  heading: number,
  length: number,
  tone: readonly [string, string],
): string {
  // The four corals pass different seeds; two with the same seed would branch alike.
  const random = seededRandom(seed);
  const limbs = grow({
    from,
    heading,
    length,
    width: length * 0.1,
    bend: 13,
    spread: 34,
    forks: 0.8,
    orders: 2,
    joints: 6,
    random,
  });
  // A limb's first width alone sets its size: a foot of 40 tapers to 24.8, and its tip circle gets
  // radius 16.8.
  const arms = limbs.map(({ points, widths: [foot] }) => tapered(points, foot, foot * 0.62)).join('');
  const tips = limbs
    .map(({ points, widths: [foot] }) => {
      // Needs at least one point in each limb; an empty list would throw here.
      const [x, y] = points.at(-1)!;
      return `<circle cx="${short(x)}" cy="${short(y)}" r="${short(foot * 0.42)}"/>`;
    })
    .join('');
  const [deep, bright] = tone;
  // Headings are degrees with y pointing down, so -90 is straight up. The gradient follows the
  // straight heading, not the bent limbs: a length of 370 at -86 ends about 26 to the right and
  // 369 above the root.
  const angle = (heading * Math.PI) / 180;
  const glowing = gradient(
    from,
    [from[0] + Math.cos(angle) * length, from[1] + Math.sin(angle) * length],
    [
      [0, deep],
      [1, bright],
    ],
  );
  return `${glowing.definition}${relief(
    `<g fill="${glowing.fill}" stroke="${glowing.fill}" stroke-width="5" stroke-linejoin="round">
    <path d="${arms}"/>${tips}</g>`,
    { edge: 3.5, height: 0.8 },
  )}`;
}

/** Sea fans and weeds sway behind the corals. */
const weeds = (reach: number): string => {
  // Blades stand evenly from -0.85 to 0.85 of the reach and shrink towards both sides. The sway is
  // multiplied by the step, so the root stays fixed at step 0 and the tip moves by up to 20.
  const random = seededRandom('weeds');
  return `<g fill="#167a80" opacity=".6">${draw(16, (index) => {
    const x = (index / 15 - 0.5) * reach * 1.7;
    const height = reach * (0.35 + random() * 0.45) * (1 - Math.abs(index / 15 - 0.5) * 0.6);
    const sway = random() * 6;
    const blade = Array.from({ length: 9 }, (_point, step): Point => [
      x + Math.sin(step * 0.9 + sway) * 5 * (step / 2),
      40 - (height * step) / 8,
    ]);
    return `<path d="${tapered(blade, 22, 3)}"/>`;
  })}</g>`;
};

/**
 * Later corals cover earlier ones, so the short one in the middle comes last. The outer two lean
 * inwards, at -76 on the left and -108 on the right.
 */
const reef = (reach: number): string =>
  `${glow([0, 0], reach * 1.2, reach, { color: '#11808c', opacity: 0.6 })}${weeds(reach)}
  ${coralTree('violet', [reach * 0.1, 30], -86, reach * 0.74, ['#3a2a5c', '#8a6ac0'])}
  ${coralTree('fire', [-reach * 0.42, 20], -76, reach * 0.82, ['#7d2b35', coral])}
  ${coralTree('rose', [reach * 0.56, -10], -108, reach * 0.66, ['#6d2448', '#d05c8a'])}
  ${coralTree('sun', [reach * 0.02, 40], -93, reach * 0.42, ['#7a4a1e', '#dc9a4c'])}`;

/** The net of light that the waves throw down; it drowns before it reaches the ground. */
function caustics({ width, height }: FeltView): string {
  const random = seededRandom('caustics');
  // All loops go into one path, so crossings get no brighter under the shared blur and opacity.
  const lines = draw(26, () => {
    const center: Point = [random() * width, random() * height * 0.42];
    const size = 60 + random() * 90;
    return softShape(
      Array.from({ length: 7 }, (_corner, index) => around(center, index / 7, size * (0.65 + random() * 0.6), 0.6)),
    );
  });
  return `<g opacity=".13">${blurred(`<path d="${lines}" fill="none" stroke="#9ffff0" stroke-width="9"/>`, 4)}</g>`;
}

/** A shoal passes by. */
function shoal([x, y]: Point, direction: number): string {
  // Adding two random numbers gathers the fish near the center, at most 190 aside and 62 up or
  // down. The drawn fish has its nose at the left, so direction 1 swims left and -1 mirrors it;
  // the formation itself is not mirrored.
  const random = seededRandom('shoal');
  const fish = 'M-17 0Q-4 -9 12 0L21 -7V7L12 0Q-4 9 -17 0Z';
  return `<g fill="#6fe6de" opacity=".34">${draw(13, () => {
    const spot: Point = [x + (random() + random() - 1) * 190, y + (random() + random() - 1) * 62];
    return `<path d="${fish}" transform="translate(${short(spot[0])} ${short(spot[1])}) scale(${short(direction * (0.7 + random() * 0.5), 2)} .9)"/>`;
  })}</g>`;
}

export const abyssalReefFelt: Felt = {
  name: 'abyssal-reef',
  cloth: ['#0a4a5c', '#05293a', '#021420'],
  rail: { tones: ['#2f5560', '#193842', '#0b2029'], trim: coral, trimWidth: 8, polish: 0.6 },
  calm: 0.6,
  quality: 56,
  motif: (view) => {
    const { width, height } = view;
    const wide = view.name === 'desktop';
    const fish = wide
      ? shoal([width * 0.36, height * 0.8], 1) + shoal([width * 0.67, height * 0.17], -1)
      : shoal([width * 0.5, height * 0.64], 1);
    return caustics(view) + atEnds(view, reef(wide ? 500 : 430)) + fish;
  },
  ornament: (view) => {
    // Each fourth pearl is large. Both counts divide by four, so the rhythm also holds where the
    // rim closes.
    const pearls = alongRim(view, view.rail * 0.5, view.name === 'desktop' ? 44 : 36).map(({ point }, index) =>
      place(`<circle r="${index % 4 ? 5 : 11}"/>`, point),
    );
    return relief(`<g fill="#c6e9e4">${pearls.join('')}</g>`, { edge: 3, polish: 0.6 });
  },
};
