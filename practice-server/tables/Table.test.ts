/*
 * Plays evenings at a practice table the way clients would: guests send room messages, and the
 * tests look at what they were told, at the table and at their wallets. Evening supplies the
 * table, the guests and a clock which the tests push forward, so turns, pauses and seat deadlines
 * run out without real waiting. Hands start with startHand or by themselves as the clock advances,
 * and passHand folds from one hand into the next. Stacks are in cents and wallets in whole units,
 * so a wallet back at 1000 shows that no chips were lost on the way.
 */
import { describe, expect, test, vi } from 'vitest';
import { emptyTable, Evening, type Guest } from '../testing/Evening';

/**
 * Those in the hand, not those at the table: a player who sits out or waits has a seat but is
 * missing here.
 */
const getDealt = ({ table }: Evening): string[] => [...table.hand!.players.values()].map((player) => player.username);

/** Everybody folds until the next hand begins. */
function passHand(evening: Evening, guests: readonly Guest[]): void {
  // The loop compares hand objects, so it stops as soon as another hand has taken this one's
  // place. A hand must be under way at the call. When the turn belongs to somebody who isn't among
  // the guests, nobody acts and only the clock moves on, a second at a time.
  const { hand } = evening.table;
  while (evening.table.hand === hand) {
    const turn = evening.table.hand!.turns.turn;
    guests.find((guest) => guest.userId === turn?.player.userId)?.act('fold');
    evening.clock.advance(1_000);
  }
}

describe('who comes to a running game', () => {
  /** One seat behind the next big blind. */
  function arrive(postOrWaitChoice: 'post' | 'wait') {
    // Seats 0, 2 and 4 are taken and a hand is running, so whoever wants seat 1 has to choose
    // between paying and waiting.
    const evening = new Evening();
    const guests = [evening.seat('Ann', 0), evening.seat('Bob', 2), evening.seat('Cem', 4)];
    evening.startHand();
    const newcomer = evening.invite('Dee');
    newcomer.say('room/requestSitOptions', { roomId: 't1', seatIndex: 1 });
    expect(newcomer.last('room/sitOptionsResponse').gameState).toEqual({
      isGameActive: true,
      requiresChoice: true,
      postOrWaitOptions: { canPost: true, postAmount: 2, postType: 'bigBlind' },
    });
    const sit = { roomId: 't1', seatIndex: 1, buyInAmount: 100, postOrWaitChoice, requestId: 'r1' };
    newcomer.say('room/sit', sit);
    // The same request once more, with the same requestId, as from a client that repeats itself:
    // it must be answered with success again, not with an error.
    newcomer.say('room/sit', sit);
    expect(newcomer.all('room/sitSuccessNextRound')).toHaveLength(2);
    return { evening, guests: [...guests, newcomer], newcomer };
  }

  test('may pay a big blind to be dealt in at once', () => {
    const { evening, guests, newcomer } = arrive('post');
    passHand(evening, guests);
    expect(getDealt(evening)).toContain('Dee');
    const seated = newcomer.last('room/stateUpdate').state.players!.find((player) => player.username === 'Dee');
    // The 2 is the posted amount offered above. The big blind itself isn't due at seat 1 yet, as
    // the waiting case shows.
    expect(seated?.currentBet).toBe(2);
  });

  test('or waits until the big blind comes round', () => {
    const { evening, guests, newcomer } = arrive('wait');
    expect(newcomer.last('room/stateUpdate').state.playersWaitingForBB).toEqual([newcomer.userId]);
    passHand(evening, guests);
    expect(getDealt(evening)).not.toContain('Dee');
    // The first new hand goes by without Dee; in the second one the big blind has reached seat 1,
    // and only then is she dealt in.
    passHand(evening, guests);
    expect(getDealt(evening)).toContain('Dee');
    expect(evening.table.hand!.setup.blindSeats).toMatchObject({ big: 1 });
  });

  // The last column is both the number of messages expected and the switch for when the seat is
  // chosen: with 1 after the others have sat down, with 0 more than ten seconds before the hand.
  test.each([
    ['just before', 2_000, 1],
    ['long before', 0, 0],
  ])(
    'has the same choice when he chose his seat %s the first hand, as far as he still thinks of it',
    (_, waitMs, told) => {
      const evening = new Evening();
      const newcomer = evening.invite('Dee');
      const choose = (): void => newcomer.say('room/requestSitOptions', { roomId: 't1', seatIndex: 1 });
      if (!told) choose();
      evening.clock.advance(10_000);
      evening.seat('Ann', 0);
      evening.seat('Bob', 2);
      evening.clock.advance(waitMs);
      if (told) choose();
      evening.startHand();
      const options = { canPost: true, postAmount: 2, postType: 'bigBlind' };
      // Nobody was playing when the seat was chosen, so the choice arrives unasked when the hand
      // starts, exactly once or, for a seat chosen long ago, not at all.
      expect(newcomer.all('room/postOrWaitOptions')).toEqual(told ? [{ roomId: 't1', options }] : []);
    },
  );
});

