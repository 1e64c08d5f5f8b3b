/*
 * Checks an unknown value field by field as a table look and gathers what is wrong instead of
 * stopping at the first mistake. One `issues` array is handed down through the helpers, which
 * append a path and a message to it, and the entry is valid when that array is still empty at the
 * end. Where a container has the wrong shape, its helper reports that once and returns, so nothing
 * is read from inside it. The order of the calls is the order of the issues. A valid entry is
 * returned as it came, not as a copy.
 */
import { isRecord, toRecord, type JsonRecord } from '../../protocol/values';
import {
  check,
  isFilledText,
  isMenuLabel,
  isSafeImageSource,
  isStableKey,
  isSwatch,
  refuseOtherKeys,
  type AppearanceIssue,
  type PresetValidation,
} from '../presetChecks';
import type { RoomCondition, TableAppearanceSelection } from './roomConditions';
import { TABLE_LAYOUT_PROFILE, type TableAppearancePreset } from './TableAppearancePreset';

/**
 * Serves twice: as the two layouts that art and pictures must both bring, desktop reported first,
 * and as the values allowed in a condition's `viewports`.
 */
const viewports = ['desktop', 'mobile'] as const;
const tournamentStages = ['none', 'regular', 'final'];
/**
 * Typed as unknown so that `includes` takes an unchecked value without a cast.
 */
const imageFits: readonly unknown[] = ['contain', 'cover', 'fill'];
const clipModes: readonly unknown[] = ['native-silhouette', 'freeform'];
const selectionKeys: (keyof TableAppearanceSelection)[] = ['availableWhen', 'automaticWhen', 'automaticPriority'];

/** The lists of a condition, and the values that each may hold where not any text will do. */
const conditionLists = new Map<keyof RoomCondition, readonly string[] | undefined>([
  ['viewports', viewports],
  ['gameTypes', undefined],
  ['currencyTypes', undefined],
  ['currencies', undefined],
  ['stakeLevels', undefined],
  ['tournamentStages', tournamentStages],
]);

/** Names everything that is wrong with an entry, in the order of its fields. */
export function validateAppearancePreset(entry: unknown): PresetValidation<TableAppearancePreset> {
  // The empty path stands for the entry itself. No field can be read here, so this is the only
  // issue.
  if (!isRecord(entry)) {
    return { valid: false, issues: [{ path: '', message: 'must be an appearance preset object' }] };
  }
  const issues: AppearanceIssue[] = [];
  check(isStableKey(entry.name), 'name', 'must be a lowercase stable key up to 64 characters', issues);
  check(isMenuLabel(entry.displayName), 'displayName', 'must be a non-empty label up to 80 characters', issues);
  // Only undefined counts as left out; null goes on to the check.
  check(
    entry.swatch === undefined || isSwatch(entry.swatch),
    'swatch',
    'must be a non-empty CSS color or gradient without an image URL',
    issues,
  );
  check(entry.layoutProfile === TABLE_LAYOUT_PROFILE, 'layoutProfile', `must be ${TABLE_LAYOUT_PROFILE}`, issues);
  // A layout missing from `art` isn't caught here: undefined reaches validateArtMetadata, which
  // reports it under `art.mobile`, for example.
  if (isRecord(entry.art)) {
    for (const viewport of viewports) validateArtMetadata(entry.art[viewport], `art.${viewport}`, issues);
  } else {
    issues.push({ path: 'art', message: 'must include desktop and mobile metadata' });
  }
  validateAppearanceSource(entry.source, issues);
  if (entry.selection !== undefined) validateSelectionPolicy(entry.selection, issues);
  // The cast rests on the checks above alone. A field added to TableAppearancePreset goes
  // unchecked until it gets a check here.
  return issues.length > 0
    ? { valid: false, issues }
    : { valid: true, preset: entry as unknown as TableAppearancePreset, issues };
}

export function validateArtMetadata(art: unknown, path: string, issues: AppearanceIssue[]): void {
  if (!isRecord(art)) {
    issues.push({ path, message: 'must be an art metadata object' });
    return;
  }
  // Both sides share one issue. Zero is refused, as are numbers written as text.
  check(
    isRecord(art.intrinsicSize) && isPositive(art.intrinsicSize.width) && isPositive(art.intrinsicSize.height),
    `${path}.intrinsicSize`,
    'width and height must be positive finite numbers',
    issues,
  );
  validateArtRectangle(art.artSafeArea, `${path}.artSafeArea`, issues);
  validateNormalizedPoint(art.focalPoint, `${path}.focalPoint`, issues);
  if (art.anchors !== undefined) validateAnchors(art.anchors, `${path}.anchors`, issues);
}

