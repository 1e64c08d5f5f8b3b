import type { SignIns } from '../accounts/SignIns';
import type { Brake } from '../ground/Brake';
import type { CasinoDesk } from './CasinoDesk';

/** What the casino's pages and answers need of the room. */
export interface CasinoRoom {
  readonly casinoDesk: CasinoDesk;
  readonly requests: Brake;
  readonly signIns: SignIns;
}
