import type { AppearanceViewport } from './nativeTableArtwork';

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Where things lie on a felt, in fractions of its width and height. */
export interface TableArtMetadata {
  readonly intrinsicSize: { readonly width: number; readonly height: number };
  readonly artSafeArea: Point & { readonly width: number; readonly height: number };
  readonly focalPoint: Point;
  readonly anchors?: Readonly<Partial<Record<'communityCards' | 'pot' | 'brand', Point>>>;
}

export interface TableImage {
  readonly src: string;
  readonly fit?: 'contain' | 'cover' | 'fill';
  readonly position?: Point;
}

export type TableAppearanceSource =
  | {
      readonly kind: 'native';
      /** Shown in place of the room's own felt. */
      readonly responsiveArtwork?: Readonly<Record<AppearanceViewport, string>>;
    }
  | {
      readonly kind: 'image';
      readonly composition: 'replace-native';
      /** Cut to the shape of the room's own felt, or not at all. */
      readonly clipMode: 'native-silhouette' | 'freeform';
      readonly responsive: Readonly<Record<AppearanceViewport, TableImage>>;
    };

/** One look of a table's playing surface. */
export interface TableAppearancePreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch?: string;
  readonly art: Readonly<Record<AppearanceViewport, TableArtMetadata>>;
  readonly source: TableAppearanceSource;
}

/** By what a table's look may be chosen. */
export interface TableAppearanceContext {
  viewport: AppearanceViewport;
  gameType: string;
  currencyType: string;
  currency: string;
  stakeLevel: string;
  tournamentStage: 'none' | 'regular' | 'final';
}

export const DEFAULT_TABLE_APPEARANCE_NAME = 'default';

export const fixedTableArtMetadata: Readonly<Record<AppearanceViewport, TableArtMetadata>> = {
  desktop: {
    intrinsicSize: { width: 2405, height: 1006 },
    artSafeArea: { x: 0.09, y: 0.09, width: 0.82, height: 0.78 },
    focalPoint: { x: 0.5, y: 0.5 },
    anchors: { communityCards: { x: 0.5, y: 0.39 }, pot: { x: 0.5, y: 0.58 }, brand: { x: 0.5, y: 0.55 } },
  },
  mobile: {
    intrinsicSize: { width: 1124, height: 1593 },
    artSafeArea: { x: 0.14, y: 0.08, width: 0.72, height: 0.83 },
    focalPoint: { x: 0.5, y: 0.5 },
    anchors: { communityCards: { x: 0.5, y: 0.41 }, pot: { x: 0.5, y: 0.52 }, brand: { x: 0.5, y: 0.62 } },
  },
};

/** The room's own felt. */
export const defaultTableAppearancePreset: TableAppearancePreset = {
  name: DEFAULT_TABLE_APPEARANCE_NAME,
  displayName: 'Automatic Table',
  art: fixedTableArtMetadata,
  source: { kind: 'native' },
};

type OptionalPreset = TableAppearancePreset | null | undefined;

/** The felt to draw: the preset's, where it brings one for this layout, else the room's. */
export function resolvePresetNativeArtworkUrl(
  preset: OptionalPreset,
  viewport: AppearanceViewport,
  nativeUrl: string,
): string {
  const ownArtwork = preset?.source.kind === 'native' ? preset.source.responsiveArtwork?.[viewport] : undefined;
  return isSafeImageSource(ownArtwork) ? ownArtwork : nativeUrl;
}

/** Then the table draws no felt itself: the preset lies in its place. */
export function presetReplacesNativeArtwork(preset: OptionalPreset, nativeUrl?: string | null): boolean {
  if (!preset || preset.source.kind === 'native') return false;
  return presetUsesFreeformClip(preset) || !nativeUrl || isSafeImageSource(nativeUrl);
}

/** Then the preset gives the table its outline. */
export function presetUsesFreeformClip(preset: OptionalPreset): boolean {
  return preset?.source.kind === 'image' && preset.source.clipMode === 'freeform';
}

/** Keeps out addresses that would run as a script or open a page. */
export function isSafeImageSource(source: unknown): source is string {
  return typeof source === 'string' && source.trim() !== '' && !/^\s*(?:javascript:|data:text\/html)/i.test(source);
}