function validateAnchors(anchors: unknown, path: string, issues: AppearanceIssue[]): void {
  if (!isRecord(anchors)) {
    issues.push({ path, message: 'must be a point map' });
    return;
  }
  // A blank name is reported at the map's own path, since it would make no readable path, and its
  // point isn't looked at.
  for (const [name, point] of Object.entries(anchors)) {
    if (isFilledText(name)) validateNormalizedPoint(point, `${path}.${name}`, issues);
    else issues.push({ path, message: 'anchor names cannot be empty' });
  }
}

/** True for a sound point. */
export function validateNormalizedPoint(point: unknown, path: string, issues: AppearanceIssue[]): boolean {
  // Nothing is converted: an x of '1' is refused. The return also keeps the range check below from
  // seeing anything but numbers.
  if (!isRecord(point) || !isFinite(point.x) || !isFinite(point.y)) {
    issues.push({ path, message: 'must be a finite normalized point' });
    return false;
  }
  // Both ends belong to the range, so a point may lie right on the edge.
  const isInside = [point.x, point.y].every((coordinate) => coordinate >= 0 && coordinate <= 1);
  return check(isInside, path, 'coordinates must be between 0 and 1', issues);
}

export function validateArtRectangle(area: unknown, path: string, issues: AppearanceIssue[]): void {
  // The rectangle's x and y are checked as a point first. If that fails, a second issue about the
  // size follows below, whatever width and height are.
  const hasSoundCorner = validateNormalizedPoint(area, path, issues);
  // `area` may still be undefined or no object at all, which can't be destructured directly.
  const { x, y, width, height } = toRecord(area);
  if (!hasSoundCorner || !isFinite(width) || !isFinite(height)) {
    issues.push({ path, message: 'must include finite width and height' });
    return;
  }
  // With x at 0.25 a width of 0.75 ends at 1 and passes, while 0.8 ends at 1.05 and is refused.
  // `Number` is there for the types: the corner check has already shown x and y to be finite.
  const isContained = width > 0 && height > 0 && Number(x) + width <= 1 && Number(y) + height <= 1;
  check(isContained, path, 'must be a positive rectangle contained within the artwork', issues);
}

export function validateAppearanceSource(source: unknown, issues: AppearanceIssue[]): void {
  if (!isRecord(source) || typeof source.kind !== 'string') {
    issues.push({ path: 'source', message: 'must be an appearance source' });
    return;
  }
  // Native sources leave before composition and clipMode are asked for.
  if (source.kind === 'native') {
    if (source.responsiveArtwork !== undefined) validateNativeArtwork(source.responsiveArtwork, issues);
    return;
  }
  // Asked before the kind is looked at, so an unknown kind with neither field gets three issues:
  // composition, clipMode and kind.
  check(
    source.composition === 'replace-native',
    'source.composition',
    'base table surfaces must replace native artwork; use the overlay-effect catalog for composable effects',
    issues,
  );
  check(clipModes.includes(source.clipMode), 'source.clipMode', 'must be native-silhouette or freeform', issues);
  if (source.kind === 'image') validateImages(source.responsive, issues);
  else if (source.kind === 'css') validateStyles(source, issues);
  else if (source.kind === 'effect') validateEffect(source, issues);
  else issues.push({ path: 'source.kind', message: 'must be native, image, css, or effect' });
}

function validateNativeArtwork(artwork: unknown, issues: AppearanceIssue[]): void {
  const path = 'source.responsiveArtwork';
  if (!isRecord(artwork)) {
    issues.push({ path, message: 'must include desktop and mobile artwork' });
    return;
  }
  // Once artwork is given, both layouts need a picture; one alone is reported for the other.
  for (const viewport of viewports) validateImageSource(artwork[viewport], `${path}.${viewport}`, issues);
}

