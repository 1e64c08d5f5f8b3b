/*
 * Builds small flag pictures as SVG text and hands them out by country key. The drawings are
 * markup for a box of 30 by 20, filled in by helpers that return either whole path elements
 * (stripes and trigrams) or bare path data (stars and checks), which has to sit inside a `d`
 * attribute. Later shapes cover earlier ones, so the order within a drawing matters. Everything is
 * put together once, when the module loads, and the last step wraps each drawing in its svg
 * element.
 */
import { lean, short } from '../lib/svg';

/** Stripes over the whole flag: across unless `upright`, with their shares of the width or height. */
function stripes(colors: readonly string[], { upright = false, shares = colors.map(() => 1) } = {}): string {
  // Shares are relative, so 1, 2, 1 and 2, 4, 2 give the same flag. With 14 equal shares, as for
  // MY, a stripe is 20 / 14 or about 1.43 high, and eight of them end at 11.43, where the blue
  // field over them ends too.
  const total = shares.reduce((sum, share) => sum + share, 0);
  const length = upright ? 30 : 20;
  let at = 0;
  return colors
    .map((color, index) => {
      // A stripe starts where the shares before it end, so the colors must be walked in order
      // while `at` grows. For ES the shares 1, 2, 1 add up to 4, and the stripes start at 0, 5 and
      // 15 of 20.
      const start = (at / total) * length;
      at += shares[index] ?? 1;
      // Each path runs on to the far edge and the next stripe paints over what is too much. No gap
      // can show between two colors, but the stripes must stay in this order.
      const path = upright ? `M${short(start, 2)} 0H30V20H${short(start, 2)}Z` : `M0 ${short(start, 2)}H30V20H0Z`;
      return `<path fill="${color}" d="${path}"/>`;
    })
    .join('');
}

/**
 * Returns path data for a star whose first point looks straight up; `turn` is in degrees and runs
 * clockwise, because y grows downwards.
 */
function star(x: number, y: number, radius: number, turn = 0, points = 5, depth = 0.382): string {
  const corners = Array.from({ length: points * 2 }, (_, index) => {
    const angle = (Math.PI * index) / points - Math.PI / 2 + (turn * Math.PI) / 180;
    // Even corners are the tips and odd ones the notches between them. The default depth is the
    // ratio of a regular five-pointed star, so a radius of 6 puts the notches about 2.29 from the
    // middle.
    const reach = index % 2 ? radius * depth : radius;
    return `${short(x + Math.cos(angle) * reach, 2)} ${short(y + Math.sin(angle) * reach, 2)}`;
  });
  // Every star is a closed outline that begins with its own M, so several can be strung together
  // in one `d`, as CN and PH do.
  return `M${corners.join('L')}Z`;
}

const trigram = (x: number, y: number, turn: number, broken: readonly number[]) => {
  // The bars are 4 wide and centred on 0, so that they turn around their own middle. `broken`
  // holds the indexes of bars with a gap of half a unit: an empty list leaves all three whole.
  const bars = [-1.5, 0, 1.5].map((at, index) =>
    broken.includes(index) ? `M-2 ${at}H-.25M.25 ${at}H2` : `M-2 ${at}H2`,
  );
  // SVG applies the last transform first: the bars are turned around 0, then moved to their place.
  // Swapped, the rotation would swing them around the flag's corner.
  return `<path stroke="#111" d="${bars.join('')}" transform="translate(${x} ${y}) rotate(${turn})"/>`;
};

/**
 * Thirteen squares of a board of 5 by 5. As a row has an odd number of fields, taking the even
 * indexes alternates from row to row as well: index 6 is column 1 of row 1 and starts at 13.2 and
 * 7.
 */
const checks = Array.from({ length: 25 }, (_, index) => index)
  .filter((index) => index % 2 === 0)
  .map((index) => `M${12 + (index % 5) * 1.2} ${short(5.5 + Math.floor(index / 5) * 1.5)}h1.2v1.5h-1.2z`)
  .join('');

