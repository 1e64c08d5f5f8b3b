import { keepNewest } from '../../store/keepNewest';
import { toChallengeKey } from './password/PasswordChallenge';

interface HandledChallenge {
  gameId: string;
  requestId: string;
  /** Another answer to the same request will follow, and the player needn't see it. */
  pairedTerminalExpected: boolean;
}

/** The refusals that the player has been asked about already. */
export class TournamentAccessChallengeRegistry {
  private readonly records = new Map<string, HandledChallenge>();

  constructor(private readonly maximum: number) {}

  /** False when it is known. */
  remember(record: HandledChallenge): boolean {
    const key = toChallengeKey(record.gameId, record.requestId);
    if (this.records.has(key)) return false;
    this.records.set(key, record);
    keepNewest(this.records, this.maximum);
    return true;
  }

  /** Without a game, the only one of this request id. */
  find(requestId: string | null, gameId: string | null): HandledChallenge | undefined {
    if (!requestId) return undefined;
    if (gameId) return this.records.get(toChallengeKey(gameId, requestId));
    const matching = [...this.records.values()].filter((record) => record.requestId === requestId);
    return matching.length === 1 ? matching[0] : undefined;
  }

  clear(): void {
    this.records.clear();
  }
}
