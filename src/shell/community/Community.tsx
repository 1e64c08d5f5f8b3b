import { Suspense, useState, type ReactNode } from 'react';
import { AppSection } from '../../core/model/AppSection';
import { lazyDialog } from '../../ui/lazyDialog';
import { useMediaQuery } from '../../ui/useMediaQuery';
import { useAppState, useInteractionHandler } from '../AppShellContext';
import { DepositCashier } from '../header/DepositCashier';
import { useDepositSession } from '../header/useDepositSession';
import { buildPopupFeatures } from '../windows/DetachedWindowRegistry';
import { detachedWindows } from '../windows/pageWindows';
import { CommunityChat } from './CommunityChat';
import styles from './Community.module.css';
import { isCommunityChatAvailable } from './isCommunityChatAvailable';
import { CHAT_HEIGHT_PX, CHAT_WIDTH_PX, CHAT_WINDOW_ID, DetachedCommunityChat } from './DetachedCommunityChat';

const PrizeWheelDialog = lazyDialog(() => import('../../account/pages/PrizeWheelDialog'));

/** Below that the lobby needs the whole width. */
const ROOM_FOR_CHAT = '(min-width: 900px)';

/**
 * The lobby with the community's chat: in a column beside the home screen, or in a window of its own, which stays
 * while the player looks around.
 */
export function Community({ children }: { children: ReactNode }) {
  const { showNotification } = useInteractionHandler();
  const isAtHome = useAppState(({ user }) => user.section === AppSection.LOBBY_HOME);
  const hasRoom = useMediaQuery(ROOM_FOR_CHAT);
  const [isDetached, setDetached] = useState(false);
  const [isWheelOpen, setWheelOpen] = useState(false);
  const deposit = useDepositSession();
  const isDocked = isCommunityChatAvailable() && !isDetached && isAtHome && hasRoom;

  const detachChat = (): void => {
    // A browser opens a window only while the player's click is still warm.
    detachedWindows.reserveDetachedWindow(CHAT_WINDOW_ID, buildPopupFeatures(CHAT_WIDTH_PX, CHAT_HEIGHT_PX));
    setDetached(true);
  };
  const openWheel = (): void => {
    // The chat's own window may lie before this one.
    window.focus();
    setWheelOpen(true);
  };
  const openCashier = (): void => {
    setWheelOpen(false);
    deposit.open();
  };
  return (
    <>
      <div className={styles.lobby} data-chat={isDocked || undefined}>
        <div className={styles.content}>{children}</div>
        {isDocked && (
          <aside className={styles.column} aria-label="Community chat">
            <Suspense fallback={null}>
              <CommunityChat className={styles.docked} onOpenWheel={openWheel} onDetach={detachChat} />
            </Suspense>
          </aside>
        )}
      </div>
      {isDetached && <DetachedCommunityChat onOpenWheel={openWheel} onClose={() => setDetached(false)} />}
      {isWheelOpen && (
        <PrizeWheelDialog
          open
          onClose={() => setWheelOpen(false)}
          onDepositRequested={openCashier}
          showNotification={showNotification}
        />
      )}
      <DepositCashier deposit={deposit} />
    </>
  );
}
