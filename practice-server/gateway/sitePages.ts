import { renderPage } from '../ground/page';
import type { PracticeRoom } from '../room/PracticeRoom';
import { renderRacePage, renderSchedulePage } from './listPages';

const registrationPage = renderPage(
  'Your first sign-in opens your account',
  'Nobody needs to register at the practice tables. Close this page, and at the login:',
  `<ol>
    <li>Choose any <b>user name</b> that nobody has here yet.</li>
    <li>Give it a <b>password</b> of four characters or more.</li>
    <li>Press <b>Login</b>. You start with $1,000 of play money.</li>
  </ol>`,
);
const passwordPage = renderPage(
  'A forgotten password stays forgotten',
  'This server can’t read your password, and has no address to which it could send a new one.',
  '<p>Close this page and sign in with <b>another user name</b>: it opens a new account with $1,000 of play money.</p>',
);
const operatorsPage = renderPage(
  'Not part of practice',
  'This link leads to the operator’s own site: its promotions, its help, its account pages. The practice server has ' +
    'few of them: it is there for the games. You can close this page.',
);

/** What stands here in place of the operator's own pages. `path` is theirs, as "/account/register". */
export function getSitePage(path: string, room: PracticeRoom): string {
  if (path === '/account/register') return registrationPage;
  if (path === '/security/password-reset') return passwordPage;
  if (path === '/casino-race/all-race') return renderRacePage(room.operator.race);
  if (path === '/poker-schedule') return renderSchedulePage(room.tournaments.all, room.clock.now());
  return operatorsPage;
}
