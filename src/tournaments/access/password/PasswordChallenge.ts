/** Something that the player wants at a tournament and that waits for its password. */
export interface PasswordChallenge {
  /** Names the tournament and the request. */
  key: string;
  requestId: string;
  gameId: string;
  tournamentName: string;
  /** Where the player is asked. Null: in the main window. */
  windowId: string | null;
  /** No attempt for so long. */
  retryAfterMs: number | null;
  /** True when it could be done after all. */
  retry(): boolean;
  cancel(): void;
  isCurrent(): boolean;
}

/** Names one request at one tournament. */
export function toChallengeKey(gameId: string, requestId: string): string {
  return `${gameId}\u0000${requestId}`;
}

/** One password opens the tournament to everything that has waited for it; each request goes out once. */
export function splitRetryOnce(
  unlocked: PasswordChallenge,
  queued: readonly PasswordChallenge[],
): { retryOnce: PasswordChallenge[]; remaining: PasswordChallenge[] } {
  const ofThisGame = [unlocked, ...queued].filter(({ gameId }) => gameId === unlocked.gameId);
  const isFirstWithItsKey = ({ key }: PasswordChallenge, index: number): boolean =>
    ofThisGame.findIndex((challenge) => challenge.key === key) === index;
  return {
    retryOnce: ofThisGame.filter(isFirstWithItsKey),
    remaining: queued.filter(({ gameId }) => gameId !== unlocked.gameId),
  };
}
