import { vi } from 'vitest';
import { parseSettings, setSettings } from '../../src/core/settings';

const settings = {
  serverSocketUrl: './socket',
  graphqlUrl: './graphql',
  siteBaseUrl: './site',
  makerSiteDomain: 'localhost',
  allowInsecureTournamentUnlock: true,
};

/** What a client's own requests need beside the link: its settings, and the player's token. */
export function furnishBrowser(): void {
  setSettings(parseSettings(settings, 'http://localhost/'));
  vi.stubGlobal('localStorage', { getItem: () => 'a token' });
}
