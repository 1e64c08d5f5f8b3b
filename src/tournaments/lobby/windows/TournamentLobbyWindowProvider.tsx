/*
 * Keeps one list of open tournament lobbies for the page below and hands its operations down
 * through context. A call to open a lobby goes to the list, and the list's new entries come back
 * through the store subscription and are drawn after the children. Each entry becomes a
 * LobbyWindow, which looks up the live table in the model and passes it to the lazily loaded
 * lobby. A change of user or an unmount closes them all.
 */
import { Suspense, useEffect, useMemo, useState, type ComponentType, type ReactNode } from 'react';
import type { ControllerOperations } from '../../../core/controller/operations';
import { isOnline, type AppState } from '../../../core/model/AppState';
import type { ReadableStore } from '../../../store/Store';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { lazyPart } from '../../../ui/lazyPart';
import { useStore } from '../../../ui/useStore';
import { useTournamentAccess } from '../../access/view/useTournamentAccess';
import { LobbyWindowList, type LobbyWindowDesk } from './LobbyWindowList';
import { findLobbyTable, keepLastingTerms, type TournamentLobbyWindowEntry } from './lobbyWindows';
import { TournamentLobbyWindowsContext, type TournamentLobbyWindows } from './useTournamentLobbyWindows';

export interface LobbyPopupProps {
  windowId: string;
  title: string;
  /** The player has closed the window, or the browser has let none open. */
  onClose: () => void;
  children: ReactNode;
}

interface TournamentLobbyWindowProviderProps {
  model: ReadableStore<AppState>;
  controller: ControllerOperations;
  desk: LobbyWindowDesk;
  /** Draws its children in the window that was reserved for them. */
  Popup: ComponentType<LobbyPopupProps>;
  children: ReactNode;
}

const GameRoomTournamentLobby = lazyPart(() => import('../GameRoomTournamentLobby'));

/** Opens the lobbies of single tournaments, and draws them: in windows of their own, on a telephone in a dialog. */
export function TournamentLobbyWindowProvider(props: TournamentLobbyWindowProviderProps) {
  const { children, controller, desk, model, Popup } = props;
  // Built once per mount, with the controller and desk of the first render. Building it again
  // would lose the open entries.
  const [windows] = useState(() => new LobbyWindowList(controller, desk, window));
  const userId = useStore(model, ({ user }) => user.id);
  const revision = useTournamentAccess()?.revision;
  const entries = useStore(windows);
  // A telephone's dialog belongs to the page, which is gone while the link is lost.
  const isShown = useStore(model, isOnline) || !isMobileLayout;
  // The methods are taken off the list and called without it, so they have to work without a
  // receiver. The memo keeps the context value the same while entries come and go, which spares
  // its readers a new render.
  const operations = useMemo((): TournamentLobbyWindows => {
    const { closeTournamentLobby, guardTournamentDetails, openInPage, openTournamentLobby } = windows;
    const open = isMobileLayout ? openInPage : openTournamentLobby;
    return { openTournamentLobby: open, guardTournamentDetails, closeTournamentLobby };
  }, [windows]);

  // The effect does nothing when it runs: closeAll is returned as its clean-up. It is therefore
  // called when the user id changes and on unmount, so one user's lobbies don't stay open for the
  // next.
  useEffect(() => windows.closeAll, [windows, userId]);
  // The revision is read for this effect alone: each change of it has the entries redacted again.
  useEffect(() => windows.redact(), [windows, revision]);

  return (
    <TournamentLobbyWindowsContext value={operations}>
      {children}
      {(isShown ? entries : []).map((entry) => (
        <Suspense key={entry.tournamentGameId}>
          <LobbyWindow
            entry={entry}
            model={model}
            controller={controller}
            Popup={Popup}
            onClose={() => windows.closeTournamentLobby(entry.tournamentGameId)}
          />
        </Suspense>
      ))}
    </TournamentLobbyWindowsContext>
  );
}

interface LobbyWindowProps extends Pick<TournamentLobbyWindowProviderProps, 'model' | 'controller' | 'Popup'> {
  entry: TournamentLobbyWindowEntry;
  onClose: () => void;
}

function LobbyWindow({ entry, model, controller, Popup, onClose }: LobbyWindowProps) {
  const { initialTournament, roomTournamentData, tournamentGameId, windowId } = entry;
  const userState = useStore(model, ({ user }) => user);
  // The live table comes first. When none is found, the lobby gets the lasting terms of the table
  // it was opened from, without its old blinds and prizes.
  const table = useStore(model, ({ joinedRooms }) => findLobbyTable(entry, joinedRooms));
  const lastingTerms = useMemo(() => keepLastingTerms(roomTournamentData), [roomTournamentData]);
  return (
    <GameRoomTournamentLobby
      tournamentGameId={tournamentGameId}
      initialTournament={initialTournament}
      roomTournamentData={table ?? lastingTerms}
      userState={userState}
      interactionHandler={controller}
      windowId={windowId}
      Popup={isMobileLayout ? undefined : Popup}
      onClose={onClose}
    />
  );
}
