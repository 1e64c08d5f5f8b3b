/*
 * Draws the pictures of a game as SVG text: list pictures, scenes, titles, emblems, signs and
 * tiles. Each drawing begins with drawPaints, which turns the game's four colours into gradients
 * and style classes; the ground, the motif and the lettering after it refer to those by fixed ids
 * and class names. For that reason each result is a document of its own: inlined together in one
 * page, two drawings would get mixed up in their ids and styles.
 */
import { atLightness, lightnessOf, mix } from '../../../artwork/lib/color';
import { lean } from '../../../artwork/lib/svg';
import type { CasinoGame, Motif } from '../games';
import { findMaker } from '../makers';
import { emblems } from './emblems';
import { grounds } from './grounds';
import { breakTitle, outlineLine } from './lettering';
import { round } from './shapes';
import { drawCards, drawDice, drawWheel } from './tableEmblems';

/** Wide ones stand in the list, upright ones in the row on top. */
export type PictureShape = 'wide' | 'upright';

const sizes = {
  wide: { width: 400, height: 300, margin: 24, oneLine: 48, twoLines: 36 },
  upright: { width: 340, height: 380, margin: 28, oneLine: 50, twoLines: 42 },
};
const LINE_GAP = 9;
const INK = '#180d1d';

export function drawGamePicture(game: CasinoGame, shape: PictureShape): string {
  const { width, height, margin, oneLine, twoLines } = sizes[shape];
  const { typeface, ground } = findMaker(game.makerId);
  const lines = breakTitle(toTypeset(game.title));
  const lineHeight = lines.length === 1 ? oneLine : twoLines;
  // A wide picture with one line ends its title at 24 + 48 + 9 = 81, with two lines at 24 + 2 * 45
  // = 114.
  const titleEnd = margin + lines.length * (lineHeight + LINE_GAP);
  const title = lines
    .map((text, index) =>
      outlineLine({
        text,
        typeface,
        height: lineHeight,
        maxWidth: width - 2 * margin,
        centre: width / 2,
        top: margin + index * (lineHeight + LINE_GAP),
      }),
    )
    .join('');

  // The emblem takes the height left under the title, but at most 70% of the width. With a title
  // of one line, a wide picture gives min(211, 280) = 211, and an upright one min(285, 238) = 238,
  // where the width decides.
  const emblemSize = Math.min(height - titleEnd - 8, width * 0.7);
  const x = width / 2;
  // The middle of the space under the title, not of the picture: 81 + 2 + 105.5 = 188.5 in the
  // wide example.
  const y = round(titleEnd + 2 + (height - titleEnd - 8) / 2);
  // Motifs are drawn in a square of 200, so 211 needs a scale of about 1.05. Rounding the
  // hundredfold keeps two more decimals than round alone would. The translation further down then
  // brings the motif's middle, 100 100, to x and y.
  const scale = round((emblemSize / 200) * 100) / 100;
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
    ${drawPaints(game.colors)}
    <rect width="${width}" height="${height}" fill="url(#ground)"/>
    ${grounds[ground]({ width, height, x, y, seed: game.slug })}
    <circle cx="${x}" cy="${y}" r="${round(emblemSize * 0.72)}" fill="url(#glow)"/>
    <g transform="translate(${round(x - 100 * scale)} ${round(y - 100 * scale)}) scale(${scale})">
      ${drawMotif(game.motif)}
    </g>
    ${letter(title)}</svg>`);
}

/** What lies behind a game while it is played. */
export function drawScene({ colors, makerId, slug }: CasinoGame): string {
  const [width, height] = [720, 480];
  // The same ground as in the game's list picture, but centred, as there is no title to make room
  // for.
  const ground = grounds[findMaker(makerId).ground];
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
    ${drawPaints(colors)}<rect width="${width}" height="${height}" fill="url(#ground)"/>
    ${ground({ width, height, x: width / 2, y: height / 2, seed: slug })}</svg>`);
}

/** The game's name as its maker writes it, in one line. */
export function drawTitle({ colors, makerId, title }: CasinoGame): string {
  const [width, height, margin] = [560, 84, 10];
  const { typeface } = findMaker(makerId);
  const text = toTypeset(title);
  // Of the three margins one lies above the letters and two below, where the outline and the lower
  // copy from letter need room.
  const outline = outlineLine({
    text, typeface, height: height - 3 * margin, maxWidth: width - 2 * margin, centre: width / 2, top: margin,
  });
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
    ${drawPaints(colors)}${letter(outline)}</svg>`);
}

/** The emblem alone, for the reels of a machine. In its place also any other drawing in the same paints. */
export function drawEmblem(motif: Motif | string, colors: CasinoGame['colors']): string {
  // A string is taken as finished SVG content and may use the classes that drawPaints defines;
  // drawLetter passes its path this way.
  const content = typeof motif === 'string' ? motif : drawMotif(motif);
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" width="200" height="200">
    ${drawPaints(colors)}${content}</svg>`);
}

