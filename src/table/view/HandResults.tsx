import { Suspense } from 'react';
import { DialogFailure } from '../../ui/DialogFailure';
import { lazyPart } from '../../ui/lazyPart';
import type { FailureProps } from '../../ui/PartFailure';
import { PartToCome } from '../../ui/PartToCome';
import type { WinnersDisplayProps } from '../panels/WinnersDisplay';
import styles from './HandResults.module.css';
import type { LiveTable } from './LiveTable';

const WinnersDisplay = lazyPart<WinnersDisplayProps>(
  () => import('../panels/WinnersDisplay'),
  ({ onPinToggle, tryAgain, isTrying }: WinnersDisplayProps & FailureProps) => (
    <DialogFailure onClose={onPinToggle} tryAgain={tryAgain} isTrying={isTrying} />
  ),
);

/** Over the table, while the player looks at what the last hand has come to. */
export function HandResults({ table }: { table: LiveTable }) {
  const { props, state, model, currency } = table;
  const { lastResults, pinnedBoard } = state;
  if (!lastResults || !pinnedBoard) return null;
  return (
    <div className={styles.overlay}>
      <Suspense fallback={<PartToCome />}>
        <WinnersDisplay
          {...lastResults}
          isPinned
          onPinToggle={model.handlePinToggle}
          currency={currency}
          roomId={props.roomState.roomId}
        />
      </Suspense>
    </div>
  );
}