function validateImages(responsive: unknown, issues: AppearanceIssue[]): void {
  if (!isRecord(responsive)) {
    issues.push({ path: 'source.responsive', message: 'must include desktop and mobile images' });
    return;
  }
  for (const viewport of viewports) {
    const path = `source.responsive.${viewport}`;
    const image = responsive[viewport];
    // An image that is no object hands on false as its source, and so gets the `.src` issue. A bad
    // source skips fit and position; the last test only narrows the type.
    if (!validateImageSource(isRecord(image) && image.src, `${path}.src`, issues) || !isRecord(image)) continue;
    const hasSoundFit = image.fit === undefined || imageFits.includes(image.fit);
    check(hasSoundFit, `${path}.fit`, 'must be contain, cover, or fill', issues);
    if (image.position !== undefined) validateNormalizedPoint(image.position, `${path}.position`, issues);
  }
}

function validateImageSource(source: unknown, path: string, issues: AppearanceIssue[]): boolean {
  return check(isSafeImageSource(source), path, 'must be a safe non-empty image source', issues);
}

/**
 * Only the shape is checked, not the properties inside. The style for reduced motion may be left
 * out.
 */
function validateStyles({ style, reducedMotionStyle }: JsonRecord, issues: AppearanceIssue[]): void {
  const message = 'must be a CSS style object';
  check(isRecord(style), 'source.style', message, issues);
  const isSound = reducedMotionStyle === undefined || isRecord(reducedMotionStyle);
  check(isSound, 'source.reducedMotionStyle', message, issues);
}

/**
 * The renderer isn't called, so what it draws stays unchecked. Unlike a css source's second style,
 * the fallback is required.
 */
function validateEffect({ renderer, fallbackStyle }: JsonRecord, issues: AppearanceIssue[]): void {
  check(typeof renderer === 'function', 'source.renderer', 'must be a function', issues);
  check(isRecord(fallbackStyle), 'source.fallbackStyle', 'must be a CSS style object', issues);
}

export function validateSelectionPolicy(selection: unknown, issues: AppearanceIssue[]): void {
  if (!isRecord(selection)) {
    issues.push({ path: 'selection', message: 'must be a selection policy' });
    return;
  }
  // Unknown keys are reported ahead of the known ones, so a misspelt key doesn't pass as an absent
  // condition.
  refuseOtherKeys(selection, selectionKeys, 'selection', 'is not a supported selection key', issues);
  for (const key of ['availableWhen', 'automaticWhen'] as const) {
    if (selection[key] !== undefined) validateRoomCondition(selection[key], `selection.${key}`, issues);
  }
  if (selection.automaticPriority === undefined) return;
  const path = 'selection.automaticPriority';
  // Both checks run: NaN without automaticWhen gives two issues on the same path.
  check(isFinite(selection.automaticPriority), path, 'must be a finite number', issues);
  check(selection.automaticWhen !== undefined, path, 'requires selection.automaticWhen', issues);
}

/**
 * An empty object passes, and matchesRoomCondition then lets every table through.
 */
export function validateRoomCondition(condition: unknown, path: string, issues: AppearanceIssue[]): void {
  if (!isRecord(condition)) {
    issues.push({ path, message: 'must be a declarative room condition' });
    return;
  }
  refuseOtherKeys(condition, [...conditionLists.keys()], path, 'is not a supported condition key', issues);
  // Goes by the order of the map, not of the condition, so issues come in the same order however
  // the entry is written.
  for (const [key, allowed] of conditionLists) {
    if (condition[key] !== undefined) validateConditionValues(condition[key], `${path}.${key}`, issues, allowed);
  }
}

export function validateConditionValues(
  values: unknown,
  path: string,
  issues: AppearanceIssue[],
  allowed?: readonly string[],
): void {
  // An empty list is refused because it would match no table, whereas an absent one matches them
  // all.
  if (!Array.isArray(values) || values.length === 0) {
    issues.push({ path, message: 'must be a non-empty array' });
    return;
  }
  values.forEach((value: unknown, position) => {
    // Allowed values are compared exactly, so 'Desktop' is refused. In ['desktop', 'watch'] the
    // second is reported as `.1`.
    const isSupported = isFilledText(value) && (allowed?.includes(value) ?? true);
    check(isSupported, `${path}.${position}`, 'contains an unsupported value', issues);
  });
}

/**
 * Hides the global isFinite, which converts first and would accept '1' and null.
 */
function isFinite(value: unknown): value is number {
  return Number.isFinite(value);
}

function isPositive(value: unknown): boolean {
  return isFinite(value) && value > 0;
}
