import { randomUUID } from 'node:crypto';
import { QueryClient } from '@tanstack/react-query';
import { createCashDesk } from '../../src/cash/createCashDesk';
import { SocketState } from '../../src/core/environment';
import { isOnline } from '../../src/core/model/AppState';
import { createTestHandler, type TestHandler } from '../../src/core/testing/createTestHandler';
import type { FakeSocket } from '../../src/core/testing/FakeSocket';
import type { FakeTimers } from '../../src/core/testing/FakeTimers';
import { TestEnvironment } from '../../src/core/testing/testEnvironment';
import { createTournamentDesk } from '../../src/tournaments/createTournamentDesk';
import type { Random } from '../poker/random';
import type { OpenLink, PracticeRoom } from '../room/PracticeRoom';

/** Where the page plays. Another server may take the place of one that broke down. */
export interface Venue {
  readonly clock: FakeTimers;
  readonly room: PracticeRoom;
}

type PageStorages = Pick<TestEnvironment, 'localStorage' | 'sessionStorage'>;

/** One socket of a page, with the server's end of it and what is on its way to the page. */
interface Line {
  readonly socket: FakeSocket;
  readonly server: OpenLink;
  readonly toClient: string[];
  /** How many of the page's frames have been passed on. */
  passedOn: number;
  /** Nothing arrives any more, and neither side knows it yet. */
  isDead: boolean;
  isClosedByServer: boolean;
}

const STEP_MS = 50;
const PROBE_MS = 1_000;
const HOUR_MS = 3_600_000;

/** The client's own controller in a page whose links break, and which can be loaded anew. */
export class ShakyPage {
  readonly client: TestHandler;
  private line: Line | null = null;
  /** What the server's clock shows when the page's timers stand at zero. */
  private readonly start: number;
  private presentSince = 0;

  constructor(
    private readonly venue: Venue,
    storages: PageStorages = new TestEnvironment(),
  ) {
    const { localStorage, sessionStorage } = storages;
    const environment = Object.assign(new TestEnvironment(), { localStorage, sessionStorage });
    this.start = venue.clock.now() - environment.timers.now();
    this.client = createTestHandler(
      {
        createCash: (context) => createCashDesk({ ...context, createUuid: randomUUID }),
        createTournaments: (context) => createTournamentDesk({ ...context, createUuid: randomUUID }, new QueryClient()),
      },
      environment,
    );
    const { connection } = this.client;
    connection.on.connected = () => connection.signInAutomatically();
    connection.setupWebSocket();
  }

  /** For how long the player has been here without a break, signed in and within hearing. */
  get presentMs(): number {
    return this.venue.clock.now() - this.presentSince;
  }

  /** It shows the form, and nobody is signing in. */
  get asksForPassword(): boolean {
    const { connection, environment, model } = this.client;
    const isOpen = environment.socket.readyState === SocketState.OPEN;
    return isOpen && !isOnline(model.getState()) && !connection.isSigningIn();
  }

  /** Both sides hear of it at once. */
  cutLink(): void {
    this.line?.socket.drop();
  }

  /** Both sides go on talking to nobody, until they notice. */
  silenceLink(): void {
    if (this.line) this.line.isDead = true;
  }

  /** The computer's own clock jumps, to somewhere within an hour of the right time. */
  upsetClock(random: Random): void {
    this.client.environment.ownClockStart = this.start + (random() * 2 - 1) * HOUR_MS;
  }

  reload(): ShakyPage {
    this.endLine();
    return new ShakyPage(this.venue, this.client.environment);
  }

  /** A second window, which remembers what this one does. */
  duplicate(): ShakyPage {
    const { localStorage, sessionStorage } = this.client.environment;
    return new ShakyPage(this.venue, { localStorage, sessionStorage: sessionStorage.copy() });
  }

  /** The browser lets a page sleep that nobody looks at. */
  wake(): void {
    const { timers } = this.client.environment;
    timers.freeze(this.venue.clock.now() - this.start - timers.now());
    this.presentSince = this.venue.clock.now();
  }

  /** For a page that is alone with its server. */
  async pass(durationMs: number): Promise<void> {
    for (let time = 0; time < durationMs; time += STEP_MS) {
      this.venue.clock.advance(STEP_MS);
      this.client.environment.timers.advance(STEP_MS);
      while (this.exchange()) await Promise.resolve();
    }
  }

  /** Passes on what is on its way. False when there was nothing. */
  exchange(): boolean {
    const { socket } = this.client.environment;
    if (!this.isPresent()) this.presentSince = this.venue.clock.now();
    if (this.line && this.line.socket.readyState === SocketState.CLOSED) this.endLine();
    if (socket.readyState === SocketState.CONNECTING) {
      this.endLine();
      this.line = this.connect(socket);
      socket.open();
      return true;
    }
    return this.line !== null && passOn(this.line);
  }

  private isPresent(): boolean {
    const { connected, user } = this.client.model.getState();
    return connected && user.authenticated && this.line?.isDead === false;
  }

  private connect(socket: FakeSocket): Line {
    const toClient: string[] = [];
    const isAlive = (): boolean => !line.isDead && socket.readyState === SocketState.OPEN;
    const server = this.venue.room.connect({
      send: (text) => void toClient.push(text),
      close: () => {
        line.isClosedByServer = true;
      },
      probe: (answer) => void this.venue.clock.setTimeout(() => answer(isAlive()), PROBE_MS),
      serverAddress: 'http://localhost/',
      ipAddress: '127.0.0.1',
      userAgent: 'test',
    });
    const line: Line = { socket, server, toClient, passedOn: 0, isDead: false, isClosedByServer: false };
    return line;
  }

  /** What was sent before the end still arrives. */
  private endLine(): void {
    const { line } = this;
    this.line = null;
    if (!line || line.isDead) return;
    passOn({ ...line, toClient: [] });
    line.server.closed();
  }
}

function passOn(line: Line): boolean {
  const { socket, server, toClient } = line;
  const toServer = socket.frames.slice(line.passedOn);
  line.passedOn += toServer.length;
  const answers = toClient.splice(0);
  if (line.isDead) return false;
  for (const text of toServer) server.receive(text);
  for (const text of answers) socket.receiveFrame(text);
  if (line.isClosedByServer) socket.drop();
  return toServer.length + answers.length > 0;
}
