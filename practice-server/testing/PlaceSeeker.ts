import { ownTexts } from '../links/dialects/ownRefusals';
import type { Random } from '../poker/random';
import type { PracticeRoom } from '../room/PracticeRoom';
import type { Tournament } from '../tournaments/Tournament';
import type { ShakyPage } from './ShakyPage';
import { LONGEST_ANSWER_MS } from './speech';

interface Question {
  readonly client: ShakyPage['client'];
  readonly gameId: string;
  readonly askedAt: number;
  /** How many he had read by then. */
  readonly notices: number;
}

/** Registers for the tournaments that are to come, also for those that let nobody in. */
export class PlaceSeeker {
  private question: Question | null = null;

  constructor(private readonly random: Random) {}

  play(room: PracticeRoom, { client }: ShakyPage): void {
    const { environment, handler, model, notices } = client;
    const { connected, user } = model.getState();
    if (this.question || !connected || !user.authenticated) return;
    const isOpen = (tournament: Tournament): boolean =>
      tournament.phase === 'announced' && !tournament.findEntrant(user.id);
    const wanted = room.tournaments.all.find((tournament) => isOpen(tournament) && this.random() < 0.002);
    if (!wanted) return;
    const { gameId } = wanted.terms;
    this.question = { client, gameId, askedAt: environment.timers.now(), notices: notices.length };
    handler.signUpForTournament(gameId);
  }

  /** That he was refused, and hasn't read so; the empty text when all is well. */
  findUntoldRefusal(room: PracticeRoom, { client, presentMs }: ShakyPage): string {
    const { question } = this;
    if (!question) return '';
    const waitedMs = client.environment.timers.now() - question.askedAt;
    const isLost = client !== question.client || presentMs < waitedMs;
    if (!isLost && waitedMs <= LONGEST_ANSWER_MS) return '';
    this.question = null;
    const { user } = client.model.getState();
    const isIn = room.tournaments.find(question.gameId)?.findEntrant(user.id) !== undefined;
    // What the client doesn't know for a refusal he reads as it stands.
    const isTold = client.notices
      .slice(question.notices)
      .some(({ message, options }) => options?.variant === 'error' || ownTexts.includes(message));
    return isLost || isIn || isTold ? '' : `${user.username} is refused at ${question.gameId}, and reads nothing of it`;
  }
}
