/*
 * Checks the tournament reader from two sides: a complete record with one field at a time replaced
 * by an odd value, and a record that says almost nothing. The first shows that a field keeps its
 * kind or is empty, the second which defaults stand in.
 */
import { expect, it } from 'vitest';
import { readTournament } from './readTournament';

const player = { userId: 'u2', username: 'East' };
const complete = {
  tournamentId: 't1',
  templateName: 'Noon',
  name: 'Noon',
  imageName: 'noon.webp',
  status: 'running',
  type: 'texas',
  startTime: '2036-01-01T12:00:00Z',
  registrationEndsAt: '2036-01-01T12:30:00Z',
  buyIn: 10,
  entryFee: 1,
  prizePool: 300,
  guaranteedPrizePool: 500,
  currency: 'USD',
  currencyType: 'fiat',
  startingChips: 5000,
  minPlayers: 2,
  maxPlayers: 90,
  registeredPlayerCount: 30,
  playersRemaining: 12,
  lateRegistrationMinutes: 30,
  registeredPlayers: [player],
  playerList: [player],
  rankings: [{ ...player, balance: 5 }],
  tables: ['r1'],
  activeRooms: [{ roomId: 'r1', tableName: 'One' }],
  blindStructureSnapshot: [{ level: 1 }],
  ticketPrizes: [{ position: 1, ticketName: 'Gold' }],
  tournamentExtraInformation: { isFinalTable: false },
  currentLevel: 3,
  isSatellite: true,
  isEvent: true,
  isRegistrationOpen: true,
  isPasswordProtected: false,
};
/**
 * "constructor" is in here because a lookup in a plain object would find an inherited member under
 * that name.
 */
const oddValues = [undefined, null, '', 'constructor', '7', 7, true, {}, [], [null], [7], [{}]];

/**
 * `typeof` calls a list an object too, so lists get a kind of their own.
 */
const kindOf = (value: unknown): string => (Array.isArray(value) ? 'list' : typeof value);

it.each(Object.entries(complete))('never takes a %s of another kind', (field, usual) => {
  const { [field]: read } = readTournament(complete, 'g1') as unknown as Record<string, unknown>;
  expect(read).toMatchObject(usual as object);
  for (const value of oddValues) {
    const { [field]: odd } = readTournament({ ...complete, [field]: value }, 'g1') as unknown as Record<
      string,
      unknown
    >;
    // Only the kind is compared: an unknown status may well come back as the default one.
    if (odd !== undefined && odd !== null) expect(kindOf(odd)).toBe(kindOf(usual));
    // The entries of `tables` pass through unchecked, so they are exempt.
    if (Array.isArray(odd) && field !== 'tables') expect(odd.every((entry) => kindOf(entry) === 'object')).toBe(true);
  }
});

// Two players without any count give a count of 2, even though one of them has no id.
it('has all that the screens rely on, whatever the server leaves out', () => {
  expect(readTournament({ tournamentName: 'Noon', playerList: [{ playerId: 7 }, {}] }, 'g1')).toMatchObject({
    gameId: 'g1',
    tournamentId: 'g1',
    name: 'Noon',
    status: 'registration',
    type: 'texas',
    startTime: '',
    buyIn: null,
    entryFee: 0,
    prizePool: 0,
    currency: '',
    currencyType: 'fiat',
    minPlayers: 0,
    maxPlayers: 0,
    registeredPlayerCount: 2,
    registeredPlayers: [],
    playerList: [{ userId: '7' }, { userId: '' }],
    rankings: [],
    tables: [],
    activeRooms: [],
    blindStructureSnapshot: [],
    viewerRoomId: null,
    currentLevel: 0,
    isSatellite: false,
    isEvent: false,
  });
});
