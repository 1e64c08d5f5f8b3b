/*
 * Checks that a button which comes up under the player's hand refuses a press begun too soon after
 * it appeared, and takes one begun later. Four factories each build an Arrival, a way to bring
 * such a button again and again, and the first test drives them with touch, mouse and keyboard.
 * The other tests cover closing an offer, a finger that is down already, content that is pushed
 * down and a table the player opened himself. They share server, context, page and finger, which
 * must be set before the helpers run. Once the page's clock is paused, its time moves by runFor
 * alone.
 */
import type { BrowserContext, CDPSession, Locator, Page } from 'playwright-core';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { telephone } from './support/browser';
import type { ClientFrame, FrameName, ScriptedServer } from './support/ScriptedServer';
import { north, ScriptedTable } from './support/ScriptedTable';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
let finger: CDPSession;
setStage((stage) => {
  server = stage.server;
  context = stage.context;
});

// The telephone context takes the place of the stage's own, whose browser it borrows, so the stage
// must have set context before. The clock has to be installed before a page is opened, or the page
// would start with the real timers.
beforeEach(async () => {
  context = await context.browser()!.newContext({ viewport: { width: 390, height: 844 }, ...telephone });
  await context.clock.install();
});
afterEach(() => context.close());

/** Something that comes by itself under the player's hand, again and again. */
interface Arrival {
  open(): Promise<void>;
  arrive(): void | Promise<void>;
  /** Stands in a new place, or is new. */
  findButton(): Locator;
  sends: FrameName;
  /** What the server says to a press. */
  answer(frame: ClientFrame): void | Promise<void>;
}

const actions = [
  { type: 'fold', minAmount: 0, maxAmount: 0 },
  { type: 'call', minAmount: 2, maxAmount: 2 },
  { type: 'raise', minAmount: 4, maxAmount: 200 },
];

function createTurn(): Arrival {
  const othersTurn = { players: [{ ...north, potentialActions: actions }], activePlayerId: 'u2' };
  const table = new ScriptedTable(server, othersTurn);
  return {
    open: async () => {
      page = await table.openOnTelephone(context);
      // The turn is still u2's here, yet a Call button is shown already. It could not mark the
      // start of the player's turn, so findButton looks for Raise.
      await page.getByRole('button', { name: 'Call $2.00' }).waitFor();
    },
    arrive: () => {
      table.snapshot({ activePlayerId: 'u1' });
      table.offerTurn(actions);
    },
    findButton: () => page.getByRole('button', { name: 'Raise $4.00' }),
    sends: 'room/playerTurnResponse',
    // The next hand's id is made from the answered one, h to h+ and then h++, so no round starts a
    // hand under the id just played. The turn goes back to u2, which takes the Raise button away
    // for the next round.
    answer: ({ data }) => table.startHand(`${String(data.handId)}+`, othersTurn),
  };
}

function createOffer(): Arrival {
  const state = { isTournamentTable: true, tournamentGameId: 't1', currencyType: 'tournament_chips' };
  const table = new ScriptedTable(server, state);
  return {
    open: async () => {
      page = await table.openOnTelephone(context);
    },
    arrive: () =>
      server.send('tournament', 'rebuyOffer', { tournamentId: 't1', chips: 5000, price: 10, secondsToExpire: 60 }),
    findButton: () => page.getByRole('button', { name: 'Accept' }),
    sends: 'tournament/rebuyAccept',
    // The result names the request it belongs to by the id in the client's own frame, so that id
    // can't be written down beforehand.
    answer: ({ data }) =>
      server.send('tournament', 'rebuyResult', { gameId: 't1', requestId: String(data.requestId), success: true }),
  };
}

/** In the place of the lobby, since it is the player's turn there. */
function createTable(): Arrival {
  const table = new ScriptedTable(server);
  const showLobby = () => page.evaluate(() => window.interactionHandler!.setSection('lobby_home'));
  return {
    open: async () => {
      page = await table.openOnTelephone(context);
      await showLobby();
    },
    arrive: async () => {
      table.offerTurn(actions);
      // The turn is offered while the lobby is still shown, so the Call button is new to the
      // player because the section changes. The section is set by code, with no tap of his.
      await page.evaluate(() => window.interactionHandler!.setSection('poker_single_room_view:r1'));
    },
    findButton: () => page.getByRole('button', { name: 'Call $2.00' }),
    sends: 'room/playerTurnResponse',
    answer: async ({ data }) => {
      // The lobby must be back before the next hand begins, since the next arrival starts from
      // there.
      await showLobby();
      table.startHand(`${String(data.handId)}+`, {});
    },
  };
}

