import { Suspense, useSyncExternalStore } from 'react';
import { createInertDebugCardAccess } from '../../core/controller/debugCardAccess';
import { hideDebugCards } from '../../core/rooms/debugCards';
import { DialogFailure } from '../../ui/DialogFailure';
import { lazyPart } from '../../ui/lazyPart';
import type { FailureProps } from '../../ui/PartFailure';
import { PartToCome } from '../../ui/PartToCome';
import type { WinnersDisplayProps } from '../panels/WinnersDisplay';
import styles from './HandResults.module.css';
import type { LiveTable } from './LiveTable';
import { useDebugCardsEnd } from './useDebugCardsEnd';

const WinnersDisplay = lazyPart<WinnersDisplayProps>(
  () => import('../panels/WinnersDisplay'),
  ({ onPinToggle, tryAgain, isTrying }: WinnersDisplayProps & FailureProps) => (
    <DialogFailure onClose={onPinToggle} tryAgain={tryAgain} isTrying={isTrying} />
  ),
);

const nobodysAccess = createInertDebugCardAccess();

/** Over the table, while the player looks at what the last hand has come to. */
export function HandResults({ table }: { table: LiveTable }) {
  const { props, state, model, currency } = table;
  const { lastResults, pinnedBoard } = state;
  const { debugCardAccess = nobodysAccess, debugCardsVisible, roomState, userState } = props;
  const { master } = useSyncExternalStore(debugCardAccess.subscribe, debugCardAccess.getSnapshot);
  useDebugCardsEnd(debugCardAccess, model.coverResults);
  if (!lastResults || !pinnedBoard) return null;
  const isCovered = master.enabled && !debugCardsVisible;
  const { players } = isCovered ? hideDebugCards(lastResults, userState.id) : lastResults;
  return (
    <div className={styles.overlay}>
      <Suspense fallback={<PartToCome />}>
        <WinnersDisplay
          {...lastResults}
          players={players}
          isPinned
          onPinToggle={model.handlePinToggle}
          currency={currency}
          roomId={roomState.roomId}
        />
      </Suspense>
    </div>
  );
}
