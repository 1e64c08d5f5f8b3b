/*
 * Writes the HTML page of one visit to a game. The body holds no more than the visit's data as
 * JSON and the script that reads it by the id "game" and builds the rest. Styles and pictures are
 * linked by paths made from the game's slug.
 */
import { escapeHtml } from '../../ground/page';
import { casinoGames, type CasinoGame } from '../games';
import type { GameVisit } from '../GameVisit';
import { FILES_PATH, PICTURES_PATH, ROUND_PATH, SEEN_PATH } from '../paths';
import { getPayTable, SYMBOLS } from '../rules/slots';
import { stakes } from '../stakes';
import type { GameData } from './gameData';

const letters = ['A', 'K', 'Q', 'J'];

export function renderGamePage(visit: GameVisit, visitId: string): string {
  const { game, isForFun, openHand, purse } = visit;
  const pictures = getPicturesPath(game);
  const data: GameData = {
    visit: visitId,
    title: game.title,
    kind: game.kind,
    isForFun,
    balance: purse.balance,
    stakes,
    roundPath: ROUND_PATH,
    seenPath: SEEN_PATH,
    titlePicture: `${pictures}title.svg`,
    cardsPath: `${PICTURES_PATH}cards/`,
    symbols: game.kind === 'slots' ? listSymbols(game) : [],
    pays: getPayTable(game.volatility),
    openHand,
  };
  // Every < in the JSON becomes an escape that JSON.parse turns back, so a title with a closing
  // script tag in it can't end the element early.
  return `<!doctype html>
<html lang="en" class="${game.slug}">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <title>${escapeHtml(game.title)}</title>
    <link rel="icon" href="${pictures}emblem.svg">
    <link rel="stylesheet" href="${FILES_PATH}game.css">
    <link rel="stylesheet" href="${PICTURES_PATH}games/colors.css">
    <style>:root { --scene: url("${pictures}scene.svg"); }</style>
  </head>
  <body>
    <script type="application/json" id="game">${JSON.stringify(data).replaceAll('<', '\\u003c')}</script>
    <script type="module" src="${FILES_PATH}game.js"></script>
  </body>
</html>
`;
}

/** The game's own emblem is the rarest, then come others of the same maker, then letters. */
function listSymbols(game: CasinoGame): string[] {
  const siblings = casinoGames.filter(({ kind, makerId }) => kind === 'slots' && makerId === game.makerId);
  const place = siblings.indexOf(game);
  // Starts at the game itself and wraps around: for the second of three siblings the places run 1,
  // 2, 0, 1, so emblems repeat when a maker has few machines. With the letters the list has
  // SYMBOLS entries.
  const emblems = Array.from(
    { length: SYMBOLS - letters.length },
    (_, index) => siblings[(place + index) % siblings.length]!,
  );
  return [
    ...emblems.map((each) => `${getPicturesPath(each)}emblem.svg`),
    ...letters.map((letter) => `${getPicturesPath(game)}${letter}.svg`),
  ];
}

const getPicturesPath = ({ slug }: CasinoGame): string => `${PICTURES_PATH}games/${slug}/`;
