/*
 * Opens a full table at many page sizes, on a telephone and in a window, and checks by measured
 * boxes and hit tests that players, cards and buttons can be seen and pressed. A test opens the
 * table through one of two helpers, lets the scripted server offer a turn or send a message, and
 * then measures. A telephone's keyboard is imitated by lowering the viewport. Since the layout
 * follows a new size with a delay, many checks poll until it has settled.
 */
import type { BrowserContext, Locator, Page } from 'playwright-core';
import { describe, expect, test } from 'vitest';
import type { RoomPlayer, RoomServerState } from '../../src/protocol/room';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { north, ScriptedTable } from './support/ScriptedTable';
import { keepStage, type Stage } from './support/stage';

/** A long one. */
const balance = 1_234_567.89;
/** So much of what lies around them the buttons of a telephone shade. */
const SHADE_PX = 4;

/**
 * Six players whose long stacks and bets take up much room. They share the sample player's
 * remaining fields, with ids u1 to u6 on seats 0 to 5.
 */
const crowd = ['u1', 'u2', 'u3', 'u4', 'u5', 'u6'].map((userId, seatIndex): RoomPlayer => ({
  ...north,
  userId,
  username: userId,
  seatIndex,
  balance,
  currentBet: 12.5,
}));
/**
 * The river, so that five cards lie on the board and compete with the seats for room.
 */
const fullTable: RoomServerState = {
  stateName: 'river',
  roundName: 'river',
  communityCards: ['10H', 'QS', '2C', '4D', '7H'],
  players: crowd,
  smallBlindId: 'u2',
  bigBlindId: 'u3',
};

let context: BrowserContext;
let server: ScriptedServer;
let home: Page;
let table: ScriptedTable;
/**
 * Fills the shared variables from the stage; its page is called home here. The parentheses make
 * the destructuring an assignment and not a block.
 */
const takeStage = (stage: Stage) => ({ context, server, page: home } = stage);

/**
 * The size is set before the table opens, so the table is laid out for it from the start. Fields
 * in state replace those of the full table.
 */
async function openOnTelephone(width: number, height: number, state: RoomServerState = {}): Promise<Page> {
  await home.setViewportSize({ width, height });
  table = new ScriptedTable(server, { ...fullTable, ...state });
  return table.openOnTelephone(context);
}

/**
 * The table has a page of its own here, so it can be sized only after it has opened.
 */
async function openInWindow(width: number, height: number): Promise<Page> {
  table = new ScriptedTable(server, fullTable);
  const page = await table.open(context);
  await page.setViewportSize({ width, height });
  return page;
}

/** What lies over their middle, so that it can't be seen or pressed. */
async function listCovered(elements: Locator): Promise<string[]> {
  return elements.evaluateAll((all) =>
    all.flatMap((element) => {
      // What takes no pointer input is left out, as a hit test would find whatever lies behind it.
      if (getComputedStyle(element).pointerEvents === 'none') return [];
      const { left, top, width, height } = element.getBoundingClientRect();
      // Outside the viewport the hit test gives null, so an element whose middle is scrolled or
      // pushed out also counts as covered.
      const hit = element.ownerDocument.elementFromPoint(left + width / 2, top + height / 2);
      // The hit may be a part of the element, such as an icon in a button, or something around it.
      // Anything else lies over it.
      const isFree = hit !== null && (element.contains(hit) || hit.contains(element));
      // Label and covering markup are returned together, so that a failed comparison with [] tells
      // which element is hidden and by what.
      return isFree ? [] : [`${element.ariaLabel ?? element.textContent}: ${hit?.outerHTML.slice(0, 80)}`];
    }),
  );
}

