// Paints the felts and rooms that players choose: node scripts/run.mjs artwork/themes.ts [names]
import { writeFelt } from './lib/felt';
import { writeRoom } from './lib/room';
import { reportPictures } from './lib/svg';
import { houseFelts, houseRooms } from './themes/houseThemes';
import { outingFelts, outingRooms } from './themes/outings';
import { placeFelts, placeRooms } from './themes/places';

const felts = [...houseFelts, ...placeFelts, ...outingFelts];
const rooms = [...houseRooms, ...placeRooms, ...outingRooms];

const names = process.argv.slice(2);
/**
 * Without names each theme passes. A given name must match in full, and it selects a felt and a
 * room alike where both carry it.
 */
const isWanted = ({ name }: { name: string }): boolean => names.length === 0 || names.includes(name);

/**
 * One theme can yield several pictures, hence flatMap; felts are painted before rooms, and the
 * listing keeps that order.
 */
const pictures = [...felts.filter(isWanted).flatMap(writeFelt), ...rooms.filter(isWanted).flatMap(writeRoom)];
for (const { path, bytes } of pictures) console.log(`${(bytes / 1024).toFixed(0).padStart(4)} kB  ${path}`);
reportPictures(pictures);
