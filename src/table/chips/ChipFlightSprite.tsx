/*
 * Draws one flying chip and hands its whole path to the browser as an animation planned from the
 * flight. `memo` spares chips already in the air when another batch is added, as their flight
 * objects stay the same.
 */
import { memo, useLayoutEffect, useRef } from 'react';
import { classNames } from '../../ui/classNames';
import { planChipFlight, type ChipFlight } from './chipFlight';
import styles from './ChipFlightLayer.module.css';
import { ChipGlyph } from './ChipGlyph';
import { POKER_CHIP_WIDTHS } from './chipSizes';

/** One chip in the air. The browser moves it; nothing is drawn again on the way. */
export const ChipFlightSprite = memo(function ChipFlightSprite({ flight }: { flight: ChipFlight }) {
  const chip = useRef<HTMLDivElement>(null);
  // Starts before the first paint, so the chip is not seen without its starting transform.
  useLayoutEffect(() => {
    const { keyframes, timing } = planChipFlight(flight);
    const animation = chip.current?.animate(keyframes, timing);
    return () => animation?.cancel();
  }, [flight]);
  return (
    <div ref={chip} className={classNames(styles.chip, flight.kind === 'win' && styles.won)}>
      <ChipGlyph denom={flight.denom} width={POKER_CHIP_WIDTHS.flight} />
    </div>
  );
});
