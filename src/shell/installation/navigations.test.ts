/*
 * Checks in a table which addresses lead to the client, with the start page at '/' and the
 * operator's site absent, beside it or all around it.
 */
import { expect, it } from 'vitest';
import { leadsToClient } from './navigations';

// Path and query are tested as one text, so '/?to=/locales/' is the server's. '/sites' stays with
// the client, as '/sites/' doesn't start with '/site/'. With a site at '/', the start page alone
// is exempt from being the operator's.
it.each<[address: string, site: string | null, isClient: boolean]>([
  ['/', null, true],
  ['/lobby/cash?from=mail', null, true],
  ['/hand-replay.html', null, false],
  ['/hand-replay.html?channel=c1', null, false],
  ['/hand-replay-demo.html?source=window', null, false],
  ['/hand-replay.html/more', null, true],
  ['/cashier', null, false],
  ['/cashier/?paid=1', null, false],
  ['/cashiers', null, true],
  ['/robots.txt', null, false],
  ['/licences.txt', null, false],
  ['/changelog.json', null, false],
  ['/changelog.json.old', null, true],
  ['/locales/en/common.json?v=5', null, false],
  ['/?to=/locales/', null, false],
  ['/site', null, true],
  ['/site', '/site/', false],
  ['/site/casino/game?visit=7', '/site/', false],
  ['/sites', '/site/', true],
  ['/?from=mail', '/', true],
  ['/account/register', '/', false],
])('%s beside a site at %s leads to the client: %s', (address, site, isClient) => {
  expect(leadsToClient(new URL(address, 'https://play.example'), { startPage: '/', site })).toBe(isClient);
});
