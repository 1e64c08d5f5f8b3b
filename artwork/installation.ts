// Draws the icons of the installed page and of the desktop program: node scripts/run.mjs artwork/installation.ts
import { toPng } from './lib/raster';
import { drawing, reportPictures, writePicture } from './lib/svg';
import { drawAppIcon, drawWordmark } from './pictures/logo';

/** Systems cut a maskable icon to a shape of their own: the tile runs to the edges, the emblem keeps to the middle. */
const maskableIcon = drawAppIcon(34).replace(' rx="15"', '');

/** Behind the two icons of the disk image, whose names the system writes in black: the program's, and the folder's. */
const DISK_IMAGE_WIDTH = 540;
const diskImage = drawing(
  DISK_IMAGE_WIDTH,
  380,
  `<linearGradient id="head" x2="1"><stop stop-color="#191a1f"/><stop offset="1" stop-color="#4a0f24"/></linearGradient>
  <rect width="540" height="380" fill="#f3f1f4"/><rect width="540" height="96" fill="url(#head)"/>
  ${drawWordmark().replace('<svg ', '<svg x="185" y="36" width="170" height="24" ')}
  <g fill="none" stroke="#e5134d" stroke-width="6" stroke-linecap="round" stroke-linejoin="round">
    <path d="M236 220H304"/><path d="M284 200L304 220L284 240"/>
  </g>`,
);

reportPictures([
  ...[64, 192, 512].map((size) =>
    writePicture(`../pwa-${size}x${size}.png`, toPng(drawAppIcon(size > 64 ? 42 : 52), size)),
  ),
  writePicture('../maskable-icon-512x512.png', toPng(maskableIcon, 512)),
  writePicture('../dmg-background.png', toPng(diskImage, DISK_IMAGE_WIDTH)),
]);
