/*
 * Builds portraits by joining strings of SVG markup. The small helpers return fragments that a
 * caller concatenates into a drawing, and drawPortrait lays that drawing over a radial gradient.
 * SVG paints in document order, so a later fragment covers an earlier one. The closing scale of
 * .88 and shift of 8 put y 104.5 at the lower edge of the picture, which is why the jacket runs on
 * to 112.
 */
import { lean } from '../lib/svg';

/** In a box of 100 by 100, over a ground that is light behind the head. */
export type Portrait = { light: string; dark: string; drawing: string };

export const ink = '#1b1420';

/**
 * The matrix turns x into 100 - x, so a part at 12 appears again at 88.
 */
export const both = (half: string) => `<g>${half}</g><g transform="matrix(-1 0 0 1 100 0)">${half}</g>`;

export const shape = (fill: string, path: string) => `<path fill="${fill}" d="${path}"/>`;

export const line = (path: string, width = 2.4, color = ink) =>
  `<path fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"
    d="${path}"/>`;

/**
 * The white glints stay outside both, which would mirror them. By default they lie at 35.68 and
 * 61.68, each 1.32 to the left of its eye.
 */
export const eyes = (y: number, fromMiddle = 13, size = 4.4) =>
  both(`<ellipse cx="${50 - fromMiddle}" cy="${y}" rx="${size}" ry="${size * 1.15}" fill="${ink}"/>`) +
  [50 - fromMiddle, 50 + fromMiddle]
    .map((x) => `<circle cx="${x - size * 0.3}" cy="${y - size * 0.4}" r="${size * 0.34}" fill="#fff"/>`)
    .join('');

export const nose = (y: number, size = 5, color = ink) =>
  shape(
    color,
    `M${50 - size} ${y}Q50 ${y - size * 0.6} ${50 + size} ${y}Q${50 + size * 0.6} ${y + size} 50 ${y + size * 1.1}Q${50 - size * 0.6} ${y + size} ${50 - size} ${y}Z`,
  );

export const smile = (y: number, width = 7) =>
  line(`M${50 - width} ${y}Q${50 - width / 2} ${y + 4} 50 ${y}Q${50 + width / 2} ${y + 4} ${50 + width} ${y}`);

/** Shoulders in a jacket with a shirt and its collar. */
export const jacket = (color: string, shirt = '#f4f1f5') =>
  `${shape(color, 'M8 112C6 86 26 80 50 80S94 86 92 112Z')}${shape(shirt, 'M36 81L50 101L64 81Q50 78 36 81Z')}
  ${shape('#0003', 'M36 81L32 90L46 112H50V100ZM64 81L68 90L54 112H50V100Z')}`;

export const bowTie = (color: string) =>
  shape(color, 'M50 88L38 82V95ZM50 88L62 82V95Z') +
  `<circle cx="50"
  cy="88.5" r="3.5" fill="${color}"/>`;

export const sunglasses =
  shape('#111218', 'M22 46H78L77 53Q75 62 65 62Q55 62 53 52H47Q45 62 35 62Q25 62 23 53Z') +
  line('M28 50L34 50M59 50L65 50', 2.6, '#8ea0ff');

/**
 * The brim comes last, so that it covers the lower edge of the band.
 */
export const hat = (color: string, band: string) =>
  shape(color, 'M28 30Q29 8 42 9Q50 13 58 9Q71 8 72 30Z') +
  shape(band, 'M27.5 24H72.5L73 31H27Z') +
  shape(color, 'M10 31Q50 24 90 31Q88 38 50 37T10 31Z');

/** Square, so that any mask fits. */
export const drawPortrait = ({ light, dark, drawing }: Portrait) =>
  lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
    <radialGradient id="b" cx=".5" cy=".38" r=".72"><stop stop-color="${light}"/>
    <stop offset="1" stop-color="${dark}"/></radialGradient>
    <path fill="url(#b)" d="M0 0H100V100H0Z"/><g transform="translate(6 8) scale(.88)">${drawing}</g></svg>`);
