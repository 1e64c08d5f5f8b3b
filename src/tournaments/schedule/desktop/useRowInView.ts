import { useState } from 'react';
import type { TournamentRecord } from '../../../protocol/tournament';

/** A tournament of the rows, as it stands now. Once it is no longer among them it is forgotten. */
export function useRowInView(
  rows: readonly TournamentRecord[],
): [row: TournamentRecord | null, choose: (gameId: string) => void] {
  const [chosenId, setChosenId] = useState<string | null>(null);
  const row = rows.find(({ gameId }) => gameId === chosenId) ?? null;
  if (chosenId !== null && !row) setChosenId(null);
  return [row, setChosenId];
}
