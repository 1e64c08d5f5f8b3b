import { createContext, useContext } from 'react';
import type { TournamentLobbyWindows } from '../../tournaments/lobby/windows/useTournamentLobbyWindows';
import type { DepositVisit } from './useDepositSession';

export type FramedPage = 'account' | 'chat' | 'wheel';

/** The operator's pages that stand over the client, or beside it in a window of their own. */
export interface FramedPages {
  openPages: readonly FramedPage[];
  openPage: (page: FramedPage) => void;
  closePage: (page: FramedPage) => void;
  /** Has a request of its own before it can be shown. */
  cashier: DepositVisit;
  /** Through these the chat's window opens tournaments, while they are there. */
  tournamentLobbies: TournamentLobbyWindows | null;
  setTournamentLobbies: (lobbies: TournamentLobbyWindows | null) => void;
}

export const FramedPagesContext = createContext<FramedPages | null>(null);

export function useFramedPages(): FramedPages {
  const pages = useContext(FramedPagesContext);
  if (!pages) throw new Error('This component belongs inside FramedPagesProvider.');
  return pages;
}
