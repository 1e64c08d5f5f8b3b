import type {
  TournamentAccessHints,
  TournamentAccessObservation,
  TournamentDenial,
} from '../../../core/controller/tournamentAccess';
import { tournamentStatusAllowsAccess, type TournamentAccessStatusRecord } from '../server/accessStatus';
import type { DeniedTournaments } from './accessDenial';

/** So long after the server has called a tournament open, a list that says otherwise is taken for an older one. */
const LISTS_LAG_MS = 10_000;

/** From the least sure to the surest. */
const denials: readonly TournamentDenial[] = ['unchecked', 'listed', 'confirmed'];

interface KnownTournament {
  /** The last word of everybody who has said something of it. */
  observation: TournamentAccessObservation;
  /** How the player stands to it: what the lists say, until the server has answered. */
  status?: TournamentAccessStatusRecord;
  isAnswered?: boolean;
  /** The server has to be asked. Until it has answered, nothing older counts. */
  isPending?: boolean;
  /** When the server has last called it open. */
  openedAt?: number;
  /** Why the player may not see it. Only the server lifts this; until then it can but become surer. */
  denial?: TournamentDenial;
}

export interface AccessKnowledgePorts {
  now(): number;
  /** What is known of a tournament's protection has changed. */
  onChange(): void;
  /** What the client holds of these tournaments has to go. */
  onDenied(denied: DeniedTournaments): void;
  onDenialLifted(gameId: string): void;
}

/**
 * The one record of which tournaments are protected, and which of them the player may not see. The server's answer
 * outranks the lists, and a question that is open outranks both. A seat outranks all but the server's refusal.
 */
export class AccessKnowledge {
  private readonly tournaments = new Map<string, KnownTournament>();
  /** Tables that the player may not see, with their game ids. Not every message of a table names its tournament. */
  private readonly hiddenTables = new Map<string, string>();
  /** What the ports have yet to hear, while a list is taken in. */
  private newlyDenied = new Map<string, boolean>();
  private hasChanged = false;
  private isTakingIn = false;

  constructor(private readonly ports: AccessKnowledgePorts) {}

  /** As far as anybody has said; undefined where nobody has, or where a list calls open what was denied. */
  getKnownAccess(gameId: string): boolean | undefined {
    const { denial, isPending, observation, status } = this.get(gameId);
    if (isPending) return false;
    const isOpen = status ? tournamentStatusAllowsAccess(status) : observationAllowsAccess(observation);
    return isOpen && denial ? undefined : isOpen;
  }

  /** As the server has said; undefined while it hasn't. */
  getAuthoritativeAccess(gameId: string): boolean | undefined {
    const { isAnswered, isPending, status } = this.get(gameId);
    if (isPending) return false;
    return isAnswered && status ? tournamentStatusAllowsAccess(status) : undefined;
  }

  /** Whether the client may hold the tournament's data. Undefined: as the data itself says. */
  getAccessForStorage(gameId: string): boolean | undefined {
    if (this.isDenied(gameId) || this.getKnownAccess(gameId) === false) return false;
    return this.getAuthoritativeAccess(gameId);
  }

  getKnownProtection(gameId: string): boolean | undefined {
    const { isPending, observation, status } = this.get(gameId);
    return isPending ? undefined : (status ?? observation).isPasswordProtected;
  }

  getObservation(gameId: string): TournamentAccessObservation {
    return this.get(gameId).observation;
  }

  isPending(gameId: string): boolean {
    return this.get(gameId).isPending === true;
  }

  isJustOpened(gameId: string): boolean {
    const { isPending, openedAt = -Infinity } = this.get(gameId);
    return !isPending && this.ports.now() - openedAt < LISTS_LAG_MS;
  }

  isDenied(gameId: string): boolean {
    return this.get(gameId).denial !== undefined;
  }

  /** The server seats nobody whom it refuses, so a seat counts for more than a list or an open question. */
  leavesSeats(gameId: string): boolean {
    return this.get(gameId).denial !== 'confirmed';
  }

  /** While it is only a question, nobody loses a table at which he looks. */
  leavesTables(gameId: string): boolean {
    const { denial = 'unchecked' } = this.get(gameId);
    return denial === 'unchecked';
  }

  /** A list is believed until it contradicts what is known. Then the server has to be asked. */
  contradicts(listing: TournamentAccessStatusRecord): boolean {
    const { denial, status } = this.get(listing.gameId);
    const isOpen = denial ? false : status && tournamentStatusAllowsAccess(status);
    return isOpen !== undefined && isOpen !== tournamentStatusAllowsAccess(listing);
  }

  observe(gameId: string, hints: TournamentAccessHints): TournamentAccessObservation {
    const observation = { ...this.getObservation(gameId), ...hints };
    this.change(gameId, { observation });
    return observation;
  }

