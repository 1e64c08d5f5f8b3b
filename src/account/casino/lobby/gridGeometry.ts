import { isMobileLayout } from '../../../ui/isMobileLayout';

export const CARD_HEIGHT_PX = 172;
export const GRID_GAP_PX = isMobileLayout ? 10 : 16;
const LEAST_CARD_WIDTH_PX = 170;

export interface GridGeometry {
  columns: number;
  cardWidth: number;
}

/** As many cards side by side as fit, in all of the width. */
export function layOutCards(width: number, gap = GRID_GAP_PX): GridGeometry {
  const columns = Math.max(1, Math.floor((width + gap) / (LEAST_CARD_WIDTH_PX + gap)));
  return { columns, cardWidth: Math.floor((width - gap * (columns - 1)) / columns) };
}
