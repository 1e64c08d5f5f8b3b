import { createContext, useLayoutEffect, useRef, useState, type SyntheticEvent } from 'react';
import { useWindowContext } from '../../ui/WindowContext';
import { ControlPlace } from './ControlPlace';

/** The place at which all of a table's panels appear, one after the other. */
export const PanelPlace = createContext<ControlPlace | null>(null);

/** For the element that holds the controls, or is one. Its style sheet lets no pointer through to what is resting. */
export interface RestProps {
  'data-resting': true | undefined;
  onPointerDownCapture: () => void;
  onKeyDownCapture: (event: SyntheticEvent) => void;
  onClickCapture: (event: SyntheticEvent) => void;
}

/**
 * Lets controls rest for a moment when they have taken the place of others, or do something else than before: nobody
 * can have meant them yet. Where nothing stood, they work at once.
 */
export function useRest(offer: string, sharedPlace?: ControlPlace | null): RestProps {
  const { window } = useWindowContext();
  const [ownPlace] = useState(() => new ControlPlace());
  const place = sharedPlace ?? ownPlace;
  const [restedOffer, setRestedOffer] = useState(() => (place.getRestMs() === 0 ? offer : null));
  const isResting = restedOffer !== offer;
  /** What was offered when the pointer went down. */
  const pressedOffer = useRef<string | null>(null);

  useLayoutEffect(() => {
    const timer = window.setTimeout(() => setRestedOffer(offer), place.getRestMs());
    place.take();
    return () => {
      window.clearTimeout(timer);
      place.leave();
      // What was offered before may come back while a press is still meant for this.
      setRestedOffer(null);
    };
  }, [offer, place, window]);

  return {
    'data-resting': isResting || undefined,
    onPointerDownCapture: () => {
      pressedOffer.current = offer;
    },
    onKeyDownCapture: (event) => {
      pressedOffer.current = null;
      if (isResting) event.stopPropagation();
    },
    onClickCapture: (event) => {
      const isMeant = !isResting && (pressedOffer.current ?? offer) === offer;
      pressedOffer.current = null;
      if (isMeant) return;
      event.preventDefault();
      event.stopPropagation();
    },
  };
}
