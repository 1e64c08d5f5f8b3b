/*
 * Turns the events of a hand into varied English or translated sentences. An event goes through
 * `resolveEventCommentWithMoment` to the method for its kind, which picks a phrase from a pool,
 * fills in names and amounts from the context, and lets the grammar add an opener or a closer by
 * chance. What happened earlier reaches these methods only as a `NarrationMoment`;
 * `resolveTimelineComments` carries the record behind it from event to event, so the events must
 * be given in order. One grammar and one source of chance serve all comments of an instance.
 */
import { formatNumber } from '../../figures/numbers';
import { setApart, setNameApart } from '../../i18n/setApart';
import { t } from '../../i18n/textFiles';
import type { TextValues } from '../../i18n/TextLibrary';
import type {
  HandReplayDocument,
  ReplayEvent,
  ReplayFrame,
  ReplayPlayerAction,
  ReplayPotEquity,
} from '../document/HandReplayDocument';
import { createSeededNarrationRandom } from './createSeededNarrationRandom';
import { describeBoardTexture } from './describeBoardTexture';
import { buildNarrationContext, formatNarrationAmount, type NarrationContext } from './NarrationContext';
import { NarrationGrammar } from './NarrationGrammar';
import {
  captureNarrationMoment,
  emptyNarrationRecord,
  findEquityLeaders,
  isAggressive,
  updateNarrationMoment,
  type NarrationMoment,
} from './NarrationMoment';
import { narrationPhrasePools as pools } from './narrationPhrasePools';
import { elideNarrationText, formatNarrationNameList, joinNarrationClauses, openNarrationLine } from './narrationText';
import { chooseToldAmount, namePot } from './narrationWords';

/**
 * Picks the member of the union with this kind, so that a method can take apart just the fields
 * its event has.
 */
type EventOf<Kind extends ReplayEvent['kind']> = Extract<ReplayEvent, { kind: Kind }>;

export interface AutoNarratorOptions {
  /** Chooses how the hand is opened; absent: by chance. */
  variationIndex?: number;
  /**
   * Gives numbers as `Math.random` does; a fixed 0.999 keeps openers and closers away.
   */
  random?: () => number;
  /** Read without `random`: the same seed gives the same comments. */
  seed?: unknown;
}

const TABLE_NAME_LENGTH = 54;
const SITE_NAME_LENGTH = 42;
/**
 * A limit for the whole list of tied players; the next one is for the single name that is kept
 * when the list is too long.
 */
const TIED_NAMES_LENGTH = 120;
const TIED_NAME_LENGTH = 80;
/** Shorter than for reveals: a few words follow. */
const OUTCOME_LENGTH = 205;

/** Comments on every event of a hand, never twice in the same words. */
export class HandReplayAutoNarrator {
  private readonly context: NarrationContext;
  private readonly events: readonly ReplayEvent[];
  private readonly grammar: NarrationGrammar;
  private readonly variationIndex: number | undefined;

  constructor(replay: HandReplayDocument, { variationIndex, random, seed }: AutoNarratorOptions = {}) {
    this.context = buildNarrationContext(replay);
    // Taken from the frames once; the comments written in the document play no part here.
    this.events = Object.freeze(replay.timeline.map((frame) => frame.event));
    // A given `random` wins over `seed`. Only an absent seed leads to `Math.random`: null, 0 or an
    // empty string count as seeds.
    this.grammar = new NarrationGrammar(
      random ?? (seed === undefined ? Math.random : createSeededNarrationRandom(seed)),
    );
    // 2.9 becomes 2. NaN and the infinities count as absent, since they would give no index into
    // the templates.
    this.variationIndex = Number.isFinite(variationIndex) ? Math.trunc(variationIndex!) : undefined;
  }

