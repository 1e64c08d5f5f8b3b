/*
 * Turns one replay frame into the gameplay event of the live protocol, or into null for forced
 * bets and hole cards. The exported function first builds the identity fields that the events
 * share, then a switch on the event's kind adds what a describe helper draws from the event, the
 * document and the frame's state. Names, amounts and results come from the same helpers that fill
 * the room state, so the two agree on them. Nothing is kept between calls, and lists of cards and
 * ids are copied, so a receiver can't alter the document through them.
 */
import type { GameplayEvent, GameplayEventIdentity, PotEquity } from '../../protocol/gameplay';
import type {
  HandReplayDocument,
  ReplayEvent,
  ReplayFrame,
  ReplayPotEquity,
  ReplayState,
} from '../document/HandReplayDocument';
import {
  buildReplayLoser,
  buildReplayReturns,
  buildReplayWinnerSummary,
  getReplayPlayerName,
} from './buildReplayResults';
import { getReplayRoundName } from './buildReplayRoomState';
import { replayAmountToNumber } from './replayAmountToNumber';
import { toReplayTime, type ReplayIdentity } from './replayIdentity';

/**
 * Equity events count from here the cards still to come: 5 - 3 = 2 on the flop, 0 on the river.
 */
const CARDS_ON_A_FULL_BOARD = 5;
/**
 * The size of the whole board once a street is dealt, not the number of cards that the street
 * adds: the turn stands for 4, though it brings one card.
 */
const replayCommunityCardsByStreet = { preFlop: 0, flop: 3, turn: 4, river: 5 } as const;

type EventOf<K extends ReplayEvent['kind']> = Extract<ReplayEvent, { kind: K }>;

/** What a live server would have said at this moment, or null where it says nothing. */
export function buildReplayGameplayEvent(
  replay: HandReplayDocument,
  entry: ReplayFrame,
  identity: ReplayIdentity,
  winnerState: ReplayState,
): GameplayEvent | null {
  const { event, state, sequence, atMs } = entry;
  // The id is made of the hand's id and the frame's sequence alone, so building the same frame
  // again gives the same event id.
  const base: GameplayEventIdentity = {
    ...identity,
    eventId: `${identity.handId}:event:${sequence}`,
    sequence,
    serverTime: toReplayTime(replay, atMs),
  };
  switch (event.kind) {
    // Forced bets are announced to the seats themselves.
    case 'forcedBetPosted':
    case 'holeCardsDealt':
      return null;
    case 'handStarted':
    case 'showdownStarted':
    case 'handEnded':
      return { ...base, kind: event.kind };
    case 'turnStarted':
      return { ...base, kind: event.kind, ...describeActor(replay, event.playerId) };
    case 'timerWarning':
      return { ...base, kind: event.kind, ...describeActor(replay, event.playerId) };
    case 'playerAction':
      return { ...base, kind: event.kind, ...describeAction(replay, event, state) };
    // Tells both counts, since they differ after the flop: a turn of one card has cardsCount 1 and
    // communityCardsCount 4.
    case 'streetDealt': {
      const { street, cards } = event;
      const communityCardsCount = replayCommunityCardsByStreet[street];
      return { ...base, kind: event.kind, street, cards: [...cards], cardsCount: cards.length, communityCardsCount };
    }
    case 'showdownCardsRevealed':
      return { ...base, kind: event.kind, players: describeRevealedCards(replay, event) };
    case 'allInEquityUpdated':
      return { ...base, kind: event.kind, ...describeEquity(replay, event, state, identity) };
    case 'winnerDeclared':
      return { ...base, kind: event.kind, ...describeWinners(replay, event, state, winnerState) };
    default:
      // `satisfies never` stops compilation when a new event kind has no case above. The throw is
      // for documents whose kind is outside the union at run time.
      throw new Error(`Unsupported hand-replay event: ${JSON.stringify(event satisfies never)}`);
  }
}

function describeActor(replay: HandReplayDocument, actorUserId: string) {
  return { actorUserId, actorUsername: getReplayPlayerName(replay, actorUserId) };
}

