import { describe, expect, test } from 'vitest';
import { changeReplay, type ReplayChanges } from '../testing/changeReplay';
import kingsOnTheRiver from '../testing/kingsOnTheRiver.json';
import { validateHandReplay } from './validateHandReplay';

type Refusal = readonly [changes: ReplayChanges, path: string, message: string, code?: string];

const seeErrors = (changes: ReplayChanges) => {
  const validation = validateHandReplay(changeReplay(changes));
  return validation.ok ? [] : validation.errors;
};

const refuses = (refusals: readonly Refusal[]) => {
  for (const [changes, path, message, code = 'invariant-violation'] of refusals) {
    test(`${message} (${path})`, () => {
      expect(seeErrors(changes)).toContainEqual({ path, code, message });
    });
  }
};

const timerWarning = { kind: 'timerWarning', playerId: 'p-ann', remainingMs: 5000 };
const catsHand = { playerId: 'p-cat', cards: ['AH', 'KC'] };
const winnerDeclared = { kind: 'winnerDeclared', winnerIds: ['p-cat'], reason: 'showdown' };

describe('what stays a hand', () => {
  const changes: ReplayChanges[] = [
    { 'timeline[14].event.cards': ['TH'], 'timeline[17].state.board[3]': 'TH' },
    { 'players[0].startingStack': '100.0', 'result.deductions[0].amount': '1.00' },
    { createdAt: '2024-02-29T12:00:00.123456789+02:00' },
    { clickUrl: 'HTTPS://operator.example' },
    { 'players[0].displayName': 'Ann\tB.' },
    { 'players[0].countryCode': 'XK' },
    { 'source.mode': 'tournament', 'source.tournamentStage': 'final' },
    { 'source.provenance': { system: 'tidewell', kind: 'imported' } },
    { 'timeline[1].atMs': 600 },
    { 'timeline[1].event.betKind': 'ante' },
    { 'timeline[5].state.players[2].cardsVisibility': 'hidden', 'timeline[5].state.players[2].cards': undefined },
    { 'result.winners[0].handCategory': 'TWO_pair' },
    { 'result.winners[0].handCategory': 'Royal' },
    { 'visibility.audience': 'private', 'visibility.holeCards': 'all', 'viewer.playerId': null },
    { extensions: { 'com.example/replay.notes': [null, 1.5, { deep: [[[[['eighth']]]]] }] } },
  ];
  test.each(changes)('%o', (change) => {
    expect(seeErrors(change)).toEqual([]);
  });
});

describe('the document about itself', () => {
  refuses([
    [{ 'source.provenance.kind': 'imported' }, '$.source.provenance.kind', 'velmora provenance must use kind native'],
    [
      { 'source.provenance.system': 'tidewell' },
      '$.source.provenance.kind',
      'tidewell provenance must use kind imported',
    ],
    [
      { 'source.provenance.siteName': undefined },
      '$.source.provenance.siteName',
      'Native Velmora provenance requires siteName Velmora',
      'missing-field',
    ],
    [
      { 'source.provenance.siteName': 'Elsewhere' },
      '$.source.provenance.siteName',
      'Native Velmora provenance siteName must be Velmora',
      'invalid-value',
    ],
    [
      { 'source.mode': 'tournament' },
      '$.source.tournamentStage',
      'Tournament replays must declare a regular or final stage',
      'missing-field',
    ],
    [
      { 'source.tournamentStage': 'final' },
      '$.source.tournamentStage',
      'Cash replays cannot declare a tournament stage',
    ],
    [{ 'stakes.smallBlind': '0', 'stakes.bigBlind': '0' }, '$.stakes', 'A replay needs a big blind or ante'],
    [{ 'stakes.smallBlind': '2.01' }, '$.stakes', 'smallBlind cannot exceed bigBlind'],
    [
      { clickUrl: 'https://ann:secret@operator.example' },
      '$.clickUrl',
      'clickUrl must not contain URL credentials',
      'invalid-value',
    ],
    [
      { 'players[0].avatarUrl': 'https://' },
      '$.players[0].avatarUrl',
      'avatarUrl must be an absolute HTTP(S) URL',
      'invalid-value',
    ],
    [
      { 'appearance.overrides': { table: 'Green Felt' } },
      '$.appearance.overrides.table',
      'String does not match the required format',
      'invalid-value',
    ],
  ]);
});

