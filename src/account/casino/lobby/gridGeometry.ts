import { isMobileLayout } from '../../../ui/isMobileLayout';

export const GRID_GAP_PX = isMobileLayout ? 10 : 16;
const LEAST_CARD_WIDTH_PX = 170;
/** Below its picture a card names who has made the game. */
const PROVIDER_HEIGHT_PX = 24;

export interface GridGeometry {
  columns: number;
  cardWidth: number;
  cardHeight: number;
}

/** As many cards side by side as fit, in all of the width. Only their pictures name the games, so they are whole. */
export function layOutCards(width: number, gap = GRID_GAP_PX): GridGeometry {
  const columns = Math.max(1, Math.floor((width + gap) / (LEAST_CARD_WIDTH_PX + gap)));
  const cardWidth = Math.floor((width - gap * (columns - 1)) / columns);
  return { columns, cardWidth, cardHeight: Math.ceil((cardWidth * 3) / 4) + PROVIDER_HEIGHT_PX };
}
