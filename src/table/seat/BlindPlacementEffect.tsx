/*
 * Overlays a seat's bet with a glow, a beam, a copy of the chips and the name of the forced bet.
 * It keeps no state or timer, so whoever renders it decides when it appears and goes. The whole
 * overlay is hidden from screen readers.
 */
import ChipStack from '../chips/ChipStack';
import { useTexts } from '../../i18n';
import type { ComponentProps } from 'react';
import type { BoxPlacement } from '../geometry/seatPlacement';
import styles from './BlindPlacementEffect.module.css';
import type { ForcedBetLabel } from './forcedBets';

/**
 * The Record type makes a new ForcedBetLabel a compile error until it has a text key here.
 */
const nameKeys: Record<ForcedBetLabel, string> = {
  SB: 'GameRoom:forcedBets.smallBlind',
  BB: 'GameRoom:forcedBets.bigBlind',
  ANTE: 'GameRoom:gameInfo.labels.ante',
};

interface BlindPlacementEffectProps {
  label: ForcedBetLabel;
  /**
   * SeatBets passes the placement of its resting chips, so both stacks share one spot.
   */
  positionStyle: BoxPlacement;
  stack: ComponentProps<typeof ChipStack>;
}

/** A forced bet comes down in a beam of light. Build it anew (by `key`) for every bet. */
export function BlindPlacementEffect({ label, positionStyle, stack }: BlindPlacementEffectProps) {
  const t = useTexts('GameRoom');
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
        {t(nameKeys[label])}
      </span>
    </div>
  );
}
