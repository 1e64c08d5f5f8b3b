/*
 * Draws flat SVG icons and two wide grounds as text. Each entry is a function made by icon(),
 * which wraps its content in an SVG and passes it through lean() when called; the content itself
 * is put together while the module loads. The groups are merged at the end into one record of
 * paths, from which home.ts picks and writes. Every icon is a document of its own, so short
 * gradient names such as b may recur in different icons, but not within one.
 */
import { emblem } from '../lib/emblem';
import { draw } from '../lib/shapes';
import { suitOutlines, suits } from '../lib/suits';
import { lean, short } from '../lib/svg';

/**
 * Sets a view box but no width or height, so the size comes from wherever the icon is shown.
 */
const icon = (width: number, height: number, content: string) => (): string =>
  lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content}</svg>`);

/**
 * An icon that fills with g must carry this definition in its own content. The run is measured on
 * the box of each shape it fills, so large and small shapes both go from light to dark gold.
 */
const goldRun = `<linearGradient id="g" x2=".4" y2="1"><stop stop-color="#fff0c4"/><stop offset=".45" stop-color="#f3c25c"/>
  <stop offset="1" stop-color="#c98a26"/></linearGradient>`;

/**
 * Lines only, on a grid of 24. A stroke reaches 0.8 beyond its path, so paths must keep that far
 * from the edge.
 */
const mark = (path: string) =>
  icon(
    24,
    24,
    `<path fill="none" stroke="#c9cddb" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round" d="${path}"/>`,
  );

/** Signs of our own for what stands behind fair and careful play. */
const marks = {
  'footer/begambleaware.svg': mark(
    'M12 20C8 17 3.5 13.5 3.5 9A4.5 4.5 0 0 1 12 7A4.5 4.5 0 0 1 20.5 9C20.5 13.5 16 17 12 20ZM8.5 11.5L11 14L15.5 9.5',
  ),
  'footer/gamban.svg': mark('M8.2 3.2H15.8L20.8 8.2V15.8L15.8 20.8H8.2L3.2 15.8V8.2ZM8 12H16'),
  'footer/gamcare.svg': mark(
    'M4 4H14A2 2 0 0 1 16 6V11A2 2 0 0 1 14 13H8L4.5 16V13H4A2 2 0 0 1 2 11V6A2 2 0 0 1 4 4ZM19 8.5H20A2 2 0 0 1 22 10.5V15.5A2 2 0 0 1 20 17.5H19.5V20.5L16 17.5H12.5A2 2 0 0 1 11 16.5M6 8.5H12',
  ),
  'footer/license.svg': mark(
    'M12 2.5A7 7 0 0 1 12 16.5A7 7 0 0 1 12 2.5ZM8.3 15.5L7 21.5L12 19L17 21.5L15.7 15.5M9.3 9.6L11.3 11.6L14.8 7.8',
  ),
  'footer/protect-integrity.svg': mark(
    'M12 2.5L20 5.5V11.5C20 16.5 16.5 20 12 21.5C7.5 20 4 16.5 4 11.5V5.5ZM8.5 12L11 14.5L15.5 9.5',
  ),
  'footer/take-five.svg': mark(
    'M12 5A8.2 8.2 0 0 1 12 21.4A8.2 8.2 0 0 1 12 5ZM9.5 2.4H14.5M12 9V13.2L15 15M18.2 5.8L19.6 7.2',
  ),
};

/**
 * Used by both telegram icons. The darker fold drawn over it there repeats some of these points,
 * such as 8.2 13.9 and 11.9 16.3, so a change here must be made in the folds too.
 */
const plane =
  'M2.6 11.2L20.6 3.4Q21.9 2.9 21.5 4.3L18.3 19.4Q18 20.7 16.8 19.9L11.9 16.3L9.4 18.8Q8.6 19.5 8.5 18.4L8.2 13.9L2.7 12.6Q1.4 12 2.6 11.2Z';

/**
 * Shapes are painted in the order written: the trophy's handles come before the cup, which covers
 * their inner ends.
 */
const labels = {
  'lightning.svg': icon(24, 24, `${goldRun}<path fill="url(#g)" d="M14.2 1.5L4.5 13.4H10.6L9.4 22.5L19.5 9.8H13Z"/>`),
  'trophy-hero.svg': icon(
    24,
    24,
    `${goldRun}<path fill="none" stroke="#d99a34" stroke-width="1.8" d="M6.5 5H3C3 9 4.6 11 8 11.4M17.5 5H21C21 9 19.4 11 16 11.4"/>
    <path fill="url(#g)" d="M6 2.5H18V8.5C18 12.4 15.7 15 12 15S6 12.4 6 8.5ZM10.9 14.5H13.1V18H10.9ZM7.5 18H16.5V21.5H7.5Z"/>`,
  ),
  'dollar.svg': icon(
    24,
    24,
    `${goldRun}<circle cx="12" cy="12" r="10.5" fill="url(#g)"/><circle cx="12" cy="12" r="8.2" fill="none" stroke="#a86c17" stroke-width="1"/>
    <path fill="none" stroke="#6d430c" stroke-width="1.9" stroke-linecap="round" d="M12 6V18M15 9.2Q14 7.9 12 7.9Q9.2 7.9 9.2 9.9T12 12T14.8 14.1T12 16.1Q10 16.1 9 14.8"/>`,
  ),
  'velmora.svg': icon(
    24,
    24,
    `<g transform="translate(1.5 1.2)scale(.21)"><path fill="#fff" d="${emblem.letter}"/><path fill="#ff3f6c" d="${emblem.gem}"/></g>`,
  ),
  'crown.svg': icon(
    24,
    24,
    `${goldRun}<path fill="url(#g)" d="M2.5 7L7.8 10.6L12 3.5L16.2 10.6L21.5 7L19.4 17.2H4.6ZM4.6 18.6H19.4V21.2H4.6Z"/>`,
  ),
};

