/**
 * A silent server locks nobody in. A link that hasn't opened after 15 seconds is given up, and the next one tried. A
 * sign-in that has no answer by then is repeated once over another link; if that fails, too, or if it was typed, the
 * player gets the form. A GraphQL request ends as a lost connection when nothing comes for 20 seconds, or sooner where
 * a click waits for a short answer; until then the player can leave whatever waits for it, and an answer that comes
 * after he has left opens nothing.
 */
import { clientCapabilities, PONG_FRAME, type MessageType, type ServerEnvelope } from '../../protocol/envelope';
import type { JoinableLobbyKind, LobbyKind } from '../../protocol/lobby';
import type { ClientEvent, ClientMessages } from '../../protocol/messages';
import { isRecord, toRecord, toText } from '../../protocol/values';
import type { Environment } from '../environment';
import { isLobbyKind, JOIN_REJECTED, LobbySubscription } from './LobbySubscription';
import { isAlreadyAuthenticatedFailure, isAuthenticationInProgressFailure } from './loginFailures';
import { ReconnectingSocket } from './ReconnectingSocket';
import { ServerSpelling } from './ServerSpelling';
import { SignInCredentials } from './SignInCredentials';
import { ANSWER_MS, SignInQuestion } from './SignInQuestion';

const MAX_PENDING_MESSAGES = 200;

/** Events that move or commit money, besides all those of quick join. */
const fundingEvents: readonly string[] = [
  'sit',
  'requestSit',
  'balanceUpdate',
  'topUpNextHand',
  'topUpAlways',
  'balanceUpdateStatus',
  'cashRecoveryStatus',
];

/** What a player does in a hand. */
const handEvents: readonly string[] = ['playerTurnResponse', 'setAutoAction', 'cancelAutoAction', 'rejoinNextHand'];

const signInEvents: readonly string[] = ['login', 'loginWithToken', 'loginWithVlmToken'];

export interface ConnectionCallbacks {
  /** Every message that is not the connection's own business. */
  message?: (type: unknown, event: unknown, data: unknown) => void;
  /** Every message of the client, when it goes out. */
  sent?: (type: MessageType, event: string, data: unknown) => void;
  /** A socket has opened; what was held back is still to be sent. */
  connected?: () => void;
  /** An outage has begun that will end by itself: with the next attempt, or with the network's return. */
  reconnecting?: () => void;
  /** Nobody waits for a link any more, until the next sign-in. */
  ended?: () => void;
  disconnected?: () => void;
  /** The server doesn't answer a sign-in, and the client won't ask again by itself. */
  signInUnanswered?: () => void;
  /** False: the page has slept, and the link may have died meanwhile. True: it lives, and nothing has been missed. */
  confirmed?: (isConfirmed: boolean) => void;
  /** Each heartbeat of a session that may move money. */
  maintenance?: () => void;
  error?: (error: unknown) => void;
}

/**
 * The page's one link to the poker server: it signs in, keeps the lobby subscription, and holds messages back
 * while the link is down. All but those that move money: they go out on a confirmed session or not at all.
 */
export class ServerConnection {
  readonly credentials: SignInCredentials;

  private readonly link: ReconnectingSocket;
  private readonly spelling = new ServerSpelling();

  private callbacks: ConnectionCallbacks = {};
  private disposed = false;
  private pendingMessages: ServerEnvelope[] = [];

  /** A sign-in has been sent or held back, and not yet answered. */
  private authenticationInFlight = false;
  private productTokenInFlight: string | null = null;
  private readonly signInQuestion: SignInQuestion;
  /** The server has confirmed the session on this very socket. */
  private authenticatedForFunding = false;

  private readonly lobbySubscription = new LobbySubscription();
  private lobbyJoinOptions: Record<string, unknown> = {};
  private lobbyTimer: unknown = null;

  constructor(
    private readonly url: string,
    private readonly environment: Environment,
  ) {
    this.credentials = new SignInCredentials(environment);
    this.link = new ReconnectingSocket(url, environment, {
      opened: () => this.handleOpen(),
      received: (frame) => this.handleFrame(frame),
      closed: () => this.handleClose(),
      failed: (error) => this.callbacks.error?.(error),
      reconnecting: () => this.callbacks.reconnecting?.(),
      beat: () => {
        if (this.authenticatedForFunding) this.callbacks.maintenance?.();
      },
      confirmed: (isConfirmed) => this.callbacks.confirmed?.(isConfirmed),
    });
    this.signInQuestion = new SignInQuestion(environment.timers, this.handleSilence);
  }

