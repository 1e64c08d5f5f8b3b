/*
 * Lays a table look over the place of the table's felt. The preset is turned into a plan, and the
 * plan into a descriptor whose identity tells whether anything visible has changed. The crossfade
 * hook gets the newest descriptor and hands back the one to show now, which may still be the
 * former one while a picture loads, along with one that is fading out. What is rendered follows
 * the plan of that current descriptor. A picture that fails is remembered in state, which yields a
 * new descriptor that shows the felt instead.
 */
import { memo, useMemo, useState, type CSSProperties } from 'react';
import { classNames } from '../../ui/classNames';
import { usePrefersReducedMotion } from '../../ui/useMediaQueryMatch';
import { useWindowContext } from '../../ui/WindowContext';
import type { AppearanceViewport } from '../AppearanceViewport';
import '../display/crossfade.css';
import type { CrossfadeOptions } from '../display/Crossfade';
import { preloadAppearanceImage } from '../display/preloadAppearanceImage';
import { useCrossfadeTransition } from '../display/useCrossfadeTransition';
import { planTableAppearance, type TableAppearancePlan } from './planTableAppearance';
import styles from './TableAppearanceLayer.module.css';
import type { Point, TableAppearancePreset } from './TableAppearancePreset';

interface TableAppearanceLayerProps {
  preset: TableAppearancePreset;
  viewport: AppearanceViewport;
  /** The felt that the table shows, or would show without this layer. */
  nativeArtworkUrl?: string | null;
}

type ImagePlan = Extract<TableAppearancePlan, { kind: 'image' }>;
type StyledPlan = Extract<TableAppearancePlan, { kind: 'css' | 'effect' }>;

interface LayerDescriptor {
  /** Two of one identity look the same. */
  readonly identity: string;
  readonly plan: TableAppearancePlan;
  /**
   * Kept with the plan, so that an older descriptor still knows its own felt after the prop has
   * changed.
   */
  readonly nativeArtworkUrl: string | null;
  readonly imageFailed: boolean;
}

/**
 * What a look lays in the place of the table's own felt, which is the table's to draw. A new picture is shown when it
 * has come; until then the table looks as before.
 */
export const TableAppearanceLayer = memo(function TableAppearanceLayer({
  preset,
  viewport,
  nativeArtworkUrl = null,
}: TableAppearanceLayerProps) {
  const { document } = useWindowContext();
  const prefersReducedMotion = usePrefersReducedMotion();
  // Holds just the latest failure. Once another picture fails, the earlier one is tried again when
  // its look returns.
  const [failedSource, setFailedSource] = useState<string | null>(null);
  // Depends on `failedSource` too: a failure has to produce a new descriptor, or the fallback
  // would never be shown.
  const descriptor = useMemo(
    () =>
      describeLayer(
        planTableAppearance(preset, viewport, prefersReducedMotion, nativeArtworkUrl),
        nativeArtworkUrl,
        failedSource,
      ),
    [preset, viewport, prefersReducedMotion, nativeArtworkUrl, failedSource],
  );
  const transition: CrossfadeOptions<LayerDescriptor> = {
    enabled: !prefersReducedMotion,
    getIdentity: ({ identity }) => identity,
    prepare: (next, signal) => preparePicture(next, document, signal),
    // Fading is for two pictures that both loaded; a felt, a CSS look, an effect or a fallback on
    // either side rules it out.
    canTransition: (previous, next) => getSoundImage(previous) !== null && getSoundImage(next) !== null,
    // A failed preload of the table's own felt isn't recorded, since there is nothing to fall back
    // to.
    onPrepareError: (_error, { plan }) => plan.kind === 'image' && setFailedSource(plan.src),
  };
  // From here on render from `current`, not from `descriptor`, which may be ahead of it.
  const { current, outgoing } = useCrossfadeTransition(descriptor, transition);

  const { plan } = current;
  if (plan.kind === 'native') {
    // With equal identities the native look is settled and the table draws its felt itself. If
    // they differ, another look is awaited and the table may already have stopped drawing, so the
    // old felt is shown from here.
    return current.identity === descriptor.identity ? null : <NativeHandoff artworkUrl={current.nativeArtworkUrl} />;
  }
  if (plan.kind !== 'image') return <StyledSurface plan={plan} />;
  if (current.imageFailed) return <ImageFallback plan={plan} />;
  // A failed outgoing picture counts as none, so no broken image fades out.
  const outgoingImage = outgoing && getSoundImage(outgoing);
  return (
    <div className={getClipClass(plan)} style={getMask(plan)} {...getMarkers(plan)}>
      {outgoingImage && outgoingImage.src !== plan.src && (
        <div
          className={classNames(styles.outgoing, 'game-room-appearance-fade-out')}
          style={{
            backgroundImage: `url("${outgoingImage.src}")`,
            backgroundPosition: toCssPosition(outgoingImage.position),
            backgroundSize: outgoingImage.fit === 'fill' ? '100% 100%' : outgoingImage.fit,
          }}
          data-poker-table-appearance-outgoing="true"
        />
      )}
      <img
        // A new element each time, whose fade begins anew.
        key={plan.src}
        className={classNames(styles.image, outgoing && 'game-room-appearance-fade-in')}
        src={plan.src}
        alt=""
        draggable={false}
        style={{ objectFit: plan.fit, objectPosition: toCssPosition(plan.position) }}
        onError={() => setFailedSource(plan.src)}
      />
    </div>
  );
});

