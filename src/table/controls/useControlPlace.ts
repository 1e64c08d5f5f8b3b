import { createContext, useContext, useLayoutEffect, useRef, useState, type RefObject } from 'react';
import { ControlPlace } from './ControlPlace';

/** The place at which all of a table's panels appear, one after the other. */
export const PanelPlace = createContext<ControlPlace | null>(null);

/** For the element that holds the controls. They count as others as soon as they offer something else. */
export function useControlPlace<T extends HTMLElement>(
  offer: string,
  preActions: readonly (string | null)[] = [],
): RefObject<T | null> {
  const [ownPlace] = useState(() => new ControlPlace());
  const place = useContext(PanelPlace) ?? ownPlace;
  const controls = useRef<T>(null);
  useLayoutEffect(() => place.take(controls.current!), [place, offer]);
  useLayoutEffect(() => place.notePreActions(preActions));
  return controls;
}
