/*
 * Checks a player's password for a protected tournament and reports the result as a code along
 * with the access that follows from it. unlock sends well-formed requests through the answer log,
 * so a repeated request id gets its earlier answer instead of spending another attempt. answer
 * validates the input and builds the reply, and decide picks the code in a fixed order, asking the
 * brake just before the password is tried.
 */
import { AnswerLog } from '../../ground/AnswerLog';
import { Brake } from '../../ground/Brake';
import type { Clock } from '../../ground/clock';
import { TOURNAMENT_PASSWORDS } from '../../ground/limits';
import { isId } from '../../ground/readers';
import type { GuardedTournament, TournamentAccess } from '../../tournaments/TournamentAccess';
import { isRegistered } from './lobbyDetails';

export interface UnlockRequest {
  readonly gameId: string;
  readonly password: string;
  /** A UUID of version 4. */
  readonly requestId: string;
}

type GrantedCode = 'ACCESS_GRANTED' | 'ALREADY_GRANTED' | 'PASSWORD_NOT_REQUIRED';
type DeniedCode =
  | 'PASSWORD_REQUIRED'
  | 'INVALID_PASSWORD'
  | 'RATE_LIMITED'
  | 'TOURNAMENT_NOT_FOUND'
  | 'INVALID_REQUEST';

/**
 * Typed as plain strings so that includes accepts denied codes too, while satisfies still rejects
 * a word that isn't a granted code.
 */
const grantedCodes: readonly string[] = [
  'ACCESS_GRANTED',
  'ALREADY_GRANTED',
  'PASSWORD_NOT_REQUIRED',
] satisfies GrantedCode[];

const SHORTEST_PASSWORD_BYTES = 4;
const LONGEST_PASSWORD_BYTES = 72;
const UUID_V4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i;

export interface UnlockPorts {
  readonly clock: Clock;
  readonly access: TournamentAccess;
  /** Also one that is over, for who was in it. */
  findTournament(userId: string, gameId: string): GuardedTournament | undefined;
}

/** Asks for the passwords of protected tournaments. */
export class UnlockDesk {
  private readonly attempts: Brake;
  private readonly answers = new AnswerLog<ReturnType<UnlockDesk['answer']>>();

  constructor(private readonly ports: UnlockPorts) {
    this.attempts = new Brake(ports.clock, TOURNAMENT_PASSWORDS);
  }

  unlock(userId: string, request: UnlockRequest) {
    // Requests with a malformed id are answered but not logged, so no such id becomes part of a
    // key.
    if (!isId(request.gameId) || !UUID_V4.test(request.requestId)) return this.answer(userId, request);
    return this.answers.once([userId, request.gameId, request.requestId], () => this.answer(userId, request));
  }

  private answer(userId: string, { gameId, password, requestId }: UnlockRequest) {
    const tournament = this.ports.findTournament(userId, gameId);
    // Attempts are counted per player and tournament, so failures at one don't slow the player at
    // another.
    const source = `${userId} ${gameId}`;
    // A malformed request never reaches decide and so uses no attempt.
    const code = isValid(password, requestId) ? this.decide(userId, tournament, password, source) : 'INVALID_REQUEST';
    const isGranted = grantedCodes.includes(code);
    return {
      success: isGranted,
      code,
      gameId,
      requestId,
      isPasswordProtected: tournament?.terms.password != null,
      hasAccess: isGranted,
      isRegistered: tournament !== undefined && isRegistered(tournament, userId),
      retryAfterMs: code === 'RATE_LIMITED' ? this.attempts.getWaitMs(source) : null,
    };
  }

  /**
   * The order matters: a player who already has access or sends an empty password gets that answer
   * even while the brake is on.
   */
  private decide(
    userId: string,
    tournament: GuardedTournament | undefined,
    password: string,
    source: string,
  ): GrantedCode | DeniedCode {
    const { access } = this.ports;
    if (!tournament) return 'TOURNAMENT_NOT_FOUND';
    if (tournament.terms.password === null) return 'PASSWORD_NOT_REQUIRED';
    if (access.hasAccess(userId, tournament)) return 'ALREADY_GRANTED';
    if (password === '') return 'PASSWORD_REQUIRED';
    if (!this.attempts.allows(source)) return 'RATE_LIMITED';
    return access.unlock(userId, tournament, password) ? 'ACCESS_GRANTED' : 'INVALID_PASSWORD';
  }
}

function isValid(password: string, requestId: string): boolean {
  // Counted in bytes, not characters: abc has 3 and fails, éé has 4 in UTF-8 and passes. Empty is
  // let through, so that decide can answer PASSWORD_REQUIRED.
  const bytes = Buffer.byteLength(password);
  const isPossible = bytes === 0 || (bytes >= SHORTEST_PASSWORD_BYTES && bytes <= LONGEST_PASSWORD_BYTES);
  return isPossible && UUID_V4.test(requestId);
}
