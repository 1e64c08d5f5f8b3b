import type { EmblemName } from './pictures/emblems';

/** How a game is played; its name and its looks are its maker's. */
export type GameKind = 'slots' | 'blackjack' | 'roulette' | 'baccarat' | 'dice';

export type Motif =
  | { readonly emblem: EmblemName }
  | { readonly cards: readonly string[] }
  | { readonly dice: readonly [number, number] }
  | { readonly wheel: true };

export interface CasinoGame {
  readonly slug: string;
  readonly title: string;
  readonly makerId: string;
  readonly kind: GameKind;
  readonly motif: Motif;
  /** Of the ground, and three of the emblem. */
  readonly colors: readonly [ground: string, a: string, b: string, c: string];
  /** From 1, low, to 5, high. */
  readonly volatility: number;
}

type Colors = CasinoGame['colors'];

/** One line for each game: its title, its emblem and its colours. */
const machines: Record<string, readonly (readonly [title: string, emblem: EmblemName, ...Colors])[]> = {
  'lantern-row': [
    ['Lamplighter’s Luck', 'lantern', '#3b1d52', '#f2b84b', '#8a5a2b', '#ffe08a'],
    ['Midnight Matinee', 'topHat', '#5a1030', '#3b3350', '#5a5078', '#e8425a'],
    ['Gramophone Gold', 'record', '#0f4a4a', '#e8a33d', '#e8a33d', '#f7e3b0'],
    ['Velvet Hour', 'cocktail', '#4a1240', '#f06a7f', '#c94f8c', '#ffc94d'],
    ['The Gilded Fan', 'fan', '#123a5c', '#e9b949', '#b5532e', '#2bb5a0'],
    ['Skyline Serenade', 'skyline', '#1c2f6b', '#d99a3a', '#6a5acd', '#ffe9a3'],
  ],
  northlight: [
    ['Star of the North', 'star', '#10305e', '#ffd65c', '#4f86e0', '#fff3c4'],
    ['Moonwake', 'moon', '#2a2368', '#e9ecff', '#b7bdea', '#ffd97a'],
    ['Owl Parliament', 'owl', '#0f4436', '#c9a06a', '#7a5236', '#ffb93c'],
    ['Frost Cathedral', 'snowflake', '#1b4f8a', '#bfeaff', '#7fc8f0', '#ffffff'],
    ['Seven Summits', 'summit', '#4b2d73', '#7e8fd0', '#4c5aa0', '#ff6a5a'],
    ['The Winter Crown', 'crown', '#0c3f57', '#f3c34a', '#c98a22', '#6fe0ff'],
  ],
  copperleaf: [
    ['Cactus Creek', 'cactus', '#b4542a', '#3fae6a', '#e8b06a', '#ff6fa0'],
    ['Lucky Farrier', 'horseshoe', '#2f5a3a', '#b9c0cc', '#8a909c', '#f2c14a'],
    ['Acorn Acres', 'acorn', '#6a7a24', '#d08a3c', '#8a5a2c', '#f5d27a'],
    ['Copper Fox', 'fox', '#1f5a5a', '#e8742c', '#b5501c', '#ffe0b0'],
    ['High Noon Harvest', 'sunflower', '#2a6fa8', '#ffbf2e', '#7a4a22', '#ff9420'],
    ['Wagonwheel Wilds', 'wagonWheel', '#8a2f2a', '#b87a3c', '#d9a25a', '#ffd27a'],
  ],
  tidewater: [
    ['Anchor’s Rest', 'anchor', '#0f5a7a', '#e9eef5', '#f0a53a', '#f0a53a'],
    ['Koi Carnival', 'koi', '#0b6b66', '#ff7a3c', '#ffb05a', '#e5344a'],
    ['Ninth Wave', 'wave', '#e0785a', '#2277c0', '#124f8f', '#ffffff'],
    ['Keeper’s Light', 'lighthouse', '#243b7a', '#e5484d', '#4c7a5a', '#ffe27a'],
    ['Paper Regatta', 'sailboat', '#2f9ac0', '#ff6b57', '#8a4a2c', '#ffd24d'],
    ['Pearl Lagoon', 'shell', '#7a3f9a', '#ff9fb0', '#f0708c', '#ffe0d0'],
    ['Castaway Key', 'palm', '#e89a3c', '#2f9e5f', '#8a5a34', '#7a4526'],
  ],
  'brass-fox': [
    ['The Clockmaker’s Key', 'key', '#24402f', '#e3b04b', '#b5852e', '#f06a4a'],
    ['Borrowed Time', 'hourglass', '#5a2a1c', '#f0a030', '#9a6a34', '#ffcf6a'],
    ['True Bearing', 'compass', '#1f3f66', '#e0443c', '#c99a3f', '#f5c95a'],
    ['Brass Works', 'gear', '#3a3442', '#d9a441', '#a8702c', '#5fd0c0'],
    ['Balloon Post', 'balloon', '#3f86b8', '#e8533c', '#ffd45a', '#3f63b8'],
  ],
  'quiet-thunder': [
    ['Thunder Jar', 'lightning', '#4a2ea8', '#ffd52e', '#8a6aff', '#ff7a2e'],
    ['Rocket Pantry', 'rocket', '#0f7a8a', '#f4f2ea', '#e8433c', '#ff8a2e'],
    ['Dragon Kettle', 'flame', '#7a1430', '#ff6a2a', '#ffb02e', '#ffc83c'],
    ['Mushroom Mayhem', 'mushroom', '#3f8a2e', '#e83a4a', '#f0b060', '#ffffff'],
    ['Short Fuse', 'bomb', '#e0a020', '#ff5a3c', '#7a8090', '#ff8a1e'],
    ['Robo Rumba', 'robot', '#c03a7a', '#5ac8d8', '#3f8fa8', '#fff06a'],
  ],
  'ninth-harbour': [
    ['Ring Road', 'planet', '#3a1a7a', '#ff7ac0', '#b04ae0', '#5ae8ff'],
    ['Comet Arcade', 'comet', '#141f6b', '#8a7aff', '#5a4ad0', '#ff9a3c'],
    ['Prism Drive', 'gem', '#5a1466', '#3ad0ff', '#2a8af0', '#b04aff'],
    ['Neon Seven', 'seven', '#10214f', '#ff3a7a', '#c01a5a', '#ffb8d0'],
    ['Heartbeat Hotel', 'heart', '#2a1040', '#ff4a6a', '#c02a5a', '#ffd0dc'],
  ],
  'halfmoon-works': [
    ['Cherry Parade', 'cherry', '#f0a8b8', '#e0203c', '#3fa85a', '#ffffff'],
    ['Sugar Orbit', 'candy', '#5ab8d8', '#ff5a9a', '#ffb03c', '#ffffff'],
    ['Honey Court', 'honey', '#a8642a', '#ffc02e', '#f09a1e', '#ffe89a'],
    ['Gelato Gala', 'gelato', '#8a7ae0', '#ffa8c0', '#e0a05a', '#8ae0c0'],
    ['Berry Merry', 'strawberry', '#5ab87a', '#f0304a', '#2f9048', '#ffe08a'],
    ['Melon Party', 'melon', '#ffb85a', '#ff4a5a', '#2f9a4a', '#ffffff'],
    ['Bumble Ball', 'bee', '#5a9ae0', '#ffcb2e', '#ffffff', '#ff8a1e'],
  ],
  'paper-crane': [
    ['Clover Club', 'clover', '#c8a03c', '#2f9e4f', '#1f7a3a', '#ffe27a'],
    ['Flutterby Lane', 'butterfly', '#2a8a7a', '#ff8a3c', '#f0508a', '#ffe06a'],
    ['Lotus Ladder', 'lotus', '#1f6a6a', '#ff8ab0', '#e05a90', '#ffc0d0'],
    ['Teahouse Tales', 'teapot', '#a83c3c', '#3a8ac0', '#2a6a9a', '#ffd06a'],
    ['A Thousand Cranes', 'crane', '#34508a', '#f4f0e6', '#e5533c', '#ffc04a'],
  ],
};

