import { WindowPortal } from '../windows/WindowPortal';
import { CommunityChat } from './CommunityChat';
import styles from './DetachedCommunityChat.module.css';

export const CHAT_WINDOW_ID = 'community-chat';
export const CHAT_WIDTH_PX = 420;
export const CHAT_HEIGHT_PX = 640;

interface DetachedCommunityChatProps {
  onOpenWheel: () => void;
  /** The player has closed the window, or the browser has let none open. */
  onClose: () => void;
}

/** The chat in a window of its own, which is reserved while the player clicks. */
export function DetachedCommunityChat({ onOpenWheel, onClose }: DetachedCommunityChatProps) {
  return (
    <WindowPortal
      roomId={CHAT_WINDOW_ID}
      title="Community chat"
      width={CHAT_WIDTH_PX}
      height={CHAT_HEIGHT_PX}
      loadingLabel="Loading community chat..."
      tileable={false}
      onClose={onClose}
      onPopupBlocked={onClose}
    >
      <CommunityChat
        className={styles.window}
        input={detachedInput}
        closeOnChatClosed={false}
        onClose={onClose}
        onOpenWheel={onOpenWheel}
      />
    </WindowPortal>
  );
}

const detachedInput = { displayMode: 'detached' } as const;
