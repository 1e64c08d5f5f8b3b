/*
 * Shows the client's icon, name and version. The dialog is open for as long as it is mounted, so
 * the parent has to take it away in onClose.
 */
import { useTexts } from '../../i18n';
import { Dialog } from '../../ui/Dialog';
import styles from './AboutModal.module.css';

interface AboutModalProps {
  /** Of the client. */
  version: string;
  onClose: () => void;
}

export default function AboutModal({ version, onClose }: AboutModalProps) {
  // The title is the text of the header's menu entry, hence DesktopHeader beside the dialog's own
  // texts.
  const t = useTexts('common', 'AboutModal', 'DesktopHeader');
  return (
    <Dialog
      open
      onClose={onClose}
      title={t('DesktopHeader:menu.about')}
      closeLabel={t('actions.dismiss')}
      className={styles.dialog}
    >
      <div className={styles.content}>
        <span className={styles.icon}>
          <img src="images/app-icon.svg" alt={t('pictures.icon')} height={60} draggable={false} />
        </span>
        <p className={styles.name}>{t('AboutModal:appName')}</p>
        <p className={styles.version}>{t('AboutModal:version', { version })}</p>
      </div>
    </Dialog>
  );
}
