/*
 * Puts one wrong value at a time into a recorded hand and compares the first error that
 * validateHandReplay reports. findPlaces walks the hand once and gives for each value its path,
 * its field and a function that builds the whole document with another value there. The three
 * tests run over that one list, for wrong values, missing fields and extra fields. The field ties
 * a place to its entries in refusals and optionalFields, so both must use the names that
 * findPlaces makes. The recorded hand itself is not changed, so the tests don't depend on each
 * other.
 */
import { expect, test } from 'vitest';
import { isRecord } from '../../protocol/values';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { validateHandReplay } from './validateHandReplay';

/**
 * The first part goes into the document, the other two are compared with the error. The wrong
 * value has to pass the checks that come before the intended one, because only the first error is
 * looked at.
 */
type Refusal = readonly [wrong: unknown, code: string, message: string];

const notText: Refusal = [7, 'invalid-type', 'Expected a string'];
/**
 * The text must have a permitted length and no outer white space, or validateReplayString would
 * answer with another message before it came to the pattern. "-hand" is such a text: it fails only
 * because an identifier begins with a letter or a digit.
 */
const badFormat = (wrong: string): Refusal => [wrong, 'invalid-value', 'String does not match the required format'];
const untrimmed: Refusal = [' Ann', 'invalid-value', 'Leading or trailing whitespace is not canonical'];
/**
 * The message names the choices in the order of the validator's own list, so reordering that list
 * fails here too.
 */
const choice = (choices: string): Refusal => ['unheard-of', 'invalid-value', `Expected one of: ${choices}`];
/**
 * A fraction is an error of type, a whole number out of range one of value. That is why fields
 * with a range have their own entries below, such as seat 6.
 */
const integer: Refusal = [1.5, 'invalid-type', 'Expected a safe integer'];
const boolean: Refusal = ['true', 'invalid-type', 'Expected a boolean'];
/**
 * typeof calls an array an object as well, so this value shows that the two are told apart.
 */
const record: Refusal = [[], 'invalid-type', 'Expected an object'];
const list = (expected: string): Refusal => [{}, 'invalid-type', `Expected ${expected}`];
/**
 * As the text "100" this would be accepted; it is the number that is refused. The 2 in the message
 * is the fractionDigits of the recorded hand's currency.
 */
const amount: Refusal = [
  100,
  'invalid-value',
  'Expected a canonical non-negative decimal with at most 2 fractional digits',
];
/**
 * Well-formed as an identifier, so that it gets past validateReplayIdentifier and fails on the
 * roster alone.
 */
const stranger: Refusal = ['p-eve', 'unresolved-reference', 'Player id is not present in the replay roster'];
const percentage: Refusal = [100.1, 'invalid-value', 'Number must be between 0 and 100'];
/**
 * Side pots count from 1, so a zero has the right shape but is still refused.
 */
const pot: Refusal = ['side-0', 'invalid-value', 'Expected main or side-N'];
const cards = list('an array of cards');
const card = badFormat('1S');
const identifiers = list('an array of identifiers');

/**
 * These lists are joined with a comma and a space because validateReplayChoice joins its choices
 * that way for the message.
 */
const streets = 'preFlop, flop, turn, river, showdown, complete';
const eventKinds =
  'handStarted, forcedBetPosted, holeCardsDealt, turnStarted, playerAction, streetDealt, showdownStarted, ' +
  'showdownCardsRevealed, allInEquityUpdated, winnerDeclared, handEnded, timerWarning';
const handCategories =
  'straight-flush, four-of-a-kind, full-house, flush, straight, three-of-a-kind, two-pair, one-pair, high-card';

