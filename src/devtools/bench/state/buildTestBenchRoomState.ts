/*
 * Puts together a full room record for the bench from a configuration and whatever is known of the
 * viewer. Ids and viewer are settled first, then the players are seated, the pots drawn up from
 * those players and the board cut to length. All this goes into one read-only scene, from which
 * the small functions below each derive a group of fields; the factory fills in what they leave
 * out. Nothing is kept between calls, and times are fixed except the start of the hero's turn,
 * which comes from the server clock.
 */
import { serverClock } from '../../../core/ServerClock';
import { JoinedRoomStateFactory } from '../../../core/rooms/JoinedRoomStateFactory';
import type { AllInEquityUpdate, EquityStreet } from '../../../protocol/gameplay';
import type { IJoinedRoomState } from '../../../core/model/IJoinedRoomState';
import type { RoomPlayer, RoomServerState, ShowdownCards, SidePot } from '../../../protocol/room';
import { trimmedOrUndefined } from '../../../protocol/values';
import { maximumSeats, type TestBenchConfiguration } from '../TestBenchConfiguration';
import { buildTestBenchPlayers, settleTestBenchPlayers, type TestBenchViewer } from './buildTestBenchPlayers';
import {
  buildTestBenchPots,
  buildTestBenchSettlementPots,
  listContributors,
  type TestBenchPot,
} from './buildTestBenchPots';
import { buildTestBenchPotEquities, buildTestBenchShowdownEquity } from './buildTestBenchShowdownEquity';
import { buildTestBenchWinners, type TestBenchResults } from './buildTestBenchWinners';
import { testBenchBoard, testBenchHeroId, testBenchHeroName, testBenchTime } from './testBenchFixtures';
import { testBenchRoomId } from './testBenchRoomId';

const TURN_SECONDS = 30;
const SECONDS_BEFORE_REMOVING_SIT_OUT_PLAYERS = 30;
const HANDS_PLAYED = 42;
const EQUITY_SEQUENCE = 7;

/**
 * Buy-ins and stakes by variant. All but the title is spread into the room record as it stands, so
 * a key added here ends up there too.
 */
const tables = {
  texas: { title: 'Texas', minBuyIn: 200, maxBuyIn: 2000, smallBlind: 5, bigBlind: 10, ante: 1 },
  aof: { title: 'AOF', minBuyIn: 50, maxBuyIn: 500, smallBlind: 0, bigBlind: 0, ante: 5 },
} as const;

/** By the number of cards on the board. */
const equityStreets: readonly (EquityStreet | null)[] = ['preFlop', null, null, 'flop', 'turn', 'river'];
/**
 * Differs from the list above at one and two cards, where the betting round still needs a name and
 * 'flop' serves. Both lists are indexed by board length, 0 to 5; a longer board would find no
 * entry.
 */
const bettingRounds: readonly EquityStreet[] = ['preFlop', 'flop', 'flop', 'flop', 'turn', 'river'];

/**
 * The viewer's fields may be missing or blank. The configuration may not, since its card count is
 * used below without a further check.
 */
export interface TestBenchRoomRequest extends Partial<TestBenchViewer> {
  readonly roomId?: string;
  /** As `normalizeTestBenchConfiguration` gives it. */
  readonly configuration: TestBenchConfiguration;
}

type HandIds = Pick<IJoinedRoomState, 'roomId' | 'gameId' | 'handId'>;

/**
 * What the field functions share, so that positions, pots, equity and results all rest on the same
 * players and the same board.
 */
interface TestBenchScene {
  readonly configuration: TestBenchConfiguration;
  readonly ids: HandIds;
  readonly viewerUserId: string;
  readonly players: readonly RoomPlayer[];
  readonly board: readonly string[];
  readonly pots: readonly TestBenchPot[];
}

