/*
 * Draws one table with its hand, with or without the parts that only live play needs. TableScreen
 * waits for an initialized room and then mounts ReadyTable, keyed by that room. There the props
 * give a model and a state, the model draws a picture from them, and the picture feeds the board,
 * the surface and the seats. Two findings come back up from the children, the surface's scale and
 * the urgency of the turn, and are kept here as state. The live parts all receive the same
 * LiveTable record.
 */
import { useCallback, useMemo, useState, type ComponentType } from 'react';
import { GameRoomBackground } from '../../appearance/backgrounds/GameRoomBackground';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { useRest } from '../../ui/presses';
import { CardDeckProvider } from '../../cards/CardDeckContext';
import { DETACHED_TABLE_ASPECT_RATIO, isMicroDesktopScale } from '../geometry/tableScale';
import { getTableTheme } from '../geometry/tableThemes';
import { PlayerSeat } from '../seat/PlayerSeat';
import type { SeatMarks } from '../seat/seatMarks';
import type { SeatTable } from '../seat/SeatPicture';
import { TurnGlow, TurnLight } from '../seat/TurnMark';
import { DebugCommunityBoard } from '../surface/DebugCommunityBoard';
import { PokerTableSurface } from '../surface/PokerTableSurface';
import type { TableLayout } from '../picture/drawTable';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';
import type { GameRoomViewState } from '../presentation/GameRoomViewState';
import styles from './GameRoomView.module.css';
import { keepSizeBesideKeyboard } from './keepSizeBesideKeyboard';
import type { LiveTable } from './LiveTable';
import { getTableCurrency } from '../picture/tableCurrency';
import { getGameRoomBackgroundContext, getStakeLevel } from '../picture/tableLook';
import { useTableAppearance } from './useTableAppearance';
import { useTableThrowables } from './useTableThrowables';
import { useTableViewModel } from './useTableViewModel';
import { useUprightTable } from './useUprightTable';
import { describeViewer } from '../picture/viewer';

/**
 * Must be a component whose identity holds between renders, or React mounts it anew and its state
 * is lost.
 */
type TablePart = ComponentType<{ table: LiveTable }>;

/** What only a table has at which hands are played now. */
export interface LiveTableParts {
  /**
   * Comes after the background and the scrim, before the area that holds the felt.
   */
  Above: TablePart;
  /**
   * Rendered as a child of the surface, after the seats and the turn's light.
   */
  OnFelt: TablePart;
  /**
   * Follows the surface inside the same area, but is not one of its children.
   */
  OverFelt: TablePart;
  /**
   * Last in the window, outside the area that holds the felt.
   */
  Around: TablePart;
}

export interface TableScreenProps extends GameRoomViewProps {
  /** Absent: the table, the hand and nothing else. */
  liveParts?: LiveTableParts;
}

/** One table with the hand that is shown on it. */
export function TableScreen(props: TableScreenProps) {
  const t = useTexts('GameRoom');
  // This check needs a component of its own: an early return before the hooks of ReadyTable would
  // change their number between renders, which React forbids.
  if (!props.roomState?.initialized) return <p className={styles.loading}>{t('GameRoom:room.loading')}</p>;
  // Another roomId mounts a fresh ReadyTable, so the micro scale and the turn's urgency don't
  // carry over from the table shown before.
  return <ReadyTable key={props.roomState.roomId} {...props} />;
}

