/** Of one player: what clients name must not fill the memory. */
const MOST_KEPT = 1_000;

/**
 * Requests that never arrived, and of which their players were told that nothing will come. That is a promise: should
 * one still arrive, it is too late.
 */
export class GivenUpRequests {
  /** By player, the oldest first. */
  private readonly requestIds = new Map<string, Set<string>>();

  has(userId: string, requestId: string): boolean {
    return this.requestIds.get(userId)?.has(requestId) ?? false;
  }

  add(userId: string, requestId: string): void {
    const known = this.requestIds.get(userId) ?? new Set();
    this.requestIds.set(userId, known.add(requestId));
    if (known.size > MOST_KEPT) known.delete(known.values().next().value!);
  }
}
