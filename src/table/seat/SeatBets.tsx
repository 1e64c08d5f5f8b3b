/*
 * Draws the chips a player has bet, and the effect of a forced bet coming down on them. The bet
 * feeds two hooks: one keeps the last amount on screen while it fades out, the other decides
 * whether a blind or ante was just posted. Both stacks are placed by the same rack.
 */
import { memo, type ComponentProps } from 'react';
import { formatPlainMoney } from '../../figures/money';
import ChipStack from '../chips/ChipStack';
import { POKER_CHIP_WIDTHS } from '../chips/chipSizes';
import { resolveChipRack, type ChipRack } from '../geometry/chipRackPlacement';
import { isAmountDecrease } from '../presentation/potArithmetic';
import { BET_CHIP_EXIT_FADE_MS } from '../presentation/timings';
import { usePresenceWithExit } from '../surface/usePresenceWithExit';
import { BlindPlacementEffect } from './BlindPlacementEffect';
import styles from './SeatBets.module.css';
import type { ForcedBetPicture, SeatTable } from './SeatPicture';
import { useBlindPlacementCue } from './useBlindPlacementCue';

interface SeatBetsProps {
  userId: string;
  /** 0: none. */
  bet: number;
  forcedBet: ForcedBetPicture;
  visualSeat: number;
  table: SeatTable;
}

/** The chips in front of a seat. */
export const SeatBets = memo(function SeatBets({ userId, bet, forcedBet, visualSeat, table }: SeatBetsProps) {
  // Epoch 1 and hand "h2" give "1:h2". A change tells the placement logic that a new hand has
  // begun, so an equal bet can count as freshly posted.
  const identity = `${table.presentationEpoch}:${table.handKey}`;
  // A bet of 0 becomes null, which stands for no chips here; a plain 0 would pass the `amount !==
  // null` check below and draw an empty stack.
  const { rendered: amount, isExiting } = usePresenceWithExit(
    bet || null,
    BET_CHIP_EXIT_FADE_MS,
    `${identity}:${userId}`,
    isAmountDecrease,
  );
  // `placement` marks the resting chips as landing, while `effect` draws the overlay. The overlay
  // also needs a bet above 0, so it does not play over chips that are only fading out.
  const { placement, effect } = useBlindPlacementCue({ bet, identity, ...forcedBet });
  const rack = resolveChipRack(visualSeat, table.shape, table.isMicroDesktop);
  if (!rack) return null;
  return (
    <>
      {effect && bet > 0 && (
        <BlindPlacementEffect
          key={effect.key}
          label={effect.label}
          positionStyle={rack.placement}
          stack={describeStack(effect.amount, rack, table)}
        />
      )}
      {amount !== null && (
        <div className={styles.bet} style={rack.placement} data-chip-exiting={isExiting || undefined}>
          <div
            className={styles.anchor}
            data-landing={placement !== null || undefined}
            data-chip-anchor={`bet-${userId}`}
          >
            <ChipStack {...describeStack(amount, rack, table)} />
          </div>
        </div>
      )}
    </>
  );
});

/**
 * Used for both stacks, so the falling chips match the resting ones in size, direction and label
 * position.
 */
function describeStack(
  amount: number,
  rack: ChipRack,
  { currency, shape }: SeatTable,
): ComponentProps<typeof ChipStack> {
  return {
    amount,
    label: formatPlainMoney(amount, currency),
    chipWidth: POKER_CHIP_WIDTHS.player[shape.isUpright ? 'mobile' : 'desktop'],
    denominationDirection: rack.direction,
    labelPlacement: rack.labelPlacement,
    labelCrossAxisAlignment: rack.labelAlignment,
    amountOffsetY: rack.amountOffsetY,
  };
}