function ReadyTable(props: TableScreenProps) {
  const { roomState: room, userState, isDetached = false, liveParts } = props;
  // The main window may show it instead of another one, under a hand that means that one.
  const screen = useRest(room.roomId, { comesUnasked: !isDetached });
  const { model, state } = useTableViewModel(props);
  const throwables = useTableThrowables(props);
  const isUpright = useUprightTable(props.viewMode);
  // Follows isUpright, not isMobileLayout. The two are marked separately on the window below, as
  // data-table-layout and data-mobile.
  const viewport = isUpright ? 'mobile' : 'desktop';
  const appearance = useTableAppearance(props, viewport);
  const { choices, tablePreset } = appearance;
  // Changes only when the surface reports a scale through followScale. The answer then goes back
  // into the picture, the seats and the surface itself.
  const [isMicroDesktop, setIsMicroDesktop] = useState(false);
  const [isTurnUrgent, setIsTurnUrgent] = useState(false);
  // A device's screen is no window that is dragged: after its keyboard has closed, all is as before.
  const followScale = useCallback(
    (scale: number) =>
      setIsMicroDesktop((isMicro) => isMicroDesktopScale(scale, !isUpright, isMicro && !isMobileLayout)),
    [isUpright],
  );

  const { currencyType, currency: currencyCode, currencyPrecision } = getTableCurrency(room);
  // Rebuilt only when one of its three fields differs, whatever object getTableCurrency gives
  // back. formatCurrency and the seats' shared record both depend on its identity.
  const currency = useMemo(
    () => ({ currencyType, currency: currencyCode, currencyPrecision }),
    [currencyType, currencyCode, currencyPrecision],
  );
  const formatCurrency = useCallback((amount: number) => formatMoney(amount, currency), [currency]);
  const seatTable = useSeatTable(props, model.seatMarks, state, currency, { isUpright, isMicroDesktop });
  const viewer = describeViewer(room, userState.id);
  // Drawn on every render, and only after the state and both layout flags are known, since it
  // needs them all.
  const picture = model.draw(props, state, { isUpright, isMicroDesktop });
  // This is the very object from picture.seats, because the seats below are compared with it by
  // identity. It is null when nobody is on turn, and then no seat is drawn as urgent, even if
  // isTurnUrgent is still true.
  const seatOnTurn = picture.seats.find(({ occupant }) => occupant?.isOnTurn) ?? null;
  // A new object on each render, so memo can't help a part that takes it whole, only children
  // further down that are given single fields.
  const table: LiveTable = {
    props,
    state,
    model,
    throwables,
    viewer,
    picture,
    currency,
    formatCurrency,
    isMicroDesktop,
    appearance,
  };
  // Flags turn into undefined instead of false: React leaves an undefined data attribute out, but
  // writes false as text, which a bare attribute selector would match. The aspect ratio is the
  // caller's override if there is one, else the fixed ratio of a detached table, else none. Seats
  // are keyed by their index, so a slot stays mounted when its occupant changes.
  return (
    <CardDeckProvider deck={choices.cardDeck}>
      <div
        ref={screen}
        className={styles.window}
        onFocus={keepSizeBesideKeyboard}
        data-table-layout={viewport}
        data-mobile={isMobileLayout || undefined}
        data-detached={isDetached || undefined}
        data-micro-aof={(isMicroDesktop && room.type === 'aof') || undefined}
        data-your-turn={viewer.isOnTurn || undefined}
        data-debug-cards={props.debugCardsVisible || undefined}
        data-game-room-view-mode={props.viewMode ?? 'live'}
        data-game-room-appearance-profile={choices.profileName ?? 'custom'}
        data-game-room-appearance-background={choices.backgroundName}
        data-game-room-appearance-table={tablePreset.name}
        data-game-room-appearance-overlay-effect={choices.overlayEffectName}
        data-game-room-appearance-pot-tray={choices.potTrayName}
        data-game-room-appearance-card-deck={choices.cardDeckName}
        data-game-room-appearance-flop-reveal={choices.flopRevealAnimationName}
      >
        <GameRoomBackground preset={choices.background} context={getGameRoomBackgroundContext(room, viewport)} />
        <div className={styles.scrim} data-shown={state.winnerIndicators.size > 0 || undefined} />
        {liveParts && <liveParts.Above table={table} />}
        {picture.futureBoard && (
          <DebugCommunityBoard
            key={state.presentationHandKey}
            cards={picture.futureBoard.cards}
            projectedHandRankings={picture.futureBoard.rankings}
          />
        )}
        <div className={styles.area}>
          <PokerTableSurface
            room={room}
            currency={currency}
            stakeLevel={getStakeLevel(room)}
            pots={picture.pots}
            players={picture.bets}
            eligiblePlayers={picture.people}
            communityCards={picture.communityCards}
            winningCards={picture.winningCards}
            winnerIndicators={state.winnerIndicators}
            animatedCommunityCardDelaysMs={state.animatedCommunityCardDelaysMs}
            isHandPresentationFadingOut={state.completedHandPresentationFadingOut}
            presentationKey={`${state.presentationEpoch}:${state.presentationHandKey}`}
            theme={getTableTheme(props.theme)}
            appearancePreset={tablePreset}
            overlayEffect={choices.overlayEffect}
            potTrayPreset={choices.potTray}
            flopRevealAnimation={choices.flopRevealAnimation}
            desktopAspectRatioOverride={
              props.desktopTableAspectRatioOverride ?? (isDetached ? DETACHED_TABLE_ASPECT_RATIO : undefined)
            }
            isUpright={isUpright}
            microDesktopPresentation={isMicroDesktop}
            onResponsiveScaleChange={followScale}
          >
            <TurnGlow seat={seatOnTurn} table={seatTable} />
            {picture.seats.map((seat) => (
              <PlayerSeat
                key={`player-slot-${seat.index}`}
                seat={seat}
                table={seatTable}
                isUrgent={isTurnUrgent && seat === seatOnTurn}
                handleSitButtonClick={model.requests.handleSitButtonClick}
                onOpenTableReactionPicker={throwables.handleOpenTableReactionPicker}
              />
            ))}
            <TurnLight seat={seatOnTurn} table={seatTable} onUrgencyChange={setIsTurnUrgent} />
            {liveParts && <liveParts.OnFelt table={table} />}
          </PokerTableSurface>
          {liveParts && <liveParts.OverFelt table={table} />}
        </div>
        {liveParts && <liveParts.Around table={table} />}
      </div>
    </CardDeckProvider>
  );
}

/** The same record for as long as nothing in it changes, so that seats are drawn only for their own sake. */
function useSeatTable(
  { roomState, turnTimerClock, isTurnTimerDiscreet }: GameRoomViewProps,
  marks: SeatMarks,
  state: GameRoomViewState,
  currency: TableCurrency,
  { isUpright, isMicroDesktop }: TableLayout,
): SeatTable {
  const isAof = roomState.type === 'aof';
  // Single fields are taken out because the state as a whole also gets a new identity for things
  // this record doesn't hold, such as heldPots.
  const { presentationEpoch, presentationHandKey: handKey, completedHandPresentationFadingOut: isFadingOut } = state;
  // The shape is built inside the memo, since a fresh object among the dependencies would defeat
  // it. Each value used here must also stand in the list, or the seats would keep an outdated one.
  return useMemo(
    () => ({
      shape: { isUpright, isAof },
      currency,
      handKey,
      presentationEpoch,
      isFadingOut,
      isMicroDesktop,
      turnTimerClock,
      isTurnTimerDiscreet,
      marks,
    }),
    [
      isUpright,
      isAof,
      currency,
      handKey,
      presentationEpoch,
      isFadingOut,
      isMicroDesktop,
      turnTimerClock,
      isTurnTimerDiscreet,
      marks,
    ],
  );
}
