/*
 * Plays a poker table in a real browser against a scripted server. A test opens the table in some
 * state, lets the server send snapshots, events or turns, presses what the player would press, and
 * compares what the client sent back or shows. `server` and `context` are set again before each
 * test, and `table` by whatever opens one, so a test has to open its table before it speaks
 * through it. The signed-in page is kept from test to test, and a test that leaves more behind
 * than its tables calls `spendStage`.
 */
import axe from 'axe-core';
import type { BrowserContext, Page } from 'playwright-core';
import { describe, expect, test } from 'vitest';
import type { EquityStreet } from '../../src/protocol/gameplay';
import type { RoomServerState, TableAction } from '../../src/protocol/room';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, north, ScriptedTable, south } from './support/ScriptedTable';
import { keepStage } from './support/stage';

/** Nothing may be seen before its time. How late it may be depends on the machine: the exact pace has tests of its own. */
const EARLY_MS = 150;
const LATE_MS = 1500;
/**
 * The streets are slices of this one board: the first three cards are the flop, the fourth is the
 * turn and the fifth the river.
 */
const board = ['10H', 'QS', '2C', '4D', '7H'];
const boardCards = '.community-card-container';

/**
 * Assigned by the callback below before each test. A test may put a context of its own here for
 * its remaining steps, since the next test gets the stage's again.
 */
let context: BrowserContext;
let server: ScriptedServer;
let table: ScriptedTable;
/**
 * Once called, the stage is closed after the test instead of being led back to the lobby. It may
 * be called at any point of the test, since the mark is read only afterwards.
 */
const spendStage = keepStage((stage) => ({ server, context } = stage));

/**
 * Replaces `table`, so that later snapshots and turns come from the table that this test has
 * opened and not from the one before.
 */
function openTable(start: RoomServerState = {}): Promise<Page> {
  table = new ScriptedTable(server, start);
  return table.open(context);
}

function openTelephone(): Promise<BrowserContext> {
  // It comes from the same browser and therefore has the same long patience and reduced motion as
  // the stage's context. It is not closed with the stage: a test closes it itself, or it lasts
  // until the browser ends.
  return context.browser()!.newContext({ viewport: { width: 390, height: 844 }, ...telephone });
}

const seat = (page: Page, userId: string) => page.locator(`[data-player-id="${userId}"]`);

/**
 * The controls rest for a moment after they have changed, and a press in that time may have been
 * meant for what stood there before. A press that has to count waits for the end of it.
 */
const waitForRest = (page: Page) => page.locator('[data-control-mode]:not([data-resting])').waitFor();

/** As soon as a button says this, with the pointer that lies there and with the keyboard. */
function pressAtOnce(page: Page, text: string): Promise<void> {
  // Runs within the page, because a round trip between finding the button and pressing it could
  // outlast the rest. It looks once a frame and compares the whole text of the button.
  return page.evaluate(async (wanted) => {
    const find = () => [...document.querySelectorAll('button')].find(({ textContent }) => textContent === wanted);
    while (!find()) await new Promise(requestAnimationFrame);
    const button = find()!;
    const { x, y, width, height } = button.getBoundingClientRect();
    // The pointer's click goes to whatever lies over the middle of the button, which need not be
    // the button itself. The click after it reaches the button directly, as a key does.
    const target = document.elementFromPoint(x + width / 2, y + height / 2);
    if (target instanceof HTMLElement) target.click();
    button.click();
  }, text);
}

