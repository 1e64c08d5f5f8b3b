import { memo, type ReactNode } from 'react';
import { classNames } from '../../ui/classNames';
import { getUpperSide, resolveSeatSlotPosition } from '../geometry/seatPlacement';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';
import seatStyles from './PlayerSeat.module.css';
import type { SeatPicture, SeatTable } from './SeatPicture';
import slot from './seatSlot.module.css';
import styles from './TurnMark.module.css';
import { TurnTimer } from './TurnTimer';

/*
 * The marks of the turn lie behind and over the seats. There is one of each at a table, and it goes from seat to seat:
 * new ones for each turn took the browser longer than all else that changes then.
 */

interface TurnMarkProps {
  /** Null: it is nobody's turn. */
  seat: SeatPicture | null;
  table: SeatTable;
}

interface TurnLightProps extends TurnMarkProps {
  onUrgencyChange: (isUrgent: boolean) => void;
}

/** A blue glow behind the player. */
export const TurnGlow = memo(function TurnGlow(props: TurnMarkProps) {
  return (
    <TurnPlace {...props}>
      <div className={styles.glow} />
    </TurnPlace>
  );
});

/** A light that sweeps over the plate, and the time that is left. */
export const TurnLight = memo(function TurnLight({ seat, table, onUrgencyChange }: TurnLightProps) {
  const { userId, turn, isViewer } = seat?.occupant ?? {};
  const { platePath } = getSeatPlateMetrics(table.shape.isUpright);
  return (
    <TurnPlace seat={seat} table={table}>
      <div className={styles.sheen} style={{ clipPath: `path("${platePath}")` }}>
        <i />
      </div>
      {userId && turn && (
        <TurnTimer
          userId={userId}
          turn={turn}
          isViewer={isViewer === true}
          audioChannel={`poker-turn:${table.handKey}`}
          clock={table.turnTimerClock}
          isDiscreet={table.isTurnTimerDiscreet}
          onUrgencyChange={onUrgencyChange}
        />
      )}
    </TurnPlace>
  );
});

/** A box as large as the seat's plate, right over it. Between two turns it waits unseen, and its lights go on. */
function TurnPlace({ seat, table, children }: TurnMarkProps & { children: ReactNode }) {
  const { visualSeat = 0 } = seat ?? {};
  const placement = resolveSeatSlotPosition(visualSeat, table.shape);
  return (
    <div
      className={classNames(slot.slot, seatStyles.seat, styles.place)}
      style={placement ?? undefined}
      data-top={getUpperSide(visualSeat, table.shape.isUpright)}
      data-waiting={seat === null || undefined}
    >
      <div className={seatStyles.unit}>{children}</div>
    </div>
  );
}
