const ZOOMING_DEVICES = /iPhone|iPad|iPod|Macintosh/;

/**
 * Some telephones and tablets enlarge the page for every field that is typed into, and leave it so. A highest scale
 * keeps them from it; two fingers still enlarge the page there, which on others it would prevent.
 */
export function keepZoomWhileTyping(page: Document, { userAgent }: Navigator): void {
  const viewport = page.querySelector<HTMLMetaElement>('meta[name="viewport"]');
  if (viewport && ZOOMING_DEVICES.test(userAgent)) viewport.content += ', maximum-scale=1';
}
