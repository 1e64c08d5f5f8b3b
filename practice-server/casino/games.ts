/** How a game is played; its name and its looks are its maker's. */
export type GameKind = 'slots' | 'blackjack' | 'roulette' | 'baccarat' | 'dice';

/**
 * The slug must be unique: findCasinoGame stops at the first match, and the catalogue builds the
 * picture paths from it. The maker's id must be one of those in makers.ts, since findMaker throws
 * for others.
 */
export interface CasinoGame {
  readonly slug: string;
  readonly title: string;
  readonly makerId: string;
  readonly kind: GameKind;
  /** From 1, low, to 5, high. */
  readonly volatility: number;
}

/** By who makes them. Each has its look in artwork/casino/looks.ts, of which artwork/casino.ts draws its pictures. */
const machines: Record<string, readonly string[]> = {
  'lantern-row': [
    'Lamplighter’s Luck',
    'Midnight Matinee',
    'Gramophone Gold',
    'Velvet Hour',
    'The Gilded Fan',
    'Skyline Serenade',
  ],
  northlight: [
    'Star of the North',
    'Moonwake',
    'Owl Parliament',
    'Frost Cathedral',
    'Seven Summits',
    'The Winter Crown',
  ],
  copperleaf: ['Cactus Creek', 'Lucky Farrier', 'Acorn Acres', 'Copper Fox', 'High Noon Harvest', 'Wagonwheel Wilds'],
  tidewater: [
    'Anchor’s Rest',
    'Koi Carnival',
    'Ninth Wave',
    'Keeper’s Light',
    'Paper Regatta',
    'Pearl Lagoon',
    'Castaway Key',
  ],
  'brass-fox': ['The Clockmaker’s Key', 'Borrowed Time', 'True Bearing', 'Brass Works', 'Balloon Post'],
  'quiet-thunder': ['Thunder Jar', 'Rocket Pantry', 'Dragon Kettle', 'Mushroom Mayhem', 'Short Fuse', 'Robo Rumba'],
  'ninth-harbour': ['Ring Road', 'Comet Arcade', 'Prism Drive', 'Neon Seven', 'Heartbeat Hotel'],
  'halfmoon-works': [
    'Cherry Parade',
    'Sugar Orbit',
    'Honey Court',
    'Gelato Gala',
    'Berry Merry',
    'Melon Party',
    'Bumble Ball',
  ],
  'paper-crane': ['Clover Club', 'Flutterby Lane', 'Lotus Ladder', 'Teahouse Tales', 'A Thousand Cranes'],
};

/**
 * A game before it has its place. Volatility is missing because it follows from the index after
 * mixing: slots at the indexes 0 to 4 get 1, 3, 5, 2 and 4, tables get 1 or 2. Adding or moving a
 * game therefore shifts the volatility of those behind it, and with it the return that the
 * catalogue states for slots.
 */
type Table = Omit<CasinoGame, 'volatility'>;

/** The slugs of the first three are those to which the operator's site links. */
const tables: readonly Table[] = [
  { slug: 'blackjack-18', title: 'Blackjack', makerId: 'velmora', kind: 'blackjack' },
  { slug: 'baccarat-31', title: 'Baccarat', makerId: 'velmora', kind: 'baccarat' },
  { slug: 'roulette-21', title: 'Roulette', makerId: 'velmora', kind: 'roulette' },
  { slug: 'over-or-under', title: 'Over or Under', makerId: 'velmora', kind: 'dice' },
  { slug: 'velvet-blackjack', title: 'Velvet Blackjack', makerId: 'lantern-row', kind: 'blackjack' },
  { slug: 'boulevard-roulette', title: 'Boulevard Roulette', makerId: 'lantern-row', kind: 'roulette' },
  { slug: 'aurora-baccarat', title: 'Aurora Baccarat', makerId: 'northlight', kind: 'baccarat' },
  { slug: 'saloon-blackjack', title: 'Saloon Blackjack', makerId: 'copperleaf', kind: 'blackjack' },
  { slug: 'harbour-dice', title: 'Harbour Dice', makerId: 'tidewater', kind: 'dice' },
  { slug: 'clockwork-roulette', title: 'Clockwork Roulette', makerId: 'brass-fox', kind: 'roulette' },
  { slug: 'dice-storm', title: 'Dice Storm', makerId: 'quiet-thunder', kind: 'dice' },
  { slug: 'neon-roulette', title: 'Neon Roulette', makerId: 'ninth-harbour', kind: 'roulette' },
  { slug: 'midnight-blackjack', title: 'Midnight Blackjack', makerId: 'ninth-harbour', kind: 'blackjack' },
  { slug: 'lucky-sugar-dice', title: 'Lucky Sugar Dice', makerId: 'halfmoon-works', kind: 'dice' },
  { slug: 'teahouse-baccarat', title: 'Teahouse Baccarat', makerId: 'paper-crane', kind: 'baccarat' },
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

/**
 * The slug is made from the title, so a new title also changes the game's id, its address and the
 * path of its pictures.
 */
const machineGames = Object.entries(machines).flatMap(([makerId, titles]) =>
  titles.map((title): Table => ({ slug: toSlug(title), title, makerId, kind: 'slots' })),
);

/** The makers take turns, as a lobby would mix them. */
export const casinoGames: readonly CasinoGame[] = mixMakers([...machineGames, ...tables]).map((game, index) => ({
  ...game,
  volatility: game.kind === 'slots' ? 1 + ((index * 7) % 5) : 1 + (index % 2),
}));

/**
 * Each title must match a game's to the letter, curled apostrophes included, because the "!" only
 * quiets the type check. These are the very objects of casinoGames, not copies; the catalogue
 * relies on that when it asks whether popularGames includes a game.
 */
export const popularGames: readonly CasinoGame[] = popularTitles.map((title) =>
  casinoGames.find((game) => game.title === title)!,
);

/**
 * An unknown slug gives undefined, and leadToGame answers that with its own page.
 */
export function findCasinoGame(slug: string): CasinoGame | undefined {
  return casinoGames.find((game) => game.slug === slug);
}

function toSlug(title: string): string {
  // "The Clockmaker’s Key" becomes "the-clockmakers-key". The apostrophe has to go first, or the
  // next step would make "clockmaker-s" of it. Only the curled one is dropped this way; a straight
  // one would turn into a hyphen.
  return title
    .toLowerCase()
    .replace(/’/g, '')
    .replace(/[^a-z0-9]+/g, '-');
}

function mixMakers(games: readonly Table[]): Table[] {
  // A game's turn is its place among the games of its own maker, from 0. Slot machines are passed
  // in before the tables, so Velvet Blackjack comes after the six machines of lantern-row and has
  // turn 6.
  const turnOf = (game: Table): number => games.filter(({ makerId }) => makerId === game.makerId).indexOf(game);
  // Sorting keeps the order of equal turns, so each round goes through the makers in the order
  // given: Lamplighter’s Luck, Star of the North, Cactus Creek and so on, with Blackjack of
  // velmora tenth. Makers with more games fill the end. The copy leaves the caller's list as it
  // was.
  return [...games].sort((one, other) => turnOf(one) - turnOf(other));
}
