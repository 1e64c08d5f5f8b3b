/*
 * Finds the drawing that belongs to a file name. The name is split into an optional folder and a
 * file; the folder chooses the kind of picture, and the file is looked up among games, makers,
 * categories or cards. A name that leads to nothing gives null instead of an error, at whatever
 * step the search ends.
 */
import { atLightness, lightnessOf } from '../../../artwork/lib/color';
import { lean } from '../../../artwork/lib/svg';
import { categories } from '../categories';
import { findCasinoGame, type CasinoGame, type Motif } from '../games';
import { findMaker, makers } from '../makers';
import { isCard } from '../rules/shoe';
import { drawEmblem, drawGamePicture, drawScene, drawSign, drawTitle } from './drawGamePicture';
import { outlineLine } from './lettering';
import { drawCard } from './tableEmblems';

const SIGN_COLORS = ['#2b2d36', '#e5134d', '#c9a24b', '#f0c75a'] as const;
const UPRIGHT = '-upright';

/**
 * The keys are the folder names in drawPicture's switch, so a new part needs a case there too.
 */
const partsOfGames = {
  emblem: ({ colors, motif }: CasinoGame) => drawEmblem(motif, colors),
  scene: drawScene,
  title: drawTitle,
};

/** "copper-fox.svg", "copper-fox-upright.svg", "maker/northlight.svg", "card/AS.svg"; null for any other name. */
export function drawPicture(name: string): string | null {
  const [, folder, file] = /^(?:(\w+)\/)?([\w-]+)\.svg$/.exec(name) ?? [];
  if (!file) return null;
  switch (folder) {
    case undefined:
      return drawGame(file);
    case 'emblem':
    case 'scene':
    case 'title': {
      const game = findCasinoGame(file);
      return game ? partsOfGames[folder](game) : null;
    }
    case 'letter':
      return drawLetter(file);
    case 'maker': {
      const maker = makers.find(({ id }) => id === file);
      return maker ? drawMakerSign(maker.color, maker.emblem) : null;
    }
    case 'category': {
      const category = categories.find(({ id }) => id === file);
      return category ? drawSign(category.motif, SIGN_COLORS) : null;
    }
    case 'card':
      return file === 'back' || isCard(file) ? drawPlayingCard(file) : null;
    default:
      return null;
  }
}

function drawGame(name: string): string | null {
  // "copper-fox-upright" loses its last eight characters and finds "copper-fox". A slug that
  // itself ended in "-upright" could therefore not be found.
  const isUpright = name.endsWith(UPRIGHT);
  const game = findCasinoGame(isUpright ? name.slice(0, -UPRIGHT.length) : name);
  return game ? drawGamePicture(game, isUpright ? 'upright' : 'wide') : null;
}

function drawMakerSign(color: string, motif: Motif): string {
  // The paler shade of the maker's colour: a lightness of 0.5 rises to 0.74, and 0.8 stops at
  // 0.94.
  const light = atLightness(color, Math.min(0.94, lightnessOf(color) + 0.24), 0.8);
  return drawSign(motif, [color, light, '#ffffff', light]);
}

/** A letter as its game writes it, for the reels: "copper-fox-K". */
function drawLetter(name: string): string | null {
  // The slug may hold hyphens itself, as only the last one before a single A, K, Q or J divides
  // the name.
  const [, slug, letter] = /^(.+)-([AKQJ])$/.exec(name) ?? [];
  const game = slug ? findCasinoGame(slug) : undefined;
  if (!game || !letter) return null;
  const { typeface } = findMaker(game.makerId);
  // 44 above and 112 high puts the letter's middle at 100, the middle of the emblem's square.
  const outline = outlineLine({ text: letter, typeface, height: 112, maxWidth: 150, centre: 100, top: 44 });
  const paint = { A: 'a', K: 'c', Q: 'b', J: 'w' }[letter];
  return drawEmblem(`<path class="${paint}" style="stroke-width:14" d="${outline}"/>`, game.colors);
}

function drawPlayingCard(card: string): string {
  const frame = '<rect x="1" y="1" width="82" height="120" rx="9" fill="#fbf8f0" stroke="#0003" stroke-width="1"/>';
  const back = `<rect x="6" y="6" width="72" height="110" rx="6" fill="#b3123f"/><path d="M42 26L66 61L42 96L18 61Z"
    fill="none" stroke="#ffffff8c" stroke-width="3"/><path d="M42 44L54 61L42 78L30 61Z" fill="#ffffff8c"/>`;
  // A card doesn't use drawPaints, so it brings the classes for its suits along. Here w has no
  // fill, unlike in the games' paints, and the card's own ground shows through.
  const paints = '<style>.w{fill:none}.red{fill:#d01f3c}.black{fill:#221a2a}</style>';
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 84 122" width="168" height="244">
    ${frame}${card === 'back' ? back : paints + drawCard(card)}</svg>`);
}
