import type { HandReplayDocument, ReplayEvent, ReplayFrame, ReplayPlayerAction } from '../document/HandReplayDocument';
import { forcedBetWords, formatPercentage, readSidePotNumber, streetWords } from './narrationWords';

type EventOf<Kind extends ReplayEvent['kind']> = Extract<ReplayEvent, { kind: Kind }>;

/** What happens in one frame, in one plain sentence. */
export function describeReplayEvent(replay: HandReplayDocument, { event }: ReplayFrame): string {
  const nameOf = (playerId: string): string => namePlayer(replay, playerId);
  switch (event.kind) {
    case 'handStarted':
      return `The hand begins at ${replay.table.name} with ${replay.players.length} players.`;
    case 'forcedBetPosted':
      return `${nameOf(event.playerId)} posts the ${forcedBetWords[event.betKind]} of ${formatAmount(replay, event.amount)}.`;
    case 'holeCardsDealt':
      return `Hole cards are dealt to ${event.playerIds.map(nameOf).join(', ')}.`;
    case 'turnStarted':
      return `${nameOf(event.playerId)} is next to act.`;
    case 'playerAction':
      return `${nameOf(event.playerId)} ${describeAction(replay, event)}.`;
    case 'streetDealt':
      return `${streetWords[event.street]} dealt: ${event.cards.join(', ')}.`;
    case 'showdownStarted':
      return 'Betting is complete and the hand moves to showdown.';
    case 'showdownCardsRevealed':
      return `${event.players.map(({ playerId, cards }) => `${nameOf(playerId)} reveals ${cards.join(' ')}`).join('; ')}.`;
    case 'allInEquityUpdated':
      return describeEquity(replay, event);
    case 'winnerDeclared':
      return event.reason === 'fold' ? describeWinByFold(replay, event) : describeWinAtShowdown(replay, event);
    case 'handEnded':
      return 'The hand is complete.';
    case 'timerWarning':
      return `${nameOf(event.playerId)} has ${Math.ceil(event.remainingMs / 1000)} seconds remaining.`;
  }
}

/** A shorter sentence, for events that can have too much to tell. */
export function summarizeReplayEvent(replay: HandReplayDocument, { event }: ReplayFrame): string | undefined {
  switch (event.kind) {
    case 'holeCardsDealt':
      return `Hole cards are dealt to ${event.playerIds.length} players.`;
    case 'showdownCardsRevealed':
      return `${event.players.length} players reveal their cards at showdown.`;
    case 'allInEquityUpdated': {
      const { length } = event.pots;
      return `${streetWords[event.street]} equity is updated across ${length} pot${length === 1 ? '' : 's'}.`;
    }
    case 'winnerDeclared':
      return summarizeWin(replay, event);
    default:
      return undefined;
  }
}

function describeAction(replay: HandReplayDocument, { action, amount, totalBetAfter }: ReplayPlayerAction): string {
  switch (action) {
    case 'fold':
      return 'folds';
    case 'check':
      return 'checks';
    case 'call':
      return `calls ${formatAmount(replay, amount)}`;
    case 'bet':
      return `bets ${formatAmount(replay, amount)}`;
    case 'raise':
      return `raises to ${formatAmount(replay, totalBetAfter)}`;
    case 'allIn':
      return `moves all-in to ${formatAmount(replay, totalBetAfter)}`;
  }
}

function describeEquity(replay: HandReplayDocument, { street, pots }: EventOf<'allInEquityUpdated'>): string {
  const chances = pots.map(({ potId, playerEquities }) => {
    const players = playerEquities.map(
      ({ playerId, equityPercentage }) => `${namePlayer(replay, playerId)} ${formatPercentage(equityPercentage)}%`,
    );
    return `${namePot(potId)}: ${players.join(', ')}`;
  });
  return `${streetWords[street]} equity — ${chances.join('; ')}.`;
}

function describeWinByFold(replay: HandReplayDocument, { winnerIds }: EventOf<'winnerDeclared'>): string {
  const [winnerId = ''] = winnerIds;
  const win = findWin(replay, winnerId);
  const award = win ? ` ${formatAmount(replay, win.totalAward)}` : '';
  return `${namePlayer(replay, winnerId)} wins${award} after the fold.`;
}

function describeWinAtShowdown(replay: HandReplayDocument, { winnerIds }: EventOf<'winnerDeclared'>): string {
  const wins = winnerIds.map((winnerId) => {
    const name = namePlayer(replay, winnerId);
    const win = findWin(replay, winnerId);
    if (!win) return `${name} wins at showdown`;
    const pots = win.awards.map(({ potId }) => namePot(potId)).join(' and ');
    const hand = win.handCategory === undefined ? '' : ` with ${win.handCategory}`;
    return `${name} wins ${formatAmount(replay, win.totalAward)} from ${pots}${hand}`;
  });
  return `${wins.join('; ')}.`;
}

function summarizeWin(replay: HandReplayDocument, { winnerIds, reason }: EventOf<'winnerDeclared'>): string {
  const [first] = winnerIds;
  const name = first === undefined ? 'The winner' : namePlayer(replay, first);
  const others = winnerIds.length - 1;
  const company = others > 0 ? ` and ${others} other${others === 1 ? '' : 's'} win` : ' wins';
  return `${name}${company} ${reason === 'fold' ? 'after the fold' : 'at showdown'}.`;
}

const findWin = (replay: HandReplayDocument, winnerId: string) =>
  replay.result.winners.find(({ playerId }) => playerId === winnerId);

const namePlayer = (replay: HandReplayDocument, playerId: string): string =>
  replay.players.find(({ id }) => id === playerId)?.displayName ?? playerId;

const namePot = (potId: string): string => (potId === 'main' ? 'Main pot' : `Side pot ${readSidePotNumber(potId)}`);

const formatAmount = ({ currency }: HandReplayDocument, amount: string): string =>
  `${amount} ${currency.type === 'tournament_chips' ? 'chips' : currency.code}`;
