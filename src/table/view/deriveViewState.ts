import type { GameRoomViewProps } from './GameRoomViewProps';
import { getHandKey } from '../presentation/handIdentity';
import { getPresentationEpoch, startHand, type GameRoomViewState } from './GameRoomViewState';
import { holdPots, holdsPots } from './potFigures';

type ViewedTable = Pick<GameRoomViewProps, 'roomState' | 'userState' | 'viewMode'>;

/**
 * The state that goes with a record, worked out before the two are drawn together: so nothing of the last hand is
 * ever seen in the new one. Gives back the very same state where nothing follows from the record.
 */
export function deriveViewState(state: GameRoomViewState, table: ViewedTable): GameRoomViewState {
  const { roomState: room, userState } = table;
  const isNewStart =
    state.presentationHandKey !== getHandKey(room) || state.presentationEpoch !== getPresentationEpoch(room);
  return followPots(isNewStart ? { ...state, ...startHand(room, userState.id) } : state, table);
}

function followPots(state: GameRoomViewState, { roomState: room, viewMode }: ViewedTable): GameRoomViewState {
  const isReplay = viewMode === 'replay';
  const isHeld = holdsPots(room, isReplay) && !state.arePotsReleased;
  const heldPots = isHeld ? holdPots(state.heldPots, room, isReplay) : null;
  return heldPots === state.heldPots ? state : { ...state, heldPots };
}
