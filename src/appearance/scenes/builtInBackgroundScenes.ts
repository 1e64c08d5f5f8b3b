/*
 * Gathers the scenes that come with the program into one list, which the scene registry takes in
 * when it loads.
 */
import { egyptianPyramidsScene } from './egyptianPyramids/egyptianPyramidsScene';
import type { GameRoomBackgroundSceneDefinition } from './GameRoomBackgroundScene';
import { highRollerArcadeScene } from './highRollerArcade/highRollerArcadeScene';
import { jadeLanternsScene } from './jadeLanterns/jadeLanternsScene';
import { neonSkylineScene } from './neonSkyline/neonSkylineScene';
import { pixelParadiseScene } from './sunnyParadise/sunnyParadiseScene';
import { underwaterScene } from './underwater/underwaterScene';

/**
 * A test takes the first entry for the desert, so a new scene belongs further down.
 */
export const builtInBackgroundScenes: readonly GameRoomBackgroundSceneDefinition[] = [
  egyptianPyramidsScene,
  underwaterScene,
  jadeLanternsScene,
  neonSkylineScene,
  pixelParadiseScene,
  highRollerArcadeScene,
];
