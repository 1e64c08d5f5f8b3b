import Flame from 'lucide-react/icons/flame';
import { useState } from 'react';
import { useTexts } from '../../../i18n';
import { useWaitForFeed } from '../../../lobbies/useWaitForFeed';
import { Skeleton } from '../../../ui/Skeleton';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { useOpenTables } from '../../useJoinedRooms';
import { FeaturedTableCard } from './FeaturedTableCard';
import { createFeaturedTablesSelector, MOST_FEATURED_TABLES } from './featuredTablesSelector';
import styles from './FeaturedTables.module.css';
import { SectionHeading } from './SectionHeading';

/** All-in or fold: a table that one can play in a minute. */
export function FeaturedTables() {
  const t = useTexts('DesktopHomeLobby');
  const { joinRoom } = useInteractionHandler();
  const lobby = useAppState((state) => state.lobby);
  const userId = useAppState(({ user }) => user.id);
  const joinedRooms = useOpenTables();
  const isWaiting = useWaitForFeed(lobby, 'aof');
  const [selectFeaturedTables] = useState(createFeaturedTablesSelector);
  const tables = useAppState(selectFeaturedTables);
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
          Array.from({ length: MOST_FEATURED_TABLES }, (_, index) => (
            <Skeleton key={index} height="100%" className={styles.placeholder} />
          ))}
      </div>
    </section>
  );
}
