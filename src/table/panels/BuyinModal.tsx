import Info from 'lucide-react/icons/info';
import { useRef, useState } from 'react';
import { siteUrlWithSessionToken } from '../../core/connection/siteLinks';
import { cutAtDecimals } from '../../figures/decimals';
import { formatBuyInAmount, formatDollarsAndCents, type TableCurrency } from '../../figures/money';
import { formatFixed } from '../../figures/numbers';
import { useTexts } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import type { SitOptions } from '../../core/model/IJoinedRoomState';
import { Button } from '../../ui/Button';
import { Checkbox } from '../../ui/Checkbox';
import { classNames } from '../../ui/classNames';
import { Dialog } from '../../ui/Dialog';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Popover } from '../../ui/Popover';
import { useWindowContext } from '../../ui/WindowContext';
import { BuyInAmountChoice } from './BuyInAmountChoice';
import type { BuyInLimits } from './buyInAmounts';
import styles from './BuyinModal.module.css';
import { BuyInStatus } from './BuyInStatus';
import { OfferButtons, OfferText } from './TournamentOfferView';
import { useTournamentOffer } from './useTournamentOffer';

export type PostOrWait = 'post' | 'wait';

interface Choice {
  readonly amount: number;
  readonly wantsToWait: boolean;
}

/** Without its link a telephone shows no table, so that the dialog is mounted anew when the link is back. */
const choices = new WeakMap<SitOptions, Choice>();

/** The least that he has had since the server asked him for chips. */
const leastFunds = new WeakMap<SitOptions, number>();

export interface BuyinModalProps {
  /** False: hidden for a while. The player finds it as he left it. */
  open?: boolean;
  /** Limits, warnings and tournament offers: all that the dialog is about. */
  sitOptions: SitOptions | null;
  roomName: string;
  /** "texas" or "aof". */
  type: string;
  smallBlind: number;
  bigBlind: number;
  ante: number;
  currency: string;
  currencyType: string;
  currencyPrecision: number;
  /** The player's wallet, in dollars. */
  userBalance: number;
  onConfirm: (amount: number, choice: PostOrWait) => void;
  onClose: () => void;
}

const noLimits: BuyInLimits = { min: 0, max: 0 };
const DEPOSIT_PAGE = '/account/payment/deposit';
/** An all-in-or-fold buy-in is this many antes. */
const ANTES_PER_BUY_IN = 20;
const RATE_DECIMALS = 6;
const CENT_DECIMALS = 2;

/** For how much a player sits down or tops up, and the answer to a tournament's offers. */
export default function BuyinModal(props: BuyinModalProps) {
  const { open = true, sitOptions, type, currency, currencyType, currencyPrecision, onConfirm, onClose } = props;
  const { document } = useWindowContext();
  const t = useTexts('BuyInModal');
  const limits = sitOptions?.buyInLimits ?? noLimits;
  const [choice, setChoice] = useState<Choice>(
    () => (sitOptions && choices.get(sitOptions)) ?? { amount: limits.min, wantsToWait: false },
  );
  const { amount, wantsToWait } = choice;
  const choose = (change: Partial<Choice>): void => {
    const next = { ...choice, ...change };
    if (sitOptions) choices.set(sitOptions, next);
    setChoice(next);
  };
  const offer = useTournamentOffer(sitOptions);
  const popup = useRef<HTMLDivElement>(null);

  const tableCurrency = { currencyType, currency, currencyPrecision };
  const { balanceWarning, waitForBB, requiresChoice = false } = sitOptions?.gameState ?? {};
  const canWait = !balanceWarning && waitForBB === undefined && requiresChoice;
  const isShortOfFunds = balanceWarning?.type === 'notEnoughBalance' && !hasPaidIn(sitOptions!, props.userBalance);
  const confirm = (): void => onConfirm(amount, canWait && wantsToWait ? 'wait' : 'post');
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title={<TableTitle {...props} tableCurrency={tableCurrency} />}
      className={classNames(styles.dialog, isMobileLayout && styles.mobile)}
      ref={popup}
      unaskedQuestion={offer?.kind ?? 'buyIn'}
      // It may come unasked: no key that was meant for the table may buy anything.
      initialFocus={offer || type === 'aof' ? popup : undefined}
      findNextFocus={() => document.querySelector<HTMLElement>('[data-own-seat]')}
      actions={
        offer ? (
          <OfferButtons offer={offer} />
        ) : isShortOfFunds ? (
          <CashierButton />
        ) : (
          <>
            <Button size="large" className={styles.half} onClick={onClose}>
              {t('BuyInModal:cancel')}
            </Button>
            <Button variant="primary" size="large" className={styles.half} disabled={amount === 0} onClick={confirm}>
              {t('BuyInModal:play')}
            </Button>
          </>
        )
      }
    >
      <Funds balance={props.userBalance} sitOptions={sitOptions} coinDecimals={currencyPrecision} />
      {offer && <OfferText offer={offer} currency={sitOptions?.currency || currency} />}
      {!offer && type === 'aof' && (
        <output className={styles.fixedAmount}>{formatBuyInAmount(limits.min, tableCurrency)}</output>
      )}
      {!offer && type !== 'aof' && (
        <BuyInAmountChoice
          amount={amount}
          limits={limits}
          bigBlind={props.bigBlind}
          currency={tableCurrency}
          onChange={(chosen) => choose({ amount: chosen })}
        />
      )}
      {!offer && type !== 'aof' && !balanceWarning && waitForBB === undefined && (
        <WaitChoice
          isPossible={canWait}
          isChosen={wantsToWait}
          onChange={(isChosen) => choose({ wantsToWait: isChosen })}
        />
      )}
      {!offer && (!balanceWarning || isShortOfFunds) && <BuyInStatus sitOptions={sitOptions} isAof={type === 'aof'} />}
    </Dialog>
  );
}

