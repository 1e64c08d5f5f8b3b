import { toFiniteNumber, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { AppSection } from '../model/AppSection';
import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { isElimination } from '../rooms/presence';
import { readStored, writeStored } from '../storage';
import type { ControllerContext } from './ControllerContext';
import { findNoticeText } from './findNoticeText';
import { getSnackbarOptions, getTypeForVariant } from './notificationKinds';
import type { NotificationThrottle } from './NotificationThrottle';
import type { CloseSnackbar, EnqueueSnackbar, Notice, NoticeOperations, NotificationOptions } from './operations';

const READER_KEY = 'vlmPoker.noticesOf';

/** Tells the player something, in those of his windows in which he will read it. */
export class Notices implements NoticeOperations {
  private readonly snackbars: { enqueue: EnqueueSnackbar; close: CloseSnackbar } = {
    enqueue: () => undefined,
    close: () => {},
  };
  /** The player who was signed in last, be it on the page before: some notices outlive it. */
  private readerId: string;

  constructor(
    private readonly context: ControllerContext,
    private readonly notificationThrottle: NotificationThrottle,
  ) {
    this.readerId = readStored(context.sessionStorage, READER_KEY) ?? '';
    context.model.subscribe(this.followReader);
  }

  readonly setEnqueueSnackbar = (enqueue: EnqueueSnackbar): void => {
    this.snackbars.enqueue = enqueue;
  };

  readonly setCloseSnackbar = (close: CloseSnackbar): void => {
    this.snackbars.close = close;
  };

  readonly closeSnackbar: CloseSnackbar = (key) => this.snackbars.close(key);

  readonly tell = ({ isLastWord, message, roomId, scope, type, urgency, ...look }: Notice): void => {
    const { alert, operations, serverClock, windows } = this.context;
    if (urgency === 'blocking') {
      alert(message, roomId ?? undefined);
      return;
    }
    const { isInMainWindow, tables } = this.findPlaces({ roomId, scope, urgency });
    const pendingNotification = {
      message,
      type: type ?? getTypeForVariant(look.variant),
      timestamp: serverClock.now(),
    };
    for (const table of tables) {
      if (isLastWord) windows.closeWithWord(table, message);
      else operations.updateRoomState({ roomId: table, state: { ...this.keepPlace(table), pendingNotification } });
    }
    if (!isInMainWindow) return;
    const options = type ? { ...getSnackbarOptions({ type }), ...look } : look;
    this.showNotification(message, options, urgency !== undefined);
  };

  readonly showNotification = (message: string, options: NotificationOptions = {}, force = false): void => {
    if (!force) {
      if (!this.notificationThrottle.shouldAllowNotification()) return;
      this.notificationThrottle.recordNotification();
    }
    this.snackbars.enqueue(message, options);
  };

  readonly handleServerMessage = (data: unknown): void => {
    if (typeof data === 'string') {
      this.tell({ message: data, type: 'SYSTEM_INFO' });
      return;
    }
    const { names, operations } = this.context;
    const notice = toRecord(data);
    const emphasis = findEmphasis(notice);
    const tournament = emphasis.persist ? names.findTournament(notice) : null;
    const position = toFiniteNumber(toRecord(notice.params).position);
    // Servers say it again after a lost link.
    if (tournament && !operations.noteTournamentPlace(tournament, position)) return;
    this.tell({
      message: this.resolveText(notice),
      type: toText(notice.type) ?? 'SYSTEM_INFO',
      ...(notice.scope === 'room' && { scope: 'room', roomId: toText(notice.roomId) }),
      ...emphasis,
    });
  };

  readonly speakForTable = (roomId: string): void => {
    const { operations } = this.context;
    const { message, type } = operations.getRoomState(roomId)?.pendingNotification ?? {};
    if (!message) return;
    operations.updateRoomState({ roomId, state: { pendingNotification: null } });
    this.tell({ message, type, ...findEmphasis({ type }) });
  };

  /** Whoever signs in again finds what he hasn't closed. Another player has no business with it. */
  private readonly followReader = (): void => {
    const { authenticated, id } = this.context.model.getState().user;
    if (!authenticated || id === this.readerId) return;
    if (this.readerId) this.closeSnackbar();
    this.readerId = id;
    writeStored(this.context.sessionStorage, READER_KEY, id);
  };

  /** Nobody has looked at the table since he was knocked out. It says his place until he closes it. */
  private keepPlace(roomId: string): Partial<IJoinedRoomState> {
    const { pendingNotification } = this.context.operations.getRoomState(roomId) ?? {};
    return isElimination(pendingNotification) ? { eliminationNotice: pendingNotification.message } : {};
  }

  /** A table's own window may hide the main one. Where there is none, the main window would only say it twice. */
  private findPlaces({ roomId, scope, urgency }: Omit<Notice, 'message'>): {
    tables: string[];
    isInMainWindow: boolean;
  } {
    const { operations, windows } = this.context;
    const joined = operations.getJoinedRoomIds();
    if (scope === 'room' && joined.includes(roomId!)) return { tables: [roomId!], isInMainWindow: false };
    const detached = joined.filter((table) => windows.hasWindow(table));
    if (urgency !== 'urgent') return { tables: detached.filter((table) => table === roomId), isInMainWindow: true };
    const shown = operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW) && operations.getSingleViewRoomId();
    return { tables: detached.filter((table) => table !== roomId), isInMainWindow: !shown || shown !== roomId };
  }

  private resolveText(notice: JsonRecord): string {
    const { texts } = this.context;
    const message = toText(notice.message) ?? toText(toRecord(notice.data).message);
    const key = toText(notice.messageKey);
    if (key) return findNoticeText(notice, texts) ?? message ?? key;
    return message === null ? texts.t('GameRoom:notifications.serverMessage') : decodeNotice(message);
  }
}

/** Of an elimination: it may be the only word on the player's place, and come while he is elsewhere. */
function findEmphasis({ isEliminationMessage, messageKey, type }: JsonRecord): Partial<Notice> {
  const isOut =
    isEliminationMessage === true ||
    toText(type)?.toUpperCase() === 'TOURNAMENT_ELIMINATED' ||
    messageKey === 'tournament.eliminated';
  return isOut ? { urgency: 'important', persist: true, preventDuplicate: false } : {};
}

/** Such texts were escaped for a web page. Ampersands come last, so that nothing is decoded twice. */
function decodeNotice(text: string): string {
  return text
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&quot;', '"')
    .replaceAll('&amp;', '&')
    .replaceAll('\\n', '');
}
