export interface QuickJoinGame {
  readonly type: 'aof' | 'texas';
  readonly label: string;
}

/** The games that have pools, as the controls name them. */
export const quickJoinGames: readonly QuickJoinGame[] = [
  { type: 'aof', label: 'AoF' },
  { type: 'texas', label: 'Texas' },
];
