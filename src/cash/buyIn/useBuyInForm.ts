/*
 * Keeps what a player has picked in a buy-in form and turns it, with the shared quote and the
 * account's quick joins, into what the form shows. Each render derives the buy-in afresh, and
 * effects then select the quote that it needs. `submit` hands the request over and remembers it;
 * later renders read from the pool's participation how it went. A success is reported through
 * `onJoined`, while a failure frees the form again.
 */
import { useEffect, useEffectEvent, useId, useState, type FormEvent } from 'react';
import type { QuickJoinQuotes, QuickJoinQuoteState } from '../../core/model/quickJoinQuotes';
import { t } from '../../i18n/textFiles';
import type { ReadableStore } from '../../store/Store';
import { useStore } from '../../ui/useStore';
import { useCashQuickJoin, type CashQuickJoin } from '../context/CashQuickJoinContext';
import { LEAVE_POOL_FAILED_MESSAGE } from '../vocabulary/quickJoinTexts';
import { describeBuyIn, followTerms, type BuyIn, type BuyInChoices, type BuyInSituation } from './describeBuyIn';
import { leavePool } from './leavePool';
import { isSameStake, isStakeOpen, type PoolRoom } from './stakes';

export interface BuyInFormProps extends Pick<BuyInSituation, 'room' | 'poolOptions' | 'reentryRequestId' | 'disabled'> {
  onBack: () => void;
  /** The server has taken the request: there is nothing more to fill in. */
  onJoined: () => void;
}

/** A request that was handed over, and the one that the pool knew before it. */
interface Submission {
  groupId: string;
  /**
   * Tells the end of the new request from that of the old one, which the pool may still report.
   */
  previousRequestId: string | undefined;
}

/**
 * `reentry` is a failure that frees the form without an error text. Null means that nothing is
 * decided yet.
 */
type Outcome = 'joined' | 'reentry' | 'failed' | null;

export interface BuyInForm {
  situation: BuyInSituation;
  buyIn: BuyIn;
  joinError: string | null;
  leaveError: string | null;
  chooseStake(stake: PoolRoom, amount?: number): void;
  chooseAmount(amount: number): void;
  changeStake(): void;
  leave(): void;
  submit(event: FormEvent): void;
}

const noChoices: BuyInChoices = { stake: null, published: null, quoted: null, reentryGroupId: null };
const unavailable: QuickJoinQuoteState = { status: 'unavailable', reason: 'quoteUnavailable' };
/**
 * Stands in where there is no controller, as the hook that reads the store has to run on each
 * render. `getState` gives the same object each time, so nothing seems to change.
 */
const noQuotes: ReadableStore<QuickJoinQuoteState> = { getState: () => unavailable, subscribe: () => () => {} };
/** In these an unchanged selection would never get terms by itself. */
const endedStatuses: readonly string[] = ['idle', 'blocked', 'unavailable', 'invalidRequest', 'busy'];

/** The form's memory, and all that a player can do in it. Null where the room belongs to no pool. */
export function useBuyInForm(props: BuyInFormProps): BuyInForm | null {
  const { onBack, onJoined, ...offer } = props;
  const joins = useCashQuickJoin();
  const { quoteController: quotes } = joins;
  const quote = useStore(quotes ?? noQuotes);
  const formId = useId();
  const [choices, setChoices] = useState(noChoices);
  const [submission, setSubmission] = useState<Submission | null>(null);
  const [joinError, setJoinError] = useState<string | null>(null);
  const [leaveError, setLeaveError] = useState<string | null>(null);

  const situation = { ...offer, joins, quote, formId, choices, isJoining: submission !== null };
  const buyIn = describeBuyIn(situation);
  const followed = buyIn ? followTerms(choices, buyIn) : choices;
  // Setting state while drawing makes React draw again at once. `followTerms` must therefore
  // return the very same object when nothing is to change, or this would not come to rest.
  if (followed !== choices) setChoices(followed);

  useQuoteSelection(joins, buyIn, formId);
  useSupersededOffer(quotes, buyIn);

  const outcome = submission && readOutcome(joins, submission);
  if (outcome === 'failed' || outcome === 'reentry') {
    // Without a submission the next pass has no outcome, so this runs once for a failed join.
    // After `joined` the submission stays, which keeps `isJoining` true.
    setSubmission(null);
    if (outcome === 'failed') setJoinError(t('Cash:buyIn.notCompleted'));
  }
  // Calls the latest `onJoined` without making it a dependency, so a parent that passes a new
  // function on each render is not told twice.
  const reportJoined = useEffectEvent(onJoined);
  useEffect(() => {
    if (outcome === 'joined') reportJoined();
  }, [outcome]);

  // Whatever has ended the join, the stake is still picked and needs terms again.
  const isSuspended = submission === null && quote.selectionId === formId && quote.reason === 'admissionPending';
  useEffect(() => {
    if (isSuspended) quotes?.refresh(formId);
  }, [isSuspended, quotes, formId]);

  const choose = (next: BuyInChoices): void => {
    setChoices(next);
    setJoinError(null);
    setLeaveError(null);
  };

  // Comes after all hooks, since React needs them in the same order whether or not there is a
  // buy-in.
  if (!buyIn) return null;
  return {
    situation,
    buyIn,
    joinError,
    leaveError,

    chooseStake: (picked, amount) => {
      // The stake is looked up among those offered now, so a press on one that has gone, or is
      // locked or joined by now, does nothing.
      const stake = buyIn.stakes?.find((option) => isSameStake(option, picked));
      if (!stake || buyIn.isLocked || !isStakeOpen(joins, stake)) return;
      const groupId = stake.quickJoinGroupId!;
      // Selected here and not left to the effect, so that a published amount can be tied at once
      // to a query that already has terms.
      const queryId = quotes ? selectStake(quotes, stake, formId) : null;
      const published = amount === undefined ? null : { groupId, amount, queryId };
      choose({ stake, published, quoted: null, reentryGroupId: null });
    },

    chooseAmount: (amount) => {
      // The amount is stored with the query under which it was chosen. Without a query only the
      // error is cleared.
      if (buyIn.queryId) setChoices({ ...choices, quoted: { queryId: buyIn.queryId, amount } });
      setJoinError(null);
    },

    changeStake: () => {
      quotes?.clearSelection(formId);
      choose(noChoices);
    },

    leave: () => {
      setLeaveError(null);
      // `leavePool` also answers false when the call throws, so both cases keep the form open with
      // the same message.
      if (leavePool(joins, buyIn.participation!)) onBack();
      else setLeaveError(t(LEAVE_POOL_FAILED_MESSAGE));
    },

    submit: (event) => {
      event.preventDefault();
      if (!buyIn.canSubmit) return;
      const { room, queryId, amount } = buyIn;
      // Asked again: the terms may have run out since they were drawn, and a join that has started ends them too.
      if (!quotes?.getApproval(room, queryId!, amount!)) return;

      const groupId = room.quickJoinGroupId!;
      // Has to be read before `start`, after which the pool may already report the new request.
      const previousRequestId = joins.getPoolParticipation(groupId)?.requestId;
      const hasStarted = joins.start(room, amount!, { quoteQueryId: queryId! });
      setJoinError(hasStarted ? null : t('Cash:buyIn.notStarted'));
      if (hasStarted) setSubmission({ groupId, previousRequestId });
    },
  };
}

