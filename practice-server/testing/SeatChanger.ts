import { isUserSeated } from '../../src/core/rooms/presence';
import { randomBelow, type Random } from '../poker/random';
import type { ShakyPage } from './ShakyPage';

/** Sits down at the cash tables of a page, stands up, and sits down there again. May wait for the big blind each time. */
export class SeatChanger {
  constructor(
    private readonly random: Random,
    private readonly buyIn: number,
  ) {}

  /** `unrest`: how often he stands up, compared with a wild evening. */
  play({ client }: ShakyPage, unrest = 1): void {
    const { handler, model } = client;
    const { joinedRooms, user } = model.getState();
    for (const room of joinedRooms.filter(({ isTournamentTable }) => !isTournamentTable)) {
      const { roomId } = room;
      const seat = randomBelow(6, this.random);
      const choice = this.random() < 0.5 ? 'wait' : 'post';
      const chance = this.random();
      if (isUserSeated(room, user.id)) {
        if (chance < 0.002 * unrest) handler.requestStandFromRoom(roomId);
      } else if (chance < 0.02) handler.requestSitOptions(roomId, seat);
      else if (chance < 0.06) handler.requestSit(roomId, seat, this.buyIn, choice);
    }
  }
}
