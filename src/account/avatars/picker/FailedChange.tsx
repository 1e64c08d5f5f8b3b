/*
 * Shows the message of a failed change in an error box. After a failed selection it adds a button
 * that has the catalog loaded afresh; after a failed upload, which doesn't depend on the catalog,
 * there is just the message.
 */
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { StatusBox } from '../../../ui/StatusBox';
import styles from './FailedChange.module.css';
import type { FailedAction } from './useAvatarChange';

/** A choice can fail because the catalog has grown old: that can be mended. */
export function FailedChange({ failure, onRefresh }: { failure: FailedAction; onRefresh: () => void }) {
  const t = useTexts('Avatars');
  return (
    <StatusBox severity="error" className={styles.box}>
      <div className={styles.content}>
        {failure.message}
        {failure.action === 'select' && (
          <Button variant="outline" size="small" onClick={onRefresh}>
            {t('Avatars:refresh')}
          </Button>
        )}
      </div>
    </StatusBox>
  );
}
