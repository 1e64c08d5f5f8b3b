import { focusManager } from '@tanstack/react-query';

const pages = new Set([document]);
const ownTitle = document.title;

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
  // To save memory, browsers unload a page that has long been behind other tabs, and its windows close. One whose title
  // changes there they keep until memory runs out.
  const windowCount = pages.size - 1;
  document.title = document.hidden && windowCount > 0 ? `${ownTitle} (${windowCount})` : ownTitle;
}

document.addEventListener('visibilitychange', report);