describe('a turn', () => {
  // Kept apart from the list, since several tests offer it beside other actions. Its 200 is the
  // whole stack and also the upper end of the raise below.
  const allIn = { type: 'all-in', minAmount: 200, maxAmount: 200 };
  const actions = [
    { type: 'fold', minAmount: 0, maxAmount: 0 },
    { type: 'call', minAmount: 2, maxAmount: 2 },
    { type: 'raise', minAmount: 4, maxAmount: 200 },
    allIn,
  ];

  test('is answered once, also when the whole stack is clicked twice', async () => {
    const page = await openTable();
    table.offerTurn(actions);
    await page.getByRole('button', { name: 'Call $2.00' }).waitFor();
    await page.getByRole('button', { name: 'Raise $4.00' }).waitFor();
    expect(await page.getByRole('button', { name: /all in/i }).count()).toBe(0);

    // Going all in is not offered by name while the raise stands at $4.00. Once the amount has
    // been pushed to its end, the button says "All In $200.00".
    await page.getByRole('button', { name: 'Max' }).click();
    await page.getByRole('button', { name: 'All In $200.00' }).dblclick();
    const { data, roomID } = await server.expect('room/playerTurnResponse');
    // The room is named twice, on the message itself as `roomID` and within its data as `roomId`,
    // and both have to be right.
    expect({ roomID, ...data }).toEqual({
      roomID: 'r1',
      roomId: 'r1',
      gameId: 'g1',
      handId: 'h1',
      turnId: 't1',
      actionRequestId: 'a1',
      action: 'all-in',
      amount: 200,
      userId: 'u1',
    });
    // The answer to the first click has arrived. One from the second click would follow within
    // this time, and the count would be 2.
    await page.waitForTimeout(300);
    expect(server.count('room/playerTurnResponse')).toBe(1);
  });

  test.each<[string, number, RoomServerState]>([
    ['1,500', 1500, { smallBlind: 30, bigBlind: 60 }],
    ['١٥٠٠', 1500, { smallBlind: 30, bigBlind: 60 }],
    ['0.007', 0.007, { smallBlind: 0.001, bigBlind: 0.002, currency: 'SOL', currencyType: 'crypto' }],
  ])('is answered with the amount that was typed: %s', async (text, amount, stakes) => {
    // Each row names its big blind. The default is there only because the field is optional.
    const { bigBlind = 0 } = stakes;
    const page = await openTable(stakes);
    // The typed amounts lie within these limits: a big blind of 60 allows 120 to 18,000, and one
    // of 0.002 allows 0.004 to 0.6.
    table.offerTurn([{ type: 'raise', minAmount: 2 * bigBlind, maxAmount: 300 * bigBlind }]);
    await waitForRest(page);
    // Nothing empties the field first, so that after a mere click the typed text must stand for
    // the whole amount.
    await page.getByRole('textbox', { name: 'Raise-to total' }).click();
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
    expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ action: 'raise', amount });
  });

  test('takes no tap that a telephone’s player meant for the table before', async () => {
    // The server speaks to the telephone from now on.
    spendStage();
    table = new ScriptedTable(server);
    const device = await openTelephone();
    const page = await table.openOnTelephone(device);
    await page.getByRole('button', { name: 'Go to the lobby' }).tap();
    // The turn comes while the telephone shows the lobby, so that its buttons are there as soon as
    // the table is.
    table.offerTurn(actions);
    // As when it is the player's turn there.
    await page.evaluate(() => window.interactionHandler!.setSection('poker_single_room_view:r1'));
    // This press falls into the rest after the change from lobby to table and must be ignored. The
    // button has to be there still for the tap that follows, which gives the answer.
    await pressAtOnce(page, 'Call $2.00');
    await waitForRest(page);
    await page.getByRole('button', { name: 'Call $2.00' }).tap();
    expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ action: 'call' });
    await device.close();
  });

  test('is offered no more when the page wakes up, until the server has spoken', async () => {
    table = new ScriptedTable(server);
    spendStage();
    const phone = await openTelephone();
    // Has to come before the page opens, so that the client's timers run by this clock from the
    // start. A jump forward then looks to the page like a sleep.
    await phone.clock.install();
    const page = await table.openOnTelephone(phone);
    table.offerTurn(actions);
    const fold = page.getByRole('button', { name: 'Fold', exact: true });
    await fold.waitFor();
    // Ten seconds are too short a sleep to take the offer away: the button has to be there
    // afterwards.
    await page.clock.fastForward(10_000);
    await fold.waitFor();

    // The link must have gone quiet before the long sleep. After 45 seconds the client can't know
    // whether the turn is still his, so it withdraws the buttons and signs in again with its
    // token.
    server.swallowLink();
    await page.clock.fastForward(45_000);
    await expect.poll(() => fold.count()).toBe(0);
    expect(await page.getByText('It is your turn').count()).toBe(0);
    await server.expect('authentication/loginWithToken');
  });

  test('can be answered at once where nothing stood before', async () => {
    const page = await openTable({ activePlayerId: 'u2' });
    table.snapshot({ activePlayerId: 'u1' });
    table.offerTurn(actions);
    // There is no wait for the end of a rest here, on purpose: buttons that take nobody's place
    // must accept a press in their first frame.
    await pressAtOnce(page, 'Call $2.00');
    expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ action: 'call' });
  });

  test('is not answered by a press that was meant for what stood there before', async () => {
    // While East is to act, North sees these actions as buttons with which he settles his answer
    // in advance. The parameter hides the list of the same name above.
    const prepare = (actions: TableAction[]) => ({
      players: [{ ...north, potentialActions: actions }, east, south],
      activePlayerId: 'u2',
    });
    const [fold, call] = actions as [TableAction, TableAction];
    const page = await openTable(prepare([{ ...call, type: 'check' }, fold, allIn]));
    await page.getByRole('button', { name: 'Check', exact: true }).waitFor();

    // "Call $2.00" now stands among buttons where "Check" was a moment ago, so that a press at
    // once may have meant the check.
    table.snapshot(prepare([fold, call, allIn]));
    await pressAtOnce(page, 'Call $2.00');
    // The same action at another price counts as something new as well: who wanted to call 2 has
    // not agreed to 60.
    table.snapshot(prepare([fold, { ...call, minAmount: 60, maxAmount: 60 }, allIn]));
    await pressAtOnce(page, 'Call $60.00');
    // From here on it is North's own turn. The change from prepared to real buttons, and then from
    // one offer to another, has to bring a rest too.
    table.snapshot({ activePlayerId: 'u1' });
    table.offerTurn(actions);
    await pressAtOnce(page, 'Raise $4.00');
    table.offerTurn([fold, { ...call, minAmount: 60, maxAmount: 60 }, allIn]);
    await pressAtOnce(page, 'Call $60.00');

    await waitForRest(page);
    await page.getByRole('button', { name: 'Call $60.00' }).click();
    expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ action: 'call', amount: 60 });
    table.snapshot(prepare([fold, call, allIn]));
    await pressAtOnce(page, 'Call $2.00');
    await page.getByRole('button', { name: 'Fold' }).click();
    expect((await server.expect('room/setAutoAction')).data).toMatchObject({ intent: 'fold' });
    // Five presses came at once and none of them may have been sent. The one prepared fold and the
    // one answer belong to the two ordinary clicks.
    expect([server.count('room/setAutoAction'), server.count('room/playerTurnResponse')]).toEqual([1, 1]);
  });

  test('is answered at once by a press that means the same as before, whatever it was meant for', async () => {
    const [fold, call] = actions as [TableAction, TableAction];
    const page = await openTable({
      players: [{ ...north, potentialActions: [fold, call, allIn] }, east, south],
      activePlayerId: 'u2',
    });
    // Without this the first buttons could still be resting from their own appearance, and the
    // test would not show what the change to the turn does.
    await waitForRest(page);
    // Measured now, because this button is gone when the clicks are made.
    const prepared = (await page.getByRole('button', { name: 'Call $2.00' }).boundingBox())!;
    table.snapshot({ activePlayerId: 'u1' });
    table.offerTurn([fold, { ...call, minAmount: 60, maxAmount: 60 }, allIn]);
    // All in one step, since the buttons rest only for a moment.
    await page.evaluate(async ({ x, y }) => {
      const find = (text: string) =>
        [...document.querySelectorAll('button')].find(({ textContent }) => textContent === text);
      // The event is made by hand so that it carries its position, which a plain `click()` would
      // not. It goes to whatever lies at that point.
      const clickAt = (clientX: number, clientY: number) =>
        document
          .elementFromPoint(clientX, clientY)
          ?.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY }));
      const clickOn = (text: string) => {
        const box = find(text)!.getBoundingClientRect();
        clickAt(box.x + 5, box.y + 5);
      };
      while (!find('Call $60.00')) await new Promise(requestAnimationFrame);
      // The new one is wider, and reaches to where "Call $2.00" stood.
      clickAt(x + 5, y + 5);
      // Both clicks on the call are made while it is new and must be ignored, whether they aim at
      // the old place or at the button's own.
      clickOn('Call $60.00');
      // Folding was offered before the turn too and means the same now, so this click counts
      // without a rest. The space belongs to the button's text, which is compared exactly.
      clickOn('Fold ');
    }, prepared);
    // Had one of the earlier clicks counted, a call would have arrived here first.
    expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ action: 'fold' });
    expect(server.count('room/playerTurnResponse')).toBe(1);
  });

  test('can be prepared, and the preparation taken back', async () => {
    // Nobody has bet on this flop, so the call turns into a check, which is what makes
    // "Check/Fold" possible.
    const potentialActions = actions.map((action) => (action.type === 'call' ? { ...action, type: 'check' } : action));
    const players = [
      { ...north, potentialActions },
      { ...east, currentBet: 0 },
      { ...south, currentBet: 0 },
    ];
    const page = await openTable({
      players,
      stateName: 'flop',
      roundName: 'flop',
      communityCards: board.slice(0, 3),
      currentBet: 0,
      visiblePot: 6,
      activePlayerId: 'u2',
    });
    await page.getByRole('button', { name: 'Check/Fold' }).click();
    expect((await server.expect('room/setAutoAction')).data).toMatchObject({
      roundName: 'flop',
      intent: 'checkOrFold',
    });
    const check = page.getByRole('button', { name: 'Check', exact: true });
    await expect.poll(() => check.getAttribute('aria-pressed')).toBe('true');
    // After the choice a button named "Check" is shown as pressed, and pressing it again takes the
    // choice back.
    await check.click();
    await server.expect('room/cancelAutoAction');

    // Started but not awaited, so that it is already looking at every frame when the turn comes.
    // It answers true as soon as a frame has neither the prepared controls nor those of the turn.
    const wasWithoutControls = page.evaluate(async () => {
      const find = (mode: string) => document.querySelector(`[data-control-mode="${mode}"]`);
      while (!find('turn-action')) {
        if (!find('auto-action')) return true;
        await new Promise(requestAnimationFrame);
      }
      return false;
    });
    table.snapshot({ activePlayerId: 'u1' });
    // The news that it is North's turn and the offer itself arrive apart. Within this gap the page
    // could drop the old controls with nothing to put in their place.
    await page.waitForTimeout(50);
    table.offerTurn([{ type: 'check', minAmount: 0, maxAmount: 0 }, allIn]);
    expect(await wasWithoutControls).toBe(false);
    expect(await page.locator('[data-control-mode="auto-action"]').count()).toBe(0);
  });
});

