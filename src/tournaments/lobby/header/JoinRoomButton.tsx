import DoorOpen from 'lucide-react/icons/door-open';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import styles from './JoinRoomButton.module.css';

/** To the player's own table. `onClick` is given the window in which he clicked: the table opens from there. */
export function JoinRoomButton({ onClick }: { onClick: (window: Window | null) => void }) {
  const t = useTexts('Tournament');
  return (
    <Button
      fullWidth
      icon={<DoorOpen aria-hidden />}
      className={styles.button}
      onClick={(event) => onClick(event.currentTarget.ownerDocument.defaultView)}
    >
      {t('Tournament:actions.joinYourRoom')}
    </Button>
  );
}
