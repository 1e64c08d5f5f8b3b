/*
 * Maps each message of a signed-in player to the desk, table or lobby that acts on it.
 * createHandlers puts the map together from smaller factories, whose handlers keep hold of the
 * room and have no state of their own. Many events about a table go through handleAtTable, which
 * finds the table and turns away players who lack its password. Joining, leaving, sitting down and
 * topping up look the table up themselves, because a missing table gets another answer there.
 */
import type { ClientMessages } from '../../src/protocol/messages';
import type { TablePreferenceCommand } from '../../src/protocol/room';
import type { PokerUserSettings } from '../../src/protocol/user';
import { answerRecoveryQuery } from '../accounts/recoveryAnswers';
import type { Session } from '../links/Session';
import type { SeatExit } from '../tables/SeatedPlayer';
import type { Table } from '../tables/Table';
import type { PracticeRoom, PlayableTable } from './PracticeRoom';
import { tableNotices, tellAtTable } from './tableNotices';

type Handler<Message> = (session: Session, message: Message) => void;
/**
 * Asks for a handler for each event of one type, taking the same message type that the event's
 * reader must deliver.
 */
type HandlersOf<T extends keyof ClientMessages> = { [E in keyof ClientMessages[T]]: Handler<ClientMessages[T][E]> };

/** What players can say once they are signed in. */
export type PlayerHandlers = { [T in Exclude<keyof ClientMessages, 'authentication'>]: HandlersOf<T> };

/**
 * Some desks are read from the room right here, so they must exist on it before this is called.
 * The parts of the room entry are spread together, and an event that none of them covers is a
 * compile error.
 */
export function createHandlers(room: PracticeRoom): PlayerHandlers {
  return {
    app: {
      // Does nothing, as the reader gives the same capabilities for every client. The entry must
      // still exist, or Router would answer that it doesn't know the event.
      clientCapabilities: () => {},
      getUserConnectedCount: (session) => session.tell('app', 'userConnectedCount', { count: room.countPlayers() }),
    },
    lobby: {
      join: (session, { type }) => room.lobby.join(session, type),
      leave: (session) => room.lobby.leave(session),
      requestLobbyUpdate: (session, { type }) => {
        room.lobby.update(session, type);
        if (type === 'normal') room.lobby.updateHome(session);
      },
      chatMessage: (session, text) => room.lobby.say(session, text),
    },
    player: createPlayerHandlers(room),
    room: {
      ...createTableHandlers(room),
      ...createCashHandlers(room),
      ...createWishHandlers(room),
      ...createPoolHandlers(room),
    },
    tournament: room.tournamentDesk.handlers,
  };
}

function createPlayerHandlers(room: PracticeRoom): HandlersOf<'player'> {
  return {
    updateUserSettings: (session, changes) => {
      // Refuses the changes as a whole: with a volume of 1.2, a valid language sent beside it
      // isn't saved either.
      if (!areSettings(changes)) {
        session.tell('player', 'userSettingsUpdateFailed', { error: 'These settings are out of range.' });
        return;
      }
      const account = room.book.get(session.userId);
      // The changes are spread last and win: a clientVolume of 0.5 replaces the stored one, and
      // settings that aren't named keep their value.
      const pokerUserSettings = { ...account.settings, ...changes };
      room.book.save({ ...account, settings: pokerUserSettings });
      const keysChanged = Object.keys(changes);
      session.tell('player', 'userSettingsUpdated', { success: true, pokerUserSettings, keysChanged });
    },
    updateAvatar: (session, picture) => room.avatarDesk.upload(session, picture),
    requestAvatarCatalog: (session) => room.avatarDesk.sendCatalog(session),
    selectPredefinedAvatar: (session, choice) => room.avatarDesk.choose(session, choice),
  };
}

/**
 * Missing values count as 0 and pass, so a change of language alone is accepted. Both ends belong
 * to the range: 0 and 1 pass, while 1.01 and NaN fail.
 */
function areSettings({ clientVolume = 0, notificationFrequency = 0 }: Partial<PokerUserSettings>): boolean {
  return [clientVolume, notificationFrequency].every((share) => share >= 0 && share <= 1);
}

const NO_SEAT = 'You no longer have a seat at this table.';

type TableEvent =
  | 'join'
  | 'leave'
  | 'stand'
  | 'requestState'
  | 'sitBackIn'
  | 'rejoinNextHand'
  | 'playerTurnResponse'
  | 'setAutoAction'
  | 'cancelAutoAction'
  | 'sendTableReaction'
  | 'playerShowCards';