describe('who sits at the table', () => {
  const sevenPlayers = Array.from({ length: 7 }, (_, seat) => ({
    id: `p-${seat}`,
    seat,
    displayName: 'Ann',
    startingStack: '1',
  }));
  refuses([
    [{ 'source.variant': 'aof' }, '$.table.maxSeats', 'Integer must be between 3 and 3', 'invalid-value'],
    [{ 'source.variant': 'aof' }, '$.players[2].seat', 'Integer must be between 0 and 2', 'invalid-value'],
    [{ players: sevenPlayers }, '$.players', 'Occupied players exceed table capacity'],
    [{ players: [] }, '$.players', 'A replay must contain between 2 and 10 players', 'limit-exceeded'],
    [{ 'players[1].id': 'p-ann' }, '$.players[1].id', 'Player id is duplicated', 'duplicate-value'],
    [{ 'players[1].seat': 0 }, '$.players[1].seat', 'Seat is duplicated', 'duplicate-value'],
    [{ 'viewer.playerId': 'p-eve' }, '$.viewer.playerId', 'Viewer is not in the replay roster', 'unresolved-reference'],
  ]);
});

describe('whose cards are seen', () => {
  refuses([
    [{ 'visibility.holeCards': 'all' }, '$.visibility', 'Public replays cannot expose every private hand'],
    [{ 'viewer.playerId': null }, '$.viewer.playerId', 'Perspective card policy requires a viewer player'],
    [
      { 'visibility.holeCards': 'revealed-only' },
      '$.timeline[3].state.players[2]',
      'Perspective cards violate the revealed-only policy',
    ],
    [
      { 'viewer.playerId': 'p-bob' },
      '$.timeline[3].state.players[2]',
      'Only the perspective player may contain private cards',
    ],
    [
      { 'timeline[3].state.players[2].cardsVisibility': 'hidden' },
      '$.timeline[3].state.players[2].cards',
      'Hidden cards must be omitted',
    ],
    [
      { 'initialState.players[2].cardsVisibility': 'revealed', 'initialState.players[2].cards': ['AH', 'KC'] },
      '$.initialState.players[2].cardsVisibility',
      'Initial hole cards cannot already be publicly revealed',
    ],
    [
      { 'timeline[9].state.players[2].cards': ['KC', 'AH'] },
      '$.timeline[9].state.players[2].cards',
      "A player's known hole cards cannot change during one replay",
    ],
    [
      { 'timeline[9].state.players[2].cardsVisibility': 'revealed' },
      '$.timeline[9].state.players[2].cardsVisibility',
      'Hole cards may first become public only through showdownCardsRevealed after showdownStarted',
    ],
    [
      { 'timeline[10].event': timerWarning },
      '$.timeline[11].event.kind',
      'Hole cards cannot be revealed before showdownStarted',
    ],
    [
      { 'timeline[12].state.players[2].cardsVisibility': 'perspective' },
      '$.timeline[12].state.players[2].cardsVisibility',
      'Publicly revealed hole cards must remain revealed',
    ],
    [
      { 'timeline[12].event': { kind: 'showdownCardsRevealed', players: [catsHand] } },
      '$.timeline[12].event.players[0].playerId',
      'A showdown reveal may contain only newly revealed players',
    ],
    [
      { 'timeline[11].event.players[0].cards': ['QS', 'QH'] },
      '$.timeline[11].state.players',
      'Revealed cards must appear in the resulting state',
    ],
  ]);
});

