/*
 * Puts log messages into words of the current language. A player's action has a fixed form; any
 * other message uses the server's own text if the language has it, then the wording for its
 * template, and at last words made from the template's name. Message fields are untyped, so they
 * are read through converters, and an unreadable amount or name becomes an empty text. Winners are
 * built in pieces first, so that a caller can treat name, amount and hand separately or join them
 * into one line.
 */
import type { TextLookUp } from '../../i18n';
import { setNameApart } from '../../i18n/setApart';
import type { ActivityMessage } from '../../protocol/room';
import { findByName, isRecord, toFiniteNumber, toList, toText } from '../../protocol/values';
import { nameHand } from '../presentation/nameHand';

/** The texts of the current language, and the money of the table. */
export interface ActivityWords {
  readonly t: TextLookUp;
  /**
   * Asked before a key that comes from a message is used, so that an unknown one leads to a
   * fallback.
   */
  readonly hasText: (key: string) => boolean;
  readonly formatCurrency: (amount: number) => string;
}

export type WinnerPieceKind = 'username' | 'amount' | 'handRank' | 'text';

export interface WinnerPiece {
  readonly kind: WinnerPieceKind;
  readonly text: string;
}

/**
 * A text still to be translated. The username in it is bare, since writeLine sets it apart.
 */
interface TextRecipe {
  readonly key: string;
  readonly values?: Record<string, unknown>;
}

/**
 * Keys are normalised names. An action that isn't listed, such as straddle, is shown by its own
 * name as "Straddle".
 */
const actionKeys = {
  all_in: 'GameRoom:seat.actions.allIn',
  ante: 'GameRoom:gameInfo.labels.ante',
  bet: 'GameRoom:seat.actions.bet',
  call: 'GameRoom:seat.actions.call',
  check: 'GameRoom:seat.actions.check',
  fold: 'GameRoom:seat.actions.fold',
  post_big_blind: 'GameRoom:gameInfo.labels.postBigBlind',
  post_small_blind: 'GameRoom:gameInfo.labels.postSmallBlind',
  raise: 'GameRoom:seat.actions.raise',
};

const returnKeys = {
  smaller_stack: 'Activity:activity.excessReturnSmallerStack',
  insufficient_players: 'Activity:activity.excessReturnInsufficientPlayers',
};

/**
 * Other kinds, such as "dead blind", take the general text, which gets the kind as a value.
 */
const blindKeys = {
  'small blind': 'Activity:activity.blindSmall',
  'big blind': 'Activity:activity.blindBig',
};

/** "excessChipsReturn" reads "Excess Chips Return". */
export function humanizeIdentifier(value: unknown): string {
  return splitWords(value)
    .map((word) => word.slice(0, 1).toUpperCase() + word.slice(1))
    .join(' ');
}

/** "allIn", "All-In" and "all in" are all "all_in". */
export function normalizeIdentifier(value: unknown): string {
  return splitWords(value).join('_');
}

export function formatActionLabel(action: unknown, { t }: ActivityWords): string {
  const key = findByName(actionKeys, normalizeIdentifier(action));
  return key ? tidy(t(key)) : humanizeIdentifier(action);
}

/** One line of the log as plain text. */
export function formatActivityMessage(message: ActivityMessage, words: ActivityWords): string {
  const { template, data = {} } = message;
  // Must come before the server's text: a fold that carries a messageKey still reads "North →
  // Fold".
  if (template === 'playerAction') return formatPlayerAction(data, words);
  const ownText = formatServerText(message, words);
  if (ownText) return ownText;
  if (template === 'winners') return formatWinners(data, words);
  if (template === 'stateChange') return formatState(data.state, words);
  const recipe = describeTemplate(template, data, words);
  return recipe ? writeLine(recipe, words) : describeUnknown(template, data);
}

/** A winner's line in pieces, in whatever order the language puts them. */
export function splitWinnerText(winner: unknown, { t, formatCurrency }: ActivityWords): WinnerPiece[] {
  const { username, amount, handRank } = isRecord(winner) ? winner : {};
  const texts = {
    username: toText(username) ?? '',
    amount: formatAmount(amount, formatCurrency),
    handRank: nameHand(toText(handRank) ?? ''),
  };
  // The translation gets marked names instead of values, and cutting at the marks gives '',
  // 'username', ' wins ', 'amount', ''. The real values go in only afterwards, so braces or spaces
  // in a player's name are neither interpreted nor tidied away.
  const marks = Object.fromEntries(Object.keys(texts).map((name) => [name, `\u0001${name}\u0001`]));
  return tidy(t(chooseWinnerKey(handRank), { ...marks, currency: '' }))
    .split('\u0001')
    .map((piece): WinnerPiece => {
      // Only the object's own names count, so a piece like "toString" remains text.
      const kind = Object.hasOwn(texts, piece) ? (piece as keyof typeof texts) : 'text';
      return { kind, text: kind === 'text' ? piece : texts[kind] };
    })
    .filter(({ text }) => text !== '');
}

export function writePiece({ kind, text }: WinnerPiece): string {
  return kind === 'username' ? setNameApart(text) : text;
}

