/*
 * Draws a tournament's lobby and holds what the player has chosen to look at in it. On each render
 * describeLobby turns the record, the user and the current time into one description, which the
 * header and the sections read. The join button and the registration actions are built once here
 * and handed to the header and, on a telephone, to the status bar too. A telephone shows one
 * section at a time, the desktop shows them side by side in the same tree.
 */
import { useCallback, useState } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { useRegistrationActions } from '../registration/useRegistrationActions';
import { useNow } from '../schedule/secondClock';
import { describeLobby, type LobbyController, type LobbyUser } from './describeLobby';
import { JoinRoomButton } from './header/JoinRoomButton';
import { LobbyHeader } from './header/LobbyHeader';
import { LobbyStatusBar } from './header/LobbyStatusBar';
import { TournamentRegistrationActions } from './header/TournamentRegistrationActions';
import { LobbyTabBar, type LobbySection } from './LobbyTabBar';
import { InformationSection } from './sections/InformationSection';
import { PlayersSection, type PlayersTab } from './sections/PlayersSection';
import { StructureSection } from './sections/StructureSection';
import styles from './TournamentLobbyView.module.css';

export interface TournamentLobbyViewProps {
  tournament: TournamentRecord | null | undefined;
  userState: LobbyUser;
  interactionHandler: LobbyController;
  /** On a telephone: the player is about to go to his table. */
  onNavigateToRoom?: () => void;
}

/** One tournament: what it costs and pays, how it stands, and what the player can do there now. */
export function TournamentLobbyView({ tournament, ...props }: TournamentLobbyViewProps) {
  // The check sits outside OpenLobby so that its hooks can count on a tournament. If the record
  // goes away, OpenLobby is unmounted, and the chosen section and tab start anew.
  return tournament ? <OpenLobby {...props} tournament={tournament} /> : null;
}

interface OpenLobbyProps extends TournamentLobbyViewProps {
  tournament: TournamentRecord;
}

function OpenLobby({ tournament, userState, interactionHandler, onNavigateToRoom }: OpenLobbyProps) {
  const [section, setSection] = useState<LobbySection>('information');
  // Kept here and not in PlayersSection, because the header and the status bar can switch the tab
  // as well.
  const [tab, setTab] = useState<PlayersTab>('players');
  const actions = useRegistrationActions(interactionHandler);
  // Worked out afresh with the time from useNow, so that what depends on the clock, such as the
  // start or late registration, follows without a new record.
  const lobby = describeLobby(tournament, userState, interactionHandler, useNow());
  const { blindLevel, joinRoomId } = lobby;

  const { gameId } = tournament;
  // Keeps its identity between renders until the handler or the game id changes, though the clock
  // renders this component again and again.
  const openTable = useCallback(
    (roomId: string, window: Window | null): void => interactionHandler.joinRoom(roomId, null, window, gameId),
    [interactionHandler, gameId],
  );

  // Sets both, since on a telephone the tab would change out of sight if the players section were
  // not opened too. On the desktop the section has no visible effect.
  const showPlayers = (next: PlayersTab): void => {
    setSection('players');
    setTab(next);
  };
  const showTables = (): void => showPlayers('tables');

  // Without a room this is false rather than an element. The header parts test it that way to
  // choose their layout.
  const joinButton = joinRoomId !== null && (
    <JoinRoomButton
      onClick={(window) => {
        // First tells the parent that the player is leaving, which closes the lobby dialog, and
        // then opens the table.
        if (isMobileLayout) onNavigateToRoom?.();
        openTable(joinRoomId, window);
      }}
    />
  );
  const registration = lobby.offer && (
    <TournamentRegistrationActions gameId={gameId} offer={lobby.offer} actions={actions} />
  );
  // With the section on structure, a telephone gives true for structure alone; the desktop gives
  // true for all three.
  const isShown = (name: LobbySection): boolean => !isMobileLayout || section === name;
  return (
    <div className={styles.lobby} data-mobile={isMobileLayout || undefined}>
      <LobbyHeader lobby={lobby} joinButton={joinButton} registration={registration} onShowTables={showTables} />
      {isMobileLayout && (
        <LobbyStatusBar
          lobby={lobby}
          joinButton={joinButton}
          registration={registration}
          onShowTables={showTables}
          onShowRankings={() => showPlayers('players')}
        />
      )}
      <div className={styles.sections}>
        {isShown('information') && <InformationSection lobby={lobby} />}
        {isShown('structure') && (
          <StructureSection
            structure={tournament.blindStructureSnapshot}
            hasAnte={tournament.type !== 'texas'}
            currentLevel={blindLevel?.level ?? null}
          />
        )}
        {/* Hidden, not gone: what has been typed there stays. */}
        <PlayersSection
          hidden={!isShown('players')}
          tournament={tournament}
          userId={userState.id}
          hasStarted={lobby.hasStarted}
          tab={tab}
          onTabChange={setTab}
          onOpenTable={openTable}
        />
      </div>
      {isMobileLayout && <LobbyTabBar section={section} onChange={setSection} />}
    </div>
  );
}