/**
 * The plane comes from the grid of 24 into one of 50: its middle, 12, lands at 10.6 + 12 × 1.15 =
 * 24.4. On the sticker the curled corner comes last, since it has to lie over both the white rim
 * and the red face.
 */
const channel = {
  'telegram-icon.svg': icon(
    50,
    50,
    `<linearGradient id="d" x2=".4" y2="1"><stop stop-color="#9a86ff"/><stop offset="1" stop-color="#5a3fd6"/></linearGradient>
    <path fill="url(#d)" d="M14 3H36A11 11 0 0 1 47 14V30A11 11 0 0 1 36 41H25L14.5 48.4Q13 49.2 13 47.5V41A10.5 10.5 0 0 1 3 30V14A11 11 0 0 1 14 3Z"/>
    <g transform="translate(10.6 8.8)scale(1.15)"><path fill="#fff" d="${plane}"/>
    <path fill="#b9abff" d="M8.2 13.9L17.8 6.6L11.9 16.3L9.4 18.8Q8.6 19.5 8.5 18.4Z"/></g>`,
  ),
  'telegram-icon-clean.svg': icon(
    24,
    24,
    `<path fill="#fff" d="${plane}"/><path fill="#8fa3bd" d="M8.2 13.9L17.8 6.6L11.9 16.3L9.4 18.8Q8.6 19.5 8.5 18.4Z"/>`,
  ),
  'sticker.svg': icon(
    48,
    48,
    `<linearGradient id="p" x1=".4" y1=".4" x2="1" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#c9bfc6"/></linearGradient>
    <path fill="#fff" d="M24 2A22 22 0 1 0 27 45.8L45.8 27A22 22 0 0 0 24 2Z"/>
    <path fill="#ef1552" d="M24 5.5A18.5 18.5 0 1 0 26 42.4L42.4 26A18.5 18.5 0 0 0 24 5.5Z"/>
    <path fill="none" stroke="#4a0a1d" stroke-width="3" stroke-linecap="round" d="M14.5 20.5Q17 17 19.5 20.5M27.5 20.5Q30 17 32.5 20.5"/>
    <path fill="#4a0a1d" d="M15 26H32Q31 35 23.5 35T15 26Z"/><path fill="#fff" d="M17 26H30L29.4 28.6H17.6Z"/>
    <path fill="url(#p)" d="M27 45.8Q25 31 32 29.5Q38 28 45.8 27Z"/>`,
  ),
};

/** Arrows that point the way of the race and leave the middle, where the words stand, in peace. */
const arrows = draw(16, (index) => {
  // Eight arrows on either side, each 66 wide: the left ones end at 520 and the right ones begin
  // at 1084, which leaves the middle free.
  const x = index < 8 ? 20 + index * 62 : 1084 + (index - 8) * 62;
  // The distance from 775 as a share of it, below 1 for all sixteen. Squared, it falls off
  // quickly: the arrow at 20 gets 0.95, the one at 454 only 0.17.
  const strength = Math.abs(x - 775) / 775;
  return `<path fill-opacity="${short(strength ** 2, 2)}" d="M${x} 0H${x + 26}L${x + 66} 50L${x + 26} 100H${x}L${x + 40} 50Z"/>`;
});

/**
 * The arrows' gradient is laid out in the banner's own units, so that one run of colour crosses
 * all of them; otherwise each arrow would show the whole run by itself. In the footer the suits
 * take turns and alternate between two heights.
 */
const grounds = {
  'home/banner-background.svg': icon(
    1600,
    100,
    `<linearGradient id="b"><stop stop-color="#8a0c34"/><stop offset=".5" stop-color="#5c0f2b"/>
      <stop offset="1" stop-color="#8f3a14"/></linearGradient>
    <linearGradient id="a" gradientUnits="userSpaceOnUse" x2="1600"><stop stop-color="#ff1f5a"/>
      <stop offset="1" stop-color="#ff8a2e"/></linearGradient>
    <rect width="1600" height="100" fill="url(#b)"/><g fill="url(#a)">${arrows}</g>`,
  ),
  'footer/background.svg': icon(
    1200,
    90,
    `<linearGradient id="b"><stop stop-color="#2b1a24"/><stop offset=".5" stop-color="#211b22"/><stop offset="1" stop-color="#1d1d24"/></linearGradient>
    <rect width="1200" height="90" fill="url(#b)"/><g fill="#fff" fill-opacity=".02">${draw(14, (index) => {
      const outline = suitOutlines[suits[index % 4]!];
      return `<path transform="translate(${index * 88} ${index % 2 ? 34 : -14})scale(.62)" d="${outline}"/>`;
    })}</g>`,
  ),
};

/**
 * Were two groups to share a path, the later one would win without a word, so paths must differ
 * across them.
 */
export const homeIcons: Record<string, () => string> = { ...marks, ...labels, ...channel, ...grounds };
