import { formatDollars, formatDollarsAsGiven } from '../figures/money';
import { formatAmount } from '../figures/numbers';
import { setApart } from '../i18n/setApart';
import type { LobbyRoom } from '../protocol/lobby';

/** What a list says of a table's money. */
export interface StakesText {
  text: string;
  /** The currency whose coin icon, or code, follows the text. */
  coin?: string;
}

type Stakes = Pick<
  LobbyRoom,
  'type' | 'currency' | 'currencyType' | 'ante' | 'smallBlind' | 'bigBlind' | 'minBuyIn' | 'maxBuyIn'
>;

// All-in or fold, also for coins

export function describeAnte(room: Stakes, anteLabel: string): StakesText {
  const ante = room.ante ?? 0;
  if (room.currencyType === 'fiat') return { text: `${anteLabel}: ${formatDollarsAsGiven(ante)}` };
  return { text: `${anteLabel}: ${formatAmount(ante)}`, coin: room.currency };
}

export function describeFixedBuyIn(room: Stakes): StakesText {
  if (room.currencyType === 'fiat') return { text: formatDollars(room.maxBuyIn) };
  return { text: formatAmount(room.maxBuyIn), coin: room.currency };
}

// Hold'em

export function describeBlinds(room: Stakes): StakesText {
  return describePair(room, [room.smallBlind, room.bigBlind], formatDollarsAsGiven);
}

export function describeBuyInRange(room: Stakes): StakesText {
  return describePair(room, [room.minBuyIn, room.maxBuyIn], formatDollars);
}

/** Hold'em is played for dollars, unless a table says that it plays for a coin. */
function describePair(
  { currency, currencyType }: Stakes,
  pair: readonly [number, number],
  inDollars: (amount: number) => string,
): StakesText {
  if (currencyType !== 'crypto') return { text: setApart(pair.map(inDollars).join(' / ')) };
  return { text: setApart(pair.map(formatAmount).join(' / ')), coin: currency };
}

// Tournament tables

export function describeTournamentStakes(room: Stakes, anteLabel: string): StakesText {
  const format = formatterOf(room);
  const text = room.ante
    ? `${anteLabel}: ${format(room.ante)}`
    : setApart(`${format(room.smallBlind)} / ${format(room.bigBlind)}`);
  return withCoin(room, text);
}

/** Null for games whose buy-in says nothing: "N/A". */
export function describeTournamentBuyIn(room: Stakes): StakesText | null {
  const format = formatterOf(room);
  if (room.type === 'aof') return withCoin(room, format(room.maxBuyIn));
  if (room.type !== 'texas') return null;
  return withCoin(room, setApart(`${format(room.minBuyIn)} / ${format(room.maxBuyIn)}`));
}

// The panel beside a list

export function describePanelStakes(room: Stakes): string {
  const format = room.currencyType === 'crypto' ? formatAmount : formatDollars;
  if (room.ante && room.ante > 0) return format(room.ante);
  return setApart(`${format(room.smallBlind)}/${format(room.bigBlind)}`);
}

function formatterOf({ currencyType }: Stakes): (amount: number) => string {
  return currencyType === 'fiat' ? formatDollars : formatAmount;
}

function withCoin({ currency, currencyType }: Stakes, text: string): StakesText {
  return currencyType === 'fiat' ? { text } : { text, coin: currency };
}
