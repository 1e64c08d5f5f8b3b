/*
 * Turns a single replay event into a sentence, taking names, currency and awards from the replay,
 * since events carry little more than ids and amounts. The full telling lists each player, pot or
 * winner; the summary puts a count in place of the lists, for the four kinds whose lists can grow
 * long. Both go by the kind of the event, keep nothing between calls and pass all wording through
 * the text library, so the result also depends on the language set there.
 */
import { formatNumber } from '../../figures/numbers';
import { setApart, setNameApart } from '../../i18n/setApart';
import { t } from '../../i18n/textFiles';
import type { HandReplayDocument, ReplayEvent, ReplayFrame } from '../document/HandReplayDocument';
import { formatNarrationAmount } from './NarrationContext';
import { joinNarrationParts, stopNarrationLine } from './narrationText';
import { chooseToldAmount, namePot, nameToldHand } from './narrationWords';

/**
 * Narrows the union to one kind, so that a helper can take apart fields which only that kind has.
 */
type EventOf<Kind extends ReplayEvent['kind']> = Extract<ReplayEvent, { kind: Kind }>;

/** What happens in one frame, in one plain sentence. */
export function describeReplayEvent(replay: HandReplayDocument, { event }: ReplayFrame): string {
  const nameOf = (playerId: string): string => namePlayer(replay, playerId);
  const formatAmount = (amount: string): string => formatNarrationAmount(amount, replay.currency);
  // There is no default on purpose of the return type: under strict checks a new kind of event
  // without a case here fails to compile, as the function could then end without a string.
  switch (event.kind) {
    case 'handStarted':
      return t('Narration:plain.started', { table: setNameApart(replay.table.name), count: replay.players.length });
    case 'forcedBetPosted': {
      const bet = t(`Narration:bets.${event.betKind}`, { amount: formatAmount(event.amount) });
      return t('Narration:plain.posts', { name: nameOf(event.playerId), bet });
    }
    case 'holeCardsDealt':
      return t('Narration:plain.dealt', { names: joinNarrationParts(event.playerIds.map(nameOf), 'comma') });
    case 'turnStarted':
      return t('Narration:plain.turn', { name: nameOf(event.playerId) });
    case 'playerAction': {
      const values = { name: nameOf(event.playerId), amount: formatAmount(chooseToldAmount(event)) };
      return t(`Narration:plain.actions.${event.action}`, values);
    }
    case 'streetDealt':
      return t(`Narration:plain.streets.${event.street}`, { cards: setApart(event.cards.join(', ')) });
    case 'showdownStarted':
      return t('Narration:plain.showdown');
    case 'showdownCardsRevealed': {
      const reveals = event.players.map(({ playerId, cards }) =>
        t('Narration:plain.reveals', { name: nameOf(playerId), cards: setApart(cards.join(' ')) }),
      );
      // The reveals are clauses of one sentence, so the stop is put once, behind the last of them,
      // and only if the line doesn't end in such a mark already.
      return stopNarrationLine(joinNarrationParts(reveals, 'clauses'));
    }
    case 'allInEquityUpdated':
      return describeEquity(replay, event);
    case 'winnerDeclared':
      return event.reason === 'fold' ? describeWinByFold(replay, event) : describeWinAtShowdown(replay, event);
    case 'handEnded':
      return t('Narration:plain.over');
    case 'timerWarning': {
      // Rounded up, so that no one hears of zero seconds while some time is left: 800 ms is told
      // as 1, 4200 ms as 5.
      const count = Math.ceil(event.remainingMs / 1000);
      return t('Narration:plain.secondsLeft', { name: nameOf(event.playerId), count });
    }
  }
}

/** A shorter sentence, for events that can have too much to tell. */
export function summarizeReplayEvent(replay: HandReplayDocument, { event }: ReplayFrame): string | undefined {
  // Callers must be ready for undefined: it means that the kind has no shorter wording, not that
  // something failed.
  switch (event.kind) {
    case 'holeCardsDealt':
      return t('Narration:plain.dealtToMany', { count: event.playerIds.length });
    case 'showdownCardsRevealed':
      return t('Narration:plain.manyReveal', { count: event.players.length });
    case 'allInEquityUpdated':
      return t(`Narration:plain.manyPots.${event.street}`, { count: event.pots.length });
    case 'winnerDeclared':
      return summarizeWin(replay, event);
    default:
      return undefined;
  }
}

