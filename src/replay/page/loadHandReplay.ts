import type { HandReplayDocument } from '../document/HandReplayDocument';
import { validateHandReplay } from '../document/validateHandReplay';
import { HandReplaySourceError } from './HandReplaySourceError';
import type { ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';
import type { HandReplayViewerPreferences } from './viewerPreferences';

export class InvalidHandReplayError extends Error {
  override readonly name = 'InvalidHandReplayError';
  readonly code = 'invalid_replay';
}

export interface LoadedHandReplay {
  replay: HandReplayDocument;
  viewerPreferences?: HandReplayViewerPreferences;
}

/** Waits for the document, and for all else that the replay needs; an abort ends the wait. */
export async function loadHandReplay(
  source: ParentMessageHandReplaySource,
  initialization: Promise<unknown>,
  signal: AbortSignal,
): Promise<LoadedHandReplay> {
  const [{ payload, viewerPreferences }] = await Promise.all([source.load(signal), initialization]);
  return { replay: parseHandReplayDocument(payload), viewerPreferences };
}

function parseHandReplayDocument(payload: unknown): HandReplayDocument {
  const validation = validateHandReplay(payload);
  if (validation.ok) return validation.value;
  const [first] = validation.errors;
  throw new InvalidHandReplayError(
    first ? `Invalid hand replay at ${first.path}: ${first.message}` : 'Invalid hand replay document.',
  );
}

export function describeHandReplayLoadError(error: unknown): string {
  const message = error instanceof Error ? error.message : '';
  return message.trim() ? message : 'The hand replay could not be loaded.';
}

/** Tells the page that frames the replay what its viewer sees. */
export function reportHandReplayError(
  source: ParentMessageHandReplaySource,
  error: unknown,
  message: string,
  fallbackCode = 'replay_load_failed',
): void {
  const isKnown = error instanceof HandReplaySourceError || error instanceof InvalidHandReplayError;
  ignoreFailure(() => source.notifyError({ code: isKnown ? error.code : fallbackCode, message }));
}

/** A framing page that has gone, or has moved on, doesn't break the replay. */
export function ignoreFailure(notify: () => void): void {
  try {
    notify();
  } catch {
    // Nobody is there to be told.
  }
}
