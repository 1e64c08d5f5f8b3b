/*
 * Routes server messages to the controller by two lookups: the type selects a group of events, and
 * the event name selects the function in it. The groups are built once, when the handler is
 * constructed, and most entries pass the data on unchanged to an operation. Entries that need more
 * steps go through reply objects for sessions, tables and tournaments. Data stays unknown up to
 * the called function, which has to read it carefully. Messages without a usable type or event are
 * logged with their secrets masked.
 */
import type { MessageType } from '../../protocol/envelope';
import type { ServerEvent } from '../../protocol/messages';
import { toList, toRecord, toText, type JsonRecord } from '../../protocol/values';
import { spellEvent } from '../connection/ServerSpelling';
import type { ControllerContext } from './ControllerContext';
import { SessionReplies } from './SessionReplies';
import { TableReplies } from './TableReplies';
import { TournamentReplies } from './TournamentReplies';

type EventHandlers = ReadonlyMap<string, (data: unknown) => void>;

/** Turns each message of the server into one call of the controller. Events that are not declared are dropped. */
export class ServerHandler {
  /**
   * Maps and not plain objects, because the names come from outside: "toString" finds nothing
   * here, whereas an object would return an inherited method.
   */
  private readonly handlers: ReadonlyMap<string, EventHandlers>;

  constructor(context: ControllerContext) {
    // Typed as a full record, so a message type added to the protocol without its group fails to
    // compile.
    const handlers: Record<MessageType, EventHandlers> = {
      authentication: authenticationEvents(context),
      app: appEvents(context),
      player: playerEvents(context),
      lobby: lobbyEvents(context),
      room: roomEvents(context),
      tournament: tournamentEvents(context),
    };
    this.handlers = new Map(Object.entries(handlers));
  }

  /**
   * An arrow field, so it can be taken off the instance and passed around, as the tests do.
   */
  readonly handleMessage = (type: unknown, event: unknown, data: unknown): void => {
    const messageType = toText(type);
    // The link has done so for its own messages. Here it may also be as a server has written it.
    const eventName = toText(spellEvent(event));
    // Empty text is refused like a missing value, so an empty type is logged as invalid and not as
    // unknown.
    if (!messageType || !eventName) {
      console.error('Invalid message received:', hideSecrets({ type, event, data }));
      return;
    }
    const events = this.handlers.get(messageType);
    // A known type with an undeclared event ends here without a log entry; only an unknown type is
    // reported, and then not for gameResults.
    if (events) events.get(eventName)?.(data);
    else if (eventName !== 'gameResults') console.error('Unknown message type:', messageType);
  };
}

/** For the log. Such a message may be the answer to a sign-in, which brings the key to the session. */
function hideSecrets(message: JsonRecord): unknown {
  // Matches part of a name in any case, so sessionToken is hidden as well as token. The whole
  // value is replaced, even if it is an object.
  const hide = (name: string, value: unknown): unknown => (/token|password/i.test(name) ? '(hidden)' : value);
  // The replacer visits every depth, so nested keys are masked too. Parsing the text again yields
  // a separate copy, which leaves the message itself unchanged; fields that are undefined drop
  // out.
  return JSON.parse(JSON.stringify(message, hide));
}

/** The compiler names every declared event that is missing. */
function listen<Type extends MessageType>(events: Record<ServerEvent<Type>, (data: unknown) => void>): EventHandlers {
  return new Map(Object.entries(events));
}

function authenticationEvents(context: ControllerContext): EventHandlers {
  const { operations } = context;
  const session = new SessionReplies(context);
  return listen<'authentication'>({
    loginSuccess: (data) => session.handleLoginSuccess(data),
    loginFailed: (data) => session.handleLoginFailed(data),
    // An expired token and a missing sign-in are treated as a failed login with no data, so no
    // reason or code reaches the session.
    tokenExpired: () => session.handleLoginFailed(),
    notAuthenticated: () => session.handleLoginFailed(),
    forceLogout: () => session.handleForceLogout(),
    loginConflict: (data) => operations.handleLoginConflict(data),
    loginTakeoverCancelled: (data) => operations.handleLoginTakeoverCancelled(data),
  });
}

