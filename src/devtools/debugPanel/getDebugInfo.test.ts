/*
 * Pins down the texts the debug panel lists for a table: amounts, placeholders for missing values,
 * the players' status letters and the names behind side pots. Each test builds a room from the
 * factory's defaults with two fixed players and overrides just the fields it is about.
 */
import { describe, expect, it } from 'vitest';
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { getDebugInfo } from './getDebugInfo';
import { getSidePotInfo } from './getSidePotInfo';

const ann: RoomPlayer = { userId: 'u1', username: 'Ann', seatIndex: 0, balance: 97.5 };
const bob: RoomPlayer = { userId: 'u2', username: 'Bob', seatIndex: 1, balance: 0 };

function createRoom(fields: Partial<IJoinedRoomState> = {}): IJoinedRoomState {
  const room = JoinedRoomStateFactory.createWithDefaults({ roomId: 'r1', gameId: 'g1' });
  // The given fields come last, so a test can replace the two players as well as the defaults.
  return { ...room, players: [ann, bob], ...fields };
}

describe('what is listed of a table', () => {
  it('has the amounts as they are stored', () => {
    // Amounts are not rounded or padded: 1.123 keeps its three decimals and 0.5 does not become
    // 0.50.
    const info = getDebugInfo(
      createRoom({
        smallBlind: 0.25,
        bigBlind: 0.5,
        minBuyIn: 20,
        maxBuyIn: 50,
        pot: 1.123,
        currentBet: 0.1,
        roundingDust: 0.01,
      }),
    );
    expect(info['Room Info']).toMatchObject({ stakes: '$0.25/$0.5', min: '$20', max: '$50' });
    expect(info['Pot Info']).toEqual({
      pot: '$1.123',
      currentBet: '$0.1',
      potBeforeDistribution: 'N/A',
      roundingDust: '$0.01',
    });
  });

  it('says what is missing between two hands', () => {
    // Missing is shown in different ways: a null pot or bet counts as $0, whereas 0 seconds to the
    // next game and a start time that is no date both give N/A.
    const info = getDebugInfo(
      createRoom({
        pot: null,
        currentBet: null,
        activePlayerId: null,
        currentTurnStartTime: 'soon',
        secondsUntilNextGame: 0,
      }),
    );
    expect(info['Game State']).toMatchObject({ state: 'N/A', nextIn: 'N/A', active: 'N/A', cards: 'No cards' });
    expect(info['Pot Info']).toMatchObject({ pot: '$0', currentBet: '$0' });
    expect(info['Round Info']).toMatchObject({ turnStarted: 'N/A' });
    expect(info['Current Turn']).toMatchObject({ player: 'N/A', actions: [] });
  });

  it('marks who has which part in the hand', () => {
    // Ann holds every mark except the big blind, which fixes the order of the letters: folded,
    // sitting out, active, dealer, small blind. Bob's balance of 0 is still an amount, but his
    // missing bet and cards become a dash.
    const room = createRoom({
      players: [{ ...ann, hasFolded: true, isSitOut: true, cards: ['AS', '10H'], currentBet: 2 }, bob],
      activePlayerId: 'u1',
      dealerId: 'u1',
      smallBlindId: 'u1',
      bigBlindId: 'u2',
    });
    const [first, second] = getDebugInfo(room).Players;
    expect(first).toMatchObject({ bal: '$97.5', bet: '$2', status: 'FO➤DS', cards: 'AS,10H' });
    expect(second).toMatchObject({ bal: '$0', bet: '-', status: 'B', cards: '-' });
  });
});

it('names who plays for a side pot, and who has left by the id', () => {
  // The ids may come under either field name or not at all. No player here has the id u9, so it
  // stands for itself.
  const sidePots = [
    { amount: 12.5, eligiblePlayerIds: ['u2', 'u9'] },
    { amount: 3, eligiblePlayers: ['u1'] },
    { amount: 1 },
  ];
  expect(getSidePotInfo(createRoom({ sidePots }))).toEqual([
    { amount: '$12.5', eligiblePlayers: 'Bob, u9' },
    { amount: '$3', eligiblePlayers: 'Ann' },
    { amount: '$1', eligiblePlayers: '' },
  ]);
});
