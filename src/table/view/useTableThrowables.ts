/*
 * Creates the object that runs a table's throwables and ties it to the life of the view: made on
 * the first render, subscribed to reactions unless it is a replay, disposed of at the end.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { createBrowserEnvironment } from '../../core/browserEnvironment';
import { tableReactionEventBus } from '../../core/rooms/gameplayEventBus';
import { useWindowContext } from '../../ui/WindowContext';
import { getTableReactionPoint } from '../throwables/getTableReactionPoint';
import { TableThrowables } from '../throwables/TableThrowables';
import type { GameRoomViewProps } from '../model/GameRoomViewProps';

/** What is thrown at a table, as one view of it shows it. A replay takes no part. */
export function useTableThrowables(props: GameRoomViewProps): TableThrowables {
  const { roomState, requestSendTableReaction, viewMode } = props;
  const { document } = useWindowContext();
  // The initializer runs for the first render only, so the object keeps the room id, the sender
  // and the document of that moment.
  const [throwables] = useState(
    () =>
      new TableThrowables({
        roomId: roomState.roomId,
        timers: createBrowserEnvironment(window).timers,
        requestSendTableReaction,
        getTableReactionPoint: (userId) => getTableReactionPoint(document, roomState.roomId, userId),
      }),
  );
  const isReplay = viewMode === 'replay';
  // Subscribes before the browser paints. Its cleanup also runs before the disposal below, so no
  // event reaches a disposed object.
  useLayoutEffect(
    () => (isReplay ? undefined : tableReactionEventBus.subscribe(throwables.handleTableReactionEvent)),
    [isReplay, throwables],
  );
  useEffect(() => () => throwables.dispose(), [throwables]);
  return throwables;
}
