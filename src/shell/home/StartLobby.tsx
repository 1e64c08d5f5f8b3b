/*
 * Builds the start page from the lobby's rooms: a greeting, an entry for each of two games, the
 * notice about funds and a short list of tables. The entries count the rooms of their own type,
 * while the list is picked from all rooms by findOpenTables. The quick join launcher is loaded
 * separately, and the page is shown without waiting for it.
 */
import { Suspense } from 'react';
import { useCashQuickJoin } from '../../cash/context/CashQuickJoinContext';
import { AppSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { FundingNoticeLine } from '../../lobbies/FundingNoticeLine';
import { isManualSeatingRoom } from '../../lobbies/CashLobbyRoomVisibility';
import { selectLobbyRooms } from '../../lobbies/lobbyRoom';
import type { LobbyRoom } from '../../protocol/lobby';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import { GameEntry } from './GameEntry';
import { OpenTables } from './OpenTables';
import styles from './StartLobby.module.css';

/**
 * The list is a short selection; the two entries above it lead to the full lobbies.
 */
const MOST_OPEN_TABLES = 6;

/**
 * The module has a named export, and the loader must give a default one.
 */
const QuickJoinLauncher = lazyPart(
  async () => ({ default: (await import('../../cash/launcher/QuickJoinLauncher')).QuickJoinLauncher }),
  // It floats over the page, and comes by itself as soon as it can be had.
  () => null,
);

/** The first page after a sign-in: from here everybody finds a table. */
export default function StartLobby() {
  const t = useTexts('DesktopHomeLobby', 'BuyInModal');
  const username = useAppState(({ user }) => user.username);
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  // While the funds are still being checked there is nothing to tell, so that state is passed on
  // as no notice.
  const { fundingNotice } = useCashQuickJoin();
  const holdem = selectLobbyRooms(rooms, 'cash');
  const allInOrFold = selectLobbyRooms(rooms, 'aof');
  return (
    <div className={styles.page}>
      <header className={styles.greeting}>
        <h1>{t('DesktopHomeLobby:start.welcome', { name: username })}</h1>
        <p>{t('DesktopHomeLobby:start.pickGame')}</p>
      </header>
      <div className={styles.games}>
        <GameEntry
          game="holdem"
          title={t('gameTypes.holdem')}
          description={t('DesktopHomeLobby:start.holdemDescription')}
          section={AppSection.LOBBY_TEXAS_CASH}
          rooms={holdem}
        />
        <GameEntry
          game="aof"
          title={t('BuyInModal:allInOrFold')}
          description={t('DesktopHomeLobby:start.aofDescription')}
          section={AppSection.LOBBY_AOF_FIAT}
          rooms={allInOrFold}
        />
      </div>
      <FundingNoticeLine notice={fundingNotice === 'checking' ? null : fundingNotice} />
      <OpenTables title={t('DesktopHomeLobby:start.openTables')} rooms={findOpenTables(rooms)} />
      <Suspense fallback={null}>
        <QuickJoinLauncher rooms={rooms} />
      </Suspense>
    </div>
  );
}

/** The liveliest tables with a free seat. */
function findOpenTables(rooms: readonly LobbyRoom[]): LobbyRoom[] {
  // The filter makes a new array, so the sort leaves the state's own list as it was. A table with
  // 6 of 6 seats taken drops out; counts of 2, 5 and 3 come out as 5, 3, 2, and equal ones keep
  // the lobby's order. The cut comes last, or livelier tables further down would be missed.
  return rooms
    .filter((room) => isManualSeatingRoom(room) && !room.isTournamentTable && room.playerSatCount < room.maxPlayers)
    .sort((one, other) => other.playerSatCount - one.playerSatCount)
    .slice(0, MOST_OPEN_TABLES);
}
