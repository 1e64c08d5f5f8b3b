import { useTexts } from '../../i18n';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { buildPopupFeatures } from '../windows/DetachedWindowRegistry';
import { detachedWindows } from '../windows/pageWindows';
import { WindowPortal } from '../windows/WindowPortal';
import { CommunityChat } from './CommunityChat';
import styles from './DetachedCommunityChat.module.css';

const WINDOW_ID = 'community-chat';
const WIDTH_PX = 420;
const HEIGHT_PX = 640;

/** A browser opens a window only while the player's click is still warm. */
export function reserveChatWindow(): void {
  detachedWindows.reserveDetachedWindow(WINDOW_ID, buildPopupFeatures(WIDTH_PX, HEIGHT_PX));
}

/** The chat in a window of its own. When the player closes it, or the browser lets none open, the lobby has the chat. */
export function DetachedCommunityChat() {
  const t = useTexts('OperatorPages');
  const { closePage } = useFramedPages();
  const close = (): void => closePage('chat');
  return (
    <WindowPortal
      roomId={WINDOW_ID}
      title={t('OperatorPages:chat.title')}
      width={WIDTH_PX}
      height={HEIGHT_PX}
      loadingLabel={t('OperatorPages:chat.loading')}
      tileable={false}
      onClose={close}
      onPopupBlocked={close}
    >
      <CommunityChat className={styles.window} input={detachedInput} closeOnChatClosed={false} onClose={close} />
    </WindowPortal>
  );
}

const detachedInput = { displayMode: 'detached' } as const;