/** The record of a joined table that no server has dealt. Blank texts count as missing. */
export function buildTestBenchRoomState(request: TestBenchRoomRequest): IJoinedRoomState {
  const { configuration } = request;
  const { variant, mode, winnerPresentationVisible } = configuration;
  const { title, ...stakes } = tables[variant];
  const roomId = trimmedOrUndefined(request.roomId) ?? testBenchRoomId;
  // Derived from room and variant alone, so the same room gets the same ids on each build: the
  // default texas room has the hand 'game-room-test-bench-texas-hand'.
  const ids = { roomId, gameId: `${roomId}-${variant}-game`, handId: `${roomId}-${variant}-hand` };
  const viewerUserId = trimmedOrUndefined(request.viewerUserId) ?? testBenchHeroId;
  // The configuration is spread first so that the viewer fields written after it win. A blank name
  // or base falls back here, while the avatar address is handed on as it came.
  const seating = buildTestBenchPlayers({
    ...configuration,
    viewerUserId,
    viewerUsername: trimmedOrUndefined(request.viewerUsername) ?? testBenchHeroName,
    viewerAvatarUrl: request.viewerAvatarUrl,
    baseUrl: trimmedOrUndefined(request.baseUrl) ?? '/',
  });
  // Settling has to come before the pots, which are drawn up from the players they are given: pots
  // made from the unsettled seating would not fit the settled hand.
  const players = winnerPresentationVisible ? settleTestBenchPlayers(seating.players) : seating.players;
  const pots = winnerPresentationVisible ? buildTestBenchSettlementPots(players) : buildTestBenchPots(players);
  // Keeps the first cards of the fixed board: a count of 3 gives AS, KH and QD.
  const board = testBenchBoard.slice(0, configuration.communityCardCount);
  const scene: TestBenchScene = { configuration, ids, viewerUserId, players, board, pots };
  const isShowdown = mode === 'showdown';

  // Arrays are copied on the way in, so that the record does not share them with the read-only
  // scene. Fields that the spread functions omit, such as the active player when nobody is to act,
  // are left to the factory's defaults.
  return JoinedRoomStateFactory.createWithDefaults({
    ...ids,
    gameId_: ids.gameId,
    currentGameId: ids.gameId,
    name: `Game Room Test Bench — ${title}`,
    type: variant,
    gameType: variant,
    stateVersion: 1,
    snapshotSeq: 1,
    lastAppliedGameplaySequence: 0,
    serverTime: testBenchTime,
    ...stakes,
    minPlayers: 2,
    maxPlayers: maximumSeats[variant],
    currency: 'USD',
    currencyType: 'fiat',
    exchangeCurrencyValue: 1,
    stakeLevel: 'mid',
    isActive: true,
    consecutiveGamesCount: HANDS_PLAYED,
    secondsBeforeRemovingSitOutPlayers: SECONDS_BEFORE_REMOVING_SIT_OUT_PLAYERS,
    activityMessages: [
      { template: 'systemMessage', data: { timestamp: testBenchTime, message: 'Game Room Test Bench layout review' } },
    ],

    players: [...players],
    playerSatCount: players.length,
    playerSeatIndex: seating.heroSeatIndex,
    ...describePositions(scene),
    ...describeRound(scene),
    ...describeTurn(scene),
    ...describePots(scene),

    communityCards: [...board],
    showdownCards: listShownCards(scene),
    showdown: isShowdown,
    shouldShowdown: isShowdown,
    showdownEquity: buildEquity(scene),
    ...findResults(scene),
  } satisfies RoomServerState & Partial<IJoinedRoomState>);
}

/** The dealer posts the small blind when only two play. */
function describePositions({ configuration, players }: TestBenchScene): Partial<IJoinedRoomState> {
  // Players come in seat order, so the first one deals. With six, the second and third post the
  // blinds. With two, the dealer is put back in front of the only other player and so gets the
  // small blind. With one, `others` is empty and both blinds stay null, as they do at an aof
  // table.
  const [dealerId = null, ...others] = players.map(({ userId }) => userId);
  const blinds = others.length === 1 ? [dealerId, ...others] : others;
  const [smallBlindId = null, bigBlindId = null] = configuration.variant === 'texas' ? blinds : [];
  return { dealerId, smallBlindId, bigBlindId };
}

/**
 * The showdown is checked before the variant, so it names the state at both kinds of table.
 * Otherwise an aof table is 'dealing' whatever its board, and a texas table goes by its cards:
 * four give 'turn'.
 */
function describeRound({ configuration, board }: TestBenchScene): Partial<IJoinedRoomState> {
  const { variant, mode } = configuration;
  if (mode === 'showdown') return { stateName: 'showdown', roundName: 'showdown' };
  const name = variant === 'aof' ? 'dealing' : bettingRounds[board.length];
  return { stateName: name, roundName: name };
}

function describeTurn({ configuration, ids, viewerUserId, players }: TestBenchScene): Partial<IJoinedRoomState> {
  // Without a turn everybody counts as having acted; with one, everybody but the hero, so 5 of 6.
  if (!configuration.heroTurnActive) return { turnTime: TURN_SECONDS, playersActedThisRound: players.length };
  const { gameId, handId } = ids;
  // The same two ids stand on the room and inside the available actions, so both speak of the same
  // turn and request.
  const turn = { turnId: `${handId}-turn`, actionRequestId: `${handId}-action` };
  // The moves on offer come from the hero's own player record and are copied one by one. If he has
  // none, he is still the active player, but `availableActions` is null.
  const actions = players.find(({ userId }) => userId === viewerUserId)?.availableActions;
  return {
    turnTime: TURN_SECONDS,
    playersActedThisRound: players.length - 1,
    activePlayerId: viewerUserId,
    currentTurnStartTime: serverClock.nowAsText(),
    ...turn,
    availableActions: actions
      ? { userId: viewerUserId, gameId, handId, ...turn, actions: actions.map((action) => ({ ...action })) }
      : null,
  };
}

