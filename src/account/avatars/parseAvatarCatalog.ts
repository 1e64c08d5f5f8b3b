/*
 * Turns unknown data from the server into a frozen, ordered catalog, or throws an
 * AvatarCatalogParseError at the first wrong field. The check goes from the catalog to its groups
 * and on to their avatars, and hands down a label such as 'groups[0].avatars[2].name' for the
 * message. One Seen object goes through all the groups, so ids and the total count are checked
 * across the whole catalog.
 */
import type { AvatarCatalog, AvatarGroup, CatalogAvatar } from '../../protocol/avatars';
import { isUrl } from '../../protocol/isUrl';
import { isRecord, type JsonRecord } from '../../protocol/values';

const MOST_GROUPS = 64;
const MOST_AVATARS = 500;
const LONGEST_ID = 128;
const LONGEST_NAME = 160;
const LONGEST_URL = 2048;

/** Says which field of the server's catalog is wrong, and how. */
export class AvatarCatalogParseError extends Error {
  override readonly name = 'AvatarCatalogParseError';
}

export interface AvatarAddressRule {
  /** Pictures may come over plain http, as they do from a practice server. */
  allowInsecure: boolean;
}

/** Checks the catalog as a whole: one wrong field, and nothing of it is taken. */
export function parseAvatarCatalog(data: unknown, rule: AvatarAddressRule): AvatarCatalog {
  const catalog = parseRecord(data, 'avatar catalog');
  const revision = parseCatalogString(catalog.revision, 'revision', LONGEST_ID);
  if (!Array.isArray(catalog.groups) || catalog.groups.length > MOST_GROUPS) {
    fail('groups must be a bounded array.');
  }
  const seen: Seen = { groupIds: new Set(), avatarIds: new Set(), avatarCount: 0 };
  const groups = inOrder(catalog.groups.map((group, index) => parseGroup(group, `groups[${index}]`, seen, rule)));
  // The flat list follows the order of the groups and, within each, that of its avatars. It holds
  // the same objects as the groups do.
  return Object.freeze({ revision, groups, avatars: Object.freeze(groups.flatMap(({ avatars }) => avatars)) });
}

/** What the groups before this one have brought. */
interface Seen {
  readonly groupIds: Set<string>;
  readonly avatarIds: Set<string>;
  avatarCount: number;
}

function parseGroup(data: unknown, label: string, seen: Seen, rule: AvatarAddressRule): AvatarGroup {
  const group = parseRecord(data, label);
  const id = parseCatalogString(group.id, `${label}.id`, LONGEST_ID);
  if (seen.groupIds.has(id)) fail(`Duplicate group ID: ${id}.`);
  seen.groupIds.add(id);
  if (!Array.isArray(group.avatars)) fail(`${label}.avatars must be an array.`);
  // Counted before the avatars are parsed, so a list that is too long is refused without going
  // through it. After a group of 300, one of 201 makes 501 and fails.
  seen.avatarCount += group.avatars.length;
  if (seen.avatarCount > MOST_AVATARS) fail('Avatar catalog exceeds the maximum entry count.');
  const avatars = group.avatars.map((avatar, index) =>
    parseAvatar(avatar, `${label}.avatars[${index}]`, { groupId: id, avatarIds: seen.avatarIds }, rule),
  );
  return Object.freeze({ id, ...parsePlace(group, label), avatars: inOrder(avatars) });
}

function parseAvatar(
  data: unknown,
  label: string,
  { groupId, avatarIds }: { groupId: string; avatarIds: Set<string> },
  rule: AvatarAddressRule,
): CatalogAvatar {
  const avatar = parseRecord(data, label);
  const avatarId = parseCatalogString(avatar.avatarId, `${label}.avatarId`, LONGEST_ID);
  // The ids are unique over all groups, not just within one, because the look-up by id knows no
  // group.
  if (avatarIds.has(avatarId)) fail(`Duplicate avatar ID: ${avatarId}.`);
  avatarIds.add(avatarId);
  const place = parsePlace(avatar, label);
  const avatarUrl = parseAvatarUrl(avatar.avatarUrl, `${label}.avatarUrl`, rule);
  return Object.freeze({ avatarId, ...place, avatarUrl, groupId });
}

function parsePlace({ name, position }: JsonRecord, label: string): { name: string; position: number } {
  return {
    name: parseCatalogString(name, `${label}.name`, LONGEST_NAME),
    position: parsePosition(position, `${label}.position`),
  };
}

function parseRecord(value: unknown, label: string): JsonRecord {
  return isRecord(value) ? value : fail(`${label} must be an object.`);
}

function parseCatalogString(value: unknown, label: string, longest: number): string {
  if (typeof value !== 'string') fail(`${label} must be a string.`);
  const { length } = value.trim();
  if (length === 0 || length > longest) fail(`${label} has an invalid length.`);
  // Surrounding blanks are refused, not cut off: ' owl ' has 3 characters trimmed but 5 in all,
  // and fails.
  return length === value.length ? value : fail(`${label} must not contain surrounding whitespace.`);
}

function parsePosition(value: unknown, label: string): number {
  // Nothing is converted: the text '1' fails as -1 and 1.5 do, while 0 passes.
  const isPosition = Number.isSafeInteger(value) && Number(value) >= 0;
  return isPosition ? Number(value) : fail(`${label} must be a non-negative safe integer.`);
}

/** The address of a picture that everybody at a table will fetch. */
export function parseAvatarUrl(value: unknown, label: string, { allowInsecure }: AvatarAddressRule): string {
  const text = parseCatalogString(value, label, LONGEST_URL);
  if (!isUrl(text)) fail(`${label} must be an absolute HTTPS URL.`);
  const { protocol, username, password } = new URL(text);
  // Plain http passes only if the rule allows it; schemes other than these two fail under either
  // setting.
  const isSafe = protocol === 'https:' || (allowInsecure && protocol === 'http:');
  // The address is returned as it was written, not in the form that URL gives it.
  return isSafe && !username && !password ? text : fail(`${label} must be a credential-free HTTPS URL.`);
}

/** Equal positions stay as they came. */
function inOrder<Placed extends { position: number }>(entries: readonly Placed[]): readonly Placed[] {
  // Sorting works in place, so it is done on a copy. Positions 1, 0, 1 become 0, 1, 1, with the
  // two ones in the order they arrived.
  return Object.freeze([...entries].sort((a, b) => a.position - b.position));
}

/**
 * The return type `never` lets TypeScript narrow after a call: past the check in
 * parseCatalogString, `value` counts as a string.
 */
function fail(message: string): never {
  throw new AvatarCatalogParseError(message);
}
