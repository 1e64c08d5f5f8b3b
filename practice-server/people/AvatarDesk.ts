/*
 * Changes players' pictures, either to a portrait of the house or to an uploaded file. Both ways
 * run through change, which applies the brake, obtains the address, has wear save and announce it,
 * and answers the player. Uploads are checked and stored by keep, which makes room first when too
 * many players have pictures of their own. Accounts hold addresses relative to the page; the
 * desk's answers to a session carry whole ones.
 */
import type { ClientMessages } from '../../src/protocol/messages';
import type { Account } from '../accounts/Account';
import type { AccountBook } from '../accounts/AccountBook';
import type { PictureStore } from '../accounts/PictureStore';
import { Brake } from '../ground/Brake';
import type { Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import { LARGEST_PICTURE_BYTES, MOST_PICTURE_PIXELS, MOST_PICTURES_KEPT, PICTURE_CHANGES } from '../ground/limits';
import type { Session } from '../links/Session';
import { getFace } from '../tables/faces';
import { portraitGroups, portraits } from '../tables/portraits';
import { getOwnPictureName, OWN_PICTURES } from './ownPictures';
import { findPictureType, type PictureType } from './pictureTypes';

export interface AvatarDeskPorts {
  readonly book: AccountBook;
  readonly clock: Clock;
  readonly pictures: PictureStore;
  /** Infinity for who is here. */
  getLastSeen(userId: string): number;
  /** Shows a player's new picture to everybody. */
  onAvatar(userId: string, avatarUrl: string): void;
}

type PlayerMessages = ClientMessages['player'];

/**
 * Its message is meant for the player and is sent as it stands. Other errors are logged, and the
 * player gets a general sentence instead.
 */
class AvatarRefusal extends Error {
  readonly code: string | undefined;

  constructor(message: string, code?: string) {
    super(message);
    this.code = code;
  }
}

/** Gives players another picture: one of the house's, or their own. */
export class AvatarDesk {
  /**
   * Shared by choosing and uploading, so both count towards the same allowance.
   */
  private readonly brake: Brake;

  constructor(private readonly ports: AvatarDeskPorts) {
    this.brake = new Brake(ports.clock, PICTURE_CHANGES);
  }

  sendCatalog(session: Session): void {
    const groups = portraitGroups.map((group, groupPosition) => ({
      id: group.id,
      name: group.name,
      position: groupPosition,
      avatars: group.portraits.map(({ id, name, address }, position) => ({
        avatarId: id,
        name,
        position,
        avatarUrl: toFullAddress(session, address),
      })),
    }));
    session.tell('player', 'avatarCatalog', { revision: `${portraits.length} portraits`, groups });
  }

  choose(session: Session, { requestId, avatarId }: PlayerMessages['selectPredefinedAvatar']): void {
    this.change(session, requestId, () => {
      const portrait = portraits.find(({ id }) => id === avatarId);
      if (!portrait) throw new AvatarRefusal('This character is no longer here.', 'AVATAR_NOT_FOUND');
      return portrait.address;
    });
  }

  upload(session: Session, { requestId, contentBase64 }: PlayerMessages['updateAvatar']): void {
    // Node's base64 decoding skips characters it doesn't know instead of throwing, so nonsense
    // arrives in keep as odd or empty content and is refused there.
    this.change(session, requestId, () => this.keep(session.userId, Buffer.from(contentBase64, 'base64')));
  }

  /** A player's earlier own picture is forgotten: everybody has one at most. */
  wear(userId: string, avatarUrl: string): void {
    const { book, onAvatar, pictures } = this.ports;
    // Read before saving, since the old address is needed afterwards to find the file to remove.
    const account = book.get(userId);
    book.save({ ...account, avatarUrl });
    const earlier = getOwnPictureName(account.avatarUrl);
    // Without the comparison, wearing the same own picture again would delete the file still in
    // use.
    if (earlier && account.avatarUrl !== avatarUrl) pictures.remove(earlier);
    onAvatar(userId, avatarUrl);
  }

  /**
   * The address comes from a callback so that it is worked out after the brake has allowed it and
   * inside the try: a refusal thrown there turns into an answer for this request.
   */
  private change(session: Session, requestId: string, getAddress: () => string): void {
    const { userId } = session;
    try {
      if (!this.brake.allows(userId)) throw new AvatarRefusal('So many pictures! Wait a minute before the next one.');
      const address = getAddress();
      this.wear(userId, address);
      session.tell('player', 'avatarUpdate', { requestId, userId, avatarUrl: toFullAddress(session, address) });
    } catch (error) {
      const isRefusal = error instanceof AvatarRefusal;
      if (!isRefusal) console.error('A picture could not be changed:', error);
      const message = isRefusal ? error.message : 'The picture could not be kept. Try again.';
      session.tell('player', 'avatarUpdateFailed', { requestId, message, ...(isRefusal && { code: error.code }) });
    }
  }

  /** Takes a picture for what its content says, not for what its sender calls it. Answers its address. */
  private keep(userId: string, content: Buffer): string {
    const { book, pictures } = this.ports;
    // The length comes first, so that nothing oversized is examined further.
    if (content.length > LARGEST_PICTURE_BYTES) throw new AvatarRefusal('A picture has 3 megabytes at most.');
    const type = findPictureType(content);
    const pixels = type ? countPixels(type, content) : 0;
    if (!type || !pixels) throw new AvatarRefusal('This file is not a JPG, PNG, BMP or GIF picture.');
    if (pixels > MOST_PICTURE_PIXELS) throw new AvatarRefusal('A picture has 25 megapixels at most.');
    // The uploader is left out: an earlier own picture of theirs is removed in wear, so replacing
    // it takes no additional room.
    const owners = book.all.filter(({ id, avatarUrl }) => id !== userId && getOwnPictureName(avatarUrl));
    if (owners.length >= MOST_PICTURES_KEPT) this.makeRoom(owners);
    const name = `${createId()}.${type.extension}`;
    // Written before the address is returned, so the file exists by the time anybody is told of
    // it.
    pictures.write(name, content);
    return OWN_PICTURES + name;
  }

  /** Whoever was away longest wears one of the house's pictures again. */
  private makeRoom(owners: readonly Account[]): void {
    const { book, getLastSeen } = this.ports;
    // Players who are here count as Infinity and can't be chosen. The smallest time comes first:
    // of 1000, 5000 and Infinity, the player last seen at 1000 gives way.
    const [longestAway] = owners
      .filter(({ id }) => getLastSeen(id) < Infinity)
      .sort((one, other) => getLastSeen(one.id) - getLastSeen(other.id));
    if (!longestAway) throw new AvatarRefusal('There is no room for more pictures here.');
    // Going through wear also deletes the file and shows everybody the change.
    this.wear(longestAway.id, getFace('person', book.all.indexOf(longestAway)));
  }
}

/** 0: the file is cut off before it says. */
function countPixels(type: PictureType, content: Buffer): number {
  try {
    return type.countPixels(content);
  } catch (error) {
    // Buffer's read methods throw a RangeError when they reach past the end. Anything else is
    // passed on and ends up logged in change.
    if (error instanceof RangeError) return 0;
    throw error;
  }
}

/** Clients take whole addresses only, and each knows this server by the name by which it came. */
function toFullAddress({ link }: Session, address: string): string {
  // An address relative to the page, such as ./site/pictures/a.gif, is resolved against the link's
  // server address; one that is whole already stays as it is.
  return new URL(address, link.serverAddress).href;
}
