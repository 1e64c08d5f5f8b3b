/*
 * Lists the pools of a game as buttons, so that one press picks both the stake and, where there
 * are several, the amount. Each pool is first spread into entries by listEntries, and each entry
 * then becomes a Stake button. Whether a button is pressed depends on the form's choices and on
 * the query they are bound to. Picking goes through chooseStake, and the terms that follow may
 * confirm the choice or take it back.
 */
import { useTexts } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import { TooltipArea } from '../../ui/TooltipArea';
import { getRoomCurrencyPrecision } from '../vocabulary/cashAmounts';
import choices from './choices.module.css';
import { buyInAmountOptions, formatRoomAmount } from './roomAmounts';
import { describeStake, isSameStake, isStakeJoined, nameStake, type PoolRoom } from './stakes';
import type { BuyInForm } from './useBuyInForm';

interface StakeEntry {
  stake: PoolRoom;
  /** Absent where the game has one amount for a pool; NaN where the pool's limits allow none. */
  amount?: number;
}

/** Every pool of the game, with the amounts for which it can be entered. */
export function StakeChooser({ form }: { form: BuyInForm }) {
  const { situation, buyIn } = form;
  const t = useTexts('Cash');
  const label = t(situation.room.type === 'aof' ? 'Cash:stake.anteOptions' : 'Cash:stake.blindsOptions');
  const { stake } = situation.choices;
  // The form shows the chooser only when stakes isn't null, which the assertions here rely on.
  const isGone = stake !== null && !buyIn.stakes!.some((option) => isSameStake(option, stake));
  // A picked stake that has left the lobby stays visible at the front: with A and B listed and C
  // picked, the row is C, A, B. It is the very object from the choices, so the reference check
  // below can mark just its entries as unlisted.
  const stakes = isGone ? [stake, ...buyIn.stakes!] : buyIn.stakes!;
  return (
    <TooltipArea>
      <p className={choices.label} aria-hidden>
        {label}
      </p>
      <div role="group" aria-label={label} className={choices.choices}>
        {stakes.flatMap(listEntries).map((entry) => (
          <Stake
            key={`${entry.stake.quickJoinGroupId} ${entry.stake.currency} ${entry.amount}`}
            entry={entry}
            isListed={!isGone || entry.stake !== stake}
            form={form}
          />
        ))}
      </div>
    </TooltipArea>
  );
}

/**
 * An "aof" pool gives one entry without an amount; others give one for each amount. A pool without
 * any valid amount still gets an entry, with NaN, so it shows as unavailable instead of vanishing.
 */
function listEntries(stake: PoolRoom): StakeEntry[] {
  if (stake.type === 'aof') return [{ stake }];
  // The flag is forced on so that the amounts don't depend on it; whether the pool is open is
  // judged in Stake.
  const amounts = buyInAmountOptions({ ...stake, quickJoinEnabled: true });
  return amounts.length === 0 ? [{ stake, amount: Number.NaN }] : amounts.map((amount) => ({ stake, amount }));
}

interface StakeProps {
  entry: StakeEntry;
  isListed: boolean;
  form: BuyInForm;
}

function Stake({ entry, isListed, form }: StakeProps) {
  const t = useTexts('Cash');
  const { stake, amount } = entry;
  const { joins, isJoining, choices: picked } = form.situation;
  // Number.isNaN(undefined) is false, so an entry without an amount passes this test.
  const isOpen = isListed && stake.quickJoinEnabled === true && !Number.isNaN(amount);
  // The request that is just going out is no reason against itself.
  const isBeingJoined = isJoining && picked.stake !== null && isSameStake(picked.stake, stake);
  const isJoined = !isBeingJoined && isStakeJoined(joins, stake);
  // Being unavailable outranks being joined. Any mark also disables the button, so the text and
  // the state can't disagree.
  const mark = isOpen ? (isJoined ? t('Cash:stake.joined') : null) : t('Cash:buyIn.unavailable');
  const precision = getRoomCurrencyPrecision(stake);
  return (
    <button
      type="button"
      className={choices.choice}
      disabled={form.buyIn.isLocked || mark !== null}
      aria-pressed={isPicked(entry, form)}
      aria-label={nameEntry(entry, precision, mark, t)}
      data-tooltip={stake.name}
      onClick={() => form.chooseStake(stake, amount)}
    >
      {mark && <span className={choices.mark}>{mark}</span>}
      <span className={choices.amount}>
        {listAmounts(entry)
          .map((shown) => formatRoomAmount(shown, precision))
          .join(' – ')}{' '}
        <span className={choices.currency}>{stake.currency}</span>
      </span>
      <span className={choices.terms}>{describeStake(stake)}</span>
    </button>
  );
}

/**
 * Tells whether an entry shows as pressed. The stake must match, and so must the amount where the
 * entry has one; a NaN entry never matches, since NaN differs from itself.
 */
function isPicked({ stake, amount }: StakeEntry, { situation, buyIn }: BuyInForm): boolean {
  const { stake: picked, published } = situation.choices;
  if (!picked || !isSameStake(picked, stake)) return false;
  if (amount === undefined) return true;
  if (published?.amount !== amount) return false;
  // A null queryId means picked but not yet confirmed. Once bound to a query, the pick holds only
  // while that query is current: bound to q1, it is released when q2 arrives. During a join it
  // stays pressed regardless.
  return situation.isJoining || published?.queryId === null || published?.queryId === buyIn.queryId;
}

/**
 * Without an own amount, the pool's limits are shown: 10 and 10 give one figure, 10 and 40 give a
 * range.
 */
function listAmounts({ stake, amount }: StakeEntry): (number | undefined)[] {
  if (amount !== undefined) return [amount];
  return stake.minBuyIn === stake.maxBuyIn ? [stake.minBuyIn] : [stake.minBuyIn, stake.maxBuyIn];
}

/** The whole entry in one sentence, for those who hear it. */
function nameEntry(entry: StakeEntry, precision: number, mark: string | null, t: ReturnType<typeof useTexts>): string {
  const { type, ante, smallBlind, bigBlind, currency, name } = entry.stake;
  // The currency is added only to finite numbers, so text standing in for a missing value gets
  // none.
  const toMoney = (value: unknown): string => {
    const amount = formatRoomAmount(value, precision);
    return Number.isFinite(value) ? `${amount} ${currency}` : amount;
  };
  const amounts = type === 'aof' ? [ante] : [smallBlind, bigBlind];
  const stake = nameStake(type, setApart(amounts.map(toMoney).join(' / ')));
  const amount = setApart(listAmounts(entry).map(toMoney).join(' – '));
  const text = t('Cash:stake.published', { stake, amount, name });
  return mark ? `${text} — ${mark.toLocaleLowerCase()}` : text;
}