describe('the board', () => {
  // Five less this number is the number of cards on the board: 3 on the flop, 4 on the turn and 5
  // on the river.
  const cardsToCome = { preFlop: 5, flop: 2, turn: 1, river: 0 };

  function sendEquity(street: EquityStreet): void {
    const playerEquities = ['u1', 'u2'].map((playerId) => ({
      playerId,
      winPercentage: 50,
      tiePercentage: 0,
      equityPercentage: 50,
    }));
    table.event('allInEquityUpdated', {
      street,
      communityCardsCount: 5 - cardsToCome[street],
      cardsToCome: cardsToCome[street],
      method: 'exactEnumeration',
      sampleCount: 1,
      totalPossibleRunouts: 1,
      isApproximate: false,
      pots: [{ potId: 'main', kind: 'main', amount: 402, eligiblePlayerIds: ['u1', 'u2'], playerEquities }],
    });
  }

  function deal(street: 'flop' | 'turn' | 'river'): void {
    const communityCardsCount = 5 - cardsToCome[street];
    // The flop brings three cards, a later street only its own. For the turn the count is 4, and
    // the slice from 3 to 4 holds just `4D`.
    const cards = board.slice(street === 'flop' ? 0 : communityCardsCount - 1, communityCardsCount);
    table.event('streetDealt', { street, cards, cardsCount: cards.length, communityCardsCount });
  }

  /** Notes when the table first looks so, in milliseconds after it has turned over East's cards. */
  async function watch(page: Page): Promise<() => Promise<Record<string, number>>> {
    // The page takes the times itself, since questions from outside would arrive too late and too
    // seldom to see each card come.
    await page.evaluate((selector) => {
      const seen: Record<string, number> = {};
      let start = 0;
      // Only the first time counts: later changes of the page find the name taken.
      const note = (name: string): void => void (seen[name] ??= Date.now() - start);
      const look = (): void => {
        const cards = document.querySelectorAll(selector).length;
        // Until East's queen of hearts is seen the start is 0, so the reveal has to come before
        // the first card of the board.
        if (start === 0 && document.querySelector('[alt="QH"]')) start = Date.now();
        if (cards > 0) note(`cards ${cards}`);
        if (document.body.textContent.includes('+$402.00')) note('winner');
        // The board is empty before the flop as well, hence the condition that the winner has been
        // shown.
        if (seen.winner && cards === 0) note('empty');
      };
      new MutationObserver(look).observe(document.body, { childList: true, subtree: true, characterData: true });
      // Left on the window, where the function returned below fetches it as often as it is asked.
      Object.assign(window, { seen });
    }, boardCards);
    return () => page.evaluate(() => (window as unknown as { seen: Record<string, number> }).seen);
  }

  test('is dealt at its pace, though a whole hand comes at once', async () => {
    const page = await openTable();
    const getTimes = await watch(page);
    // This snapshot names all five cards before a single street has been dealt. The page has to
    // hold them back until their turn comes.
    table.snapshot({ communityCards: board, activePlayerId: null });
    table.event('showdownStarted');
    table.event('showdownCardsRevealed', {
      players: [
        { userId: 'u1', cards: ['AS', 'KD'] },
        { userId: 'u2', cards: ['QH', 'QD'] },
      ],
    });
    sendEquity('preFlop');
    for (const street of ['flop', 'turn', 'river'] as const) {
      deal(street);
      sendEquity(street);
    }
    table.event('winnerDeclared', {
      winners: [{ userId: 'u1', username: 'North', winAmount: 402, balanceAfterSettlement: 402 }],
    });
    table.event('handEnded');

    // The emptied board is the last thing to be noted, so once it is there the other times are
    // there too.
    await expect.poll(getTimes).toHaveProperty('empty');
    const times = await getTimes();
    // The flop's cards follow each other by 400 milliseconds. The turn, the river and the winner
    // each come 1050 after what was before them, as in 1650, 2700, 3750, 4800, and the board is
    // cleared 3680 after the winner.
    const expected = {
      'cards 1': 850,
      'cards 2': 1250,
      'cards 3': 1650,
      'cards 4': 2700,
      'cards 5': 3750,
      winner: 4800,
      empty: 8480,
    };
    // The names stand in the order in which they were first seen. A flop laid down in one go would
    // lack "cards 1" and "cards 2" and fail here, whatever its times.
    expect(Object.keys(times)).toEqual(Object.keys(expected));
    for (const [name, time] of Object.entries(expected)) {
      // For the winner this allows 4650 to 6300 milliseconds.
      expect(times[name], name).toBeGreaterThanOrEqual(time - EARLY_MS);
      expect(times[name], name).toBeLessThanOrEqual(time + LATE_MS);
    }
  });

  test('is made good after a lost street', async () => {
    const page = await openTable();
    const cards = page.locator(boardCards);
    table.snapshot({ stateName: 'flop', roundName: 'flop', communityCards: board.slice(0, 3), activePlayerId: 'u2' });
    deal('flop');
    await expect.poll(() => cards.count()).toBe(3);

    table.loseEvent();
    // A lost event is noticed only when the next one arrives. The client then asks for the whole
    // state instead of going on with a gap.
    table.event('playerAction', { actorUserId: 'u2', action: 'check' });
    expect((await server.expect('room/requestState')).data).toEqual({ roomId: 'r1' });
    // The turn comes with the state alone, without an event that deals it, and must be laid down
    // all the same.
    table.snapshot({ stateName: 'turn', roundName: 'turn', communityCards: board.slice(0, 4) });
    await expect.poll(() => cards.count()).toBe(4);

    table.snapshot({ stateName: 'river', roundName: 'river', communityCards: board });
    // Both the snapshot and the event bring the river. The card may lie there only once, which the
    // comparison with the whole board confirms, along with the order.
    deal('river');
    await expect.poll(() => cards.count()).toBe(5);
    const pictures = await cards
      .locator('.card-front')
      .evaluateAll((all) => all.map((card) => card.getAttribute('alt')));
    expect(pictures).toEqual(board);
  });
});

