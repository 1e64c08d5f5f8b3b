const SEARCH_PAUSE_MS = 600;

/** Leads through a long list by arrows, ends and letters, as every menu does. */
export class MenuKeys {
  private search = '';
  private lastLetterAt = 0;

  /** Moves the focus within the menu; false for a key that is not for it. */
  handle({ key, timeStamp, ctrlKey, altKey, metaKey }: KeyboardEvent, menu: HTMLElement): boolean {
    if (ctrlKey || altKey || metaKey) return false;
    const items = [...menu.querySelectorAll<HTMLElement>('[role^="menuitem"]')];
    const current = items.findIndex((item) => item === menu.ownerDocument.activeElement);
    const target = this.findTarget(items, current, key, timeStamp);
    target?.focus();
    return target !== undefined;
  }

  private findTarget(items: HTMLElement[], current: number, key: string, now: number): HTMLElement | undefined {
    switch (key) {
      case 'ArrowDown':
        return items[(current + 1) % items.length];
      case 'ArrowUp':
        return items.at(current <= 0 ? -1 : current - 1);
      case 'Home':
        return items[0];
      case 'End':
        return items.at(-1);
      default:
        // A blank presses the item, unless it is part of a name that is being typed.
        return key.length === 1 && (key !== ' ' || this.isSearching(now))
          ? this.findByName(items, current, key, now)
          : undefined;
    }
  }

  private findByName(items: HTMLElement[], current: number, letter: string, now: number): HTMLElement | undefined {
    const isSearching = this.isSearching(now);
    this.search = (isSearching ? this.search : '') + letter.toLowerCase();
    this.lastLetterAt = now;
    // The first letter leads on to the next such name; further ones may still fit the name that has the focus.
    const start = isSearching ? Math.max(0, current) : current + 1;
    const inOrder = [...items.slice(start), ...items.slice(0, start)];
    return inOrder.find((item) => item.textContent.trim().toLowerCase().startsWith(this.search));
  }

  private isSearching(now: number): boolean {
    return this.search !== '' && now - this.lastLetterAt < SEARCH_PAUSE_MS;
  }
}
