/*
 * Checks an unknown value field by field and gathers each problem as a path and a message, so that
 * one pass can report several. The fields of the entry come first, then its source, whose kind
 * decides which other fields are allowed and which are needed. All checks append to one issues
 * array handed down to them, and the entry is valid only when that array is still empty at the
 * end. A value that is no object ends its own branch early, since its fields cannot be read.
 */
import { isRecord } from '../../protocol/values';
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
import { isLayerList, isOptionalStyle, isValidStyledModel } from '../styledLayers';
import type { BackgroundCompositeModel, GameRoomBackgroundPreset } from './GameRoomBackgroundPreset';

const presetFields = ['name', 'displayName', 'swatch', 'source'];
const variantFields = ['src', 'fit', 'position'];
/**
 * Typed as unknown values so that includes takes a fit of any type; a list of strings would refuse
 * it at compile time.
 */
const imageFits: readonly unknown[] = ['cover', 'contain', 'fill'];
const UNSUPPORTED = 'is unsupported';
/**
 * One to 64 characters: a lowercase letter or digit, then up to 63 more that may also be hyphens.
 * "room-1" passes, "-room" and "Room" do not.
 */
const SCENE_ID = /^[a-z0-9][a-z0-9-]{0,63}$/;

/**
 * The lists do two jobs: they name the allowed keys, and a list with renderer or fallbackStyle
 * also makes that field required. A Map finds nothing for a kind such as "constructor", where a
 * plain object would give an inherited member.
 */
const sourceFields = new Map([
  ['native', ['kind']],
  ['image', ['kind', 'responsive']],
  ['css', ['kind', 'renderer', 'fallbackStyle']],
  ['composite', ['kind', 'artwork', 'renderer', 'fallbackStyle']],
  ['canvas', ['kind', 'sceneId', 'fallbackStyle']],
]);

export const isSafeBackgroundImageSource = isSafeImageSource;
export const isValidBackgroundCssModel = isValidStyledModel;

export function isValidBackgroundCompositeModel(model: unknown): model is BackgroundCompositeModel {
  if (!isRecord(model) || !isOptionalStyle(model.style)) return false;
  const { backdropLayers = [], overlayLayers = [] } = model;
  if (!Array.isArray(backdropLayers) || !Array.isArray(overlayLayers)) return false;
  // Joined before the check, so that what must hold across a list holds across backdrop and
  // overlay together, not just within each.
  return isLayerList([...backdropLayers, ...overlayLayers]);
}

/** Names everything that is wrong with an entry. */
export function validateBackgroundPreset(entry: unknown): PresetValidation<GameRoomBackgroundPreset> {
  if (!isRecord(entry)) {
    return { valid: false, issues: [{ path: '', message: 'must be a background preset object' }] };
  }
  const issues: AppearanceIssue[] = [];
  refuseOtherKeys(entry, presetFields, '', UNSUPPORTED, issues);
  check(isStableKey(entry.name), 'name', 'must be a lowercase stable key up to 64 characters', issues);
  check(isMenuLabel(entry.displayName), 'displayName', 'must be a non-empty label up to 80 characters', issues);
  check(isSwatch(entry.swatch), 'swatch', 'must be a CSS color or gradient without an image URL', issues);
  validateBackgroundSource(entry.source, issues);
  // The cast rests on the empty issues list alone, so a new field of the preset type needs a check
  // above. The preset is the entry itself, not a copy.
  return issues.length > 0
    ? { valid: false, issues }
    : { valid: true, preset: entry as unknown as GameRoomBackgroundPreset, issues };
}

export function validateBackgroundSource(source: unknown, issues: AppearanceIssue[]): void {
  if (!isRecord(source) || typeof source.kind !== 'string') {
    issues.push({ path: 'source', message: 'must be a background source' });
    return;
  }
  const { kind } = source;
  const fields = sourceFields.get(kind);
  if (!fields) {
    issues.push({ path: 'source.kind', message: 'must be native, image, css, canvas, or composite' });
    return;
  }
  refuseOtherKeys(source, fields, 'source', UNSUPPORTED, issues);
  if (kind === 'image') validateVariants(source.responsive, 'source.responsive', issues);
  if (kind === 'composite') validateVariants(source.artwork, 'source.artwork', issues);
  // True for css and composite; the field list decides, so a new kind with a renderer is checked
  // without a change here.
  if (fields.includes('renderer')) {
    const isRenderer = typeof source.renderer === 'function';
    check(isRenderer, 'source.renderer', 'must be a synchronous renderer function', issues);
  }
  if (fields.includes('fallbackStyle')) {
    check(isRecord(source.fallbackStyle), 'source.fallbackStyle', 'must be a static CSS style object', issues);
  }
  if (kind === 'canvas') {
    const isSceneId = typeof source.sceneId === 'string' && SCENE_ID.test(source.sceneId);
    check(isSceneId, 'source.sceneId', 'must be a lowercase stable scene id', issues);
  }
}

function validateVariants(variants: unknown, path: string, issues: AppearanceIssue[]): void {
  if (!isRecord(variants)) {
    issues.push({ path, message: 'must include desktop and mobile variants' });
    return;
  }
  // A missing variant arrives as undefined and is reported under its own path, such as
  // source.artwork.mobile.
  for (const viewport of ['desktop', 'mobile'] as const) {
    validateBackgroundImageVariant(variants[viewport], `${path}.${viewport}`, issues);
  }
}

export function validateBackgroundImageVariant(variant: unknown, path: string, issues: AppearanceIssue[]): void {
  if (!isRecord(variant)) {
    issues.push({ path, message: 'must be an image variant object' });
    return;
  }
  // The defaults serve this check only and are not written back, so whoever draws the variant must
  // supply its own. They replace undefined but not null: a fit of null is reported.
  const { src, fit = 'cover', position = 'center' } = variant;
  refuseOtherKeys(variant, variantFields, path, UNSUPPORTED, issues);
  check(isSafeBackgroundImageSource(src), `${path}.src`, 'must be a safe non-empty image source', issues);
  check(imageFits.includes(fit), `${path}.fit`, 'must be cover, contain, or fill', issues);
  check(isFilledText(position), `${path}.position`, 'must be a non-empty CSS position', issues);
}
