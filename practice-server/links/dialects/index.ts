import type { Dialect } from './Dialect';
import { fewWords } from './fewWords';
import { reloadMarks, smallCurrencies, unknownRequests } from './moneyInOtherWords';
import { neighbours } from './neighbours';
import { nulls } from './nulls';
import { numberedIds } from './numberedIds';
import { nameByGame, nameByTournament } from './otherNames';
import { requestIdAlone } from './requestIdAlone';
import { turnWithTable } from './turnWithTable';
import { twice } from './twice';

interface DialectEntry {
  readonly meaning: string;
  readonly create: () => Dialect;
}

/** How the server can be asked to speak. Some remember what they have said, so each server gets its own. */
export const dialects = {
  requestIdAlone: { meaning: 'answers name only the request', create: () => requestIdAlone },
  nameByGame: { meaning: 'tournaments go by their game id, in a field of its own', create: nameByGame },
  nameByTournament: { meaning: 'tournaments go by their second id', create: nameByTournament },
  numberedIds: { meaning: 'tables and tournaments have numbers', create: () => numberedIds },
  fewWords: { meaning: 'whatever may be left out is left out', create: () => fewWords },
  nulls: { meaning: "what isn't said is null", create: () => nulls },
  twice: { meaning: 'everything comes twice', create: () => twice },
  neighbours: { meaning: 'messages change places where the order is open', create: () => neighbours },
  turnWithTable: { meaning: "a player's turn comes with the table to which he is led", create: () => turnWithTable },
  smallCurrencies: { meaning: 'records write "usd", tables "USD"', create: () => smallCurrencies },
  reloadMarks: { meaning: 'a seat is marked while chips are on their way to it', create: () => reloadMarks },
  unknownRequests: { meaning: 'of a lost request the server promises nothing', create: () => unknownRequests },
} satisfies { [name: string]: DialectEntry };

export type DialectName = keyof typeof dialects;
