import type { Felt } from '../lib/felt';
import type { Room } from '../lib/room';
import { amethystPrismFelt } from './amethystPrism';
import { arcticCircuitFelt, arcticCircuitRoom } from './arcticCircuit';
import { celestialTideFelt } from './celestialTide';
import { crimsonPulseFelt } from './crimsonPulse';
import { desertMirageFelt } from './desertMirage';
import { emeraldDecoFelt, emeraldDecoRoom } from './emeraldDeco';
import { jadePavilionFelt } from './jadePavilion';
import { obsidianEmberFelt, obsidianEmberRoom } from './obsidianEmber';
import { royalMarbleFelt, royalMarbleRoom } from './royalMarble';
import { sakuraNightFelt, sakuraNightRoom } from './sakuraNight';
import { solarEclipseFelt } from './solarEclipse';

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
];

export const houseRooms: readonly Room[] = [
  obsidianEmberRoom,
  arcticCircuitRoom,
  emeraldDecoRoom,
  sakuraNightRoom,
  royalMarbleRoom,
];
