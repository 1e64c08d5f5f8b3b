import type { HandReplayDocument } from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';

export type ReplayErrorCode =
  | 'invalid-type'
  | 'limit-exceeded'
  | 'invalid-value'
  | 'unknown-field'
  | 'missing-field'
  | 'duplicate-value'
  | 'unresolved-reference'
  | 'invariant-violation'
  | 'unsupported-version'
  | 'payload-too-large';

/** The path leads from "$", the document, to the value that is wrong: "$.timeline[3].state.board[0]". */
export interface HandReplayValidationError {
  path: string;
  code: ReplayErrorCode;
  message: string;
}

export type HandReplayValidation =
  | { ok: true; value: HandReplayDocument }
  | { ok: false; errors: readonly HandReplayValidationError[] };

/** In the order in which the document is read. What comes after the last that it has room for is dropped. */
export class ValidationErrorCollector {
  readonly errors: HandReplayValidationError[] = [];

  get isFull(): boolean {
    return this.errors.length >= handReplayLimits.maxErrors;
  }

  add(path: string, code: ReplayErrorCode, message: string): void {
    if (!this.isFull) this.errors.push({ path, code, message });
  }

  /** For values that are well-formed, but don't go together. */
  addViolation(path: string, message: string): void {
    this.add(path, 'invariant-violation', message);
  }
}
