/*
 * Paints one scene on a canvas at 24 steps a second for as long as it is mounted, not paused and
 * visible. mount builds the canvas, paints a first picture and starts the loop; from there a timer
 * sleeps until a frame is due, asks for an animation frame, and that frame paints and sets the
 * next timer. Scene time is the sum of painted steps, so it stands still whenever the loop does.
 * Pausing and hiding both stop the loop, and both conditions must be gone before it runs again.
 */
import type { AppearanceViewport } from '../AppearanceViewport';
import type { GameRoomBackgroundScene, GameRoomBackgroundSceneDefinition } from './GameRoomBackgroundScene';
import { SCENE_CANVAS_SIZES } from './sceneGeometry';

const SCENE_STEPS_PER_SECOND = 24;
export const SCENE_STEP_SECONDS = 1 / SCENE_STEPS_PER_SECOND;
export const SCENE_STEP_MS = 1000 / SCENE_STEPS_PER_SECOND;
/** By how much the timer rings before a frame is due. */
const SCENE_WAKE_LEAD_MS = 0;
/**
 * Allows for tiny rounding differences between timestamps; without it a frame that is early by
 * 0.005 ms would be put off to a later refresh.
 */
const SCENE_DUE_TOLERANCE_MS = 0.01;
/** What is missed beyond this is not made up for. */
const SCENE_MAX_CATCH_UP_SECONDS = 0.25;
/**
 * 0.25 s at 24 steps a second makes 6 steps.
 */
const MAX_STEPS_IN_A_FRAME = Math.round(SCENE_MAX_CATCH_UP_SECONDS * SCENE_STEPS_PER_SECOND);

export interface GameRoomBackgroundSceneRuntimeOptions {
  readonly viewport: AppearanceViewport;
  /** "reduced": one still picture. */
  readonly motion: 'full' | 'reduced';
  /**
   * Told of failures in mount and in drawing; without it they pass silently.
   */
  readonly onError?: (error: unknown) => void;
}

/** Owns the canvas of one scene, and paints it at a steady pace while somebody can see it. */
export class GameRoomBackgroundSceneRuntime {
  /**
   * Also the mark of being mounted: while it is set, mount does nothing.
   */
  private host: HTMLElement | null = null;
  private canvas: HTMLCanvasElement | null = null;
  private context: CanvasRenderingContext2D | null = null;
  private scene: GameRoomBackgroundScene | null = null;
  private ownerDocument: Document | null = null;
  /** A table may lie in a window of its own, with its own timers, frames and clock. */
  private ownerWindow: Window | null = null;
  private visibilityListener: (() => void) | null = null;
  /**
   * At most one of the two handles is set: the timer clears its own before it asks for a frame,
   * and the frame clears its own before the next timer is set.
   */
  private wakeHandle: number | null = null;
  private frameHandle: number | null = null;
  /** When the next frame is due, on the owner window's clock. */
  private nextFrameTimestamp = 0;
  /**
   * Advances only when a picture is painted, never from the clock.
   */
  private elapsedSeconds = 0;
  private isPaused = false;
  private isDisposed = false;

  constructor(
    private readonly definition: GameRoomBackgroundSceneDefinition,
    private readonly options: GameRoomBackgroundSceneRuntimeOptions,
  ) {}

  readonly mount = (host: HTMLElement): void => {
    if (this.isDisposed || this.host) return;
    try {
      this.createScene(host);
      // Painted before any check of visibility or pause, so that a hidden or paused scene still
      // has a picture.
      this.paintFrame(SCENE_STEP_SECONDS);
      if (this.options.motion === 'reduced') return;
      // If the first picture failed, paintFrame has already disposed of everything; this call and
      // the next then find no document or window and do nothing.
      this.observeVisibility();
      this.startLoop();
    } catch (error) {
      // Clears the host without disposing, so mount can be tried again with another one.
      this.teardown();
      this.options.onError?.(error);
    }
  };

  readonly pause = (): void => {
    this.isPaused = true;
    this.stopLoop();
  };

  readonly resume = (): void => {
    // Does nothing unless pause came first. In a hidden window it just lifts the pause, and the
    // visibility listener starts the loop later.
    if (!this.isPaused || this.isDisposed) return;
    this.isPaused = false;
    this.startLoop();
  };

  readonly dispose = (): void => {
    this.isDisposed = true;
    this.teardown();
  };

  private createScene(host: HTMLElement): void {
    const { ownerDocument } = host;
    const ownerWindow = ownerDocument?.defaultView;
    if (!ownerWindow) throw new Error('GameRoom background scene needs a live owner document');

    const { viewport } = this.options;
    const { width, height } = SCENE_CANVAS_SIZES[viewport];
    const canvas = ownerDocument.createElement('canvas');
    canvas.width = width;
    canvas.height = height;
    canvas.className = 'game-room-background-scene-canvas';
    canvas.setAttribute('aria-hidden', 'true');
    canvas.setAttribute('data-game-room-background-scene', this.definition.sceneId);

    const context = canvas.getContext('2d');
    if (!context) throw new Error('GameRoom background scene needs a 2D context');
    // Has to follow the setting of the size, because giving a canvas a width or height resets its
    // context.
    context.imageSmoothingEnabled = false;

    // Nothing is stored until the window and the context are known to exist. The canvas joins the
    // host last, so a scene whose create throws never shows an empty one.
    this.host = host;
    this.ownerDocument = ownerDocument;
    this.ownerWindow = ownerWindow;
    this.canvas = canvas;
    this.context = context;
    const createCanvas = () => ownerDocument.createElement('canvas');
    this.scene = this.definition.create({ viewport, width, height, createCanvas });
    host.appendChild(canvas);
  }

