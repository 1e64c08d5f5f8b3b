import { useEffect, useRef, useState, type RefObject } from 'react';
import type { AvatarGroup } from '../../../protocol/avatars';
import { prefersReducedMotion } from '../../../ui/useMediaQueryMatch';
import { useWindowContext } from '../../../ui/WindowContext';

/** Pixels: the sections' names stay at the upper edge of the list while their characters pass. */
const HEADING_HEIGHT = 46;
const TOLERANCE = 2;

/** Where the list is on its way to after a click on a category. */
interface ScrollTarget {
  readonly top: number;
  distance: number;
}

interface CategoryScroll {
  readonly listRef: RefObject<HTMLDivElement | null>;
  readonly activeId: string | undefined;
  readonly show: (groupId: string) => void;
  readonly handleScroll: () => void;
}

/** Marks the category whose characters are in view, and scrolls to one that is clicked. */
export function useCategoryScroll(categories: readonly AvatarGroup[]): CategoryScroll {
  const { window } = useWindowContext();
  const listRef = useRef<HTMLDivElement>(null);
  const target = useRef<ScrollTarget | null>(null);
  const frame = useRef(0);
  const [marked, setMarked] = useState<{ id: string | undefined; among: readonly AvatarGroup[] } | null>(null);

  // New categories are shown from the first one on.
  useEffect(() => {
    target.current = null;
    frame.current = window.requestAnimationFrame(() => listRef.current?.scrollTo({ top: 0, behavior: 'instant' }));
    return () => window.cancelAnimationFrame(frame.current);
  }, [categories, window]);

  const activeId = marked?.among === categories ? marked.id : categories[0]?.id;
  const mark = (id: string | undefined): void => {
    if (id !== activeId) setMarked({ id, among: categories });
  };

  const findSections = (): HTMLElement[] => [...(listRef.current?.querySelectorAll('section') ?? [])];

  const show = (groupId: string): void => {
    const list = listRef.current;
    const section = findSections()[categories.findIndex(({ id }) => id === groupId)];
    if (!list || !section) return;
    const top = Math.max(0, Math.min(section.offsetTop, list.scrollHeight - list.clientHeight));
    target.current = { top, distance: Infinity };
    mark(groupId);
    list.scrollTo({ top, behavior: prefersReducedMotion(window) ? 'instant' : 'smooth' });
  };

  const follow = (): void => {
    const list = listRef.current;
    if (!list || isOnItsWay(target, list.scrollTop)) return;
    const line = list.scrollTop + HEADING_HEIGHT;
    const index = findSections().findLastIndex((section) => section.offsetTop <= line);
    if (index >= 0) mark(categories[index]?.id);
  };

  const handleScroll = (): void => {
    window.cancelAnimationFrame(frame.current);
    frame.current = window.requestAnimationFrame(follow);
  };
  return { listRef, activeId, show, handleScroll };
}

/** Until the list has arrived where a click sent it, the clicked category stays marked; unless the player scrolls away. */
function isOnItsWay(target: RefObject<ScrollTarget | null>, scrollTop: number): boolean {
  if (!target.current) return false;
  const distance = Math.abs(scrollTop - target.current.top);
  const isTakenOver = distance > target.current.distance + TOLERANCE;
  if (isTakenOver || distance <= TOLERANCE) target.current = null;
  else target.current.distance = distance;
  return !isTakenOver;
}
