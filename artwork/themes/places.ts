/*
 * Collects another group of themes, one list of felts and one of rooms, out of modules that each
 * supply both. It holds no logic: the order of the entries is simply the order in which a reader
 * of the lists meets them. Both lists are typed read-only, so other code can't add to them without
 * a type error; a new theme is entered here, with its import and a line in each list.
 */
import type { Felt } from '../lib/felt';
import type { Room } from '../lib/room';
import { afterHoursGarageFelt, afterHoursGarageRoom } from './afterHoursGarage';
import { alpineChaletFelt, alpineChaletRoom } from './alpineChalet';
import { atelierNineFelt, atelierNineRoom } from './atelierNine';
import { atticGameFelt, atticGameRoom } from './atticGame';
import { backOfTheBakeryFelt, backOfTheBakeryRoom } from './backOfTheBakery';
import { captainsCabinFelt, captainsCabinRoom } from './captainsCabin';
import { casaMarisolFelt, casaMarisolRoom } from './casaMarisol';
import { cinnabarLoungeFelt, cinnabarLoungeRoom } from './cinnabarLounge';
import { gildedHeronFelt, gildedHeronRoom } from './gildedHeron';
import { glasshouseFelt, glasshouseRoom } from './glasshouse';
import { harbourExchangeFelt, harbourExchangeRoom } from './harbourExchange';
import { highPlainsSaloonFelt, highPlainsSaloonRoom } from './highPlainsSaloon';
import { midnightObservatoryFelt, midnightObservatoryRoom } from './midnightObservatory';
import { palazzoCorvoFelt, palazzoCorvoRoom } from './palazzoCorvo';
import { riverboatStateroomFelt, riverboatStateroomRoom } from './riverboatStateroom';
import { saltmarshClubFelt, saltmarshClubRoom } from './saltmarshClub';
import { soundstageFourFelt, soundstageFourRoom } from './soundstageFour';
import { towerFortyOneFelt, towerFortyOneRoom } from './towerFortyOne';
import { vaultSeventeenFelt, vaultSeventeenRoom } from './vaultSeventeen';

/** Studios, card rooms and private games: each a place with a light of its own. */
export const placeFelts: readonly Felt[] = [
  midnightObservatoryFelt,
  glasshouseFelt,
  atelierNineFelt,
  cinnabarLoungeFelt,
  vaultSeventeenFelt,
  harbourExchangeFelt,
  gildedHeronFelt,
  saltmarshClubFelt,
  palazzoCorvoFelt,
  highPlainsSaloonFelt,
  towerFortyOneFelt,
  casaMarisolFelt,
  captainsCabinFelt,
  backOfTheBakeryFelt,
  atticGameFelt,
  riverboatStateroomFelt,
  alpineChaletFelt,
  soundstageFourFelt,
  afterHoursGarageFelt,
];

/**
 * Here each felt has its room, 19 of each, in the same order. Keep it so when adding or moving a
 * theme, and change both lists together. The types won't notice a room left out, since the two
 * arrays are checked apart from each other. Code that handles several groups still shouldn't rely
 * on equal positions, as the outings have a felt without a room.
 */
export const placeRooms: readonly Room[] = [
  midnightObservatoryRoom,
  glasshouseRoom,
  atelierNineRoom,
  cinnabarLoungeRoom,
  vaultSeventeenRoom,
  harbourExchangeRoom,
  gildedHeronRoom,
  saltmarshClubRoom,
  palazzoCorvoRoom,
  highPlainsSaloonRoom,
  towerFortyOneRoom,
  casaMarisolRoom,
  captainsCabinRoom,
  backOfTheBakeryRoom,
  atticGameRoom,
  riverboatStateroomRoom,
  alpineChaletRoom,
  soundstageFourRoom,
  afterHoursGarageRoom,
];
