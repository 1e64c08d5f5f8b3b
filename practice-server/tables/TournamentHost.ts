import type { RoomServerState } from '../../src/protocol/room';
import type { Table } from './Table';

/** The tournament to which a table belongs. It says who sits there, for what they play, and when. */
export interface TournamentHost {
  /** Between two hands. False: the table waits until it is told to go on. */
  prepareHand(table: Table): boolean;
  /** What a snapshot says about the tournament. */
  describe(table: Table): RoomServerState;
  /** What only this viewer may do there. */
  describeFor(userId: string): RoomServerState;
  /** Somebody has come to look at the table, or is back. */
  noteViewer(table: Table, userId: string): void;
}
