import MessageCircle from 'lucide-react/icons/message-circle';
import Ticket from 'lucide-react/icons/ticket';
import X from 'lucide-react/icons/x';
import { Suspense, useState } from 'react';
import { useTexts } from '../../i18n';
import { UserTickets } from '../../tournaments/tickets/UserTicketsTooltip';
import { Dialog } from '../../ui/Dialog';
import { IconButton } from '../../ui/IconButton';
import { Spinner } from '../../ui/Spinner';
import { useAppState } from '../AppShellContext';
import { Balance } from '../header/Balance';
import { CommunityChatPanel } from '../community/chatPanel';
import { isCommunityChatAvailable } from '../community/isCommunityChatAvailable';
import { DepositCashier } from '../header/DepositCashier';
import { useDepositSession } from '../header/useDepositSession';
import styles from './MobileHeader.module.css';

/** On top of the lobbies. A table needs the whole screen; a cashier that is open there stays. */
export function MobileHeader({ hidden }: { hidden: boolean }) {
  const isAuthenticated = useAppState(({ user }) => user.authenticated);
  const deposit = useDepositSession();
  return (
    <>
      {!hidden && (
        <header className={styles.header}>
          <img src="images/app-icon.svg" alt="Velmora Poker Icon" height={50} draggable={false} />
          {isAuthenticated && (
            <div className={styles.account}>
              <span className={styles.balance}>
                <Balance />
              </span>
              <TicketsButton />
              {isCommunityChatAvailable() && <ChatButton />}
              <button type="button" className={styles.deposit} disabled={deposit.loading} onClick={deposit.open}>
                {deposit.loading ? <Spinner size={16} label="Deposit" /> : 'Deposit'}
              </button>
            </div>
          )}
        </header>
      )}
      <DepositCashier deposit={deposit} />
    </>
  );
}

function TicketsButton() {
  const t = useTexts();
  const tickets = useAppState(({ user }) => user.tickets);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <IconButton
        label="View tournament tickets"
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

function ChatButton() {
  const t = useTexts();
  const [isOpen, setOpen] = useState(false);
  const close = (): void => setOpen(false);
  return (
    <>
      <IconButton label="Open community chat" variant="outline" className={styles.chatButton} onClick={() => setOpen(true)}>
        <MessageCircle />
      </IconButton>
      <Dialog open={isOpen} onClose={close} title="Community chat" hideTitle modal={false} className={styles.chatDialog}>
        <Suspense fallback={null}>
          <CommunityChatPanel title="Community chat" className={styles.chat} onClose={close} />
        </Suspense>
        <IconButton label={t('actions.close')} variant="filled" className={styles.closeChat} onClick={close}>
          <X />
        </IconButton>
      </Dialog>
    </>
  );
}
