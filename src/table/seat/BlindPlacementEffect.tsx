import ChipStack from '../chips/ChipStack';
import type { ComponentProps } from 'react';
import type { BoxPlacement } from '../geometry/seatPlacement';
import styles from './BlindPlacementEffect.module.css';
import type { ForcedBetLabel } from './forcedBets';

const names: Record<ForcedBetLabel, string> = { SB: 'Small Blind', BB: 'Big Blind', ANTE: 'Ante' };

/** Left and top in percent of the beam, and when each starts, in milliseconds. */
const sparkles = [
  [12, 72, 40],
  [30, 58, 120],
  [48, 80, 0],
  [64, 50, 160],
  [82, 70, 80],
  [20, 34, 220],
] as const;

interface BlindPlacementEffectProps {
  label: ForcedBetLabel;
  positionStyle: BoxPlacement;
  stack: ComponentProps<typeof ChipStack>;
}

/** A forced bet comes down in a beam of light. Build it anew (by `key`) for every bet. */
export function BlindPlacementEffect({ label, positionStyle, stack }: BlindPlacementEffectProps) {
  return (
    <div className={styles.effect} style={positionStyle} data-bet-placement={label} aria-hidden="true">
      <div className={styles.glow} />
      <div className={styles.beam}>
        {sparkles.map(([left, top, delay]) => (
          <i key={delay} style={{ left: `${left}%`, top: `${top}%`, animationDelay: `${delay}ms` }} />
        ))}
      </div>
      <div className={styles.chips}>
        <ChipStack {...stack} />
      </div>
      <span className={styles.label} data-bet-placement-label="true">
        {names[label]}
      </span>
    </div>
  );
}