/** The flags beside the languages, 3 by 2, with emblems as simple as a height of 14 pixels asks. */
const drawings: Record<string, string> = {
  BD: '<path fill="#006a4e" d="M0 0H30V20H0Z"/><circle cx="13.5" cy="10" r="6" fill="#f42a41"/>',
  BR: `<path fill="#009739" d="M0 0H30V20H0Z"/><path fill="#fedd00" d="M15 2L27.5 10L15 18L2.5 10Z"/>
    <circle cx="15" cy="10" r="4.3" fill="#012169"/>
    <path d="M10.9 9Q15.5 8 19 11.4" fill="none" stroke="#fff" stroke-width=".9"/>`,
  CN: `<path fill="#ee1c25" d="M0 0H30V20H0Z"/>
    <path fill="#ff0" d="${star(5, 5, 3)}${star(10, 2, 1, 23)}${star(12, 4, 1, 46)}${star(12, 7, 1)}${star(10, 9, 1, 20)}"/>`,
  DE: stripes(['#111', '#dd0000', '#ffce00']),
  ES: `${stripes(['#aa151b', '#f1bf00', '#aa151b'], { shares: [1, 2, 1] })}
    <path fill="#aa151b" d="M7 8H11.5V11.5Q11.5 13.5 9.25 13.5T7 11.5ZM7.2 7.4L8 6H10.5L11.3 7.4Z"/>
    <path stroke="#c8b1a0" stroke-width=".9" d="M5.6 7.5V13.5M12.9 7.5V13.5"/>`,
  FR: stripes(['#0055a4', '#fff', '#ef4135'], { upright: true }),
  GB: `<path fill="#012169" d="M0 0H30V20H0Z"/><path stroke="#fff" stroke-width="4" d="M0 0L30 20M30 0L0 20"/>
    <path stroke="#c8102e" stroke-width="1.5"
    d="M0 .8L15 10.8M30 19.2L15 9.2M30 .8L15 9.2M0 19.2L15 10.8"/>
    <path stroke="#fff" stroke-width="6.6" d="M15 0V20M0 10H30"/>
    <path stroke="#c8102e" stroke-width="4" d="M15 0V20M0 10H30"/>`,
  GE: `<path fill="#fff" d="M0 0H30V20H0Z"/><path fill="#f00" d="M13 0H17V8H30V12H17V20H13V12H0V8H13Z"/>
    <path stroke="#f00" stroke-width="1.2"
    d="M6.5 2V6M4.5 4H8.5M23.5 2V6M21.5 4H25.5M6.5 14V18M4.5 16H8.5M23.5 14V18M21.5 16H25.5"/>`,
  HR: `${stripes(['#f00', '#fff', '#171796'])}
    <path fill="#fff" stroke="#f00" stroke-width=".6" d="M12 5.5H18V11Q18 14 15 14.5Q12 14 12 11Z"/>
    <path fill="#f00" d="${checks}"/>
    <path fill="#0093dd" d="M12 5L12.5 3.3L13.7 4L15 3L16.3 4L17.5 3.3L18 5Z"/>`,
  ID: stripes(['#e70011', '#fff']),
  IN: `${stripes(['#ff9933', '#fff', '#128807'])}
    <circle cx="15" cy="10" r="2.5" fill="none" stroke="#000088" stroke-width=".6"/>
    <path stroke="#000088" stroke-width=".35"
    d="M15 7.5V12.5M12.5 10H17.5M13.2 8.2L16.8 11.8M16.8 8.2L13.2 11.8"/>`,
  IT: stripes(['#009246', '#fff', '#ce2b37'], { upright: true }),
  JP: '<path fill="#fff" d="M0 0H30V20H0Z"/><circle cx="15" cy="10" r="6" fill="#bc002d"/>',
  KR: `<path fill="#fff" d="M0 0H30V20H0Z"/>
    <g transform="rotate(33.7 15 10)"><circle cx="15" cy="10" r="5" fill="#0047a0"/>
    <path fill="#cd2e3a" d="M10 10A5 5 0 0 1 20 10A2.5 2.5 0 0 1 15 10A2.5 2.5 0 0 0 10 10Z"/></g>
    ${trigram(6.6, 4.4, -56.3, [])}${trigram(23.4, 15.6, -56.3, [0, 1, 2])}${trigram(23.4, 4.4, 56.3, [0, 2])}${trigram(6.6, 15.6, 56.3, [1])}`,
  MY: `${stripes(Array.from({ length: 14 }, (_, index) => (index % 2 ? '#fff' : '#cc0001')))}
    <path fill="#010066" d="M0 0H15V11.43H0Z"/>
    <path fill="#fc0" d="M8.2 2.4A3.6 3.6 0 1 0 8.2 9A4.2 4.2 0 1 1 8.2 2.4Z${star(9.8, 5.7, 2.6, 0, 14, 0.55)}"/>`,
  PH: `${stripes(['#0038a8', '#ce1126'])}<path fill="#fff" d="M0 0L17.3 10L0 20Z"/>
    <path fill="#fcd116" d="${star(5.8, 10, 3.6, 0, 8, 0.5)}${star(1.7, 3.2, 1)}${star(1.7, 16.8, 1)}${star(14.2, 10, 1, 90)}"/>`,
  PL: stripes(['#fff', '#dc143c']),
  SA: `<path fill="#006c35" d="M0 0H30V20H0Z"/>
    <path fill="none" stroke="#fff" stroke-linecap="round" stroke-width="1.1"
    d="M8 5V9.5M10 6.5Q10 9.5 12 9.5T14 6M16 5V9.5Q18 10.5 19 8V5.5M21.5 5V9.5M8 11.5H12"/>
    <path fill="#fff" d="M8 14.2L20 13.6V12.8H21V13.6H23V14.6H21V15.4H20V14.7Z"/>`,
  TH: stripes(['#a51931', '#f4f5f8', '#2d2a4a', '#f4f5f8', '#a51931'], { shares: [1, 1, 2, 1, 1] }),
  TR: `<path fill="#e30a17" d="M0 0H30V20H0Z"/>
    <path fill="#fff" d="M14.3 6.3A5 5 0 1 0 14.3 13.7A4 4 0 1 1 14.3 6.3Z${star(16.6, 10, 2.5, -90)}"/>`,
  UA: stripes(['#0057b7', '#ffd700']),
  VN: `<path fill="#da251d" d="M0 0H30V20H0Z"/><path fill="#ff0" d="${star(15, 10, 6)}"/>`,
};

export const flags: Record<string, string> = Object.fromEntries(
  Object.entries(drawings).map(([country, drawing]) => [
    country,
    lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 20">${drawing}</svg>`),
  ]),
);
