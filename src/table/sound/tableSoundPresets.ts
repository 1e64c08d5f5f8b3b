/** A part of a sound file. */
export interface SoundClip {
  readonly file: string;
  readonly offsetSeconds: number;
  readonly durationSeconds: number;
}

const soundFiles = {
  allIn: 'all-in.mp3',
  bet: 'bet.mp3',
  beep: 'beep.mp3',
  call: 'call.mp3',
  check: 'check.mp3',
  fold: 'fold.mp3',
  raise: 'raise.mp3',
  showdown: 'showdown.mp3',
  showdownCards: 'reveal-hole-cards.mp3',
  shuffle: 'shuffle.mp3',
  yourTurn: 'your-turn.mp3',
} as const;

export type TableSound = keyof typeof soundFiles;
export type TableSoundPresetId = 'themeFx2' | 'themeFx1' | 'classic' | 'presetsClassic' | 'modern';

export interface TableSoundPreset {
  readonly id: TableSoundPresetId;
  readonly label: string;
  readonly sounds: Readonly<Record<TableSound, string>>;
  readonly communityCardPlacement: SoundClip;
}

const defaultPreset = buildPreset('themeFx2', 'Theme FX2', 'presets/theme-fx2/');

/** In the order of the menu. */
export const tableSoundPresets: readonly TableSoundPreset[] = [
  defaultPreset,
  buildPreset('themeFx1', 'Theme FX1', 'presets/theme-fx1/'),
  // The oldest recording of the card starts late in its file.
  buildPreset('classic', 'Classic', '', { offsetSeconds: 0.48, durationSeconds: 0.28 }),
  buildPreset('presetsClassic', 'Classic Alternative', 'presets/classic/'),
  buildPreset('modern', 'Modern', 'presets/modern/'),
];

/** The preset of that id, else the default. */
export function getTableSoundPreset(id: string | null): TableSoundPreset {
  return tableSoundPresets.find((preset) => preset.id === id) ?? defaultPreset;
}

function buildPreset(
  id: TableSoundPresetId,
  label: string,
  folder: string,
  cardClip = { offsetSeconds: 0, durationSeconds: 0.35 },
): TableSoundPreset {
  const files = Object.entries(soundFiles).map(([sound, file]) => [sound, folder + file]);
  return Object.freeze({
    id,
    label,
    sounds: Object.freeze(Object.fromEntries(files) as Record<TableSound, string>),
    communityCardPlacement: Object.freeze({ file: `${folder}card.mp3`, ...cardClip }),
  });
}
