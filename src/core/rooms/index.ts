/**
 * Joined tables. A snapshot says how a table is, events say what happens there.
 *
 * - Whatever message brings a snapshot (`TableSnapshots`), it passes `SnapshotGate` before it changes anything, and
 *   becomes the table's record in `SnapshotRecords`. A tournament's next table replaces the last one's record at once:
 *   that is done in `tournaments/desk/TableMoves.ts`.
 * - `ProtocolMemory` knows how each table stands to the present link. `GameplayEvents` checks the order of events, and
 *   `RoomProtocol` lets them go out when the views have drawn the snapshot before them. When something is missing,
 *   `SnapshotRequests` asks for a fresh one.
 * - After a lost link `RejoiningTables` asks for each joined table again. One that the server no longer has goes, and
 *   the player is told. A tournament's table that is closed stays until the server has said where he sits now, or how
 *   it has ended.
 * - Servers mark one thing in several ways: whether a player sits, has folded or sits out is asked of `presence.ts`,
 *   and whether a table is a pool's or a tournament's of `quickJoinPool.ts` and `tournamentMarks.ts`.
 */
import type { ControllerContext } from '../controller/ControllerContext';
import { gatherOperations } from '../controller/gatherOperations';
import { DebugCardVisibility } from './DebugCardVisibility';
import { GameplayEvents } from './GameplayEvents';
import { JoiningTables } from './JoiningTables';
import { LeavingTables } from './LeavingTables';
import { PlayerTurns } from './PlayerTurns';
import { PrivateProjection } from './PrivateProjection';
import { ProtocolMemory } from './ProtocolMemory';
import { RejoiningTables } from './RejoiningTables';
import { RoomProtocol } from './RoomProtocol';
import { RoomRecords } from './RoomRecords';
import { SeatRequests } from './SeatRequests';
import { SnapshotGate } from './SnapshotGate';
import { SnapshotReader } from './SnapshotReader';
import { SnapshotRecords } from './SnapshotRecords';
import { SnapshotRequests } from './SnapshotRequests';
import { TablePreferenceRequests } from './TablePreferenceRequests';
import { TableReactions } from './TableReactions';
import { TableSnapshots } from './TableSnapshots';
import { TournamentSeats } from './TournamentSeats';
import { TurnActions } from './TurnActions';

/** Everything that the controller does at joined tables. */
export function createRoomConcerns(context: ControllerContext) {
  const memory = new ProtocolMemory(context);
  const requests = new SnapshotRequests(context, memory);
  const reader = new SnapshotReader(context, memory);
  const projection = new PrivateProjection(context, memory);
  const gate = new SnapshotGate(context, memory, reader);
  const tournamentSeats = new TournamentSeats(context);
  const records = new SnapshotRecords(context, memory, reader, projection, requests, tournamentSeats);
  return gatherOperations([
    new RoomRecords(context),
    new RoomProtocol(context, memory, requests),
    new TableSnapshots(context, memory, gate, records, tournamentSeats),
    new GameplayEvents(context, memory),
    new TableReactions(context),
    new PlayerTurns(context, memory),
    new DebugCardVisibility(context),
    new JoiningTables(context),
    new RejoiningTables(context, memory, requests),
    new LeavingTables(context, memory),
    new SeatRequests(context, memory),
    new TurnActions(context),
    new TablePreferenceRequests(context),
  ]);
}
