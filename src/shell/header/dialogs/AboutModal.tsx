/*
 * Shows the client's icon, name and version in a dialog that is open for as long as it is mounted;
 * the parent removes it on onClose.
 */
import { useTexts } from '../../../i18n';
import { Dialog } from '../../../ui/Dialog';
import { CLIENT_VERSION } from '../../version';
import styles from './AboutModal.module.css';

export default function AboutModal({ onClose }: { onClose: () => void }) {
  // The title is the menu's own text, so the header's namespace is needed too.
  const t = useTexts('AboutModal', 'DesktopHeader');
  return (
    <Dialog open onClose={onClose} title={t('DesktopHeader:menu.about')} className={styles.dialog}>
      <div className={styles.content}>
        <img src="images/app-icon.svg" alt="Velmora Poker Icon" height={60} draggable={false} />
        <p className={styles.name}>{t('AboutModal:appName')}</p>
        <p className={styles.version}>{t('AboutModal:version', { version: CLIENT_VERSION })}</p>
      </div>
    </Dialog>
  );
}