/** The first tournament starts, and the others move up. */
function createList(): Arrival {
  const table = new ScriptedTable(server);
  // Five rows are enough for three rounds: the arrivals take away a, b and c, and the presses fall
  // on b, c and d. The start times lie one minute apart, from an hour ahead, so the order of time
  // is also the order of the letters.
  let items = ['a', 'b', 'c', 'd', 'e'].map((gameId, index) => ({
    gameId,
    tournamentId: `t-${gameId}`,
    name: `Vault ${gameId}`,
    gameType: 'TEXAS',
    status: 'REGISTRATION',
    maxPlayers: 100,
    registeredPlayerCount: 12,
    buyIn: 10,
    startTime: new Date(Date.now() + 3_600_000 + index * 60_000).toISOString(),
    isRegistrationOpen: true,
    registrationEntryMode: 'CASH_ONLY',
    hasPasswordAccess: true,
    isViewerRegistered: false,
  }));
  // Both answers read items when a query comes, so a query after an arrival or a registration gets
  // the changed list.
  server.answerGraphql('TournamentSchedule', () => ({ tournamentSchedule: { items, hasNextPage: false } }));
  server.answerGraphql('TournamentLobbyLiveRows', () => ({ tournamentLobbyLiveRows: { items } }));
  return {
    open: async () => {
      page = await table.openOnTelephone(context);
      await page.getByRole('button', { name: 'Go to the lobby' }).tap();
      await page.getByRole('navigation', { name: 'Lobbies' }).getByText('Tourneys').tap();
      await page.getByText('Vault a').waitFor();
    },
    arrive: () => {
      items = items.slice(1);
      server.send('tournament', 'tournamentStarted', { name: 'a' });
    },
    // Must be called after arrive, because items[0] is then the row that moves up. Its name is
    // fixed in the locator at that moment, and the first-child condition keeps it from matching
    // until the page has really put that row at the top.
    findButton: () =>
      page
        .getByRole('listitem')
        .filter({ hasText: items[0]!.name })
        .and(page.locator(':first-child'))
        .getByRole('button', { name: 'Register', exact: true }),
    sends: 'tournament/addPlayer',
    answer: ({ data }) => {
      // The pressed row is marked before the result goes out, so a client that asks for the list
      // on hearing the result finds it registered, and the Register button can go.
      items[0]!.isViewerRegistered = true;
      const result = { gameId: String(data.gameId), requestId: String(data.requestId), success: true };
      server.send('tournament', 'addPlayerResult', result);
    },
  };
}

/** How a press begins and ends. */
const hands = {
  touch: {
    // The press goes through the CDP session because its beginning and end have to lie apart,
    // while Playwright's tap does both at once. The end names no touch points, since no finger is
    // left on the screen.
    begin: (x: number, y: number) =>
      finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] }),
    end: () => finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  },
  mouse: {
    begin: async (x: number, y: number) => {
      await page.mouse.move(x, y);
      await page.mouse.down();
    },
    end: () => page.mouse.up(),
  },
  keyboard: {
    // A key has no position, so the button takes the focus instead. A browser clicks a focused
    // button when Space is released, which gives this press a length like the others.
    begin: async (_x: number, _y: number, button: Locator) => {
      await button.focus();
      await page.keyboard.down('Space');
    },
    end: () => page.keyboard.up('Space'),
  },
};

// Two presses of 400 ms are made in each round. The first begins about 300 ms after the button was
// seen and ends at 700, so it began inside the half second and ended outside it, and nothing may
// be sent. The second begins at about 700 and must reach the server. The rounds follow one another
// on the same page, so answer has to take the button away again.
test.each([
  ['a turn', createTurn],
  ['a table', createTable],
  ['an offer of chips', createOffer],
  ['a row of a list', createList],
])('%s takes no press that began in its first half second, however late it ends', async (_name, create) => {
  const arrival = create();
  await arrival.open();
  finger = await context.newCDPSession(page);
  await context.clock.pauseAt(Date.now() + 5000);
  for (const [name, hand] of Object.entries(hands)) {
    // Counted anew in each round, because the accepted presses of earlier rounds are in the sum.
    const before = server.count(arrival.sends);
    await arrival.arrive();
    const button = arrival.findButton();
    await passUntil(() => button.isVisible());
    const { x, y, width, height } = (await button.boundingBox())!;
    const press = async (): Promise<void> => {
      await hand.begin(x + width / 2, y + height / 2, button);
      await context.clock.runFor(400);
      await hand.end();
    };

    await context.clock.runFor(300);
    await press();
    // Without this the count could be read before a wrongly sent frame had arrived, and the check
    // would pass too early.
    await hasSentAll();
    expect(server.count(arrival.sends), name).toBe(before);

    await press();
    await arrival.answer(await server.expect(arrival.sends));
    await passUntil(() => button.isHidden());
  }
});

test('an offer of chips is put aside by no click beside it, and by no key, that came too early', async () => {
  const offer = createOffer();
  await offer.open();
  await context.clock.pauseAt(Date.now() + 5000);
  await offer.arrive();
  const button = offer.findButton();
  await passUntil(() => button.isVisible());
  // Click and key come 200 ms after the offer. Another 400 make 600, past the half second, so the
  // second Escape closes what the first could not.
  await context.clock.runFor(200);
  await page.mouse.click(20, 700);
  await page.keyboard.press('Escape');
  await context.clock.runFor(400);
  expect(await button.isVisible()).toBe(true);
  await page.keyboard.press('Escape');
  await passUntil(() => button.isHidden());
});

