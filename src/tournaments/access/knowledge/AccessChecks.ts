import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../../core/controller/ControllerContext';
import type { AccessSession } from '../AccessSession';
import {
  refetchTournamentAccessStatus,
  refreshTournamentSchedule,
  tournamentAccessStatusQuery,
} from '../server/accessQueries';
import { tournamentStatusAllowsAccess, type TournamentAccessStatusRecord } from '../server/accessStatus';
import type { AccessKnowledge } from './AccessKnowledge';

/** Asks the server which tournaments are open to the player. One question at a time for each. */
export class AccessChecks {
  private readonly running = new Map<string, Promise<boolean>>();
  /** Tournaments that are checked because somebody has said that they are locked. */
  private readonly doubted = new Set<string>();
  private readonly confirming = new Set<string>();

  constructor(
    private readonly context: ControllerContext,
    private readonly queryClient: QueryClient,
    private readonly session: AccessSession,
    private readonly knowledge: AccessKnowledge,
    private readonly onOpen: (gameId: string) => void,
  ) {
    session.atEnd(() => {
      this.running.clear();
      this.confirming.clear();
      this.doubted.clear();
    });
  }

  /** Whether the tournament is open. Fails when the server can't be asked, or the session has ended meanwhile. */
  isOpen(gameId: string): Promise<boolean> {
    const running = this.running.get(gameId);
    if (running) return running;
    const query = tournamentAccessStatusQuery({ gameId, accountId: this.accountId });
    // Who asks when the answer is being taken in wants a new one: he may have been sent by it.
    const check = this.ask(gameId, () =>
      this.queryClient.fetchQuery(query).finally(() => {
        if (this.running.get(gameId) === check) this.running.delete(gameId);
      }),
    );
    this.running.set(gameId, check);
    return check;
  }

  /** The same by the server's word of this moment. */
  isOpenNow(gameId: string): Promise<boolean> {
    return this.ask(gameId, () =>
      refetchTournamentAccessStatus(this.queryClient, { gameId, accountId: this.accountId }),
    );
  }

  isAsking(gameId: string): boolean {
    return this.running.has(gameId) || this.doubted.has(gameId);
  }

  /** Until the server has answered, the tournament counts as locked. If it is open, the lists are read anew. */
  async recheck(gameId: string): Promise<void> {
    this.knowledge.markPending(gameId);
    if (this.doubted.has(gameId)) return;
    this.doubted.add(gameId);
    const isCurrent = this.session.capture();
    const isOpen = await this.isOpen(gameId).catch(() => false);
    if (!isCurrent()) return;
    this.doubted.delete(gameId);
    if (!isOpen) return;
    void refreshTournamentSchedule(this.queryClient);
    this.context.operations.requestLobbyUpdate();
  }

  /** Asks whether the tournament is still open, and hides nothing until the server has said no. */
  async confirm(gameId: string): Promise<void> {
    if (this.confirming.has(gameId)) return;
    this.confirming.add(gameId);
    const isCurrent = this.session.capture();
    const isAnswered = await this.isOpenNow(gameId).then(
      () => true,
      () => false,
    );
    if (!isCurrent()) return;
    this.confirming.delete(gameId);
    if (!isAnswered) this.knowledge.markPending(gameId);
  }

  private async ask(gameId: string, fetch: () => Promise<TournamentAccessStatusRecord>): Promise<boolean> {
    const isCurrent = this.session.capture();
    const status = await fetch();
    if (!isCurrent()) throw new Error('Tournament access session changed. Please try again.');
    this.knowledge.rememberAnswer(status);
    const isOpen = tournamentStatusAllowsAccess(status);
    if (isOpen) this.onOpen(gameId);
    return isOpen;
  }

  private get accountId(): string {
    return this.context.model.getState().user.id;
  }
}
