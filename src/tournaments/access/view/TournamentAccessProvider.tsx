/*
 * Gives the screens below it a store of what is known about access to tournaments, and shows the
 * password dialog when the access keeper has a prompt. The keeper holds the state: `KeptAccess`
 * passes its revision and functions on through the context, while `PasswordPrompt` follows its
 * prompt and sends the player's answer back. `PlayersWindow` puts the dialog into the window in
 * which the player is waiting, or into the main one if there is none.
 */
import { Suspense, useEffect, useMemo, useState, type ReactNode } from 'react';
import type { ControllerOperations } from '../../../core/controller/operations';
import type { TournamentAccessKeeper } from '../../../core/controller/tournamentAccess';
import { lazyPart } from '../../../ui/lazyPart';
import { useLast } from '../../../ui/useLast';
import { useStore } from '../../../ui/useStore';
import { WindowProvider } from '../../../ui/WindowContext';
import { TournamentAccessContext, type TournamentAccessStore } from './useTournamentAccess';

type Controller = Pick<
  ControllerOperations,
  'tournamentAccess' | 'guardTournamentIntent' | 'cancelTournamentAccessUiIntent'
>;

interface TournamentAccessProviderProps {
  controller: Controller;
  /** The open window that shows this: a table or a lobby, by its id. */
  findWindow: (id: string) => Window | null;
  children: ReactNode;
}

const TournamentPasswordDialog = lazyPart(() => import('../password/TournamentPasswordDialog'));

/** Tells every screen below it which tournaments are open to the player, and asks for passwords. */
export function TournamentAccessProvider(props: TournamentAccessProviderProps) {
  const { children, controller } = props;
  const { tournamentAccess } = controller;
  // Without a keeper no context is provided, so `useTournamentAccess` gives null below, and no
  // dialog can appear.
  if (!tournamentAccess) return children;
  return (
    <KeptAccess {...props} access={tournamentAccess}>
      {children}
    </KeptAccess>
  );
}

interface KeptAccessProps extends TournamentAccessProviderProps {
  access: TournamentAccessKeeper;
}

function KeptAccess({ access, controller, findWindow, children }: KeptAccessProps) {
  // The functions in the store stay the same when access changes. The revision is what makes a new
  // store object, and with it a new render of whoever reads the context.
  const revision = useStore(access, (state) => state.revision);
  const store = useMemo(
    (): TournamentAccessStore => ({
      observeTournament: access.observeTournament,
      getKnownAccess: access.getKnownAccess,
      getKnownProtection: access.getKnownProtection,
      guardIntent: controller.guardTournamentIntent,
      cancelIntent: controller.cancelTournamentAccessUiIntent,
      revision,
    }),
    [access, controller, revision],
  );
  return (
    <TournamentAccessContext value={store}>
      {children}
      <PasswordPrompt access={access} findWindow={findWindow} />
    </TournamentAccessContext>
  );
}

function PasswordPrompt({ access, findWindow }: Pick<KeptAccessProps, 'access' | 'findWindow'>) {
  const prompt = useStore(access, (state) => state.prompt);
  // `shown` can still hold a prompt when `prompt` is already null. The dialog then stays mounted
  // with `open` false instead of vanishing at once.
  const shown = useLast(prompt);
  if (!shown) return null;
  // `key` and `windowId` are for placing the dialog; the rest goes to it as props. A new key
  // mounts everything anew, so the window is looked up again and nothing from the former prompt
  // stays in the dialog.
  const { key, windowId, ...state } = shown;
  return (
    <PlayersWindow
      key={key}
      find={() => (windowId === null ? null : findWindow(windowId))}
      onClosed={access.cancelObsoleteChallenges}
    >
      <Suspense>
        <TournamentPasswordDialog
          {...state}
          open={prompt !== null}
          onSubmit={access.submitPassword}
          onCancel={access.cancelPrompt}
        />
      </Suspense>
    </PlayersWindow>
  );
}

interface PlayersWindowProps {
  find: () => Window | null;
  onClosed: () => void;
  children: ReactNode;
}

/** The main window may be hidden behind the one in which the player waits. When that closes, it takes over. */
function PlayersWindow({ find, onClosed, children }: PlayersWindowProps) {
  // `find` is given as the initialiser and runs on mount only. Calling it on each render could
  // move an open dialog to another window.
  const [popup, setPopup] = useState(find);
  useEffect(() => {
    const leave = (): void => setPopup(null);
    popup?.addEventListener('pagehide', leave);
    return () => popup?.removeEventListener('pagehide', leave);
  }, [popup]);
  // Runs after the window has closed, but also on mount if no window was found.
  useEffect(() => {
    if (!popup) onClosed();
  }, [popup, onClosed]);
  return popup ? <WindowProvider window={popup}>{children}</WindowProvider> : children;
}