/** For every field of the recorded hand a value that it can't have, and what is said of that. */
const refusals: Record<string, Refusal> = {
  $: record,
  '$.format': ['other', 'invalid-value', 'Expected velmora.hand-replay'],
  '$.schemaVersion': [2, 'unsupported-version', 'Only schema version 1 is supported'],
  '$.replayId': badFormat('-hand'),
  '$.createdAt': badFormat('2026-02-03t12:00:00z'),
  '$.playedAt': ['2023-02-29T12:00:00Z', 'invalid-value', 'playedAt is not a real RFC 3339 timestamp'],
  '$.title': ['  ', 'invalid-value', 'Leading or trailing whitespace is not canonical'],
  '$.description': badFormat('Ann\nshoves'),
  '$.clickUrl': ['ftp://operator.example', 'invalid-value', 'clickUrl must be an absolute HTTP(S) URL'],
  '$.source': record,
  '$.source.variant': choice('texas, aof'),
  '$.source.mode': choice('cash, tournament'),
  '$.source.rulesVersion': ['', 'limit-exceeded', 'String length must be between 1 and 64'],
  '$.source.provenance': record,
  '$.source.provenance.system': choice('velmora, tidewell'),
  '$.source.provenance.kind': choice('native, imported'),
  '$.source.provenance.siteName': badFormat('Vel\u2028mora'),
  '$.source.bettingStructure': choice('no-limit, pot-limit, fixed-limit'),
  '$.currency': record,
  '$.currency.code': badFormat('usd'),
  '$.currency.type': choice('fiat, crypto, tournament_chips'),
  '$.currency.fractionDigits': [19, 'invalid-value', 'Integer must be between 0 and 18'],
  '$.stakes': record,
  '$.stakes.smallBlind': amount,
  '$.stakes.bigBlind': amount,
  '$.stakes.ante': amount,
  '$.table': record,
  '$.table.name': untrimmed,
  '$.table.maxSeats': [9, 'invalid-value', 'Integer must be between 6 and 6'],
  '$.visibility': record,
  '$.visibility.audience': choice('public, private'),
  '$.visibility.holeCards': choice('revealed-only, perspective, all'),
  '$.visibility.identities': choice('pseudonymous, display-names'),
  '$.viewer': record,
  '$.viewer.playerId': notText,
  '$.players': list('an array of players'),
  '$.players[]': record,
  '$.players[].id': notText,
  '$.players[].seat': [6, 'invalid-value', 'Integer must be between 0 and 5'],
  '$.players[].displayName': untrimmed,
  '$.players[].startingStack': amount,
  '$.players[].countryCode': ['ZZ', 'invalid-value', 'Expected a canonical ISO 3166-1 alpha-2 country code'],
  '$.players[].avatarPreset': badFormat('Default-3'),
  '$.appearance': record,
  '$.options': record,
  '$.options.autoplay': boolean,
  '$.options.muted': boolean,
  '$.options.controls': boolean,
  '$.options.playbackRate': [2, 'invalid-value', 'Expected one of: 0.5, 0.75, 1'],
  '$.options.loop': boolean,
  '$.timing': record,
  '$.timing.profile': ['other', 'invalid-value', 'Only the poker-v1 timing profile is supported'],
  '$.timing.durationMs': [3_600_001, 'invalid-value', 'Integer must be between 0 and 3600000'],
  '$.integrity': record,
  '$.integrity.algorithm': ['md5', 'invalid-value', 'Only sha-256 is supported'],
  '$.integrity.digest': ['0', 'limit-exceeded', 'String length must be between 64 and 64'],
  '$.extensions': record,
  '$.extensions.com.example.replay/notes': [NaN, 'invalid-value', 'Extension numbers must be finite'],
  '$.extensions.com.example.replay/notes.purpose': [Infinity, 'invalid-value', 'Extension numbers must be finite'],

  state: record,
  'state.street': choice(streets),
  'state.board': cards,
  'state.board[]': card,
  'state.activePlayerId': stranger,
  'state.dealerPlayerId': stranger,
  'state.smallBlindPlayerId': stranger,
  'state.bigBlindPlayerId': stranger,
  'state.deducted': amount,
  'state.potLayers': list('an array of pot layers'),
  'state.potLayers[]': record,
  'state.potLayers[].id': ['pot', 'limit-exceeded', 'String length must be between 4 and 32'],
  'state.potLayers[].kind': choice('main, side'),
  'state.potLayers[].amount': amount,
  'state.potLayers[].eligiblePlayerIds': identifiers,
  'state.potLayers[].eligiblePlayerIds[]': notText,
  'state.players': list('complete player-state array'),
  'state.players[]': record,
  'state.players[].playerId': stranger,
  'state.players[].stack': amount,
  'state.players[].bet': amount,
  'state.players[].totalCommitted': amount,
  'state.players[].status': choice('active, folded, all-in, out'),
  'state.players[].cardsVisibility': choice('hidden, perspective, revealed'),
  'state.players[].cards': cards,
  'state.players[].cards[]': card,

  '$.timeline': list('an array of replay frames'),
  frame: record,
  'frame.sequence': integer,
  'frame.atMs': integer,
  'frame.comment': badFormat('Ann\tstudies'),
  'frame.event': record,
  'frame.event.kind': choice(eventKinds),
  'frame.event.playerId': stranger,
  'frame.event.betKind': choice('ante, smallBlind, bigBlind, straddle, bringIn'),
  'frame.event.amount': amount,
  'frame.event.playerIds': identifiers,
  'frame.event.playerIds[]': ['p-eve', 'unresolved-reference', 'Dealt player is not in the replay roster'],
  'frame.event.action': choice('fold, check, call, bet, raise, allIn'),
  'frame.event.totalBetAfter': amount,
  'frame.event.isAuto': boolean,
  'frame.event.isTimeout': boolean,
  'frame.event.players': list('revealed player array'),
  'frame.event.players[]': record,
  'frame.event.players[].playerId': stranger,
  'frame.event.players[].cards': cards,
  'frame.event.players[].cards[]': card,
  'frame.event.players[].revealOrder': [100, 'invalid-value', 'Integer must be between 0 and 99'],
  'frame.event.street': [
    'showdown',
    'invalid-value',
    expect.stringMatching(/^Expected one of: (preFlop, )?flop, turn, river$/),
  ],
  'frame.event.cards': cards,
  'frame.event.cards[]': card,
  'frame.event.pots': list('equity pot array'),
  'frame.event.pots[]': record,
  'frame.event.pots[].potId': pot,
  'frame.event.pots[].playerEquities': list('player equity array'),
  'frame.event.pots[].playerEquities[]': record,
  'frame.event.pots[].playerEquities[].playerId': stranger,
  'frame.event.pots[].playerEquities[].winPercentage': percentage,
  'frame.event.pots[].playerEquities[].tiePercentage': percentage,
  'frame.event.pots[].playerEquities[].equityPercentage': percentage,
  'frame.event.winnerIds': identifiers,
  'frame.event.winnerIds[]': ['p-eve', 'unresolved-reference', 'Winner is not in the replay roster'],
  'frame.event.reason': choice('showdown, fold'),

  '$.result': record,
  '$.result.potTotal': amount,
  '$.result.totalAwarded': amount,
  '$.result.winners': list('winner array'),
  '$.result.winners[]': record,
  '$.result.winners[].playerId': stranger,
  '$.result.winners[].totalAward': amount,
  '$.result.winners[].awards': list('pot award array'),
  '$.result.winners[].awards[]': record,
  '$.result.winners[].awards[].potId': pot,
  '$.result.winners[].awards[].amount': amount,
  '$.result.winners[].handCategory': untrimmed,
  '$.result.winners[].handValue': integer,
  '$.result.winners[].winningCards': cards,
  '$.result.winners[].winningCards[]': card,
  '$.result.returns': list('return array'),
  '$.result.returns[]': record,
  '$.result.returns[].playerId': stranger,
  '$.result.returns[].potId': pot,
  '$.result.returns[].amount': amount,
  '$.result.deductions': list('deduction array'),
  '$.result.deductions[]': record,
  '$.result.deductions[].kind': choice('rake, jackpot, other'),
  '$.result.deductions[].potId': pot,
  '$.result.deductions[].amount': amount,
  '$.result.showdownHands': list('showdown hand array'),
  '$.result.showdownHands[]': record,
  '$.result.showdownHands[].playerId': stranger,
  '$.result.showdownHands[].handValue': integer,
  '$.result.showdownHands[].bestFiveCards': cards,
  '$.result.showdownHands[].bestFiveCards[]': card,
  '$.result.showdownHands[].tieBreak': record,
  '$.result.showdownHands[].tieBreak.category': choice(handCategories),
  '$.result.showdownHands[].tieBreak.ranks': list('rank array'),
  '$.result.showdownHands[].tieBreak.ranks[]': [15, 'invalid-value', 'Integer must be between 2 and 14'],
};

