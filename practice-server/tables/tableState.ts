/*
 * Draws up the snapshot of a table for one viewer. `describeTable` merges the settings, the state
 * of the hand or of the pause, and an entry for each player; where parts name the same field, the
 * later one wins. The level of detail decides which parts are left out. Chips and board are read
 * from the scene's picture, while turn, outcome and log come from the hand. Amounts are kept in
 * cents until `toAmount` converts them, and what is private is added only to the viewer's own
 * entry.
 */
import type { RoomPlayer, RoomServerState, SidePot, SitOutBank } from '../../src/protocol/room';
import { toIsoTime } from '../ground/clock';
import { dollars, getRate, toAmount, toDollars, type Money } from '../ground/money';
import type { Pot } from '../poker/pots';
import { getPotIndex } from './handOutcome';
import {
  getHighestBet,
  getPotTotal,
  getVisiblePots,
  sweepBets,
  type HandPicture,
  type SeatPicture,
} from './HandPicture';
import type { HandPlay } from './HandPlay';
import { describeStanding } from './playerStanding';
import type { SeatedPlayer } from './SeatedPlayer';
import type { SnapshotDetail } from './TableFeed';
import { MIN_PLAYERS, type TableSettings, type TournamentPlace } from './TableSettings';
import { MISSED_TURNS_LIMIT, TURN_MS } from './TurnKeeper';

/** What can be seen at a table. */
export interface TableScene {
  readonly settings: TableSettings;
  /** In the order of their seats. */
  readonly players: readonly SeatedPlayer[];
  /**
   * Null between hands. While it is set, `picture` must be set as well, because `describeHand`
   * reads it without a check.
   */
  readonly hand: HandPlay | null;
  /** Where the hand's cards and chips lie. */
  readonly picture: HandPicture | null;
  readonly handsPlayed: number;
  /**
   * In milliseconds, like `seatExpiresAt`, from which it is subtracted.
   */
  readonly now: number;
  /** What there is to say about the tournament that plays here. */
  readonly tournament?: RoomServerState;
}

const SECOND_MS = 1000;
/** How long a player may sit out before the seat is given to somebody else. */
export const SIT_OUT_LIMIT_MS = 600_000;

/** A table as this viewer may see it. */
export function describeTable(scene: TableScene, viewerId: string, detail: SnapshotDetail): RoomServerState {
  const { hand, players } = scene;
  // Undefined for somebody who only looks on: no entry then gets private fields, and the seat
  // index is null.
  const viewer = players.find((player) => player.userId === viewerId);
  // The tournament's fields come after the settings and override them. A 'change' carries neither,
  // so it does not describe the table on its own.
  return {
    ...(detail !== 'change' && { ...describeSettings(scene.settings), ...scene.tournament }),
    ...(hand ? describeHand(hand, scene, viewer, detail) : describePause(players)),
    players: players.map((player) => describePlayer(scene, player, player === viewer)),
    playerSeatIndex: viewer?.seat ?? null,
    playerSatCount: players.length,
    consecutiveGamesCount: scene.handsPlayed,
    ...describeWishes(scene),
  };
}

/** What holds for a table as long as it stands: in the lobbies' lists, and for those who sit there. */
export function describeTerms(settings: TableSettings) {
  const { name, game, money, seats } = settings;
  // The spread puts the fields of the money itself beside the amounts. For a tournament table
  // `describeSettings` later overrides some of these values.
  return {
    name,
    type: game,
    gameType: game,
    ...money,
    exchangeCurrencyValue: getRate(money),
    smallBlind: toAmount(settings.smallBlind, money),
    bigBlind: toAmount(settings.bigBlind, money),
    ante: toAmount(settings.ante, money),
    minBuyIn: toAmount(settings.minBuyIn, money),
    maxBuyIn: toAmount(settings.maxBuyIn, money),
    minPlayers: MIN_PLAYERS,
    maxPlayers: seats,
    stakeLevel: getStakeLevel(settings),
    isActive: true,
    isTableClosed: false,
    isTournamentTable: false,
  };
}

