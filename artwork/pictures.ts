// Draws the pictures outside the table: node scripts/run.mjs artwork/pictures.ts
import { reportPictures, writePicture } from './lib/svg';
import { drawAnimatedIcon, drawAppIcon, drawLogoMark, drawWordmark } from './pictures/logo';

reportPictures([
  writePicture('logo.svg', drawWordmark()),
  writePicture('logo-mark.svg', drawLogoMark()),
  writePicture('app-icon.svg', drawAppIcon(42)),
  writePicture('favicon.svg', drawAppIcon(52)),
  writePicture('animated-icon.svg', drawAnimatedIcon(2.2)),
  writePicture('animated-icon-slow.svg', drawAnimatedIcon(7)),
]);