function createTableHandlers(room: PracticeRoom): Pick<HandlersOf<'room'>, TableEvent> {
  // Binds the room, so that the handlers below say only what happens once the table is found and
  // open to the player.
  const at = <M extends { roomId: string }>(use: (entry: PlayableTable, session: Session, message: M) => void) =>
    handleAtTable(room, use);
  // Serves both sitBackIn and rejoinNextHand. A player who is already leaving counts as having no
  // seat. If table.comeBack returns false, nothing is said from here.
  const comeBack = at(({ table }, session, { roomId }) => {
    const player = table.findPlayer(session.userId);
    if (!player || player.leaving) session.tell('room', 'rejoinFailed', { roomId, message: NO_SEAT });
    else if (table.comeBack(player)) session.tell('room', 'rejoinSuccessful', { roomId });
  });
  const answerState = at(({ table }, session) => table.answerState(session));
  // Leaving and standing up differ only in the exit, which goes to the table or, if there is
  // nothing to do, back to the client as the action.
  const leave =
    (exit: SeatExit): Handler<{ roomId: string; leaveIntentId?: string }> =>
    (session, message) => {
      const { roomId, leaveIntentId } = message;
      const { userId } = session;
      const table = room.findTable(roomId)?.table;
      const player = table?.findPlayer(userId);
      // A leave may arrive after the player has sat down again. Its intent then belongs to the
      // earlier seat, and the present one must not be given up for it.
      const isOld = leaveIntentId && room.quickJoins.isAboutEarlierSeat(userId, leaveIntentId, player);
      // Who has a seat may not have asked for the table yet, after a break of the link.
      if (player) table?.feed.add(session);
      // A seated player is refused first while the tables are shut. After that, an old intent, a
      // missing table or a user who isn't a viewer gets a plain success, so a repeated leave ends
      // well for the client.
      if (player && room.areTablesShut) session.tell('room', 'leaveFailed', { roomId, reason: 'serverStarting' });
      else if (!isOld && table?.feed.getViewer(userId)) table.leave(userId, exit, leaveIntentId);
      else session.tell('room', 'leaveSuccessful', { roomId, action: exit, deferred: false, leaveIntentId });
    };
  return {
    join: (session, { roomId, requestId }) => {
      const table = room.findTable(roomId)?.table;
      // Stays undefined for a missing table too, which then falls through to the last branch.
      const lockedGameId = findLockedGame(room, session, table);
      // The order decides the answer: shut tables come before everything else. A locked tournament
      // table leads to the password question only with a requestId; without one the player hears
      // ROOM_NOT_FOUND, as for a missing table.
      if (room.areTablesShut) session.tell('room', 'joinFailed', { roomId, code: 'SERVER_STARTING' }, requestId);
      else if (lockedGameId && requestId) room.tournamentDesk.askForPassword(session, lockedGameId, requestId);
      else if (table && !lockedGameId) table.enter(session, { requestId });
      else refuseTable(session, roomId, requestId);
    },
    leave: leave('leaveRoom'),
    stand: leave('stand'),
    requestState: (session, message) => {
      const table = room.findTable(message.roomId)?.table;
      // Who asks has joined the table before, and hears the reason as the answer to joining it again.
      if (room.areTablesShut || findLockedGame(room, session, table)) return;
      // answerState goes through handleAtTable, which would only complain about a missing table;
      // the client gets joinFailed instead.
      if (table) answerState(session, message);
      else refuseTable(session, message.roomId);
    },
    sitBackIn: comeBack,
    rejoinNextHand: comeBack,
    playerTurnResponse: at(({ requests, table }, session, message) => {
      const result = requests.answerTurn(session.userId, message);
      // Only these two results bring a notice; after any other, nothing is said from here.
      if (result === 'notAllowed') tellAtTable(session, table.settings.roomId, 'actionNotPossible');
      if (result === 'tooLate') tellAtTable(session, table.settings.roomId, 'turnOver');
    }),
    setAutoAction: at(({ requests }, { userId }, message) => requests.setAutoAction(userId, message)),
    cancelAutoAction: at(({ requests }, { userId }, message) => requests.cancelAutoAction(userId, message)),
    sendTableReaction: at(({ requests }, { userId }, { targetUserId, reactionId }) =>
      requests.react(userId, targetUserId, reactionId),
    ),
    playerShowCards: at(({ requests, table }, session, { cards }) => {
      const isShown = requests.showCards(session.userId, cards);
      if (!isShown) tellAtTable(session, table.settings.roomId, 'nothingToShow');
    }),
  };
}

