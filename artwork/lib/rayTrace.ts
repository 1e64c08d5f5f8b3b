import { execFile } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';

const run = promisify(execFile);

export interface Format {
  width: number;
  height: number;
  /** Rays beside each other that every pixel on an edge is made of. */
  smoothness?: number;
}

/** Pictures that a scene wears, by the names under which it mentions them. */
export type Skins = ReadonlyMap<string, Buffer>;

/**
 * Photographs a scene of POV-Ray's language as PNG; what holds nothing stays transparent. Needs povray.
 * It works on one core: several would share light that they have found, and no two photographs would be the same.
 */
export async function photograph(scene: string, skins: Skins, format: Format): Promise<Buffer> {
  const { width, height, smoothness = 3 } = format;
  const folder = mkdtempSync(join(tmpdir(), 'velmora-scene-'));
  try {
    writeFileSync(join(folder, 'scene.pov'), scene);
    for (const [name, picture] of skins) writeFileSync(join(folder, name), picture);
    const file = ['+Iscene.pov', '+Oscene.png', `+W${width}`, `+H${height}`, '+FN8', '+UA', '-D', '+WT1'];
    await run('povray', [...file, '+A0.06', '+AM2', `+R${smoothness}`], { cwd: folder });
    return readFileSync(join(folder, 'scene.png'));
  } finally {
    rmSync(folder, { recursive: true });
  }
}
