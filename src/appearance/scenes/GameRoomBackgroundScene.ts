import type { AppearanceViewport } from '../AppearanceViewport';
import type { SceneContext } from './sceneDrawing';

/** A living room background: how to make one for a table. */
export interface GameRoomBackgroundSceneDefinition {
  readonly sceneId: string;
  readonly displayName: string;
  readonly create: (setup: GameRoomBackgroundSceneSetup) => GameRoomBackgroundScene;
}

export interface GameRoomBackgroundSceneSetup {
  readonly viewport: AppearanceViewport;
  readonly width: number;
  readonly height: number;
  /** A canvas beside the visible one, for what is drawn only once. */
  readonly createCanvas: () => HTMLCanvasElement;
}

export interface GameRoomBackgroundScene {
  /** Covers the whole canvas: nobody clears it. All motion comes from the frame, none from a clock. */
  readonly draw: (frame: GameRoomBackgroundSceneFrame) => void;
}

export interface GameRoomBackgroundSceneFrame {
  readonly context: SceneContext;
  readonly width: number;
  readonly height: number;
  /** Seconds painted so far, with this frame. */
  readonly time: number;
  /** Seconds by which this frame goes on. */
  readonly delta: number;
}
