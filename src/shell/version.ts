/** The client's version, as players and the support see it. */
export const CLIENT_VERSION = '1.61.0';
