import type { ControllerContext } from '../controller/ControllerContext';
import type { DebugCardOperations } from '../controller/operations';
import { hideDebugCards } from './debugCards';

/** Accounts that test the game may see every card. This takes the cards away again. */
export class DebugCardVisibility implements DebugCardOperations {
  constructor(private readonly context: ControllerContext) {}

  /** At every table: nothing stays but the player's own cards and those that were shown at showdown. */
  readonly revokeDebugCardVisibility = (): void => {
    const { model } = this.context;
    const viewerId = model.getState().user.id;
    model.setState(({ joinedRooms }) =>
      joinedRooms.length === 0 ? null : { joinedRooms: joinedRooms.map((room) => hideDebugCards(room, viewerId)) },
    );
  };
}
