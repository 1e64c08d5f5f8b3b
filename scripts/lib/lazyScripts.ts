import { resolve } from 'node:path';
import { normalizePath, type Plugin } from 'vite';

const startPage = 'index.html';
const replayPage = 'hand-replay.html';

/** Parts that always come together. What several of these files need lies in the first. */
const jointFiles = [
  // By itself: with it the link to the server opens, while the rest is still on its way.
  { name: 'controller', parts: ['src/shell/controllerFeatures.ts'] },
  {
    name: 'signedIn',
    parts: [
      'src/shell/SignedInLayout.tsx',
      'src/shell/home/desktop/DesktopHomeLobby.tsx',
      'src/shell/home/mobile/MobileHomeLobby.tsx',
      'src/cash/launcher/QuickJoinLauncher.tsx',
    ],
  },
  { name: 'table', parts: ['src/table/view/GameRoomView.tsx'] },
];
const replay = { name: 'replay', parts: [replayPage, 'src/replay/HandReplayGameRoomAdapter.tsx'] };
/** These also come where nobody has signed in. What they need lies apart, so that they don't bring all the rest. */
const guests = [
  replay,
  { name: 'menu', parts: ['src/ui/SearchMenuPanel.tsx'] },
  { name: 'chips', parts: ['src/table/chips/ChipStack.tsx'] },
];

type FindModules = (files: readonly string[]) => ReadonlySet<string>;

/**
 * Scripts that a page imports at once lie beside its own in assets/, and all that come later in assets/lazy/. What always
 * comes together lies in one file, as do its styles: over a slow network a small file takes as long as a large one.
 */
export function lazyScripts(): Plugin {
  // The bundler's own helpers have a file of their own, which all others import.
  const startModules = new Set(['\0rolldown/runtime.js']);
  let findFile: (id: string) => string | null;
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
            codeSplitting: {
              groups: [{ debugName: 'joint files', name: (id) => findFile(id) }],
              // What a module imports has a place of its own.
              includeDependenciesRecursively: false,
            },
          },
        },
      },
    }),
    buildEnd(error) {
      if (error) return;
      const findModules: FindModules = (files) => {
        const modules = new Set<string>();
        const visit = (id: string): void => {
          if (modules.has(id)) return;
          modules.add(id);
          this.getModuleInfo(id)?.importedIds.forEach(visit);
        };
        for (const file of files) {
          const id = normalizePath(resolve(file));
          if (!this.getModuleInfo(id)) this.error(`The client has no ${file}, which was to share a file with others.`);
          visit(id);
        }
        return modules;
      };
      for (const id of findModules([startPage, replayPage])) startModules.add(id);
      findFile = joinModules(findModules);
    },
  };
}

/**
 * Says in which file a module lies, or null where the bundler may choose. No two files need each other, which would run
 * modules before those that they import: whoever needs a module also needs its imports.
 */
function joinModules(findModules: FindModules): (id: string) => string | null {
  const startModules = findModules([startPage]);
  const replayModules = findModules(replay.parts);
  const find = ({ name, parts }: typeof replay) => ({ name, modules: findModules(parts) });
  const files = jointFiles.map(find);
  const users = guests.map(find);
  return (id) => {
    if (startModules.has(id)) return replayModules.has(id) ? 'bothPages' : null;
    const file = files.find(({ modules }) => modules.has(id));
    if (!file) return null;
    return [file, ...users.filter(({ modules }) => modules.has(id))].map(({ name }) => name).join('-');
  };
}
