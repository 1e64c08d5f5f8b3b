/*
 * Turns unknown data from the account page into a typed message, or into null when its type is not
 * a listed one; an unusable avatar or user is merely left out.
 */
import { toText } from '../../protocol/values';
import { readPageMessage } from './operatorPage';

const types = ['vlm.account.loaded', 'vlm.account.avatarUpdated'] as const;

/** What the account's page says. */
export interface AccountMessage {
  type: (typeof types)[number];
  /** Absent: the signed-in player. */
  userId?: string;
  avatarUrl?: string;
}

export function parseAccountMessage(data: unknown): AccountMessage | null {
  const message = readPageMessage(data);
  const type = types.find((known) => known === message?.type);
  if (!message || !type) return null;
  return { type, userId: toText(message.userId) ?? undefined, avatarUrl: toText(message.avatarUrl) ?? undefined };
}
