/*
 * Frames the player's account page in a dialog, at an address that comes with a newly requested
 * session. The dialog is only a shell; the component inside it asks for the session, shows an
 * overlay while it waits and a failure text when no usable address results. After that the frame
 * passes on messages from accepted origins, which lift the loading cover and hand a new avatar to
 * the caller.
 */
import { useState } from 'react';
import { getCurrentLanguage, useTexts } from '../../i18n';
import { Dialog } from '../../ui/Dialog';
import { LoadingOverlay } from '../../ui/LoadingOverlay';
import styles from './AccountProfileModal.module.css';
import { parseAccountMessage } from './accountMessages';
import { buildCashierOriginAllowlist, isMakerSiteOrigin, toWebAddress } from './operatorPage';
import { PageFailure } from './PageFailure';
import { PageFrame } from './PageFrame';
import { usePageVisit } from './usePageVisit';
import { createAccountSession } from './visits';

interface AvatarUpdate {
  /** Absent: the signed-in player. */
  userId?: string;
  avatarUrl: string;
}

interface AccountProfileModalProps {
  open: boolean;
  onClose: () => void;
  onAvatarUpdated: (update: AvatarUpdate) => void;
}

/** The player's account, on a page of the operator's. */
export default function AccountProfileModal({ open, onClose, onAvatarUpdated }: AccountProfileModalProps) {
  const t = useTexts('DesktopHeader');
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title={t('DesktopHeader:menu.myAccount')}
      closeLabel={t('actions.close')}
      modal={false}
      className={styles.dialog}
    >
      <Account onAvatarUpdated={onAvatarUpdated} />
    </Dialog>
  );
}

function Account({ onAvatarUpdated }: Pick<AccountProfileModalProps, 'onAvatarUpdated'>) {
  const t = useTexts('DesktopHeader', 'OperatorPages');
  const [loading, unavailable] = [t('OperatorPages:account.loading'), t('OperatorPages:account.unavailable')];
  const { isLoading, session, error } = usePageVisit(
    (signal) => createAccountSession({ lang: getCurrentLanguage() }, signal),
    unavailable,
  );
  const [isLoaded, setLoaded] = useState(false);
  const address = toWebAddress(session?.accountUrl);
  if (isLoading) return <LoadingOverlay label={loading} />;
  // A session may come without an address that can be used, and then there may be no `error` to
  // show, so the general text stands in.
  if (!address) return <PageFailure message={error ?? unavailable} />;

  const allowedOrigins = buildCashierOriginAllowlist(address);
  const receive = (data: unknown): void => {
    const message = parseAccountMessage(data);
    if (!message) return;
    const { type, userId, avatarUrl } = message;
    // An avatar shows as well that the page is running, so it lifts the cover even if
    // `vlm.account.loaded` has not come. An `avatarUpdated` without an address neither lifts the
    // cover nor reaches the caller.
    if (type === 'vlm.account.loaded' || avatarUrl) setLoaded(true);
    if (type === 'vlm.account.avatarUpdated' && avatarUrl) onAvatarUpdated({ userId, avatarUrl });
  };
  return (
    <PageFrame
      address={address}
      title={t('DesktopHeader:menu.myAccount')}
      allow="clipboard-read; clipboard-write; fullscreen"
      coverLabel={!isLoaded && loading}
      accepts={(origin) => allowedOrigins.has(origin) || isMakerSiteOrigin(origin)}
      onMessage={receive}
    />
  );
}
