// Shows felts and rooms as players see them: node scripts/run.mjs artwork/contactSheet.ts <target.png> [names]
// Each as the small card of a menu, as a table on the desktop and as one on a telephone. Without names: all, as cards.
// The number before each is the contrast of white text with the brightest ground on which texts lie.
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { extname } from 'node:path';
import type { Page } from 'playwright-core';
import { launchBrowser } from '../tests/browser/support/browser';

const FELTS = 'table-appearance';
const ROOMS = 'game-room-background';
/**
 * A picture of any other kind needs its entry here first, since picture() puts the type straight
 * into the address.
 */
const types: Readonly<Partial<Record<string, string>>> = { '.webp': 'image/webp', '.svg': 'image/svg+xml' };

/** As an address that holds the picture itself, so that masks and measures may read it. */
function picture(path: string): string {
  // Paths count from the folder in which the script is started. A picture that doesn't exist gives
  // an empty address instead of an error.
  const file = `public/images/${path}`;
  if (!existsSync(file)) return '';
  return `data:${types[extname(file)]};base64,${readFileSync(file).toString('base64')}`;
}

/**
 * The quotes are written as character references because drawCard sets this into a style attribute
 * that is itself in double quotes; a plain one would end the attribute early.
 */
const url = (path: string): string => `url(&quot;${picture(path)}&quot;)`;

/**
 * Names may come from the list of felts, so a name without a room of its own gets the view's
 * common background.
 */
const roomOf = (name: string, view: string): string => {
  const own = `${ROOMS}/${name}-${view}.webp`;
  return existsSync(`public/images/${own}`) ? own : `table/${view}-background.webp`;
};

/**
 * The cloth is a plain picture that the mask cuts to the table's shape, set once per view in the
 * styles. measureContrast finds the image by data-felt and reads the view from the end of its
 * value.
 */
const felt = (name: string, view: string): string =>
  `<div class="felt" style="mask-image:var(--${view}-shape)"><img data-felt="${name} ${view}"
    src="${picture(`${FELTS}/${name}-${view}.webp`)}"></div>`;

const cards = ['5C', 'AH', '7S', '7H', 'JD'].map((card) => `<img src="${picture(`deck-01/${card}.svg`)}">`).join('');
const chips = `<img class="chip" src="${picture('table/chip-10.svg')}">`;

/**
 * In percent of the table's box. The styles shift each seat by half its own size, so this is its
 * middle and not its corner.
 */
type Place = readonly [left: number, top: number];

const desktopSeats: readonly Place[] = [
  [22.5, 13],
  [77.5, 13],
  [96, 56],
  [77.5, 92],
  [22.5, 92],
  [4, 56],
];
const mobileSeats: readonly Place[] = [
  [50, 2],
  [88, 24],
  [88, 62],
  [50, 99],
  [12, 62],
  [12, 24],
];

/**
 * Places are percentages, so one formula serves both views. Only odd indexes bet, which are
 * players 2, 4 and 6.
 */
const seats = (places: readonly Place[]): string =>
  places
    .map(([left, top], index) => {
      // A bet lies three tenths of the way from its seat to the middle: the seat at 77.5, 13 puts
      // its bet at 69.25, 24.1.
      const bet = `left:${left + (50 - left) * 0.3}%;top:${top + (50 - top) * 0.3}%`;
      return `<div class="seat" style="left:${left}%;top:${top}%">Player ${index + 1}<b>$41.50</b></div>
        ${index % 2 ? `<div class="bet" style="${bet}">${chips}$11.75</div>` : ''}`;
    })
    .join('');

const drawScene = (name: string, view: 'desktop' | 'mobile'): string => `
  <div class="scene ${view}"><img class="room" data-room="${name} ${view}" src="${picture(roomOf(name, view))}">
    <div class="header"><b>Harbour</b><br>Blinds: $0.25 / $0.50<br>Buy In: $50.00</div>
    <div class="table">${felt(name, view)}<div class="board">${cards}</div><div class="total">Pot: $42.00</div>
      <div class="pot">${chips}$18.50</div>${seats(view === 'desktop' ? desktopSeats : mobileSeats)}</div>
  </div>`;

