/*
 * Pairs each file name with a function that yields its content, handed to PageFiles without being
 * called here.
 */
import { bundleScript, PageFiles, readFont, readStyles } from '../../ground/PageFiles';

const SOURCES = 'practice-server/casino/page/client';

/** What the games' pages load. */
export const gameFiles = new PageFiles([
  ['game.css', () => readStyles(`${SOURCES}/game.css`)],
  ['game.js', () => bundleScript(`${SOURCES}/main.ts`)],
  ['inter.woff2', readFont],
]);
