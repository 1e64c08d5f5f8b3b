/*
 * Draws the header above the mobile lobbies: the app's icon, and for a signed-in player the
 * balance, tickets, chat and deposit button. Everything displayed comes from the app state, while
 * the chat and the cashier are opened through the framed pages. Only the tickets dialog keeps its
 * state here, inside the button that opens it.
 */
import MessageCircle from 'lucide-react/icons/message-circle';
import Ticket from 'lucide-react/icons/ticket';
import { useState } from 'react';
import { useTexts } from '../../i18n';
import { UserTickets } from '../../tournaments/tickets/UserTicketsTooltip';
import { Dialog } from '../../ui/Dialog';
import { IconButton } from '../../ui/IconButton';
import { Spinner } from '../../ui/Spinner';
import { useAppState } from '../AppShellContext';
import { Balance } from '../header/Balance';
import { isCommunityChatAvailable } from '../community/isCommunityChatAvailable';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import styles from './MobileHeader.module.css';

/** On top of the lobbies. */
export function MobileHeader() {
  const t = useTexts('common', 'DesktopHeader', 'OperatorPages');
  const isAuthenticated = useAppState(({ user }) => user.authenticated);
  // One joined room or one casino session is enough. The result becomes an attribute for the
  // stylesheet, which is absent and not `false` when there are none.
  const hasTabs = useAppState(({ joinedRooms, casinoSessions }) => joinedRooms.length + casinoSessions.length > 0);
  // `cashier.loading` disables the deposit button until the cashier has finished loading.
  const { cashier, openPage } = useFramedPages();
  // Used twice: as the button's text and, while that gives way to the spinner, as the spinner's
  // label, so the button keeps its name.
  const deposit = t('DesktopHeader:depositFlow.title');
  return (
    <header className={styles.header}>
      <img src="images/app-icon.svg" alt={t('pictures.icon')} height={50} draggable={false} />
      {isAuthenticated && (
        <div className={styles.account} data-above-tabs={hasTabs || undefined}>
          <span className={styles.balance}>
            <Balance />
          </span>
          <TicketsButton />
          {isCommunityChatAvailable() && (
            <IconButton
              label={t('OperatorPages:chat.open')}
              variant="outline"
              className={styles.chatButton}
              onClick={() => openPage('chat')}
            >
              <MessageCircle />
            </IconButton>
          )}
          <button type="button" className={styles.deposit} disabled={cashier.loading} onClick={cashier.open}>
            {cashier.loading ? <Spinner size={16} label={deposit} /> : deposit}
          </button>
        </div>
      )}
    </header>
  );
}

/**
 * Holds the button and its dialog together, so opening the dialog doesn't involve the rest of the
 * header.
 */
function TicketsButton() {
  const t = useTexts('common', 'MobileHeader');
  // The same list sets the button's style, the count in the title and the dialog's content, so the
  // three agree.
  const tickets = useAppState(({ user }) => user.tickets);
  const [isOpen, setOpen] = useState(false);
  // The button works with no tickets too; it merely lacks the extra style, and the title then
  // counts 0.
  return (
    <>
      <IconButton
        label={t('MobileHeader:tickets')}
        variant="outline"
        className={tickets.length > 0 ? styles.tickets : undefined}
        onClick={() => setOpen(true)}
      >
        <Ticket />
      </IconButton>
      <Dialog
        open={isOpen}
        onClose={() => setOpen(false)}
        closeLabel={t('actions.close')}
        title={
          <span className={styles.ticketsTitle}>
            <Ticket aria-hidden />
            {t('tickets.yourTickets', { count: tickets.length })}
          </span>
        }
      >
        <UserTickets tickets={tickets} />
      </Dialog>
    </>
  );
}
