/*
 * Turns a raw frame into a gameplay event or a text that says why it was refused. Identity is read
 * first, then the kind, then the payload by rules of that kind, and the results are laid over the
 * fields passed through from the frame. The small guards at the end check entries without changing
 * them; conversion happens only once a whole list has passed.
 */
import { isCardList } from '../../protocol/cards';
import {
  gameplayEventKinds,
  type DealtStreet,
  type GameplayEvent,
  type GameplayEventIdentity,
  type GameplayEventKind,
  type ReturnedChips,
} from '../../protocol/gameplay';
import { isRecord, toAmount, toFiniteNumber, toList, toText, type JsonRecord } from '../../protocol/values';
import { parseAllInEquityUpdate } from './allInEquity';
import { readHandResult } from './readHandResult';

/** Why an event can't be taken, in the words of the log. */
export type Refusal = string;

/**
 * dealt counts the cards of the event itself, onBoard those lying there afterwards: the turn adds
 * 1 to the flop's 3 and gives 4.
 */
const cardsOfStreet: Record<DealtStreet, { dealt: number; onBoard: number }> = {
  flop: { dealt: 3, onBoard: 3 },
  turn: { dealt: 1, onBoard: 4 },
  river: { dealt: 1, onBoard: 5 },
};

/** Fields that mean something on some kinds only. Elsewhere they are left out. */
const ownFields = [
  'actorUserId',
  'action',
  'street',
  'cards',
  'cardsCount',
  'communityCardsCount',
  'winners',
  'nonWinners',
  'returns',
];

/** Reads one event of a hand field by field; what nobody here knows passes through. */
export function readGameplayEvent(frame: JsonRecord): GameplayEvent | Refusal {
  const kind = toText(frame.kind);
  const identity = readIdentity(frame, kind);
  if (!identity || !kind) return 'Invalid gameplayEvent metadata';
  if (!isKnownKind(kind)) return 'Unsupported gameplayEvent kind';

  const payload = readPayload(kind, frame, identity);
  // A string is a reason more precise than the general one; null gets the general text with the
  // kind in it.
  if (!payload || typeof payload === 'string') return payload ?? `Invalid ${kind} gameplayEvent payload`;
  // An equity update publishes only what its parser returned, with identity and kind; nothing else
  // of the frame is carried along.
  const rest = kind === 'allInEquityUpdated' ? {} : withoutOwnFields(frame);
  // Later spreads win, so the values read here replace the raw ones of the same name.
  return { ...rest, ...payload, ...identity, kind } as GameplayEvent;
}

function readIdentity(frame: JsonRecord, kind: string | null): GameplayEventIdentity | null {
  const roomId = toText(frame.roomId);
  const eventId = toText(frame.eventId);
  const gameId = toText(frame.gameId);
  const handId = toText(frame.handId);
  const sequence = toFiniteNumber(frame.sequence);
  // Equity updates may come without a time and then carry an empty text. That is why the check
  // below compares with null and doesn't test for emptiness; a sequence of 0 passes for the same
  // reason.
  const serverTime = toText(frame.serverTime) ?? (kind === 'allInEquityUpdated' ? '' : null);
  if (!roomId || !eventId || !gameId || !handId || sequence === null || serverTime === null) return null;
  return { roomId, eventId, gameId, handId, sequence, serverTime };
}

function isKnownKind(kind: string): kind is GameplayEventKind {
  return (gameplayEventKinds as readonly string[]).includes(kind);
}

function withoutOwnFields(frame: JsonRecord): JsonRecord {
  // A copy, since the deletions must not reach the caller's frame.
  const rest = { ...frame };
  for (const field of ownFields) delete rest[field];
  return rest;
}

