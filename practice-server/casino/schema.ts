/** What players ask about the casino. */
export const casinoTypes = /* GraphQL */ `
  "A picture."
  type CasinoFile {
    id: ID
    url: String
    filename: String
    website: String
    type: String
  }

  type CasinoTag {
    id: ID
    slug: String
    title: String
  }

  type CasinoGame {
    id: ID!
    slug: String!
    externalId: String
    title: String!
    description: String
    image: String
    alternativeImageFile: CasinoFile
    providerId: ID
    categoryIds: [ID!]
    mobileClient: Boolean
    desktopClient: Boolean
    demoWorking: Boolean
    status: String
    mainProvider: String
    position: Int
    "The share of all stakes that comes back in the long run. Left out where it depends on how one plays."
    rtp: Float
    "From 1 to 6."
    volatility: Float
    isBonusBuy: Boolean
    isMegaways: Boolean
    tags: [CasinoTag!]
  }

  type CasinoGamesPage {
    total: Int!
    "From 1."
    page: Int!
    pageSize: Int!
    items: [CasinoGame!]!
  }

  input CasinoGamesFilter {
    status: String
    mainProvider: String
    isMobile: Boolean
    searchTitle: String
    providerIds: [ID!]
    categoryIds: [ID!]
    tagSlugs: [String!]
  }

  "Who makes games."
  type CasinoProvider {
    id: ID!
    title: String!
    slug: String!
    position: Int
    imageUrl: String
    iconUrl: String
  }

  type CasinoCategory {
    id: ID!
    title: String!
    slug: String!
    position: Int
    imageUrl: String
    iconUrl: String
  }

  input LaunchCasinoGameInput {
    slug: String!
    demo: Boolean!
    language: String!
    isMobile: Boolean
  }

  type CasinoLaunch {
    url: String!
    "Names the game that was opened, not the player."
    sessionToken: String!
    game: CasinoTag!
  }

  extend type Query {
    casinoGames(page: Int!, pageSize: Int!, filter: CasinoGamesFilter): CasinoGamesPage!
    casinoProviders(slotegratorOnly: Boolean!): [CasinoProvider!]!
    casinoCategories: [CasinoCategory!]!
  }

  extend type Mutation {
    launchCasinoGame(input: LaunchCasinoGameInput!): CasinoLaunch!
  }
`;
