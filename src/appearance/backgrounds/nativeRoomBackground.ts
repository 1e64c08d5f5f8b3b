import { withAppearanceRevision } from '../../cards/appearanceRevision';
import type { AppearanceViewport } from '../AppearanceViewport';
import type { GameRoomBackgroundContext } from './GameRoomBackgroundPreset';

/** The pictures of a room by its kind. */
export const nativeRoomBackgroundImages = {
  desktop: describeImages('desktop'),
  mobile: describeImages('mobile'),
};

export function resolveNativeRoomBackground(context: GameRoomBackgroundContext): string {
  const images = nativeRoomBackgroundImages[context.viewport];
  if (context.isFinalTournamentTable) return images.finalTournament;
  return context.isTournamentTable ? images.tournament : images.regular;
}

// Addresses are relative to the page, which may lie in any folder.
function describeImages(viewport: AppearanceViewport) {
  const path = `./images/table/${viewport}`;
  return {
    regular: withAppearanceRevision(`${path}-background.webp`),
    tournament: withAppearanceRevision(`${path}-tournament-background.webp`),
    finalTournament: withAppearanceRevision(`${path}-tournament-final-background.webp`),
  };
}
