/*
 * Builds the result entries that both the gameplay events and the room state show for winners,
 * losers and returned bets. An entry starts with the player's name and known cards, gains the
 * evaluation of his hand, and for a winner also his awards split by pot. Facts that the document
 * lacks leave out their keys instead of being filled with placeholders. The caller chooses the
 * state, which decides the cards and the balance that are shown.
 */
import type { HandResult, PotShare, ReturnedChips } from '../../protocol/gameplay';
import type {
  HandReplayDocument,
  ReplayPlayer,
  ReplayShowdownHand,
  ReplayState,
  ReplayWinner,
} from '../document/HandReplayDocument';
import { replayAmountToNumber } from './replayAmountToNumber';

/** The name of a hand, and the cards and ranks by which it won or lost. Leaves out what isn't known. */
function buildReplayHandEvaluation(
  showdownHand: ReplayShowdownHand | undefined,
  category = '',
  value?: number,
): Partial<HandResult> {
  // `||` lets a blank category fall through to the showdown's own, where 'two-pair' becomes 'two
  // pair'.
  const name = category.trim() || showdownHand?.tieBreak.category.replaceAll('-', ' ');
  // A value of 0 counts as known, here and in the check below; only a missing one is left out.
  const handValue = showdownHand?.handValue ?? value;
  return {
    ...(name && { handCategory: name, handName: name }),
    ...(handValue !== undefined && { handValue }),
    ...(showdownHand && {
      bestFiveCards: [...showdownHand.bestFiveCards],
      tieBreak: { category: showdownHand.tieBreak.category, ranks: [...showdownHand.tieBreak.ranks] },
    }),
  };
}

/** What a winner has won, and with which cards. */
export function buildReplayWinner(replay: HandReplayDocument, winner: ReplayWinner, state: ReplayState): HandResult {
  const { playerId, handCategory, handValue, winningCards } = winner;
  // Converted from the recorded total, not added up from the awards that splitAwards sorts by pot.
  const winAmount = replayAmountToNumber(replay, winner.totalAward);
  return {
    ...describePlayer(replay, playerId, state),
    ...buildReplayHandEvaluation(findShowdownHand(replay, playerId), handCategory, handValue),
    winAmount,
    ...splitAwards(replay, winner),
    ...(winningCards && { winningCards: [...winningCards] }),
    ...((handCategory || winningCards) && {
      handRank: { handName: handCategory, winningCards: [...(winningCards ?? [])] },
    }),
  };
}

/**
 * A loser has no winner record, so only a showdown hand can name his cards' rank. Chips returned
 * to him don't count as winnings; buildReplayReturns lists them.
 */
export function buildReplayLoser(replay: HandReplayDocument, { id }: ReplayPlayer, state: ReplayState): HandResult {
  return {
    ...describePlayer(replay, id, state),
    ...buildReplayHandEvaluation(findShowdownHand(replay, id)),
    winAmount: 0,
  };
}

/** The summary that a live server sends with a winner, where his stack already holds what he has won. */
export function buildReplayWinnerSummary(
  replay: HandReplayDocument,
  winner: ReplayWinner,
  winnerState: ReplayState,
): HandResult {
  // Without a seat in that state the balance is left out, as 0 would read as an empty stack.
  const seat = winnerState.players.find(({ playerId }) => playerId === winner.playerId);
  return {
    ...buildReplayWinner(replay, winner, winnerState),
    ...(seat && { balanceAfterSettlement: replayAmountToNumber(replay, seat.stack) }),
  };
}

/** Uncalled bets, added up for each player. */
export function buildReplayReturns(replay: HandReplayDocument): ReturnedChips[] {
  // Returns of 10 and 30 to one player become a single entry of 40, placed where his first return
  // stood.
  const amounts = new Map<string, number>();
  for (const { playerId, amount } of replay.result.returns) {
    amounts.set(playerId, (amounts.get(playerId) ?? 0) + replayAmountToNumber(replay, amount));
  }
  return Array.from(amounts, ([userId, amount]) => ({ userId, amount }));
}

/**
 * An id that isn't on the roster serves as its own name, so this lookup doesn't throw.
 */
export function getReplayPlayerName({ players }: HandReplayDocument, playerId: string): string {
  return players.find(({ id }) => id === playerId)?.displayName ?? playerId;
}

function describePlayer(replay: HandReplayDocument, userId: string, state: ReplayState): HandResult {
  const cards = state.players.find(({ playerId }) => playerId === userId)?.cards;
  return { userId, username: getReplayPlayerName(replay, userId), ...(cards && { cards: [...cards] }) };
}

function findShowdownHand({ result }: HandReplayDocument, id: string): ReplayShowdownHand | undefined {
  return result.showdownHands?.find(({ playerId }) => playerId === id);
}

/**
 * Main pot awards are added together, while each side pot award keeps its own entry. Pot ids count
 * from 1 and potIndex from 0, so 'side-2' gets index 1.
 */
function splitAwards(
  replay: HandReplayDocument,
  { awards }: ReplayWinner,
): { mainPotAmount: number; sidePotAmounts: PotShare[] } {
  const sidePotAmounts: PotShare[] = [];
  let mainPotAmount = 0;
  for (const { potId, amount } of awards) {
    const won = replayAmountToNumber(replay, amount);
    if (potId === 'main') mainPotAmount += won;
    else sidePotAmounts.push({ amount: won, potIndex: Number(potId.replace('side-', '')) - 1 });
  }
  return { mainPotAmount, sidePotAmounts };
}
