import { QueryClient } from '@tanstack/react-query';
import { vi } from 'vitest';
import { parseSettings, setSettings } from '../../core/settings';
import { createTestHandler } from '../../core/testing/createTestHandler';
import type { JsonRecord } from '../../protocol/values';
import { createTournamentDesk } from '../createTournamentDesk';

interface UnlockAnswer {
  code: string;
  retryAfterMs?: number;
}

/** A busy machine needs some more to read an answer. */
const MOST_ROUNDS = 200;
/** After its answer has come, a query still tells the client what it says. */
const CALM_ROUNDS = 5;

export const PASSWORD = 'äöü-owl';

/** A signed-in client, and a server that keeps tournaments behind a password. */
export class AccessClient {
  readonly queryClient = new QueryClient();
  readonly page;
  /** Every GraphQL request, as it went over the wire. */
  readonly requests: { query: string; variables: JsonRecord }[] = [];
  /** What the server says when it is asked how the player stands to a tournament. */
  status = { isPasswordProtected: true, hasAccess: false, isRegistered: false };
  unlock: UnlockAnswer = { code: 'ACCESS_GRANTED' };
  isServerDown = false;
  /** From now on answers wait until `release`. A request that is given up waits no longer. */
  isSilent = false;
  /** In which the player has pressed something last. Null: the main one. */
  playersWindowId: string | null = null;
  private readonly held = new Set<() => void>();

  constructor({ graphqlUrl = 'https://poker.example/graphql' } = {}) {
    const settings = {
      serverSocketUrl: 'wss://poker.example/socket',
      graphqlUrl,
      siteBaseUrl: 'https://site.example',
      makerSiteDomain: 'example',
    };
    setSettings(parseSettings(settings, 'http://poker.example/'));
    vi.stubGlobal('localStorage', { getItem: () => 'S1' });
    vi.stubGlobal('fetch', this.answer);
    this.page = createTestHandler({
      createTournaments: (context) => {
        vi.spyOn(context.windows, 'getPlayersWindowId').mockImplementation(() => this.playersWindowId);
        return createTournamentDesk(context, this.queryClient);
      },
    });
    this.page.signIn();
  }

  get handler() {
    return this.page.handler;
  }

  get access() {
    return this.handler.tournamentAccess!;
  }

  get prompt() {
    return this.access.getState().prompt;
  }

  /** All that is kept anywhere in the client, as one text. */
  readEverything(): string {
    const { environment, model, notices } = this.page;
    const queries = this.queryClient
      .getQueryCache()
      .getAll()
      .map(({ queryKey, state }) => [queryKey, state.data]);
    return JSON.stringify([
      model.getState(),
      this.access.getState(),
      queries,
      notices,
      [...environment.localStorage['values']],
      [...environment.sessionStorage['values']],
      environment.socket.messages,
    ]);
  }

  sent(event: string): JsonRecord[] {
    return this.page.environment.socket.messages
      .filter((message) => message.event === event)
      .map(({ data }) => data as JsonRecord);
  }

  receive(event: string, data: unknown, type = 'tournament'): void {
    this.page.environment.socket.receive(type, event, data);
  }

  /** Until every answer that is under way has been taken in. */
  async settle(): Promise<void> {
    const isWaiting = (): boolean => this.queryClient.isFetching() > this.held.size;
    let calmRounds = 0;
    for (let round = 0; calmRounds < CALM_ROUNDS && round < MOST_ROUNDS; round += 1) {
      await new Promise((resolve) => setTimeout(resolve));
      calmRounds = isWaiting() ? 0 : calmRounds + 1;
    }
  }

  async givePassword(password = PASSWORD): Promise<void> {
    await this.access.submitPassword(password);
    await this.settle();
  }

  async release(): Promise<void> {
    this.isSilent = false;
    for (const answer of this.held) answer();
    this.held.clear();
    await this.settle();
  }

  private hold(signal: AbortSignal): Promise<void> {
    return new Promise((resolve, reject) => {
      this.held.add(resolve);
      signal.addEventListener('abort', () => reject(signal.reason as Error));
    });
  }

  private readonly answer = async (_address: string, { body, signal }: RequestInit): Promise<Response> => {
    const request = JSON.parse(String(body)) as { query: string; variables: JsonRecord };
    this.requests.push(request);
    if (this.isServerDown) throw new TypeError('offline');
    if (this.isSilent) await this.hold(signal!);
    const { gameId, input } = request.variables;
    if (!input) return Response.json({ data: { tournamentAccessStatus: { gameId, ...this.status } } });

    const isGranted = ['ACCESS_GRANTED', 'ALREADY_GRANTED', 'PASSWORD_NOT_REQUIRED'].includes(this.unlock.code);
    if (isGranted) this.status = { ...this.status, hasAccess: true };
    const { gameId: unlockedId, requestId } = input as JsonRecord;
    const standing = { ...this.status, gameId: unlockedId, hasAccess: isGranted };
    return Response.json({
      data: { unlockTournamentAccess: { ...standing, ...this.unlock, requestId, success: isGranted } },
    });
  };
}