  private isOwnerDocumentHidden(): boolean {
    // No document counts as hidden, which keeps canRun false before mounting and after teardown.
    return this.ownerDocument?.hidden ?? true;
  }

  private observeVisibility(): void {
    const { ownerDocument } = this;
    if (!ownerDocument) return;
    this.visibilityListener = () => {
      if (this.isOwnerDocumentHidden()) this.stopLoop();
      else this.startLoop();
    };
    ownerDocument.addEventListener('visibilitychange', this.visibilityListener);
  }

  private canRun(): boolean {
    return !this.isDisposed && !this.isPaused && !this.isOwnerDocumentHidden();
  }

  private isScheduled(): boolean {
    return this.wakeHandle !== null || this.frameHandle !== null;
  }

  /** Time that passed while the loop stood still is never painted. */
  private startLoop(): void {
    const { ownerWindow } = this;
    if (!ownerWindow || this.isScheduled() || !this.canRun()) return;
    if (this.options.motion === 'reduced' || !ownerWindow.requestAnimationFrame) return;
    // Due times start afresh from now, so a long pause does not look like a late frame.
    this.nextFrameTimestamp = ownerWindow.performance.now() + SCENE_STEP_MS;
    this.scheduleNextFrame();
  }

  /** Sleeps until a frame is due and only then asks for one: the display may refresh many times in between. */
  private scheduleNextFrame(): void {
    const { ownerWindow } = this;
    if (!ownerWindow || this.isScheduled() || !this.canRun()) return;
    const wait = this.nextFrameTimestamp - ownerWindow.performance.now();
    // A due time already past gives a negative wait, which becomes 0.
    this.wakeHandle = ownerWindow.setTimeout(this.requestFrame, Math.max(0, wait - SCENE_WAKE_LEAD_MS));
  }

  private readonly requestFrame = (): void => {
    this.wakeHandle = null;
    if (!this.ownerWindow || !this.canRun()) return;
    this.frameHandle = this.ownerWindow.requestAnimationFrame(this.onFrame);
  };

  private readonly onFrame = (timestamp: number): void => {
    this.frameHandle = null;
    if (!this.ownerWindow || !this.canRun()) return;
    // The frame's timestamp can lie behind the clock, since it marks when the frame began; the
    // later of the two tells how late the picture really is.
    const now = Math.max(timestamp, this.ownerWindow.performance.now());
    if (now + SCENE_DUE_TOLERANCE_MS >= this.nextFrameTimestamp) this.paintDueFrame(now);
    // Runs after an early frame as well, which then waits out the rest. After a failed picture it
    // does nothing, as the window is gone.
    this.scheduleNextFrame();
  };

  /** A late frame makes up for what was missed with one longer step. */
  private paintDueFrame(now: number): void {
    const lag = now - this.nextFrameTimestamp;
    // Written as a negation so that a lag of NaN also lands here and the due time is set anew.
    if (!(lag <= SCENE_MAX_CATCH_UP_SECONDS * 1000)) {
      this.nextFrameTimestamp = now + SCENE_STEP_MS;
      this.paintFrame(SCENE_STEP_SECONDS);
      return;
    }
    // For a lag of 100 ms, two whole steps were missed, so this frame takes 3 and the due time
    // moves on by 125 ms, to 25 ms from now. Adding to the old due time rather than to now keeps
    // the pace from drifting. At exactly 250 ms the sum would be 7, and the cap makes it 6.
    const missedSteps = Math.floor((lag + SCENE_DUE_TOLERANCE_MS) / SCENE_STEP_MS);
    const steps = Math.min(MAX_STEPS_IN_A_FRAME, missedSteps + 1);
    this.nextFrameTimestamp += steps * SCENE_STEP_MS;
    this.paintFrame(steps * SCENE_STEP_SECONDS);
  }

  private stopLoop(): void {
    if (this.wakeHandle !== null) this.ownerWindow?.clearTimeout(this.wakeHandle);
    if (this.frameHandle !== null) this.ownerWindow?.cancelAnimationFrame(this.frameHandle);
    this.wakeHandle = null;
    this.frameHandle = null;
  }

  private paintFrame(delta: number): void {
    const { canvas, context, scene } = this;
    if (!canvas || !context || !scene) return;
    this.elapsedSeconds += delta;
    try {
      scene.draw({ context, width: canvas.width, height: canvas.height, time: this.elapsedSeconds, delta });
    } catch (error) {
      // Disposes rather than just stopping, so a broken scene is neither drawn again nor mounted
      // again, and its error is reported once.
      this.dispose();
      this.options.onError?.(error);
    }
  }

  private teardown(): void {
    // Comes first, because cancelling needs the owner window that is cleared below; the listener
    // likewise needs the document.
    this.stopLoop();
    if (this.visibilityListener) {
      this.ownerDocument?.removeEventListener('visibilitychange', this.visibilityListener);
    }
    this.canvas?.remove();
    this.visibilityListener = null;
    this.canvas = null;
    this.context = null;
    this.scene = null;
    this.host = null;
    this.ownerDocument = null;
    this.ownerWindow = null;
    this.nextFrameTimestamp = 0;
  }
}
