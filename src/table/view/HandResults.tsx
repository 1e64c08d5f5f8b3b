/*
 * Shows the results of a hand in an overlay on the table, for as long as the view state holds
 * openedResults. HandResults takes the hand from there, hides debug cards in its players if they
 * are covered, and gives the rest to WinnersDisplay, which is loaded lazily. Overlay knows nothing
 * of hands: it only turns Escape and presses elsewhere on the table into onClose.
 */
import { Suspense, useEffect, useRef, useSyncExternalStore, type ReactNode } from 'react';
import { createInertDebugCardAccess } from '../../core/controller/debugCardAccess';
import { hideDebugCards } from '../../core/rooms/debugCards';
import { useTexts } from '../../i18n';
import { DialogFailure } from '../../ui/DialogFailure';
import { lazyPart } from '../../ui/lazyPart';
import type { FailureProps } from '../../ui/PartFailure';
import { PartToCome } from '../../ui/PartToCome';
import { useEscapeKey } from '../../ui/useEscapeKey';
import type { WinnersDisplayProps } from '../panels/WinnersDisplay';
import styles from './HandResults.module.css';
import type { LiveTable } from './LiveTable';
import { useDebugCardsEnd } from './useDebugCardsEnd';

/**
 * If the panel can't be loaded, the failure dialog stands in its place and closes through the same
 * onPinToggle, so the player can still get out of it.
 */
const WinnersDisplay = lazyPart<WinnersDisplayProps>(
  () => import('../panels/WinnersDisplay'),
  ({ onPinToggle, tryAgain, isTrying }: WinnersDisplayProps & FailureProps) => (
    <DialogFailure onClose={onPinToggle} tryAgain={tryAgain} isTrying={isTrying} />
  ),
);

/**
 * Used when the props bring no access, because the store hook below can't be skipped. One shared
 * instance also keeps its subscribe function the same between renders; React subscribes anew when
 * that changes.
 */
const nobodysAccess = createInertDebugCardAccess();

/** Over the table, while the player looks at what the last hand has come to. */
export function HandResults({ table }: { table: LiveTable }) {
  const { props, state, model, currency } = table;
  const { openedResults } = state;
  const { debugCardAccess = nobodysAccess, debugCardsVisible, roomState, userState } = props;
  const { master } = useSyncExternalStore(debugCardAccess.subscribe, debugCardAccess.getSnapshot);
  // This hook and the one above must stay before the early return: React needs the same hooks in
  // each render, whether results are open or not.
  useDebugCardsEnd(debugCardAccess, model.coverResults);
  if (!openedResults) return null;
  const { hand } = openedResults;
  // Covered takes both: the master switch on and debugCardsVisible not set. With the switch off,
  // the hand is shown as it is.
  const isCovered = master.enabled && !debugCardsVisible;
  const { players } = isCovered ? hideDebugCards(hand, userState.id) : hand;
  // The players prop has to follow the spread of the hand, or the hand's own list would replace
  // the covered one.
  return (
    <Overlay onClose={model.closeResults}>
      <Suspense fallback={<PartToCome />}>
        <WinnersDisplay
          {...hand}
          players={players}
          isPinned
          onPinToggle={model.handlePinToggle}
          currency={currency}
          roomId={roomState.roomId}
        />
      </Suspense>
    </Overlay>
  );
}

interface OverlayProps {
  onClose: () => void;
  children: ReactNode;
}

/** Escape, a press beside it and a telephone's back button put it away. */
function Overlay({ onClose, children }: OverlayProps) {
  const t = useTexts('GameRoom');
  const overlay = useRef<HTMLDivElement>(null);
  useEscapeKey(onClose);
  useEffect(() => {
    const element = overlay.current!;
    // The overlay has to be rendered inside an element with this attribute. The listener sits
    // there, so presses outside the table's view leave the results open.
    const table = element.closest<HTMLElement>('[data-game-room-view-mode]')!;
    const closeFromBeside = ({ target }: PointerEvent): void => {
      const pressed = target as Element;
      // A button that has something open closes that by its own click.
      if (!element.contains(pressed) && !pressed.closest('[aria-expanded="true"]')) onClose();
    };
    table.addEventListener('pointerdown', closeFromBeside);
    return () => table.removeEventListener('pointerdown', closeFromBeside);
  }, [onClose]);
  return (
    <div
      ref={overlay}
      className={styles.overlay}
      role="dialog"
      aria-label={t('GameRoom:winnersDisplay.gameResults')}
      data-open
    >
      {children}
    </div>
  );
}
