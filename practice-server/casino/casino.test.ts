/*
 * Tests the casino from the stake to the pictures on the page. The money tests play through the
 * desk against real books on a storage in memory, with fake timers and seeded chance, and compare
 * the wallet with what each round reports. The tests after them check the odds and drawing rules
 * of single games without a wallet. The last ones compare the catalogue with the files under
 * `public`, so they need the project's root as working directory.
 */
import { existsSync, readFileSync } from 'node:fs';
import { beforeEach, describe, expect, it, test } from 'vitest';
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import type { Account } from '../accounts/Account';
import { AccountBook } from '../accounts/AccountBook';
import { MemoryStorage } from '../accounts/AccountFile';
import { CashBook } from '../accounts/CashBook';
import { seededRandom } from '../poker/random';
import { CasinoDesk } from './CasinoDesk';
import { listCategories, listGames, listProviders } from './catalogue';
import { casinoGames, findCasinoGame, popularGames } from './games';
import { GameVisit, RefusedRound, type BlackjackView } from './GameVisit';
import { renderGamePage } from './page/renderGamePage';
import { PICTURES_PATH } from './paths';
import { FunPurse } from './Purse';
import { countPoints, dealBaccarat } from './rules/baccarat';
import { countHand } from './rules/blackjack';
import { drawCard } from './rules/shoe';
import { getPayTable, getReturnToPlayer, spin } from './rules/slots';

const WALLET = 100_000;

class FullDisk extends MemoryStorage {
  /** The how many-th write from now on fails. */
  failsAt = 0;

  /**
   * Counts down before each write: 1 fails the next one, 2 lets one pass and fails the second.
   * From 0 the count goes below zero and never meets it again, so nothing fails by default, nor
   * after a failure. The error comes before `super.write`, so a failed write stores nothing.
   */
  override write(accounts: readonly Account[]): void {
    this.failsAt -= 1;
    if (this.failsAt === 0) throw new Error('The disk is full');
    super.write(accounts);
  }
}

