/*
 * Turns the catalogue of native felts into presets that can be chosen by name.
 * buildNativeTablePresets flattens the catalogue into named artworks in a fixed order, and
 * nativeTablePresetFromArtwork makes a frozen preset of each. The list is built once, at load.
 */
import {
  nativeTableArtworkCatalog,
  type NativeTableArtwork,
  type NativeTableArtworkCatalog,
} from './nativeTableArtwork';
import { fixedTableArtMetadata, TABLE_LAYOUT_PROFILE, type TableAppearancePreset } from './TableAppearancePreset';

interface NamedArtwork {
  readonly name: string;
  readonly displayName: string;
  readonly artwork: NativeTableArtwork;
}

/** Each felt that some table has of its own, so that any table may wear it. */
export function buildNativeTablePresets(catalog: NativeTableArtworkCatalog): readonly NamedArtwork[] {
  const { standard, tournament, tournamentFinal, aof } = catalog;
  // Coins are sorted by code, whatever their order in the catalogue. Keys of a Map are unique, so
  // the comparison never meets two equal codes.
  const coins = [...aof.byCryptoCurrency].sort(([one], [other]) => (one < other ? -1 : 1));
  return [
    { name: 'native-classic', displayName: 'Classic', artwork: standard },
    ...[...aof.byStakeLevel].map(([level, artwork]) => ({
      name: `native-aof-${level}`,
      displayName: `AOF ${capitalizeWords(level)}`,
      artwork,
    })),
    { name: 'native-tournament', displayName: 'Tournament', artwork: tournament },
    { name: 'native-tournament-final', displayName: 'Final Table', artwork: tournamentFinal },
    ...coins.map(([code, artwork]) => ({
      name: `native-crypto-${code}`,
      displayName: code.toUpperCase(),
      artwork,
    })),
  ];
}

/**
 * The swatch moves to the preset itself, and the source keeps just the two addresses.
 */
export function nativeTablePresetFromArtwork({ name, displayName, artwork }: NamedArtwork): TableAppearancePreset {
  const { desktop, mobile, swatch } = artwork;
  return Object.freeze({
    name,
    displayName,
    swatch,
    layoutProfile: TABLE_LAYOUT_PROFILE,
    art: fixedTableArtMetadata,
    source: Object.freeze({ kind: 'native', responsiveArtwork: Object.freeze({ desktop, mobile }) }),
  });
}

export const nativeTablePresets: readonly TableAppearancePreset[] = Object.freeze(
  buildNativeTablePresets(nativeTableArtworkCatalog).map(nativeTablePresetFromArtwork),
);

function capitalizeWords(key: string): string {
  // Splits at hyphens and underscores and drops empty parts, so 'very--high' becomes 'Very High'
  // with a single space.
  const words = key.split(/[-_]/).filter(Boolean);
  return words.map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase()).join(' ');
}