/** All-in-or-fold tables name their pots otherwise. */
function describePots({ configuration, players, pots }: TestBenchScene): Partial<IJoinedRoomState> {
  // Decides where the first pot's amount goes: into `mainPot` at an aof table, into `pot` and
  // `visiblePot` at a texas table, with 0 in the other place. `sidePots` is filled for both,
  // `visibleSidePots` only for texas.
  const isAof = configuration.variant === 'aof';
  const [main, ...others] = pots;
  const mainPot = main?.amount ?? 0;
  // The id counts from 1 and `potIndex` from 0, so 'side-1' has index 0. The equity entries use
  // the same ids and the winners' side pot amounts the same index, so the three must stay in step.
  const sidePots = others.map((pot, potIndex): SidePot => ({
    id: `side-${potIndex + 1}`,
    potIndex,
    amount: pot.amount,
    eligiblePlayerIds: [...pot.eligiblePlayerIds],
    contributors: listContributors(pot),
  }));
  // The leading 0 gives an empty table a bet of 0, as `Math.max` without arguments returns
  // -Infinity.
  return {
    currentBet: Math.max(0, ...players.map(({ currentBet = 0 }) => currentBet)),
    pot: isAof ? 0 : mainPot,
    visiblePot: isAof ? 0 : mainPot,
    mainPot: isAof ? mainPot : 0,
    sidePots,
    visibleSidePots: isAof ? [] : sidePots,
    eligiblePotPlayers: [...(main?.eligiblePlayerIds ?? [])],
    potBeforeDistribution: pots.reduce((sum, { amount }) => sum + amount, 0),
  };
}

/**
 * Lists whoever is still in the hand with exactly two cards, at the showdown or before it. Private
 * cards empty the whole list.
 */
function listShownCards({ configuration, players }: TestBenchScene): ShowdownCards[] {
  if (configuration.playerCards === 'private') return [];
  return players.flatMap(({ userId, username, cards, isActiveInCurrentGame, hasFolded }) =>
    isActiveInCurrentGame && !hasFolded && cards?.length === 2
      ? [{ userId, username, show: true, cards: [...cards] }]
      : [],
  );
}

function findResults({ configuration, players, board, pots }: TestBenchScene): TestBenchResults {
  const { mode, winnerPresentationVisible } = configuration;
  // Results need a showdown with 0, 3, 4 or 5 cards on the board. The settled hand gets empty
  // lists here as well.
  const isDecided = mode === 'showdown' && !winnerPresentationVisible && equityStreets[board.length] !== null;
  return isDecided ? buildTestBenchWinners(players, board, pots) : { winners: [], nonWinners: [] };
}

/** The chances of those who play for the main pot; while a flop is half dealt there are none. */
function buildEquity({ configuration, ids, players, board, pots }: TestBenchScene): AllInEquityUpdate | null {
  const street = equityStreets[board.length];
  const [mainPot] = pots;
  // Chances need an opponent: with one player or none in the main pot there is no update.
  if (!street || !mainPot || mainPot.eligiblePlayerIds.length < 2) return null;
  // A full board leaves one outcome, hence one sample and one runout. Before that the update calls
  // itself an estimate, with fixed figures, as nothing is sampled here: four cards give one card
  // to come and 10,000 samples.
  const isDecided = street === 'river';
  return {
    ...ids,
    eventId: `${ids.handId}-equity`,
    gameRecordId: `${ids.handId}-record`,
    sequence: EQUITY_SEQUENCE,
    serverTime: testBenchTime,
    street,
    communityCardsCount: board.length,
    cardsToCome: testBenchBoard.length - board.length,
    method: isDecided ? 'exactEnumeration' : 'deterministicMonteCarlo',
    sampleCount: isDecided ? 1 : 10_000,
    totalPossibleRunouts: isDecided ? 1 : 1_000_000,
    isApproximate: !isDecided,
    pots: configuration.winnerPresentationVisible
      ? buildTestBenchShowdownEquity(players)
      : buildTestBenchPotEquities(players, board, pots),
  };
}
