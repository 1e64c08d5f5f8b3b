import { toIdentifier, toRecord, type JsonRecord } from '../../protocol/values';
import type { UserUpdate } from './operations';

const textFields = ['username', 'firstname', 'lastname', 'avatarUrl'];

/**
 * The player as the server describes them at sign-in, with every further field but the session token: the state
 * lies open to every screen and window.
 */
export function readServerUser(data: unknown): UserUpdate {
  const { sessionToken: _sessionToken, id, ...user }: JsonRecord = toRecord(data);
  for (const field of textFields) {
    if (field in user && typeof user[field] !== 'string') delete user[field];
  }
  const userId = toIdentifier(id);
  return userId === null ? user : { ...user, id: userId };
}
