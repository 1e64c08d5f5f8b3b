import type { CSSProperties } from 'react';
import type { AppearanceMotion } from '../styledLayers';

type Percent = number;

interface Glow {
  /** Its centre. */
  at: readonly [x: Percent, y: Percent];
  /** From the centre outwards; the last colour fades to nothing. */
  colors: readonly string[];
  fadesOutAt: Percent;
}

/** An ellipse of light. */
export function glow({ at: [x, y], colors, fadesOutAt }: Glow): string {
  return `radial-gradient(ellipse at ${x}% ${y}%, ${colors.join(', ')}, transparent ${fadesOutAt}%)`;
}

interface Drift {
  /** Keyframes of `overlayEffects.css`. */
  keyframes: string;
  seconds: number;
  /** How far into its cycle it begins, so that the layers of an effect move out of step. */
  startedSecondsAgo?: number;
}

/** Lets a layer sway for as long as it is seen. */
export function drift(
  motion: AppearanceMotion,
  { keyframes, seconds, startedSecondsAgo = 0 }: Drift,
): Pick<CSSProperties, 'animation' | 'willChange'> {
  if (motion === 'reduced') return {};
  return {
    animation: `poker-table-overlay-${keyframes} ${seconds}s ease-in-out ${-startedSecondsAgo}s infinite alternate`,
    willChange: 'opacity, transform',
  };
}
