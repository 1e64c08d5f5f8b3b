import ChipStack from '../chips/ChipStack';
import type { ComponentProps } from 'react';
import type { BoxPlacement } from '../geometry/seatPlacement';
import styles from './BlindPlacementEffect.module.css';
import type { ForcedBetLabel } from './forcedBets';

const names: Record<ForcedBetLabel, string> = { SB: 'Small Blind', BB: 'Big Blind', ANTE: 'Ante' };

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
        <i />
        <i />
        <i />
        <i />
        <i />
        <i />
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
