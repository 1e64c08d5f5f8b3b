/*
 * Checks single values of a document against their type, range and format, and reports what is
 * wrong under the path that the caller gives. Texts all go through validateReplayString, to which
 * the narrower checks hand a rule, and dates and URLs are examined further once their text has
 * passed. The checks don't throw for a wrong value but add to the shared collector, so a caller
 * can go on and gather more errors. Callers must test for undefined, since 0 and false are
 * accepted values.
 */
import { isUrl } from '../../protocol/isUrl';
import type { JsonRecord } from '../../protocol/values';
import { handReplayLimits } from './handReplayLimits';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

/** Each check returns the value that it accepts, and reports and returns undefined for any other. */

export interface TextRule {
  /**
   * Both bounds are inclusive and count UTF-16 units, so an emoji counts as two or more.
   */
  min: number;
  max: number;
  /** The text may not begin or end with white space. */
  isTrimmed?: boolean;
  /**
   * Tested on the whole text only if it is anchored. It must not have the g or y flag, which would
   * carry a position over from one text to the next.
   */
  pattern?: RegExp;
}

const NO_CONTROL_CHARACTERS = /^\P{Cc}*$/u;
const WEB_PROTOCOL = /^https?:\/\//i;
/**
 * Lets each month have 31 days; isRealDay settles the rest.
 */
const DATE = String.raw`\d{4}-(?:0[1-9]|1[0-2])-(?:0[1-9]|[12]\d|3[01])`;
const HOURS_AND_MINUTES = String.raw`(?:[01]\d|2[0-3]):[0-5]\d`;
const SECONDS = String.raw`[0-5]\d(?:\.\d{1,9})?`;
/**
 * The zone is required, and T and Z must be capitals. A leap second, 60, doesn't match.
 */
const TIMESTAMP = new RegExp(`^${DATE}T${HOURS_AND_MINUTES}:${SECONDS}(?:Z|[+-]${HOURS_AND_MINUTES})$`);
const DAYS_OF_MONTHS = [31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

const identifierRule: TextRule = {
  min: 1,
  max: handReplayLimits.maxIdentifierLength,
  isTrimmed: true,
  pattern: /^[A-Za-z0-9][A-Za-z0-9._:-]*$/,
};

/**
 * Narrower than identifierRule: capitals and colons are refused, so "Default-3" fails.
 */
const selectionIdRule: TextRule = {
  min: 1,
  max: handReplayLimits.maxIdentifierLength,
  isTrimmed: true,
  pattern: /^[a-z0-9][a-z0-9._-]*$/,
};

/** A record with these fields and no others. "any" lets it have whatever else it likes. */
export function validateReplayObject(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  required: readonly string[],
  optional: readonly string[] | 'any' = [],
): JsonRecord | undefined {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    errors.add(path, 'invalid-type', 'Expected an object');
    return undefined;
  }
  // Class instances such as Date or Map stop here. An object without a prototype is let through.
  const prototype: unknown = Object.getPrototypeOf(value);
  if (prototype !== Object.prototype && prototype !== null) {
    errors.add(path, 'invalid-type', 'Expected a plain JSON object');
    return undefined;
  }

  // From here on errors no longer stop the check: the record is returned even so, and its fields
  // can be checked in the same pass.
  if (Object.getOwnPropertySymbols(value).length > 0) {
    errors.add(path, 'invalid-type', 'Symbol properties are not valid JSON');
  }
  for (const name of Object.getOwnPropertyNames(value)) {
    // The descriptor shows a getter without running it. A getter has no "value" and is reported.
    const property = Object.getOwnPropertyDescriptor(value, name);
    if (!property?.enumerable || !('value' in property)) {
      errors.add(`${path}.${name}`, 'invalid-type', 'Expected an enumerable data property');
    }
    if (optional !== 'any' && !required.includes(name) && !optional.includes(name)) {
      errors.add(`${path}.${name}`, 'unknown-field', 'Field is not part of this schema version');
    }
  }
  for (const name of required) {
    // Inherited fields don't count. A field that holds undefined does, and is left to the check of
    // its value.
    if (!Object.hasOwn(value, name)) errors.add(`${path}.${name}`, 'missing-field', 'Required field is missing');
  }
  return value as JsonRecord;
}

export function validateReplayString(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  { min, max, isTrimmed = false, pattern }: TextRule,
): string | undefined {
  // The first check that fails is the only one reported. Two spaces are long enough for a minimum
  // of 1, and so are reported as untrimmed.
  if (typeof value !== 'string') {
    errors.add(path, 'invalid-type', 'Expected a string');
  } else if (value.length < min || value.length > max) {
    errors.add(path, 'limit-exceeded', `String length must be between ${min} and ${max}`);
  } else if (isTrimmed && value !== value.trim()) {
    errors.add(path, 'invalid-value', 'Leading or trailing whitespace is not canonical');
  } else if (pattern && !pattern.test(value)) {
    errors.add(path, 'invalid-value', 'String does not match the required format');
  } else {
    return value;
  }
  return undefined;
}

