/** The casino's part of the operator's site. */
export const CASINO_PATH = '/site/casino';

export const GAME_PATH = `${CASINO_PATH}/game`;
export const ROUND_PATH = `${CASINO_PATH}/round`;
/** Where a game says that the player has seen how his round ended. */
export const SEEN_PATH = `${CASINO_PATH}/seen`;
/** To where the operator's links lead. */
export const PLAY_PATH = `${CASINO_PATH}/play/`;
/** The home screen's shortcuts lead there. */
export const CATEGORIES_PATH = `${CASINO_PATH}/category/`;
/** Scripts and styles of the games' pages. */
export const FILES_PATH = `${CASINO_PATH}/files/`;
/** The games' pictures lie among the client's files. */
export const PICTURES_PATH = '/casino/';
