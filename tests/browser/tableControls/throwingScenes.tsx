/*
 * Plays the throwing of things between two seats without a server. One TableThrowables object
 * holds the state: a click on a seat opens the picker, a choice there goes out through note, and
 * the extra button feeds in a throw as if it had arrived. The overlay, the picker and the status
 * bar draw what the store then says.
 */
import { useState } from 'react';
import { createBrowserEnvironment } from '../../../src/core/browserEnvironment';
import type { TableReactionEvent, TableReactionId } from '../../../src/protocol/tableReaction';
import { getTableReactionPoint } from '../../../src/table/throwables/getTableReactionPoint';
import { TableReactionOverlay } from '../../../src/table/throwables/TableReactionOverlay';
import { TableReactionPicker } from '../../../src/table/throwables/TableReactionPicker';
import { TableThrowables } from '../../../src/table/throwables/TableThrowables';
import { useStore } from '../../../src/ui/useStore';
import { useWindowContext } from '../../../src/ui/WindowContext';
import { StatusBar } from './panelScenes';
import { note, parameters } from './setting';

const seats = [
  { userId: 'u1', username: 'North', left: 160, top: 420 },
  { userId: 'u2', username: 'RiverRat', left: 820, top: 160 },
];

/**
 * The random id makes each press a new event, while room, thrower and target stay those of the
 * scene. The throw parameter is cast without a check, so the address must name a known reaction.
 */
function createThrow(): TableReactionEvent {
  return {
    reactionEventId: String(Math.random()),
    roomId: 'r1',
    sequence: 1,
    serverTime: '',
    reactionId: (parameters.get('throw') ?? 'banana') as TableReactionId,
    sourceUserId: 'u1',
    sourceUsername: 'North',
    targetUserId: 'u2',
    targetUsername: 'RiverRat',
  };
}

function Throwing() {
  // This document belongs to the window that the scene is drawn into, which may be the popup and
  // not the page that runs the code.
  const { document } = useWindowContext();
  // The initializer runs once per mount, so renders keep the same object with its open picker and
  // cooldown.
  const [throwables] = useState(
    () =>
      new TableThrowables({
        roomId: 'r1',
        timers: createBrowserEnvironment(window).timers,
        requestSendTableReaction: note('throw'),
        getTableReactionPoint: (userId) => getTableReactionPoint(document, 'r1', userId),
      }),
  );
  // Selects the whole state, so a change of any part of it renders the scene anew.
  const state = useStore(throwables, (current) => current);
  return (
    <div style={{ position: 'absolute', inset: 0 }} data-poker-table-reaction-overlay-room-id="r1">
      {seats.map((seat) => (
        <button
          key={seat.userId}
          type="button"
          data-poker-reaction-player-avatar={seat.userId}
          style={{ position: 'absolute', left: seat.left, top: seat.top, width: 80, height: 80, background: '#345' }}
          onClick={(event) => throwables.handleOpenTableReactionPicker(seat, event.currentTarget)}
        >
          {seat.userId}
        </button>
      ))}
      <button type="button" onClick={() => throwables.handleTableReactionEvent(createThrow())}>
        A throw comes
      </button>
      <TableReactionOverlay reactions={state.activeTableReactions} />
      <TableReactionPicker
        anchorEl={state.tableReactionPickerTarget?.anchorEl ?? null}
        targetUsername={state.tableReactionPickerTarget?.username ?? ''}
        cooldownSeconds={state.tableReactionCooldownSecondsRemaining}
        onSelect={throwables.handleSelectTableReaction}
        onClose={throwables.handleCloseTableReactionPicker}
      />
      <StatusBar tableReactionStatus={state.tableReactionStatus} />
    </div>
  );
}

export const throwingScenes = { throwing: Throwing };