function describeSettings(settings: TableSettings): RoomServerState {
  const { pool, tournament } = settings;
  // The terms must come first: they say that this is no tournament table, and `describeTournament`
  // has to overwrite that along with the currency. Times go out in seconds, 20 for a turn and 600
  // for sitting out.
  return {
    ...describeTerms(settings),
    turnTime: TURN_MS / SECOND_MS,
    secondsBeforeRemovingSitOutPlayers: SIT_OUT_LIMIT_MS / SECOND_MS,
    ...(tournament && describeTournament(tournament)),
    ...(pool && { seatingMode: 'pool', quickJoinGroupId: pool.poolId }),
  };
}

/**
 * Only the labels of the money change here; the amounts have already been converted with the
 * table's own money.
 */
function describeTournament({ gameId, tournamentId, name }: TournamentPlace): RoomServerState {
  return {
    currency: '',
    currencyType: 'tournament_chips',
    currencyPrecision: 0,
    isTournamentTable: true,
    tournamentGameId: gameId,
    tournamentId,
    tournamentName: name,
  };
}

/**
 * Measured in dollars, so that tables with different money can be compared by their largest
 * buy-in: 4.99 is low, 5 is mid, and 100 is already high.
 */
function getStakeLevel({ maxBuyIn }: TableSettings): 'low' | 'mid' | 'high' {
  const stack = toDollars(maxBuyIn);
  if (stack < 5) return 'low';
  return stack < 100 ? 'mid' : 'high';
}

/**
 * Names the fields of a hand with empty values instead of leaving them out. Without a picture
 * there are no seats to list, so the `String` handed to `describePots` is never called.
 */
function describePause(players: readonly SeatedPlayer[]): RoomServerState {
  return {
    stateName: players.length === 0 ? 'waitingForPlayers' : 'waitingForMorePlayers',
    roundName: null,
    activePlayerId: null,
    currentTurnStartTime: null,
    communityCards: [],
    ...describePots(null, dollars, String),
    currentBet: 0,
  };
}

function describeHand(
  hand: HandPlay,
  scene: TableScene,
  viewer: SeatedPlayer | undefined,
  detail: SnapshotDetail,
): RoomServerState {
  const { players, settings } = scene;
  const { game, money } = settings;
  const picture = scene.picture!;
  const { outcome } = hand;
  // Tells `sweepBets` whose bets count as lying in the pot. Somebody who has left the table has no
  // place there for a bet to lie in front of, though `hand.players` still knows them. In an 'aof'
  // game this holds for every bet before the flop until there is an outcome.
  const isInPot = ({ seat }: SeatPicture): boolean => {
    const isLastBet = game === 'aof' && picture.street === 'preFlop' && !outcome;
    return isLastBet || !players.includes(hand.players.get(seat)!);
  };
  const { turn } = hand.turns;
  // The turn history goes out at any level of detail once there is an outcome. Before that the
  // outcome is null, `??` falls through to the comparison, and only a 'full' snapshot has it.
  return {
    stateName: hand.stateName,
    roundName: hand.roundName,
    activePlayerId: turn?.player.userId ?? null,
    currentTurnStartTime: turn ? toIsoTime(turn.startedAt) : null,
    communityCards: [...picture.board],
    ...describePots(sweepBets(picture, isInPot), money, (seat) => hand.players.get(seat)!.userId),
    currentBet: toAmount(getHighestBet(picture), money),
    playersActedThisRound: picture.seats.filter(({ hasActed }) => hasActed).length,
    ...(detail !== 'change' && getPositions(hand)),
    ...(outcome && describeEnd(hand)),
    ...((outcome ?? detail === 'full') && { playerTurnHistory: describeLog(hand, viewer) }),
    ...(detail === 'full' && { showdownEquity: hand.chances }),
  };
}

