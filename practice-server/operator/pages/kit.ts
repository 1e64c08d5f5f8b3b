/** What the operator's pages share. They run in frames of the client, which they reach by window messages alone. */

/** Opens this page for its visitor. The client knows it, too. */
export const visitId = new URLSearchParams(location.search).get('visit') ?? '';

export const isFramed = window.parent !== window;

type Child = Node | string | false | null | undefined;
type Properties<Tag extends keyof HTMLElementTagNameMap> = Partial<Omit<HTMLElementTagNameMap[Tag], 'style'>>;

/** Texts become text nodes: what players write can never be markup. */
export function create<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Properties<Tag> = {},
  ...children: Child[]
): HTMLElementTagNameMap[Tag] {
  const element = Object.assign(document.createElement(tag), properties);
  element.append(...children.filter((child) => child !== false && child !== null && child !== undefined));
  return element;
}

export function createIcon(paths: string): SVGSVGElement {
  const icon = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  icon.setAttribute('viewBox', '0 0 24 24');
  icon.setAttribute('class', 'icon');
  icon.setAttribute('aria-hidden', 'true');
  const path = document.createElementNS(icon.namespaceURI, 'path');
  path.setAttribute('d', paths);
  icon.append(path);
  return icon as SVGSVGElement;
}

export const icons = {
  close: 'M18 6 6 18M6 6l12 12',
  plus: 'M5 12h14M12 5v14',
  send: 'M22 2 11 13M22 2l-7 20-4-9-9-4z',
  gift: 'M12 7v14M20 11v8a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2v-8M3 7h18v4H3zM7.5 7a2.5 2.5 0 1 1 0-5C11 2 12 7 12 7s1-5 4.5-5a2.5 2.5 0 0 1 0 5',
  trophy:
    'M6 9H4.5a2.5 2.5 0 0 1 0-5H6m12 5h1.5a2.5 2.5 0 0 0 0-5H18M4 22h16M10 15v2.5c0 2-3 2-3 4.5M14 15v2.5c0 2 3 2 3 4.5M18 2H6v7a6 6 0 0 0 12 0z',
  detach: 'M15 3h6v6M10 14 21 3M18 13v6a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2h6',
  check: 'M20 6 9 17l-5-5',
};

/** Asks this page's own server. Fails with a text for the visitor. */
export async function ask<Answer = unknown>(action: string, wish: unknown = {}): Promise<Answer> {
  const address = `${location.pathname}/${action}?visit=${encodeURIComponent(visitId)}`;
  const response = await fetch(address, { method: 'POST', body: JSON.stringify(wish) }).catch(() => null);
  if (!response) throw new Error('The server can’t be reached. Try again in a moment.');
  const answer = (await response.json()) as Answer & { error?: string };
  if (!response.ok) throw new Error(answer.error ?? 'Something went wrong.');
  return answer;
}

/** Whoever frames this page has opened the visit, so the client needs no other name here. */
export function tellClient(type: string, fields: object = {}): void {
  if (isFramed) window.parent.postMessage({ type, ...fields }, '*');
}

export function formatMoney(dollars: number): string {
  return dollars.toLocaleString('en-US', {
    style: 'currency',
    currency: 'USD',
    minimumFractionDigits: Number.isInteger(dollars) ? 0 : 2,
  });
}

export function createIconButton(label: string, icon: string, onclick: () => void): HTMLButtonElement {
  return create(
    'button',
    { type: 'button', className: 'iconButton', ariaLabel: label, title: label, onclick },
    createIcon(icon),
  );
}

export function show(...content: Child[]): void {
  document.body.replaceChildren(...content.filter((child) => child !== false && child !== null && child !== undefined));
}

/** For a page that has nothing to show. */
export function showMessage(text: string): void {
  show(create('main', { className: 'card message' }, create('p', {}, text)));
}

export function describeError(error: unknown): string {
  return error instanceof Error ? error.message : 'Something went wrong.';
}

/** Tells the client how tall the page is, now and whenever that changes. */
export function reportSize(type: string, element: HTMLElement, width: number): void {
  new ResizeObserver(() => tellClient(type, { width, height: element.offsetHeight })).observe(element);
}
