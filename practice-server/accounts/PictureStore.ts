import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** The pictures that players have brought along, by their file names. */
export interface PictureStore {
  read(name: string): Buffer | null;
  write(name: string, content: Buffer): void;
  remove(name: string): void;
}

export class MemoryPictures implements PictureStore {
  private readonly pictures = new Map<string, Buffer>();

  read(name: string): Buffer | null {
    return this.pictures.get(name) ?? null;
  }

  write(name: string, content: Buffer): void {
    this.pictures.set(name, content);
  }

  remove(name: string): void {
    this.pictures.delete(name);
  }
}

const OWNER_ONLY = { mode: 0o600 };
const OWNERS_FOLDER = { mode: 0o700, recursive: true };
/** As this server makes them: nothing that leads out of the folder. */
const FILE_NAME = /^[a-z\d]+\.[a-z]+$/;

export class PictureFolder implements PictureStore {
  /** However many are sent a picture at the same time, it is in memory once. */
  private readonly lately = new Map<string, WeakRef<Buffer>>();

  constructor(private readonly folder: string) {}

  read(name: string): Buffer | null {
    if (!FILE_NAME.test(name)) return null;
    const known = this.lately.get(name)?.deref();
    if (known) return known;
    try {
      const content = readFileSync(join(this.folder, name));
      this.lately.set(name, new WeakRef(content));
      return content;
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
      throw error;
    }
  }

  write(name: string, content: Buffer): void {
    mkdirSync(this.folder, OWNERS_FOLDER);
    writeFileSync(join(this.folder, name), content, OWNER_ONLY);
  }

  remove(name: string): void {
    this.lately.delete(name);
    if (FILE_NAME.test(name)) rmSync(join(this.folder, name), { force: true });
  }
}
