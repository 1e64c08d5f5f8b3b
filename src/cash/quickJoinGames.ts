export interface QuickJoinGame {
  readonly type: 'aof' | 'texas';
  readonly textKey: string;
}

/** The games that have pools, as the controls name them. */
export const quickJoinGames: readonly QuickJoinGame[] = [
  { type: 'aof', textKey: 'Cash:games.aof' },
  { type: 'texas', textKey: 'Cash:games.texas' },
];