/** The offer to show cards has come first. */
async function expectWayBack(page: Page): Promise<void> {
  server.send('room', 'showCardsOption', { roomId: 'r1', canShow: true });
  // Takes 'Show Ace of spades' but no name in which a small t follows 'Show '.
  const show = page.getByRole('button', { name: /^Show [^t]/ });
  await expect.poll(() => show.count()).toBe(3);
  table.snapshot({ players: [{ ...north, isTournamentSitOut: true }], activePlayerId: null });
  await page.getByRole('button', { name: 'Sit Back In' }).click();
  // Asked once without polling: the offer must have made room by the time the way back could be
  // pressed.
  expect(await show.count()).toBe(0);
}

/** Which of them lie under a card of the board. */
async function listUnderBoard(elements: Locator): Promise<(string | null)[]> {
  return elements.evaluateAll((all) => {
    const board = [...document.querySelectorAll('.community-card-container')].map((card) =>
      card.getBoundingClientRect(),
    );
    const isUnder = (box: DOMRect): boolean =>
      board.some(({ left, right, top, bottom }) => {
        // The comparisons are strict, so boxes that only touch don't overlap: a seat that ends at
        // 100 is free of a card that starts at 100.
        return box.left < right && left < box.right && box.top < bottom && top < box.bottom;
      });
    return all.filter((element) => isUnder(element.getBoundingClientRect())).map(({ textContent }) => textContent);
  });
}

/** Whoever decides at a table reads the name of another one at which his time ends first. */
async function waitElsewhere(page: Page): Promise<void> {
  const name = 'Harbour of the Northern Lights Deepstack Turbo';
  // The turn at the second table starts now and lasts 5, so its time runs out soon and its call to
  // the player is urgent.
  const currentTurnStartTime = new Date().toISOString();
  server.send('room', 'joinInClient', {
    roomId: 'r2',
    gameId: 'g2',
    handId: 'h2',
    stateVersion: 1,
    seq: 1,
    roomState: { name, type: 'texas', players: [north], activePlayerId: 'u1', turnTime: 5, currentTurnStartTime },
  });
  const way = page.getByRole('button', { name: `${name}: it is your turn` });
  await way.waitFor();
  expect(await way.evaluate((button) => button.getBoundingClientRect().right < innerWidth)).toBe(true);
  // In document order the element around a bdi comes before it, so the first two edges are those
  // of the box and of the name in it. Equal edges mean that the name ends with its box; rounding
  // absorbs fractions of a pixel.
  const rightEdges = await way
    .locator('bdi, :has(> bdi)')
    .evaluateAll((all) => all.map((element) => Math.round(element.getBoundingClientRect().right)));
  expect(rightEdges[0]).toBe(rightEdges[1]);
}

/**
 * A turn with an amount to choose, so the text field and the slider have something to do between 4
 * and 200.
 */
const raise = [
  { type: 'fold', minAmount: 0, maxAmount: 0 },
  { type: 'raise', minAmount: 4, maxAmount: 200 },
];

const sizedTest = 'at %i by %i every player and his time are seen, and every button can be pressed';

/**
 * Offers a turn with four actions and then checks seats, stacks, buttons and timer in that order.
 * The shade widens the gap that the timer needs when it stands above the controls.
 */