test('what comes under a thumb that is down already is not pressed when it is lifted', async () => {
  const table = new ScriptedTable(server, { activePlayerId: 'u2' });
  page = await table.openOnTelephone(context);
  finger = await context.newCDPSession(page);
  await context.clock.pauseAt(Date.now() + 5000);
  const startTurn = (): void => {
    table.snapshot({ activePlayerId: 'u1' });
    table.offerTurn(actions);
  };
  const call = page.getByRole('button', { name: 'Call $2.00' });
  // This first turn serves to learn where Call will stand. The next hand takes it away again, so
  // the finger can go down on that spot while the button is not there.
  startTurn();
  await passUntil(() => call.isVisible());
  const { x, y } = (await call.boundingBox())!;
  table.startHand('h2', { activePlayerId: 'u2' });
  await passUntil(() => call.isHidden());
  await context.clock.runFor(1000);

  await hands.touch.begin(x + 5, y + 5);
  startTurn();
  await passUntil(() => call.isVisible());
  // 700 ms is more than the half second, so the button is old enough when the finger is lifted.
  // What must rule the press out is that it began before the button came.
  await context.clock.runFor(700);
  await hands.touch.end();
  await hasSentAll();
  expect(server.count('room/playerTurnResponse')).toBe(0);
  await call.tap();
  await server.expect('room/playerTurnResponse');
});

test('what the player’s own tournaments push down the home takes no tap at first', async () => {
  const showTournaments = (tournaments: object[]): void =>
    server.sendText(
      JSON.stringify({
        type: 'lobby',
        event: 'lobbyUpdate',
        data: { type: 'home', upcomingTournaments: tournaments, registeredTournaments: tournaments },
      }),
    );
  // The schedule is never answered, so it can't come in later and move the home by itself.
  server.answerGraphql('TournamentSchedule', () => new Promise(() => {}));
  page = await new ScriptedTable(server).signIn(context);
  await server.expect('lobby/join');
  const slots = page.getByRole('button', { name: 'Slots' });
  await context.clock.pauseAt(Date.now() + 10_000);
  await passUntil(() => slots.isVisible());
  // Lets Slots itself grow older than the half second, so that a refusal later on comes from its
  // move and not from its first appearance.
  await context.clock.runFor(1000);

  const before = (await slots.boundingBox())!;
  showTournaments([{ gameId: 't1', name: 'Noon', status: 'REGISTRATION', isUserRegistered: true }]);
  await passUntil(() => page.getByRole('region', { name: 'Your Tournaments' }).isVisible());
  const { x, y } = (await slots.boundingBox())!;
  expect(y).toBeGreaterThan(before.y);
  await page.touchscreen.tap(x + 5, y + 5);
  // A window would take a while to open.
  await page.waitForTimeout(500);
  expect(context.pages()).toHaveLength(1);
  await context.clock.runFor(600);
  // The wait for the new window begins before the tap, or a window that opens at once could be
  // missed.
  await Promise.all([context.waitForEvent('page'), page.touchscreen.tap(x + 5, y + 5)]);
});

test('at a table to which the player has gone himself he can act at once', async () => {
  const table = new ScriptedTable(server);
  page = await table.openOnTelephone(context);
  await context.clock.pauseAt(Date.now() + 5000);
  table.offerTurn(actions);
  const call = page.getByRole('button', { name: 'Call $2.00' });
  await passUntil(() => call.isVisible());
  const { x, y } = (await call.boundingBox())!;
  await context.clock.runFor(1000);
  await page.getByRole('button', { name: 'Go to the lobby' }).tap();
  await passUntil(() => call.isHidden());

  await page.getByRole('button', { name: 'Oak', exact: true }).tap();
  await passUntil(() => call.isVisible());
  // Since the return no time has passed but the small steps of passUntil, so this press falls well
  // inside the half second that the first test refuses.
  await page.touchscreen.tap(x + 5, y + 5);
  await server.expect('room/playerTurnResponse');
});

/** Whatever the client has sent so far has come. */
async function hasSentAll(): Promise<void> {
  // The room request goes out behind everything sent earlier, so when the server has it, nothing
  // earlier is still on its way.
  await page.evaluate(() => window.interactionHandler!.requestRoomState('r1'));
  await server.expect('room/requestState');
}

async function passUntil(isSo: () => Promise<boolean>): Promise<void> {
  await expect
    .poll(async () => {
      // While the page's clock is paused its timers need this push, or what is awaited might never
      // show. Steps of 20 ms keep the moment of appearance known closely enough for the 300 ms and
      // the half second of the tests.
      await context.clock.runFor(20);
      return isSo();
    })
    .toBe(true);
}
