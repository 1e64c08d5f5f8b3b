/*
 * Answers the GraphQL calls that switch the sight of hidden cards on and off for one user. The
 * room's desk decides and keeps the state; the resolvers pass it the asker's userId and return its
 * description, or throw an error with a code.
 */
import { GraphQLError } from 'graphql';
import type { Asker } from './Asker';
import type { DebugCardRefusal } from './DebugCardDesk';

/**
 * The Record type forces an entry for each kind of refusal the desk can give.
 */
const refusals: Record<DebugCardRefusal, { message: string; code: string }> = {
  denied: { message: "This account can't see hidden cards with this password.", code: 'DEBUG_CARD_ACCESS_DENIED' },
  tooManyAttempts: { message: 'Too many attempts. Try again in a minute.', code: 'RATE_LIMITED' },
  notConnected: { message: 'Open the client first.', code: 'NOT_CONNECTED' },
};

/** What clients of developers ask over GraphQL to see everybody's cards. */
export const debugCardResolvers = {
  debugCardAccessStatus: (_: unknown, { room, userId }: Asker) => room.debugCardDesk.describe(userId),
  enableDebugCardAccess: ({ password }: { password: string }, { room, userId }: Asker) => {
    // No refusal means that access was granted.
    const refusal = room.debugCardDesk.enable(userId, password);
    if (!refusal) return room.debugCardDesk.describe(userId);
    const { message, code } = refusals[refusal];
    throw new GraphQLError(message, { extensions: { code } });
  },
  disableDebugCardAccess: (_: unknown, { room, userId }: Asker) => {
    room.debugCardDesk.disable(userId);
    return room.debugCardDesk.describe(userId);
  },
};
