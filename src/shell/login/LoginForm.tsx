/*
 * Draws the sign-in form and reports typing and submitting to its parent, which owns the
 * credentials and knows how the sign-in went. Each keystroke sends up a complete pair of name and
 * password, and the new values return as props. Errors take one of two ways: a plain credential
 * error marks both fields, while a refusal with a reason or a forced logout appears as a notice
 * above the button. The only state kept here is whether the password is readable.
 */
import Eye from 'lucide-react/icons/eye';
import EyeOff from 'lucide-react/icons/eye-off';
import LoaderCircle from 'lucide-react/icons/loader-circle';
import Lock from 'lucide-react/icons/lock';
import LogIn from 'lucide-react/icons/log-in';
import User from 'lucide-react/icons/user';
import { useState, type FormEvent } from 'react';
import type { SignInRefusal } from '../../core/model/AppState';
import { useTexts, type TextLookUp } from '../../i18n';
import { Button } from '../../ui/Button';
import { IconButton } from '../../ui/IconButton';
import { TextField } from '../../ui/TextField';
import { getPasswordResetUrl, getRegistrationUrl } from '../siteAddresses';
import styles from './LoginForm.module.css';

export interface Credentials {
  username: string;
  password: string;
}

interface LoginFormProps {
  credentials: Credentials;
  /**
   * Gets the whole pair each time, with the untouched field copied from the current props.
   */
  onChange: (credentials: Credentials) => void;
  onSubmit: () => void;
  /** A sign-in has been sent and is not answered yet. */
  isLoading: boolean;
  /**
   * The last sign-in failed. Without a `refusal` this means the general message at the fields.
   */
  hasCredentialError: boolean;
  /**
   * A more particular reason; it is shown only while `hasCredentialError` is set too.
   */
  refusal: SignInRefusal | null;
  /**
   * Takes precedence over a refusal in the notice.
   */
  hasForcedLogout: boolean;
  /** False: nobody can sign in here at present. */
  allowLogin?: boolean;
}

export function LoginForm({
  credentials,
  onChange,
  onSubmit,
  isLoading,
  hasCredentialError,
  refusal,
  hasForcedLogout,
  allowLogin = true,
}: LoginFormProps) {
  const t = useTexts('Login');
  const { username, password } = credentials;
  // False, and so no error at either field, when a refusal gives the reason instead. Both fields
  // get the same text, which doesn't tell which of them was wrong.
  const credentialError = hasCredentialError && !refusal && t('Login:invalidCredentials');
  // One notice at most: the forced logout first, then the refusal. If neither applies the value is
  // false or null and the paragraph isn't rendered.
  const notice = hasForcedLogout
    ? t('Login:forcedLogout')
    : hasCredentialError && refusal && describeRefusal(refusal, t);

  const submit = (event: FormEvent): void => {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // The same condition that disables the button, repeated here so that no submit event sends a
    // second sign-in while one is pending.
    if (allowLogin && !isLoading) onSubmit();
  };

  return (
    <form className={styles.form} onSubmit={submit}>
      <h1 className={styles.title}>{t('Login:title')}</h1>
      <TextField
        id="username"
        name="username"
        autoComplete="username"
        autoCapitalize="none"
        spellCheck={false}
        // The one thing to do on this page, unless the player is writing in a framed one that lies over it.
        // oxlint-disable-next-line jsx-a11y/no-autofocus
        autoFocus={document.activeElement?.tagName !== 'IFRAME'}
        required
        size="large"
        label={t('Login:usernamePlaceholder')}
        hideLabel
        placeholder={t('Login:usernamePlaceholder')}
        start={<User aria-hidden />}
        error={credentialError}
        value={username}
        onChange={(event) => onChange({ username: event.target.value, password })}
      />
      <div className={styles.password}>
        <PasswordField
          error={credentialError}
          value={password}
          onChange={(value) => onChange({ username, password: value })}
        />
        <a className={styles.forgot} href={getPasswordResetUrl()} target="_blank" rel="noopener noreferrer">
          {t('Login:forgotPassword')}
        </a>
      </div>
      {notice && (
        <p role="alert" className={styles.notice}>
          {notice}
        </p>
      )}
      <Button
        type="submit"
        variant="primary"
        size="large"
        fullWidth
        disabled={isLoading || !allowLogin}
        aria-busy={isLoading || undefined}
        className={styles.submit}
        icon={isLoading ? <LoaderCircle className={styles.progress} aria-hidden /> : <LogIn aria-hidden />}
      >
        {t(allowLogin ? 'Login:loginButton' : 'Login:loginDisabled')}
      </Button>
      <p className={styles.register}>
        {t('Login:noAccount')}{' '}
        <a href={getRegistrationUrl()} target="_blank" rel="noopener noreferrer">
          {t('Login:register')}
        </a>
      </p>
    </form>
  );
}

function describeRefusal(refusal: SignInRefusal, t: TextLookUp): string {
  // A refusal carries either a key to translate or a finished message; the presence of `textKey`
  // decides, and such a message is shown untranslated.
  return 'textKey' in refusal ? t(refusal.textKey) : refusal.message;
}

interface PasswordFieldProps {
  value: string;
  /**
   * False for no error, which lets the caller pass the result of an `&&` chain directly.
   */
  error: string | false;
  onChange: (value: string) => void;
}

/**
 * Separate from the form so that switching the visibility stays its own matter; it passes on the
 * bare text and the form adds the username.
 */
function PasswordField({ value, error, onChange }: PasswordFieldProps) {
  const t = useTexts('Login');
  // Starts hidden at every mount, so a password made readable is masked again when the form
  // returns after a conflict prompt.
  const [showPassword, setShowPassword] = useState(false);
  return (
    <TextField
      id="password"
      name="password"
      type={showPassword ? 'text' : 'password'}
      autoComplete="current-password"
      autoCapitalize="none"
      spellCheck={false}
      required
      size="large"
      label={t('Login:passwordPlaceholder')}
      hideLabel
      placeholder={t('Login:passwordPlaceholder')}
      start={<Lock aria-hidden />}
      end={
        <IconButton
          label={t(showPassword ? 'Login:hidePassword' : 'Login:showPassword')}
          onClick={() => setShowPassword(!showPassword)}
        >
          {showPassword ? <EyeOff /> : <Eye />}
        </IconButton>
      }
      error={error}
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}
