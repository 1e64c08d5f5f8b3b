/** What markup says. It is read in a document that runs no scripts and loads no pictures. */
export function toPlainNotificationText(markup: string): string {
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  for (const code of body.querySelectorAll('script, style, template')) code.remove();
  return (body.textContent ?? '').replace(/\s+/g, ' ').trim();
}
