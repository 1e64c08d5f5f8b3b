import type { ReplayEvent, ReplayPlayerAction, ReplayPotEquity } from '../document/HandReplayDocument';

/** What has happened in the hand so far, as far as a comment may speak of it. */
export interface NarrationRecord {
  readonly board: readonly string[];
  /** Who led each pot when the chances were last counted, by its id. */
  readonly equityLeaders: ReadonlyMap<string, readonly string[]>;
  /** On this street. */
  readonly previousPlayerAction?: ReplayPlayerAction;
  /** The last bet, raise or all-in on this street. */
  readonly lastAggressiveAction?: ReplayPlayerAction;
}

/** One event, and what lies before it. */
export interface NarrationMoment {
  readonly boardBefore: readonly string[];
  readonly boardAfter: readonly string[];
  readonly previousPlayerAction?: ReplayPlayerAction;
  readonly lastAggressiveAction?: ReplayPlayerAction;
  readonly previousEquityLeaders: ReadonlyMap<string, readonly string[]>;
}

export const emptyNarrationRecord: NarrationRecord = { board: [], equityLeaders: new Map() };

export function captureNarrationMoment(event: ReplayEvent, record: NarrationRecord): NarrationMoment {
  return {
    boardBefore: record.board,
    boardAfter: event.kind === 'streetDealt' ? [...record.board, ...event.cards] : record.board,
    previousPlayerAction: record.previousPlayerAction,
    lastAggressiveAction: record.lastAggressiveAction,
    previousEquityLeaders: record.equityLeaders,
  };
}

/** The record after an event. */
export function updateNarrationMoment(event: ReplayEvent, record: NarrationRecord): NarrationRecord {
  switch (event.kind) {
    case 'streetDealt':
      return { board: [...record.board, ...event.cards], equityLeaders: record.equityLeaders };
    case 'playerAction':
      return {
        ...record,
        previousPlayerAction: event,
        lastAggressiveAction: isAggressive(event) ? event : record.lastAggressiveAction,
      };
    case 'allInEquityUpdated': {
      const leaders = event.pots.map((pot) => [pot.potId, findEquityLeaders(pot)] as const);
      return { ...record, equityLeaders: new Map([...record.equityLeaders, ...leaders]) };
    }
    default:
      return record;
  }
}

export function isAggressive({ action }: ReplayPlayerAction): boolean {
  return action === 'bet' || action === 'raise' || action === 'allIn';
}

export function findEquityLeaders({ playerEquities }: ReplayPotEquity): string[] {
  const highest = Math.max(...playerEquities.map((player) => player.equityPercentage));
  return playerEquities.filter((player) => player.equityPercentage === highest).map((player) => player.playerId);
}
