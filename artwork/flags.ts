// Paints the flags whose coats of arms weigh more than all the rest: node scripts/run.mjs artwork/flags.ts
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { toWebp } from './lib/raster';
import { drawing, reportPictures, writePicture } from './lib/svg';

const FLAGS_FOLDER = 'node_modules/flag-icons/flags/4x3';
/** Heavier drawings are painted instead. */
const MOST_BYTES = 8_000;
/** Flags are shown up to 22 pixels wide, on screens with up to four dots to the pixel. */
const WIDTH = 88;
const HEIGHT = 66;
const QUALITY = 80;

/** All flags are drawings by name; this one holds a picture. */
function paintFlag(flag: string): string {
  const picture = toWebp(flag, WIDTH, QUALITY).toString('base64');
  return drawing(
    WIDTH,
    HEIGHT,
    `<image width="${WIDTH}" height="${HEIGHT}" href="data:image/webp;base64,${picture}"/>`,
  );
}

const flags = readdirSync(FLAGS_FOLDER)
  .filter((file) => /^[a-z]{2}\.svg$/.test(file))
  .map((file) => ({ code: file.slice(0, 2).toUpperCase(), flag: readFileSync(join(FLAGS_FOLDER, file), 'utf8') }))
  .filter(({ flag }) => flag.length > MOST_BYTES);

reportPictures(flags.map(({ code, flag }) => writePicture(`flags/${code}.svg`, paintFlag(flag))));
