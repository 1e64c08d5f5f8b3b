import type { TournamentStatus } from '../../src/protocol/tournament';
import type { StructureEvent, StructureHistory, StructureNews } from '../../src/protocol/tournamentRankings';
import { toIsoTime, type Clock } from '../ground/clock';
import type { Table } from '../tables/Table';
import type { Entrant } from './Entrant';
import { getPrize, planPrizes, type Prize } from './prizes';
import { findStage, type Stage } from './stages';
import type { BlindLevel, TournamentTerms } from './terms';

/** From the announcement to the last hand. */
export type TournamentPhase = 'announced' | 'running' | 'completed' | 'cancelled';

export interface TournamentTable {
  /** From 1; a table that was broken leaves its number unused. */
  readonly number: number;
  readonly name: string;
  readonly table: Table;
}

/** A place in the ranking. While players are still in, the chips decide. */
export interface Standing {
  readonly entrant: Entrant;
  readonly position: number;
  /** Null as long as the place isn't certain. */
  readonly prize: Prize | null;
}

/** How a tournament stands: read it here, change it through the desk. Money is in cents, chips are whole. */
export class Tournament {
  phase: TournamentPhase = 'announced';
  /** In the order of their registration. */
  entrants: Entrant[] = [];
  tables: TournamentTable[] = [];
  /** At the start. */
  startingPlayers = 0;
  startingTables = 0;
  /** All that there ever were: the number of the newest one. */
  tablesOpened = 0;
  /** Empty before the start. */
  stages: readonly Stage[] = [];
  handsPlayed = 0;
  startedAt: number | null = null;
  endedAt: number | null = null;
  updatedAt: number;

  private events: readonly StructureEvent[] = [];

  constructor(
    readonly terms: TournamentTerms,
    readonly clock: Clock,
  ) {
    this.updatedAt = clock.now();
  }

  get status(): TournamentStatus {
    if (this.phase === 'completed' || this.phase === 'cancelled') return this.phase;
    if (this.phase === 'announced') {
      if (this.clock.now() < this.terms.registrationOpensAt) return 'registering';
      return this.clock.now() < this.terms.startsAt ? 'registration' : 'starting';
    }
    if (this.currentBreak) return 'paused';
    return this.isLateRegistrationActive ? 'late_registration' : 'running';
  }

  // Entries

  get isFull(): boolean {
    return this.entrants.length >= this.terms.maxPlayers;
  }

  get isLateRegistrationActive(): boolean {
    return this.phase === 'running' && this.clock.now() < this.lateRegistrationEndsAt && !this.isFull;
  }

  /** Whether somebody could get in now. */
  get isRegistrationOpen(): boolean {
    const now = this.clock.now();
    const { registrationOpensAt, startsAt } = this.terms;
    const isOpenEarly = this.phase === 'announced' && now >= registrationOpensAt && now < startsAt && !this.isFull;
    return isOpenEarly || this.isLateRegistrationActive;
  }

  get lateRegistrationEndsAt(): number {
    return (this.startedAt ?? this.terms.startsAt) + this.terms.lateRegistrationMs;
  }

  findEntrant(userId: string): Entrant | undefined {
    return this.entrants.find(({ person }) => person.userId === userId);
  }

  /** Who is still in, also somebody who thinks about a rebuy. */
  get playersLeft(): Entrant[] {
    return this.entrants.filter((entrant) => !entrant.elimination);
  }

  // Blinds and breaks

  get stage(): Stage | null {
    return this.stages.length > 0 ? findStage(this.stages, this.endedAt ?? this.clock.now()) : null;
  }

  get currentBreak(): Stage | null {
    const { phase, stage } = this;
    return phase === 'running' && stage?.kind !== 'level' ? stage : null;
  }

  /** From 1; 0 before the start. */
  get levelNumber(): number {
    return this.stage?.level ?? 0;
  }

