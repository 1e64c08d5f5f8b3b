import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useWindowContext } from '../../ui/WindowContext';
import { flightRemovalDelay, launchChips, type ChipFlight } from './chipFlight';
import { ChipFlightDetector, type TableMoney } from './ChipFlightDetector';
import styles from './ChipFlightLayer.module.css';
import { ChipFlightSprite } from './ChipFlightSprite';
import { measureChipPositions } from './chipPositions';

/** Over the whole table: shows where money goes. */
export function ChipFlightLayer(money: TableMoney) {
  const { players, pot, potHandKey, winnerIndicators, collapsePotLayers } = money;
  const { window } = useWindowContext();
  const layer = useRef<HTMLDivElement>(null);
  const [detector] = useState(() => new ChipFlightDetector());
  const [batches, setBatches] = useState<readonly ChipFlight[][]>([]);

  // Before the new picture is painted: chips have to take off in the very frame in which their stack is gone.
  useLayoutEffect(() => {
    const picture = { players, pot, potHandKey, winnerIndicators, collapsePotLayers };
    const overlay = layer.current;
    const table = overlay?.parentElement;
    if (!overlay?.offsetWidth || !table || !detector.isNewPicture(picture)) return;
    const positions = measureChipPositions(table, overlay);
    const flights = launchChips(detector.detect(picture, (name) => positions.pots.get(name) ?? null));
    detector.remember(potHandKey, positions);
    const wantsLessMotion = window.matchMedia('(prefers-reduced-motion: reduce)').matches;
    if (flights.length > 0 && !wantsLessMotion) setBatches((others) => [...others, flights]);
  }, [detector, window, players, pot, potHandKey, winnerIndicators, collapsePotLayers]);

  const remove = useCallback((batch: ChipFlight[]) => {
    setBatches((others) => others.filter((other) => other !== batch));
  }, []);
  return (
    <div ref={layer} className={styles.layer} aria-hidden="true">
      {batches.map((batch) => <ChipBatch key={batch[0]?.batchId} batch={batch} onLanded={remove} />)}
    </div>
  );
}

interface ChipBatchProps {
  batch: ChipFlight[];
  onLanded: (batch: ChipFlight[]) => void;
}

function ChipBatch({ batch, onLanded }: ChipBatchProps) {
  useEffect(() => {
    const timer = setTimeout(() => onLanded(batch), flightRemovalDelay(batch));
    return () => clearTimeout(timer);
  }, [batch, onLanded]);
  return batch.map((flight) => <ChipFlightSprite key={flight.id} flight={flight} />);
}
