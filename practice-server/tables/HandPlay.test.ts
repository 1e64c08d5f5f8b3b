/*
 * Plays whole hands with known cards at a table on a hand-moved clock, and checks what each guest
 * was told. `deal` seats the guests and starts a hand, `play` carries out actions and lets the
 * chips be swept after each, and the helpers below them condense the recorded frames. Because
 * cards, stacks and time are fixed, amounts and waits can be compared exactly. The blinds at the
 * usual table are 1 and 2, which most of the sums below start from.
 */
import { describe, expect, test } from 'vitest';
import type { GameplayEventKind, GameplayEventOf } from '../../src/protocol/gameplay';
import type { StackedCards } from '../poker/deal';
import { Evening, type Guest, type ToldFrame } from '../testing/Evening';
import { allInOrFoldTable } from './TableSettings';

/** Seat 0 has the best hand, then 1, then 2. */
const cards: StackedCards = {
  holeCards: { 0: ['AS', 'AH'], 1: ['KS', 'KH'], 2: ['QS', 'QH'] },
  board: ['2C', '3D', '7H', '8S', '10C'],
};
/**
 * As long as the pause in HandPlay before bets go to the pot. If it were shorter, the next step in
 * `play` would come before the new street is open.
 */
const SWEEP_MS = 700;

/** Players with these stacks at seats 0, 1, ... and their first hand just dealt. The button is at seat 0. */
function deal(stacks: readonly number[], evening = new Evening()): { evening: Evening; guests: Guest[] } {
  // The cards have to be in the script before the hand starts, since the deal is fixed from then
  // on.
  evening.table.script.cards.push(cards);
  const guests = stacks.map((stack, seat) => evening.seat(`Player${seat}`, seat, stack));
  // Drops what was told while people sat down, so that the outlines begin with the hand itself.
  for (const guest of guests) guest.told = guest.told.filter(({ name }) => name.startsWith('authentication'));
  evening.startHand();
  return { evening, guests };
}

/** Who does what, in order: "0 raise 6, 1 fold". */
function play({ evening, guests }: ReturnType<typeof deal>, actions: string): void {
  for (const step of actions.split(', ')) {
    const [seat, action, amount] = step.split(' ');
    // Actions without an amount, such as "1 fold", are sent with 0.
    guests[Number(seat)]!.act(action!, Number(amount ?? 0));
    evening.clock.advance(SWEEP_MS);
  }
}

/** A hand's frames in short, without those for the log: events by their kind, snapshots by what the table shows. */
function outline(frames: readonly ToldFrame[]): string[] {
  // A frame that yields an empty list vanishes from the outline.
  return frames.flatMap(({ name, data }) => {
    if (name === 'room/gameplayEvent') return [data.kind as GameplayEventKind];
    if (name === 'room/playerTurn') return ['playerTurn'];
    if (name !== 'room/stateUpdate') return [];
    const { stateName, visiblePot, communityCards } = data.state as Record<string, unknown>;
    // Gives 'flop $4 2C 3D 7H', for example. Before the flop there are no cards, and the trim
    // takes off the space left behind the pot.
    return [`${String(stateName)} $${String(visiblePot)} ${(communityCards as string[]).join(' ')}`.trim()];
  });
}

function findEvents<K extends GameplayEventKind>(guest: Guest, kind: K): GameplayEventOf<K>[] {
  return guest.all('room/gameplayEvent').filter((event) => event.kind === kind) as GameplayEventOf<K>[];
}

function getVisiblePots(guest: Guest): (number | undefined)[] {
  // Side pots may be missing from the state; the main pot then stands alone in the list.
  const { visiblePot, visibleSidePots = [] } = guest.last('room/stateUpdate').state;
  return [visiblePot, ...visibleSidePots.map((pot) => pot.amount)];
}

const getBalances = (guest: Guest): (number | undefined)[] =>
  guest.last('room/stateUpdate').state.players!.map((player) => player.balance);

