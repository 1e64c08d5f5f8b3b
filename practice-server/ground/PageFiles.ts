import { readFile } from 'node:fs/promises';

export interface PageFile {
  readonly type: string;
  readonly content: string | Buffer;
}

type MakeFile = () => Promise<PageFile>;

const FONT = 'node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2';

/** What this server's own pages load. Each file is made when somebody asks for it first. */
export class PageFiles {
  private readonly makers: ReadonlyMap<string, MakeFile>;
  private readonly made = new Map<string, Promise<PageFile>>();

  constructor(makers: readonly (readonly [name: string, make: MakeFile])[]) {
    this.makers = new Map(makers);
  }

  /** Undefined when there is no such file. */
  find(name: string): Promise<PageFile> | undefined {
    const make = this.makers.get(name);
    if (make && !this.made.has(name)) {
      const file = make();
      this.made.set(name, file);
      file.catch(() => this.made.delete(name));
    }
    return this.made.get(name);
  }
}

// All paths are seen from the project's folder, in which the server runs.

export async function readFont(): Promise<PageFile> {
  return { type: 'font/woff2', content: await readFile(FONT) };
}

export async function readStyles(...sheets: readonly string[]): Promise<PageFile> {
  const texts = await Promise.all(sheets.map((sheet) => readFile(sheet, 'utf8')));
  return { type: 'text/css; charset=utf-8', content: texts.join('\n') };
}

/**
 * Puts together what a page runs, from its TypeScript. Inside a function: Safari hangs for good when a frame is removed
 * while a module in it waits at its top level.
 */
export async function bundleScript(entry: string): Promise<PageFile> {
  const { rolldown } = await import('rolldown');
  const bundle = await rolldown({ input: entry, platform: 'browser' });
  const { output } = await bundle.generate({ format: 'esm', minify: true });
  await bundle.close();
  return { type: 'text/javascript; charset=utf-8', content: `(async () => {${output[0].code}})();` };
}
