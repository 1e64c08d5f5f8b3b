import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

export interface Format {
  width: number;
  height: number;
  /** Rays beside each other that every pixel on an edge is made of. */
  smoothness?: number;
}

/** Pictures that a scene wears, by the names under which it mentions them. */
export type Skins = ReadonlyMap<string, Buffer>;

/** Photographs a scene of POV-Ray's language as PNG; what holds nothing stays transparent. Needs povray. */
export function photograph(scene: string, skins: Skins, { width, height, smoothness = 3 }: Format): Buffer {
  const folder = mkdtempSync(join(tmpdir(), 'velmora-scene-'));
  try {
    writeFileSync(join(folder, 'scene.pov'), scene);
    for (const [name, picture] of skins) writeFileSync(join(folder, name), picture);
    const options = ['+Iscene.pov', '+Oscene.png', `+W${width}`, `+H${height}`, '+FN8', '+UA', '-D'];
    const { status, stderr } = spawnSync('povray', [...options, '+A0.06', '+AM2', `+R${smoothness}`], { cwd: folder });
    if (status !== 0) throw new Error(`The scene can't be photographed: ${String(stderr).slice(-600)}`);
    return readFileSync(join(folder, 'scene.png'));
  } finally {
    rmSync(folder, { recursive: true });
  }
}
