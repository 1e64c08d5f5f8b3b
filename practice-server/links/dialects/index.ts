/*
 * Turns a dialect's name into the object that rewrites the messages of a server. One table pairs
 * the names with a line of help and a function that supplies the dialect. The type of permitted
 * names, the check at run time and the usage text are all derived from it, so a new entry reaches
 * all three. That function either makes a new object, as for `lateJoins`, or hands out the one
 * that its module exports, as for `nulls`.
 */
import type { Dialect } from './Dialect';
import { fewWords, shortWelcome } from './fewWords';
import { idsInState } from './idsInState';
import { lateAnswers } from './lateAnswers';
import { lateRecords, pendingJoins } from './lateBooks';
import { lateJoins } from './lateJoins';
import {
  missingRequests,
  namelessSeats,
  namelessTopUps,
  reloadMarks,
  smallCurrencies,
  unknownRequests,
} from './moneyInOtherWords';
import { neighbours } from './neighbours';
import { noEmpties } from './noEmpties';
import { nulls } from './nulls';
import { numberedIds } from './numberedIds';
import { nameByGame, nameByTournament } from './otherNames';
import { ownRefusals } from './ownRefusals';
import { requestIdAlone } from './requestIdAlone';
import { requestIds } from './requestIds';
import { turnWithTable } from './turnWithTable';
import { twice } from './twice';

interface DialectEntry {
  readonly meaning: string;
  /**
   * Runs once for each call of `readDialect`. An object that is handed out again and again, like
   * `fewWords`, must keep nothing between messages, or servers would share it. `noEmpties`
   * remembers hands, so its factory itself stands here.
   */
  readonly create: () => Dialect;
}

/** How the server can be asked to speak. Some remember what they have said, so each server gets its own. */
export const dialects = {
  requestIds: { meaning: 'all answers name the request', create: () => requestIds },
  requestIdAlone: { meaning: 'answers name only the request', create: () => requestIdAlone },
  nameByGame: { meaning: 'answers name tournaments as tables do', create: () => nameByGame },
  nameByTournament: { meaning: 'answers name tournaments by their second id', create: nameByTournament },
  numberedIds: { meaning: 'tables and tournaments have numbers, half of them as texts', create: () => numberedIds },
  idsInState: { meaning: "a table's ids stand in its state alone", create: () => idsInState },
  fewWords: { meaning: 'of tables and tournaments, whatever may be left out is left out', create: () => fewWords },
  shortWelcome: { meaning: 'who signs in hears only who he is', create: () => shortWelcome },
  nulls: { meaning: "what isn't said is null", create: () => nulls },
  noEmpties: { meaning: 'of what a new hand has none of, nothing is said', create: noEmpties },
  twice: { meaning: 'everything comes twice', create: () => twice },
  lateJoins: { meaning: 'the answer to a join comes once more, when the table has moved on', create: lateJoins },
  lateAnswers: { meaning: 'answers name no request; some come late, twice or over the next link', create: lateAnswers },
  ownRefusals: { meaning: 'refusals have words that no client knows', create: ownRefusals },
  neighbours: { meaning: 'messages change places where the order is open', create: () => neighbours },
  turnWithTable: { meaning: "a player's turn comes with the table at which he arrives", create: () => turnWithTable },
  smallCurrencies: { meaning: 'dollars are "usd" here and "Usd" there', create: smallCurrencies },
  namelessSeats: { meaning: 'records leave out the table and the request', create: () => namelessSeats },
  namelessTopUps: { meaning: "top-ups go by the server's own name for them", create: () => namelessTopUps },
  reloadMarks: { meaning: 'a seat is marked while chips are on their way to it', create: () => reloadMarks },
  unknownRequests: { meaning: 'of a lost request the server promises nothing', create: () => unknownRequests },
  lateRecords: { meaning: 'money is taken, and written down, minutes later', create: lateRecords },
  pendingJoins: { meaning: 'who waits for a seat in a pool is "pending"', create: () => pendingJoins },
  missingRequests: { meaning: 'lost requests are only missing from the lists', create: () => missingRequests },
} satisfies { [name: string]: DialectEntry };

/**
 * The exact names survive because the table is checked with `satisfies`. Annotated with the index
 * signature instead, it would let any string through here.
 */
export type DialectName = keyof typeof dialects;

export function readDialect(name: string): Dialect {
  // Only the table's own keys count, so an inherited name like "toString" is refused as well, and
  // the cast below holds.
  if (!Object.hasOwn(dialects, name)) throw new Error(`--dialect can't be "${name}".`);
  return dialects[name as DialectName].create();
}

/**
 * Names are padded to 17 characters. The longest, `nameByTournament`, has 16, which leaves one
 * blank; `padEnd` doesn't shorten, so a name of 17 or more would run into its meaning.
 */
export const dialectUsage = Object.entries(dialects)
  .map(([name, { meaning }]) => `${' '.repeat(22)}${name.padEnd(17)}${meaning}`)
  .join('\n');
