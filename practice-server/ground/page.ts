/**
 * Builds small HTML pages as strings. The styles are written into each page, while the font and
 * the pictures are loaded from paths on the same server. Nothing is kept between calls, so a
 * caller can render a page once and send it many times, as the web server does with its fixed
 * ones.
 */
const style = `
  @font-face { font-family: Inter; src: url('/site/pages/files/inter.woff2') format('woff2'); font-display: swap; font-weight: 100 900; }
  :root { color-scheme: dark; }
  * { box-sizing: border-box; }
  body { display: grid; min-height: 100vh; margin: 0; padding: 24px; place-content: center; justify-items: center; gap: 28px;
    background: radial-gradient(closest-side at 34% 40%, #43142a, transparent) fixed,
      radial-gradient(closest-side at 66% 62%, #221f42, transparent) fixed, #191a1f;
    color: #f1f2f6; font: 450 16px/1.55 Inter, system-ui, sans-serif; }
  header { display: flex; align-items: center; gap: 12px; font-weight: 650; }
  header img:first-child { height: 44px; }
  header img:last-child { height: 20px; }
  main { width: 100%; max-width: 504px; padding: 36px 40px; border-radius: 14px; background: rgba(25, 26, 31, 0.9);
    box-shadow: inset 0 0 0 1px rgba(255, 255, 255, 0.09), 0 30px 90px rgba(0, 0, 0, 0.55); }
  h1 { margin: 0 0 12px; font-size: 24px; line-height: 1.25; text-wrap: balance; }
  p, ol { margin: 0 0 16px; color: #c3c7d3; }
  main > :last-child { margin-bottom: 0; }
  ol { display: grid; padding-left: 20px; gap: 8px; }
  table { width: 100%; border-collapse: collapse; font-size: 14px; font-variant-numeric: tabular-nums; }
  td { padding: 9px 0 9px 12px; border-top: 1px solid rgba(255, 255, 255, 0.08); color: #c3c7d3; text-align: right; white-space: nowrap; }
  td:first-child { padding-left: 0; color: #f1f2f6; font-weight: 600; text-align: left; white-space: normal; }
  li::marker { color: #ff5c86; font-weight: 650; }
  b { color: #f1f2f6; font-weight: 650; }
  button { width: 100%; height: 44px; border: 0; border-radius: 6px; background: #e5134d; color: #fff; font: inherit;
    font-weight: 650; cursor: pointer; }
  button:hover { background: #ef1552; }
  button:focus-visible { outline: 2px solid #fff; outline-offset: 2px; }
  @media (max-width: 599px) { main { padding: 28px 24px; } }
`;

/** A page of one message that looks like the client. `more` is markup of our own. */
export function renderPage(title: string, text: string, more = ''): string {
  // All three arguments go in as markup, so free text such as a player's name has to pass through
  // `escapeHtml` first. The title appears twice, in the tab and as the heading. When `more` is
  // empty the paragraph is the last child of `main` and loses its lower margin by the style above.
  return `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${title}</title>
    <link rel="icon" href="/images/favicon.svg" />
    <style>${style}</style>
  </head>
  <body>
    <header><img src="/images/app-icon.svg" alt="" /><img src="/images/logo.svg" alt="Velmora Poker" /></header>
    <main>
      <h1>${title}</h1>
      <p>${text}</p>
      ${more}
    </main>
  </body>
</html>
`;
}

/**
 * Makes text fit for an element's content or a quoted attribute, since both kinds of quotes are
 * replaced.
 */
export function escapeHtml(text: string): string {
  // Each character becomes its numeric reference: `<` has code 60 and turns into `&#60;`. One pass
  // handles the ampersand together with the others, so the ampersands it writes are not escaped
  // again.
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