test('a player can sit out before the big blind, and loses the seat when that lasts too long', () => {
  const evening = new Evening();
  const guests = ['Ann', 'Bob', 'Cem'].map((name, seat) => evening.seat(name, seat));
  const [ann] = guests as [Guest];
  evening.startHand();
  ann.say('room/sitOutNextBb', { roomId: 't1', requestId: 'tp-1' });
  passHand(evening, guests);
  expect(getDealt(evening)).not.toContain('Ann');
  // 20_000 cents are the whole buy-in of 200: Ann is out before a blind costs her anything.
  expect(evening.table.findPlayer(ann.userId)).toMatchObject({ isSitOut: true, stack: 20_000 });
  // Ten minutes on top of the time she has already sat out take her past the deadline for the
  // seat. The stack then goes back to the wallet.
  evening.clock.advance(600_000);
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ action: 'stand' });
  expect(ann.wallet).toBe(1000);
});

test('who lets the time run out twice sits out, and loses the seat though the others play on', () => {
  const evening = new Evening();
  const [ann, ...others] = ['Ann', 'Bob', 'Cem'].map((name, seat) => evening.seat(name, seat)) as [Guest, ...Guest[]];
  evening.startHand();
  // Ann isn't among the others, so passHand leaves her turns to run out.
  while (!evening.table.findPlayer(ann.userId)!.isSitOut) passHand(evening, others);
  const satOutAt = evening.clock.now();
  // Here the clock moves only through hands that Bob and Cem play, so the deadline must also be
  // noticed while the game goes on.
  while (evening.clock.now() < satOutAt + 601_000) passHand(evening, others);
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ action: 'stand' });
  expect(evening.table.players).toHaveLength(2);
});

test('after a fault in the middle of a hand everybody has the chips from before it, and who wanted to leave is gone', () => {
  const evening = new Evening({ tables: [{ ...emptyTable, bots: { least: 1, most: 1 } }] });
  const { script } = evening.table;
  // Never folds, so the hand is still on when Ann's turn comes.
  script.decide = ({ actions }) => ({ type: actions.some(({ type }) => type === 'check') ? 'check' : 'call' });
  const ann = evening.seat('Ann', 0);
  evening.startHand();
  while (ann.all('room/playerTurn').length === 0) evening.clock.advance(1_000);
  // Catches the report of the fault, to count it and to keep it out of the test output.
  const report = vi.spyOn(console, 'error').mockImplementation(() => {});
  // From now on the bot gives an answer that the hand can't accept after Ann's all-in; that is the
  // fault.
  script.decide = () => ({ type: 'raise', amount: 1 });
  ann.act('all-in');
  ann.say('room/leave', { roomId: 't1' });
  // Her chips are in play, so leaving has to wait for the end of the hand.
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ deferred: true });
  evening.clock.advance(10_000);
  expect(report).toHaveBeenCalledOnce();
  report.mockRestore();
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ deferred: false });
  // The all-in is undone with the broken hand, so the full buy-in returns.
  expect(ann.wallet).toBe(1000);
});

