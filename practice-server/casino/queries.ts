/*
 * Answers the casino's three GraphQL queries and its one mutation. The queries pass the asker's
 * origin to the catalogue, and the list of games its page and filter as well. Launching finds the
 * game by its slug, has the room's casino desk open it for the player, and builds the address from
 * the id that comes back.
 */
import { GraphQLError } from 'graphql';
import type { AskerIn } from '../ground/AskerIn';
import { listCategories, listGames, listProviders, type CasinoGamesFilter } from './catalogue';
import type { CasinoRoom } from './CasinoRoom';
import { findCasinoGame } from './games';
import { GAME_PATH } from './paths';

type Asker = AskerIn<CasinoRoom>;

interface GamesArguments {
  page: number;
  pageSize: number;
  filter?: CasinoGamesFilter | null;
}

interface LaunchArguments {
  input: { slug: string; demo: boolean };
}

/** What is asked about the casino over GraphQL. */
export const casinoResolvers = {
  casinoProviders: (_arguments: unknown, { origin }: Asker) => listProviders(origin),
  casinoCategories: (_arguments: unknown, { origin }: Asker) => listCategories(origin),
  casinoGames: ({ page, pageSize, filter }: GamesArguments, { origin }: Asker) =>
    listGames(page, pageSize, filter ?? {}, origin),
  launchCasinoGame: ({ input }: LaunchArguments, { origin, room, userId }: Asker) => {
    const game = findCasinoGame(input.slug);
    if (!game) throw new GraphQLError('This game isn’t here any more.');
    // The id goes out twice, in the address and as sessionToken, so both name the same opening.
    const id = room.casinoDesk.open(game, userId, input.demo);
    const { slug, title } = game;
    return { url: `${origin}${GAME_PATH}?visit=${id}`, sessionToken: id, game: { id: slug, slug, title } };
  },
};