export function validateReplayIdentifier(value: unknown, path: string, errors: ValidationErrorCollector) {
  return validateReplayString(value, path, errors, identifierRule);
}

/** The name of one of the client's own looks or pictures. */
export function validateReplaySelectionId(value: unknown, path: string, errors: ValidationErrorCollector) {
  return validateReplayString(value, path, errors, selectionIdRule);
}

/** A name of a person, a table or a hand: it may hold any character. */
export function validateReplayName(value: unknown, path: string, errors: ValidationErrorCollector, max: number) {
  return validateReplayString(value, path, errors, { min: 1, max, isTrimmed: true });
}

/**
 * Unlike a name, this may not hold line breaks, tabs or other control characters.
 */
export function validateReplayPlainText(value: unknown, path: string, errors: ValidationErrorCollector, max: number) {
  return validateReplayString(value, path, errors, { min: 1, max, isTrimmed: true, pattern: NO_CONTROL_CHARACTERS });
}

export function validateReplayTimestamp(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  label: string,
): string | undefined {
  // 20 is the shortest text that matches, with whole seconds and Z.
  const text = validateReplayString(value, path, errors, { min: 20, max: 40, pattern: TIMESTAMP });
  if (text === undefined || isRealDay(text)) return text;
  errors.add(path, 'invalid-value', `${label} is not a real RFC 3339 timestamp`);
  return undefined;
}

function isRealDay(timestamp: string): boolean {
  // The pattern has matched by now, so there are three numbers; the zeros only satisfy the types.
  // "2023-02-29" gives 2023, 2 and 29, and 29 is more than the 28 days of that February.
  const [year = 0, month = 0, day = 0] = timestamp.slice(0, 10).split('-').map(Number);
  const isLeapYear = year % 400 === 0 || (year % 4 === 0 && year % 100 !== 0);
  if (month === 2 && isLeapYear) return day <= 29;
  return day <= (DAYS_OF_MONTHS[month - 1] ?? 0);
}

export function validateReplayUrl(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  label: string,
  max: number,
): string | undefined {
  // Comes first because the URL parser silently drops tabs and line breaks, which are refused
  // here.
  const text = validateReplayPlainText(value, path, errors, max);
  if (text === undefined) return undefined;
  // The pattern insists on the two slashes, which the URL parser can do without. isUrl has to come
  // before new URL, which throws on what it can't parse.
  if (!WEB_PROTOCOL.test(text) || !isUrl(text)) {
    errors.add(path, 'invalid-value', `${label} must be an absolute HTTP(S) URL`);
    return undefined;
  }
  const { username, password } = new URL(text);
  // The text is returned as written, not as the parser would normalize it.
  if (username === '' && password === '') return text;
  errors.add(path, 'invalid-value', `${label} must not contain URL credentials`);
  return undefined;
}

export function validateReplayInteger(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  min: number,
  max: number,
): number | undefined {
  // Also turns away NaN, numeric texts and anything beyond 2^53 - 1, so the range below compares
  // exact numbers.
  if (!Number.isSafeInteger(value)) {
    errors.add(path, 'invalid-type', 'Expected a safe integer');
    return undefined;
  }
  const integer = value as number;
  if (integer >= min && integer <= max) return integer;
  errors.add(path, 'invalid-value', `Integer must be between ${min} and ${max}`);
  return undefined;
}

export function validateReplayPercentage(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
): number | undefined {
  // NaN and the infinities are errors of type, 100.1 is one of range. Fractions are accepted.
  if (typeof value !== 'number' || !Number.isFinite(value)) {
    errors.add(path, 'invalid-type', 'Expected a finite number');
    return undefined;
  }
  if (value >= 0 && value <= 100) return value;
  errors.add(path, 'invalid-value', 'Number must be between 0 and 100');
  return undefined;
}

export function validateReplayBoolean(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
): boolean | undefined {
  if (typeof value === 'boolean') return value;
  errors.add(path, 'invalid-type', 'Expected a boolean');
  return undefined;
}

export function validateReplayChoice<Choice extends string | number>(
  value: unknown,
  path: string,
  errors: ValidationErrorCollector,
  choices: readonly Choice[],
): Choice | undefined {
  // Compared strictly, so the text "1" is not the number 1. Testing the result for undefined lets
  // 0 or an empty text be a choice.
  const choice = choices.find((known) => known === value);
  if (choice === undefined) errors.add(path, 'invalid-value', `Expected one of: ${choices.join(', ')}`);
  return choice;
}