  /** One comment for each entry, in order. */
  resolveTimelineComments(entries?: readonly ReplayFrame[]): readonly string[] {
    // Entries given here replace the timeline, but names, currency and winners still come from the
    // replay of the constructor.
    const events = entries?.map((entry) => entry.event) ?? this.events;
    let record = emptyNarrationRecord;
    const comments = events.map((event) => {
      // The moment is captured before the record takes in this event. The other way round, a check
      // would find itself as the check before it, and a new leader would seem to have led already.
      const comment = this.resolveEventCommentWithMoment(event, captureNarrationMoment(event, record));
      record = updateNarrationMoment(event, record);
      return comment;
    });
    return Object.freeze(comments);
  }

  /**
   * Knows no history, so a second raise is told as a plain raise here, while
   * `resolveTimelineComments` tells it as a re-raise.
   */
  resolveFrameComment(entry: ReplayFrame): string {
    return this.resolveEventComment(entry.event);
  }

  /** As if nothing had happened before. */
  resolveEventComment(event: ReplayEvent): string {
    return this.resolveEventCommentWithMoment(event, captureNarrationMoment(event, emptyNarrationRecord));
  }

  /**
   * For callers that keep the record themselves. The moment matters to actions, streets and
   * equity; the other kinds are told without it.
   */
  resolveEventCommentWithMoment(event: ReplayEvent, moment: NarrationMoment): string {
    switch (event.kind) {
      case 'handStarted':
        return this.openingComment();
      case 'forcedBetPosted':
        return this.forcedBetComment(event);
      case 'holeCardsDealt':
        return this.dealComment(event);
      case 'turnStarted':
        return this.turnComment(event);
      case 'playerAction':
        return this.actionComment(event, moment);
      case 'streetDealt':
        return this.streetComment(event, moment);
      case 'showdownStarted':
        // The chances given to `compose` are between 0 and 1: here an opener comes in about one
        // line of five, a closer in about half of them.
        return this.grammar.compose(this.say(pools.showdownLines), {
          openers: pools.routineOpeners,
          openerChance: 0.2,
          closers: pools.showdownClosers,
          closerChance: 0.48,
        });
      case 'showdownCardsRevealed':
        return this.revealComment(event);
      case 'allInEquityUpdated':
        return this.equityComment(event, moment);
      case 'winnerDeclared':
        return this.winnerComment(event);
      case 'handEnded':
        return this.grammar.compose(this.say(pools.completionLines), {
          openers: pools.routineOpeners,
          openerChance: 0.18,
          closers: pools.winnerClosers,
          closerChance: 0.35,
        });
      case 'timerWarning':
        return this.timerComment(event);
      default:
        // Stops at a kind that has no case, so that a new kind of event can't pass as an
        // `undefined` comment.
        throw new Error(`Unsupported hand replay event: ${JSON.stringify(event)}`);
    }
  }

  /**
   * Falls back to a general word both for an id that isn't among the players and for a name that
   * is empty after sanitizing.
   */
  playerName(id: string): string {
    const name = this.context.playerNames.get(id);
    return name ? setNameApart(name) : t('Narration:somebody');
  }

  amount(text: string): string {
    const { currencyCode: code, currencyType: type } = this.context;
    return formatNarrationAmount(text, { code, type });
  }

  openingComment(): string {
    const { tableName, siteName, gameLabel, playerCount, stakesLabel } = this.context;
    const table = setNameApart(elideNarrationText(tableName, TABLE_NAME_LENGTH));
    // A site with the same name as the table, whatever the case of the letters, is left out, so
    // that the place isn't told twice.
    const hasSite = siteName && siteName.toLowerCase() !== tableName.toLowerCase();
    const start = t(this.chooseStart(), {
      place: hasSite
        ? t('Narration:place', { table, site: setNameApart(elideNarrationText(siteName, SITE_NAME_LENGTH)) })
        : table,
      game: gameLabel,
      players: t('Narration:players', { count: playerCount }),
      stakes: stakesLabel,
    });
    // No openers here, since the start template is itself the opening of the hand.
    return this.grammar.compose(start, { closers: pools.calmClosers, closerChance: 0.2 });
  }

