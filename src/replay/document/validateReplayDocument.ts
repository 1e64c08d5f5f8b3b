/*
 * Checks the whole document by handing each block to its own validator, with one collector for all
 * errors. The order matters, since later blocks need what earlier ones yield: the source gives the
 * variant for the roster, the currency gives the digits for every amount, and the roster makes the
 * HandReading for the states, the result and the timeline. A block that yields undefined does not
 * stop the others, except that without a roster the initial state, result and timeline are left
 * unread. The timeline comes last because it is checked against the initial state, the result and
 * the duration.
 */
import type { JsonRecord } from '../../protocol/values';
import type { AmountReading } from './amountChecks';
import {
  validateReplayBoolean,
  validateReplayChoice,
  validateReplayIdentifier,
  validateReplayInteger,
  validateReplayObject,
  validateReplayPlainText,
  validateReplayString,
  validateReplayTimestamp,
  validateReplayUrl,
} from './fieldChecks';
import type { HandReading } from './HandReading';
import type { HoleCardPolicy } from './HandReplayDocument';
import { handReplayLimits, handReplayPlaybackRates } from './handReplayLimits';
import { validateCurrency, validateStakes } from './validateMoneyBlocks';
import { validateReplayAppearance } from './validateReplayAppearance';
import { validateReplayExtensions } from './validateReplayExtensions';
import { validateReplayResult } from './validateReplayResult';
import { validateInitialState } from './validateReplayState';
import { validateReplaySource } from './validateReplaySource';
import { validateRoster } from './validateRoster';
import { validateTimeline } from './validateTimeline';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

const FORMAT = 'velmora.hand-replay';
const SCHEMA_VERSION = 1;

/**
 * A field that stands neither here nor among the optional ones is refused, so a new field of the
 * document has to be entered in one of the two lists.
 */
const requiredFields = [
  'format',
  'schemaVersion',
  'replayId',
  'createdAt',
  'source',
  'currency',
  'stakes',
  'table',
  'visibility',
  'viewer',
  'players',
  'initialState',
  'timeline',
  'result',
  'appearance',
  'options',
  'timing',
];
const optionalFields = ['playedAt', 'title', 'description', 'clickUrl', 'integrity', 'extensions'];

const holeCardPolicies: readonly HoleCardPolicy[] = ['revealed-only', 'perspective', 'all'];
/**
 * The pattern limits the characters only and would match an empty text; the length comes from the
 * rule in validateIntegrity.
 */
const DIGEST = /^[0-9a-f]*$/;
const DIGEST_CHARACTERS = 64;

/** Reads on after a fault, so that whoever made the document learns of all. */
export function validateReplayDocument(value: unknown, errors: ValidationErrorCollector): void {
  const document = validateReplayObject(value, '$', errors, requiredFields, optionalFields);
  if (!document) return;

  validateHeading(document, errors);
  const variant = validateReplaySource(document.source, errors);
  // With a faulty currency the amounts are still read, as whole numbers, so that their other
  // faults can be told too.
  const fractionDigits = validateCurrency(document.currency, errors) ?? 0;
  // The spread into reading below copies the reference and not the map, so stakes, roster, states
  // and timeline all share this one acceptedAmounts.
  const amounts: AmountReading = { errors, fractionDigits, acceptedAmounts: new Map() };
  validateStakes(document.stakes, amounts);
  const holeCards = validateVisibility(document.visibility, errors);
  const viewerId = validateViewer(document.viewer, errors);

  const roster = validateRoster(document.players, document.table, variant, amounts);
  // A faulty roster or viewer skips this check, since there is nothing reliable to compare. A
  // viewer "x" who is missing from a good roster is an unresolved reference.
  if (roster && viewerId !== undefined && !roster.playerIds.has(viewerId)) {
    errors.add('$.viewer.playerId', 'unresolved-reference', 'Viewer is not in the replay roster');
  }
  // Here undefined covers both a viewer of null and one that was refused, so a malformed viewer id
  // under this policy can bring this violation besides its own error.
  if (holeCards === 'perspective' && viewerId === undefined) {
    errors.addViolation('$.viewer.playerId', 'Perspective card policy requires a viewer player');
  }

  // Undefined when the roster was refused. Players could not be looked up then, and the steps that
  // need a reading are skipped.
  const reading: HandReading | undefined = roster && { ...amounts, roster, holeCards, viewerId };
  const initialState = reading && validateInitialState(document.initialState, reading);
  const result = reading && validateReplayResult(document.result, reading);
  validateReplayAppearance(document.appearance, errors);
  validateOptions(document.options, errors);
  const durationMs = validateTiming(document.timing, errors);
  // Presence decides, not the value: an optional field that is there but holds undefined or null
  // is still checked.
  if (Object.hasOwn(document, 'integrity')) validateIntegrity(document.integrity, errors);
  if (Object.hasOwn(document, 'extensions')) validateReplayExtensions(document.extensions, errors);
  // The initial state, result and duration may each be undefined if they were refused, and the
  // timeline check has to cope with that.
  if (reading) validateTimeline(document.timeline, { initialState, result, durationMs }, reading);
}

