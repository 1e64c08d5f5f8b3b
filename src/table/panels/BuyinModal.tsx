import Info from 'lucide-react/icons/info';
import Timer from 'lucide-react/icons/timer';
import { useState, type ReactNode } from 'react';
import { siteUrlWithSessionToken } from '../../core/connection/siteLinks';
import { useTexts } from '../../i18n';
import type { SitOptions } from '../../protocol/room';
import { Button } from '../../ui/Button';
import { Checkbox } from '../../ui/Checkbox';
import { classNames } from '../../ui/classNames';
import { Dialog } from '../../ui/Dialog';
import { Tooltip } from '../../ui/Tooltip';
import { useWindowContext } from '../../ui/WindowContext';
import { AmountSlider } from '../controls/AmountSlider';
import { useSecondsCountdown } from '../countdown';
import { formatLockDuration, formatOfferTime, parseClockDuration } from '../durations';
import { formatBuyInAmount, formatFiat, getAmountDecimals, roundAtDecimals, type TableCurrency } from '../money';
import { listBuyInPresets, type BuyInLimits } from './buyInAmounts';
import styles from './BuyinModal.module.css';
import { useTournamentOffer, type TournamentOffer } from './tournamentOffer';

export type PostOrWait = 'post' | 'wait';

/** Shown while it is mounted; every opening starts afresh. */
export interface BuyinModalProps {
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
  /** The player's wallet, in dollars. */
  userBalance: number;
  onConfirm: (amount: number, choice: PostOrWait) => void;
  onClose: () => void;
  isMobile?: boolean;
}

const noLimits: BuyInLimits = { min: 0, max: 0 };
const DEPOSIT_PAGE = '/account/payment/deposit';
/** An all-in-or-fold buy-in is this many antes. */
const ANTES_PER_BUY_IN = 20;

/** For how much a player sits down or tops up, and the answer to a tournament's offers. */
export default function BuyinModal(props: BuyinModalProps) {
  const { sitOptions, type, currency, currencyType, onConfirm, onClose } = props;
  const t = useTexts('BuyInModal');
  const limits = sitOptions?.buyInLimits ?? noLimits;
  const [amount, setAmount] = useState(limits.min);
  const [wantsToWait, setWantsToWait] = useState(false);
  const offer = useTournamentOffer(sitOptions, onClose);

  const tableCurrency: TableCurrency = { currencyType, currency };
  const { balanceWarning, waitForBB, requiresChoice = false } = sitOptions?.gameState ?? {};
  const canWait = !balanceWarning && waitForBB === undefined && requiresChoice;
  const isShortOfFunds = balanceWarning?.type === 'notEnoughBalance';
  const confirm = (): void => onConfirm(amount, canWait && wantsToWait ? 'wait' : 'post');
  return (
    <Dialog
      open
      onClose={onClose}
      title={<TableTitle {...props} tableCurrency={tableCurrency} />}
      className={classNames(styles.dialog, props.isMobile && styles.mobile)}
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
      <Funds balance={props.userBalance} sitOptions={sitOptions} />
      {offer && <OfferText offer={offer} currency={sitOptions?.currency || currency} />}
      {!offer && type === 'aof' && (
        <output className={styles.fixedAmount}>{formatBuyInAmount(limits.min, tableCurrency)}</output>
      )}
      {!offer && type !== 'aof' && (
        <AmountChoice
          amount={amount}
          limits={limits}
          bigBlind={props.bigBlind}
          currency={tableCurrency}
          onChange={setAmount}
        />
      )}
      {!offer && type !== 'aof' && !balanceWarning && waitForBB === undefined && (
        <WaitChoice isPossible={canWait} isChosen={wantsToWait} onChange={setWantsToWait} />
      )}
      {!offer && <GameStatus sitOptions={sitOptions} isAof={type === 'aof'} />}
    </Dialog>
  );
}

