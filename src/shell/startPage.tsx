import { createRoot } from 'react-dom/client';
import { loadSettings, ServerAwayError } from '../core/settings';
import { i18nInitPromise } from '../i18n';
import { skipAnimationRounds } from '../ui/skipAnimationRounds';
import { App } from './App';
import { AppShell } from './AppShell';
import { hideBrokenPictures } from './hideBrokenPictures';
import { installWorker } from './installation/installWorker';
import { keepZoomWhileTyping } from './keepZoomWhileTyping';
import { PageRenewal } from './PageRenewal';
import { MaintenancePage } from './reconnecting/MaintenancePage';
import { StartFailure } from './StartFailure';
import { sharePageTime } from './windows/pageTime';

const RETRY_MS = 3000;

/** Draws nothing before the settings and the first texts are there: the page keeps its dark until then. */
export async function startPage(element: HTMLElement): Promise<void> {
  sharePageTime();
  skipAnimationRounds(window);
  keepZoomWhileTyping(document, navigator);
  hideBrokenPictures(document);
  const root = createRoot(element);
  const settings = await loadSettings().catch((error: unknown) => {
    root.render(
      error instanceof ServerAwayError ? (
        <MaintenancePage reason="server-unavailable" />
      ) : (
        <StartFailure reason={error instanceof Error ? error.message : String(error)} />
      ),
    );
    startAnewWithSettings();
  });
  if (!settings) return;

  await i18nInitPromise;
  const shell = new AppShell(settings);
  root.render(<App shell={shell} />);
  new PageRenewal(shell).start();
  shell.start();
  installWorker(settings.siteBaseUrl);
}

/** An installed page also starts where there is no network. */
function startAnewWithSettings(): void {
  setTimeout(() => void loadSettings().then(() => location.reload(), startAnewWithSettings), RETRY_MS);
}
