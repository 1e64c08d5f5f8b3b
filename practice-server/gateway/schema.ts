import { buildSchema } from 'graphql';
import { casinoTypes } from '../casino/schema';
import { historyTypes } from '../history/schema';
import { operatorTypes } from '../operator/schema';

const types = /* GraphQL */ `
  "Whether an account may see all cards, and does."
  type DebugCardAccess {
    eligible: Boolean!
    enabled: Boolean!
  }

  "ISO 8601, in UTC. The history also takes milliseconds since the epoch."
  scalar Timestamp

  scalar JSON

  enum TournamentStatus {
    SCHEDULED
    REGISTERING
    REGISTRATION
    LATE_REGISTRATION
    STARTING
    RUNNING
    PAUSED
    COMPLETED
    CANCELLED
  }

  enum GameType {
    TEXAS
    AOF
    OMAHA
  }

  enum TournamentRegistrationEntryMode {
    CASH_ONLY
    TICKET_ONLY
    CASH_OR_TICKET
  }

  enum TournamentScheduleSort {
    START_TIME
  }

  enum SortDirection {
    ASC
  }

  "A tournament as lists show it. Money is in dollars."
  type TournamentScheduleItem {
    id: ID!
    gameId: ID!
    tournamentId: ID!
    tournamentTemplateId: ID!
    name: String!
    imageName: String
    gameType: GameType!
    status: TournamentStatus!
    maxPlayers: Int!
    registeredPlayerCount: Int!
    buyIn: Float!
    entryFee: Float!
    prizePool: Float!
    guaranteedPrizePool: Float!
    startTime: Timestamp!
    registrationEndsAt: Timestamp
    lateRegistrationClosedAt: Timestamp
    isRegistrationOpen: Boolean!
    isLateRegistrationActive: Boolean!
    isSatellite: Boolean!
    isEvent: Boolean!
    registrationEntryMode: TournamentRegistrationEntryMode!
    isPasswordProtected: Boolean!
    hasPasswordAccess: Boolean!
  }

  type TournamentSchedulePage {
    items: [TournamentScheduleItem!]!
    nextCursor: String
    hasNextPage: Boolean!
  }

  "How a tournament stands, and whether the asker is in it."
  type TournamentLive {
    gameId: ID!
    status: TournamentStatus!
    registeredPlayerCount: Int!
    activePlayerCount: Int
    playersRemaining: Int
    isViewerRegistered: Boolean!
    "The asker's own table."
    viewerRoomId: ID
    isPasswordProtected: Boolean!
    hasPasswordAccess: Boolean!
    scheduledBreakActive: Boolean!
    addonBreakActive: Boolean!
    currentLevel: Int!
    updatedAt: Timestamp!
    serverTime: Timestamp!
  }

  type TournamentLiveRows {
    serverTime: Timestamp!
    items: [TournamentLive!]!
  }

  type TournamentActiveRoom {
    roomId: ID!
    tableName: String!
    playerCount: Int!
    maximumPlayers: Int!
    isFinalTournamentTable: Boolean!
  }

  type TournamentRanking {
    userId: ID!
    username: String!
    countryCode: String
    "Chips."
    balance: Float!
    position: Int
    "Left out until the place is certain."
    prize: Float
  }

  "Who lacks the password of a protected tournament finds its lists empty."
  type TournamentLobbyDetails {
    serverTime: Timestamp!
    tournament: TournamentScheduleItem!
    live: TournamentLive!
    activeRooms: [TournamentActiveRoom!]!
    rankings: [TournamentRanking!]!
    blindStructureSnapshot: JSON
    currentBlindLevel: JSON
    tournamentExtraInformation: JSON
    payoutStructure: JSON
    ticketPrizes: JSON
    results: JSON
    playerList: JSON
  }

  type TournamentAccessStatus {
    gameId: ID!
    isPasswordProtected: Boolean!
    hasAccess: Boolean!
    isRegistered: Boolean!
  }

  input UnlockTournamentAccessInput {
    gameId: ID!
    password: String!
    "A UUID of version 4. The same request gets the same answer."
    requestId: ID!
  }

  type TournamentUnlock {
    success: Boolean!
    code: String!
    gameId: ID!
    requestId: ID!
    isPasswordProtected: Boolean!
    hasAccess: Boolean!
    isRegistered: Boolean!
    retryAfterMs: Float
  }

  type Query {
    debugCardAccessStatus: DebugCardAccess!
    tournamentSchedule(
      startTimeFrom: Timestamp!
      startTimeTo: Timestamp!
      statusIn: [TournamentStatus!]
      gameType: GameType
      nameContains: String
      isSatellite: Boolean
      isEvent: Boolean
      registrationEntryModeIn: [TournamentRegistrationEntryMode!]
      sortBy: TournamentScheduleSort
      sortDirection: SortDirection
      first: Int
      after: String
    ): TournamentSchedulePage!
    tournamentLobbyLiveRows(gameIdsIn: [ID!]!): TournamentLiveRows!
    tournamentLobbyDetails(gameId: ID!): TournamentLobbyDetails!
    tournamentAccessStatus(gameId: ID!): TournamentAccessStatus!
  }

  type Mutation {
    enableDebugCardAccess(password: String!): DebugCardAccess!
    disableDebugCardAccess: DebugCardAccess!
    unlockTournamentAccess(input: UnlockTournamentAccessInput!): TournamentUnlock!
  }
`;

/** What clients ask over GraphQL. Each part of the server that answers some of it names its own types. */
export const schema = buildSchema([types, historyTypes, operatorTypes, casinoTypes].join('\n'));
