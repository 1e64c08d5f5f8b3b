/*
 * Takes the results out of tournaments whose access is denied to the player, and finds a
 * tournament among the loaded pages. A whole page is redacted without any known access, so there
 * the item alone decides; a single item can be judged again with what has been learned since.
 */
import { isTournamentAccessDenied } from '../../../tournaments/access/knowledge/accessDenial';
import { getLockedTournamentFlags, withKnownAccess } from '../../../tournaments/access/redaction/accessFlags';
import type { TournamentHistoryItem, TournamentHistoryPage } from './historyRecords';

/** A tournament as the player may see it. `knownAccess`: undefined while nobody knows. */
export function redactTournamentHistoryItem(item: TournamentHistoryItem, knownAccess?: boolean): TournamentHistoryItem {
  if (!isTournamentAccessDenied(item, knownAccess)) return withKnownAccess(item, knownAccess);
  // The five names are bound only to keep them out of `shown`. Their keys are then absent, not
  // null, which is why the type has them as optional.
  const {
    prizePool: _prizePool,
    totalHandCount: _totalHandCount,
    totalPlayers: _totalPlayers,
    tournamentTemplateId: _tournamentTemplateId,
    user: _user,
    ...shown
  } = item;
  // The flags come last so that they replace the item's own. An unknown (null) protection counts
  // as false.
  return { ...shown, ...getLockedTournamentFlags(item.isPasswordProtected === true) };
}

/** The result of a locked tournament never enters the page's cache. */
export function redactTournamentHistoryPage(page: TournamentHistoryPage): TournamentHistoryPage {
  // The arrow keeps map's index from landing in `knownAccess`.
  return { ...page, items: page.items.map((item) => redactTournamentHistoryItem(item)) };
}

/**
 * The first match in page order wins. Redacted items are found too, since they keep their id.
 */
export function findTournamentHistoryItem(
  pages: readonly TournamentHistoryPage[],
  tournamentGameId: string,
): TournamentHistoryItem | null {
  for (const { items } of pages) {
    const found = items.find((item) => item.tournamentGameId === tournamentGameId);
    if (found) return found;
  }
  return null;
}
