/*
 * Builds chips and coins as scene text, each lying flat with its middle at 0, and stacks them. A
 * chip is a disc with a painted skin, while a coin is all gold and gets its emblem from geometry.
 * Both go through the same pile, which relies on that middle and on the height constant the thing
 * was built with.
 */
import { emblem } from '../../lib/emblem';
import { draw, repeat } from '../../lib/shapes';
import { drawing } from '../../lib/svg';
import { skin, vector } from '../studio';
import { emblemOutlines } from './emblem';
import { cutOut, disc, gold, lacquer } from './shapes';
import type { Outline } from './shapes';

const CHIP_HEIGHT = 0.24;

interface ChipColors {
  face: string;
  mark: string;
  inlay: string;
  sign: string;
  gem: string;
}

const chipColors = {
  crimson: { face: '#e01048', mark: '#fff6f2', inlay: '#fdf6f2', sign: '#d50f44', gem: '#e0a53a' },
  night: { face: '#23242f', mark: '#e9bd62', inlay: '#2c2d3a', sign: '#f0c873', gem: '#ff4d78' },
  ivory: { face: '#f3ebe0', mark: '#d50f44', inlay: '#d50f44', sign: '#fff6f2', gem: '#ffd27a' },
} satisfies Record<string, ChipColors>;

/**
 * `satisfies` checks the colours without widening the keys, so this is the union of the three
 * names and a misspelt kind fails to compile.
 */
type ChipKind = keyof typeof chipColors;

function drawChipFace({ face, mark, inlay, sign, gem }: ChipColors): string {
  // The wedges start at the middle and run past the picture's border; the circle of radius 72
  // painted over them leaves only blocks at the edge. The thin ticks between them lie outside that
  // circle.
  const marks = draw(
    6,
    (index) => `<path transform="rotate(${index * 60} 100 100)" fill="${mark}" d="M100 100L82 -20H118Z"/>
      <path transform="rotate(${index * 60 + 30} 100 100)" fill="${mark}" d="M98 9H102V21H98Z"/>`,
  );
  return drawing(
    200,
    200,
    `<rect width="200" height="200" fill="${face}"/>${marks}<circle cx="100" cy="100" r="72" fill="${face}"/>
    <circle cx="100" cy="100" r="64" fill="none" stroke="${mark}" stroke-width="2.5"/>
    <circle cx="100" cy="100" r="58" fill="${inlay}"/>
    <g transform="translate(64 62)scale(.72)"><path fill="${sign}" d="${emblem.letter}"/>
      <path fill="${gem}" d="${emblem.gem}"/></g>`,
  );
}

/** A chip of the room, flat, radius 1. */
export function chip(kind: ChipKind): string {
  const picture = skin(`chip-${kind}`, drawChipFace(chipColors[kind]), 800);
  // The picture's 200 units span the diameter of 2, so its radius 69 is 0.69 here. The torus cuts
  // a shallow groove there, between the painted ring at 64 and the edge of the face at 72.
  return `difference{${disc(CHIP_HEIGHT, 0.05)}
      torus{.69,.02 translate ${CHIP_HEIGHT / 2 + 0.006}*y}
      pigment{image_map{png "${picture}" interpolate 2} translate <-.5,-.5,0> rotate 90*x scale 2}
      ${lacquer}}`;
}

const COIN_HEIGHT = 0.18;

/** A gold coin with the room's emblem, flat, radius 1. */
export function coin(): string {
  // The floor lies at 0.055, 0.035 below the rim's top at 0.09. The emblem starts at 0.045, inside
  // the metal, so that no gap opens under it, and ends at 0.095, just above the rim.
  const ground = COIN_HEIGHT / 2 - 0.035;
  const raised = (outline: Outline) => cutOut(outline, ground - 0.01, ground + 0.04);
  return `union{difference{${disc(COIN_HEIGHT, 0.045)} cylinder{${ground}*y,1*y,.86}}
    ${raised(emblemOutlines.letter)} ${raised(emblemOutlines.gem)} ${gold}}`;
}

/** Things of one height on each other, none quite above the one below. */
function pile(things: readonly string[], height: number): string {
  const layers = things.map((thing, index) => {
    // The half step puts the lowest thing's underside on 0: with a height of 0.24 the middles lie
    // at 0.12, 0.36, 0.6. The sines give a drift of at most 0.04 each way that looks irregular but
    // is the same in every render.
    const drift = [Math.sin(index * 2.4) * 0.04, height * (index + 0.5), Math.cos(index * 3.7) * 0.04] as const;
    return `object{${thing} rotate ${index * 67}*y translate ${vector(drift)}}`;
  });
  return `union{${layers.join('')}}`;
}

/**
 * The first kind lies at the bottom.
 */
export const chips = (...kinds: readonly ChipKind[]): string => pile(kinds.map(chip), CHIP_HEIGHT);

export const coins = (count: number): string => pile(repeat(count, coin), COIN_HEIGHT);
