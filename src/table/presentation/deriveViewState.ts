import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { findPlayer, hasToAct } from '../../core/rooms/presence';
import type { RoomPlayer } from '../../protocol/room';
import type { PresentedTable } from './PresentedTable';
import { getHandKey } from './handIdentity';
import { removeActionBadge } from './actionBadges';
import { getPresentationEpoch, getTurnKey, startHand, type GameRoomViewState } from './GameRoomViewState';
import { holdPots, holdsPots } from './potFigures';

type ViewedTable = Pick<PresentedTable, 'roomState' | 'userState' | 'viewMode'>;

/**
 * The state that goes with a record, worked out before the two are drawn together: so nothing of the last hand is
 * ever seen in the new one. Gives back the very same state where nothing follows from the record.
 */
export function deriveViewState(state: GameRoomViewState, table: ViewedTable): GameRoomViewState {
  const { roomState: room, userState } = table;
  const isNewStart =
    state.presentationHandKey !== getHandKey(room) || state.presentationEpoch !== getPresentationEpoch(room);
  const ofThisHand = isNewStart ? { ...state, ...startHand(room, userState.id) } : state;
  const next = keepResults(followTurn(followPots(ofThisHand, table), room), room);
  const isNewCall = next.turnKey !== next.calledTurnKey && hasToAct(room, userState.id);
  // Whoever has to act sees the table, and not the results that he was still reading.
  return isNewCall ? { ...next, calledTurnKey: next.turnKey, openedResults: null } : next;
}

/** What a player did last goes when the next turn comes to the same player. */
function followTurn(state: GameRoomViewState, room: IJoinedRoomState): GameRoomViewState {
  const turnKey = getTurnKey(room);
  if (turnKey === state.turnKey) return state;
  return { ...state, turnKey, actionBadges: removeActionBadge(state.actionBadges, room.activePlayerId) };
}

function keepResults(state: GameRoomViewState, room: IJoinedRoomState): GameRoomViewState {
  const { winners, nonWinners, communityCards, playerTurnHistory, showdownCards, gameId } = room;
  const isNew = winners.length > 0 && playerTurnHistory.length > 0 && winners !== state.lastResults?.winners;
  if (!isNew) return state;
  const players = listPlayersOfHand(room);
  const lastResults = { winners, nonWinners, communityCards, playerTurnHistory, players, showdownCards, gameId };
  return { ...state, lastResults };
}

/** Who has lost his last chips is no longer at the table, and nobody is when it has closed. */
function listPlayersOfHand({ players, playerTurnHistory }: IJoinedRoomState): RoomPlayer[] {
  const { playerBalances = [] } = playerTurnHistory.at(-1)!;
  const gone = playerBalances.filter(({ userId }) => !findPlayer({ players }, userId));
  return [...players, ...gone.map(({ userId, username = '' }) => ({ userId, username, seatIndex: -1 }))];
}

function followPots(state: GameRoomViewState, { roomState: room, viewMode }: ViewedTable): GameRoomViewState {
  const isReplay = viewMode === 'replay';
  const isHeld = holdsPots(room, isReplay) && !state.arePotsReleased;
  const heldPots = isHeld ? holdPots(state.heldPots, room, isReplay) : null;
  return heldPots === state.heldPots ? state : { ...state, heldPots };
}