describe('a client hears of a hand in the order in which it can show it', () => {
  // The pot shown stays at $0 while bets lie before the players, and becomes $4 only with the
  // flop: 2 from each. In the all-in, chances come once before the flop and once after each of
  // three streets, so four times. That outline ends without a payout, because `play` stops the
  // clock just as the winners are announced.
  test.each<[string, string, string[]]>([
    [
      'won when everybody else folds',
      '0 call, 1 check, 1 bet 4, 0 fold',
      [
        'preFlop $0',
        'handStarted',
        'turnStarted',
        'playerTurn',
        'playerAction',
        'preFlop $0',
        'turnStarted',
        'playerAction',
        'preFlop $0',
        'flop $4 2C 3D 7H',
        'streetDealt',
        'turnStarted',
        'playerAction',
        'flop $4 2C 3D 7H',
        'turnStarted',
        'playerTurn',
        'playerAction',
        'showdownFold $4 2C 3D 7H',
        'winnerDeclared',
        'handEnded',
        'showdownFold $0 2C 3D 7H',
      ],
    ],
    [
      'all-in before the flop',
      '0 all-in, 1 call',
      [
        'preFlop $0',
        'handStarted',
        'turnStarted',
        'playerTurn',
        'playerAction',
        'preFlop $0',
        'turnStarted',
        'playerAction',
        'preFlop $0',
        'preFlop $200',
        'showdownStarted',
        'showdownCardsRevealed',
        'allInEquityUpdated',
        'streetDealt',
        'allInEquityUpdated',
        'streetDealt',
        'allInEquityUpdated',
        'streetDealt',
        'allInEquityUpdated',
        'showdown $200 2C 3D 7H 8S 10C',
        'winnerDeclared',
        'handEnded',
      ],
    ],
  ])('%s', (_, actions, expected) => {
    // Seen from seat 0: 'turnStarted' comes for both players, 'playerTurn' only when seat 0 itself
    // is asked.
    const table = deal([100, 150]);
    play(table, actions);
    expect(outline(table.guests[0]!.told)).toEqual(expected);
  });

  test('with numbers that never skip or repeat, on over the hands', () => {
    const table = deal([100, 150]);
    play(table, '0 fold');
    table.evening.startHand();
    // The button has moved on, so seat 1 is first to act in the second hand.
    play(table, '1 fold');
    const [guest] = table.guests as [Guest];
    const events = guest.all('room/gameplayEvent').map((event) => event.sequence);
    // Events must count 1, 2, 3 without a gap, across both hands.
    expect(events).toEqual(events.map((_, index) => index + 1));
    const snapshots = guest.all('room/stateUpdate').map((frame) => frame.seq!);
    // Snapshots need only rise: the list has to equal its own sorted copy without duplicates. The
    // comparison by number matters, as a plain sort would put 10 before 9.
    expect(snapshots).toEqual([...new Set(snapshots)].sort((one, other) => one - other));
  });
});

// A showdown on the river takes 400 ms longer than a fold. The three streets still to be shown
// after an early all-in add another 4,400 ms to that: 4,080 + 4,400 = 8,480.
test.each([
  ['a fold', '0 fold', 3_680],
  ['a showdown on the river', '0 call, 1 check, 1 check, 0 check, 1 check, 0 check, 1 check, 0 check', 4_080],
  ['an all-in before the flop', '0 all-in, 1 call', 8_480],
])('after %s the next hand waits until the client has shown it all', (_, actions, expectedMs) => {
  const table = deal([100, 150]);
  play(table, actions);
  // The wait is measured between the server's own time stamps, from the end of one hand to the
  // start of the next.
  const endedAt = Date.parse(findEvents(table.guests[0]!, 'handEnded')[0]!.serverTime);
  table.evening.startHand();
  const [first, second] = findEvents(table.guests[0]!, 'handStarted');
  expect(first).toBeDefined();
  expect(Date.parse(second!.serverTime) - endedAt).toBe(expectedMs);
});