/** Null when something is missing or wrong. */
function readPayload(
  kind: GameplayEventKind,
  frame: JsonRecord,
  identity: GameplayEventIdentity,
): object | Refusal | null {
  switch (kind) {
    case 'playerAction':
      return readAction(frame);
    case 'turnStarted':
    case 'timerWarning': {
      // The actor is optional here. An unreadable one doesn't slip through raw either, because
      // actorUserId is among the own fields removed from the rest.
      const actorUserId = toText(frame.actorUserId);
      return actorUserId ? { actorUserId } : {};
    }
    case 'streetDealt':
      return readStreet(frame);
    case 'showdownCardsRevealed': {
      // Only a check: players isn't an own field, so the list reaches the event with the rest and
      // the payload adds nothing.
      const isRevealed = (entry: unknown): boolean => hasUserId(entry) && isCardList(entry.cards);
      return Array.isArray(frame.players) && frame.players.every(isRevealed) ? {} : null;
    }
    case 'winnerDeclared':
      return readResults(frame);
    case 'allInEquityUpdated':
      return readEquity(frame, identity);
    default:
      return {};
  }
}

function readAction(frame: JsonRecord): object | null {
  const actorUserId = toText(frame.actorUserId);
  const action = toText(frame.action);
  // An unreadable amount doesn't refuse the action; it becomes undefined. A text such as '20'
  // becomes 20.
  const amount = toAmount(frame.amount) ?? undefined;
  return actorUserId && action ? { actorUserId, action, amount } : null;
}

function readStreet(frame: JsonRecord): object | Refusal | null {
  const { street, cardsCount, communityCardsCount } = frame;
  if (street !== 'flop' && street !== 'turn' && street !== 'river') return null;
  // Unreadable entries go before counting, so ['QS', null] is a valid turn of one card.
  const cards = toList(frame.cards).filter((card) => toText(card) !== null);
  const { dealt, onBoard } = cardsOfStreet[street];
  // Three counts must agree with the street. The two from the frame are compared strictly, so they
  // have to be numbers.
  if (cards.length !== dealt || cardsCount !== dealt || communityCardsCount !== onBoard) {
    return 'Invalid streetDealt gameplayEvent card payload';
  }
  return { street, cards, cardsCount, communityCardsCount };
}

function readResults({ winners, nonWinners, returns }: JsonRecord): object | null {
  if (!Array.isArray(winners) || winners.length === 0 || !winners.every(isWinner)) return null;
  if (!areDifferentUsers(winners)) return null;
  if (nonWinners !== undefined && !(Array.isArray(nonWinners) && nonWinners.every(hasUserId))) return null;
  if (returns !== undefined && !(Array.isArray(returns) && returns.every(isReturn))) return null;
  if (returns && !areDifferentUsers(returns)) return null;
  // nonWinners and returns appear only if the frame had them; an absent list stays an absent key.
  return {
    winners: winners.map(readHandResult),
    ...(nonWinners && { nonWinners: nonWinners.map(readHandResult) }),
    ...(returns && { returns: returns.map(({ userId, amount }) => ({ userId, amount: Number(amount) })) }),
  };
}

function readEquity(frame: JsonRecord, identity: GameplayEventIdentity): object | null {
  const equity = parseAllInEquityUpdate(frame);
  // The sequence inside the parsed update must equal that of the envelope. A failed parse gives
  // undefined here, which equals no number, and so ends in null too.
  return equity?.sequence === identity.sequence ? equity : null;
}

function hasUserId(entry: unknown): entry is JsonRecord & { userId: string } {
  return isRecord(entry) && toText(entry.userId) !== null;
}

function isWinner(entry: unknown): entry is JsonRecord & { userId: string } {
  if (!hasUserId(entry)) return false;
  // A missing or null amount is fine. One that can't be read turns into -1 and is refused, while 0
  // passes.
  return [entry.winAmount, entry.balanceAfterSettlement].every(
    (amount) => amount == null || (toAmount(amount) ?? -1) >= 0,
  );
}

function isReturn(entry: unknown): entry is ReturnedChips {
  // Stricter than for winners: a missing or unreadable amount counts as 0, and 0 is refused.
  return hasUserId(entry) && (toAmount(entry.amount) ?? 0) > 0;
}

function areDifferentUsers(entries: { userId: string }[]): boolean {
  return new Set(entries.map((entry) => entry.userId)).size === entries.length;
}
