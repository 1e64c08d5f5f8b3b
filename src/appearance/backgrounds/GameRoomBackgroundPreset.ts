/*
 * Describes backgrounds as data. A preset has a name, what a menu shows of it, and a source whose
 * `kind` tells how it is drawn: a picture for each viewport, a function that returns styles, both
 * together, or the id of a scene. At the end stands the default, which leaves the picture to the
 * room's kind.
 */
import type { CSSProperties } from 'react';
import type { AppearanceViewport, ForEachViewport } from '../AppearanceViewport';
import type { AppearanceMotion, StyledLayer, StyledModel } from '../styledLayers';

export interface BackgroundImageVariant {
  readonly src: string;
  /** "cover" when absent. */
  readonly fit?: 'cover' | 'contain' | 'fill';
  /** "center" when absent. */
  readonly position?: string;
}

export interface GameRoomBackgroundContext {
  readonly viewport: AppearanceViewport;
  readonly isTournamentTable: boolean;
  readonly isFinalTournamentTable: boolean;
}

/**
 * What a renderer may go by: the table's context, and whether motion is wished and the page seen.
 */
export interface BackgroundRendererInput extends GameRoomBackgroundContext {
  readonly motion: AppearanceMotion;
  readonly documentVisible: boolean;
}

/**
 * Each part may be absent, so a renderer can return only the layers that it has.
 */
export interface BackgroundCompositeModel {
  readonly style?: CSSProperties;
  /** Behind the artwork, and in front of it. */
  readonly backdropLayers?: readonly StyledLayer[];
  readonly overlayLayers?: readonly StyledLayer[];
}

export type GameRoomBackgroundSource =
  /** The picture of the room's kind. */
  | { readonly kind: 'native' }
  | { readonly kind: 'image'; readonly responsive: ForEachViewport<BackgroundImageVariant> }
  | {
      readonly kind: 'css';
      readonly renderer: (input: BackgroundRendererInput) => StyledModel;
      /**
       * A plain value and not a function, so it is at hand even when the renderer fails.
       */
      readonly fallbackStyle: CSSProperties;
    }
  | {
      readonly kind: 'composite';
      readonly artwork: ForEachViewport<BackgroundImageVariant>;
      readonly renderer: (input: BackgroundRendererInput) => BackgroundCompositeModel;
      readonly fallbackStyle: CSSProperties;
    }
  /** A scene that is drawn again and again. */
  | { readonly kind: 'canvas'; readonly sceneId: string; readonly fallbackStyle: CSSProperties };

/** The picture behind a whole table screen. */
export interface GameRoomBackgroundPreset {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  readonly source: GameRoomBackgroundSource;
}

export const DEFAULT_GAME_ROOM_BACKGROUND_NAME = 'default';

/**
 * Freezing reaches one level only, which is why `source` is frozen by itself.
 */
export const roomDefaultBackground: GameRoomBackgroundPreset = Object.freeze({
  name: DEFAULT_GAME_ROOM_BACKGROUND_NAME,
  displayName: 'Room Default',
  swatch: 'linear-gradient(90deg, #141720, #343846)',
  source: Object.freeze({ kind: 'native' }),
});
