/*
 * Turns the page's address and referrer into a source tied to one channel and one parent origin.
 * The kind of source is checked first, then the origin is settled, and the channel is left to the
 * source's constructor. Each of these checks throws a `HandReplaySourceError` with its own code.
 */
import { HandReplaySourceError } from './HandReplaySourceError';
import { normalizeParentOrigin, referrerOrigin } from './parentOrigin';
import { ParentMessageHandReplaySource } from './ParentMessageHandReplaySource';

/** From the page's own address: `?channel=…` and, where the browser doesn't name the framing page, `&parentOrigin=…`. */
export function createHandReplaySourceFromLocation(
  address = window.location.href,
  referrer = document.referrer,
  hostWindow: Window = window,
): ParentMessageHandReplaySource {
  const { searchParams } = new URL(address);
  const source = searchParams.get('source')?.trim() || 'parent';
  if (source !== 'parent') {
    throw new HandReplaySourceError('invalid_source', `Unsupported hand replay source '${source}'.`);
  }
  const parentOrigin = chooseParentOrigin(searchParams.get('parentOrigin'), referrerOrigin(referrer));
  return new ParentMessageHandReplaySource({ channel: searchParams.get('channel') ?? '', parentOrigin, hostWindow });
}

function chooseParentOrigin(parameter: string | null, ofReferrer: string | null): string {
  // Only an absent parameter falls back to the referrer; one that is present but malformed throws
  // here.
  const configured = parameter === null ? null : normalizeParentOrigin(parameter);
  const parentOrigin = configured ?? ofReferrer;
  if (!parentOrigin) {
    throw invalidOrigin('A parentOrigin query parameter or an HTTP(S) iframe referrer is required.');
  }
  // Where the browser names a referrer, the parameter can't overrule it. Without one, the
  // parameter alone decides.
  if (ofReferrer && ofReferrer !== parentOrigin) {
    throw invalidOrigin('The configured hand replay parent origin does not match the iframe referrer.');
  }
  return parentOrigin;
}

function invalidOrigin(message: string): HandReplaySourceError {
  return new HandReplaySourceError('invalid_parent_origin', message);
}