/**
 * The identity of a picture look `x` reads `x:image:a.png:direct`, and ends in `native-fallback`
 * once `a.png` has failed. That change of identity is what swaps the picture for the felt.
 */
function describeLayer(
  plan: TableAppearancePlan,
  nativeArtworkUrl: string | null,
  failedSource: string | null,
): LayerDescriptor {
  const imageFailed = plan.kind === 'image' && plan.src === failedSource;
  // A native look also counts the felt's address, so a new felt is a new look. CSS and effect
  // looks count by name alone: a change in their style under the same name starts no transition.
  const details = {
    native: [plan.presetName, nativeArtworkUrl],
    image: [plan.kind === 'image' && plan.src, imageFailed ? 'native-fallback' : 'direct'],
    css: [plan.presetName],
    effect: [plan.presetName],
  }[plan.kind];
  return { identity: [plan.presetName, plan.kind, ...details].join(':'), plan, nativeArtworkUrl, imageFailed };
}

/**
 * Also for the table's own felt, which the table only has to draw: it would be bare until the picture has come. If that
 * never does, the look before it stays.
 */
function preparePicture(next: LayerDescriptor, document: Document, signal: AbortSignal): Promise<void> | undefined {
  // CSS looks, effects and failed pictures have nothing to wait for and give undefined.
  const image = getSoundImage(next);
  if (image) return preloadAppearanceImage(image.src, document, signal);
  if (next.plan.kind !== 'native' || !next.nativeArtworkUrl) return undefined;
  return preloadAppearanceImage(next.nativeArtworkUrl, document, signal);
}

function getSoundImage({ plan, imageFailed }: LayerDescriptor): ImagePlan | null {
  return plan.kind === 'image' && !imageFailed ? plan : null;
}

/** The felt that the table showed until now, while the next one is still on its way. */
function NativeHandoff({ artworkUrl }: { artworkUrl: string | null }) {
  if (!artworkUrl) return null;
  return (
    <div
      aria-hidden
      className={styles.felt}
      style={{ backgroundImage: `url("${artworkUrl}")` }}
      data-poker-table-native-handoff="true"
    />
  );
}

/** The picture can't be had: the room's own felt lies in its place. */
function ImageFallback({ plan }: { plan: ImagePlan }) {
  const { nativeArtworkMaskUrl: felt } = plan;
  // Even a freeform look takes the felt's outline here, because the felt is what shows. Without a
  // felt the plan stays as it is and no background is set.
  const surface: ImagePlan = felt ? { ...plan, clipMode: 'native-silhouette' } : plan;
  return (
    <div
      className={getClipClass(surface)}
      style={{ ...getMask(surface), backgroundImage: felt ? `url("${felt}")` : undefined }}
      {...getMarkers(surface)}
      data-poker-table-appearance-image-fallback="native"
    />
  );
}

/**
 * The mask is spread after the plan's own style, so that style can't undo the silhouette. The
 * fallback marker is left off altogether when it doesn't apply, as `false` would be written out as
 * text.
 */
function StyledSurface({ plan }: { plan: StyledPlan }) {
  return (
    <div
      className={getClipClass(plan)}
      style={{ ...plan.style, ...getMask(plan) }}
      {...getMarkers(plan)}
      data-poker-table-appearance-effect-fallback={plan.usedEffectFallback || undefined}
    >
      {plan.kind === 'effect' &&
        plan.layers.map(({ key, style }) => (
          <div key={key} style={style} data-poker-table-appearance-effect-layer={key} />
        ))}
    </div>
  );
}

const getClipClass = ({ clipMode }: ImagePlan | StyledPlan): string | undefined =>
  clipMode === 'freeform' ? styles.freeform : styles.silhouette;

/**
 * A freeform look gets an empty object, which leaves a mask in the plan's own style untouched.
 */
function getMask({ clipMode, nativeArtworkMaskUrl }: ImagePlan | StyledPlan): CSSProperties {
  return clipMode === 'native-silhouette' ? { maskImage: `url("${nativeArtworkMaskUrl}")` } : {};
}

/**
 * Spread onto the outer element of each surface. The look is decoration, so it is hidden from
 * screen readers.
 */
function getMarkers({ presetName, kind, composition, clipMode }: ImagePlan | StyledPlan): object {
  return {
    'aria-hidden': true,
    'data-poker-table-appearance': presetName,
    'data-poker-table-appearance-kind': kind,
    'data-poker-table-appearance-composition': composition,
    'data-poker-table-appearance-clip-mode': clipMode,
  };
}

/**
 * CSS wants percentages: x 0.5 and y 0.25 become `50% 25%`.
 */
function toCssPosition({ x, y }: Point): string {
  return `${x * 100}% ${y * 100}%`;
}
