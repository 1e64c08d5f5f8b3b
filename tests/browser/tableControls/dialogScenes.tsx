/*
 * Exports a map from scene names to components that show the buy-in dialog, the tournament win and
 * the hand result with fixed data. The wrapper components supply default props, so a scene passes
 * just what differs. Callbacks go to `note`, and closing a buy-in or unpinning the results also
 * takes the component off the page. Loading the module sets `window.interactionHandler` and
 * computes the dates below, so deadlines run from load and not from the moment a scene appears.
 */
import { useCallback, useEffect, useState } from 'react';
import type { TableCurrency } from '../../../src/figures/money';
import type { SitOptions } from '../../../src/core/model/IJoinedRoomState';
import type { PlayerTurnRecord } from '../../../src/protocol/room';
import BuyinModal, { type BuyinModalProps } from '../../../src/table/panels/BuyinModal';
import WinnersDisplay from '../../../src/table/panels/WinnersDisplay';
import { WinTournamentModal } from '../../../src/table/panels/WinTournamentModal';
import { players } from './panelScenes';
import { action, chips, dollars, note, timeIn } from './setting';

// Runs at import, before a scene can render. The cast goes through `unknown` because just these
// four methods exist here; calling another method of the handler would throw.
window.interactionHandler = {
  sendTournamentRebuyAccept: note('accept rebuy'),
  sendTournamentRebuyDecline: note('decline rebuy'),
  sendTournamentAddonAccept: note('accept addon'),
  sendTournamentAddonDecline: note('decline addon'),
} as unknown as typeof window.interactionHandler;

/**
 * `props` is spread last and so overrides the defaults, while `state` is merged into `sitOptions`.
 * That merge is shallow: a scene that passes `gameState` or `buyInLimits` replaces the whole
 * object and must give it in full.
 */
function BuyIn({ state, ...props }: Partial<BuyinModalProps> & { state?: Partial<SitOptions> }) {
  const [isOpen, setIsOpen] = useState(true);
  // The empty dependency list keeps one function identity across renders. The call is recorded
  // before the state change unmounts the dialog.
  const close = useCallback(() => {
    note('close')();
    setIsOpen(false);
  }, []);
  if (!isOpen) return null;
  return (
    <BuyinModal
      sitOptions={{
        seatIndex: 3,
        buyInLimits: { min: 40, max: 200 },
        gameState: { isGameActive: true, requiresChoice: true },
        ...state,
      }}
      roomName="Rio Grande #4"
      type="texas"
      smallBlind={1}
      bigBlind={2}
      ante={0}
      currency="USD"
      currencyType="fiat"
      currencyPrecision={2}
      userBalance={1234.5}
      onConfirm={note('confirm')}
      onClose={close}
      {...props}
    />
  );
}

/**
 * `requiresChoice` is false here, unlike in the default state. The amounts match the default
 * limits of 40 to 200, and the balance of 3 is the one `buyInShort` also passes as `userBalance`.
 */
function warn(type: string): SitOptions['gameState'] {
  const amounts = { currentBalance: 3, requiredAmount: 40, recommendedAmount: 200 };
  return { isGameActive: true, requiresChoice: false, balanceWarning: { type, willSitOut: true, ...amounts } };
}

/**
 * With the scene's big blind of 0.00002 these limits are 20 and 100 big blinds, the same span as
 * the default 40 to 200 at a big blind of 2.
 */
const cryptoOptions = {
  buyInLimits: { min: 0.0004, max: 0.002 },
  currency: 'BNB',
  currencyType: 'crypto',
  exchangeRate: 612.3,
};
/**
 * The two forms of the remaining time must agree: 3900 seconds is 1:05:00. Change one and the
 * other has to follow.
 */
const lock = { stoodAt: timeIn(-60), normalBuyinResetAt: timeIn(3900), timeUntilNormalBuyinResets: '1:05:00' };
/**
 * Spread into the props and not into `state`; the default `currency` and `currencyPrecision` stay
 * in force beside it.
 */