/** A round sign, as small as a letter or as large as a thumb. */
export function drawSign(motif: Motif, colors: CasinoGame['colors']): string {
  // The motif shrinks to 136 of 200, which leaves 32 on each side within the circle's square.
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" width="64" height="64">
    ${drawPaints(colors)}<circle cx="100" cy="100" r="100" fill="url(#ground)"/>
    <g transform="translate(32 32) scale(.68)">${drawMotif(motif)}</g></svg>`);
}

/** A small upright card without a name. */
export function drawTile({ colors, motif }: CasinoGame): string {
  // Moving the motif by 20 and 10 puts its middle at 120 110, the middle of the card.
  return lean(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 220" width="82" height="75">
    ${drawPaints(colors)}<rect width="240" height="220" rx="28" fill="url(#ground)"/>
    <circle cx="120" cy="110" r="120" fill="url(#glow)"/><g transform="translate(20 10)">${drawMotif(motif)}</g></svg>`);
}

/** The typefaces have only the straight apostrophe. */
function toTypeset(title: string): string {
  return title.replace('’', "'");
}

/**
 * Draws one outline twice: first the dark copy, 4 lower, then the coloured one over it, so the
 * letters seem to have depth.
 */
function letter(outline: string): string {
  return `<defs><path id="name" d="${outline}"/></defs>
    <use class="under" href="#name" y="4"/><use class="title" href="#name"/>`;
}

function drawMotif(motif: Motif): string {
  if ('emblem' in motif) return emblems[motif.emblem];
  if ('cards' in motif) return drawCards(motif.cards);
  // The wheel is what remains, so a new sort of motif needs its own test before this line, or it
  // is drawn as a wheel.
  return 'dice' in motif ? drawDice(motif.dice) : drawWheel();
}

function drawPaints([ground, a, b, c]: CasinoGame['colors']): string {
  // The ground is lighter in the middle than at the edge, within limits that keep it from getting
  // too pale or too black: a lightness of 0.3 gives 0.42 and 0.16, and 0.55 gives 0.62 and 0.35.
  const centre = atLightness(ground, Math.min(0.62, lightnessOf(ground) + 0.12));
  const edge = atLightness(ground, Math.max(0.16, lightnessOf(ground) - 0.2));
  return `<defs>
    <radialGradient id="ground" cx=".5" cy=".58" r=".75">
      <stop stop-color="${centre}"/><stop offset="1" stop-color="${edge}"/>
    </radialGradient>
    <radialGradient id="glow">
      <stop stop-color="#fff" stop-opacity=".42"/><stop offset="1" stop-color="#fff" stop-opacity="0"/>
    </radialGradient>
    ${[a, b, c].map((color, index) => shade('abc'[index]!, color)).join('')}
    ${fade('t', '#fff', mix(c, '#ffffff', 0.35))}</defs>
    <style>
      .a{fill:url(#a)}.b{fill:url(#b)}.c{fill:url(#c)}.k{fill:#2b2233}.w{fill:#fbf6ea}
      .red{fill:#d01f3c}.black{fill:#221a2a}
      .a,.b,.c,.k,.w,.n{stroke:${INK};stroke-width:6;stroke-linejoin:round;stroke-linecap:round;paint-order:stroke}
      .n{fill:none;stroke-width:4.5}.flat{stroke:none}.h{fill:#fff;opacity:.38}
      .l{fill:#fff;opacity:.08}.d{fill:#000;opacity:.13}.s{fill:#fff;opacity:.7}
      .line,.wave{fill:none;stroke:#fff;stroke-opacity:.13;stroke-width:1.6}
      .wave{fill:${mix(centre, edge, 0.5)};stroke-opacity:.16}
      .title,.under{stroke:${INK};stroke-width:9;stroke-linejoin:round;paint-order:stroke}
      .title{fill:url(#t)}.under{fill:${INK}}
    </style>`;
}

/** Lit from above. */
function shade(id: string, color: string): string {
  const lightness = lightnessOf(color);
  // A lightness of 0.5 runs from 0.58 at the top to 0.37 at the bottom; 0.95 stops at 0.97 on top.
  const top = atLightness(color, Math.min(0.97, lightness + 0.08));
  const bottom = atLightness(color, Math.max(0.2, lightness - 0.13), 1.05);
  return fade(id, top, bottom);
}

function fade(id: string, top: string, bottom: string): string {
  // With x2 at 0 and y2 at 1 the gradient runs downwards; by default it would run from left to
  // right.
  return `<linearGradient id="${id}" x2="0" y2="1">
    <stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>`;
}