function appEvents({ operations }: ControllerContext): EventHandlers {
  return listen<'app'>({
    // A count that is missing or not a number becomes NaN, and || turns that into 0.
    userConnectedCount: (data) => operations.setUserConnectedCount(Number(toRecord(data).count) || 0),
    message: (data) => operations.handleServerMessage(data),
    serverMessage: (data) => operations.handleServerMessage(data),
  });
}

function playerEvents({ operations }: ControllerContext): EventHandlers {
  return listen<'player'>({
    avatarCatalog: (data) => operations.handleAvatarCatalog(data),
    avatarCatalogFailed: (data) => operations.handleAvatarCatalogFailed(data),
    avatarUpdate: (data) => operations.handleAvatarUpdate(data),
    avatarUpdateFailed: (data) => operations.handleAvatarUpdateFailed(data),
    walletBalanceUpdate: (data) => operations.updateWalletBalance(data),
    // The list is taken out of its wrapper here, so the operation gets the tickets alone. Data of
    // null is tolerated.
    ticketsUpdate: (data) => operations.updateUserTickets(toList(toRecord(data).tickets)),
    updatePlayerConnectionStatus: (data) => operations.updatePlayerConnectionStatus(data),
    userSettingsUpdated: (data) => operations.handleUserSettingsUpdated(data),
    userSettingsUpdateFailed: (data) => operations.handleUserSettingsUpdateFailed(data),
  });
}

function lobbyEvents({ operations }: ControllerContext): EventHandlers {
  return listen<'lobby'>({
    lobbyUpdate: (data) => operations.updateLobbyState(data),
    joinSuccessful: (data) => {
      const { type, lobbyData } = toRecord(data);
      // The type sits beside the lobby data, so it is merged in, and last, to win over a type
      // inside the data. Without a type none is added, which avoids overwriting with undefined.
      if (type !== 'tournament') operations.updateLobbyState({ ...toRecord(lobbyData), ...(type ? { type } : {}) });
    },
    chatMessage: (data) => {
      const { message, user } = toRecord(data);
      // Both parts must be text; otherwise the line is dropped and not shown half empty.
      if (typeof message === 'string' && typeof user === 'string') operations.addChatMessage(message, user);
    },
    chatHistory: (data) => operations.setChatHistory(data),
    // The subscription to the lists has dealt with these.
    joinFailed: () => {},
    error: () => {},
  });
}

