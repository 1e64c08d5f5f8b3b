/*
 * Draws a seat without a player: a plain picture when it is locked, otherwise a button to sit
 * down. The outer box takes the position worked out by the caller, and the inner one is shifted
 * vertically by the offset that belongs to the chip rack at that spot.
 */
import type { CSSProperties } from 'react';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { SitOnTableButton } from '../../ui/SitOnTableButton';
import { resolveChipRack } from '../geometry/chipRackPlacement';
import type { TableShape } from '../geometry/seatPlacement';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';
import styles from './EmptySeat.module.css';
import type { SeatPicture } from './SeatPicture';
import slot from './seatSlot.module.css';

interface EmptySeatProps {
  seat: SeatPicture;
  shape: TableShape;
  placement: CSSProperties;
  /**
   * Receives the seat's `index`, not its `visualSeat`. The latter serves geometry and data
   * attributes here, so mixing them up could seat the player elsewhere.
   */
  onSit: (seatIndex: number) => void;
}

export function EmptySeat({ seat, shape, placement, onSit }: EmptySeatProps) {
  const t = useTexts('GameRoom');
  const { index, visualSeat, isLocked, isDimmedByWinner } = seat;
  // Both a missing rack and a rack without an offset end in 0, so the seat then stays exactly at
  // its placement.
  const { emptySeatOffsetY = 0 } = resolveChipRack(visualSeat, shape) ?? {};
  return (
    <div
      className={classNames(slot.slot, styles.seat)}
      style={placement}
      data-dimmed={isDimmedByWinner || undefined}
      data-poker-seat-index={visualSeat}
    >
      <div
        className={styles.place}
        style={{ translate: `0 ${emptySeatOffsetY}px` }}
        data-poker-empty-seat-visual-index={visualSeat}
        data-poker-empty-seat-offset-y={emptySeatOffsetY}
      >
        {isLocked ? (
          <img
            className={styles.locked}
            src="./images/table/empty.svg"
            alt={t('GameRoom:seat.empty')}
            draggable={false}
          />
        ) : (
          <SitOnTableButton
            size={shape.isUpright ? 'medium' : 'large'}
            diameter={getSeatPlateMetrics(shape.isUpright).emptySeatSize}
            className={styles.open}
            onClick={() => onSit(index)}
          />
        )}
      </div>
    </div>
  );
}