/**
 * Cards stand outside any scene, so measureContrast passes over them.
 */
const drawCard = (name: string): string => `
  <figure><div class="card" style="background-image:${url(roomOf(name, 'desktop'))}">${felt(name, 'desktop')}</div>
    <figcaption>${name}</figcaption></figure>`;

/**
 * The shapes are variables, so that each is embedded once and not again for every felt. A style
 * element doesn't decode character references, hence the way back to plain quotes here.
 */
const styles = `
  :root { --desktop-shape: ${url('table/desktop-game-table.svg').replaceAll('&quot;', '"')};
    --mobile-shape: ${url('table/mobile-game-table.svg').replaceAll('&quot;', '"')}; }
  body { margin: 0; padding: 12px; background: #191a1f; color: #fff; font: 600 14px Inter, sans-serif; }
  section { display: flex; flex-wrap: wrap; gap: 12px; margin-bottom: 12px; }
  figure { margin: 0; width: 176px; } figcaption { padding: 4px; font-size: 12px; }
  .card { display: grid; place-items: center; height: 99px; border-radius: 8px; background-size: cover;
    background-position: center; }
  .card .felt { position: static; width: 150px; height: 64px; }
  .scene { position: relative; overflow: hidden; } .room { width: 100%; height: 100%; object-fit: cover; }
  .header { position: absolute; top: 6px; left: 12px; color: #a9abb4; font-size: 12px; } .header b { color: #fff; }
  .scene.desktop { width: 1280px; height: 800px; } .scene.mobile { width: 390px; height: 800px; }
  .table { position: absolute; } .desktop .table { left: 84px; top: 120px; width: 1112px; height: 471px; }
  .mobile .table { left: 0; top: 84px; width: 390px; height: 551px; }
  .felt { position: absolute; inset: 0; mask-size: 100% 100%; } .felt img { width: 100%; height: 100%; display: block; }
  .board { position: absolute; top: 27.5%; left: 50%; display: flex; gap: 8px; transform: translateX(-50%); }
  .board img { width: 64px; } .mobile .board { top: 37%; gap: 4px; } .mobile .board img { width: 41px; }
  .total, .pot, .bet, .seat { position: absolute; transform: translate(-50%, -50%); text-align: center; }
  .total { left: 50%; top: 22.5%; font-size: 18px; } .mobile .total { top: 33.5%; font-size: 14px; }
  .pot { left: 50%; top: 58%; color: #3ad65d; font-size: 17px; } .chip { display: block; width: 24px; margin: auto; }
  .seat { width: 116px; padding: 8px 0; border-radius: 8px; background: #1d2028; box-shadow: 0 4px 8px #0008; }
  .seat b { display: block; color: #ffc23c; } .mobile .seat { width: 84px; font-size: 12px; }`;

/**
 * Edges as fractions of the picture from 0 to 1; right and bottom are positions too, not sizes.
 */
interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Where texts lie: the total, the pot and the bets on the cloth; the table's name and its buttons in the room. */
const textAreas: Readonly<Record<'felt' | 'room', Readonly<Record<'desktop' | 'mobile', readonly Area[]>>>> = {
  felt: {
    desktop: [{ left: 0.2, top: 0.18, right: 0.8, bottom: 0.76 }],
    mobile: [{ left: 0.22, top: 0.2, right: 0.78, bottom: 0.78 }],
  },
  room: {
    desktop: [
      { left: 0, top: 0, right: 0.16, bottom: 0.08 },
      { left: 0.84, top: 0, right: 1, bottom: 0.05 },
    ],
    mobile: [
      { left: 0.04, top: 0, right: 0.4, bottom: 0.06 },
      { left: 0.76, top: 0, right: 0.96, bottom: 0.05 },
    ],
  },
};

/**
 * The function given to evaluate runs inside the browser and sees nothing of this module. Its
 * helpers are therefore declared within it, and the areas come in as an argument.
 */
