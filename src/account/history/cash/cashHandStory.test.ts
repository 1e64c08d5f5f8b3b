/*
 * Checks how a hand's record is turned into sections, cards and stakes. The records pass through
 * readCashHandDetails first, so a test names only the fields that matter to it.
 */
import { expect, it } from 'vitest';
import { readEnglishTexts } from '../../../i18n/testing/readEnglishTexts';
import { readCashHandDetails } from '../data/readHistory';
import { describeStakes, findOwnCards, findPlayerCards, groupCashHandActions } from './cashHandStory';

const t = readEnglishTexts('History', 'GameRoom');

// Ten turns give six sections. Rake, prize and refund drop out, the two neighbouring preFlop turns
// share a section, the later one stands alone because a flop came between, and the two turns
// without a round are not joined.
it('begins a new section wherever a round begins, and leaves the settlement to the winners', () => {
  const rounds = ['dealing', 'preFlop', 'preFlop', 'flop', 'rake', 'preFlop', null, null, 'prize', 'refund'];
  const { turnHistory } = readCashHandDetails({ turnHistory: rounds.map((roundName) => ({ roundName })) });
  expect(groupCashHandActions(turnHistory, t).map(({ actions, label }) => [label, actions.length])).toEqual([
    ['Preflop', 1],
    ['Preflop', 2],
    ['Flop', 1],
    ['Preflop', 1],
    ['Unknown Round', 1],
    ['Unknown Round', 1],
  ]);
});

// The first showdown hand names nobody, so the player without id or name must not get its aces.
// Ada is found by name although only the showdown has her id, and u1 gets the cards passed in.
it('shows nobody the cards of somebody else of whom as little is known', () => {
  const details = readCashHandDetails({
    players: [{ userId: 'u2' }, {}, { username: 'Ada' }, { userId: 'u1' }],
    showdownCards: [{ cards: ['AS', 'AD'] }, { userId: 'u3', username: 'Ada', cards: ['2C', '2D'] }],
  });
  const cards = details.players.map((player) => findPlayerCards(player, details, 'u1', ['KS', 'KD']));
  expect(cards).toEqual([[], [], ['2C', '2D'], ['KS', 'KD']]);
});

it("finds the player's own cards wherever they are", () => {
  const summary = readCashHandDetails({ user: { holeCards: ['4S', '4D'] } });
  // Gives the first card only, which is enough to tell the four places apart. Each expectation
  // below leaves out the place that answered before.
  const find = (details: object) => findOwnCards(readCashHandDetails(details), { ...summary, roomId: null }, 'u1')[0];
  const players = [{ userId: 'u1', holeCards: ['2S', '2D'] }];
  const showdownCards = [{ userId: 'u1', cards: ['3S', '3D'] }];
  expect(find({ user: { holeCards: ['AS', 'AD'] }, players, showdownCards })).toBe('AS');
  expect(find({ players, showdownCards })).toBe('2S');
  expect(find({ showdownCards })).toBe('3S');
  expect(find({})).toBe('4S');
});

// An ante of 0 is written out, a missing one is not. Without the small blind nothing is told, not
// even the known ante.
it.each([
  { blinds: { small: 0, big: 0, ante: 1 }, text: 'Ante $1.00' },
  { blinds: { small: 1, big: 2, ante: 0 }, text: '$1.00/$2.00 • Ante $0.00' },
  { blinds: { small: 1, big: 2 }, text: '$1.00/$2.00' },
  { blinds: { big: 2, ante: 1 }, text: '—' },
])('writes the stakes as $text', ({ blinds, text }) => {
  expect(describeStakes(readCashHandDetails({ blinds, currency: 'USD' }), t)).toBe(text);
});
