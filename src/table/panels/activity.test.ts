/*
 * Checks how messages of the activity log are worded, ordered and coloured. The English texts are
 * read from the locale files while the module loads, so the expected lines depend on the wording
 * there. The first group sends messages through the formatters with one shared set of words, the
 * second looks at what the ordering keeps, and the last test pins single colours.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { TextLibrary } from '../../i18n/TextLibrary';
import type { ActivityMessage } from '../../protocol/room';
import { activityRowColor, activityUserColor } from './activityColors';
import { orderActivityMessages } from './activityOrder';
import { formatActivityMessage, splitWinnerText, type ActivityWords } from './activityTexts';

const library = new TextLibrary();
// These paths are relative to the working directory, so the tests must start from the folder that
// holds public. A file that can't be read stops the whole module before any case runs.
for (const name of ['Activity', 'GameRoom', 'TurnActionControls']) {
  library.add('en', name, JSON.parse(readFileSync(`public/locales/en/${name}.json`, 'utf8')));
}

/**
 * The two look-ups are handed over as bare functions, so they must work without being called on
 * the library itself.
 */
const words: ActivityWords = {
  t: library.t,
  hasText: library.hasText,
  // A fixed format keeps the expected lines free of the real currency rules: 250 reads $250.00.
  formatCurrency: (amount) => `$${amount.toFixed(2)}`,
};

describe('a line reads', () => {
  const north = { username: 'North' };
  const winner = { username: 'North', amount: 402, handRank: 'Two Pair' };
  // Without an amount the field is undefined, and the line ends after the action, just as it does
  // for a check with 0.
  const act = (action: string, amount?: number) => ({ template: 'playerAction', data: { ...north, action, amount } });
  const post = (blindType: string) => ({ template: 'blindPost', data: { ...north, amount: 1, blindType } });

  // The expected text comes first in each pair, so that %s also uses it as the title of the case.
  test.each<[string, ActivityMessage]>([
    ['North joined the table', { template: 'playerJoin', data: north }],
    ['North → All-In $250.00', act('allIn', 250)],
    ['North → Check', act('check', 0)],
    ['North → Post Big Blind $2.00', act('post_big_blind', 2)],
    ['North → Straddle $4.00', act('straddle', 4)],
    ['→', { template: 'playerAction' }],
    ['North wins $402.00 with Two Pair', { template: 'winners', data: { winners: [winner] } }],
    [
      'North wins $402.00 with Two Pair · East wins $3.00',
      { template: 'winners', data: { winners: [winner, { username: 'East', amount: 3 }] } },
    ],
    ['Winners announced', { template: 'winners', data: {} }],
    ["North's balance: $12.00", { template: 'balanceUpdate', data: { ...north, newBalance: 12 } }],
    ['North Balance Update', { template: 'balanceUpdate', data: north }],
    [
      '$5.00 returned to North (smaller stack)',
      { template: 'excessChipsReturn', data: { ...north, amount: 5, reason: 'smaller_stack' } },
    ],
    ['$5.00 returned to North', { template: 'excessChipsReturn', data: { ...north, amount: 5 } }],
    ['Pre-Flop', { template: 'stateChange', data: { state: 'PreFlop' } }],
    ['Hand Complete', { template: 'stateChange', data: { state: 'HandComplete' } }],
    ['', { template: 'stateChange', data: {} }],
    ['Table opened', { template: 'systemMessage', data: { message: ' Table \n opened ' } }],
    ['System information', { template: 'systemMessage', data: {} }],
    ['Game starting in 5 seconds', { template: 'gameStarting', data: { seconds: 5 } }],
    ['North posts small blind $1.00', post('small blind')],
    ['North posts dead blind $1.00', post('dead blind')],
    ['Rabbit Hunt', { template: 'rabbitHunt' }],
    // The server's own text counts where there is one, but an action keeps its form.
    ['North left the table', { template: 'anything', messageKey: 'Activity:activity.playerLeave', params: north }],
    ['North joined the table', { template: 'playerJoin', messageKey: 'Activity:activity.unheardOf', data: north }],
    ['North → Fold', { ...act('fold'), messageKey: 'Activity:activity.playerLeave' }],
  ])('%s', (text, message) => {
    expect(formatActivityMessage(message, words)).toBe(text);
  });

  test('with the amounts in their place, whatever marks of direction a name has', () => {
    // U+2069 closes an isolate and U+202E turns the direction of the text. Left in the name, the
    // first would end the name's own isolate too early and let the second reach the amount.
    const data = { username: 'Nor\u2069\u202Eth', amount: 1 };
    // One line for each way a name gets into the text: a recipe for the template, the server's
    // key, an action and a winner.
    const lines: ActivityMessage[] = [
      { template: 'blindPost', data: { ...data, blindType: 'small blind' } },
      { template: 'anything', messageKey: 'Activity:activity.antePosted', params: data },
      { template: 'playerAction', data: { ...data, action: 'bet' } },
      { template: 'winners', data: { winners: [data] } },
    ];
    // The closing mark inside the name is gone, the turning one stays, and a new pair encloses
    // them.
    const name = '\u2068Nor\u202Eth\u2069';
    // The ante reads a plain 1 because a server text gets its params as they are; the other three
    // amounts pass through formatCurrency.
    expect(lines.map((line) => formatActivityMessage(line, words))).toEqual([
      `${name} posts small blind $1.00`,
      `${name} posts ante 1`,
      `${name} → Bet $1.00`,
      `${name} wins $1.00`,
    ]);
  });

  test('with every name as it is written, whatever it looks like', () => {
    // The name looks like a placeholder and like a replacement pattern, and it ends in a space. It
    // must come back unchanged, which works only if it is put in after the translation and the
    // tidying.
    const pieces = splitWinnerText({ username: '{{amount}} $& ', amount: 1, handRank: 'Flush' }, words);
    expect(pieces).toEqual([
      { kind: 'username', text: '{{amount}} $& ' },
      { kind: 'text', text: ' wins ' },
      { kind: 'amount', text: '$1.00' },
      { kind: 'text', text: ' with ' },
      { kind: 'handRank', text: 'Flush' },
    ]);
  });
});