function TableTitle(props: BuyinModalProps & { tableCurrency: TableCurrency }) {
  const { roomName, type, smallBlind, bigBlind, ante = 0, isMobile, tableCurrency } = props;
  const t = useTexts('BuyInModal');
  const format = (amount: number): string => formatBuyInAmount(amount, tableCurrency);
  const stakes =
    type === 'aof'
      ? `Ante: ${format(ante)} | Buy In: ${format(ante * ANTES_PER_BUY_IN)}`
      : `${format(smallBlind)} / ${format(bigBlind)}`;
  return (
    <span className={styles.title}>
      <span className={styles.table}>
        <span className={styles.name}>{roomName || 'N/A'}</span>
        <span className={styles.stakes}>
          <img src="./images/table/chip.svg" alt="Velmora Chip Icon" />
          {stakes}
        </span>
      </span>
      {!isMobile && (
        <span className={styles.game}>{t(type === 'texas' ? 'BuyInModal:holdemNL' : 'BuyInModal:allInOrFold')}</span>
      )}
    </span>
  );
}

function Funds({ balance, sitOptions }: { balance: number; sitOptions: SitOptions | null }) {
  const t = useTexts('BuyInModal');
  const { currency, currencyType, exchangeRate } = sitOptions ?? {};
  return (
    <div className={styles.funds}>
      <p className={styles.balance}>
        {t('BuyInModal:availableFunds')}
        <img src="./images/table/chip-alt.svg" alt="Velmora Chip Icon" />
        <b>{formatFiat(balance)}</b>
      </p>
      {currencyType === 'crypto' && currency && exchangeRate ? (
        <dl className={styles.rate}>
          <dt>{t('BuyInModal:rate')}</dt>
          <dd>{`1 ${currency} = $${exchangeRate.toFixed(6)}`}</dd>
          <dt>{t('BuyInModal:currencyBalance', { currency })}</dt>
          <dd>{(balance / exchangeRate).toFixed(2)}</dd>
        </dl>
      ) : null}
    </div>
  );
}

interface AmountChoiceProps {
  amount: number;
  limits: BuyInLimits;
  bigBlind: number;
  currency: TableCurrency;
  onChange: (amount: number) => void;
}

function AmountChoice({ amount, limits, bigBlind, currency, onChange }: AmountChoiceProps) {
  const t = useTexts('BuyInModal');
  const { min, max } = limits;
  const decimals = getAmountDecimals(currency);
  const format = (value: number): string => formatBuyInAmount(value, currency);
  const label = t('BuyInModal:selectAmount');
  return (
    <fieldset className={styles.choice}>
      <legend>{label}</legend>
      <div className={styles.presets}>
        <PresetButton isChosen={amount === min} onClick={() => onChange(min)}>
          {t('BuyInModal:min')} <small>({format(min)})</small>
        </PresetButton>
        {listBuyInPresets(bigBlind, limits, currency).map((preset) => (
          <PresetButton
            key={preset.label}
            isChosen={amount === preset.amount}
            isDisabled={!preset.isAllowed}
            onClick={() => onChange(preset.amount)}
          >
            {preset.label}
          </PresetButton>
        ))}
        <PresetButton isChosen={amount === max} onClick={() => onChange(max)}>
          {t('BuyInModal:max')} <small>({format(max)})</small>
        </PresetButton>
      </div>
      <div className={styles.amount}>
        <output>{format(amount)}</output>
        <AmountSlider
          label={label}
          value={amount}
          min={min}
          max={max}
          decimals={decimals}
          formatAmount={format}
          showValue
          disabled={max <= min}
          onChange={(value) => onChange(roundAtDecimals(value, decimals))}
          className={styles.slider}
        />
      </div>
    </fieldset>
  );
}

interface PresetButtonProps {
  isChosen: boolean;
  isDisabled?: boolean;
  onClick: () => void;
  children: ReactNode;
}

