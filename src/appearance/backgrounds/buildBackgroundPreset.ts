/** Makes whole backgrounds from what is worth writing down of them. */
import type { CSSProperties } from 'react';
import { withAppearanceRevision } from '../../cards/appearanceRevision';
import type { AppearanceViewport, ForEachViewport } from '../AppearanceViewport';
import type { AppearanceMotion, StyledLayer, StyledModel } from '../styledLayers';
import type {
  BackgroundCompositeModel,
  BackgroundImageVariant,
  BackgroundRendererInput,
  GameRoomBackgroundPreset,
} from './GameRoomBackgroundPreset';

/** A layer over the whole room. */
export interface BackgroundLayerDeclaration {
  readonly key: string;
  readonly style: CSSProperties;
  /** Laid over `style` on a telephone. */
  readonly mobileStyle?: CSSProperties;
  /**
   * Kept out of `style` so that it can be dropped when motion is reduced. An animation written
   * into `style` would be copied whatever the motion.
   */
  readonly animation?: string;
  /**
   * Takes the place of `animation` on a telephone; when absent, that one is used there too.
   */
  readonly mobileAnimation?: string;
}

interface PresetDeclaration {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
}

interface DrawnDeclaration extends PresetDeclaration {
  readonly style: CSSProperties;
  readonly mobileStyle?: CSSProperties;
  /** Drawn when the rest fails. */
  readonly fallbackStyle: CSSProperties;
}

export interface ImageBackgroundDeclaration extends PresetDeclaration {
  readonly desktopSrc: string;
  readonly mobileSrc: string;
}

export interface CssBackgroundDeclaration extends DrawnDeclaration {
  readonly layers: readonly BackgroundLayerDeclaration[];
}

export interface CompositeBackgroundDeclaration extends DrawnDeclaration {
  readonly artwork: ForEachViewport<BackgroundImageVariant>;
  readonly backdropLayers: readonly BackgroundLayerDeclaration[];
  readonly overlayLayers: readonly BackgroundLayerDeclaration[];
}

/**
 * Turns declarations into layers for one viewport and motion, in the order given. Later spreads
 * win: `style` may change the position and inset, `mobileStyle` lies over `style`, and the
 * animation comes last.
 */
export function buildBackgroundLayers(
  declarations: readonly BackgroundLayerDeclaration[],
  viewport: AppearanceViewport,
  motion: AppearanceMotion,
): readonly StyledLayer[] {
  const isMobile = viewport === 'mobile';
  return declarations.map(({ key, style, mobileStyle, animation, mobileAnimation }) => {
    // With `??` only an absent value falls back to `animation`. An empty string stays, is falsy
    // below, and so leaves the layer still on a telephone.
    const ownAnimation = isMobile ? (mobileAnimation ?? animation) : animation;
    return {
      key,
      style: {
        position: 'absolute',
        inset: 0,
        ...style,
        ...(isMobile && mobileStyle),
        ...(motion === 'full' && ownAnimation && { animation: ownAnimation }),
      },
    };
  });
}

/**
 * The returned function builds the styles anew at each call and looks at viewport and motion only.
 * Pausing for a hidden page isn't done here.
 */
export function createCssBackgroundRenderer(declaration: CssBackgroundDeclaration) {
  return ({ viewport, motion }: BackgroundRendererInput): StyledModel => ({
    style: styleFor(declaration, viewport),
    layers: buildBackgroundLayers(declaration.layers, viewport, motion),
  });
}

/**
 * Treats both lists alike; which of them lies behind the artwork is told by the field alone.
 */
export function createCompositeBackgroundRenderer(declaration: CompositeBackgroundDeclaration) {
  return ({ viewport, motion }: BackgroundRendererInput): BackgroundCompositeModel => ({
    style: styleFor(declaration, viewport),
    backdropLayers: buildBackgroundLayers(declaration.backdropLayers, viewport, motion),
    overlayLayers: buildBackgroundLayers(declaration.overlayLayers, viewport, motion),
  });
}

export function toImageBackgroundPreset(declaration: ImageBackgroundDeclaration): GameRoomBackgroundPreset {
  const { name, displayName, swatch, desktopSrc, mobileSrc } = declaration;
  // Frozen at each level, because `Object.freeze` doesn't reach into nested objects.
  const responsive = Object.freeze({ desktop: describeImage(desktopSrc), mobile: describeImage(mobileSrc) });
  return Object.freeze({ name, displayName, swatch, source: Object.freeze({ kind: 'image', responsive }) });
}

export function toCssBackgroundPreset(declaration: CssBackgroundDeclaration): GameRoomBackgroundPreset {
  const { name, displayName, swatch, fallbackStyle } = declaration;
  // The renderer keeps the declaration and reads it when called, so a declaration that is changed
  // later would change what the finished preset draws.
  const renderer = createCssBackgroundRenderer(declaration);
  return Object.freeze({ name, displayName, swatch, source: Object.freeze({ kind: 'css', renderer, fallbackStyle }) });
}

export function toCompositeBackgroundPreset(declaration: CompositeBackgroundDeclaration): GameRoomBackgroundPreset {
  const { name, displayName, swatch, artwork, fallbackStyle } = declaration;
  const renderer = createCompositeBackgroundRenderer(declaration);
  // Both variants go through `describeImage`, so the preset holds frozen copies with a fit and a
  // revised address, and the declaration's own objects stay as they were.
  const { desktop, mobile } = artwork;
  return Object.freeze({
    name,
    displayName,
    swatch,
    source: Object.freeze({
      kind: 'composite',
      artwork: Object.freeze({
        desktop: describeImage(desktop.src, desktop),
        mobile: describeImage(mobile.src, mobile),
      }),
      renderer,
      fallbackStyle,
    }),
  });
}

/**
 * Fills in 'cover' unless `placing` has a fit; a position is passed on only if there is one.
 */
function describeImage(src: string, placing: Omit<BackgroundImageVariant, 'src'> = {}): BackgroundImageVariant {
  // `src` must come last. The composite preset passes whole variants as `placing`, and these still
  // carry their plain `src` at run time, which would otherwise replace the revised one.
  return Object.freeze({ fit: 'cover', ...placing, src: withAppearanceRevision(src) });
}

function styleFor({ style, mobileStyle }: DrawnDeclaration, viewport: AppearanceViewport): CSSProperties {
  // On a desktop this is the declaration's own object, not a copy, so callers mustn't write to it.
  // An absent `mobileStyle` spreads to nothing.
  return viewport === 'mobile' ? { ...style, ...mobileStyle } : style;
}
