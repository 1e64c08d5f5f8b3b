import type { TournamentRecord } from '../../protocol/tournament';
import { Store } from '../../store/Store';
import { useStore } from '../../ui/useStore';

/** Whether the player is in, by game id. */
type Registrations = ReadonlyMap<string, boolean>;
type Answered = readonly Pick<TournamentRecord, 'gameId' | 'isUserRegistered'>[];

/**
 * What the server has said last of the player's registrations, in whichever answer. A schedule says nothing of them, and
 * the answer that does may be late or fail; and with a lost link goes all else that the page has loaded.
 */
class KnownRegistrations extends Store<Registrations> {
  /** Counts questions and news, since an answer may be overtaken by either. */
  private moment = 0;
  /** Of what is known, by game id. */
  private readonly moments = new Map<string, number>();
  private forgottenAt = 0;

  constructor() {
    super(new Map());
  }

  /** What has just happened. */
  remember(news: Answered): void {
    this.ask()(news);
  }

  /** Before a question: gives what remembers its answer, but for what has been heard of since. */
  ask(): (answered: Answered) => void {
    this.moment += 1;
    const { moment } = this;
    return (answered) => {
      const isNew = ({ gameId }: Answered[number]): boolean => moment > (this.moments.get(gameId) ?? this.forgottenAt);
      const news = answered.filter(isNew);
      for (const { gameId } of news) this.moments.set(gameId, moment);
      const changes = news
        .map(({ gameId, isUserRegistered = false }) => [gameId, isUserRegistered] as const)
        .filter(([gameId, isIn]) => this.state.get(gameId) !== isIn);
      if (changes.length > 0) this.replace(new Map([...this.state, ...changes]));
    };
  }

  /** He may have got in, or out of those that he has asked about, and the answer is lost. */
  doubt(asked: readonly string[]): void {
    this.replace(new Map([...this.state].filter(([gameId, isIn]) => isIn && !asked.includes(gameId))));
  }

  /** The player is gone, or another one has come. */
  forget(): void {
    this.forgottenAt = this.moment;
    this.moments.clear();
    this.replace(new Map());
  }
}

export const knownRegistrations = new KnownRegistrations();

export function useKnownRegistrations(): Registrations {
  return useStore(knownRegistrations);
}

/** `isAnswered`: the server has been asked, so that the player isn't in where it has said nothing. */
export function withKnownRegistration(
  tournament: TournamentRecord,
  known: Registrations,
  isAnswered = false,
): TournamentRecord {
  const isUserRegistered =
    known.get(tournament.gameId) ?? tournament.isUserRegistered ?? (isAnswered ? false : undefined);
  return isUserRegistered === tournament.isUserRegistered ? tournament : { ...tournament, isUserRegistered };
}