const measureContrast = (page: Page): Promise<string[]> =>
  page.evaluate((areas) => {
    // Undoes the sRGB curve for a channel from 0 to 255. The straight part near black divides by
    // 255 × 12.92 = 3294.6.
    const linear = (channel: number): number =>
      channel <= 10 ? channel / 3294.6 : ((channel / 255 + 0.055) / 1.055) ** 2.4;
    const brightestOf = (image: HTMLImageElement, { left, top, right, bottom }: Area): number => {
      // Small, so that a spark or a thin line doesn't count as ground.
      const [width, height] = [Math.round(image.naturalWidth / 12), Math.round(image.naturalHeight / 12)];
      const context = new OffscreenCanvas(width, height).getContext('2d')!;
      // Shrinking must average the dots, or single bright ones could still come through.
      context.imageSmoothingQuality = 'high';
      context.drawImage(image, 0, 0, width, height);
      // The size is taken from the rounded edges: a picture 1200 wide shrinks to 100, and an area
      // from 0.2 to 0.8 starts at column 20 and is 60 wide.
      const [x, y] = [Math.round(left * width), Math.round(top * height)];
      const pixels = context.getImageData(x, y, Math.round(right * width) - x, Math.round(bottom * height) - y).data;
      let brightest = 0;
      // Four bytes to a dot; the fourth, its opacity, isn't looked at.
      for (let index = 0; index < pixels.length; index += 4) {
        const [red, green, blue] = [pixels[index]!, pixels[index + 1]!, pixels[index + 2]!];
        // The weights of relative luminance add up to 1, so the result runs from 0 for black to 1
        // for white.
        brightest = Math.max(brightest, 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue));
      }
      return brightest;
    };
    return [...document.querySelectorAll<HTMLImageElement>('.scene img[data-felt], .scene img[data-room]')].map(
      (image) => {
        const kind = image.dataset.felt ? 'felt' : 'room';
        const name = image.dataset[kind]!;
        const brightest = areas[kind][name.endsWith('mobile') ? 'mobile' : 'desktop'].map((area) =>
          brightestOf(image, area),
        );
        // The worst area decides. White has luminance 1, so the ratio is 1.05 over the ground plus
        // 0.05: a ground of 0.1 gives 7.0, and black gives the highest, 21.0. The padding keeps
        // both in line.
        return `${(1.05 / (Math.max(...brightest) + 0.05)).toFixed(1).padStart(4)}  ${kind} ${name}`;
      },
    );
  }, textAreas);

/**
 * The two views of a felt shrink to one name, and the set drops the second. A file with another
 * ending would be listed under its whole name.
 */
const listAll = (): string[] => {
  const files = readdirSync(`public/images/${FELTS}`);
  return [...new Set(files.map((file) => file.replace(/-(?:desktop|mobile)\.webp$/, '')))];
};

const [target, ...names] = process.argv.slice(2);
if (!target) throw new Error('Name the file into which the sheet goes.');

/**
 * Stays empty without names, so then no scenes are drawn and no contrast is printed.
 */
const scenes = names.map((name) => `<section>${drawScene(name, 'desktop')}${drawScene(name, 'mobile')}</section>`);
const shown = names.length > 0 ? names : listAll();
const browser = await launchBrowser();
try {
  // Wide enough for both scenes side by side: 1280 + 12 + 390 = 1682, and the padding leaves 1692.
  const page = await browser.newPage({ viewport: { width: 1716, height: 900 } });
  // Resolves once the page has loaded, pictures included; the screenshot and the measuring both
  // rely on that.
  await page.setContent(`<style>${styles}</style><section>${shown.map(drawCard).join('')}</section>${scenes.join('')}`);
  // Written before measuring, so the sheet remains even if that fails.
  writeFileSync(target, await page.screenshot({ fullPage: true }));
  for (const line of await measureContrast(page)) console.log(line);
} finally {
  // Also after an error, or the browser would be left running.
  await browser.close();
}
