/*
 * Draws promotions that lead to the messaging service, each governed by its own address in the
 * settings. A promotion without an address draws nothing. The two link bars share one layout, and
 * every press here ends in openElsewhere, which opens a new tab or window.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';
import { getSettings } from '../../../core/settings';
import { useTexts } from '../../../i18n';
import styles from './MessengerPromos.module.css';

/** Into the operator's app at the messaging service. */
export function MessengerAppPromo() {
  const t = useTexts('DesktopHomeLobby');
  const { telegramBotUrl } = getSettings();
  if (!telegramBotUrl) return null;
  // The setting must be an absolute address, because the URL constructor throws on anything else.
  // Setting the parameter replaces an existing start and keeps the others: a query of ?a=1 becomes
  // ?a=1&start=true.
  const address = new URL(telegramBotUrl);
  address.searchParams.set('start', 'true');
  return (
    <button type="button" className={styles.app} onClick={() => openElsewhere(address.href)}>
      <img src="images/lobby/telegram-icon.svg" alt="" width={50} height={50} draggable={false} />
      {t('DesktopHomeLobby:promo.openTelegramApp')}
    </button>
  );
}

export function CommunityPromo() {
  const t = useTexts('DesktopHomeLobby');
  const { telegramChannelUrl } = getSettings();
  if (!telegramChannelUrl) return null;
  return (
    <LinkBar icon="telegram-icon-clean" address={telegramChannelUrl} title={t('DesktopHomeLobby:promo.joinCommunity')}>
      {t('DesktopHomeLobby:promo.joinTelegramCommunity')}
    </LinkBar>
  );
}

export function StickersPromo() {
  const t = useTexts('DesktopHomeLobby');
  const { telegramStickersUrl } = getSettings();
  if (!telegramStickersUrl) return null;
  return (
    <LinkBar icon="sticker" address={telegramStickersUrl} title={t('DesktopHomeLobby:promo.exclusiveStickers')}>
      {t('DesktopHomeLobby:promo.downloadStickers')}
    </LinkBar>
  );
}

interface LinkBarProps {
  /**
   * A file name without folder or ending: sticker becomes images/lobby/sticker.svg.
   */
  icon: string;
  address: string;
  title: string;
  children: ReactNode;
}

function LinkBar({ icon, address, title, children }: LinkBarProps) {
  return (
    <button type="button" className={styles.link} onClick={() => openElsewhere(address)}>
      <span className={styles.icon}>
        <img src={`images/lobby/${icon}.svg`} alt="" width={18} height={18} draggable={false} />
      </span>
      <span className={styles.words}>
        <small>{title}</small>
        <span>{children}</span>
      </span>
      <span className={styles.arrow}>
        <ChevronRight aria-hidden />
      </span>
    </button>
  );
}

/** A page that isn't the operator's gets neither the session nor a hold of the client. */
function openElsewhere(address: string): void {
  // With noopener the new page has no window.opener, and with noreferrer the browser sends no
  // Referer header. The call therefore returns null even when it succeeds, so its result can't
  // tell whether a window was opened.
  window.open(address, '_blank', 'noopener,noreferrer');
}
