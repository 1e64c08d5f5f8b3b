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
import { elideNarrationText, formatNarrationNameList, joinNarrationClauses } from './narrationText';
import { forcedBetWords, formatPercentage, readSidePotNumber, streetWords } from './narrationWords';

type EventOf<Kind extends ReplayEvent['kind']> = Extract<ReplayEvent, { kind: Kind }>;

export interface AutoNarratorOptions {
  /** Chooses how the hand is opened; absent: by chance. */
  variationIndex?: number;
  random?: () => number;
  /** Read without `random`: the same seed gives the same comments. */
  seed?: unknown;
}

const TABLE_NAME_LENGTH = 54;
const SITE_NAME_LENGTH = 42;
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
    this.events = Object.freeze(replay.timeline.map((frame) => frame.event));
    this.grammar = new NarrationGrammar(
      random ?? (seed === undefined ? Math.random : createSeededNarrationRandom(seed)),
    );
    this.variationIndex = Number.isFinite(variationIndex) ? Math.trunc(variationIndex!) : undefined;
  }

  /** One comment for each entry, in order. */
  resolveTimelineComments(entries?: readonly ReplayFrame[]): readonly string[] {
    const events = entries?.map((entry) => entry.event) ?? this.events;
    let record = emptyNarrationRecord;
    const comments = events.map((event) => {
      const comment = this.resolveEventCommentWithMoment(event, captureNarrationMoment(event, record));
      record = updateNarrationMoment(event, record);
      return comment;
    });
    return Object.freeze(comments);
  }

  resolveFrameComment(entry: ReplayFrame): string {
    return this.resolveEventComment(entry.event);
  }

  /** As if nothing had happened before. */
  resolveEventComment(event: ReplayEvent): string {
    return this.resolveEventCommentWithMoment(event, captureNarrationMoment(event, emptyNarrationRecord));
  }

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
        return this.grammar.compose(this.grammar.pick(pools.showdownLines), {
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
        return this.grammar.compose(this.grammar.pick(pools.completionLines), {
          openers: pools.routineOpeners,
          openerChance: 0.18,
          closers: pools.winnerClosers,
          closerChance: 0.35,
        });
      case 'timerWarning':
        return this.timerComment(event);
      default:
        throw new Error(`Unsupported hand replay event: ${JSON.stringify(event)}`);
    }
  }

  playerName(id: string): string {
    return this.context.playerNames.get(id) || 'a player';
  }

  amount(text: string): string {
    const { currencyCode: code, currencyType: type } = this.context;
    return formatNarrationAmount(text, { code, type });
  }

  openingComment(): string {
    const { tableName, siteName, gameLabel, modeLabel, playerCount, stakesLabel } = this.context;
    const hasSite = siteName && siteName.toLowerCase() !== tableName.toLowerCase();
    const site = hasSite ? ` on ${elideNarrationText(siteName, SITE_NAME_LENGTH)}` : '';
    const start = this.chooseStart()({
      place: `${elideNarrationText(tableName, TABLE_NAME_LENGTH)}${site}`,
      game: `${gameLabel} ${modeLabel}`,
      players: `${playerCount} player${playerCount === 1 ? '' : 's'}`,
      stakes: stakesLabel,
    });
    return this.grammar.compose(start, { closers: pools.calmClosers, closerChance: 0.2 });
  }

  actionComment(event: ReplayPlayerAction, moment: NarrationMoment): string {
    const prefix = this.choosePrefix(event);
    return this.grammar.compose(this.describeAction(event, moment, prefix), {
      openers: prefix ? undefined : pools.actionOpeners,
      openerChance: isAggressive(event) ? 0.34 : 0.18,
      ...actionClosers[event.action],
    });
  }

  revealComment({ players }: EventOf<'showdownCardsRevealed'>): string {
    const clauses = players.map(({ playerId, cards }) => `${this.playerName(playerId)} shows ${cards.join(' ')}`);
    return this.grammar.compose(joinNarrationClauses(clauses, 'player'), {
      openers: pools.routineOpeners,
      openerChance: 0.22,
      closers: pools.revealClosers,
      closerChance: 0.52,
    });
  }

  equityComment({ street, pots }: EventOf<'allInEquityUpdated'>, moment: NarrationMoment): string {
    const clauses = pots.map((pot) => this.describeEquity(pot, moment.previousEquityLeaders.get(pot.potId)));
    const streetWord = street === 'preFlop' ? streetWords.preFlop : street;
    return this.grammar.compose(`${streetWord} equity: ${joinNarrationClauses(clauses, 'pot', OUTCOME_LENGTH)}`, {
      openers: pools.routineOpeners,
      openerChance: 0.22,
      closers: chooseEquityClosers(street, pots),
      closerChance: 0.48,
    });
  }

  winnerComment({ winnerIds, reason }: EventOf<'winnerDeclared'>): string {
    const clauses = winnerIds.map((id) => this.describeWin(id, reason));
    const reasons = reason === 'fold' ? pools.foldReasons : pools.showdownReasons;
    const winners = joinNarrationClauses(clauses, 'winner', OUTCOME_LENGTH);
    return this.grammar.compose(`${winners} ${this.grammar.pick(reasons)}`, {
      openers: pools.routineOpeners,
      openerChance: 0.3,
      closers: pools.winnerClosers,
      closerChance: 0.64,
    });
  }

  private forcedBetComment({ playerId, betKind, amount }: EventOf<'forcedBetPosted'>): string {
    const verb = this.grammar.pick(pools.postVerbs);
    const bet = `the ${forcedBetWords[betKind]} of ${this.amount(amount)}`;
    return this.grammar.compose(`${this.playerName(playerId)} ${verb} ${bet}`, {
      openers: pools.routineOpeners,
      openerChance: 0.08,
      closers: pools.calmClosers,
      closerChance: 0.1,
    });
  }

  private dealComment({ playerIds }: EventOf<'holeCardsDealt'>): string {
    const names = formatNarrationNameList(playerIds.map((id) => this.playerName(id)));
    return this.grammar.compose(`The deck ${this.grammar.pick(pools.dealVerbs)} ${names}`, {
      openers: pools.routineOpeners,
      openerChance: 0.12,
      closers: pools.calmClosers,
      closerChance: 0.16,
    });
  }

  private turnComment({ playerId }: EventOf<'turnStarted'>): string {
    return this.grammar.compose(`${this.playerName(playerId)} ${this.grammar.pick(pools.turnVerbs)}`, {
      openers: pools.routineOpeners,
      openerChance: 0.08,
      closers: pools.calmClosers,
      closerChance: 0.1,
    });
  }

  private streetComment({ street, cards }: EventOf<'streetDealt'>, moment: NarrationMoment): string {
    const remark = describeBoardTexture(moment);
    const deal = `The ${street} ${this.grammar.pick(pools.streetVerbs)}: ${cards.join(' ')}`;
    return this.grammar.compose(remark ? `${deal}. ${remark}` : deal, {
      openers: pools.routineOpeners,
      openerChance: 0.2,
      closers: pools.boardClosers,
      closerChance: remark ? 0.22 : 0.45,
    });
  }

  private timerComment({ playerId, remainingMs }: EventOf<'timerWarning'>): string {
    const seconds = Math.ceil(remainingMs / 1000);
    const unit = seconds === 1 ? 'second' : 'seconds';
    return this.grammar.compose(`${this.playerName(playerId)} has ${seconds} ${unit} left on the clock`, {
      openers: pools.timerOpeners,
      openerChance: 0.22,
      closers: pools.timerClosers,
      closerChance: 0.32,
    });
  }

  private chooseStart() {
    const { startTemplates } = pools;
    const { variationIndex } = this;
    if (variationIndex === undefined) return this.grammar.pick(startTemplates);
    const { length } = startTemplates;
    return startTemplates[((variationIndex % length) + length) % length]!;
  }

  private choosePrefix({ isTimeout, isAuto }: ReplayPlayerAction): string {
    if (isTimeout) return `${this.grammar.pick(pools.timeoutPrefixes)} `;
    return isAuto ? `${this.grammar.pick(pools.autoPrefixes)} ` : '';
  }

  private describeAction(event: ReplayPlayerAction, moment: NarrationMoment, prefix: string): string {
    const { grammar } = this;
    const name = this.playerName(event.playerId);
    const subject = `${prefix}${name}`;
    const amount = this.amount(event.amount);
    const total = this.amount(event.totalBetAfter);
    const answered = prefix ? undefined : moment.lastAggressiveAction?.action;
    switch (event.action) {
      case 'fold':
        return `${subject} ${grammar.pick(pools.foldVerbs)}`;
      case 'check':
        if (!prefix && moment.previousPlayerAction?.action === 'check') {
          return grammar.pick(pools.checkAgainTemplates)(name);
        }
        return `${subject} ${grammar.pick(pools.checkVerbs)}`;
      case 'call':
        if (answered === 'allIn') return grammar.pick(pools.callAfterShoveTemplates)(name, amount);
        return `${subject} ${grammar.pick(pools.callVerbs)} ${amount}`;
      case 'bet':
        return `${subject} ${grammar.pick(pools.betVerbs)} ${amount}`;
      case 'raise':
        if (answered === 'raise') return grammar.pick(pools.reRaiseTemplates)(name, total);
        return `${subject} ${grammar.pick(pools.raiseVerbs)} ${total}`;
      case 'allIn':
        return `${subject} ${grammar.pick(pools.allInVerbs)} ${total}`;
      default:
        throw new Error(`Unsupported hand replay event: ${JSON.stringify(event)}`);
    }
  }

  private describeEquity(pot: ReplayPotEquity, previousLeaders: readonly string[] | undefined): string {
    const leaders = findEquityLeaders(pot);
    const highest = pot.playerEquities.find(({ playerId }) => playerId === leaders[0])?.equityPercentage ?? 0;
    const share = `${namePot(pot.potId)} at ${formatPercentage(highest)}%`;
    if (leaders.length !== 1) return `${this.nameTiedPlayers(leaders)} are tied in ${share}`;
    const name = this.playerName(leaders[0]!);
    if (!previousLeaders) return `${name} leads ${share}`;
    const hasLedAlone = previousLeaders.length === 1 && previousLeaders[0] === leaders[0];
    return hasLedAlone ? `${name} still leads ${share}` : `${name} takes the lead in ${share}`;
  }

  private nameTiedPlayers(ids: readonly string[]): string {
    const names = ids.map((id) => this.playerName(id));
    const list = formatNarrationNameList(names);
    if (list.length <= TIED_NAMES_LENGTH) return list;
    const others = names.length - 1;
    return `${elideNarrationText(names[0]!, TIED_NAME_LENGTH)} and ${others} other${others === 1 ? '' : 's'}`;
  }

  private describeWin(id: string, reason: 'showdown' | 'fold'): string {
    const name = this.playerName(id);
    const win = this.context.winners.get(id);
    if (!win) return `${name} takes a share of the pot`;
    const pots = win.potIds.length > 0 ? ` from ${formatNarrationNameList(win.potIds.map(namePot))}` : '';
    const hand = reason === 'showdown' && win.handCategory ? ` with ${win.handCategory}` : '';
    return `${name} wins ${this.amount(win.totalAward)}${pots}${hand}`;
  }
}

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
  if (street === 'river') return pools.settledEquityClosers;
  return pots.every(isDecided) ? pools.lockedEquityClosers : pools.equityClosers;
}

function isDecided({ playerEquities }: ReplayPotEquity): boolean {
  return playerEquities.filter((player) => player.equityPercentage === 100).length === 1;
}

function namePot(potId: string): string {
  return potId === 'main' ? 'the main pot' : `side pot ${readSidePotNumber(potId)}`;
}
