import { lazy, Suspense } from 'react';
import styles from './HandResults.module.css';
import type { LiveTable } from './LiveTable';

const WinnersDisplay = lazy(() => import('../panels/WinnersDisplay'));

/** Over the table, while the player looks at what the last hand has come to. */
export function HandResults({ table }: { table: LiveTable }) {
  const { props, state, model, currency } = table;
  const { lastResults, pinnedBoard } = state;
  if (!lastResults || !pinnedBoard) return null;
  return (
    <div className={styles.overlay}>
      <Suspense fallback={null}>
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
