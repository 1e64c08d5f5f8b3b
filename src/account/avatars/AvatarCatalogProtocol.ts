/*
 * Turns messages to and from the server into promises for the avatar catalog and for the player's
 * choice. A request is stored as a pending answer and then sent; a handler called with the
 * server's message later finds it and settles it, or else the timeout does. There is one catalog
 * request at a time, while choices run side by side, told apart by their request IDs. A choice
 * needs a catalog in the cache, so the catalog has to be fetched first.
 */
import type { Timers } from '../../core/environment';
import type { ServerClock } from '../../core/ServerClock';
import { t } from '../../i18n/textFiles';
import type { AvatarCatalog } from '../../protocol/avatars';
import { isRecord, toRecord, trimmedOrUndefined, type JsonRecord } from '../../protocol/values';
import { findCatalogAvatarById } from './findCatalogAvatar';
import { parseAvatarCatalog, parseAvatarUrl, type AvatarAddressRule } from './parseAvatarCatalog';
import { findRequest, PendingAnswer } from './PendingAnswer';

const ANSWER_TIMEOUT_MS = 15_000;
const LONGEST_REQUEST_ID = 128;

export const SELECTION_PREFIX = 'avatar-select';

/** After these, what the client knows of the catalog is no longer true. */
const codesOfStaleCatalog = new Set([
  'AVATAR_NOT_AVAILABLE',
  'AVATAR_NOT_FOUND',
  'INVALID_AVATAR_ID',
  'STALE_AVATAR_CATALOG',
]);

/**
 * The options are also the rule for addresses, so they are passed to the parsers as they are.
 */
export interface AvatarCatalogProtocolOptions extends AvatarAddressRule {
  readonly timers: Timers;
  readonly serverClock: Pick<ServerClock, 'now'>;
  /** False when nothing can be sent now. */
  readonly send: (event: 'requestAvatarCatalog' | 'selectPredefinedAvatar', data: JsonRecord) => boolean;
}

/** Fetches the server's pictures, and tells it which one the player has chosen. */
export class AvatarCatalogProtocol {
  private cachedCatalog: AvatarCatalog | null = null;
  private pendingCatalogRequest: PendingAnswer<AvatarCatalog> | null = null;
  private readonly pendingSelections = new Map<string, PendingAnswer<void>>();
  /**
   * Raised by each reset and written into the request IDs.
   */
  private sessionEpoch = 0;
  private requestSequence = 0;

  constructor(private readonly options: AvatarCatalogProtocolOptions) {}

  getCachedCatalog(): AvatarCatalog | null {
    return this.cachedCatalog;
  }

  /**
   * Answers from the cache without a message if it can; `refreshCatalog` asks the server even when
   * a catalog is cached.
   */
  requestCatalog(): Promise<AvatarCatalog> {
    return this.cachedCatalog ? Promise.resolve(this.cachedCatalog) : this.refreshCatalog();
  }

  /** All who ask while an answer is awaited share it. */
  refreshCatalog(): Promise<AvatarCatalog> {
    if (this.pendingCatalogRequest) return this.pendingCatalogRequest.promise;
    const request = this.expectAnswer<AvatarCatalog>(t('Avatars:errors.catalogLate'), () => {
      this.pendingCatalogRequest = null;
    });
    // Stored before sending, so that whatever settles the request, even a refused send, finds it
    // in place to be cleared.
    this.pendingCatalogRequest = request;
    if (!this.options.send('requestAvatarCatalog', {})) request.reject(t('Avatars:errors.notConnected'));
    return request.promise;
  }

