/*
 * Checks one event of the timeline in two stages. First the kind is read and the record's fields
 * are held against the eventFields table, then the entry for that kind in eventChecks judges the
 * values. The checks report to the collector within the HandReading and look players up in its
 * roster. They see the event alone; whether it fits the states around it is not decided here.
 */
import { findByName, type JsonRecord } from '../../protocol/values';
import { validateReplayAmount } from './amountChecks';
import {
  validateReplayBoolean,
  validateReplayChoice,
  validateReplayInteger,
  validateReplayObject,
  validateReplayPercentage,
} from './fieldChecks';
import { validatePlayerReference, validatePlayersAreInRoster, type HandReading } from './HandReading';
import type {
  ReplayActionName,
  ReplayDealtStreet,
  ReplayEvent,
  ReplayEventKind,
  ReplayForcedBetKind,
} from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';
import { readReplayList, validateReplayCards, validateReplayIdentifierList } from './listChecks';
import { validatePotId } from './potIds';

/**
 * The field names of one kind without the kind itself: for turnStarted that is just "playerId". It
 * lets the compiler refuse a misspelt or foreign name in the table below.
 */
type FieldsOf<Kind extends ReplayEventKind> = Exclude<keyof Extract<ReplayEvent, { kind: Kind }>, 'kind'>;

/** All fields of each kind of event, in the order in which they are read. */
const eventFields: { readonly [Kind in ReplayEventKind]: readonly FieldsOf<Kind>[] } = {
  handStarted: [],
  forcedBetPosted: ['playerId', 'betKind', 'amount'],
  holeCardsDealt: ['playerIds'],
  turnStarted: ['playerId'],
  playerAction: ['playerId', 'action', 'amount', 'totalBetAfter', 'isAuto', 'isTimeout'],
  streetDealt: ['street', 'cards'],
  showdownStarted: [],
  showdownCardsRevealed: ['players'],
  allInEquityUpdated: ['street', 'pots'],
  winnerDeclared: ['winnerIds', 'reason'],
  handEnded: [],
  timerWarning: ['playerId', 'remainingMs'],
};

/**
 * Taken from the table, so a kind entered there is accepted without a second list to keep up.
 */
const kinds = Object.keys(eventFields) as ReplayEventKind[];
/**
 * Several kinds share names such as playerId; the Set keeps each name once.
 */
const fieldsOfAnyKind = [...new Set<string>(Object.values(eventFields).flat())];

const forcedBetKinds: readonly ReplayForcedBetKind[] = ['ante', 'smallBlind', 'bigBlind', 'straddle', 'bringIn'];
const actions: readonly ReplayActionName[] = ['fold', 'check', 'call', 'bet', 'raise', 'allIn'];
const dealtStreets: readonly ReplayDealtStreet[] = ['flop', 'turn', 'river'];

const { maxDurationMs, maxPlayers } = handReplayLimits;
const LAST_REVEAL_PLACE = 99;
/** A hundred, and what rounding may add to it. */
const MOST_WIN_AND_TIE = 100.000001;

/** Its kind is known; its other fields are as the document has them. */
export interface AcceptedEvent {
  record: JsonRecord;
  kind: ReplayEventKind;
}

type EventCheck = (event: JsonRecord, path: string, reading: HandReading) => void;

/**
 * Returns undefined only if the value is no proper record or its kind is unknown. Faults in the
 * other fields are reported, but the event is still returned, so a caller learns of them from the
 * collector and not from the result.
 */
export function validateReplayEvent(value: unknown, path: string, reading: HandReading): AcceptedEvent | undefined {
  const { errors } = reading;
  // The kind is not known yet, so a field passes here if any kind has it. Which of them belong to
  // this event is settled further down.
  const record = validateReplayObject(value, path, errors, ['kind'], fieldsOfAnyKind);
  if (!record) return undefined;
  const kind = validateReplayChoice(record.kind, `${path}.kind`, errors, kinds);
  // Without a kind there is no telling which fields belong.
  if (!kind) return undefined;

  const fields: readonly string[] = eventFields[kind];
  for (const name of Object.keys(record)) {
    // Catches fields that exist but belong to another kind, such as cards on a turnStarted event.
    if (name !== 'kind' && !fields.includes(name)) {
      errors.add(`${path}.${name}`, 'unknown-field', `Field is not valid for ${kind}`);
    }
  }
  for (const name of fields) {
    // The field need only be present here. The check for the kind still runs when one is missing,
    // and then finds undefined in its place.
    if (!Object.hasOwn(record, name)) {
      errors.add(`${path}.${name}`, 'missing-field', `Field is required for ${kind}`);
    }
  }
  // Kinds without fields, such as handStarted, have no check, and the optional call passes over
  // them.
  findByName(eventChecks, kind)?.(record, path, reading);
  return { record, kind };
}

