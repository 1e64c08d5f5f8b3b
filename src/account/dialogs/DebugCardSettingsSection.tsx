/*
 * Lets an eligible account switch master access to debug cards on with a password, and off again.
 * A shared snapshot drives it: enabled chooses between the form and the switch, and operation
 * tells which request is under way and locks both. The two parts only start requests, and what is
 * shown next follows from the next snapshot.
 */
import { useEffect, useRef, useState, type FormEvent } from 'react';
import type { DebugCardAccessSnapshot } from '../../core/controller/debugCardAccess';
import { useDebugCardAccess, useDebugCardAccessSnapshot } from '../../devtools/debugCards/DebugCardAccessProvider';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import { TextField } from '../../ui/TextField';
import styles from './DebugCardSettingsSection.module.css';

/**
 * Taken from the snapshot's own type, so the two can't drift apart. Null means that no request is
 * under way.
 */
type DebugCardOperation = DebugCardAccessSnapshot['master']['operation'];

/** Only for accounts to which the server may show all cards. */
export function DebugCardSettingsSection() {
  const t = useTexts('SettingsModal');
  const { phase, eligible, enabled, operation, error } = useDebugCardAccessSnapshot().master;
  const section = useRef<HTMLElement>(null);

  // The control that was used is out of order until the server has answered, and may be gone then.
  useEffect(() => {
    // tabIndex -1 lets the section take focus by script without being a tab stop, so the
    // keyboard's place isn't lost with the control. Nothing moves when operation goes back to
    // null.
    if (operation) section.current?.focus();
  }, [operation]);

  // Stands after the hooks, which have to run in each render, even when nothing is shown.
  if (phase !== 'ready' || !eligible) return null;
  return (
    <section ref={section} tabIndex={-1} className={styles.section}>
      {error === 'unavailable' && <StatusBox severity="error">{t('SettingsModal:debugCards.unavailable')}</StatusBox>}
      {enabled ? <AccessSwitch operation={operation} /> : <PasswordForm operation={operation} />}
    </section>
  );
}

/**
 * Either operation locks the button, but only "disable" shows it as busy.
 */
function AccessSwitch({ operation }: { operation: DebugCardOperation }) {
  const t = useTexts('SettingsModal');
  const { disableMasterAccess } = useDebugCardAccess();
  return (
    <div className={styles.row}>
      <strong className={styles.enabled}>{t('SettingsModal:debugCards.enabled')}</strong>
      <Button disabled={operation !== null} busy={operation === 'disable'} onClick={() => void disableMasterAccess()}>
        {t('SettingsModal:debugCards.disable')}
      </Button>
    </div>
  );
}

function PasswordForm({ operation }: { operation: DebugCardOperation }) {
  const t = useTexts('SettingsModal');
  const { enableMasterAccess } = useDebugCardAccess();
  const field = useRef<HTMLInputElement>(null);
  const [password, setPassword] = useState('');
  const isBusy = operation !== null;
  const submit = (event: FormEvent): void => {
    // Otherwise the browser would send the form itself and load a page.
    event.preventDefault();
    // The button is disabled under the same conditions; here they guard the request itself.
    if (isBusy || !password) return;
    // Still there only when the server has refused.
    void enableMasterAccess(password).then(() => field.current?.focus());
    // Runs as soon as the request is started, not when it is answered. The call already has its
    // value, and after a refusal the password must be typed again.
    setPassword('');
  };
  return (
    <form className={styles.row} noValidate onSubmit={submit}>
      <TextField
        ref={field}
        className={styles.password}
        label={t('SettingsModal:debugCards.password')}
        type="password"
        value={password}
        disabled={isBusy}
        autoComplete="new-password"
        autoCapitalize="none"
        autoCorrect="off"
        spellCheck={false}
        onChange={(event) => setPassword(event.target.value)}
      />
      <Button type="submit" disabled={isBusy || !password} busy={operation === 'enable'}>
        {t('SettingsModal:debugCards.enable')}
      </Button>
    </form>
  );
}
