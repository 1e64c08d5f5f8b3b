import type { FocusEvent } from 'react';
import { isMobileLayout } from '../../ui/isMobileLayout';

/** So many times as high as what the keyboard leaves, a table shows all from the pot down to the player. */
const TABLE_TO_PAGE = 1.45;
/** The smallest turned telephones have no room for board and pot: there the player can at least read his cards. */
const SMALLEST_TO_PAGE = 1.7;
/** As in the sheets: the player's controls stand in two lines. */
const WIDEST_OF_SMALLEST = 600;

/**
 * The keyboard of a telephone takes half of the page. Instead of pressing all players into the other half, the table
 * keeps what it can of its size, and shows its lower end, where the player sits. The page's open tables would lie on
 * the board there, so it covers them.
 */
export function keepSizeBesideKeyboard({ currentTarget: table, target }: FocusEvent<HTMLElement>): void {
  const view = table.ownerDocument.defaultView;
  if (!isMobileLayout || !view || !target.matches('input[inputmode]') || table.style.minHeight) return;
  const { innerWidth, innerHeight } = view;
  const { clientHeight } = table;
  table.style.minHeight = `${clientHeight}px`;
  const isSmallest = innerHeight < innerWidth && innerWidth <= WIDEST_OF_SMALLEST;
  const tableToPage = isSmallest ? SMALLEST_TO_PAGE : TABLE_TO_PAGE;

  const follow = (): void => {
    const isOpen = view.innerWidth === innerWidth && view.innerHeight < innerHeight;
    if (isOpen) {
      table.style.minHeight = `${Math.min(clientHeight, view.innerHeight * tableToPage)}px`;
      table.style.zIndex = 'calc(var(--level-bar) + 1)';
      table.scrollIntoView({ block: 'end' });
      return;
    }
    table.style.minHeight = '';
    table.style.zIndex = '';
    view.removeEventListener('resize', follow);
  };
  view.addEventListener('resize', follow);
}
