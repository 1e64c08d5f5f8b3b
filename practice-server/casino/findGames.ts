/*
 * Searches the catalogue by title and turns the first 60 matches at most into offers, each with
 * its maker's title beside it.
 */
import type { OfferedGame } from '../operator/CommunityChat';
import { listGames } from './catalogue';
import { findMaker } from './makers';

const MOST_OFFERED = 60;

/** Games that players can show to each other. */
export function findGames(searchTitle: string): OfferedGame[] {
  return listGames(1, MOST_OFFERED, { searchTitle }, '').items.map(({ slug, title, providerId }) => ({
    id: slug,
    name: title,
    meta: findMaker(providerId).title,
  }));
}
