import { CheckedPresets } from './CheckedPresets';

/** One of the ways in which the three cards of the flop come to the board; `boardCards.css` holds the motion. */
export interface FlopRevealAnimation {
  readonly name: string;
  readonly displayName: string;
  /** A background by which a menu shows it. */
  readonly swatch: string;
  readonly className: string;
}

const DEFAULT_NAME = 'classic';
const NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*$/;
const CLASS_NAME = /^vlm-flop-reveal-[a-z0-9]+(?:-[a-z0-9]+)*$/;

/** In the order of the menu. */
export const flopRevealAnimationCatalog: readonly FlopRevealAnimation[] = Object.freeze([
  buildAnimation('classic', 'Classic Deal', '#3d4658', '#d7dde8'),
  buildAnimation('fan', 'Fan Out', '#6e3a8d', '#df8bd4'),
  buildAnimation('sweep', 'Dealer Sweep', '#176a62', '#73dec5'),
  buildAnimation('cascade', 'Cascade', '#245c94', '#91d7ff'),
  buildAnimation('snap', 'Quick Snap', '#9a3c20', '#ffc05c'),
]);

export class FlopRevealAnimationRegistry extends CheckedPresets<FlopRevealAnimation> {
  constructor(animations: readonly FlopRevealAnimation[]) {
    super(animations, { kind: 'flop reveal animation', defaultName: DEFAULT_NAME, validate: validateAnimation });
  }

  /** The animation of that name, else the classic one. */
  resolve(name: string): { animation: FlopRevealAnimation; didFallback: boolean } {
    const { preset: animation, didFallback } = this.find(name);
    return { animation, didFallback };
  }
}

export const defaultFlopRevealAnimationRegistry = new FlopRevealAnimationRegistry(flopRevealAnimationCatalog);

function validateAnimation({ name, displayName, swatch, className }: FlopRevealAnimation): void {
  if (!NAME.test(name)) throw new Error(`Invalid flop reveal animation name: ${name}`);
  if (!displayName.trim() || !swatch.trim()) throw new Error(`Flop reveal animation '${name}' is incomplete`);
  if (!CLASS_NAME.test(className)) throw new Error(`Flop reveal animation '${name}' has an invalid class`);
}

function buildAnimation(name: string, displayName: string, from: string, to: string): FlopRevealAnimation {
  const swatch = `linear-gradient(135deg, ${from}, ${to})`;
  return Object.freeze({ name, displayName, swatch, className: `vlm-flop-reveal-${name}` });
}
