import { buildSchema } from 'graphql';

/** What clients ask over GraphQL. */
export const schema = buildSchema(/* GraphQL */ `
  "Whether an account may see all cards, and does."
  type DebugCardAccess {
    eligible: Boolean!
    enabled: Boolean!
  }

  type Query {
    debugCardAccessStatus: DebugCardAccess!
  }

  type Mutation {
    enableDebugCardAccess(password: String!): DebugCardAccess!
    disableDebugCardAccess: DebugCardAccess!
  }
`);
