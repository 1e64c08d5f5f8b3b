/*
 * Stacks up to two things above a seat: a row with the amount and the remark, and the name of the
 * hand. The remark steers most of the layout: it selects the dense measures, and only with it does
 * the row take an alignment of its own. The measures depend on nothing but the table's orientation
 * and that density, so all four sets are worked out once, when the module loads.
 */
import { memo } from 'react';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { Tooltip } from '../../ui/Tooltip';
import { nameHand } from '../presentation/nameHand';
import type { TableShape } from '../geometry/seatPlacement';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';
import { rankBadgeLayout, resultRowAlignment, resultSide } from './resultRows';
import type { SeatResult } from './SeatPicture';
import styles from './SeatResults.module.css';

/**
 * This runs while the module loads, before the lines below it. It works because `describeLayouts`
 * is a function declaration, which is hoisted; as a `const` arrow function it would throw here.
 */
const layouts = {
  desktop: describeLayouts(false),
  mobile: describeLayouts(true),
};

interface SeatResultsProps {
  userId: string;
  username: string;
  visualSeat: number;
  shape: TableShape;
  result: SeatResult | null;
  handName: string | null;
  /** What decided between two hands of one kind. */
  remark: string | null;
  currency: TableCurrency;
  isFadingOut: boolean;
}

/** What a hand has come to, above the seat: the chips, the hand, and why it won. */
export const SeatResults = memo(function SeatResults(props: SeatResultsProps) {
  const { userId, username, visualSeat, shape, result, handName, remark, currency, isFadingOut } = props;
  const t = useTexts('GameRoom');
  // An empty remark counts as none, here and in the markup below.
  const layout = layouts[shape.isUpright ? 'mobile' : 'desktop'][remark ? 'dense' : 'regular'];
  const alignment = resultRowAlignment(visualSeat, shape);
  // A server may name a winner, and not say how much he has won.
  const amount = result?.amount ? formatMoney(result.amount, currency) : null;
  // With a hand name the stack starts 4 pixels above the cards, without one 16, and a remark
  // lowers either by 3. If the cards reach 60 pixels above the plate's bottom, that gives 64 and
  // 76, or 61 and 73 when dense. The row falls away when both amount and remark are missing, yet
  // the hand's name can still stand alone.
  return (
    <div
      className={styles.results}
      style={{ '--bottom': `${handName ? layout.rankBadgeBottom : layout.winnerRankRowBottom}px` }}
      data-side={resultSide(visualSeat, shape)}
      data-dense={remark ? true : undefined}
      data-fading={isFadingOut || undefined}
    >
      {(amount || remark) && (
        <div
          className={classNames(styles.row, remark && styles[alignment])}
          data-settlement-result-row-player-id={userId}
        >
          {amount && result?.kind === 'won' && (
            <span className={styles.won} data-winner-amount-player-id={userId}>
              +{amount}
            </span>
          )}
          {amount && result?.kind === 'returned' && (
            <span
              className={styles.returned}
              role="status"
              aria-label={t('GameRoom:seat.returned', { name: username, amount })}
              data-return-amount-player-id={userId}
            >
              +{amount}
            </span>
          )}
          {remark && (
            <Tooltip content={remark}>
              <span
                className={styles.remark}
                role="note"
                aria-label={`${username}: ${remark}`}
                data-showdown-result-context-player-id={userId}
                data-showdown-result-context-kind="tie-break"
              >
                {remark}
              </span>
            </Tooltip>
          )}
        </div>
      )}
      {handName && (
        <div
          className={styles.handName}
          style={{ height: layout.rankBadgeHeight }}
          data-showdown-hand-rank-player-id={userId}
        >
          {nameHand(handName)}
        </div>
      )}
    </div>
  );
});

/**
 * The third argument makes the dense set, whose badge is lower because it goes without the
 * padding.
 */
function describeLayouts(isUpright: boolean) {
  const plate = getSeatPlateMetrics(isUpright);
  return { regular: rankBadgeLayout(plate, isUpright), dense: rankBadgeLayout(plate, isUpright, true) };
}
