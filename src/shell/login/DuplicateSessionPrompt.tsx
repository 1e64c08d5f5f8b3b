/*
 * Asks the player what to do when a sign-in meets sessions that exist already, and shows nothing
 * while there is no conflict. The conflict supplies all that is displayed: the account, the
 * sessions and how far an answer has got. A click passes the conflict's id to one of the two
 * callbacks. The component keeps no answer of its own, so the spinner, the changed label and the
 * disabled buttons appear when the conflict passed in says so.
 */
import ShieldCheck from 'lucide-react/icons/shield-check';
import TriangleAlert from 'lucide-react/icons/triangle-alert';
import { useEffect, useId, useRef } from 'react';
import type { LoginConflict } from '../../core/model/AppState';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { Spinner } from '../../ui/Spinner';
import { detachedWindows } from '../windows/pageWindows';
import { ExistingSessionCard } from './ExistingSessionCard';
import styles from './DuplicateSessionPrompt.module.css';

interface DuplicateSessionPromptProps {
  /**
   * Null while there is nothing to ask.
   */
  conflict: LoginConflict | null;
  /** Both are called with the conflict's id. */
  onConfirm: (conflictId: string) => void;
  onCancel: (conflictId: string) => void;
}

/** The account is in use elsewhere: the player leaves it there, or takes it over. */
export function DuplicateSessionPrompt({ conflict, onConfirm, onCancel }: DuplicateSessionPromptProps) {
  // A null conflict is returned as it is and renders nothing. The inner component therefore mounts
  // with the conflict, which is what makes its focus effect run when the prompt appears.
  return conflict && <Prompt conflict={conflict} onConfirm={onConfirm} onCancel={onCancel} />;
}

/**
 * The intersection takes null out of the type of `conflict`, so the body can read it without a
 * check.
 */
function Prompt({ conflict, onConfirm, onCancel }: DuplicateSessionPromptProps & { conflict: LoginConflict }) {
  const t = useTexts('Login');
  const titleId = useId();
  // Focus goes to the box itself and not to a button, so Enter can't give an answer by accident.
  // Its `tabIndex` of -1 lets a script focus it while keeping it out of the tab order.
  const prompt = useRef<HTMLDivElement>(null);
  // The form is gone, and with it the button that had the focus.
  useEffect(() => prompt.current?.focus(), []);

  // `isSubmitting` locks both buttons, while `submitAction` tells which of them shows the spinner
  // and the wording of an answer under way.
  const { conflictId, existingSessions, isSubmitting, submitAction, user } = conflict;
  // The tables' windows have sent him here to answer.
  useEffect(() => {
    // Runs once an answer is being sent, whichever of the two it is, and also on mounting if that
    // is so already.
    if (isSubmitting) detachedWindows.endLastWords();
  }, [isSubmitting]);

  return (
    <div ref={prompt} role="alertdialog" aria-labelledby={titleId} tabIndex={-1} className={styles.prompt}>
      <TriangleAlert className={styles.warning} aria-hidden />
      <h1 id={titleId} className={styles.title}>
        {t('Login:duplicateSession.title')}
      </h1>
      {user?.username && (
        <section>
          <h2 className={styles.label}>{t('Login:duplicateSession.account')}</h2>
          <p className={styles.account}>{user.username}</p>
        </section>
      )}
      <ExistingSessions sessions={existingSessions} />
      <div className={styles.buttons}>
        <Button size="large" disabled={isSubmitting} onClick={() => onCancel(conflictId)}>
          {submitAction === 'cancel' && <Spinner />}
          {t(`Login:duplicateSession.buttons.${submitAction === 'cancel' ? 'keepingOther' : 'keepOther'}`)}
        </Button>
        <Button variant="primary" size="large" disabled={isSubmitting} onClick={() => onConfirm(conflictId)}>
          {submitAction === 'confirm' ? <Spinner /> : <ShieldCheck aria-hidden />}
          {t(`Login:duplicateSession.buttons.${submitAction === 'confirm' ? 'loggingIn' : 'loginHere'}`)}
        </Button>
      </div>
    </div>
  );
}

function ExistingSessions({ sessions }: { sessions: LoginConflict['existingSessions'] }) {
  const t = useTexts('Login');
  // A conflict may come without any session; a sentence then stands in for the list.
  if (sessions.length === 0) return <p className={styles.missing}>{t('Login:duplicateSession.noSessionDetails')}</p>;
  // A single session gets the singular heading and no number on its card.
  const isOne = sessions.length === 1;
  // A session without a `clientId` takes its place in the list as its key.
  return (
    <section>
      <h2 className={styles.label}>
        {t(`Login:duplicateSession.${isOne ? 'existingSessionOne' : 'existingSessionOther'}`)}
      </h2>
      <ul className={styles.sessions}>
        {sessions.map((session, index) => (
          <ExistingSessionCard key={session.clientId ?? index} session={session} index={index} showIndex={!isOne} />
        ))}
      </ul>
    </section>
  );
}