  get blinds(): BlindLevel {
    return this.terms.levels[Math.max(0, this.levelNumber - 1)]!;
  }

  get isRebuyOpen(): boolean {
    const { rebuy } = this.terms;
    return this.phase === 'running' && rebuy !== null && this.levelNumber <= rebuy.lastLevel;
  }

  /** The last of several tables, once nobody can come in any more. */
  get isFinalTable(): boolean {
    const isSettled = !this.isLateRegistrationActive && !this.isRebuyOpen;
    return this.tables.length === 1 && this.tablesOpened > 1 && isSettled;
  }

  // Money

  get collectedFromEntries(): number {
    return this.entrants.length * this.terms.buyIn;
  }

  get rebuyCount(): number {
    return this.entrants.reduce((sum, entrant) => sum + entrant.rebuys, 0);
  }

  get addOnCount(): number {
    return this.entrants.reduce((sum, entrant) => sum + entrant.addOns, 0);
  }

  get collected(): number {
    const { addOn, rebuy } = this.terms;
    const fromRebuys = this.rebuyCount * (rebuy?.price ?? 0);
    return this.collectedFromEntries + fromRebuys + this.addOnCount * (addOn?.price ?? 0);
  }

  /** The money that is paid out: in a satellite what the tickets leave of it. */
  get prizePool(): number {
    const { guarantee, ticketPrizes } = this.terms;
    const inTickets = ticketPrizes ? ticketPrizes.places * ticketPrizes.ticket.value : 0;
    return Math.max(0, Math.max(this.collected, guarantee) - inTickets);
  }

  /** Part of what a satellite guarantees are its tickets. */
  get guaranteedMoney(): number {
    return Math.min(this.terms.guarantee, this.prizePool);
  }

  /** By place, the first one first, with the entries that there are now. */
  get prizes(): Prize[] {
    return planPrizes(this.terms, this.entrants.length, this.prizePool);
  }

  // Chips and places

  get initialChips(): number {
    return this.entrants.length * this.terms.startingChips;
  }

  get chipsInPlay(): number {
    const { addOn, rebuy } = this.terms;
    const bought = this.rebuyCount * (rebuy?.chips ?? 0) + this.addOnCount * (addOn?.chips ?? 0);
    return this.startedAt === null ? 0 : this.initialChips + bought;
  }

  /** The first place first. */
  get standings(): Standing[] {
    const { prizes } = this;
    const canGrow = this.isLateRegistrationActive || this.isRebuyOpen;
    const left = this.playersLeft.sort((one, other) => other.chips - one.chips);
    const out = this.entrants.filter((entrant) => entrant.elimination);
    out.sort((one, other) => other.elimination!.order - one.elimination!.order);
    return [...left, ...out].map((entrant, index) => {
      const isCertain = this.phase === 'completed' || (entrant.elimination !== null && !canGrow);
      return { entrant, position: index + 1, prize: isCertain ? getPrize(prizes, index + 1) : null };
    });
  }

  /** Null before the start. Whoever comes late pushes those who are out by then one place down. */
  get history(): StructureHistory | null {
    const { startingPlayers, startingTables } = this;
    if (this.events.length === 0) return null;
    const out = this.standings.filter(({ entrant }) => entrant.elimination);
    const positions = new Map(out.map(({ entrant, position }) => [entrant.person.userId, position]));
    const events = this.events.map((event) =>
      event.type === 'player_elimination'
        ? { ...event, position: positions.get(event.playerId) ?? event.position }
        : event,
    );
    return { version: 1, totalPlayers: startingPlayers, totalTables: startingTables, events };
  }

  record(news: StructureNews): void {
    const head = {
      seq: this.events.length + 1,
      timestamp: toIsoTime(this.clock.now()),
      playersRemaining: this.playersLeft.length,
      tablesActive: this.tables.length,
    };
    this.events = [...this.events, { ...head, ...news }];
  }
}