describe('money', () => {
  let storage: FullDisk;
  let book: AccountBook;
  let desk: CasinoDesk;
  let timers: FakeTimers;
  let wagered: number;

  beforeEach(() => {
    timers = new FakeTimers();
    storage = new FullDisk();
    book = new AccountBook(storage);
    // The cast allows an account with just the fields that these tests need.
    book.save({ id: 'ann', wallet: WALLET, stays: [], openBets: [], records: [] } as unknown as Account);
    const cash = new CashBook(book, storage.diaries, timers, { onWallet: () => {}, onRecord: () => {} });
    wagered = 0;
    const onStake = (_userId: string, cents: number): void => void (wagered += cents);
    desk = new CasinoDesk({ cash, clock: timers, random: seededRandom('casino'), onStake, onWinSeen: () => {} });
  });

  // Opening the same game again gives the same visit, so repeated calls go on with the same hand.
  // Each call also closes visits that have been idle too long.
  const visit = (slug: string, isForFun = false): GameVisit =>
    desk.find(desk.open(findCasinoGame(slug)!, 'ann', isForFun))!;

  it('moves by exactly what was staked and won', () => {
    let expected = WALLET;
    const rounds = [
      ['copper-fox', { stake: 100 }, 100],
      ['dice-storm', { stake: 50, choice: 'over' }, 50],
      ['baccarat-31', { stake: 20, choice: 'banker' }, 20],
      [
        'roulette-21',
        {
          bets: [
            { spot: '17', stake: 20 },
            { spot: 'red', stake: 100 },
          ],
        },
        120,
      ],
    ] as const;
    // The rounds carry no id, so each call is played afresh instead of getting a kept answer. Even
    // if all were lost, 200 times 290 cents make 58,000, which the wallet of 100,000 can bear.
    for (let count = 0; count < 200; count += 1) {
      for (const [slug, round, staked] of rounds) {
        const { won } = visit(slug).playRound(round) as { won: number };
        // `won` is all that comes back, stake included: 100 staked and 100 won leave the wallet as
        // it was.
        expected += won - staked;
        expect(book.get('ann')).toMatchObject({ wallet: expected, openBets: [] });
      }
    }
    expect(Number.isInteger(expected)).toBe(true);
    expect(wagered).toBe(200 * 290);
  });

  it('is in play until a hand is decided, also when the player leaves it', () => {
    const table = visit('blackjack-18');
    let hand: BlackjackView;
    // A hand can be decided by the deal itself and then leaves no open bet, so it deals until one
    // stays open.
    do hand = table.playRound({ move: 'deal', stake: 100 }) as BlackjackView;
    while (hand.outcome);
    // The stake has already left this wallet; the comparison at the end builds on that.
    const { openBets, wallet } = book.get('ann');
    expect(openBets).toMatchObject([{ amount: 100 }]);
    expect(visit('blackjack-18').openHand?.player).toEqual(hand.player);

    timers.advance(7 * 3_600_000);
    // Seven hours exceed the six after which a visit counts as idle. Time alone closes nothing:
    // only opening another game does, and the hand left behind then stands.
    visit('copper-fox');
    expect(book.get('ann').openBets).toEqual([]);
    // Measured from after the stake, a loss brings back 0, a draw 100 and a win 200.
    expect([0, 100, 200]).toContain(book.get('ann').wallet - wallet);
  });

  it('is staked once, however often a page asks for the same round', () => {
    const machine = visit('copper-fox');
    const first = machine.playRound({ id: 'r1', stake: 100 });
    const { wallet } = book.get('ann');
    // `toBe` asks for the very same object: the kept answer, not a second round that happens to
    // end alike.
    expect(machine.playRound({ id: 'r1', stake: 100 })).toBe(first);
    expect(book.get('ann').wallet).toBe(wallet);
    machine.playRound({ id: 'r2', stake: 100 });
    expect(wagered).toBe(200);
  });

  it.each([1, 2])('is complete when write %i of a step fails, and the page asks again', (failsAt) => {
    // The failure is set once per step, so the second try meets a working disk. The hand changes
    // only after the money has moved, so a failed move can be asked for again in the same form.
    const play = <Result>(slug: string, round: object): Result => {
      storage.failsAt = failsAt;
      try {
        return visit(slug).playRound(round) as Result;
      } catch {
        return visit(slug).playRound(round) as Result;
      }
    };
    let expected = WALLET;
    for (let count = 0; count < 50; count += 1) {
      expected += play<{ won: number }>('copper-fox', { stake: 100 }).won - 100;
      let hand = play<BlackjackView>('blackjack-18', { move: 'deal', stake: 100 });
      // Either move finishes the hand, so no bet may be open afterwards. `hand.stake` must include
      // what doubling added, or the expected sum would be wrong.
      if (!hand.outcome) hand = play('blackjack-18', { move: count % 2 === 0 ? 'double' : 'stand' });
      expected += hand.won - hand.stake;
      expect(book.get('ann')).toMatchObject({ wallet: expected, openBets: [] });
    }
  });

  it('can’t be staked any more when the player has signed out', () => {
    const table = visit('blackjack-18');
    let hand: BlackjackView;
    do hand = table.playRound({ move: 'deal', stake: 100 }) as BlackjackView;
    while (hand.outcome);
    // Gives the id of the visit that is already open, so the test can look for it after signing
    // out.
    const id = desk.open(findCasinoGame('blackjack-18')!, 'ann', false);
    desk.closeAll('ann');
    expect(desk.find(id)).toBeUndefined();
    expect(book.get('ann').openBets).toEqual([]);
  });

  it('is held back from the player’s client until he has seen his win', () => {
    const id = desk.open(findCasinoGame('dice-storm')!, 'ann', false);
    const win = (): number => {
      // Only a win is held back, so it plays until there is one; lost rounds leave nothing to wait
      // for.
      for (;;) {
        const { won } = desk.find(id)!.playRound({ choice: 'over', stake: 100 }) as { won: number };
        if (won > 0) return won;
      }
    };
    const won = win();
    expect(desk.unseenWins.sumOf('ann')).toBe(won);
    desk.unseenWins.noteSeen(id);
    expect(desk.unseenWins.sumOf('ann')).toBe(0);

    // The window was closed while the dice rolled.
    win();
    // Longer than the 8 seconds after which a win counts as seen even if the page never says so.
    timers.advance(10_000);
    expect(desk.unseenWins.sumOf('ann')).toBe(0);
  });

  it('stays where it is when one plays for fun', () => {
    for (let count = 0; count < 50; count += 1) visit('copper-fox', true).playRound({ stake: 100 });
    expect(book.get('ann').wallet).toBe(WALLET);
  });

  // The cases cover stakes of the wrong size, sign or type, one beyond the wallet, and a move
  // without a hand. 'constructor' and 'toString' are names that every plain object inherits, so a
  // careless lookup would take them for a spot or a choice.
  it.each([
    ['copper-fox', { stake: 15 }],
    ['copper-fox', { stake: -100 }],
    ['copper-fox', { stake: '100' }],
    ['copper-fox', { stake: WALLET * 2 }],
    ['roulette-21', { bets: [{ spot: '37', stake: 100 }] }],
    ['roulette-21', { bets: [{ spot: 'constructor', stake: 100 }] }],
    ['dice-storm', { stake: 100, choice: 'toString' }],
    ['blackjack-18', { move: 'double' }],
  ])('is not touched by a round that %s doesn’t know: %o', (slug, round) => {
    expect(() => visit(slug).playRound(round)).toThrow(RefusedRound);
    expect(book.get('ann')).toMatchObject({ wallet: WALLET, openBets: [] });
  });
});

