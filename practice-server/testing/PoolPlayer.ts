/*
 * Drives one simulated client page through cash pools, with small chances rolled on the given
 * random source at each call. The current page is shared state: a reload or a change of window
 * replaces it, and later calls act on the new one. Turns and chips at the tables go to the hand
 * player, while joining and leaving are done here. Joining takes two calls, since a quote is
 * chosen in one and used in a later one.
 */
import type { QuickJoinParticipation } from '../../src/core/model/cashState';
import { randomBelow, type Random } from '../poker/random';
import { HandPlayer } from './HandPlayer';
import type { ShakyPage } from './ShakyPage';

/** Plays in pools with the client's own controller: joins, waits, leaves and buys chips, without a plan. */
export class PoolPlayer {
  /** It sleeps. */
  private otherWindow: ShakyPage | null = null;
  private readonly hands: HandPlayer;

  constructor(
    private readonly name: string,
    public page: ShakyPage,
    private readonly random: Random,
  ) {
    this.hands = new HandPlayer(random);
  }

  /** What the player would see of a quick join that isn't over. */
  get openParticipations(): QuickJoinParticipation[] {
    const { participations } = this.page.client.model.getState().cashQuickJoinAccount;
    return participations.filter(({ status, finalLeaveConfirmed }) => !isOver(status) && !finalLeaveConfirmed);
  }

  shakePage(): void {
    // The rolls are independent, so several mishaps can fall into one call. Those after a reload
    // or a change of window hit the new page.
    if (this.random() < 0.001) this.page.silenceLink();
    if (this.random() < 0.001) this.page.cutLink();
    if (this.random() < 0.001) this.page = this.page.reload();
    if (this.random() < 0.0005) this.changeWindow();
    if (this.random() < 0.001) this.page.upsetClock(this.random);
    const { sessionStorage } = this.page.client.environment;
    // Storage fills up rarely and is freed sooner: at 0.01 it stays full for about 100 calls on
    // average.
    if (this.random() < (sessionStorage.isFull ? 0.01 : 0.0005)) sessionStorage.isFull = !sessionStorage.isFull;
  }

  signIn(): void {
    this.page.client.handler.login(this.name, 'secret');
  }

  /** To a new one, or back to the one from before, which knows nothing of what has happened since. */
  private changeWindow(): void {
    this.page.silenceLink();
    // Only the first change duplicates the page; from then on the same two places are swapped.
    const next = this.otherWindow ?? this.page.duplicate();
    this.otherWindow = this.page;
    this.page = next;
    next.wake();
  }

  /** Answers what the table asks, and nothing more. */
  play(): void {
    const { handler, model } = this.page.client;
    const { loginConflict } = model.getState();
    if (loginConflict) handler.confirmLoginTakeover(loginConflict.conflictId);
    else if (this.page.asksForPassword && this.random() < 0.01) this.signIn();
    this.hands.play(this.page);
  }

  moveAbout(): void {
    const { handler } = this.page.client;
    if (this.random() < 0.05) this.join();
    // The list is filtered once before the loop, so one entry can be both left and stood up from
    // in a single pass.
    for (const { requestId, quickJoinGroupId, roomId, status } of this.openParticipations) {
      if (status === 'queued' && this.random() < 0.005) handler.cancelQuickJoin(requestId, quickJoinGroupId);
      if (roomId && this.random() < 0.002) handler.requestLeaveRoom(roomId);
      if (roomId && this.random() < 0.001) handler.requestStandFromRoom(roomId);
    }
  }

  private join(): void {
    const { handler, model } = this.page.client;
    const { cashQuickJoinPools } = model.getState();
    const quotes = handler.cashQuickJoinQuoteController!;
    const { queryId, quickJoinGroupId, result, status } = quotes.getState();
    const quoted = cashQuickJoinPools.find((room) => room.quickJoinGroupId === quickJoinGroupId);
    // This uses the quote chosen earlier, and only while its pool is still listed.
    if (status === 'ok' && quoted) handler.quickJoin(quoted, result!.terms!.minBuyIn, { quoteQueryId: queryId! });
    // With an empty list this is undefined, and no quote is chosen.
    const next = cashQuickJoinPools[randomBelow(cashQuickJoinPools.length, this.random)];
    if (next) quotes.select(next.quickJoinGroupId!, next.type, 'form');
  }
}

function isOver(status: string): boolean {
  return ['cancelled', 'failed', 'idle'].includes(status);
}
