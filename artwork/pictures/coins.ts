/*
 * Draws round coins and a poker chip as complete SVG documents in a box of 32 by 32. A table gives
 * each currency two colours and a face, and `drawCoin` puts that face on a shaded disc. The green
 * dollar coin takes the same path but stands outside the table, so it does not appear in
 * `cryptoCoins`. The chip is drawn on its own: its dashes of 7.07 on a circle about 84.8 round
 * give six white marks.
 */
import { emblem } from '../lib/emblem';
import { lean } from '../lib/svg';

/**
 * For faces made of lines. Ends and corners are round, so a stroke reaches half its width past the
 * points of the path, which matters near the rim.
 */
const sign = (path: string, width = 3) =>
  `<path d="${path}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linecap="round"
    stroke-linejoin="round"/>`;

/**
 * For faces made of closed areas; several shapes may share one path.
 */
const solid = (path: string) => `<path fill="#fff" d="${path}"/>`;

/**
 * The upright bar, then the S as a chain of curves. Each `T` mirrors the previous control point,
 * so moving one point bends all the curves after it. Both the usdc coin and `dollarCoin` use this
 * path.
 */
const dollar = 'M16 7V25M20.5 11.5Q19 9.5 16 9.5Q11.5 9.5 11.5 12.5T16 16T20.5 19.5T16 22.5Q13 22.5 11.5 20.5';

/**
 * `light` is the top of the disc and `dark` its bottom. `face` is markup and not a bare path, so
 * it may bring its own colours, groups and gradients.
 */
type Coin = { light: string; dark: string; face: string };

/**
 * The keys carry over to `cryptoCoins`. Ids inside a face must differ from "c", which `drawCoin`
 * takes for the disc; "s" and "p" are in use here. The dot coin draws its left pair once and
 * mirrors it with x becoming 32 - x, so 8.6 lands on 23.4.
 */