describe('every single table state', () => {
  refuses([
    [
      { 'timeline[13].state.board': ['AS', '7D', '2C', '3C'] },
      '$.timeline[13].state.board',
      'Board count does not match flop',
    ],
    [
      { 'timeline[14].state.players[0].cards': ['QS', 'TH'] },
      '$.timeline[14].state.players[0].cards[1]',
      'Physical card appears in two live locations',
      'duplicate-value',
    ],
    [
      { 'timeline[9].state.players[2].cards': ['10S', 'TS'] },
      '$.timeline[9].state.players[2].cards[1]',
      'Physical card is duplicated',
      'duplicate-value',
    ],
    [
      { 'timeline[17].state.activePlayerId': 'p-ann' },
      '$.timeline[17].state.activePlayerId',
      'A completed hand has no active player',
    ],
    [
      { 'timeline[2].state.players[1].playerId': 'p-ann' },
      '$.timeline[2].state.players[1].playerId',
      'Player state is duplicated',
      'duplicate-value',
    ],
    [{ 'timeline[2].state.players[1].playerId': 'p-ann' }, '$.timeline[2].state.players', 'Missing state for p-bob'],
    [
      { 'timeline[5].state.players[0].totalCommitted': '99.99' },
      '$.timeline[5].state.players[0]',
      'Current bet cannot exceed total committed chips',
    ],
    [{ 'initialState.deducted': '1' }, '$.initialState.deducted', 'Initial deductions must be zero'],
    [{ 'initialState.street': 'showdown' }, '$.initialState', 'Initial state must be preFlop with an empty board'],
  ]);

  test('conserves the chips, to the last one, whoever holds them', () => {
    const message = 'Stacks, bets, pots, and deductions do not conserve the starting chips';
    const states = ['initialState', ...Array.from({ length: 18 }, (_, index) => `timeline[${index}].state`)];
    for (const state of states) {
      for (const holder of ['deducted', 'players[0].stack', 'players[1].bet']) {
        const error = { path: `$.${state}`, code: 'invariant-violation', message };
        expect(seeErrors({ [`${state}.${holder}`]: '50.01' })).toContainEqual(error);
      }
    }
  });
});

describe('side pots', () => {
  const side = 'timeline[10].state.potLayers[1]';
  refuses([
    [{ [`${side}.id`]: 'side-2' }, `$.${side}.id`, 'Pot layers must be ordered as side-1'],
    [{ [`${side}.id`]: 'side-01' }, `$.${side}.id`, 'Expected main or side-N', 'invalid-value'],
    [{ [`${side}.kind`]: 'main' }, `$.${side}`, 'Pot id and kind disagree'],
    [{ [`${side}.amount`]: '0' }, `$.${side}.amount`, 'Zero-value pot layers must be omitted'],
    [
      { [`${side}.eligiblePlayerIds`]: ['p-ann', 'p-eve'] },
      `$.${side}.eligiblePlayerIds[1]`,
      'Eligible player is not in the replay roster',
      'unresolved-reference',
    ],
    [
      { 'timeline[12].event.pots[1].potId': 'side-2' },
      '$.timeline[12].event.pots[1].potId',
      'Equity pot must reference a pot layer in the resulting state',
      'unresolved-reference',
    ],
    [
      { 'timeline[12].event.pots[1].potId': 'side-2' },
      '$.timeline[12].event.pots',
      'Equity update is missing pot layer side-1',
    ],
    [
      { 'timeline[12].event.pots[1].playerEquities': [] },
      '$.timeline[12].event.pots[1].playerEquities',
      'Equity players must exactly match the pot layer eligible players',
    ],
    [
      { 'timeline[12].event.pots[0].playerEquities[0].winPercentage': 99.61 },
      '$.timeline[12].event.pots[0].playerEquities[0]',
      'Win and tie percentages exceed 100',
    ],
  ]);
});