function PresetButton({ isChosen, isDisabled, onClick, children }: PresetButtonProps) {
  return (
    <Button className={styles.preset} disabled={isDisabled} aria-pressed={isChosen && !isDisabled} onClick={onClick}>
      <span className={styles.presetText}>{children}</span>
    </Button>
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
      <Checkbox checked={isPossible && isChosen} disabled={!isPossible} onChange={onChange}>
        {t('BuyInModal:waitForBB.label')}
      </Checkbox>
      <Tooltip content={explanation}>
        <button type="button" className={styles.information} aria-label={explanation}>
          <Info aria-hidden />
        </button>
      </Tooltip>
    </div>
  );
}

function GameStatus({ sitOptions, isAof }: { sitOptions: SitOptions | null; isAof: boolean }) {
  const t = useTexts('BuyInModal');
  const { balanceWarning, waitForBB, isGameActive, requiresChoice } = sitOptions?.gameState ?? {};
  if (balanceWarning && balanceWarning.type !== 'notEnoughBalance') return null;
  if (balanceWarning) {
    return (
      <div className={styles.warning} role="alert">
        <b>{t('BuyInModal:balanceWarning.insufficient')}</b>
        <p>{t('BuyInModal:balanceWarning.addFundsMessage')}</p>
      </div>
    );
  }
  const { stoodAt, normalBuyinResetAt, timeUntilNormalBuyinResets } = sitOptions ?? {};
  if (isAof && stoodAt && normalBuyinResetAt && timeUntilNormalBuyinResets) {
    return <ReturnLock duration={timeUntilNormalBuyinResets} />;
  }
  if (isAof) return <p className={styles.status}>{t('BuyInModal:gameStatus.addedNextHand')}</p>;
  const key = waitForBB
    ? 'playNextBB'
    : !isGameActive
      ? 'waitingForPlayers'
      : requiresChoice
        ? 'postOrWait'
        : 'playNextHand';
  return <p className={styles.status}>{t(`BuyInModal:gameStatus.${key}`)}</p>;
}

/** Whoever left with chips a short while ago comes back with as many. */
function ReturnLock({ duration }: { duration: string }) {
  const t = useTexts('BuyInModal');
  const seconds = useSecondsCountdown(parseClockDuration(duration)) ?? 0;
  return (
    <div className={styles.lock}>
      <p>{t('BuyInModal:gameIntegrity.message')}</p>
      <p className={styles.lockTime}>
        <Timer aria-hidden />
        {t('BuyInModal:gameIntegrity.resetIn')} <b>{formatLockDuration(seconds)}</b>
      </p>
    </div>
  );
}

const offerKeys = {
  rebuy: { text: 'rebuy.reenterQuestion', time: 'rebuy.expiresIn', accept: 'rebuy.accept', decline: 'rebuy.decline' },
  addon: { text: 'addon.available', time: 'addon.offerEndsIn', accept: 'addon.buyAddon', decline: 'addon.skip' },
} as const;

function OfferText({ offer, currency }: { offer: TournamentOffer; currency: string }) {
  const t = useTexts('BuyInModal');
  const { kind, chips, price, secondsLeft } = offer;
  const values = { chips: Math.floor(chips), price: formatFiat(price, currency) };
  return (
    <div className={styles.offer}>
      <p>{t(`BuyInModal:${offerKeys[kind].text}`, values)}</p>
      <p className={styles.offerTime}>
        {t(`BuyInModal:${offerKeys[kind].time}`, { time: formatOfferTime(secondsLeft) })}
      </p>
    </div>
  );
}

function OfferButtons({ offer: { kind, secondsLeft, answer } }: { offer: TournamentOffer }) {
  const t = useTexts('BuyInModal');
  return (
    <>
      <Button size="large" className={styles.half} onClick={() => answer('decline')}>
        {t(`BuyInModal:${offerKeys[kind].decline}`)}
      </Button>
      <Button
        variant="primary"
        size="large"
        className={styles.half}
        disabled={secondsLeft === 0}
        onClick={() => answer('accept')}
      >
        {t(`BuyInModal:${offerKeys[kind].accept}`)}
      </Button>
    </>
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
