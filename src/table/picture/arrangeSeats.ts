import { getSmallestAmount } from '../../figures/money';
import { hasFolded, isSittingOut } from '../../core/rooms/presence';
import { isManualSeatingRoom } from '../../core/rooms/quickJoinPool';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import { supportsAllInEquity } from '../presentation/allInEquitySupport';
import { resolveDebugHoleCards } from '../presentation/debugCards';
import { buildPlayerEquityView } from '../presentation/playerEquityView';
import type { PresentationRosterSelection } from '../presentation/presentationRosterStore';
import { inferBlindBadge, type ForcedBetPlacementCue } from '../seat/forcedBets';
import { chooseHoleCards } from '../seat/holeCards';
import type {
  BalancePulse,
  ForcedBetPicture,
  HoleCards,
  SeatOccupant,
  SeatPicture,
  SeatResult,
  SeatTurn,
} from '../seat/SeatPicture';
import { canOpenTableReactionPickerForPlayer } from '../throwables/throwRules';
import type { GameRoomViewState } from '../presentation/GameRoomViewState';
import { getTableSeatCount, rotateSeat } from './seatRotation';
import { getTableCurrency } from './tableCurrency';
import { hasHoleCards, isHandInPlay } from '../presentation/tableStages';
import { isMoneyPending, type ViewerAtTable } from './viewer';

/** All that decides how the seats look. */
export interface SeatScene {
  room: IJoinedRoomState;
  state: GameRoomViewState;
  viewerUserId: string;
  viewer: ViewerAtTable;
  /** The hand as it was decided, while its end is shown. */
  selection: PresentationRosterSelection | null;
  players: readonly RoomPlayer[];
  winningCardsByUserId: ReadonlyMap<string, readonly string[]>;
  isUpright: boolean;
  isReplay: boolean;
  tableCardsVisible: boolean;
  debugCardsVisible: boolean;
  forcedBetPlacementCue: ForcedBetPlacementCue | null;
}

export function arrangeSeats(scene: SeatScene): SeatPicture[] {
  const { room, state, viewer, players, isUpright } = scene;
  const shape = { isAof: room.type === 'aof', isUpright };
  const viewerSeat = findViewerSeat(scene);
  const isLocked =
    scene.isReplay || viewer.isSeated || room.isTournamentTable || !isManualSeatingRoom(room) || isMoneyPending(viewer);
  return Array.from({ length: getTableSeatCount(room.type) }, (_, index) => {
    const player = players.find(({ seatIndex }) => seatIndex === index);
    const isWinner = player !== undefined && state.winnerIndicators.has(player.userId);
    const isDimmedByWinner = state.winnerIndicators.size > 0 && !isWinner;
    return {
      index,
      visualSeat: rotateSeat(index, viewerSeat, shape),
      isDimmedByWinner,
      // A table may have fewer seats than the felt has places.
      isLocked: isLocked || index >= room.maxPlayers,
      occupant: player ? describeOccupant(scene, player, isDimmedByWinner) : null,
    };
  });
}

function findViewerSeat({ room, players, viewerUserId }: SeatScene): number | null {
  const isViewer = ({ userId, seatPending }: RoomPlayer): boolean => userId === viewerUserId && !seatPending;
  return (room.players.find(isViewer) ?? players.find(isViewer))?.seatIndex ?? null;
}

function describeOccupant(scene: SeatScene, player: RoomPlayer, isDimmedByWinner: boolean): SeatOccupant {
  const { room, state, viewerUserId } = scene;
  const { userId } = player;
  const winner = state.winnerIndicators.get(userId);
  const returned = state.returnIndicators.get(userId);
  const rank = state.showdownHandRanks.get(userId);
  const bet = getVisibleBet(scene, player);
  const pendingTopUps = room.pendingBalanceUpdates?.filter(({ playerId }) => playerId === userId) ?? [];
  return {
    userId,
    username: player.username,
    avatarUrl: player.avatarUrl ?? '',
    countryCode: player.countryCode ?? '',
    isViewer: userId === viewerUserId,
    isOnTurn: room.activePlayerId === userId,
    turn: room.activePlayerId === userId ? describeTurn(room) : null,
    isFolded: hasFolded(player),
    isSittingOut: isSittingOut(player),
    isDisconnected: player.isDisconnected === true,
    balance: winner?.displayBalance ?? returned?.displayBalance ?? player.balance ?? null,
    balancePulse: describePulse(winner?.balancePulseKey, returned?.balancePulseKey),
    badge: describeBadge(scene, player),
    holeCards: describeHoleCards(scene, player, isDimmedByWinner),
    winningCards: scene.winningCardsByUserId.get(userId) ?? [],
    result: describeResult(winner?.amount, returned?.amount),
    handName: rank && !rank.wonByFold && rank.label ? rank.label : null,
    remark: rank?.resultContext?.label ?? null,
    equity: buildPlayerEquityView(showsEquity(scene) ? state.showdownEquityDisplayState : null, userId),
    bet,
    forcedBet: describeForcedBet(scene, userId, bet),
    pendingTopUps: pendingTopUps.map(({ amount }) => amount),
    canBeThrownAt: !scene.isReplay && canOpenTableReactionPickerForPlayer(room, viewerUserId, player),
  };
}