  /** Where the owners of the connection put their callbacks. */
  get on(): ConnectionCallbacks {
    return this.callbacks;
  }

  /** From now on there is a link. A player who has signed in before goes out with it. */
  setupWebSocket(): void {
    this.link.start();
  }

  /** Drops the socket from this side. */
  closeConnection(): void {
    this.link.close();
  }

  /** Ends the link until the next sign-in. */
  disconnect(): void {
    this.pendingMessages = [];
    this.link.end();
    this.callbacks.ended?.();
  }

  dispose(): void {
    if (this.disposed) return;
    this.disposed = true;
    this.callbacks = {};
    this.disconnect();
    this.link.dispose();
  }

  clearHeartbeat(): void {
    this.link.heartbeat.stop();
  }

  getSocketId(): string {
    return this.link.getId();
  }

  /** The server's address, as the name under which a browser keeps what it knows of an account's money. */
  getCashRecoveryScope(): string {
    try {
      const { origin, pathname } = new URL(this.url, this.environment.address.get());
      return origin + pathname;
    } catch {
      return '';
    }
  }

  // Signing in and out

  /** With the operator's token in the address, else with the stored session, unless the player declined. */
  signInAutomatically(): void {
    if (!this.credentials.canSignInAutomatically()) return;
    this.logIn('', '', this.credentials.getProductToken());
  }

  isSigningIn(): boolean {
    return this.authenticationInFlight;
  }

  logIn(username: string, password: string, productToken?: string | null): void {
    if (this.disposed) return;
    this.link.shouldReconnect = true;
    const message = this.chooseSignIn(username, password, productToken);
    if (!message || this.authenticationInFlight) return;

    this.authenticationInFlight = true;
    this.productTokenInFlight = productToken || null;
    const isOpen = this.link.isOpen();
    if (isOpen && !this.signInQuestion.asked) {
      this.write(message);
      return;
    }
    this.pendingMessages = [message];
    this.signInQuestion.drop();
    if (isOpen) this.link.renew();
    else this.link.open();
  }

  logOut(userId: string): void {
    if (this.disposed) return;
    this.send('authentication', 'logout', { userId });
    this.credentials.removeSessionToken();
    this.disconnect();
  }

  confirmLoginTakeover(conflictId: string): void {
    this.send('authentication', 'confirmLoginTakeover', { conflictId });
  }

  cancelLoginTakeover(conflictId: string): void {
    this.send('authentication', 'cancelLoginTakeover', { conflictId });
  }

  // Lobbies

  joinLobby(kind: JoinableLobbyKind = 'normal', options: Record<string, unknown> = {}): void {
    if (!this.link.isOpen()) return;
    this.lobbyJoinOptions = { ...options };
    if (this.lobbySubscription.request(kind)) this.sendLobbyJoin(kind);
  }

  leaveLobby(kind?: LobbyKind): void {
    const left = kind ?? this.lobbySubscription.desired ?? this.lobbySubscription.active;
    if (left && left !== 'tournament' && this.lobbySubscription.leave(left)) {
      this.send('lobby', 'leave', { type: left });
    }
  }

  isLobbySubscriptionReady(kind: LobbyKind): boolean {
    return this.lobbySubscription.ready(kind);
  }

  // Tables

  joinRoom(roomId: string, options: { requestId?: string } = {}): void {
    this.send('room', 'join', { roomId, ...options, ...clientCapabilities });
  }

  leaveRoom(roomId: string, options: { leaveIntentId?: string } = {}): void {
    const { leaveIntentId } = options;
    this.send('room', 'leave', leaveIntentId ? { roomId, leaveIntentId } : { roomId });
  }

  sitOnRoom(roomId: string, seatIndex: number, buyInAmount: number, requestId?: string): void {
    const seat = { roomId, seatIndex, buyInAmount };
    this.send('room', 'sit', requestId ? { ...seat, requestId } : seat);
  }

  standFromRoom(roomId: string): void {
    this.send('room', 'stand', { roomId });
  }

  requestRoomState(roomId: string): void {
    this.send('room', 'requestState', { roomId });
  }

  /** True when a message that moves money would be sent now. */
  canSendPoolFunding(): boolean {
    return this.authenticatedForFunding && this.link.isOpen();
  }

  /** Returns whether it was sent; it is never held back. */
  sendPoolBalanceUpdate(roomId: string, amount: number, requestId: string): boolean {
    if (!this.canSendPoolFunding()) return false;
    this.send('room', 'balanceUpdate', { roomId, amount, requestId });
    return true;
  }

