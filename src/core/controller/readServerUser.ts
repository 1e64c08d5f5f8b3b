import { toRecord, type JsonRecord } from '../../protocol/values';
import type { UserUpdate } from './operations';

const textFields = ['id', 'username', 'firstname', 'lastname', 'avatarUrl'];

/**
 * The player as the server describes them at sign-in, with every further field but the session token: the state
 * lies open to every screen and window.
 */
export function readServerUser(data: unknown): UserUpdate {
  const { sessionToken: _sessionToken, ...user }: JsonRecord = toRecord(data);
  for (const field of textFields) {
    if (field in user && typeof user[field] !== 'string') delete user[field];
  }
  return user as UserUpdate;
}
