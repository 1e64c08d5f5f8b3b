import type { FocusEvent } from 'react';
import { isMobileLayout } from '../../ui/isMobileLayout';

/**
 * The keyboard of a telephone takes half of the page. Instead of pressing all players into the other half, the table
 * keeps its size, and shows its lower end, where the player sits.
 */
export function keepSizeBesideKeyboard({ currentTarget: table, target }: FocusEvent<HTMLElement>): void {
  const view = table.ownerDocument.defaultView;
  if (!isMobileLayout || !view || !target.matches('input[inputmode]') || table.style.minHeight) return;
  const { innerWidth, innerHeight } = view;
  table.style.minHeight = `${table.clientHeight}px`;

  const follow = (): void => {
    const isOpen = view.innerWidth === innerWidth && view.innerHeight < innerHeight;
    if (isOpen) {
      table.scrollIntoView({ block: 'end' });
      return;
    }
    table.style.minHeight = '';
    view.removeEventListener('resize', follow);
  };
  view.addEventListener('resize', follow);
}
