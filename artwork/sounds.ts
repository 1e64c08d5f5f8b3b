// Makes every sound of the client: node scripts/run.mjs artwork/sounds.ts
import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { characters } from './sounds/characters';
import { clicks } from './sounds/clicks';
import { atLoudness } from './sounds/loudness';
import { fadeEnd, sampleRate, seededRandom } from './sounds/signal';
import type { Signal } from './sounds/signal';
import { renderTableSound, tableSounds } from './sounds/tableSounds';

/** Loudness in decibels: the same for a role in every preset, and louder the more it matters to the player. */
const loudnessOf: Record<string, number> = {
  'your-turn': -21,
  beep: -21,
  showdown: -21,
  'all-in': -20,
  raise: -22,
  bet: -23,
  call: -23,
  check: -23,
  card: -24,
  fold: -26,
  shuffle: -26,
  'reveal-hole-cards': -24,
  'action-click': -27,
  'action-hover': -38,
  'pre-action-click': -31,
  'pre-action-unclick': -31,
  pop: -28,
  click: -30,
  tap: -30,
};

/**
 * As an amplitude where 1 is full scale, this is about -68 decibels.
 */
const inaudible = 0.0004;

/** Drops the silence behind a sound. */
function finish(signal: Signal): Signal {
  // Adding 1 keeps the last audible sample. If there is none, -1 becomes 0 and the signal ends up
  // empty.
  const end = signal.findLastIndex((sample) => Math.abs(sample) > inaudible) + 1;
  return fadeEnd(signal.subarray(0, end), 0.03);
}

function write(name: string, signal: Signal): void {
  const file = `public/audio/${name}.mp3`;
  mkdirSync(dirname(file), { recursive: true });
  // Raw samples have no header, so ffmpeg has to be told their format, rate and channel count. The
  // copy made by Float32Array.from also matters: finish returns part of a longer signal, whose own
  // buffer could still hold the dropped silence.
  const input = ['-f', 'f32le', '-ar', String(sampleRate), '-ac', '1', '-i', 'pipe:0'];
  const output = ['-c:a', 'libmp3lame', '-b:a', '80k', '-map_metadata', '-1', '-id3v2_version', '0', file];
  const encoder = spawnSync('ffmpeg', ['-v', 'error', '-y', ...input, ...output], {
    input: Buffer.from(Float32Array.from(signal).buffer),
  });
  // The status is null when ffmpeg could not be started, and that throws as well.
  if (encoder.status !== 0) throw new Error(`ffmpeg could not write ${file}: ${encoder.stderr}`);
}

for (const table of characters) {
  for (const name of Object.keys(tableSounds)) {
    // The path also seeds the noise, so a sound repeats from run to run but differs between
    // presets. Loudness is set before finish, so that silence is judged at the final level.
    const path = table.folder ? `${table.folder}/${name}` : name;
    write(path, finish(atLoudness(renderTableSound(name, table, seededRandom(path)), loudnessOf[name]!)));
  }
}
for (const [name, click] of Object.entries(clicks)) {
  write(name, finish(atLoudness(click(seededRandom(name)), loudnessOf[name]!)));
}
