import type { BotPerson, Person } from '../tables/people';

/** Somebody in a tournament, from the registration to the last place. */
export interface Entrant {
  readonly person: Person;
  /** Null for people. */
  readonly bot: BotPerson | null;
  readonly registeredAt: number;
  readonly hasPaidWithTicket: boolean;
  /** As they were after the last hand. */
  chips: number;
  /** As they were before it. */
  chipsBefore: number;
  /** Null before the start and after the elimination. */
  place: TablePlace | null;
  rebuys: number;
  addOns: number;
  elimination: Elimination | null;
}

export interface TablePlace {
  readonly roomId: string;
  readonly tableNumber: number;
  readonly seat: number;
}

export interface Elimination {
  /** From 1: who was the first to go. Late entries still move the places, but never this order. */
  readonly order: number;
  readonly at: number;
  readonly chipsBefore: number;
  readonly tableNumber: number;
}

export function createEntrant(
  person: Person,
  { bot = null, registeredAt, hasPaidWithTicket = false }: Partial<Entrant> & Pick<Entrant, 'registeredAt'>,
): Entrant {
  return {
    person,
    bot,
    registeredAt,
    hasPaidWithTicket,
    chips: 0,
    chipsBefore: 0,
    place: null,
    rebuys: 0,
    addOns: 0,
    elimination: null,
  };
}