const coins: Record<string, Coin> = {
  bnb: {
    light: '#f9cf4a',
    dark: '#e2a20a',
    face: solid(
      'M16 6L20 10L18 12L16 10L14 12L12 10ZM16 26L12 22L14 20L16 22L18 20L20 22ZM16 13L19 16L16 19L13 16Z' +
        'M8 14L10 16L8 18L6 16ZM24 14L26 16L24 18L22 16Z',
    ),
  },
  btc: {
    light: '#ffae42',
    dark: '#ee7f0b',
    face: sign(
      'M12 9H17.5A3.3 3.3 0 0 1 17.5 15.7H12H18.5A3.5 3.5 0 0 1 18.5 23H12M12.5 9V23M15 6.5V9M18 6.5V9M15 23V25.5M18 23V25.5',
      2.4,
    ),
  },
  busd: {
    light: '#ffd84d',
    dark: '#cf9b05',
    face: solid('M16 6L19 9L10 18L7 15ZM20 10L23 13L14 22L11 19ZM24 14L27 17L18 26L15 23Z'),
  },
  dai: { light: '#ffc861', dark: '#ee9f1c', face: sign('M11 9H15.5A7 7 0 0 1 15.5 23H11ZM7.5 14H25M7.5 18H25', 2.3) },
  doge: { light: '#dbc25e', dark: '#a98b24', face: sign('M12.5 9H16A7 7 0 0 1 16 23H12.5ZM9 16H17', 2.8) },
  dot: {
    light: '#ff5fae',
    dark: '#d3106e',
    face: `<g fill="#fff"><ellipse cx="16" cy="7.5" rx="4.2" ry="2.3"/>
      <ellipse cx="16" cy="24.5" rx="4.2" ry="2.3"/>
      <g id="p"><ellipse cx="8.6" cy="11.7" rx="4.2" ry="2.3" transform="rotate(-60 8.6 11.7)"/>
      <ellipse cx="8.6" cy="20.3" rx="4.2" ry="2.3" transform="rotate(60 8.6 20.3)"/></g>
      <use href="#p" transform="matrix(-1 0 0 1 32 0)"/></g>`,
  },
  eth: {
    light: '#8ea2f5',
    dark: '#4e63d1',
    face: `<path fill="#fff" d="M16 5L23 16.5L16 20.5L9 16.5Z"/>
      <path fill="#c9d2fb" d="M16 5L23 16.5L16 20.5ZM9 18.5L16 22.5L23 18.5L16 27.5Z"/>`,
  },
  shib: {
    light: '#ffb03b',
    dark: '#ef4b15',
    face:
      solid('M7 7L13 10.5Q16 9.5 19 10.5L25 7Q26 14 24 18Q22 25 16 25.5Q10 25 8 18Q6 14 7 7Z') +
      '<path fill="#c93a0c" d="M11 15.5L14 17L12 18ZM21 15.5L18 17L20 18ZM14 20H18L16 22.5Z"/>',
  },
  sol: {
    light: '#37324d',
    dark: '#100d1c',
    face: `<linearGradient id="s" x1="0" y1="1" x2="1" y2="0"><stop stop-color="#a04dff"/>
      <stop offset="1" stop-color="#1df0a0"/></linearGradient>
      <path fill="url(#s)" d="M11 8H25L21.5 11.7H7.5ZM7.5 14.2H21.5L25 17.9H11ZM11 20.4H25L21.5 24.1H7.5Z"/>`,
  },
  solama: {
    light: '#ffbf5e',
    dark: '#c96f16',
    face:
      solid(
        'M12 6L13.5 9H16.5L18 6Q19.5 8 19 11Q20 13 19 15.5Q18.5 17 19 19Q20 23 22 26.5H10.5Q12 22 11.5 17Q9.5 15.5 10 12.5Q11.5 10 11.5 9Q11 7.5 12 6Z',
      ) + '<circle cx="14" cy="12" r="1" fill="#7d3f08"/>',
  },
  usdc: {
    light: '#4b9bf0',
    dark: '#1c5fc0',
    face: sign(dollar, 2.3) + sign('M11.5 6.3A10.5 10.5 0 0 0 11.5 25.7M20.5 6.3A10.5 10.5 0 0 1 20.5 25.7', 2),
  },
  usdt: {
    light: '#43c09c',
    dark: '#178365',
    face: `${sign('M9 9H23M16 9V25', 3.4)}
      <ellipse cx="16" cy="15.5" rx="8.5" ry="2.6" fill="none" stroke="#fff" stroke-width="1.6"/>`,
  },
  vlx: {
    light: '#5c8dff',
    dark: '#1d3fd0',
    face: sign('M7 12.5Q11.5 7.5 16 12.5T25 12.5M7 19.5Q11.5 14.5 16 19.5T25 19.5', 3),
  },
  xmr: { light: '#ff8c42', dark: '#d9560a', face: sign('M6 20.5H10V11L16 17L22 11V20.5H26', 3) },
};

/**
 * The disc has a radius of 16 and fills the box to its edges; the face follows it, or the disc
 * would hide it. The id "c" recurs in each coin, which works because each coin is a document of
 * its own.
 */
function drawCoin({ light, dark, face }: Coin): string {
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">
    <linearGradient id="c" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/>
    </linearGradient>
    <circle cx="16" cy="16" r="16" fill="url(#c)"/>${face}</svg>`);
}

export const cryptoCoins: Record<string, string> = Object.fromEntries(
  Object.entries(coins).map(([code, coin]) => [code, drawCoin(coin)]),
);

/**
 * The stroke is heavier than the 2.3 on the usdc coin, where two arcs share the space with the
 * sign.
 */
export const dollarCoin = drawCoin({ light: '#4fe07a', dark: '#1c8f45', face: sign(dollar, 2.8) });

/** A chip of the room, seen from above, for lines about stakes. */
export const chip = lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">
  <circle cx="16" cy="16" r="16" fill="#ef1552"/>
  <circle cx="16" cy="16" r="13.5" fill="none" stroke="#fff" stroke-width="5" stroke-dasharray="7.07 7.07"/>
  <circle cx="16" cy="16" r="10" fill="#a90b3a"/><g fill="#fff" transform="translate(10 9.7) scale(.12)">
  <path d="${emblem.letter}"/><path d="${emblem.gem}"/></g></svg>`);
