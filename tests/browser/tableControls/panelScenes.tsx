/*
 * Exports a map from scene names to components that show the game information panel and the
 * table's status bar in fixed states. `StatusBar` starts from a bar with nothing to report, and a
 * scene switches on what it needs. The information scene keeps its log in React state and puts a
 * function on `window` through which code outside React can add lines. The player list is exported
 * as well, so the dialog scenes show the same people.
 */
import { useEffect, useState } from 'react';
import type { ActivityMessage, RoomPlayer } from '../../../src/protocol/room';
import { GameInfoPanel } from '../../../src/table/panels/GameInfoPanel';
import { TableStatusBar, type TableStatusBarProps } from '../../../src/table/panels/TableStatusBar';
import { tableReactionCatalog } from '../../../src/table/throwables/tableReactionCatalog';
import { formatDollars, timeIn } from './setting';

declare global {
  interface Window {
    /**
     * Assigned by an effect in `Information`, so it can be called only after that scene has
     * mounted. The declaration itself creates nothing.
     */
    addLogLine: () => void;
  }
}

/**
 * The caller's props come last and win over the idle defaults, in which the nullable fields are
 * null.
 */
export function StatusBar(props: Partial<TableStatusBarProps>) {
  return (
    <TableStatusBar
      isTableClosed={false}
      isTournamentStarting={false}
      tournamentExtraInformation={null}
      gameStartingIn={null}
      notification={null}
      tableReactionStatus={null}
      onEliminationRead={() => {}}
      {...props}
    />
  );
}

const queen = 'Queen of Hearts 1987 the Great';
const playing = { isPlayingCurrentGame: true };

/**
 * The order matters: `dialogScenes` takes the first four by position. Seat index 3 is left free,
 * and it is the seat the buy-in dialog there asks for. Folded players still count as playing the
 * current game; the last two entries do not have that flag.
 */
export const players: RoomPlayer[] = [
  { userId: 'u1', username: 'North', seatIndex: 0, balance: 198.5, currentBet: 2, ...playing },
  { userId: 'u2', username: 'RiverRat', seatIndex: 1, balance: 1240, hasFolded: true, ...playing },
  { userId: 'u3', username: queen, seatIndex: 2, balance: 80, ...playing },
  { userId: 'u4', username: 'South', seatIndex: 4, balance: 12, isSitOut: true },
  { userId: 'u5', username: 'Late', seatIndex: 5, balance: 100, isWaitingForNextHand: true },
];

/**
 * Actions without money, such as a check or a fold, carry an amount of 0.
 */
function act(username: string, verb: string, amount = 0): ActivityMessage {
  return { template: 'playerAction', data: { username, action: verb, amount } };
}

/**
 * The second winner has no `handRank`, so the panel also gets a win without a named hand.
 */
const winners = [
  { username: 'North', amount: 402.5, handRank: 'Two Pair' },
  { username: 'RiverRat', amount: 12 },
];

/**
 * The closing `map` stamps the 15 messages one second apart, from 60 to 46 seconds before the base
 * time, so list order and time order agree. It copies each `data` object to add the timestamp.
 */
const activity: ActivityMessage[] = [
  { template: 'playerJoin', data: { username: 'Late' } },
  { template: 'systemMessage', data: { message: 'Hand started' } },
  { template: 'stateChange', data: { state: 'PreFlop' } },
  { template: 'blindPost', data: { username: 'RiverRat', amount: 1, blindType: 'small blind' } },
  { template: 'blindPost', data: { username: 'North', amount: 2, blindType: 'big blind' } },
  act(queen, 'raise', 12.5),
  act('South', 'fold'),
  act('RiverRat', 'call', 12.5),
  act('North', 'check'),
  { template: 'stateChange', data: { state: 'flop' } },
  act('RiverRat', 'all-in', 1240),
  { template: 'excessChipsReturn', data: { username: 'RiverRat', amount: 1042, reason: 'smaller_stack' } },
  { template: 'finalPot', data: { amount: 402.5 } },
  { template: 'winners', data: { winners } },
  { template: 'gameStarting', data: { seconds: 5 } },
].map((message, index) => ({ ...message, data: { ...message.data, timestamp: timeIn(index - 60) } }));

function Information() {
  const [messages, setMessages] = useState(activity);
  useEffect(() => {
    // The updater form is needed because the effect runs once: a closure over `messages` would
    // keep seeing the first list, and a second added line would replace the first.
    window.addLogLine = () =>
      setMessages((lines) => {
        // The list length makes each added line distinct. The log starts with 15 messages, so the
        // first added bet is 15 at 15 seconds after the base time and the next is 16 at 16
        // seconds, both later than the opening lines.
        const { template, data } = act('North', 'bet', lines.length);
        return [...lines, { template, data: { ...data, timestamp: timeIn(lines.length) } }];
      });
  }, []);
  return (
    <GameInfoPanel
      players={players}
      pot={27.5}
      currentBet={12.5}
      roundName="preFlop"
      activePlayerId="u3"
      dealerId="u1"
      smallBlindId="u1"
      bigBlindId="u3"
      smallBlind={1}
      bigBlind={2}
      ante={0}
      roomType="texas"
      formatCurrency={formatDollars}
      activityMessages={messages}
      inlineTrigger={false}
    />
  );
}

/**
 * The time is fixed when the module loads, so part of the 75 seconds has passed by the time the
 * scene is drawn.
 */
const pause = { scheduledBreakStatus: 'active', nextGameEndPause: timeIn(75) };
/**
 * Comes to 199 characters: 19 for the opening sentence and six times 30 for the repeated one,
 * including a trailing space.
 */
const longNotice = `The blinds are up. ${'A long notice goes on and on. '.repeat(6)}`;
const reaction = {
  id: '1',
  sourceUsername: 'RiverRat',
  targetUsername: 'Queen of Hearts 1987',
  reactionLabel: 'Banana',
  reactionAssetUrl: tableReactionCatalog.banana.assetUrl,
};

/**
 * The values have to be rendered as components and not called as plain functions, since
 * `Information` uses hooks.
 */
export const panelScenes = {
  info: Information,
  statusClosed: () => <StatusBar isTableClosed />,
  statusBreak: () => <StatusBar isPausedForTableOperation tournamentExtraInformation={pause} />,
  statusAddonBreak: () => (
    <StatusBar isPausedForTableOperation tournamentExtraInformation={{ addonStatus: 'active' }} />
  ),
  // Both props are needed to tell this from `statusCountdown`, which has a number of seconds but
  // no starting tournament.
  statusStarting: () => <StatusBar isTournamentStarting gameStartingIn={59} />,
  statusCountdown: () => <StatusBar gameStartingIn={3} />,
  statusNotice: () => <StatusBar notification={{ type: 'SYSTEM_INFO', message: longNotice }} />,
  statusSuccess: () => <StatusBar notification={{ type: 'SYSTEM_SUCCESS', message: 'Game ID copied' }} />,
  statusEliminated: () => (
    <StatusBar notification={{ type: 'TOURNAMENT_ELIMINATED', message: 'RiverRat is out in place 12.' }} />
  ),
  statusReaction: () => <StatusBar tableReactionStatus={reaction} />,
};
