/*
 * Shows the tables to the sessions that have joined and passes chat lines among them. A session
 * joins with the kind of list it wants and gets that list at once. Later changes are gathered by
 * noteChange, which sends a fresh list after a pause, while chat goes out immediately. The table
 * objects are read anew for each list, so nothing about seats is stored here.
 */
import type { ChatMessage, JoinableLobbyKind, LobbyRoom } from '../../src/protocol/lobby';
import type { LobbyData } from '../../src/protocol/messages';
import type { Clock } from '../clock';
import { toDollars } from '../money';
import type { Table } from '../tables/Table';
import { CURRENCY, MIN_PLAYERS } from '../tables/TableSettings';
import { getStakeLevel } from '../tables/tableState';
import type { Session } from './Session';

const UPDATE_PAUSE_MS = 1_000;
const CHAT_MESSAGES_KEPT = 50;
const LONGEST_CHAT_MESSAGE = 300;

/** The list of tables, for everybody who looks at it, and the talk beside it. */
export class Lobby {
  private readonly tables: readonly Table[];
  private readonly clock: Clock;
  private readonly describePlace: (table: Table) => Partial<LobbyRoom>;
  private readonly members = new Map<Session, JoinableLobbyKind>();
  private chat: ChatMessage[] = [];
  private timer: unknown = null;

  /** `describePlace`: what there is to say about a table that belongs to a pool. */
  constructor(tables: readonly Table[], clock: Clock, describePlace: (table: Table) => Partial<LobbyRoom>) {
    this.tables = tables;
    this.clock = clock;
    this.describePlace = describePlace;
  }

  join(session: Session, type: JoinableLobbyKind): void {
    // Joining again with another kind replaces the first, so a session has one entry and gets a
    // chat line once.
    this.members.set(session, type);
    // Here the list is nested under lobbyData; in update its fields stand beside type.
    session.tell('lobby', 'joinSuccessful', { type, lobbyData: this.describe(type) });
  }

  leave(session: Session): void {
    this.members.delete(session);
  }

  update(session: Session, type: JoinableLobbyKind): void {
    session.tell('lobby', 'lobbyUpdate', { type, ...this.describe(type) });
  }

  /** Seats change all the time: everybody hears of it once a second at most. */
  noteChange(): void {
    if (this.members.size === 0) return;
    // A running timer is left alone, not restarted, so steady changes can't put the update off:
    // those at 0, 200 and 900 ms all go out at 1,000.
    this.timer ??= this.clock.setTimeout(() => {
      this.timer = null;
      // The tournament lists are always empty and have nothing to update, but their members still
      // get the chat.
      for (const [session, type] of this.members) if (type === 'normal') this.update(session, type);
    }, UPDATE_PAUSE_MS);
  }

  say(session: Session, text: string): void {
    const message = text.trim().slice(0, LONGEST_CHAT_MESSAGE);
    // Text of nothing but spaces is dropped without an answer.
    if (!message) return;
    const line = { message, user: session.player.username };
    // Makes a new array instead of adding to the old one, so a list already handed out by describe
    // doesn't change. The 51st line pushes out the first.
    this.chat = [...this.chat, line].slice(-CHAT_MESSAGES_KEPT);
    for (const member of this.members.keys()) member.tell('lobby', 'chatMessage', line);
  }

  close(): void {
    // Without this, an update still waiting would go out after the lobby has closed.
    this.clock.clearTimeout(this.timer);
  }

  /** There are no tournaments here, and the lists say so by being empty. */
  private describe(type: JoinableLobbyKind): LobbyData {
    if (type === 'tournament_rankings') return { tournaments: [] };
    if (type === 'tournament_rooms') return { rooms: [], tournaments: [] };
    // describePlace comes last, so what it says replaces a field of the same name from
    // describeRoom.
    return { rooms: this.tables.map((table) => ({ ...describeRoom(table), ...this.describePlace(table) })), chatMessages: this.chat };
  }
}

function describeRoom({ settings, players }: Table): LobbyRoom {
  const { roomId, name, game, seats } = settings;
  return {
    roomId,
    name,
    type: game,
    gameType: game,
    currency: CURRENCY,
    currencyType: 'fiat',
    currencyPrecision: 2,
    exchangeCurrencyValue: 1,
    smallBlind: toDollars(settings.smallBlind),
    bigBlind: toDollars(settings.bigBlind),
    ante: toDollars(settings.ante),
    minBuyIn: toDollars(settings.minBuyIn),
    maxBuyIn: toDollars(settings.maxBuyIn),
    minPlayers: MIN_PLAYERS,
    maxPlayers: seats,
    playerSatCount: players.length,
    players: players.map(({ userId, username, avatarUrl, seat, isSitOut }) => ({
      userId,
      username,
      avatarUrl,
      seatIndex: seat,
      isSitOut,
    })),
    isActive: true,
    isTableClosed: false,
    stakeLevel: getStakeLevel(settings),
    isTournamentTable: false,
  };
}
