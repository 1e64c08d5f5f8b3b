/*
 * Draws what lies behind a table and changes from one background to the next. The preset, the
 * viewport, the tournament flags, the wish for less motion and the page's visibility give a plan;
 * the plan and the failures so far give a descriptor; the crossfade hook turns that into the
 * `current` and `outgoing` that are rendered. Failures flow back: a picture or scene that can't be
 * had is recorded, and the descriptor is worked out with it in view. Under a scene lies its
 * fallback style, so that something shows while the scene's code is loading.
 */
import { memo, Suspense, useEffect, useMemo, useRef } from 'react';
import { classNames } from '../../ui/classNames';
import { lazyPart } from '../../ui/lazyPart';
import { useDocumentVisible } from '../../ui/useDocumentVisible';
import { usePrefersReducedMotion } from '../../ui/useMediaQueryMatch';
import { haveSameFields } from '../../ui/useStore';
import { useViewportMode } from '../../ui/useViewportMode';
import { useWindowContext } from '../../ui/WindowContext';
import '../display/crossfade.css';
import { preloadAppearanceImage } from '../display/preloadAppearanceImage';
import { useCrossfadeTransition } from '../display/useCrossfadeTransition';
import { useFailures } from '../display/useFailures';
import type { StyledLayer } from '../styledLayers';
import './backgroundLayers.css';
import styles from './GameRoomBackground.module.css';
import type { GameRoomBackgroundContext, GameRoomBackgroundPreset } from './GameRoomBackgroundPreset';
import type { GameRoomBackgroundSceneHostProps } from './GameRoomBackgroundSceneHost';
import { resolveBackgroundRenderPlan } from './planBackground';
import {
  canCrossfadeBackground,
  planBackgroundImageFallback,
  type BackgroundImage,
} from './planBackgroundImageFallback';

/** The scenes are drawn by code that nobody needs who hasn't chosen one. */
const GameRoomBackgroundSceneHost = lazyPart(() => import('./GameRoomBackgroundSceneHost'), MissingScene);

interface GameRoomBackgroundProps {
  preset: GameRoomBackgroundPreset;
  context: GameRoomBackgroundContext;
}

/**
 * Lies behind everything else in its box, which needs a stacking context of its own. A new picture is shown when it has
 * come; until then the room looks as before.
 */
