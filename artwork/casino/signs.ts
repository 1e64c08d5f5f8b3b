import { atLightness, lightnessOf } from '../lib/color';
import type { Colors, Look, MakerLook } from './looks';
import { paint } from './paint';

const SIGN_COLORS: Colors = ['#2b2d36', '#e5134d', '#c9a24b', '#f0c75a'];

export const drawCategorySign = (emblem: string): string => drawSign(emblem, SIGN_COLORS);

export function drawMakerSign({ color, emblem }: MakerLook): string {
  const light = atLightness(color, Math.min(0.94, lightnessOf(color) + 0.24), 0.8);
  return drawSign(emblem, [color, light, '#ffffff', light]);
}

/** Round, and as small as a letter or as large as a thumb. */
function drawSign(emblem: string, colors: Colors): string {
  const content = `<circle cx="100" cy="100" r="100" fill="url(#ground)"/>
    <g transform="translate(32 32) scale(.68)">${emblem}</g>`;
  return paint({ width: 64, height: 64 }, colors, content, { width: 200, height: 200 });
}

/** A small upright card without a name, for the links that lead from a table into the casino. */
export function drawTile([emblem, ...colors]: Look): string {
  const content = `<rect width="240" height="220" rx="28" fill="url(#ground)"/>
    <circle cx="120" cy="110" r="120" fill="url(#glow)"/><g transform="translate(20 10)">${emblem}</g>`;
  return paint({ width: 82, height: 75 }, colors, content, { width: 240, height: 220 });
}
