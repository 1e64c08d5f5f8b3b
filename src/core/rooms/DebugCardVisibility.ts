import type { IJoinedRoomState, RoomPlayer } from '../../protocol/room';
import type { ControllerContext } from '../controller/ControllerContext';

/** Accounts that test the game may see every card. This takes the cards away again. */
export class DebugCardVisibility {
  private readonly context: ControllerContext;

  constructor(context: ControllerContext) {
    this.context = context;
  }

  /** At every table: nothing stays but the player's own cards and those that were shown at showdown. */
  readonly revokeDebugCardVisibility = (): void => {
    const { model } = this.context;
    const viewerId = model.getState().user.id;
    model.setState(({ joinedRooms }) =>
      joinedRooms.length === 0 ? null : { joinedRooms: joinedRooms.map((room) => hideCards(room, viewerId)) },
    );
  };
}

function hideCards(room: IJoinedRoomState, viewerId: string): IJoinedRoomState {
  const shownCards = new Map(
    room.showdownCards
      .filter((entry) => entry.show === true && Array.isArray(entry.cards))
      .map((entry) => [entry.userId, entry.cards]),
  );
  const hide = (player: RoomPlayer): RoomPlayer =>
    player.userId === viewerId ? player : { ...player, cards: [...(shownCards.get(player.userId) ?? [])] };
  return {
    ...room,
    debugCommunityCards: undefined,
    debugHandRankings: undefined,
    players: room.players.map(hide),
  };
}
