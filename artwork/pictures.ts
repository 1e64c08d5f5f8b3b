// Draws the pictures outside the table: node scripts/run.mjs artwork/pictures.ts
import { reportPictures, writePicture } from './lib/svg';
import { chip, cryptoCoins, dollarCoin } from './pictures/coins';
import { flags } from './pictures/flags';
import { drawAnimatedIcon, drawAppIcon, drawLogoMark, drawWordmark } from './pictures/logo';
import { notificationIcons } from './pictures/notifications';

const writeAll = (folder: string, drawings: Record<string, string>) =>
  Object.entries(drawings).map(([name, drawing]) => writePicture(`${folder}/${name}.svg`, drawing));

reportPictures([
  writePicture('logo.svg', drawWordmark()),
  writePicture('logo-mark.svg', drawLogoMark()),
  writePicture('app-icon.svg', drawAppIcon(42)),
  writePicture('favicon.svg', drawAppIcon(52)),
  writePicture('animated-icon.svg', drawAnimatedIcon(2.2)),
  writePicture('animated-icon-slow.svg', drawAnimatedIcon(7)),
  writePicture('dollar-coin.svg', dollarCoin),
  writePicture('lobby/mobile/chip.svg', chip),
  ...writeAll('notification', notificationIcons),
  ...writeAll('flags', flags),
  ...writeAll('../crypto', cryptoCoins),
]);
