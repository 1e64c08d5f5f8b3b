import type { Diaries } from '../accounts/Diaries';
import { Diary } from '../accounts/Diary';
import { MOST_TOURNAMENTS_KEPT } from '../ground/limits';
import type { TournamentSeries } from '../tournaments/programme';
import type { Tournament } from '../tournaments/Tournament';
import type { GuardedTournament } from '../tournaments/TournamentAccess';
import type { TournamentListener } from '../tournaments/TournamentListener';
import type { Tournaments } from '../tournaments/Tournaments';
import { recordTournament } from './recordTournament';
import type { TournamentRecord } from './TournamentRecord';

/**
 * Remembers for every player the tournaments that they were in. Who was in a protected one sees the result as long as
 * the server runs; later it asks for the password again.
 */
export class TournamentHistory implements TournamentListener {
  private readonly diary: Diary<TournamentRecord>;

  constructor(
    private readonly tournaments: Tournaments,
    private readonly series: readonly TournamentSeries[],
    diaries: Diaries,
  ) {
    this.diary = new Diary(diaries, 'tournaments', {
      read: (line) => JSON.parse(line) as TournamentRecord,
      write: JSON.stringify,
      most: MOST_TOURNAMENTS_KEPT,
    });
  }

  /** With those that still go on. */
  list(userId: string): TournamentRecord[] {
    const running = this.tournaments.all.filter(({ phase }) => phase === 'running');
    const entered = running.filter((tournament) => tournament.findEntrant(userId));
    const records = [...this.diary.list(userId), ...entered.map((tournament) => recordTournament(tournament, userId))];
    return records.map((record) => this.hideFromStrangers(userId, record));
  }

  find(userId: string, gameId: string): TournamentRecord | undefined {
    const record = this.diary.find(userId, gameId);
    return record && this.hideFromStrangers(userId, record);
  }

  /** To ask for the password of one that is over, too. */
  findGuarded(userId: string, gameId: string): GuardedTournament | undefined {
    const record = this.diary.find(userId, gameId);
    return this.tournaments.find(gameId) ?? (record && this.guard(record));
  }

  /** A past that the player has not had. */
  give(userId: string, past: readonly string[]): void {
    this.diary.begin(userId, past);
  }

  onEnd(tournament: Tournament): void {
    this.note(tournament);
  }

  onCancel(tournament: Tournament): void {
    this.note(tournament);
  }

  /** The prizes are paid already, so nothing that goes wrong here may reach the tournament. */
  private note(tournament: Tournament): void {
    for (const { bot, person } of tournament.entrants) {
      if (bot) continue;
      try {
        this.diary.add(person.userId, recordTournament(tournament, person.userId));
      } catch (error) {
        console.error('A tournament is missing from the history:', error);
      }
    }
  }

  private hideFromStrangers(userId: string, record: TournamentRecord): TournamentRecord {
    const { access } = this.tournaments;
    const isOpen =
      !record.isProtected || access.hasAccess(userId, this.tournaments.find(record.id) ?? this.guard(record));
    return isOpen ? record : { ...record, result: null };
  }

  /** The password is the one of the series. */
  private guard({ id, templateId }: TournamentRecord): GuardedTournament {
    const series = this.series.find((candidate) => candidate.templateId === templateId);
    const terms = { gameId: id, password: series?.terms.password ?? null };
    return { phase: 'completed', terms, findEntrant: () => undefined };
  }
}