function describeEquity(replay: HandReplayDocument, { street, pots }: EventOf<'allInEquityUpdated'>): string {
  // Built from the inside out: shares are joined by commas within a pot, pots are joined as
  // clauses, and the sentence for the street goes around them. Two pots with three players each
  // give six shares in two clauses.
  const chances = pots.map(({ potId, playerEquities }) => {
    const players = playerEquities.map(({ playerId, equityPercentage }) =>
      t('Narration:plain.equityOfPlayer', {
        name: namePlayer(replay, playerId),
        share: formatNumber(equityPercentage),
      }),
    );
    return t('Narration:plain.equityOfPot', {
      pot: namePot(potId, 'plain.pots'),
      players: joinNarrationParts(players, 'comma'),
    });
  });
  return t(`Narration:plain.equity.${street}`, { pots: joinNarrationParts(chances, 'clauses') });
}

function describeWinByFold(replay: HandReplayDocument, { winnerIds }: EventOf<'winnerDeclared'>): string {
  // Only the first winner is told of here, even if the event names more; summarizeWin is the one
  // that counts the others.
  const [winnerId = ''] = winnerIds;
  const name = namePlayer(replay, winnerId);
  const win = findWin(replay, winnerId);
  // The event can name a winner for whom the result has no entry. The sentence then leaves out the
  // amount instead of failing.
  if (!win) return t('Narration:plain.wins.byFold', { name });
  const amount = formatNarrationAmount(win.totalAward, replay.currency);
  return t('Narration:plain.wins.amountByFold', { name, amount });
}

function describeWinAtShowdown(replay: HandReplayDocument, { winnerIds }: EventOf<'winnerDeclared'>): string {
  const wins = winnerIds.map((winnerId) => {
    const name = namePlayer(replay, winnerId);
    const win = findWin(replay, winnerId);
    if (!win) return t('Narration:plain.wins.unknown', { name });
    const pots = win.awards.map(({ potId }) => namePot(potId, 'plain.pots'));
    // A winner without a hand category gets the wording that speaks of pots alone. This is settled
    // for each winner, so one sentence can hold clauses of both sorts.
    return t(`Narration:plain.wins.${win.handCategory === undefined ? 'pots' : 'potsWithHand'}`, {
      name,
      amount: formatNarrationAmount(win.totalAward, replay.currency),
      pots: joinNarrationParts(pots, 'two'),
      hand: nameToldHand(win.handCategory ?? ''),
    });
  });
  return stopNarrationLine(joinNarrationParts(wins, 'clauses'));
}

function summarizeWin(replay: HandReplayDocument, { winnerIds, reason }: EventOf<'winnerDeclared'>): string {
  const [first] = winnerIds;
  const name = first === undefined ? t('Narration:plain.wins.somebody') : namePlayer(replay, first);
  // The winners besides the one named: three winners give a name and 2. One winner gives 0 and an
  // empty list -1, and both go on to the wording for a single winner, the empty list with
  // "somebody" for a name.
  const count = winnerIds.length - 1;
  if (count > 0) return t(`Narration:plain.wins.many${reason === 'fold' ? 'ByFold' : 'AtShowdown'}`, { name, count });
  return t(`Narration:plain.wins.${reason === 'fold' ? 'byFold' : 'atShowdown'}`, { name });
}

/**
 * Amounts, pots and hand categories stand in the replay's result, not in the event, and are
 * matched by player id.
 */
const findWin = (replay: HandReplayDocument, winnerId: string) =>
  replay.result.winners.find(({ playerId }) => playerId === winnerId);

/**
 * An id that no player bears is shown as it is, so a sentence never lacks its subject.
 */
const namePlayer = (replay: HandReplayDocument, playerId: string): string =>
  setNameApart(replay.players.find(({ id }) => id === playerId)?.displayName ?? playerId);
