import { createRoot } from 'react-dom/client';
import { loadSettings } from '../core/settings';
import { i18nInitPromise } from '../i18n';
import { App } from './App';
import { AppShell } from './AppShell';
import { hideBrokenPictures } from './hideBrokenPictures';
import { keepZoomWhileTyping } from './keepZoomWhileTyping';
import { PageRenewal } from './PageRenewal';
import { StartFailure } from './StartFailure';

/** Draws nothing before the settings and the first texts are there: the page keeps its dark until then. */
export async function startPage(element: HTMLElement): Promise<void> {
  keepZoomWhileTyping(document, navigator);
  hideBrokenPictures(document);
  const root = createRoot(element);
  const settings = await loadSettings().catch((error: unknown) => {
    root.render(<StartFailure reason={error instanceof Error ? error.message : String(error)} />);
  });
  if (!settings) return;

  await i18nInitPromise;
  const shell = new AppShell(settings);
  root.render(<App shell={shell} />);
  new PageRenewal(shell).start();
  shell.start();
}