/**
 * Describes the pots twice, as the picture holds them and as `getVisiblePots` returns them. In
 * both lists the first is taken for the main pot and the rest for side pots, so their order
 * matters.
 */
function describePots(picture: HandPicture | null, money: Money, getUserId: (seat: number) => string): RoomServerState {
  const [main, ...others] = picture?.pots ?? [];
  const [visibleMain, ...visibleOthers] = picture ? getVisiblePots(picture) : [];
  const toSidePot = ({ id, amount, seats }: Pot): SidePot => ({
    id,
    potIndex: getPotIndex(id),
    amount: toAmount(amount, money),
    eligiblePlayerIds: seats.map(getUserId),
  });
  return {
    pot: toAmount(picture ? getPotTotal(picture) : 0, money),
    mainPot: toAmount(main?.amount ?? 0, money),
    sidePots: others.map(toSidePot),
    visiblePot: toAmount(visibleMain?.amount ?? 0, money),
    visibleSidePots: visibleOthers.map(toSidePot),
    eligiblePotPlayers: main?.seats.map(getUserId) ?? [],
  };
}

function getPositions({ setup, players }: HandPlay): Pick<RoomServerState, 'dealerId' | 'smallBlindId' | 'bigBlindId'> {
  // A missing seat is looked up as -1, which finds nobody and gives null. That covers a hand
  // without blinds as well as one without a small blind.
  const getUserId = (seat: number | undefined): string | null => players.get(seat ?? -1)?.userId ?? null;
  return {
    dealerId: getUserId(setup.button),
    smallBlindId: getUserId(setup.blindSeats?.small),
    bigBlindId: getUserId(setup.blindSeats?.big),
  };
}

/**
 * Needs an outcome. A hand ends either by folding or in a showdown, so the two flags are always
 * opposites.
 */
function describeEnd({ outcome, shownCards }: HandPlay): RoomServerState {
  const { isFoldWin, winners, nonWinners } = outcome!;
  return {
    winners: [...winners],
    nonWinners: [...nonWinners],
    foldWin: isFoldWin,
    showdown: !isFoldWin,
    showdownCards: [...shownCards].map(([{ userId, username }, cards]) => ({
      userId,
      username,
      show: true,
      cards: [...cards],
    })),
  };
}

function describeLog(hand: HandPlay, viewer: SeatedPlayer | undefined): RoomServerState['playerTurnHistory'] {
  // The log asks for cards seat by seat, and the callback decides what this viewer gets: their own
  // cards at any time, those of others only once shown, otherwise null.
  return hand.log.describe(hand.players, getPositions(hand), (seat) => {
    const player = hand.players.get(seat)!;
    const cards = player === viewer ? hand.getCards(player) : hand.shownCards.get(player);
    return cards ? [...cards] : null;
  });
}

function describePlayer(
  { hand, now, picture, settings }: TableScene,
  player: SeatedPlayer,
  isViewer: boolean,
): RoomPlayer {
  // Asks for the player before the seat: by the seat alone, a newcomer would be given the bet and
  // stack of whoever was dealt in there. When found, these chips replace the player's own stack,
  // so that the balance fits the bets in the same snapshot.
  const dealt = hand?.isIn(player) ? picture?.seats.find((seat) => seat.seat === player.seat) : undefined;
  // `cards` starts as null for everybody. The viewer's own part must stay behind it, or the null
  // would wipe out their cards.
  return {
    userId: player.userId,
    username: player.username,
    avatarUrl: player.avatarUrl,
    countryCode: player.countryCode,
    seatIndex: player.seat,
    balance: toAmount(dealt?.stack ?? player.stack, settings.money),
    currentBet: toAmount(dealt?.bet ?? 0, settings.money),
    cards: null,
    isDisconnected: player.isDisconnected,
    isSitOut: player.isSitOut,
    ...(settings.tournament && { isTournamentSitOut: player.missedTurns >= MISSED_TURNS_LIMIT }),
    ...describeStanding(hand, player),
    willSitOutNextGame: player.sitsOutNextHand || player.leaving !== null,
    isWaitingForNextHand: hand !== null && !dealt && !player.isSitOut,
    ...(dealt && describePart(hand!, picture!, player, dealt)),
    ...(player.seatExpiresAt !== null && { sitOutBank: describeSitOutBank(player.seatExpiresAt, now) }),
    ...(isViewer && describeOwnSeat(hand, player)),
  };
}

