import { gradient } from '../gradient';

/** One theme from which a felt, a room and a profile of the same name are made. */
export interface ReferencePreset {
  readonly name: string;
  readonly displayName: string;
  /** Three colours: the profile's chip. */
  readonly profileSwatch: readonly string[];
  /** The chips of the room and of the felt, as backgrounds. */
  readonly backgroundSwatch: string;
  readonly tableSwatch: string;
  /** The cards that the profile deals, where they aren't the classic ones. */
  readonly cardDeckName?: string;
  /** The room of this name moves, and is no picture. */
  readonly liveBackground?: boolean;
}

type Colors = readonly [string, string, string] | readonly [string, string, string, string];

export function freezeReferencePreset(preset: ReferencePreset): ReferencePreset {
  return Object.freeze({ ...preset, profileSwatch: Object.freeze([...preset.profileSwatch]) });
}

/** `room` and `felt`: the colours of their chips, from left to right; the profile's chip shows what they have in common. */
export function themePreset(
  name: string,
  displayName: string,
  profileSwatch: readonly [string, string, string],
  { room, felt }: { room: Colors; felt: Colors },
  more: Pick<ReferencePreset, 'cardDeckName' | 'liveBackground'> = {},
): ReferencePreset {
  return freezeReferencePreset({
    name,
    displayName,
    profileSwatch,
    backgroundSwatch: gradient(...room),
    tableSwatch: gradient(...felt),
    ...more,
  });
}
