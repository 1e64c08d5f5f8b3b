import type { CasinoOperations, ReservedCasinoWindow } from './operations';

/** Stands for a window where a game needs none. */
export const noReservedWindow: ReservedCasinoWindow = {
  isTurnedDown: () => false,
  keepFor: () => {},
  release: () => {},
};

/** A client without casino games. */
export function createInertCasino(): CasinoOperations {
  return {
    reserveCasinoGameWindow: () => noReservedWindow,
    openCasinoGameSession: () => {},
    closeCasinoGameSession: () => {},
  };
}
