// Draws the lobby of a tournament: node scripts/run.mjs artwork/tournamentLobby.ts
import { toPng } from './lib/raster';
import { suitOutlines, suits } from './lib/suits';
import { drawing, reportPictures, writePicture } from './lib/svg';
import { darkFoot, goldGradient, trophyCup } from './lib/trophy';

/**
 * The same three strings in the same box of 200 by 220 make the prize graphic of trophies.ts, so a
 * change in lib/trophy alters both pictures.
 */
const trophyIcon = drawing(200, 220, `${goldGradient('g')}${darkFoot}${trophyCup}`);

/**
 * The arcs of radius 3 at both ends are drawn against the direction of the outline, so they bite
 * into the ticket: at the right edge from 30 in to 27, at the left from 2 in to 5.
 */
const ticketIcon = drawing(
  32,
  32,
  `<linearGradient id="t" x2=".4" y2="1"><stop stop-color="#ffe08a"/><stop offset="1" stop-color="#e0a32c"/></linearGradient>
  <g transform="rotate(-18 16 16)">
    <path fill="url(#t)" d="M3 8H29Q30 8 30 9V13A3 3 0 0 0 30 19V23Q30 24 29 24H3Q2 24 2 23V19A3 3 0 0 0 2 13V9Q2 8 3 8Z"/>
    <path stroke="#7a4a0e" stroke-width="1.6" stroke-dasharray="2 2" d="M21 9.5V22.5"/>
    <path fill="#7a4a0e" d="M12 11L13.6 14.4L17.3 14.8L14.5 17.2L15.3 20.9L12 19L8.7 20.9L9.5 17.2L6.7 14.8L10.4 14.4Z"/>
  </g>`,
);

const seats = Array.from({ length: 8 }, (_, index) => {
  // The half step keeps chairs off the table's ends and the middles of its long sides. Index 0
  // stands at 22.5 degrees, which gives x 181.3 and y 79.1.
  const angle = ((index + 0.5) / 8) * 2 * Math.PI;
  return `<circle cx="${100 + Math.cos(angle) * 88}" cy="${60 + Math.sin(angle) * 50}" r="8" fill="#8d93a5"/>`;
}).join('');

/** A table with its chairs, from above. */
const emptyTable = drawing(
  200,
  120,
  `<radialGradient id="f" cy=".4"><stop stop-color="#d92a55"/><stop offset="1" stop-color="#7c0d2c"/></radialGradient>
  ${seats}
  <rect x="18" y="16" width="164" height="88" rx="44" fill="#1b1c22"/>
  <rect x="22" y="19" width="156" height="80" rx="40" fill="#4a4d5a"/>
  <rect x="29" y="26" width="142" height="66" rx="33" fill="url(#f)"/>
  <rect x="40" y="36" width="120" height="46" rx="23" fill="none" stroke="#fff" stroke-opacity=".28" stroke-width="1.5"/>
  <g fill="#fff" fill-opacity=".9">${[66, 81, 96, 111, 126].map((x) => `<rect x="${x - 1}" y="51" width="11" height="16" rx="2"/>`).join('')}</g>`,
);

/** Spotlights over a dark hall in which the four suits hang; calm where the words stand, on the left. */
function hall(width: number, height: number, lightX: number): string {
  // Each ray is a triangle hung at a point 40 above the picture and turned about that point. It
  // runs down to twice the height, so that even the one turned by 46 degrees ends below the edge:
  // at a height of 255 its middle still reaches about 342.
  const rays = [-46, -24, -4, 18, 40]
    .map(
      (turn) =>
        `<path transform="rotate(${turn} ${lightX} -40)" d="M${lightX} -40L${lightX - 42} ${height * 2}H${lightX + 42}Z"/>`,
    )
    .join('');
  const size = height * 0.62;
  // The signs stand a little more than their own size apart, counted from the light. With a height
  // of 255 and the light at 800 they are 158 large and start at 468, 636, 803 and 971, which
  // leaves the left free.
  const signs = suits
    .map((suit, index) => {
      const x = lightX - size * 2.1 + index * size * 1.06;
      // Odd signs hang lower, at 76.5 instead of 25.5 for a height of 255.
      const y = height * (index % 2 === 0 ? 0.1 : 0.3);
      return `<path transform="translate(${x} ${y})scale(${size / 100})" d="${suitOutlines[suit]}"/>`;
    })
    .join('');
  // The order is that of the paint: ground, glow, rays, signs, and last the shade that darkens all
  // of them towards the bottom. The glow is measured in units of the picture, for by default it
  // would be stretched to an ellipse in so wide a band.
  return drawing(
    width,
    height,
    `<linearGradient id="b"><stop stop-color="#2b1a24"/><stop offset=".55" stop-color="#571230"/>
      <stop offset="1" stop-color="#36101f"/></linearGradient>
    <radialGradient id="h" gradientUnits="userSpaceOnUse" cx="${lightX}" cy="0" r="${height * 1.7}">
      <stop stop-color="#ff5b86" stop-opacity=".5"/><stop offset="1" stop-color="#ff5b86" stop-opacity="0"/></radialGradient>
    <linearGradient id="d" x2="0" y2="1"><stop offset=".35" stop-color="#16141b" stop-opacity="0"/>
      <stop offset="1" stop-color="#16141b" stop-opacity=".82"/></linearGradient>
    <rect width="${width}" height="${height}" fill="url(#b)"/>
    <rect width="${width}" height="${height}" fill="url(#h)"/>
    <g fill="#ffd0dc" fill-opacity=".055">${rays}</g>
    <g fill="#fff" fill-opacity=".05">${signs}</g>
    <rect width="${width}" height="${height}" fill="url(#d)"/>`,
  );
}

reportPictures([
  writePicture('tournament/trophy-icon.svg', trophyIcon),
  writePicture('tournament/ticket-icon.svg', ticketIcon),
  writePicture('tournament/table-empty.png', toPng(emptyTable, 260)),
  writePicture('tournament/lobby-background.png', toPng(hall(1200, 255, 800), 1200)),
  writePicture('tournament/lobby-mobile-background.png', toPng(hall(430, 300, 215), 860)),
]);
