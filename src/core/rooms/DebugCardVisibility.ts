import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomCards } from '../controller/operations';
import { hideDebugCards } from './debugCards';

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
      joinedRooms.length === 0 ? null : { joinedRooms: joinedRooms.map((room) => hideDebugCards(room, viewerId)) },
    );
  };

  /** What has just come from the server, as far as the player may have it. */
  readonly screenDebugCards = <Room extends RoomCards>(room: Room): Room => {
    const { model, operations } = this.context;
    return operations.acceptsDebugCards() ? room : hideDebugCards(room, model.getState().user.id);
  };
}