async function expectAllInSight(page: Page, shade = 0): Promise<void> {
  table.offerTurn([
    { type: 'fold', minAmount: 0, maxAmount: 0 },
    { type: 'call', minAmount: 2, maxAmount: 2 },
    { type: 'raise', minAmount: 4, maxAmount: 200 },
    { type: 'all-in', minAmount: 200, maxAmount: 200 },
  ]);
  await page.getByRole('button', { name: 'Call $2.00' }).waitFor();
  // The table follows its window a moment later.
  await expect.poll(() => listCovered(page.locator('[data-player-id]'))).toEqual([]);
  const seats = page.locator('[data-poker-seat-unit], [data-player-cards-player-id]');
  await expect.poll(() => listUnderBoard(seats)).toEqual([]);
  const stacks = page.locator('[data-player-id]').getByText('$1,234,567.89');
  // A text wider than its box has been cut. Comparing with six times false also proves that six
  // stacks were found, where an empty list would prove nothing.
  expect(await stacks.evaluateAll((all) => all.map((stack) => stack.scrollWidth > stack.clientWidth))).toEqual(
    Array(6).fill(false),
  );
  // A table that has just come takes no taps yet.
  await expect.poll(() => listCovered(page.locator('button:visible'))).toEqual([]);
  const timer = (await page.locator('[data-turn-timer]').boundingBox())!;
  const plate = (await page.locator('[data-player-id="u1"]').boundingBox())!;
  // The timer belongs to the player's own plate: their centres may differ by less than a quarter
  // of its width, 30 pixels for a plate of 120.
  expect(Math.abs(timer.x + timer.width / 2 - plate.x - plate.width / 2)).toBeLessThan(plate.width / 4);
  // Its upper edge lies near the plate's lower one, less than a third of the plate's height away,
  // above or below.
  expect(Math.abs(timer.y - plate.y - plate.height)).toBeLessThan(plate.height / 3);
  const controls = (await page.locator('[data-control-mode]').boundingBox())!;
  // Timer and controls may stand side by side at any height. Only when they share a column must
  // the timer end above the controls.
  const isBeside = timer.x + timer.width <= controls.x || controls.x + controls.width <= timer.x;
  expect(isBeside || timer.y + timer.height + shade <= controls.y).toBe(true);

  // The offer to show cards comes while the turn's controls are still there, which is when the
  // lower part of the page is fullest.
  server.send('room', 'showCardsOption', {
    roomId: 'r1',
    canShow: true,
    isMuckEnabled: true,
    opponents: [],
    cards: [],
  });
  await page.getByRole('button', { name: 'Show Ace of spades', exact: true }).waitFor();
  // The buttons for the cards must not push themselves over the player's own plate.
  expect(await listCovered(page.locator('[data-player-id="u1"]'))).toEqual([]);
}

