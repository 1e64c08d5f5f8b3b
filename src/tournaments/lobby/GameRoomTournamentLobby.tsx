/*
 * Looks up a tournament by its game id and puts its lobby into one of three frames. With both a
 * Popup and a windowId it draws into that window; otherwise it uses the lobby dialog once the
 * record is there, and until then a plain dialog with the status panel. The same onClose goes to
 * whichever frame is used.
 */
import type { ComponentType } from 'react';
import type { ControllerOperations } from '../../core/controller/operations';
import type { UserState } from '../../core/model/AppState';
import { useTexts } from '../../i18n';
import type { TournamentRecord } from '../../protocol/tournament';
import { Dialog } from '../../ui/Dialog';
import { TournamentLobbyDialog } from './TournamentLobbyDialog';
import { TournamentLobbyStatusPanel } from './TournamentLobbyStatusPanel';
import { TournamentLobbyView } from './TournamentLobbyView';
import type { RoomTournamentData } from './resolveLobbyTournament';
import { useLobbyTournament } from './useLobbyTournament';
import type { LobbyPopupProps } from './windows/TournamentLobbyWindowProvider';
import styles from './GameRoomTournamentLobby.module.css';

export interface GameRoomTournamentLobbyProps {
  tournamentGameId: string;
  initialTournament?: TournamentRecord;
  /** The table from which it was opened. */
  roomTournamentData?: RoomTournamentData;
  userState: UserState;
  interactionHandler: ControllerOperations;
  onClose: () => void;
  /** On the desktop: the window that is open for it, and what draws into it. */
  windowId?: string;
  Popup?: ComponentType<LobbyPopupProps>;
}

/** The lobby of one tournament, found by its game id: a window of its own, or on a telephone a dialog. */
export default function GameRoomTournamentLobby(props: GameRoomTournamentLobbyProps) {
  const { initialTournament, interactionHandler, onClose, Popup, roomTournamentData, userState, windowId } = props;
  const t = useTexts('Tournament', 'GameRoom');
  const { tournament, isLoading, retry } = useLobbyTournament({
    gameId: props.tournamentGameId,
    initialTournament,
    room: roomTournamentData,
  });
  const lobby = { tournament, userState, interactionHandler };
  // Serves both the window and the plain dialog, for loading and for failure alike. Its retry
  // button asks useLobbyTournament again.
  const status = <TournamentLobbyStatusPanel isLoading={isLoading} onRetry={retry} onClose={onClose} />;
  // An empty name falls back to the general title as well, just as a tournament that has not come
  // yet does.
  const title = t('GameRoom:tournament.lobbyFor', { name: tournament?.name || t('Tournament:title') });

  // Both are needed, as Popup draws into the window with that id. The frame stays the same when
  // the tournament arrives, and just its content changes.
  if (Popup && windowId) {
    return (
      <Popup windowId={windowId} title={title} onClose={onClose}>
        {tournament ? <TournamentLobbyView {...lobby} /> : status}
      </Popup>
    );
  }
  if (tournament) return <TournamentLobbyDialog {...lobby} open onClose={onClose} />;
  return (
    <Dialog open onClose={onClose} title={title} hideTitle size="large" className={styles.status}>
      {status}
    </Dialog>
  );
}
