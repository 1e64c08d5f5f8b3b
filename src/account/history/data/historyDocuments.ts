/**
 * Writes the GraphQL queries of the history as strings, once, when the module loads. Each is made
 * by writeQuery from an operation name, a root field, a map of variable names to GraphQL types,
 * and the fields to select. The constants with shared pieces must stand above the queries that use
 * them, whereas writeQuery is a function declaration and may follow them.
 */
const rangeOfTime = { startTimeFrom: 'Timestamp', startTimeTo: 'Timestamp' };
const currency = { currency: 'String', currencyType: 'CurrencyTypeFilter' };
const sorting = { sortBy: 'String', sortDirection: 'String' };

/**
 * Shared by the list of hands and the details of one hand, so a field added here is asked for in
 * both.
 */
const ownHandFields = 'user { userId username seatIndex holeCards balanceBefore balanceAfter netAmount }';
const blindFields = 'blinds { small big ante }';

/**
 * The names must match the keys that toCashHistoryFilters and toPageVariables produce, as
 * variables are matched by name. Types without "!" may be left out, which is how an unused filter
 * stays open.
 */
export const cashHistoryDocument = writeQuery(
  'CashHistory',
  'userCashHandHistory',
  {
    userId: 'ID!',
    gameType: 'GameType',
    limit: 'Int',
    cursor: 'Timestamp',
    roomNameContains: 'String',
    result: 'CashResultFilter',
    minNetAmount: 'Float',
    maxNetAmount: 'Float',
    ...rangeOfTime,
    minSmallBlind: 'Float',
    maxSmallBlind: 'Float',
    minBigBlind: 'Float',
    maxBigBlind: 'Float',
    minAnte: 'Float',
    maxAnte: 'Float',
    ...currency,
    ...sorting,
  },
  `items {
    gameId roomId roomName gameType tableType startedAt finishedAt ${blindFields} communityCards pot currency
    ${ownHandFields}
    winners { userId username amount }
  }
  nextCursor`,
);

/**
 * Counts are declared Int and money Float. GraphQL refuses a fraction for an Int, so a count has
 * to be a whole number before it is sent.
 */
export const tournamentHistoryDocument = writeQuery(
  'MttHistory',
  'userTournamentHistory',
  {
    userId: 'ID!',
    statusIn: '[TournamentStatus!]',
    limit: 'Int',
    cursor: 'Timestamp',
    nameContains: 'String',
    result: 'TournamentResultFilter',
    ...rangeOfTime,
    minBuyIn: 'Float',
    maxBuyIn: 'Float',
    minEntryFee: 'Float',
    maxEntryFee: 'Float',
    minGuaranteedPrizePool: 'Float',
    maxGuaranteedPrizePool: 'Float',
    minLateRegistrationMinutes: 'Float',
    maxLateRegistrationMinutes: 'Float',
    minRegisteredPlayers: 'Int',
    maxRegisteredPlayers: 'Int',
    minMaxPlayers: 'Int',
    maxMaxPlayers: 'Int',
    isSatellite: 'Boolean',
    gameType: 'GameType',
    rebuyEnabled: 'Boolean',
    addonEnabled: 'Boolean',
    ...currency,
    ...sorting,
  },
  `items {
    tournamentGameId tournamentTemplateId name gameType status startTime endTime buyIn entryFee prizePool totalPlayers
    totalHandCount isPasswordProtected hasPasswordAccess
    user { userId username position prize eliminatedAt rebuyCount addonCount }
  }
  nextCursor`,
);

/**
 * Both ids carry "!", so the server rejects the query if either is missing.
 */
export const cashHandDetailsDocument = writeQuery(
  'CashHandDetails',
  'userCashHandDetails',
  { userId: 'ID!', gameId: 'ID!' },
  `gameId roomName gameType tableType startedAt finishedAt ${blindFields} communityCards pot currency
  ${ownHandFields}
  players { userId username initialBalance finalBalance holeCards }
  winners { userId username amount handRankName handRankValue }
  showdownCards { userId username cards handRankName handRankValue }
  turnHistory {
    time roundName playerId username action amount
    availableActions { type minAmount maxAmount timer maxIgnoredTurnsBeforeSitOut }
  }`,
);

export const tournamentLeaderboardDocument = writeQuery(
  'TournamentLeaderboard',
  'tournamentLeaderboard',
  { tournamentGameId: 'ID!' },
  'position userId username prize',
);

export const cashCurrenciesDocument = writeQuery(
  'CashCurrencies',
  'cashCurrencyOptions',
  { gameType: 'GameType' },
  'currency currencyType baseCurrency',
);

/** Every field takes its arguments from variables of the same names. */
function writeQuery(operation: string, root: string, variables: object, fields: string): string {
  // In the template the first dollar sign is literal and the second opens the placeholder. For {
  // gameId: 'ID!' } this gives "$gameId: ID!", and the next line gives "gameId: $gameId".
  const declared = Object.entries(variables).map(([name, type]) => `$${name}: ${type}`);
  const passed = Object.keys(variables).map((name) => `${name}: $${name}`);
  return `query ${operation}(${declared.join(', ')}) { ${root}(${passed.join(', ')}) { ${fields} } }`;
}
