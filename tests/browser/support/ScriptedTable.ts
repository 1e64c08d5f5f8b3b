import type { BrowserContext, Page } from 'playwright-core';
import type { GameplayEvent, GameplayEventKind } from '../../../src/protocol/gameplay';
import type { RoomPlayer, RoomServerState, TableAction } from '../../../src/protocol/room';
import type { JsonRecord } from '../../../src/protocol/values';
import type { ScriptedServer } from './ScriptedServer';
import { signIn } from './signIn';

const hand = { roomId: 'r1', gameId: 'g1', handId: 'h1' };
const inTheHand = { isPlayingCurrentGame: true, isActiveInCurrentGame: true };

/** The dealer: the player at the screen. */
export const north: RoomPlayer = {
  userId: 'u1',
  username: 'North',
  seatIndex: 0,
  balance: 200,
  currentBet: 0,
  cards: ['AS', 'KD'],
  ...inTheHand,
};
export const east: RoomPlayer = {
  userId: 'u2',
  username: 'East',
  seatIndex: 2,
  balance: 199,
  currentBet: 1,
  cards: null,
  ...inTheHand,
};
export const south: RoomPlayer = {
  userId: 'u3',
  username: 'South',
  seatIndex: 4,
  balance: 198,
  currentBet: 2,
  cards: null,
  ...inTheHand,
};

const stakes = {
  name: 'Oak',
  type: 'texas',
  currency: 'USD',
  currencyType: 'fiat',
  smallBlind: 1,
  bigBlind: 2,
  minBuyIn: 40,
  maxBuyIn: 200,
  maxPlayers: 6,
};

/** Blinds are posted, and North is to act. */
const beginning: RoomServerState = {
  ...stakes,
  turnTime: 15,
  stateName: 'preFlop',
  roundName: 'preFlop',
  players: [north, east, south],
  playerSeatIndex: 0,
  dealerId: 'u1',
  smallBlindId: 'u2',
  bigBlindId: 'u3',
  activePlayerId: 'u1',
  communityCards: [],
  currentBet: 2,
  pot: 3,
  visiblePot: 0,
  visibleSidePots: [],
};

/** A hold'em table at which a test deals. Whatever it says, its frames are numbered as a server numbers them. */
export class ScriptedTable {
  private readonly start: RoomServerState;
  private players: RoomPlayer[];
  private frames = 0;
  private events = 0;
  private handId = hand.handId;

  constructor(
    private readonly server: ScriptedServer,
    start: RoomServerState = {},
  ) {
    this.start = { ...beginning, currentTurnStartTime: new Date().toISOString(), ...start };
    this.players = this.start.players ?? [];
    for (const way of ['login', 'loginWithToken'] as const) server.answer(`authentication/${way}`, () => this.admit());
    server.answer('lobby/join', () => this.showLobby());
    server.answer('room/quickJoinStatus', () => {
      server.send('room', 'quickJoinSnapshot', { participations: [], complete: true });
    });
    server.answer('room/cashRecoveryStatus', ({ data }) => this.reportSettledMoney(String(data.queryId)));
    server.answer('room/join', () => {
      server.send('room', 'joinSuccessful', { ...this.head(), name: 'Oak', type: this.start.type, state: this.start });
    });
  }

  async signIn(context: BrowserContext): Promise<Page> {
    const page = context.pages()[0] ?? (await context.newPage());
    await signIn(page, this.server.url);
    return page;
  }

  /** Signs in, unless the player is there already, and opens the table, which has a window of its own. */
  async open(context: BrowserContext): Promise<Page> {
    return this.openFrom(await this.signIn(context));
  }

  /** From the start page of a player who is signed in. */
  async openFrom(page: Page): Promise<Page> {
    const [table] = await Promise.all([
      page.waitForEvent('popup'),
      page.getByRole('row', { name: 'Oak' }).getByRole('button').click(),
    ]);
    // A window that has just opened takes no click yet.
    await table.waitForFunction(() =>
      document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('[data-game-room-view-mode]'),
    );
    return table;
  }

  /** The same on a telephone, which has only one window. */
  async openOnTelephone(context: BrowserContext): Promise<Page> {
    const page = await this.signIn(context);
    await page.getByRole('button', { name: 'Open Oak' }).click();
    await page.locator('[data-game-room-view-mode]').waitFor();
    return page;
  }

  /** What is left out stays as it was. */
  snapshot(state: RoomServerState): void {
    this.players = state.players ?? this.players;
    this.server.send('room', 'stateUpdate', { ...this.head(), state: { ...state, players: this.players } });
  }

  /** As if the player had just got his seat. */
  leadToTable(): void {
    this.server.send('room', 'joinInClient', { ...this.head(), name: 'Oak', type: 'texas', roomState: this.start });
  }

  startHand(handId: string, state: RoomServerState): void {
    this.handId = handId;
    this.snapshot({ ...beginning, ...state });
  }

  event(kind: GameplayEventKind, details: JsonRecord = {}): void {
    this.events += 1;
    this.server.send('room', 'gameplayEvent', {
      ...hand,
      handId: this.handId,
      eventId: `e${this.events}`,
      sequence: this.events,
      serverTime: new Date().toISOString(),
      kind,
      ...details,
    } as GameplayEvent);
  }

  /** The event happens, but the client never hears of it. */
  loseEvent(): void {
    this.events += 1;
  }

  offerTurn(availableActions: TableAction[]): void {
    this.server.send('room', 'playerTurn', {
      ...hand,
      handId: this.handId,
      turnId: 't1',
      actionRequestId: 'a1',
      playerId: 'u1',
      availableActions,
    });
  }

  private head() {
    this.frames += 1;
    const numbers = { stateVersion: this.frames, seq: this.frames, lastAppliedGameplaySequence: this.events };
    return { ...hand, handId: this.handId, ...numbers, serverTime: new Date().toISOString() };
  }

  private admit(): void {
    this.server.send('authentication', 'loginSuccess', {
      authenticated: true,
      id: 'u1',
      username: 'North',
      balance: 1000,
      sessionToken: 'S1',
      tickets: [],
      pokerUserSettings: { clientVolume: 0, notificationFrequency: 1, language: 'en' },
    });
  }

  /** No money is on its way: the player may buy in. */
  private reportSettledMoney(queryId: string): void {
    this.server.send('room', 'cashRecoverySnapshot', {
      version: 1,
      serverBootId: 'b1',
      status: 'ok',
      records: [],
      complete: true,
      nextCursor: null,
      lookup: { outstanding: true },
      queryId,
    });
  }

  private showLobby(): void {
    const room = { ...stakes, roomId: 'r1', minPlayers: 2, playerSatCount: 3, isActive: true, players: [] };
    this.server.send('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms: [room], chatMessages: [] } });
  }
}
