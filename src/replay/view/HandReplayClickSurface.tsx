/*
 * Wraps the replay in an element that acts as a link when it is given an address, and in a plain
 * one otherwise. Clicks and the Enter key take the same path: both ask isForSurface whether the
 * event is the surface's own, and only then open the address in a new window.
 */
import type { KeyboardEvent, MouseEvent, ReactNode, SyntheticEvent } from 'react';
import styles from './HandReplayClickSurface.module.css';
import { isInteractiveReplayElement } from './isInteractiveReplayElement';

interface HandReplayClickSurfaceProps {
  clickUrl?: string;
  children: ReactNode;
  ariaLabel: string;
  openExternal?: (address: string, target: string, features: string) => unknown;
}

/** Makes the whole picture a link, but for what takes clicks itself. */
export function HandReplayClickSurface({
  clickUrl,
  children,
  ariaLabel,
  openExternal = openWindow,
}: HandReplayClickSurfaceProps) {
  if (!clickUrl) {
    return (
      <div className={styles.surface} data-hand-replay-click-surface data-hand-replay-clickable="false">
        {children}
      </div>
    );
  }

  const open = () => openExternal(clickUrl, '_blank', 'noopener,noreferrer');

  const handleClick = (event: MouseEvent<HTMLElement>): void => {
    if (event.button === 0 && isForSurface(event)) open();
  };

  const handleKeyDown = (event: KeyboardEvent<HTMLElement>): void => {
    // A key held down repeats its keydown event; without the check on repeat, each of them would
    // open another window.
    if (event.key !== 'Enter' || event.repeat || !isForSurface(event)) return;
    event.preventDefault();
    open();
  };

  return (
    <div
      className={styles.surface}
      data-hand-replay-click-surface
      data-hand-replay-clickable="true"
      role="link"
      tabIndex={0}
      aria-label={ariaLabel}
      onClick={handleClick}
      onKeyDown={handleKeyDown}
    >
      {children}
    </div>
  );
}

/**
 * Declared below the component, which is in order because the default is looked up at render, when
 * the module has already run.
 */
const openWindow = (address: string, target: string, features: string) => window.open(address, target, features);

/** Nobody below has claimed it or has a use for it, and it doesn't come out of a menu that lies elsewhere in the page. */
function isForSurface(event: SyntheticEvent<HTMLElement>): boolean {
  const surface = event.currentTarget;
  // React passes events from a portal up through the component tree, so the target may lie outside
  // this element in the DOM.
  if (event.defaultPrevented || !surface.contains(event.target as Node)) return false;
  let element = event.target as Element | null;
  // The walk ends before the surface, whose own link role is thus never tested.
  while (element && element !== surface) {
    if (isInteractiveReplayElement(element)) return false;
    element = element.parentElement;
  }
  return true;
}
