/**
 * Lists the streets to choose from, each with the number of board cards that belongs to it. One
 * and two cards do not occur, as the flop brings three at once.
 */
export interface TestBenchStreetOption {
  readonly name: string;
  readonly label: string;
  readonly shortLabel: string;
  readonly cardCount: number;
}

export const testBenchStreetOptions: readonly TestBenchStreetOption[] = [
  { name: 'preflop', label: 'Preflop', shortLabel: 'P', cardCount: 0 },
  { name: 'flop', label: 'Flop', shortLabel: 'F', cardCount: 3 },
  { name: 'turn', label: 'Turn', shortLabel: 'T', cardCount: 4 },
  { name: 'river', label: 'River', shortLabel: 'R', cardCount: 5 },
];
