import type { RoomPlayer } from '../../protocol/room';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomCards } from '../controller/operations';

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

  /** What has just come from the server, as far as the player may have it. */
  readonly screenDebugCards = <Room extends RoomCards>(room: Room): Room => {
    const { model, operations } = this.context;
    return operations.acceptsDebugCards() ? room : hideCards(room, model.getState().user.id);
  };
}

function hideCards<Room extends RoomCards>(room: Room, viewerId: string): Room {
  const { players, showdownCards = [] } = room;
  const shownCards = new Map(
    showdownCards
      .filter((entry) => entry.show === true && Array.isArray(entry.cards))
      .map((entry) => [entry.userId, entry.cards]),
  );
  const hide = (player: RoomPlayer): RoomPlayer => {
    const { userId, cards } = player;
    return userId === viewerId || !cards?.length ? player : { ...player, cards: [...(shownCards.get(userId) ?? [])] };
  };
  return {
    ...room,
    debugCommunityCards: undefined,
    debugHandRankings: undefined,
    ...(players && { players: players.map(hide) }),
  };
}
