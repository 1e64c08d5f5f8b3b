/*
 * Gets the payload from the source, validates it into a document and turns whatever goes wrong
 * into a code and a message for the framing page. The payload stays `unknown` until
 * `validateHandReplay` accepts it.
 */
import type { HandReplayDocument } from '../document/HandReplayDocument';
import { validateHandReplay } from '../document/validateHandReplay';
import { HandReplaySourceError } from './HandReplaySourceError';
import type { HandReplayFailure, ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';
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
  // Both waits run side by side, and the first rejection is passed on at once without stopping the
  // other; ending that one is up to the holder of the signal.
  const [{ payload, viewerPreferences }] = await Promise.all([source.load(signal), initialization]);
  return { replay: parseHandReplayDocument(payload), viewerPreferences };
}

function parseHandReplayDocument(payload: unknown): HandReplayDocument {
  const validation = validateHandReplay(payload);
  if (validation.ok) return validation.value;
  // Just the first problem is told, with its path, even if validation found more.
  const [first] = validation.errors;
  throw new InvalidHandReplayError(
    first ? `Invalid hand replay at ${first.path}: ${first.message}` : 'Invalid hand replay document.',
  );
}

export function describeHandReplayLoadError(error: unknown): HandReplayFailure {
  const message = error instanceof Error ? error.message : '';
  return {
    code: codeOfHandReplayError(error, 'replay_load_failed'),
    message: message.trim() ? message : 'The hand replay could not be loaded.',
  };
}

/**
 * Takes the code from the two error classes of this folder alone. A `code` on another error, such
 * as a `DOMException`, is not passed on.
 */
export function codeOfHandReplayError(error: unknown, otherwise: string): string {
  const isKnown = error instanceof HandReplaySourceError || error instanceof InvalidHandReplayError;
  return isKnown ? error.code : otherwise;
}

/** A framing page that has gone, or has moved on, doesn't break the replay. */
export function ignoreFailure(notify: () => void): void {
  try {
    notify();
  } catch {
    // Nobody is there to be told.
  }
}
