import type { HidePassword } from '../accounts/secrets';
import { hashToken } from '../accounts/secrets';

/** Tests sign in all the time, and at once. */
export const hideQuickly: HidePassword = (password, salt, done) => done({ salt, hash: hashToken(salt + password) });