export const GameRoomBackground = memo(function GameRoomBackground({ preset, context }: GameRoomBackgroundProps) {
  const root = useRef<HTMLDivElement>(null);
  const { document } = useWindowContext();
  // Takes the root element as well as the context's viewport, so the plan follows this result and
  // not `context.viewport` itself.
  const viewport = useViewportMode(root, context.viewport);
  const prefersReducedMotion = usePrefersReducedMotion();
  const isVisible = useDocumentVisible();
  const [failedSources, addFailedSource] = useFailures();
  const [failedScenes, addFailedScene] = useFailures();
  // Taken out of `context` so that the plan depends on two booleans. The object itself may be new
  // though its fields are the same, and would then cost a needless plan.
  const { isTournamentTable, isFinalTournamentTable } = context;
  // The table draws with every event, and a plan takes longer than all else here.
  const plan = useMemo(
    () =>
      resolveBackgroundRenderPlan(
        preset,
        { viewport, isTournamentTable, isFinalTournamentTable },
        prefersReducedMotion,
        isVisible,
      ),
    [preset, viewport, isTournamentTable, isFinalTournamentTable, prefersReducedMotion, isVisible],
  );
  // Kept apart from the plan, so that a failed picture or scene repeats only this step.
  const descriptor = useMemo(
    () => planBackgroundImageFallback(plan, failedSources, failedScenes),
    [plan, failedSources, failedScenes],
  );
  // The markup below draws from `current`, not from `plan`, which may already describe a
  // background whose picture is still on its way.
  const { current, outgoing, generation } = useCrossfadeTransition(descriptor, {
    enabled: !prefersReducedMotion,
    // Descriptors may be new objects that mean the same picture, so they are told apart by this
    // identity.
    getIdentity: ({ identity }) => identity,
    // Loads in the document of the window that the table is in. A descriptor without a picture
    // gives undefined and has nothing to wait for.
    prepare: ({ image }, signal) => (image ? preloadAppearanceImage(image.src, document, signal) : undefined),
    canTransition: (previous, next) => canCrossfadeBackground(previous) && canCrossfadeBackground(next),
    // A picture that fails before it is shown is recorded just like one whose element reports an
    // error later, so both ways lead to the same fallback.
    onPrepareError: (_error, { image }) => image && addFailedSource(image.src),
  });

  // The picture comes from the descriptor, which knows of the failed sources, while style, layers
  // and kind come from its plan.
  const { plan: shown, image, imageFallback, sceneFailed } = current;
  // Null for the other kinds, which leaves out both the scene and its data attribute.
  const scene = shown.kind === 'canvas' ? shown : null;
  return (
    <div
      ref={root}
      aria-hidden
      className={styles.background}
      style={shown.style}
      data-game-room-background={shown.presetName}
      data-game-room-background-kind={shown.kind}
      data-game-room-background-motion={shown.motion}
      data-game-room-background-visibility={shown.documentVisible ? 'visible' : 'hidden'}
      data-game-room-background-render-fallback={shown.usedFallback || undefined}
      data-game-room-background-image-fallback={imageFallback ?? undefined}
      data-game-room-background-scene={scene?.sceneId}
      data-game-room-background-scene-fallback={sceneFailed ? 'native' : undefined}
    >
      {outgoing?.image && outgoing.image.src !== image?.src && <OutgoingImage image={outgoing.image} />}
      {shown.kind === 'composite' && <BackgroundLayers layers={shown.backdropLayers} />}
      {image && (
        <img
          // A new element each time, whose fade begins anew.
          key={image.src}
          aria-hidden
          className={classNames(styles.picture, outgoing && 'game-room-appearance-fade-in')}
          src={image.src}
          alt=""
          draggable={false}
          style={{ objectFit: image.fit, objectPosition: image.position }}
          onError={() => addFailedSource(image.src)}
        />
      )}
      {scene && !sceneFailed && (
        <>
          <div
            className={styles.picture}
            style={scene.fallbackStyle}
            data-game-room-background-layer="scene-fallback"
          />
          <Suspense fallback={null}>
            <GameRoomBackgroundSceneHost
              key={`${scene.sceneId}:${scene.viewport}:${scene.motion}`}
              sceneId={scene.sceneId}
              viewport={scene.viewport}
              motion={scene.motion}
              fadeKey={generation}
              onSceneError={addFailedScene}
            />
          </Suspense>
        </>
      )}
      {shown.kind === 'css' && <BackgroundLayers layers={shown.layers} />}
      {shown.kind === 'composite' && <BackgroundLayers layers={shown.overlayLayers} />}
    </div>
  );
}, haveSameLook);

/** The table draws with every event, and describes its room anew each time. */
function haveSameLook(before: GameRoomBackgroundProps, after: GameRoomBackgroundProps): boolean {
  // Presets are compared by identity, contexts field by field. A context rebuilt with equal fields
  // therefore draws nothing anew, but a preset rebuilt by the caller does.
  return before.preset === after.preset && haveSameFields(before.context, after.context);
}

function OutgoingImage({ image: { src, fit, position } }: { image: BackgroundImage }) {
  // A CSS background has no size called 'fill', so that fit becomes '100% 100%'. 'cover' and
  // 'contain' mean the same in both places and pass through.
  return (
    <div
      className={classNames(styles.picture, 'game-room-appearance-fade-out')}
      style={{
        backgroundImage: `url("${src}")`,
        backgroundPosition: position,
        backgroundRepeat: 'no-repeat',
        backgroundSize: fit === 'fill' ? '100% 100%' : fit,
      }}
      data-game-room-background-outgoing="true"
    />
  );
}

/** From back to front. */
function BackgroundLayers({ layers }: { layers: readonly StyledLayer[] }) {
  // The key is React's key too, so it must be unique within one list of layers.
  return layers.map(({ key, style }) => (
    <div key={key} aria-hidden style={style} data-game-room-background-layer={key} />
  ));
}

/**
 * Given to `lazyPart` to stand in for the scene host, whose props it takes. It draws nothing and
 * reports the scene as failed.
 */
function MissingScene({ sceneId, onSceneError }: GameRoomBackgroundSceneHostProps) {
  // Reported from an effect, because the callback changes the state of the parent, which must not
  // happen while a child renders.
  useEffect(() => onSceneError(sceneId), [sceneId, onSceneError]);
  return null;
}
