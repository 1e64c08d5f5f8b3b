/*
 * Describes the picture behind a table screen and works out which image file the native one uses.
 * The registry starts from the room default, whose source holds no path; the path is built from
 * the viewport and the kind of table when it is asked for.
 */
import { withAppearanceRevision } from '../cards/appearanceRevision';
import type { AppearanceViewport } from './nativeTableArtwork';
import { PresetRegistry } from './PresetRegistry';

/** The picture behind a whole table screen. */
export interface GameRoomBackgroundPreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  /** "native": the picture of the room's kind. */
  readonly source: { readonly kind: 'native' };
}

export interface GameRoomBackgroundContext {
  viewport: AppearanceViewport;
  isTournamentTable: boolean;
  isFinalTournamentTable: boolean;
}

export const DEFAULT_GAME_ROOM_BACKGROUND_NAME = 'default';

export const roomDefaultBackground: GameRoomBackgroundPreset = {
  name: DEFAULT_GAME_ROOM_BACKGROUND_NAME,
  displayName: 'Room Default',
  swatch: 'linear-gradient(90deg, #141720, #343846)',
  source: { kind: 'native' },
};

export const defaultGameRoomBackgroundRegistry = new PresetRegistry(roomDefaultBackground);

export function resolveNativeRoomBackground(context: GameRoomBackgroundContext): string {
  const { viewport, isTournamentTable, isFinalTournamentTable } = context;
  // The final is asked about first, so it wins whatever isTournamentTable says: a final on
  // 'desktop' gives 'desktop-tournament-final-background.webp'.
  const kind = isFinalTournamentTable ? '-tournament-final' : isTournamentTable ? '-tournament' : '';
  return withAppearanceRevision(`./images/table/${viewport}${kind}-background.webp`);
}
