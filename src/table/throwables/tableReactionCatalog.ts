/*
 * Puts together, once on loading, what is known of each throwable. The looks give motion and
 * colour, the id gives the path of the picture, and the list joins them in the order of
 * tableReactionIds. The catalog holds the same objects by id, for those who know only the id from
 * an event.
 */
import { tableReactionIds, type TableReactionId } from '../../protocol/tableReaction';

/** How the mark that a throwable leaves on its target moves. */
export type StainMotion = 'drip' | 'ripple' | 'burst' | 'shimmer' | 'pulse' | 'blast' | 'scatter' | 'splash';

export interface TableReaction {
  readonly id: TableReactionId;
  /**
   * The overlay finds the stain by replacing the first "throwables" in this path, so the folder's
   * name matters there too.
   */
  readonly assetUrl: string;
  readonly stainMotion: StainMotion;
  readonly stainColor: string;
}

/**
 * The Record type demands an entry for each id, so a new throwable doesn't compile without its
 * look. The order here has no effect.
 */
const looks: Readonly<Record<TableReactionId, readonly [StainMotion, color: string]>> = {
  banana: ['drip', '#ffd23a'],
  beer: ['splash', '#f6b431'],
  bomb: ['blast', '#ff6a2e'],
  bottle: ['drip', '#4caf7d'],
  coin: ['scatter', '#ffb629'],
  confused: ['splash', '#f6b431'],
  crown: ['shimmer', '#ffce4a'],
  eyes: ['ripple', '#e8e0f0'],
  faceInClouds: ['shimmer', '#d8eeff'],
  fish: ['ripple', '#4aa8ff'],
  ghost: ['shimmer', '#e8f0ff'],
  heartFingers: ['pulse', '#ff4d70'],
  heartHands: ['pulse', '#ff4d70'],
  heart: ['pulse', '#ff4d70'],
  horns: ['burst', '#cc3030'],
  lyingFace: ['ripple', '#f5c842'],
  moneyFace: ['scatter', '#ffb629'],
  monkeyFace: ['ripple', '#a0714a'],
  monkeyHands: ['ripple', '#c4894e'],
  penguin: ['drip', '#5ba8d4'],
  poop: ['burst', '#8b5a2b'],
  rofl: ['ripple', '#ffe033'],
  skull: ['shimmer', '#d0d0d8'],
  starStruck: ['ripple', '#ffe566'],
  turtle: ['drip', '#5ab55a'],
  worm: ['drip', '#e06080'],
  zanyFace: ['ripple', '#ff9c33'],
  zzz: ['shimmer', '#88aadd'],
};

/** In the order in which the picker shows them. */
export const tableReactionList: readonly TableReaction[] = tableReactionIds.map((id) => {
  const [stainMotion, stainColor] = looks[id];
  return { id, assetUrl: resolveAssetUrl(id), stainMotion, stainColor };
});

/**
 * fromEntries knows its keys only as strings. The cast holds because the list has an entry for
 * each id.
 */
export const tableReactionCatalog = Object.fromEntries(
  tableReactionList.map((reaction) => [reaction.id, reaction]),
) as Readonly<Record<TableReactionId, TableReaction>>;

/** "faceInClouds" lies in "face-in-clouds.svg". */
function resolveAssetUrl(id: TableReactionId): string {
  // Each capital becomes a hyphen and its small letter: "starStruck" gives "star-struck", while
  // "banana" stays as it is.
  const fileName = id.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
  return `./images/poker/throwables/${fileName}.svg`;
}
