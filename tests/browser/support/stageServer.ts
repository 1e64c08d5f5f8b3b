import { mkdtemp, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import react from '@vitejs/plugin-react';
import { build, preview } from 'vite';

export interface StageServer {
  /** Ends in a slash. */
  address: string;
  close(): Promise<void>;
}

const settings = { configFile: false, base: './', logLevel: 'error' } as const;

/** Builds pages that show parts of the client on their own, and serves them with the client's pictures and texts. */
export async function serveStage(...pages: string[]): Promise<StageServer> {
  const folder = await mkdtemp(join(tmpdir(), 'stage-'));
  await build({
    ...settings,
    plugins: [react()],
    publicDir: false,
    build: {
      outDir: folder,
      emptyOutDir: true,
      target: 'es2022',
      rolldownOptions: { input: pages.map((page) => resolve(page)) },
    },
  });
  for (const name of ['images', 'locales', 'audio']) await symlink(resolve('public', name), join(folder, name));
  const server = await preview({ ...settings, build: { outDir: folder }, preview: { host: '127.0.0.1', port: 0 } });
  return {
    address: server.resolvedUrls!.local[0]!,
    close: async () => {
      await server.close();
      await rm(folder, { recursive: true, force: true });
    },
  };
}
