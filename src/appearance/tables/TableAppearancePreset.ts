import type { CSSProperties } from 'react';
import type { AppearanceViewport, ForEachViewport } from '../AppearanceViewport';
import type { AppearanceMotion, StyledModel } from '../styledLayers';
import type { TableAppearanceSelection } from './roomConditions';

/** In fractions of a picture's width and height. */
export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Where things lie on a felt. */
export interface TableArtMetadata {
  readonly intrinsicSize: { readonly width: number; readonly height: number };
  readonly artSafeArea: Point & { readonly width: number; readonly height: number };
  readonly focalPoint: Point;
  readonly anchors?: Readonly<Partial<Record<'communityCards' | 'pot' | 'brand', Point>>>;
}

export type ImageFit = 'contain' | 'cover' | 'fill';

export interface TableImage {
  readonly src: string;
  readonly fit?: ImageFit;
  readonly position?: Point;
}

/** Cut to the shape of the room's own felt, or not at all. */
export type TableClipMode = 'native-silhouette' | 'freeform';

interface ReplacingSource {
  readonly composition: 'replace-native';
  readonly clipMode: TableClipMode;
}

export interface TableEffectInput {
  readonly viewport: AppearanceViewport;
  readonly motion: AppearanceMotion;
  readonly art: TableArtMetadata;
}

export type TableAppearanceSource =
  | {
      readonly kind: 'native';
      /** Shown in place of the room's own felt. */
      readonly responsiveArtwork?: ForEachViewport<string>;
    }
  | (ReplacingSource & { readonly kind: 'image'; readonly responsive: ForEachViewport<TableImage> })
  | (ReplacingSource & {
      readonly kind: 'css';
      readonly style: CSSProperties;
      /** Laid over `style` for who wishes little motion. */
      readonly reducedMotionStyle?: CSSProperties;
    })
  | (ReplacingSource & {
      readonly kind: 'effect';
      readonly renderer: (input: TableEffectInput) => StyledModel;
      /** Drawn when the renderer fails. */
      readonly fallbackStyle: CSSProperties;
    });

/** One look of a table's playing surface. */
export interface TableAppearancePreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch?: string;
  readonly layoutProfile: typeof TABLE_LAYOUT_PROFILE;
  readonly art: ForEachViewport<TableArtMetadata>;
  readonly source: TableAppearanceSource;
  /** Absent: offered at every table, and never chosen by itself. */
  readonly selection?: TableAppearanceSelection;
}

export const DEFAULT_TABLE_APPEARANCE_NAME = 'default';
/** Every felt is drawn for the one place of cards, pots and seats that a table has. */
export const TABLE_LAYOUT_PROFILE = 'fixed-table-v1';

export const fixedTableArtMetadata: ForEachViewport<TableArtMetadata> = Object.freeze({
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
});

/** The room's own felt. */
export const defaultTableAppearancePreset: TableAppearancePreset = Object.freeze({
  name: DEFAULT_TABLE_APPEARANCE_NAME,
  displayName: 'Automatic Table',
  layoutProfile: TABLE_LAYOUT_PROFILE,
  art: fixedTableArtMetadata,
  source: Object.freeze({ kind: 'native' }),
});
