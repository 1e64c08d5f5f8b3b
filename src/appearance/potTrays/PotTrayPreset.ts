import type { CSSProperties } from 'react';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { isFilledText } from '../presetChecks';

/** A mat under the pots. */
export interface PotTrayPreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  /** Absent: there is no mat. */
  readonly paint?: PotTrayPaint;
}

export interface PotTrayPaint {
  readonly surface: CSSProperties;
  readonly overlays?: readonly PotTrayOverlay[];
  readonly trim?: PotTrayTrim;
}

export interface PotTrayOverlay {
  readonly style: CSSProperties;
  /** How far it lies inside the mat's edge, in rims; 1 if absent. */
  readonly depth?: number;
  /** Detail such as stitching, for which a small table has no room. */
  readonly fine?: boolean;
}

/** What hangs over at both sides. */
export interface PotTrayTrim {
  /** Pixels at full size. */
  readonly extend: number;
  readonly style: CSSProperties;
}

export const NONE_POT_TRAY_NAME = 'none';

export function isValidPotTrayPreset(entry: unknown): entry is PotTrayPreset {
  if (!hasOnlyFields(entry, ['name', 'displayName', 'swatch', 'paint'])) return false;
  const { name, displayName, swatch, paint } = entry;
  if (![name, displayName, swatch].every(isFilledText)) return false;
  return name === NONE_POT_TRAY_NAME ? paint === undefined : isValidPaint(paint);
}

function isValidPaint(paint: unknown): boolean {
  if (!hasOnlyFields(paint, ['surface', 'overlays', 'trim'])) return false;
  const { surface, overlays = [], trim } = paint;
  return (
    isRecord(surface) &&
    Array.isArray(overlays) &&
    overlays.every(isValidOverlay) &&
    (trim === undefined || isValidTrim(trim))
  );
}

function isValidOverlay(overlay: unknown): boolean {
  if (!hasOnlyFields(overlay, ['style', 'depth', 'fine'])) return false;
  const { style, depth = 1, fine = false } = overlay;
  return isRecord(style) && Number.isFinite(depth) && typeof fine === 'boolean';
}

function isValidTrim(trim: unknown): boolean {
  return hasOnlyFields(trim, ['extend', 'style']) && isRecord(trim.style) && Number(trim.extend) > 0;
}

function hasOnlyFields(value: unknown, fields: readonly string[]): value is JsonRecord {
  return isRecord(value) && Object.keys(value).every((field) => fields.includes(field));
}
