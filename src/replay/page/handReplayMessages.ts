/*
 * Defines the messages exchanged with the framing page and checks the incoming ones in two stages.
 * The type guard looks at the envelope alone, and its failure means that the message is ignored.
 * The preferences are validated afterwards and throw, which makes the load fail with a reason.
 */
import { isRecord, type JsonRecord } from '../../protocol/values';
import { HandReplaySourceError } from './HandReplaySourceError';
import { isNarrationMode, type HandReplayViewerPreferences } from './viewerPreferences';

/** What the replay and the page that frames it say to each other. */
export const handReplayMessageTypes = {
  ready: 'velmora.hand-replay.ready',
  load: 'velmora.hand-replay.load',
  loaded: 'velmora.hand-replay.loaded',
  completed: 'velmora.hand-replay.completed',
  error: 'velmora.hand-replay.error',
} as const;

export const HAND_REPLAY_PROTOCOL_VERSION = 1;

export interface HandReplayLoadMessage extends JsonRecord {
  payload?: unknown;
  viewerPreferences?: unknown;
}

export function isHandReplayLoadMessage(message: unknown, channel: string): message is HandReplayLoadMessage {
  return (
    isRecord(message) &&
    message.type === handReplayMessageTypes.load &&
    message.protocolVersion === HAND_REPLAY_PROTOCOL_VERSION &&
    message.channel === channel
  );
}

/** Strict, so that whoever writes the framing page learns of a mistake at once. */
export function validateViewerPreferencesMessage(value: unknown): HandReplayViewerPreferences {
  if (!isRecord(value)) throw invalid('value must be an object.');
  const prototype: unknown = Object.getPrototypeOf(value);
  // Lets through object literals, structured clones and objects without a prototype, but no class
  // instances.
  if (prototype !== Object.prototype && prototype !== null) throw invalid('value must be a plain object.');

  const { narrationMode, commentatorEnabled, ...others } = value;
  // The rest pattern gathers own enumerable keys, symbols among them, and `Reflect.ownKeys` counts
  // symbols too, which `Object.keys` would miss.
  if (Reflect.ownKeys(others).length > 0) throw invalid('object contains an unknown field.');
  const preferences: HandReplayViewerPreferences = {};
  // Asks for the key and not the value: `{}` is accepted, while `{ narrationMode: undefined }`
  // throws.
  if ('narrationMode' in value) {
    if (!isNarrationMode(narrationMode)) throw invalidPreference('narrationMode preference is invalid.');
    preferences.narrationMode = narrationMode;
  }
  if ('commentatorEnabled' in value) {
    if (typeof commentatorEnabled !== 'boolean')
      throw invalidPreference('commentatorEnabled preference must be a boolean.');
    preferences.commentatorEnabled = commentatorEnabled;
  }
  return preferences;
}

function invalid(problem: string): HandReplaySourceError {
  return invalidPreference(`viewerPreferences ${problem}`);
}

function invalidPreference(problem: string): HandReplaySourceError {
  return new HandReplaySourceError('invalid_message', `The hand replay ${problem}`);
}
