import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { QuickJoinQuoteState } from '../../core/model/quickJoinQuotes';
import { isQuickJoinPoolRoom } from '../../core/rooms/quickJoinPool';
import { t } from '../../i18n/textFiles';
import type { QuickJoinEntryTerms } from '../../protocol/quickJoin';
import type { CashQuickJoin } from '../context/CashQuickJoinContext';
import { getRoomCurrencyPrecision } from '../vocabulary/cashAmounts';
import { isReentryOfferActionable } from '../vocabulary/quickJoinRules';
import { buyInAmountOptions, formatRoomMoney } from './roomAmounts';
import { isSameStake, isStakeJoined, isStakeOpen, selectStakes, type PoolRoom } from './stakes';

/** What the player has picked so far. */
export interface BuyInChoices {
  /** As it was when it was picked. */
  readonly stake: PoolRoom | null;
  /** The published buy-in that came with the stake; bound to the first terms that confirm it. */
  readonly published: { readonly groupId: string; readonly amount: number; readonly queryId: string | null } | null;
  /** An amount out of the current terms. */
  readonly quoted: { readonly queryId: string; readonly amount: number } | null;
  /** The pool that asked for a higher buy-in when it was last asked. */
  readonly reentryGroupId: string | null;
}

export interface BuyInSituation {
  room: PoolRoom;
  /** The pools to choose from. Absent: the form stands for the room's own pool. */
  poolOptions?: readonly PoolRoom[];
  reentryRequestId?: string;
  /** The host offers no buy-in now. */
  disabled?: boolean;
  joins: CashQuickJoin;
  quote: QuickJoinQuoteState;
  formId: string;
  choices: BuyInChoices;
  isJoining: boolean;
}

/** All that the form shows and allows, worked out from what everybody else says. */
export interface BuyIn {
  /** The picked stake, else the room for which the form was opened. */
  room: PoolRoom;
  /** Null where there is nothing to choose. */
  stakes: readonly PoolRoom[] | null;
  /** Nothing may be chosen or sent. */
  isLocked: boolean;
  isAvailable: boolean;
  stakeProblem: string | null;

  /** The pool whose terms are needed. */
  quoteGroupId: string | null;
  isOwnQuote: boolean;
  isLoading: boolean;
  /** The server has offered terms that no longer fit the lobby. */
  isOutdated: boolean;
  queryId: string | null;
  /** Only these unlock amounts and the submission. */
  terms: QuickJoinEntryTerms | null;
  precision: number;

  amounts: readonly number[];
  amount: number | null;
  hasFixedAmount: boolean;
  /** What the player has for it. Null where that isn't enough, or not known. */
  funds: number | null;
  /** Why these terms can't be accepted yet. */
  problem: string | null;
  canSubmit: boolean;

  /** The one stake is shown in place of the choice. */
  isSummarised: boolean;
  participation: QuickJoinParticipation | null;
  canLeavePool: boolean;
}

type Stake = Pick<BuyIn, 'room' | 'stakes'> & { isPicked: boolean; isListed: boolean };
type Quote = Pick<BuyIn, 'isOwnQuote' | 'isLoading' | 'isOutdated' | 'queryId' | 'terms'>;

/** Null where the room belongs to no pool. */
export function describeBuyIn(situation: BuyInSituation): BuyIn | null {
  const { joins, choices, isJoining, disabled, reentryRequestId } = situation;
  const stake = findStake(situation);
  const { room, stakes, isPicked, isListed } = stake;
  if (!isQuickJoinPoolRoom(room)) return null;

  const isTaking = isListed && room.quickJoinEnabled === true;
  const quoteGroupId = isPicked && isTaking ? room.quickJoinGroupId! : null;
  const quote = readQuote(situation, room, quoteGroupId);
  const { terms } = quote;

  const isAvailable = stakes ? stakes.some((option) => isStakeOpen(joins, option)) : isTaking;
  const isLive = joins.online && joins.discoveryAvailable;
  const isLocked = isJoining || disabled === true || !isAvailable || !isLive || joins.fundingBlocked;
  const stakeProblem = isPicked ? findStakeProblem(joins, room, isTaking || !stakes) : null;

  const precision = terms?.currencyPrecision ?? getRoomCurrencyPrecision(room);
  const hasFixedAmount = room.type === 'aof' && terms !== null && terms.minBuyIn === terms.maxBuyIn;
  const amounts = terms ? readAmounts(room, terms) : [];
  const amount = hasFixedAmount ? terms.minBuyIn : findChosenAmount(choices, quote, stakes !== null);
  const funds = terms && readFunds(joins, room);
  const fundsProblem = terms && findFundsProblem(room, terms, amount, funds);
  const problem =
    fundsProblem ?? (terms && (stakeProblem ?? findAmountProblem(situation, room, quote, amounts, amount)));

  const latest = joins.getPoolParticipation(room.quickJoinGroupId);
  // An offer that was taken up and refused again has given way to a new one.
  const isOfferRenewed = isReentryOfferActionable(latest);
  const participation = reentryRequestId && !isOfferRenewed ? joins.getRequestParticipation(reentryRequestId) : latest;
  const isOfThisPool = participation?.quickJoinGroupId === room.quickJoinGroupId;
  const isKnownReentry = terms ? terms.ratholeProtected : choices.reentryGroupId === quoteGroupId;
  return {
    room,
    stakes,
    isLocked,
    isAvailable,
    stakeProblem,
    quoteGroupId,
    ...quote,
    precision,
    amounts,
    amount,
    hasFixedAmount,
    funds: fundsProblem ? null : funds,
    problem,
    canSubmit: !isLocked && terms !== null && problem === null,
    isSummarised: stakes !== null && isPicked && quoteGroupId !== null && isKnownReentry,
    participation,
    canLeavePool: isPicked && isOfThisPool && isReentryOfferActionable(participation),
  };
}