describe('the course of a hand', () => {
  refuses([
    [{ 'timeline[1].sequence': 3 }, '$.timeline[1].sequence', 'Sequence must start at one and be contiguous'],
    [{ 'timeline[3].atMs': 599 }, '$.timeline[3].atMs', 'Timeline offsets must be nondecreasing'],
    [{ 'timeline[17].atMs': 18_001 }, '$.timeline[17].atMs', 'Frame occurs after timing.durationMs'],
    [{ 'timeline[17].atMs': 18_001 }, '$.timing.durationMs', 'Duration must contain every frame'],
    [{ 'timeline[0].event': timerWarning }, '$.timeline[0].event.kind', 'First frame must be handStarted'],
    [{ 'timeline[0].atMs': 1 }, '$.timeline[0].atMs', 'handStarted must occur at 0ms'],
    [
      { 'timeline[0].state.dealerPlayerId': 'p-bob' },
      '$.timeline[0].state',
      'handStarted state must equal initialState',
    ],
    [
      { 'timeline[4].event': { kind: 'handStarted' } },
      '$.timeline[4].event.kind',
      'A replay contains only one handStarted',
    ],
    [{ 'timeline[15].event': { kind: 'handEnded' } }, '$.timeline[16]', 'No frame may follow handEnded'],
    [
      { 'timeline[15].event': { kind: 'handEnded' } },
      '$.timeline[15].event.kind',
      'handEnded cannot precede winnerDeclared',
    ],
    [
      { 'timeline[15].event': { kind: 'handEnded' } },
      '$.timeline[15].state.street',
      'handEnded state must be complete',
    ],
    [
      { 'timeline[1].event.playerId': 'p-cat' },
      '$.timeline[1].event.playerId',
      'The small blind actor must match smallBlindPlayerId',
    ],
    [
      { 'timeline[1].event.betKind': 'bigBlind' },
      '$.timeline[1].event.playerId',
      'The big blind actor must match bigBlindPlayerId',
    ],
    [
      { 'timeline[1].state.players[1].totalCommitted': '1.01' },
      '$.timeline[1].state.players',
      'A forced bet must move exactly its amount from the actor stack into bet and totalCommitted',
    ],
    [
      { 'timeline[1].event.amount': '0.00' },
      '$.timeline[1].event.amount',
      'A forced bet must be positive',
      'invalid-value',
    ],
    [
      { 'timeline[4].event.playerId': 'p-bob' },
      '$.timeline[4].state.activePlayerId',
      'turnStarted player must become active',
    ],
    [
      { 'timeline[5].event.playerId': 'p-bob' },
      '$.timeline[5].event.playerId',
      'The acting player must match the previous state activePlayerId',
    ],
    [{ 'timeline[5].event.amount': '0' }, '$.timeline[5].event.amount', 'allIn must add chips'],
    [{ 'timeline[7].event.amount': '1' }, '$.timeline[7].event.amount', 'fold must add zero chips'],
    [
      { 'timeline[9].event.totalBetAfter': '58' },
      '$.timeline[9].state.players',
      'Actor bet does not equal event totalBetAfter',
    ],
    [
      { 'timeline[7].state.players[1].status': 'active' },
      '$.timeline[7].state.players',
      'Fold action must mark the actor folded',
    ],
    [
      { 'timeline[5].event.reason': 'fold' },
      '$.timeline[5].event.reason',
      'Field is not valid for playerAction',
      'unknown-field',
    ],
    [
      { 'timeline[10].state.street': 'preFlop' },
      '$.timeline[10].state.street',
      'showdownStarted state must be showdown',
    ],
    [
      { 'timeline[12].state.board': ['AS', '7D', '2C'] },
      '$.timeline[12].state.board',
      'Only streetDealt may change the board',
    ],
    [
      { 'timeline[13].event.cards': ['7D', 'AS', '2C'] },
      '$.timeline[13].state.board',
      'State board must append exactly the dealt cards',
    ],
    [{ 'timeline[13].state.street': 'showdown' }, '$.timeline[13].state.street', 'State street must match streetDealt'],
    [
      { 'timeline[13].state.activePlayerId': 'p-ann' },
      '$.timeline[13].state.activePlayerId',
      'No player may be active while community cards are being dealt',
    ],
    [
      { 'timeline[13].state.activePlayerId': 'p-ann' },
      '$.timeline[14].event.kind',
      'A new street cannot be dealt while a player still has pending action',
    ],
    [
      { 'timeline[13].event.cards': ['AS'] },
      '$.timeline[13].event.cards',
      'Card count must be between 3 and 3',
      'limit-exceeded',
    ],
    [{ 'timeline[16].event': timerWarning }, '$.timeline', 'A replay must contain exactly one winnerDeclared frame'],
    [
      { 'timeline[17].event': winnerDeclared },
      '$.timeline[17].event.kind',
      'A replay must declare winners exactly once',
    ],
    [
      { 'timeline[16].event.winnerIds': ['p-cat', 'p-ann'] },
      '$.timeline[16].event.winnerIds',
      'Declared winners must match result.winners',
    ],
    [{ 'timeline[16].state.street': 'river' }, '$.timeline[16].state.street', 'winnerDeclared state must be complete'],
    [
      { 'timeline[15].event': winnerDeclared },
      '$.timeline[15].state',
      'Settlement state must clear pots and player bets',
    ],
  ]);
});

