// Draws the links that lead from a table into the casino: node scripts/run.mjs artwork/casino.ts
import { drawTile } from '../practice-server/casino/pictures/drawGamePicture';
import { findCasinoGame } from '../practice-server/casino/games';
import { reportPictures, writePicture } from './lib/svg';

const games = { blackjack: 'blackjack-18', baccarat: 'baccarat-31', roulette: 'roulette-21' };

reportPictures(
  Object.entries(games).map(([name, slug]) => writePicture(`casino/${name}.svg`, drawTile(findCasinoGame(slug)!))),
);
