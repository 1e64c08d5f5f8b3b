import type { ServerResponse } from 'node:http';
import { sendJson } from '../ground/respond';
import { PRICES_PATH } from '../prices/PriceDesk';
import { DEVELOPER_NAME } from '../room/DebugCardDesk';

export const SETTINGS_PATH = '/settings.json';

/** The client's settings for a game at home: everything is here, and without the certificate that https needs. */
const settings = {
  serverSocketUrl: './socket',
  graphqlUrl: './graphql',
  siteBaseUrl: './site',
  makerSiteDomain: 'localhost',
  developerUserNames: [DEVELOPER_NAME],
  priceFeedUrl: `.${PRICES_PATH}`,
  telegramBotUrl: './site/telegram/app',
  telegramChannelUrl: './site/telegram/community',
  telegramStickersUrl: './site/telegram/stickers',
  allowInsecureTournamentUnlock: true,
  allowInsecureAvatars: true,
};

export function sendClientSettings(response: ServerResponse): void {
  sendJson(response, 200, settings, { 'Cache-Control': 'no-cache' });
}
