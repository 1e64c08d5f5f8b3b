// Draws the marks of those who organise tournaments: node scripts/run.mjs artwork/organisers.ts
import { drawing, reportPictures, writePicture } from './lib/svg';

const SIZE = 22;

/**
 * `name` ends up in the file name, so two marks must not share one. `sign` is a path that is
 * stroked and never filled, even where it closes.
 */
interface Mark {
  name: string;
  ground: string;
  sign: string;
}

/**
 * The signs keep between 4.5 and 17.5 of the 22, which leaves room for the stroke. The ring of
 * "orbit" ends at 10.9 instead of 11, because SVG leaves out an arc whose two ends are the same
 * point.
 */
const marks: Mark[] = [
  { name: 'anchor', ground: '#2f6fdd', sign: 'M11 5V17M8 8H14M5 12Q6 17 11 17Q16 17 17 12' },
  { name: 'arch', ground: '#8a5cf0', sign: 'M5 17V11A6 6 0 0 1 17 11V17M9 17V12A2 2 0 0 1 13 12V17' },
  { name: 'bolt', ground: '#e0a11b', sign: 'M12.5 4.5L6.5 12H11L9.5 17.5L15.5 10H11Z' },
  { name: 'crest', ground: '#c2365a', sign: 'M6 5H16V11Q16 15.5 11 17.5Q6 15.5 6 11ZM11 5V17' },
  { name: 'dune', ground: '#d0722d', sign: 'M4.5 16Q8 8 11 12T17.5 8M4.5 16H17.5' },
  { name: 'orbit', ground: '#1f8f8a', sign: 'M5 13Q11 18 17 9M11 7A4 4 0 1 1 10.9 7Z' },
  { name: 'peak', ground: '#4a7d3a', sign: 'M4.5 16.5L9 8L12 13L14 10L17.5 16.5Z' },
  { name: 'signal', ground: '#3d8fc6', sign: 'M6 16V13M11 16V9M16 16V5' },
  { name: 'spiral', ground: '#a8479c', sign: 'M11 11Q13 11 13 13T10 15T7 11T11 6.5T16 11' },
  { name: 'tide', ground: '#566079', sign: 'M5 9Q8 6 11 9T17 9M5 14Q8 11 11 14T17 14' },
];

reportPictures(
  marks.map(({ name, ground, sign }) =>
    writePicture(
      `lobby/organiser-${name}.svg`,
      drawing(
        SIZE,
        SIZE,
        `<rect width="${SIZE}" height="${SIZE}" rx="5" fill="${ground}"/>
        <path d="${sign}" fill="none" stroke="#fff" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"/>`,
      ),
    ),
  ),
);
