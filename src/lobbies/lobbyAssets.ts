/** Pictures that lobby, tournament and home screens share. */

export const playersIconUrl = 'images/lobby/players.svg';
export const mobilePlayersIconUrl = 'images/lobby/mobile/players.svg';
export const chipIconUrl = 'images/lobby/mobile/chip.svg';
export const defaultTournamentLogoUrl = 'images/tournament/default.png';
export const freerollIconUrl = 'images/lobby/freeroll.svg';
export const satelliteIconUrl = 'images/lobby/satellite.svg';

const coins = ['bnb', 'busd', 'dai', 'doge', 'dot', 'shib', 'sol', 'solama', 'usdc', 'usdt', 'vlx', 'xmr'];

/** By currency code in lower case. */
export const cryptoCoinIcons: ReadonlyMap<string, string> = new Map(coins.map((coin) => [coin, `crypto/${coin}.svg`]));

/** Undefined where a currency has no icon: then its code is shown. */
export function getCryptoIcon(currency: string): string | undefined {
  return cryptoCoinIcons.get(currency.toLowerCase());
}
