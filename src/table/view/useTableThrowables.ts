import { useEffect, useLayoutEffect, useState } from 'react';
import { tableReactionEventBus } from '../../core/rooms/gameplayEventBus';
import { useWindowContext } from '../../ui/WindowContext';
import { getTableReactionPoint } from '../throwables/getTableReactionPoint';
import { TableThrowables } from '../throwables/TableThrowables';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';
import { toTableWindow } from './useTableViewModel';

/** What is thrown at a table, as one view of it shows it. A replay takes no part. */
export function useTableThrowables(props: GameRoomViewProps): TableThrowables {
  const { roomState, requestSendTableReaction, viewMode } = props;
  const { window } = useWindowContext();
  const [throwables] = useState(
    () =>
      new TableThrowables({
        roomId: roomState.roomId,
        timers: toTableWindow(window),
        requestSendTableReaction,
        getTableReactionPoint: (userId) => getTableReactionPoint(window.document, roomState.roomId, userId),
      }),
  );
  const isReplay = viewMode === 'replay';
  useLayoutEffect(
    () => (isReplay ? undefined : tableReactionEventBus.subscribe(throwables.handleTableReactionEvent)),
    [isReplay, throwables],
  );
  useEffect(() => () => throwables.dispose(), [throwables]);
  return throwables;
}
