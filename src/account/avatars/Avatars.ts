/*
 * Sends the player's choice or upload of a picture to the server and writes the pictures it
 * reports into the model. Choices and the catalog are left to AvatarCatalogProtocol, while uploads
 * wait in a map of their own, by request id. An answer is offered to the protocol first and to the
 * uploads only if the protocol doesn't take it. Results reach the player as notices, and the code
 * takes care that one failure isn't told twice.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { AvatarOperations } from '../../core/controller/operations';
import { isOnline } from '../../core/model/AppState';
import { getSettings } from '../../core/settings';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { toIdentifier, toRecord, trimmedOrUndefined } from '../../protocol/values';
import { AvatarCatalogProtocol, SELECTION_PREFIX } from './AvatarCatalogProtocol';
import { readAsBase64, validateAvatarFile } from './avatarFile';
import { findRequest, PendingAnswer } from './PendingAnswer';

/**
 * Counted from the start of the upload, so reading the file and waiting for the link use up the
 * same 15 seconds.
 */
const AVATAR_UPLOAD_TIMEOUT_MS = 15_000;
const FAILURE_NOTICE_MS = 5000;
const SUCCESS_NOTICE_MS = 3000;

/** The players' pictures: the player's own is chosen or uploaded here, and everybody's are kept up to date. */
export class Avatars implements AvatarOperations {
  private readonly avatarCatalogProtocol: AvatarCatalogProtocol;
  /**
   * An entry is here just as long as its answer is unsettled: PendingAnswer removes it through
   * onSettled, whatever the outcome.
   */
  private readonly avatarUploadRequests = new Map<string, PendingAnswer<void>>();

  constructor(private readonly context: ControllerContext) {
    this.avatarCatalogProtocol = new AvatarCatalogProtocol({
      timers: context.timers,
      serverClock: context.serverClock,
      allowInsecure: getSettings().allowInsecureAvatars,
      // False tells the protocol that nothing was sent. An upload has no such check and is handed
      // to the connection even while the link is down.
      send: (event, data) => {
        if (!this.canSendAvatarRequest()) return false;
        context.connection.send('player', event, data as never);
        return true;
      },
    });
    // Ends what waits in the catalog protocol. Uploads are left alone, so they can outlast a short
    // break.
    context.lifetimes.link.atEnd(() => this.resetAvatarCatalogProtocol(context.texts.t('Avatars:errors.linkLost')));
  }

  /**
   * The public members are arrow functions in fields, so they keep their `this` when they are
   * handed on by themselves.
   */
  readonly getCachedAvatarCatalog: AvatarOperations['getCachedAvatarCatalog'] = () =>
    this.avatarCatalogProtocol.getCachedCatalog();
  readonly requestAvatarCatalog: AvatarOperations['requestAvatarCatalog'] = () =>
    this.avatarCatalogProtocol.requestCatalog();
  readonly refreshAvatarCatalog: AvatarOperations['refreshAvatarCatalog'] = () =>
    this.avatarCatalogProtocol.refreshCatalog();
  readonly handleAvatarCatalog = (data: unknown): void => void this.avatarCatalogProtocol.handleCatalog(data);
  readonly handleAvatarCatalogFailed = (data: unknown): void =>
    void this.avatarCatalogProtocol.handleCatalogFailure(data);
  readonly resetAvatarCatalogProtocol = (reason: string): void => this.avatarCatalogProtocol.reset(reason);

  /** Settles when the server has taken the choice. */
  readonly selectPredefinedAvatar = async (avatarId: string): Promise<void> => {
    try {
      await this.avatarCatalogProtocol.selectAvatar(avatarId);
    } catch (error) {
      // The broken link has taken away the picker, too, which would have said so.
      const { connected, user } = this.context.model.getState();
      if (!connected && user.authenticated) this.showFailure((error as Error).message);
      throw error;
    }
  };

  /** Settles when the server has taken the picture. Every failure is also shown. */
  readonly uploadAvatar = async (file: File): Promise<void> => {
    try {
      await this.upload(file);
    } catch (error) {
      // A refused file, a player who isn't signed in, a failed reading, the time limit and the
      // server's refusal all arrive here as rejections. That is why upload() shows nothing itself.
      this.showFailure((error as Error).message);
      throw error;
    }
  };