type Table = Omit<CasinoGame, 'volatility'>;

/** The slugs of the first three are those to which the operator's site links. */
const tables: readonly Table[] = [
  {
    slug: 'blackjack-18', title: 'Blackjack', makerId: 'velmora', kind: 'blackjack',
    motif: { cards: ['AS', 'JH'] }, colors: ['#0f6b45', '#e5134d', '#c9a24b', '#f0c75a'],
  },
  {
    slug: 'baccarat-31', title: 'Baccarat', makerId: 'velmora', kind: 'baccarat',
    motif: { cards: ['9D', 'KS'] }, colors: ['#7a1230', '#e5134d', '#c9a24b', '#f0c75a'],
  },
  {
    slug: 'roulette-21', title: 'Roulette', makerId: 'velmora', kind: 'roulette',
    motif: { wheel: true }, colors: ['#14456b', '#d01f3c', '#a8742c', '#f0c75a'],
  },
  {
    slug: 'over-or-under', title: 'Over or Under', makerId: 'velmora', kind: 'dice',
    motif: { dice: [5, 2] }, colors: ['#4a2a7a', '#e5134d', '#c9a24b', '#f4efe2'],
  },
  {
    slug: 'velvet-blackjack', title: 'Velvet Blackjack', makerId: 'lantern-row', kind: 'blackjack',
    motif: { cards: ['AH', 'QS'] }, colors: ['#5a1a4a', '#e5425a', '#d9a441', '#f7d27a'],
  },
  {
    slug: 'boulevard-roulette', title: 'Boulevard Roulette', makerId: 'lantern-row', kind: 'roulette',
    motif: { wheel: true }, colors: ['#6b1f2a', '#2f7a5a', '#d9a441', '#f7d27a'],
  },
  {
    slug: 'aurora-baccarat', title: 'Aurora Baccarat', makerId: 'northlight', kind: 'baccarat',
    motif: { cards: ['8C', 'AD', 'KC'] }, colors: ['#123f6b', '#4fd0c0', '#7fa8e0', '#ffe08a'],
  },
  {
    slug: 'saloon-blackjack', title: 'Saloon Blackjack', makerId: 'copperleaf', kind: 'blackjack',
    motif: { cards: ['AC', '10D'] }, colors: ['#8a4a20', '#c03a2a', '#d9a25a', '#ffd27a'],
  },
  {
    slug: 'harbour-dice', title: 'Harbour Dice', makerId: 'tidewater', kind: 'dice',
    motif: { dice: [3, 6] }, colors: ['#0f6a80', '#ff6b57', '#f0a53a', '#ffe9b0'],
  },
  {
    slug: 'clockwork-roulette', title: 'Clockwork Roulette', makerId: 'brass-fox', kind: 'roulette',
    motif: { wheel: true }, colors: ['#2f4a3a', '#a83c2a', '#c99a3f', '#f5c95a'],
  },
  {
    slug: 'dice-storm', title: 'Dice Storm', makerId: 'quiet-thunder', kind: 'dice',
    motif: { dice: [6, 6] }, colors: ['#2a4ab0', '#ff4a5a', '#ffb02e', '#ffe02e'],
  },
  {
    slug: 'neon-roulette', title: 'Neon Roulette', makerId: 'ninth-harbour', kind: 'roulette',
    motif: { wheel: true }, colors: ['#2a0f5a', '#ff3a9a', '#3a5ae0', '#5ae8ff'],
  },
  {
    slug: 'midnight-blackjack', title: 'Midnight Blackjack', makerId: 'ninth-harbour', kind: 'blackjack',
    motif: { cards: ['AD', 'KC'] }, colors: ['#0f2a5a', '#ff3a7a', '#5a4ad0', '#5ae8ff'],
  },
  {
    slug: 'lucky-sugar-dice', title: 'Lucky Sugar Dice', makerId: 'halfmoon-works', kind: 'dice',
    motif: { dice: [4, 1] }, colors: ['#f08aa8', '#5a7ae0', '#ffb03c', '#ffffff'],
  },
  {
    slug: 'teahouse-baccarat', title: 'Teahouse Baccarat', makerId: 'paper-crane', kind: 'baccarat',
    motif: { cards: ['9H', 'QC'] }, colors: ['#2f7a5a', '#e5533c', '#ffc04a', '#fff0c0'],
  },
];

