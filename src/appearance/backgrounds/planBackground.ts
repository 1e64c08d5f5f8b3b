/*
 * Turns a background preset, the kind of table and the wish for less motion into one frozen plan
 * of what to draw. The preset is validated and the context reduced to known values first. Native,
 * image and canvas sources are then planned directly, while composite and css sources run their
 * renderer and take a still style when it gives no model. Image and canvas plans also carry the
 * address of the native picture, for failures that show only later; nothing is loaded here.
 */
import type { CSSProperties } from 'react';
import type { AppearanceViewport } from '../AppearanceViewport';
import {
  finalizeAppearanceStyle,
  renderModel,
  type AppearanceMotion,
  type StyledLayer,
  type StyledModel,
} from '../styledLayers';
import {
  roomDefaultBackground,
  type BackgroundImageVariant,
  type BackgroundRendererInput,
  type GameRoomBackgroundContext,
  type GameRoomBackgroundPreset,
  type GameRoomBackgroundSource,
} from './GameRoomBackgroundPreset';
import { resolveNativeRoomBackground } from './nativeRoomBackground';
import {
  isValidBackgroundCompositeModel,
  isValidBackgroundCssModel,
  validateBackgroundPreset,
} from './validateBackgroundPreset';

/** Under every room, and all there is when no picture can be had. */
export const GAME_ROOM_BACKGROUND_COLOR = '#0f1015';

interface CommonPlan {
  readonly presetName: string;
  readonly motion: AppearanceMotion;
  readonly documentVisible: boolean;
  /**
   * True when the preset was unsound or its renderer gave no model. A picture that fails to load
   * later doesn't change it.
   */
  readonly usedFallback: boolean;
  readonly style: CSSProperties;
}

type PlacedImage = Required<BackgroundImageVariant>;

/** What to draw behind a table, with every fallback taken that is known before pictures load. */
export type BackgroundRenderPlan =
  | (CommonPlan & PlacedImage & { readonly kind: 'native' })
  | (CommonPlan & PlacedImage & { readonly kind: 'image'; readonly nativeFallbackSrc: string })
  | (CommonPlan & {
      readonly kind: 'canvas';
      readonly sceneId: string;
      readonly viewport: AppearanceViewport;
      readonly fallbackStyle: CSSProperties;
      readonly nativeFallbackSrc: string;
    })
  | (CommonPlan &
      PlacedImage & {
        readonly kind: 'composite';
        readonly backdropLayers: readonly StyledLayer[];
        readonly overlayLayers: readonly StyledLayer[];
      })
  | (CommonPlan & { readonly kind: 'css'; readonly layers: readonly StyledLayer[] });

type SourceOf<Kind> = Extract<GameRoomBackgroundSource, { kind: Kind }>;

const baseStyle: CSSProperties = Object.freeze({ backgroundColor: GAME_ROOM_BACKGROUND_COLOR });

export function resolveBackgroundRenderPlan(
  givenPreset: GameRoomBackgroundPreset,
  context: GameRoomBackgroundContext,
  prefersReducedMotion: boolean,
  documentVisible = true,
): BackgroundRenderPlan {
  // An unsound preset is replaced whole by the room default, name included, so a plan never mixes
  // parts of the two.
  const isSound = validateBackgroundPreset(givenPreset).valid;
  const { name: presetName, source } = isSound ? givenPreset : roomDefaultBackground;
  const motion = prefersReducedMotion ? 'reduced' : 'full';
  // One input serves both the renderer and the finishing of styles, so they agree on viewport,
  // motion and visibility.
  const input = { ...normalizeBackgroundContext(context), motion, documentVisible } as const;
  const nativeSrc = resolveNativeRoomBackground(input);
  const common = { presetName, motion, documentVisible, usedFallback: !isSound, style: baseStyle } as const;

  switch (source.kind) {
    case 'native':
      return Object.freeze({ ...common, kind: 'native', src: nativeSrc, fit: 'cover', position: 'center' });
    case 'image':
      return Object.freeze({
        ...common,
        kind: 'image',
        ...placeImage(source.responsive[input.viewport]),
        nativeFallbackSrc: nativeSrc,
      });
    case 'canvas':
      // The fallback style is finished for reduced motion whatever the player prefers, while the
      // plan's own motion keeps that preference.
      return Object.freeze({
        ...common,
        kind: 'canvas',
        sceneId: source.sceneId,
        viewport: input.viewport,
        fallbackStyle: finalizeBackgroundStyle(source.fallbackStyle, 'reduced'),
        nativeFallbackSrc: nativeSrc,
      });
    case 'composite':
      return planComposite(source, presetName, input);
    case 'css':
      return planCss(source, presetName, input);
  }
}

