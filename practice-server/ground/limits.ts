/**
 * What one guest may take of the server: more than any client needs, and so little that nobody can stop the game for
 * the others.
 */

export interface Rate {
  readonly most: number;
  readonly perMs: number;
}

// Links

export const MOST_LINKS = 400;
/** Also a house full of friends has only one address. */
export const MOST_LINKS_PER_ADDRESS = 40;
/**
 * Of any kind: browsers open six for pages and pictures, and two for the sockets of the client. Each may hold an answer
 * that nobody takes.
 */
export const MOST_CONNECTIONS_PER_ADDRESS = 8 * MOST_LINKS_PER_ADDRESS;
/** What waits for a client that takes nothing any more: it is better off with a new link. */
export const MOST_WAITING_BYTES = 4_000_000;

// Frames

/**
 * Of one player, or of a link where nobody has signed in: enough for a dozen tables after a lost link. Some frames cost a
 * write to the disk.
 */
export const FRAMES: Rate = { most: 150, perMs: 5_000 };
/** Of all players of one address: a house full of friends comes back at once after a lost link. */
export const FRAMES_PER_ADDRESS: Rate = { most: 1_000, perMs: 5_000 };
/** Of one that holds a player's own picture. */
export const LARGEST_FRAME_BYTES = 5_000_000;
/** Of any other. Of the worst kind, so many take half a millisecond to read. */
export const LONGEST_FRAME = 10_000;
/** Before the sign-in, and of all frames together that wait for it; one picture may wait there, too. */
export const MOST_STRANGERS_CHARACTERS = 100_000;

// Pictures

export const LARGEST_PICTURE_BYTES = 3 * 1024 * 1024;
/** A few kilobytes can hold so many that everybody's page stands still while it draws them. */
export const MOST_PICTURE_PIXELS = 25_000_000;
/** As text. */
export const LONGEST_PICTURE = 4_500_000;
/** Of all players together, each of whom has one at most. */
export const MOST_PICTURES_KEPT = 100;
/** Of one player. */
export const PICTURE_CHANGES: Rate = { most: 20, perMs: 60_000 };

// Accounts

/** After each row of guesses the wait doubles: all passwords of four digits take more than a month. */
export const PASSWORD_GUESSES = {
  inARow: 10,
  firstWaitMs: 60_000,
  longestWaitMs: 3_600_000,
  /** Since the last one. */
  rememberedMs: 24 * 3_600_000,
};
/** Of one address. */
export const NEW_ACCOUNTS: Rate = { most: 30, perMs: 3_600_000 };

// Over HTTP

/** Of one player: what GraphQL, the operator's pages and the casino's games ask. Some of it costs a write to the disk. */
export const REQUESTS: Rate = { most: 150, perMs: 5_000 };

// GraphQL

export const LARGEST_QUERY_BYTES = 20_000;
export const MOST_QUERY_TOKENS = 2_000;
export const DEEPEST_QUERY = 16;
export const MOST_QUERY_ALIASES = 20;
/** In one request: each costs as much as a request of its own. */
export const MOST_ANSWERS_OF_A_KIND = 2;

// Tournaments

export const LARGEST_SCHEDULE_PAGE = 200;
/** Of start times: longer ranges are asked for in parts. */
export const LONGEST_SCHEDULE_MS = 62 * 24 * 3_600_000;
export const MOST_LIVE_ROWS = 20;
/** Of one player, for one protected tournament. */
export const TOURNAMENT_PASSWORDS: Rate = { most: 5, perMs: 60_000 };

// History

/** Of one player. Older ones are forgotten. */
export const MOST_HANDS_KEPT = 25_000;
export const MOST_TOURNAMENTS_KEPT = 1_000;
export const LARGEST_HISTORY_PAGE = 100;
/** In memory, of each kind. Whoever asks for another waits until it is read. */
export const MOST_OPEN_DIARIES = 20;

// Money

/** Of one address, for seats and chips: each leaves a record. */
export const REFUSED_PURCHASES: Rate = { most: 100, perMs: 60_000 };
/** Of one player: settled requests for seats and chips. No page stays open for so many. */
export const MOST_REQUESTS_KEPT = 25_000;

// Chats: the community's, and the one beside the lists of tables

export const LONGEST_CHAT_MESSAGE = 500;
/** Of one player. */
export const CHAT_MESSAGES: Rate = { most: 8, perMs: 10_000 };

// The operator's pages and the casino's games

/** Of one player, at one time. */
export const MOST_PAGE_VISITS = 50;
export const LARGEST_WISH_BYTES = 10_000;
/** Of one player: each keeps a connection open. */
export const MOST_CHAT_WINDOWS = 5;
