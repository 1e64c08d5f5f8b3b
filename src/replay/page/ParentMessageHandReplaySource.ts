/*
 * Talks with the framing page through `postMessage`, bound to one channel and one origin that the
 * constructor checks. `load` starts listening, sends the ready message and settles with the first
 * load message that fits, or fails on a timeout, an abort or a malformed message. The three notify
 * methods post a status through the same `postStatus` and can throw, which their callers have to
 * handle.
 */
import {
  HAND_REPLAY_PROTOCOL_VERSION,
  handReplayMessageTypes,
  isHandReplayLoadMessage,
  validateViewerPreferencesMessage,
  type HandReplayLoadMessage,
} from './handReplayMessages';
import { HandReplaySourceError } from './HandReplaySourceError';
import { normalizeParentOrigin } from './parentOrigin';
import type { HandReplayViewerPreferences } from './viewerPreferences';

const HAND_REPLAY_SOURCE_TIMEOUT_MS = 30_000;
const CHANNEL = /^[A-Za-z0-9._~-]{8,200}$/;

export interface HandReplayLoadResult {
  /** Whatever came: it is still to be checked. */
  payload: unknown;
  viewerPreferences?: HandReplayViewerPreferences;
  sourceKind: 'parent-message';
  sourceOrigin: string;
}

export interface HandReplayFailure {
  code: string;
  message: string;
}

export interface ParentMessageOptions {
  channel: string;
  parentOrigin: string;
  timeoutMs?: number;
  hostWindow?: Window;
}

/** Gets the replay from the page that frames this one, and reports to it. Hears and tells nobody else. */
export class ParentMessageHandReplaySource {
  readonly kind = 'parent-message';
  private readonly channel: string;
  private readonly parentOrigin: string;
  private readonly timeoutMs: number;
  private readonly hostWindow: Window;

  /**
   * The timeout falls back to 30,000 ms when it is absent, zero, negative or not finite; 5000 is
   * kept as it is.
   */
  constructor({ channel, parentOrigin, timeoutMs = NaN, hostWindow = window }: ParentMessageOptions) {
    this.channel = validateHandReplayChannel(channel);
    this.parentOrigin = normalizeParentOrigin(parentOrigin);
    this.timeoutMs = Number.isFinite(timeoutMs) && timeoutMs > 0 ? timeoutMs : HAND_REPLAY_SOURCE_TIMEOUT_MS;
    this.hostWindow = hostWindow;
  }

  /** Asks for the replay and takes the first one that is sent. */
  load(signal?: AbortSignal): Promise<HandReplayLoadResult> {
    const { hostWindow } = this;
    // One signal takes off both listeners, whichever way the wait ends.
    const settled = new AbortController();
    const untilSettled = { signal: settled.signal };
    let timer = 0;
    const answer = new Promise<HandReplayLoadResult>((resolve, reject) => {
      if (hostWindow.parent === hostWindow) {
        // Thrown inside the promise's executor, so the caller gets a rejection and not a
        // synchronous error.
        throw new HandReplaySourceError('not_embedded', 'Parent-message hand replays must run inside an iframe.');
      }
      const cancel = (): void => reject(new HandReplaySourceError('aborted', 'Hand replay loading was cancelled.'));
      // A signal that is already aborted fires no further event, so the listener below would never
      // hear of it.
      if (signal?.aborted) return cancel();

      hostWindow.addEventListener(
        'message',
        ({ source, origin, data }) => {
          // Both must hold: the window could have moved on to another origin, and another window
          // could share the origin.
          const isFromParent = source === hostWindow.parent && origin === this.parentOrigin;
          if (!isFromParent || !isHandReplayLoadMessage(data, this.channel)) return;
          try {
            resolve({ ...readLoadMessage(data), sourceKind: this.kind, sourceOrigin: origin });
          } catch (error) {
            // A message that fits the channel but has bad contents ends the load; a message that
            // doesn't fit is passed over and the wait goes on.
            reject(error as Error);
          }
        },
        untilSettled,
      );
      signal?.addEventListener('abort', cancel, untilSettled);
      timer = hostWindow.setTimeout(() => {
        const message = 'Timed out while waiting for hand replay data from the embedding page.';
        reject(new HandReplaySourceError('source_timeout', message));
      }, this.timeoutMs);
      // Comes last, when the listener and the timer are in place, so that no answer is missed. If
      // posting throws, the promise rejects and the cleanup below still runs.
      this.askForReplay();
    });
    return answer.finally(() => {
      settled.abort();
      hostWindow.clearTimeout(timer);
    });
  }

  notifyLoaded(): void {
    this.postStatus(handReplayMessageTypes.loaded);
  }

  notifyCompleted(): void {
    this.postStatus(handReplayMessageTypes.completed);
  }

  notifyError({ code, message }: HandReplayFailure): void {
    this.postStatus(handReplayMessageTypes.error, { code, message });
  }

  private askForReplay(): void {
    try {
      this.postStatus(handReplayMessageTypes.ready);
    } catch (error) {
      const reason = (error instanceof Error && error.message) || 'transport failure';
      throw new HandReplaySourceError('transport_error', `Could not contact the hand replay embedding page: ${reason}`);
    }
  }

  private postStatus(type: string, error?: HandReplayFailure): void {
    const message = {
      type,
      protocolVersion: HAND_REPLAY_PROTOCOL_VERSION,
      channel: this.channel,
      ...(error && { error }),
    };
    // With the target origin given, the browser drops the message if the parent has another origin
    // by then.
    this.hostWindow.parent.postMessage(message, this.parentOrigin);
  }
}

function validateHandReplayChannel(text: string): string {
  const channel = text.trim();
  if (CHANNEL.test(channel)) return channel;
  throw new HandReplaySourceError(
    'invalid_channel',
    'The hand replay channel must be an 8-200 character URL-safe nonce.',
  );
}

function readLoadMessage(message: HandReplayLoadMessage): Pick<HandReplayLoadResult, 'payload' | 'viewerPreferences'> {
  // A payload that is present but undefined passes here; judging its value is left to
  // `loadHandReplay`.
  if (!Object.hasOwn(message, 'payload')) {
    throw new HandReplaySourceError('invalid_message', 'The hand replay load message does not contain a payload.');
  }
  const { payload } = message;
  // Leaves the key out when the message has none, since the validator would refuse undefined.
  if (!Object.hasOwn(message, 'viewerPreferences')) return { payload };
  return { payload, viewerPreferences: validateViewerPreferencesMessage(message.viewerPreferences) };
}
