/*
 * Carries the talk between the chat and the client that frames it. What goes out passes through
 * say, which adds the visit's id, and what comes in is dropped unless it bears the same id. An
 * offer replaces the shared lists and wakes the listeners; a page of tournaments goes to the
 * question with its request id.
 */
import type { ChatLink } from '../../CommunityChat';
import { tellClient, visitId } from '../kit';

/** What the chat and the client say to each other. */

export interface LinkItem {
  id: string;
  name: string;
  meta?: string;
  isPasswordProtected?: boolean;
}

export interface LinkPage {
  items: LinkItem[];
  nextCursor: string | null;
}

interface ClientMessage {
  type?: string;
  chatSessionId?: string;
  requestId?: string;
  cashTables?: LinkItem[];
  tournaments?: LinkItem[];
  items?: LinkItem[];
  nextCursor?: string | null;
  error?: string;
}

const listeners = new Set<() => void>();
const questions = new Map<string, (answer: ClientMessage) => void>();
let questionCount = 0;

/** Tables and tournaments of the client's lobby. A client that has none opens none either. */
export const offer: { cashTables: LinkItem[]; tournaments: LinkItem[] } = { cashTables: [], tournaments: [] };

export function canOpenLinks(): boolean {
  return offer.cashTables.length + offer.tournaments.length > 0;
}

/**
 * The listener is not called at once, only at the next offer, so its owner has to set its own
 * first state.
 */
export function onOffer(listener: () => void): void {
  listeners.add(listener);
}

export function say(type: string, fields: object = {}): void {
  tellClient(`vlm.chat.${type}`, { chatSessionId: visitId, ...fields });
}

export function openLink({ kind, id, name }: ChatLink): void {
  if (kind === 'table') say('openPokerCashTable', { roomId: id });
  else if (kind === 'tournament') say('openPokerTournament', { gameId: id });
  else say('casinoLink', { casinoAction: { type: 'game', slug: id, title: name } });
}

/** Only the newest question gets an answer. */
export function findTournaments(query: string, cursor?: string | null): Promise<LinkPage> {
  // A question dropped here never settles: its promise neither resolves nor rejects, and code that
  // awaits it doesn't go on.
  questions.clear();
  // The count makes ids differ: once 'tournaments-2' is asked, a late answer to 'tournaments-1'
  // finds no entry.
  questionCount += 1;
  const requestId = `tournaments-${questionCount}`;
  return new Promise((resolve, reject) => {
    questions.set(requestId, ({ items = [], nextCursor = null, error }) => {
      if (error) reject(new Error(error));
      else resolve({ items, nextCursor });
    });
    say('pokerLinkCatalogRequest', { kind: 'mtt', requestId, query, cursor: cursor ?? undefined, limit: 20 });
  });
}

/** Nobody but the client that opened this visit knows its id. */
window.addEventListener('message', ({ data }: MessageEvent<ClientMessage | null>) => {
  if (data?.chatSessionId !== visitId) return;
  if (data.type === 'vlm.chat.pokerLinkCatalog') {
    // Both lists must be in place before the listeners run, as these read them through
    // canOpenLinks.
    offer.cashTables = data.cashTables ?? [];
    offer.tournaments = data.tournaments ?? [];
    for (const listener of listeners) listener();
  } else if (data.type === 'vlm.chat.pokerLinkCatalogPage') {
    questions.get(data.requestId ?? '')?.(data);
  }
});