  actionComment(event: ReplayPlayerAction, moment: NarrationMoment): string {
    // An empty string when the player acted himself; the two choices below depend on that.
    const prefix = this.choosePrefix(event);
    // The told amount depends on the action: with an amount of 5 and a total of 7, a raise is told
    // with 7 and a call with 5.
    const values = { name: this.playerName(event.playerId), amount: this.amount(chooseToldAmount(event)) };
    // With a prefix the moment is held back, so that a check made by the clock is told in plain
    // words and not also as an answer to the check before.
    const line = this.say(chooseActionPool(event, prefix ? undefined : moment), values);
    // The prefix already opens the line, so no opener may come before it. Bets, raises and all-ins
    // get openers and closers more often than quiet actions.
    return this.grammar.compose(prefix ? openNarrationLine(prefix, line) : line, {
      openers: prefix ? undefined : pools.actionOpeners,
      openerChance: isAggressive(event) ? 0.34 : 0.18,
      ...actionClosers[event.action],
    });
  }

  revealComment({ players }: EventOf<'showdownCardsRevealed'>): string {
    // One clause for each player, in the order of the event; joining them keeps the line within
    // its length.
    const clauses = players.map(({ playerId, cards }) =>
      t('Narration:shows', { name: this.playerName(playerId), cards: setApart(cards.join(' ')) }),
    );
    return this.grammar.compose(joinNarrationClauses(clauses, 'player'), {
      openers: pools.routineOpeners,
      openerChance: 0.22,
      closers: pools.revealClosers,
      closerChance: 0.52,
    });
  }

  equityComment({ street, pots }: EventOf<'allInEquityUpdated'>, moment: NarrationMoment): string {
    // Leaders are looked up by pot, since a player can lead the side pot and trail in the main
    // one. A pot seen for the first time gives `undefined`.
    const clauses = pots.map((pot) => this.describeEquity(pot, moment.previousEquityLeaders.get(pot.potId)));
    // The street is part of the text's key, so a street added to the event type needs a text of
    // its own.
    const line = t(`Narration:equity.${street}`, { pots: joinNarrationClauses(clauses, 'pot', OUTCOME_LENGTH) });
    return this.grammar.compose(line, {
      openers: pools.routineOpeners,
      openerChance: 0.22,
      closers: chooseEquityClosers(street, pots),
      closerChance: 0.48,
    });
  }

  winnerComment({ winnerIds, reason }: EventOf<'winnerDeclared'>): string {
    // Each winner gets a clause with his own award; the phrase with the reason is then put around
    // all of them at once.
    const clauses = winnerIds.map((id) => this.describeWin(id, reason));
    const reasons = reason === 'fold' ? pools.foldReasons : pools.showdownReasons;
    const wins = joinNarrationClauses(clauses, 'winner', OUTCOME_LENGTH);
    return this.grammar.compose(this.say(reasons, { wins }), {
      openers: pools.routineOpeners,
      openerChance: 0.3,
      closers: pools.winnerClosers,
      closerChance: 0.64,
    });
  }

  private forcedBetComment({ playerId, betKind, amount }: EventOf<'forcedBetPosted'>): string {
    // The kind of bet chooses a text that already holds the amount; the verb phrase then takes the
    // whole as one value.
    const bet = t(`Narration:bets.${betKind}`, { amount: this.amount(amount) });
    return this.grammar.compose(this.say(pools.postVerbs, { name: this.playerName(playerId), bet }), {
      openers: pools.routineOpeners,
      openerChance: 0.08,
      closers: pools.calmClosers,
      closerChance: 0.1,
    });
  }

  private dealComment({ playerIds }: EventOf<'holeCardsDealt'>): string {
    const names = formatNarrationNameList(playerIds.map((id) => this.playerName(id)));
    return this.grammar.compose(this.say(pools.dealVerbs, { names }), {
      openers: pools.routineOpeners,
      openerChance: 0.12,
      closers: pools.calmClosers,
      closerChance: 0.16,
    });
  }