  /** What a list says never replaces what the server has answered. */
  rememberListing(status: TournamentAccessStatusRecord): void {
    if (!this.get(status.gameId).isAnswered) this.remember(status, 'listed');
  }

  rememberAnswer(status: TournamentAccessStatusRecord): void {
    const openedAt = tournamentStatusAllowsAccess(status) ? this.ports.now() : undefined;
    this.change(status.gameId, { isAnswered: true, openedAt });
    this.remember(status, 'confirmed');
  }

  markPending(gameId: string): void {
    const wasPending = this.isPending(gameId);
    this.change(gameId, { isPending: true });
    this.deny(gameId, 'unchecked');
    if (!wasPending) this.noteChange();
  }

  /** A list may deny a thousand tournaments. Then all that the client holds is searched once, and not for each. */
  takeInList(takeIn: () => void): void {
    this.isTakingIn = true;
    try {
      takeIn();
    } finally {
      this.isTakingIn = false;
      this.passOn();
    }
  }

  /** The player may not see the tournament, and what the client holds of it goes. */
  deny(gameId: string, denial: TournamentDenial): void {
    this.noteDenial(gameId, denial);
    this.newlyDenied.set(gameId, denial !== 'unchecked');
    this.passOn();
  }

  /** The same for data that has only just come and is kept nowhere yet. */
  noteDenial(gameId: string, denial: TournamentDenial): void {
    if (isSurerDenial(denial, this.get(gameId).denial)) this.change(gameId, { denial });
  }

  /** The server has called the tournament open, or has done what only players with access may ask of it. */
  liftDenial(gameId: string): void {
    this.change(gameId, { denial: undefined });
    for (const [roomId, tableGameId] of this.hiddenTables) if (tableGameId === gameId) this.hiddenTables.delete(roomId);
    this.ports.onDenialLifted(gameId);
  }

  noteHiddenTables(gameId: string, roomIds: readonly string[]): void {
    for (const roomId of roomIds) this.hiddenTables.set(roomId, gameId);
  }

  findGameOfHiddenTable(roomId: string): string | undefined {
    return this.hiddenTables.get(roomId);
  }

  /** The link is gone. What was denied stays so until the server says otherwise; all else is asked anew. */
  forgetAnswers(): void {
    for (const [gameId, { denial }] of this.tournaments) {
      if (denial) this.tournaments.set(gameId, { observation: { gameId }, denial });
      else this.tournaments.delete(gameId);
    }
    this.noteChange();
  }

  /** What one player may not see is nothing to the next. */
  clear(): void {
    this.tournaments.clear();
    this.hiddenTables.clear();
  }

  private remember(status: TournamentAccessStatusRecord, denial: TournamentDenial): void {
    const { gameId, hasAccess, isPasswordProtected, isRegistered } = status;
    const { denial: formerDenial, isAnswered, isPending, status: known } = this.get(gameId);
    const isLocked = !tournamentStatusAllowsAccess(status);
    this.change(gameId, { status, isPending: false });
    this.observe(gameId, {
      isPasswordProtected,
      hasPasswordAccess: hasAccess,
      accessRequired: isLocked,
      accessCode: isLocked ? 'PASSWORD_REQUIRED' : undefined,
    });
    const isNews = isPending || !known || isSurerDenial(denial, formerDenial);
    if (isLocked && isNews) this.deny(gameId, denial);
    else if (!isLocked && isAnswered) this.liftDenial(gameId);

    const isSame =
      known?.isPasswordProtected === isPasswordProtected &&
      known.hasAccess === hasAccess &&
      known.isRegistered === isRegistered;
    if (isPending || !isSame) this.noteChange();
  }

  private noteChange(): void {
    this.hasChanged = true;
    this.passOn();
  }

  private passOn(): void {
    if (this.isTakingIn) return;
    const { hasChanged, newlyDenied } = this;
    this.newlyDenied = new Map();
    this.hasChanged = false;
    if (newlyDenied.size > 0) this.ports.onDenied(newlyDenied);
    if (hasChanged) this.ports.onChange();
  }

  private get(gameId: string): KnownTournament {
    return this.tournaments.get(gameId) ?? { observation: { gameId } };
  }

  private change(gameId: string, change: Partial<KnownTournament>): void {
    this.tournaments.set(gameId, { ...this.get(gameId), ...change });
  }
}

function observationAllowsAccess(observation: TournamentAccessObservation): boolean | undefined {
  const { hasPasswordAccess, isPasswordProtected } = observation;
  if (hasPasswordAccess === true || isPasswordProtected === false) return true;
  return isPasswordProtected === true && hasPasswordAccess === false ? false : undefined;
}

function isSurerDenial(denial: TournamentDenial, former: TournamentDenial | undefined): boolean {
  return !former || denials.indexOf(denial) > denials.indexOf(former);
}
