/*
 * Gathers the felts and rooms of one group of themes into two read-only lists. Nothing is drawn or
 * changed here: the themes are built in their own modules, and importing this one loads them all.
 * A new theme needs its import and an entry in the felts, plus one in the rooms if it has a room.
 */
import type { Felt } from '../lib/felt';
import type { Room } from '../lib/room';
import { blockKingdomFelt, blockKingdomRoom } from './blockKingdom';
import { bluebirdCellarFelt, bluebirdCellarRoom } from './bluebirdCellar';
import { canalQuarterFelt, canalQuarterRoom } from './canalQuarter';
import { cloudLinerFelt, cloudLinerRoom } from './cloudLiner';
import { dungeonKeepFelt, dungeonKeepRoom } from './dungeonKeep';
import { goldenMedinaFelt, goldenMedinaRoom } from './goldenMedina';
import { marbleForumFelt, marbleForumRoom } from './marbleForum';
import { midnightDinerFelt, midnightDinerRoom } from './midnightDiner';
import { midwinterLightsFelt, midwinterLightsRoom } from './midwinterLights';
import { mirrorballSevenFelt, mirrorballSevenRoom } from './mirrorballSeven';
import { orbitalStationFelt, orbitalStationRoom } from './orbitalStation';
import { pumpkinNightFelt, pumpkinNightRoom } from './pumpkinNight';
import { rainOnNinthFelt, rainOnNinthRoom } from './rainOnNinth';
import { ringsideClubFelt, ringsideClubRoom } from './ringsideClub';
import { sleeperExpressFelt, sleeperExpressRoom } from './sleeperExpress';
import { synthwaveKlassikFelt } from './synthwaveKlassik';
import { templeOfTheSunFelt, templeOfTheSunRoom } from './templeOfTheSun';
import { tikiHideawayFelt, tikiHideawayRoom } from './tikiHideaway';

/** Seasons, old and faraway places, evenings out and journeys. */
export const outingFelts: readonly Felt[] = [
  midwinterLightsFelt,
  pumpkinNightFelt,
  templeOfTheSunFelt,
  marbleForumFelt,
  rainOnNinthFelt,
  canalQuarterFelt,
  goldenMedinaFelt,
  mirrorballSevenFelt,
  midnightDinerFelt,
  synthwaveKlassikFelt,
  sleeperExpressFelt,
  cloudLinerFelt,
  orbitalStationFelt,
  dungeonKeepFelt,
  blockKingdomFelt,
  bluebirdCellarFelt,
  tikiHideawayFelt,
  ringsideClubFelt,
];

/**
 * One entry shorter than the felts, because synthwaveKlassik brings a felt but no room. Up to
 * midnightDiner both lists run in step; after it they are shifted by one: index 9 is
 * synthwaveKlassikFelt there and sleeperExpressRoom here. So never pair a felt with its room by
 * position; orbitalStation and pumpkinNight, for instance, give both halves the same name, which
 * can serve instead.
 */
export const outingRooms: readonly Room[] = [
  midwinterLightsRoom,
  pumpkinNightRoom,
  templeOfTheSunRoom,
  marbleForumRoom,
  rainOnNinthRoom,
  canalQuarterRoom,
  goldenMedinaRoom,
  mirrorballSevenRoom,
  midnightDinerRoom,
  sleeperExpressRoom,
  cloudLinerRoom,
  orbitalStationRoom,
  dungeonKeepRoom,
  blockKingdomRoom,
  bluebirdCellarRoom,
  tikiHideawayRoom,
  ringsideClubRoom,
];
