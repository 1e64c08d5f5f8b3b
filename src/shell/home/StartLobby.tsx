import { AppSection } from '../../core/model/AppSection';
import { isManualSeatingRoom } from '../../lobbies/CashLobbyRoomVisibility';
import { selectLobbyRooms } from '../../lobbies/lobbyRoom';
import type { LobbyRoom } from '../../protocol/lobby';
import { useAppState } from '../AppShellContext';
import { GameEntry } from './GameEntry';
import { OpenTables } from './OpenTables';
import styles from './StartLobby.module.css';

const MOST_OPEN_TABLES = 6;

/** The first page after a sign-in: from here everybody finds a table. */
export default function StartLobby() {
  const username = useAppState(({ user }) => user.username);
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  const holdem = selectLobbyRooms(rooms, 'cash');
  const allInOrFold = selectLobbyRooms(rooms, 'aof');
  return (
    <div className={styles.page}>
      <header className={styles.greeting}>
        <h1>Welcome, {username}</h1>
        <p>Pick a game, or sit down at one of the open tables.</p>
      </header>
      <div className={styles.games}>
        <GameEntry
          game="holdem"
          title="Hold’em"
          description="Two cards of your own, five for everybody, and four rounds to outplay the table."
          section={AppSection.LOBBY_TEXAS_CASH}
          rooms={holdem}
        />
        <GameEntry
          game="aof"
          title="All-in or Fold"
          description="One decision a hand: everything or nothing. A round takes seconds."
          section={AppSection.LOBBY_AOF_FIAT}
          rooms={allInOrFold}
        />
      </div>
      <OpenTables title="Open tables" rooms={findOpenTables(rooms)} />
    </div>
  );
}

/** The liveliest tables with a free seat. */
function findOpenTables(rooms: readonly LobbyRoom[]): LobbyRoom[] {
  return rooms
    .filter((room) => isManualSeatingRoom(room) && !room.isTournamentTable && room.playerSatCount < room.maxPlayers)
    .sort((one, other) => other.playerSatCount - one.playerSatCount)
    .slice(0, MOST_OPEN_TABLES);
}