describe('on a telephone', () => {
  const spendStage = keepStage(takeStage, telephone);

  test.each([
    [320, 480],
    [360, 640],
    [393, 727],
    [390, 844],
    [844, 390],
    [568, 320],
    [640, 360],
    [768, 1024],
  ])(sizedTest, async (width, height) => {
    await expectAllInSight(await openOnTelephone(width, height), SHADE_PX);
  });

  test('whoever sits out on a telephone finds the way back where others may show their cards', async () => {
    await expectWayBack(await openOnTelephone(360, 640));
  });

  // The third number is the height left once the keyboard is open. Where it equals the height, the
  // page doesn't shrink.
  test.each([
    [360, 640, 640, '1234567.89'],
    [568, 320, 130, '1234567.89'],
    [360, 640, 640, '1234567'],
    // As telephones of 360 and 412 pixels whose player has enlarged the page.
    [277, 492, 492, '1234567.89'],
    [343, 762, 762, '1234567.89'],
  ])(
    'a tap on the amount zooms no page of %i by %i, and shows a long one whole',
    async (width, height, left, typed) => {
      const page = await openOnTelephone(width, height);
      // The upper bound is the whole balance, so the long amounts typed below are within the
      // offer.
      table.offerTurn([{ type: 'raise', minAmount: 4, maxAmount: balance }]);
      const amount = page.getByRole('textbox');
      await amount.tap();
      await page.setViewportSize({ width, height: left });
      await amount.fill(typed);
      // Hidden is the width of the text that doesn't fit into the field; 0 means that the amount
      // can be read whole.
      const measure = (input: HTMLInputElement | SVGElement | HTMLElement) => ({
        fontSize: Number.parseFloat(getComputedStyle(input).fontSize),
        hidden: input.scrollWidth - input.clientWidth,
      });
      // Browsers on iOS zoom into a focused field whose text is smaller than 16 pixels.
      expect(await amount.evaluate(measure)).toEqual({ fontSize: 16, hidden: 0 });
      // The frame is the field's parent. The field must not grow out of it, nor the frame reach
      // the right edge of the controls.
      const [field, frame] = [await amount.boundingBox(), await amount.locator('..').boundingBox()];
      expect(field!.width).toBeLessThanOrEqual(frame!.width);
      const controls = (await page.locator('[data-control-mode]').boundingBox())!;
      expect(frame!.x + frame!.width).toBeLessThan(controls.x + controls.width);
    },
  );

  test('the menu of a telephone holds the actions for the next turn beside its entries', async () => {
    const page = await openOnTelephone(390, 844);
    // The second player is on turn, so the first one has only potential actions, and these are
    // what the menu has to hold.
    const players = [
      { ...north, potentialActions: raise },
      { ...north, userId: 'u2', seatIndex: 1 },
    ];
    table.snapshot({ players, activePlayerId: 'u2', stateName: 'flop', roundName: 'flop' });
    await page.getByRole('button', { name: 'Open table menu' }).click();
    const menu = page.getByRole('dialog', { name: 'Table menu' });
    await menu.getByRole('button', { name: 'Fold' }).waitFor();
    expect(await listCovered(menu.getByRole('button'))).toEqual([]);
    await menu.getByRole('button', { name: 'Leave this table' }).click();
    await page.getByRole('button', { name: 'Leave Room' }).waitFor();
  });

  test('the buttons that show cards leave an open menu of looks free', async () => {
    const page = await openOnTelephone(640, 360);
    await page.getByRole('button', { name: /^Appearance/ }).tap();
    const look = page.getByRole('menuitemradio', { name: 'Emerald Hall' });
    await look.waitFor();
    server.send('room', 'showCardsOption', { roomId: 'r1', canShow: true });
    await page.getByRole('button', { name: 'Show Ace of spades', exact: true }).waitFor();
    expect(await listCovered(look)).toEqual([]);
  });

  test('a tap beside the menu of a telephone only closes it, also where a hand would be folded', async () => {
    const page = await openOnTelephone(360, 640);
    table.offerTurn(raise);
    const fold = page.getByRole('button', { name: 'Fold' });
    // Measured before the menu opens, because the later tap must land exactly where the button
    // lies beneath it.
    const { x, y } = (await fold.boundingBox())!;
    await page.getByRole('button', { name: 'Open table menu' }).tap();
    const menu = page.getByRole('dialog', { name: 'Table menu' });
    await menu.waitFor();
    await page.touchscreen.tap(x + 20, y + 20);
    await menu.waitFor({ state: 'detached' });
    // The button isn't busy, so the tap that closed the menu didn't go through to it.
    expect(await fold.getAttribute('aria-busy')).toBe(null);
    // The same button does become busy when tapped directly, which shows that the check before
    // could have failed.
    await fold.tap();
    await expect.poll(() => fold.getAttribute('aria-busy')).toBe('true');
  });

  test.each([
    [320, 568, 300],
    [360, 640, 340],
    [390, 844, 380],
  ])('a keyboard leaves %i by %i the board, the pot and the player in sight', async (width, height, left) => {
    const page = await openOnTelephone(width, height);
    table.offerTurn(raise);
    const seats = page.locator('[data-player-id]');
    // The distance from the highest to the lowest seat. If it falls below half of what it was, the
    // seats have been squeezed into the remaining height.
    const measureTable = () =>
      seats.evaluateAll((all) => {
        const tops = all.map((seat) => seat.getBoundingClientRect().top);
        return Math.max(...tops) - Math.min(...tops);
      });
    const size = await measureTable();
    const amount = page.getByRole('textbox');
    await amount.tap();
    await page.setViewportSize({ width, height: left });
    // The page learns its new height a little later than the command returns; measuring earlier
    // would still see the old layout.
    await expect.poll(() => page.evaluate(() => innerHeight)).toBe(left);
    await waitElsewhere(page);
    spendStage();
    // Not all players are pressed into what is left.
    expect(await measureTable()).toBeGreaterThan(0.5 * size);
    // The page scrolls to its place when it has its new size.
    const needed = page.locator('[data-player-id="u1"], [data-control-mode] button');
    // The player's own plate and the buttons of the turn are what he needs while typing; other
    // seats may be out of sight.
    await expect.poll(() => listCovered(needed)).toEqual([]);
    // Nobody presses these, but the page's open tables could lie on them.
    const areRead = await page
      .locator('.community-card-container')
      .or(page.getByText(/^Pot: /))
      .evaluateAll((all) =>
        all.map((element) => {
          const { left, top, width, height } = element.getBoundingClientRect();
          const hit = document.elementFromPoint(left + width / 2, top + height / 2);
          return top >= 0 && hit?.closest('[data-game-room-view-mode]') !== null;
        }),
      );
    // Five cards of the board and the pot make six.
    expect(areRead).toEqual(Array(6).fill(true));

    // Typing and sending still work with the keyboard open; 50 lies between the offered 4 and 200.
    await amount.fill('50');
    await page.getByRole('button', { name: 'Raise $50.00' }).tap();
  });

  test.each([
    [568, 320, 130],
    [844, 390, 200],
  ])('turned, %i by %i, it shows the player his hand over its keyboard', async (width, height, left) => {
    const page = await openOnTelephone(width, height);
    table.offerTurn(raise);
    const amount = page.getByRole('textbox');
    await amount.tap();
    await page.setViewportSize({ width, height: left });
    await waitElsewhere(page);
    spendStage();
    // What lies on the felt is covered.
    const [hand, board, pot] = [
      page.getByRole('img', { name: 'Ace of spades, King of diamonds' }).last(),
      page.getByRole('img', { name: /^Ten of hearts/ }).last(),
      page.getByText(/^Pot: /).last(),
    ];
    // The last matches are taken above because the same cards and pot may appear more than once on
    // the page.
    const needed = hand.or(board).or(pot).or(page.locator('[data-control-mode] button'));
    await expect.poll(() => listCovered(needed)).toEqual([]);
    const card = (await hand.getByRole('img').first().boundingBox())!;
    // A card that is uncovered but tiny wouldn't help, so a width of at least 28 pixels is
    // required, and its top must not be cut off.
    expect(card.width).toBeGreaterThanOrEqual(28);
    expect(card.y).toBeGreaterThanOrEqual(0);

    await amount.fill('50');
    await page.getByRole('button', { name: 'Raise $50.00' }).tap();
    // With the keyboard closed, the seats that could be covered before must come back into sight.
    await page.setViewportSize({ width, height });
    await expect.poll(() => listCovered(page.locator('[data-player-id]'))).toEqual([]);
  });

  test('his hand covers the page’s open tables also when the page was as low before his turn', async () => {
    // The page is only 130 pixels high from the start, so no change of size comes with the turn
    // that could trigger the new layout.
    const page = await openOnTelephone(568, 130, { activePlayerId: 'u2' });
    table.snapshot({ activePlayerId: 'u1' });
    table.offerTurn(raise);
    await page.getByRole('button', { name: 'Fold' }).waitFor();
    const besideTabs = page.getByRole('button', { name: 'Go to the lobby' });
    // Here the button is expected to be covered, in contrast to the other checks: one entry means
    // that something lies over it.
    await expect.poll(() => listCovered(besideTabs)).toHaveLength(1);
  });

  test('a telephone that is turned upright beside its keyboard still shows the table as large as it can', async () => {
    const page = await openOnTelephone(844, 390);
    table.offerTurn(raise);
    await page.getByRole('textbox').tap();
    // First the keyboard opens on the turned telephone, then the telephone is put upright with the
    // keyboard still there. The layout must follow the second size and not keep the low one.
    await page.setViewportSize({ width: 844, height: 200 });
    await page.setViewportSize({ width: 390, height: 380 });
    const card = page.locator('[data-player-cards-player-id="u1"] img').first();
    await expect.poll(async () => (await card.boundingBox())!.width).toBeGreaterThan(28);
    expect(await listCovered(card)).toEqual([]);
  });

  test.each(['texas', 'aof'])('a tablet tells the pots (%s) apart again when its keyboard has closed', async (type) => {
    const pots = { visiblePot: 100, visibleSidePots: [{ amount: 200 }], sidePots: [{ amount: 200 }] };
    const page = await openOnTelephone(800, 560, { type, ...pots });
    const sidePot = page.getByRole('img', { name: /^Side pot 1/i });
    await sidePot.waitFor();
    // At this height the side pot is no longer shown apart. It must be gone before the height
    // returns, or the last wait would be met by the old element.
    await page.setViewportSize({ width: 800, height: 180 });
    await sidePot.waitFor({ state: 'detached' });
    await page.setViewportSize({ width: 800, height: 560 });
    await sidePot.waitFor();
  });
});

