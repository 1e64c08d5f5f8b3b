/*
 * Puts together the screen of a joined table from TableScreen and the parts that only a live table
 * has. GameRoomView hands those parts over as components, and each of them is drawn from the one
 * LiveTable it gets as a prop. In replay mode it passes undefined instead, so none of them is
 * given to the screen. The parts hold no state here: they pass the table on to their children and
 * choose between the mobile and the desktop pieces.
 */
import { useTexts } from '../../i18n';
import { hasToAct } from '../../core/rooms/presence';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { PartBoundary } from '../../ui/PartBoundary';
import { canCurrentUserSendTableReactions } from '../throwables/throwRules';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';
import styles from './GameRoomView.module.css';
import { HandBesideKeyboard } from './HandBesideKeyboard';
import { HandResults } from './HandResults';
import type { LiveTable } from './LiveTable';
import { PlayerControls } from './PlayerControls';
import { TableCorner } from './TableCorner';
import { TableDebugPanel } from './TableDebugPanel';
import { TableDialogs } from './TableDialogs';
import { TableMoneyNotice } from './TableMoneyNotice';
import { TableQuickJoin } from './TableQuickJoin';
import { TableScreen, type LiveTableParts } from './TableScreen';
import { TableStatus } from './TableStatus';
import { ThrowableLayer, ThrowablePicker } from './TableThrowing';
import { TableTop } from './header/TableTop';

/**
 * Made once, outside the component, so that each render passes the same component types. Types
 * created during a render would make React mount the parts anew and lose their state.
 */
const liveParts: LiveTableParts = { Above, OnFelt, OverFelt: HandResults, Around };

/** The screen of one joined table. A recorded hand has only the table: its page needn't load the rest. */
export default function GameRoomView(props: GameRoomViewProps) {
  return (
    <PartBoundary subject={props.roomState}>
      <TableScreen {...props} liveParts={props.viewMode === 'replay' ? undefined : liveParts} />
    </PartBoundary>
  );
}

function Above({ table }: { table: LiveTable }) {
  const t = useTexts('GameRoom');
  const { roomState: room, userState } = table.props;
  // The status paragraph stays in place while it is empty: screen readers announce a text that
  // changes within a live region more reliably than a region that arrives with its text. An
  // unconfirmed room leaves it empty, even if the player has to act.
  return (
    <>
      <p className={styles.spoken} role="status">
        {hasToAct(room, userState.id) && !room.isUnconfirmed && t('GameRoom:seat.yourTurn')}
      </p>
      <TableStatus table={table} />
      <TableTop table={table} />
    </>
  );
}

function OnFelt({ table: { throwables, props } }: { table: LiveTable }) {
  return <ThrowableLayer throwables={throwables} roomId={props.roomState.roomId} />;
}

function Around({ table }: { table: LiveTable }) {
  const { throwables, props } = table;
  return (
    <>
      {isMobileLayout && <HandBesideKeyboard table={table} />}
      <PlayerControls table={table} />
      <TableQuickJoin table={table} />
      <TableMoneyNotice table={table} />
      {!isMobileLayout && <TableCorner table={table} />}
      <TableDialogs table={table} />
      <TableDebugPanel table={table} />
      <ThrowablePicker
        throwables={throwables}
        canThrow={canCurrentUserSendTableReactions(props.roomState, props.userState.id)}
      />
    </>
  );
}
