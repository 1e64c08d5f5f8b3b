/*
 * Checks one complete snapshot of the table: street, board, seats, players, pots and deductions.
 * The parts are read first, each with its own path. The rules that join them follow: the board
 * fits the street, no card lies in two places, and the chips add up to what the roster brought.
 * Players and pot layers become maps by id, so later checks can look them up. The initial state
 * goes through the same check and then meets stricter rules of its own.
 */
import { normalizeCardCode } from '../../protocol/cards';
import type { JsonRecord } from '../../protocol/values';
import { sum, validateReplayAmount } from './amountChecks';
import { validateReplayChoice, validateReplayObject } from './fieldChecks';
import { validatePlayerReference, type HandReading } from './HandReading';
import type { ReplayStreet } from './HandReplayDocument';
import { handReplayLimits } from './handReplayLimits';
import { readReplayList, validateReplayCards } from './listChecks';
import type { ValidationErrorCollector } from './ValidationErrorCollector';
import { validateReplayPlayerState, type AcceptedPlayerState } from './validateReplayPlayerState';
import { validateReplayPotLayer, type AcceptedPotLayer } from './validateReplayPotLayer';

const requiredFields = [
  'street',
  'board',
  'activePlayerId',
  'dealerPlayerId',
  'smallBlindPlayerId',
  'bigBlindPlayerId',
  'deducted',
  'potLayers',
  'players',
];

/**
 * The card counts a board may have on each street. A hand can be over before the river, so
 * showdown and complete take any count that a street can leave behind; 1 and 2 never fit. The
 * satisfies clause demands an entry for each street.
 */
const boardSizes = {
  preFlop: [0],
  flop: [3],
  turn: [4],
  river: [5],
  showdown: [0, 3, 4, 5],
  complete: [0, 3, 4, 5],
} satisfies Record<ReplayStreet, number[]>;

const streets = Object.keys(boardSizes) as ReplayStreet[];
const MOST_BOARD_CARDS = 5;

export interface AcceptedState {
  /**
   * The checked object as it came. The active player, dealer and blinds are not copied out and can
   * be read here.
   */
  record: JsonRecord;
  street: ReplayStreet;
  board: readonly string[];
  players: ReadonlyMap<string, AcceptedPlayerState>;
  potLayers: ReadonlyMap<string, AcceptedPotLayer>;
  deducted: bigint;
}

export function validateReplayState(value: unknown, path: string, reading: HandReading): AcceptedState | undefined {
  const { errors } = reading;
  const record = validateReplayObject(value, path, errors, requiredFields);
  if (!record) return undefined;

  const street = validateReplayChoice(record.street, `${path}.street`, errors, streets);
  // A board that is not accepted counts as empty from here on, also in the comparison with the
  // street below.
  const board = validateReplayCards(record.board, `${path}.board`, errors, 0, MOST_BOARD_CARDS) ?? [];
  // The active player and the two blinds may be null for nobody, but the dealer must always be a
  // player.
  validateSeatOrNobody(record.activePlayerId, `${path}.activePlayerId`, reading);
  validatePlayerReference(record.dealerPlayerId, `${path}.dealerPlayerId`, reading);
  validateSeatOrNobody(record.smallBlindPlayerId, `${path}.smallBlindPlayerId`, reading);
  validateSeatOrNobody(record.bigBlindPlayerId, `${path}.bigBlindPlayerId`, reading);
  const deducted = validateReplayAmount(record.deducted, `${path}.deducted`, reading);
  const players = readPlayerStates(record.players, `${path}.players`, reading);
  const potLayers = readPotLayers(record.potLayers, `${path}.potLayers`, reading);

  // On the turn a board of four cards fits and one of three is reported.
  if (street && !boardSizes[street].some((size) => size === board.length)) {
    errors.addViolation(`${path}.board`, `Board count does not match ${street}`);
  }
  // Tested on the raw value, so anything other than null is reported, even an id that belongs to
  // no player.
  if (street === 'complete' && record.activePlayerId !== null) {
    errors.addViolation(`${path}.activePlayerId`, 'A completed hand has no active player');
  }
  validateCardsLieInOnePlace(board, [...players.values()], path, errors);
  // Without the deducted amount the chips cannot be added up, so this comes before the
  // conservation check.
  if (deducted === undefined) return undefined;
  validateChipsAreConserved(deducted, players, potLayers, path, reading);
  // An unaccepted street makes the whole state undefined, but only after the cards and chips have
  // been checked.
  return street && { record, street, board, players, potLayers, deducted };
}

