/*
 * Turns a short table of names and colour stops into frozen background presets whose picture is a
 * canvas scene. The preset carries the scene's id and a plain gradient to show in its place, but
 * not the scene itself.
 */
import type { GameRoomBackgroundPreset } from '../backgrounds/GameRoomBackgroundPreset';
import { gradient } from '../gradient';

interface CanvasBackgroundEntry {
  name: string;
  displayName: string;
  /** Colour stops of the menu's chip, from left to right. */
  swatch: string;
  /** Colour stops from top to bottom: lies beneath the canvas, and shows until the scene does. */
  fallback: string;
}

/**
 * The name doubles as the scene id, so each entry needs a scene registered under the same name;
 * for an unknown id createBackgroundSceneRuntime gives null.
 */
function toCanvasBackgroundPreset({
  name,
  displayName,
  swatch,
  fallback,
}: CanvasBackgroundEntry): GameRoomBackgroundPreset {
  // Each level is frozen by itself, because Object.freeze does not reach into nested objects.
  const fallbackStyle = Object.freeze({ background: `linear-gradient(180deg, ${fallback})` });
  return Object.freeze({
    name,
    displayName,
    swatch: gradient(swatch),
    source: Object.freeze({ kind: 'canvas', sceneId: name, fallbackStyle }),
  });
}

/**
 * A fallback lists its stops from top to bottom: 'underwater' goes from #16768a at the top to
 * #04162a at the bottom.
 */
const entries: readonly CanvasBackgroundEntry[] = [
  {
    name: 'egyptian-pyramids',
    displayName: 'Egyptian Pyramids',
    swatch: '#17142b, #b96e3b 62%, #facf84',
    fallback: '#0e102a 0%, #56284e 44%, #d67e3a 72%, #7b4a29 100%',
  },
  {
    name: 'underwater',
    displayName: 'Underwater',
    swatch: '#02101a, #0d7186 58%, #9fe6e0',
    fallback: '#16768a 0%, #0b3a5e 46%, #04162a 100%',
  },
  {
    name: 'jade-lanterns',
    displayName: 'Jade Lanterns',
    swatch: '#0d1b2a, #1e5a56 54%, #c8342b',
    fallback: '#0a1022 0%, #164a4a 44%, #0c1a22 100%',
  },
  {
    name: 'neon-skyline',
    displayName: 'Neon Skyline',
    swatch: '#08041a, #7e1660 52%, #22e8ff',
    fallback: '#08041a 0%, #7e1660 52%, #08040f 100%',
  },
  {
    name: 'pixel-paradise',
    displayName: 'Sunny Paradise',
    swatch: '#18aabd, #51d5cf 46%, #ffd065 74%, #ff6f80',
    fallback: '#42c8dc 0%, #7fe0dc 42%, #1ba7be 63%, #f5c868 100%',
  },
  {
    name: 'high-roller-arcade',
    displayName: 'High Roller Arcade',
    swatch: '#0b0919, #6e286b 48%, #ff4d79 72%, #f2b94f',
    fallback: '#080714 0%, #2b123d 48%, #160d29 72%, #0b0817 100%',
  },
];

/** The rooms that live, in the order of the menu. */
export const canvasBackgroundPresets = entries.map(toCanvasBackgroundPreset);
