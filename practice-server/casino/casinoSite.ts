/*
 * Answers requests for the casino's own addresses: it opens games, shows their pages, plays rounds
 * and serves the pages' files. A link with a session token opens a visit at the room's desk and
 * sends the browser on with that visit's id. From then on the id ties the requests together: the
 * game page, the rounds and the note that a win was seen all name the visit by it. A refused round
 * comes back as an answer the page can show, while other errors go up to the caller.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { findByName, toRecord } from '../../src/protocol/values';
import { renderPage } from '../ground/page';
import { readJson } from '../ground/readJson';
import { sendJson, sendPage, sendPageFile } from '../ground/respond';
import { LARGEST_WISH_BYTES } from '../ground/limits';
import type { CasinoRoom } from './CasinoRoom';
import { findCasinoGame } from './games';
import { RefusedRound } from './GameVisit';
import { gameFiles } from './page/gameFiles';
import { renderGamePage } from './page/renderGamePage';
import { CATEGORIES_PATH, FILES_PATH, GAME_PATH, PLAY_PATH, ROUND_PATH, SEEN_PATH } from './paths';

/** Who asks for a kind of game is led straight to one. */
const gamesOfCategories = { blackjack: 'blackjack-18', slots: 'star-of-the-north', 'live-dealer': 'roulette-21' };
const visitOverPage = renderPage('This game is closed', 'Open it once more from the casino.');
const signInPage = renderPage(
  'Come in through the client',
  'Sign in there first: its links to the casino bring you along.',
);
const gameMissingPage = renderPage('There is no such game', 'The casino of the client shows all that there are.');

/** The casino's part of the operator's site. False when the path leads nowhere there. */
export async function answerAtCasino(
  request: IncomingMessage,
  response: ServerResponse,
  room: CasinoRoom,
): Promise<boolean> {
  // The request's address is normally a bare path, which URL can't parse alone. The base only
  // completes it and plays no part in the routing.
  const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
  if (pathname === GAME_PATH) showGame(response, room, searchParams.get('visit') ?? '');
  else if (pathname === ROUND_PATH) await playRound(request, response, room);
  else if (pathname === SEEN_PATH) await noteSeen(request, response, room);
  else if (pathname.startsWith(PLAY_PATH)) {
    leadToGame(response, room, pathname.slice(PLAY_PATH.length), searchParams.get('pokerToken') ?? '');
  } else if (pathname.startsWith(CATEGORIES_PATH)) {
    // "slots" leads to star-of-the-north, a slug that games.ts derives from the game's title.
    // Whoever renames that game must change the entry here as well.
    const slug = findByName(gamesOfCategories, pathname.slice(CATEGORIES_PATH.length));
    leadToGame(response, room, slug ?? '', searchParams.get('pokerToken') ?? '');
  } else if (pathname.startsWith(FILES_PATH))
    await sendPageFile(response, gameFiles.find(pathname.slice(FILES_PATH.length)));
  else return false;
  return true;
}

function showGame(response: ServerResponse, room: CasinoRoom, visitId: string): void {
  const visit = room.casinoDesk.find(visitId);
  sendPage(response, visit ? 200 : 404, visit ? renderGamePage(visit, visitId) : visitOverPage);
}

/** Who comes by a link brings a session along, which must not stay in the address. */
function leadToGame(response: ServerResponse, room: CasinoRoom, slug: string, sessionToken: string): void {
  const game = findCasinoGame(slug);
  const signIn = room.signIns.withSessionToken(sessionToken);
  // A missing game is reported before a missing sign-in, so a wrong link doesn't send anyone off
  // to sign in first.
  if (!game) sendPage(response, 404, gameMissingPage);
  else if (typeof signIn === 'string') sendPage(response, 200, signInPage);
  else {
    // The redirect names only the visit. With 303 the browser fetches the game page by GET, and
    // the address it ends at no longer holds the token.
    const visitId = room.casinoDesk.open(game, signIn.account.id, false);
    response.writeHead(303, { Location: `${GAME_PATH}?visit=${visitId}` }).end();
  }
}

async function playRound(request: IncomingMessage, response: ServerResponse, room: CasinoRoom): Promise<void> {
  const round = toRecord(await readJson(request, LARGEST_WISH_BYTES));
  const visit = room.casinoDesk.find(String(round.visit));
  if (!visit) {
    sendJson(response, 404, { refusal: 'This game is closed. Open it once more from the casino.' });
    return;
  }
  try {
    // Asked inside the try, so that too many requests are answered like any other refused round,
    // with the balance, and before the game has changed anything.
    if (!room.requests.allows(visit.userId))
      throw new RefusedRound('That was too much at once. Try again in a moment.');
    const result = visit.playRound(round);
    // The balance is read after the round and so already holds what was won. The page takes
    // result.won off again until the player has seen the outcome.
    sendJson(response, 200, { balance: visit.purse.balance, result });
  } catch (error) {
    // Only refusals are meant for the player. Anything else is a failure of the program and must
    // not pass for a refusal.
    if (!(error instanceof RefusedRound)) throw error;
    // The open hand goes along so that a page that has fallen behind can draw the hand as it
    // stands here.
    const { openHand, purse } = visit;
    sendJson(response, 409, { balance: purse.balance, refusal: error.message, openHand });
  }
}

async function noteSeen(request: IncomingMessage, response: ServerResponse, room: CasinoRoom): Promise<void> {
  const { visit } = toRecord(await readJson(request, LARGEST_WISH_BYTES));
  room.casinoDesk.unseenWins.noteSeen(String(visit));
  response.writeHead(204).end();
}