// All three can match 80, which makes a main pot of 240 for the aces. Seats 1 and 2 put in 40 more
// each, a side pot of 80 for the kings. The last 80 of seat 1 has no match and goes back.
test('side pots, returned chips and the winners of each reach the players in dollars', () => {
  const table = deal([80, 200, 120]);
  play(table, '0 all-in, 1 all-in, 2 all-in');
  const [winner] = findEvents(table.guests[0]!, 'winnerDeclared');
  expect(winner).toMatchObject({
    returns: [{ userId: table.guests[1]!.userId, amount: 80 }],
    winners: [
      { username: 'Player1', winAmount: 80, sidePotAmounts: [{ amount: 80, potIndex: 1 }], handCategory: 'One Pair' },
      { username: 'Player0', winAmount: 240, wonAmount: 240, mainPotAmount: 240, balanceAfterSettlement: 240 },
    ],
    nonWinners: [{ username: 'Player2', winAmount: 0 }],
  });
  // What nobody matched lies apart until it goes back.
  expect(getVisiblePots(table.guests[0]!)).toEqual([240, 80, 80]);
  // The stacks stay empty until the payout, though the winners are already known.
  expect(getBalances(table.guests[0]!)).toEqual([0, 0, 0]);
  // Long enough for the payout, but short of the next hand, whose blinds would change the
  // balances. Seat 1 then has 80 won and 80 returned.
  table.evening.clock.advance(6_000);
  expect(getBalances(table.guests[0]!)).toEqual([240, 160, 0]);
});

// The bet of 10 doesn't show in the pots yet, because there is only the main pot of 3 × 80. Once
// it is called and swept there is a side pot of 20, and from then on a bet counts at once: 20 + 30
// = 50.
test('from the first side pot on, every bet is seen in the pots at once', () => {
  const table = deal([80, 200, 200]);
  const [guest] = table.guests as [Guest];
  play(table, '0 all-in, 1 call, 2 call, 1 bet 10');
  expect(getVisiblePots(guest)).toEqual([240]);
  play(table, '2 call');
  expect(getVisiblePots(guest)).toEqual([240, 20]);
  play(table, '1 bet 30');
  expect(getVisiblePots(guest)).toEqual([240, 50]);
  // Seat 2 has 200 - 80 - 10 = 110 left, and 50 + 110 = 160. Nothing is split off as unmatched,
  // since seat 1 still has chips and may call.
  play(table, '2 all-in');
  expect(getVisiblePots(guest)).toEqual([240, 160]);
});

describe('a player who doesn’t answer', () => {
  test('is warned, then checks or folds, and sits out after the second time', () => {
    const table = deal([100, 150]);
    const [guest] = table.guests as [Guest];
    // Together with the 6 seconds below this brackets the time limit: a warning but no action
    // after 15 seconds, a fold by 21.
    table.evening.clock.advance(15_000);
    expect(findEvents(guest, 'timerWarning')).toHaveLength(1);
    expect(findEvents(guest, 'playerAction')).toHaveLength(0);
    table.evening.clock.advance(6_000);
    expect(findEvents(guest, 'playerAction')).toMatchObject([{ actorUserId: guest.userId, action: 'fold' }]);

    table.evening.startHand();
    // Seat 0 is in the big blind now and has nothing more to call, so running out of time means a
    // check and not a fold.
    play(table, '1 call');
    // Both checks are seat 0's, before and on the flop. Two full waits of over 15 seconds wouldn't
    // fit in here: after the second missed turn the player is no longer waited for that long.
    table.evening.clock.advance(22_000);
    expect(findEvents(guest, 'playerAction').slice(-2)).toMatchObject([{ action: 'check' }, { action: 'check' }]);
    play(table, '1 bet 4');
    table.evening.clock.advance(10_000);
    expect(guest.last('room/stateUpdate').state.players![0]).toMatchObject({ isSitOut: true });
    // Ends the sitting out: in the next hand the player is asked again.
    guest.say('room/rejoinNextHand', { roomId: 't1', userId: guest.userId });
    table.evening.startHand();
    expect(guest.last('room/playerTurn').handId).toBe(table.evening.table.hand?.ids.handId);
  });

  test('is asked again after the link was lost', () => {
    const { evening, guests } = deal([100, 150]);
    const [guest] = guests as [Guest];
    const turn = guest.last('room/playerTurn');
    guest.link.closed();
    expect(guests[1]!.last('player/updatePlayerConnectionStatus')).toMatchObject({ isDisconnected: true });
    const again = evening.invite('Player0');
    expect(again.last('room/joinSuccessful').state.players![0]).toMatchObject({ cards: ['AS', 'AH'] });
    // Compared as a whole, so the ids in the repeated question have to be the old ones.
    expect(again.last('room/playerTurn')).toEqual(turn);
  });
});

