/*
 * Composes round faces from small helpers that return SVG text, on the same 96 by 96 grid as the
 * other throwables. Most helpers take positions on that grid, so features can be moved by their
 * numbers alone. A face is joined from back to front: head, shine, features, then whatever lies
 * over them. The fragments name gradients but do not define them; paintsFor adds those when the
 * file is written.
 */
import { ink } from './paints';

/**
 * Reaches from 9 to 87 across and from 10 to 88 down. It is opaque, so it has to come before the
 * features.
 */
const head = '<circle cx="48" cy="49" r="39" fill="url(#face)"/>';

const shine = '<ellipse cx="33" cy="25" rx="13" ry="7" fill="#fff" opacity=".45" transform="rotate(-32 33 25)"/>';

const eye = (x: number, y: number, width = 5, height = 7) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${height}" fill="${ink}"/>` +
  `<circle cx="${x - width * 0.3}" cy="${y - height * 0.4}" r="${width * 0.36}" fill="#fff"/>`;

/**
 * The empty fill matters: an open path such as a brow would otherwise be filled between its two
 * ends.
 */
const line = (path: string, width = 4) =>
  `<path d="${path}" fill="none" stroke="${ink}" stroke-width="${width}" stroke-linecap="round"
    stroke-linejoin="round"/>`;

const cheeks = `<g fill="#ff7a4d" opacity=".35"><circle cx="21" cy="56" r="8"/><circle cx="75" cy="56" r="8"/>
  </g>`;

/** A laughing mouth between two corners, with teeth above and a tongue below. */
const laugh = (left: number, right: number, top: number, depth: number) => {
  const width = right - left;
  const middle = (left + right) / 2;
  // A curve of this kind comes down only three quarters of the way to its control points, and 1.34
  // makes up for that: 0.75 * 1.34 is about 1, so depth is the real depth of the mouth. For
  // laugh(23, 73, 51, 26) the control points lie at 85.8 and the lowest point at about 77.
  return `<path d="M${left} ${top}H${right}C${right} ${top + depth * 1.34} ${left} ${top + depth * 1.34} ${left} ${top}Z" fill="#6d1423"/>
    <path d="M${left + 2} ${top}H${right - 2}L${right - 4} ${top + depth * 0.26}H${left + 4}Z" fill="#fff"/>
    <ellipse cx="${middle}" cy="${top + depth * 0.82}" rx="${width * 0.25}" ry="${depth * 0.2}" fill="#ff6f86"/>`;
};

const star = (x: number, y: number, size: number) => {
  const points = Array.from({ length: 10 }, (_, index) => {
    // Ten points, 36 degrees apart, starting straight up because y grows downwards.
    const angle = (Math.PI * index) / 5 - Math.PI / 2;
    // Even points are tips and odd ones are notches. star(29, 40, 15) starts at 29.0 25.0, and the
    // next point, with a reach of 7.2, is 33.2 34.2.
    const reach = index % 2 ? size * 0.48 : size;
    return `${(x + Math.cos(angle) * reach).toFixed(1)} ${(y + Math.sin(angle) * reach).toFixed(1)}`;
  });
  // Returns only path data, closed by Z, so that two stars fit into one d attribute.
  return `M${points.join('L')}Z`;
};

/**
 * Drawn around 0,0 with its tip up. The rotation is applied before the move, so the tear turns on
 * the spot; in the other order it would swing around the corner of the picture.
 */
const tear = (x: number, y: number, turn: number) =>
  `<path d="M0-11C6-3 8 1 8 5A8 8 0 0 1-8 5C-8 1-6-3 0-11Z" fill="url(#blue)"
    transform="translate(${x} ${y}) rotate(${turn})"/>`;

const puff =
  '<path fill="url(#cloud)" d="M4 80C-2 68 8 58 18 61C22 50 38 50 42 60C50 52 62 55 64 64C74 56 92 62 92 76C93 86 84 92 74 90H18C11 92 6 87 4 80Z"/>';

/**
 * In rofl the tears stay outside the tilted group, so their positions are those of the untilted
 * grid. In money-face the second dollar sign is the first one used again, 32 further right, so a
 * change to the path reaches both eyes. The puff comes last in face-in-clouds because it has to
 * cover the chin.
 */