  /** Returns whether it was sent; it is never held back. */
  sendPoolFundingPreference(roomId: string, event: 'topUpNextHand' | 'topUpAlways', requestId: string): boolean {
    if (!this.canSendPoolFunding()) return false;
    this.send('room', event, { roomId, requestId }, roomId);
    return true;
  }

  // Sending

  /** The one writer of messages. */
  send<T extends MessageType, E extends ClientEvent<T>>(
    type: T,
    event: E,
    data: ClientMessages[T][E],
    roomID?: string,
  ): void {
    this.write({ type, event, data, roomID });
  }

  private write(message: ServerEnvelope): void {
    if (this.disposed) return;
    if (isFundingEvent(message) && !this.canSendPoolFunding()) return;
    if (this.link.isOpen()) {
      if (message.type === 'authentication') this.signInQuestion.ask(message);
      this.callbacks.sent?.(message.type, message.event, message.data);
      this.link.send(JSON.stringify(this.spelling.restore(message)));
      if (handEvents.includes(message.event)) this.link.heartbeat.expectWord();
      return;
    }
    if (this.pendingMessages.length >= MAX_PENDING_MESSAGES) this.pendingMessages.shift();
    this.pendingMessages.push(message);
  }

  private chooseSignIn(
    username: string,
    password: string,
    productToken: string | null | undefined,
  ): ServerEnvelope | null {
    const type = 'authentication';
    if (productToken) return { type, event: 'loginWithVlmToken', data: { token: productToken } };
    const sessionToken = this.credentials.getSessionToken();
    if (sessionToken && !username) return { type, event: 'loginWithToken', data: { token: sessionToken } };
    if (username && password) return { type, event: 'login', data: { username, password } };
    return null;
  }

  private handleOpen(): void {
    this.callbacks.connected?.();
    const heldBack = this.pendingMessages;
    this.pendingMessages = [];
    for (const message of heldBack) this.write(message);
  }

  private handleClose(): void {
    const isPasswordLost = this.signInQuestion.asked?.event === 'login';
    this.signInQuestion.drop();
    this.authenticatedForFunding = false;
    this.lobbySubscription.reset();
    this.lobbyJoinOptions = {};
    // The lobby is joined anew after the next sign-in.
    this.pendingMessages = this.pendingMessages.filter(
      ({ type, event }) => !(type === 'lobby' && (event === 'join' || event === 'leave')),
    );
    this.authenticationInFlight = this.pendingMessages.some(
      ({ type, event }) => type === 'authentication' && signInEvents.includes(event),
    );
    this.callbacks.disconnected?.();
    if (isPasswordLost) this.callbacks.signInUnanswered?.();
  }

  /**
   * The server may have signed the player in on this link, and would not do it again there: the next question goes out on
   * another one. Only the player sends a password again. Until then a late answer is as good as any.
   */
  private readonly handleSilence = (silences: number): void => {
    if (silences === 1 && this.signInQuestion.asked?.event !== 'login') {
      this.link.renew();
      return;
    }
    this.authenticationInFlight = false;
    this.callbacks.signInUnanswered?.();
  };

  // Receiving

  private handleFrame(frame: unknown): void {
    if (frame === PONG_FRAME) {
      this.link.heartbeat.hearAnswer();
      return;
    }
    if (frame === '') {
      console.warn('Received empty message from server');
      return;
    }
    if (typeof frame !== 'string') {
      console.warn('Decoded message is not a string:', frame);
      return;
    }
    try {
      const message = toRecord(JSON.parse(frame));
      this.link.heartbeat.hear();
      this.spelling.unify(message);
      const { type, event, data } = message;
      if (type === 'authentication') this.observeAuthentication(event, data);
      if (type === 'lobby' && !this.observeLobbyResponse(event, data)) return;
      this.deliver(type, event, data);
    } catch (error) {
      // The parser quotes what it could not read, and that may be a session's key.
      const reason = error instanceof SyntaxError ? 'It is no JSON.' : error;
      console.error('Failed to process WebSocket message:', reason);
    }
  }

  private deliver(type: unknown, event: unknown, data: unknown): void {
    try {
      this.callbacks.message?.(type, event, data);
    } catch (error) {
      console.error(`Error in message handler for ${String(type)}/${String(event)}:`, error);
    }
  }

