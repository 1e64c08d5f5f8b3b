/*
 * Builds the table of readers that check a client's data before a handler sees it. Router finds a
 * reader by type and event, runs it on the raw data and takes undefined as a refusal. Shapes that
 * several events need are built once at the top and shared. Some readers go beyond checking: they
 * put in the capabilities that this server assumes, whatever the client sent.
 */
import { clientCapabilities, type ClientCapabilities } from '../../src/protocol/envelope';
import type { JoinableLobbyKind } from '../../src/protocol/lobby';
import type { ClientMessages } from '../../src/protocol/messages';
import { autoActionIntents } from '../../src/protocol/room';
import { LONGEST_PICTURE } from '../ground/limits';
import { id, listOf, name, number, oneOf, optional, record, text, type Reader } from '../ground/readers';

/**
 * Demands a reader of the matching message type for each event in ClientMessages, so an event
 * added to the protocol fails to compile until it has one here.
 */
type MessageReaders = {
  [T in keyof ClientMessages]: { [E in keyof ClientMessages[T]]: Reader<ClientMessages[T][E]> };
};

/**
 * For events whose data holds no field that a handler could use.
 */
const nothing = record<Record<string, never>>({});
const table = record<{ roomId: string }>({ roomId: name });
/**
 * Shared by the wishes about topping up and sitting out; their handlers pass the requestId on to
 * setWish beside the command.
 */
const wish = record<{ roomId: string; requestId: string }>({ roomId: name, requestId: name });
const conflict = record<{ conflictId: string }>({ conflictId: name });
const token = record<{ token: string }>({ token: name });
const tournament = record<{ gameId: string }>({ gameId: name });
/**
 * Unlike the shape above, both fields go through id, which the router's tests show refusing 129
 * characters or a blank.
 */
const tournamentRequest = record<{ gameId: string; requestId: string }>({ gameId: id, requestId: id });
/**
 * The list repeats the union by hand, and the compiler doesn't notice a gap: a kind added to
 * JoinableLobbyKind must be added here too.
 */
const lobbyKind = oneOf<JoinableLobbyKind>(['normal', 'tournament_rooms', 'tournament_rankings']);
const lobby = record<{ type: JoinableLobbyKind }>({ type: lobbyKind });

/** Every client says the same; what it says is no reason to turn it away. */
const capabilities: Reader<ClientCapabilities> = () => clientCapabilities;

/**
 * Plain fields and not yet a reader, so that setAutoAction can spread them and add its own, while
 * cancelAutoAction takes them as they are.
 */
const round = { roomId: name, gameId: name, handId: name, roundName: name };

/**
 * Has a length limit of its own, since Router lets a picture's frame exceed LONGEST_FRAME. A text
 * of exactly LONGEST_PICTURE characters still passes.
 */
const picture: Reader<string> = (value) =>
  typeof value === 'string' && value.length <= LONGEST_PICTURE ? value : undefined;

/** Everything that a client may say, and what it must look like. */
export const messageReaders: MessageReaders = {
  authentication: {
    login: record({ username: text, password: text }),
    loginWithToken: token,
    loginWithVlmToken: token,
    logout: record({ userId: text }),
    confirmLoginTakeover: conflict,
    cancelLoginTakeover: conflict,
  },
  app: {
    clientCapabilities: capabilities,
    getUserConnectedCount: nothing,
  },
  lobby: {
    join: lobby,
    leave: lobby,
    requestLobbyUpdate: lobby,
    chatMessage: text,
  },
  room: {
    // Written as a function because the handler's message holds more than the client has to send.
    join: (value) => {
      const target = record<{ roomId: string; requestId?: string }>({ roomId: name, requestId: optional(name) })(value);
      // An undefined target is passed on as it is; spreading it would give an object and hide the
      // refusal from Router. The capabilities come last and win over fields of the same name.
      return target && { ...target, ...clientCapabilities };
    },
    leave: record({ roomId: name, leaveIntentId: optional(id) }),
    requestState: table,
    requestSitOptions: record({ roomId: name, seatIndex: number }),
    sit: record({
      roomId: id,
      seatIndex: number,
      buyInAmount: number,
      postOrWaitChoice: optional(oneOf(['post', 'wait'])),
      requestId: optional(id),
    }),
    stand: table,
    sitBackIn: table,
    requestBalanceOptions: record({ roomId: name, userId: name }),
    balanceUpdate: record({ roomId: id, amount: number, requestId: optional(id), userId: optional(name) }),
    balanceUpdateStatus: record({ roomId: name, requestId: optional(id) }),
    topUpNextHand: wish,
    topUpAlways: wish,
    cancelTopUp: wish,
    sitOutNextHand: wish,
    cancelSitOutNextHand: wish,
    sitOutNextBb: wish,
    cancelSitOutNextBb: wish,
    playerTurnResponse: record({
      roomId: name,
      gameId: name,
      handId: name,
      turnId: name,
      actionRequestId: name,
      action: name,
      amount: number,
      userId: name,
    }),
    rejoinNextHand: record({ roomId: name, userId: name }),
    setAutoAction: record({ ...round, intent: oneOf(autoActionIntents), maxCallAmount: optional(number) }),
    cancelAutoAction: record(round),
    sendTableReaction: record({ roomId: name, targetUserId: name, reactionId: name }),
    playerShowCards: record({ roomId: name, cards: listOf(name) }),
    cashRecoveryStatus: record({
      queryId: name,
      requestId: optional(name),
      cashParticipationId: optional(name),
      cursor: optional(name),
    }),
    quickJoin: (value) => {
      const request = record<{ requestId: string; quickJoinGroupId: string; buyInAmount: number }>({
        requestId: id,
        quickJoinGroupId: id,
        buyInAmount: number,
      })(value);
      // Keeps a refusal undefined, as join does. Since multiPool is set after the client's fields,
      // the desk gets true for every request.
      return request && { ...request, multiPool: true, ...clientCapabilities };
    },
    quickJoinQuote: record({ queryId: name, quickJoinGroupId: name }),
    quickJoinStatus: record({
      allPools: optional(oneOf([true])),
      requestId: optional(id),
      quickJoinGroupId: optional(name),
    }),
    quickJoinCancel: record({ requestId: id, quickJoinGroupId: name }),
  },
  player: {
    updateUserSettings: record({
      clientVolume: optional(number),
      notificationFrequency: optional(number),
      language: optional(name),
    }),
    updateAvatar: record({ requestId: name, filename: text, mimeType: text, contentBase64: picture }),
    requestAvatarCatalog: nothing,
    selectPredefinedAvatar: record({ requestId: name, avatarId: name }),
  },
  tournament: {
    addPlayer: tournamentRequest,
    registerWithTicket: record({ gameId: id, ticketId: name, requestId: id }),
    rebuyAccept: tournamentRequest,
    addonAccept: tournamentRequest,
    removePlayer: tournament,
    rebuyDecline: tournament,
    addonDecline: tournament,
    addonGetOffer: tournament,
  },
};