describe('in a window', () => {
  keepStage(takeStage);

  test.each([
    [440, 330],
    [480, 320],
    [720, 480],
    [1440, 900],
  ])(sizedTest, async (width, height) => {
    await expectAllInSight(await openInWindow(width, height));
  });

  test('whoever sits out in a window finds the way back, too', async () => {
    await expectWayBack(await openInWindow(1024, 640));
  });

  test('what the upper seats win leaves the header free', async () => {
    const page = await openInWindow(900, 600);
    // The third and fourth players win, whose amounts could reach up to the header.
    const winners = ['u3', 'u4'].map((userId) => ({ userId, username: userId, winAmount: 1408.25 }));
    table.event('winnerDeclared', { winners });
    const amounts = page.locator('[data-winner-amount-player-id]');
    await expect.poll(() => amounts.count()).toBe(2);
    const [won, button] = [
      await amounts.last().boundingBox(),
      await page.locator('header button').first().boundingBox(),
    ];
    // The amount may end to the left of the first header button or start below it; either keeps
    // the two from overlapping.
    expect(won!.x + won!.width < button!.x || won!.y > button!.y + button!.height).toBe(true);
  });

  test('the name of a table is read whole in its smallest window', async () => {
    const page = await openInWindow(320, 400);
    const name = page.getByText('Oak', { exact: true });
    await expect.poll(() => name.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0);
  });

  test('an open log makes room for the buttons of a turn', async () => {
    const page = await openInWindow(1024, 640);
    await page.getByRole('button', { name: /^Game Info/ }).click();
    await page.getByRole('tabpanel').waitFor();
    table.offerTurn(raise);
    await page.getByRole('button', { name: '1/2 Pot' }).waitFor();
    // The log stays open, so the controls have to fit into what it leaves of the width.
    expect(await listCovered(page.locator('[data-control-mode] button'))).toEqual([]);
  });

  test('the slider stays beside its buttons when the window shrinks during a turn', async () => {
    const page = await openInWindow(1440, 900);
    table.offerTurn(raise);
    const max = page.getByRole('button', { name: 'Max' });
    // The controls must be there before the window shrinks, since the test is about a layout that
    // changes during a turn.
    await max.waitFor();
    await page.setViewportSize({ width: 720, height: 480 });
    const thumb = page.getByRole('slider').locator('xpath=..');
    const gap = async (): Promise<number> => {
      const [button, slider] = await Promise.all([max.boundingBox(), thumb.boundingBox()]);
      // The space between the right edge of Max and the left edge of the slider's parent. Zero or
      // less would mean that they touch, overlap or have changed places.
      return slider!.x - (button!.x + button!.width);
    };
    await expect.poll(gap).toBeGreaterThan(0);
  });
});
