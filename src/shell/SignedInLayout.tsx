import { QueryClientProvider } from '@tanstack/react-query';
import { createElement, Suspense, useEffect } from 'react';
import { AppSection } from '../core/model/AppSection';
import { findByName } from '../protocol/values';
import { Fade } from '../ui/Fade';
import { isMobileLayout } from '../ui/isMobileLayout';
import { AppProviders } from './AppProviders';
import { useAppState } from './AppShellContext';
import { DesktopFooter } from './footer/DesktopFooter';
import { DesktopHeader } from './header/DesktopHeader';
import { queryClient } from './queryClient';
import { RoomBar } from './roomBar/RoomBar';
import { ScreenBoundary } from './ScreenBoundary';
import { appSectionComponents } from './sections/appSectionComponents';
import { SectionSpinner } from './SectionSpinner';
import styles from './SignedInLayout.module.css';

/** Header, open tables, the current section and the footer. */
export default function SignedInLayout() {
  // What one player has loaded is never shown to the next.
  useEffect(() => () => queryClient.clear(), []);
  return (
    <QueryClientProvider client={queryClient}>
      <AppProviders>
        <div className={styles.layout}>
          <Header />
          <RoomBar />
          <Section />
          {!isMobileLayout && <DesktopFooter />}
        </div>
      </AppProviders>
    </QueryClientProvider>
  );
}

/** Phones have no navigation of their own yet, so they get the desktop's. At a table they need the whole screen. */
function Header() {
  const section = useAppState(({ user }) => user.section);
  if (isMobileLayout && section === AppSection.POKER_SINGLE_ROOM_VIEW) return null;
  return <DesktopHeader />;
}

function Section() {
  const section = useAppState(({ user }) => user.section);
  const screen = findByName(appSectionComponents, section);
  return (
    <main className={styles.section} data-table={section === AppSection.POKER_SINGLE_ROOM_VIEW || undefined}>
      <ScreenBoundary key={section}>
        <Suspense fallback={<SectionSpinner />}>
          <Fade className={styles.screen}>{screen && createElement(screen)}</Fade>
        </Suspense>
      </ScreenBoundary>
    </main>
  );
}
