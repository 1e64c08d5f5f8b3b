import {
  resolveDebugCommunityCards,
  buildDebugHandRankingRows,
  type DebugHandRankingRow,
} from '../presentation/debugCards';
import {
  mergeVisualPlayers,
  selectPresentationRoster,
  type PresentationRosterSelection,
} from '../presentation/presentationRosterStore';
import {
  buildWinningCardsSummary,
  resolveShowdownWinningCards,
  type WinningCardsSummary,
} from '../presentation/winningCards';
import type { RoomPlayer } from '../../protocol/room';
import type { SeatPicture } from '../seat/SeatPicture';
import { describePots, type PotPicture } from '../surface/potPicture';
import { arrangeSeats } from './arrangeSeats';
import type { PresentedTable } from '../presentation/PresentedTable';
import type { ForcedBetPlacementCue } from '../seat/forcedBets';
import type { GameRoomViewState } from '../presentation/GameRoomViewState';
import { listWishes, type TableWishes } from './tableWishes';
import { describeViewer } from './viewer';

export interface DrawnTable extends PresentedTable {
  tableCardsVisible?: boolean;
  debugCardsVisible?: boolean;
  forcedBetPlacementCue?: ForcedBetPlacementCue | null;
}

/** As in most pictures of a hand. */
const noWinningCards = buildWinningCardsSummary([]);

/** All that lies on the felt and sits around it, in plain values. */
export interface TablePicture {
  readonly seats: readonly SeatPicture[];
  readonly pots: PotPicture;
  readonly communityCards: readonly string[];
  /** On the board; empty: nothing is highlighted. */
  readonly winningCards: readonly string[];
  /** Whose chips move. */
  readonly bets: readonly Pick<RoomPlayer, 'userId' | 'currentBet'>[];
  readonly people: readonly Pick<RoomPlayer, 'userId' | 'username' | 'avatarUrl'>[];
  readonly wishes: TableWishes;
  /** Null: the account sees no more than others. */
  readonly futureBoard: FutureBoard | null;
}

export interface FutureBoard {
  readonly cards: readonly string[];
  readonly rankings: readonly DebugHandRankingRow[];
}

export interface TableLayout {
  isUpright: boolean;
  isMicroDesktop: boolean;
}

const WHOLE_BOARD = 5;

export function drawTable(props: DrawnTable, state: GameRoomViewState, layout: TableLayout): TablePicture {
  const { roomState: room, userState, tableCardsVisible = true } = props;
  const isReplay = props.viewMode === 'replay';
  const selection = selectPresentationRoster(state.presentationRosterStore, room.roomId);
  const merged = mergeVisualPlayers(room.players, selection);
  const players = isReplay ? withBetsOfRecord(merged, room.players) : merged;
  const board = state.openedResults?.heldBoard ?? state.visibleCommunityCards;
  // All bets leave the table when the first winner is shown, those that nobody had matched too.
  const betting = state.winnerIndicators.size > 0 ? [] : players;
  const winning = findWinningCards(props, state, selection, board);
  return {
    seats: arrangeSeats({
      room,
      state,
      viewerUserId: userState.id,
      viewer: describeViewer(room, userState.id),
      selection,
      players,
      winningCardsByUserId: winning.cardsByUserId,
      isUpright: layout.isUpright,
      isReplay,
      tableCardsVisible,
      debugCardsVisible: tableCardsVisible && props.debugCardsVisible === true,
      forcedBetPlacementCue: props.forcedBetPlacementCue ?? null,
    }),
    pots: describePots({ room, pots: state.heldPots ?? room, players: betting, isReplay, ...layout }),
    communityCards: tableCardsVisible ? board : [],
    winningCards: winning.canHighlightBoard ? winning.winningCardUnion : [],
    bets: players.map(({ userId, currentBet }) => ({ userId, currentBet })),
    people: players.map(({ userId, username, avatarUrl }) => ({ userId, username, avatarUrl })),
    wishes: listWishes(room),
    futureBoard: tableCardsVisible && props.debugCardsVisible ? describeFutureBoard(props, players) : null,
  };
}

/** A recorded hand's seats freeze just before its bets are swept in, and would keep them. */
function withBetsOfRecord(players: readonly RoomPlayer[], ofRecord: readonly RoomPlayer[]): RoomPlayer[] {
  return players.map((player) => ({
    ...player,
    currentBet: ofRecord.find(({ userId }) => userId === player.userId)?.currentBet,
  }));
}

function findWinningCards(
  { roomState: room }: DrawnTable,
  { winnerIndicators, showdownHandRanks }: GameRoomViewState,
  selection: PresentationRosterSelection | null,
  communityCards: readonly string[],
): WinningCardsSummary {
  const ranked = [...showdownHandRanks.values()].filter(({ isWinner }) => isWinner);
  if (winnerIndicators.size + ranked.length === 0) return noWinningCards;
  return resolveShowdownWinningCards({
    declaredWinnerIds: winnerIndicators.size > 0 ? winnerIndicators.keys() : ranked.map(({ playerId }) => playerId),
    presentationHand: selection?.roster ?? room,
    snapshotHand: room,
    eventCardsByUserId: new Map([...winnerIndicators].map(([userId, winner]) => [userId, winner.winningCards])),
    frozenCardsByUserId: new Map(selection?.roster.players.map((seat) => [seat.userId, seat.winningCards])),
    snapshotWinners: room.winners,
    communityCards,
  });
}

function describeFutureBoard(
  { roomState: room, userState }: DrawnTable,
  displayedPlayers: readonly RoomPlayer[],
): FutureBoard | null {
  const { gameId, handId, debugCommunityCards } = room;
  const hand = {
    enabled: true,
    visualGameId: gameId,
    visualHandId: handId,
    currentGameId: gameId,
    currentHandId: handId,
  };
  const cards = resolveDebugCommunityCards({ ...hand, cards: debugCommunityCards });
  if (cards?.length !== WHOLE_BOARD) return null;
  const rankings = buildDebugHandRankingRows({
    ...hand,
    rankings: room.debugHandRankings,
    debugCommunityCards,
    displayedPlayers,
    authoritativePlayers: room.players,
    currentUserId: userState.id,
  });
  return { cards, rankings };
}
