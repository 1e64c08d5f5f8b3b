import type { Felt } from '../lib/felt';
import type { Room } from '../lib/room';
import { atelierNineFelt, atelierNineRoom } from './atelierNine';
import { cinnabarLoungeFelt, cinnabarLoungeRoom } from './cinnabarLounge';
import { gildedHeronFelt, gildedHeronRoom } from './gildedHeron';
import { glasshouseFelt, glasshouseRoom } from './glasshouse';
import { harbourExchangeFelt, harbourExchangeRoom } from './harbourExchange';
import { midnightObservatoryFelt, midnightObservatoryRoom } from './midnightObservatory';
import { palazzoCorvoFelt, palazzoCorvoRoom } from './palazzoCorvo';
import { saltmarshClubFelt, saltmarshClubRoom } from './saltmarshClub';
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
];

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
];
