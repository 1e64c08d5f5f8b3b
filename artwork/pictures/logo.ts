import { emblem } from '../lib/emblem';
import { lean, placeOutline } from '../lib/svg';

const red = { light: '#ff3f68', full: '#ef1552', dark: '#b00a3a' };

/** The emblem's V, folded down the middle like two cards that lean on each other. */
const fold = { left: 'M2 16H27L50 70V98H39Z', right: 'M98 16H73L50 70V98H61Z' };

type Letter = { outline: string; width: number; gap: number };

/** The letters of the wordmark, 100 high; `gap` is the space behind each, set by eye. */
const letters: readonly Letter[] = [
  { outline: 'M0 0H17L44 75 71 0H88L52 100H36Z', width: 88, gap: 21 },
  { outline: 'M0 0H62V14H15V43H56V57H15V86H62V100H0Z', width: 62, gap: 31 },
  { outline: 'M0 0H15V86H58V100H0Z', width: 58, gap: 24 },
  { outline: 'M0 100V0H16L51 55 86 0H102V100H87V27L56 75H46L15 27V100Z', width: 102, gap: 26 },
  {
    outline: 'M52-2A52 52 0 0 1 52 102 52 52 0 0 1 52-2ZM52 13A37 37 0 0 0 52 87 37 37 0 0 0 52 13Z',
    width: 104,
    gap: 29,
  },
  {
    outline:
      'M0 0H43C62 0 74 12 74 31 74 46 66 57 53 60L78 100H60L37 62H15V100H0Z' +
      'M15 14V48H42C53 48 59 41 59 31 59 21 53 14 42 14Z',
    width: 78,
    gap: 13,
  },
  { outline: 'M0 100H17L44 25 71 100H88L52 0H36Z', width: 88, gap: 0 },
];

/** The name in letters of our own. The last one holds the emblem's gem in place of a bar. */
export function drawWordmark(): string {
  let left = 0;
  const drawn = letters.map(({ outline, width, gap }) => {
    const letter = `<path transform="translate(${left})" d="${outline}"/>`;
    left += width + gap;
    return letter;
  });
  const gem = placeOutline(emblem.gem, { x: left - 80, y: 66, scale: 0.72 });
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 -2 ${left} 104">
    <g fill="#fff">${drawn.join('')}</g><path fill="${red.light}" d="${gem}"/></svg>`);
}

/** The emblem alone, in white, for watermarks: three shapes in the box that ticket stubs expect. */
export function drawLogoMark(): string {
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 112.05 98">
    <g fill="#fff" transform="translate(4 -4.2) scale(1.0426)">
      <path d="${fold.left}"/><path d="${fold.right}" opacity=".8"/><path d="${emblem.gem}"/>
    </g></svg>`);
}

/** The icon of the application. Small sizes need the emblem to fill more of the tile. */
export function drawAppIcon(emblemSize: number): string {
  const left = 32 - emblemSize / 2;
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
    <linearGradient id="a" x2=".6" y2="1"><stop stop-color="${red.light}"/>
    <stop offset="1" stop-color="${red.dark}"/>
    </linearGradient>
    <rect width="64" height="64" rx="15" fill="url(#a)"/>
    <g fill="#fff" transform="translate(${left} ${left - emblemSize * 0.01}) scale(${emblemSize / 100})">
      <path d="${fold.left}"/><path fill="#ffd3dc" d="${fold.right}"/><path d="${emblem.gem}"/>
    </g></svg>`);
}

/** The emblem while something loads: the cards lean in, the gem turns over, light runs across. */
export function drawAnimatedIcon(seconds: number): string {
  const loop = `${seconds}s cubic-bezier(.5,0,.2,1) infinite`;
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="-20 -20 140 140">
    <style>
      .l,.r{transform-origin:50px 98px}.g{transform-origin:50px 26px}
      .l{animation:left ${loop}}.r{animation:right ${loop}}.g{animation:turn ${loop}}
      .s{animation:light ${loop}}.f{animation:floor ${loop}}
      @keyframes left{0%,70%,100%{transform:none}35%{transform:rotate(-6deg)}}
      @keyframes right{0%,70%,100%{transform:none}35%{transform:rotate(6deg)}}
      @keyframes turn{0%,12%{transform:none}35%{transform:translateY(-9px) scaleX(-1)}62%,100%{transform:scaleX(1)}}
      @keyframes light{0%,66%{transform:translateX(-90px)}96%,100%{transform:translateX(130px)}}
      @keyframes floor{0%,70%,100%{opacity:.5}35%{opacity:.28}}
      @media(prefers-reduced-motion:reduce){*{animation:none!important}.s{opacity:0}}
    </style>
    <clipPath id="v"><path d="${emblem.letter}"/></clipPath>
    <linearGradient id="w"><stop stop-color="#fff" stop-opacity="0"/>
    <stop offset=".5" stop-color="#fff" stop-opacity=".55"/>
      <stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
    <radialGradient id="h"><stop stop-color="${red.full}" stop-opacity=".5"/>
      <stop offset="1" stop-color="${red.full}" stop-opacity="0"/></radialGradient>
    <ellipse class="f" cx="50" cy="104" rx="42" ry="9" fill="url(#h)"/>
    <path class="l" fill="${red.light}" d="${fold.left}"/><path class="r" fill="${red.dark}" d="${fold.right}"/>
    <g clip-path="url(#v)"><path class="s" fill="url(#w)" d="M0 0H34L14 100H-20Z"/></g>
    <path class="g" fill="#fff" d="${emblem.gem}"/></svg>`);
}
