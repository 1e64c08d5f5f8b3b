/*
 * Draws the lobby's pictures as SVG text, each a document with a box of its own. Most are
 * constants made once when the module loads; the two functions at the end draw a single moment of
 * a loop from `way` alone. They keep no state, so moments can be drawn in any order and the same
 * `way` gives the same picture.
 */
import { emblem } from '../lib/emblem';
import { lean } from '../lib/svg';
import { darkFoot, goldGradient, trophyCup } from '../lib/trophy';

/**
 * The size given here is only the viewBox, the grid for the content; no width or height is set, so
 * whoever shows the picture decides how large it is. Ids such as `c` return in several pictures,
 * which works as long as each one stays a document of its own.
 */
const picture = (width: number, height: number, content: string) =>
  lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content}</svg>`);

/** Three people in a box of 15 by 13 pixels. */
export const players = picture(
  30,
  26,
  `<g fill="#c9cddb" opacity=".62"><circle cx="6" cy="8" r="4"/>
    <path d="M0 22C0 16 2 13.5 6 13.5Q8.5 13.5 10 15Q8 18 8 22Z"/>
    <circle cx="24" cy="8" r="4"/>
    <path d="M30 22C30 16 28 13.5 24 13.5Q21.5 13.5 20 15Q22 18 22 22Z"/></g>
  <g fill="#eef0f6"><circle cx="15" cy="7" r="5.5"/>
  <path d="M6 25.5C6 18 9 14.5 15 14.5S24 18 24 25.5Z"/></g>`,
);

/**
 * Both loops of the bow start at 16 8 and mirror each other around x = 16: every pair of x values
 * adds up to 32, such as 12 and 20 or 4 and 28. A change to one loop needs its counterpart in the
 * other.
 */
export const freeroll = picture(
  32,
  32,
  `<path fill="#2fbf62" d="M4 14H28V27Q28 30 25 30H7Q4 30 4 27Z"/><path fill="#54dd85" d="M2 8H30V15H2Z"/>
  <path fill="#fff" d="M13 8H19V30H13Z"/><path fill="none" stroke="#fff" stroke-width="3" stroke-linejoin="round"
  d="M16 8C12 0 4 2 7 6Q9 8 16 8ZM16 8C20 0 28 2 25 6Q23 8 16 8Z"/>`,
);

/**
 * The ring is drawn in two parts with the ball between them: the first path lies behind the ball,
 * the last one crosses in front. Moving either path past the circle breaks the impression of a
 * ring around it.
 */
export const satellite = picture(
  32,
  32,
  `<linearGradient id="p" x2="1" y2="1"><stop stop-color="#9cc0ff"/><stop offset="1" stop-color="#3f62d8"/>
    </linearGradient>
  <path fill="none" stroke="#ffd56b" stroke-width="2.6" stroke-linecap="round"
  d="M9 20C2 25 0 29 3 29.5C8 30 30 12 29 5C28.5 2.5 24 4 20.5 6.5"/>
  <circle cx="15.5" cy="16" r="9.5" fill="url(#p)"/>
  <path fill="none" stroke="#ffd56b" stroke-width="2.6" stroke-linecap="round"
  d="M8.5 26.3C14 23 23 16 26.5 10.5"/>`,
);

/**
 * Lines have no fill, so open paths stay open. Where circles join them, as in `filters`, the line
 * leaves room: it stops at 11 and goes on at 19, just where the stroke of a circle around 15 with
 * radius 3 begins, so the circle's middle stays empty.
 */
const whiteLines = (path: string) =>
  `<path fill="none" stroke="#fff" stroke-width="2.2" stroke-linecap="round" stroke-linejoin="round" d="${path}"/>`;

/** The tools over a telephone's tournaments. */
export const scheduleTools = {
  filters: picture(
    24,
    24,
    `${whiteLines('M3 7H11M19 7H21M3 17H5M13 17H21')}
      <g fill="none" stroke="#fff" stroke-width="2.2"><circle cx="15" cy="7" r="3"/><circle cx="9" cy="17" r="3"/></g>`,
  ),
  current: picture(24, 24, whiteLines('M13 2.5L4.5 13.5H11L10 21.5L19.5 10H13Z')),
  satellite: picture(
    24,
    24,
    whiteLines(
      'M12 6.5L17.5 12L12 17.5L6.5 12ZM14.8 9.2L18 6M3.5 8.5L8.5 3.5L10.7 5.7M5.7 10.7L3.5 8.5M13.3 18.3L15.5 20.5L20.5 15.5L18.3 13.3M3.5 15.5A5 5 0 0 0 8.5 20.5',
    ),
  ),
};

/** Beside what a tournament pays. */
export const crown = picture(
  32,
  28,
  `<path fill="#ffc100" d="M3 8L10.5 13L16 3L21.5 13L29 8L26 22H6Z"/><path fill="#e09a00" d="M6 23.5H26V27H6Z"/>
  <g fill="#ffe08a"><circle cx="3" cy="7" r="2.4"/><circle cx="16" cy="3" r="2.4"/><circle cx="29" cy="7" r="2.4"/></g>`,
);

/** A table seen from above, 11 pixels high. */
export const tableIcon = picture(
  40,
  22,
  `<rect width="40" height="22" rx="11" fill="#8695a6"/>
    <rect x="3.5" y="3.5" width="33" height="15" rx="7.5" fill="#b9153f"/>
  <path fill="#fff" d="M13.5 8H17V14H13.5ZM18.25 8H21.75V14H18.25ZM23 8H26.5V14H23Z"/>`,
);

/** The badge over the facts beside the login form: two cards that know something. */
export const didYouKnow = picture(
  96,
  72,
  `<linearGradient id="c" x2="0" y2="1"><stop stop-color="#fff"/><stop offset="1" stop-color="#e4dde4"/>
    </linearGradient>
  <linearGradient id="r" x2=".5" y2="1"><stop stop-color="#ff3f68"/><stop offset="1" stop-color="#b00a3a"/>
  </linearGradient>
  <g transform="rotate(-12 38 40)"><rect x="18" y="10" width="38" height="54" rx="6" fill="url(#r)"/>
    <rect x="21.5" y="13.5" width="31" height="47" rx="3.5" fill="none" stroke="#fff"
    stroke-opacity=".4" stroke-width="1.5"/>
    <g fill="#fff" fill-opacity=".9" transform="translate(26 26) scale(.2)"><path d="${emblem.letter}"/>
    <path d="${emblem.gem}"/></g></g>
  <g transform="rotate(10 58 40)"><rect x="40" y="8" width="38" height="54" rx="6" fill="url(#c)"/>
    <path fill="none" stroke="#e5134d" stroke-width="6.5" stroke-linecap="round" stroke-linejoin="round"
      d="M50.5 27C50.5 17 67.5 17 67.5 27C67.5 33.5 59 33 59 41"/>
        <path fill="#e5134d" d="M59 46L63 51.5L59 57L55 51.5Z"/></g>`,
);

/**
 * Shared by the logo and the moving trophy, which both put it ahead of `trophyCup`. Since the id
 * `g` is taken here, the gradients and clip paths those pictures add need other names.
 */
const trophy = `${goldGradient('g')}${darkFoot}`;

/** Stands for tournaments that have no logo of their own. */
export const tournamentLogo = picture(
  160,
  160,
  `${trophy}<radialGradient id="b" cy=".35"><stop stop-color="#8d1c38"/>
    <stop offset="1" stop-color="#2a0d17"/></radialGradient>
  <radialGradient id="h"><stop stop-color="#ffd98a" stop-opacity=".6"/>
  <stop offset="1" stop-color="#ffb545" stop-opacity="0"/></radialGradient>
  <circle cx="80" cy="80" r="79" fill="url(#b)"/>
  <circle cx="80" cy="80" r="75" fill="none" stroke="#e6ad48" stroke-opacity=".7" stroke-width="2.5"/>
  <circle cx="80" cy="72" r="62" fill="url(#h)"/><g transform="translate(27 20) scale(.53)">${trophyCup}</g>`,
);

/** The trophy of ticket stubs at one moment of its loop, `way` from 0 to 1: light runs over the gold. */
export function trophyAt(way: number): string {
  // The sine rises from 0 at 0.45, is highest near 0.617 and is back at 0 near 0.783, a third of
  // the loop later.
  const sparkle = Math.max(0, Math.sin((way - 0.45) * Math.PI * 3));
  // The limits are needed because the sine has another positive stretch at the start of the loop,
  // below about 0.117, where the sparkle would show a second time. At its height the star is
  // scaled by 1.5.
  const size = way > 0.45 && way < 0.785 ? sparkle * 1.5 : 0;
  // The band of light travels from -80 to 340. It is outside the clip path, which spans 42 to 158,
  // at both ends of the way, so the jump back to the start of the loop can't be seen.
  return picture(
    220,
    220,
    `${trophy}<linearGradient id="w"><stop stop-color="#fff" stop-opacity="0"/>
      <stop offset=".5" stop-color="#fff" stop-opacity=".85"/>
    <stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>
    <clipPath id="c"><path d="M42 12H158V25H152C153 82 138 122 100 130C62 122 47 82 48 25H42Z"/></clipPath>
    <g transform="translate(10 3)">${trophyCup}<g clip-path="url(#c)">
      <path fill="url(#w)" transform="translate(${-80 + way * 420})" d="M0 0H52L12 140H-40Z"/></g>
    <path fill="#fff" transform="translate(146 22) rotate(${way * 90}) scale(${size})"
    d="M0-24L4-4L24 0L4 4L0 24L-4 4L-24 0L-4-4Z"/></g>`,
  );
}

/** The room's chip while it spins on its edge, `way` from 0 to 1 for half a turn. */
export function spinningChipAt(way: number): string {
  // Runs from 1 over 0 at the half to -1: the chip faces us, stands on edge, then shows its other
  // side.
  const turn = Math.cos(way * Math.PI);
  // Keeps a sliver of the faces when the chip stands on edge, where the scale would otherwise
  // reach 0.
  const width = Math.max(0.06, Math.abs(turn));
  // The square root is the sine of the turn, so the edge is widest, 5, at the half. At 0.25 it is
  // about 3.54, at 0.75 about -3.54: the sign moves the front face to the other side of the edge
  // once the chip has passed that point.
  const thickness = 5 * Math.sqrt(1 - turn * turn) * (way < 0.5 ? 1 : -1);
  const shade = 0.42 * (1 - Math.abs(turn));
  // Back face, edge and front face are drawn in this order, so the front covers the rest. The
  // dashes of 9.69 are a twelfth of the circumference at radius 18.5, which gives six white marks
  // and six gaps without a seam.
  return picture(
    52,
    52,
    `<g transform="translate(${26 + thickness / 2} 26) scale(${width} 1)"><circle r="22" fill="#7d0a2c"/></g>
    <rect x="${26 - Math.abs(thickness) / 2}" y="4" width="${Math.abs(thickness)}" height="44" fill="#7d0a2c"/>
    <g transform="translate(${26 - thickness / 2} 26) scale(${width} 1)"><circle r="22" fill="#f52750"/>
      <circle r="18.5" fill="none" stroke="#fff" stroke-width="7" stroke-dasharray="9.69 9.69"/>
      <circle r="14" fill="#b50b3c"/>
      <g fill="#fff" transform="translate(-9 -9.3) scale(.18)"><path d="${emblem.letter}"/>
      <path d="${emblem.gem}"/></g>
      <circle r="22" fill="#22040f" fill-opacity="${shade}"/></g>`,
  );
}