/** All forms share one selection: it is this form's for as long as the form needs terms. */
function useQuoteSelection(joins: CashQuickJoin, buyIn: BuyIn | null, formId: string): void {
  const { quoteController: quotes, online, discoveryAvailable } = joins;
  const groupId = buyIn?.quoteGroupId;
  const game = buyIn?.room.type;
  const isLive = online && discoveryAvailable;
  useEffect(() => {
    const isGame = game === 'aof' || game === 'texas';
    if (groupId && isGame && isLive) quotes?.select(groupId, game, formId);
    else quotes?.clearSelection(formId);
  }, [quotes, groupId, game, isLive, formId]);
  // Kept apart from the effect above, so that a change of stake goes straight from one selection
  // to the next, and the clearing comes when the form goes away.
  useEffect(() => () => quotes?.clearSelection(formId), [quotes, formId]);
}

/** Normal terms retire an earlier offer to come back for more. */
function useSupersededOffer(quotes: QuickJoinQuotes | null, buyIn: BuyIn | null): void {
  // Null until there are terms, so an offer is not retired by a query that is still running.
  const queryId = buyIn?.terms ? buyIn.queryId : null;
  const { room, participation } = buyIn ?? {};
  useEffect(() => {
    if (quotes && room && queryId) quotes.supersedeReentryOffer(room, queryId, participation);
  }, [quotes, room, queryId, participation]);
}

/** The query that has already brought normal terms for the stake, or null while they are still to come. */
function selectStake(quotes: QuickJoinQuotes, stake: PoolRoom, formId: string): string | null {
  quotes.select(stake.quickJoinGroupId!, stake.type!, formId);
  if (hasEndedWithoutTerms(quotes, stake)) quotes.refresh(formId);
  // Read from the store itself, because the `quote` of the last render doesn't know of the
  // selection just made.
  const { queryId, result } = quotes.getState();
  return queryId && result?.terms?.ratholeProtected === false ? queryId : null;
}

function hasEndedWithoutTerms(quotes: QuickJoinQuotes, stake: PoolRoom): boolean {
  const { status, queryId, result } = quotes.getState();
  if (endedStatuses.includes(status)) return true;
  const terms = status === 'ok' ? result?.terms : undefined;
  // Terms that aren't approved even at their own lowest buy-in are of no more use, so they count
  // as ended and are asked for anew.
  return terms !== undefined && quotes.getApproval(stake, queryId!, terms.minBuyIn) === null;
}

function readOutcome({ getPoolParticipation }: CashQuickJoin, submission: Submission): Outcome {
  const participation = getPoolParticipation(submission.groupId);
  if (!participation) return null;
  const { status, requestId, reason } = participation;
  // Being queued is enough: the form doesn't wait for the seat.
  if (status === 'queued' || status === 'seating' || status === 'seated') return 'joined';
  const hasEnded = status === 'failed' || status === 'cancelled' || status === 'idle';
  // If the pool knew `r1` before, a failed `r1` is old news and the form waits on; a failed `r2`
  // ends the join.
  if (!hasEnded || requestId === submission.previousRequestId) return null;
  return status === 'failed' && reason === 'ratholeBuyInRequired' ? 'reentry' : 'failed';
}
