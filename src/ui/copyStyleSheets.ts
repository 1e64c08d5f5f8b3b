export interface StyleSheetCopy {
  /** Settles when the window has the sheets that the page itself has by now. */
  whenStyled(): Promise<void>;
  stop(): void;
}

type SheetElement = HTMLLinkElement | HTMLStyleElement;

const SHEETS = 'link[rel="stylesheet"][href], style';
/** The page has these files at hand, so this only runs out when the browser has dropped them. */
const PATIENCE_MS = 3000;

/**
 * Gives a popup window the style sheets of the page that draws into it, and keeps following: a screen that is loaded
 * later brings its sheet along, and in development sheets are rewritten in place.
 */
export function copyStyleSheets(from: Document, to: Document): StyleSheetCopy {
  const copies = new Map<SheetElement, SheetElement>();

  const update = (): void => {
    const originals = [...from.head.querySelectorAll<SheetElement>(SHEETS)];
    for (const [original, copy] of copies) {
      if (originals.includes(original)) continue;
      copy.remove();
      copies.delete(original);
    }
    // From last to first, so that each finds its follower in place: the order of sheets decides which rule wins.
    let follower: SheetElement | null = null;
    for (const original of originals.reverse()) {
      follower = placeCopy(original, copies, to, follower);
    }
  };

  update();
  const observer = new MutationObserver(update);
  observer.observe(from.head, { childList: true, subtree: true, characterData: true });

  return {
    whenStyled: async () => {
      const coming = [...copies].filter(([original, copy]) => isLink(copy) && original.sheet && !copy.sheet);
      const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS));
      await Promise.race([patience, Promise.all(coming.map(([, copy]) => loaded(copy)))]);
    },
    stop: () => observer.disconnect(),
  };
}

function placeCopy(
  original: SheetElement,
  copies: Map<SheetElement, SheetElement>,
  to: Document,
  follower: SheetElement | null,
): SheetElement {
  const known = copies.get(original);
  if (known) {
    if (known.textContent !== original.textContent) known.textContent = original.textContent;
    return known;
  }
  const copy = to.importNode(original, true);
  // A popup has no address of its own against which a relative one would resolve.
  if (isLink(original) && isLink(copy)) copy.href = original.href;
  to.head.insertBefore(copy, follower);
  copies.set(original, copy);
  return copy;
}

function isLink(element: SheetElement): element is HTMLLinkElement {
  return element.localName === 'link';
}

function loaded(copy: SheetElement): Promise<void> {
  return new Promise((resolve) => {
    copy.addEventListener('load', () => resolve(), { once: true });
    copy.addEventListener('error', () => resolve(), { once: true });
  });
}
