/*
 * Puts up the frame of the application and picks what fills it: the signed-in layout, a page for
 * waiting, or the login. App supplies the shell by context and surrounds the screen with
 * boundaries for loading and failure. Screen reads the connection and the user from the stores and
 * chooses anew whenever they change.
 */
import { Suspense, useEffect, useState } from 'react';
import { isOnline } from '../core/model/AppState';
import { loadNamespaces, authenticatedNamespaces, useTexts } from '../i18n';
import { ensureAudioUnlock } from '../sound';
import { Fade } from '../ui/Fade';
import { lazyPart } from '../ui/lazyPart';
import { PartBoundary } from '../ui/PartBoundary';
import { PartFailure } from '../ui/PartFailure';
import { ToastView } from '../ui/ToastView';
import { ViewCommit } from '../ui/ViewCommit';
import { VLMToast } from '../ui/VLMToast';
import type { AppShell } from './AppShell';
import { AppShellContext, useAppState, useInteractionHandler, useShellState } from './AppShellContext';
import { FramedPagesProvider } from './framedPages/FramedPagesProvider';
import type { Credentials } from './login/LoginForm';
import { LoginScreen } from './login/LoginScreen';
import { MaintenancePage } from './reconnecting/MaintenancePage';
import { SectionSpinner } from './SectionSpinner';
import styles from './App.module.css';

/** Everything behind the sign-in, with its texts. */
const SignedInLayout = lazyPart(async () => {
  // Code and texts load side by side, and the part is ready when both are in. If either fails, the
  // whole part fails.
  const [module] = await Promise.all([import('./SignedInLayout'), loadNamespaces(authenticatedNamespaces)]);
  return module;
});

/**
 * One shared object, because Screen compares by identity to see whether anything was typed.
 */
const noCredentials: Credentials = { username: '', password: '' };

export function App({ shell }: { shell: AppShell }) {
  // Starts loading the signed-in part at once, so that the time spent at the login is used.
  useEffect(() => {
    ensureAudioUnlock();
    SignedInLayout.preload();
  }, []);
  // The failure boundary lies outside Suspense and catches a part that couldn't be loaded. The
  // toasts lie outside both, so they outlast a failed screen.
  return (
    <AppShellContext value={shell}>
      <ViewCommit store={shell.model}>
        <FramedPagesProvider>
          <PartBoundary renderFailure={() => <PartFailure tryAgain={() => location.reload()} />}>
            <Suspense fallback={<SectionSpinner />}>
              <Screen />
            </Suspense>
          </PartBoundary>
        </FramedPagesProvider>
      </ViewCommit>
      <ToastView queue={shell.notices} content={VLMToast} />
    </AppShellContext>
  );
}

function Screen() {
  const wasDisconnected = useShellState((state) => state.wasDisconnected);
  const isLoading = useAppState((state) => state.isLoading);
  const isSignedIn = useAppState(isOnline);
  const playerId = useAppState(({ user }) => (user.authenticated ? user.id : null));
  // A lost connection goes before loading when both are true.
  const interlude = wasDisconnected ? (
    <MaintenancePage reason="server-unavailable" />
  ) : isLoading ? (
    <LoadingScreen />
  ) : null;
  // Who was signed in when the link was lost comes back by himself, to the same tables.
  const isPlayerHere = isSignedIn || (interlude !== null && playerId !== null);
  // Who has not got so far finds what he has typed.
  const [credentials, setCredentials] = useState(noCredentials);
  // Setting state while rendering is allowed here because the condition is false on the next pass.
  // It drops the typed name and password once the player is in.
  if (isPlayerHere && credentials !== noCredentials) setCredentials(noCredentials);
  // The interlude is handed to the layout instead of replacing it, so the layout stays mounted
  // through a lost link. The key gives another player a fresh one.
  if (isPlayerHere) return <SignedInLayout key={playerId} interlude={interlude} />;
  // What was typed is held in Screen, since an interlude unmounts the login form.
  return interlude ?? <Login credentials={credentials} onChange={setCredentials} />;
}

/** Until the server has answered the automatic sign-in. */
function LoadingScreen() {
  const t = useTexts();
  return (
    <div className={styles.loading}>
      <img src="./images/animated-icon.svg" alt={t('pictures.loading')} width={250} height={250} />
    </div>
  );
}

function Login(typed: { credentials: Credentials; onChange: (credentials: Credentials) => void }) {
  const { login, confirmLoginTakeover, cancelLoginTakeover } = useInteractionHandler();
  const userState = useAppState((state) => state.user);
  const loginConflict = useAppState((state) => state.loginConflict);
  return (
    <Fade>
      <LoginScreen
        {...typed}
        login={login}
        userState={userState}
        loginConflict={loginConflict}
        onConfirmLoginTakeover={confirmLoginTakeover}
        onCancelLoginTakeover={cancelLoginTakeover}
      />
    </Fade>
  );
}
