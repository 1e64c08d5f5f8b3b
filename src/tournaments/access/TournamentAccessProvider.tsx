/*
 * Gives the screens below it the access functions through a React context, and shows the password
 * dialog next to them. `KeptAccess` follows the revision and `PasswordPrompt` follows the prompt,
 * so a change in the prompt alone makes no new context value. Without an access keeper the
 * children are rendered bare.
 */
import { Suspense, useMemo, useState, type ReactNode } from 'react';
import type { ControllerOperations } from '../../core/controller/operations';
import type { TournamentAccessKeeper } from '../../core/controller/tournamentAccess';
import { lazyPart } from '../../ui/lazyPart';
import { useStore } from '../../ui/useStore';
import { TournamentAccessContext, type TournamentAccessStore } from './useTournamentAccess';

type Controller = Pick<
  ControllerOperations,
  'tournamentAccess' | 'guardTournamentIntent' | 'cancelTournamentAccessUiIntent'
>;

interface TournamentAccessProviderProps {
  controller: Controller;
  children: ReactNode;
}

const TournamentPasswordDialog = lazyPart(() => import('./TournamentPasswordDialog'));

/** Tells every screen below it which tournaments are open to the player, and asks for passwords. */
export function TournamentAccessProvider({ controller, children }: TournamentAccessProviderProps) {
  const { tournamentAccess } = controller;
  if (!tournamentAccess) return children;
  return (
    <KeptAccess access={tournamentAccess} controller={controller}>
      {children}
    </KeptAccess>
  );
}

function KeptAccess({ access, controller, children }: TournamentAccessProviderProps & { access: TournamentAccessKeeper }) {
  const revision = useStore(access, (state) => state.revision);
  // The functions stay the same when knowledge changes. `revision` is among the dependencies so
  // that the value gets a new identity and its readers render again.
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
      <PasswordPrompt access={access} />
    </TournamentAccessContext>
  );
}

function PasswordPrompt({ access }: { access: TournamentAccessKeeper }) {
  const prompt = useStore(access, (state) => state.prompt);
  const shown = useLast(prompt);
  if (!shown) return null;
  // React takes `key` apart from the other props, so it is passed by itself. Another challenge has
  // another key and gets a fresh dialog, without the text typed for the last one.
  const { key, ...state } = shown;
  return (
    <Suspense>
      <TournamentPasswordDialog
        key={key}
        {...state}
        open={prompt !== null}
        onSubmit={access.submitPassword}
        onCancel={access.cancelPrompt}
      />
    </Suspense>
  );
}

/** What a dialog still shows while it closes. */
function useLast<Value>(value: Value | null): Value | null {
  // Setting state during rendering makes React render again at once, and the comparison with
  // `last` ends that. Null isn't stored: after prompt A and then null, A is still returned while
  // `open` is false.
  const [last, setLast] = useState(value);
  if (value !== null && value !== last) setLast(value);
  return value ?? last;
}
