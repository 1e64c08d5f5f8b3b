import type { MessageType } from '../../protocol/envelope';
import type { ClientEvent, ServerEvent } from '../../protocol/messages';
import type { JsonRecord } from '../../protocol/values';
import { readOutcome, type Outcome } from '../controller/outcomes';

type AnswersByKind = { [T in MessageType as `${T}/${ClientEvent<T>}`]?: ServerEvent<T>[] };
type RequestKind = keyof AnswersByKind;

const joinAnswers: ServerEvent<'room'>[] = [
  'joinSuccessful',
  'joinFailed',
  'rejoinSuccessful',
  'rejoinFailed',
  'joinInClient',
];
const seatRefusals: ServerEvent<'room'>[] = ['sitFailed', 'sitFailedNoMoney'];
const registrationAnswers: ServerEvent<'tournament'>[] = ['addPlayerResult', 'addPlayerSuccess', 'error'];

/**
 * What the client asks, and the messages that may answer it without naming it. Whoever adds such a request adds it here,
 * and to `purchases` if it moves money. Then it is written down by itself when it goes out.
 */
const answersByKind = new Map<string, readonly string[]>(
  Object.entries({
    'room/join': joinAnswers,
    'room/leave': ['leaveSuccessful', 'leaveFailed'],
    'room/stand': ['leaveSuccessful', 'leaveFailed'],
    'room/requestSitOptions': ['sitOptionsResponse', 'postOrWaitOptions', ...seatRefusals],
    'room/sit': ['sitSuccessful', 'sitSuccessNextRound', ...seatRefusals],
    'room/balanceUpdate': ['balanceUpdateResult', 'balanceUpdateFailed'],
    'tournament/addPlayer': registrationAnswers,
    'tournament/registerWithTicket': ['registerWithTicketResult', ...registrationAnswers],
    'tournament/removePlayer': ['removePlayerSuccess', 'error'],
    'tournament/rebuyAccept': ['rebuyResult', 'error'],
    'tournament/addonAccept': ['addonResult'],
  } satisfies AnswersByKind),
);

const answerNames = new Set([
  ...[...answersByKind].flatMap(([kind, events]) => events.map((event) => `${getType(kind)}/${event}`)),
  // To whatever needs a tournament's password, always by name.
  'tournament/accessRequired',
]);

const leaves: readonly string[] = ['room/leave', 'room/stand'] satisfies RequestKind[];

/** The server does these once, over however many links. So a later one may bring the answer. */
const purchases: readonly string[] = [
  'room/sit',
  'room/balanceUpdate',
  'tournament/addPlayer',
  'tournament/registerWithTicket',
  'tournament/rebuyAccept',
  'tournament/addonAccept',
] satisfies RequestKind[];

const topUpOutcomes = new Map<unknown, Outcome>([
  ['completed', 'done'],
  ['rejected', 'refused'],
]);

/** Whether its answers can come without its name. */
export function isAnswerable(kind: string): boolean {
  return answersByKind.has(kind);
}

/** Whether the message answers something. Most don't, though they may name a request. */
export function isAnswer(type: string, event: string): boolean {
  return answerNames.has(`${type}/${event}`);
}

export function isLeave(kind: string): boolean {
  return leaves.includes(kind);
}

export function isPurchase(kind: string): boolean {
  return purchases.includes(kind);
}

export function isAtTable(kind: string): boolean {
  return getType(kind) === 'room';
}

/** By the names of both alone. */
export function canAnswer(type: string, event: string, { action }: JsonRecord, kind: string): boolean {
  if (type !== getType(kind) || !answersByKind.get(kind)!.includes(event)) return false;
  return !isLeave(kind) || !action || (action === 'stand') === (kind === 'room/stand');
}

export function readAnswer(event: string, answer: JsonRecord): Outcome {
  if (event === 'balanceUpdateResult') return topUpOutcomes.get(answer.status) ?? 'pending';
  if (event === 'sitSuccessNextRound') return 'done';
  if (event === 'sitFailedNoMoney') return 'refused';
  // Who leaves in mid-hand hears at once that he may, and again when he is out.
  return answer.deferred === true ? 'pending' : readOutcome(event, answer);
}

function getType(kind: string): string {
  return kind.slice(0, kind.indexOf('/'));
}
