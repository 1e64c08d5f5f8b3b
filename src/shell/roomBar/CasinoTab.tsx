import X from 'lucide-react/icons/x';
import { useTexts } from '../../i18n';
import type { CasinoGameSession } from '../../core/model/AppState';
import { casinoGameSection } from '../../core/model/AppSection';
import { classNames } from '../../ui/classNames';
import { IconButton } from '../../ui/IconButton';
import { Tooltip } from '../../ui/Tooltip';
import { useInteractionHandler } from '../AppShellContext';
import { raiseCasinoGameWindow } from '../windows/casinoGameWindow';
import styles from './CasinoTab.module.css';

interface CasinoTabProps {
  session: CasinoGameSession;
  isShown: boolean;
}

export function CasinoTab({ session, isShown }: CasinoTabProps) {
  const t = useTexts('RoomBar');
  const { closeCasinoGameSession, setSection } = useInteractionHandler();
  const { sessionId, title, image } = session;
  // A style sheet reads quotes and backslashes as JSON writes them.
  const picture = image && `${SHADE}, url(${JSON.stringify(image)})`;
  const show = (): void => {
    setSection(casinoGameSection(sessionId));
    raiseCasinoGameWindow(sessionId);
  };
  return (
    <li className={styles.tab}>
      <Tooltip content={title} side="bottom">
        <button
          type="button"
          className={classNames(styles.game, isShown && styles.shown)}
          style={picture ? { backgroundImage: picture } : undefined}
          onClick={show}
        >
          <span className={styles.title}>{title}</span>
        </button>
      </Tooltip>
      <IconButton
        label={t('RoomBar:closeGame')}
        size="small"
        className={styles.close}
        onClick={() => closeCasinoGameSession(sessionId)}
      >
        <X />
      </IconButton>
    </li>
  );
}

const SHADE = 'linear-gradient(90deg, rgba(15, 16, 21, 0.88), rgba(15, 16, 21, 0.35))';
