/*
 * Keeps in memory, by game id, what lists and server answers have said about access to
 * tournaments. Both kinds of news run through one private step that stores the status, merges it
 * into the observation, has the client drop data of a locked tournament and reports a change. An
 * answer makes its tournament authoritative, and from then until `clear` lists no longer alter its
 * status. Marking a tournament as pending has its data dropped at once; the next status that is
 * accepted ends that state.
 */
import type { ControllerOperations } from '../../core/controller/operations';
import type {
  TournamentAccessHints,
  TournamentAccessObservation,
  TournamentDenial,
} from '../../core/controller/tournamentAccess';
import {
  resolveAuthoritativeTournamentAccess,
  resolveKnownTournamentAccess,
  tournamentStatusAllowsAccess,
  type TournamentAccessStatusRecord,
} from './accessRules';

/** So long after the server has called a tournament open, a list that says otherwise is taken for an older one. */
const LISTS_LAG_MS = 10_000;

type Client = Pick<ControllerOperations, 'clearProtectedTournamentData' | 'setTournamentAccessAuthority'>;

/** What is known of each tournament's protection, and who has said it. */
export class AccessKnowledge {
  private readonly client: Client;
  /**
   * Called when a status differs from the last one, when pending begins or ends, and after
   * `clear`. An observation alone does not trigger it.
   */
  private readonly onChange: () => void;
  private readonly now: () => number;
  private readonly statuses = new Map<string, TournamentAccessStatusRecord>();
  private readonly observations = new Map<string, TournamentAccessObservation>();
  /**
   * Entries stay until `clear`, also when the answer was a refusal.
   */
  private readonly authoritativeGameIds = new Set<string>();
  private readonly verificationPending = new Set<string>();
  /** When the server has last called a tournament open. */
  private readonly openedAt = new Map<string, number>();
  /** Tournaments whose data has been taken out of the client. */
  private readonly cleared = new Map<string, TournamentDenial>();

  constructor(client: Client, onChange: () => void, now: () => number) {
    this.client = client;
    this.onChange = onChange;
    this.now = now;
  }

  getKnownAccess(gameId: string): boolean | undefined {
    return resolveKnownTournamentAccess(gameId, this.stores);
  }

  getAuthoritativeAccess(gameId: string): boolean | undefined {
    return resolveAuthoritativeTournamentAccess(gameId, this.stores);
  }

  getKnownProtection(gameId: string): boolean | undefined {
    // The old status is still stored while a check is pending, but it is not to be relied on.
    if (this.isPending(gameId)) return undefined;
    return (this.statuses.get(gameId) ?? this.observations.get(gameId))?.isPasswordProtected;
  }

  getStatus(gameId: string): TournamentAccessStatusRecord | undefined {
    return this.statuses.get(gameId);
  }

  isPending(gameId: string): boolean {
    return this.verificationPending.has(gameId);
  }

  isJustOpened(gameId: string): boolean {
    // Opened at 50,000, this holds at 59,999 and no longer at 60,000. With no opening noted the
    // difference is infinite, so the result is false.
    return !this.isPending(gameId) && this.now() - (this.openedAt.get(gameId) ?? -Infinity) < LISTS_LAG_MS;
  }

  getObservation(gameId: string): TournamentAccessObservation {
    return this.observations.get(gameId) ?? { gameId };
  }

  observe(gameId: string, hints: TournamentAccessHints): TournamentAccessObservation {
    // A hint that is present but undefined overwrites the older value; a missing key keeps it.
    // `remember` needs this to erase an old access code once the tournament is open.
    const observation = { ...this.getObservation(gameId), ...hints };
    this.observations.set(gameId, observation);
    return observation;
  }

  /** What a list says never replaces what the server has answered. */
  rememberListing(status: TournamentAccessStatusRecord): void {
    // A listing that is passed over does not end a pending check either; that then takes an
    // answer.
    if (!this.authoritativeGameIds.has(status.gameId)) this.remember(status, 'listed');
  }

  rememberAnswer(status: TournamentAccessStatusRecord): void {
    const { gameId } = status;
    const isOpen = tournamentStatusAllowsAccess(status);
    this.authoritativeGameIds.add(gameId);
    if (isOpen) this.openedAt.set(gameId, this.now());
    else this.openedAt.delete(gameId);
    // The client learns the new authority before `remember` has data cleared or reports the
    // change.
    this.client.setTournamentAccessAuthority(gameId, isOpen);
    this.remember(status, 'confirmed');
  }

  markPending(gameId: string): void {
    const wasPending = this.isPending(gameId);
    this.verificationPending.add(gameId);
    // Data is cleared on every call, even if the check was already pending, since some may have
    // come in meanwhile. Only the report is limited to the first call.
    this.clearData(gameId, 'unchecked');
    if (!wasPending) this.onChange();
  }

  clear(): void {
    this.statuses.clear();
    this.observations.clear();
    this.authoritativeGameIds.clear();
    this.verificationPending.clear();
    this.openedAt.clear();
    this.cleared.clear();
    this.onChange();
  }

  private get stores() {
    const { authoritativeGameIds, observations, statuses, verificationPending } = this;
    // These are the live collections, not copies, so the rules see the present state and must not
    // alter it.
    return { authoritativeGameIds, observations, statuses, verificationPending };
  }

  private remember(status: TournamentAccessStatusRecord, denial: TournamentDenial): void {
    const { gameId, hasAccess, isPasswordProtected } = status;
    const wasPending = this.verificationPending.delete(gameId);
    const known = this.statuses.get(gameId);
    const isLocked = !tournamentStatusAllowsAccess(status);
    this.statuses.set(gameId, status);
    this.observe(gameId, {
      isPasswordProtected,
      hasPasswordAccess: hasAccess,
      accessRequired: isLocked,
      accessCode: isLocked ? 'PASSWORD_REQUIRED' : undefined,
    });
    // The same denial clears only once in a row: 'listed' followed by 'confirmed' clears twice,
    // 'confirmed' followed by 'confirmed' once. Opening removes the mark, so that a later lock
    // clears again.
    if (!isLocked) this.cleared.delete(gameId);
    else if (this.cleared.get(gameId) !== denial) this.clearData(gameId, denial);

    const isSame =
      known?.isPasswordProtected === isPasswordProtected &&
      known.hasAccess === hasAccess &&
      known.isRegistered === status.isRegistered;
    // The end of a pending check is reported even if the status is the same, because
    // getKnownProtection gave undefined until now.
    if (wasPending || !isSame) this.onChange();
  }

  private clearData(gameId: string, denial: TournamentDenial): void {
    this.cleared.set(gameId, denial);
    this.client.clearProtectedTournamentData(gameId, denial);
  }
}
