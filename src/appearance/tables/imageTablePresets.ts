/*
 * Describes the looks that are pictures and turns them into presets. describeImage derives a
 * desktop and a mobile path from a look's name, and the catalogue lists these entries together
 * with those made from the reference presets. imageTablePresetFromEntry then builds the full
 * preset, and only at that step do the paths pass through withAppearanceRevision. Entries
 * therefore hold plain paths.
 */
import { withAppearanceRevision } from '../../cards/appearanceRevision';
import { gradient } from '../gradient';
import { tableReferencePresetCatalog } from './referencePresets';
import {
  fixedTableArtMetadata,
  TABLE_LAYOUT_PROFILE,
  type TableAppearancePreset,
  type TableImage,
} from './TableAppearancePreset';

/**
 * The two addresses are kept apart because each layout has a picture of its own; neither carries a
 * revision yet.
 */
export interface ImageTablePresetEntry {
  readonly name: string;
  readonly displayName: string;
  readonly swatch: string;
  readonly desktopSrc: string;
  readonly mobileSrc: string;
}

/**
 * Of a reference preset only the name, the shown name and the table swatch are used here. The name
 * also settles the files: 'glasshouse' leads to
 * './images/table-appearance/glasshouse-desktop.webp' and its '-mobile' twin.
 */
export const referenceImagePresetEntries: readonly ImageTablePresetEntry[] = tableReferencePresetCatalog.map(
  ({ name, displayName, tableSwatch }) => describeImage(name, displayName, tableSwatch),
);

/** In the order of the menu. */
export const imageTablePresetCatalog: readonly ImageTablePresetEntry[] = Object.freeze([
  describeImage('obsidian-ember', 'Obsidian Ember', gradient('#111216', '#d35b2b')),
  describeImage('arctic-circuit', 'Arctic Circuit', gradient('#07172d', '#36cfff')),
  describeImage('emerald-deco', 'Emerald Deco', gradient('#063a2b', '#d2ad52')),
  describeImage('sakura-night', 'Sakura Night', gradient('#171338', '#e768b3')),
  describeImage('royal-marble', 'Royal Marble', gradient('#121419', '#e1cb91')),
  describeImage('celestial-tide', 'Celestial Tide', gradient('#051a25', '#3be1d7')),
  describeImage('crimson-pulse', 'Crimson Pulse', gradient('#101114', '#e82432')),
  describeImage('desert-mirage', 'Desert Mirage', gradient('#4b2c16', '#2ca7a0')),
  describeImage('amethyst-prism', 'Amethyst Prism', gradient('#1c1025', '#b879e6')),
  describeImage('jade-pavilion', 'Jade Pavilion', gradient('#07382d', '#d0ad55')),
  describeImage('solar-eclipse', 'Solar Eclipse', gradient('#15100b', '#ffad32')),
  describeImage('abyssal-reef', 'Abyssal Reef', gradient('#041724', '#2ddbd2 70%', '#ef715f')),
  describeImage('synthwave-sunset', 'Synthwave Sunset', gradient('#151044', '#ff3ca6 55%', '#28ddff')),
  describeImage('nordic-ice', 'Nordic Ice', gradient('#213743', '#d7f1f8')),
  describeImage('venetian-velvet', 'Venetian Velvet', gradient('#4b0b19', '#c6a05f')),
  ...referenceImagePresetEntries,
  describeImage('pixel-paradise', 'Sunny Paradise', gradient('#18aabd', '#51d5cf 46%', '#ffd065 74%', '#ff6f80')),
  describeImage(
    'high-roller-arcade',
    'High Roller Arcade',
    gradient('#245ed5', '#26d8ff 38%', '#ff3faf 68%', '#ffc447'),
  ),
]);

/** A picture in the shape of the table's own felt. */
export function imageTablePresetFromEntry(entry: ImageTablePresetEntry): TableAppearancePreset {
  const { name, displayName, swatch, desktopSrc, mobileSrc } = entry;
  // Every nested object made here is frozen separately, as freezing the outer one wouldn't reach
  // it. With 'native-silhouette', planTableAppearance needs the address of a felt to cut the
  // picture to, and shows the default look if it gets none.
  return Object.freeze({
    name,
    displayName,
    swatch,
    layoutProfile: TABLE_LAYOUT_PROFILE,
    art: fixedTableArtMetadata,
    source: Object.freeze({
      kind: 'image',
      composition: 'replace-native',
      clipMode: 'native-silhouette',
      responsive: Object.freeze({ desktop: describeFelt(desktopSrc), mobile: describeFelt(mobileSrc) }),
    }),
  });
}

/**
 * No position is given, so planTableAppearance takes the focal point of the preset's art instead.
 */
function describeFelt(src: string): TableImage {
  return Object.freeze({ src: withAppearanceRevision(src), fit: 'fill' });
}

// Addresses are relative to the page, which may lie in any folder.
function describeImage(name: string, displayName: string, swatch: string): ImageTablePresetEntry {
  // The name goes into the path as it stands, so it has to equal the stem of both files. The shown
  // name is free to differ: 'pixel-paradise' appears in the menu as 'Sunny Paradise'.
  const path = `./images/table-appearance/${name}`;
  return Object.freeze({
    name,
    displayName,
    swatch,
    desktopSrc: `${path}-desktop.webp`,
    mobileSrc: `${path}-mobile.webp`,
  });
}
