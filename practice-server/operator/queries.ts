/*
 * Answers the requests that open one of the operator's pages, and the one for the race. The four
 * page requests share openVisit, which registers a visit for the asking player; each then renames
 * id and url to the fields of its own GraphQL type and passes the expiry on.
 */
import type { AskerIn } from '../ground/AskerIn';
import { toIsoTime } from '../ground/clock';
import type { OperatorRoom } from './OperatorRoom';
import { getPagePath, PageVisits, type PageName } from './PageVisits';

type Asker = AskerIn<OperatorRoom>;

const LONGEST_RACE = 300;

/** What clients ask of the operator over GraphQL. */
export const operatorResolvers = {
  createDepositSession: ({ input }: { input?: { returnUrl?: string } }, asker: Asker) => {
    const { id, url, ...end } = openVisit('cashier', asker);
    // Encoded, so that a "&" or "#" within the return address doesn't end the parameter. The
    // leading "&" relies on the page's address having a query already.
    const wayBack = input?.returnUrl ? `&return=${encodeURIComponent(input.returnUrl)}` : '';
    return { cashierSessionId: id, cashierUrl: url + wayBack, ...end };
  },
  createChatSession: ({ input }: { input?: { displayMode?: string } }, asker: Asker) => {
    const { id, url, ...end } = openVisit('chat', asker);
    const display = input?.displayMode === 'detached' ? '&display=detached' : '';
    return { chatSessionId: id, chatUrl: url + display, ...end };
  },
  createWheelSession: (_: unknown, asker: Asker) => {
    const { id, url, ...end } = openVisit('wheel', asker);
    return { wheelSessionId: id, wheelUrl: url, ...end };
  },
  createAccountSession: (_: unknown, asker: Asker) => {
    const { id, url, ...end } = openVisit('account', asker);
    return { accountSessionId: id, accountUrl: url, ...end };
  },
  // A missing or null limit gives 300 and 500 is cut to 300, while 0 stays 0.
  casinoRace: ({ limit }: { limit?: number | null }, { room, userId }: Asker) =>
    room.operator.race.describe(userId, Math.min(limit ?? LONGEST_RACE, LONGEST_RACE)),
};

function openVisit(page: PageName, { room, userId, origin }: Asker) {
  const visit = room.operator.visits.open(page, userId);
  return {
    id: visit.id,
    url: origin + getPagePath(visit),
    expiresAt: toIsoTime(visit.expiresAt),
    ttlSeconds: PageVisits.seconds,
  };
}
