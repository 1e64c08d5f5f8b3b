/*
 * Works out what a cash hand's record has to say: its sections, whose cards are known, its stakes,
 * and the part of the board that a round brought. The functions keep no state and leave their
 * input as it was. The list uses only the blinds, while the details build the full stakes on top
 * of them.
 */
import type { TextLookUp } from '../../../i18n';
import { setApart } from '../../../i18n/setApart';
import { formatHistoryMoney, historyRoundLabel, NOTHING } from '../data/historyFormat';
import type {
  CashHandDetailsRecord,
  CashHandHistoryItem,
  CashHandPlayer,
  HandAction,
  ShownHand,
} from '../data/historyRecords';

interface HandSection {
  /**
   * Compared with the next action's key to see whether the section goes on. Not unique: a round
   * that returns after another has the same key again.
   */
  key: string;
  label: string;
  roundName: string | null;
  actions: HandAction[];
}

/** Where the chips went when all was over is told by the winners. */
const settlementRounds = ['rake', 'prize', 'refund'];

/** The actions in order, with a heading wherever a round begins. */
export function groupCashHandActions(turnHistory: readonly HandAction[], t: TextLookUp): HandSection[] {
  const sections: HandSection[] = [];
  for (const [index, action] of turnHistory.entries()) {
    const { roundName } = action;
    // Skipped before the last section is looked at, so a settlement does not end one: preFlop,
    // rake, preFlop makes a single section of two actions.
    if (roundName && settlementRounds.includes(roundName)) continue;
    // The index makes the key of a nameless round its own, so two such actions in a row are never
    // joined.
    const key = roundName ?? `round-${index}`;
    const last = sections.at(-1);
    if (last?.key === key) last.actions.push(action);
    else sections.push({ key, label: historyRoundLabel(roundName, t), roundName, actions: [action] });
  }
  return sections;
}

interface Person {
  userId: string | null;
  username: string | null;
}

/** Two players of whom nothing is known are not the same. */
function isSamePlayer(one: Person, other: Person): boolean {
  // Without the check for null, two missing ids would count as equal. If the ids do not settle it,
  // the name may.
  if (one.userId !== null && one.userId === other.userId) return true;
  return one.username !== null && one.username === other.username;
}

function findShownCards(player: Person, shownHands: readonly ShownHand[]): string[] {
  return shownHands.find((hand) => isSamePlayer(hand, player))?.cards ?? [];
}

/** Wherever the answer has them. */
export function findOwnCards(details: CashHandDetailsRecord, summary: CashHandHistoryItem, userId: string): string[] {
  const { players, showdownCards, user } = details;
  const isOwn = (person: Person): boolean => person.userId === userId;
  // In order of preference. An empty list is passed over like a missing one, so a player entry
  // with cards wins over an empty "user"; the summary comes last and may be empty too.
  const places = [user.holeCards, players.find(isOwn)?.holeCards, showdownCards.find(isOwn)?.cards];
  return places.find((cards) => cards && cards.length > 0) ?? summary.user.holeCards;
}

/** Empty for a hand that nobody has seen. */
export function findPlayerCards(
  player: CashHandPlayer,
  { showdownCards }: CashHandDetailsRecord,
  userId: string,
  ownCards: string[],
): string[] {
  // Cards in the player's own entry come first, even for the one who is looking. Only other
  // players are searched for in the showdown.
  if (player.holeCards.length > 0) return player.holeCards;
  return player.userId === userId ? ownCards : findShownCards(player, showdownCards);
}

type Stakes = Pick<CashHandHistoryItem, 'blinds' | 'currency'>;

/** Both, or nothing. */
export function describeBlindsOfHand({ blinds: { big, small }, currency }: Stakes): string {
  // Zero is a known blind; only null means unknown.
  if (small === null || big === null) return NOTHING;
  return setApart(`${formatHistoryMoney(small, currency)}/${formatHistoryMoney(big, currency)}`);
}

/** Everybody pays the same, and nobody more. */
export function isAnteOnly({ blinds: { ante, big, small } }: Stakes): boolean {
  // Unknown blinds do not count as zero, so an ante beside them is not enough.
  return small === 0 && big === 0 && ante !== null && ante > 0;
}

/** "$1.00/$2.00 • Ante $0.25" */
export function describeStakes(hand: Stakes, t: TextLookUp): string {
  const { ante } = hand.blinds;
  const anteText = t('History:hand.ante', { amount: formatHistoryMoney(ante, hand.currency) });
  if (isAnteOnly(hand)) return anteText;
  const blinds = describeBlindsOfHand(hand);
  // Asked again because the text for unknown blinds must not be joined with an ante. Blinds of 1
  // and 2 with an ante of 0 give both parts, with a null ante only the blinds.
  const areBlindsKnown = hand.blinds.small !== null && hand.blinds.big !== null;
  return areBlindsKnown && ante !== null ? `${blinds} • ${anteText}` : blinds;
}

/** Which of the board's cards a round has brought. */
export function findRoundCards(roundName: string | null, board: readonly string[]): readonly string[] {
  // A short board gives fewer cards and no error: with three dealt, "turn" finds none. Other
  // rounds bring none either.
  if (roundName === 'flop') return board.slice(0, 3);
  if (roundName === 'turn') return board.slice(3, 4);
  return roundName === 'river' ? board.slice(4, 5) : [];
}
