/*
 * Checks the extensions, whose content has no schema of its own. Each top-level key must be
 * namespaced, and the content under it is walked recursively to see that it is plain JSON within
 * limits on size and depth. One ExtensionWalk goes through all of them, so its node count is a
 * budget for the whole block and not for each key.
 */
import { validateReplayObject } from './fieldChecks';
import { handReplayLimits } from './handReplayLimits';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

/** "com.example.replay/notes" */
const NAMESPACED_KEY = /^[a-z][a-z0-9-]*(?:\.[a-z][a-z0-9-]*)+(?:\/[A-Za-z0-9._-]+)?$/;

/** Whoever copies such a field carelessly changes what every record inherits. */
const unsafeKeys = ['__proto__', 'prototype', 'constructor'];

/** Data of others, which is carried along and not read: it need only be plain, and not too much. */
export function validateReplayExtensions(value: unknown, errors: ValidationErrorCollector): void {
  const extensions = validateReplayObject(value, '$.extensions', errors, [], 'any');
  if (!extensions) return;
  const walk = new ExtensionWalk(errors);
  for (const [key, content] of Object.entries(extensions)) {
    const path = `$.extensions.${key}`;
    // A badly named key is reported, but its content is walked all the same and uses up nodes.
    if (!NAMESPACED_KEY.test(key)) {
      errors.add(path, 'invalid-value', 'Extension key must be reverse-domain namespaced');
    }
    walk.accepts(content, path, 1);
  }
}

class ExtensionWalk {
  private nodeCount = 0;

  constructor(private readonly errors: ValidationErrorCollector) {}

  /**
   * Counts the node before anything else, so simple values and containers weigh the same. With
   * content {a: [1]} the record has depth 1, the list 2 and the number 3, which makes three nodes.
   * The depth limit also ends the walk through a value that contains itself.
   */
  accepts(value: unknown, path: string, depth: number): boolean {
    this.nodeCount += 1;
    if (this.nodeCount > handReplayLimits.maxExtensionNodes) {
      this.errors.add(path, 'limit-exceeded', 'Extension JSON contains too many nodes');
      return false;
    }
    if (depth > handReplayLimits.maxExtensionDepth) {
      this.errors.add(path, 'limit-exceeded', 'Extension JSON is nested too deeply');
      return false;
    }
    if (value === null || typeof value === 'string' || typeof value === 'boolean') return true;
    if (typeof value === 'number') return this.acceptsNumber(value, path);
    return Array.isArray(value) ? this.acceptsList(value, path, depth) : this.acceptsRecord(value, path, depth);
  }

  private acceptsList(list: readonly unknown[], path: string, depth: number): boolean {
    // Stops at the first element that fails, so later elements of the list are not examined.
    for (const [index, element] of list.entries()) {
      if (!this.accepts(element, `${path}[${index}]`, depth + 1)) return false;
    }
    return true;
  }

  private acceptsNumber(value: number, path: string): boolean {
    // JSON has no form for NaN or Infinity: JSON.stringify would turn them into null without a
    // word.
    if (Number.isFinite(value)) return true;
    this.errors.add(path, 'invalid-value', 'Extension numbers must be finite');
    return false;
  }

  private acceptsRecord(value: unknown, path: string, depth: number): boolean {
    const record = validateReplayObject(value, path, this.errors, [], 'any');
    if (!record) return false;
    // JSON.parse makes "__proto__" an ordinary own key, so Object.keys does find it.
    const foundUnsafeKeys = Object.keys(record).filter((key) => unsafeKeys.includes(key));
    for (const key of foundUnsafeKeys) {
      this.errors.add(`${path}.${key}`, 'invalid-value', 'Unsafe extension key is forbidden');
    }
    // Unlike a list, a record has all its members walked even after one fails; every then judges
    // the finished results.
    const members = Object.entries(record).map(([key, member]) => this.accepts(member, `${path}.${key}`, depth + 1));
    return foundUnsafeKeys.length === 0 && members.every(Boolean);
  }
}
