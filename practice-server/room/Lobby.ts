/*
 * Remembers which session looks at which list, sends the lists, and passes chat on to everybody
 * who is looking. Changes are not sent as they happen: the first one starts a timer, later ones
 * join it, and the lists are built when it fires, so they show the latest state. Tables and
 * tournaments have separate timers. Recent chat is kept in memory and goes out together with the
 * list of tables.
 */
import type { ChatMessage, JoinableLobbyKind, LobbyRoom } from '../../src/protocol/lobby';
import type { LobbyData } from '../../src/protocol/messages';
import { Brake } from '../ground/Brake';
import type { Clock } from '../ground/clock';
import { CHAT_MESSAGES, LONGEST_CHAT_MESSAGE } from '../ground/limits';
import type { Session } from '../links/Session';
import type { Table } from '../tables/Table';
import { describeRoom } from './describeRoom';
import type { TournamentLists } from './tournaments/TournamentLists';

const UPDATE_PAUSE_MS = 1_000;
const TOURNAMENT_PAUSE_MS = 3_000;
const CHAT_MESSAGES_KEPT = 50;

export interface LobbyPorts {
  readonly clock: Clock;
  readonly tournaments: TournamentLists;
  /** What there is to say about a table that belongs to a pool. */
  describePlace(table: Table): Partial<LobbyRoom>;
}

/** The lists of tables and tournaments, for everybody who looks at them, and the talk beside them. */
export class Lobby {
  /**
   * One kind of list for each session: joining again replaces the earlier choice.
   */
  private readonly members = new Map<Session, JoinableLobbyKind>();
  private readonly chatBrake: Brake;
  private chat: ChatMessage[] = [];
  private timer: unknown = null;
  private tournamentTimer: unknown = null;
  /**
   * The version at the last tournament update; as long as it stays the same, viewers of the tables
   * are left alone.
   */
  private homeVersion = '';

  constructor(
    private readonly tables: readonly Table[],
    private readonly ports: LobbyPorts,
  ) {
    this.chatBrake = new Brake(ports.clock, CHAT_MESSAGES);
  }

  join(session: Session, type: JoinableLobbyKind): void {
    this.members.set(session, type);
    session.tell('lobby', 'joinSuccessful', { type, lobbyData: this.describe(session, type) });
    if (type === 'normal') this.updateHome(session);
  }

  leave(session: Session): void {
    this.members.delete(session);
  }

  update(session: Session, type: JoinableLobbyKind): void {
    session.tell('lobby', 'lobbyUpdate', { type, ...this.describe(session, type) });
  }

  /** The tables once more, with the player's tournaments. */
  updateHome(session: Session): void {
    const tournaments = this.ports.tournaments.listForHome(session.userId);
    // The type comes last, so that nothing from the spread lists can replace 'home'.
    session.tell('lobby', 'lobbyUpdate', { ...this.describe(session, 'normal'), ...tournaments, type: 'home' });
  }

  /** Seats change all the time: everybody hears of it once a second at most. */
  noteChange(): void {
    if (this.members.size === 0) return;
    // Changes at 0, 300 and 900 ms lead to a single update at 1,000 ms, because a timer that is
    // already set is kept.
    this.timer ??= this.ports.clock.setTimeout(() => {
      // Cleared before the sending, so that a change noted from then on sets a new timer.
      this.timer = null;
      for (const [session, type] of this.members) if (type === 'normal') this.update(session, type);
    }, UPDATE_PAUSE_MS);
  }

  /** Something in a tournament is different, as after every hand. */
  noteTournaments(): void {
    if (this.members.size === 0) return;
    this.tournamentTimer ??= this.ports.clock.setTimeout(() => {
      this.tournamentTimer = null;
      const { homeVersion } = this.ports.tournaments;
      // Compared and stored once before the loop, so that all viewers of the tables are treated
      // alike.
      const isHomeChanged = homeVersion !== this.homeVersion;
      this.homeVersion = homeVersion;
      for (const [session, type] of this.members) {
        if (type !== 'normal') this.update(session, type);
        else if (isHomeChanged) this.updateHome(session);
      }
    }, TOURNAMENT_PAUSE_MS);
  }

  say(session: Session, text: string): void {
    const message = text.trim().slice(0, LONGEST_CHAT_MESSAGE);
    // Blank messages end here, before the brake, and do not use up the sender's allowance.
    if (!message) return;
    if (!this.chatBrake.allows(session.userId)) {
      session.complain('Slowly: give the others time to read.');
      return;
    }
    const line = { message, user: session.player.username };
    // With the 51st line the oldest one drops out.
    this.chat = [...this.chat, line].slice(-CHAT_MESSAGES_KEPT);
    for (const member of this.members.keys()) member.tell('lobby', 'chatMessage', line);
  }

  /**
   * Without this, a waiting timer could still send lists after the lobby has closed.
   */
  close(): void {
    this.ports.clock.clearTimeout(this.timer);
    this.ports.clock.clearTimeout(this.tournamentTimer);
  }

  private describe({ userId }: Session, type: JoinableLobbyKind): LobbyData {
    const { describePlace, tournaments } = this.ports;
    if (type === 'tournament_rankings') return { tournaments: tournaments.listRankings(userId) };
    if (type === 'tournament_rooms') return { rooms: tournaments.listRooms(userId) };
    // What describePlace says wins over the general description wherever both name the same field.
    const rooms = this.tables.map((table) => ({ ...describeRoom(table), ...describePlace(table) }));
    return { rooms, chatMessages: this.chat };
  }
}
