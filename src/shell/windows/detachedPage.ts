/**
 * The page of a popup window. It has no program of its own: the main page writes this frame into it and draws the
 * content into its root.
 */
export interface DetachedPage {
  /** The content is drawn in here. */
  root: HTMLElement;
  /** Takes away the sign that the content is still coming. */
  uncover(): void;
}

// Written rather than built: only a written document has a doctype, and with it the layout rules of the main page.
// Nothing is ever put into this text.
const FRAME = `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="google" content="notranslate">
    <meta name="viewport" content="width=device-width, initial-scale=1.0">
    <meta name="color-scheme" content="dark">
    <title></title>
    <link rel="icon" href="./images/favicon.svg" type="image/svg+xml">
  </head>
  <body translate="no">
    <div id="detached-window">
      <main id="portal-root">
        <div id="loading-indicator" role="status">
          <div id="loading-ring"></div>
          <div id="loading-label"></div>
        </div>
      </main>
    </div>
  </body>
</html>`;

const STYLES = `
  html, body {
    background: #0f1015;
  }
  body {
    margin: 0;
    overflow: hidden;
  }
  #detached-window {
    position: fixed;
    inset: 0;
    display: flex;
    align-items: center;
    justify-content: center;
    isolation: isolate;
  }
  #portal-root {
    position: relative;
    width: 100%;
    height: 100%;
    overflow: auto;
    background: #191a1f;
  }
  #loading-indicator {
    position: absolute;
    inset: 0;
    z-index: 1;
    display: flex;
    flex-direction: column;
    align-items: center;
    justify-content: center;
    gap: 20px;
    padding: 0 24px;
    background: #191a1f;
    color: #fff;
    font: 500 14px 'Inter Variable', Inter, system-ui, sans-serif;
    text-align: center;
  }
  #loading-indicator[hidden], #loading-label:empty {
    display: none;
  }
  #loading-ring {
    box-sizing: border-box;
    width: 40px;
    height: 40px;
    border: 5px solid rgba(255, 255, 255, 0.2);
    border-top-color: #fff;
    border-radius: 50%;
    animation: turn 1s linear infinite;
  }
  @keyframes turn {
    to { transform: rotate(360deg); }
  }
`;

/**
 * Writes a whole page into a window. Servers may forbid styles that stand in the text of a page, and the window has to
 * look right before any file comes: so they are a sheet of their own.
 */
export function writePage(document: Document, page: string, styles: string): void {
  document.open();
  document.write(page);
  document.close();
  const sheet = new document.defaultView!.CSSStyleSheet();
  sheet.replaceSync(styles);
  document.adoptedStyleSheets = [sheet];
}

export function formatDetachedWindowTitle(title: string): string {
  return `Velmora - ${title}`;
}

/** What a reserved window shows until something takes it over. */
export function showLoadingPage(document: Document, label = ''): void {
  writePage(document, FRAME, STYLES);
  document.title = 'Velmora Poker';
  setLoadingLabel(document, label);
}

export function setLoadingLabel(document: Document, label: string): void {
  getElement(document, 'loading-label').textContent = label;
}

/** Covers what the window has shown, and keeps it covered. */
export function showLastWord(document: Document, word: string): void {
  setLoadingLabel(document, word);
  getElement(document, 'loading-ring').hidden = true;
  getElement(document, 'loading-indicator').hidden = false;
}

/** Replaces whatever the window held. */
export function writeDetachedPage(document: Document, title: string, loadingLabel: string): DetachedPage {
  showLoadingPage(document, loadingLabel);
  document.title = title;
  // By this mark a window that was found by its name is known as one of ours.
  document.body.dataset.detached = 'true';
  const indicator = getElement(document, 'loading-indicator');
  return {
    root: getElement(document, 'portal-root'),
    uncover: () => (indicator.hidden = true),
  };
}

function getElement(document: Document, id: string): HTMLElement {
  const element = document.getElementById(id);
  if (!element) throw new Error(`The popup's page has no ${id}.`);
  return element;
}
