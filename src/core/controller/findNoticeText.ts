import { findByName, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { Texts } from './ControllerContext';

/** The server names texts that speak of an ante, which not every level has. */
const textsWithoutAnte = {
  'tournament.blindIncrease': 'tournament.blindIncreaseNoAnte',
  'tournament.levelUp': 'tournament.levelUpNoAnte',
};

/** Before the sign-in, only the login screen's texts are there. */
const namespaces = ['Notifications', 'Login'];

/** The text that the server names for what it says, or null: then its own words have to do. */
export function findNoticeText(notice: JsonRecord, texts: Texts): string | null {
  const key = findNoticeKey(notice, texts);
  return key ? texts.t(key, toRecord(notice.params)) : null;
}

export function findNoticeKey({ messageKey }: JsonRecord, texts: Texts): string | null {
  const name = toText(messageKey);
  if (!name) return null;
  const keys = namespaces.map((namespace) => `${namespace}:${findByName(textsWithoutAnte, name) ?? name}`);
  return keys.find((key) => texts.hasText(key)) ?? null;
}
