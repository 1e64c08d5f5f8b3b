/*
 * Draws one session as a list item with three lines, so it belongs inside a list element. It holds
 * no state: the texts for address and activity come from the describing functions, and each line
 * has a wording for when the session lacks the detail.
 */
import Clock from 'lucide-react/icons/clock';
import Globe from 'lucide-react/icons/globe';
import Monitor from 'lucide-react/icons/monitor';
import { useTexts } from '../../i18n';
import type { LoginSession } from '../../protocol/user';
import { describeActivity, describeAddress } from './describeSession';
import styles from './ExistingSessionCard.module.css';

interface ExistingSessionCardProps {
  session: LoginSession;
  /** From 0. */
  index: number;
  /**
   * Off when the card is the only one, where a number would tell nothing.
   */
  showIndex: boolean;
}

/** Where the account is in use: device, address and last activity. */
export function ExistingSessionCard({ session, index, showIndex }: ExistingSessionCardProps) {
  const t = useTexts('Login');
  // The device line takes the first of label and user agent that isn't empty, then the text for an
  // unknown device.
  const { countryCode, deviceLabel, userAgent } = session;
  // The head is left out when it would hold neither number nor country. Index 0 is shown as number
  // 1.
  return (
    <li className={styles.card}>
      {(showIndex || countryCode) && (
        <div className={styles.head}>
          {showIndex && <span>{t('Login:duplicateSession.sessionIndex', { number: index + 1 })}</span>}
          {countryCode && <span className={styles.country}>{countryCode.toUpperCase()}</span>}
        </div>
      )}
      <p className={styles.line}>
        <Monitor aria-hidden />
        <span>{deviceLabel || userAgent || t('Login:duplicateSession.unknownDevice')}</span>
      </p>
      <p className={styles.line}>
        <Globe aria-hidden />
        <span>{describeAddress(session) ?? t('Login:duplicateSession.unknown')}</span>
      </p>
      <p className={styles.line}>
        <Clock aria-hidden />
        <span>{t('Login:duplicateSession.activePrefix', { when: describeActivity(session) })}</span>
      </p>
    </li>
  );
}
