import type { ComponentType } from 'react';
import type { ControllerOperations } from '../../core/controller/operations';
import type { UserState } from '../../core/model/AppState';
import { useTexts } from '../../i18n';
import type { IJoinedRoomState } from '../../protocol/room';
import type { TournamentRecord } from '../../protocol/tournament';
import { PartToCome } from '../../ui/PartToCome';
import type { LobbyPopupProps } from './windows/TournamentLobbyWindowProvider';

export interface GameRoomTournamentLobbyProps {
  tournamentGameId: string;
  initialTournament?: TournamentRecord;
  /** The table from which it was opened. */
  roomTournamentData?: IJoinedRoomState;
  userState: UserState;
  interactionHandler: ControllerOperations;
  onClose: () => void;
  /** On the desktop: the window that is open for it, and what draws into it. */
  windowId?: string;
  Popup?: ComponentType<LobbyPopupProps>;
}

/** The lobby of one tournament, found by its game id. */
export default function GameRoomTournamentLobby(props: GameRoomTournamentLobbyProps) {
  const { initialTournament, onClose, Popup, windowId } = props;
  const t = useTexts();
  const name = initialTournament?.name || t('Tournament:title');
  if (!Popup || !windowId) return <PartToCome />;
  return (
    <Popup windowId={windowId} title={t('GameRoom:tournament.lobbyFor', { name })} onClose={onClose}>
      <PartToCome />
    </Popup>
  );
}