  private observeAuthentication(event: unknown, data: unknown): void {
    switch (event) {
      case 'loginSuccess':
        this.signInQuestion.settle();
        this.confirmSession();
        this.welcome(toText(toRecord(data).sessionToken));
        break;
      case 'loginFailed':
        if (isAuthenticationInProgressFailure(data)) break;
        if (isAlreadyAuthenticatedFailure(data)) this.confirmSession();
        else this.refuseSession();
        break;
      case 'notAuthenticated':
        this.refuseSession();
        break;
      case 'tokenExpired':
        this.endSession();
        break;
      case 'loginConflict':
        // One that is only repeated doesn't answer what the player has decided.
        if (toRecord(this.signInQuestion.asked?.data).conflictId !== toRecord(data).conflictId) {
          this.signInQuestion.settle();
        }
        break;
      case 'loginTakeoverCancelled':
        this.signInQuestion.settle();
        this.authenticationInFlight = false;
        break;
    }
  }

  private confirmSession(): void {
    this.authenticatedForFunding = true;
    this.authenticationInFlight = false;
    this.productTokenInFlight = null;
    // A refused sign-in on the same socket has stopped it.
    this.link.heartbeat.ensureRunning();
  }

  private welcome(sessionToken: string | null): void {
    this.credentials.clearAutoLoginSuppression();
    const token = sessionToken ?? this.credentials.getSessionToken();
    if (token) this.credentials.storeSessionToken(token);
    this.link.resetBackoff();
    this.send('app', 'clientCapabilities', { ...clientCapabilities });
    this.credentials.removeTokenFromAddress();
  }

  private refuseSession(): void {
    this.endSession();
    this.credentials.removeSessionToken();
  }

  private endSession(): void {
    this.signInQuestion.settle();
    if (this.productTokenInFlight) this.credentials.refuseProductToken(this.productTokenInFlight);
    this.authenticatedForFunding = false;
    this.authenticationInFlight = false;
    // The server streams its lists to a session, and the next one may begin on this very link.
    this.lobbySubscription.reset();
  }

  private sendLobbyJoin(kind: JoinableLobbyKind): void {
    const { timers } = this.environment;
    this.send('lobby', 'join', { ...this.lobbyJoinOptions, type: kind });
    timers.clearTimeout(this.lobbyTimer);
    this.lobbyTimer = timers.setTimeout(() => {
      if (this.lobbySubscription.giveUp()) this.advanceLobbySubscription();
    }, ANSWER_MS);
  }

  private advanceLobbySubscription(): void {
    const kind = this.lobbySubscription.next();
    if (kind) {
      this.sendLobbyJoin(kind);
      return;
    }
    const { desired, pending, active } = this.lobbySubscription;
    if (!desired && !pending && active) this.leaveLobby(active);
  }

  /** False for replies to a join that nobody waits for: they go no further. */
  private observeLobbyResponse(event: unknown, data: unknown): boolean {
    const reply = toRecord(data);
    if (event === 'error' && reply.messageKey === 'lobby.notAvailable') {
      const kind = toRecord(reply.params).type;
      return isLobbyKind(kind) && this.lobbySubscription.unavailable(kind);
    }

    // The home's lists are those of the cash lobby, with the player's tournaments.
    const kind = reply.type === 'home' ? 'normal' : reply.type || this.lobbySubscription.pending;
    if (!isLobbyKind(kind)) return event !== 'joinSuccessful' && event !== 'joinFailed';

    if (event === 'joinSuccessful') {
      const hasRooms = isRecord(reply.lobbyData) && Array.isArray(reply.lobbyData.rooms);
      if (!this.lobbySubscription.joined(kind, hasRooms)) return false;
      this.advanceLobbySubscription();
    }
    if (event === 'joinFailed') {
      if (!this.lobbySubscription.rejected(kind, reply.reason)) return false;
      const isStillInNormal = kind === 'normal' && this.lobbySubscription.active === 'normal';
      if (isStillInNormal && reply.reason === JOIN_REJECTED) {
        this.send('lobby', 'requestLobbyUpdate', { type: 'normal' });
      }
      this.advanceLobbySubscription();
    }
    if (event === 'lobbyUpdate' && Array.isArray(reply.rooms)) {
      this.lobbySubscription.snapshot(kind);
      this.advanceLobbySubscription();
    }
    return true;
  }
}

function isFundingEvent({ type, event }: ServerEnvelope): boolean {
  return type === 'room' && (event.startsWith('quickJoin') || fundingEvents.includes(event));
}