/** What the row on top shows, in its order. */
const popularTitles = [
  'Star of the North',
  'Blackjack',
  'Koi Carnival',
  'Neon Seven',
  'Copper Fox',
  'Roulette',
  'Cherry Parade',
  'The Clockmaker’s Key',
  'Thunder Jar',
  'Lotus Ladder',
  'Lamplighter’s Luck',
  'Baccarat',
  'Sugar Orbit',
  'Ring Road',
  'Owl Parliament',
  'Dice Storm',
  'Paper Regatta',
  'Dragon Kettle',
];

const machineGames = Object.entries(machines).flatMap(([makerId, lines]) =>
  lines.map(
    ([title, emblem, ...colors]): Table => ({
      slug: toSlug(title),
      title,
      makerId,
      kind: 'slots',
      motif: { emblem },
      colors,
    }),
  ),
);

/** The makers take turns, as a lobby would mix them. */
export const casinoGames: readonly CasinoGame[] = mixMakers([...machineGames, ...tables]).map((game, index) => ({
  ...game,
  volatility: game.kind === 'slots' ? 1 + ((index * 7) % 5) : 1 + (index % 2),
}));

export const popularGames: readonly CasinoGame[] = popularTitles.map(
  (title) => casinoGames.find((game) => game.title === title)!,
);

export function findCasinoGame(slug: string): CasinoGame | undefined {
  return casinoGames.find((game) => game.slug === slug);
}

function toSlug(title: string): string {
  return title.toLowerCase().replace(/’/g, '').replace(/[^a-z0-9]+/g, '-');
}

function mixMakers(games: readonly Table[]): Table[] {
  const turnOf = (game: Table): number => games.filter(({ makerId }) => makerId === game.makerId).indexOf(game);
  return [...games].sort((one, other) => turnOf(one) - turnOf(other));
}
