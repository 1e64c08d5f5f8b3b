/** What every list of looks asks of its entries. */
import type { JsonRecord } from '../protocol/values';

export interface AppearanceIssue {
  /** The field, as "art.desktop.focalPoint"; empty for the whole entry. */
  readonly path: string;
  readonly message: string;
}

export type PresetValidation<Preset> =
  | { readonly valid: true; readonly preset: Preset; readonly issues: readonly AppearanceIssue[] }
  | { readonly valid: false; readonly issues: readonly AppearanceIssue[] };

const STABLE_KEY = /^[a-z0-9][a-z0-9._-]{0,63}$/;
const LONGEST_LABEL = 80;
const IMAGE_URL = /url\s*\(/i;
const RUNS_OR_OPENS_A_PAGE = /^(?:javascript:|data:text\/html)/i;

export function isStableKey(value: unknown): value is string {
  return typeof value === 'string' && STABLE_KEY.test(value);
}

export function isFilledText(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '';
}

export function isMenuLabel(value: unknown): value is string {
  return isFilledText(value) && value.trim().length <= LONGEST_LABEL;
}

/** A colour or a gradient. A menu full of chips must not fetch pictures. */
export function isSwatch(value: unknown): value is string {
  return isFilledText(value) && !IMAGE_URL.test(value);
}

export function isSafeImageSource(value: unknown): value is string {
  return isFilledText(value) && !RUNS_OR_OPENS_A_PAGE.test(value.trim());
}

/** Notes an issue unless all is well, and tells whether it is. */
export function check(isSound: boolean, path: string, message: string, issues: AppearanceIssue[]): boolean {
  if (!isSound) issues.push({ path, message });
  return isSound;
}

/** `path`: of the record, as "selection"; empty for the whole entry. */
export function refuseOtherKeys(
  record: JsonRecord,
  supported: readonly string[],
  path: string,
  message: string,
  issues: AppearanceIssue[],
): void {
  const prefix = path && `${path}.`;
  for (const key of Object.keys(record)) check(supported.includes(key), `${prefix}${key}`, message, issues);
}