function validateHeading(document: JsonRecord, errors: ValidationErrorCollector): void {
  if (document.format !== FORMAT) errors.add('$.format', 'invalid-value', `Expected ${FORMAT}`);
  // The comparison is strict, so the text "1" is as unsupported as the number 2.
  if (document.schemaVersion !== SCHEMA_VERSION) {
    const message = `Only schema version ${SCHEMA_VERSION} is supported`;
    errors.add('$.schemaVersion', 'unsupported-version', message);
  }
  validateReplayIdentifier(document.replayId, '$.replayId', errors);
  validateReplayTimestamp(document.createdAt, '$.createdAt', errors, 'createdAt');
  if (Object.hasOwn(document, 'playedAt')) {
    validateReplayTimestamp(document.playedAt, '$.playedAt', errors, 'playedAt');
  }
  if (Object.hasOwn(document, 'title')) {
    validateReplayPlainText(document.title, '$.title', errors, handReplayLimits.maxTitleLength);
  }
  if (Object.hasOwn(document, 'description')) {
    validateReplayPlainText(document.description, '$.description', errors, handReplayLimits.maxDescriptionLength);
  }
  if (Object.hasOwn(document, 'clickUrl')) {
    validateReplayUrl(document.clickUrl, '$.clickUrl', errors, 'clickUrl', handReplayLimits.maxClickUrlLength);
  }
}

/**
 * Returns the hole card policy, which decides with the viewer how the rest of the hand is read.
 * The policy is returned even if it does not suit the audience, so that the later checks can go on
 * with it.
 */
function validateVisibility(value: unknown, errors: ValidationErrorCollector): HoleCardPolicy | undefined {
  const path = '$.visibility';
  const visibility = validateReplayObject(value, path, errors, ['audience', 'holeCards', 'identities']);
  if (!visibility) return undefined;
  const audience = validateReplayChoice(visibility.audience, `${path}.audience`, errors, ['public', 'private']);
  const holeCards = validateReplayChoice(visibility.holeCards, `${path}.holeCards`, errors, holeCardPolicies);
  validateReplayChoice(visibility.identities, `${path}.identities`, errors, ['pseudonymous', 'display-names']);
  // If either choice was refused it is undefined and this rule stays silent. The audience
  // "private" may go with "all".
  if (audience === 'public' && holeCards === 'all') {
    errors.addViolation(path, 'Public replays cannot expose every private hand');
  }
  return holeCards;
}

function validateViewer(value: unknown, errors: ValidationErrorCollector): string | undefined {
  const viewer = validateReplayObject(value, '$.viewer', errors, ['playerId']);
  // An explicit null is the valid way to say that nobody's view is shown. The field itself is
  // required, so leaving it out is an error.
  if (!viewer || viewer.playerId === null) return undefined;
  return validateReplayIdentifier(viewer.playerId, '$.viewer.playerId', errors);
}

function validateOptions(value: unknown, errors: ValidationErrorCollector): void {
  const path = '$.options';
  const required = ['autoplay', 'muted', 'controls', 'playbackRate', 'loop'];
  const options = validateReplayObject(value, path, errors, required);
  if (!options) return;
  validateReplayBoolean(options.autoplay, `${path}.autoplay`, errors);
  validateReplayBoolean(options.muted, `${path}.muted`, errors);
  validateReplayBoolean(options.controls, `${path}.controls`, errors);
  // Only the listed rates are accepted, not every number between the slowest and the fastest.
  validateReplayChoice(options.playbackRate, `${path}.playbackRate`, errors, handReplayPlaybackRates);
  validateReplayBoolean(options.loop, `${path}.loop`, errors);
}

function validateTiming(value: unknown, errors: ValidationErrorCollector): number | undefined {
  const timing = validateReplayObject(value, '$.timing', errors, ['profile', 'durationMs']);
  if (!timing) return undefined;
  // Another profile is an error, yet the duration is still read and returned for the timeline.
  if (timing.profile !== 'poker-v1') {
    errors.add('$.timing.profile', 'invalid-value', 'Only the poker-v1 timing profile is supported');
  }
  return validateReplayInteger(timing.durationMs, '$.timing.durationMs', errors, 0, handReplayLimits.maxDurationMs);
}

/** Only the form: nobody computes the digest. */
function validateIntegrity(value: unknown, errors: ValidationErrorCollector): void {
  const integrity = validateReplayObject(value, '$.integrity', errors, ['algorithm', 'digest']);
  if (!integrity) return;
  if (integrity.algorithm !== 'sha-256') {
    errors.add('$.integrity.algorithm', 'invalid-value', 'Only sha-256 is supported');
  }
  // Equal bounds demand exactly 64 characters, and the pattern demands lower-case hex: 63 digits
  // fail on length, and 64 with a capital "A" fail on the pattern.
  const rule = { min: DIGEST_CHARACTERS, max: DIGEST_CHARACTERS, pattern: DIGEST };
  validateReplayString(integrity.digest, '$.integrity.digest', errors, rule);
}