test('writes its stakes from right to left in Arabic, the amount behind its name', async () => {
  spendStage();
  table = new ScriptedTable(server);
  const arabic = await context.browser()!.newContext({ locale: 'ar' });
  const home = await arabic.newPage();
  await home.goto(server.url);
  await home.fill('#username', 'North');
  await home.fill('#password', 'secret');
  await home.keyboard.press('Enter');
  // The name of the lobby's navigation is in Arabic here, so the sign-in is known to be done when
  // its form has gone.
  await home.locator('#username').waitFor({ state: 'detached' });
  // The wait has to begin before the room is joined, or the new window could open unnoticed.
  const opening = arabic.waitForEvent('page');
  await home.evaluate(() => window.interactionHandler!.joinRoom('r1'));
  const buyIn = (await opening).locator('p', { hasText: '$200.00' });
  const [name, amount] = await buyIn.evaluate((line) =>
    [line.firstChild!, line.lastChild!].map((part) => {
      // The parts of the line may be mere text, which has no box of its own. A range around the
      // contents can be measured in either case.
      const range = line.ownerDocument.createRange();
      range.selectNodeContents(part);
      return range.getBoundingClientRect();
    }),
  );
  // Read from right to left, the amount comes after its name when it lies to the left of it. The
  // one pixel allows for rounding where they touch.
  expect(amount!.right).toBeLessThan(name!.left + 1);
  await arabic.close();
});

