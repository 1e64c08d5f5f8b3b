/*
 * Moves the focus among the tiles of the list by keyboard. The tiles are read from the document at
 * each key press, so the order is that of the page and runs on across the categories.
 */
import type { KeyboardEvent } from 'react';

/** The arrow keys lead from one character to the next, up and down to the nearest of the next row. */
export function moveAmongTiles(event: KeyboardEvent<HTMLElement>): void {
  const tiles = [...event.currentTarget.querySelectorAll<HTMLElement>('button[aria-pressed]')];
  const index = tiles.indexOf(event.target as HTMLElement);
  const next = index < 0 ? undefined : findNext(tiles, index, event.key);
  // At an edge, or for another key, the event is left alone and the browser can still scroll the
  // list.
  if (!next) return;
  event.preventDefault();
  next.focus();
}

function findNext(tiles: readonly HTMLElement[], index: number, key: string): HTMLElement | undefined {
  switch (key) {
    case 'ArrowLeft':
      return tiles[index - 1];
    case 'ArrowRight':
      return tiles[index + 1];
    case 'ArrowUp':
      // Reversed, so that the search starts with the tile just before this one and meets the row
      // above first.
      return findInNextRow(tiles.slice(0, index).reverse(), tiles[index]!);
    case 'ArrowDown':
      return findInNextRow(tiles.slice(index + 1), tiles[index]!);
    case 'Home':
      return tiles[0];
    case 'End':
      return tiles.at(-1);
    default:
      return undefined;
  }
}

/** `others` begin with the nearest. */
function findInNextRow(others: readonly HTMLElement[], tile: HTMLElement): HTMLElement | undefined {
  const { left, top } = tile.getBoundingClientRect();
  const places = others.map((other) => ({ other, place: other.getBoundingClientRect() }));
  // The first tile whose top differs by more than a pixel marks the next row. In the first or last
  // row there is none, and the result is undefined.
  const rowTop = places.find(({ place }) => Math.abs(place.top - top) > 1)?.place.top;
  const row = places.filter(({ place }) => place.top === rowTop);
  // From a tile at left 100, a row at 0, 80 and 160 has the distances 100, 20 and 60, so the one
  // at 80 is taken.
  const distance = ({ place }: (typeof row)[number]): number => Math.abs(place.left - left);
  return row.sort((one, another) => distance(one) - distance(another))[0]?.other;
}
