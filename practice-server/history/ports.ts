import type { AccountBook } from '../accounts/AccountBook';
import type { AskerIn } from '../ground/AskerIn';
import type { HandHistory } from './HandHistory';
import type { TournamentHistory } from './TournamentHistory';

/** What the answers about the past need of the room. */
interface PracticeRoom {
  readonly book: AccountBook;
  readonly handHistory: HandHistory;
  readonly tournamentHistory: TournamentHistory;
}

export type Asker = AskerIn<PracticeRoom>;