export const faces: Record<string, string> = {
  confused: `${head}${shine}${eye(33, 45)}${eye(63, 45)}${line('M24 31Q32 25 40 30')}${line('M56 28Q64 30 71 36')}
    ${line('M32 69Q40 62 48 67T65 64', 5)}`,

  'face-in-clouds': `<path fill="#a9c6ea"
    d="M14 62C-2 58 2 36 16 36C14 20 30 12 40 20C50 6 72 12 72 28C90 26 98 48 84 58Z"/>
    <circle cx="48" cy="50" r="32" fill="url(#face)"/>
    ${line('M29 46Q35 52 41 46')}${line('M55 46Q61 52 67 46')}${puff}`,

  'lying-face': `${head}${shine}${eye(30, 42)}${eye(58, 42)}${line('M22 28Q30 22 37 28')}${line('M52 27Q59 23 66 29')}
    ${line('M30 72Q44 79 58 71', 4.5)}
    <path d="M42 50Q70 45 88 52Q94 56 88 60Q70 65 44 61Q37 56 42 50Z" fill="url(#nose)"/>
    <path d="M50 52Q70 49 84 53" fill="none" stroke="#fff" stroke-width="2.5" stroke-linecap="round"
    opacity=".55"/>`,

  'money-face': `${head}${shine}
    <g fill="#1d8a4a"><path id="d"
    d="M30 28H34V32C38 33 41 35 42 39H37C36 37 34 36 32 36C29 36 27.5 37 27.5 39C27.5 41 29 41.5 33 42.5C39 44 42 46 42 50.5C42 55 39 57.5 34 58V62H30V58C25 57 22 55 21.5 50.5H26.5C27 53 29 54 32 54C35 54 37 53 37 51C37 49 35 48.5 31 47.5C26 46 22.5 44.5 22.5 39.5C22.5 35.5 25 33 30 32Z"/>
    <use href="#d" x="32"/></g>
    <path d="M25 66H71C70 76 61 82 48 82S26 76 25 66Z" fill="#6d1423"/>
    <path d="M35 70H61V88Q61 93 56 93H40Q35 93 35 88Z" fill="url(#note)"/>
    <path d="M35 71H61" stroke="#155c33" stroke-width="2" opacity=".5"/>
    <circle cx="48" cy="82" r="5" fill="#e9ffe0"/>`,

  rofl: `<g transform="rotate(-24 48 48)">${head}${shine}${line('M23 42L36 36L24 31', 4.5)}${line('M73 42L60 36L72 31', 4.5)}
    ${laugh(23, 73, 51, 26)}</g>${tear(13, 62, 42)}${tear(80, 33, -80)}`,

  'star-struck': `${head}${cheeks}
    <path d="${star(29, 40, 15)}${star(67, 40, 15)}" fill="#ff3f62" stroke="#c9123f" stroke-width="1.5"
    stroke-linejoin="round"/>
    <path d="M24 37L28 31M62 37L66 31" stroke="#fff" stroke-width="3" stroke-linecap="round" opacity=".7"/>
    ${laugh(27, 69, 59, 21)}`,

  'zany-face': `<g transform="rotate(10 48 48)">${head}${shine}<circle cx="31" cy="41" r="13" fill="#fff"/>
    <circle cx="64" cy="43" r="9" fill="#fff"/>
    <circle cx="35" cy="38" r="6" fill="${ink}"/><circle cx="61" cy="46" r="4.5" fill="${ink}"/>
    <circle cx="33" cy="36" r="2" fill="#fff"/>
    ${line('M19 25Q28 17 38 22')}${line('M57 29Q66 25 73 31')}${laugh(27, 70, 60, 20)}
    <path d="M44 68H64V82A10 10 0 0 1 44 82Z" fill="url(#pink)"/>
    <path d="M54 70V80" stroke="#b33560" stroke-width="2" stroke-linecap="round"/></g>`,

  horns: `<path d="M16 34C6 26 4 12 10 4C14 14 22 18 32 18Z" fill="url(#gold)"/>
    <path d="M80 34C90 26 92 12 86 4C82 14 74 18 64 18Z" fill="url(#gold)"/>
    <circle cx="48" cy="52" r="37" fill="url(#devil)"/>
    <ellipse cx="33" cy="29" rx="12" ry="6" fill="#fff" opacity=".3" transform="rotate(-32 33 29)"/>
    <path d="M22 44Q30 42 42 52Q40 61 31 60Q23 58 22 44ZM74 44Q66 42 54 52Q56 61 65 60Q73 58 74 44Z"
    fill="#fff6d8"/>
    <circle cx="34" cy="53" r="4" fill="#3d0612"/><circle cx="62" cy="53" r="4" fill="#3d0612"/>
    <path d="M19 38L42 49M77 38L54 49" stroke="#5c0919" stroke-width="5" stroke-linecap="round"/>
    <path d="M26 66Q48 76 70 66Q65 83 48 83T26 66Z" fill="#4a0713"/>
    <path d="M32 69L37 76L42 71.5ZM64 69L59 76L54 71.5Z" fill="#fff"/>`,
};