/** The choices under terms that have just come: a new quote takes back whatever it doesn't confirm. */
export function followTerms(choices: BuyInChoices, { terms, queryId, quoteGroupId }: BuyIn): BuyInChoices {
  if (!terms || !queryId || !quoteGroupId) return choices;
  const { published, stake } = choices;
  const reentryGroupId = terms.ratholeProtected ? quoteGroupId : null;
  const isUnbound = published?.groupId === quoteGroupId && published.queryId === null;
  const isConfirmed = isUnbound && !terms.ratholeProtected && isPublishedAs(stake, terms);
  const followed = terms.ratholeProtected ? null : isConfirmed ? { ...published, queryId } : published;
  const isUnchanged = followed === published && reentryGroupId === choices.reentryGroupId;
  return isUnchanged ? choices : { ...choices, published: followed, reentryGroupId };
}

function findStake({ room, poolOptions, choices }: BuyInSituation): Stake {
  if (!poolOptions) return { room, stakes: null, isPicked: true, isListed: true };
  const stakes = selectStakes(poolOptions, room.type);
  const { stake } = choices;
  if (!stake) return { room, stakes, isPicked: false, isListed: false };
  const current = stakes.find((option) => isSameStake(option, stake));
  return { room: current ?? stake, stakes, isPicked: true, isListed: current !== undefined };
}

function findStakeProblem(joins: CashQuickJoin, room: PoolRoom, isTaking: boolean): string | null {
  if (isStakeJoined(joins, room)) return t('Cash:stake.isJoined');
  return isTaking ? null : t('Cash:stake.gone');
}

function readQuote({ joins, quote, formId }: BuyInSituation, room: PoolRoom, groupId: string | null): Quote {
  const isOwnQuote = groupId !== null && quote.selectionId === formId && quote.quickJoinGroupId === groupId;
  const offered = isOwnQuote && quote.status === 'ok' ? quote.result?.terms : undefined;
  const isLoading = isOwnQuote && quote.status === 'loading';
  if (!offered) return { isOwnQuote, isLoading, isOutdated: false, queryId: null, terms: null };
  const queryId = quote.queryId!;
  const terms = joins.quoteController?.getApproval(room, queryId, offered.minBuyIn) ?? null;
  return { isOwnQuote, isLoading, isOutdated: terms === null, queryId, terms };
}

function readAmounts(room: PoolRoom, terms: QuickJoinEntryTerms): number[] {
  const { currencyPrecision, minBuyIn: min, maxBuyIn: max } = terms;
  return buyInAmountOptions({ ...room, currencyPrecision }, { min, max });
}

function findChosenAmount({ published, quoted }: BuyInChoices, quote: Quote, isChooser: boolean): number | null {
  const choice = isChooser && !quote.terms?.ratholeProtected ? published : quoted;
  return quote.queryId !== null && choice?.queryId === quote.queryId ? choice.amount : null;
}

/** Whether the lobby listed the stake as the server now takes it. */
function isPublishedAs(stake: PoolRoom | null, terms: QuickJoinEntryTerms): boolean {
  return (
    stake?.currency === terms.currency &&
    stake.minBuyIn === terms.normalMinBuyIn &&
    stake.maxBuyIn === terms.normalMaxBuyIn
  );
}

function findAmountProblem(
  { joins, poolOptions, choices }: BuyInSituation,
  room: PoolRoom,
  { terms, queryId }: Quote,
  amounts: readonly number[],
  amount: number | null,
): string | null {
  const hasNormalTerms = poolOptions !== undefined && !terms!.ratholeProtected;
  if (hasNormalTerms && !isPublishedAs(choices.stake, terms!)) return t('Cash:stake.changed');
  if (amount === null) return t('Cash:buyIn.selectAmount');
  const isApproved = joins.quoteController?.getApproval(room, queryId!, amount);
  return isApproved && amounts.includes(amount) ? null : t('Cash:buyIn.changed');
}

function readFunds(joins: CashQuickJoin, room: PoolRoom): number | null {
  const funds = joins.getAvailableFunds(room);
  return funds !== null && Number.isFinite(funds) && funds >= 0 ? funds : null;
}

function findFundsProblem(
  { currency }: PoolRoom,
  terms: QuickJoinEntryTerms,
  amount: number | null,
  funds: number | null,
): string | null {
  if (funds === null) return t('Cash:buyIn.fundsUnverified', { currency });
  if (funds >= Math.max(terms.minBuyIn, amount ?? 0)) return null;
  return t('Cash:buyIn.fundsTooLow', { amount: formatRoomMoney(funds, terms.currencyPrecision, currency) });
}
