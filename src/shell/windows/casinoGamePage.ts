import { framedPageSandbox } from '../../account/framedPageSandbox';
import { formatDetachedWindowTitle } from './detachedPage';

export interface CasinoGamePage {
  title: string;
  /** Where the game runs. */
  url: string;
  closeLabel: string;
}

export const casinoGameStyles = `
  html, body {
    width: 100%;
    height: 100%;
    margin: 0;
    overflow: hidden;
    background: #0f1015;
  }
  iframe {
    position: fixed;
    inset: 0;
    width: 100%;
    height: 100%;
    border: 0;
    background: #0f1015;
  }
  body > button {
    position: fixed;
    top: 1rem;
    right: 1rem;
    z-index: 1;
    display: flex;
    width: 40px;
    height: 40px;
    align-items: center;
    justify-content: center;
    padding: 0;
    border: 0;
    border-radius: 50%;
    background: #3a3b40;
    color: #fff;
    cursor: pointer;
  }
  body > button:hover {
    background: #4d4e55;
  }
  body > button:focus-visible {
    outline: 2px solid #7cc4ff;
    outline-offset: 2px;
  }
`;

/** The page around a casino game: the game fills the window, under one button, which `casino-game-window.js` serves. */
export function renderCasinoGamePage({ title, url, closeLabel }: CasinoGamePage): string {
  return `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="google" content="notranslate">
    <meta name="viewport" content="width=device-width, initial-scale=1.0">
    <meta name="color-scheme" content="dark">
    <title>${escapeHtmlText(formatDetachedWindowTitle(title))}</title>
    <link rel="icon" href="./images/favicon.svg" type="image/svg+xml">
  </head>
  <body translate="no" data-detached="true" data-detached-type="casino">
    <button type="button" tabindex="0" aria-label="${escapeHtmlText(closeLabel)}">
      <svg width="20" height="20" viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2.4"
        stroke-linecap="round" aria-hidden="true"><path d="M6 6l12 12M18 6L6 18"/></svg>
    </button>
    <iframe src="${escapeHtmlText(url)}" title="${escapeHtmlText(title)}" sandbox="${framedPageSandbox}"
      allow="autoplay; fullscreen; clipboard-write; encrypted-media; payment"></iframe>
    <script src="./casino-game-window.js"></script>
  </body>
</html>`;
}

export function escapeHtmlText(text: string): string {
  return text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;')
    .replaceAll("'", '&#39;');
}
