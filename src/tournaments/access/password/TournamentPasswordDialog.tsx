import Eye from 'lucide-react/icons/eye';
import EyeOff from 'lucide-react/icons/eye-off';
import LockKeyhole from 'lucide-react/icons/lock-keyhole';
import { useEffect, useRef, useState, useSyncExternalStore, type FormEvent, type KeyboardEvent } from 'react';
import type { TournamentPasswordPrompt } from '../../../core/controller/tournamentAccess';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { Dialog } from '../../../ui/Dialog';
import { IconButton } from '../../../ui/IconButton';
import { isComposing } from '../../../ui/isComposing';
import { StatusBox } from '../../../ui/StatusBox';
import { TextField } from '../../../ui/TextField';
import { describeAccessMessage } from '../server/describeAccessMessage';
import { MAX_PASSWORD_BYTES, MIN_PASSWORD_BYTES, validateTournamentPasswordLength } from '../server/tournamentPassword';
import { unlockButtonState } from './unlockButtonState';
import styles from './TournamentPasswordDialog.module.css';

const COUNTDOWN_STEP_MS = 250;
const FORM_ID = 'tournament-password-form';
const limits = { min: MIN_PASSWORD_BYTES, max: MAX_PASSWORD_BYTES };

interface TournamentPasswordDialogProps extends Omit<TournamentPasswordPrompt, 'key' | 'windowId'> {
  open: boolean;
  onSubmit: (password: string) => Promise<void>;
  onCancel: () => void;
}

/** The password stays in its field until it is sent, and is nowhere afterwards. */
export default function TournamentPasswordDialog({
  open,
  tournamentName,
  isSubmitting,
  errorMessage,
  rateLimitUntil,
  terminalFailure,
  onSubmit,
  onCancel,
}: TournamentPasswordDialogProps) {
  const t = useTexts('Tournament', 'Login');
  const field = useRef<HTMLInputElement>(null);
  const [isShown, setIsShown] = useState(false);
  const [byteLength, setByteLength] = useState(0);
  const [hasLengthError, setHasLengthError] = useState(false);
  const now = (rateLimitUntil ?? 0) - useTimeLeft(rateLimitUntil);
  const attempt = { byteLength, isSubmitting, terminalFailure, rateLimitUntil, now };
  const { disabled, remainingRateLimitSeconds: secondsLeft } = unlockButtonState(attempt);
  const isFieldDisabled = isSubmitting || terminalFailure || secondsLeft > 0;
  const isLengthWrong = byteLength > 0 && (byteLength < MIN_PASSWORD_BYTES || byteLength > MAX_PASSWORD_BYTES);
  const lengthNote = t('Tournament:access.lengthNote', { ...limits, length: byteLength });
  const message = hasLengthError ? t('Tournament:access.length', limits) : describeAccessMessage(errorMessage, t);

  useEffect(() => {
    if (open && !isFieldDisabled) field.current?.focus();
  }, [open, isFieldDisabled]);

  const readField = (): void => {
    setByteLength(validateTournamentPasswordLength(field.current?.value ?? '').byteLength);
    setHasLengthError(false);
  };
  const emptyField = (): void => {
    if (field.current) field.current.value = '';
    readField();
  };
  const submit = (): void => {
    const password = field.current?.value ?? '';
    if (isFieldDisabled) return;
    if (!validateTournamentPasswordLength(password).valid) {
      setHasLengthError(true);
      return;
    }
    void onSubmit(password);
    emptyField();
  };
  const cancel = (): void => {
    emptyField();
    onCancel();
  };

  return (
    <Dialog
      open={open}
      onClose={cancel}
      initialFocus={field}
      title={
        <span id="tournament-password-dialog-title" className={styles.title}>
          <span className={styles.lock}>
            <LockKeyhole aria-hidden />
          </span>
          <span>{t('Tournament:access.title', { name: tournamentName })}</span>
        </span>
      }
      description={<span id="tournament-password-dialog-description">{t('Tournament:access.description')}</span>}
      actions={
        <>
          <Button onClick={cancel}>{t('Tournament:access.cancel')}</Button>
          <Button
            type="submit"
            form={FORM_ID}
            variant="primary"
            disabled={disabled}
            busy={isSubmitting}
            busyLabel={t('Tournament:access.unlocking')}
          >
            {t('Tournament:access.unlock')}
          </Button>
        </>
      }
    >
      <form
        id={FORM_ID}
        className={styles.form}
        noValidate
        onSubmit={(event: FormEvent) => {
          event.preventDefault();
          submit();
        }}
      >
        {message && <StatusBox severity="error">{message}</StatusBox>}
        {secondsLeft > 0 && (
          <StatusBox severity="warning">{t('Tournament:access.tooManyAttempts', { seconds: secondsLeft })}</StatusBox>
        )}
        <TextField
          ref={field}
          label={t('Tournament:access.password')}
          aria-label={t('Tournament:access.passwordFor', { name: tournamentName })}
          type={isShown ? 'text' : 'password'}
          required
          disabled={isFieldDisabled}
          error={(isLengthWrong || hasLengthError) && lengthNote}
          hint={lengthNote}
          autoComplete="new-password"
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          onInput={readField}
          onKeyDown={(event: KeyboardEvent) => {
            // A button that is disabled would swallow it, and with it the reason.
            if (event.key !== 'Enter' || isComposing(event)) return;
            event.preventDefault();
            submit();
          }}
          end={
            <IconButton
              label={t(isShown ? 'Login:hidePassword' : 'Login:showPassword')}
              size="small"
              pressed={isShown}
              disabled={isSubmitting}
              onClick={() => setIsShown(!isShown)}
            >
              {isShown ? <EyeOff /> : <Eye />}
            </IconButton>
          }
        />
      </form>
    </Dialog>
  );
}

/** Counted in steps, so that it is drawn only when it shows. */
function useTimeLeft(moment: number | null): number {
  const countSteps = (): number =>
    moment === null ? 0 : Math.max(0, Math.ceil((moment - performance.now()) / COUNTDOWN_STEP_MS));
  return useSyncExternalStore(watchClock, countSteps) * COUNTDOWN_STEP_MS;
}

function watchClock(onStep: () => void): () => void {
  const timer = setInterval(onStep, COUNTDOWN_STEP_MS);
  return () => clearInterval(timer);
}
