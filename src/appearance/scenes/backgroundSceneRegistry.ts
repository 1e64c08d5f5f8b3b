/*
 * Keeps the known scenes by id and makes a runtime for one on request. The built-in scenes are
 * registered as the module loads, so they can be found as soon as it is imported.
 */
import { builtInBackgroundScenes } from './builtInBackgroundScenes';
import type { GameRoomBackgroundSceneDefinition } from './GameRoomBackgroundScene';
import {
  GameRoomBackgroundSceneRuntime,
  type GameRoomBackgroundSceneRuntimeOptions,
} from './GameRoomBackgroundSceneRuntime';

/**
 * One to 64 characters, the first of them not a hyphen.
 */
const SCENE_ID = /^[a-z0-9][a-z0-9-]{0,63}$/;

const backgroundSceneRegistry = new Map<string, GameRoomBackgroundSceneDefinition>();

export function registerBackgroundScene(definition: GameRoomBackgroundSceneDefinition): void {
  const { sceneId } = definition;
  if (!SCENE_ID.test(sceneId)) throw new Error(`Invalid GameRoom background scene id: ${sceneId}`);
  if (backgroundSceneRegistry.has(sceneId)) throw new Error(`Duplicate GameRoom background scene: ${sceneId}`);
  // A frozen copy, so later changes to the caller's object do not reach the registry.
  backgroundSceneRegistry.set(sceneId, Object.freeze({ ...definition }));
}

/** Null: nobody has registered such a scene. */
export function createBackgroundSceneRuntime(
  sceneId: string,
  options: GameRoomBackgroundSceneRuntimeOptions,
): GameRoomBackgroundSceneRuntime | null {
  const definition = backgroundSceneRegistry.get(sceneId);
  return definition ? new GameRoomBackgroundSceneRuntime(definition, options) : null;
}

// Stands below the map and the pattern, which must exist before the first scene is registered.
builtInBackgroundScenes.forEach(registerBackgroundScene);
