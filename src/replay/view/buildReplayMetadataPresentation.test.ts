/*
 * Checks the wording of the header and the replay clock against one stored hand. Each case changes
 * a few fields of that hand through a small helper and compares what the builder returns, using
 * the real text files.
 */
import { afterEach, expect, test } from 'vitest';
import { library, t } from '../../i18n/textFiles';
import type { HandReplayDocument } from '../document/HandReplayDocument';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { buildReplayMetadataPresentation } from './buildReplayMetadataPresentation';
import { formatReplayClock } from './formatReplayClock';

/**
 * TypeScript widens the strings of a JSON file to plain string, so the cast has to go by way of
 * unknown.
 */
const replay = kingsOnTheRiver as unknown as HandReplayDocument;

/**
 * The merge is shallow: a changed source replaces the whole object, which is why a test that
 * alters one part spreads the old source first.
 */
const present = (changes: Partial<HandReplayDocument>) => buildReplayMetadataPresentation({ ...replay, ...changes }, t);

// The language is shared by all tests here, and one of them switches it to German.
afterEach(() => {
  library.language = 'en';
});

test('says which hand it is', () => {
  // Six rows are the basic four, one for the description and one for the time, which is just
  // enough for the tall layout.
  expect(present({})).toMatchObject({
    headline: 'Kings on the river',
    description: 'Ann shoves the button, Cat calls short.',
    tableName: 'Harbour 6',
    playerAriaLabel: '3 players at a 6-seat table',
    gameLabel: 'No-Limit Hold’em',
    compactGameLabel: 'NL Hold’em',
    modeLabel: 'Cash',
    stakesLabel: 'Blinds 1 / 2 $',
    rowCount: 6,
    layout: 'tall',
  });
});

test('what does not apply is absent', () => {
  const bare = present({ title: ' harbour   6 ', description: ' ', playedAt: '2026-02-31 noon' });
  // Asks for missing keys, not for undefined values: a key that is present but undefined would be
  // listed too. The title differs from the table's name in case and spaces alone, so the table
  // isn't named again.
  expect(Object.keys(bare)).not.toEqual(
    expect.arrayContaining([expect.stringMatching(/description|tableName|playedAt|tournamentStageLabel|anteLabel/)]),
  );
  expect(bare).toMatchObject({ headline: 'harbour   6', rowCount: 4, layout: 'standard' });
});

test('a final table of all-in or fold', () => {
  const source = { ...replay.source, variant: 'aof', mode: 'tournament', tournamentStage: 'final' } as const;
  expect(present({ source })).toMatchObject({
    gameLabel: 'No-Limit AoF',
    modeLabel: 'TRNY',
    tournamentStageLabel: 'Final table',
  });
});

// Covers zeros in several spellings, trailing zeros that are dropped, a currency without a symbol,
// and a code that keeps its letters because its type isn't fiat.
test.each([
  ['Blinds 0.5 / 1 $', ['0.50', '1.00', '0'], 'USD', 'fiat'],
  ['Blinds 1,000.5 / 1,234,567 CHF', ['1000.50', '1234567', '0.00'], 'CHF', 'fiat'],
  ['Blinds 50 / 100 · Ante 10 chips', ['50', '100', '10'], 'CHIPS', 'tournament_chips'],
  ['Ante 25 €', ['0', '0.0', '25'], 'EUR', 'fiat'],
  ['Blinds 0.00001 / 0.00002 USD', ['0.00001', '0.00002', '0'], 'USD', 'crypto'],
] as const)('writes the stakes: %s', (label, [smallBlind, bigBlind, ante], code, type) => {
  const changes = { stakes: { smallBlind, bigBlind, ante }, currency: { code, type, fractionDigits: 5 } };
  expect(present(changes).stakesLabel).toBe(label);
});

test('dates are written as the page speaks', () => {
  library.language = 'de';
  // By the watcher's own clock, wherever that is.
  expect(present({ playedAt: '2026-05-01T12:00:00' }).playedAtCompactLabel).toBe('1. Mai 2026, 12:00');
});

test('the clock has no hours', () => {
  // Part seconds are cut off: 65,999 ms count as 65 seconds. A time below zero shows as zero.
  expect([-5, 0, 65_999, 3_600_000].map(formatReplayClock)).toEqual(['0:00', '0:00', '1:05', '60:00']);
});
