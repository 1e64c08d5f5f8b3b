import type { MessageType } from '../../protocol/envelope';
import type { ClientEvent, ServerEvent } from '../../protocol/messages';

type AnswersByKind = { [T in MessageType as `${T}/${ClientEvent<T>}`]?: ServerEvent<T>[] };
type RequestKind = keyof AnswersByKind;

const registrationAnswers: ServerEvent<'tournament'>[] = ['addPlayerResult', 'addPlayerSuccess', 'error'];

/**
 * What the client asks, and the messages that may answer it without naming it. Whoever adds such a request adds it here,
 * and to `purchases` if it costs money. Then it is written down by itself when it goes out.
 */
const answersByKind = new Map<string, readonly string[]>(
  Object.entries({
    'room/join': ['joinSuccessful', 'joinFailed', 'rejoinSuccessful', 'rejoinFailed', 'joinInClient'],
    // One word about leaving ends all of them, and whose seat is meant the cash desk knows.
    'room/leave': [],
    'room/stand': [],
    'room/sit': [],
    'tournament/addPlayer': registrationAnswers,
    'tournament/registerWithTicket': ['registerWithTicketResult', ...registrationAnswers],
    'tournament/removePlayer': ['removePlayerSuccess', 'error'],
    'tournament/rebuyAccept': ['rebuyResult', 'error'],
    'tournament/addonAccept': ['addonResult', 'error'],
    'tournament/addonGetOffer': ['error'],
  } satisfies AnswersByKind),
);

const answerNames = new Set([
  ...[...answersByKind].flatMap(([kind, events]) => events.map((event) => `${getType(kind)}/${event}`)),
  // These count only by name.
  'room/sitFailed',
  'room/sitFailedNoMoney',
  'tournament/accessRequired',
]);

/** The server does these once, over however many links. So a later one may bring the answer. */
const purchases: readonly string[] = [
  'tournament/addPlayer',
  'tournament/registerWithTicket',
  'tournament/rebuyAccept',
  'tournament/addonAccept',
] satisfies RequestKind[];

/** Whether somebody asks later what has become of it. */
export function isRemembered(kind: string): boolean {
  return answersByKind.has(kind);
}

/** Whether the message answers something. Most don't, though they may name a request. */
export function isAnswer(type: string, event: string): boolean {
  return answerNames.has(`${type}/${event}`);
}

export function isPurchase(kind: string): boolean {
  return purchases.includes(kind);
}

export function isAtTable(kind: string): boolean {
  return getType(kind) === 'room';
}

/** By the names of both alone. */
export function canAnswer(type: string, event: string, kind: string): boolean {
  return type === getType(kind) && answersByKind.get(kind)!.includes(event);
}

function getType(kind: string): string {
  return kind.slice(0, kind.indexOf('/'));
}
