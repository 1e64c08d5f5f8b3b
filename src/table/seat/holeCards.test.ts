/*
 * Checks which cards a seat shows, one row for each rule and with attention to which rule goes
 * first. A row changes the picture of another player in a running texas hand, who would show two
 * backs. Cards are compared as one text, and no cards as null.
 */
import { expect, it } from 'vitest';
import { chooseHoleCards, type HoleCardView } from './holeCards';

const player = { userId: 'u2', username: 'U2', seatIndex: 1, balance: 1, isPlayingCurrentGame: true };
const own = ['AS', 'KD'];

// Some rows set two rules against each other: cards turned over win over a fold, but lose to a
// stage between hands and to an unknown game.
it.each<[string, Partial<HoleCardView>, string | null]>([
  ['backs of another player', {}, '1B 1B'],
  ['backs at an all-in-or-fold table', { gameType: 'aof' }, '2B 2B'],
  ['the own cards', { isViewer: true, player: { ...player, cards: own } }, 'AS KD'],
  ['no cards that the server has not told', { isViewer: true, player: { ...player, cards: ['AS'] } }, null],
  ['what was turned over', { shownCards: own, player: { ...player, isFolded: true } }, 'AS KD'],
  ['what a test account may see', { debugCards: own }, 'AS KD'],
  ['nothing of who folded', { player: { ...player, isFolded: true } }, null],
  ['who had folded beside the winner', { player: { ...player, isFolded: true }, isDimmedByWinner: true }, '1B 1B'],
  ['nothing of who was not dealt in', { player: { ...player, isPlayingCurrentGame: false } }, null],
  ['nothing between hands', { stateName: 'waitingForPlayers', shownCards: own }, null],
  ['nothing of a game that nobody here knows', { gameType: 'omaha', shownCards: own }, null],
  ['nothing in a stage without cards', { isShown: false }, null],
])('shows %s', (_name, view, expected) => {
  // The row's values are spread last, so that they replace these.
  const holeCards = chooseHoleCards({
    player,
    isViewer: false,
    gameType: 'texas',
    stateName: 'flop',
    isShown: true,
    shownCards: [],
    debugCards: null,
    isDimmedByWinner: false,
    ...view,
  });
  expect(holeCards?.cards.join(' ') ?? null).toBe(expected);
  // The letter B occurs in the codes of the backs, "1B" and "2B", but not in the face-up cards
  // used here, so it tells which way up they should lie.
  if (holeCards) expect(holeCards.areFaceUp).toBe(!expected?.includes('B'));
});