function describeAction(replay: HandReplayDocument, event: EventOf<'playerAction'>, state: ReplayState) {
  const { playerId, action, amount, isAuto, isTimeout } = event;
  // Undefined at showdown and after it. The spread below then adds no roundName key at all, rather
  // than one that holds undefined.
  const roundName = getReplayRoundName(state);
  return {
    ...describeActor(replay, playerId),
    action: action === 'allIn' ? 'all-in' : action,
    amount: replayAmountToNumber(replay, amount),
    isAuto,
    isTimeout,
    ...(roundName && { roundName }),
  };
}

function describeRevealedCards(replay: HandReplayDocument, { players }: EventOf<'showdownCardsRevealed'>) {
  // `order` gathers whatever else the entry holds besides the player and his cards, and is passed
  // on under the same names.
  return players.map(({ playerId, cards, ...order }) => ({
    userId: playerId,
    username: getReplayPlayerName(replay, playerId),
    cards: [...cards],
    ...order,
  }));
}

function describeEquity(
  replay: HandReplayDocument,
  { street, pots }: EventOf<'allInEquityUpdated'>,
  state: ReplayState,
  { handId }: ReplayIdentity,
) {
  // The street comes from the event, not from the state, so the counts fit the street for which
  // the equities were recorded.
  const communityCardsCount = replayCommunityCardsByStreet[street];
  return {
    street,
    communityCardsCount,
    cardsToCome: CARDS_ON_A_FULL_BOARD - communityCardsCount,
    gameRecordId: `${handId}:record`,
    method: 'exactEnumeration' as const,
    sampleCount: 1,
    totalPossibleRunouts: 1,
    isApproximate: false,
    pots: pots.map((pot) => describePotEquity(replay, pot, state)),
  };
}

function describePotEquity(
  replay: HandReplayDocument,
  { potId, playerEquities }: ReplayPotEquity,
  { potLayers }: ReplayState,
): PotEquity {
  // The event names a pot only by its id; the amount and the eligible players are taken from the
  // state's layer of that id.
  const layer = potLayers.find(({ id }) => id === potId);
  if (!layer) throw new Error(`Replay equity references absent pot '${potId}'.`);
  // Equal sizes and membership together mean the same players in whatever order. Comparing the set
  // with its own list catches repeats: equities for ann, ann make a set of 1 from a list of 2 and
  // are refused.
  const playerIds = new Set(playerEquities.map(({ playerId }) => playerId));
  const { eligiblePlayerIds } = layer;
  const areTheSame =
    playerIds.size === playerEquities.length &&
    playerIds.size === eligiblePlayerIds.length &&
    eligiblePlayerIds.every((id) => playerIds.has(id));
  if (!areTheSame) throw new Error(`Replay equity players for pot '${potId}' do not match its eligible players.`);
  return {
    potId,
    kind: potId === 'main' ? 'main' : 'side',
    amount: replayAmountToNumber(replay, layer.amount),
    eligiblePlayerIds: [...eligiblePlayerIds],
    playerEquities: playerEquities.map((equity) => ({ ...equity })),
  };
}

function describeWinners(
  replay: HandReplayDocument,
  { winnerIds, reason }: EventOf<'winnerDeclared'>,
  state: ReplayState,
  winnerState: ReplayState,
) {
  const isWinner = (id: string): boolean => winnerIds.includes(id);
  // Filtering the recorded results keeps their order, not that of the event's ids. Winners are
  // then described from winnerState, whose stacks give the balance after settlement, and the
  // others from the frame's own state.
  const winners = replay.result.winners.filter(({ playerId }) => isWinner(playerId));
  return {
    winnerIds: [...winnerIds],
    winners: winners.map((winner) => buildReplayWinnerSummary(replay, winner, winnerState)),
    nonWinners: replay.players
      .filter(({ id }) => !isWinner(id))
      .map((player) => buildReplayLoser(replay, player, state)),
    returns: buildReplayReturns(replay),
    foldWin: reason === 'fold',
    byDefault: reason === 'fold',
  };
}
