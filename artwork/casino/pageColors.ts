import { atLightness, lightnessOf } from '../lib/color';
import type { Look } from './looks';

/** What the page on which a game is played takes from its look. The game's slug is the page's class. */
export function drawPageColors([slug, [, ground, , , accent]]: [slug: string, look: Look]): string {
  const colors = {
    centre: atLightness(ground, Math.min(0.46, lightnessOf(ground) + 0.06)),
    edge: atLightness(ground, 0.17),
    accent: atLightness(accent, Math.max(0.78, lightnessOf(accent))),
    gilt: atLightness(accent, 0.5),
  };
  return `.${slug}{${Object.entries(colors)
    .map(([name, color]) => `--${name}:${color}`)
    .join(';')}}\n`;
}
