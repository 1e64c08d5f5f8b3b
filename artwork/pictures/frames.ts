import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Joins PNG pictures into one moving picture; needs ffmpeg. `options` are its words for the kind of file. */
export function joinFrames(frames: readonly Buffer[], perSecond: number, ending: string, options: string[]): Buffer {
  const folder = mkdtempSync(join(tmpdir(), 'velmora-frames-'));
  try {
    frames.forEach((frame, index) => writeFileSync(join(folder, `${index}.png`), frame));
    const target = join(folder, `joined.${ending}`);
    const input = ['-framerate', String(perSecond), '-i', join(folder, '%d.png')];
    execFileSync('ffmpeg', ['-v', 'error', ...input, ...options, target]);
    return readFileSync(target);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** The moments of a loop as shares of its length. */
export const momentsOf = (count: number) => Array.from({ length: count }, (_, index) => index / count);