/** A recording says itself how long its chances hold; a live table awaits the next ones. */
function showsEquity({ room, isReplay }: SeatScene): boolean {
  return supportsAllInEquity(room) && (!isReplay || room.showdownEquity !== null);
}

function describeTurn({ turnTime, currentTurnStartTime }: IJoinedRoomState): SeatTurn | null {
  return turnTime && currentTurnStartTime ? { startTime: currentTurnStartTime, seconds: turnTime } : null;
}

function describeBadge(scene: SeatScene, player: RoomPlayer): string | null {
  if (hasFolded(player)) return 'Fold';
  const { type, stateName, dealerId, smallBlindId, bigBlindId } = getShownHand(scene);
  if (!isHandInPlay(type, stateName)) return null;
  const { userId } = player;
  const parts = [dealerId === userId && 'D', smallBlindId === userId && 'SB', bigBlindId === userId && 'BB'];
  return parts.filter(Boolean).join('/') || null;
}

function describeHoleCards(scene: SeatScene, player: RoomPlayer, isDimmedByWinner: boolean): HoleCards | null {
  const { room, state, selection, viewerUserId, tableCardsVisible, debugCardsVisible } = scene;
  if (!tableCardsVisible) return null;
  const { type, stateName } = getShownHand(scene);
  const shown = state.playerCardsVisible ? getShowdownCards(scene) : [];
  const debugCards = resolveDebugHoleCards({
    enabled: debugCardsVisible,
    visualGameId: selection?.roster.gameId ?? room.gameId,
    visualHandId: selection?.roster.handId ?? room.handId,
    currentGameId: room.gameId,
    currentHandId: room.handId,
    visualPlayer: player,
    authoritativePlayers: room.players,
  });
  return chooseHoleCards({
    player,
    isViewer: player.userId === viewerUserId,
    gameType: type,
    stateName: stateName ?? '',
    isShown: shown.length > 0 || (state.playerCardsVisible && hasHoleCards(type, stateName)),
    shownCards: shown.find(({ userId, show }) => show && userId === player.userId)?.cards ?? [],
    debugCards,
    isDimmedByWinner,
  });
}

/** The record's cards stay covered until the presentation has come to them. */
function getShowdownCards({ room, state, selection }: SeatScene): PresentationRosterSelection['showdownCards'] {
  if (selection?.roster.stateName === 'showdown') return selection.showdownCards;
  return state.showdownCardsRevealKey === state.presentationHandKey ? room.showdownCards : [];
}

/** All bets leave the table when the first winner is shown. */
function getVisibleBet({ room, state }: SeatScene, { currentBet = 0 }: RoomPlayer): number {
  const isSweptIn = room.type === 'texas' && state.hideCurrentBetChipsThisHand;
  const isWorthShowing = currentBet >= getSmallestAmount(getTableCurrency(room));
  return state.winnerIndicators.size > 0 || isSweptIn || !isWorthShowing ? 0 : currentBet;
}

function describeForcedBet(scene: SeatScene, userId: string, bet: number): ForcedBetPicture {
  const { room, state, forcedBetPlacementCue: cue } = scene;
  const { type, stateName, smallBlindId, bigBlindId } = getShownHand(scene);
  const isOfThisHand = cue?.playerId === userId && isSameHand(cue, room);
  const explicitCue = isOfThisHand ? cue : null;
  const { smallBlind, bigBlind, ante, isTournamentTable } = room;
  return {
    isEnabled:
      bet > 0 && (isHandInPlay(type, stateName) || explicitCue !== null || (type === 'aof' && stateName === 'turn')),
    infersFromBet: room.forcedBetPresentationEpoch === state.presentationEpoch,
    explicitCue,
    inferredLabel: inferBlindBadge({
      bet,
      isSmallBlind: smallBlindId === userId,
      isBigBlind: bigBlindId === userId,
      smallBlind,
      bigBlind,
      ante,
      gameType: type,
      isTournamentTable,
      stateName: stateName ?? '',
      badgeAction: state.actionBadges.get(userId)?.action,
    }),
  };
}

function describePulse(winnerKey: string | undefined, returnKey: string | undefined): BalancePulse | null {
  if (winnerKey) return { key: winnerKey, tone: 'winner' };
  return returnKey ? { key: returnKey, tone: 'return' } : null;
}

/** A server need not say how much somebody has won. */
function describeResult(won: number | undefined, returned: number | undefined): SeatResult | null {
  if (won !== undefined) return { kind: 'won', amount: won + (returned ?? 0) };
  return returned === undefined ? null : { kind: 'returned', amount: returned };
}

/** The hand as the seats show it: frozen while its end is shown. */
function getShownHand({ room, selection }: SeatScene) {
  const { stateName, dealerId, smallBlindId, bigBlindId } = selection?.roster ?? room;
  return { type: room.type, stateName, dealerId, smallBlindId, bigBlindId };
}