describe('the log', () => {
  // The minute is a single digit: 2 gives 10:02. With null no timestamp is added, since spreading
  // false adds no field.
  const at = (minute: number | null, data: Record<string, unknown>): ActivityMessage => ({
    template: 'systemMessage',
    data: { ...data, ...(minute !== null && { timestamp: `2030-01-01T10:0${minute}:00Z` }) },
  });
  const read = (...messages: ActivityMessage[]) =>
    orderActivityMessages(messages).map(({ message }) => message.data?.message);

  // The two lines of minute 2 keep the order in which they came, b before c, though a moves ahead
  // of both.
  test('stands in the order of its times, lines without one at the end', () => {
    const lines = [
      at(null, { message: 'x' }),
      at(2, { message: 'b' }),
      at(1, { message: 'a' }),
      at(2, { message: 'c' }),
    ];
    expect(read(...lines)).toEqual(['a', 'b', 'c', 'x']);
  });

  test('tells of an event once, in the words that came last', () => {
    const fromServer = { template: 'playerAction', params: { eventId: 'e1' }, data: { message: 'server' } };
    // The event id counts whether it stands in params or in data, so the second line replaces the
    // first.
    expect(read(fromServer, at(1, { eventId: 'e1', message: 'table' }))).toEqual(['table']);
    // The number 1 and the text '1' are different events, as the identity keeps the quotes of the
    // text.
    expect(read(at(1, { eventId: 1 }), at(1, { eventId: '1' }))).toHaveLength(2);
  });

  test('leaves out a line that says the very same again', () => {
    // The same content with its fields in another order, so the identity can't depend on field
    // order. The third line below differs in its time alone and stays.
    const again = { data: { timestamp: '2030-01-01T10:01:00Z', message: 'a' }, template: 'systemMessage' };
    expect(read(at(1, { message: 'a' }), again, at(2, { message: 'a' }))).toEqual(['a', 'a']);
  });
});

test('colours follow the state and the name', () => {
  expect(activityRowColor({ template: 'stateChange', data: { state: 'HandComplete' } })).toBe('#9a9cab');
  expect(activityRowColor({ template: 'stateChange', data: { state: 'preFlop' } })).toBe('#82a894');
  expect(activityRowColor({ template: 'unheardOf' })).toBe('#8b8d99');
  // An empty name skips the hash and gets a colour of its own.
  expect([activityUserColor('abc'), activityUserColor('')]).toEqual(['#8fd8c4', '#e9eaef']);
});
