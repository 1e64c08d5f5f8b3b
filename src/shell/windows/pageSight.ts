import { focusManager } from '@tanstack/react-query';

const pages = new Set([document]);

/** Lists that are read again and again rest only when the player sees neither the page nor any window of its own. */
export function followSight(page: Document): () => void {
  pages.add(page);
  page.addEventListener('visibilitychange', report);
  report();
  return () => {
    pages.delete(page);
    page.removeEventListener('visibilitychange', report);
    report();
  };
}

function report(): void {
  focusManager.setFocused([...pages].some(({ hidden }) => !hidden));
}

document.addEventListener('visibilitychange', report);
