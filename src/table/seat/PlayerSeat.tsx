/*
 * Draws one place at the table, either empty or with a player and everything around them.
 * PlayerSeat picks between the two from an occupant that can outlast the real one, which lets a
 * leaving player fade out. OccupiedSeat then derives a few flags, such as winner, away and joined
 * equity, and hands its children their share of the data. Those flags also decide which look wins
 * when several states hold at once.
 */
import { memo, type CSSProperties } from 'react';
import { useTexts } from '../../i18n';
import { classNames } from '../../ui/classNames';
import { CountryFlag } from '../../ui/CountryFlag';
import { useLostFocus } from '../../ui/useLostFocus';
import { getUpperSide, resolveSeatSlotPosition } from '../geometry/seatPlacement';
import { SEAT_EXIT_FADE_MS } from '../presentation/timings';
import { usePresenceWithExit } from '../surface/usePresenceWithExit';
import { ActionBadge } from './ActionBadge';
import { CountryGlobe } from './CountryGlobe';
import { describeSeat } from './describeSeat';
import { EmptySeat } from './EmptySeat';
import { EquityChip } from './EquityChip';
import { PendingTopUpChip } from './PendingTopUpChip';
import styles from './PlayerSeat.module.css';
import { SeatAvatar } from './SeatAvatar';
import { isAllInBadge } from './seatBadge';
import { SeatBets } from './SeatBets';
import { SeatCards } from './SeatCards';
import type { SeatOccupant, SeatPicture, SeatTable } from './SeatPicture';
import { useSeatMarks } from './seatMarks';
import { SeatPlate } from './SeatPlate';
import { SeatResults } from './SeatResults';
import slot from './seatSlot.module.css';

interface PlayerSeatProps {
  seat: SeatPicture;
  table: SeatTable;
  /** The player has hardly any time left. */
  isUrgent: boolean;
  handleSitButtonClick: (seatIndex: number) => void;
  /**
   * The seat's element is passed along with the player, so the receiver knows which box on the
   * page was pressed.
   */
  onOpenTableReactionPicker: (player: SeatOccupant, seat: HTMLElement) => void;
}

export const PlayerSeat = memo(function PlayerSeat(props: PlayerSeatProps) {
  const { seat, table, handleSitButtonClick } = props;
  const { visualSeat, isDimmedByWinner } = seat;
  // The hook must stay above the early returns, because React needs the same hooks in the same
  // order on every render. Its third argument changes with each hand and each new start of the
  // presentation.
  const { rendered: occupant, isExiting } = usePresenceWithExit(
    seat.occupant,
    SEAT_EXIT_FADE_MS,
    `${table.presentationEpoch}:${table.handKey}`,
  );
  const placement = resolveSeatSlotPosition(visualSeat, table.shape);
  // A visual seat that has no position in this table shape is not drawn at all.
  if (!placement) return null;
  // This tests the occupant from the hook, not `seat.occupant`, which is already empty while the
  // player is still fading out. The button to sit down therefore appears only after the fade.
  if (!occupant) {
    return <EmptySeat seat={seat} shape={table.shape} placement={placement} onSit={handleSitButtonClick} />;
  }
  return (
    <OccupiedSeat
      {...props}
      occupant={occupant}
      isExiting={isExiting}
      isDimmed={isDimmedByWinner}
      placement={placement}
    />
  );
});

interface OccupiedSeatProps extends PlayerSeatProps {
  occupant: SeatOccupant;
  /** The player has left, and fades out. */
  isExiting: boolean;
  isDimmed: boolean;
  placement: CSSProperties;
}

/**
 * Kept apart from PlayerSeat because its hooks need an occupant: marks are looked up by user id,
 * and the ref belongs to the occupied box.
 */
