/*
 * Reads what the chat page sends into a typed message. Only an unlisted type, or data that is no
 * page message, gives null; a field that can't be used becomes null or undefined and the message
 * still goes through. Whoever handles a type must therefore check the fields it needs. A casino
 * link is parsed by its own rules, and a bad one leaves only `casinoAction` null.
 */
import { isRecord, toFiniteNumber, toFlag, toIdentifier, toText, trimmedOrUndefined } from '../../../protocol/values';
import type { CasinoLinkAction } from '../../casino/launch/casinoLink';
import { readPageMessage, toPositiveNumber } from '../operatorPage';

const types = [
  'vlm.chat.loaded',
  'vlm.chat.resize',
  'vlm.chat.closed',
  'vlm.chat.openWheel',
  'vlm.chat.openCasinoRace',
  'vlm.chat.openPokerCashTable',
  'vlm.chat.openPokerTournament',
  'vlm.chat.pokerLinkCatalogRequest',
  'vlm.chat.casinoLink',
  'vlm.chat.detach',
] as const;

/** What the chat's page says. Each type has some of the fields. */
export interface ChatPageMessage {
  type: (typeof types)[number];
  chatSessionId: string | null;
  width?: number;
  height?: number;
  roomId: string | null;
  gameId: string | null;
  requestId: string | null;
  kind?: string;
  query?: string;
  cursor?: string;
  limit?: number;
  casinoAction: CasinoLinkAction | null;
}

export function parseChatMessage(data: unknown): ChatPageMessage | null {
  const message = readPageMessage(data);
  const type = types.find((known) => known === message?.type);
  if (!message || !type) return null;
  return {
    type,
    chatSessionId: toIdentifier(message.chatSessionId),
    width: toPositiveNumber(message.width),
    height: toPositiveNumber(message.height),
    roomId: toIdentifier(message.roomId),
    gameId: toIdentifier(message.gameId),
    requestId: toText(message.requestId),
    kind: toText(message.kind) ?? undefined,
    query: toText(message.query) ?? undefined,
    cursor: toText(message.cursor) ?? undefined,
    limit: toFiniteNumber(message.limit) ?? undefined,
    casinoAction: parseCasinoLinkAction(message.casinoAction),
  };
}

export function parseCasinoLinkAction(value: unknown): CasinoLinkAction | null {
  if (!isRecord(value)) return null;
  const { type, demo } = value;
  const [id, slug] = [trimmedOrUndefined(toIdentifier(value.id)), trimmedOrUndefined(value.slug)];
  // Either mark will do: a provider with just an id passes with `slug` undefined, and one with
  // neither gives null.
  if (type === 'provider' || type === 'category') return id || slug ? { type, id, slug } : null;
  // A game needs its slug. An id doesn't make up for a missing one and is not passed on.
  if (type !== 'game' || !slug) return null;
  return {
    type,
    slug,
    title: trimmedOrUndefined(value.title),
    image: trimmedOrUndefined(value.image) ?? null,
    providerId: trimmedOrUndefined(toIdentifier(value.providerId)),
    demo: toFlag(demo),
  };
}
