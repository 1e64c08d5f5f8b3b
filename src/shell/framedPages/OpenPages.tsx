/*
 * Mounts the operator's pages whose names stand in openPages, and the cashier while its deposit
 * visit is open. Each has its own condition, so several can be open together. Profile and wheel
 * close by taking their name out of the list, whereas the cashier closes through its visit. The
 * query client is provided here for all of them.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { lazyDialog } from '../../ui/lazyDialog';
import { useInteractionHandler } from '../AppShellContext';
import { DetachedCommunityChat } from '../community/DetachedCommunityChat';
import { MobileCommunityChat } from '../community/MobileCommunityChat';
import { queryClient } from '../queryClient';
import { useFramedPages } from './FramedPagesContext';

/**
 * The lazy dialogs are made once at module level; made during a render, they would be new
 * component types each time and lose their state.
 */
const AccountProfileModal = lazyDialog(() => import('../../account/pages/AccountProfileModal'));
const DepositCashierModal = lazyDialog(() => import('../../account/pages/DepositCashierModal'));
const PrizeWheelDialog = lazyDialog(() => import('../../account/pages/PrizeWheelDialog'));

/**
 * Chosen once, when the module loads, so the chat's component can't change while it is open.
 */
const CommunityChatWindow = isMobileLayout ? MobileCommunityChat : DetachedCommunityChat;

/** Those of the operator's pages that the player has opened. */
export default function OpenPages() {
  const { handleAvatarUpdate, tell } = useInteractionHandler();
  const { cashier, closePage, openPages } = useFramedPages();
  const closeWheel = (): void => closePage('wheel');
  // Closes the wheel first, so that its dialog doesn't stay open along with the cashier's.
  const openCashier = (): void => {
    closeWheel();
    cashier.open();
  };
  return (
    <QueryClientProvider client={queryClient}>
      {openPages.includes('chat') && <CommunityChatWindow />}
      {openPages.includes('account') && (
        <AccountProfileModal open onClose={() => closePage('account')} onAvatarUpdated={handleAvatarUpdate} />
      )}
      {openPages.includes('wheel') && (
        <PrizeWheelDialog open onClose={closeWheel} onDepositRequested={openCashier} tell={tell} />
      )}
      {cashier.isOpen && (
        <DepositCashierModal
          open
          loading={cashier.loading}
          error={cashier.error}
          session={cashier.session}
          onClose={cashier.close}
        />
      )}
    </QueryClientProvider>
  );
}