const tournament = { currencyType: 'tournament_chips', smallBlind: 50, bigBlind: 100 };
const rebuyOffer = { tournamentId: 't1', chips: 1500, price: 5.5, secondsToExpire: 45, expiresAt: timeIn(45) };
const addonOffer = { tournamentId: 't1', chips: 3000, price: 5, maxPerPlayer: 1, endsAt: timeIn(245) };

/**
 * Runs from last place to first: index 0 is position 12 and index 11 is position 1. The prize
 * lookup clamps at 0, so indexes 0 to 7 get nothing, index 8 (position 4) gets 12.5, and index 11
 * gets 1200. North, the current user, is index 9, so third with 80.
 */
const rankingData = Array.from({ length: 12 }, (_item, index) => ({
  id: String(index),
  position: 12 - index,
  username: index === 9 ? 'North' : index === 11 ? 'Queen of Hearts 1987' : `Player ${12 - index}`,
  country: ['BR', 'CN', 'BD'][index % 3],
  balance: index === 11 ? 180_000 : 0,
  prize: [0, 12.5, 80, 240, 1200][Math.max(0, index - 7)],
}));

/**
 * Without `prize` the winner has chips alone, which is how `wonChips` differs from `won`.
 */
function Won({ prize, seconds = 20 }: { prize?: number; seconds?: number }) {
  // Just the setter is needed. A random number makes it all but certain that the state differs,
  // since React skips the redraw when the same value is set again.
  const [, drawAgain] = useState(0);
  // As often as a table does while it is played on.
  useEffect(() => {
    // Every tick hands the modal a new `winnerInformation` object and, as `note('close')` is
    // called in the render, a new `onClose`; `rankingData` keeps its identity. An effect in the
    // modal that depends on the first two would restart about every 150 ms.
    const timer = setInterval(() => drawAgain(Math.random()), 150);
    // Stops the redraws once the scene is unmounted.
    return () => clearInterval(timer);
  }, []);
  return (
    <WinTournamentModal
      winnerInformation={{ username: 'Queen of Hearts 1987', country: 'BR', chips: 180_000, prize }}
      rankingData={rankingData}
      secondsToClose={seconds}
      currentUsername="North"
      onClose={note('close')}
    />
  );
}

/**
 * The position in this list sets the user id: index 0 is `u1`, index 2 is `u3`. The order has to
 * match `players`.
 */
const names = ['North', 'RiverRat', 'Queen of Hearts 1987'];

/**
 * Six turns go round three players twice, the first three before the flop. Index 1 is a raise by
 * `u2` of 2 + 1.5 = 3.5 into a pot of 12.5; index 4 is a bet by `u2` of 8 into 41. Checks and
 * folds carry 0. The balances are the same in each record: 80.5, 140.5 and 200.5.
 */
const turnHistory = ['call', 'raise', 'call', 'check', 'bet', 'fold'].map((type, index): PlayerTurnRecord => ({
  time: `10:0${index}:12`,
  roundName: index < 3 ? 'preFlop' : 'flop',
  userId: `u${(index % 3) + 1}`,
  username: names[index % 3]!,
  selectedAction: { action: type, amount: type === 'check' || type === 'fold' ? 0 : 2 + index * 1.5 },
  availableActions: [action('fold'), action('call', 2), action('raise', 4, 200)],
  pot: 3 + index * 9.5,
  communityCards: index < 3 ? [] : ['AS', '10H', '4D'],
  playerBalances: names.map((username, seat) => ({ userId: `u${seat + 1}`, username, amount: 80.5 + seat * 60 })),
  playerCurrentBets: [
    { userId: 'u2', amount: 1 },
    { userId: 'u3', amount: 2 },
  ],
  playerCards: [
    { userId: 'u1', cards: ['AD', 'KD'] },
    { userId: 'u2', cards: ['9C', '9S'] },
  ],
  dealerId: 'u1',
  smallBlindId: 'u2',
  bigBlindId: 'u3',
}));

