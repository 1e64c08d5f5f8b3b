/*
 * Builds small page elements and handles money text and pauses. The wish for reduced motion is
 * read once at load, so a changed setting counts only after a reload.
 */
import { create } from '../../../operator/pages/kit';

export function button(text: string, onClick: () => void, className = ''): HTMLButtonElement {
  return create('button', { type: 'button', className, onclick: onClick }, text);
}

export function picture(src: string, alt = ''): HTMLElement {
  return create('img', { src, alt, draggable: false });
}

/**
 * Takes whole cents: 1250 gives $12.50.
 */
export function formatMoney(cents: number): string {
  return (cents / 100).toLocaleString('en', { style: 'currency', currency: 'USD' });
}

export const hasReducedMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;

export function wait(durationMs: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, hasReducedMotion ? 0 : durationMs));
}