function OccupiedSeat(props: OccupiedSeatProps) {
  const { seat, table, isUrgent, occupant, isExiting, isDimmed, placement, onOpenTableReactionPicker } = props;
  const { userId, username, isOnTurn, equity, holeCards, canBeThrownAt } = occupant;
  const { handKey, currency, isFadingOut, shape } = table;
  const { isUpright } = shape;
  const t = useTexts('GameRoom');
  // The button on which the player sat down is gone.
  const box = useLostFocus<HTMLDivElement>(occupant.isViewer);
  const { action, balanceChange } = useSeatMarks(table.marks, userId);
  // A current action from the marks takes precedence over the badge in the seat picture. Only null
  // or undefined falls through to that badge.
  const badge = action ?? occupant.badge;
  const isWinner = occupant.result?.kind === 'won';
  // Folded, sitting out and disconnected players share one subdued look. Winning overrides it
  // wherever it is used, so a player who wins while disconnected is not dimmed as away.
  const isAway = occupant.isFolded || occupant.isSittingOut || occupant.isDisconnected;
  const hasEquity = equity.mode !== 'hidden';
  // An all-in badge moves into the equity chip when there is one, and the separate badge is then
  // left out so that it is not drawn twice. If equity is hidden, the badge stands alone as usual.
  const joinsEquity = hasEquity && isAllInBadge(badge);
  // The ref is set by the time this runs, since it is called from a click on the rendered box. The
  // throw button has no handler of its own: its click bubbles up to the box, which also makes the
  // action reachable by keyboard.
  const throwAt = (): void => onOpenTableReactionPicker(occupant, box.current!);
  // Avatar and plate rank the states differently. A disconnected player who is on turn and has not
  // folded gets an 'away' avatar frame but a 'turn' plate outline. For dimming, 'winner' goes
  // before 'away'. The tabIndex of -1 lets scripts focus the viewer's own seat without adding it
  // to the tab order. Cards are keyed by hand, so a new hand builds them afresh.
  return (
    <div
      ref={box}
      className={classNames(slot.slot, styles.seat)}
      style={placement}
      role="group"
      tabIndex={occupant.isViewer ? -1 : undefined}
      data-own-seat={occupant.isViewer || undefined}
      aria-label={describeSeat(occupant, badge, currency)}
      onClick={canBeThrownAt ? throwAt : undefined}
      data-top={getUpperSide(seat.visualSeat, isUpright)}
      data-winner={isWinner || undefined}
      data-dimmed={isDimmed ? 'winner' : isAway && !isWinner ? 'away' : undefined}
      data-exiting={isExiting || undefined}
      data-throwable={canBeThrownAt || undefined}
      data-player-id={userId}
      data-poker-reaction-player-seat={userId}
      data-poker-seat-index={seat.visualSeat}
    >
      <div className={styles.unit} data-poker-seat-unit={userId}>
        {isWinner && (
          <div className={styles.winnerAura} data-fading={isFadingOut || undefined} data-winner-aura-player-id={userId}>
            <i />
            <i />
            <i />
          </div>
        )}
        <SeatAvatar
          userId={userId}
          username={username}
          avatarUrl={occupant.avatarUrl}
          isDisconnected={occupant.isDisconnected}
          isUpright={isUpright}
          frame={isAway && !isWinner ? 'away' : isOnTurn ? 'turn' : occupant.isViewer ? 'viewer' : 'other'}
        />
        {holeCards && (
          <SeatCards
            key={handKey}
            userId={userId}
            cards={holeCards.cards}
            areFaceUp={holeCards.areFaceUp}
            winningCards={occupant.winningCards}
            isShaking={isUrgent}
            isFadingOut={isFadingOut}
          />
        )}
        {badge && !joinsEquity && (
          <span className={styles.badge}>
            <ActionBadge action={badge} />
          </span>
        )}
        {hasEquity && (
          <EquityChip
            userId={userId}
            equity={equity}
            allInBadge={joinsEquity ? badge : null}
            currency={currency}
            isUpright={isUpright}
          />
        )}
        <SeatPlate
          username={username}
          balance={occupant.balance}
          balancePulse={occupant.balancePulse}
          balanceChange={balanceChange}
          currency={currency}
          isViewer={occupant.isViewer}
          isUpright={isUpright}
          outline={
            isWinner
              ? 'winner'
              : occupant.isFolded
                ? 'folded'
                : isOnTurn
                  ? 'turn'
                  : occupant.isViewer
                    ? 'viewer'
                    : 'other'
          }
        />
        {(occupant.isDisconnected || occupant.isSittingOut) && (
          <span className={styles.status}>
            {t(occupant.isDisconnected ? 'GameRoom:seat.offline' : 'GameRoom:seat.sitOut')}
          </span>
        )}
        {occupant.countryCode && <CountryFlag countryCode={occupant.countryCode} className={styles.country} />}
        {!occupant.countryCode && table.turnTimerClock && <CountryGlobe className={styles.country} />}
        <SeatResults
          userId={userId}
          username={username}
          visualSeat={seat.visualSeat}
          shape={shape}
          result={occupant.result}
          handName={occupant.handName}
          remark={occupant.remark}
          currency={currency}
          isFadingOut={isFadingOut}
        />
      </div>
      <SeatBets
        userId={userId}
        bet={occupant.bet}
        forcedBet={occupant.forcedBet}
        visualSeat={seat.visualSeat}
        table={table}
      />
      {occupant.pendingTopUps.map((amount, index) => (
        <PendingTopUpChip key={index} amount={amount} currency={currency} />
      ))}
      {canBeThrownAt && (
        <button type="button" className={styles.throw} aria-label={t('GameRoom:seat.throwAt', { name: username })} />
      )}
    </div>
  );
}