/** In the initial state nothing has been dealt or taken. */
export function validateInitialState(value: unknown, reading: HandReading): AcceptedState | undefined {
  const { errors } = reading;
  const state = validateReplayState(value, '$.initialState', reading);
  if (!state) return undefined;
  // The snapshot has already passed the general rules, where a preFlop street with cards on the
  // board is reported as well.
  if (state.street !== 'preFlop' || state.board.length > 0) {
    errors.addViolation('$.initialState', 'Initial state must be preFlop with an empty board');
  }
  if (state.deducted !== 0n) errors.addViolation('$.initialState.deducted', 'Initial deductions must be zero');
  return state;
}

function validateSeatOrNobody(value: unknown, path: string, reading: HandReading): void {
  if (value !== null) validatePlayerReference(value, path, reading);
}

function readPlayerStates(value: unknown, path: string, reading: HandReading): Map<string, AcceptedPlayerState> {
  const { errors, roster } = reading;
  const states = new Map<string, AcceptedPlayerState>();
  // With no list at all there is one error, and the missing players are not named one by one.
  if (!Array.isArray(value)) {
    errors.add(path, 'invalid-type', 'Expected complete player-state array');
    return states;
  }
  // A wrong length does not end the reading, so the entries that are there still get their checks.
  if (value.length !== roster.playerIds.size) {
    errors.addViolation(path, 'State must contain every roster player exactly once');
  }

  for (const [index, element] of value.entries()) {
    const state = validateReplayPlayerState(element, `${path}[${index}]`, reading);
    if (!state) continue;
    // The first state of a player stands and a later one is left out.
    if (states.has(state.playerId)) {
      errors.add(`${path}[${index}].playerId`, 'duplicate-value', 'Player state is duplicated');
    } else {
      states.set(state.playerId, state);
    }
  }
  // The length alone proves little. For a roster of A, B and C, the list A, A, B has the right
  // length, yet the loop above reports the second A and this one reports that C is missing.
  for (const playerId of roster.playerIds) {
    if (!states.has(playerId)) errors.addViolation(path, `Missing state for ${playerId}`);
  }
  return states;
}

/**
 * No lower limit is given, as a table may have no pot yet while the chips are still in bets. The
 * position goes along because it fixes the id each layer must have.
 */
function readPotLayers(value: unknown, path: string, reading: HandReading): Map<string, AcceptedPotLayer> {
  const { errors } = reading;
  const list = readReplayList(value, path, errors, {
    notAList: 'Expected an array of pot layers',
    max: handReplayLimits.maxPlayers,
    wrongCount: 'Too many pot layers',
    isLeftOutAtWrongCount: true,
  });
  const layers = new Map<string, AcceptedPotLayer>();
  for (const [position, element] of list.entries()) {
    const layer = validateReplayPotLayer(element, `${path}[${position}]`, position, reading);
    if (!layer) continue;
    if (layers.has(layer.id)) errors.add(path, 'duplicate-value', 'Pot layer is duplicated');
    else layers.set(layer.id, layer);
  }
  return layers;
}

/** On the board or in one player's hand. */
function validateCardsLieInOnePlace(
  board: readonly string[],
  players: readonly AcceptedPlayerState[],
  path: string,
  errors: ValidationErrorCollector,
): void {
  // One set serves the board and all hands, so a card is found again wherever it turns up next.
  const seen = new Set<string>();
  const look = (cards: readonly string[], cardsPath: string) => {
    for (const [index, card] of cards.entries()) {
      // Codes are normalized before they are compared, so two accepted spellings of one card count
      // as the same card.
      const physicalCard = normalizeCardCode(card);
      if (seen.has(physicalCard)) {
        errors.add(`${cardsPath}[${index}]`, 'duplicate-value', 'Physical card appears in two live locations');
      }
      seen.add(physicalCard);
    }
  };
  // The board goes first, so a card that is on it and in a hand is reported at the hand.
  look(board, `${path}.board`);
  for (const [position, player] of players.entries()) look(player.cards, `${path}.players[${position}].cards`);
}

function validateChipsAreConserved(
  deducted: bigint,
  players: ReadonlyMap<string, AcceptedPlayerState>,
  potLayers: ReadonlyMap<string, AcceptedPotLayer>,
  path: string,
  { errors, roster }: HandReading,
): void {
  // If a player's state is missing, the sum would fall short for that reason alone, and the
  // missing state has been reported already.
  if ([...roster.playerIds].some((playerId) => !players.has(playerId))) return;
  // Bets are chips in front of a player that are not yet in a pot layer, so they are added beside
  // the pots. The totalCommitted figure looks back over the hand and would count chips twice.
  const held = sum([...players.values()].map(({ stack, bet }) => stack + bet));
  const inPots = sum([...potLayers.values()].map(({ amount }) => amount));
  // With 300 starting chips, stacks of 180, bets of 20, pots of 95 and deductions of 5 balance.
  if (deducted + held + inPots === roster.startingChips) return;
  errors.addViolation(path, 'Stacks, bets, pots, and deductions do not conserve the starting chips');
}
