import { Suspense } from 'react';
import { AppSection } from '../core/model/AppSection';
import { lazyPart } from '../ui/lazyPart';
import { PartBoundary } from '../ui/PartBoundary';
import { useAppState, useInteractionHandler } from './AppShellContext';
import { SectionSpinner } from './SectionSpinner';

const CasinoGameView = lazyPart(() => import('../account/casino/view/CasinoGameView'));

/** Stands beside the sections, so that a game goes on while the player looks at others. */
export function OpenCasinoGames() {
  const { setSection } = useInteractionHandler();
  const sessions = useAppState(({ casinoSessions }) => casinoSessions);
  const activeSessionId = useAppState(({ user }) => user.singleViewCasinoGameId);
  const isShown = useAppState(({ user }) => user.section === AppSection.CASINO_GAME_VIEW);
  if (sessions.length === 0 && !isShown) return null;
  return (
    <PartBoundary>
      <Suspense fallback={isShown && <SectionSpinner />}>
        <CasinoGameView
          sessions={sessions}
          activeSessionId={activeSessionId}
          visible={isShown}
          onBackToCasino={() => setSection(AppSection.CASINO)}
        />
      </Suspense>
    </PartBoundary>
  );
}
