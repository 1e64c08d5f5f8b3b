/*
 * Describes a light as data with an optional renderer, and decides whether an unknown value is
 * such a light. The renderer receives the viewport, the motion setting and the art of the table
 * and returns a styled model to draw. One reserved name stands for no light at all, and its entry
 * follows the opposite rule to the others.
 */
import type { CSSProperties } from 'react';
import { isRecord } from '../../protocol/values';
import type { AppearanceViewport } from '../AppearanceViewport';
import { isFilledText } from '../presetChecks';
import type { AppearanceMotion, StyledModel } from '../styledLayers';
import type { TableArtMetadata } from '../tables/TableAppearancePreset';

/** A light over the felt, under everything that lies on it. */
export interface OverlayEffectPreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  /** Absent, as is the style: there is no light. */
  readonly renderer?: OverlayRenderer;
  /** Shown when the renderer fails. */
  readonly fallbackStyle?: CSSProperties;
}

export interface OverlayRendererInput {
  readonly viewport: AppearanceViewport;
  readonly motion: AppearanceMotion;
  readonly art: TableArtMetadata;
}

export type OverlayRenderer = (input: OverlayRendererInput) => StyledModel;

export const NONE_OVERLAY_EFFECT_NAME = 'none';

const fields = ['name', 'displayName', 'swatch', 'renderer', 'fallbackStyle'];

export function validateOverlayEffect(entry: unknown): entry is OverlayEffectPreset {
  if (!isRecord(entry) || !Object.keys(entry).every((field) => fields.includes(field))) return false;
  const { name, displayName, swatch, renderer, fallbackStyle } = entry;
  if (![name, displayName, swatch].every(isFilledText)) return false;
  // Here both must be absent, while any other name needs both, although the type marks them as
  // optional.
  if (name === NONE_OVERLAY_EFFECT_NAME) return renderer === undefined && fallbackStyle === undefined;
  return typeof renderer === 'function' && isRecord(fallbackStyle);
}