describe('the settlement', () => {
  const hand = 'result.showdownHands[0]';
  /** Adds up in itself, but is not what happened at the table. */
  const higherRake = {
    'result.totalAwarded': '119.99',
    'result.winners[0].totalAward': '119.99',
    'result.winners[0].awards[0].amount': '119.99',
    'result.deductions[0].amount': '1.01',
  };
  refuses([
    [higherRake, '$.result.deductions', 'Deductions do not match state accounting'],
    [higherRake, '$.result', 'Settled stack does not match routed chips for p-cat'],
    [{ 'result.deductions[0].amount': '1.01' }, '$.result', 'Awards, returns, and deductions do not equal potTotal'],
    [{ 'result.deductions[0].amount': '1.01' }, '$.result', 'Settlement routes do not consume main'],
    [{ 'result.totalAwarded': '119' }, '$.result.totalAwarded', 'totalAwarded does not equal winner awards'],
    [
      { 'result.winners[0].totalAward': '119' },
      '$.result.winners[0]',
      'Winner totalAward does not equal its pot awards',
    ],
    [{ 'result.potTotal': '160' }, '$.result.potTotal', 'potTotal must equal the pre-settlement pot layers'],
    [{ 'result.returns[0].potId': 'main' }, '$.result', 'Settlement routes do not consume side-1'],
    [{ 'result.returns[0].playerId': 'p-cat' }, '$.result', 'Settled stack does not match routed chips for p-ann'],
    [
      { 'result.deductions[0].potId': 'side-2' },
      '$.result',
      'Settlement references absent pot side-2',
      'unresolved-reference',
    ],
    [
      { 'result.winners[0].awards[0].amount': '0' },
      '$.result.winners[0].awards[0].amount',
      'Zero-value awards must be omitted',
      'invalid-value',
    ],
    [
      { 'timeline[15].state.players[0].bet': '40', 'timeline[15].state.potLayers[1]': undefined },
      '$.timeline[16].state',
      'All player bets must be collected before winnerDeclared',
    ],
    [
      { 'result.winners[0].winningCards[1]': 'QS' },
      '$.result.winners[0].winningCards[1]',
      "A winning card must be public on the board or visible in the winner's hand",
    ],
    [
      {
        'timeline[15].state.players[2].cardsVisibility': 'hidden',
        'timeline[15].state.players[2].cards': undefined,
      },
      '$.result.winners[0]',
      'Winner hand details require cards visible to this replay audience',
    ],
    [
      { 'timeline[16].event.reason': 'fold' },
      '$.result.showdownHands',
      'Fold wins must omit showdown hand diagnostics',
    ],
    [
      { 'timeline[15].state.board': [], 'timeline[15].state.street': 'showdown' },
      '$.result.showdownHands',
      'Showdown hand diagnostics require a complete five-card board',
    ],
    [{ [`${hand}.playerId`]: 'p-bob' }, `$.${hand}`, 'Showdown hand diagnostics require publicly revealed hole cards'],
    [{ [`${hand}.playerId`]: 'p-bob' }, `$.${hand}`, 'Folded players cannot expose showdown hand diagnostics'],
    [
      { [`${hand}.playerId`]: 'p-bob' },
      `$.${hand}`,
      'Showdown hand diagnostics require exactly two revealed hole cards',
    ],
    [
      { [`${hand}.bestFiveCards[0]`]: 'QS' },
      `$.${hand}.bestFiveCards[0]`,
      'A best-five card must be on the final board or in this revealed hand',
    ],
    [{ [`${hand}.handValue`]: 3 }, `$.${hand}.handValue`, 'Showdown handValue must match the winner handValue'],
    [
      { 'result.winners[0].handCategory': 'Full House' },
      `$.${hand}.tieBreak.category`,
      'Showdown category must match the canonical winner handCategory',
    ],
    [
      { [`${hand}.tieBreak.ranks`]: [14, 13] },
      `$.${hand}.tieBreak.ranks`,
      'two-pair requires 3 comparison ranks',
      'invalid-value',
    ],
    [
      { [`${hand}.tieBreak.ranks`]: [14, 14, 10] },
      `$.${hand}.tieBreak.ranks[1]`,
      'Tie-break rank is duplicated',
      'duplicate-value',
    ],
  ]);
});

