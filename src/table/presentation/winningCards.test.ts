/*
 * Checks which cards are highlighted for a named hand, when the board may be highlighted, and how
 * cards from several sources are joined for one winner. Cards appear in several spellings, and the
 * expected lists hold the normalized one.
 */
import { describe, expect, it } from 'vitest';
import { buildWinningCardsSummary, resolveShowdownWinningCards, selectWinningCardsForHand } from './winningCards';

describe('selectWinningCardsForHand', () => {
  // Four cards of a full house or six of a straight give nothing, since the count must match
  // exactly. "Pair of Aces" fits no rule and keeps its kicker.
  it.each([
    ['Full House', '10H 10D 10S KC KD 2C', '10H 10D 10S KC KD'],
    ['Full House', '10H 10D KC KD', ''],
    ['Two Pair', 'AH AD KC KS QH', 'AH AD KC KS'],
    ['Three of a Kind', '7H 7D 7S KC 2C', '7H 7D 7S'],
    ['one_pair', 'th td 2C XX', '10H 10D'],
    ['Straight Flush', '2C 3C 4C 5C 6C', '2C 3C 4C 5C 6C'],
    ['Straight', '2C 3C 4C 5C 6C 7C', ''],
    ['High Card', 'AH KD 9C', 'AH'],
    ['Pair of Aces', 'AH AD 9C', 'AH AD 9C'],
    [' ', 'AH AD 9C', 'AH AD 9C'],
  ])('of a %s made of %s highlights %s', (handCategory, cards, expected) => {
    // The handName would leave only the highest card, so the rows also prove that handCategory
    // goes first, even when it is blank.
    const winner = { handCategory, handName: 'High Card', winningCards: cards.split(' ') };
    expect(selectWinningCardsForHand(winner).join(' ')).toBe(expected);
  });
});

it('highlights the board only when every winner has a hand to show', () => {
  const winner = { userId: 'u1', winningCards: ['10H', '10D'] };
  const summary = buildWinningCardsSummary([winner], ['TH', '2C']);
  expect(summary).toMatchObject({ winningCommunityCards: ['10H'], canHighlightBoard: true });
  // The second winner has no cards, which is enough to rule out the board.
  expect(buildWinningCardsSummary([winner, { userId: 'u2' }]).canHighlightBoard).toBe(false);
  expect(buildWinningCardsSummary([]).canHighlightBoard).toBe(false);
});

it('joins what is known of a winner, but takes nothing from the snapshot of another hand', () => {
  const hand = { roomId: 'r1', gameId: 'g1', handId: 'h1' };
  const showdown = {
    declaredWinnerIds: ['u1'],
    presentationHand: hand,
    snapshotHand: hand,
    eventCardsByUserId: new Map([['u1', ['AS']]]),
    frozenCardsByUserId: new Map([
      ['u1', ['AS', 'AD']],
      ['u2', ['2C']],
    ]),
    snapshotWinners: [{ userId: 'u1', handCategory: 'One Pair', winningCards: ['AD', 'AH', '9C'] }],
    communityCards: [],
  };
  // The snapshot's 9C is dropped as a kicker of one pair, and u2 is left out because nobody
  // declared that player a winner.
  expect(resolveShowdownWinningCards(showdown).winningCardUnion).toEqual(['AS', 'AD', 'AH']);
  const snapshotHand = { ...hand, handId: 'h2' };
  expect(resolveShowdownWinningCards({ ...showdown, snapshotHand }).winningCardUnion).toEqual(['AS', 'AD']);
});