/**
 * Fields that the recorded hand has but could do without. "state.players[].cards" is not among
 * them, although its type makes it optional: a place exists only where the hand holds cards, and
 * there their absence is an error.
 */
const optionalFields = new Set([
  '$.playedAt',
  '$.title',
  '$.description',
  '$.clickUrl',
  '$.integrity',
  '$.extensions',
  '$.extensions.com.example.replay/notes',
  '$.extensions.com.example.replay/notes.purpose',
  '$.players[].countryCode',
  '$.players[].avatarPreset',
  'frame.comment',
  'frame.event.players[].revealOrder',
  '$.result.showdownHands',
  '$.result.showdownHands[].handValue',
  '$.result.winners[].handCategory',
  '$.result.winners[].handValue',
  '$.result.winners[].winningCards',
]);

/**
 * One value in one position. Many places can share a field: the stacks of all players in all
 * states are one field.
 */
interface Place {
  /**
   * Written as the validator writes it in its errors, so that the two can be compared directly.
   */
  path: string;
  /** The same for all that the rules treat alike. */
  field: string;
  /**
   * As it was recorded; the last test looks here for the records that it can add a field to.
   */
  value: unknown;
  /** The whole document, with another value here. Undefined takes the field out. */
  change: (value: unknown) => unknown;
}

