/** What players ask about the past. Money is in dollars, or in chips where a tournament was played. */
export const historyTypes = /* GraphQL */ `
  enum CashResultFilter {
    WIN
    LOSS
    PUSH
  }

  enum TournamentResultFilter {
    CASHED
    UNCASHED
    CANCELLED
  }

  enum CurrencyTypeFilter {
    FIAT
    CRYPTO
  }

  type HandBlinds {
    small: Float!
    big: Float!
    ante: Float!
  }

  "The asker's own seat in a hand."
  type OwnHand {
    userId: ID!
    username: String!
    seatIndex: Int!
    holeCards: [String!]!
    balanceBefore: Float!
    balanceAfter: Float!
    netAmount: Float!
  }

  type HandWinner {
    userId: ID!
    username: String!
    amount: Float!
    "Null when the hand wasn't shown."
    handRankName: String
    handRankValue: Float
  }

  type CashHandHistoryItem {
    gameId: ID!
    roomId: ID!
    roomName: String!
    gameType: GameType!
    tableType: String!
    startedAt: Timestamp!
    finishedAt: Timestamp!
    blinds: HandBlinds!
    communityCards: [String!]!
    pot: Float!
    currency: String!
    user: OwnHand!
    winners: [HandWinner!]!
  }

  type CashHandHistoryPage {
    items: [CashHandHistoryItem!]!
    "Null on the last page."
    nextCursor: Timestamp
  }

  type HandPlayer {
    userId: ID!
    username: String!
    initialBalance: Float!
    finalBalance: Float!
    "Null unless they are the asker's own, or were shown."
    holeCards: [String!]
  }

  type ShownHand {
    userId: ID!
    username: String!
    cards: [String!]!
    handRankName: String
    handRankValue: Float
  }

  type HandTurnAction {
    type: String!
    minAmount: Float
    maxAmount: Float
    "Milliseconds."
    timer: Float
    maxIgnoredTurnsBeforeSitOut: Int
  }

  "One step of a hand: a forced bet, a choice, a hand shown, or chips that found their owner."
  type HandTurn {
    time: Timestamp!
    roundName: String!
    playerId: ID!
    username: String!
    action: String!
    amount: Float
    availableActions: [HandTurnAction!]
  }

  type CashHandDetails {
    gameId: ID!
    roomName: String!
    gameType: GameType!
    tableType: String!
    startedAt: Timestamp!
    finishedAt: Timestamp!
    blinds: HandBlinds!
    communityCards: [String!]!
    pot: Float!
    currency: String!
    user: OwnHand!
    players: [HandPlayer!]!
    winners: [HandWinner!]!
    showdownCards: [ShownHand!]!
    turnHistory: [HandTurn!]!
  }

  "The asker's own result."
  type OwnTournamentResult {
    userId: ID!
    username: String!
    "Null while the tournament goes on, and when it was cancelled."
    position: Int
    prize: Float
    eliminatedAt: Timestamp
    rebuyCount: Int!
    addonCount: Int!
  }

  "Of a protected tournament an asker without its password learns no more than the schedule says."
  type TournamentHistoryItem {
    tournamentGameId: ID!
    tournamentTemplateId: ID
    name: String!
    gameType: GameType!
    status: TournamentStatus!
    startTime: Timestamp!
    endTime: Timestamp
    buyIn: Float!
    entryFee: Float!
    prizePool: Float
    totalPlayers: Int
    totalHandCount: Int
    isPasswordProtected: Boolean!
    hasPasswordAccess: Boolean!
    user: OwnTournamentResult
  }

  type TournamentHistoryPage {
    items: [TournamentHistoryItem!]!
    "Null on the last page."
    nextCursor: Timestamp
  }

  type TournamentLeaderboardEntry {
    position: Int!
    userId: ID!
    username: String!
    prize: Float!
  }

  type CashCurrencyOption {
    currency: String!
    currencyType: CurrencyTypeFilter!
    baseCurrency: String
  }

  extend type Query {
    "Whose history it is, the session says: the userId of these requests changes nothing."
    userCashHandHistory(
      userId: ID!
      gameType: GameType
      limit: Int
      cursor: Timestamp
      roomNameContains: String
      result: CashResultFilter
      minNetAmount: Float
      maxNetAmount: Float
      startTimeFrom: Timestamp
      startTimeTo: Timestamp
      minSmallBlind: Float
      maxSmallBlind: Float
      minBigBlind: Float
      maxBigBlind: Float
      minAnte: Float
      maxAnte: Float
      currency: String
      currencyType: CurrencyTypeFilter
      sortBy: String
      sortDirection: String
    ): CashHandHistoryPage!
    userTournamentHistory(
      userId: ID!
      statusIn: [TournamentStatus!]
      limit: Int
      cursor: Timestamp
      nameContains: String
      result: TournamentResultFilter
      startTimeFrom: Timestamp
      startTimeTo: Timestamp
      minBuyIn: Float
      maxBuyIn: Float
      minEntryFee: Float
      maxEntryFee: Float
      minGuaranteedPrizePool: Float
      maxGuaranteedPrizePool: Float
      minLateRegistrationMinutes: Float
      maxLateRegistrationMinutes: Float
      minRegisteredPlayers: Int
      maxRegisteredPlayers: Int
      minMaxPlayers: Int
      maxMaxPlayers: Int
      isSatellite: Boolean
      gameType: GameType
      rebuyEnabled: Boolean
      addonEnabled: Boolean
      currency: String
      currencyType: CurrencyTypeFilter
      sortBy: String
      sortDirection: String
    ): TournamentHistoryPage!
    "Null when the asker has not played it."
    userCashHandDetails(userId: ID!, gameId: ID!): CashHandDetails
    tournamentLeaderboard(tournamentGameId: ID!): [TournamentLeaderboardEntry!]!
    cashCurrencyOptions(gameType: GameType): [CashCurrencyOption!]!
  }
`;
