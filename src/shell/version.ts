import { version } from '../../package.json';

/** The client's version, as players and the support see it. */
export const CLIENT_VERSION = version;
