/*
 * Lays the lobby view over the page in a dialog that is not modal, with a close button of its own
 * because the title is hidden.
 */
import X from 'lucide-react/icons/x';
import { useTexts } from '../../i18n';
import { Dialog } from '../../ui/Dialog';
import { IconButton } from '../../ui/IconButton';
import styles from './TournamentLobbyDialog.module.css';
import { TournamentLobbyView, type TournamentLobbyViewProps } from './TournamentLobbyView';

/**
 * A caller can't pass onNavigateToRoom: the dialog fills it with onClose, so that it is out of the
 * way when the player goes to his table.
 */
interface TournamentLobbyDialogProps extends Omit<TournamentLobbyViewProps, 'onNavigateToRoom'> {
  open: boolean;
  onClose: () => void;
}

/** A tournament's lobby over whatever the player was looking at. */
export function TournamentLobbyDialog({ open, onClose, ...lobby }: TournamentLobbyDialogProps) {
  const t = useTexts();
  const { tournament } = lobby;
  // Has to stay below useTexts, since React needs the same hooks on each render.
  if (!tournament) return null;
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title={tournament.templateName || tournament.name}
      hideTitle
      modal={false}
      className={styles.dialog}
    >
      <TournamentLobbyView {...lobby} onNavigateToRoom={onClose} />
      <IconButton label={t('actions.close')} variant="filled" className={styles.close} onClick={onClose}>
        <X />
      </IconButton>
    </Dialog>
  );
}
