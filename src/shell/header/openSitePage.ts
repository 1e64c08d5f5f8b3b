import { siteUrlWithSessionToken } from '../../core/connection/siteLinks';

/** A page of the operator's, signed in, which gets no hold of the client that opens it. */
export function openSitePage(path: string): void {
  window.open(siteUrlWithSessionToken(path), '_blank', 'noopener,noreferrer');
}