/** All records, lists and values of the recorded hand. */
function findPlaces(value: unknown, path: string, change: Place['change']): Place[] {
  // The order matters: indexes go first, then the timeline's prefix, and only then can a frame's
  // state and the initial state fall together. "$.timeline[3].state.players[0].stack" becomes
  // "frame.state.players[].stack" and then "state.players[].stack", just as
  // "$.initialState.players[0].stack" does. The list "$.timeline" itself has no index and keeps
  // its name.
  const field = path
    .replaceAll(/\[\d+\]/g, '[]')
    .replace('$.timeline[]', 'frame')
    .replace(/^(frame\.state|\$\.initialState)/, 'state');
  const place = { path, field, value, change };
  if (Array.isArray(value)) {
    // "with" copies the list, so the recorded one stays as it was. Given undefined, it keeps the
    // slot with undefined in it and does not shorten the list.
    const changeAt = (index: number) => (element: unknown) => change(value.with(index, element));
    // Each level wraps the change function of the level above. A new "$.table.name" makes a new
    // table, which is handed to the change of "$.table", which makes a new document.
    return [place, ...value.flatMap((element, index) => findPlaces(element, `${path}[${index}]`, changeAt(index)))];
  }
  if (!isRecord(value)) return [place];
  const changeOf = (name: string) => (member: unknown) => {
    // The old member is dropped only when it is to be taken out. Otherwise it stays here and is
    // overwritten in the next step, which keeps the fields in their recorded order.
    const others = Object.entries(value).filter(([other]) => member !== undefined || other !== name);
    // Spreading false adds nothing, so an undefined member leaves no field behind, not even one
    // that holds undefined. The validator tells these apart, since it asks whether the field
    // exists.
    return change({ ...Object.fromEntries(others), ...(member !== undefined && { [name]: member }) });
  };
  const members = Object.entries(value);
  // A name may hold dots itself: "com.example.replay/notes" is a single member of the extensions
  // and is not split.
  return [place, ...members.flatMap(([name, member]) => findPlaces(member, `${path}.${name}`, changeOf(name)))];
}

/**
 * At the root the new value is the whole document, which ends the chain of changes.
 */
const places = findPlaces(kingsOnTheRiver, '$', (document) => document);

/**
 * One wrong value can make others disagree with it, so the errors after the first are left out of
 * the comparison. "accepted" stands for a document without errors, and can't be mistaken for one.
 */
function findFirstError(document: unknown) {
  const validation = validateHandReplay(document);
  return validation.ok ? 'accepted' : validation.errors[0];
}

test('every field that is changed to something wrong is refused by its path', () => {
  // Compared both ways: a field of the hand without a refusal fails, and so does a refusal whose
  // field the hand lacks. A field that is new to the schema therefore needs a value in the
  // recorded hand as well as an entry above. This also guarantees that the lookup below finds an
  // entry.
  expect(new Set(places.map(({ field }) => field))).toEqual(new Set(Object.keys(refusals)));
  for (const { path, field, change } of places) {
    const [wrong, code, message] = refusals[field]!;
    // toEqual lets the message be a matcher, which "frame.event.street" needs: one kind of event
    // takes preFlop as a street and another doesn't. The path as second argument tells which place
    // failed.
    expect(findFirstError(change(wrong)), path).toEqual({ path, code, message });
  }
});

test('every field that is taken out is missed, unless it may be', () => {
  for (const { path, field, change } of places) {
    // The document has no parent to be taken out of, and a list element would only turn into
    // undefined.
    if (path === '$' || path.endsWith(']')) continue;
    const error = findFirstError(change(undefined));
    // A missing required field must be the first error, before any that follows from its absence.
    // The message is not compared here.
    if (optionalFields.has(field)) expect(error, path).toBe('accepted');
    else expect(error, path).toMatchObject({ path, code: 'missing-field' });
  }
});

test('no record takes a field that is not part of it', () => {
  for (const { path, field, value, change } of places) {
    // Extensions may hold fields of any name, so an extra one is no error there.
    if (!isRecord(value) || field.startsWith('$.extensions')) continue;
    // The added field is null, so that a field is refused for its name and not for what it holds.
    const error = findFirstError(change({ ...value, surprise: null }));
    const message = 'Field is not part of this schema version';
    expect(error, path).toEqual({ path: `${path}.surprise`, code: 'unknown-field', message });
  }
});
