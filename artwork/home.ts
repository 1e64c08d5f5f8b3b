// Draws the pictures of the start page: node scripts/run.mjs artwork/home.ts [parts of their names]
import { availableParallelism } from 'node:os';
import { desktopPictures } from './home/desktop';
import { homeIcons } from './home/icons';
import { telephonePictures } from './home/telephone';
import { repeat } from './lib/shapes';
import { reportPictures, writePicture } from './lib/svg';
import type { Picture } from './lib/svg';

const parts = process.argv.slice(2);
const waiting = Object.entries({ ...homeIcons, ...desktopPictures, ...telephonePictures }).filter(
  ([path]) => parts.length === 0 || parts.some((part) => path.includes(part)),
);
const written: Picture[] = [];

/** A photograph takes a while, so as many are taken at once as there are cores. */
async function paintNext(): Promise<void> {
  for (let next = waiting.pop(); next; next = waiting.pop()) {
    const [path, paint] = next;
    written.push(writePicture(`lobby/${path}`, await paint()));
  }
}

await Promise.all(repeat(availableParallelism(), paintNext));
reportPictures(written);
