/*
 * Collects the felts and rooms of the separate theme modules into two fixed lists, one for table
 * cloths and one for surroundings. It holds no drawing code of its own.
 */
import type { Felt } from '../lib/felt';
import type { Room } from '../lib/room';
import { abyssalReefFelt } from './abyssalReef';
import { amethystPrismFelt } from './amethystPrism';
import { arcticCircuitFelt, arcticCircuitRoom } from './arcticCircuit';
import { celestialTideFelt } from './celestialTide';
import { crimsonPulseFelt } from './crimsonPulse';
import { desertMirageFelt } from './desertMirage';
import { doodlePokerFelt, doodlePokerRoom } from './doodlePoker';
import { emeraldDecoFelt, emeraldDecoRoom } from './emeraldDeco';
import { highRollerArcadeFelt } from './highRollerArcade';
import { jadePavilionFelt } from './jadePavilion';
import { nordicIceFelt } from './nordicIce';
import { obsidianEmberFelt, obsidianEmberRoom } from './obsidianEmber';
import { pixelParadiseFelt } from './pixelParadise';
import { royalMarbleFelt, royalMarbleRoom } from './royalMarble';
import { sakuraNightFelt, sakuraNightRoom } from './sakuraNight';
import { solarEclipseFelt } from './solarEclipse';
import { synthwaveSunsetFelt } from './synthwaveSunset';
import { venetianVelvetFelt } from './venetianVelvet';

/**
 * Eighteen felts, of which only six come from a module that also supplies a room here.
 */
export const houseFelts: readonly Felt[] = [
  obsidianEmberFelt,
  arcticCircuitFelt,
  emeraldDecoFelt,
  sakuraNightFelt,
  royalMarbleFelt,
  celestialTideFelt,
  crimsonPulseFelt,
  desertMirageFelt,
  amethystPrismFelt,
  jadePavilionFelt,
  solarEclipseFelt,
  abyssalReefFelt,
  synthwaveSunsetFelt,
  nordicIceFelt,
  venetianVelvetFelt,
  pixelParadiseFelt,
  highRollerArcadeFelt,
  doodlePokerFelt,
];

/**
 * Do not pair this list with the felts by position. The first five entries happen to line up, but
 * `doodlePokerRoom` is at index 5 here while its felt is at index 17.
 */
export const houseRooms: readonly Room[] = [
  obsidianEmberRoom,
  arcticCircuitRoom,
  emeraldDecoRoom,
  sakuraNightRoom,
  royalMarbleRoom,
  doodlePokerRoom,
];
