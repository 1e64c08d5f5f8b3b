/*
 * Wraps its children in the providers for quick join, debug cards, tournament access and
 * tournament lobby windows. Model and handler are taken once from the shell's context, so this has
 * to be rendered inside that context.
 */
import type { ReactNode } from 'react';
import { CashQuickJoinProvider } from '../cash/context/CashQuickJoinProvider';
import { DebugCardAccessProvider } from '../devtools/debugCards/DebugCardAccessProvider';
import { TournamentAccessProvider } from '../tournaments/access/view/TournamentAccessProvider';
import { TournamentLobbyWindowProvider } from '../tournaments/lobby/windows/TournamentLobbyWindowProvider';
import { useAppShell } from './AppShellContext';
import { detachedWindows } from './windows/pageWindows';
import { lobbyWindowDesk, TournamentLobbyPopupWindow } from './windows/TournamentLobbyPopupWindow';

/** What controls of the features read, wherever they stand: in a section, at a table, in a window of their own. */
export function AppProviders({ children }: { children: ReactNode }) {
  const { model, interactionHandler } = useAppShell();
  // The features get what belongs to the shell as props: the window lookup, the desk and the popup
  // component. The lookup is passed as a bare function, so it has to work without its object as
  // `this`. The debug cards get their own controller instead of the whole handler.
  return (
    <CashQuickJoinProvider model={model} controller={interactionHandler}>
      <DebugCardAccessProvider controller={interactionHandler.debugCardAccessController}>
        <TournamentAccessProvider controller={interactionHandler} findWindow={detachedWindows.getActiveWindow}>
          <TournamentLobbyWindowProvider
            model={model}
            controller={interactionHandler}
            desk={lobbyWindowDesk}
            Popup={TournamentLobbyPopupWindow}
          >
            {children}
          </TournamentLobbyWindowProvider>
        </TournamentAccessProvider>
      </DebugCardAccessProvider>
    </CashQuickJoinProvider>
  );
}
