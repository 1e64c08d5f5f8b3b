/*
 * Checks where a replay comes from: its game variant, mode, rules version, betting structure and
 * provenance. Most fields are checked by themselves. Two rules join fields: the system decides the
 * kind and the site name, and the mode decides whether a tournament stage must be there. Of all
 * this only the variant is returned, and the rest leaves just error reports.
 */
import type { JsonRecord } from '../../protocol/values';
import { validateReplayChoice, validateReplayObject, validateReplayString, type TextRule } from './fieldChecks';
import type { ReplayBettingStructure, ReplayMode, ReplayProvenance, ReplayVariant } from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';
import type { ValidationErrorCollector } from './ValidationErrorCollector';

/**
 * The tournament stage is not listed, because whether it is required depends on the mode.
 */
const requiredFields = ['variant', 'mode', 'rulesVersion', 'provenance', 'bettingStructure'];

const variants: readonly ReplayVariant[] = ['texas', 'aof'];
const modes: readonly ReplayMode[] = ['cash', 'tournament'];
const bettingStructures: readonly ReplayBettingStructure[] = ['no-limit', 'pot-limit', 'fixed-limit'];

/** How hands of each system come to us. */
const kindOfSystem = {
  velmora: 'native',
  tidewell: 'imported',
} satisfies Record<ReplayProvenance['system'], ReplayProvenance['kind']>;

/**
 * The accepted systems are the keys of the table above, so a system added there is accepted here
 * too. The cast is needed because Object.keys gives plain strings.
 */
const systems = Object.keys(kindOfSystem) as ReplayProvenance['system'][];
const kinds: readonly ReplayProvenance['kind'][] = ['native', 'imported'];
const OWN_SITE_NAME = 'Velmora';

/**
 * The first character must be a letter or a digit: 1.0-beta_2 matches the pattern, while -1 and .5
 * do not.
 */
const rulesVersionRule: TextRule = {
  min: 1,
  max: handReplayLimits.maxRulesVersionLength,
  pattern: /^[A-Za-z0-9][A-Za-z0-9._-]*$/,
};

/**
 * The pattern refuses control characters and the Unicode line and paragraph separators, so a name
 * stays on one line. Other characters of any script pass it.
 */
const siteNameRule: TextRule = {
  min: 1,
  max: handReplayLimits.maxSiteNameLength,
  isTrimmed: true,
  pattern: /^[^\p{Cc}\u2028\u2029]*$/u,
};

/** The variant, which says how many seats the table has. */
export function validateReplaySource(value: unknown, errors: ValidationErrorCollector): ReplayVariant | undefined {
  const path = '$.source';
  const source = validateReplayObject(value, path, errors, requiredFields, ['tournamentStage']);
  if (!source) return undefined;
  const variant = validateReplayChoice(source.variant, `${path}.variant`, errors, variants);
  const mode = validateReplayChoice(source.mode, `${path}.mode`, errors, modes);
  validateReplayString(source.rulesVersion, `${path}.rulesVersion`, errors, rulesVersionRule);
  validateReplayChoice(source.bettingStructure, `${path}.bettingStructure`, errors, bettingStructures);
  validateProvenance(source.provenance, errors);
  validateTournamentStage(source, mode, errors);
  // Returned even if other source fields failed, so the seats can still be checked against the
  // right variant.
  return variant;
}

function validateProvenance(value: unknown, errors: ValidationErrorCollector): void {
  const path = '$.source.provenance';
  const provenance = validateReplayObject(value, path, errors, ['system', 'kind'], ['siteName']);
  if (!provenance) return;
  const system = validateReplayChoice(provenance.system, `${path}.system`, errors, systems);
  const kind = validateReplayChoice(provenance.kind, `${path}.kind`, errors, kinds);
  const hasSiteName = Object.hasOwn(provenance, 'siteName');
  const siteName = hasSiteName
    ? validateReplayString(provenance.siteName, `${path}.siteName`, errors, siteNameRule)
    : undefined;

  // Both values must have been accepted before they are compared; otherwise one bad field would
  // bring a second error.
  if (system && kind && kind !== kindOfSystem[system]) {
    errors.addViolation(`${path}.kind`, `${system} provenance must use kind ${kindOfSystem[system]}`);
  }
  // The site name is tied to a fixed value for this one system with its proper kind. Elsewhere it
  // stays optional and free.
  if (system !== 'velmora' || kind !== 'native') return;
  // The key, not the value, tells a missing name from a refused one. A refused name is undefined
  // here and gets no further message.
  if (!hasSiteName) {
    const message = `Native Velmora provenance requires siteName ${OWN_SITE_NAME}`;
    errors.add(`${path}.siteName`, 'missing-field', message);
  } else if (siteName !== undefined && siteName !== OWN_SITE_NAME) {
    const message = `Native Velmora provenance siteName must be ${OWN_SITE_NAME}`;
    errors.add(`${path}.siteName`, 'invalid-value', message);
  }
}

function validateTournamentStage(
  source: JsonRecord,
  mode: ReplayMode | undefined,
  errors: ValidationErrorCollector,
): void {
  const path = '$.source.tournamentStage';
  const hasStage = Object.hasOwn(source, 'tournamentStage');
  // The value is checked whatever the mode is, even when the mode itself was not accepted.
  if (hasStage) validateReplayChoice(source.tournamentStage, path, errors, ['regular', 'final']);
  // An unaccepted mode matches neither this test nor the one for cash, so no stage rule is applied
  // to a guess.
  if (mode === 'tournament' && !hasStage) {
    errors.add(path, 'missing-field', 'Tournament replays must declare a regular or final stage');
  }
  if (mode === 'cash' && hasStage) errors.addViolation(path, 'Cash replays cannot declare a tournament stage');
}
