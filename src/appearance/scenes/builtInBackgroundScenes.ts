import { egyptianPyramidsScene } from './egyptianPyramidsScene';
import type { GameRoomBackgroundSceneDefinition } from './GameRoomBackgroundScene';
import { underwaterScene } from './underwaterScene';

export const builtInBackgroundScenes: readonly GameRoomBackgroundSceneDefinition[] = [
  egyptianPyramidsScene,
  underwaterScene,
];