  private turnComment({ playerId }: EventOf<'turnStarted'>): string {
    return this.grammar.compose(this.say(pools.turnVerbs, { name: this.playerName(playerId) }), {
      openers: pools.routineOpeners,
      openerChance: 0.08,
      closers: pools.calmClosers,
      closerChance: 0.1,
    });
  }

  private streetComment({ street, cards }: EventOf<'streetDealt'>, moment: NarrationMoment): string {
    // Compares the board before and after this event, and is `undefined` when the new cards change
    // nothing worth telling.
    const remark = describeBoardTexture(moment);
    const line = this.say(pools.streetVerbs, {
      street: t(`Narration:streets.${street}`),
      cards: setApart(cards.join(' ')),
    });
    // A line with a remark is longer already, so it gets a closer about half as often.
    return this.grammar.compose(remark ? t('Narration:line.withRemark', { line, remark }) : line, {
      openers: pools.routineOpeners,
      openerChance: 0.2,
      closers: pools.boardClosers,
      closerChance: remark ? 0.22 : 0.45,
    });
  }

  private timerComment({ playerId, remainingMs }: EventOf<'timerWarning'>): string {
    // Rounded up, so that the last part of a second isn't told as 0: 4100 ms gives 5, 300 ms gives
    // 1.
    const values = { name: this.playerName(playerId), count: Math.ceil(remainingMs / 1000) };
    return this.grammar.compose(t('Narration:secondsLeft', values), {
      openers: pools.timerOpeners,
      openerChance: 0.22,
      closers: pools.timerClosers,
      closerChance: 0.32,
    });
  }

  /** A phrase of the pool. */
  private say(pool: readonly string[], values?: TextValues): string {
    // The pools hold text keys, not sentences, so the pick comes first and the translation after
    // it.
    return t(this.grammar.pick(pool), values);
  }

  private chooseStart(): string {
    const { startTemplates } = pools;
    const { variationIndex } = this;
    if (variationIndex === undefined) return this.grammar.pick(startTemplates);
    const { length } = startTemplates;
    // `%` keeps the sign in JavaScript, so the length is added and the rest taken again: with five
    // templates, -1 gives -1, then 4, then 4.
    return startTemplates[((variationIndex % length) + length) % length]!;
  }

  private choosePrefix({ isTimeout, isAuto }: ReplayPlayerAction): string {
    // A timeout comes first, for an action can be marked as both.
    if (isTimeout) return this.say(pools.timeoutPrefixes);
    return isAuto ? this.say(pools.autoPrefixes) : '';
  }

  /**
   * The texts tell four cases: a tie, a first leader, one who still leads, and one who takes the
   * lead.
   */
  private describeEquity(pot: ReplayPotEquity, previousLeaders: readonly string[] | undefined): string {
    const leaders = findEquityLeaders(pot);
    // Tied players are told with a single share, so that of the first leader will do.
    const highest = pot.playerEquities.find(({ playerId }) => playerId === leaders[0])?.equityPercentage ?? 0;
    const values = { pot: namePot(pot.potId), share: formatNumber(highest) };
    if (leaders.length !== 1) return t('Narration:equity.tied', { names: this.nameTiedPlayers(leaders), ...values });
    // Who shared the lead before hasn't led alone: after a tie at 50%, whoever pulls ahead "takes
    // the lead", even if he had led before the tie.
    const hasLedAlone = previousLeaders?.length === 1 && previousLeaders[0] === leaders[0];
    const change = hasLedAlone ? 'stillLeads' : 'takesLead';
    const name = this.playerName(leaders[0]!);
    // Without earlier leaders for this pot there is no change to tell, just who leads.
    return t(`Narration:equity.${previousLeaders ? change : 'leads'}`, { name, ...values });
  }

