import { dollars, toDollars } from '../ground/money';
import { escapeHtml, renderPage } from '../ground/page';
import type { CasinoRace } from '../operator/CasinoRace';
import type { Tournament } from '../tournaments/Tournament';

const MOST_RACERS = 20;
const MOST_TOURNAMENTS = 24;
const MINUTE_MS = 60_000;

/** The day's standings of the casino's race. */
export function renderRacePage(race: CasinoRace): string {
  const rows = race
    .describe('', MOST_RACERS)
    .leaderboard.map(({ amount, prize, rank, username }) => [
      `${rank}. ${username}`,
      `${formatCount(Math.floor(amount))} points`,
      prize ? `$${formatCount(prize.totalNumber)}` : '',
    ]);
  const text = 'One point for each dollar that is wagered in the casino. It starts anew at midnight, UTC.';
  return renderPage('Daily race', text, renderTable(rows));
}

/** What comes next. */
export function renderSchedulePage(tournaments: readonly Tournament[], now: number): string {
  const rows = tournaments
    .filter(({ isRegistrationOpen, terms }) => isRegistrationOpen && terms.startsAt > now)
    .slice(0, MOST_TOURNAMENTS)
    .map(({ terms: { buyIn, entryFee, name, startsAt } }) => [
      name,
      buyIn === 0
        ? 'Freeroll'
        : toDollars(buyIn + entryFee).toLocaleString('en-US', { style: 'currency', currency: dollars.currency }),
      `in ${formatWait(startsAt - now)}`,
    ]);
  return renderPage('Tournaments', 'Register in the client, under Tournament.', renderTable(rows));
}

function renderTable(rows: readonly (readonly string[])[]): string {
  const cells = (row: readonly string[]): string => row.map((text) => `<td>${escapeHtml(text)}</td>`).join('');
  return `<table>${rows.map((row) => `<tr>${cells(row)}</tr>`).join('')}</table>`;
}

function formatCount(number: number): string {
  return number.toLocaleString('en-US');
}

function formatWait(waitMs: number): string {
  const minutes = Math.ceil(waitMs / MINUTE_MS);
  if (minutes < 60) return `${minutes} min`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `${hours} h ${minutes % 60} min` : `${Math.floor(hours / 24)} days`;
}
