import type { HandReplayDocument } from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';
import { validateReplayDocument } from './validateReplayDocument';
import { ValidationErrorCollector, type HandReplayValidation, type ReplayErrorCode } from './ValidationErrorCollector';

/**
 * Checks a document from another page, down to its last chip. An accepted one is a copy that nobody can change, neither
 * the page that sent it nor any reader of it.
 */
export function validateHandReplay(value: unknown): HandReplayValidation {
  const errors = new ValidationErrorCollector();
  try {
    validateReplayDocument(value, errors);
  } catch {
    errors.add('$', 'invalid-type', 'Replay value could not be inspected safely');
  }
  // Room for that last one may be gone, but then there are others.
  return errors.errors.length > 0 ? { ok: false, errors: errors.errors } : copyDocument(value);
}

function copyDocument(value: unknown): HandReplayValidation {
  try {
    const text = JSON.stringify(value);
    const { maxJsonBytes } = handReplayLimits;
    if (new TextEncoder().encode(text).length > maxJsonBytes) {
      return refuse('payload-too-large', `Replay JSON exceeds ${maxJsonBytes} bytes`);
    }
    return { ok: true, value: freezeDeeply(JSON.parse(text) as HandReplayDocument) };
  } catch {
    return refuse('invalid-type', 'Replay is not inert JSON data');
  }
}

function refuse(code: ReplayErrorCode, message: string): HandReplayValidation {
  return { ok: false, errors: [{ path: '$', code, message }] };
}

function freezeDeeply<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null) return value;
  for (const member of Object.values(value)) freezeDeeply(member);
  return Object.freeze(value);
}
