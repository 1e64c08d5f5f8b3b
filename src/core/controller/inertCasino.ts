import type { CasinoOperations } from './operations';

/** A client without casino games. */
export function createInertCasino(): CasinoOperations {
  return {
    openCasinoGameSession: () => {},
    closeCasinoGameSession: () => {},
  };
}
