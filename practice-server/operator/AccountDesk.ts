/*
 * Serves the page where a player sees and changes his picture, name and country. Readers check
 * each wish before anything is stored, and a bad one ends in a PageRefusal. Names go straight into
 * the account book, while a picture goes through the changeAvatar port.
 */
import type { AccountBook } from '../accounts/AccountBook';
import { oneOf, record, text, type Reader } from '../ground/readers';
import { portraits } from '../tables/portraits';
import { PageRefusal, type PageActions } from './pageActions';

export interface AccountDeskPorts {
  readonly book: AccountBook;
  changeAvatar(userId: string, avatarUrl: string): void;
  /** Answers the path of a page that plays the player's own hands again. */
  openReplays(userId: string): string;
}

const LONGEST_NAME = 40;
/**
 * Two capital letters, or nothing for no country. Only the form is checked.
 */
const COUNTRY = /^(?:[A-Z]{2})?$/;

/**
 * Answers the trimmed name, so spaces at its ends don't count towards the 40. An empty name
 * passes; control and format characters don't.
 */
const personalName: Reader<string> = (value) => {
  const name = text(value)?.trim();
  return name !== undefined && name.length <= LONGEST_NAME && !/\p{C}/u.test(name) ? name : undefined;
};
const country: Reader<string> = (value) => {
  const code = text(value);
  return code !== undefined && COUNTRY.test(code) ? code : undefined;
};

const readProfile = record({ firstName: personalName, lastName: personalName, countryCode: country });
/**
 * Only an address from the list of portraits is accepted.
 */
const readPicture = record({ avatarUrl: oneOf(portraits.map(({ address }) => address)) });

const emptyProfile = { firstName: '', lastName: '', countryCode: '' };

/** The player's own page: a picture, a name, a flag. */
export class AccountDesk {
  constructor(private readonly ports: AccountDeskPorts) {}

  readonly actions: PageActions = {
    look: (userId) => {
      const { username, avatarUrl, profile = emptyProfile } = this.ports.book.get(userId);
      return { userId, username, avatarUrl, profile, pictures: portraits, replaysPath: this.ports.openReplays(userId) };
    },
    save: (userId, wish) => {
      const profile = readProfile(wish);
      if (!profile) throw new PageRefusal(`Names have ${LONGEST_NAME} characters at most.`);
      const { book } = this.ports;
      // The profile is replaced as a whole, and the rest of the account is kept.
      book.save({ ...book.get(userId), profile });
      return { profile };
    },
    choosePicture: (userId, wish) => {
      const choice = readPicture(wish);
      if (!choice) throw new PageRefusal('There is no such picture.');
      this.ports.changeAvatar(userId, choice.avatarUrl);
      return choice;
    },
  };
}
