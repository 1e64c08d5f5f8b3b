import { isRecord } from '../../protocol/values';
import { isFilledText, isSwatch } from '../presetChecks';
import {
  appearanceSelectionKey,
  selectionNames,
  type GameRoomAppearanceProfile,
} from './GameRoomAppearanceProfile';

export const DEFAULT_APPEARANCE_PROFILE_NAME = 'classic';

const NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*$/;

/** Looks with a name. No two make the same choices. A mistake in one of them shows when the page starts. */
export class GameRoomAppearanceProfileRegistry {
  private readonly profilesByName = new Map<string, GameRoomAppearanceProfile>();
  private readonly profilesBySelection = new Map<string, GameRoomAppearanceProfile>();
  private readonly profiles: readonly GameRoomAppearanceProfile[];
  private readonly fallback: GameRoomAppearanceProfile;

  constructor(entries: readonly GameRoomAppearanceProfile[]) {
    if (entries.length === 0) throw new Error('At least one GameRoom appearance profile is required');
    for (const entry of entries) this.register(entry);
    const fallback = this.profilesByName.get(DEFAULT_APPEARANCE_PROFILE_NAME);
    if (!fallback) {
      throw new Error(`Missing default GameRoom appearance profile '${DEFAULT_APPEARANCE_PROFILE_NAME}'`);
    }
    this.fallback = fallback;
    this.profiles = Object.freeze([...this.profilesByName.values()]);
  }

  list(): readonly GameRoomAppearanceProfile[] {
    return this.profiles;
  }

  /** The profile of that name, else the classic one. */
  resolve(name: string): { profile: GameRoomAppearanceProfile; didFallback: boolean } {
    const profile = this.profilesByName.get(name);
    return { profile: profile ?? this.fallback, didFallback: profile === undefined };
  }

  /** The profile that makes just these choices. */
  match(selection: unknown): GameRoomAppearanceProfile | null {
    if (!isRecord(selection)) return null;
    return this.profilesBySelection.get(appearanceSelectionKey(selection)) ?? null;
  }

  private register(entry: GameRoomAppearanceProfile): void {
    validateAppearanceProfile(entry);
    const { name, swatch } = entry;
    if (this.profilesByName.has(name)) throw new Error(`Duplicate GameRoom appearance profile: ${name}`);
    const key = appearanceSelectionKey(entry);
    const twin = this.profilesBySelection.get(key);
    if (twin) throw new Error(`Duplicate GameRoom appearance profile selection: '${twin.name}' and '${name}'`);
    const ownSwatch = typeof swatch === 'string' ? swatch : Object.freeze([...swatch]);
    const profile = Object.freeze({ ...entry, swatch: ownSwatch });
    this.profilesByName.set(name, profile);
    this.profilesBySelection.set(key, profile);
  }
}

export function createAppearanceProfileRegistry(
  entries: readonly GameRoomAppearanceProfile[],
): GameRoomAppearanceProfileRegistry {
  return new GameRoomAppearanceProfileRegistry(entries);
}

/** Fails with the first thing that is wrong. */
export function validateAppearanceProfile(entry: unknown): void {
  if (!isRecord(entry)) throw new Error('Invalid GameRoom appearance profile entry');
  const { name, displayName, swatch } = entry;
  if (typeof name !== 'string' || !NAME.test(name)) {
    throw new Error(`Invalid GameRoom appearance profile name: ${String(name)}`);
  }
  const title = `GameRoom appearance profile '${name}'`;
  if (!isFilledText(displayName)) throw new Error(`${title} needs a display name`);
  if (!selectionNames.every((key) => isFilledText(entry[key]))) throw new Error(`${title} has an empty selection`);
  const colors: unknown[] = Array.isArray(swatch) ? swatch : [swatch];
  if (colors.length === 0 || !colors.every(isSwatch)) throw new Error(`${title} needs a swatch`);
}
