/*
 * Checks named looks and finds them again, either by name or by the choices they make. As entries
 * are taken in, adopt files a frozen copy of each under its selection key, and that second index
 * later serves match. resolve goes by name and tells whether it had to fall back, while match goes
 * by selection and gives null when nothing fits.
 */
import { CheckedPresets } from '../../cards/CheckedPresets';
import { isRecord } from '../../protocol/values';
import { isFilledText, isSwatch } from '../presetChecks';
import { appearanceSelectionKey, selectionNames, type GameRoomAppearanceProfile } from './GameRoomAppearanceProfile';

export const DEFAULT_APPEARANCE_PROFILE_NAME = 'classic';

/**
 * Lower-case letters and digits in groups joined by single hyphens: 'neon-district' passes, while
 * 'Neon', 'neon--district' and '-neon' do not.
 */
const NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*$/;

/** Looks with a name. No two make the same choices. */
export class GameRoomAppearanceProfileRegistry extends CheckedPresets<GameRoomAppearanceProfile> {
  private readonly profilesBySelection: ReadonlyMap<string, GameRoomAppearanceProfile>;

  constructor(entries: readonly GameRoomAppearanceProfile[]) {
    // A local, because this cannot be used before super returns; adopt fills it through its
    // closure, and the field takes the same map afterwards.
    const profilesBySelection = new Map<string, GameRoomAppearanceProfile>();
    super(entries, {
      kind: 'GameRoom appearance profile',
      defaultName: DEFAULT_APPEARANCE_PROFILE_NAME,
      validate: validateAppearanceProfile,
      adopt: (entry) => {
        const key = appearanceSelectionKey(entry);
        const twin = profilesBySelection.get(key);
        if (twin)
          throw new Error(`Duplicate GameRoom appearance profile selection: '${twin.name}' and '${entry.name}'`);
        const profile = freezeProfile(entry);
        profilesBySelection.set(key, profile);
        return profile;
      },
    });
    this.profilesBySelection = profilesBySelection;
  }

  /** The profile of that name, else the classic one. */
  resolve(name: string): { profile: GameRoomAppearanceProfile; didFallback: boolean } {
    const { preset: profile, didFallback } = this.find(name);
    return { profile, didFallback };
  }

  /** The profile that makes just these choices. */
  match(selection: unknown): GameRoomAppearanceProfile | null {
    if (!isRecord(selection)) return null;
    return this.profilesBySelection.get(appearanceSelectionKey(selection)) ?? null;
  }
}

/**
 * Copies before it freezes, so the caller's object and its swatch array stay changeable; a swatch
 * that is a string needs no copy.
 */
function freezeProfile(profile: GameRoomAppearanceProfile): GameRoomAppearanceProfile {
  const { swatch } = profile;
  return Object.freeze({ ...profile, swatch: typeof swatch === 'string' ? swatch : Object.freeze([...swatch]) });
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
  // every is true for an empty array, so the length is checked too: otherwise a swatch of [] would
  // pass.
  if (colors.length === 0 || !colors.every(isSwatch)) throw new Error(`${title} needs a swatch`);
}
