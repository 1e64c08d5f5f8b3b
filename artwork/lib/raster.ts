/*
 * Pipes an SVG string through command-line converters and returns the encoded bytes; WebP is made
 * from a PNG, and a converter that fails makes the call throw.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Paints a drawing as PNG; needs rsvg-convert. */
export const toPng = (svg: string, width: number): Buffer =>
  execFileSync('rsvg-convert', ['--width', String(width)], { input: svg, maxBuffer: 1 << 28 });

/** Paints a drawing as WebP; needs rsvg-convert and cwebp. */
export function toWebp(svg: string, width: number, quality: number): Buffer {
  // A fresh folder for each call keeps the fixed file names below from colliding between runs.
  const folder = mkdtempSync(join(tmpdir(), 'velmora-artwork-'));
  try {
    const [source, target] = [join(folder, 'picture.png'), join(folder, 'picture.webp')];
    writeFileSync(source, toPng(svg, width));
    execFileSync('cwebp', ['-quiet', '-m', '6', '-q', String(quality), source, '-o', target]);
    return readFileSync(target);
  } finally {
    // Also runs after a failure; on success the picture is already in memory by now.
    rmSync(folder, { recursive: true });
  }
}
