import type { CasinoGame } from '../../practice-server/casino/games';
import { grounds } from './grounds';
import { breakTitle, inTenths, measureLetter, outlineLine, type LetteredLine } from './lettering';
import type { Colors, Look, MakerLook } from './looks';
import { paint } from './paint';
import { round } from './shapes';

/** Wide ones stand in the list, upright ones in the row on top. */
const shapes = {
  wide: { width: 400, height: 300, margin: 24, oneLine: 48, twoLines: 36 },
  upright: { width: 340, height: 380, margin: 28, oneLine: 50, twoLines: 42 },
};
const LINE_GAP = 9;
const SYMBOL_SIZE = 200;
/** On the reels of a machine, as its maker writes them, each in a paint of its own. */
const letters = { A: 'a', K: 'c', Q: 'b', J: 'w' };
/** So far from the picture's edge ends a letter's long tail, its stroke left out. */
const TAIL_MARGIN = 10;

/** All pictures of a game, by their names. */
export function drawGamePictures(game: CasinoGame, look: Look, maker: MakerLook): Record<string, string> {
  const [emblem, ...colors] = look;
  return {
    wide: drawCover(game, look, maker, 'wide'),
    upright: drawCover(game, look, maker, 'upright'),
    scene: drawScene(game, look, maker),
    title: drawTitle(game, look, maker),
    emblem: drawSymbol(emblem, colors),
    ...(game.kind === 'slots' && drawLetters(look, maker)),
  };
}

function drawCover(
  { slug, title }: CasinoGame,
  [emblem, ...colors]: Look,
  { ground, typeface }: MakerLook,
  shape: keyof typeof shapes,
): string {
  const { width, height, margin, oneLine, twoLines } = shapes[shape];
  const lines = breakTitle(toTypeset(title));
  const lineHeight = lines.length === 1 ? oneLine : twoLines;
  const titleEnd = margin + lines.length * (lineHeight + LINE_GAP);
  const outline = lines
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

  const emblemSize = Math.min(height - titleEnd - 8, width * 0.7);
  const x = width / 2;
  const y = round(titleEnd + 2 + (height - titleEnd - 8) / 2);
  const scale = round((emblemSize / 200) * 100) / 100;
  const content = `<rect width="${width}" height="${height}" fill="url(#ground)"/>
    ${grounds[ground]({ width, height, x, y, seed: slug })}
    <circle cx="${x}" cy="${y}" r="${round(emblemSize * 0.72)}" fill="url(#glow)"/>
    <g transform="translate(${round(x - 100 * scale)} ${round(y - 100 * scale)}) scale(${scale})">${emblem}</g>
    ${letter(outline)}`;
  return paint({ width, height }, colors, content);
}

/** What lies behind a game while it is played. */
function drawScene({ slug }: CasinoGame, [, ...colors]: Look, { ground }: MakerLook): string {
  const [width, height] = [720, 480];
  const content = `<rect width="${width}" height="${height}" fill="url(#ground)"/>
    ${grounds[ground]({ width, height, x: width / 2, y: height / 2, seed: slug })}`;
  return paint({ width, height }, colors, content);
}

/** The game's name as its maker writes it, in one line. */
function drawTitle({ title }: CasinoGame, [, ...colors]: Look, { typeface }: MakerLook): string {
  const [width, height, margin] = [560, 84, 10];
  const outline = outlineLine({
    text: toTypeset(title),
    typeface,
    height: height - 3 * margin,
    maxWidth: width - 2 * margin,
    centre: width / 2,
    top: margin,
  });
  return paint({ width, height }, colors, letter(outline));
}

function drawLetters([, ...colors]: Look, { typeface }: MakerLook): Record<string, string> {
  const drawings = Object.entries(letters).map(([text, color]) => {
    const outline = outlineLine(keepTailInside({ text, typeface, height: 112, maxWidth: 150, centre: 100, top: 44 }));
    return [text, drawSymbol(`<path class="${color}" style="stroke-width:140" ${inTenths} d="${outline}"/>`, colors)];
  });
  return Object.fromEntries(drawings);
}

/** A letter whose tail would leave the picture is smaller, and moves away from that edge. */
function keepTailInside(line: LetteredLine): LetteredLine {
  const { width, left, right, bottom } = measureLetter(line.typeface, line.text);
  const end = SYMBOL_SIZE - TAIL_MARGIN;
  const height = Math.min(line.height, line.maxWidth / width, (end - TAIL_MARGIN) / (right - left));
  const top = line.top + line.height - height;
  return {
    ...line,
    height,
    centre: Math.min(line.centre, end - (right - width / 2) * height),
    top: Math.min(top, end - bottom * height),
  };
}

/** For the reels of a machine. */
function drawSymbol(content: string, colors: Colors): string {
  return paint({ width: SYMBOL_SIZE, height: SYMBOL_SIZE }, colors, content);
}

/** The typefaces have only the straight apostrophe. */
function toTypeset(title: string): string {
  return title.replace('’', "'");
}

function letter(outline: string): string {
  return `<defs><path id="name" ${inTenths} d="${outline}"/></defs>
    <use class="under" href="#name" y="4"/><use class="title" href="#name"/>`;
}