/** Whether it suffices, the server says when he plays: his funds may have another currency than the table. */
function hasPaidIn(sitOptions: SitOptions, funds: number): boolean {
  const least = Math.min(leastFunds.get(sitOptions) ?? funds, funds);
  leastFunds.set(sitOptions, least);
  return funds > least;
}

function TableTitle(props: BuyinModalProps & { tableCurrency: TableCurrency }) {
  const { roomName, type, smallBlind, bigBlind, ante = 0, tableCurrency } = props;
  const t = useTexts('BuyInModal');
  const format = (amount: number): string => formatBuyInAmount(amount, tableCurrency);
  const stakes =
    type === 'aof'
      ? t('BuyInModal:anteAndBuyIn', { ante: format(ante), buyIn: format(ante * ANTES_PER_BUY_IN) })
      : `${format(smallBlind)} / ${format(bigBlind)}`;
  return (
    <span className={styles.title}>
      <span className={styles.table}>
        <span className={styles.name}>{roomName || t('labels.na')}</span>
        <span className={styles.stakes}>
          <img src="./images/table/chip.svg" alt={t('BuyInModal:chipIcon')} />
          {stakes}
        </span>
      </span>
      {!isMobileLayout && (
        <span className={styles.game}>{t(type === 'texas' ? 'BuyInModal:holdemNL' : 'BuyInModal:allInOrFold')}</span>
      )}
    </span>
  );
}

interface FundsProps {
  balance: number;
  sitOptions: SitOptions | null;
  coinDecimals: number;
}

function Funds({ balance, sitOptions, coinDecimals }: FundsProps) {
  const t = useTexts('BuyInModal');
  const { currency, currencyType, exchangeRate } = sitOptions ?? {};
  const decimals = Math.max(CENT_DECIMALS, coinDecimals);
  // Cut, not rounded: nobody can pay more than he has.
  return (
    <div className={styles.funds}>
      <p className={styles.balance} dir="auto">
        {t('BuyInModal:availableFunds')}
        <img src="./images/table/chip-alt.svg" alt={t('BuyInModal:chipIcon')} />
        <b>{formatDollarsAndCents(cutAtDecimals(balance, CENT_DECIMALS))}</b>
      </p>
      {currencyType === 'crypto' && currency && exchangeRate ? (
        <dl className={styles.rate}>
          <dt>{t('BuyInModal:rate')}</dt>
          <dd>{setApart(`1 ${currency} = $${formatFixed(exchangeRate, RATE_DECIMALS)}`)}</dd>
          <dt>{t('BuyInModal:currencyBalance', { currency })}</dt>
          <dd>{formatFixed(cutAtDecimals(balance / exchangeRate, decimals), decimals)}</dd>
        </dl>
      ) : null}
    </div>
  );
}

interface WaitChoiceProps {
  isPossible: boolean;
  isChosen: boolean;
  onChange: (isChosen: boolean) => void;
}

function WaitChoice({ isPossible, isChosen, onChange }: WaitChoiceProps) {
  const t = useTexts('BuyInModal');
  const explanation = t(isPossible ? 'BuyInModal:waitForBB.description' : 'BuyInModal:waitForBB.unavailable');
  return (
    <div className={styles.wait}>
      <Checkbox className={styles.waitBox} checked={isPossible && isChosen} disabled={!isPossible} onChange={onChange}>
        {t('BuyInModal:waitForBB.label')}
      </Checkbox>
      <Popover
        label={t('BuyInModal:waitForBB.label')}
        side="top"
        openOnHover
        className={styles.explanation}
        trigger={
          <button type="button" className={styles.information} aria-label={explanation}>
            <Info aria-hidden />
          </button>
        }
      >
        {explanation}
      </Popover>
    </div>
  );
}

function CashierButton() {
  const t = useTexts('BuyInModal');
  const { window } = useWindowContext();
  const openCashier = (): void => {
    window.open(siteUrlWithSessionToken(DEPOSIT_PAGE), '_blank', 'noopener,noreferrer');
  };
  return (
    <Button variant="primary" size="large" fullWidth onClick={openCashier}>
      {t('BuyInModal:cashier')}
    </Button>
  );
}
