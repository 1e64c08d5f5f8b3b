import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';

/** A number as short as it can be written: 12, -0.5 as -.5. */
export function short(value: number, decimals = 1): string {
  const rounded = Number(value.toFixed(decimals));
  return String(rounded === 0 ? 0 : rounded).replace(/^(-?)0\./, '$1.');
}

export type Placement = { x: number; y: number; scale: number; stretch?: number };

/** Moves and scales an outline made of absolute M, L, Q, C and Z; `stretch` widens it. */
export function placeOutline(outline: string, { x, y, scale, stretch = 1 }: Placement, decimals = 1): string {
  return outline.replace(/(-?[\d.]+) (-?[\d.]+)/g, (_, outlineX: string, outlineY: string) => {
    const placedX = short(x + Number(outlineX) * scale * stretch, decimals);
    const placedY = short(y + Number(outlineY) * scale, decimals);
    return `${placedX} ${placedY}`;
  });
}

/** Joins markup written over several lines into one lean line. */
export function lean(markup: string): string {
  return markup
    .replace(/>\s+</g, '><')
    .replace(/\s+/g, ' ')
    .replace(/([MLQCSHVAZmlqcshvaz]) (?=[-.\d])/g, '$1')
    .replace(/ \/>/g, '/>')
    .trim();
}

/** A drawing whose units are pixels at its natural size. */
export const drawing = (width: number, height: number, content: string) =>
  lean(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"
    viewBox="0 0 ${width} ${height}">${content}</svg>`);

export type Picture = { path: string; bytes: number };

/** Writes one picture. Its path is seen from `public/images`. */
export function writePicture(path: string, content: string | Buffer): Picture {
  const file = resolve('public/images', path);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
  return { path, bytes: Buffer.byteLength(content) };
}

export function reportPictures(pictures: readonly Picture[]): void {
  const kilobytes = pictures.reduce((sum, picture) => sum + picture.bytes, 0) / 1024;
  console.log(`${pictures.length} pictures, ${kilobytes.toFixed(0)} kB`);
}
