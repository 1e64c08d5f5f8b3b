/** When all that the bench shows has happened. */
export const testBenchTime = '2026-01-01T00:00:00.000Z';

export const testBenchHeroId = 'test-bench-player-5';
export const testBenchHeroName = 'DesignReviewHero';

export const heroHoleCards = ['10H', '8H'] as const;
/** With the hero's ten the first four make a straight. The last one helps nobody. */
export const testBenchBoard = ['AS', 'KH', 'QD', 'JC', '4C'] as const;

/**
 * Who sits at the bench's table. The hero has bet 50, the next player went all in with 200, the dealer raised to 435
 * and the others called: the hero is to answer. What all have put in is what lies on the table.
 */
export const testBenchPeople = [
  {
    id: 'test-bench-player-1',
    name: 'Marlowe',
    country: 'CA',
    balance: 12_450.75,
    totalBet: 950,
    currentBet: 435,
    cards: ['AH', 'AD'],
  },
  {
    id: 'test-bench-player-2',
    name: 'QuietRiver',
    country: 'BR',
    balance: 8888.25,
    totalBet: 825,
    currentBet: 435,
    cards: ['KS', 'KC'],
  },
  {
    id: 'test-bench-player-3',
    name: 'Juno_88',
    country: 'JP',
    balance: 6420.5,
    totalBet: 700,
    currentBet: 435,
    cards: ['9S', '9C'],
  },
  {
    id: 'test-bench-player-4',
    name: 'TheLongestNameOfAll',
    country: 'DE',
    balance: 3075.25,
    totalBet: 575,
    currentBet: 435,
    cards: ['7D', '7C'],
  },
  {
    id: testBenchHeroId,
    name: testBenchHeroName,
    country: 'SE',
    balance: 1777.75,
    totalBet: 450,
    currentBet: 50,
    cards: heroHoleCards,
  },
  {
    id: 'test-bench-player-6',
    name: 'TinCrown',
    country: 'ZA',
    balance: 0,
    totalBet: 325,
    currentBet: 200,
    cards: ['6S', '3C'],
  },
] as const;

export const TEST_BENCH_MAIN_POT = 981.5;
export const testBenchSidePotAmounts = [354.25, 229.75, 174.75, 94.75] as const;

/** What the hero adds to match the highest bet. */
export const HERO_CALL_AMOUNT = 385;
/** The lowest bet that raises by as much as the dealer did. */
export const HERO_MINIMUM_RAISE = 670;

/** Three players all in with 100, 200 and 300: the first two tie, and nobody matched the last 100. */
export const testBenchSettlement = {
  mainPot: 300,
  halfMainPot: 150,
  sidePot: 200,
  unmatchedReturn: 100,
  totalBets: [100, 200, 300],
  holeCards: [
    ['AH', '2D'],
    ['AD', '3D'],
    ['8C', '8D'],
  ],
} as const;
