import type { TablePoint } from './TableThrowables';

/** The middle of a player's avatar on the throwable layer of a table; null when either isn't in the document. */
export function getTableReactionPoint(document: Document, roomId: string, userId: string): TablePoint | null {
  const layer = findMarked(document, 'data-poker-table-reaction-overlay-room-id', roomId);
  const avatar = findMarked(document, 'data-poker-reaction-player-avatar', userId);
  if (!layer || !avatar) return null;
  const corner = layer.getBoundingClientRect();
  const box = avatar.getBoundingClientRect();
  // A small window shows the table as a smaller picture of itself.
  const scale = corner.width / layer.offsetWidth || 1;
  return {
    x: (box.left + box.width / 2 - corner.left) / scale,
    y: (box.top + box.height / 2 - corner.top) / scale,
  };
}

function findMarked(document: Document, marker: string, value: string): HTMLElement | null {
  return document.querySelector<HTMLElement>(`[${marker}="${CSS.escape(value)}"]`);
}
