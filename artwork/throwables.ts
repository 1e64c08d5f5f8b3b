// Draws what players throw at each other: node scripts/run.mjs artwork/throwables.ts
import { lean, reportPictures, writePicture } from './lib/svg';
import { creatures } from './throwables/creatures';
import { faces } from './throwables/faces';
import { paintsFor } from './throwables/paints';
import { things } from './throwables/things';

/**
 * One flat list of names: if two groups shared a name, the later group's drawing would replace the
 * earlier one.
 */
const drawings = Object.entries({ ...faces, ...creatures, ...things });

reportPictures(
  drawings.map(([name, drawing]) => {
    // Only the gradients that this drawing mentions are put into its file.
    const markup = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96">${paintsFor(drawing)}${drawing}</svg>`;
    return writePicture(`poker/throwables/${name}.svg`, lean(markup));
  }),
);