// After a big blind of 2 the smallest raise is to 4, so 3 is too little. A check isn't offered
// because seat 0 still has 1 to call.
test.each([
  ['an amount below the smallest raise', 'raise', 3],
  ['a fraction of a cent', 'raise', 6.005],
  ['an action that is not offered', 'check', 0],
])('%s is not taken, and the player is asked again', (_, action, amount) => {
  const table = deal([100, 150]);
  const [guest] = table.guests as [Guest];
  const turn = guest.last('room/playerTurn');
  guest.act(action, amount);
  expect(findEvents(guest, 'playerAction')).toEqual([]);
  expect(guest.last('room/playerTurn')).toMatchObject({ turnId: turn.turnId });
  guest.act('raise', 6);
  // Sent twice on purpose: the turn is over after the first, and the list below allows just one
  // action.
  guest.act('raise', 6);
  expect(findEvents(guest, 'playerAction')).toMatchObject([{ action: 'raise', amount: 6 }]);
});

// The second player has 2 in the pot and needs 4 more against a raise to 6. A limit of 4 covers
// that; a limit of 3 doesn't, so the choice lapses and the player is asked.
test.each([
  ['checkOrFold', undefined, 'fold'],
  ['call', 4, 'call'],
  ['call', 3, null],
  ['callAny', undefined, 'call'],
  ['allIn', undefined, 'all-in'],
])('chosen beforehand, %s %s becomes %s against a raise by four', (intent, maxCallAmount, expected) => {
  const table = deal([100, 150]);
  const [first, second] = table.guests as [Guest, Guest];
  const { gameId, handId } = table.evening.table.hand!.ids;
  // A choice made beforehand names its hand and round.
  const round = { roomId: 't1', gameId, handId, roundName: 'preFlop' };
  second.say('room/setAutoAction', { ...round, intent, maxCallAmount });
  // The confirmation must equal this exactly, so it doesn't repeat the limit for the call.
  expect(second.last('room/autoActionUpdated')).toEqual({ ...round, intent });
  first.act('raise', 6);
  table.evening.clock.advance(500);
  // The first action is the raise itself; the second, if there is one yet, comes from the choice.
  expect(findEvents(first, 'playerAction')[1]?.action ?? null).toBe(expected);
  expect(second.all('room/playerTurn')).toHaveLength(expected ? 0 : 1);
});

test('nobody sees the cards of another before they are shown', () => {
  const table = deal([100, 150]);
  play(table, '0 call, 1 check, 1 check, 0 check, 1 check, 0 check, 1 check, 0 check');
  const [first, second] = table.guests as [Guest, Guest];
  // The second shows kings, the first beats them with aces; until then each knows the own hand only.
  const isBeforeShowdown = ({ name, data }: ToldFrame): boolean =>
    name !== 'room/gameplayEvent' || data.kind !== 'showdownCardsRevealed';
  const hidden = first.told.slice(
    0,
    first.told.findIndex((frame) => !isBeforeShowdown(frame)),
  );
  // Shows that cards would be found in this form, which gives the next check its meaning.
  expect(JSON.stringify(hidden)).toContain('"AS","AH"');
  expect(JSON.stringify(hidden)).not.toContain('KS');
  expect(second.last('room/gameplayEvent').kind).toBe('handEnded');
});