test('keeps its log open while the player goes and comes back', async () => {
  const page = await openTable();
  await page.getByRole('button', { name: /^Game Info/ }).click();
  const log = page.locator('[data-game-info-panel]');
  await log.waitFor();
  for (const isSitOut of [true, false]) {
    table.snapshot({ players: [{ ...north, isSitOut }, east, south] });
    // The button comes and goes with the break, which shows that the page has taken in the
    // snapshot before the log is looked at.
    await expect.poll(() => page.getByRole('button', { name: 'Rejoin Game' }).isVisible()).toBe(isSitOut);
  }
  expect(await log.isVisible()).toBe(true);
});

describe('lets a player end what he has settled for every hand', () => {
  // North has settled that his chips are topped up for every hand.
  const wish = { topUpAllHandsPlayers: ['u1'] };
  const breakTaken = { ...wish, players: [{ ...north, isSitOut: true }, east, south], activePlayerId: 'u2' };

  test('on a telephone', async () => {
    table = new ScriptedTable(server, wish);
    spendStage();
    const page = await table.openOnTelephone(await openTelephone());
    await page.getByRole('button', { name: 'Open table menu' }).tap();
    // Waiting for another box of the same menu shows that it is open. Otherwise the count of 0
    // below could come from a menu that isn't there yet.
    await page.getByRole('checkbox', { name: 'Sit Out Next BB' }).waitFor();
    expect(await page.getByRole('checkbox', { name: 'Top Up Next Hand' }).count()).toBe(0);
    await page.getByRole('checkbox', { name: 'Top Up All Hands' }).tap();
    await server.expect('room/cancelTopUp');
  });

  test('before he comes back from a break', async () => {
    const page = await openTable(breakTaken);
    await page.getByRole('button', { name: 'Rejoin Game' }).waitFor();
    // During the break just one box is left, and it is the one that ends the top-ups.
    expect(await page.getByRole('checkbox').count()).toBe(1);
    await page.getByRole('checkbox', { name: 'Top Up All Hands' }).click();
    await server.expect('room/cancelTopUp');
  });
});

test('shows the last hand’s results until the player closes them or has to act', async () => {
  const page = await openTable({ activePlayerId: 'u2' });
  const results = page.getByRole('dialog', { name: 'Game Results' });
  const openResults = () => page.getByRole('button', { name: 'Results of the last hand' }).click();
  const selectedAction = { action: 'fold', amount: 0 };
  const lastTurn = { time: '0:01', roundName: 'preFlop', userId: 'u2', username: 'East', selectedAction };
  table.snapshot({ winners: [{ userId: 'u1', wonAmount: 3 }], playerTurnHistory: [lastTurn] });

  await openResults();
  await results.getByRole('button', { name: 'Game Analysis' }).click();
  await page.getByRole('dialog', { name: 'Game Analysis' }).waitFor();
  // The first Escape ends only the analysis on top. The click on the heading needs the results to
  // be there still, and being inside them it doesn't close them; the second Escape does.
  await page.keyboard.press('Escape');
  await results.getByRole('heading', { name: 'Game Results' }).click();
  await page.keyboard.press('Escape');
  await results.waitFor({ state: 'detached' });

  await openResults();
  await results.waitFor();
  // The button that opens the results closes them too.
  await openResults();
  await results.waitFor({ state: 'detached' });

  await openResults();
  await results.waitFor();
  // A point outside the results, at the left edge of the window.
  await page.mouse.click(5, 400);
  await results.waitFor({ state: 'detached' });

  await openResults();
  const flop = { stateName: 'flop', communityCards: board.slice(0, 3) };
  // A new hand has begun and South is to act, which is no reason to take the results away. When it
  // becomes North's turn they must go.
  table.startHand('h2', { ...flop, activePlayerId: 'u3', currentTurnStartTime: '2026-01-01T00:00:00Z' });
  await page.getByRole('group', { name: /^South, .* to act/ }).waitFor();
  expect(await results.isVisible()).toBe(true);
  table.snapshot({ activePlayerId: 'u1', currentTurnStartTime: '2026-01-01T00:00:05Z' });
  await results.waitFor({ state: 'detached' });
  // The new hand's board lies on the table once the results are gone.
  await expect.poll(() => page.locator(boardCards).count()).toBe(3);
});