it.each([1, 3, 5])('a machine of volatility %i gives back what the lobby says', (volatility) => {
  const pays = getPayTable(volatility);
  const promised = getReturnToPlayer(pays);
  expect(promised).toBeGreaterThan(0.94);
  expect(promised).toBeLessThan(0.98);
  const random = seededRandom('machine');
  const spins = 200_000;
  let won = 0;
  for (let count = 0; count < spins; count += 1) won += spin(100, pays, random).won;
  // One digit means a tolerance of 0.05: a promise of 0.96 accepts anything between 0.91 and 1.01.
  // It catches gross errors in the table, not small shifts.
  expect(won / (100 * spins)).toBeCloseTo(promised, 1);
});

test('the bank of baccarat draws by its rules', () => {
  const random = seededRandom('baccarat');
  for (let count = 0; count < 3000; count += 1) {
    const { banker, player } = dealBaccarat('tie', 100, random);
    // Only the first two cards decide whether a side draws at all, so a third one is left out of
    // these points.
    const [own, others] = [countPoints(banker.slice(0, 2)), countPoints(player.slice(0, 2))];
    const isNatural = own >= 8 || others >= 8;
    expect(player).toHaveLength(!isNatural && others <= 5 ? 3 : 2);
    // With 3 to 6 points the bank's draw also depends on the player's third card, which isn't
    // checked here.
    if (isNatural || own === 7) expect(banker).toHaveLength(2);
    else if (own <= 2) expect(banker).toHaveLength(3);
  }
});

// An ace counts 11 as long as the hand stays within 21, otherwise 1: two aces make 12, and with a
// nine 21. Without an ace nothing gives way, so 9, 6 and a jack stay at 25.
it.each([
  [['AS', 'KD'], 21],
  [['AS', 'AH'], 12],
  [['AS', 'AH', '9C'], 21],
  [['AS', '6H', '10C'], 17],
  [['9S', '6H', 'JC'], 25],
])('%o count %i', (cards, points) => {
  expect(countHand(cards)).toBe(points);
});

describe('the catalogue', () => {
  it('has a picture of its own for each game', () => {
    // The prefix 'public' turns the addresses of the pictures into paths that can be read from the
    // disk.
    const { items } = listGames(1, casinoGames.length, {}, 'public');
    const covers = items.flatMap(({ alternativeImageFile, image }) => [image, alternativeImageFile.url]);
    const signs = [...listProviders('public'), ...listCategories('public')].map(({ iconUrl }) => iconUrl);
    const pictures = [...covers, ...signs].map((path) => readFileSync(path, 'utf8'));
    // The set compares contents, not names, so two files with the same drawing fail. Each game
    // brings two covers.
    expect(new Set(pictures).size).toBe(2 * casinoGames.length + signs.length);
  });

  it('has all that the page of a game shows', () => {
    const colors = readFileSync(`public${PICTURES_PATH}games/colors.css`, 'utf8');
    for (const game of casinoGames) {
      const page = renderGamePage(new GameVisit('ann', game, new FunPurse(), true, Math.random), 'v1');
      // Finds each quoted path below the pictures' folder, up to its file extension.
      const files = page.match(new RegExp(`(?<=")${PICTURES_PATH}[^"]+\\.\\w+`, 'g'))!;
      expect(files.filter((file) => !existsSync(`public${file}`))).toEqual([]);
      expect(colors).toContain(`.${game.slug}{`);
    }
    const random = seededRandom('cards');
    // Draws a thousand cards instead of listing the deck, which makes it all but certain that each
    // kind turns up.
    const cards = ['back', ...Array.from({ length: 1000 }, () => drawCard(random))];
    expect(cards.filter((card) => !existsSync(`public${PICTURES_PATH}cards/${card}.svg`))).toEqual([]);
  });

  it('is narrowed down, and given page by page', () => {
    const page = listGames(2, 36, { status: 'Active', mainProvider: 'slotegrator' }, '');
    expect(page).toMatchObject({ page: 2, total: casinoGames.length });
    // Holds as long as the catalogue has between 36 and 72 games; beyond that the second page
    // would be full.
    expect(page.items).toHaveLength(casinoGames.length - 36);
    const titles = (filter: object): string[] => listGames(1, 40, filter, '').items.map(({ title }) => title);
    expect(titles({ searchTitle: 'clockmakers' })).toEqual(['The Clockmaker’s Key']);
    // Filters of different kinds must all be met: the provider and the category together leave one
    // game.
    expect(titles({ providerIds: ['brass-fox'], categoryIds: ['roulette'] })).toEqual(['Clockwork Roulette']);
    // The order counts too: the tag has to list the games just as `popularGames` does.
    expect(titles({ tagSlugs: ['top-of-the-charts'] })).toEqual(popularGames.map(({ title }) => title));
    expect(titles({ mainProvider: 'somebody else' })).toEqual([]);
  });
});