test('who wins without a showdown may show one card or both', () => {
  const table = deal([100, 150]);
  play(table, '0 raise 6, 1 fold');
  const [winner, loser] = table.guests as [Guest, Guest];
  expect(winner.last('room/showCardsOption')).toMatchObject({ canShow: true, cards: ['AS', 'AH'] });
  expect(loser.all('room/showCardsOption')).toEqual([]);
  // Whoever has folded may not show: nothing of this reaches the table.
  loser.say('room/playerShowCards', { roomId: 't1', cards: ['KS'] });
  // The king isn't the winner's card. It is left out, and the ace is shown alone.
  winner.say('room/playerShowCards', { roomId: 't1', cards: ['AS', 'KS'] });
  expect(findEvents(loser, 'showdownCardsRevealed')).toMatchObject([{ players: [{ cards: ['AS'] }] }]);
});

test('all-in or fold leaves time to choose before the first turn', () => {
  const settings = allInOrFoldTable({ roomId: 't1', name: 'Spark', bots: { least: 0, most: 0 } }, 100);
  const { evening, guests } = deal([20, 20], new Evening({ tables: [settings] }));
  const [guest] = guests as [Guest];
  expect(guest.last('room/stateUpdate').state).toMatchObject({
    stateName: 'dealing',
    activePlayerId: null,
    pot: 2,
    mainPot: 2,
    sidePots: [],
  });
  // Exactly the dealing time of HandPlay; the first turn opens at its end.
  evening.clock.advance(3_000);
  expect(guest.last('room/stateUpdate').state.stateName).toBe('turn');
  // Looks for whoever was asked, so the test doesn't depend on who acts first.
  const asked = guests.find((candidate) => candidate.all('room/playerTurn').length > 0)!;
  // Each stack of 20 has paid 1 before the deal, so all-in is 19 and nothing else. With the 2
  // already in, the pot then comes to 21.
  expect(asked.last('room/playerTurn').availableActions).toMatchObject([
    { type: 'fold', maxAmount: 0 },
    { type: 'all-in', minAmount: 19, maxAmount: 19 },
  ]);
  asked.act('all-in', 19);
  // His chips lie before him still, and are in the pot.
  expect(guest.last('room/stateUpdate').state).toMatchObject({ pot: 21, mainPot: 21, currentBet: 19 });
});

test('who folds and goes at once leaves his bet in the pot', () => {
  const game = deal([200, 200, 200]);
  play(game, '0 raise 6');
  // Not through `play`, which would move the clock on between the fold and the leaving.
  game.guests[1]!.act('fold', 0);
  game.guests[1]!.say('room/leave', { roomId: 't1' });
  const { players, visiblePot } = game.guests[0]!.last('room/stateUpdate').state;
  // Only the raise to 6 and the big blind still lie before players. The small blind of 1 has lost
  // its owner and is therefore seen in the pot.
  expect(players!.map(({ currentBet }) => currentBet)).toEqual([6, 2]);
  expect(visiblePot).toBe(1);
});

// Seat 0 gets 120 back unmatched and wins 160, which makes 280. The newcomer sees that at once,
// while those who watched the all-in still see empty stacks.
test('who comes when a runout is still being shown finds the chips where they end', () => {
  const game = deal([200, 80]);
  play(game, '0 all-in, 1 all-in');

  const { state } = game.evening.invite('Spectator').last('room/joinSuccessful');

  expect(state).toMatchObject({ stateName: 'showdown', pot: 0, visiblePot: 0, currentBet: 0 });
  expect(state!.players!.map(({ balance, currentBet }) => [balance, currentBet])).toEqual([
    [280, 0],
    [0, 0],
  ]);
  expect(getBalances(game.guests[1]!)).toEqual([0, 0]);
});

test('a fast table leaves people the time to see how their all-in ends', () => {
  const game = deal([200, 80], new Evening({ speed: 10 }));
  play(game, '0 all-in, 1 all-in');
  const hand = game.evening.table.hand;

  // At ten times the speed the usual 8,480 ms would shrink to about 850, and the hand would be
  // long gone by now. The runout keeps its full time because a person is in it.
  game.evening.clock.advance(3500);
  expect(game.evening.table.hand).toBe(hand);
  expect(getBalances(game.guests[0]!)).toEqual([0, 0]);

  // What follows the payout may go fast again, so after 6 seconds in all the hand is over.
  game.evening.clock.advance(2500);
  expect(game.evening.table.hand).not.toBe(hand);
});