  readonly handleAvatarUpdate = (data: unknown): void => {
    const { avatarUrl, userId, requestId } = toRecord(data);
    const address = trimmedOrUndefined(avatarUrl);
    // A blank address changes no picture and settles nothing: a request that waits goes on
    // waiting.
    if (!address) return;
    const ownId = this.context.model.getState().user.id;
    const ownerId = toIdentifier(userId)?.trim() || ownId;
    // The model changes before the promise is settled, so whoever waited finds the new picture
    // there.
    this.showAvatar(ownerId, address);
    if (ownerId !== ownId) return;

    const tookSelection = this.avatarCatalogProtocol.handleAvatarUpdate(data);
    // An answer without a requestId would fit a waiting choice and a single waiting upload alike.
    // Asking for the upload only when no choice took it keeps one answer from settling both.
    const upload = tookSelection ? undefined : findRequest(this.avatarUploadRequests, requestId);
    upload?.resolve();
    if (tookSelection || upload) this.showSuccess();
  };

  readonly handleAvatarUpdateFailed = (data: unknown): void => {
    const { requestId, message } = toRecord(data);
    const tookSelection = this.avatarCatalogProtocol.handleAvatarUpdateFailure(data);
    // A choice that no longer waits has had its end already, so a late refusal of it is dropped. A
    // refusal without a requestId reads 'undefined' here and goes on.
    const isForgottenSelection = !tookSelection && String(requestId).startsWith(`${SELECTION_PREFIX}-`);
    if (isForgottenSelection) return;
    const textKey = tookSelection ? 'Avatars:errors.selectionFailed' : 'Avatars:errors.uploadFailed';
    const text = trimmedOrUndefined(message) ?? this.context.texts.t(textKey);
    const upload = tookSelection ? undefined : findRequest(this.avatarUploadRequests, requestId);
    // Rejecting is enough for a waiting upload, as uploadAvatar shows the text; showing it here
    // too would tell it twice.
    if (upload) upload.reject(text);
    else this.showFailure(text);
  };

  /** While the link is down the picture waits with the other messages, but no longer than for its answer. */
  private async upload(file: File): Promise<void> {
    const { model, texts, timers } = this.context;
    const fault = validateAvatarFile(file);
    if (fault) throw new Error(fault);
    // Being signed in is asked for, not being online: the connection may be down at this moment.
    if (!model.getState().user.authenticated) throw new Error(texts.t('Avatars:errors.notConnected'));
    const requestId = this.createUploadId();
    const answer = new PendingAnswer<void>(timers, {
      timeoutMs: AVATAR_UPLOAD_TIMEOUT_MS,
      timeoutMessage: texts.t('Avatars:errors.uploadLate'),
      onSettled: () => this.avatarUploadRequests.delete(requestId),
    });
    this.avatarUploadRequests.set(requestId, answer);
    // Not awaited: the caller gets the answer's promise, so the time limit also holds while the
    // file is still being read.
    void readAsBase64(file).then(
      (contentBase64) => {
        // If reading takes 16 seconds, the entry went at 15 and the player has been told of the
        // failure. Sending the picture now could still change it.
        if (this.avatarUploadRequests.get(requestId) !== answer) return;
        const picture = { filename: file.name || 'avatar', mimeType: file.type, contentBase64 };
        this.context.connection.send('player', 'updateAvatar', { requestId, ...picture });
      },
      (error: Error) => answer.reject(error),
    );
    return answer.promise;
  }

  private createUploadId(): string {
    // With the clock at 1000 and a UUID beginning '1a2b3c4d' this gives 'avatar-1000-1a2b3c4d'. It
    // must not begin like a choice's id, or handleAvatarUpdateFailed would drop the refusal.
    return `avatar-${this.context.serverClock.now()}-${this.context.createUuid().slice(0, 8)}`;
  }

  /** Wherever the player is seen. */
  private showAvatar(userId: string, avatarUrl: string): void {
    this.context.model.setState(({ user, joinedRooms }) => ({
      user: user.id === userId ? { ...user, avatarUrl } : user,
      joinedRooms: joinedRooms.map((room) => withAvatar(room, userId, avatarUrl)),
    }));
  }

  private canSendAvatarRequest(): boolean {
    return isOnline(this.context.model.getState());
  }

  private showSuccess(): void {
    const { operations, texts } = this.context;
    const message = texts.t('Notifications:settings.updatedSuccessfully');
    operations.tell({ message, variant: 'success', autoHideDuration: SUCCESS_NOTICE_MS, urgency: 'important' });
  }

  private showFailure(message: string): void {
    const { operations } = this.context;
    operations.tell({ message, variant: 'error', autoHideDuration: FAILURE_NOTICE_MS, urgency: 'important' });
  }
}

function withAvatar(room: IJoinedRoomState, userId: string, avatarUrl: string): IJoinedRoomState {
  // A room without this player is returned as the same object, so a comparison by identity sees no
  // change in it.
  if (!room.players.some((player) => player.userId === userId)) return room;
  const players = room.players.map((player) => (player.userId === userId ? { ...player, avatarUrl } : player));
  return { ...room, players };
}
