/*
 * Lays out the whole sign-in page and decides whether its panel holds the form or the question
 * about a session elsewhere. Submitting marks the sign-in as running and calls `login`, which
 * returns nothing; the answer arrives later through `userState` or `loginConflict`, and the hook
 * at the end watches these to stop the progress display. The mascot's video waits for a signal
 * from the background video, so the two don't compete for the connection from the start.
 */
import { useState } from 'react';
import type { LoginConflict, UserState } from '../../core/model/AppState';
import { useTexts } from '../../i18n';
import { LanguageSelector } from '../language/LanguageSelector';
import { DidYouKnow } from './DidYouKnow';
import { DuplicateSessionPrompt } from './DuplicateSessionPrompt';
import { LoginForm, type Credentials } from './LoginForm';
import { drawMascot, LoginBackgroundVideo, LoginMascotVideo } from './LoginVideos';
import styles from './LoginScreen.module.css';

interface LoginScreenProps {
  /**
   * Owned by the parent, so what was typed outlasts the form's replacement by the prompt.
   */
  credentials: Credentials;
  onChange: (credentials: Credentials) => void;
  login: (username: string, password: string) => void;
  userState: Pick<UserState, 'hasCredentialError' | 'hasFocedLogoutMaxClients' | 'signInRefusal'>;
  loginConflict: LoginConflict | null;
  onConfirmLoginTakeover: (conflictId: string) => void;
  onCancelLoginTakeover: (conflictId: string) => void;
}

export function LoginScreen({
  credentials,
  onChange,
  login,
  userState,
  loginConflict,
  onConfirmLoginTakeover,
  onCancelLoginTakeover,
}: LoginScreenProps) {
  const t = useTexts();
  const { hasCredentialError, hasFocedLogoutMaxClients, signInRefusal } = userState;
  // Either kind of failure counts as a refusal here, though the form words them differently.
  const [isLoading, setLoading] = useSignInProgress(hasCredentialError || hasFocedLogoutMaxClients, loginConflict);
  // Passed as a function, so React draws once on mounting and the mascot stays the same through
  // later renders.
  const [mascot] = useState(drawMascot);
  // Set by the background video, on failure as well. If a still picture stands there nothing sets
  // it, but then the same preference keeps the mascot still too.
  const [loadMascotVideo, setLoadMascotVideo] = useState(false);

  const submit = (): void => {
    // Has to come before the call, so that the `catch` below has the last word if `login` throws.
    setLoading(true);
    try {
      login(credentials.username, credentials.password);
    } catch (error) {
      // A sign-in that was never sent gets no answer, so nothing else would unlock the form.
      setLoading(false);
      console.error('The sign-in could not be sent:', error);
    }
  };

  return (
    <main className={styles.page}>
      <span className={styles.glow} aria-hidden />
      <LoginBackgroundVideo onCanPlay={() => setLoadMascotVideo(true)} />
      <span className={styles.shade} aria-hidden />
      <DidYouKnow />
      <div className={styles.brand}>
        <img src="images/app-icon.svg" alt={t('pictures.icon')} width={60} height={60} draggable={false} />
        <img src="images/logo.svg" alt={t('pictures.logo')} width={195} height={28} draggable={false} />
      </div>
      <div className={styles.panel}>
        <div className={styles.form} data-prompt={loginConflict !== null || undefined}>
          {loginConflict ? (
            <DuplicateSessionPrompt
              conflict={loginConflict}
              onConfirm={onConfirmLoginTakeover}
              onCancel={onCancelLoginTakeover}
            />
          ) : (
            <LoginForm
              credentials={credentials}
              onChange={onChange}
              onSubmit={submit}
              isLoading={isLoading}
              hasCredentialError={hasCredentialError}
              refusal={signInRefusal}
              hasForcedLogout={hasFocedLogoutMaxClients}
            />
          )}
        </div>
        <div className={styles.mascot}>
          <LoginMascotVideo {...mascot} loadVideo={loadMascotVideo} />
        </div>
        <div className={styles.language}>
          <LanguageSelector />
        </div>
      </div>
    </main>
  );
}

/** Whether a sign-in waits for its answer: a refusal, or the account's use elsewhere. Success replaces the screen. */
function useSignInProgress(
  isRefused: boolean,
  loginConflict: LoginConflict | null,
): [boolean, (isLoading: boolean) => void] {
  const [isLoading, setLoading] = useState(false);
  // The values of the last render that differed, kept to tell a change from a state that merely
  // persists.
  const [seen, setSeen] = useState({ isRefused, loginConflict });
  // Only the step from false to true counts. A refusal that is cleared and comes again, true,
  // false, true, is therefore new the second time.
  const hasNewRefusal = isRefused && !seen.isRefused;
  // Compared by identity: another conflict object, or its change to null, counts as well.
  const hasNewConflict = loginConflict !== seen.loginConflict;
  // State is set during rendering, so React renders again at once, before the children see the old
  // value. `seen` then matches and the condition is false, which ends the repetition.
  if (isRefused !== seen.isRefused || hasNewConflict) {
    setSeen({ isRefused, loginConflict });
    // A refusal that is merely cleared is recorded above but leaves the progress display as it is.
    if (hasNewRefusal || hasNewConflict) setLoading(false);
  }
  return [isLoading, setLoading];
}