/**
 * The five cards are the best hand from the winner's AD KD and the board in `Results`, so they
 * have to change together with those.
 */
const twoPair = {
  value: 3,
  handName: 'two pair',
  handRank: '1204',
  winningCards: ['AS', 'AD', '10H', '10D', 'KD'],
};
const pair = { value: 2, handName: 'pair', handRank: '88' };

/**
 * `slice(0, 4)` leaves out the fifth player, who is waiting for the next hand. The fourth sits out
 * and appears in neither result list.
 */
function Results({ currency = dollars }: { currency?: TableCurrency }) {
  // Unpinning removes the whole display, so `isPinned` can be passed as a constant true below.
  const [isPinned, setIsPinned] = useState(true);
  if (!isPinned) return null;
  return (
    <WinnersDisplay
      players={players.slice(0, 4)}
      winners={[{ userId: 'u1', wonAmount: 402.5, pot: 402.5, cards: ['AD', 'KD'], handRank: twoPair }]}
      nonWinners={[
        { userId: 'u2', pot: 402.5, cards: ['9C', '9S'], handRank: pair },
        { userId: 'u3', hasFolded: true },
      ]}
      communityCards={['AS', '10H', '4D', '10D', '2C']}
      playerTurnHistory={turnHistory}
      isPinned
      onPinToggle={() => setIsPinned(false)}
      currency={currency}
      roomId="r1"
      gameId="g-7f3a91"
    />
  );
}

export const dialogScenes = {
  buyIn: () => <BuyIn />,
  // The minimum is no whole number of big blinds: 2 / 0.07 is about 28.6, while the maximum is
  // exactly 100.
  buyInSmallBlinds: () => <BuyIn smallBlind={0.03} bigBlind={0.07} state={{ buyInLimits: { min: 2, max: 7 } }} />,
  // Half a cent needs a third decimal, hence the precision of 3 for both the blind of 0.005 and
  // the balance of 19.999.
  buyInHalfCents: () => (
    <BuyIn
      smallBlind={0.005}
      bigBlind={0.01}
      currencyPrecision={3}
      userBalance={19.999}
      state={{ buyInLimits: { min: 0.25, max: 1 } }}
    />
  ),
  buyInNoChoice: () => <BuyIn state={{ gameState: { isGameActive: false, requiresChoice: false } }} />,
  // The balance of 3 is below the minimum of 40, so the dialog gets a warning and a balance that
  // agree.
  buyInShort: () => <BuyIn userBalance={3} state={{ gameState: warn('notEnoughBalance') }} />,
  buyInTopUp: () => <BuyIn state={{ gameState: warn('shouldReload') }} />,
  buyInCrypto: () => (
    <BuyIn
      currency="bnb"
      currencyType="crypto"
      currencyPrecision={8}
      smallBlind={0.00001}
      bigBlind={0.00002}
      state={cryptoOptions}
    />
  ),
  // Equal limits leave a single possible amount, here 20 antes of 0.25.
  buyInAof: () => <BuyIn type="aof" ante={0.25} state={{ buyInLimits: { min: 5, max: 5 } }} />,
  buyInAofLocked: () => <BuyIn type="aof" ante={0.25} state={{ buyInLimits: { min: 17.4, max: 17.4 }, ...lock }} />,
  // The offer travels inside `sitOptions`, next to the default limits and game state.
  rebuy: () => <BuyIn {...tournament} state={{ rebuyOffer }} />,
  addon: () => <BuyIn {...tournament} state={{ addonOffer }} />,
  won: () => <Won prize={1200} />,
  wonChips: () => <Won />,
  wonClosing: () => <Won prize={1200} seconds={2} />,
  results: () => <Results />,
  resultsInChips: () => <Results currency={chips} />,
};
