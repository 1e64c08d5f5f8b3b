import type { ControllerContext } from '../../core/controller/ControllerContext';

const SUCCESS_NOTICE_MS = 4000;
const FAILURE_NOTICE_MS = 5000;

/** A table's own window may hide the main one, so it is said there as well. */
export function tellAtTournament(
  { names, operations, windows }: ControllerContext,
  tournament: string | null,
  message: string,
  variant: 'success' | 'error',
): void {
  const isFailure = variant === 'error';
  const autoHideDuration = isFailure ? FAILURE_NOTICE_MS : SUCCESS_NOTICE_MS;
  operations.showNotification(message, { variant, autoHideDuration });
  const roomId = names.findTable(tournament)?.roomId;
  if (!roomId || !windows.hasWindow(roomId)) return;
  const type = isFailure ? 'SYSTEM_ERROR' : 'SYSTEM_SUCCESS';
  operations.handleServerMessage({ message, type, scope: 'room', roomId });
}
