/*
 * Holds an iframe for each open casino session and marks the active one with a class. The others
 * stay mounted, so changing the session or hiding the view doesn't load a game anew. When games
 * run in separate windows there are no iframes, and a notice with a way back to the casino is
 * shown instead, as it is when no session is active.
 */
import type { CasinoGameSession } from '../../../core/model/AppState';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { classNames } from '../../../ui/classNames';
import { framedPageSandbox } from '../../framedPageSandbox';
import { casinoLaunchSettings } from '../launch/casinoLaunchSettings';
import styles from './CasinoGameView.module.css';

interface CasinoGameViewProps {
  sessions: readonly CasinoGameSession[];
  activeSessionId: string | null;
  /** The others go on while the player is elsewhere. */
  visible: boolean;
  onBackToCasino: () => void;
}

/** The open casino games in the main view, one at a time. */
export default function CasinoGameView({ sessions, activeSessionId, visible, onBackToCasino }: CasinoGameViewProps) {
  const { launchInDetachedWindow } = casinoLaunchSettings;
  // Also false for an id whose session is gone, which then leads to the notice just as null does.
  const isOpen = sessions.some(({ sessionId }) => sessionId === activeSessionId);
  return (
    <main className={styles.view} hidden={!visible}>
      {!launchInDetachedWindow &&
        sessions.map(({ sessionId, title, url }) => (
          <iframe
            key={sessionId}
            className={classNames(styles.game, sessionId === activeSessionId && styles.shown)}
            src={url}
            title={title}
            sandbox={framedPageSandbox}
            allow="autoplay; fullscreen; clipboard-write"
          />
        ))}
      {visible && (launchInDetachedWindow || !isOpen) && <Notice isOpen={isOpen} onBackToCasino={onBackToCasino} />}
    </main>
  );
}

/**
 * An open game can bring up this notice only when it runs in a separate window, so isOpen is
 * enough to choose the text.
 */
function Notice({ isOpen, onBackToCasino }: { isOpen: boolean; onBackToCasino: () => void }) {
  const t = useTexts('Casino');
  return (
    <div className={styles.notice}>
      <p>{t(isOpen ? 'Casino:gameView.openInSeparateWindow' : 'Casino:gameView.noGameSelected')}</p>
      <Button variant="primary" onClick={onBackToCasino}>
        {t('Casino:gameView.backToCasino')}
      </Button>
    </div>
  );
}
