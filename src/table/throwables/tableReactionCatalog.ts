import { tableReactionIds, type TableReactionId } from '../../protocol/tableReaction';

/** How the mark that a throwable leaves on its target moves. */
export type StainMotion = 'drip' | 'ripple' | 'burst' | 'shimmer' | 'pulse' | 'blast' | 'scatter' | 'splash';

export interface TableReaction {
  readonly id: TableReactionId;
  readonly label: string;
  readonly assetUrl: string;
  readonly stainMotion: StainMotion;
  readonly stainColor: string;
}

const looks: Readonly<Record<TableReactionId, readonly [label: string, StainMotion, color: string]>> = {
  banana: ['Banana', 'drip', '#ffd23a'],
  beer: ['Beer', 'splash', '#f6b431'],
  bomb: ['Bomb', 'blast', '#ff6a2e'],
  bottle: ['Bottle', 'drip', '#4caf7d'],
  coin: ['Coin', 'scatter', '#ffb629'],
  confused: ['Confused', 'splash', '#f6b431'],
  crown: ['Crown', 'shimmer', '#ffce4a'],
  eyes: ['Eyes', 'ripple', '#e8e0f0'],
  faceInClouds: ['Face in clouds', 'shimmer', '#d8eeff'],
  fish: ['Fish', 'ripple', '#4aa8ff'],
  ghost: ['Ghost', 'shimmer', '#e8f0ff'],
  heartFingers: ['Heart fingers', 'pulse', '#ff4d70'],
  heartHands: ['Heart hands', 'pulse', '#ff4d70'],
  heart: ['Heart', 'pulse', '#ff4d70'],
  horns: ['Horns', 'burst', '#cc3030'],
  lyingFace: ['Lying face', 'ripple', '#f5c842'],
  moneyFace: ['Money face', 'scatter', '#ffb629'],
  monkeyFace: ['Monkey face', 'ripple', '#a0714a'],
  monkeyHands: ['Monkey hands', 'ripple', '#c4894e'],
  penguin: ['Penguin', 'drip', '#5ba8d4'],
  poop: ['Poop', 'burst', '#8b5a2b'],
  rofl: ['ROFL', 'ripple', '#ffe033'],
  skull: ['Skull', 'shimmer', '#d0d0d8'],
  starStruck: ['Star struck', 'ripple', '#ffe566'],
  turtle: ['Turtle', 'drip', '#5ab55a'],
  worm: ['Worm', 'drip', '#e06080'],
  zanyFace: ['Zany face', 'ripple', '#ff9c33'],
  zzz: ['zzz', 'shimmer', '#88aadd'],
};

/** In the order in which the picker shows them. */
export const tableReactionList: readonly TableReaction[] = tableReactionIds.map((id) => {
  const [label, stainMotion, stainColor] = looks[id];
  return { id, label, assetUrl: resolveAssetUrl(id), stainMotion, stainColor };
});

export const tableReactionCatalog = Object.fromEntries(
  tableReactionList.map((reaction) => [reaction.id, reaction]),
) as Readonly<Record<TableReactionId, TableReaction>>;

/** "faceInClouds" lies in "face-in-clouds.svg". */
function resolveAssetUrl(id: TableReactionId): string {
  const fileName = id.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
  return `./images/poker/throwables/${fileName}.svg`;
}
