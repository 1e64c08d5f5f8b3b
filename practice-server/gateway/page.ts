/** A page of one message, in the colours of the client. `more` is markup of our own. */
export function renderPage(title: string, text: string, more = ''): string {
  return `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>${title}</title>
    <link rel="icon" href="data:," />
    <style>
      body { margin: 0; min-height: 100vh; display: grid; place-content: center; background: #191a1f; color: #e9eaef;
        font: 16px/1.6 Inter, system-ui, sans-serif; }
      main { max-width: 34rem; padding: 2rem; }
      h1 { font-size: 1.5rem; line-height: 1.3; }
      p { color: #c8cad4; }
      button { padding: 0.75rem 1.5rem; border: 0; border-radius: 6px; background: #e5134d; color: #fff; font: inherit;
        font-weight: 600; cursor: pointer; }
      button:focus-visible { outline: 2px solid #fff; outline-offset: 2px; }
    </style>
  </head>
  <body>
    <main>
      <h1>${title}</h1>
      <p>${text}</p>
      ${more}
    </main>
  </body>
</html>
`;
}

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
