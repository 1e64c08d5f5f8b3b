/** Visits to the operator's pages, and the casino's race. */
export const operatorTypes = /* GraphQL */ `
  input CreateDepositSessionInput {
    language: String
    returnUrl: String
  }

  type DepositSession {
    cashierSessionId: String!
    cashierUrl: String!
    html: String
    expiresAt: String!
    ttlSeconds: Int!
  }

  input CreateChatSessionInput {
    lang: String
    displayMode: String
  }

  type ChatSession {
    chatSessionId: String!
    chatUrl: String!
    expiresAt: String!
    ttlSeconds: Int!
  }

  input CreateWheelSessionInput {
    lang: String
  }

  type WheelSession {
    wheelSessionId: String!
    wheelUrl: String!
    expiresAt: String!
    ttlSeconds: Int!
  }

  input CreateAccountSessionInput {
    lang: String
  }

  type AccountSession {
    accountSessionId: String!
    accountUrl: String!
    expiresAt: String!
    ttlSeconds: Int!
  }

  type CasinoRacePrize {
    rank: Int!
    text: String
    total: String
    totalNumber: Float
  }

  type CasinoRaceEntry {
    rank: Int!
    previousRank: Int
    userId: ID!
    username: String!
    country: String
    countryName: String
    avatarUrl: String
    "Points."
    amount: Float!
    previousAmount: Float
    isCurrentUser: Boolean!
    prize: CasinoRacePrize
  }

  type CasinoRace {
    id: ID!
    slug: String!
    title: String!
    description: String
    type: String
    status: String!
    dateFrom: String!
    dateTo: String!
    totalEntries: Int!
    currentUser: CasinoRaceEntry
    top: [CasinoRaceEntry!]!
    leaderboard: [CasinoRaceEntry!]!
    prizes: [CasinoRacePrize!]!
  }

  extend type Query {
    casinoRace(slug: String, limit: Int): CasinoRace
  }

  extend type Mutation {
    createDepositSession(input: CreateDepositSessionInput): DepositSession!
    createChatSession(input: CreateChatSessionInput): ChatSession!
    createWheelSession(input: CreateWheelSessionInput): WheelSession!
    createAccountSession(input: CreateAccountSessionInput): AccountSession!
  }
`;