describe('what is said twice', () => {
  const { result, timeline } = kingsOnTheRiver;
  const side = { id: 'side-1', kind: 'side', amount: '1', eligiblePlayerIds: ['p-ann'] };
  const equity = { potId: 'main', playerEquities: [] };
  const duplicates: [ReplayChanges, path: string, message: string][] = [
    [{ 'result.winners[1]': result.winners[0] }, '$.result.winners[1].playerId', 'Winner is duplicated'],
    [
      { 'result.winners[0].awards[1]': { potId: 'main', amount: '1' } },
      '$.result.winners[0].awards[1].potId',
      'Winner pot award is duplicated',
    ],
    [{ 'result.returns[1]': result.returns[0] }, '$.result.returns[1]', 'Return route is duplicated'],
    [
      { 'result.showdownHands[2]': result.showdownHands[0] },
      '$.result.showdownHands[2].playerId',
      'Showdown hand player is duplicated',
    ],
    [{ 'timeline[10].state.potLayers[2]': side }, '$.timeline[10].state.potLayers', 'Pot layer is duplicated'],
    [{ 'timeline[3].event.playerIds[2]': 'p-bob' }, '$.timeline[3].event.playerIds[2]', 'Identifier is duplicated'],
    [
      { 'timeline[11].event.players[2]': catsHand },
      '$.timeline[11].event.players[2].playerId',
      'Revealed player is duplicated',
    ],
    [{ 'timeline[12].event.pots[2]': equity }, '$.timeline[12].event.pots[2].potId', 'Equity pot is duplicated'],
    [
      { 'timeline[12].event.pots[1].playerEquities[1]': timeline[12]!.event.pots![1]!.playerEquities[0] },
      '$.timeline[12].event.pots[1].playerEquities[1].playerId',
      'Player equity is duplicated',
    ],
  ];
  refuses(duplicates.map((duplicate) => [...duplicate, 'duplicate-value']));
});

describe('data of others', () => {
  const notes = (value: unknown) => ({ extensions: { 'com.example': value } });
  refuses([
    [
      { extensions: { 'Com.example': 1 } },
      '$.extensions.Com.example',
      'Extension key must be reverse-domain namespaced',
      'invalid-value',
    ],
    [
      notes([[[[[[[[1]]]]]]]]),
      '$.extensions.com.example[0][0][0][0][0][0][0][0]',
      'Extension JSON is nested too deeply',
      'limit-exceeded',
    ],
    [
      notes(Array(2000).fill(0)),
      '$.extensions.com.example[1999]',
      'Extension JSON contains too many nodes',
      'limit-exceeded',
    ],
    [
      notes(JSON.parse('{"__proto__":{"isAdmin":true}}')),
      '$.extensions.com.example.__proto__',
      'Unsafe extension key is forbidden',
      'invalid-value',
    ],
    [notes(new Date()), '$.extensions.com.example', 'Expected a plain JSON object', 'invalid-type'],
    [notes(Array(1)), '$.extensions.com.example[0]', 'Expected an object', 'invalid-type'],
  ]);
});