type CashEvent =
  | 'requestSitOptions'
  | 'sit'
  | 'requestBalanceOptions'
  | 'balanceUpdate'
  | 'balanceUpdateStatus'
  | 'cashRecoveryStatus';

function createCashHandlers(room: PracticeRoom): Pick<HandlersOf<'room'>, CashEvent> {
  const { cashDesk } = room;
  return {
    requestSitOptions: handleAtTable(room, ({ table }, session, { seatIndex }) =>
      cashDesk.offerSeat(session, table, seatIndex),
    ),
    // Goes past handleAtTable, so the desk is called even when there is no such table and has to
    // cope with undefined. The same holds for balanceUpdate below.
    sit: (session, message) => cashDesk.sit(session, room.findTable(message.roomId)?.table, message),
    requestBalanceOptions: handleAtTable(room, ({ table }, session) => cashDesk.offerTopUp(session, table)),
    balanceUpdate: (session, message) => cashDesk.topUp(session, room.findTable(message.roomId)?.table, message),
    balanceUpdateStatus: (session, message) => cashDesk.reportTopUp(session, message),
    cashRecoveryStatus: (session, query) => {
      const { userId } = session;
      const answer = answerRecoveryQuery(query, room.cash.listRecords(userId), room.bootId);
      session.tell('room', 'cashRecoverySnapshot', answer);
      // A request that the records don't know is given up at the cash desk and reported to the
      // quick-join desk, but only after the snapshot has been sent. A query without a requestId
      // names nothing to give up.
      if (answer.status !== 'unknown' || !query.requestId) return;
      cashDesk.giveUp(userId, query.requestId);
      room.quickJoins.desk.noteUnknownRequest(session, query.requestId);
    },
  };
}

function createWishHandlers(room: PracticeRoom): Pick<HandlersOf<'room'>, TablePreferenceCommand> {
  // The wishes differ only in the command, which tells setWish what is wanted; table lookup and
  // password check are the same for all of them.
  const wish = (command: TablePreferenceCommand) =>
    handleAtTable<{ roomId: string; requestId: string }>(room, ({ requests }, { userId }, { requestId }) =>
      requests.setWish(userId, command, requestId),
    );
  return {
    topUpNextHand: wish('topUpNextHand'),
    topUpAlways: wish('topUpAlways'),
    cancelTopUp: wish('cancelTopUp'),
    sitOutNextHand: wish('sitOutNextHand'),
    cancelSitOutNextHand: wish('cancelSitOutNextHand'),
    sitOutNextBb: wish('sitOutNextBb'),
    cancelSitOutNextBb: wish('cancelSitOutNextBb'),
  };
}

type PoolEvent = 'quickJoin' | 'quickJoinQuote' | 'quickJoinStatus' | 'quickJoinCancel';

/**
 * The desk is taken from the room once, when the handlers are built; one put in its place later
 * would not be used.
 */
function createPoolHandlers({ quickJoins: { desk } }: PracticeRoom): Pick<HandlersOf<'room'>, PoolEvent> {
  return {
    quickJoin: (session, request) => desk.join(session, request),
    quickJoinQuote: (session, question) => desk.quote(session, question),
    quickJoinStatus: (session, query) => desk.report(session, query),
    quickJoinCancel: (session, request) => desk.cancel(session, request),
  };
}

function handleAtTable<M extends { roomId: string }>(
  room: PracticeRoom,
  use: (entry: PlayableTable, session: Session, message: M) => void,
): Handler<M> {
  return (session, message) => {
    const entry = room.findTable(message.roomId);
    // The table is looked up anew for each message. A missing table and a locked one get the same
    // complaint, so the answer doesn't tell them apart.
    if (entry && !findLockedGame(room, session, entry.table)) use(entry, session, message);
    else session.complain(tableNotices.closed, 'table.closed');
  };
}

/** The tournament whose password the player lacks, when its table is meant. */
function findLockedGame(
  { tournaments }: PracticeRoom,
  { userId }: Session,
  table: Table | undefined,
): string | undefined {
  // Without a table or a tournament there is no gameId, and the result is undefined, which callers
  // take as not locked.
  const gameId = table?.settings.tournament?.gameId;
  return gameId && !tournaments.isOpenTo(userId, gameId) ? gameId : undefined;
}

/**
 * The requestId goes back with the refusal, so that the client can match it to its join; a refused
 * requestState has none.
 */
function refuseTable(session: Session, roomId: string, requestId?: string): void {
  const refusal = { roomId, code: 'ROOM_NOT_FOUND', reason: 'room_not_available' };
  session.tell('room', 'joinFailed', refusal, requestId);
}
