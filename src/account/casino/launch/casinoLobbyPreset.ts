import { isRecord, toList, toText } from '../../../protocol/values';

/** The filters with which a link opens the casino's lobby. */
export interface CasinoLobbyPreset {
  searchInput: string;
  providerIds: string[];
  categoryIds: string[];
}

const STORAGE_KEY = 'casinoLobbyPreset:v1';
const EVENT = 'casinoLobbyPreset';

const announcements = new EventTarget();

/** A lobby that stands on the screen hears of it; one that opens later takes it from the storage. */
export function setCasinoLobbyPreset(preset: CasinoLobbyPreset): void {
  try {
    sessionStorage.setItem(STORAGE_KEY, JSON.stringify(preset));
  } catch {
    // Without storage only a lobby on the screen hears of it.
  }
  announcements.dispatchEvent(new CustomEvent(EVENT, { detail: preset }));
}

export function readCasinoLobbyPreset(): CasinoLobbyPreset | null {
  try {
    return readPreset(JSON.parse(sessionStorage.getItem(STORAGE_KEY) ?? 'null'));
  } catch {
    return null;
  }
}

/** Each preset is taken once. */
export function takeCasinoLobbyPreset(): CasinoLobbyPreset | null {
  const preset = readCasinoLobbyPreset();
  try {
    sessionStorage.removeItem(STORAGE_KEY);
  } catch {
    // Without storage there is none.
  }
  return preset;
}

export function subscribeCasinoLobbyPreset(listener: (preset: CasinoLobbyPreset) => void): () => void {
  const handle = (event: Event): void => listener((event as CustomEvent<CasinoLobbyPreset>).detail);
  announcements.addEventListener(EVENT, handle);
  return () => announcements.removeEventListener(EVENT, handle);
}

function readPreset(value: unknown): CasinoLobbyPreset | null {
  if (!isRecord(value)) return null;
  return {
    searchInput: toText(value.searchInput) ?? '',
    providerIds: readIds(value.providerIds),
    categoryIds: readIds(value.categoryIds),
  };
}

function readIds(value: unknown): string[] {
  return toList(value)
    .map(toText)
    .filter((id) => id !== null);
}
