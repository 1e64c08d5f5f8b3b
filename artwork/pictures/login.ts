// Films what moves on the login screen: node scripts/run.mjs artwork/pictures/login.ts
// It takes a minute or two, so it stands apart from the other pictures. Needs rsvg-convert, ffmpeg and cwebp.
import { execFile } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { toWebp } from '../lib/raster';
import { reportPictures, writePicture } from '../lib/svg';
import type { Picture } from '../lib/svg';
import { momentsOf } from './frames';
import { drawLoginRoom } from './loginRoom';
import { drawRobot } from './robot';
import type { Finish } from './robot';

/**
 * Sets both how many moments are drawn and how fast they are played, so a clip keeps its length if
 * this changes: 8 seconds make 192 frames, 6 seconds 144.
 */
const framesPerSecond = 24;
const run = promisify(execFile);

interface Clip {
  name: string;
  seconds: number;
  /** Width in pixels; the height follows from the drawing. */
  width: number;
  /** From 0 for the best picture to 63 for the smallest file. */
  compression: number;
  /**
   * Must give the same picture for 0 as it would for 1, or the loop jumps. The frames stop one
   * step short of 1.
   */
  draw: (way: number) => string;
}

/**
 * The keys become part of the clips' names and so of the files they are written to.
 */
const finishes: Record<string, Finish> = {
  black: {
    light: '#8289a3',
    body: '#3a3e4f',
    shade: '#14151d',
    joint: '#23252f',
    glow: '#ff4d74',
    tie: '#ef1552',
    room: ['#6b1a35', '#1a0a13'],
  },
  white: {
    light: '#ffffff',
    body: '#e9ebf3',
    shade: '#9aa0b8',
    joint: '#565b70',
    glow: '#ff5c86',
    tie: '#ef1552',
    room: ['#8c2140', '#200b17'],
  },
  pink: {
    light: '#ffc6d5',
    body: '#f5557f',
    shade: '#9d0f3b',
    joint: '#5e1029',
    glow: '#ffe3ea',
    tie: '#ffffff',
    room: ['#4b2a6b', '#150d24'],
  },
};

const clips: readonly Clip[] = [
  { name: 'desktop', seconds: 8, width: 1600, compression: 41, draw: (way) => drawLoginRoom(true, way) },
  { name: 'mobile', seconds: 8, width: 540, compression: 36, draw: (way) => drawLoginRoom(false, way) },
  ...Object.entries(finishes).map(([name, finish]) => ({
    name: `mascot-${name}`,
    seconds: 6,
    width: 480,
    compression: 34,
    draw: (way: number) => drawRobot(finish, way),
  })),
];

async function paintFrames({ draw, seconds, width }: Clip, folder: string): Promise<void> {
  const moments = momentsOf(seconds * framesPerSecond);
  let next = 0;
  const paint = async () => {
    while (next < moments.length) {
      // There is no await between the check and this step, so no two workers can take the same
      // frame.
      const index = next++;
      const drawing = join(folder, `${index}.svg`);
      writeFileSync(drawing, draw(moments[index]!));
      // While rsvg-convert works on one frame, the other workers go on. The files are numbered
      // from 0 without padding, as the pattern `%d.png` reads them later.
      await run('rsvg-convert', ['--width', String(width), drawing, '-o', join(folder, `${index}.png`)]);
    }
  };
  // `Array.from` calls `paint` once per worker, and all of them draw from the same counter. Two
  // processors are left free: with 8 there are 6 workers, with 2 or fewer there is still one.
  await Promise.all(Array.from({ length: Math.max(1, availableParallelism() - 2) }, paint));
}

/** Encodes in two rounds: the first one only learns where the picture moves. */
async function film(clip: Clip): Promise<Picture[]> {
  const folder = mkdtempSync(join(tmpdir(), 'velmora-login-'));
  try {
    await paintFrames(clip, folder);
    const target = join(folder, 'clip.webm');
    const input = ['-framerate', String(framesPerSecond), '-i', join(folder, '%d.png')];
    // With libvpx-vp9 a bitrate of 0 lets `-crf` alone decide the quality; any other value would
    // put a ceiling on it.
    const quality = ['-c:v', 'libvpx-vp9', '-crf', String(clip.compression), '-b:v', '0', '-pix_fmt', 'yuv420p'];
    // The frames are RGB, so the matrix used to convert them and the one noted in the file have to
    // agree, or players show shifted colors.
    const color = ['-vf', 'scale=out_color_matrix=bt709', '-colorspace', 'bt709'];
    // Key frames may lie 600 frames apart, more than the longest clip has. The log that the first
    // round leaves for the second goes into the temporary folder and is removed with it.
    const effort = [
      '-deadline',
      'good',
      '-cpu-used',
      '1',
      '-row-mt',
      '1',
      '-g',
      '600',
      '-passlogfile',
      join(folder, 'log'),
    ];
    const encode = (round: string, output: string[]) =>
      run('ffmpeg', ['-v', 'error', '-y', ...input, ...quality, ...color, ...effort, '-pass', round, ...output]);
    await encode('1', ['-f', 'null', '/dev/null']);
    await encode('2', [target]);
    // The film is read here, before `finally` removes the folder. The placeholder is the moment 0,
    // the same as the first frame, so the film can take its place without a jump.
    return [
      writePicture(`login/${clip.name}-video.webm`, readFileSync(target)),
      writePicture(`login/${clip.name}-placeholder.webp`, toWebp(clip.draw(0), clip.width, 80)),
    ];
  } finally {
    rmSync(folder, { recursive: true });
  }
}

const only = process.argv[2];
for (const clip of clips) {
  // Clips are filmed one after the other, since each one already keeps the processors busy. A name
  // that fits no clip films nothing.
  if (!only || clip.name === only) reportPictures(await film(clip));
}