test('who wants to play on hears that he does, or that his seat is gone', () => {
  const evening = new Evening();
  const [ann] = ['Ann', 'Bob', 'Cem'].map((name, seat) => evening.seat(name, seat)) as [Guest];
  const isSitOut = (): boolean => evening.table.findPlayer(ann.userId)!.isSitOut;
  const comeBack = (): void => ann.say('room/rejoinNextHand', { roomId: 't1', userId: ann.userId });
  evening.startHand();
  ann.say('room/sitOutNextHand', { roomId: 't1', requestId: 'tp-1' });
  // The wish was made during a hand and takes effect with this next one.
  evening.startHand();
  expect(isSitOut()).toBe(true);
  comeBack();
  expect(isSitOut()).toBe(false);
  expect(ann.all('room/rejoinSuccessful')).toEqual([{ roomId: 't1' }]);
  // Ann is not in the running hand. Once she has stood up, asking to come back must be answered
  // with a failure and not with silence.
  ann.say('room/stand', { roomId: 't1' });
  comeBack();
  expect(ann.last('room/rejoinFailed')).toMatchObject({ roomId: 't1' });
});

test('a server that is still busy with its start lets nobody leave his seat', () => {
  const evening = new Evening();
  // A bot could start a hand with Ann while the clock advances, and then her leaving might be
  // deferred.
  evening.keepBotsAway();
  const ann = evening.seat('Ann', 0);
  evening.room.keepTablesShut(8_000);
  ann.say('room/leave', { roomId: 't1' });
  expect(ann.last('room/leaveFailed')).toEqual({ roomId: 't1', reason: 'serverStarting' });
  evening.clock.advance(8_000);
  ann.say('room/leave', { roomId: 't1' });
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ action: 'leaveRoom', deferred: false });
});

test('a player can leave the seat without having asked for the table', () => {
  const evening = new Evening();
  // Only connects and logs in, without asking for the table's state first, so sitting and leaving
  // must work without that step.
  const ann = evening.connect();
  ann.say('authentication/login', { username: 'Ann', password: 'secret' });
  ann.say('room/sit', { roomId: 't1', seatIndex: 0, buyInAmount: 200 });
  expect(ann.wallet).toBe(800);
  ann.say('room/leave', { roomId: 't1' });
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ action: 'leaveRoom', deferred: false });
  expect(evening.table.players).toHaveLength(0);
  expect(ann.wallet).toBe(1000);
});

test('a seat that was left in the middle of a hand can be taken at once, without a part in that hand', () => {
  const evening = new Evening();
  const guests = ['Ann', 'Bob', 'Cem'].map((name, seat) => evening.seat(name, seat));
  evening.startHand();
  guests[0]!.act('fold');
  guests[0]!.say('room/stand', { roomId: 't1' });
  // Dee takes the seat while the hand in which Ann folded there is still being played. She must
  // not inherit Ann's cards or her part in it.
  const newcomer = evening.seat('Dee', 0, 100);
  expect(newcomer.last('room/stateUpdate').state!.players![0]).toMatchObject({
    username: 'Dee',
    balance: 100,
    cards: null,
    isWaitingForNextHand: true,
  });
  passHand(evening, guests);
  // 900 in the wallet and 10_000 / 100 at the table make 1000. A blind in the new hand doesn't
  // disturb the sum, because the stack stays unchanged during a hand.
  expect(newcomer.wallet + evening.table.findPlayer(newcomer.userId)!.stack / 100).toBe(1000);
});

test('players throw things at each other, not too often and not at themselves', () => {
  const evening = new Evening();
  const [ann, bob] = [evening.seat('Ann', 0), evening.seat('Bob', 1)];
  const say = (targetUserId: string, reactionId = 'fish'): void =>
    ann.say('room/sendTableReaction', { roomId: 't1', targetUserId, reactionId });
  // No hand is running yet, so this one is refused, and it must not start the pause: the next
  // throw has to pass.
  say(bob.userId);
  evening.startHand();
  say(bob.userId);
  say(bob.userId);
  say(ann.userId);
  say(bob.userId, 'brick');
  const reasons = ann.all('room/tableReactionRejected').map((refusal) => refusal.reason);
  // The clock stands still between the throws, so the last two also fall into the pause, yet they
  // get their own reasons.
  expect(reasons).toEqual(['source_not_active', 'rate_limited', 'self_target_not_allowed', 'invalid_reaction']);
  expect(bob.all('room/tableReaction')).toMatchObject([{ reactionId: 'fish', sourceUsername: 'Ann', sequence: 1 }]);
});

