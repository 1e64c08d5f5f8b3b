import type { CasinoOperations } from './operations';

/** A client without casino games. */
export function createInertCasino(): CasinoOperations {
  return {
    reserveCasinoGameWindow: () => ({ keepFor: () => {}, release: () => {} }),
    openCasinoGameSession: () => {},
    closeCasinoGameSession: () => {},
  };
}
