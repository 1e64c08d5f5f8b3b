// Draws the pictures outside the table: node scripts/run.mjs artwork/pictures.ts
import { toPng } from './lib/raster';
import { reportPictures, writePicture } from './lib/svg';
import { chip, cryptoCoins, dollarCoin } from './pictures/coins';
import { joinFrames, momentsOf } from './pictures/frames';
import {
  crown,
  didYouKnow,
  freeroll,
  players,
  satellite,
  scheduleTools,
  spinningChipAt,
  tableIcon,
  tournamentLogo,
  trophyAt,
} from './pictures/lobby';
import { drawAnimatedIcon, drawAppIcon, drawLogoMark, drawWordmark } from './pictures/logo';
import { notificationIcons } from './pictures/notifications';
import { animals } from './portraits/animals';
import { drawPortrait } from './portraits/parts';

/**
 * The keys of `drawings` become the file names. Callers spread the result into their list, and a
 * key must not match a name that the same folder gets elsewhere: "lobby/mobile" already has
 * players, chip and crown.
 */
const writeAll = (folder: string, drawings: Record<string, string>) =>
  Object.entries(drawings).map(([name, drawing]) => writePicture(`${folder}/${name}.svg`, drawing));

/**
 * One PNG for each moment, kept in order, because the order of the array is the order handed to
 * `joinFrames`.
 */
const trophyFrames = momentsOf(36).map((way) => toPng(trophyAt(way), 64));
const chipFrames = momentsOf(26).map((way) => toPng(spinningChipAt(way), 52));

// The arguments after the format are ffmpeg options. `-loop 0` repeats the trophy without end. A
// GIF holds few colours, so the chip's frames are split in two: one copy yields the palette and
// the other is drawn with it. `-update 1` writes a single image to a plain file name. Avatars are
// numbered by their place in `animals`, so an animal put in the middle renumbers those after it.
reportPictures([
  writePicture('logo.svg', drawWordmark()),
  writePicture('logo-mark.svg', drawLogoMark()),
  writePicture('app-icon.svg', drawAppIcon(42)),
  writePicture('favicon.svg', drawAppIcon(52)),
  writePicture('animated-icon.svg', drawAnimatedIcon(2.2)),
  writePicture('animated-icon-slow.svg', drawAnimatedIcon(7)),
  writePicture('dollar-coin.svg', dollarCoin),
  writePicture('table-icon.svg', tableIcon),
  writePicture('lobby/players.svg', players),
  writePicture('lobby/freeroll.svg', freeroll),
  writePicture('lobby/satellite.svg', satellite),
  writePicture('lobby/mobile/players.svg', players),
  writePicture('lobby/mobile/chip.svg', chip),
  writePicture('lobby/mobile/crown.svg', crown),
  ...writeAll('lobby/mobile', scheduleTools),
  writePicture('login/did-you-know.svg', didYouKnow),
  writePicture('tournament/default.png', toPng(tournamentLogo, 160)),
  writePicture(
    'tournament/velmora-trophy-animated.webp',
    joinFrames(trophyFrames, 15, 'webp', ['-c:v', 'libwebp_anim', '-quality', '70', '-loop', '0']),
  ),
  writePicture(
    'velmora-emojis/vlmcircle.gif',
    joinFrames(chipFrames, 20, 'gif', ['-filter_complex', 'split[a][b];[a]palettegen[p];[b][p]paletteuse']),
  ),
  ...animals.map((animal, index) =>
    writePicture(
      `avatar/default-avatar-${index + 1}.jpg`,
      joinFrames([toPng(drawPortrait(animal), 200)], 1, 'jpg', ['-q:v', '4', '-update', '1']),
    ),
  ),
  ...writeAll('notification', notificationIcons),
  ...writeAll('../crypto', cryptoCoins),
]);
