import type { ControllerContext } from './ControllerContext';

/** The login screen says it too, but it may be minimised. */
export function giveTablesLastWord({ operations }: ControllerContext, message: string): void {
  for (const roomId of operations.getJoinedRoomIds()) {
    operations.tell({ message, roomId, scope: 'room', isLastWord: true });
  }
}