/** The player's part in the hand. */
function describePart(
  hand: HandPlay,
  picture: HandPicture,
  player: SeatedPlayer,
  seat: SeatPicture,
): Partial<RoomPlayer> {
  const { hasFolded } = seat;
  // Having acted counts only while the bet matches the highest one. After a raise from 100 to 300,
  // a caller with 100 is shown as still to act; a fold needs no match.
  const hasActed = seat.hasActed && (hasFolded || seat.bet === getHighestBet(picture));
  return {
    isPlayingCurrentGame: true,
    isActiveInCurrentGame: true,
    hasFolded,
    isFolded: hasFolded,
    hasFoldedInCurrentGame: hasFolded,
    hasActed,
    hasActedThisRound: hasActed,
    hasTimedOutThisGame: hand.turns.timedOut.has(player),
  };
}

/** What nobody else may know. */
function describeOwnSeat(hand: HandPlay | null, player: SeatedPlayer): Partial<RoomPlayer> {
  const cards = hand?.getCards(player);
  // Without a hand `hand?.outcome` is undefined and not null, so the strict comparison also keeps
  // `hand.isIn` from being called on nothing.
  return {
    cards: cards ? [...cards] : null,
    potentialActions: hand?.outcome === null && hand.isIn(player) ? hand.turns.getPotentialActions(player) : null,
    ...(player.stayId && { cashParticipationId: player.stayId }),
    ...(player.chipsToCome && { reloadPending: true, reloadOperationId: player.chipsToCome.operationId }),
  };
}

function describeSitOutBank(expiresAt: number, now: number): SitOutBank {
  // Rounded up, so that 0 appears only when the time is over: 1,500 ms left gives 2, and a moment
  // already past gives 0 instead of a negative number.
  const remainingSeconds = Math.max(0, Math.ceil((expiresAt - now) / SECOND_MS));
  return { isActive: true, remainingSeconds, expiresAt: toIsoTime(expiresAt) };
}

/** What players have asked for the next hand. */
export function describeWishes({ players, settings, hand }: TableScene) {
  const listWhere = (hasWish: (player: SeatedPlayer) => boolean): string[] =>
    players.filter(hasWish).map((player) => player.userId);
  // In cents. A wish to top up goes before an amount already on its way. The open bet counts as
  // gone from the stack: with a largest buy-in of 10,000, a stack of 8,000 and 500 open, 2,500 are
  // to come. The result can be 0 or less for a big stack, and such players are filtered out below.
  const getChipsToCome = (player: SeatedPlayer): number =>
    player.topUp === null
      ? (player.chipsToCome?.amount ?? 0)
      : settings.maxBuyIn - player.stack + (hand?.getOpenBet(player) ?? 0);
  // Somebody who sits out is not listed as waiting for the big blind, even with the flag set.
  return {
    playersWaitingForBB: listWhere((player) => player.waitsForBigBlind && !player.isSitOut),
    topUpNextHandPlayers: listWhere((player) => player.topUp === 'nextHand'),
    topUpAllHandsPlayers: listWhere((player) => player.topUp === 'always'),
    willSitOutNextHandPlayers: listWhere((player) => player.sitsOutNextHand),
    willSitOutNextBbPlayers: listWhere((player) => player.sitsOutNextBigBlind),
    pendingBalanceUpdates: players
      .filter((player) => getChipsToCome(player) > 0)
      .map((player) => ({ playerId: player.userId, amount: toAmount(getChipsToCome(player), settings.money) })),
  };
}