  private nameTiedPlayers(ids: readonly string[]): string {
    const names = ids.map((id) => this.playerName(id));
    const list = formatNarrationNameList(names);
    if (list.length <= TIED_NAMES_LENGTH) return list;
    // The first name stays and the rest are counted: of three tied players, one is named and the
    // count is 2.
    const others = t('Narration:lists.others', { count: names.length - 1 });
    return formatNarrationNameList([elideNarrationText(names[0]!, TIED_NAME_LENGTH), others]);
  }

  private describeWin(id: string, reason: 'showdown' | 'fold'): string {
    const name = this.playerName(id);
    const win = this.context.winners.get(id);
    // The event can name a winner whom the result doesn't list; then no amount, pot or hand is
    // told.
    if (!win) return t('Narration:wins.unknown', { name });
    // After a fold the hand isn't told, even if the result has a category for it.
    const hand = reason === 'showdown' ? win.handCategory : undefined;
    const source = win.potIds.length > 0 ? 'pots' : 'amount';
    // Makes one of four keys: `pots` or `amount`, each with or without `WithHand`. All four must
    // exist among the texts.
    return t(`Narration:wins.${source}${hand ? 'WithHand' : ''}`, {
      name,
      amount: this.amount(win.totalAward),
      pots: formatNarrationNameList(
        win.potIds.map((potId) => namePot(potId)),
        Infinity,
      ),
      hand,
    });
  }
}

/** An answer to what was done before on this street has words of its own. */
function chooseActionPool(event: ReplayPlayerAction, moment: NarrationMoment | undefined): readonly string[] {
  // `undefined` without a moment, which leads to the plain pools below.
  const answered = moment?.lastAggressiveAction?.action;
  switch (event.action) {
    case 'fold':
      return pools.foldVerbs;
    case 'check':
      // Only the action just before counts here, while calls and raises look back to the last
      // aggressive one, past folds and calls between.
      return moment?.previousPlayerAction?.action === 'check' ? pools.checkAgainTemplates : pools.checkVerbs;
    case 'call':
      return answered === 'allIn' ? pools.callAfterShoveTemplates : pools.callVerbs;
    case 'bet':
      return pools.betVerbs;
    case 'raise':
      // A raise over a bet is a plain raise; only one over another raise is told as a re-raise.
      return answered === 'raise' ? pools.reRaiseTemplates : pools.raiseVerbs;
    case 'allIn':
      return pools.allInVerbs;
    default:
      throw new Error(`Unsupported hand replay event: ${JSON.stringify(event)}`);
  }
}

/**
 * Keyed by `action`, so that `actionComment` can spread the entry into its options. It stands
 * below the class, which is fine because it is read only when a comment is made, after the module
 * has run.
 */
const actionClosers = {
  fold: { closers: pools.foldClosers, closerChance: 0.34 },
  check: { closers: pools.checkClosers, closerChance: 0.34 },
  call: { closers: pools.callClosers, closerChance: 0.34 },
  bet: { closers: pools.aggressionClosers, closerChance: 0.48 },
  raise: { closers: pools.aggressionClosers, closerChance: 0.52 },
  allIn: { closers: pools.allInClosers, closerChance: 0.62 },
};

function chooseEquityClosers(
  street: EventOf<'allInEquityUpdated'>['street'],
  pots: readonly ReplayPotEquity[],
): readonly string[] {
  // The river comes first: no card is left to come, so its closers apply whether or not one player
  // has all the equity.
  if (street === 'river') return pools.settledEquityClosers;
  return pots.every(isDecided) ? pools.lockedEquityClosers : pools.equityClosers;
}

function isDecided({ playerEquities }: ReplayPotEquity): boolean {
  // Exactly one player must hold all of it. A side pot with Ann alone at 100 is decided; a main
  // pot at 56.7 to 43.3 isn't, and one such pot is enough for the open closers.
  return playerEquities.filter((player) => player.equityPercentage === 100).length === 1;
}
