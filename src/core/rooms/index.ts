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
