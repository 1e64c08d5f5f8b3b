import type { FocusEvent } from 'react';
import { isMobileLayout } from '../../ui/isMobileLayout';

/** So many times as high as what the keyboard leaves, a table shows all from the pot down to the player. */
const TABLE_TO_PAGE = 1.45;
/** Pixels. A page that is so high has room for the whole table, as most tablets' is beside the keyboard. */
const ENOUGH_FOR_TABLE = { upright: 600, lying: 390 };
/** Pixels. In a wider page the table lies. */
const WIDEST_UPRIGHT = 600;
/** A keyboard takes more of the page than a browser's bars that come and go. */
const MOST_BESIDE_KEYBOARD = 0.75;

/**
 * The keyboard of a telephone takes half of the page. Instead of pressing all players into the other half, the table
 * keeps what it can of its size, and shows its lower end, where the player sits. The page's open tables would lie on
 * the board there, so it covers them.
 */
export function keepSizeBesideKeyboard({ currentTarget: table, target }: FocusEvent<HTMLElement>): void {
  const view = table.ownerDocument.defaultView;
  if (!isMobileLayout || !view || !target.matches('input[inputmode]') || table.style.minHeight) return;
  const { innerWidth, innerHeight } = view;
  table.style.minHeight = `${table.clientHeight}px`;

  const follow = (): void => {
    // Turned, the page is about as high as it was wide.
    const wholeHeight = view.innerWidth === innerWidth ? innerHeight : innerWidth;
    const isOpen = view.innerHeight < wholeHeight * MOST_BESIDE_KEYBOARD;
    const enough = ENOUGH_FOR_TABLE[view.innerWidth <= WIDEST_UPRIGHT ? 'upright' : 'lying'];
    const isCovering = isOpen && view.innerHeight < enough;
    table.style.minHeight = isOpen ? `${Math.min(enough, view.innerHeight * TABLE_TO_PAGE)}px` : '';
    table.style.zIndex = isCovering ? 'calc(var(--level-bar) + 1)' : '';
    if (isOpen) table.scrollIntoView({ block: 'end' });
    else view.removeEventListener('resize', follow);
  };
  view.addEventListener('resize', follow);
}