  /** Settles when the server has taken the choice. */
  selectAvatar(avatarId: string): Promise<void> {
    // Before a catalog has arrived, any ID is refused just like an unknown one, and nothing is
    // sent.
    const avatar = this.cachedCatalog && findCatalogAvatarById(this.cachedCatalog, avatarId);
    if (!avatar) return Promise.reject(new Error(t('Avatars:errors.notOffered')));
    const requestId = this.createRequestId();
    const selection = this.expectAnswer<void>(t('Avatars:errors.selectionLate'), () => {
      this.pendingSelections.delete(requestId);
    });
    this.pendingSelections.set(requestId, selection);
    const isSent = this.options.send('selectPredefinedAvatar', { requestId, avatarId: avatar.avatarId });
    if (!isSent) selection.reject(t('Avatars:errors.notConnected'));
    return selection.promise;
  }

  // The handlers answer whether the message belonged to something that was asked here.

  handleCatalog(data: unknown): boolean {
    const request = this.pendingCatalogRequest;
    if (!request) return false;
    try {
      // If parsing throws, nothing is assigned: the earlier catalog stays, and those who wait get
      // the error. The message still counts as an answer, so the result is true.
      this.cachedCatalog = parseAvatarCatalog(data, this.options);
      request.resolve(this.cachedCatalog);
    } catch (error) {
      request.reject(error as Error);
    }
    return true;
  }

  handleCatalogFailure(data: unknown): boolean {
    // Held in a constant because rejecting may clear the field, and the result must tell whether a
    // request was there before.
    const request = this.pendingCatalogRequest;
    request?.reject(trimmedOrUndefined(toRecord(data).message) ?? t('Avatars:errors.catalogFailed'));
    return request !== null;
  }

  handleAvatarUpdate(data: unknown): boolean {
    // A message with a bad address settles nothing, even if its ID fits: the choice waits on for a
    // valid answer or the timeout.
    if (!isRecord(data) || !this.isAvatarUrl(data.avatarUrl)) return false;
    const selection = findRequest(this.pendingSelections, data.requestId);
    selection?.resolve();
    return selection !== undefined;
  }

  handleAvatarUpdateFailure(data: unknown): boolean {
    if (!isRecord(data)) return false;
    const selection = findRequest(this.pendingSelections, data.requestId);
    if (!selection) return false;
    // Happens only for a choice that was made here. The next `requestCatalog` then asks the server
    // again.
    if (codesOfStaleCatalog.has(trimmedOrUndefined(data.code) ?? '')) this.cachedCatalog = null;
    selection.reject(
      trimmedOrUndefined(data.message) ?? trimmedOrUndefined(data.error) ?? t('Avatars:errors.selectionFailed'),
    );
    return true;
  }

  /**
   * Ends the session: the catalog is forgotten and all who wait are refused with the reason. A
   * choice may take itself out of the map during the loop, which a Map allows.
   */
  reset(reason = 'Avatar request was cancelled.'): void {
    this.sessionEpoch += 1;
    this.cachedCatalog = null;
    this.pendingCatalogRequest?.reject(reason);
    for (const selection of this.pendingSelections.values()) selection.reject(reason);
  }

  private expectAnswer<Answer>(timeoutMessage: string, onSettled: () => void): PendingAnswer<Answer> {
    return new PendingAnswer(this.options.timers, { timeoutMs: ANSWER_TIMEOUT_MS, timeoutMessage, onSettled });
  }

  /** Those of two sessions never repeat. */
  private createRequestId(): string {
    // The sequence runs on through resets. In session 0, at server time 1000, the first ID is
    // "avatar-select-s0-1000-1"; the 36th choice would end in "10", as the count is written in
    // base 36.
    this.requestSequence += 1;
    const parts = [`s${this.sessionEpoch}`, this.options.serverClock.now(), this.requestSequence.toString(36)];
    return [SELECTION_PREFIX, ...parts].join('-').slice(0, LONGEST_REQUEST_ID);
  }

  private isAvatarUrl(value: unknown): boolean {
    try {
      // The parser throws for a bad address. Here that becomes false, so that a malformed message
      // is ignored and doesn't break the handler.
      return parseAvatarUrl(value, 'avatarUrl', this.options) !== '';
    } catch {
      return false;
    }
  }
}
