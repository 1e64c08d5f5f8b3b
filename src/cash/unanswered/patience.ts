/**
 * What becomes of a request for money that nobody has answered, and why each is paid once.
 *
 * A request is written to a journal before it is sent, and bears an id by which the server knows a repeat. Until its
 * outcome is known no other is sent, also after a reload of the page. So the client may neither forget a request that
 * the server still carries out, nor wait for ever for one that was lost.
 *
 * The server keeps books of all money, but may write a request down only when it takes the money, after a long hand or a
 * long queue. Whoever has acknowledged by then that it has the request keeps it alive: only a final word ends it.
 *
 * - A seat at a table is acknowledged by a "yes", until the next hand begins or the table waits for players, and by a
 *   table that shows the player there or keeps the seat for him. It is never sent again. If he doesn't get it, he reads
 *   the refusal, or else that the seat wasn't confirmed, once.
 * - A quick join is acknowledged by a place in its pool's queue or at a table. While the books don't know it, it is sent
 *   again, twice at most. If it never arrives, he reads that the seat wasn't confirmed, once.
 * - A top-up is acknowledged by a "pending", until the next hand begins, and by a mark on the player's seat. It is never
 *   sent again. If nothing comes of it, he reads that it was rejected, and why.
 *
 * Each is asked about when it has been sent, after ever longer pauses, and with the heartbeat of the link. It is given up
 * when the server refuses it or says that it never got it, or when the books have denied it often enough while nobody
 * acknowledged it. Until then the player reads, wherever he wants to buy something, that his money is being confirmed.
 *
 * Who leaves a pool's table or its queue pays nothing, so that is simply repeated for as long as the server still lists
 * him there. `UnansweredRequests` does what is said here, and `SeatAnswers` tells the player of his seats.
 *
 * Since one purchase is open at a time, a word about a seat or a top-up that names no request is about the one that is open
 * at that table. Only where none is open does it answer a question about a seat.
 */

// Asking

/** Also between any two questions about the same top-up, and before a question that an answer has raised. */
export const SHORTEST_PAUSE_MS = 2_000;
const LONGEST_PAUSE_MS = 30_000;
/** Of a question to the books. Then it is asked again. */
export const ANSWER_DEADLINE_MS = 15_000;
/** For money that stays open in the books after many questions. */
export const STEADY_PAUSE_MS = 60_000;

/** Pools are asked by the player, too: he may do so every second, unless the last answer is still to come. */
export const POOL_PAUSE_MS = 1_000;
export const POOL_ANSWER_DEADLINE_MS = 5_000;

/** The pause after so many questions to the books about the same: 2, 4, 8 and 16 seconds, then always 30. */
export function getPauseMs(earlierQuestions: number): number {
  return Math.min(LONGEST_PAUSE_MS, SHORTEST_PAUSE_MS * 2 ** earlierQuestions);
}

// Sending again

/** A quick join that the books don't know: so long after it was sent, and so long after it was repeated. */
export const REPEAT_AFTER_MS: readonly number[] = [10_000, 20_000];
/** By then both have gone out. Before that its pool isn't asked about it, which would make the server give it up. */
export const REPEATS_END_MS = 60_000;
/** The server's list shows nothing of a leave or a cancellation by then: it was lost. */
export const UNHEARD_MS = 20_000;

// Giving up

/** With this reason the server promises that it will not carry out a request that it doesn't know. */
export const NOT_RECEIVED = 'notReceived';
/** After how many denials in a row. */
export const MOST_DENIALS = {
  /** An account plays over one link at a time: what was sent over an earlier one can't arrive any more. */
  onLaterLink: countQuestions(60_000),
  /**
   * Five minutes, in which a slow server has done whatever it still had to do. To open another link for it would
   * interrupt the player at all his tables.
   */
  onSameLink: countQuestions(300_000),
  /** Then nobody else speaks for it. */
  afterRefusal: 1,
};

/** The server's own answer comes about as soon as its record, and says more to the player. */
export const ANSWER_AFTER_RECORD_MS = 1_000;

/** How many are asked in this time, with the first at its start. */
function countQuestions(durationMs: number): number {
  let questions = 1;
  for (let timeMs = getPauseMs(0); timeMs <= durationMs; timeMs += getPauseMs(questions - 1)) questions += 1;
  return questions;
}
