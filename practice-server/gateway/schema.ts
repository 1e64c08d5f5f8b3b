import { buildSchema } from 'graphql';

/** What clients ask over GraphQL. */
export const schema = buildSchema(/* GraphQL */ `
  "Whether an account may see all cards, and does."
  type DebugCardAccess {
    eligible: Boolean!
    enabled: Boolean!
  }

  input CreateDepositSessionInput {
    language: String
    returnUrl: String
  }

  "One visit to the cashier's page."
  type DepositSession {
    cashierSessionId: String!
    cashierUrl: String!
    html: String
    expiresAt: String!
    ttlSeconds: Int!
  }

  type Query {
    debugCardAccessStatus: DebugCardAccess!
  }

  type Mutation {
    enableDebugCardAccess(password: String!): DebugCardAccess!
    disableDebugCardAccess: DebugCardAccess!
    createDepositSession(input: CreateDepositSessionInput): DepositSession!
  }
`);