describe('bots', () => {
  test('come and go, and keep the table busy', () => {
    const evening = new Evening({ tables: [{ ...emptyTable, bots: { least: 2, most: 5 } }] });
    const seen = new Set<string>();
    const counts = new Set<number>();
    evening.seat('Ann', 0);
    for (let minute = 0; minute < 60; minute += 1) {
      evening.clock.advance(60_000);
      counts.add(evening.table.players.filter((player) => player.bot).length);
      for (const player of evening.table.players) seen.add(player.username);
      const faces = evening.table.players.map((player) => player.avatarUrl);
      // No two players at the table may have the same picture.
      expect(new Set(faces).size).toBe(faces.length);
    }
    // At least ten of these names are bots, and no more than five sit there at once, so they must
    // have taken turns.
    expect(seen.size).toBeGreaterThan(10);
    // One fewer than the least is allowed at the moment of counting.
    expect(Math.min(...counts)).toBeGreaterThanOrEqual(1);
    expect(Math.max(...counts)).toBeLessThanOrEqual(5);
    expect(evening.table.handsPlayed).toBeGreaterThan(60);
  });

  test('don’t leave a person alone for long', () => {
    const evening = new Evening();
    evening.seat('Ann', 0);
    evening.clock.advance(10_000);
    expect(evening.table.players).toHaveLength(2);
    expect(evening.table.hand).not.toBeNull();
  });

  test('leave a seat to the person who has been offered it', () => {
    const evening = new Evening({ tables: [{ ...emptyTable, bots: { least: 2, most: 6 } }] });
    const guest = evening.invite('Ann');
    const { table } = evening;
    // With six bots allowed the table can be full, so wait until one of them has left a seat to
    // ask for.
    while (table.players.length === 6) evening.clock.advance(1_000);
    const seat = [0, 1, 2, 3, 4, 5].find((candidate) => table.isSeatFree(candidate))!;
    // Thirty rounds of 59 seconds, nearly half an hour. The guest asks again each time, and the
    // seat has to stay free for the whole stretch between two requests.
    for (let minute = 0; minute < 30; minute += 1) {
      guest.say('room/requestSitOptions', { roomId: 't1', seatIndex: seat });
      evening.clock.advance(59_000);
      expect(table.isSeatFree(seat)).toBe(true);
    }
  });

  test('come also when somebody has every seat offered to him', () => {
    const evening = new Evening();
    evening.seat('Ann', 0);
    const guest = evening.invite('Bob');
    // Every seat but Ann's is now offered to Bob, who takes none. If offers kept bots away without
    // exception, Ann would sit alone.
    for (const seatIndex of [1, 2, 3, 4, 5]) guest.say('room/requestSitOptions', { roomId: 't1', seatIndex });
    evening.clock.advance(10_000);
    expect(evening.table.players).toHaveLength(2);
  });

  test('do as they are told', () => {
    const evening = new Evening({ tables: [{ ...emptyTable, bots: { least: 2, most: 2 } }] });
    // All-in where possible, otherwise a call, so nobody folds and the hand runs to the showdown.
    evening.table.script.decide = ({ actions }) => ({
      type: actions.some(({ type }) => type === 'all-in') ? 'all-in' : 'call',
    });
    // Has to be in place before the hand starts. The board is a royal flush by itself, so no hole
    // cards can beat it and both bots win with the same category.
    evening.table.script.cards.push({ board: ['10S', 'JS', 'QS', 'KS', 'AS'] });
    // Ann takes no seat; she is there to receive the state that everybody can see.
    const guest = evening.invite('Ann');
    evening.startHand();
    evening.clock.advance(10_000);
    expect(guest.last('room/stateUpdate').state).toMatchObject({
      stateName: 'showdown',
      communityCards: ['10S', 'JS', 'QS', 'KS', 'AS'],
      winners: [{ handCategory: 'Royal Flush' }, { handCategory: 'Royal Flush' }],
    });
  });
});