test.each(['Stand up from your seat', 'Leave this table'])('gives up no seat for Enter alone: %s', async (name) => {
  const page = await openTable({ activePlayerId: 'u2' });
  const question = page.getByRole('dialog', { name: /^Are you sure/ });
  const button = page.getByRole('button', { name });
  await button.focus();
  // The second round shows that declining leaves the button usable and gives it the keyboard back.
  for (const _time of ['once', 'twice']) {
    // The keyboard follows the question a moment later, and comes back with its end.
    await button.and(page.locator(':focus')).waitFor();
    await page.keyboard.press('Enter');
    // If Enter came before the keyboard had moved into the question, it would press the button of
    // the table again.
    await question.locator(':focus').waitFor();
    await page.keyboard.press('Enter');
    await question.waitFor({ state: 'detached' });
  }
  expect([server.count('room/stand'), server.count('room/leave')]).toEqual([0, 0]);
});

test('says why a button of its header does nothing', async () => {
  const page = await openTable({ isTournamentTable: true, currencyType: 'tournament_chips' });
  // The reason is in the button's name, by which it is found here, and in a text that appears
  // under the pointer.
  await page.getByRole('button', { name: /can't leave/ }).hover();
  await page.getByText("You can't leave a tournament table").waitFor();
});

/**
 * He has a seat but nothing to play with, and takes no part in the current hand.
 */
const broke = { ...north, balance: 0, isSitOut: true, isPlayingCurrentGame: false, isActiveInCurrentGame: false };

async function openTableWithoutChips(): Promise<Page> {
  return openTable({ players: [broke, east, south], activePlayerId: 'u2' });
}

function warnOfBalance(type: string): void {
  const limits = { minBuyIn: 40, maxBuyIn: 200 };
  // The required amount is the least buy-in of 40, the recommended one the greatest of 200.
  const amounts = { currentBalance: 0, requiredAmount: 40, recommendedAmount: 200 };
  server.send('room', 'balanceWarning', { roomId: 'r1', type, ...amounts, willSitOut: true, limits });
}

async function offerChips(page: Page): Promise<void> {
  warnOfBalance('shouldReload');
  // The dialog has to be open before a test goes on, since what comes next may be meant to close
  // it.
  await page.getByRole('button', { name: 'Play', exact: true }).waitFor();
}

/**
 * With the dialog in which the player buys a seat for thousandths of a coin. He has already raised its price, and wants
 * to wait for the blind.
 */
async function openBuyIn(isTelephone: boolean): Promise<Page> {
  const money = { currency: 'BTC', currencyType: 'crypto' };
  // Must be in place before "Sit Here" is pressed, because that makes the client ask for these
  // options.
  server.answer('room/requestSitOptions', () =>
    server.send('room', 'sitOptionsResponse', {
      roomId: 'r1',
      seatIndex: 1,
      buyInLimits: { minBuyIn: 0.0008, maxBuyIn: 0.002 },
      gameState: { isGameActive: true, requiresChoice: true },
      ...money,
    }),
  );
  // North is not among the players and has no seat index, so that seats are free for him.
  const players = [east, south];
  table = new ScriptedTable(server, {
    ...money,
    smallBlind: 0.00001,
    bigBlind: 0.00002,
    players,
    playerSeatIndex: null,
  });
  const page = isTelephone ? await table.openOnTelephone(await openTelephone()) : await table.open(context);
  await page.getByRole('button', { name: 'Sit Here' }).first().click();
  await page.locator('label', { hasText: 'Wait for Big Blind' }).click();
  // One key press takes the price to 0.00081, just above the least of 0.0008. Rounding to four
  // decimals would swallow the difference.
  await page.getByRole('slider').press('ArrowRight');
  await page.getByText('0.00081 BTC', { exact: true }).waitFor();
  return page;
}

test.each([
  ['also where a table plays for thousandths of a coin', false, false],
  ['also when the link was lost meanwhile', true, false],
  ['also when a telephone has lost the link meanwhile', true, true],
])('a seat costs what the dialog says, %s', async (_, isInterrupted, isTelephone) => {
  // The money for it stays on its way.
  spendStage();
  const page = await openBuyIn(isTelephone);
  if (isInterrupted) {
    server.dropLink();
    await page.getByText('Reconnecting automatically').waitFor();
  }
  await page.getByRole('button', { name: 'Play', exact: true }).click();
  // The price must arrive unrounded. Neither it nor the choice to wait may fall back to its first
  // value because the link was renewed.
  expect((await server.expect('room/sit')).data).toMatchObject({ buyInAmount: 0.00081, postOrWaitChoice: 'wait' });
});

test.each([
  ['plays on', false, false],
  ['plays on, also when the link was lost meanwhile', true, false],
  ['plays on, also when a telephone has lost the link meanwhile', true, true],
])('who has no money left and comes back from the cashier %s', async (_, isInterrupted, isTelephone) => {
  spendStage();
  const state = { players: [broke, east, south], activePlayerId: 'u2' };
  table = new ScriptedTable(server, state);
  const page = isTelephone ? await table.openOnTelephone(await openTelephone()) : await table.open(context);
  // With $2.50 he is below the least buy-in of 40, so the dialog sends him to the cashier.
  server.send('player', 'walletBalanceUpdate', { amount: 2.5 });
  warnOfBalance('notEnoughBalance');
  const dialog = page.getByRole('dialog', { name: 'Oak' });
  await dialog.getByText('$2.50').waitFor();
  await dialog.getByRole('button', { name: 'Cashier' }).waitFor();
  // He has $1,000 when he signs in again.
  if (isInterrupted) {
    server.dropLink();
    await page.getByText('Reconnecting automatically').waitFor();
  } else server.send('player', 'walletBalanceUpdate', { amount: 1000 });
  await dialog.getByText('$1,000.00').waitFor();
  expect(await dialog.getByText('Insufficient Balance').count()).toBe(0);
  await dialog.getByRole('button', { name: 'Play', exact: true }).click();
  // The purchase asks for the least buy-in, 40, although he could now pay the recommended 200.
  expect((await server.expect('room/balanceUpdate')).data).toMatchObject({ amount: 40 });
});

test.each([
  ['says why the dialog for new chips has to wait', true],
  ['says why no new chips are offered', false],
])('%s', async (_, isOffered) => {
  spendStage();
  // A page that has not asked yet.
  context = await context.browser()!.newContext({ viewport: { width: 1400, height: 800 } });
  const page = await openTableWithoutChips();
  if (isOffered) await offerChips(page);
  // The server is busy and its list of records is incomplete, so the client can't tell what became
  // of earlier money. It has to say so and offer no chips, whether or not the dialog was open.
  server.send('room', 'cashRecoverySnapshot', {
    version: 1,
    serverBootId: 'b1',
    status: 'busy',
    records: [],
    complete: false,
    nextCursor: null,
    lookup: { outstanding: true },
  });
  await page.getByText('We couldn’t check your cash sessions.').waitFor();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
});

test.each([
  ['says nothing more of chips that are on their way to his seat', true],
  ['says so when nobody knows whether chips are on their way', false],
])('%s', async (_, areComing) => {
  spendStage();
  const page = await openTableWithoutChips();
  await offerChips(page);
  await page.getByRole('button', { name: 'Play', exact: true }).click();
  // The amount and the request's id are the client's own. The result repeats them, so that it
  // belongs to this purchase.
  const { amount, requestId } = (await server.expect('room/balanceUpdate')).data;
  const purchase = { roomId: 'r1', requestId: String(requestId), amount: Number(amount), currency: 'USD' };
  server.send('room', 'balanceUpdateResult', {
    ...purchase,
    operationId: 'o1',
    status: areComing ? 'pending' : 'unknown',
  });
  table.snapshot({
    players: [{ ...broke, ...(areComing && { reloadPending: true, reloadOperationId: 'o1' }) }, east, south],
    // At many tables chips also come by themselves.
    pendingBalanceUpdates: [{ playerId: 'u1', amount: 80 }],
  });
  // These chips come with the same snapshot. Once they are seen the page has taken it in, and a
  // count of 0 below means that the notice is gone and not that it is yet to come.
  await page.getByText('+$80.00').waitFor();
  const notice = page.getByText(/Reload outcome is pending or unknown|We’re confirming your previous buy-in/);
  await expect.poll(() => notice.count()).toBe(areComing ? 0 : 1);
});

test('offers no new chips to a player whose seat is gone', async () => {
  const page = await openTableWithoutChips();
  await offerChips(page);
  // The dialog was for a seat that he no longer has, so it must close by itself.
  table.snapshot({ players: [east, south], playerSeatIndex: null });
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0);
});

test('says everything that it shows', async () => {
  const page = await openTable({ stateName: 'flop', communityCards: board.slice(0, 3), visiblePot: 6 });
  table.offerTurn([{ type: 'check', minAmount: 0, maxAmount: 0 }]);
  // The name of a seat tells its state: stack, turn, position and bet. South's $198.00 stands
  // beside the $2.00 that he has bet.
  await page.getByRole('group', { name: 'North (you), $200.00, to act, D' }).waitFor();
  await page.getByRole('group', { name: 'South, $198.00, BB, bets $2.00' }).waitFor();
  await page.getByRole('img', { name: 'Ace of spades, King of diamonds' }).waitFor();
  await page.getByRole('img', { name: 'Board: 10 of hearts, Queen of spades, 2 of clubs' }).waitFor();
  await page.getByRole('img', { name: 'Main pot: $6.00' }).waitFor();
  await page.getByRole('button', { name: 'Check' }).waitFor();

  // Defines `axe` in the page. This comes after the waits, since only what has been drawn can be
  // examined.
  await page.evaluate(axe.source);
  const findings = await page.evaluate(async () => {
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run();
    // A failure then names the rule together with the elements that break it.
    return violations.map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html).join(' ')}`);
  });
  expect(findings).toEqual([]);
});

test('says everything in another language as soon as that is chosen', async () => {
  spendStage();
  const page = await openTable({ stateName: 'flop', communityCards: board.slice(0, 3), visiblePot: 6 });
  await page.getByRole('button', { name: 'Throw something at East' }).waitFor();
  // The lobby's window opened the table's. The language is chosen there and has to reach the table
  // from there.
  const home = (await page.opener())!;
  await home.getByRole('button', { name: 'Language' }).click();
  await home.getByText('Español').click();
  // Nothing happens at the table meanwhile that would draw it anew.
  await page.getByText('Bote: $').waitFor();
  await page.getByRole('img', { name: 'Bote principal: $6.00' }).waitFor();
  await page.getByRole('group', { name: 'North (tú), $200.00, le toca, D' }).waitFor();
  await page.getByRole('button', { name: 'Lanzarle algo a East' }).waitFor();
  await page.getByRole('button', { name: 'Lanzarle algo a South' }).waitFor();
});

// Amounts are cut and not rounded: 1234.567 becomes $1,234.56, and 1,234 in chips. Yet 1.15 must
// stay $1.15, although 1.15 times 100 is slightly less than 115 in floating point and a plain cut
// would show $1.14.
test.each([
  [{}, ['$19.99', '$1.15', '$1,234.56']],
  [{ currencyType: 'crypto', currency: 'BNB' }, ['19.99 BNB', '1.15 BNB', '1234.567 BNB']],
  [{ isTournamentTable: true, currencyType: 'tournament_chips' }, ['19', '1', '1,234']],
])('money is never shown as more or less than it is: %o', async (kind, expected) => {
  const page = await openTable({
    ...kind,
    players: [
      { ...north, balance: 19.99 },
      { ...east, balance: 1.15, currentBet: 0 },
      { ...south, balance: 1234.567 },
    ],
  });
  for (const [index, amount] of expected.entries()) {
    await seat(page, `u${index + 1}`)
      .getByText(amount, { exact: true })
      .waitFor();
  }
});

test('what is thrown leaves its mark when it lands, and the mark has faded when it goes', async () => {
  const page = await openTable();
  // The browser's contexts ask for reduced motion unless told otherwise, and here the motion
  // itself is tested.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // The page looks itself, since the mark doesn't stay for long.
  const opacities = page.evaluate(async () => {
    const find = () => document.querySelector('.poker-table-reaction-stain');
    while (!find()) await new Promise(requestAnimationFrame);
    const mark = find()!;
    // The animation is set to these moments instead of being waited for, which makes the result
    // independent of the machine: unseen at 800 milliseconds, full at 1500, gone at 2380.
    return [800, 1500, 2380].map((time) => {
      for (const animation of mark.getAnimations()) animation.currentTime = time;
      return Number(getComputedStyle(mark).opacity);
    });
  });
  server.send('room', 'tableReaction', {
    reactionEventId: 'throw',
    roomId: 'r1',
    sequence: 1,
    serverTime: 'now',
    reactionId: 'heart',
    sourceUserId: 'u2',
    sourceUsername: 'East',
    targetUserId: 'u3',
    targetUsername: 'South',
  });
  expect(await opacities).toEqual([0, 1, 0]);
});

test('a blind’s cue lasts as long on a busy machine', async () => {
  const page = await openTable();
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const lasted = page.evaluate(async () => {
    const watch = (selector: string, isThere: boolean) =>
      new Promise<number>((resolve) => {
        const observer = new MutationObserver(() => {
          // Looks only when something in the page changes, so a watch has to begin before the
          // change that it waits for.
          if ((document.querySelector(selector) !== null) !== isThere) return;
          observer.disconnect();
          resolve(performance.now());
        });
        observer.observe(document, { subtree: true, childList: true, attributes: true });
      });
    // Begun before the chips are awaited, since the cue may appear earlier than they do or later.
    const shown = watch('[data-bet-placement="SB"]', true);
    // The chips are there, and the page has much to do before it can draw how they came.
    const posted = await watch('[data-landing]', true);
    // Keeps the page's thread busy on purpose: until 700 milliseconds after the chips came it can
    // neither draw nor run a timer.
    while (performance.now() < posted + 700);
    const start = await shown;
    return (await watch('[data-bet-placement="SB"]', false)) - start;
  });
  const waiting = [north, east, south].map((player) => ({ ...player, currentBet: 0 }));
  table.startHand('h2', { players: waiting, activePlayerId: null });
  // The old bets must have left the table first, so that the blinds of the next snapshot are new
  // chips that arrive.
  await page.locator('[data-chip-anchor^="bet-"]').first().waitFor({ state: 'detached' });
  table.snapshot({ players: [north, east, south] });
  // The busy time must not be taken from the cue, which has to stand for more than 1450
  // milliseconds from its appearance.
  expect(await lasted).toBeGreaterThan(1450);
});

test('what moves for ever wakes neither window for each of its rounds', async () => {
  const page = await openTable({ activePlayerId: 'u2' });
  // Both windows are allowed to move from here on, and the lobby's would stay so for the next
  // test.
  spendStage();
  const windows = context.pages();
  const browser = context.browser()!;
  // Recording starts before motion is allowed, so that the beginnings of the animations are in it.
  await browser.startTracing(page, { categories: ['devtools.timeline'] });
  for (const each of windows) await each.emulateMedia({ reducedMotion: 'no-preference' });
  // Until each has gone round.
  for (const each of windows) {
    await each.waitForFunction(() => {
      const endless = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations === Infinity);
      // An empty list would satisfy `every`, hence the check of its length.
      return endless.length > 0 && endless.every(({ currentTime }) => Number(currentTime) > 3000);
    });
  }
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as {
    traceEvents: { name: string; args: { data?: { type?: string } } }[];
  };
  const events = traceEvents.flatMap(({ name, args }) => (name === 'EventDispatch' ? [args.data?.type] : []));
  // Shows that the recording holds animation events at all. Without it, the absence of the other
  // kind would prove nothing.
  expect(events).toContain('animationstart');
  expect(events).not.toContain('animationiteration');
});
