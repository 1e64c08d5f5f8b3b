import { Suspense, useState, type ReactNode } from 'react';
import type { TournamentLobbyWindows } from '../../tournaments/lobby/windows/useTournamentLobbyWindows';
import { lazyPart } from '../../ui/lazyPart';
import { useAppState } from '../AppShellContext';
import { FramedPagesContext, type FramedPage, type FramedPages } from './FramedPagesContext';
import { useDepositSession } from './useDepositSession';

const OpenPages = lazyPart(
  () => import('./OpenPages'),
  // They come by themselves as soon as they can be had.
  () => null,
);

/**
 * Keeps the operator's pages open while the game's link is lost and the rest of the client is gone: they have links of
 * their own, and the player may be paying there. They go with their player.
 */
export function FramedPagesProvider({ children }: { children: ReactNode }) {
  const playerId = useAppState(({ user }) => user.id);
  return (
    <PagesOfPlayer key={playerId} isSignedIn={playerId !== ''}>
      {children}
    </PagesOfPlayer>
  );
}

function PagesOfPlayer({ isSignedIn, children }: { isSignedIn: boolean; children: ReactNode }) {
  const cashier = useDepositSession();
  const [openPages, setOpenPages] = useState<readonly FramedPage[]>([]);
  const [tournamentLobbies, setTournamentLobbies] = useState<TournamentLobbyWindows | null>(null);
  const closePage = (page: FramedPage): void => setOpenPages((pages) => pages.filter((name) => name !== page));
  const openPage = (page: FramedPage): void => setOpenPages((pages) => [...new Set([...pages, page])]);
  const pages: FramedPages = { openPages, openPage, closePage, cashier, tournamentLobbies, setTournamentLobbies };
  return (
    <FramedPagesContext value={pages}>
      {children}
      {isSignedIn && (
        <Suspense>
          <OpenPages />
        </Suspense>
      )}
    </FramedPagesContext>
  );
}
