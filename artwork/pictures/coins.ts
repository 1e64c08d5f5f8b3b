import { emblem } from '../lib/emblem';
import { lean } from '../lib/svg';

const sign = (path: string, width = 3) =>
  `<path d="${path}" fill="none" stroke="#fff" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

const solid = (path: string) => `<path fill="#fff" d="${path}"/>`;

const dollar = 'M16 7V25M20.500 11.500Q19 9.500 16 9.500Q11.500 9.500 11.500 12.500T16 16T20.500 19.500T16 22.500Q13 22.500 11.500 20.500';

type Coin = { light: string; dark: string; face: string };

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
    face: sign('M12 9H17.500A3.300 3.300 0 0 1 17.500 15.700H12H18.500A3.500 3.500 0 0 1 18.500 23H12M12.500 9V23M15 6.500V9M18 6.500V9M15 23V25.500M18 23V25.500', 2.4),
  },
  busd: {
    light: '#ffd84d',
    dark: '#cf9b05',
    face: solid('M16 6L19 9L10 18L7 15ZM20 10L23 13L14 22L11 19ZM24 14L27 17L18 26L15 23Z'),
  },
  dai: { light: '#ffc861', dark: '#ee9f1c', face: sign('M11 9H15.500A7 7 0 0 1 15.500 23H11ZM7.500 14H25M7.500 18H25', 2.3) },
  doge: { light: '#dbc25e', dark: '#a98b24', face: sign('M12.500 9H16A7 7 0 0 1 16 23H12.500ZM9 16H17', 2.8) },
  dot: {
    light: '#ff5fae',
    dark: '#d3106e',
    face: '<g fill="#fff"><ellipse cx="16" cy="7.500" rx="4.200" ry="2.300"/><ellipse cx="16" cy="24.500" rx="4.200" ry="2.300"/><g id="p"><ellipse cx="8.600" cy="11.700" rx="4.200" ry="2.300" transform="rotate(-60 8.600 11.700)"/><ellipse cx="8.600" cy="20.300" rx="4.200" ry="2.300" transform="rotate(60 8.600 20.300)"/></g><use href="#p" transform="matrix(-1 0 0 1 32 0)"/></g>',
  },
  eth: {
    light: '#8ea2f5',
    dark: '#4e63d1',
    face: '<path fill="#fff" d="M16 5L23 16.500L16 20.500L9 16.500Z"/><path fill="#c9d2fb" d="M16 5L23 16.500L16 20.500ZM9 18.500L16 22.500L23 18.500L16 27.500Z"/>',
  },
  shib: {
    light: '#ffb03b',
    dark: '#ef4b15',
    face:
      solid('M7 7L13 10.500Q16 9.500 19 10.500L25 7Q26 14 24 18Q22 25 16 25.500Q10 25 8 18Q6 14 7 7Z') +
      '<path fill="#c93a0c" d="M11 15.500L14 17L12 18ZM21 15.500L18 17L20 18ZM14 20H18L16 22.500Z"/>',
  },
  sol: {
    light: '#37324d',
    dark: '#100d1c',
    face: '<linearGradient id="s" x1="0" y1="1" x2="1" y2="0"><stop stop-color="#a04dff"/><stop offset="1" stop-color="#1df0a0"/></linearGradient><path fill="url(#s)" d="M11 8H25L21.500 11.700H7.500ZM7.500 14.200H21.500L25 17.900H11ZM11 20.400H25L21.500 24.100H7.500Z"/>',
  },
  solama: {
    light: '#ffbf5e',
    dark: '#c96f16',
    face:
      solid('M12 6L13.500 9H16.500L18 6Q19.500 8 19 11Q20 13 19 15.500Q18.500 17 19 19Q20 23 22 26.500H10.500Q12 22 11.500 17Q9.500 15.500 10 12.500Q11.500 10 11.500 9Q11 7.500 12 6Z') +
      '<circle cx="14" cy="12" r="1" fill="#7d3f08"/>',
  },
  usdc: { light: '#4b9bf0', dark: '#1c5fc0', face: sign(dollar, 2.3) + sign('M11.500 6.300A10.500 10.500 0 0 0 11.500 25.700M20.500 6.300A10.500 10.500 0 0 1 20.500 25.700', 2) },
  usdt: {
    light: '#43c09c',
    dark: '#178365',
    face: `${sign('M9 9H23M16 9V25', 3.4)}<ellipse cx="16" cy="15.500" rx="8.500" ry="2.600" fill="none" stroke="#fff" stroke-width="1.600"/>`,
  },
  vlx: { light: '#5c8dff', dark: '#1d3fd0', face: sign('M7 12.500Q11.500 7.500 16 12.500T25 12.500M7 19.500Q11.500 14.500 16 19.500T25 19.500', 3) },
  xmr: { light: '#ff8c42', dark: '#d9560a', face: sign('M6 20.500H10V11L16 17L22 11V20.500H26', 3) },
};

function drawCoin({ light, dark, face }: Coin): string {
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">
    <linearGradient id="c" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
    <circle cx="16" cy="16" r="16" fill="url(#c)"/>${face}</svg>`);
}

export const cryptoCoins: Record<string, string> = Object.fromEntries(
  Object.entries(coins).map(([code, coin]) => [code, drawCoin(coin)]),
);

export const dollarCoin = drawCoin({ light: '#4fe07a', dark: '#1c8f45', face: sign(dollar, 2.8) });

/** A chip of the room, seen from above, for lines about stakes. */
export const chip = lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">
  <circle cx="16" cy="16" r="16" fill="#ef1552"/>
  <circle cx="16" cy="16" r="13.500" fill="none" stroke="#fff" stroke-width="5" stroke-dasharray="7.070 7.070"/>
  <circle cx="16" cy="16" r="10" fill="#a90b3a"/><g fill="#fff" transform="translate(10 9.700) scale(.12)">
  <path d="${emblem.letter}"/><path d="${emblem.gem}"/></g></svg>`);
