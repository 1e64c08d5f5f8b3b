/*
 * Draws the desktop header as a row of buttons and holds no state: a press goes to the requests or
 * to a callback from the caller. Standing up, leaving and the results stay visible when they can't
 * be used, only disabled. Additional actions stand in two places, before the button for standing
 * up and near the end. HeaderActions, which sorts them, also serves the telephone's header.
 */
import CirclePause from 'lucide-react/icons/circle-pause';
import DoorOpen from 'lucide-react/icons/door-open';
import History from 'lucide-react/icons/history';
import Info from 'lucide-react/icons/info';
import LogOut from 'lucide-react/icons/log-out';
import Trophy from 'lucide-react/icons/trophy';
import { memo, type ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { IconButton } from '../../../ui/IconButton';
import { Tooltip } from '../../../ui/Tooltip';
import type { AudioPresetManager } from '../../sound/AudioPresetManager';
import type { TableThrowables } from '../../throwables/TableThrowables';
import { AudioPresetMenu } from './AudioPresetMenu';
import type { GameRoomHeaderAction } from '../../model/GameRoomViewProps';
import { HeaderButton } from './HeaderButton';
import styles from './TableHeader.module.css';
import type { TableRequests } from '../../model/TableRequests';
import { ThrowableToggle } from '../TableThrowing';

/**
 * Single values instead of the whole table record, so that memo can compare them one by one and
 * skip the render when none has changed.
 */
export interface TableHeaderProps {
  isPaused: boolean;
  /**
   * Adds the buttons for the tournament's information and lobby, and also disables standing up,
   * with a label that gives the reason.
   */
  isTournamentTable: boolean;
  isSeated: boolean;
  /** A player who still plays in a tournament stays at its table. */
  canLeave: boolean;
  /**
   * False disables the results button but leaves it in its place.
   */
  hasResults: boolean;
  areResultsOpen: boolean;
  /**
   * Compared by identity: a list built anew for each render would undo the memo.
   */
  actions: readonly GameRoomHeaderAction[];
  throwables: TableThrowables;
  audioPresetManager: AudioPresetManager;
  requests: TableRequests;
  appearanceMenu: ReactNode;
  onResultsToggle: () => void;
  onShowTournament: () => void;
}

/** The buttons over a table on the desktop. */
export const TableHeader = memo(function TableHeader(props: TableHeaderProps) {
  const { isPaused, isTournamentTable, isSeated, canLeave, hasResults, actions, requests } = props;
  const t = useTexts('GameRoom');
  return (
    <header className={styles.header}>
      {isPaused && (
        <Tooltip content={t('GameRoom:tooltips.tablePaused')}>
          <span className={styles.paused} role="img" aria-label={t('GameRoom:tooltips.tablePaused')}>
            <CirclePause />
          </span>
        </Tooltip>
      )}
      {isTournamentTable && (
        <>
          <HeaderButton label={t('GameRoom:tournamentExtraInfo.tournamentInfo')} onClick={props.onShowTournament}>
            <Info />
          </HeaderButton>
          <HeaderButton label={t('GameRoom:menu.openTournamentLobby')} onClick={requests.handleTournamentLobbyClick}>
            <Trophy />
          </HeaderButton>
        </>
      )}
      <HeaderActions actions={actions} placement="before-seat-action" />
      <HeaderButton
        label={t(isTournamentTable ? 'GameRoom:tooltips.cantStandUpTournament' : 'GameRoom:tooltips.standUp')}
        disabled={!isSeated || isTournamentTable}
        onClick={requests.askToStand}
      >
        <LogOut />
      </HeaderButton>
      <HeaderButton
        label={t(canLeave ? 'GameRoom:tooltips.leaveTable' : 'GameRoom:tooltips.cantLeaveTournament')}
        disabled={!canLeave}
        onClick={requests.requestToLeave}
      >
        <DoorOpen />
      </HeaderButton>
      <HeaderButton
        label={t('GameRoom:tooltips.handResults')}
        disabled={!hasResults}
        expanded={props.areResultsOpen}
        onClick={props.onResultsToggle}
      >
        <History />
      </HeaderButton>
      <ThrowableToggle throwables={props.throwables} />
      <AudioPresetMenu manager={props.audioPresetManager} />
      <HeaderActions actions={actions} placement="end" />
      {props.appearanceMenu}
    </header>
  );
});

interface HeaderActionsProps {
  actions: readonly GameRoomHeaderAction[];
  /** Absent: all. */
  placement?: GameRoomHeaderAction['placement'];
}

export function HeaderActions({ actions, placement }: HeaderActionsProps) {
  // An action without a placement counts as 'end'. Given one marked 'before-seat-action' and one
  // unmarked, the two calls in TableHeader show one each, and a call without placement shows both.
  // The order of the list is kept.
  const placed = placement ? actions.filter((action) => (action.placement ?? 'end') === placement) : actions;
  // The default for tooltip reads label, so label has to be taken out before it. The id serves as
  // React's key and must be unique within the list.
  return placed.map(({ id, label, tooltip = label, pressed, icon, onClick }) => (
    <Tooltip key={id} content={tooltip} side="bottom">
      <IconButton label={label} size="small" pressed={pressed} onClick={onClick} data-game-room-header-action={id}>
        {icon}
      </IconButton>
    </Tooltip>
  ));
}