/**
 * A kind that has fields needs an entry here, or their values go unchecked: the type allows gaps,
 * so the compiler does not warn.
 */
const eventChecks: { readonly [Kind in ReplayEventKind]?: EventCheck } = {
  forcedBetPosted: (event, path, reading) => {
    validatePlayerReference(event.playerId, `${path}.playerId`, reading);
    validateReplayChoice(event.betKind, `${path}.betKind`, reading.errors, forcedBetKinds);
    const amount = validateReplayAmount(event.amount, `${path}.amount`, reading);
    // A refused amount is undefined, not 0n, and does not draw this second error.
    if (amount === 0n) reading.errors.add(`${path}.amount`, 'invalid-value', 'A forced bet must be positive');
  },

  holeCardsDealt: (event, path, reading) => {
    const listPath = `${path}.playerIds`;
    const playerIds = validateReplayIdentifierList(event.playerIds, listPath, reading.errors, 1, maxPlayers);
    // A refused list counts as empty, so only its own errors are told.
    validatePlayersAreInRoster(playerIds ?? [], listPath, reading, 'Dealt player is not in the replay roster');
  },

  turnStarted: (event, path, reading) => {
    validatePlayerReference(event.playerId, `${path}.playerId`, reading);
  },

  playerAction: (event, path, reading) => {
    const { errors } = reading;
    validatePlayerReference(event.playerId, `${path}.playerId`, reading);
    const action = validateReplayChoice(event.action, `${path}.action`, errors, actions);
    const amount = validateReplayAmount(event.amount, `${path}.amount`, reading);
    // Both the action and the amount must be readable before they are compared. A check with 0
    // passes, a check with 50 is a violation, and so is a call or an allIn with 0.
    if (action && amount !== undefined) {
      const addsNothing = action === 'fold' || action === 'check';
      if (addsNothing && amount !== 0n) errors.addViolation(`${path}.amount`, `${action} must add zero chips`);
      if (!addsNothing && amount === 0n) errors.addViolation(`${path}.amount`, `${action} must add chips`);
    }
    // Only its form is checked here; it is not compared with the amount.
    validateReplayAmount(event.totalBetAfter, `${path}.totalBetAfter`, reading);
    validateReplayBoolean(event.isAuto, `${path}.isAuto`, errors);
    validateReplayBoolean(event.isTimeout, `${path}.isTimeout`, errors);
  },

  streetDealt: (event, path, { errors }) => {
    const street = validateReplayChoice(event.street, `${path}.street`, errors, dealtStreets);
    // Three cards for the flop, one for the turn or the river. A street that was refused also
    // counts as one card.
    const cardCount = street === 'flop' ? 3 : 1;
    validateReplayCards(event.cards, `${path}.cards`, errors, cardCount, cardCount);
  },

  showdownCardsRevealed: (event, path, reading) => {
    validateRevealedPlayers(event.players, `${path}.players`, reading);
  },

  allInEquityUpdated: (event, path, reading) => {
    // Equity can be known before any board card is dealt, so preFlop is allowed here though it is
    // never a dealt street.
    validateReplayChoice(event.street, `${path}.street`, reading.errors, ['preFlop', ...dealtStreets]);
    validatePotEquities(event.pots, `${path}.pots`, reading);
  },

  winnerDeclared: (event, path, reading) => {
    const { errors } = reading;
    const listPath = `${path}.winnerIds`;
    const winnerIds = validateReplayIdentifierList(event.winnerIds, listPath, errors, 1, maxPlayers);
    validatePlayersAreInRoster(winnerIds ?? [], listPath, reading, 'Winner is not in the replay roster');
    const reason = validateReplayChoice(event.reason, `${path}.reason`, errors, ['showdown', 'fold']);
    // A showdown may be split among several winners, but a fold leaves one player. A list that was
    // refused has no length and also fails this test.
    if (reason === 'fold' && winnerIds?.length !== 1) {
      errors.addViolation(listPath, 'A fold win must declare exactly one winner');
    }
  },

  timerWarning: (event, path, reading) => {
    validatePlayerReference(event.playerId, `${path}.playerId`, reading);
    validateReplayInteger(event.remainingMs, `${path}.remainingMs`, reading.errors, 0, maxDurationMs);
  },
};

