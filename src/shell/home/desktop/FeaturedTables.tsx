import Flame from 'lucide-react/icons/flame';
import { useMemo } from 'react';
import { useTexts } from '../../../i18n';
import { useWaitForFeed } from '../../../lobbies/useWaitForFeed';
import { Skeleton } from '../../../ui/Skeleton';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { useOpenTables } from '../../useJoinedRooms';
import { FeaturedTableCard } from './FeaturedTableCard';
import { selectTopTables } from '../selectTopTables';
import styles from './FeaturedTables.module.css';
import { SectionHeading } from './SectionHeading';

const MOST_TABLES = 3;

/** All-in or fold: a table that one can play in a minute. */
export function FeaturedTables() {
  const t = useTexts('DesktopHomeLobby');
  const { joinRoom } = useInteractionHandler();
  const lobby = useAppState((state) => state.lobby);
  const userId = useAppState(({ user }) => user.id);
  const joinedRooms = useOpenTables();
  const isWaiting = useWaitForFeed(lobby, 'aof');
  const tables = useMemo(() => selectTopTables(lobby.rooms, 'aof', MOST_TABLES), [lobby.rooms]);
  return (
    <section>
      <SectionHeading icon={<Flame aria-hidden />}>{t('DesktopHomeLobby:sections.featuredTables')}</SectionHeading>
      <div className={styles.tables}>
        {tables.map((table) => (
          <FeaturedTableCard
            key={table.roomId}
            table={table}
            joinedRoomsState={joinedRooms}
            joinRoom={joinRoom}
            userId={userId}
            artworkViewport="desktop"
          />
        ))}
        {isWaiting &&
          tables.length === 0 &&
          Array.from({ length: MOST_TABLES }, (_, index) => (
            <Skeleton key={index} height="100%" className={styles.placeholder} />
          ))}
      </div>
    </section>
  );
}