/** Only a table that surely is one counts as a telephone's, or as a tournament's. */
export function normalizeBackgroundContext(context: GameRoomBackgroundContext): GameRoomBackgroundContext {
  // Strict comparison sends a missing or odd value to the plain case: a viewport of 'tablet'
  // becomes desktop, and a flag of 1 or 'true' becomes false.
  return {
    viewport: context.viewport === 'mobile' ? 'mobile' : 'desktop',
    isTournamentTable: context.isTournamentTable === true,
    isFinalTournamentTable: context.isFinalTournamentTable === true,
  };
}

/** The style of something that is only looked at, and moves only where somebody sees it and likes it. */
export function finalizeBackgroundStyle(
  style: CSSProperties,
  motion: AppearanceMotion,
  documentVisible = true,
): CSSProperties {
  // Only full motion on a hidden page needs the steps below; reduced motion is left to
  // finalizeAppearanceStyle, seen or not.
  if (motion === 'reduced' || documentVisible) return finalizeAppearanceStyle(style, motion);
  const { willChange: _, ...stillStyle } = style;
  const isAnimated = style.animation !== undefined || style.animationName !== undefined;
  // Pausing, unlike dropping the animation, lets it go on from where it stood once the page is
  // seen again. The play state has to follow an animation shorthand, which would otherwise set it
  // back to running.
  return finalizeAppearanceStyle(isAnimated ? { ...stillStyle, animationPlayState: 'paused' } : stillStyle, motion);
}

function planComposite(
  { artwork, renderer, fallbackStyle }: SourceOf<'composite'>,
  presetName: string,
  input: BackgroundRendererInput,
): BackgroundRenderPlan {
  // If the renderer fails, both layer lists come out empty, but the artwork is kept and lies on
  // the fallback style.
  const model = renderModel(renderer, input, isValidBackgroundCompositeModel);
  return Object.freeze({
    kind: 'composite',
    presetName,
    ...placeImage(artwork[input.viewport]),
    ...planDrawing(model, fallbackStyle, input),
    backdropLayers: finalizeLayers(model?.backdropLayers, input),
    overlayLayers: finalizeLayers(model?.overlayLayers, input),
  });
}

function planCss(
  { renderer, fallbackStyle }: SourceOf<'css'>,
  presetName: string,
  input: BackgroundRendererInput,
): BackgroundRenderPlan {
  // Without a model only the fallback style is left, as a css plan has neither a picture nor a
  // native address to turn to.
  const model = renderModel(renderer, input, isValidBackgroundCssModel);
  return Object.freeze({
    kind: 'css',
    presetName,
    ...planDrawing(model, fallbackStyle, input),
    layers: finalizeLayers(model?.layers, input),
  });
}

/** Null: the renderer has failed, and a style that stands still takes its place. */
function planDrawing(
  model: StyledModel | null,
  fallbackStyle: CSSProperties,
  { motion, documentVisible }: BackgroundRendererInput,
) {
  if (!model) {
    // Reported as reduced even to a player who allows motion, because the style is finished that
    // way and no layers remain that could move.
    const style = finalizeBackgroundStyle(fallbackStyle, 'reduced');
    return { style, motion: 'reduced', documentVisible, usedFallback: true } as const;
  }
  const style = finalizeBackgroundStyle(model.style ?? {}, motion, documentVisible);
  return { style, motion, documentVisible, usedFallback: false } as const;
}

function finalizeLayers(
  layers: readonly StyledLayer[] = [],
  { motion, documentVisible }: BackgroundRendererInput,
): readonly StyledLayer[] {
  // Rebuilds each layer from its key and style alone, in the given order. A missing list, as after
  // a failed renderer, becomes an empty one.
  return Object.freeze(
    layers.map(({ key, style }) =>
      Object.freeze({ key, style: finalizeBackgroundStyle(style, motion, documentVisible) }),
    ),
  );
}

/**
 * Only undefined takes a default: artwork with just a source and the position '50% 40.68%' keeps
 * that position and gets the fit 'cover'.
 */
function placeImage({ src, fit = 'cover', position = 'center' }: BackgroundImageVariant): PlacedImage {
  return { src, fit, position };
}
