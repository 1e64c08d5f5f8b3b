import { isRecord } from '../../protocol/values';

export const handReplayNarrationModes = ['authored', 'automatic', 'automatic-v2', 'off'] as const;
export type HandReplayNarrationMode = (typeof handReplayNarrationModes)[number];

/** What who watches a replay has chosen, or the page that frames it has chosen for him. */
export interface HandReplayViewerPreferences {
  narrationMode?: HandReplayNarrationMode;
  commentatorEnabled?: boolean;
}

const STORAGE_KEY = 'velmora.hand-replay.viewer-preferences.v1';

export function isNarrationMode(value: unknown): value is HandReplayNarrationMode {
  return handReplayNarrationModes.some((mode) => mode === value);
}

/** What is stored and makes sense. */
export function readHandReplayViewerPreferences(storage = findSessionStorage()): HandReplayViewerPreferences {
  const stored = readStoredRecord(storage);
  const { narrationMode, commentatorEnabled } = stored;
  return {
    ...(isNarrationMode(narrationMode) && { narrationMode }),
    ...(typeof commentatorEnabled === 'boolean' && { commentatorEnabled }),
  };
}

/** Changes the given preferences and keeps the others. False when nothing could be stored. */
export function writeHandReplayViewerPreferences(
  patch: HandReplayViewerPreferences,
  storage = findSessionStorage(),
): boolean {
  if (!storage) return false;
  try {
    storage.setItem(STORAGE_KEY, JSON.stringify({ ...readHandReplayViewerPreferences(storage), ...patch }));
    return true;
  } catch {
    return false;
  }
}

/** A framed page may be refused its storage. */
function findSessionStorage(): Storage | null {
  try {
    return window.sessionStorage;
  } catch {
    return null;
  }
}

function readStoredRecord(storage: Storage | null): Record<string, unknown> {
  try {
    const stored: unknown = JSON.parse(storage?.getItem(STORAGE_KEY) ?? 'null');
    return isRecord(stored) ? stored : {};
  } catch {
    return {};
  }
}
