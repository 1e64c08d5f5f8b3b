/*
 * Shows the featured all-in or fold tables as a row of cards. A selector with a memory picks them
 * out of the lobby's rooms and keeps a table in its place between updates. Placeholders fill the
 * row while the first tables are awaited and none has come.
 */
import Flame from 'lucide-react/icons/flame';
import { useState } from 'react';
import { useTexts } from '../../../i18n';
import { useAppState, useInteractionHandler } from '../../AppShellContext';
import { useOpenTables } from '../../useJoinedRooms';
import { FeaturedTableCard } from './FeaturedTableCard';
import { FeaturedTablePlaceholder } from './FeaturedTablePlaceholder';
import { createFeaturedTablesSelector, MOST_FEATURED_TABLES } from './featuredTablesSelector';
import styles from './FeaturedTables.module.css';
import { SectionHeading } from './SectionHeading';
import { useWaitForTables } from './useWaitForTables';

/** All-in or fold: a table that one can play in a minute. */
export function FeaturedTables() {
  const t = useTexts('DesktopHomeLobby');
  const { joinRoom } = useInteractionHandler();
  const userId = useAppState(({ user }) => user.id);
  const joinedRooms = useOpenTables();
  const isWaiting = useWaitForTables();
  // The factory itself is passed, not its result, so React calls it once for each mounted section.
  // The selector must outlive the renders: a new one would have forgotten which table stood where,
  // and the cards could change places.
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
          Array.from({ length: MOST_FEATURED_TABLES }, (_, index) => <FeaturedTablePlaceholder key={index} />)}
      </div>
    </section>
  );
}
