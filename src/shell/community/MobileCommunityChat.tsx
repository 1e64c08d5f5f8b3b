/*
 * Shows the community chat in a non-modal dialog that goes away in three ways: the player closes
 * it, the section becomes a table's, or a casino lobby preset is announced. All three end in
 * closePage('chat') of the framed pages, which takes the name out of the open pages and so
 * unmounts this component.
 */
import X from 'lucide-react/icons/x';
import { Suspense, useEffect, useEffectEvent } from 'react';
import { subscribeCasinoLobbyPreset } from '../../account/casino/launch/casinoLobbyPreset';
import { isTableSection } from '../../core/model/AppSection';
import { useTexts } from '../../i18n';
import { Dialog } from '../../ui/Dialog';
import { IconButton } from '../../ui/IconButton';
import { PartToCome } from '../../ui/PartToCome';
import { useAppState } from '../AppShellContext';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { CommunityChatPanel } from './chatPanel';
import styles from './MobileCommunityChat.module.css';

/** The chat over the whole screen of a telephone, until the player is wanted at a table or is led into the casino. */
export function MobileCommunityChat() {
  const t = useTexts('common', 'OperatorPages');
  const { closePage } = useFramedPages();
  const isAtTable = useAppState(({ user }) => isTableSection(user.section));
  const close = (): void => closePage('chat');
  // An effect event calls the latest close without being a dependency, so the subscription below
  // can last from mount to unmount although close is a new function on each render.
  const leave = useEffectEvent(close);
  useEffect(() => {
    // Runs on mount, too: a chat opened while the section is already a table's closes at once.
    if (isAtTable) leave();
  }, [isAtTable]);
  useEffect(() => subscribeCasinoLobbyPreset(() => leave()), []);
  return (
    <Dialog
      open
      onClose={close}
      title={t('OperatorPages:chat.title')}
      hideTitle
      modal={false}
      className={styles.dialog}
    >
      <Suspense fallback={<PartToCome />}>
        <CommunityChatPanel title={t('OperatorPages:chat.title')} className={styles.chat} onClose={close} />
      </Suspense>
      <IconButton label={t('actions.close')} variant="filled" className={styles.close} onClick={close}>
        <X />
      </IconButton>
    </Dialog>
  );
}
