/*
 * Shows one of three things in the dialog: the waiting sign, a message, or the cashier's frame.
 * Loading wins over an error, and an error wins over a session that is already there. An address
 * that toWebAddress refuses ends in the same message as no session at all.
 */
import { useTexts } from '../../../i18n';
import { Dialog } from '../../../ui/Dialog';
import { LoadingOverlay } from '../../../ui/LoadingOverlay';
import type { DepositSession } from '../DepositSession';
import styles from './DepositCashierModal.module.css';

interface DepositCashierModalProps {
  open: boolean;
  /** The cashier's page has been asked for. */
  loading: boolean;
  error: string | null;
  session: DepositSession | null;
  onClose: () => void;
}

/** The operator's cashier page in a frame. */
export default function DepositCashierModal({ open, loading, error, session, onClose }: DepositCashierModalProps) {
  const t = useTexts('DesktopHeader');
  // Null without a session, too, so one check below covers both cases.
  const address = session && toWebAddress(session.cashierUrl);
  return (
    <Dialog open={open} onClose={onClose} title="Deposit" size="medium">
      {loading ? (
        <div className={styles.loading}>
          <LoadingOverlay label={t('DesktopHeader:depositFlow.loading')} />
        </div>
      ) : error || !address ? (
        <p className={styles.error} role="alert">
          {error ?? t('DesktopHeader:depositFlow.unavailable')}
        </p>
      ) : (
        <iframe
          className={styles.cashier}
          src={address}
          title="Deposit"
          allow="payment *; clipboard-write; fullscreen"
          // oxlint-disable-next-line react/iframe-missing-sandbox -- it needs its own site's cookies
          sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox"
        />
      )}
    </Dialog>
  );
}

/** Never an address that runs a script. */
function toWebAddress(address: string): string | null {
  // The constructor throws on what it can't parse. A relative path such as "cashier" has no base
  // here and gives null.
  if (!URL.canParse(address)) return null;
  const { protocol, href } = new URL(address);
  // The parser has already put the scheme in lower case, so an exact comparison is enough.
  return protocol === 'https:' || protocol === 'http:' ? href : null;
}