function roomEvents(context: ControllerContext): EventHandlers {
  const { operations } = context;
  const table = new TableReplies(context);
  // The tournament group makes its own instance too, so nothing kept in a field of one would be
  // seen by the other.
  const tournament = new TournamentReplies(context);
  return listen<'room'>({
    joinSuccessful: (data) => {
      // The access flow hears of the join first. Its answer is ignored, since the table has to be
      // opened either way.
      tournament.observe('joinSuccessful', data);
      operations.handleRoomJoinSuccessful(data);
    },
    joinInClient: (data) => table.handleJoinInClient(data),
    joinFailed: (data) => table.handleRoomJoinFailed(data),
    // Only the access flow is told; void discards its answer, as handlers return nothing.
    rejoinSuccessful: (data) => void tournament.observe('rejoinSuccessful', data),
    rejoinFailed: (data) => {
      // A true answer means that the access flow has already spoken to the player, so the ordinary
      // failure handling is left out.
      if (!tournament.observe('rejoinFailed', data)) operations.handleRejoinFailed(data);
    },
    leaveSuccessful: (data) => table.handleRoomLeaveSuccessful(data),
    leaveFailed: (data) => table.handleRoomLeaveFailed(data),

    stateUpdate: (data) => operations.handleRoomStateUpdate(data),
    gameplayEvent: (data) => operations.handleGameplayEvent(data),
    gameStarting: (data) => table.handleGameStarting(data),
    playerTurn: (data) => operations.handlePlayerTurnRequest(data),
    autoActionUpdated: (data) => operations.handleAutoActionUpdated(data),
    autoActionCancelled: (data) => operations.handleAutoActionCancelled(data),
    autoActionRejected: (data) => operations.handleAutoActionRejected(data),
    showCardsOption: (data) => operations.handleShowCardsOption(data),
    tableReaction: (data) => operations.handleTableReaction(data),
    tableReactionRejected: (data) => operations.handleTableReactionRejected(data),
    tablePreferenceResult: (data) => operations.handleTablePreferenceResult(data),
    activityMessage: (data) => operations.addRoomActivityMessage(data),

    sitOptionsResponse: (data) => table.handleSitOptionsResponse(data),
    postOrWaitOptions: (data) => operations.handlePostOrWaitOptions(data),
    sitSuccessful: (data) => operations.handleSitOnRoomSuccessful(data),
    // A seat for the next round is handled just like one taken at once.
    sitSuccessNextRound: (data) => operations.handleSitOnRoomSuccessful(data),
    sitFailed: (data) => table.handleSitFailed(data),
    sitFailedNoMoney: (data) => table.handleSitFailedNoMoney(data),
    balanceWarning: (data) => operations.handleBalanceWarning(data),
    balanceOptionsResponse: (data) => table.handleBalanceOptionsResponse(data),
    balanceUpdateFailed: (data) => operations.handleBalanceUpdateFailed(data),

    // A rejected balanceUpdateFailed with a request id also ends in this operation, so a reload
    // can be settled by either message.
    balanceUpdateResult: (data) => operations.handleCashReloadResult(data),
    cashRecoverySnapshot: (data) => operations.handleCashRecoverySnapshot(data),
    quickJoinQuoteResult: (data) => operations.handleQuickJoinQuoteResult(data),
    quickJoinUpdate: (data) => operations.handleQuickJoinUpdate(data),
    quickJoinSnapshot: (data) => operations.handleQuickJoinSnapshot(data),

    setGameId: (data) => operations.setGameId(data),
    tournamentEliminationStatus: (data) => operations.handleTournamentEliminationStatus(data),
  });
}

function tournamentEvents(context: ControllerContext): EventHandlers {
  const { operations } = context;
  const replies = new TournamentReplies(context);
  // Shared by two events. The player's removal is noted before the schedule is requested again.
  const noteUnregistered = (data: unknown): void => {
    operations.handleTournamentPlayerUnregistered(data);
    operations.refreshTournamentSchedule();
  };
  return listen<'tournament'>({
    accessRequired: (data) => operations.handleTournamentAccessRequired(data),

    addPlayerResult: (data) => replies.handleRegistrationResult('addPlayerResult', data),
    registerWithTicketResult: (data) => replies.handleRegistrationResult('registerWithTicketResult', data),
    addPlayerSuccess: (data) => {
      // Refreshes only if the access flow has not taken over the feedback.
      if (!replies.observe('addPlayerSuccess', data)) replies.refresh();
    },
    // This event concerns the player himself, so his own id is filled in. It is spread last to
    // override any id in the data, and read when the message arrives because the user may have
    // changed since construction.
    removePlayerSuccess: (data) => noteUnregistered({ ...toRecord(data), userId: context.model.getState().user.id }),
    playerUnregistered: noteUnregistered,

    openTableResult: (data) => void replies.observe('openTableResult', data),
    rebuyResult: (data) => replies.handleRebuyResult(data),
    rebuyOffer: (data) => operations.attachRebuyOfferToTournamentRoom(data),
    addonOffer: (data) => operations.attachAddonOfferToTournamentRoom(data),
    addonResult: (data) => replies.handleAddonResult(data),
    error: (data) => replies.handleError(data),

    tournamentStarted: (data) => {
      // The notice goes out first, then the lists are refreshed; the end of a tournament follows
      // the same order.
      operations.notifyTournamentStarted(data);
      replies.refresh();
    },
    tournamentEnded: (data) => {
      operations.notifyTournamentEnded(data);
      replies.refresh();
    },
    // Changed settings need only the lobby's data again, so the schedule is not refreshed here.
    configUpdated: () => operations.requestLobbyUpdate(),
  });
}
