import { QueryClientProvider } from '@tanstack/react-query';
import { createElement, Suspense, useEffect, type ReactNode } from 'react';
import { AppSection, isTableSection } from '../core/model/AppSection';
import { findByName } from '../protocol/values';
import { Fade } from '../ui/Fade';
import { isMobileLayout } from '../ui/isMobileLayout';
import { PartBoundary } from '../ui/PartBoundary';
import { AppProviders } from './AppProviders';
import { useAppState } from './AppShellContext';
import { Community } from './community/Community';
import { DesktopFooter } from './footer/DesktopFooter';
import { MobileRoomBar } from './footer/MobileRoomBar';
import { DesktopHeader } from './header/DesktopHeader';
import { MobileBottomNav } from './mobile/MobileBottomNav';
import { MobileHeader } from './mobile/MobileHeader';
import { OpenCasinoGames } from './OpenCasinoGames';
import { queryClient } from './queryClient';
import { RoomBar } from './roomBar/RoomBar';
import { TableWindows } from './roomBar/TableWindows';
import { appSectionComponents } from './sections/appSectionComponents';
import { SectionSpinner } from './SectionSpinner';
import { OpenTestBenches } from './testBench/OpenTestBenches';
import { TableView } from './windows/TableView';
import styles from './SignedInLayout.module.css';

/** The lobby comes first. */
const TABLE_PRELOAD_MS = 2000;

interface SignedInLayoutProps {
  /** While the link is lost: takes the place of all that the main window shows. */
  interlude: ReactNode;
}

/** Header, open tables, the current section and the footer. */
export default function SignedInLayout({ interlude }: SignedInLayoutProps) {
  // What one player has loaded is never shown to the next.
  useEffect(() => () => queryClient.clear(), []);
  // On a slow network nobody waits for the table when a seat is free.
  useEffect(() => {
    const timer = setTimeout(TableView.preload, TABLE_PRELOAD_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <QueryClientProvider client={queryClient}>
      <AppProviders>
        <TableWindows>
          {interlude ?? <div className={styles.layout}>{isMobileLayout ? <MobileFrame /> : <DesktopFrame />}</div>}
        </TableWindows>
      </AppProviders>
    </QueryClientProvider>
  );
}

function DesktopFrame() {
  const isInLobby = useAppState(({ user }) => !showsTable(user.section));
  return (
    <>
      <DesktopHeader />
      <RoomBar />
      <Community>
        <Section />
        <OpenCasinoGames />
      </Community>
      {isInLobby && <DesktopFooter />}
      <OpenTestBenches />
    </>
  );
}

function MobileFrame() {
  const section = useAppState(({ user }) => user.section);
  const isInLobby = !showsTable(section);
  const userConnectedCount = useAppState((state) => state.userConnectedCount);
  return (
    <>
      {isInLobby && section !== AppSection.LOBBY_TOURNAMENT_ROOMS && <MobileHeader />}
      {isInLobby && <MobileRoomBar userConnectedCount={userConnectedCount} />}
      <RoomBar />
      <Section />
      <OpenCasinoGames />
      <MobileBottomNav hidden={isTableSection(section)} />
    </>
  );
}

function Section() {
  const section = useAppState(({ user }) => user.section);
  const screen = findByName(appSectionComponents, section);
  if (section === AppSection.CASINO_GAME_VIEW) return null;
  // Developers compare what the bench shows: it stands there at once.
  const Frame = section === AppSection.GAME_ROOM_TEST_BENCH ? 'div' : Fade;
  return (
    <main className={styles.section}>
      <PartBoundary key={section}>
        <Suspense fallback={<SectionSpinner />}>
          <Frame className={styles.screen}>{screen && createElement(screen)}</Frame>
        </Suspense>
      </PartBoundary>
    </main>
  );
}

/** A table, be it the test bench's, takes all the room that there is. */
function showsTable(section: string): boolean {
  return isTableSection(section) || section === AppSection.GAME_ROOM_TEST_BENCH;
}
