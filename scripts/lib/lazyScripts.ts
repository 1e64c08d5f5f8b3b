import type { Plugin } from 'vite';

/** Scripts that a page imports at once lie beside its own in assets/, and all that come later in assets/lazy/. */
export function lazyScripts(): Plugin {
  const startModules = new Set<string>();
  return {
    name: 'lazy-scripts',
    apply: 'build',
    config: () => ({
      build: {
        rolldownOptions: {
          output: {
            entryFileNames: 'assets/[name]-[hash].js',
            chunkFileNames: ({ moduleIds }) =>
              moduleIds.some((id) => startModules.has(id)) ? 'assets/[name]-[hash].js' : 'assets/lazy/[name]-[hash].js',
          },
        },
      },
    }),
    buildEnd() {
      const visit = (id: string): void => {
        if (startModules.has(id)) return;
        startModules.add(id);
        this.getModuleInfo(id)?.importedIds.forEach(visit);
      };
      for (const id of this.getModuleIds()) if (this.getModuleInfo(id)?.isEntry) visit(id);
    },
  };
}
