/*
 * Gives a scene an element to draw in, starts it after rendering and disposes of it when the
 * component goes or the scene, viewport or motion changes.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import type { AppearanceViewport } from '../AppearanceViewport';
import { createBackgroundSceneRuntime } from '../scenes/backgroundSceneRegistry';
import type { AppearanceMotion } from '../styledLayers';

export interface GameRoomBackgroundSceneHostProps {
  sceneId: string;
  viewport: AppearanceViewport;
  motion: AppearanceMotion;
  /** Changes with every change of the background. */
  fadeKey: number;
  onSceneError: (sceneId: string) => void;
}

/** A living picture, drawn for as long as the component is there. */
export default function GameRoomBackgroundSceneHost(props: GameRoomBackgroundSceneHostProps) {
  const { sceneId, viewport, motion, fadeKey } = props;
  const host = useRef<HTMLDivElement>(null);
  // An effect event calls the newest callback without being a dependency, so a new `onSceneError`
  // doesn't restart the scene.
  const reportError = useEffectEvent(() => props.onSceneError(sceneId));
  useEffect(() => {
    const runtime = createBackgroundSceneRuntime(sceneId, { viewport, motion, onError: () => reportError() });
    // Without a runtime for this id there is nothing to mount, and the scene is reported as
    // failed. `fadeKey` isn't a dependency: it changes an attribute only.
    if (runtime && host.current) runtime.mount(host.current);
    else reportError();
    return () => runtime?.dispose();
  }, [sceneId, viewport, motion]);
  return (
    <div
      ref={host}
      aria-hidden
      className="game-room-background-scene-host"
      data-game-room-background-scene-host={sceneId}
      data-game-room-background-scene-fade={fadeKey}
    />
  );
}
