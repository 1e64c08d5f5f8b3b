// Draws the casino's games and the links that lead to them: node scripts/run.mjs artwork/casino.ts
import { casinoGames } from '../practice-server/casino/games';
import { drawGamePictures } from './casino/gamePictures';
import { categoryEmblems, gameLooks, makerLooks } from './casino/looks';
import { drawPageColors } from './casino/pageColors';
import { drawCategorySign, drawMakerSign, drawTile } from './casino/signs';
import { drawPlayingCard } from './casino/tableEmblems';
import { suits } from './lib/suits';
import { reportPictures, writePicture, type Picture } from './lib/svg';

const FOLDER = '../casino';
/**
 * File names and the games they picture. Each slug must be a key of `gameLooks`, as the `!` below
 * only quiets the compiler.
 */
const quickLinks = { blackjack: 'blackjack-18', baccarat: 'baccarat-31', roulette: 'roulette-21' };
/**
 * Joined with a suit, these give both the file's name and the argument of `drawPlayingCard`.
 * Called without an argument, it draws what goes into `back.svg`.
 */
const ranks = ['A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'];

/**
 * The first of each pair becomes the file's name: 'wide' among a game's pictures ends up as
 * `wide.svg` in that game's folder.
 */
const writeAll = (folder: string, drawings: readonly (readonly [name: string, drawing: string])[]): Picture[] =>
  drawings.map(([name, drawing]) => writePicture(`${folder}/${name}.svg`, drawing));

reportPictures([
  ...casinoGames.flatMap((game) => {
    // Either table may lack an entry. The error then stops the run while the list is still being
    // built, so `reportPictures` is not reached.
    const [look, maker] = [gameLooks[game.slug], makerLooks[game.makerId]];
    if (!look || !maker) throw new Error(`${game.title} has no look`);
    return writeAll(`${FOLDER}/games/${game.slug}`, Object.entries(drawGamePictures(game, look, maker)));
  }),
  writePicture(`${FOLDER}/games/colors.css`, Object.entries(gameLooks).map(drawPageColors).join('')),
  ...writeAll(
    `${FOLDER}/makers`,
    Object.entries(makerLooks).map(([id, look]) => [id, drawMakerSign(look)]),
  ),
  ...writeAll(
    `${FOLDER}/categories`,
    Object.entries(categoryEmblems).map(([id, emblem]) => [id, drawCategorySign(emblem)]),
  ),
  ...writeAll(
    `${FOLDER}/cards`,
    suits.flatMap((suit) => ranks.map((rank) => [rank + suit, drawPlayingCard(rank + suit)] as const)),
  ),
  writePicture(`${FOLDER}/cards/back.svg`, drawPlayingCard()),
  ...writeAll(
    'casino',
    Object.entries(quickLinks).map(([name, slug]) => [name, drawTile(gameLooks[slug]!)]),
  ),
]);
