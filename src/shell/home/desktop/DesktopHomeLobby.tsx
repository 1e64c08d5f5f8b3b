import { Suspense } from 'react';
import { lazyPart } from '../../../ui/lazyPart';
import { useAppState } from '../../AppShellContext';
import { HomeTournamentsProvider } from '../HomeTournaments';
import { DepositCard } from './DepositCard';
import styles from './DesktopHomeLobby.module.css';
import { FeaturedTables } from './FeaturedTables';
import { GamingMarks } from './GamingMarks';
import { HighlightedTournamentCard } from './HighlightedTournamentCard';
import { HoldemTables } from './HoldemTables';
import { RaceBanner } from './RaceBanner';
import { UpcomingTournaments } from './UpcomingTournaments';

const QuickJoinLauncher = lazyPart(
  async () => ({ default: (await import('../../../cash/launcher/QuickJoinLauncher')).QuickJoinLauncher }),
  // It floats over the page, and comes by itself as soon as it can be had.
  () => null,
);

/** The first page after a sign-in. Each part follows what it shows by itself; the page as a whole is drawn once. */
export default function DesktopHomeLobby() {
  return (
    <div className={styles.page}>
      <div className={styles.content}>
        <HomeTournamentsProvider>
          <div className={styles.side}>
            <HighlightedTournamentCard />
            <DepositCard />
          </div>
          <div className={styles.games}>
            <FeaturedTables />
            <UpcomingTournaments />
          </div>
        </HomeTournamentsProvider>
        <RaceBanner />
        <HoldemTables />
      </div>
      <GamingMarks />
      <Suspense fallback={null}>
        <Launcher />
      </Suspense>
    </div>
  );
}

function Launcher() {
  const rooms = useAppState(({ lobby }) => lobby.rooms);
  return <QuickJoinLauncher rooms={rooms} />;
}
