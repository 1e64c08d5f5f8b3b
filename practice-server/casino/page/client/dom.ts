type Attributes = Record<string, string | number | boolean | ((event: Event) => void)>;

/** An element with its attributes, listeners ("onclick") and content. */
export function element(name: string, attributes: Attributes = {}, ...content: (Node | string)[]): HTMLElement {
  const node = document.createElement(name);
  for (const [key, value] of Object.entries(attributes)) {
    if (typeof value === 'function') node.addEventListener(key.slice(2), value);
    else if (typeof value === 'boolean') node.toggleAttribute(key, value);
    else node.setAttribute(key, String(value));
  }
  node.append(...content);
  return node;
}

export function button(text: string, onClick: () => void, className = ''): HTMLButtonElement {
  return element('button', { type: 'button', class: className, onclick: onClick }, text) as HTMLButtonElement;
}

export function picture(src: string, alt = ''): HTMLElement {
  return element('img', { src, alt, draggable: 'false' });
}

export function formatMoney(cents: number): string {
  return (cents / 100).toLocaleString('en', { style: 'currency', currency: 'USD' });
}

export const hasReducedMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;

export function wait(durationMs: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, hasReducedMotion ? 0 : durationMs));
}
