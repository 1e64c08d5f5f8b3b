/*
 * Turns changes in a table's money into chips that fly across it. After each change a layout
 * effect hands the props to the detector, which compares them with those of the call before and
 * returns flights; `launchChips` makes them one batch in state. Each batch draws its sprites and
 * has itself removed by a timer. A second effect notes where the pots lie, so that a payout can
 * still start from a pot that is gone.
 */
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { prefersReducedMotion } from '../../ui/useMediaQueryMatch';
import { useWindowContext } from '../../ui/WindowContext';
import { flightRemovalDelay, launchChips, type ChipFlight } from './chipFlight';
import { ChipFlightDetector, type TableMoney } from './ChipFlightDetector';
import { createChipLocator } from './chipLocator';
import styles from './ChipFlightLayer.module.css';
import { ChipFlightSprite } from './ChipFlightSprite';

/** Over the whole table: shows where money goes. Build it anew (by `key`) for every hand. */
export function ChipFlightLayer({ players, pot, winnerIndicators, collapsePotLayers }: TableMoney) {
  const { window } = useWindowContext();
  const layer = useRef<HTMLDivElement>(null);
  // Kept in state so that one instance lasts as long as the layer: it remembers the money last
  // seen, and its first `detect` yields no flights.
  const [detector] = useState(() => new ChipFlightDetector());
  const [batches, setBatches] = useState<readonly ChipFlight[][]>([]);

  // Before the new picture is painted: chips have to take off in the very frame in which their stack is gone.
  useLayoutEffect(() => {
    const overlay = layer.current;
    const table = overlay?.parentElement;
    if (!overlay || !table) return;
    const money = { players, pot, winnerIndicators, collapsePotLayers };
    // Runs even where motion is reduced, since this call also records the money that the next one
    // compares with.
    const requests = detector.detect(money, createChipLocator(table, overlay));
    if (requests.length === 0 || prefersReducedMotion(window)) return;
    setBatches((others) => [...others, launchChips(requests)]);
  }, [detector, window, players, pot, winnerIndicators, collapsePotLayers]);

  // Not before the next frame: that has to measure everything anyway.
  useEffect(() => {
    const notePots = (): void => {
      const overlay = layer.current;
      if (overlay?.parentElement) detector.notePots(createChipLocator(overlay.parentElement, overlay));
    };
    const frame = window.requestAnimationFrame(notePots);
    return () => window.cancelAnimationFrame(frame);
  }, [detector, window, pot]);

  const remove = useCallback((batch: ChipFlight[]) => {
    // Compares by identity, so a batch must stay the very array that was put into state.
    setBatches((others) => others.filter((other) => other !== batch));
  }, []);
  return (
    <div ref={layer} className={styles.layer} aria-hidden="true">
      {batches.map((batch) => (
        <ChipBatch key={batch[0]?.batchId} batch={batch} onLanded={remove} />
      ))}
    </div>
  );
}

interface ChipBatchProps {
  batch: ChipFlight[];
  onLanded: (batch: ChipFlight[]) => void;
}

function ChipBatch({ batch, onLanded }: ChipBatchProps) {
  useEffect(() => {
    // Three bet chips without a start delay go after 2 × 45 + 460 + 400 = 950 ms. A new `onLanded`
    // would restart the wait, hence the stable `remove`.
    const timer = setTimeout(() => onLanded(batch), flightRemovalDelay(batch));
    return () => clearTimeout(timer);
  }, [batch, onLanded]);
  return batch.map((flight) => <ChipFlightSprite key={flight.id} flight={flight} />);
}