function validateRevealedPlayers(value: unknown, path: string, reading: HandReading): void {
  const { errors } = reading;
  const players = readReplayList(value, path, errors, {
    notAList: 'Expected revealed player array',
    min: 1,
    max: maxPlayers,
    wrongCount: 'Invalid revealed player count',
  });
  // Lives for one event only, so it finds a player twice in the same reveal, not in two successive
  // ones. For the ids a, b, a the error stands at index 2.
  const revealedIds = new Set<string>();
  for (const [index, element] of players.entries()) {
    const playerId = validateRevealedPlayer(element, `${path}[${index}]`, reading);
    // An entry without a usable id has been reported already and cannot be a duplicate.
    if (playerId === undefined) continue;
    if (revealedIds.has(playerId)) {
      errors.add(`${path}[${index}].playerId`, 'duplicate-value', 'Revealed player is duplicated');
    }
    revealedIds.add(playerId);
  }
}

/**
 * Returns the player's id, so that the caller can look for duplicates. Faulty cards do not hold it
 * back.
 */
function validateRevealedPlayer(value: unknown, path: string, reading: HandReading): string | undefined {
  const { errors } = reading;
  const player = validateReplayObject(value, path, errors, ['playerId', 'cards'], ['revealOrder', 'revealGroup']);
  if (!player) return undefined;
  const playerId = validatePlayerReference(player.playerId, `${path}.playerId`, reading);
  validateReplayCards(player.cards, `${path}.cards`, errors, 2, 2);
  // Both are optional, and each is checked only where it is present, as an integer from 0 to 99.
  for (const name of ['revealOrder', 'revealGroup']) {
    if (Object.hasOwn(player, name)) {
      validateReplayInteger(player[name], `${path}.${name}`, errors, 0, LAST_REVEAL_PLACE);
    }
  }
  return playerId;
}

function validatePotEquities(value: unknown, path: string, reading: HandReading): void {
  const { errors } = reading;
  const pots = readReplayList(value, path, errors, {
    notAList: 'Expected equity pot array',
    min: 1,
    max: maxPlayers,
    wrongCount: 'Invalid equity pot count',
  });
  // A pot id may appear once per event. A pot with a refused id is not compared, but its equities
  // are still checked.
  const potIds = new Set<string>();
  for (const [index, element] of pots.entries()) {
    const potPath = `${path}[${index}]`;
    const pot = validateReplayObject(element, potPath, errors, ['potId', 'playerEquities']);
    if (!pot) continue;
    const potId = validatePotId(pot.potId, `${potPath}.potId`, errors);
    if (potId !== undefined) {
      if (potIds.has(potId)) errors.add(`${potPath}.potId`, 'duplicate-value', 'Equity pot is duplicated');
      potIds.add(potId);
    }
    validatePlayerEquities(pot.playerEquities, `${potPath}.playerEquities`, reading);
  }
}

function validatePlayerEquities(value: unknown, path: string, reading: HandReading): void {
  const { errors } = reading;
  const equities = readReplayList(value, path, errors, { notAList: 'Expected player equity array' });
  // A new set for each pot, since one player may contend for the main pot and side pots alike.
  const playerIds = new Set<string>();
  for (const [index, element] of equities.entries()) {
    const playerId = validatePlayerEquity(element, `${path}[${index}]`, reading);
    if (playerId === undefined) continue;
    if (playerIds.has(playerId)) {
      errors.add(`${path}[${index}].playerId`, 'duplicate-value', 'Player equity is duplicated');
    }
    playerIds.add(playerId);
  }
}

function validatePlayerEquity(value: unknown, path: string, reading: HandReading): string | undefined {
  const { errors } = reading;
  const required = ['playerId', 'winPercentage', 'tiePercentage', 'equityPercentage'];
  const equity = validateReplayObject(value, path, errors, required);
  if (!equity) return undefined;
  const playerId = validatePlayerReference(equity.playerId, `${path}.playerId`, reading);
  const win = validateReplayPercentage(equity.winPercentage, `${path}.winPercentage`, errors);
  const tie = validateReplayPercentage(equity.tiePercentage, `${path}.tiePercentage`, errors);
  validateReplayPercentage(equity.equityPercentage, `${path}.equityPercentage`, errors);
  // Each part may be in range while the sum is not: 60 and 40 pass, 70 and 40 are refused. The
  // small margin in the limit keeps rounded fractions that should make 100 from failing. The
  // equity itself is not part of the sum.
  if (win !== undefined && tie !== undefined && win + tie > MOST_WIN_AND_TIE) {
    errors.addViolation(path, 'Win and tie percentages exceed 100');
  }
  return playerId;
}