function chooseWinnerKey(handRank: unknown): string {
  // A missing hand gets the short sentence; "Won before showdown" in any spelling that normalises
  // alike gets the one for folds.
  if (!toText(handRank)) return 'Activity:activity.winnerSingle';
  const isByFolds = normalizeIdentifier(handRank) === 'won_before_showdown';
  return isByFolds ? 'Activity:activity.winnerByFolds' : 'Activity:activity.winnerSingleWithHand';
}

export function listWinners(data: Record<string, unknown> | undefined): unknown[] {
  return toList(data?.winners);
}

function formatPlayerAction({ username, action, amount }: Record<string, unknown>, words: ActivityWords): string {
  // Money is shown only above zero, so a check with amount 0 ends after its label.
  const money = (toFiniteNumber(amount) ?? 0) > 0 ? formatAmount(amount, words.formatCurrency) : '';
  return [setNameApart(toText(username) ?? ''), '→', formatActionLabel(action, words), money].filter(Boolean).join(' ');
}

function formatServerText({ messageKey, data, params }: ActivityMessage, words: ActivityWords): string {
  // Where data and params share a name, params win. An unknown key gives an empty text, which
  // sends the caller on to its own wording.
  return messageKey && words.hasText(messageKey)
    ? writeLine({ key: messageKey, values: { ...data, ...params } }, words)
    : '';
}

function writeLine({ key, values = {} }: TextRecipe, { t }: ActivityWords): string {
  // The username comes last so that the version set apart replaces the bare one from the values.
  return tidy(t(key, { currency: '', ...values, username: setNameApart(toText(values.username) ?? '') }));
}

function formatWinners(data: Record<string, unknown>, words: ActivityWords): string {
  // Tidied once more after joining, because a name may bring line breaks or double spaces of its
  // own.
  const lines = listWinners(data).map((winner) => tidy(splitWinnerText(winner, words).map(writePiece).join('')));
  return lines.length > 0 ? lines.join(' · ') : tidy(words.t('Activity:activity.winners'));
}

export function formatState(state: unknown, { t, hasText }: Pick<ActivityWords, 't' | 'hasText'>): string {
  // The state goes into the key as it came, not normalised. Without a readable state this key is
  // meaningless, which is why the next line tests the state first.
  const key = `Activity:activity.states.${toText(state)}`;
  return toText(state) && hasText(key) ? tidy(t(key)) : humanizeIdentifier(state);
}

function describeTemplate(
  template: string,
  data: Record<string, unknown>,
  { formatCurrency }: ActivityWords,
): TextRecipe | null {
  const username = toText(data.username) ?? '';
  const amount = formatAmount(data.amount, formatCurrency);
  switch (template) {
    case 'playerJoin':
    case 'playerJoinNextHand':
    case 'playerLeave':
      // The template's name is part of the key, so these three must be spelled as in the language
      // files.
      return { key: `Activity:activity.${template}`, values: { username } };
    case 'balanceUpdate': {
      const newBalance = formatAmount(data.newBalance, formatCurrency);
      // Tests the formatted text and not the number, so a balance of 0 written as $0.00 still
      // counts. Null leads to "North Balance Update".
      return newBalance ? { key: 'Activity:activity.balanceUpdate', values: { username, newBalance } } : null;
    }
    case 'excessChipsReturn': {
      const key = findByName(returnKeys, data.reason) ?? 'Activity:activity.excessChipsReturn';
      return { key, values: { username, amount } };
    }
    case 'systemMessage':
      // Null here means that the message brings its own words, which describeUnknown then prints.
      return toText(data.message) ? null : { key: 'Activity:activity.systemInfo' };
    case 'gameStarting':
      return { key: 'Activity:activity.gameStarting', values: { seconds: toFiniteNumber(data.seconds) ?? '' } };
    case 'antePosted':
      return { key: 'Activity:activity.antePosted', values: { username, amount } };
    case 'finalPot':
      return { key: 'Activity:activity.potFinal', values: { amount } };
    case 'blindPost': {
      const blindType = toText(data.blindType) ?? humanizeIdentifier(template);
      const key = findByName(blindKeys, blindType) ?? 'Activity:activity.blindPost';
      return { key, values: { username, amount, blindType } };
    }
    default:
      return null;
  }
}

/** For lines without a text of their own in the language files. */
function describeUnknown(template: string, { username, message }: Record<string, unknown>): string {
  // Reached only when the message has readable text, since describeTemplate has already answered
  // for the others.
  if (template === 'systemMessage') return tidy(String(message));
  const name = template === 'balanceUpdate' ? (toText(username) ?? '') : '';
  return tidy(`${name} ${humanizeIdentifier(template)}`);
}

function formatAmount(amount: unknown, formatCurrency: (amount: number) => string): string {
  const number = toFiniteNumber(amount);
  // Zero is a number and gets formatted; only an unreadable amount is left empty.
  return number === null ? '' : formatCurrency(number);
}

function splitWords(value: unknown): string[] {
  if (typeof value !== 'string') return [];
  // The capitals must be split before the text is lowered: allIn becomes "all In", then all and
  // in. A capital starts a word only after a small letter or a digit, so ALLIN stays one word.
  return value
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .toLowerCase()
    .split(/[\s_-]+/)
    .filter(Boolean);
}

function tidy(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}
