import type { TablePoint } from './TableThrowables';

/** The middle of a player's avatar on the throwable layer of a table; null when either isn't in the document. */
export function getTableReactionPoint(document: Document, roomId: string, userId: string): TablePoint | null {
  const layer = findMarked(document, 'data-poker-table-reaction-overlay-room-id', roomId);
  const avatar = findMarked(document, 'data-poker-reaction-player-avatar', userId);
  if (!layer || !avatar) return null;
  const corner = layer.getBoundingClientRect();
  const box = avatar.getBoundingClientRect();
  return { x: box.left + box.width / 2 - corner.left, y: box.top + box.height / 2 - corner.top };
}

function findMarked(document: Document, marker: string, value: string): Element | null {
  return document.querySelector(`[${marker}="${CSS.escape(value)}"]`);
}
